import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  CLOSE_LABEL: ['Close', '关闭', 'إغلاق'],
  FULLY_BATTERY_POWER: ['Battery good', '电量充足', 'البطارية جيدة'],
  MEDIUM_BATTERY_POWER: ['Battery medium', '电量适中', 'البطارية متوسطة'],
  LOW_BATTERY_POWER: ['Battery low', '电量不足', 'البطارية منخفضة'],
  BATTERY_UNAVAILABLE: ['Battery level unknown', '电量未知', 'مستوى البطارية غير معروف'],
  CONTENT_MISSING: ['Nothing to show here yet', '暂无内容', 'لا يوجد ما يُعرض هنا بعد'],
  LOAD_FAILED: ['This couldn’t be loaded', '加载失败', 'تعذّر التحميل'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
