/*
 * Holds the texts for scanning and typing codes, and merges the table's type into the app-wide
 * Texts interface.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry lists English, Chinese and Arabic in that order. "satisfies" checks the table's shape
 * but keeps its exact keys, which the declaration below takes over through typeof.
 */
const texts = {
  QR_CODE_INVALID: ['This isn’t the code of a device', '无法识别此二维码', 'هذا الرمز لا يخص أي جهاز'],
  DEVICE_SCAN_TXT: ['About your device', '设备介绍', 'عن جهازك'],
  UN_SUPPORT_PAIRING_CURRENT_DEVICE: [
    'Orvane can’t add this kind of device yet.',
    'Orvane 暂不支持添加此类设备。',
    'لا يستطيع Orvane إضافة هذا النوع من الأجهزة بعد.',
  ],
  ADD_ZIGBEE_BRIDGE: [
    'This device needs a Zigbee hub. Add one to your home first.',
    '此设备需要 Zigbee 网关，请先添加网关。',
    'يحتاج هذا الجهاز إلى موزّع Zigbee. أضف واحدًا إلى منزلك أولًا.',
  ],
  SCAN_HINT: [
    'Point your phone at the code on the device or its box',
    '将手机对准设备或包装上的二维码',
    'وجّه هاتفك نحو الرمز على الجهاز أو علبته',
  ],
  SCAN_TYPE_IT: ['Enter the code instead', '手动输入', 'كتابة الرمز بدلًا من ذلك'],
  SCAN_TYPE_TITLE: ['Enter the code', '输入编码', 'أدخل الرمز'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
