/*
 * Gives the timer messages in English, Chinese and Arabic, in that order, and adds their keys to
 * the app-wide text type.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * A placeholder such as {{time}} must keep its exact name in each language; `satisfies` checks the
 * table without losing the literal keys.
 */
const texts = {
  TIMER_ENDS_AT: ['at {{time}}', '{{time}} 执行', 'في {{time}}'],
  TIMER_SHARE_ENDED: [
    'This device is no longer shared with you',
    '此设备已不再与你共享',
    'لم يعد هذا الجهاز مشتركًا معك',
  ],
  TIMER_NOT_ALLOWED: [
    'The owner doesn’t let others change the timers',
    '主人不允许他人修改定时',
    'لا يسمح المالك للآخرين بتغيير المؤقتات',
  ],
  TIMER_GONE: ['This timer no longer exists', '该定时已不存在', 'لم يعد هذا المؤقت موجودًا'],
  TIMER_OTHER_WORK: [
    'This device works differently now, so this timer no longer fits',
    '该设备的工作模式已更改，此定时不再适用',
    'يعمل هذا الجهاز الآن بطريقة أخرى، ولم يعد هذا المؤقت مناسبًا',
  ],
  TIMER_HAS_CYCLE: [
    'Another phone has set a cycle here in the meantime',
    '其他手机刚刚在此设置了循环定时',
    'ضبط هاتف آخر دورة هنا في هذه الأثناء',
  ],
} satisfies TextTable

export default texts

/**
 * Merges with the shared interface, so a key removed above stops compiling wherever it is used.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
