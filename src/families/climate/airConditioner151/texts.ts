import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  INDOORS: ['Indoors', '室内', 'في الداخل'],
  OUTDOORS: ['Outdoors', '室外', 'في الخارج'],
  WIND_SPEED_CAN_NOT_CONTROL: [
    'In this mode the air conditioner chooses the fan speed itself',
    '当前模式下风速由空调自动控制',
    'في هذا الوضع يختار المكيف سرعة المروحة بنفسه',
  ],
  SWING_UP_DOWN: ['Up and down', '上下摆风', 'أعلى وأسفل'],
  SWING_SIDES: ['Side to side', '左右摆风', 'يمين ويسار'],
  CANCEL_SCHEDULE: ['No countdown', '取消倒计时', 'دون عدّ تنازلي'],
  SCHEDULE_OFF: ['Turn off in', '定时关机', 'إيقاف بعد'],
  SCHEDULE_ON: ['Turn on in', '定时开机', 'تشغيل بعد'],
  COUNTDOWN_TO_OFF: ['Turns off after {{time}}', '{{time}}后关机', 'يتوقف بعد {{time}}'],
  COUNTDOWN_TO_ON: ['Turns on after {{time}}', '{{time}}后开机', 'يعمل بعد {{time}}'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
