/*
 * Holds the texts of the receiver pages, each in English, Chinese and Arabic in that order, and
 * adds their keys to the shared `Texts` type.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  RECEIVER_NOTE: [
    'This receiver is only saved on this phone.',
    '此接收器仅保存在本手机上。',
    'هذا المستقبِل محفوظ على هذا الهاتف فقط.',
  ],
  RECEIVER_DELETE: ['Delete “{{name}}”?', '删除“{{name}}”？', 'حذف «{{name}}»؟'],
  RECEIVER_DELETE_NOTE: [
    'To use it again, you’ll have to add it again.',
    '再次使用时需要重新添加。',
    'لاستخدامه مرة أخرى عليك إضافته من جديد.',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
