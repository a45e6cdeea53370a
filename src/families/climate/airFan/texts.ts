/*
 * Holds the wording for the fans as one table: every key has three strings, in the order English,
 * Chinese, Arabic. `satisfies` checks the shape of the table without widening it, so the exact
 * keys stay known and can be merged into the shared `Texts` interface at the end. Some words that
 * the fan page shows, such as FAN_MODEL_SLEEP, are in the table that the climate appliances share.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Nothing in an entry names its language; the position alone decides, so a new entry must keep the
 * same order.
 */
const texts = {
  FAN_LIGHT_ANY: ['Any', '不限', 'أي حالة'], // a condition doesn’t ask how it stands
  // What a timer does, one or two of them in a list
  FAN_TIMER_LIGHT_ON: ['light on', '开灯', 'تشغيل الإضاءة'],
  FAN_TIMER_LIGHT_OFF: ['light off', '关灯', 'إطفاء الإضاءة'],
  FAN_TIMER_ON: ['fan on', '开风扇', 'تشغيل المروحة'],
  FAN_TIMER_OFF: ['fan off', '关风扇', 'إيقاف المروحة'],
  FAN_TIMER_LOW: ['fan on low', '风扇低档', 'المروحة على السرعة المنخفضة'],
  FAN_TIMER_MEDIUM: ['fan on medium', '风扇中档', 'المروحة على السرعة المتوسطة'],
  FAN_TIMER_HIGH: ['fan on high', '风扇高档', 'المروحة على السرعة العالية'],
  fan_light: ['Light', '灯', 'الإضاءة'], // a lamp
  Fan_switch: ['Fan', '风扇', 'المروحة'],
  Lamp_switch: ['Light', '灯', 'الإضاءة'],
  FAN_MODEL_NORMAL: ['Normal', '正常风', 'عادي'],
  FAN_MODEL_NATURE: ['Natural', '自然风', 'طبيعي'],
  FAN_LIGHT_POWER_ON: ['When power returns', '通电状态', 'عند عودة الكهرباء'],
  FAN_LIGHT_POWER_ON_NOTE: [
    'What the light and the fan do when power returns.',
    '恢复供电后灯和风扇的状态。',
    'ما تفعله الإضاءة والمروحة عند عودة التيار.',
  ],
  FAN_LIGHT_STAY: ['As before', '保持断电前状态', 'كما كان'],
  // Speeds and winds of their own
  FAN_RANGER_FOR_ONE: ['Speed 1', '1 档', 'السرعة 1'],
  FAN_RANGER_FOR_TWO: ['Speed 2', '2 档', 'السرعة 2'],
  FAN_RANGER_FOR_THREE: ['Speed 3', '3 档', 'السرعة 3'],
  NATURE_FOR_FAN: ['Natural breeze', '自然风', 'نسيم طبيعي'],
  FRESH_FOR_FAN: ['Gentle breeze', '舒适风', 'نسيم لطيف'],
  FAN_WIND: ['Breeze', '风感', 'النسيم'],
  FAN_NO_BREEZE: ['None', '无', 'لا شيء'],
  FAN_WIND_STEADY: ['Steady speed', '固定风速', 'سرعة ثابتة'],
  FAN_WHICH_SPEED: ['Speed', '风速', 'السرعة'],
  FAN_WHICH_BREEZE: ['Type of breeze', '风感类型', 'نوع النسيم'],
  FAN_STARTUP: ['Fan after a power cut', '风扇通电后状态', 'المروحة بعد انقطاع التيار'],
  LAMP_STARTUP: ['Light after a power cut', '灯通电后状态', 'الإضاءة بعد انقطاع التيار'],
  PLEASE_SET_FAN_OPERATION: [
    'Choose a speed or a breeze for the fan',
    '请设置风扇的风速或模式',
    'اختر سرعة أو نسيمًا للمروحة',
  ],
} satisfies TextTable

/**
 * Carries the strings at run time; the declaration below exists only for the type checker.
 */
export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
