/*
 * Holds the texts of the lists, each in English, Chinese and Arabic, in that order.
 */
import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  MOVE_UP: ['Move up', '上移', 'تحريك لأعلى'],
  LIST_SHOW_ITEM: ['Show {{name}}', '显示“{{name}}”', 'إظهار {{name}}'],
  LIST_HIDE_ITEM: ['Hide {{name}}', '隐藏“{{name}}”', 'إخفاء {{name}}'],
  MOVE_DOWN: ['Move down', '下移', 'تحريك لأسفل'],
  TIME_LINE_MORE: [
    'Couldn’t load more. Tap to try again.',
    '加载失败，点击重试',
    'تعذّر تحميل المزيد. اضغط لإعادة المحاولة.',
  ],
  TIME_LINE_END: ['That’s everything', '没有更多了', 'هذا كل شيء'],
} satisfies TextTable

export default texts

/**
 * Adds these keys to the shared `Texts` type; `satisfies` above keeps them exact instead of
 * widening them to `TextTable`.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
