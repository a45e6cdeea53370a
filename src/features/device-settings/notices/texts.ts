/*
 * Gives the notices row and its page their wording in English, Chinese and Arabic, in that order
 * within each entry. The table is the default export, and its keys are merged into the shared
 * `Texts` interface.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * `satisfies` checks the table's shape yet keeps its exact keys, which `typeof texts` needs below.
 */
const texts = {
  PUSH_NOTIFICATION: ['Notifications', '消息通知', 'الإشعارات'],
  NOTICE_OPERATIONS: ['When it’s used', '设备操作', 'عند استخدامه'],
  NOTICE_OPERATIONS_NOTE: [
    'Get notified when the device is used or detects something.',
    '设备被操作或有所感应时，手机会收到通知。',
    'يصل هاتفك إشعار عند استخدام الجهاز أو حين يلاحظ شيئًا.',
  ],
  NOTICE_CONSUMPTION: ['High energy use', '高用电量', 'استهلاك مرتفع للطاقة'],
  NOTICE_CONSUMPTION_NOTE: [
    'Get notified as soon as the device has used more than this.',
    '用电量超过设定值时，你会立即收到通知。',
    'يصلك إشعار فور تجاوز الاستهلاك القيمة التي تحددها هنا.',
  ],
  NOTICE_DAILY: ['Per day', '每日', 'في اليوم'],
  NOTICE_MONTHLY: ['Per month', '每月', 'في الشهر'],
  NOTICE_THRESHOLD: ['When a limit is exceeded', '超出限值', 'عند تجاوز حد'],
  NOTICE_THRESHOLD_NOTE: [
    'Any of the limits you set in overload protection.',
    '即过载保护中设置的任一限值。',
    'أي من الحدود المضبوطة في الحماية من الحمل الزائد.',
  ],
  NOTICE_LIMIT_WRONG: ['Enter amounts above 0', '请输入大于 0 的数值', 'أدخل قيمًا أكبر من 0'],
  NOTICE_LIMIT_MISSING: ['Enter a limit in kWh', '请输入用电量限值', 'أدخل حدًا بالكيلوواط ساعة'],
} satisfies TextTable

export default texts

/**
 * Through this merge a key renamed above is also renamed for the type checker wherever `Texts` is
 * used.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
