import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  // Limits
  Timer_CANNOT_MOVE_THAN: [
    'This device runs no more timers at once. Switch one off first.',
    '同时启用的定时已达上限，请先关闭一个。',
    'لا يشغّل هذا الجهاز مؤقتات أكثر في وقت واحد. أوقف واحدًا أولًا.',
  ],
  DISABLE_Timer_CANNOT_MOVE_THAN: [
    'This device holds no more timers. Delete one first.',
    '定时数量已达上限，请先删除一个。',
    'لا يتسع هذا الجهاز لمؤقتات أكثر. احذف واحدًا أولًا.',
  ],
  CYCLE_TIMER_NO_CHANNEL: [
    'Every channel has its cycle already. Change or delete one of them.',
    '每个通道都已有循环定时，请修改或删除其中一个。',
    'لكل قناة دورتها بالفعل. عدّل إحداها أو احذفها.',
  ],
  CYCLE_TIMER_LIMIT_2: ['Choose a time longer than zero', '时间不能为零', 'اختر مدة أطول من الصفر'],
  TIMER_START_PASSED: ['Choose a time that is still to come', '请选择未来的时间', 'اختر وقتًا لم يحن بعد'],
  TIMER_TIME_AHEAD: ['Choose a time that has passed', '请选择过去的时间', 'اختر وقتًا مضى'],

  // Lists
  TIMER_SELECT: ['Select', '选择', 'تحديد'],
  TIMER_AUTH_DELETE: ['Delete', '删除', 'حذف'],
  all_select: ['All', '全选', 'الكل'],
  sure_delete: ['Delete this timer?', '确定删除此定时吗？', 'هل تريد حذف هذا المؤقت؟'],
  TIMER_DELETE_SEVERAL: ['{{count}} timers', '{{count}} 个定时', 'عدد المؤقتات: {{count}}'],
  TIMER_EMPTY: ['Nothing scheduled', '还没有定时', 'لا شيء مجدول'],
  TIMER_EMPTY_HINT: [
    'Let this device switch by itself.',
    '让设备在设定的时间自动开关。',
    'دع هذا الجهاز يعمل من تلقاء نفسه.',
  ],
  TIMER_DELAY_EMPTY: ['No countdown', '还没有倒计时', 'لا يوجد عد تنازلي'],
  TIMER_DELAY_EMPTY_HINT: [
    'Switch this device after a while.',
    '过一段时间后自动开关设备。',
    'بدّل حالة هذا الجهاز بعد مرور بعض الوقت.',
  ],
  TIMER_CYCLE_EMPTY: ['No cycle', '还没有循环定时', 'لا توجد دورات'],
  TIMER_CYCLE_EMPTY_HINT: [
    'Let this device switch again and again, day and night.',
    '让设备按设定的间隔不断自动开关。',
    'دع هذا الجهاز يتبدّل مرارًا وتكرارًا، ليلًا ونهارًا.',
  ],
  TIMER_EVERY: ['Every {{span}}', '每 {{span}}', 'كل {{span}}'],
  TIMER_EVERY_TITLE: ['Every', '每隔', 'كل'],

  // Editors
  OPERATION_ACTION: ['Action', '动作', 'الإجراء'],
  CHOOSE_ACTION: ['Choose an action', '选择动作', 'اختر إجراءً'],
  DEVICE_TIMER_METHOD_TITLE: ['Kind', '循环方式', 'النوع'],
  REPEAT: ['One action', '单个动作', 'إجراء واحد'],
  DEVICE_TIMER_METHOD_EXCHANGE: ['Two in turn', '两个交替', 'إجراءان بالتناوب'],
  START_TIME: ['Start', '开始时间', 'البدء'],
  TIMER_START_TIME: ['Start', '开始时间', 'البدء'],
  TIMER_ENABLE: ['Enabled', '启用', 'مفعّل'],
  TIMER_SWAP: ['Swap the two actions', '交换两个动作', 'تبديل الإجراءين'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
