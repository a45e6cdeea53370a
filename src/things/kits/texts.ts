/*
 * Holds the wording for switches, motors, batteries, remotes and button icons as one table, with a
 * row for each key. The table is the default export, and its type is merged into the `Texts`
 * interface of the core module. So the wording and the types come from the same rows, and no
 * second list of keys has to be kept in step.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * A row holds English, Chinese and Arabic in this order; swapped entries would still compile, as
 * all are strings. Names in double braces must be the same in all three, but may change places:
 * `CHANNELS_ON` has `count` first in English and `size` first in Chinese. Rows that look alike can
 * differ in one language, as `KEEP` and `TIMER_KEEP` do in Chinese. `satisfies` checks the rows
 * yet keeps the exact keys, which a plain `TextTable` annotation would hide from `typeof texts`.
 */
const texts = {
  KEEP: ['No change', '保持不变', 'دون تغيير'],
  TIMER_KEEP: ['No change', '不变', 'دون تغيير'],
  SCENE_EXECUTE_EXECUTE_ALL_SELECT_KEEP: [
    'Choose an action for at least one channel',
    '请至少为一个通道选择动作',
    'اختر إجراءً لقناة واحدة على الأقل',
  ],
  M8_CHANGE_MODE_SCENE_ALERT: [
    'The relay is now in a different mode',
    '继电器的工作模式已更改',
    'يعمل المرحّل الآن في وضع آخر',
  ],
  ALL_ON_OFF: ['All on or off', '全开/全关', 'تشغيل الكل أو إيقافه'],
  CHANNELS_ON: ['{{count}} of {{size}} on', '{{size}} 路中 {{count}} 路已开', '{{count}} من {{size}} قيد التشغيل'],
  MOTOR_PLACE: ['{{percent}}% open', '已打开 {{percent}}%', 'مفتوح بنسبة {{percent}}%'],
  MOTOR_PLACE_UNKNOWN: ['Position not known yet', '位置未知', 'الموضع غير معروف بعد'],
  MOTOR_CLOSED: ['Closed', '全关', 'مغلق'],
  MOTOR_OPEN: ['Open', '全开', 'مفتوح'],
  BLE_LONG_PRESS_TEXT: ['Hold to set a countdown', '长按可设置倒计时', 'اضغط مطولًا لضبط عدّ تنازلي'],
  CLEAR_REMOTES: ['Remove all remotes', '清除所有遥控器', 'إزالة كل أجهزة التحكم'],
  CLEAR_REMOTES_NOTE: [
    'The receiver will forget all its remotes. The app still works, but remotes have to be added again.',
    '接收器会忘记所有已配对的遥控器。应用仍可使用，遥控器需要重新配对。',
    'ينسى المستقبِل كل أجهزة التحكم التي تعلّمها. يبقى التطبيق يعمل، ويجب إضافة أجهزة التحكم من جديد.',
  ],
  CLEAR_REMOTES_QUESTION: [
    'Remove all remotes from “{{name}}”?',
    '清除“{{name}}”的所有遥控器？',
    'إزالة كل أجهزة التحكم الخاصة بـ «{{name}}»؟',
  ],
  CLEAR_REMOTES_START: ['Remove', '清除', 'إزالة'],
  MOTOR_NEED_CALIBRATION: ['The motor hasn’t been calibrated yet', '电机尚未校准行程', 'لم تتم معايرة المحرك بعد'],
  MOTOR_PAUSE: ['Stop', '停止', 'إيقاف'],
  SMARTTHINGS_INVALID_RELINK: [
    'SmartThings no longer accepts the link. Link it again.',
    'SmartThings 授权已失效，请重新关联。',
    'لم يعد SmartThings يقبل الربط. اربطه من جديد.',
  ],
  CAMERA_BATTERY_LEVEL: ['Battery', '电量', 'البطارية'],
  BATTERY_LESS: ['Battery at most', '电量不高于', 'البطارية على الأكثر'],
  BATTERY_HIGHT: ['Battery at least', '电量不低于', 'البطارية على الأقل'],
  POWER_ABOVE: ['Above', '高于', 'أعلى من'],
  POWER_BELOW: ['Below', '低于', 'أقل من'],

  BUTTON_ICON_PLAIN: ['Dot', '圆点', 'نقطة'],
  BUTTON_ICON_POWER: ['Power', '电源', 'تشغيل'],
  BUTTON_ICON_DOOR: ['Door', '门', 'باب'],
  BUTTON_ICON_UP: ['Up', '向上', 'أعلى'],
  BUTTON_ICON_DOWN: ['Down', '向下', 'أسفل'],
  BUTTON_ICON_LEFT: ['Left', '向左', 'يسار'],
  BUTTON_ICON_RIGHT: ['Right', '向右', 'يمين'],
  BUTTON_ICON_PAUSE: ['Pause', '暂停', 'إيقاف مؤقت'],
  BUTTON_ICON_ALL_UP: ['All the way up', '升到顶', 'إلى الأعلى تمامًا'],
  BUTTON_ICON_ALL_DOWN: ['All the way down', '降到底', 'إلى الأسفل تمامًا'],
  BUTTON_ICON_OPEN_CURTAIN: ['Open curtain', '打开窗帘', 'فتح الستارة'],
  BUTTON_ICON_CLOSE_CURTAIN: ['Close curtain', '关闭窗帘', 'إغلاق الستارة'],
  BUTTON_ICON_LOCK: ['Lock', '上锁', 'قفل'],
  BUTTON_ICON_UNLOCK: ['Unlock', '开锁', 'فتح القفل'],
  BUTTON_ICON_QUIETER: ['Quieter', '减小音量', 'خفض الصوت'],
  BUTTON_ICON_LOUDER: ['Louder', '增大音量', 'رفع الصوت'],
  BUTTON_ICON_MUTE: ['Mute', '静音', 'كتم الصوت'],
  BUTTON_ICON_DIMMER: ['Dimmer', '调暗', 'تعتيم'],
  BUTTON_ICON_BRIGHTER: ['Brighter', '调亮', 'زيادة السطوع'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  // The body stays empty because the members come from the table. Declarations of an interface
  // merge, so this adds to `Texts` and replaces nothing.
  interface Texts extends TextsOf<typeof texts> {}
}
