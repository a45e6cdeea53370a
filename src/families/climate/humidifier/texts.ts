import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  HUMIDIFIER_MIST: ['Mist', '雾量', 'الرذاذ'],
  HUMIDIFIER_WATER_FULL: ['Enough water', '水量充足', 'الماء كافٍ'],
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
