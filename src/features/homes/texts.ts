/*
 * Holds the texts of the home pages by key, each in English, Chinese and Arabic, in this order,
 * and makes the keys known to the type checker.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * `satisfies` checks the shape but keeps the exact keys, which a type annotation would widen to
 * those of `TextTable`.
 */
const texts = {
  ALL_THING: ['All', '全部', 'الكل'],
  ADD_DEVICE: ['Add device', '添加设备', 'إضافة جهاز'],
  SCAN: ['Scan a code', '扫一扫', 'مسح رمز'],
  HOME_CHOOSE: ['choose another home', '切换家', 'اختيار منزل آخر'],
  HOME_MANAGE: ['Manage homes', '家管理', 'إدارة المنازل'],
  HOME_AS_CARDS: ['Show as cards', '以卡片显示', 'عرض كبطاقات'],
  HOME_AS_LIST: ['Show as a list', '以列表显示', 'عرض كقائمة'],
  HOME_MORE: ['More', '更多', 'المزيد'],
  HOME_SHOW_OFFLINE: ['Show offline devices', '显示离线设备', 'إظهار الأجهزة غير المتصلة'],
  HOME_HIDE_OFFLINE: ['Hide offline devices', '隐藏离线设备', 'إخفاء الأجهزة غير المتصلة'],
  HOME_SORT_THINGS: ['Arrange devices', '设备排序', 'ترتيب الأجهزة'],
  HOME_ROOMS: ['Rooms', '房间管理', 'الغرف'],
  HOME_REFRESH: ['Refresh', '刷新', 'تحديث'],
  HOME_NO_NETWORK: ['Your phone is offline', '手机未联网', 'هاتفك غير متصل'],
  HOME_CONNECTION_LOST: [
    'Connection lost. Touch to try again.',
    '连接已断开，点按重试。',
    'انقطع الاتصال. المس للمحاولة مجددًا.',
  ],
  HOME_SEARCH_CURRENTFAMILY_DEVICES: ['Search this home', '搜索当前家的设备', 'ابحث في هذا المنزل'],
  HOME_NO_SEARCH_DEVICES: ['No device with this name', '没有找到相关设备', 'لا يوجد جهاز بهذا الاسم'],
} satisfies TextTable

export default texts

/**
 * Merges these keys into the shared `Texts` interface. This works on types alone; at run time the
 * texts come from the default export.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
