/*
 * Supplies the title and text of the note about a partner light's own app, in the order English,
 * Chinese, Arabic, and adds their keys to the app's text type.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  PARTNER_WIFI_TITLE: ['This light has its own app', '此灯有专属应用', 'لهذا المصباح تطبيق خاص به'],
  PARTNER_WIFI_NOTE: [
    'To move it to another Wi-Fi network, use the manufacturer’s app. Everything else works here.',
    '如需更换 Wi-Fi，请使用其厂商的应用。其他操作均可在此完成。',
    'لنقله إلى شبكة Wi-Fi أخرى استخدم تطبيق الشركة المصنّعة. وكل ما عدا ذلك يعمل هنا.',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
