import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  TIMER_TODAY: ['Today', '今天', 'اليوم'],
  TIMER_TOMORROW: ['Tomorrow', '明天', 'غدًا'],
  TIMER_ENDS_AT: ['at {{time}}', '{{time}} 执行', 'في {{time}}'],
  TIMER_SHARE_ENDED: [
    'This device is no longer shared with you',
    '此设备已不再与你共享',
    'لم يعد هذا الجهاز مشتركًا معك',
  ],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
