/*
 * Words the PIN row, its sheet and its dialog in English, Chinese and Arabic, and merges the keys
 * into the shared `Texts` interface.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * `PINCODE_ENTER` is filled with the device's name, so `{{name}}` must stay in each language.
 */
const texts = {
  PINCODE_CONTROL_TYPE: ['Buttons on the device', '设备按键', 'أزرار الجهاز'],
  PINCODE_DIRECT_CONTROL: ['No PIN needed', '无需 PIN 码', 'دون رمز PIN'],
  PINCODE_PWAAWORD_CONTROL: ['PIN needed', '需要 PIN 码', 'برمز PIN'],
  PINCODE_NOTE: [
    'Only applies to the buttons on the device. The app works as before.',
    '仅对设备本身的按键生效，应用控制不受影响。',
    'ينطبق على الأزرار الموجودة على الجهاز فقط. يعمل التطبيق كالمعتاد.',
  ],
  PINCODE_CHANGE: ['Choose this again to set a new PIN', '再次选择可设置新的 PIN 码', 'اختره مجددًا لتعيين رمز جديد'],
  PINCODE_ENTER: ['PIN for {{name}}', '“{{name}}”的 PIN 码', 'رمز PIN لـ {{name}}'],
  PINCODE_DIGITS: ['Four digits', '四位数字', 'أربعة أرقام'],
} satisfies TextTable

/**
 * The default export is the table itself, in the same form as its type below.
 */
export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
