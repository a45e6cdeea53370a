/*
 * Holds the words of the comfort page and adds their keys to the app's `Texts` type.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry keeps the same order of languages: English, Chinese, Arabic.
 */
const texts = {
  COMFORT_RANGE: ['Comfort range', '舒适范围', 'نطاق الراحة'],
  COMFORT_PRESETS: ['Suggested ranges', '推荐范围', 'نطاقات مقترحة'],
  COMFORT_FROM: ['From', '最低', 'من'],
  COMFORT_TO: ['To', '最高', 'إلى'],
  COMFORT_NOTE: [
    'Within this range, the sensor’s display shows a happy face.',
    '在此范围内，传感器屏幕会显示笑脸。',
    'ضمن هذا النطاق تعرض شاشة المستشعر وجهًا مبتسمًا.',
  ],
  COMFORT_CROSSED: [
    'Enter all limits, with the lower one first',
    '请填写所有限值，且最低值须小于最高值',
    'أدخل كل الحدود، الأدنى أولًا',
  ],
} satisfies TextTable

export default texts

/**
 * The interface derives from `texts`, so a key added above needs no second entry here.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
