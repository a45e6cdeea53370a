/*
 * Holds the texts for stored lights in English, Chinese and Arabic, and adds their keys to the
 * app's `Texts` type. The screens fill in `{{number}}`.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  STORED_LIGHTS: ['Saved scenes', '已存情景', 'الأجواء المحفوظة'],
  STORED_LIGHTS_NOTE: [
    'Remotes and switches start a scene by its number.',
    '遥控器和开关可按编号调用情景。',
    'تستدعي أجهزة التحكم والمفاتيح الأجواء برقمها.',
  ],
  STORED_LIGHT: ['Scene {{number}}', '情景 {{number}}', 'الأجواء {{number}}'],
  STORED_LIGHT_EMPTY: ['Empty', '空', 'فارغ'],
  STORED_LIGHT_PLAY: ['Run scene {{number}}', '执行情景 {{number}}', 'تشغيل الأجواء {{number}}'],
  STORED_LIGHT_NOTHING: ['Choose what should happen', '请选择要执行的动作', 'اختر ما يجب أن يحدث'],
} satisfies TextTable

export default texts

/**
 * Types only: `satisfies` above keeps the exact keys, which this passes on.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
