import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  BEL_DELAY_CHANNEL_SHOW_TEXT: ['In %s1: %s2', '%s1后：%s2', 'بعد %s1: %s2'],
  BEL_DELAY_ALL_CHANNEL_SHOW_TEXT: ['In %s1: all channels', '%s1后：所有通道', 'بعد %s1: كل القنوات'],
  DELAY_ON: ['on', '打开', 'تشغيل'],
  DELAY_OFF: ['off', '关闭', 'إيقاف'],
  DELAY_START: ['Start countdown', '开始倒计时', 'بدء العد التنازلي'],
  DELAY_AFTER: ['After', '延时', 'بعد'],
  DELAY_SETTING_RECORD: ['Countdown history', '倒计时记录', 'سجل العد التنازلي'],
  DELAY_RECORD_EMPTY: ['No countdowns yet', '还没有倒计时记录', 'لا يوجد عد تنازلي بعد'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
