/*
 * Holds the texts for these lamps in a table with three strings per key: English, Chinese and
 * Arabic, in this order. The keys serve twice: code looks texts up by them at run time, and the
 * declaration at the end adds them to the app's `Texts` type. Other code relies on the exact
 * spelling, such as `SLOW_START` in the fade settings, so a key must be renamed together with its
 * uses.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The names in double braces are filled in when the text is shown, so they must be the same in all
 * three languages. With `number` as 2, `SUPPORT_LIGHT` gives "Light 2" in English. `satisfies`
 * checks the shape but keeps the exact keys in `typeof texts`; a type annotation would replace
 * them with those of `TextTable`.
 */
const texts = {
  Pair_Bluetooth_Light: ['Pair', '配对', 'اقتران'],
  Pairing_Bluetooth_Light: ['Pairing…', '正在配对…', 'جارٍ الاقتران…'],
  LAMP_ONLY_LISTENS: [
    'This lamp receives commands but can’t reply. Stay near it.',
    '此灯只接收指令而不回应，请靠近操作。',
    'يستقبل هذا المصباح الأوامر لكنه لا يستطيع الرد. ابقَ قريبًا منه.',
  ],
  Incorrect_QR_Code: ['This is a different type of lamp', '灯具类型不符', 'هذا نوع آخر من المصابيح'],
  Ask_Right_Code: [
    'This lamp was added with the code of a different type. Delete it here, then scan the code on the lamp itself.',
    '应答的灯具与添加时扫描的二维码类型不符。请删除后重新扫描灯具上的二维码。',
    'أُضيف هذا المصباح برمز نوع آخر. احذفه هنا، ثم امسح الرمز الموجود على المصباح نفسه.',
  ],
  Presets_Bluetooth_Light: ['Presets', '预设', 'إعدادات جاهزة'],
  SUPPORT_LIGHT: ['Light {{number}}', '辅灯 {{number}}', 'الضوء {{number}}'],
  LAMP_CHANNELS: ['Channels', '通道', 'القنوات'],
  GANG_1: ['1 channel', '单路', 'قناة واحدة'],
  GANG_2: ['2 channels', '双路', 'قناتان'],
  GANG_3: ['3 channels', '三路', '3 قنوات'],
  MODE_A_B: ['Blue and red', '蓝红光', 'أزرق وأحمر'],
  MODE_A: ['Blue', '蓝光', 'أزرق'],
  MODE_B: ['Red', '红光', 'أحمر'],

  PULSE_MODE_NEW: ['Pulse', '脉冲', 'نبض'],
  LIGHT_GRADUAL_FLASH: ['Fade', '渐变', 'تدرّج'],
  BREATH_MODE: ['Breathe', '呼吸', 'تنفّس'],
  STROBE_MODE_NEW: ['Flash', '频闪', 'وميض'],
  LAMP_COLOR_FLOW: ['Color flow', '流光', 'تدفّق الألوان'],
  LAMP_COLOR_LOOP: ['Color loop', '循环', 'دورة الألوان'],
  LAMP_THEATER: ['Movie', '影院', 'سينما'],
  SELF_DEV_COLD_MODE: ['Cool', '冷光', 'بارد'], // a tone of white
  SELF_DEV_MIDDLE_MODE: ['Neutral', '中性光', 'محايد'],
  SELF_DEV_WARM_MODE: ['Warm', '暖光', 'دافئ'],
  SELF_DEV_NIGHT_MODE: ['Night light', '夜灯', 'ضوء ليلي'],
  SELF_DEV_SCENE_1: ['Preset 1', '预设 1', 'الإعداد 1'],
  SELF_DEV_SCENE_2: ['Preset 2', '预设 2', 'الإعداد 2'],
  SELF_DEV_SCENE_3: ['Preset 3', '预设 3', 'الإعداد 3'],
  SELF_DEV_SCENE_4: ['Preset 4', '预设 4', 'الإعداد 4'],
  SELF_DEV_SCENE_5: ['Preset 5', '预设 5', 'الإعداد 5'],
  SELF_DEV_SCENE_6: ['Preset 6', '预设 6', 'الإعداد 6'],
  PRESET_NOTE: [
    'Presets are saved in the lamp. Stay near it while you save.',
    '预设保存在灯具中，保存时请靠近灯具。',
    'تُحفظ الإعدادات الجاهزة في المصباح. ابقَ قريبًا منه أثناء الحفظ.',
  ],
  PRESET_RESET: ['Reset to default', '恢复初始灯光', 'استعادة الإعداد الافتراضي'],
  PRESET_RESET_QUESTION: [
    'Reset {{name}} to default?',
    '将“{{name}}”恢复默认？',
    'هل تريد استعادة الإعداد الافتراضي لـ {{name}}؟',
  ],
  PRESET_RESET_NOTE: ['Your own settings will be lost.', '自定义设置将丢失。', 'ستُفقد إعداداتك الخاصة.'],
  PRESET_ONLY_IN_LAMP: [
    'The lamp has this preset, but the app couldn’t save it',
    '灯具已有此预设，但应用未能保存',
    'حُفظ هذا الإعداد في المصباح، لكن تعذّر على التطبيق حفظه',
  ],
  DEFAULT_STATE_IS_ON: [
    'The lamp turns on when power returns. What you don’t set stays as it was.',
    '恢复供电后灯会打开。未设置的项目保持原样。',
    'يعمل المصباح عند عودة التيار. وما لا تضبطه يبقى كما كان.',
  ],
  COLOR_TEMPERATURE: ['White, warm to cool', '色温', 'الأبيض، من الدافئ إلى البارد'],
  LAMP_REMOVE_DELAYS: ['Remove all countdowns', '清除所有倒计时', 'إزالة كل عمليات العد التنازلي'],
  LAMP_REMOVE_DELAYS_QUESTION: [
    'Remove all countdowns from “{{name}}”?',
    '清除“{{name}}”的所有倒计时？',
    'هل تريد إزالة كل عمليات العد التنازلي من «{{name}}»؟',
  ],
  SLOW_START: ['Fade in', '渐亮', 'إضاءة تدريجية'],
  SLOW_CLOSE: ['Fade out', '渐暗', 'إطفاء تدريجي'],
  SLOW_NONE: ['Right away', '立即', 'فورًا'],
} satisfies TextTable

export default texts

/**
 * Merges the keys above into the shared `Texts` interface, so a text that is added or removed
 * needs no second edit here. The path must lead to the same module as the import at the top, or
 * the merge misses it.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
