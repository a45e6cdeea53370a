/*
 * Holds the words of the Zigbee pairing pages, each key with its English, Chinese and Arabic text
 * in that order. The declaration at the end merges the keys into the app's shared Texts interface,
 * so a key added to the table is known to the types without a second list.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The position in each array decides the language, so the order must not change. A text with
 * {{count}} needs that placeholder in all three languages, or the number is missing in one of
 * them. `satisfies` checks the shape but keeps the exact keys for `typeof texts`.
 */
const texts = {
  MOVE_DEVICE_NEAR_NET: [
    'Bring the new device close to the hub and make sure its light is blinking.',
    '将新设备靠近网关，并使指示灯闪烁。',
    'قرّب الجهاز الجديد من الموزّع وتأكد من أن ضوءه يومض.',
  ],
  PAIR_SEARCH_DEVICE: ['The hub is looking for devices', '网关正在搜索设备', 'يبحث الموزّع عن أجهزة'],
  ZIGBEE_FOUND: ['New devices have joined', '已发现新设备', 'انضمت أجهزة جديدة'],
  ZIGBEE_JOINED: ['Joined so far: {{count}}', '已加入：{{count}}', 'انضم حتى الآن: {{count}}'],
  ZIGBEE_GO_LIST: ['Show devices', '查看设备', 'عرض الأجهزة'],
  ZIGBEE_N_JOINED: ['Devices added: {{count}}', '已添加设备：{{count}}', 'الأجهزة المضافة: {{count}}'],
  ZIGBEE_SUB_DEVICE_NUMBER_IS_MAX_WHEN_ADDING: [
    'The hub is full now. Devices added: {{count}}',
    '网关已满。已添加设备：{{count}}',
    'الموزّع ممتلئ الآن. الأجهزة المضافة: {{count}}',
  ],
  ZIGBEE_CHOOSE_HUB: ['Which hub should it join?', '选择添加到哪个网关', 'إلى أي موزّع يجب أن ينضم؟'],
  ZIGBEE_CHOOSE_HUB_TEXT: [
    'The hub closest to the device works best.',
    '选择离设备最近的网关效果最佳。',
    'الأقرب إلى مكان الجهاز هو الأفضل.',
  ],
  NEARBY_HUBS: ['Hubs nearby', '附近的网关', 'موزّعات قريبة'],
  NEARBY_HUBS_SEARCHING: [
    'Looking for hubs on your network…',
    '正在搜索网络中的网关…',
    'جارٍ البحث عن موزّعات في شبكتك…',
  ],
  NEARBY_HUBS_TEXT: [
    'The hub has to be on and connected to the same network as your phone.',
    '请确保网关已通电，并与手机处于同一网络。',
    'يجب أن يكون الموزّع قيد التشغيل وعلى شبكة هاتفك.',
  ],
} satisfies TextTable

export default texts

/**
 * This exists for the type checker only and adds nothing at run time.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
