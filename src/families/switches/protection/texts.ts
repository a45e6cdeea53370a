/*
 * Holds the words for the limit pages and for the energy counter and its price, in English,
 * Chinese and Arabic. Some texts have places to fill: {{range}} and {{name}} are named params,
 * while %num is replaced by limitPage itself. The declaration at the end adds the keys to the
 * shared Texts type.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry must keep the same order of languages, and each translation the same markers: without
 * %num in POWER_MAX_DESC the highest value would silently drop out of the sentence. The satisfies
 * clause checks the shape but keeps the exact keys, which typeof texts needs below. The tests in
 * protection.test.tsx look for the English words “Highest power”, “hasn’t reported yet” and “cuts
 * the power”, so changing those means changing the tests.
 */
const texts = {
  PROTECTION_SETTINGS: ['Overload protection', '过载保护', 'الحماية من الحمل الزائد'],
  POWER_SOCLET_ALARM_TITLE: ['Overload protection', '过载保护', 'الحماية من الحمل الزائد'],
  SATISFY_ANY_CONDITION_CLOSE: [
    'Power is cut as soon as a reading is outside these limits.',
    '超出任一限值时，将立即断电。',
    'تُقطع الطاقة فور تجاوز أي من هذه الحدود.',
  ],
  PROTECTION_SETTINGS_VOLTAGE: ['Voltage', '电压', 'الجهد'],
  PROTECTION_SETTINGS_CURRENT: ['Current', '电流', 'التيار'], // electric, in amperes
  PROTECTION_SETTINGS_MAX_POWER: ['Highest power', '功率上限', 'أعلى قدرة'],
  PROTECTION_SETTINGS_MIN_POWER: ['Lowest power', '功率下限', 'أدنى قدرة'],
  PROTECTION_SETTINGS_MAX_VOLTAGE: ['Highest voltage', '电压上限', 'أعلى جهد'],
  PROTECTION_SETTINGS_MIN_VOLTAGE: ['Lowest voltage', '电压下限', 'أدنى جهد'],
  PROTECTION_SETTINGS_MAX_CURRENT: ['Highest current', '电流上限', 'أعلى تيار'],
  PROTECTION_SETTINGS_MIN_CURRENT: ['Lowest current', '电流下限', 'أدنى تيار'],
  POWER_MAX_DESC: ['The device can handle up to %num W.', '设备最大支持 %num W。', 'يتحمّل الجهاز %num واط على الأكثر.'],
  CURRENT_MAX_DESC: [
    'The device can handle up to %num A.',
    '设备最大支持 %num A。',
    'يتحمّل الجهاز %num أمبير على الأكثر.',
  ],
  PROTECTION_SETTING_TIPS: [
    'Motors and compressors use several times their usual current when they start. Leave some room above that.',
    '电机和压缩机启动时的电流是平时的数倍，请预留余量。',
    'تسحب المحركات والضواغط عند بدء تشغيلها أضعاف تيارها المعتاد، فاترك هامشًا فوقه.',
  ],
  PROTECTION_SETTINGS_OPEN_TIP: [
    'The device hasn’t reported yet which limits it supports. Turn it on and come back in a moment.',
    '设备尚未上报可设置的限值范围。请打开设备，稍后再试。',
    'لم يُبلغ الجهاز بعد بالحدود التي يقبلها. شغّله ثم عُد بعد لحظة.',
  ],
  PROTECTION_SETTINGS_DIALOG_TITLE: ['Before you change the limits', '修改限值前请注意', 'قبل تغيير الحدود'],
  PROTECTION_SETTINGS_DIALOG_DESC: [
    'The device cuts the power when a reading is outside the limits, and stays off until someone turns it on again.',
    '超出限值时设备会断电，并保持关闭，直到有人重新打开。',
    'يقطع الجهاز الطاقة عند تجاوز أحد الحدود ويبقى متوقفًا إلى أن يشغّله أحد مجددًا.',
  ],
  LIMIT_ABOVE: ['Off above', '高于此值断电', 'إيقاف عند أكثر من'],
  LIMIT_BELOW: ['Off below', '低于此值断电', 'إيقاف عند أقل من'],
  LIMITS_CROSSED: [
    'The lowest value must be below the highest',
    '下限必须低于上限',
    'يجب أن تكون القيمة الدنيا أقل من العليا',
  ],
  LIMIT_OUTSIDE: ['Enter a number in the range {{range}}', '请输入 {{range}} 范围内的数值', 'أدخل رقمًا ضمن {{range}}'],
  LIMIT_RANGE: ['Range: {{range}}', '可设置范围：{{range}}', 'المسموح: {{range}}'],
  LIMIT_DELAY: ['Delay before turning off', '断电延时', 'المهلة قبل القطع'],
  LIMIT_DELAY_NOTE: [
    'Short peaks don’t count. Power is only cut if the reading is still outside the limits after this time.',
    '短暂的峰值不计：超出限值持续这么久后才会断电。',
    'الذروة القصيرة لا تُحتسب: تُقطع الطاقة إذا استمر تجاوز الحد بعد هذه المهلة.',
  ],
  RESET_POWER_USAGE: ['Reset the energy counter', '重置用电量', 'تصفير عدّاد الطاقة'],
  RESET_POWER_USAGE_TIP: [
    'Reset the energy counter of “{{name}}”?',
    '将“{{name}}”的用电量清零？',
    'تصفير عدّاد الطاقة في «{{name}}»؟',
  ],
  RESET_POWER_USAGE_NOTE: [
    'What it has counted so far will be lost for everyone in this home.',
    '已统计的用电量将丢失，对家中所有成员生效。',
    'يُفقد كل ما احتسبه حتى الآن، لكل من في هذا المنزل.',
  ],
  RATE_NOTE: [
    'What you pay for one kWh. The energy pages will then also show what a device costs.',
    '每度电的价格。用电页面将据此显示电费。',
    'تكلفة الكيلوواط ساعة الواحد. تعرض صفحات الطاقة بعدها تكلفة الجهاز أيضًا.',
  ],
  RATE_PER_KWH: ['per kWh', '每度', 'لكل ك.و.س'], // follows a price
  RATE_WRONG: ['Enter a price above 0', '请输入大于 0 的价格', 'أدخل سعرًا أكبر من 0'],
} satisfies TextTable

export default texts

/**
 * Merges with the interface of that module. This exists for the compiler only, so the texts
 * themselves reach the app through the default export.
 */
declare module '../../../core/module' {
  // The body is empty because the members come from typeof texts: a key added to the table is
  // declared here without a second edit, and a removed one disappears from the type.
  interface Texts extends TextsOf<typeof texts> {}
}
