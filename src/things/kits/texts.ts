import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  KEEP: ['No change', '保持不变', 'دون تغيير'],
  SCENE_EXECUTE_EXECUTE_ALL_SELECT_KEEP: [
    'Choose what happens to at least one channel',
    '请至少为一个通道选择动作',
    'اختر إجراءً لقناة واحدة على الأقل',
  ],
  M8_CHANGE_MODE_SCENE_ALERT: [
    'The relay works in another mode now',
    '继电器的工作模式已更改',
    'يعمل المرحّل الآن في وضع آخر',
  ],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
