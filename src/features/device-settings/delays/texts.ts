/*
 * Holds the texts for countdowns in English, Chinese and Arabic, in this order, and adds their
 * keys to the app's `Texts`.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  DELAY_ON: ['On in {{time}}', '{{time}}后打开', 'تشغيل بعد {{time}}'],
  DELAY_OFF: ['Off in {{time}}', '{{time}}后关闭', 'إيقاف بعد {{time}}'],
  DELAY_START: ['Start countdown', '开始倒计时', 'بدء العد التنازلي'],
  DELAY_AFTER: ['After', '延时', 'بعد'],
  DELAY_SETTING_RECORD: ['Countdown history', '倒计时记录', 'سجل العد التنازلي'],
  DELAY_RECORD_EMPTY: ['No countdowns yet', '还没有倒计时记录', 'لا يوجد عد تنازلي بعد'],
  DELAY_UNLISTED: [
    '{{countdown}}. It may be missing from the countdown history.',
    '{{countdown}}。倒计时记录中可能没有此项。',
    '{{countdown}}. قد لا يظهر في سجل العد التنازلي.',
  ],
  DELAY_CHANNEL_ON: ['{{name}}: on in {{time}}', '{{name}}：{{time}}后打开', '\u200f{{name}}: تشغيل بعد {{time}}'],
  DELAY_CHANNEL_OFF: ['{{name}}: off in {{time}}', '{{name}}：{{time}}后关闭', '\u200f{{name}}: إيقاف بعد {{time}}'],
  DELAY_ALL_CHANNELS: ['All channels', '所有通道', 'كل القنوات'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
