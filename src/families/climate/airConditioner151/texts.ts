/*
 * Holds the air conditioner's own texts and adds their keys to the shared text types.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each row keeps the order English, Chinese, Arabic. `{{time}}` must stay in every translation of
 * the countdown texts, since the page passes the written length under that name. The fan speed
 * notice also serves the page of the other air conditioner.
 */
const texts = {
  INDOORS: ['Indoors', '室内', 'في الداخل'],
  OUTDOORS: ['Outdoors', '室外', 'في الخارج'],
  WIND_SPEED_CAN_NOT_CONTROL: [
    'In this mode, the air conditioner sets the fan speed automatically',
    '当前模式下风速由空调自动控制',
    'في هذا الوضع يختار المكيف سرعة المروحة بنفسه',
  ],
  SWING_UP_DOWN: ['Up and down', '上下摆风', 'أعلى وأسفل'],
  SWING_SIDES: ['Side to side', '左右摆风', 'يمين ويسار'],
  CANCEL_SCHEDULE: ['No countdown', '取消倒计时', 'دون عدّ تنازلي'],
  COUNTDOWN_END: ['End the countdown', '结束倒计时', 'إنهاء العدّ التنازلي'],
  SCHEDULE_OFF: ['Turn off later', '定时关机', 'إيقاف لاحقًا'],
  SCHEDULE_ON: ['Turn on later', '定时开机', 'تشغيل لاحقًا'],
  COUNTDOWN_TO_OFF: [
    'A countdown of {{time}} is running. Then it turns off.',
    '{{time}}关机倒计时进行中',
    'يجري عدّ تنازلي مدته {{time}}، ثم يتوقف الجهاز.',
  ],
  COUNTDOWN_TO_ON: [
    'A countdown of {{time}} is running. Then it turns on.',
    '{{time}}开机倒计时进行中',
    'يجري عدّ تنازلي مدته {{time}}، ثم يعمل الجهاز.',
  ],
} satisfies TextTable

export default texts

/**
 * Merges the keys into the shared interface for the type checker; it adds nothing at run time.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
