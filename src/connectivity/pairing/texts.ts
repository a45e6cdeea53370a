/*
 * Holds the texts about pairing, and adds their keys to the app-wide Texts type. Each entry gives
 * the same text in English, Chinese and Arabic, in this order.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * A placeholder such as {{id}} has to stand in all three texts of an entry, as callers pass its
 * value by that name; satisfies checks the table but keeps its exact keys for the type below.
 */
const texts = {
  MY_DEVICE: ['Device {{id}}', '我的设备 {{id}}', 'جهاز {{id}}'],
  my_smart_socketone: ['My device', '我的设备', 'جهازي'],
  ORVANE_CAMERA: ['Camera {{id}}', '摄像头 {{id}}', 'كاميرا {{id}}'],
  PAIR_CHOOSE_HOME_WIFI: [
    'Your phone is connected to a device’s own network. Choose the home Wi-Fi that the device should use.',
    '手机正连接着设备的热点。请选择家中的 Wi-Fi，供设备使用。',
    'هاتفك متصل بشبكة أحد الأجهزة. اختر شبكة Wi-Fi المنزلية التي سيستخدمها الجهاز.',
  ],
  PAIR_STILL_AWAY: [
    'Your phone is still connected to the device’s own network. Choose your home Wi-Fi in your phone’s settings.',
    '手机仍连接着设备的热点。请在手机设置中选择家中的 Wi-Fi。',
    'ما زال هاتفك على شبكة الجهاز نفسه. اختر شبكة Wi-Fi المنزلية من إعدادات الهاتف.',
  ],
  PRECISE_LOCATION: ['Turn on Precise Location', '打开“精确位置”', 'فعّل «الموقع الدقيق»'],
  PRECISE_LOCATION_TEXT: [
    'Otherwise your iPhone doesn’t tell Orvane which Wi-Fi it’s on.',
    '否则 iPhone 不会告诉 Orvane 当前连接的是哪个 Wi-Fi。',
    'وإلا فلن يخبر جهاز iPhone تطبيق Orvane بشبكة Wi-Fi المتصل بها.',
  ],
} satisfies TextTable

export default texts

/**
 * Merges the keys into the shared interface for type checking; it does nothing at run time.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
