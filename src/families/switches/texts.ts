import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  // Meters in scenes; the amount follows right behind the descriptions
  PROTECTION_SETTINGS_POWER: ['Power', '功率', 'القدرة'],
  POWER_OPERATION_DESC: ['Power above (W) ', '功率高于（W）', 'القدرة أعلى من (واط) '],
  POWER_LESS_OPERATION_DESC: ['Power below (W) ', '功率低于（W）', 'القدرة أقل من (واط) '],
  TODAYS_CONSUMPTION: ['Used today', '今日用电量', 'استهلاك اليوم'],
  TODAY_POWER_CONSUMPTION_DESC: ['Used today more than ', '今日用电量超过 ', 'استهلاك اليوم أكثر من '],
  CURRENT_MONTHS_CONSUMPTION: ['Used this month', '本月用电量', 'استهلاك هذا الشهر'],
  MONTH_POWER_CONSUMPTION_DESC: ['Used this month more than ', '本月用电量超过 ', 'استهلاك هذا الشهر أكثر من '],
  ELECTRICITY_CONSUMPTION: [' kWh', ' 度', ' ك.و.س'],

  // Relay with work modes
  M8_METER_MODE: ['Measuring', '计量模式', 'وضع القياس'],
  M8_METER_MODE_DESC: [
    'The relay only measures now. In switch mode its channels are back here.',
    '继电器目前仅用于计量。切换到开关模式后，可在此控制各通道。',
    'المرحّل يقيس فقط الآن. تعود قنواته إلى هنا في وضع المفتاح.',
  ],

  // Touch wall switch
  W6_AMBIENT_LIGHT: ['Ambient light', '氛围灯', 'الإضاءة المحيطة'],
  W6_AMBIENT_LIGH_MODEL: ['Light mode', '氛围灯模式', 'وضع الإضاءة'],
  W6_MODEL_NIGHT_LIGHT: ['Night light', '夜灯', 'ضوء ليلي'],
  W6_MODEL_PARTY_TIME: ['Party', '派对时光', 'حفلة'],
  W6_MODEL_FREE_TIME: ['Leisure', '休闲时光', 'استرخاء'],
  W6_MODEL_COLORFUL_WORLD: ['Colourful world', '多彩世界', 'عالم ملوّن'],
  W6_MODEL_CHILDHOOD: ['Childhood', '童年', 'طفولة'],
  W6_MODEL_WIPER: ['Wiper', '雨刮', 'ماسحة'],
  W6_MODEL_FAIRY_TALE_WORLD: ['Fairy tale', '童话世界', 'حكاية خيالية'],
  W6_MODEL_KALEIDOSCOPE: ['Kaleidoscope', '万花筒', 'مشكال'],
  CALIB_DIALOG_CONFIRM: ['Calibrate', '去校准', 'معايرة'],
  W6_SOUND: ['Sound', '提示音', 'الصوت'],
  W6_DOORBELL: ['Doorbell', '门铃', 'جرس الباب'],
  W6_ALARM: ['Alarm', '警报', 'إنذار'],
  W6_SLIDE: ['Slide over the switch', '滑动开关面板', 'التمرير على المفتاح'],
  W6_SLIDE_UP: ['Up', '上滑', 'للأعلى'],
  W6_SLIDE_DOWN: ['Down', '下滑', 'للأسفل'],
  W6_CURTAIN_POSITION: ['Curtain', '窗帘', 'الستارة'],
  PERSENTAGE_CONTROL_TIPS: ['Open the curtain to %num%', '窗帘打开至 %num%', 'فتح الستارة إلى %num%'],

  // Automatic firmware update
  AUTO_UPGRADE_DIALOG: ['Keep this device up to date?', '开启自动升级？', 'هل تريد تحديث هذا الجهاز تلقائيًا؟'],
  AUTO_UPGRADE_DESC1: [
    'It looks for updates between {{time1}} and {{time2}}.',
    '设备会在 {{time1}} 至 {{time2}} 之间检查更新。',
    'يبحث عن التحديثات بين {{time1}} و{{time2}}.',
  ],
  AUTO_UPGRADE_DESC2: [
    'While it updates it can’t be used for a moment.',
    '升级期间设备会短暂无法使用。',
    'لا يمكن استخدامه للحظات أثناء التحديث.',
  ],
  AUTO_UPGRADE_CANCEL: ['Not now', '暂不开启', 'ليس الآن'],
  AUTO_UPGRADE_CONFIRM: ['Choose a time', '去设置', 'اختيار وقت'],

  // Meters
  ALL_ON_OFF: ['All on or off', '全开/全关', 'تشغيل الكل أو إيقافه'],
  METER_POSITION: ['Room', '位置', 'الغرفة'],
  RADAR_TITLE: ['Radar', '雷达感应', 'الرادار'],

  // Meter with sub-devices
  AMMETER_ADDED: ['{{count}} added', '已添加 {{count}} 个', 'تمت إضافة {{count}}'],
  AMMETER_ONLINE: ['{{count}} online', '在线 {{count}} 个', '{{count}} متصل'],
  AMMETER_SCAN: ['Search', '搜索', 'بحث'],
  AMMETER_SCANNING: ['Searching…', '搜索中…', 'جارٍ البحث…'],
  AMMETER_REFRESH: ['Refresh', '刷新', 'تحديث'],
  AMMETER_EMPTY_DESC: [
    'Search for meters that are connected to this one.',
    '搜索与此设备相连的电表。',
    'ابحث عن العدادات المتصلة بهذا الجهاز.',
  ],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
