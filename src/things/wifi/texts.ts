/*
 * Holds the texts for choosing a Wi-Fi network and for a failed connection, and adds their keys to
 * the app's `Texts` type. Each entry gives the same text in English, Chinese and Arabic, in that
 * order.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * `satisfies` checks the table but keeps its exact keys, which `typeof texts` hands on below.
 * Annotating the constant as `TextTable` would lose them. `WifiRows` looks up some of these keys
 * as spelled here, so rename them in both places.
 */
const texts = {
  CHOOSE_WIFI: ['Choose a Wi-Fi network', '选择 Wi-Fi', 'اختيار شبكة Wi-Fi'],
  WIFI_NEARBY: ['Wi-Fi near the device', '设备附近的 Wi-Fi', 'شبكات Wi-Fi قرب الجهاز'],
  ADD_WIFI_MANUAL: ['Another network', '手动输入网络', 'شبكة أخرى'],
  WIFI_HIDDEN: ['Hidden network', '隐藏的网络', 'شبكة مخفية'],
  SCANING_WIFI_EMPTY_TEXT: [
    'The device is looking for your Wi-Fi…',
    '设备正在搜索 Wi-Fi…',
    'يبحث الجهاز عن شبكة Wi-Fi…',
  ],
  SCANING_WIFI_EMPTY_TEXT_SCAN_OVER: [
    'The device can’t find any Wi-Fi',
    '设备未发现 Wi-Fi',
    'لا يرى الجهاز أي شبكة Wi-Fi',
  ],
  SCAN_WIFI_BTN_TITLE: ['Search again', '重新搜索', 'البحث مجددًا'],
  SCAN_DEVICE: ['Connect to Wi-Fi', '连接 Wi-Fi', 'الاتصال بشبكة Wi-Fi'],
  INCORRECT_WIFI_SSID: [
    'The device can’t find this Wi-Fi',
    '设备附近没有此 Wi-Fi',
    'لا يمكن للجهاز العثور على شبكة Wi-Fi هذه',
  ],
  CHECK_TRY_AGAIN: ['Check it and try again.', '请检查后重试。', 'تحقق منها وحاول مجددًا.'],
  UNABLE_TO_JOIN_NET: [
    'The device couldn’t connect to this Wi-Fi',
    '设备无法加入此 Wi-Fi',
    'تعذّر على الجهاز الانضمام إلى هذه الشبكة',
  ],
  THE_REASON_CHECK_FOLL: ['Possible reasons', '可能的原因', 'الأسباب المحتملة'],
  WEAK_WIFI_CHANGE_PLEASE: [
    'The signal is weak. Move the device closer to the router, or use another network.',
    '信号较弱。请将设备靠近路由器，或更换网络。',
    'الإشارة ضعيفة. قرّب الجهاز من جهاز التوجيه أو اختر شبكة أخرى.',
  ],
  CONNECT_MANY_REDUCE_PLEASE: [
    'Too many devices use this Wi-Fi. Disconnect some of them.',
    '此 Wi-Fi 连接的设备过多，请减少一些。',
    'أجهزة كثيرة تستخدم هذه الشبكة. افصل بعضها.',
  ],
} satisfies TextTable

export default texts

/**
 * Merges with the `Texts` interface of that module. It has to be an interface, since a type alias
 * can't be merged.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
