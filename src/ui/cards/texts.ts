/*
 * Supplies labels for stepping controls in English, Chinese and Arabic, and merges their keys into
 * the shared `Texts` interface.
 */
import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  STEP_LESS: ['Less', '减少', 'أقل'],
  STEP_MORE: ['More', '增加', 'أكثر'],
  COOLER: ['Cooler', '调低温度', 'أبرد'],
  WARMER: ['Warmer', '调高温度', 'أدفأ'],
  STEP_VALUE: ['Value', '数值', 'القيمة'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
