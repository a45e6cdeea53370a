/*
 * Holds the words for a lamp that can't be reached and for what the user should check, and adds
 * their keys to the app's Texts type.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each row holds English, Chinese and Arabic, in this order. The satisfies check tests the rows'
 * shape but keeps the exact keys for the declaration below.
 */
const texts = {
  NO_DEVICE_FOUND: ['The lamp can’t be reached', '无法连接到灯具', 'لا يمكن الوصول إلى المصباح'],
  PLEASE_CHECK: ['Please check the following', '请检查以下几点', 'يُرجى التحقق مما يلي'],
  YOUR_PHONE_CONNECT_SAME_WIFI: [
    'Your phone is on the same network as the bridge',
    '手机与桥接器连接在同一网络',
    'هاتفك على الشبكة نفسها التي عليها الجسر',
  ],
  NETWORK_CONNECT_BRIDGE_NORMAL: [
    'The bridge has power and is connected to the network',
    '桥接器已通电并正常联网',
    'الجسر موصول بالشبكة وبالكهرباء',
  ],
  PHILIP_CURRENT_AVAILABLE: ['The lamp has power', '灯具已通电', 'المصباح نفسه موصول بالكهرباء'],
  HUE_APP_CONTROL_NORMALLY: [
    'The lamp works in its manufacturer’s app',
    '灯具在原厂应用中可以正常控制',
    'المصباح يستجيب في تطبيق الشركة المصنّعة',
  ],
  STILL_RELINK_PHILIP_HUE_ACCOUNT: [
    'If it still doesn’t work, link the Philips Hue account again.',
    '如仍无法使用，请重新关联飞利浦 Hue 账号。',
    'إذا استمرت المشكلة، اربط حساب Philips Hue من جديد.',
  ],
} satisfies TextTable

export default texts

/**
 * Merged into the core's interface, so a new row in the table is typed without a change here.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
