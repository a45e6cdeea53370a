/*
 * Holds the texts for inching in three languages and adds their keys to the app's `Texts` type.
 * The same table gives both the wording and the types, so a key added here is known to the type
 * without a second list.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The strings of an entry stand in a fixed order: English, Chinese, Arabic. `satisfies` checks the
 * table but keeps its exact keys, which `TextsOf` needs below.
 */
const texts = {
  INCHING_SETTING: ['Auto-off timer', '自动关闭（点动）', 'مؤقت الإيقاف التلقائي'],
  INCHING_TIME_SWITCH: ['Switch back after', '恢复前时长', 'العودة بعد'],
  STATUS: ['Switch to', '切换为', 'التبديل إلى'],
  WHEN_INCHING_MODE: [
    'Whenever the device is turned on, it turns off automatically after this time. Good for doorbells, gates and pumps.',
    '每次打开后，到达设定时长会自动关闭，适用于门铃、大门和水泵。',
    'كلما شُغّل الجهاز ينطفئ تلقائيًا بعد هذه المدة. مناسب للأجراس والبوابات والمضخات.',
  ],
  INCHING_SETTING_TOP_TEXT: [
    'When a channel is turned on, it turns off automatically after its time. Good for doorbells, gates and pumps.',
    '通道打开后，到达各自设定的时长会自动关闭，适用于门铃、大门和水泵。',
    'كل قناة تُشغَّل تنطفئ تلقائيًا بعد مدتها. مناسب للأجراس والبوابات والمضخات.',
  ],
  INCHING_ACTION_NOTE: [
    'The device switches to a state you choose, then switches back automatically after a while.',
    '设备会切换到你选择的状态，经过设定时长后自动恢复。',
    'ينتقل الجهاز إلى الحالة التي تختارها ثم يعود تلقائيًا بعد مدة.',
  ],
  INCHING_HELP: ['Questions and answers', '常见问题', 'أسئلة وأجوبة'],
  INCHING_TOO_SHORT: ['Choose at least half a second', '请至少选择半秒', 'اختر نصف ثانية على الأقل'],
  INCHING_BACK: ['Switch back automatically', '自动恢复（点动）', 'العودة تلقائيًا'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  // Merges with the interface of the core module. It has no members of its own, as they come from
  // the table.
  interface Texts extends TextsOf<typeof texts> {}
}
