/*
 * Holds the texts of the charts in three languages and merges their keys into the shared `Texts`
 * interface, so that a key added here is known there too.
 */
import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  ZFEM8_USAGE: ['Usage', '用电量', 'الاستهلاك'],
  SHOW_TYPE_DAY: ['Day', '日', 'يوم'],
  SHOW_TYPE_MONTH: ['Month', '月', 'شهر'],
  SHOW_TYPE_YEAR: ['Year', '年', 'سنة'],
  CHART_MONTH: ['Choose a month', '选择月份', 'اختيار الشهر'],
  CHART_EARLIER: ['Earlier', '更早', 'أقدم'],
  CHART_LATER: ['Later', '更晚', 'أحدث'],
  NOTHING_RECORDED: ['Nothing recorded yet', '暂无记录', 'لا توجد سجلات بعد'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
