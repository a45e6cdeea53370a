/*
 * Holds the door controller's texts, each as English, Chinese and Arabic in this order. The table
 * is both the exported value and the source of the types declared at the end, so a key added here
 * is typed without a second list. A name in double braces is filled in by the caller and must stay
 * the same in each language.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * `DOOR_LESS` and `DOOR_MORE` are lower case because they follow a field's label, as in “Opens at,
 * less”. The plan's test finds its switch by the English “By time”.
 */
const texts = {
  DOOR_OPENED: ['Open', '已打开', 'مفتوح'],
  DOOR_CLOSED: ['Closed', '已关闭', 'مغلق'],
  DOOR_FAULT: ['Stuck', '故障', 'عالق'],
  DOOR_FAULT_NOTE: [
    'Something is blocking the door. Clear its path and try again.',
    '门无法移动，请清除障碍后重试。',
    'شيء ما يمنع الباب من الحركة. أزل العائق وحاول مجددًا.',
  ],
  DOOR_BY_ITSELF: ['Automatic', '自动开关', 'تلقائي'],
  SCHEDULE_LIGHTING_OPTIONS: ['Opens automatically', '定时与光感', 'الفتح التلقائي'],
  DOOR_BY_TIME: ['By time', '按时间', 'حسب الوقت'],
  DOOR_BY_LIGHT: ['By daylight', '按光线', 'حسب ضوء النهار'],
  DOOR_OPENS_AT: ['Opens at', '打开', 'يُفتح عند'],
  DOOR_CLOSES_AT: ['Closes at', '关闭', 'يُغلق عند'],
  DOOR_OPENS_LIGHT: ['Opens when brighter than', '光线达到此值时打开', 'يُفتح عندما يزيد السطوع على'],
  DOOR_CLOSES_LIGHT: ['Closes when darker than', '光线降到此值时关闭', 'يُغلق عندما يقل السطوع عن'],
  DOOR_HOURS_IN: [
    'On the hour, in the local time of the door ({{country}}).',
    '整点时间，以门所在地（{{country}}）的时间为准。',
    'على رأس الساعة، بالتوقيت المحلي للباب ({{country}}).',
  ],
  DOOR_HOURS_NOTE: [
    'On the hour, in the door’s time zone.',
    '整点时间，以门的时区为准。',
    'على رأس الساعة، بحسب المنطقة الزمنية للباب.',
  ],
  DOOR_LIGHT_NOTE: ['1 is dark, 9 is bright.', '1 为暗，9 为亮。', 'من 1 (مظلم) إلى 9 (ساطع).'],
  DOOR_SAME_HOUR: [
    'The door can’t open and close at the same time. Choose two different times.',
    '门无法同时打开和关闭，请选择不同的时间。',
    'لا يمكن أن يُفتح الباب ويُغلق في الوقت نفسه. اختر وقتين مختلفين.',
  ],
  DOOR_LIGHT_CROSSED: [
    'The brightness for opening must be higher than the one for closing.',
    '打开时的亮度必须高于关闭时的亮度。',
    'يجب أن يكون السطوع عند الفتح أعلى منه عند الإغلاق.',
  ],
  DOOR_LIGHT_NOW: ['Brightness now', '当前光线', 'السطوع الآن'],
  DOOR_LESS: ['less', '减少', 'أقل'],
  DOOR_MORE: ['more', '增加', 'أكثر'],
} satisfies TextTable

export default texts

/**
 * Merges these keys into the app's shared `Texts` interface. It changes types only; the texts
 * themselves come from the default export.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
