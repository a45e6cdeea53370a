/*
 * Holds the wording for the lock pages and their dialogs, and adds its keys to the app's typed
 * texts. The value and the type both come from the one `texts` table, so a key added there is
 * known in both places. Code elsewhere in the feature refers to these texts by key only.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry gives the same text in English, Chinese and Arabic, in this order. Names in double
 * braces, such as `things` in LOCK_LEFT, are filled in by the caller and must be spelled alike in
 * all three. `satisfies` checks the table's shape but keeps its exact keys for `typeof texts`.
 */
const texts = {
  SELF_LOCK_TITLE: ['Only one on at a time', '互锁', 'قناة واحدة في كل مرة'],
  INNER_LOCK_SETTING: ['Choose channels', '选择通道', 'اختر القنوات'],
  LOCK_WHAT: [
    'When one of these channels turns on, the others turn off.',
    '其中一个通道打开时，其余通道会关闭。',
    'عند تشغيل إحدى هذه القنوات تتوقف الأخرى.',
  ],
  LOCK_WHY: [
    'For things that must never run at the same time, such as a motor’s up and down, or heating and cooling.',
    '适合不能同时工作的负载，例如电机的正转与反转、制热与制冷。',
    'لما لا يجوز أن يعمل معًا: صعود المحرك وهبوطه، أو التدفئة والتبريد.',
  ],
  LOCK_WARNING: [
    'This is a convenience, not a safety device. A motor also needs protection in its wiring.',
    '互锁只是辅助功能，不能代替安全装置，电机仍需在接线上加以保护。',
    'هذه وسيلة مساعدة وليست جهاز أمان، ويبقى المحرك بحاجة إلى حماية في أسلاكه.',
  ],
  LOCK_CHOOSE: ['Choose channels', '选择通道', 'اختر القنوات'],
  LOCK_TURN_ON: ['Turn on', '开启', 'تفعيل'],
  LOCK_TURN_OFF: ['Turn off', '关闭', 'إيقاف'],
  LOCK_EDIT: ['Change {{name}}', '修改 {{name}}', 'تعديل {{name}}'],
  LOCK_REMOVE: ['Remove this group', '删除此组', 'إزالة هذه المجموعة'],
  NO_LOCK_TIPS: ['No groups yet', '还没有互锁组', 'لا توجد مجموعات بعد'],
  LOCK_TOO_FEW: ['Choose at least two channels', '请至少选择两个通道', 'اختر قناتين على الأقل'],
  LOCK_TAKEN: [
    'One of these channels is already in another group',
    '其中一个通道已属于另一组',
    'إحدى هذه القنوات في مجموعة أخرى بالفعل',
  ],
  LOCK_NO_CHANNELS: ['No channels left', '没有可选的通道', 'لا توجد قنوات متبقية'],
  LOCK_NO_CHANNELS_DESC: [
    'A group needs two channels that aren’t in another group.',
    '一组需要两个不属于其他组的通道。',
    'تحتاج المجموعة إلى قناتين ليستا في مجموعة أخرى.',
  ],
  LOCK_TIMERS_TITLE: ['Delete the timers for these channels?', '删除这些通道的定时？', 'حذف مؤقتات هذه القنوات؟'],
  LOCK_TIMERS_DESC: [
    'Timers don’t work for channels that can’t be on at the same time.',
    '互锁的通道不能使用定时。',
    'لا تعمل المؤقتات مع قنوات لا يمكن تشغيلها في الوقت نفسه.',
  ],
  LOCK_TIMERS: ['Timers', '定时', 'المؤقتات'],
  LOCK_LEFT_TITLE: [
    'The lock is on, but not everything follows it yet',
    '互锁已开启，但仍有内容未更新',
    'القفل مفعّل، لكن بعض الأشياء لا تتبعه بعد',
  ],
  LOCK_LEFT: [
    'These could still turn on several channels at once: {{things}}',
    '以下内容仍可能同时打开多个通道：{{things}}',
    'لا يزال ما يلي قادرًا على تشغيل عدة قنوات في الوقت نفسه: {{things}}',
  ],
  LOCK_LEFT_TIMERS: [
    'These timers could still turn on a second channel',
    '以下定时仍可能打开第二个通道',
    'ما زال بإمكان هذه المؤقتات تشغيل قناة ثانية',
  ],
} satisfies TextTable

/**
 * The default export carries the wording itself; the declaration below exists only for the type
 * checker.
 */
export default texts

/**
 * Merges into the `Texts` interface of the core module. Renaming a key in the table therefore also
 * changes the type that other code is checked against.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
