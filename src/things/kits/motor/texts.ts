/*
 * Holds the words that the motor screens show, each under a key with three translations, and adds
 * those keys to the app's Texts type. Code elsewhere passes a key to I18n.t, often picked from a
 * small map by motion or movement, along with values for the placeholders. The table itself has no
 * logic, so a key, its placeholders and the code that fills them have to change together.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The order in each entry is English, Chinese, Arabic. Names in double braces must be the same in
 * all three, as the caller passes one set of values: on the second of five setup pages, step 2 and
 * count 5 give “Step 2 of 5”. The Arabic MOTOR_DOES_GO starts with a right-to-left mark, since a
 * device name in Latin letters would otherwise set the direction of the whole line.
 */
const texts = {
  FULLY_OPENED: ['Fully open', '已全开', 'مفتوح بالكامل'],
  FULLY_CLOSED: ['Fully closed', '已全关', 'مغلق بالكامل'],
  rolling_door_current_position: ['Current position', '当前位置', 'الموضع الحالي'],
  MOTOR_OPENS: ['Opening…', '正在打开…', 'جارٍ الفتح…'],
  MOTOR_STOPS: ['Stopping…', '正在停止…', 'جارٍ الإيقاف…'],
  MOTOR_CLOSES: ['Closing…', '正在关闭…', 'جارٍ الإغلاق…'],
  MOTOR_GOES: ['Moving…', '正在移动…', 'جارٍ التحريك…'],
  MOTOR_POSITION: ['Position', '位置', 'الموضع'],

  rolling_door_pull_up: ['Open', '打开', 'فتح'],
  rolling_door_stop: ['Stop', '停止', 'إيقاف'],
  rolling_door_pull_down: ['Close', '关闭', 'إغلاق'],
  rolling_door_as_per_open: ['Go to a position', '按百分比打开', 'الانتقال إلى موضع'],
  IN_DOWN: ['Tilt inwards', '内倒', 'إمالة إلى الداخل'],

  MOTOR_DOES_OPEN: ['Open {{name}}', '打开{{name}}', 'فتح {{name}}'],
  MOTOR_DOES_STOP: ['Stop {{name}}', '停止{{name}}', 'إيقاف {{name}}'],
  MOTOR_DOES_CLOSE: ['Close {{name}}', '关闭{{name}}', 'إغلاق {{name}}'],
  MOTOR_DOES_GO: ['{{name}}: {{place}}', '{{name}}：{{place}}', '\u200f{{name}}: {{place}}'],
  MOTOR_SEES_OPEN: ['{{name}} opens', '{{name}}打开', 'عند فتح {{name}}'],
  MOTOR_SEES_STOP: ['{{name}} stops', '{{name}}停止', 'عند توقف {{name}}'],
  MOTOR_SEES_CLOSE: ['{{name}} closes', '{{name}}关闭', 'عند إغلاق {{name}}'],

  LONG_PRESS_TO_SET: ['Hold to save', '长按保存', 'اضغط مطولًا للحفظ'],
  SHOW_CURRENT_PERCENT: ['Saved: {X}%', '已保存：{X}%', 'تم الحفظ: {X}%'],
  MOTOR_PRESET_ELSEWHERE: [
    'Just saved on another phone: {{place}}',
    '另一部手机刚刚保存了：{{place}}',
    'حُفظ للتو على هاتف آخر: {{place}}',
  ],
  MOTOR_PRESETS: ['Favorite positions', '常用位置', 'المواضع المفضلة'],
  MOTOR_PRESET: ['Position {{number}}', '位置 {{number}}', 'الموضع {{number}}'],
  SET_ITINERARY_TIP: ['Set the end positions first', '请先设置行程', 'اضبط مواضع النهاية أولًا'],

  SKIP_SETUP: ['Skip', '跳过设置', 'تخطٍّ'],
  INITIAL_SETTINGS: ['First setup', '初始设置', 'الإعداد الأول'],
  FIRST_ADD_TIPS: [
    'Before you use it, the motor has to learn how far it can move. This takes about a minute.',
    '首次使用前，需要让电机了解行程范围，大约需要一分钟。',
    'قبل التشغيل الأول يجب أن يتعلم المحرك مداه. يستغرق ذلك نحو دقيقة.',
  ],
  START_NOW: ['Start now', '立即开始', 'ابدأ الآن'],
  LIMIT_POSITIONS: ['End positions', '行程限位', 'مواضع النهاية'],
  SET_LIMIT_NOW: [
    'Try the buttons. The curtain should open and close freely. Then continue.',
    '请先试用按键，确认窗帘可以顺畅开合，然后继续。',
    'جرّب الأزرار: يجب أن تُفتح الستارة وتُغلق بسلاسة، ثم تابع.',
  ],
  CALIBRATE_LIMIT_NOW: [
    'The curtain is closing. Tap “Stop” as soon as it’s fully closed.',
    '窗帘正在关闭，完全关闭时请点击“停止”。',
    'الستارة تُغلق الآن. اضغط «إيقاف» عندما تُغلق تمامًا.',
  ],
  FINISH_SET_LIMIT: [
    'The curtain is opening. Tap the button as soon as it’s fully open.',
    '窗帘正在打开，完全打开时请按下按钮。',
    'الستارة تُفتح الآن. اضغط الزر عندما تُفتح تمامًا.',
  ],
  FINISH_SET_LIMIT_LOADING: ['The end positions are set.', '行程限位已设置。', 'تم ضبط مواضع النهاية.'],
  TRY_AGAIN_1: ['Try again', '重试', 'إعادة المحاولة'],
  MOTOR_STEP: ['Step {{step}} of {{count}}', '第 {{step}} 步，共 {{count}} 步', 'الخطوة {{step}} من {{count}}'],

  CURTAIN_KIND_shutter: ['Roller shutter', '卷帘', 'مصراع لفّاف'],
  CURTAIN_KIND_curtains: ['Curtains', '对开帘', 'ستائر'],
  CURTAIN_KIND_roller: ['Roller blind', '卷轴帘', 'ستارة لفّافة'],
  CURTAIN_KIND_zebra: ['Zebra blind', '柔纱帘', 'ستارة زيبرا'],
  CURTAIN_KIND_roman: ['Roman blind', '罗马帘', 'ستارة رومانية'],
  CURTAIN_KIND_pleated: ['Pleated blind', '百折帘', 'ستارة مطوية'],
  CURTAIN_KIND_screen: ['Projector screen', '投影幕布', 'شاشة عرض'],
  CURTAIN_KIND_awning: ['Awning', '遮阳篷', 'مظلة'],
} satisfies TextTable

export default texts

/**
 * Declaration merging: the path must lead to the same module as the import at the top, or Texts
 * there gains nothing. The satisfies above checks the table's shape but keeps its exact keys,
 * which typeof then passes on, so a new entry needs no second declaration.
 */
declare module '../../../core/module' {
  // The body is empty because the keys come through extends. It has to be an interface, as a type
  // alias can't merge.
  interface Texts extends TextsOf<typeof texts> {}
}
