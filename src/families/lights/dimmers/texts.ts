/*
 * Holds the dimmers' texts, each in English, Chinese and Arabic, in that order, and merges their
 * keys into the shared `Texts` type.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  FORBID_SWITCH_SCENE: [
    'Scenes need a connection. Over Bluetooth you can only change brightness and color.',
    '情景需要联网使用。通过蓝牙只能调节亮度和颜色。',
    'تحتاج الأجواء إلى اتصال. عبر البلوتوث يمكنك تغيير السطوع واللون فقط.',
  ],
  RHYTHM_LIVE: ['Music', '音乐律动', 'الموسيقى'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
