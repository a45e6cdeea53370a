/*
 * Holds the humidifier's texts and adds their keys to the app's typed table, so that `I18n.t`
 * accepts them.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry lists English, Chinese and Arabic, in this order. `satisfies` checks the shape but
 * keeps the exact keys, which the declaration below needs.
 */
const texts = {
  HUMIDIFIER_MIST: ['Mist', '雾量', 'الرذاذ'],
  HUMIDIFIER_WATER_FULL: ['Enough water', '水量充足', 'الماء كافٍ'],
  HUMIDIFIER_RUNS_DRY: [
    'It’s running without water. Turn it off, then fill the tank.',
    '加湿器正在无水运行，请先关闭再加水。',
    'يعمل دون ماء. أوقفه ثم املأ الخزان.',
  ],
  HUMIDIFIER_TURN_OFF: ['Turn off', '关闭', 'إيقاف'],
  HUMIDIFIER_WATER_EMPTY: [
    'The tank is empty. Fill it, then turn the humidifier on again.',
    '水箱已空，请加水后重新开启加湿器。',
    'الخزان فارغ. املأه ثم شغّل جهاز الترطيب مجددًا.',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
