/*
 * Holds the candle page's labels in English, Chinese and Arabic, in that order.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  CANDLE_LIGHT_WARM_WHITE: ['Warm', '暖白', 'دافئ'], // a tone of white
  CANDLE_LIGHT_COL_WHITE: ['Cool', '冷白', 'بارد'],
  CANDLE_LIGHT_RANDOM: ['Random', '随机', 'عشوائي'],
  CANDLE_LIGHT_FLASH: ['Flash', '闪烁', 'وميض'],
  LESS_BRIGHT: ['Dimmer', '调暗', 'أخفت'],
  MORE_BRIGHT: ['Brighter', '调亮', 'أسطع'],
  open_switch_first: ['Turn the light on first', '请先开灯', 'شغّل المصباح أولًا'],
} satisfies TextTable

export default texts

/**
 * Declaration merging adds the keys to Texts, so a new entry above needs no second listing here.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
