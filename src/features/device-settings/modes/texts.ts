/*
 * Holds the texts for the wall switch, network light, fade and device commands. Each key has its
 * English, Chinese and Arabic text, in that order, and the position alone tells the language. The
 * keys of the table also flow into the shared `Texts` type at the end, so a new entry needs no
 * second declaration.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * `satisfies` checks each entry against `TextTable` but keeps the exact keys, which a type
 * annotation would widen. Rows and pages refer to these keys as they are spelled, for example
 * 'SWITCH_MODE_TEXT' for two rows, so a renamed key has to change there as well.
 */
const texts = {
  SWITCH_MODE_TEXT: ['Wall switch', '外接开关', 'المفتاح الجداري'],
  MODE_TEXT: ['How it switches', '触发方式', 'طريقة التشغيل'],
  FOLLOWING_MODE: ['Follows the switch', '跟随模式', 'يتبع المفتاح'],
  FOLLOWING_MODE_DESC: [
    'On and off together with the wall switch.',
    '墙壁开关打开时通电，关闭时断电。',
    'يعمل ما دام المفتاح مشغّلًا ويتوقف بإيقافه.',
  ],
  EDGE_MODE: ['Each flip', '边沿模式', 'كل تبديل'],
  EDGE_MODE_DESC: [
    'Each flip of a rocker switch turns it on or off.',
    '翘板开关每拨动一次，通断状态就切换一次。',
    'كل تحريك لمفتاح قلّاب يشغّله أو يوقفه.',
  ],
  PULSE_MODE: ['Each press', '脉冲模式', 'كل ضغطة'],
  PULSE_MODE_DESC: [
    'Each press of a push button turns it on or off.',
    '自复位按键每按一次，通断状态就切换一次。',
    'كل ضغطة على زر ضاغط تشغّله أو توقفه.',
  ],
  DETACH_RELAY: ['Wall switch only starts scenes', '外接开关仅触发场景', 'المفتاح الجداري يشغّل المشاهد فقط'],
  DETACH_RELAY_DESC_1: [
    'The wall switch no longer controls the power.',
    '墙壁开关不再控制电源通断。',
    'لن يتحكم المفتاح الجداري في الطاقة بعد ذلك.',
  ],
  DETACH_RELAY_DESC_2: [
    'Pressing it can still start scenes.',
    '按动开关仍可触发场景。',
    'يظل الضغط عليه يشغّل المشاهد.',
  ],
  DETACH_RELAY_DESC_3: [
    'The app, timers and voice control still work.',
    '应用、定时和语音助手照常使用。',
    'يبقى التطبيق والمؤقتات والمساعدات الصوتية كما هي.',
  ],
  CLOSE_TEXT: ['Off', '已关闭', 'متوقف'],
  EBABLED_TEXT: ['On', '已开启', 'مفعّل'],

  NET_INDICATOR: ['Network light', '网络指示灯', 'ضوء الشبكة'],
  NET_INDICATOR_NOTE: [
    'The small light that is on while the device is connected.',
    '设备联网时亮起的小指示灯。',
    'الضوء الصغير الذي يضيء ما دام الجهاز متصلًا.',
  ],

  SWITCH_GRADUAL_CHANGE: ['Fade in and out', '渐亮渐暗', 'الإضاءة والتعتيم تدريجيًا'],
  SWITCH_GRADUAL_CHANGE_ON: [
    'Seconds until the light is fully on',
    '打开时灯光渐亮所需的秒数',
    'الثواني حتى يكتمل الضوء',
  ],
  SWITCH_GRADUAL_CHANGE_ON_TEXT: ['Turning on', '打开', 'عند التشغيل'],
  SWITCH_GRADUAL_CHANGE_OFF: [
    'Seconds until the light is fully off',
    '关闭时灯光渐暗所需的秒数',
    'الثواني حتى ينطفئ الضوء',
  ],
  SWITCH_GRADUAL_CHANGE_OFF_TEXT: ['Turning off', '关闭', 'عند الإيقاف'],

  HIDE_ALL_ON_OFF: ['Hide “All on” and “All off”', '隐藏“全开”和“全关”', 'إخفاء «تشغيل الكل» و«إيقاف الكل»'],
  PAIRING_MODE: ['Pairing mode', '配对模式', 'وضع الاقتران'],
  SET_PAIRING_MODE: ['Start pairing mode?', '进入配对模式？', 'بدء وضع الاقتران؟'],
  DEVICE_RECOVERY: ['Restore device settings', '恢复设备设置', 'استعادة إعدادات الجهاز'],
} satisfies TextTable

export default texts

/**
 * Merges with the `Texts` interface of the core module; the type is derived from the table, so
 * both stay in step.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
