import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  COLOUR_WHEEL: ['Colour wheel', '色轮', 'عجلة الألوان'],
  COLOUR_PALLET: ['Colours', '调色板', 'لوحة الألوان'],
  COLOUR_TEMPERATURE_WHEEL: ['White, from warm to cool', '白光：从暖到冷', 'الأبيض من الدافئ إلى البارد'],
  NEW_COLOUR: ['New colour', '新颜色', 'اللون الجديد'],
  OLD_COLOUR: ['Previous colour', '原颜色', 'اللون السابق'],
  SATURATION: ['Saturation', '饱和度', 'التشبع'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
