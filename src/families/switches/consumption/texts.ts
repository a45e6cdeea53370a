/*
 * Holds the texts of the consumption pages in three languages and adds their keys to the app's
 * text types. Code such as `getLiveFigures` and `useHistory` passes a key to `I18n.t`. The type
 * declaration at the end is derived from the table itself, so keys are written down only once.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each row lists English, Chinese and Arabic in that order, so a swapped entry would still compile
 * but show the wrong language. Names in double braces must match what the caller passes: for 125
 * minutes `getDayWorkTime` hands `RUN_TIME` hours 2 and minutes 5. `satisfies` checks the rows yet
 * keeps the exact keys in the type, which an annotation with `TextTable` would replace.
 */
const texts = {
  CONSUMPTION_STATISTICS: ['Total energy', '总用电量', 'إجمالي الطاقة'],
  CONSUMPTION_STATISTICS_DIALOG: ['Couldn’t load the history', '用电记录加载失败', 'تعذّر تحميل سجل الاستهلاك'],
  CONSUMPTION_STATISTICS_DIALOG_RETRY: ['Try again', '重试', 'إعادة المحاولة'],
  LOADED_FAILED_UTC_RESON: [
    'The device doesn’t know the time yet. Try again in a moment.',
    '设备尚未同步时间，请稍后重试。',
    'الجهاز لا يعرف الوقت بعد. حاول مرة أخرى بعد قليل.',
  ],
  POWER_STATISTICS: ['Energy', '用电统计', 'الطاقة'],
  POWER_CURRENT_STATISTICS: ['Measure', '时段统计', 'قياس'],
  history: ['History', '历史', 'السجل'],
  START_STATISTICS: ['Start measuring', '开始统计', 'بدء القياس'],
  POWER_REFRESH: ['Refresh', '刷新', 'تحديث'],
  POWER_STATISTICS_TIME: ['Measured period', '统计时段', 'فترة القياس'],
  COUNT_HINT: [
    'Find out how much energy one wash or one evening uses. Start now and stop when it’s over.',
    '想知道洗一次衣服或一个晚上用多少电？现在开始，结束时停止。',
    'اعرف كم تستهلك غسلة واحدة أو أمسية واحدة. ابدأ الآن وأوقف القياس عند الانتهاء.',
  ],
  COUNT_BEGIN: ['Start', '开始', 'البداية'],
  COUNT_END: ['End', '结束', 'النهاية'],
  POWER_PRICE: ['Electricity price', '电价', 'سعر الكهرباء'],

  POWER: ['Power', '功率', 'القدرة'], // electric, in watts; not the on/off switch
  REAL_POWER: ['Active power', '有功功率', 'القدرة الفعالة'],
  REACT_POWER: ['Reactive power', '无功功率', 'القدرة غير الفعالة'],
  APPARENT_POWER: ['Apparent power', '视在功率', 'القدرة الظاهرية'],
  INSTANTANEOUS_POWER: ['Power now', '实时功率', 'القدرة الآن'], // electric, in watts
  REALTIME_ACTIVE_POWER: [
    'Active power: what the connected devices are actually using right now.',
    '有功功率：所接设备此刻实际消耗的功率。',
    'القدرة الفعالة: ما تستهلكه الأجهزة المتصلة فعليًا في هذه اللحظة.',
  ],
  CURRENT: ['Current', '电流', 'التيار'], // electric, in amperes
  VOLTAGE: ['Voltage', '电压', 'الجهد'],
  ZFEM8_CURRENT: ['Current', '电流', 'التيار'], // electric, in amperes
  ZFEM8_VOLTAGE: ['Voltage', '电压', 'الجهد'],
  LIVE_READINGS: ['Both channels', '两路合计', 'القناتان معًا'],

  YESTERDAYS_BATTERY: ['Yesterday', '昨日', 'أمس'],
  TODAYS_BATTERY: ['Today', '今日', 'اليوم'],
  ELECTRICITY_THIS_MONTH: ['This month', '本月', 'هذا الشهر'],
  G67_TODAYS_BATTERY: ['Used today', '今日用电', 'استهلاك اليوم'],
  TODAY_RUN_TIME: ['Running time today', '今日运行', 'مدة التشغيل اليوم'],
  RUN_TIME: ['{{hours}} h {{minutes}} min', '{{hours}} 小时 {{minutes}} 分', '{{hours}} س {{minutes}} د'],
  TODAYS_PAYABLE: ['Cost today', '今日电费', 'تكلفة اليوم'],
  POWER_DETECTION_CONSUMED: ['Energy used', '用电量', 'الاستهلاك'],
  POWER_DETECTION_PAYABLE: ['Cost', '电费', 'التكلفة'],
  POWER_EVERY_USE: ['Day by day', '每日用电', 'يومًا بيوم'],
  METER_ALL_OUTLETS: ['All channels', '所有通道合计', 'كل القنوات معًا'],
  EXPORT_HISTORY: ['Export', '导出', 'تصدير'],
} satisfies TextTable

export default texts

/**
 * This merges into the existing `Texts` interface and leaves nothing at run time. The path must
 * lead to the same module as the import above.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
