/*
 * Holds the words of the fan pages and adds their keys to the app-wide `Texts` type. Each entry
 * has its English, Chinese and Arabic wording, in that order, so a new entry must keep to it.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Entries that read alike in English can differ elsewhere: `LIGHT_SWITCH` and `LIGHT_MODE` are
 * both "Light", but their Chinese texts are not the same. `satisfies` checks the table and still
 * keeps the exact key names, which an annotation with `TextTable` would lose.
 */
const texts = {
  FAN_ONLY_LISTENS: [
    'This fan receives commands from your phone but can’t reply, so the app can’t show its state.',
    '此风扇只接收手机指令而不回应，因此无法显示其状态。',
    'تستقبل هذه المروحة الأوامر من هاتفك لكنها لا تستطيع الرد، لذلك لا يمكن عرض حالتها.',
  ],
  TITLE_OFF: ['All off', '全关', 'إيقاف الكل'],
  FAN_SWITCH: ['Fan', '风扇', 'المروحة'],
  LIGHT_SWITCH: ['Light', '灯', 'الإضاءة'],
  FAN_ON: ['Fan on', '开风扇', 'تشغيل المروحة'],
  FAN_OFF: ['Fan off', '关风扇', 'إيقاف المروحة'],
  LIGHT_ON: ['Light on', '开灯', 'تشغيل الإضاءة'],
  LIGHT_OFF: ['Light off', '关灯', 'إيقاف الإضاءة'],
  LIGHT_ON_OFF: ['Light', '灯', 'الإضاءة'],
  FAN_SILENCE: ['Silent', '静音', 'صامت'],
  FAN_NEXT_MODE: ['Next mode', '切换模式', 'الوضع التالي'],
  FAN_MODEL_CHILD: ['Children', '儿童', 'الأطفال'],
  FAN_ANION: ['Ionizer', '负离子', 'مولّد الأيونات'],
  FAN_UP_DOWN: ['Up and down', '上下摆风', 'أعلى وأسفل'],
  FAN_LEFT_RIGHT: ['Side to side', '左右摆风', 'يمين ويسار'],
  FAN_TIMER_KEY: ['Timer', '定时', 'المؤقت'],
  // Ceiling fan
  LEVEL_FAN_LIGHT: ['Speed', '风速', 'السرعة'],
  FAN_MODE: ['Air flow', '风向', 'تدفق الهواء'],
  LIGHT_MODE: ['Light', '灯效', 'الإضاءة'],
  LEVEL_1: ['Speed 1', '1 档', 'السرعة 1'],
  LEVEL_2: ['Speed 2', '2 档', 'السرعة 2'],
  LEVEL_3: ['Speed 3', '3 档', 'السرعة 3'],
  LEVEL_4: ['Speed 4', '4 档', 'السرعة 4'],
  LEVEL_5: ['Speed 5', '5 档', 'السرعة 5'],
  LEVEL_6: ['Speed 6', '6 档', 'السرعة 6'],
  DOWNDRAFT_MODE: ['Down', '下吹', 'إلى أسفل'],
  UPDRAFT_MODE: ['Up', '上吹', 'إلى أعلى'],
  NATURAL_BREEZE: ['Breeze', '自然风', 'نسيم'],
  COOL_LIGHT: ['Cool', '冷光', 'بارد'], // a tone of white
  WARM_LIGHT: ['Warm', '暖光', 'دافئ'],
  NEUTRAL_LIGHT: ['Neutral', '中性光', 'محايد'],
  LITTLE_NIGHT_LIGHT: ['Night light', '小夜灯', 'ضوء ليلي'],
  FAN_AUXILIARY_LIGHT: ['Second light', '辅助灯', 'إضاءة ثانوية'],
  FAN_DEFLECTOR: ['Deflector', '导风板', 'موجّه الهواء'],
  FAN_COLOUR_TEMPERATURE: ['Warm to cool', '色温', 'من دافئ إلى بارد'],
} satisfies TextTable

export default texts

/**
 * Merges into the interface of the core module, so the path must lead to that same module.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
