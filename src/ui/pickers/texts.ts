/*
 * Holds the pickers' texts in English, Chinese and Arabic, and adds their keys to the shared
 * `Texts` type.
 */
import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  once: ['Once', '仅一次', 'مرة واحدة'],
  HOURS: ['Hours', '小时', 'الساعات'],
  MINUTES: ['Minutes', '分钟', 'الدقائق'],
  SECONDS: ['Seconds', '秒', 'الثواني'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
