/*
 * Holds the texts of the lights in three languages and makes their keys known to the rest of the
 * app. The type of the table is derived from the table itself, so a new row is all that a new text
 * needs.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * A row holds English, Chinese and Arabic, in this order. Rows with equal words, such as
 * `SCENE_PARTY` and `RGB_Party`, are separate keys, so changing one leaves the other as it is.
 */
const texts = {
  LIGHT_KIND: ['Light', '灯光', 'الإضاءة'],
  RGB_COLOURFUL_LIGHT: ['Color', '彩光', 'ألوان'],
  RGB_WHITE_LIGHT: ['White', '白光', 'أبيض'],
  LIGHT_SCENE: ['Scene', '情景', 'أجواء'],
  LIGHT_AS_BEFORE: ['No change', '不变', 'دون تغيير'],
  SCENE_BRIGHT: ['Bright', '明亮', 'ساطع'],
  SCENE_READ: ['Reading', '阅读', 'قراءة'],
  SCENE_COMPUTER: ['Screen work', '电脑', 'عمل على الشاشة'],
  SCENE_NIGHT_LIGHT: ['Night light', '夜灯', 'ضوء ليلي'],
  SCENE_PARTY: ['Party', '派对', 'حفلة'],
  SCENE_LEISURE: ['Relax', '休闲', 'استرخاء'],
  SCENE_SOFT: ['Soft', '柔和', 'هادئ'],
  SCENE_COLORFUL: ['Colorful', '缤纷', 'زاهٍ'],
  RGB_SCENARIO: ['Scenes', '情景', 'أجواء'],
  COLD_WARM_LED_COLD_LIGHT: ['Cool', '冷光', 'بارد'], // a tone of white
  COLD_WARM_LED_MIDDLE_LIGHT: ['Neutral', '中性光', 'محايد'],
  COLD_WARM_LED_WARM_LIGHT: ['Warm', '暖光', 'دافئ'],
  SWEEPING_ROBOT_MODE_COLOR: ['Color', '颜色', 'اللون'],
  LIGHT_AT_POWER_ON: ['When power returns', '恢复供电时', 'عند عودة التيار'],
  LIGHT_AT_POWER_ON_NOTE: [
    'The lamp comes back on with this light.',
    '恢复供电后，灯会以此灯光亮起。',
    'يعمل المصباح من جديد بهذه الإضاءة.',
  ],
  NIGHT_LIGHT: ['Night light', '夜灯', 'ضوء ليلي'],

  // Scenes of the bed lamp and of the five-colour bulb
  SCENE_MODE_Night: ['Night', '夜晚', 'ليل'],
  SCENE_MODE_Candle: ['Candle', '烛光', 'شمعة'],
  SCENE_MODE_Waking: ['Sunrise', '晨光', 'شروق'],
  SCENE_MODE_Forest: ['Forest', '森林', 'غابة'],
  SCENE_MODE_Fireplace: ['Fireplace', '壁炉', 'مدفأة'],
  SCENE_MODE_Water: ['Water', '流水', 'ماء'],
  SCENE_MODE_Working: ['Work', '工作', 'عمل'],
  SCENE_MODE_Party: ['Party', '派对', 'حفلة'],
  RGB_GoodNight: ['Good night', '晚安', 'تصبح على خير'],
  RGB_Reading: ['Reading', '阅读', 'قراءة'],
  RGB_Party: ['Party', '派对', 'حفلة'],
  RGB_Leisure: ['Relax', '休闲', 'استرخاء'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  // This merges into the `Texts` of the core module, which only an interface can do. The body is
  // empty because the members come from `TextsOf`.
  interface Texts extends TextsOf<typeof texts> {}
}
