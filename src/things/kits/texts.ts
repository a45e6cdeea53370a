import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  KEEP: ['No change', '保持不变', 'دون تغيير'],
  TIMER_KEEP: ['Keep', '不变', 'كما هو'],
  SCENE_EXECUTE_EXECUTE_ALL_SELECT_KEEP: [
    'Choose what happens to at least one channel',
    '请至少为一个通道选择动作',
    'اختر إجراءً لقناة واحدة على الأقل',
  ],
  M8_CHANGE_MODE_SCENE_ALERT: [
    'The relay works in another mode now',
    '继电器的工作模式已更改',
    'يعمل المرحّل الآن في وضع آخر',
  ],
  CHANNELS_ON: ['{{count}} of {{size}} on', '{{size}} 路中 {{count}} 路已开', '{{count}} من {{size}} قيد التشغيل'],
  MOTOR_PLACE: ['{{percent}}% open', '已打开 {{percent}}%', 'مفتوح بنسبة {{percent}}%'],
  BLE_LONG_PRESS_TEXT: ['Press and hold to set a countdown', '长按可设置倒计时', 'اضغط مطولًا لضبط عدّ تنازلي'],
  MOTOR_NEED_CALIBRATION: ['The motor hasn’t been calibrated yet', '电机尚未校准行程', 'لم تتم معايرة المحرك بعد'],
  MOTOR_PAUSE: ['Pause', '暂停', 'إيقاف مؤقت'],
  POWER_ABOVE: ['Above', '高于', 'أعلى من'],
  POWER_BELOW: ['Below', '低于', 'أقل من'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
