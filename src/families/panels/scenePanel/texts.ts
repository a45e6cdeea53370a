import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  WAKE_UP_MODE: ['Wake up', '起床', 'الاستيقاظ'],
  SLEEP_MODE: ['Good night', '睡眠', 'تصبح على خير'],
  MOVIE_MODE: ['Film', '观影', 'فيلم'],
  SECURITY_MODE: ['Guard', '安防', 'الحراسة'],
  DEVICE_LEFT_BUTTON: ['Left button', '左键', 'الزر الأيسر'],
  DEVICE_RIGHT_BUTTON: ['Right button', '右键', 'الزر الأيمن'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
