/*
 * Holds the texts for the doors' pages and settings, and adds their keys to the app's `Texts`
 * type. `satisfies` checks the table's shape but keeps its exact keys, from which `TextsOf`
 * derives the interface, so a new text has to be entered only in the table.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The order within an entry carries the language: English, Chinese, Arabic. Two swapped texts
 * would still be strings, so the compiler wouldn't notice.
 */
const texts = {
  RF_BRIDGE_STOP: ['Stop', '停止', 'إيقاف'],
  LOCK_CONTROL: ['Lock', '锁定', 'قفل'],
  DOOR_LIGHT: ['Light', '照明', 'الإضاءة'], // a lamp
  ROLL_SHUTTER_STOP_UNLOCK: [
    'The buttons are locked. Tap “Stop” to unlock them.',
    '按键已锁定，按“停止”键即可解锁。',
    'الأزرار مقفلة. اضغط «إيقاف» لفتحها.',
  ],
  DOOR_ONLY_LISTENS: [
    'This gate receives commands from your phone but can’t reply, so the app can’t show its state. Stay near it.',
    '此门只接收手机指令而不回应，因此无法显示其状态，请靠近操作。',
    'تستقبل هذه البوابة الأوامر من هاتفك لكنها لا تستطيع الرد، لذلك لا يمكن عرض حالتها. ابقَ قريبًا منها.',
  ],

  DOOR_PAIR: ['Add a remote', '配对遥控器', 'إضافة جهاز تحكم'],
  DOOR_PAIR_STEP_1: [
    'Stand near the door with the remote in your hand.',
    '手持遥控器，站在门附近。',
    'قف قرب الباب وجهاز التحكم في يدك.',
  ],
  DOOR_PAIR_STEP_2: [
    'Tap the button below. The receiver beeps and waits for a few seconds.',
    '按下方按钮，接收器会发出提示音并等待数秒。',
    'اضغط الزر أدناه. يصدر المستقبِل صوتًا وينتظر بضع ثوانٍ.',
  ],
  DOOR_PAIR_STEP_3: [
    'Press any button on the remote until the receiver beeps again.',
    '按住遥控器任意键，直到接收器再次发出提示音。',
    'اضغط أي زر في جهاز التحكم حتى يصدر المستقبِل صوتًا مرة أخرى.',
  ],
  DOOR_PAIR_START: ['Start pairing', '开始配对', 'بدء الاقتران'],

  DOOR_MOTOR: ['Door motor', '卷帘门电机', 'محرك الباب'],
  DOOR_CHILD_LOCK: ['Child lock', '童锁', 'قفل الأطفال'],
  DOOR_CHILD_LOCK_ON: ['Child lock is on', '童锁已开启', 'قفل الأطفال مفعّل'],
  DOOR_CHILD_LOCK_NOTE: [
    'While it’s on, the door can only be stopped from its page.',
    '开启后，在门控页面上只能停止门的运行。',
    'عند تفعيله لا يمكن من صفحة الباب سوى إيقافه.',
  ],
  rolling_door_status_5: ['The door is opening', '门正在打开', 'الباب يُفتح'],
  rolling_door_status_6: ['The door is closing', '门正在关闭', 'الباب يُغلق'],
} satisfies TextTable

export default texts

/**
 * Merges with the interface of that module for the compiler only; it does nothing at run time.
 */
declare module '../../../core/module' {
  // The body is empty because the members all come from `TextsOf`.
  interface Texts extends TextsOf<typeof texts> {}
}
