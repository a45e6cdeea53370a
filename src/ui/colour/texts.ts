/*
 * Supplies the words of the colour controls in English, Chinese and Arabic, in that order. The
 * keys of the table are also added to the shared `Texts` type, and code such as the colour wheels
 * asks `I18n.t` for a text by its key.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * Only the position in an entry tells its language, so a new entry must keep the order. A
 * placeholder such as {{percent}} has the same name in all three texts; one that is renamed in a
 * single language would no longer match there.
 */
const texts = {
  COLOUR_WHEEL: ['Color wheel', '色轮', 'عجلة الألوان'],
  COLOUR_PALLET: ['Colors', '调色板', 'لوحة الألوان'],
  COLOUR_TEMPERATURE_WHEEL: ['White, from warm to cool', '白光：从暖到冷', 'الأبيض من الدافئ إلى البارد'],
  NEW_COLOUR: ['New color', '新颜色', 'اللون الجديد'],
  OLD_COLOUR: ['Previous color', '原颜色', 'اللون السابق'],
  SATURATION: ['Saturation', '饱和度', 'التشبع'],
  SHORTCUT_COLOUR: ['{{color}} at {{percent}}%', '{{color}}，亮度 {{percent}}%', '{{color}} بسطوع {{percent}}%'],
  SHORTCUT_KEEP: ['Save this light', '保存当前灯光', 'حفظ هذه الإضاءة'],
  COLOUR_NUMBER: ['Color {{number}}', '颜色 {{number}}', 'اللون {{number}}'],
  COLOUR_ADD: ['Add a color', '添加颜色', 'إضافة لون'],
  COLOUR_REMOVE: ['Remove color {{number}}', '删除颜色 {{number}}', 'إزالة اللون {{number}}'],
  AT_LEAST_TWO_COLORS: ['Choose at least two colors', '至少需要两种颜色', 'اختر لونين على الأقل'],
  RGB_ADJUST: ['Fine adjustment', '精细调节', 'ضبط دقيق'],
  RGB_RED: ['Red', '红', 'أحمر'],
  RGB_GREEN: ['Green', '绿', 'أخضر'],
  RGB_BLUE: ['Blue', '蓝', 'أزرق'],
  COLOUR_ORANGE: ['Orange', '橙', 'برتقالي'],
  COLOUR_YELLOW: ['Yellow', '黄', 'أصفر'],
  COLOUR_TURQUOISE: ['Turquoise', '青', 'فيروزي'],
  COLOUR_PURPLE: ['Purple', '紫', 'بنفسجي'],
  COLOUR_PINK: ['Pink', '粉', 'وردي'],
  COLOUR_WHITE: ['White', '白', 'أبيض'],
  COLOUR_WARM_WHITE: ['Warm white', '暖白', 'أبيض دافئ'],
  COLOUR_COOL_WHITE: ['Cool white', '冷白', 'أبيض بارد'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
