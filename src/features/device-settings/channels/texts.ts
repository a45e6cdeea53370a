/*
 * Holds the texts of the pages for channels and buttons, each in English, Chinese and Arabic, in
 * this order. `satisfies` checks the table but keeps its exact keys, from which the declaration at
 * the end extends the app's `Texts`.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  CHANNEL_NAMES: ['Channels', '通道', 'القنوات'],
  CHANNEL_NAMES_NOTE: [
    'Everyone in your home sees these names. Clear a field to restore the default name.',
    '家中所有成员都会看到这些名称。清空后将恢复默认名称。',
    'يرى جميع أفراد المنزل هذه الأسماء. أفرغ الحقل لاستعادة الاسم الافتراضي.',
  ],
  BUTTON_PICTURE: ['Icon for {{name}}', '“{{name}}”的图标', 'أيقونة {{name}}'],
  BUTTON_ORDER: ['Change the order', '调整顺序', 'تغيير الترتيب'],
  BUTTONS_NOTE: [
    'They appear next to the camera’s picture. Tap an icon to change it.',
    '显示在摄像头画面旁。点击图标可更换。',
    'تظهر بجانب صورة الكاميرا. اضغط على أيقونة لتغييرها.',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
