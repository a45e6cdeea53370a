/*
 * Holds the heater's labels in three languages, and merges their keys into the shared `Texts`
 * interface, so that the type checker knows them outside this module too.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  BATH_HEATER_ON: ['On', '开启', 'تشغيل'],
  BATH_HEATER_WIND: ['Fan', '吹风', 'المروحة'], // the part that blows
  BATH_HEATER_WARM_1: ['Warm', '暖风1', 'دافئ'],
  BATH_HEATER_WARM_2: ['Extra warm', '暖风2', 'أكثر دفئًا'],
  BATH_HEATER_LIGHT: ['Light', '照明', 'الضوء'], // a lamp
  BATH_HEATER_AERATION: ['Fresh air', '换气', 'التهوية'],
  BATH_HEATER_SWITCH_ON: ['Or turn on one function', '或开启单项功能', 'أو تشغيل وظيفة واحدة'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
