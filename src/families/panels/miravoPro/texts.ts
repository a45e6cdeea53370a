/*
 * Holds texts about the panel as a device, such as its screen's state, its updates and what
 * deleting it entails. Each entry is in English, Chinese and Arabic, and the keys join the shared
 * `Texts` interface at the end.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Position alone tells the languages apart, so two swapped strings would still compile.
 */
const texts = {
  SCREEN_STATUS: ['Screen', '屏幕', 'الشاشة'],
  SLEEP: ['Asleep', '休眠', 'في وضع السكون'], // state of a screen
  AWAKE: ['Awake', '唤醒', 'نشطة'], // state of a screen
  PANEL_APP_VERSION: ['App on the panel', '面板应用版本', 'تطبيق اللوحة'],
  ZIGBEE_SUB_DEVICE_UPGRADE_NEED_TWO_HOURS: [
    'The devices on it are updated afterward, which can take up to two hours.',
    '其子设备随后升级，最长需要两小时。',
    'بعد ذلك تُحدَّث الأجهزة المتصلة بها، وقد يستغرق ذلك ما يصل إلى ساعتين.',
  ],
  MIRAVO_DEVICE_WILL_DELETE_219: [
    'All devices on it will also be removed from your home',
    '其下所有设备也会从家庭中删除',
    'ستُزال أيضًا كل الأجهزة المتصلة بها من منزلك',
  ],
  MIRAVO_LOGGOED_OUT_ACCOUNT_219: [
    'The panel will sign out of your account',
    '面板将退出你的账号',
    'سيتم تسجيل خروج اللوحة من حسابك',
  ],
  MIRAVO_CONFIGURATION_WILL_CLEARED_219: [
    'All its settings will be lost',
    '面板上的所有设置都会清除',
    'ستُفقد كل إعداداتها',
  ],
  MIRAVO_NEED_LOGIN_AGAIN_219: [
    'To use it again, you’ll have to sign in on the panel.',
    '再次使用需在面板上重新登录。',
    'لاستخدامها مجددًا عليك تسجيل الدخول على اللوحة.',
  ],
  MIRAVO_DELETE_CONFIG: ['Delete the panel?', '删除此面板？', 'هل تريد حذف اللوحة؟'],
} satisfies TextTable

export default texts

/**
 * Interfaces merge, so this adds to the keys that other tables declare instead of replacing them.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
