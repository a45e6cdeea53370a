import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  INCHING_SETTING: ['Turns back by itself', '自动复位（点动）', 'يعود من تلقاء نفسه'],
  INCHING_TIME_SWITCH: ['For how long', '点动时长', 'المدة'],
  STATUS: ['Goes to', '动作状态', 'الحالة المؤقتة'],
  WHEN_INCHING_MODE: [
    'Whenever it’s turned on, it goes off by itself after this time. Good for doorbells, gates and pumps.',
    '每次打开后，到达设定时长会自动关闭，适用于门铃、大门和水泵。',
    'كلما شُغّل الجهاز ينطفئ من تلقاء نفسه بعد هذه المدة. مناسب للأجراس والبوابات والمضخات.',
  ],
  INCHING_SETTING_TOP_TEXT: [
    'A channel that is turned on goes off by itself after its time. Good for doorbells, gates and pumps.',
    '通道打开后，到达各自设定的时长会自动关闭，适用于门铃、大门和水泵。',
    'كل قناة تُشغَّل تنطفئ من تلقاء نفسها بعد مدتها. مناسب للأجراس والبوابات والمضخات.',
  ],
  INCHING_ACTION_NOTE: [
    'It goes to this state for the time that you choose, and then back by itself.',
    '设备会在设定时长内保持此状态，然后自动恢复。',
    'ينتقل الجهاز إلى هذه الحالة للمدة التي تختارها ثم يعود من تلقاء نفسه.',
  ],
  INCHING_HELP: ['Questions and answers', '常见问题', 'أسئلة وأجوبة'],
  INCHING_TOO_SHORT: ['Choose at least half a second', '请至少选择半秒', 'اختر نصف ثانية على الأقل'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
