import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  MIRAVO_CLOCK: ['Alert', '提示音', 'تنبيه'],
  MIRAVO_DOORBELL: ['Doorbell', '门铃', 'جرس الباب'],
  MIRAVO_ALARM: ['Alarm', '警报', 'إنذار'],
  SOUND_NOTE: ['Touch one to hear it from {{name}}.', '点按即可在“{{name}}”上试听。', 'المس أحدها لسماعه من {{name}}.'],
  CURRENTLY_OR_PREVIOUSLY_ENABLE_MODE: [
    'Developer mode is on, or was on once. Others may have changed this hub.',
    '开发者模式已开启或曾开启，此网关可能被他人修改。',
    'وضع المطوّر مفعّل أو كان مفعّلًا. ربما عدّل آخرون هذا الموزّع.',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
