/*
 * Holds the wording of the pages that shift times, and makes its keys known to the type checker.
 * Each key leads to the same text in English, Chinese and Arabic, in this order. The table serves
 * twice: as a value through the default export, and as a type that is merged into the app's shared
 * `Texts`.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The position in the list decides the language, so a new text needs its entries in the same
 * order. Names in double braces are filled in later and must be spelled alike in all three.
 * `satisfies` checks the table's shape but keeps the exact keys, which a plain type annotation
 * would widen.
 */
const texts = {
  TIMER_SHIFT: ['Shift all timers', '批量调整时间', 'تقديم أو تأخير كل المؤقتات'],
  TIMER_SHIFT_NOTE: [
    'For when the clocks change or your daily routine does.',
    '适用于夏令时切换或作息变化。',
    'عند تغيير التوقيت أو تغيّر روتينك اليومي.',
  ],
  // One line above the devices
  TIMER_CLOCKS_LATER: [
    'Timers now run {{span}} later',
    '定时现在晚 {{span}} 执行',
    'تعمل المؤقتات الآن متأخرة {{span}}',
  ],
  TIMER_CLOCKS_EARLIER: [
    'Timers now run {{span}} earlier',
    '定时现在早 {{span}} 执行',
    'تعمل المؤقتات الآن أبكر بـ {{span}}',
  ],
  TIMER_CLOCKS_BACK: ['Shift back', '调回', 'إعادة الأوقات'],
  TIMER_SHIFT_DEVICES: ['Device timers', '设备定时', 'مؤقتات الأجهزة'],
  TIMER_SHIFT_SCENES: ['When scenes start', '场景触发时间', 'متى تبدأ المشاهد'],
  TIMER_SHIFT_RANGES: ['When scenes can run', '场景生效时段', 'متى يمكن للمشاهد أن تعمل'],
  TIMER_SHIFT_NONE: ['No times to shift', '没有可调整的时间', 'لا توجد أوقات لتغييرها'],
  TIMER_SHIFT_NONE_DESC: [
    'They appear here once this home has some.',
    '当前家庭有定时后会显示在这里。',
    'ستظهر هنا بمجرد أن يكون لهذا المنزل أوقات.',
  ],
  CURRENT_HOME_IS: ['Current home: {{name}}', '当前家庭：{{name}}', 'المنزل الحالي: {{name}}'],
  ONLY_EDIT_CURRENT_HOME_TIMERS: [
    'Choose what to shift. Other homes keep their times.',
    '请选择要调整的时间，其他家庭不受影响。',
    'اختر ما تريد تغيير وقته. تحتفظ المنازل الأخرى بأوقاتها.',
  ],
  EDIT_OTHER_HOME_TIMER_TIP: [
    'Choose the active times to shift. For another home, switch to that home first.',
    '请选择要调整的时段；如需调整其他家庭，请先切换家庭。',
    'اختر الأوقات التي تريد تغييرها. لتغيير أوقات منزل آخر، انتقل إلى ذلك المنزل أولًا.',
  ],
  TIMER_SHIFT_ALL: ['All', '全选', 'الكل'],
  TIMER_SHIFT_HOW_FAR: ['By how much?', '调整多少？', 'كم من الوقت؟'],
  TIMER_SHIFT_LATER: ['Later', '延后', 'تأخير'],
  TIMER_SHIFT_EARLIER: ['Earlier', '提前', 'تقديم'],
  TIMER_SHIFT_NOTHING: ['Choose at least one minute', '请至少选择 1 分钟', 'اختر دقيقة واحدة على الأقل'],
  TIMER_SHIFT_MOVE: ['Shift', '开始调整', 'تغيير الأوقات'],
  TIMER_SHIFT_RESULT: ['Shifting your timers', '正在调整时间', 'جارٍ تغيير أوقات المؤقتات'],
  TIMER_SHIFT_MOVED: ['Shifted', '已调整', 'تم تغيير الوقت'],
  TIMER_SHIFT_FAILED: ['Not changed', '保持不变', 'بقي كما كان'],
  TIMER_SHIFT_WAITS: ['In progress', '处理中', 'قيد التنفيذ'],
  TIMER_SHIFT_SILENT: [
    'These won’t run anymore, as they now start outside their active times: {{names}}',
    '触发时间已不在生效时段内，以下场景将不再运行：{{names}}',
    'لن تعمل بعد الآن لأن وقت بدئها أصبح خارج أوقات السريان: {{names}}',
  ],
  TIMER_SHIFT_RANGES_TOO: ['Shift the active times too', '同时调整生效时段', 'تغيير أوقات السريان أيضًا'],
  TIMER_SHIFT_STARTS_TOO: ['Shift the start times too', '同时调整触发时间', 'تغيير أوقات البدء أيضًا'],
  DONE_OK: ['Done', '完成', 'تم'],
  QUIT_EDITTING_TIMERS: [
    'Some timers are still being shifted. If you leave, the rest stay as they are.',
    '部分定时仍在调整中。离开后，其余定时将保持不变。',
    'لا تزال أوقات بعض المؤقتات قيد التغيير. إذا غادرت، فستبقى البقية كما هي.',
  ],
} satisfies TextTable

export default texts

/**
 * The path must lead to the same module that declares `Texts`; the merging works by module, not by
 * name alone.
 */
declare module '../../../core/module' {
  // It has to be an interface, since a type alias can't be merged with an existing declaration.
  interface Texts extends TextsOf<typeof texts> {}
}
