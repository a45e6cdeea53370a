/*
 * Holds the Bluetooth texts in three languages, each entry in the order English, Chinese, Arabic,
 * and adds them to the app-wide `Texts` type.
 */
import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  REQUEST_LOCATION_PERMISSIONS: [
    'Allow location to find devices',
    '允许访问位置信息以搜索设备',
    'اسمح بالوصول إلى موقعك للعثور على الأجهزة',
  ],
  TURN_ON_BLE: ['Turn on Bluetooth', '打开蓝牙', 'شغّل البلوتوث'],
  SWIPE_UP_FROM_BOTTOM_ENABLE_BLE: [
    'Open Control Center and tap the Bluetooth icon.',
    '打开控制中心，点击蓝牙图标。',
    'افتح مركز التحكم واضغط رمز البلوتوث.',
  ],
  SWIPE_DOWN_ENABLE_BLE: [
    'Swipe down from the top and tap the Bluetooth icon.',
    '从屏幕顶部下滑，点击蓝牙图标。',
    'اسحب من أعلى الشاشة إلى أسفل واضغط رمز البلوتوث.',
  ],
  NOT_OPEN_BLUE_TOOTH_CANNOT_PAIR: [
    'Bluetooth is off. Turn it on to add devices nearby.',
    '蓝牙未打开，请打开后再添加附近的设备。',
    'البلوتوث متوقف. شغّله لإضافة الأجهزة القريبة.',
  ],
} satisfies TextTable

export default texts

/**
 * Interfaces of the same name merge, so `Texts` follows the table above without a second list of
 * keys.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
