import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  DOOR_OPENED: ['Open', '已打开', 'مفتوح'],
  DOOR_CLOSED: ['Closed', '已关闭', 'مغلق'],
  DOOR_FAULT: ['Stuck', '故障', 'عالق'],
  DOOR_FAULT_NOTE: [
    'Something keeps the door from moving. Clear its way and try again.',
    '门无法移动，请清除障碍后重试。',
    'شيء ما يمنع الباب من الحركة. أزل العائق وحاول مجددًا.',
  ],
  DOOR_BY_ITSELF: ['Automatic', '自动开关', 'تلقائي'],
  SCHEDULE_LIGHTING_OPTIONS: ['Opens by itself', '定时与光感', 'الفتح التلقائي'],
  DOOR_BY_TIME: ['By the clock', '按时间', 'حسب الوقت'],
  DOOR_BY_LIGHT: ['By daylight', '按光线', 'حسب ضوء النهار'],
  DOOR_OPENS_AT: ['Opens at', '打开', 'يُفتح عند'],
  DOOR_CLOSES_AT: ['Closes at', '关闭', 'يُغلق عند'],
  DOOR_OPENS_LIGHT: ['Opens from brightness', '光线达到此值时打开', 'يُفتح عند سطوع'],
  DOOR_CLOSES_LIGHT: ['Closes from brightness', '光线降到此值时关闭', 'يُغلق عند سطوع'],
  DOOR_HOURS_IN: [
    'Full hours, in the time of {{country}}, where the door is.',
    '整点时间，以门所在地 {{country}} 的时间为准。',
    'ساعات كاملة بتوقيت {{country}} حيث يوجد الباب.',
  ],
  DOOR_HOURS_NOTE: [
    'Full hours, in the door’s own time zone.',
    '整点时间，以门的时区为准。',
    'ساعات كاملة بحسب المنطقة الزمنية للباب.',
  ],
  DOOR_LIGHT_NOTE: ['From 1, dark, to 9, bright.', '1 为暗，9 为亮。', 'من 1 (مظلم) إلى 9 (ساطع).'],
  DOOR_LIGHT_NOW: ['Light now', '当前光线', 'الضوء الآن'],
  DOOR_LESS: ['less', '减少', 'أقل'],
  DOOR_MORE: ['more', '增加', 'أكثر'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
