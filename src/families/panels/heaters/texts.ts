/*
 * Holds the wording for heaters that still have to go off and for thermostat changes that aren't
 * finished. Each key has its texts in the order English, Chinese, Arabic. `switchOff` and
 * `leaveThermostats` look some of them up by key and fill in the names.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Placeholders such as `{{name}}` and `{{panels}}` must be spelled alike in all three languages,
 * since callers pass the values under these names. `satisfies` checks the table but keeps its
 * exact keys for `typeof texts` below.
 */
const texts = {
  HEATING_DUE: ['Not done yet', '尚未完成', 'لم يكتمل بعد'],
  HEATER_UNREACHED: [
    '{{name}} couldn’t be reached and may still be on. It will be turned off if it responds soon. Later, you’ll be asked.',
    '无法连接{{name}}，它可能仍在运行；若很快恢复连接，会将其关闭，否则稍后会询问你。',
    'تعذّر الوصول إلى {{name}} وربما لا يزال يعمل. سيُطفأ إذا استجاب قريبًا، وإلا فستُسأل لاحقًا.',
  ],
  HEATER_STILL_ON: ['Turn off “{{name}}”?', '关闭“{{name}}”？', 'هل تريد إطفاء «{{name}}»؟'],
  HEATER_STILL_ON_DESC: [
    'A thermostat turned it on and doesn’t control it anymore. Someone may have used it since.',
    '温控器曾将其打开，现已不再控制它。此后可能有人使用过。',
    'شغّله منظم حرارة ولم يعد يتحكم فيه. ربما استخدمه أحد منذ ذلك الحين.',
  ],
  HEATER_LEAVE_ON: ['Leave on', '保持开启', 'إبقاؤه يعمل'],
  HEATER_TURN_OFF: ['Turn off', '关闭', 'إطفاء'],
  THERMOSTAT_DUE: [
    'The last change isn’t complete yet. Until then, it may heat or cool as before.',
    '上次更改尚未完成，在此之前可能仍按原设置加热或制冷。',
    'لم يكتمل التغيير الأخير بعد. وحتى ذلك الحين قد تستمر التدفئة أو التبريد كالسابق.',
  ],
  THERMOSTAT_FINISH: ['Finish changing “{{name}}”?', '要完成对“{{name}}”的更改吗？', 'هل تريد إكمال تغيير «{{name}}»؟'],
  THERMOSTAT_FINISH_NOW: ['Finish', '完成', 'إكمال'],
  THERMOSTAT_DELETION_DUE: [
    'A deleted thermostat hasn’t been removed everywhere yet and may still heat or cool',
    '已删除的温控器尚未完全移除，可能仍在加热或制冷',
    'لم تكتمل إزالة منظم حرارة محذوف بعد، وقد يستمر في التدفئة أو التبريد',
  ],
  THERMOSTAT_HOLDS: ['Used by a thermostat: {{name}}', '温控器使用中：{{name}}', 'يستخدمه منظم حرارة: {{name}}'],
  THERMOSTAT_HOLDS_DESC: [
    'Choose another device for the thermostat first: {{panels}}',
    '请先为温控器选择其他设备：{{panels}}',
    'اختر أولًا جهازًا آخر لمنظم الحرارة: {{panels}}',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  // Declaration merging adds the keys to the shared `Texts`. They are derived from the table, so a
  // new text needs no second entry here.
  interface Texts extends TextsOf<typeof texts> {}
}
