/*
 * Holds the words of the usage charts, each key with its text in English, Chinese and Arabic, in
 * that order.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * `satisfies` checks the table but keeps its exact keys, which a type annotation would replace
 * with those of `TextTable`.
 */
const texts = {
  CONSUMPTION_STATISTICS: ['Usage', '用电统计', 'الاستهلاك'],
  CONSUMPTION_STATISTICS_DIALOG: ['The history couldn’t be loaded', '用电记录加载失败', 'تعذّر تحميل سجل الاستهلاك'],
  CONSUMPTION_STATISTICS_DIALOG_RETRY: ['Try again', '重试', 'إعادة المحاولة'],
  LOADED_FAILED_UTC_RESON: [
    'The device doesn’t know the time yet. Try again in a moment.',
    '设备尚未同步时间，请稍后重试。',
    'الجهاز لا يعرف الوقت بعد. حاول مرة أخرى بعد قليل.',
  ],
  ZFEM8_TIME: ['Time', '时间', 'الوقت'],
  ZFEM8_DATE: ['Date', '日期', 'التاريخ'],
  ZFEM8_USAGE: ['Used', '用电量', 'الاستهلاك'],
  SHOW_TYPE_DAY: ['Day', '日', 'يوم'],
  SHOW_TYPE_MONTH: ['Month', '月', 'شهر'],
  SHOW_TYPE_YEAR: ['Year', '年', 'سنة'],
  CHART_MONTH: ['Month', '选择月份', 'اختيار الشهر'],
  CHART_EARLIER: ['Earlier', '更早', 'أقدم'],
  CHART_LATER: ['Later', '更晚', 'أحدث'],
  CHART_EMPTY: ['Nothing has been recorded yet', '暂无记录', 'لا توجد سجلات بعد'],
} satisfies TextTable

export default texts

/**
 * Merges these keys into the shared `Texts` interface; this affects types only and registers
 * nothing at run time.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
