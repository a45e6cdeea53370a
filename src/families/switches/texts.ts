/*
 * Holds the texts that switches show, in three languages, and adds their keys to the Texts type of
 * the core module. The table is plain data: nothing is looked up or filled in here. The type at
 * the end is derived from the table itself, so a key is added, renamed or removed in one place,
 * and code that uses a key which is gone no longer compiles.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * Each entry has English, Chinese and Arabic, in this order. Placeholders are part of the contract
 * with the callers: they must have the same names in all three, though their place in the sentence
 * may differ. A value of 100 makes POWER_OPERATION_DESC read “Power above 100 W”; the unit is in
 * the text, so values come in watts or kWh without one. PERSENTAGE_CONTROL_TIPS marks its number
 * as %num% instead of with braces. In RADAR_ZONE the zone follows UTC directly and has to bring
 * its own sign, as in +8.
 */
const texts = {
  // Meters in scenes
  PROTECTION_SETTINGS_POWER: ['Power', '功率', 'القدرة'], // electric, in watts
  POWER_OPERATION_DESC: ['Power above {{value}} W', '功率高于 {{value}} W', 'القدرة أعلى من {{value}} واط'],
  POWER_LESS_OPERATION_DESC: ['Power below {{value}} W', '功率低于 {{value}} W', 'القدرة أقل من {{value}} واط'],
  TODAYS_CONSUMPTION: ['Used today', '今日用电量', 'استهلاك اليوم'],
  TODAY_POWER_CONSUMPTION_DESC: [
    'Used today: more than {{value}} kWh',
    '今日用电量超过 {{value}} 度',
    'استهلاك اليوم: أكثر من {{value}} ك.و.س',
  ],
  CURRENT_MONTHS_CONSUMPTION: ['Used this month', '本月用电量', 'استهلاك هذا الشهر'],
  MONTH_POWER_CONSUMPTION_DESC: [
    'Used this month: more than {{value}} kWh',
    '本月用电量超过 {{value}} 度',
    'استهلاك هذا الشهر: أكثر من {{value}} ك.و.س',
  ],
  ELECTRICITY_CONSUMPTION: ['kWh', '度', 'ك.و.س'],

  // Relay with work modes
  M8_METER_MODE: ['Measuring', '计量模式', 'وضع القياس'],
  M8_METER_MODE_DESC: [
    'This relay is only measuring. Choose “Two switches” to see its channels.',
    '继电器目前仅用于计量。切换到开关模式后，可在此控制各通道。',
    'هذا المرحّل يقيس فقط. اختر «مفتاحان» لرؤية قنواته.',
  ],

  // Touch wall switch
  W6_AMBIENT_LIGHT: ['Ambient light', '氛围灯', 'الإضاءة المحيطة'],
  W6_AMBIENT_LIGH_MODEL: ['Light mode', '氛围灯模式', 'وضع الإضاءة'],
  W6_MODEL_NIGHT_LIGHT: ['Night light', '夜灯', 'ضوء ليلي'],
  W6_MODEL_PARTY_TIME: ['Party', '派对时光', 'حفلة'],
  W6_MODEL_FREE_TIME: ['Relax', '休闲时光', 'استرخاء'],
  W6_MODEL_COLORFUL_WORLD: ['Colorful world', '多彩世界', 'عالم ملوّن'],
  W6_MODEL_CHILDHOOD: ['Childhood', '童年', 'طفولة'],
  W6_MODEL_WIPER: ['Wiper', '雨刮', 'ماسحة'],
  W6_MODEL_FAIRY_TALE_WORLD: ['Fairy tale', '童话世界', 'حكاية خيالية'],
  W6_MODEL_KALEIDOSCOPE: ['Kaleidoscope', '万花筒', 'مشكال'],
  CALIB_DIALOG_CONFIRM: ['Calibrate', '去校准', 'معايرة'],
  W6_SOUND: ['Sound', '提示音', 'الصوت'],
  W6_DOORBELL: ['Doorbell', '门铃', 'جرس الباب'],
  W6_ALARM: ['Alarm', '警报', 'إنذار'],
  W6_SLIDE: ['Swipe on the switch', '滑动开关面板', 'التمرير على المفتاح'],
  W6_SLIDE_UP: ['Up', '上滑', 'للأعلى'],
  W6_SLIDE_DOWN: ['Down', '下滑', 'للأسفل'],
  W6_SWIPED_UP: ['Swipe up on the switch', '在开关上向上滑动', 'التمرير للأعلى على المفتاح'],
  W6_SWIPED_DOWN: ['Swipe down on the switch', '在开关上向下滑动', 'التمرير للأسفل على المفتاح'],
  W6_CURTAIN_POSITION: ['Curtain', '窗帘', 'الستارة'],
  PERSENTAGE_CONTROL_TIPS: ['Open the curtain to %num%', '窗帘打开至 %num%', 'فتح الستارة إلى %num%'],

  // Automatic firmware update
  AUTO_UPGRADE_DIALOG: ['Keep this device up to date?', '开启自动升级？', 'هل تريد تحديث هذا الجهاز تلقائيًا؟'],
  AUTO_UPGRADE_DESC1: [
    'It checks for updates between {{time1}} and {{time2}}.',
    '设备会在 {{time1}} 至 {{time2}} 之间检查更新。',
    'يبحث عن التحديثات بين {{time1}} و{{time2}}.',
  ],
  AUTO_UPGRADE_DESC2: [
    'You can’t use it for a moment while it updates.',
    '升级期间设备会短暂无法使用。',
    'لا يمكن استخدامه للحظات أثناء التحديث.',
  ],
  AUTO_UPGRADE_CANCEL: ['Not now', '暂不开启', 'ليس الآن'],
  AUTO_UPGRADE_CONFIRM: ['Set a time', '去设置', 'اختيار وقت'],

  // Meters
  METER_POSITION: ['Room', '位置', 'الغرفة'], // a room of the home

  // Switches with a radar
  RADAR_TITLE: ['Radar', '雷达感应', 'الرادار'],
  RADAR_INDUCTIVE_MODE: ['Light when someone comes near', '感应模式', 'الإضاءة عند الاقتراب'],
  RADAR_INDUCTIVE_MODE_DESC: [
    'Turns on when someone comes near, and off again some time after the last movement.',
    '有人靠近时自动开启，最后一次移动后经过设定时间自动关闭。',
    'يعمل عندما يقترب شخص، ويتوقف بعد مدة من آخر حركة.',
  ],
  RADAR_LOW_ENERGY_MODE: ['Save energy', '节能模式', 'توفير الطاقة'],
  RADAR_LOW_ENERGY_MODE_DESC: [
    'Turns off channels that were left on when no one has moved for a while.',
    '一段时间无人移动时，自动关闭忘记关掉的通道。',
    'يطفئ القنوات التي تُركت مشغّلة عندما لا يتحرك أحد لفترة.',
  ],
  RADAR_ALARM_MODE: ['Alarm', '报警模式', 'الإنذار'],
  RADAR_ALARM_MODE_DESC: [
    'Tells you when someone moves, and keeps a log.',
    '有人移动时通知你并记录。',
    'يُعلمك عندما يتحرك شخص ويسجّل ذلك.',
  ],
  RADAR_OPEN_DIALOG_TITLE: [
    'The switch will react automatically when it detects someone. Turn this on?',
    '开启后，开关会在感应到人时自动动作。确定开启吗？',
    'سيستجيب المفتاح تلقائيًا عندما يرصد شخصًا. هل تريد التفعيل؟',
  ],
  RADAR_OUTLET_TITLE: ['Channels', '感应通道', 'القنوات'],
  RADAR_AT_LEAST_ONE: ['Choose at least one channel', '请至少选择一个通道', 'اختر قناة واحدة على الأقل'],
  RADAR_LISTEN_TIME: ['After the last movement', '无人移动后', 'بعد آخر حركة'],
  RADAR_SOMEBODY_MOVE_DESC: [
    'The time starts again whenever someone moves.',
    '期间若有人移动，将重新计时。',
    'يبدأ الوقت من جديد كلما تحرك شخص.',
  ],
  EFFECTIVE_TIME_RANGE: ['At set times', '生效时间段', 'في أوقات محددة'],
  RADAR_RANGE: ['Time range {{number}}', '时间段 {{number}}', 'الفترة {{number}}'],
  RADAR_ZONE: [
    'These times are in the time zone where they were set (UTC{{zone}}).',
    '这些时间按设置时所在的时区（UTC{{zone}}）计算。',
    'تُحسب هذه الأوقات بتوقيت UTC{{zone}} الذي ضُبطت فيه.',
  ],
  RADAR_NEVER: [
    'Choose at least one day and one time range',
    '请至少选择一天和一个时间段',
    'اختر يومًا واحدًا وفترة واحدة على الأقل',
  ],
  RADAR_ALARM_LOG_TITLE: ['Alarm log', '报警日志', 'سجل الإنذارات'],

  // Meter with sub-devices
  AMMETER_SCAN: ['Search', '搜索', 'بحث'],
  AMMETER_SCANNING: ['Searching…', '搜索中…', 'جارٍ البحث…'],
  AMMETER_REFRESH: ['Refresh', '刷新', 'تحديث'],
  AMMETER_EMPTY_DESC: [
    'Search for meters connected to this one.',
    '搜索与此设备相连的电表。',
    'ابحث عن العدادات المتصلة بهذا الجهاز.',
  ],
} satisfies TextTable

/**
 * The table keeps its exact keys here because satisfies only checks it against TextTable.
 * Annotating the constant with that type instead would give the type below nothing but what
 * TextTable itself declares, and the separate keys could be lost. Keys are also spelled in the
 * code that uses them, so even an odd spelling can be changed only together with its users.
 */
export default texts

/**
 * Merges with the Texts interface of the core module, so that other files can add their own keys
 * in the same way. This works only while the path leads to that module and the file stays a module
 * itself, with an import or export at its top level. The interface has no body, since all its
 * members come from the table. It exists for the type checker alone and leaves nothing at run
 * time.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
