import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  PUSH_NOTIFICATION: ['Notices', '消息通知', 'الإشعارات'],
  NOTICE_OPERATIONS: ['When something is done', '设备操作', 'عند حدوث عملية'],
  NOTICE_OPERATIONS_NOTE: [
    'Your phone hears when the device was used or has noticed something.',
    '设备被操作或有所感应时，手机会收到通知。',
    'يصل هاتفك إشعار عند استخدام الجهاز أو حين يلاحظ شيئًا.',
  ],
  NOTICE_CONSUMPTION: ['When it uses much', '用电量提醒', 'عند الاستهلاك الكبير'],
  NOTICE_CONSUMPTION_NOTE: [
    'You hear of it as soon as it has used more than you say here.',
    '用电量超过设定值时，您会立即收到通知。',
    'يصلك إشعار فور تجاوز الاستهلاك القيمة التي تحددها هنا.',
  ],
  NOTICE_DAILY: ['In a day', '每日', 'في اليوم'],
  NOTICE_MONTHLY: ['In a month', '每月', 'في الشهر'],
  NOTICE_THRESHOLD: ['When a limit is passed', '超出限值', 'عند تجاوز حد'],
  NOTICE_THRESHOLD_NOTE: [
    'One of the limits of its load protection.',
    '即负载保护中设置的任一限值。',
    'أي من حدود حماية الحمل.',
  ],
  NOTICE_LIMIT_WRONG: ['Enter amounts above 0', '请输入大于 0 的数值', 'أدخل قيمًا أكبر من 0'],
  NOTICE_LIMIT_MISSING: ['Enter a limit in kWh', '请输入用电量限值', 'أدخل حدًا بالكيلوواط ساعة'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
