/*
 * Holds the scene editor's texts, each in English, Chinese and Arabic in that order, and adds
 * their keys to the shared `Texts` interface, so that the type checker knows them.
 */
import type { TextsOf, TextTable } from '../../../../core/module'

const texts = {
  CONVERSION_MODE: ['Effect', '变换模式', 'التأثير'],
  CONVERSION_RATE: ['Speed', '变换速度', 'السرعة'],
  TRANSITION_STEADY: ['Steady', '常亮', 'ثابت'], // how a light changes, like the next three
  TRANSITION_GRADUAL: ['Fade', '渐变', 'تدرّج'],
  TRANSITION_JUMP: ['Jump', '跳变', 'قفز'],
  TRANSITION_BREATHING: ['Breathe', '呼吸', 'تنفّس'],
  RESET_SCENE: ['Reset scene', '恢复默认情景', 'استعادة الأجواء الأصلية'],
} satisfies TextTable

export default texts

declare module '../../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
