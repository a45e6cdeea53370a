import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  RF_BRIDGE_BUTTONNAME: ['Button', '按键', 'الزر'],
  MY_SMART_BELL: ['My doorbell', '我的门铃', 'جرس بابي'],
  HOME_SEEN_NOW: ['Last seen a moment ago', '刚刚的状态', 'آخر تحديث قبل لحظات'],
  HOME_SEEN_MINUTES: ['Last seen {{count}} min ago', '{{count}} 分钟前的状态', 'آخر تحديث قبل {{count}} د'],
  HOME_SEEN_HOURS: ['Last seen {{count}} h ago', '{{count}} 小时前的状态', 'آخر تحديث قبل {{count}} س'],
  HOME_SEEN_EARLIER: ['Last seen more than a day ago', '一天多以前的状态', 'آخر تحديث قبل أكثر من يوم'],
  HOME_PARTLY_LOADED: ['Some devices haven’t loaded yet', '部分设备尚未加载', 'لم تُحمَّل بعض الأجهزة بعد'],
  HOME_SHARE_ENDED: ['This home is no longer shared with you', '该家庭已不再与你共享', 'لم يعد هذا المنزل مشتركًا معك'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
