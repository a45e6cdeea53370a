/*
 * Holds the texts of the pages and setting rows for remotes and linked devices as a table from key
 * to translations. The table is the default export, and its type is also merged into the app-wide
 * `Texts` interface, so a key added here becomes known to the type checker without a second list.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry gives the same text in English, Chinese and Arabic, in that order, so a new entry
 * needs all three in the same places. Placeholders such as `{{name}}` and `{{count}}` must be
 * spelled alike in each language: with a count of 3, the English text becomes "Added: 3".
 */
const texts = {
  REMOTE_CONTROLS: ['Remotes', '遥控器', 'أجهزة التحكم'],
  REMOTE_SUB_DEVICES: ['Scene remotes', '场景遥控器', 'أجهزة تحكم المشاهد'],
  PRESS_TO_LEARN: ['Learn a remote', '学习遥控器', 'تعلّم جهاز تحكم'],
  REMOTE_LEARING: ['Waiting for a signal…', '正在学习…', 'بانتظار إشارة…'],
  REMOTE_LEARNING_HELP: [
    'Press a button on the remote near the device.',
    '请在设备附近按下遥控器的按键。',
    'اضغط زرًا في جهاز التحكم قرب الجهاز.',
  ],
  STUDY_TIME_OUT: ['No signal received from a remote', '学习超时，未收到遥控器信号', 'لم تصل إشارة من أي جهاز تحكم'],
  REMOTE_REACH_THE_LIMIT: [
    'The device can’t store any more remotes. Delete one first.',
    '遥控器数量已达上限，请先删除一个。',
    'لا يتسع الجهاز لمزيد من أجهزة التحكم. احذف واحدًا أولًا.',
  ],
  OFFLINE_NO_STUDY: [
    'It can only learn remotes while it’s online',
    '设备离线时无法学习遥控器',
    'لا يتعلّم أجهزة التحكم إلا وهو متصل',
  ],
  OFFLINE_NO_DELETE: [
    'Remotes can only be deleted while it’s online',
    '设备离线时无法删除遥控器',
    'لا يمكن حذف أجهزة التحكم إلا وهو متصل',
  ],
  REMOTE_DELETE_ASK: ['Delete “{{name}}”?', '删除“{{name}}”？', 'هل تريد حذف «{{name}}»؟'],
  REMOTE_NAME: ['Remote name', '遥控器名称', 'اسم جهاز التحكم'],
  REMOTE_ADD: ['Add a remote', '添加遥控器', 'إضافة جهاز تحكم'],
  REMOTE_ADD_WAITING: ['Waiting for a remote', '正在等待遥控器', 'بانتظار جهاز تحكم'],
  REMOTE_ADDED_COUNT: ['Added: {{count}}', '已添加：{{count}}', 'أُضيفت: {{count}}'],
  REMOTE_SUB_DEVICE_ADD_DURING_DESC: [
    'Hold the remote near the device and press any button.',
    '将遥控器靠近设备并按任意键。',
    'قرّب جهاز التحكم من الجهاز واضغط أي زر.',
  ],
  REMOTE_ADD_OVER: [
    'Time’s up. Do you want to add more remotes?',
    '添加时间已结束，是否继续添加？',
    'انتهى الوقت. هل تريد إضافة المزيد من أجهزة التحكم؟',
  ],
  REMOTE_ADD_GO_ON: ['Add more', '继续添加', 'إضافة المزيد'],
  REMOTE_ADD_REFUSED: [
    'The device can’t add remotes right now',
    '设备暂时无法添加遥控器',
    'لا يقبل الجهاز أجهزة تحكم الآن',
  ],
  REMOTE_NEW_VERSION_UPGRADE_TITLE: ['Update needed', '需要升级固件', 'يلزم التحديث'],
  REMOTE_NEW_VERSION_UPGRADE_DESC: [
    'With the latest firmware, the device also works with scene remotes.',
    '升级到最新固件后即可添加场景遥控器。',
    'يقبل الجهاز أجهزة تحكم المشاهد بعد تحديث برنامجه.',
  ],
  GATEWAY_CALLS: ['Linked devices', '已关联设备', 'الأجهزة المرتبطة'],
  GATEWAY_CALLED: ['Linked', '已关联', 'مرتبطة'],
  GATEWAY_MAY_CALL: ['Other devices in this home', '家中其他设备', 'أجهزة أخرى في هذا المنزل'],
  GATEWAY_NOTHING_TO_CALL: [
    'This home has no devices that can be linked',
    '家中没有可关联的设备',
    'لا توجد في هذا المنزل أجهزة يمكن ربطها',
  ],
} satisfies TextTable

export default texts

/**
 * Declaration merging exists only for the type checker and adds nothing at run time. It depends on
 * `satisfies` above: annotating the table as `TextTable` would replace its own keys with whatever
 * that type declares.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
