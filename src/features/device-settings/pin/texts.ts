import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  PINCODE_CONTROL_TYPE: ['Keys on the device', '设备按键', 'أزرار الجهاز'],
  PINCODE_DIRECT_CONTROL: ['Work at once', '直接控制', 'تعمل مباشرة'],
  PINCODE_PWAAWORD_CONTROL: ['Ask for a PIN', '输入 PIN 码后控制', 'تطلب رمز PIN'],
  PINCODE_NOTE: [
    'For whoever stands in front of the device. The app works as before.',
    '仅对设备本身的按键生效，App 控制不受影响。',
    'ينطبق على من يقف أمام الجهاز. يعمل التطبيق كالمعتاد.',
  ],
  PINCODE_CHANGE: ['Choose it again for a new PIN', '再次选择可设置新的 PIN 码', 'اختره مجددًا لتعيين رمز جديد'],
  PINCODE_ENTER: ['PIN for {{name}}', '“{{name}}”的 PIN 码', 'رمز PIN لـ {{name}}'],
  PINCODE_DIGITS: ['Four digits', '四位数字', 'أربعة أرقام'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
