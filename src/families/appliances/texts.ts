/*
 * Holds the appliances' texts as a table from a key to three strings, in English, Chinese and
 * Arabic. Code elsewhere in the family names a text by its key, either directly in `I18n.t` or in
 * tables such as `modes` and `voices`. The declaration at the end adds the same keys to the app's
 * `Texts` type, so the table is the one place to edit for a new text.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * Within an entry only the position tells the language, so keep the order. A slot in double braces
 * needs the same name in each language and in the call: the keypad page passes `number`, so 1
 * gives "Key 1". Go by the texts and not by the keys: `SWEEPING_ROBOT_MODE_POWER` reads "Return to
 * dock", and `SWEEPING_ROBOT_MODE_ERROR_FRAME` is about the side brush. `satisfies` checks the
 * shape but keeps the exact keys, which `typeof texts` passes on below.
 */
const texts = {
  // Sweeping robot
  SWEEPING_ROBOT_MODE_STANDBY: ['Ready', '待机中', 'جاهزة'],
  SWEEPING_ROBOT_MODE_WORKING: ['Cleaning', '清扫中', 'تنظّف'],
  SWEEPING_ROBOT_MODE_POWER_OFF: ['Off', '关闭', 'متوقف'],
  SWEEPING_ROBOT_MODE_STATUS: ['State', '状态', 'الحالة'],
  SWEEPING_ROBOT_MODE_MODE: ['Mode', '模式', 'الوضع'],
  SWEEPING_ROBOT_MODE_ELECTRICITY: ['Battery', '电量', 'البطارية'],
  SWEEPING_ROBOT_MODE_VOICE: ['Voice', '声音', 'الصوت'],
  SWEEPING_ROBOT_MODE_COLOR: ['Color', '颜色', 'اللون'],
  SWEEPING_ROBOT_MODE_RECHARGE_TIME: ['Charging time', '充电时长', 'مدة الشحن'],
  SWEEPING_ROBOT_MODE_FIXED_POINT: ['Spot cleaning', '定点', 'تنظيف موضعي'],
  SWEEPING_ROBOT_MODE_FRAME: ['Edges', '沿边', 'الحواف'],
  SWEEPING_ROBOT_MODE_POWER: ['Return to dock', '回充', 'العودة إلى القاعدة'],
  SWEEPING_ROBOT_MODE_STRONG: ['Strong', '强力', 'قوي'],
  SWEEPING_ROBOT_MODE_ENERGY: ['Eco', '节能', 'اقتصادي'],
  SWEEPING_ROBOT_MODE_NORMAL: ['Normal', '正常', 'عادي'],
  SWEEPING_ROBOT_MODE_QUIET: ['Quiet', '静音', 'صامت'],
  SWEEPING_ROBOT_MODE_LOW: ['Low', '低', 'منخفض'],
  SWEEPING_ROBOT_MODE_DARK: ['Dark', '深色', 'داكن'],
  SWEEPING_ROBOT_MODE_LIGHT: ['Light', '浅色', 'فاتح'], // a light shade of color
  ROBOT_STEER: ['Steer', '方向控制', 'التوجيه'],
  ROBOT_STEER_HINT: ['Hold an arrow to move the robot', '按住方向键即可移动', 'اضغط مطوّلًا على سهم لتحريك المكنسة'],
  SWEEPING_ROBOT_MODE_ERROR_FRAME: [
    'The side brush is stuck. Clear it, then choose a mode.',
    '边刷卡住，请清理后再选择模式。',
    'الفرشاة الجانبية عالقة. نظّفها ثم اختر وضعًا.',
  ],
  SWEEPING_ROBOT_MODE_ERROR_SCROLL: [
    'The main brush is stuck. Clear it, then choose a mode.',
    '滚刷卡住，请清理后再选择模式。',
    'الفرشاة الرئيسية عالقة. نظّفها ثم اختر وضعًا.',
  ],
  SWEEPING_ROBOT_MODE_ERROR_LEFT: [
    'The left wheel is stuck. Free it, then choose a mode.',
    '左轮卡住，请清理后再选择模式。',
    'العجلة اليسرى عالقة. حرّرها ثم اختر وضعًا.',
  ],
  SWEEPING_ROBOT_MODE_ERROR_RIGHT: [
    'The right wheel is stuck. Free it, then choose a mode.',
    '右轮卡住，请清理后再选择模式。',
    'العجلة اليمنى عالقة. حرّرها ثم اختر وضعًا.',
  ],
  SWEEPING_ROBOT_MODE_ERROR_ALL_WHEEL: [
    'Its wheels are off the floor. Put it back down.',
    '轮子悬空，请将机器放回地面。',
    'عجلاتها معلّقة في الهواء. ضعها على الأرض.',
  ],
  SWEEPING_ROBOT_MODE_ERROR_DUSK_BOX: [
    'The dust bin is full or missing.',
    '尘盒已满或未安装。',
    'حاوية الغبار ممتلئة أو غير مركّبة.',
  ],
  SWEEPING_ROBOT_MODE_ERROR_SENSOR: [
    'A sensor is blocked. Wipe the bottom of the robot.',
    '传感器被遮挡，请擦拭机器底部。',
    'أحد المستشعرات محجوب. امسح أسفل المكنسة.',
  ],
  SWEEPING_ROBOT_MODE_NO_POWER: [
    'The battery is empty. Put the robot on its dock.',
    '电量耗尽，请将其放回充电座。',
    'البطارية فارغة. ضع المكنسة على قاعدتها.',
  ],
  SWEEPING_ROBOT_MODE_ERROR_CANT_CHARGE: [
    'It can’t charge. Wipe the contacts on the robot and the dock.',
    '无法充电，请擦拭机器与充电座的触点。',
    'تعذّر الشحن. امسح نقاط التلامس في المكنسة والقاعدة.',
  ],

  // Washing machine
  REMAINING_TIME: ['Time left', '剩余时间', 'الوقت المتبقي'],
  REMAINING: ['Time left', '剩余时间', 'الوقت المتبقي'],
  PREDICT: ['Start: {{day}}', '预计启动：{{day}}', 'البدء: {{day}}'],
  RUNNING: ['Washing', '运行中', 'تغسل'],
  SCHEDULING: ['Scheduled', '预约中', 'مجدولة'],
  PAUSE: ['Pause', '暂停', 'إيقاف مؤقت'],
  WASHER_PAUSED: ['Paused', '已暂停', 'متوقفة مؤقتًا'],
  DEFAULT_MODE: ['Ready', '待机', 'جاهزة'],
  START: ['Start', '启动', 'ابدأ'],
  SCHEDULE: ['Delay start', '预约', 'تأخير البدء'],
  CANCEL_SCHEDULE_TIME: ['Cancel delay', '取消预约', 'إلغاء التأخير'],
  SCHEDULE_TIME: ['Start in', '预约时间', 'ابدأ بعد'],
  APPLIANCE_FAULT: ['Fault', '故障', 'عطل'],
  WASHER_FAULT: [
    'Look up the code in the machine’s manual before you start it again.',
    '再次启动前，请先在说明书中查询此代码。',
    'ابحث عن الرمز في دليل الغسالة قبل تشغيلها من جديد.',
  ],

  // Bed
  BED_MASSAGE: ['Massage', '按摩', 'تدليك'],
  BED_VIBRATE: ['Vibration', '振动', 'اهتزاز'],
  BED_UP_DOWN: ['Up and down', '升降', 'رفع وخفض'],
  BED_ANGLE: ['Backrest', '角度', 'مسند الظهر'],
  BED_POSITION: ['Position', '位置', 'الموضع'],

  // Keypad
  KEYPAD_NOTE: ['Set up the keys on the keypad itself.', '按键请在键盘上设置。', 'تُضبط المفاتيح على اللوحة نفسها.'],
  KEYPAD_KEY: ['Key {{number}}', '按键 {{number}}', 'المفتاح {{number}}'],
  DELETE_KEYBOARD_DATA_WILL_REMOVE: [
    'Delete the keypad and all its keys?',
    '删除键盘及其所有按键数据？',
    'حذف لوحة المفاتيح مع كل مفاتيحها؟',
  ],
} satisfies TextTable

export default texts

/**
 * Works on types alone and adds nothing at run time; the strings themselves leave through the
 * default export.
 */
declare module '../../core/module' {
  // An interface merges with other declarations of `Texts`, which a type alias couldn't do. The
  // body stays empty because the keys come from `typeof texts`: one added to or removed from the
  // table changes here by itself.
  interface Texts extends TextsOf<typeof texts> {}
}
