/*
 * Holds the texts for thermostats and radiator valves: modes, states, timers, weekly programs and
 * the history of a valve. Each key has its English, Chinese and Arabic wording, in this order, and
 * the position alone tells the language. The table is exported as plain data, and the declaration
 * at the end adds its keys to the shared `Texts` interface, next to those of other tables such as
 * the diffuser's.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Keys are case-sensitive: `heating` and `HEATING` are two entries. Several keys carry the same
 * words, such as `INSULATION`, `INSULATION_NEW` and `THERMOSTAT_AUTO`, so a new wording has to be
 * made in each of them. Equal English doesn't mean that keys can be swapped: “Off” is one word in
 * Arabic under `MODE_OFF` and another under `SWEEPING_ROBOT_MODE_POWER_OFF`. Placeholders such as
 * `{{mode}}`, `{{from}}` and `%string` must stay letter for letter in all three languages, though
 * their place in the sentence may differ.
 */
const texts = {
  // Thermostats
  humidity_on_off: ['On/off', '开关', 'تشغيل/إيقاف'],
  SWITCH_ON_POWER: ['On/off', '开关', 'تشغيل/إيقاف'],
  antifreeze_mode: ['Frost protection', '防冻', 'الحماية من التجمد'],
  MANUAL_MODEL: ['Manual', '手动', 'يدوي'],
  program_mode: ['By schedule', '按计划', 'حسب الجدول'],
  THERMOSTAT_ECONOMICAL: ['Eco', '节能', 'اقتصادي'],
  THERMOSTAT_CHANGE_MODE: ['Mode', '模式', 'الوضع'],
  THERMOSTAT_DEVIATION: ['Tolerance', '温度回差', 'التفاوت المسموح'],
  THERMOSTAT_AUTO: ['Idle', '保温中', 'مستقر'],
  // What a timer does
  THERMOSTAT_ON_MANUAL: ['On, manual', '开启，手动', 'تشغيل، يدوي'],
  THERMOSTAT_ON_SAVING: ['On, eco', '开启，节能', 'تشغيل، اقتصادي'],
  THERMOSTAT_ON_SCHEDULE: ['On, by schedule', '开启，按计划', 'تشغيل، حسب الجدول'],
  THERMOSTAT_OFF_MANUAL: ['Off, manual', '关闭，手动', 'إيقاف، يدوي'],
  THERMOSTAT_OFF_SAVING: ['Off, eco', '关闭，节能', 'إيقاف، اقتصادي'],
  THERMOSTAT_OFF_SCHEDULE: ['Off, by schedule', '关闭，按计划', 'إيقاف، حسب الجدول'],
  THERMOSTAT_LOCK_ON: ['Child lock on', '开启童锁', 'تشغيل قفل الأطفال'],
  THERMOSTAT_LOCK_OFF: ['Child lock off', '关闭童锁', 'إيقاف قفل الأطفال'],
  THERMOSTAT_LOCK_ALONE: [
    'Child lock needs a separate timer.',
    '童锁需单独设置定时。',
    'يُضبط قفل الأطفال بمؤقت خاص به.',
  ],
  CURRENT_TEMP: ['Room', '室温', 'حرارة الغرفة'], // the temperature in the room
  CURRENT_STATUS: ['Status', '状态', 'الحالة'],
  heating: ['Heating', '加热中', 'يسخّن'],
  NOISE_normal: ['Warm enough', '正常', 'دافئ بما يكفي'],
  WINDOW_OPENED: ['Window open', '窗户已打开', 'النافذة مفتوحة'],
  DEVICE_MALFUNCTION: ['Needs attention', '设备故障', 'يحتاج إلى فحص'],
  SWEEPING_ROBOT_MODE_POWER_OFF: ['Off', '关闭', 'متوقف'],
  wave_range: ['Tolerance', '温度回差', 'التفاوت المسموح'],

  THERMOSTAT_TIMERS: ['Timers', '定时', 'المؤقتات'], // turn it on and off, beside its weekly schedule

  // Programs of the week
  REPEAT_EXECUTE: ['Weekly schedule', '每周计划', 'الجدول الأسبوعي'],
  SMART_SCHEDULE: ['Weekly schedule', '每周计划', 'الجدول الأسبوعي'],
  PROGRAM_TODAY: ['Today’s schedule', '今日计划', 'جدول اليوم'],
  PROGRAM_EMPTY: ['Nothing scheduled', '暂无计划', 'لا شيء مجدول'],
  PROGRAM_NOTE: [
    'Each temperature stays until the next time.',
    '每个温度会保持到下一个时间点。',
    'تبقى كل درجة حرارة حتى الوقت التالي.',
  ],
  PROGRAM_UNUSED: [
    'To use this schedule, choose the mode “{{mode}}”.',
    '要使用此计划，请选择“{{mode}}”模式。',
    'لاستخدام هذا الجدول، اختر الوضع «{{mode}}».',
  ],
  PROGRAM_UNKNOWN: [
    'The thermostat hasn’t sent the schedule for this day yet',
    '设备尚未上报当天的计划',
    'لم يرسل منظم الحرارة جدول هذا اليوم بعد',
  ],

  // Radiator valves
  INSULATION: ['Idle', '保温中', 'مستقر'],
  INSULATION_NEW: ['Idle', '保温中', 'مستقر'],
  HEATING: ['Heating', '加热中', 'يسخّن'],
  HEATING2: ['Heating', '加热中', 'يسخّن'],
  manual: ['Manual', '手动', 'يدوي'],
  MODE_OFF: ['Off', '关闭', 'إيقاف'],
  OPEN_WINDOW_DETECTION: ['Open-window detection', '开窗检测', 'اكتشاف النافذة المفتوحة'],
  ANTI_FROST_TEMP: ['Frost protection', '防冻温度', 'الحماية من التجمد'],
  TEMP_CALI: ['Calibrate', '温度校准', 'معايرة الحرارة'],
  TEMP_CALI_TIP: [
    'Added to the valve’s reading, in case it’s warmer or colder than the room.',
    '当阀门测得的温度与室温有偏差时，以此值修正。',
    'تُضاف إلى قياس الصمام إذا اختلف عن حرارة الغرفة.',
  ],
  VALVE_MODE: ['Mode', '模式', 'الوضع'],
  VALVE_TARGET_RANGE: [
    'Choose from {{from}} to {{to}}',
    '请输入 {{from}} 至 {{to}} 之间的温度',
    'أدخل درجة حرارة من {{from}} إلى {{to}}',
  ],
  VALVE_MODE_OFF_NOTE: ['Frost protection only', '仅防冻', 'يمنع التجمد فقط'],
  SCREEN_SCHEDULE: ['Weekly schedule', '每周计划', 'الجدول الأسبوعي'],
  SCHEDULE_COPY_EXPL: [
    'Hold a day to copy it to others',
    '长按某一天可复制到其他日期',
    'اضغط مطولًا على يوم لنسخه إلى أيام أخرى',
  ],
  SCHEDULE_COPY_TIP: ['Copy %string to', '将%string复制到', 'نسخ %string إلى'],
  SCHEDULE_ICON: ['Icon', '图标', 'الأيقونة'],
  SCHEDULE_FULL: ['You can set up to 8 times for each day', '每天最多 8 个时间点', 'يتسع اليوم لثمانية أوقات كحد أقصى'],
  SCHEDULE_SAME_TIME: ['There’s already an entry at this time', '该时间点已存在', 'يوجد موعد في هذا الوقت بالفعل'],
  SCHEDULE_DAY_UNKNOWN: ['This day can’t be read', '无法读取当天的计划', 'تعذّرت قراءة هذا اليوم'],
  SCHEDULE_DAY_UNKNOWN_DESC: [
    'It stays as it is in the valve. Copy another day here to set it up again.',
    '阀门中的当天计划保持不变。从其他日期复制即可重新设置。',
    'يبقى كما هو في الصمام. انسخ يومًا آخر إليه لإعداده من جديد.',
  ],
  SCHEDULE_INCOMPLETE: [
    'Some days of this valve can’t be read, so its week can’t be copied.',
    '部分日期的计划未知，无法复制整周计划。',
    'تتعذر قراءة بعض الأيام في هذا الصمام، لذا لا يمكن نسخ جدوله الأسبوعي.',
  ],
  SAVE_TIP: ['Save your changes?', '是否保存更改？', 'هل تريد حفظ تغييراتك؟'],
  SCHEDULE_COPY_DEVICES: ['Copy to other valves', '复制到其他阀门', 'نسخ إلى صمامات أخرى'],
  SCHEDULE_COPY_NOTE: [
    'Each valve gets the whole week and its icons.',
    '每个阀门都会收到整周计划及图标。',
    'يحصل كل صمام على جدول الأسبوع كله وأيقوناته.',
  ],
  SCHEDULE_COPY_NONE: ['No other valves in this home', '此家庭中没有其他阀门', 'لا يوجد صمام آخر في هذا المنزل'],
  SCHEDULE_COPY: ['Copy', '复制', 'نسخ'],
  SCHEDULE_COPY_DONE: ['Copied', '已复制', 'تم النسخ'],
  SCHEDULE_COPY_FAILED: ['Failed', '失败', 'فشل'],

  // What a valve did
  STATISTICS: ['History', '统计', 'السجل'],
  VALVE_OPEN_STATE: ['Valve opening', '阀门开度', 'فتحة الصمام'],
  VALVE_DAY: ['Day', '日', 'يوم'],
  VALVE_MONTH: ['Month', '月', 'شهر'],
  VALVE_HALF_YEAR: ['6 months', '近半年', '6 أشهر'],
  VALVE_DAY_NOTE: ['The last 24 hours, hour by hour', '最近 24 小时，每小时数据', 'آخر 24 ساعة، لكل ساعة'],
  VALVE_MONTH_NOTE: ['The last 31 days, daily averages', '最近 31 天，每日平均', 'آخر 31 يومًا، متوسط كل يوم'],
  VALVE_HALF_YEAR_NOTE: ['The last 6 months, monthly averages', '最近 6 个月，每月平均', 'آخر 6 أشهر، متوسط كل شهر'],
  CHART_DATA_TIP: [
    'The valve reports its readings once an hour.',
    '阀门每小时上报一次数据。',
    'يرسل الصمام قراءاته مرة كل ساعة.',
  ],
  VALVE_HELP: ['What the valve opening means', '阀门开度说明', 'ماذا تعني فتحة الصمام'],
  VALVE_HELP_CLOSED: ['Closed: the room is warm enough.', '关闭：房间温度已足够。', 'مغلق: الغرفة دافئة بما يكفي.'],
  VALVE_HELP_PART: [
    'Partly open: a little heat keeps the temperature.',
    '部分打开：少量供热以维持温度。',
    'مفتوح جزئيًا: قليل من الحرارة يحافظ على الدفء.',
  ],
  VALVE_HELP_OPEN: [
    'Open for hours: the room loses heat, or the radiator stays cold.',
    '长时间全开：房间散热过快，或暖气片不热。',
    'مفتوح لساعات: الغرفة تفقد الحرارة أو المشعاع يبقى باردًا.',
  ],
} satisfies TextTable

/**
 * Some limits are written out in the texts themselves: 8 times a day in `SCHEDULE_FULL`, and 24
 * hours, 31 days and 6 months in the notes of the history. They don't follow a change in the code,
 * and the Arabic of `SCHEDULE_FULL` spells its number as a word, so a search for the digit misses
 * it.
 */
export default texts

/**
 * Because this file has imports, the block extends the existing module instead of declaring a new
 * one. The path must lead to the same module as the import at the top.
 */
declare module '../../../core/module' {
  // The empty body is enough: interfaces of one name merge, and `extends` brings in the keys.
  // `satisfies` checks the table but keeps its exact keys, which `typeof texts` passes on here.
  // With a type annotation in its place, only the general type would arrive.
  interface Texts extends TextsOf<typeof texts> {}
}
