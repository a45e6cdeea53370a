/*
 * Holds the texts for the switch's personal settings: touch feedback, quiet hours, light and sound
 * effects, and the status light. Code refers to a text by its key, as `lightEffects` and
 * `soundEffects` do, so renaming a key here means changing those lists too. The table is the
 * default export, and its type is merged into the app's `Texts`, so the keys are declared in one
 * place only.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry has its texts in a fixed order: English, Chinese, Arabic. Swapping two of them still
 * compiles, as all are strings, but shows the wrong language. `satisfies` checks the shape while
 * keeping the exact keys in the type, which a plain `TextTable` annotation would replace with its
 * own.
 */
const texts = {
  W6_PERSONALISE: ['Touch and effects', '个性化设置', 'اللمس والمؤثرات'],
  W6_PERSONALISE_OPEN: ['When it turns on', '打开时的效果', 'عند التشغيل'],
  W6_PERSONALISE_CLOSE: ['When it turns off', '关闭时的效果', 'عند الإيقاف'],
  W6_PERSONALISE_TIP: [
    'The light and sound the switch responds with.',
    '开关打开或关闭时的灯光与声音。',
    'الضوء والصوت اللذان يستجيب بهما المفتاح.',
  ],
  W6_PERSONALISE_SHOCK: ['Vibration', '振动反馈', 'الاهتزاز'],
  W6_PERSONALISE_SHOCK_TIP: ['The switch vibrates when touched.', '触摸开关时振动。', 'يهتز المفتاح عند لمسه.'],
  W6_PERSONALISE_NET_INDICATOR_TIP: [
    'A small light shows that the switch is connected.',
    '小指示灯显示开关已联网。',
    'ضوء صغير يبيّن أن المفتاح متصل.',
  ],
  W6_DO_NOT_DISTURB_MODE: ['Do not disturb', '勿扰模式', 'عدم الإزعاج'],
  W6_DO_NOT_DISTURB_MODE_START_TIME: ['From', '开始时间', 'من'],
  W6_DO_NOT_DISTURB_MODE_END_TIME: ['To', '结束时间', 'إلى'],
  W6_DO_NOT_DISTURB_MODE_END_TIP_1ST: [
    'Between the times you choose',
    '在你选择的时段内',
    'بين الوقتين اللذين تختارهما',
  ],
  W6_DO_NOT_DISTURB_MODE_END_TIP_2ND: ['The switch’s own lights stay off', '指示灯不亮', 'تبقى أضواء المفتاح مطفأة'],
  W6_DO_NOT_DISTURB_MODE_END_TIP_3RD: ['No sounds are played', '不播放声音', 'لا تصدر أصوات'],
  W6_DO_NOT_DISTURB_MODE_END_TIP_4TH: ['Buttons work as usual', '按键照常使用', 'تعمل الأزرار كالمعتاد'],

  W6_LIGHT_EFFECT: ['Light', '灯效', 'الضوء'],
  W6_SOUND_EFFECT: ['Sound', '音效', 'الصوت'],
  W6_EFFECT_NONE: ['None', '无', 'بدون'],
  W6_LIGHT_EFFECT_ONE: ['Light 1', '灯效 1', 'ضوء 1'],
  W6_LIGHT_EFFECT_TWO: ['Light 2', '灯效 2', 'ضوء 2'],
  W6_LIGHT_EFFECT_THREE: ['Light 3', '灯效 3', 'ضوء 3'],
  W6_LIGHT_EFFECT_FOUR: ['Light 4', '灯效 4', 'ضوء 4'],
  W6_LIGHT_EFFECT_FIVE: ['Light 5', '灯效 5', 'ضوء 5'],
  W6_SOUND_EFFECT_ONE: ['Sound 1', '音效 1', 'صوت 1'],
  W6_SOUND_EFFECT_TWO: ['Sound 2', '音效 2', 'صوت 2'],
  W6_SOUND_EFFECT_THREE: ['Sound 3', '音效 3', 'صوت 3'],
  W6_SOUND_EFFECT_FOUR: ['Sound 4', '音效 4', 'صوت 4'],
  W6_SOUND_EFFECT_FIVE: ['Sound 5', '音效 5', 'صوت 5'],
  W6_LIGHT_SOUND_EFFECT_OPEN_TIP: [
    'Played when a channel turns on. The switch plays each choice right away.',
    '通道打开时播放。选择后开关会立即演示。',
    'يُشغَّل عند تشغيل قناة. يعرض المفتاح كل اختيار فورًا.',
  ],
  W6_LIGHT_SOUND_EFFECT_CLOSE_TIP: [
    'Played when a channel turns off. The switch plays each choice right away.',
    '通道关闭时播放。选择后开关会立即演示。',
    'يُشغَّل عند إيقاف قناة. يعرض المفتاح كل اختيار فورًا.',
  ],
  W6_OUTPUT_INDICATOR: ['Status light', '状态指示灯', 'ضوء الحالة'],
  W6_OUTPUT_INDICATOR_OPEN_TIP: ['Lit while a channel is on.', '通道打开期间亮起。', 'يضيء ما دامت القناة مشغّلة.'],
  W6_OUTPUT_INDICATOR_CLOSE_TIP: ['Lit while a channel is off.', '通道关闭期间亮起。', 'يضيء ما دامت القناة متوقفة.'],
  W6_SIDE_ONE: ['Top', '上侧', 'الأعلى'],
  W6_SIDE_TWO: ['Bottom', '下侧', 'الأسفل'],
  W6_TWO_SIDES: ['Top and bottom', '上下两侧', 'الأعلى والأسفل'],
  W6_COLOR: ['Color', '颜色', 'اللون'],
  W6_BRIGHTNESS: ['Brightness', '亮度', 'السطوع'],
  W6_COLOR_BRIGHTNESS_TIP: ['For the effect and the status light.', '用于灯效和状态指示灯。', 'للمؤثر ولضوء الحالة.'],
  SAVE_TIPS_TITLE: ['Leave without saving the effects?', '不保存效果就离开？', 'المغادرة دون حفظ المؤثرات؟'],
} satisfies TextTable

export default texts

/**
 * Merges with the interface of the same name in the core module, so a key added to the table
 * becomes part of `Texts` without a second list. It affects types only and leaves nothing to run.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
