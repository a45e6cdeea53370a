/*
 * Holds the words of the motor settings pages in English, Chinese and Arabic. The same table
 * serves as a value, through the default export, and as a source of types, through the declaration
 * at the end that adds its keys to the shared `Texts` interface.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The position in an array decides the language: English first, then Chinese, then Arabic. The
 * compiler can't notice two swapped strings. `{{name}}` is replaced by the value that a caller
 * passes, as with `I18n.t('START_INITIAL_SETTINGS', { name: thing.name })`, so the placeholder has
 * to stay the same in all three languages. `satisfies` checks the shape but keeps the exact keys,
 * which `typeof texts` needs below.
 */
const texts = {
  DOOR_LIMIT_SWITCH: ['Limit switch', '限位开关', 'مفتاح الحد'],
  DOOR_LIMIT_SWITCH_NOTE: [
    'A switch at the end of its path stops the door.',
    '由末端的限位开关控制停止。',
    'مفتاح في نهاية مساره يوقف الباب.',
  ],
  CURTAIN_DIRECTION: ['Direction', '电机方向', 'الاتجاه'],
  CURTAIN_DIRECTION_NOTE: [
    'Change this if the curtain closes when you tap “Open”.',
    '如果按“打开”时窗帘反而关闭，请更改此设置。',
    'غيّر هذا إذا أُغلقت الستارة عند الضغط على «فتح».',
  ],
  DIRECTION_FORWARD: ['Forward', '正向', 'أمامي'],
  DIRECTION_REVERSE: ['Reverse', '反向', 'معكوس'],
  MOVE_MODE: ['How it moves', '运行模式', 'طريقة الحركة'],
  MOVE_BY_STEPS: ['Step by step', '点动', 'خطوة بخطوة'],
  MOVE_BY_STEPS_DESC: ['Each tap moves it a little.', '每按一次移动一小段。', 'تحرّكها كل ضغطة قليلًا.'],
  MOVE_TO_PLACE: ['All the way', '连续', 'حتى النهاية'],
  MOVE_TO_PLACE_DESC: [
    'One tap is enough, and it can stop at any position.',
    '按一次即可运行到底，并可停在任意位置。',
    'تكفي ضغطة واحدة، ويمكنها التوقف في أي موضع.',
  ],
  FULLY_OPEN_EXTRA_TIME: ['Extra time when open', '全开后延时', 'وقت إضافي عند الفتح'],
  EXTRA_TIME_NOTE: [
    'If the curtain doesn’t open all the way, let the motor run for this much longer.',
    '如果窗帘无法完全打开，电机会继续运行这段时间。',
    'إذا لم تُفتح الستارة بالكامل، فدع المحرك يعمل هذه المدة الإضافية.',
  ],
  EXTRA_TIME_RESET: ['No extra time', '恢复为无延时', 'إلغاء الوقت الإضافي'],
  REVERSE_MOTOR: ['Reverse the motor', '电机反转', 'عكس اتجاه المحرك'],
  CONFIRM_TO_REVERSE_THE_MOTOR: [
    'Reverse the motor of “{{name}}”?',
    '反转“{{name}}”的电机方向？',
    'عكس اتجاه محرك «{{name}}»؟',
  ],
  START_INITIAL_SETTINGS: ['Set up “{{name}}” again?', '重新设置“{{name}}”？', 'إعداد «{{name}}» من جديد؟'],
  INITIAL_SETTINGS_NOTE: [
    'It will forget its end positions, and you’ll set them again.',
    '电机将清除已记录的限位，需要重新设置。',
    'سينسى موضعي النهاية، وستضبطهما من جديد.',
  ],
  ADVANCED_SETTING: ['Advanced', '高级设置', 'متقدم'],
  DOOR_INCHING: ['Only while held', '点动模式', 'أثناء الضغط فقط'],
  DOOR_INCHING_NOTE: [
    'The door moves while you hold a button and stops when you let go.',
    '按住按键时门才会移动，松开即停。',
    'يتحرك الباب ما دام الزر مضغوطًا ويتوقف عند تركه.',
  ],
  DOOR_TURNED: ['Reverse', '方向调整', 'اتجاه معكوس'],
  DOOR_TURNED_NOTE: [
    'Change this if the door closes when you tap “Open”.',
    '如果按“打开”时门反而关闭，请更改此设置。',
    'غيّر هذا إذا أُغلق الباب عند الضغط على «فتح».',
  ],
  DOOR_RUNNING_TIME: ['Running time', '运行时间', 'مدة التشغيل'],
  RUNNING_TIME_TEXT: [
    'The longest time the motor can run in one direction. Choose a little more than the door needs.',
    '电机单程的最长运行时间，请设置得比实际所需略长。',
    'أطول مدة لعمل المحرك في اتجاه واحد. اختر أكثر قليلًا مما يحتاجه الباب.',
  ],
  RESET_RUNNING_TIME: ['Reset to the shortest time', '重置运行时间', 'إعادة الضبط إلى أقصر مدة'],
  DEVICE_TIME_ZONE: ['Time zone', '设备时区', 'المنطقة الزمنية'],
  TIME_ZONE_UNKNOWN: ['Not known yet', '未知', 'غير معروفة بعد'],
  STANDARD_TIME_TO_DST: ['Daylight saving time', '夏令时', 'التوقيت الصيفي'],
} satisfies TextTable

export default texts

/**
 * This adds to the existing module instead of declaring a new one, so the path must lead to the
 * module that the import at the top uses.
 */
declare module '../../../core/module' {
  // An interface is needed here, since a type alias can't be merged with another declaration.
  interface Texts extends TextsOf<typeof texts> {}
}
