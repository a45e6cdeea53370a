/*
 * Supplies the question about taking a device out of its groups, in English, Chinese and Arabic,
 * and adds its keys to the app-wide `Texts` type.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  WORK_GROUPS_TITLE: [
    'Remove “{{name}}” from its groups?',
    '将“{{name}}”移出所在群组？',
    'هل تريد إخراج «{{name}}» من مجموعاته؟',
  ],
  WORK_GROUPS: [
    'The other devices in these groups will work as before: {{groups}}',
    '以下群组中的其他设备仍按原来的方式工作：{{groups}}',
    'تبقى بقية الأجهزة في هذه المجموعات تعمل كما كانت: {{groups}}',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
