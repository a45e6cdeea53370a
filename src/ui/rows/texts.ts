/*
 * Holds the texts of the input fields in three languages, and adds their keys to the shared
 * `Texts` type.
 */
import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  SEARCH: ['Search', '搜索', 'بحث'],
  CLEAR_TEXT: ['Clear text', '清除文字', 'مسح النص'],
  SHOW_TEXT: ['Show what you type', '显示输入内容', 'إظهار ما تكتبه'],
  HIDE_TEXT: ['Hide what you type', '隐藏输入内容', 'إخفاء ما تكتبه'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
