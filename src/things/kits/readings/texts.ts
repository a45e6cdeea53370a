/*
 * Holds the texts for readings, sensors, buttons and history in English, Chinese and Arabic, and
 * makes their keys known to the type checker. The table is the only source: its type is derived
 * from the entries and merged into the app-wide interface of texts, so a new entry needs no second
 * declaration. Other code refers to a text by its key, sometimes through a constant such as the
 * words of a sensor's states, so renaming a key means changing those places too.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  Temperature: ['Temperature', '温度', 'درجة الحرارة'],
  Humidity: ['Humidity', '湿度', 'الرطوبة'],
  THERMOSTAT_SET_AT: ['Set to', '设定温度', 'مضبوط على'],
  ROOM_TEMPERATURE: ['Room {{temperature}}', '室温 {{temperature}}', 'الغرفة {{temperature}}'],
  READING_BRIGHTNESS: ['Brightness', '亮度', 'السطوع'],

  // Conditions of scenes
  READING_AT_LEAST: ['At least', '不低于', 'على الأقل'],
  READING_AT_MOST: ['At most', '不高于', 'على الأكثر'],
  READING_FROM: ['{{name}} at least {{value}}', '{{name}}不低于 {{value}}', '{{name}} {{value}} على الأقل'],
  READING_TO: ['{{name}} at most {{value}}', '{{name}}不高于 {{value}}', '{{name}} {{value}} على الأكثر'],
  READING_BETWEEN: ['{{name}} {{from}} to {{to}}', '{{name}} {{from}} 至 {{to}}', '{{name}} من {{from}} إلى {{to}}'],
  READING_CHOOSE: ['Choose', '去设置', 'اختيار'],
  TEMP_COMFORT_RANGE: ['Or when it feels', '温度舒适度', 'أو عندما يكون الجو'],
  RH_COMFORT_RANGE: ['Or when the air is', '湿度舒适度', 'أو عندما يكون الهواء'],
  READING_COLD: ['Cold', '偏冷', 'بارد'],
  READING_HOT: ['Hot', '偏热', 'حار'],
  READING_DRY: ['Dry', '干燥', 'جاف'],
  READING_DAMP: ['Damp', '潮湿', 'رطب'],
  READING_RANGE: [
    'Choose from {{from}} to {{to}}',
    '请输入 {{from}} 至 {{to}} 之间的数值',
    'اختر من {{from}} إلى {{to}}',
  ],
  READING_BOUNDS_CROSSED: [
    '“At least” has to be lower than “At most”',
    '“不低于”的数值须小于“不高于”的数值',
    'يجب أن تكون قيمة «على الأقل» أصغر من قيمة «على الأكثر»',
  ],

  // Sensors: what they watch, and what cameras record by
  SENSOR_MOVEMENT: ['Movement', '移动', 'الحركة'],
  SENSOR_DOOR: ['Door', '门', 'الباب'],
  SENSOR_WATER: ['Water', '漏水', 'الماء'],
  SENSOR_SMOKE: ['Smoke', '烟雾', 'الدخان'],
  SENSOR_PRESENCE: ['Presence', '有无人员', 'التواجد'],
  DOOR_SENSOR_CLOSED: ['Closed', '已关闭', 'مغلق'],
  CHECK_HAS_WATER: ['Water detected', '检测到漏水', 'عند اكتشاف ماء'],
  CHECK_SMOKE_ALARM: ['Smoke detected', '检测到烟雾', 'عند اكتشاف دخان'],
  OPEN_LOWER: ['Opened', '打开', 'عند الفتح'],
  CLOSED_LOWER: ['Closed', '关闭', 'عند الإغلاق'],
  WIFI_MOTION_MOVE_AROUND: ['Movement while it’s armed', '布防时有人移动', 'حركة أثناء تفعيل الحماية'],

  // Buttons
  SENSOR_BUTTON: ['Button', '按键', 'الزر'],
  PRESSED_ONCE: ['Pressed once', '单击', 'ضُغط مرة واحدة'],
  PRESSED_TWICE: ['Pressed twice', '双击', 'ضُغط مرتين'],
  PRESSED_LONG: ['Held', '长按', 'ضُغط مطوّلًا'],
  BUTTON_PRESSED_ONCE: ['{{button}}, pressed once', '{{button}}，单击', '\u200f{{button}}، ضُغط مرة واحدة'],
  BUTTON_PRESSED_TWICE: ['{{button}}, pressed twice', '{{button}}，双击', '\u200f{{button}}، ضُغط مرتين'],
  BUTTON_PRESSED_LONG: ['{{button}}, held', '{{button}}，长按', '\u200f{{button}}، ضُغط مطوّلًا'],
  BUTTON_NUMBER: ['Button {{number}}', '按键 {{number}}', 'الزر {{number}}'],
  SCENE_CONDITION_DEVICE_PICKER_NONE: ['Choose a button', '请选择按键', 'اختر زرًا'],
  select_trigger_condition: ['Choose how it’s pressed', '请选择按下方式', 'اختر طريقة الضغط'],

  // History
  UJM8_TEMP: ['Temperature', '温度', 'الحرارة'],
  UJM8_HUM: ['Humidity', '湿度', 'الرطوبة'],
  RELATIVE_HUMIDITY: ['Humidity', '湿度', 'الرطوبة'],
  UJM8_HISTORY: ['History', '历史数据', 'السجل'],
  UJM8_DAY: ['Day', '日', 'يوم'],
  HISTORY_LAST_WEEK: ['Week', '周', 'أسبوع'],
  UJM8_Month: ['Month', '月', 'شهر'],
  UJM8_YEAR: ['6 months', '近半年', '6 أشهر'],
  UJM8_MAX: ['Highest', '最高', 'الأعلى'],
  UJM8_MIN: ['Lowest', '最低', 'الأدنى'],
  UJM8_UNIT1: ['(day)', '(日)', '(يوم)'],
  UJM8_UNIT2: ['(month)', '(月)', '(شهر)'],
  HISTORY_AS_OF: ['Last update: {{time}}', '数据截至 {{time}}', 'آخر تحديث: {{time}}'],
  HISTORY_DOWNLOAD: ['Download the readings', '下载数据', 'تنزيل القراءات'],
  CHART_DOWNLOAD_TIPS: ['Preparing the file…', '正在生成文件…', 'جارٍ إعداد الملف…'],
} satisfies TextTable

export default texts

/**
 * Interfaces of the same name merge, so this adds the keys above to those that other modules
 * declare. It exists for the type checker alone and loads nothing at run time.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
