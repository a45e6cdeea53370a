/*
 * Holds the plug-in code's one text in three languages and adds its key to the shared `Texts`
 * type.
 */
import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  SET_LIMIT_POSITION_FIRST: [
    'Set the curtain’s end positions first',
    '请先设置窗帘的行程',
    'اضبط نهايتي مسار الستارة أولًا',
  ],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
