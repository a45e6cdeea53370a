/*
 * Holds the wording for devices, homes and rooms, and makes its keys known to the type checker.
 * The table is the default export, and the declaration at the end adds the same keys to the
 * app-wide `Texts`, so that a key needs to be written only once.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * Each list has the same order: English, Chinese, Arabic. A name in double braces is filled in by
 * the caller and must be spelled alike in all three, as `{{name}}` in `THING_GONE`, which `toast`
 * gets as `{ name }`. `satisfies` checks the lists but keeps the exact keys, which a plain type
 * annotation would lose.
 */
const texts = {
  RF_BRIDGE_BUTTONNAME: ['Button', '按键', 'الزر'],
  MY_SMART_BELL: ['My doorbell', '我的门铃', 'جرس بابي'],
  /** For a device without a connection that the phone can still control. */
  REACHED_BY_BLUETOOTH: ['Nearby, over Bluetooth', '可就近通过蓝牙控制', 'قريب، عبر البلوتوث'],
  OFFLINE_SINCE: ['Offline since {{time}}', '{{time}} 起离线', 'غير متصل منذ {{time}}'],
  HOME_NO_NETWORK: ['Your phone is offline', '手机未联网', 'هاتفك غير متصل'],
  HOME_CONNECTION_LOST: ['Connection lost', '连接已断开', 'انقطع الاتصال'],
  HOME_SEEN_NOW: ['Last seen a moment ago', '刚刚的状态', 'آخر تحديث قبل لحظات'],
  HOME_SEEN_MINUTES: ['Last seen {{count}} min ago', '{{count}} 分钟前的状态', 'آخر تحديث قبل {{count}} د'],
  HOME_SEEN_HOURS: ['Last seen {{count}} h ago', '{{count}} 小时前的状态', 'آخر تحديث قبل {{count}} س'],
  HOME_SEEN_EARLIER: ['Last seen more than a day ago', '一天多以前的状态', 'آخر تحديث قبل أكثر من يوم'],
  HOME_PARTLY_LOADED: ['Some devices haven’t loaded yet', '部分设备尚未加载', 'لم تُحمَّل بعض الأجهزة بعد'],
  /** Devices on which something relies: the sensors of an alarm mode, a thermometer, members of a group. */
  RELIED_SILENT: ['No word from {{names}}', '收不到“{{names}}”的消息', 'لا خبر من {{names}}'],
  HOME_NONE: ['No homes yet', '还没有家庭', 'لا يوجد منزل بعد'],
  HOME_NAMELESS: ['Unnamed home', '未命名的家庭', 'منزل بلا اسم'],
  ROOM_NAMELESS: ['Unnamed room', '未命名的房间', 'غرفة بلا اسم'],
  HOME_GONE_SHARED: ['{{name}} is no longer shared with you', '“{{name}}”已不再与你共享', 'لم يعد {{name}} مشتركًا معك'],
  HOME_GONE_DELETED: ['{{name}} has been deleted', '“{{name}}”已被删除', 'حُذف {{name}}'],
  CHANGE_ARRIVED: ['Your change has been saved after all', '你的更改现已保存', 'حُفظ تغييرك الآن'],
  HOME_STAY: ['Stay in this home', '留在当前家庭', 'البقاء في هذا المنزل'],
  ITEM_UNREADABLE: ['This device can’t be shown', '无法显示此设备', 'يتعذر عرض هذا الجهاز'],
  THING_NAMELESS: ['Unnamed device', '未命名的设备', 'جهاز بلا اسم'],
  THING_GONE: ['{{name}} isn’t in this home anymore', '“{{name}}”已不在这个家庭中', 'لم يعد {{name}} في هذا المنزل'],
  HOME_SHARE_ENDED: ['This home is no longer shared with you', '该家庭已不再与你共享', 'لم يعد هذا المنزل مشتركًا معك'],
} satisfies TextTable

export default texts

/**
 * This merges with the interface in `core/module` instead of replacing it, so other modules can
 * add their texts in the same way.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
