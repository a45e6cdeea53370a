/*
 * Holds the words for the pages about timers, as a table from keys to three wordings each:
 * English, Chinese and Arabic, in this order. The table is checked against TextTable but keeps its
 * own exact keys. The declaration at the end merges those keys into the shared Texts interface, so
 * a key added to the table is known to the type without a second list.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * The wordings are told apart by their place alone, so a swapped pair would still pass the type
 * check. A placeholder needs the same name in all three wordings, as {{count}} has. `satisfies`
 * checks the shape; an annotation with TextTable would make `typeof texts` that general type and
 * lose the keys.
 */
const texts = {
  // Limits
  Timer_CANNOT_MOVE_THAN: [
    'This device can’t run any more timers at once. Turn one off first.',
    '同时启用的定时已达上限，请先关闭一个。',
    'لا يمكن لهذا الجهاز تشغيل المزيد من المؤقتات في وقت واحد. أوقف واحدًا أولًا.',
  ],
  DISABLE_Timer_CANNOT_MOVE_THAN: [
    'This device can’t have any more timers. Delete one first.',
    '定时数量已达上限，请先删除一个。',
    'لا يتسع هذا الجهاز لمؤقتات أكثر. احذف واحدًا أولًا.',
  ],
  CYCLE_TIMER_NO_CHANNEL: [
    'Every channel already has a cycle. Change or delete one of them.',
    '每个通道都已有循环定时，请修改或删除其中一个。',
    'لكل قناة دورتها بالفعل. عدّل إحداها أو احذفها.',
  ],
  CYCLE_TIMER_LIMIT_2: ['The time can’t be zero', '时间不能为零', 'لا يمكن أن تكون المدة صفرًا'],
  TIMER_START_PASSED: ['Choose a time in the future', '请选择未来的时间', 'اختر وقتًا لم يحن بعد'],
  TIMER_TIME_AHEAD: ['Choose a time in the past', '请选择过去的时间', 'اختر وقتًا مضى'],

  // Lists
  TIMER_SELECT: ['Select', '选择', 'تحديد'],
  TIMER_AUTH_DELETE: ['Delete', '删除', 'حذف'],
  all_select: ['Select all', '全选', 'تحديد الكل'],
  sure_delete: ['Delete this timer?', '确定删除此定时吗？', 'هل تريد حذف هذا المؤقت؟'],
  TIMER_DELETE_SEVERAL: ['Timers: {{count}}', '定时：{{count}}', 'عدد المؤقتات: {{count}}'],
  TIMER_EMPTY: ['Nothing scheduled', '还没有定时', 'لا شيء مجدول'],
  TIMER_EMPTY_HINT: [
    'A schedule turns this device on or off automatically.',
    '让设备在设定的时间自动开关。',
    'لتشغيل هذا الجهاز أو إيقافه تلقائيًا.',
  ],
  TIMER_DELAY_EMPTY: ['No countdown', '还没有倒计时', 'لا يوجد عد تنازلي'],
  TIMER_DELAY_EMPTY_HINT: [
    'A countdown turns this device on or off after a while.',
    '过一段时间后自动开关设备。',
    'لتشغيل هذا الجهاز أو إيقافه بعد مدة.',
  ],
  TIMER_CYCLE_EMPTY: ['No cycle', '还没有循环定时', 'لا توجد دورات'],
  TIMER_CYCLE_EMPTY_HINT: [
    'A cycle turns this device on and off again and again, day and night.',
    '让设备按设定的间隔不断自动开关。',
    'لتشغيل هذا الجهاز وإيقافه مرارًا، ليلًا ونهارًا.',
  ],
  TIMER_EVERY: ['Every {{span}}', '每 {{span}}', 'كل {{span}}'],
  TIMER_EVERY_TITLE: ['Every', '每隔', 'كل'],

  // Editors
  OPERATION_ACTION: ['Action', '动作', 'الإجراء'],
  CHOOSE_ACTION: ['Choose an action', '选择动作', 'اختر إجراءً'],
  DEVICE_TIMER_METHOD_TITLE: ['Type', '循环方式', 'النوع'],
  REPEAT: ['Repeat one action', '重复单个动作', 'تكرار إجراء واحد'],
  DEVICE_TIMER_METHOD_EXCHANGE: ['Alternate two actions', '两个动作交替', 'التناوب بين إجراءين'],
  START_TIME: ['Start', '开始时间', 'البدء'],
  TIMER_START_TIME: ['Start', '开始时间', 'البدء'],
  TIMER_ENABLE: ['Enabled', '启用', 'مفعّل'],
  TIMER_SWAP: ['Swap the two actions', '交换两个动作', 'تبديل الإجراءين'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  // This has to be an interface, as declarations of a type alias can't be merged.
  interface Texts extends TextsOf<typeof texts> {}
}
