/*
 * Holds the wording of the question and the warning around a change of work, with each text given
 * in English, Chinese and Arabic, in that order.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Placeholders such as {{name}} must be spelled alike in all three entries, as callers fill them
 * by name.
 */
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
  WORK_POWER: ['power to its channels', '通道供电', 'التيار إلى قنواته'],
  WORK_LOST_TITLE: ['Not everything is as it was', '未能完全恢复原状', 'لم يعد كل شيء كما كان'],
  WORK_LOST: [
    '“{{name}}” still works as before, but this is missing and couldn’t be put back: {{things}}',
    '“{{name}}”的工作方式没有改变，但以下内容已丢失且无法恢复：{{things}}',
    'لا يزال «{{name}}» يعمل كما كان، لكن ما يلي مفقود وتعذّرت استعادته: {{things}}',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
