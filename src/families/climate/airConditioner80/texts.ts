/*
 * Holds the humidity and fault texts in English, Chinese and Arabic, in that order, and merges
 * their keys into the shared text types.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  CURRENT_HUMID: ['Humidity', '湿度', 'الرطوبة'],
  AIR_CONDITIONER_FAULTY: ['Fault', '故障', 'عطل'],
  AIR_CONDITIONER_FAULT: [
    'The air conditioner reports a fault. Turn it off for a minute. If the fault comes back, call a technician.',
    '空调报告了故障。请关机一分钟后再试；若仍存在，请联系维修。',
    'يبلّغ المكيف عن عطل. أوقفه لمدة دقيقة، وإن استمر العطل فاطلب فحصه.',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
