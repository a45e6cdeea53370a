/*
 * Holds short texts for labels, notices and the names of pictures, each in English, Chinese and
 * Arabic. The table itself is the default export, for use at run time. Its type is merged into the
 * `Texts` interface of the core module, so the entries are written in one place only.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * The position in a row decides the language, so the order must be the same in each. `satisfies`
 * checks the rows but keeps the exact keys, which a type annotation would widen to those of
 * `TextTable`.
 */
const texts = {
  CLOSE_LABEL: ['Close', '关闭', 'إغلاق'],
  FULLY_BATTERY_POWER: ['Battery good', '电量充足', 'البطارية جيدة'],
  MEDIUM_BATTERY_POWER: ['Battery medium', '电量适中', 'البطارية متوسطة'],
  LOW_BATTERY_POWER: ['Battery low', '电量不足', 'البطارية منخفضة'],
  BATTERY_UNAVAILABLE: ['Battery level unknown', '电量未知', 'مستوى البطارية غير معروف'],
  CONTENT_MISSING: ['Nothing to show here yet', '暂无内容', 'لا يوجد ما يُعرض هنا بعد'],
  MESSAGE_NEW_MARK: ['new', '新消息', 'جديد'],
  LOAD_FAILED: ['This couldn’t be loaded', '加载失败', 'تعذّر التحميل'],

  // Pictures that can be chosen, for screen readers
  DRAWN_ARROW_LEFT: ['Left arrow', '向左箭头', 'سهم إلى اليسار'],
  DRAWN_ARROW_RIGHT: ['Right arrow', '向右箭头', 'سهم إلى اليمين'],
  DRAWN_BED: ['Bed', '床', 'سرير'],
  DRAWN_BOOK: ['Book', '书', 'كتاب'],
  DRAWN_CUP: ['Cup', '杯子', 'فنجان'],
  DRAWN_POT: ['Pot', '锅', 'قدر'],
  DRAWN_DOOR: ['Open door', '打开的门', 'باب مفتوح'],
  DRAWN_FILM: ['Film', '胶片', 'فيلم'],
  DRAWN_HOUSE: ['House', '房子', 'منزل'],
  DRAWN_LAMP: ['Lamp', '灯', 'مصباح'],
  DRAWN_LEAF: ['Leaf', '树叶', 'ورقة شجر'],
  DRAWN_WAY_OUT: ['Exit', '出口', 'مخرج'],
  DRAWN_MOON: ['Moon', '月亮', 'قمر'],
  DRAWN_NOTES: ['Music', '音符', 'نوتة موسيقية'],
  DRAWN_PARTY: ['Party popper', '彩花炮', 'مفرقعة احتفال'],
  DRAWN_SHIELD: ['Shield', '盾牌', 'درع'],
  DRAWN_SNOWFLAKE: ['Snowflake', '雪花', 'ندفة ثلج'],
  DRAWN_SOFA: ['Sofa', '沙发', 'أريكة'],
  DRAWN_SUN: ['Sun', '太阳', 'شمس'],
  DRAWN_SUNRISE: ['Sunrise', '日出', 'شروق الشمس'],
  DRAWN_TV: ['Television', '电视', 'تلفاز'],
  DRAWN_OTHER: ['Picture', '图标', 'صورة'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  // Merges with the interface declared in the core module instead of replacing it.
  interface Texts extends TextsOf<typeof texts> {}
}
