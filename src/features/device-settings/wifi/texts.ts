/*
 * Holds the wording for moving a device to another Wi-Fi as one table: a key for each message,
 * with its English, Chinese and Arabic string in that order. The table is the default export, and
 * the declaration at the end merges its keys into the shared Texts interface. The placeholders
 * {{name}} and {{ssid}} must keep their spelling in the three strings of an entry.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  SWITCH_WIFI: ['Change Wi-Fi', '更换 Wi-Fi', 'تغيير شبكة Wi-Fi'],
  WIFI_MOVE_NOTE: [
    '{{name}} will switch to the Wi-Fi your phone is on. To use another one, choose it in your phone’s settings.',
    '“{{name}}”将切换到手机当前连接的 Wi-Fi。如需其他网络，请在手机设置中选择。',
    'ينتقل {{name}} إلى شبكة Wi-Fi المتصل بها هاتفك. لاستخدام شبكة أخرى، اخترها من إعدادات الهاتف.',
  ],
  WIFI_NOT_KNOWN: [
    'Orvane can’t see which Wi-Fi your phone is on. Join the one that {{name}} should use, and allow location.',
    'Orvane 无法获知手机当前连接的 Wi-Fi。请连接要让“{{name}}”使用的网络，并允许使用位置信息。',
    'لا يمكن لـ Orvane معرفة شبكة Wi-Fi المتصل بها هاتفك. اتصل بالشبكة التي سيستخدمها {{name}} واسمح بالوصول إلى الموقع.',
  ],
  WIFI_OUT_OF_REACH: [
    '{{name}} can’t be reached right now. It has to be online to change its Wi-Fi.',
    '当前无法连接“{{name}}”。设备在线时才能更换 Wi-Fi。',
    'يتعذّر الوصول إلى {{name}} الآن. يجب أن يكون متصلًا لتغيير شبكته.',
  ],
  WIFI_SAME: [
    '{{name}} is already on this Wi-Fi. To change it, connect your phone to the other one first.',
    '“{{name}}”已连接到此 Wi-Fi。如需更换，请先让手机连接到新的 Wi-Fi。',
    '\u200f{{name}} متصل بهذه الشبكة بالفعل. لنقله، صِل هاتفك أولًا بالشبكة الأخرى.',
  ],
  WIFI_MOVING: [
    '{{name}} is joining {{ssid}}. This can take a minute.',
    '“{{name}}”正在连接 {{ssid}}，可能需要一分钟。',
    'يتصل {{name}} الآن بـ {{ssid}}. قد يستغرق ذلك دقيقة.',
  ],
  WIFI_MOVED: ['{{name}} is now on {{ssid}}', '“{{name}}”已连接到 {{ssid}}', 'أصبح {{name}} متصلًا بـ {{ssid}}'],
  WIFI_TOLD: [
    '{{name}} has the new password for {{ssid}}',
    '“{{name}}”已收到 {{ssid}} 的新密码',
    'تلقّى {{name}} كلمة المرور الجديدة لشبكة {{ssid}}',
  ],
  WIFI_NOT_MOVED: [
    '{{name}} didn’t connect to {{ssid}}',
    '“{{name}}”未能连接到 {{ssid}}',
    'لم يتصل {{name}} بـ {{ssid}}',
  ],
  WIFI_NOT_MOVED_NOTE: [
    'Check the password and try again. If the device stays offline, add it again.',
    '请检查密码后重试。如果设备一直离线，请重新添加。',
    'تحقق من كلمة المرور وحاول مجددًا. إذا بقي الجهاز غير متصل، فأضِفه من جديد.',
  ],
  GO_CHANGE: ['Choose another', '去更换', 'اختيار شبكة أخرى'],
  ADD_DEVICE_ONLY_SUPPORT_WIFI: ['Which Wi-Fi works?', '支持哪些 Wi-Fi？', 'ما شبكات Wi-Fi المناسبة؟'],
} satisfies TextTable

export default texts

/**
 * Affects types alone and adds to the same interface as other text tables do.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
