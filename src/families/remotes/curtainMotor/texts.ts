/*
 * Holds the words for motors with a battery, mostly for the setup wizard, and adds their keys to
 * the app's table of texts. The table exists twice over: as a value, which is exported, and as a
 * type, which is merged into the `Texts` interface.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry gives English, Chinese and Arabic, in that order. Placeholders must stay as they are
 * in every language. {{percent}} is passed to `I18n.t` as a parameter, while %deviceName is
 * replaced by the page itself, and only where it first occurs, so a sentence can name the device
 * just once.
 */
const texts = {
  CURTAIN_TYPE: ['Curtain type', '窗帘类型', 'نوع الستارة'],
  MOTOR_PRESET_EMPTY: ['Not set', '未设置', 'غير محدد'],
  MAY_CAUSE_ABNORMAL_OFFLINE: [
    'The power supply isn’t set up, so the curtain may go offline now and then. Charge it or connect it to power.',
    '电源配置不受支持，窗帘可能会不时离线。请为其充电或连接电源。',
    'لم يتم إعداد مصدر الطاقة، لذلك قد ينقطع اتصال الستارة أحيانًا. اشحنها أو صِلها بالكهرباء.',
  ],
  CURTAIN_POWER_WARNING: ['Power supply', '电源提示', 'مصدر الطاقة'],

  LOW_BATTERY_CHARGE_IN_TIME: [
    'The battery of %deviceName is low. Please charge it soon.',
    '“%deviceName”电量低，请及时充电。',
    'بطارية %deviceName منخفضة. يُرجى شحنها قريبًا.',
  ],
  MOTOR_BATTERY: ['Battery {{percent}}%', '电量 {{percent}}%', 'البطارية {{percent}}%'],
  MOTOR_STEP_MODE: [
    'Each tap moves it a little. You can change this in the device’s settings, under “How it moves”.',
    '当前每按一次只移动一小段，可在设备设置的“运行模式”中更改。',
    'تحرّكها كل ضغطة قليلًا. يمكن تغيير ذلك في إعدادات الجهاز، ضمن «طريقة الحركة».',
  ],
  MOTOR_REVERSE: ['Reverse', '反转方向', 'عكس الاتجاه'],
  RUNNING_MODE_TITLE: ['Running mode', '运行模式', 'وضع التشغيل'],
  RUNNING_MODE_TIPS: [
    'One tap moves the curtain all the way. It can also stop at any position.',
    '电机将一键到底，并可停在任意位置。',
    'سيتحرك المحرك بضغطة واحدة حتى النهاية، ويمكنه التوقف في أي موضع.',
  ],
  ROTATION_DIRECTION: ['Direction', '旋转方向', 'اتجاه الدوران'],
  ROTATION_DIRECTION_TIPS: [
    'Tap “Open”. If the curtain closes, reverse the motor.',
    '按“打开”，若窗帘关闭，请反转电机方向。',
    'اضغط «فتح». إذا أُغلقت الستارة، فاعكس اتجاه المحرك.',
  ],
  TOP_LIMIT_POSITION_SETTING: ['Upper end position', '上限位', 'النهاية العليا'],
  TOP_LIMIT_POSITION_TIPS: [
    'Move it until it’s fully open, then continue.',
    '将其移动到完全打开的位置，然后继续。',
    'حرّكها إلى موضع الفتح الكامل، ثم تابع.',
  ],
  BOTTOM_LIMIT_POSITION_SETTING: ['Lower end position', '下限位', 'النهاية السفلى'],
  BOTTOM_LIMIT_POSITION_TIPS: [
    'Move it until it’s fully closed, then finish.',
    '将其移动到完全关闭的位置，然后完成。',
    'حرّكها إلى موضع الإغلاق الكامل، ثم أنهِ الإعداد.',
  ],
} satisfies TextTable

export default texts

/**
 * Takes the keys from `texts` itself, so a new entry is known to the type checker without being
 * listed here again. `satisfies` above checks the table's shape but keeps its exact keys, which
 * this needs.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
