/*
 * Supplies the wording for scenes in English, Chinese and Arabic, from what starts a scene to the
 * warnings shown before its devices change or go. Code asks `I18n.t` for a row by its key and
 * passes values for the `{{...}}` slots, as `describeTime` does with `days` and `time`. The same
 * table also feeds the type checker: its keys are merged into the shared `Texts` interface at the
 * end, so the wording and the known keys come from one place.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * Each row keeps the order English, Chinese, Arabic, and its slots have the same names in all
 * three; a renamed slot would no longer match what callers pass. Some keys are put together while
 * running, so a search for the full key finds no caller: in `getSunDescText`, sunset with an
 * offset of -30 gives `SCENE_BEFORE_SUNSET`. `HOUR_TYPE_DELAY_TIME_DESC` has `%` marks instead of
 * slots, and `describeDelay` replaces only the first match of each: 3725 seconds put 1, 2 and 5 in
 * place of `%h`, `%m` and `%s`.
 */
const texts = {
  // What starts a scene
  TIME_OF_DAY: ['Time of day', '时间', 'وقت من اليوم'],
  sunup_sunset_conditions: ['Sunrise or sunset', '日出或日落', 'الشروق أو الغروب'],
  SCENE_DAYS_AT: ['{{days}} at {{time}}', '{{days}} {{time}}', '{{days}} الساعة {{time}}'],
  SCENE_SUNRISE: ['Sunrise', '日出', 'شروق الشمس'],
  SCENE_SUNSET: ['Sunset', '日落', 'غروب الشمس'],
  SCENE_BEFORE_SUNRISE: ['{{span}} before sunrise', '日出前 {{span}}', 'قبل الشروق بـ {{span}}'],
  SCENE_AFTER_SUNRISE: ['{{span}} after sunrise', '日出后 {{span}}', 'بعد الشروق بـ {{span}}'],
  SCENE_BEFORE_SUNSET: ['{{span}} before sunset', '日落前 {{span}}', 'قبل الغروب بـ {{span}}'],
  SCENE_AFTER_SUNSET: ['{{span}} after sunset', '日落后 {{span}}', 'بعد الغروب بـ {{span}}'],
  SCENE_TIME_DAY: ['Sunrise to sunset', '日出到日落', 'من الشروق إلى الغروب'],
  SCENE_TIME_NIGHT: ['Sunset to sunrise', '日落到日出', 'من الغروب إلى الشروق'],
  SCENE_NEXT_DAY: ['{{time}} the next day', '次日 {{time}}', '{{time}} في اليوم التالي'],

  // What it does
  SCENE_TYPE_DELAY_TITLE: ['Wait', '延时', 'انتظار'],
  HOUR_TYPE_DELAY_TIME_DESC: ['%h h %m min %s s', '%h 小时 %m 分 %s 秒', '%h س %m د %s ث'],
  SCENE_ACTION_APP_NOTIFY_TITLE: ['Notification', '发送通知', 'إشعار'],
  SCENE_ACTION_NOTIFY_EXECUTED: ['The scene has run', '场景已执行', 'تم تشغيل المشهد'],
  SCENE_ACTION_IS_ALREADY_DELETED: ['Deleted scene', '场景已删除', 'مشهد محذوف'],
  SCENE_ACTION_TASK_OPERATE_DESC: ['Run', '执行', 'تشغيل'],
  SCENE_ACTION_TASK_ENABLE_DESC: ['Turn on', '启用', 'تفعيل'],
  SCENE_ACTION_TASK_DISABLE_DESC: ['Turn off', '停用', 'إيقاف'],
  SCENE_DEVICE_ELSEWHERE: ['A device', '设备', 'جهاز'],
  SCENE_DEVICE_LOST: ['A device you no longer have', '已移除的设备', 'جهاز لم يعد لديك'],
  SCENE_PART_UNKNOWN: ['Needs a newer version of Orvane', '需要新版 Orvane', 'يتطلب إصدارًا أحدث من Orvane'],

  // What happens, as a sentence with the device in it
  SCENE_DOES_ON: ['Turn on {{name}}', '打开{{name}}', 'تشغيل {{name}}'],
  SCENE_DOES_OFF: ['Turn off {{name}}', '关闭{{name}}', 'إيقاف {{name}}'],
  SCENE_DOES_FLIP: ['Toggle {{name}}', '切换{{name}}的开关状态', 'تبديل حالة {{name}}'],
  SCENE_SEES_ON: ['{{name}} turns on', '{{name}}打开', 'عند تشغيل {{name}}'],
  SCENE_SEES_OFF: ['{{name}} turns off', '{{name}}关闭', 'عند إيقاف {{name}}'],

  // When it may act
  SCENE_TIME_START: ['From', '开始时间', 'من'],
  SCENE_TIME_END: ['To', '结束时间', 'إلى'],
  SCENE_NO_DAY: ['No day', '未选择日期', 'لا يوم'],

  TASK_OPEATION_TIPS: [
    'The device will act as soon as the scene runs. Continue?',
    '场景执行时设备会立即动作，是否继续？',
    'سيعمل الجهاز فور تشغيل المشهد. هل تريد المتابعة؟',
  ],
  OK_1: ['Continue', '继续', 'متابعة'],

  // Made for what a device was before
  SCENES_MISFIT: [
    'Some scenes no longer fit their devices',
    '部分场景已不适用于其设备',
    'لم تعد بعض المشاهد تناسب أجهزتها',
  ],
  SCENES_MISFIT_ASK: [
    'Change scenes that no longer fit?',
    '是否修改不再适用的场景？',
    'هل تريد تغيير المشاهد التي لم تعد مناسبة؟',
  ],
  SCENES_MISFIT_DESC: [
    'The settings of their devices have changed. What these scenes can no longer control will be removed: {{scenes}}',
    '相关设备的设置已更改。以下场景中不再允许的操作将被移除：{{scenes}}',
    'تغيّرت إعدادات أجهزتها. سيُزال من هذه المشاهد ما لم يعد بإمكانها التحكم فيه: {{scenes}}',
  ],
  SCENES_LEFT: [
    'These scenes still use what was deleted. Take it out there: {{scenes}}',
    '以下场景仍在使用已删除的内容，请在其中移除：{{scenes}}',
    'لا تزال هذه المشاهد تستخدم ما تم حذفه. أزله منها: {{scenes}}',
  ],
  SCENE_MISFIT: [
    'The settings of {{name}} have changed, so this scene can’t run',
    '“{{name}}”的设置已更改，无法执行此场景',
    'تغيّرت إعدادات {{name}}، لذا لا يمكن تشغيل هذا المشهد',
  ],

  // What hangs on a thing that goes
  SCENES_DELETED_TOO: [
    'These scenes will also be deleted: {{scenes}}',
    '以下场景也将一并删除：{{scenes}}',
    'ستُحذف هذه المشاهد أيضًا: {{scenes}}',
  ],
  SCENES_OFF_TOO: [
    'These scenes need it as a condition and will be turned off: {{scenes}}',
    '以下场景以此设备为条件，将被停用：{{scenes}}',
    'تعتمد هذه المشاهد على هذا الجهاز كشرط، لذا سيتم إيقافها: {{scenes}}',
  ],
  SCENES_STILL_OFF: [
    'These scenes were turned off and couldn’t be turned on again: {{scenes}}',
    '以下场景已停用，且未能重新启用：{{scenes}}',
    'تم إيقاف هذه المشاهد وتعذّر تفعيلها مجددًا: {{scenes}}',
  ],
  SCENES_STOP_TOO: [
    'These scenes will stop working: {{scenes}}',
    '以下场景将失效：{{scenes}}',
    'ستتوقف هذه المشاهد عن العمل: {{scenes}}',
  ],

  // Before what they switch becomes something else
  SCENES_CHANGE_TITLE: ['Change its scenes too?', '同时修改相关场景？', 'هل تريد تغيير مشاهده أيضًا؟'],
  SCENES_CHANGE: ['Change them', '修改', 'تغييرها'],
  LOCK_SCENES: [
    'These scenes turn on some of these channels. From now on, they will also turn the others off: {{scenes}}',
    '以下场景会打开其中的通道，今后也会同时关闭其余通道：{{scenes}}',
    'هذه المشاهد تشغّل بعض هذه القنوات، ومن الآن ستوقف القنوات الأخرى أيضًا: {{scenes}}',
  ],
} satisfies TextTable

/**
 * This hands over the strings themselves. The declaration below exists only for the type checker
 * and adds no text at run time.
 */
export default texts

/**
 * The path has to lead to the same module as the import at the top, because only then does
 * TypeScript merge this interface with the one declared there.
 */
declare module '../../core/module' {
  // The body stays empty because the members come from `typeof texts`: a new row needs no second
  // entry here. This relies on `satisfies` above, which checks the rows but keeps their exact
  // keys; a `TextTable` annotation would put that general type in their place.
  interface Texts extends TextsOf<typeof texts> {}
}
