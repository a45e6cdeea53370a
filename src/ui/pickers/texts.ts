import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  once: ['Once', '仅一次', 'مرة واحدة'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
