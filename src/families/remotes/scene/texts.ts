/*
 * Holds the scene remotes' texts, each in English, Chinese and Arabic in that order, and merges
 * their keys into the shared `Texts` type.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  SCENE_REMOTE_UNUSED: ['Not pressed yet', '尚未使用', 'لم يُضغط بعد'],
  ONLY_DOUBLE_GDKPQ9_SUPPORT_LONG_PRESS: [
    'Only remotes with two buttons can tell when a button is held.',
    '仅双键型号支持长按。',
    'الضغط المطوّل متاح في الطرازات ذات الزرين فقط.',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
