/*
 * Gives each text of the diffuser in English, Chinese and Arabic, in this order. The declaration
 * at the end merges the keys into the shared `Texts` interface and adds nothing at run time.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  AROMATHERAPY_WATER_LEVEL_NORMAL: ['Enough water', '水量充足', 'الماء كافٍ'],
  AROMATHERAPY_WATER_LEVEL_SHORTAGE: ['Empty', '缺水', 'فارغ'],
  DIFFUSER_EMPTY: [
    'The water has run out. Fill the diffuser.',
    '水已用完，请为香薰机加水。',
    'نفد الماء. املأ ناشر العطر.',
  ],
  DIFFUSER_LIGHT: ['Light', '灯光', 'الضوء'], // a lamp
  aromatherapy_colorful_light: ['Changing colors', '七彩灯', 'ألوان متغيرة'],
  night_light: ['Night light', '小夜灯', 'ضوء ليلي'],
  OPEN_LIGHT_FIRST: ['Turn the light on first', '请先打开灯光', 'شغّل الضوء أولًا'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
