/*
 * Holds the texts of the thermostat pages in three languages and adds their keys to the app-wide
 * `Texts` type. The table is the single source for both: its values go out through the default
 * export, its keys through the module declaration at the end. A key added or renamed here
 * therefore changes the type as well.
 */
import type { TextsOf, TextTable } from '../../../../core/module'

/**
 * Each entry lists English, Chinese and Arabic, in this order; a swapped pair would still be three
 * strings. Placeholders such as `{{count}}` have to be spelled alike in all three: with `done` 1
 * and `count` 2, the steps read “Chosen: 1 of 2” and “已选择 1/2”. Some texts come in pairs for
 * heating and cooling, where the key doesn't always tell: `TYPE_IS_REACH_TARGET_UNABLE` is about
 * heaters, `THERMOSTAT_NEVER_COOLS` about coolers. The tolerance works both ways: heating to 21
 * with 0.5 starts below 20.5 and stops above 21.5.
 */
const texts = {
  THERMOSTATS_NONE: ['No thermostats yet', '暂无温控器', 'لا منظمات حرارة بعد'],
  THERMOSTATS_NONE_DESC: [
    'All you need is a sensor and a heater. The panel keeps the room as warm as you like.',
    '只需一个传感器和一台加热设备，面板就能保持你想要的室温。',
    'يكفي مستشعر ومدفأة: تحافظ اللوحة على دفء الغرفة كما تحب.',
  ],
  THERMOSTATS_FULL: [
    'Thermostats on this panel: {{count}} at most',
    '此面板的温控器上限：{{count}}',
    'الحد الأقصى لمنظمات الحرارة على هذه اللوحة: {{count}}',
  ],
  THERMOSTAT_NEW: ['New thermostat', '新建温控器', 'منظم حرارة جديد'],
  THERMOSTAT_STEPS: [
    'Chosen: {{done}} of {{count}}. You’ll choose the devices on the next page.',
    '已选择 {{done}}/{{count}}，下一页选择设备。',
    'تم اختيار {{done}} من {{count}}. ستختار الأجهزة في الصفحة التالية.',
  ],
  THERMOSTAT_SENSOR: ['Sensor', '传感器', 'المستشعر'],
  THERMOSTAT_NO_SENSOR: [
    'No temperature sensor in this home yet',
    '此家庭中暂无温度传感器',
    'لا مستشعر حرارة في هذا المنزل بعد',
  ],
  THERMOSTAT_TYPE: ['Heat or cool', '加热或制冷', 'تدفئة أم تبريد'],
  THERMOSTAT_STILL: ['Still to choose: {{names}}', '还需选择：{{names}}', 'بقي أن تختار: {{names}}'],
  THERMOSTAT_NO_ROOM: [
    'The panel can’t have more thermostats',
    '面板上已没有空位',
    'لا تتسع اللوحة لمزيد من منظمات الحرارة',
  ],
  THERMOSTAT_GONE: ['Someone has deleted this in the meantime', '已被其他人删除', 'حذفه شخص آخر في هذه الأثناء'],
  THERMOSTAT_UNREAD: [
    'Can’t tell which devices this controls right now',
    '暂时无法获知当前的控制规则',
    'تتعذر الآن معرفة الأجهزة التي يتحكم فيها',
  ],
  THERMOSTAT_UNREAD_DESC: [
    'We couldn’t load its rules. You can change it once they’re loaded.',
    '规则加载失败，加载后才能修改。',
    'تعذّر تحميل قواعده. يمكن تغييره بعد تحميلها.',
  ],
  THERMOSTAT_SENSOR_GONE: [
    'Its sensor is no longer in this home. Choose another one in the settings.',
    '其传感器已不在家庭中，请在设置中重新选择。',
    'لم يعد مستشعره في هذا المنزل. اختر غيره من الإعدادات.',
  ],
  THERMOSTAT_NO_READING: [
    'The sensor has no reading, so the thermostat can’t start',
    '传感器没有读数，无法启动',
    'لا توجد قراءة من المستشعر، لذا لا يمكن تشغيل منظم الحرارة',
  ],
  THERMOSTAT_NO_TARGET: ['Set a target temperature first', '请先设置目标温度', 'حدّد درجة الحرارة المطلوبة أولًا'],
  SET_OPERATE_FIRST: [
    'One of its devices is no longer in this home. Choose the devices again.',
    '有设备已不在家庭中，请重新选择设备。',
    'لم يعد أحد أجهزته في هذا المنزل. اختر الأجهزة من جديد.',
  ],
  ACTION_DEVICE_OFFLINE: ['The device it controls is offline', '其控制的设备已离线', 'الجهاز الذي يتحكم فيه غير متصل'],
  TYPE_IS_REACH_TARGET_UNABLE: [
    'The heater may never start at this temperature. Set it anyway?',
    '设为此温度时，加热设备可能不会启动。仍要设置吗？',
    'قد لا يبدأ جهاز التدفئة أبدًا عند هذه الحرارة. هل تريد ضبطها مع ذلك؟',
  ],
  THERMOSTAT_NEVER_COOLS: [
    'The cooler may never start at this temperature. Set it anyway?',
    '设为此温度时，制冷设备可能不会启动。仍要设置吗？',
    'قد لا يبدأ جهاز التبريد أبدًا عند هذه الحرارة. هل تريد ضبطها مع ذلك؟',
  ],
  THERMOSTAT_SET_ANYWAY: ['Set anyway', '仍要设置', 'الضبط مع ذلك'],
  TEMP_HEATLING: ['Heating now', '正在加热', 'يدفّئ الآن'],
  TEMP_COOLING: ['Cooling now', '正在制冷', 'يبرّد الآن'],
  HEAT_TO: ['Heat to', '加热至', 'تدفئة إلى'],
  COOL_TO: ['Cool to', '制冷至', 'تبريد إلى'],
  SET_SCHEDULES_FIRST: ['Add a time to the schedule first', '请先添加计划时段', 'أضف وقتًا إلى الجدول أولًا'],
  THERMOSTAT_RESTS: ['Idle until the next scheduled time', '等待下一个计划时段', 'متوقف حتى الوقت المجدول التالي'],
  ACTION_DEVICE: ['Devices it controls', '控制的设备', 'الأجهزة التي يتحكم فيها'],
  ACTION_DEVICE_NOTE: [
    'They turn on and off together. They also turn off when the thermostat is turned off.',
    '它们会一起开关，温控器关闭时也会关闭。',
    'تعمل وتنطفئ معًا، وتنطفئ عند إيقاف منظم الحرارة.',
  ],
  ACTION_DEVICE_NONE: [
    'No devices here that can heat or cool',
    '没有可用于加热或制冷的设备',
    'لا جهاز هنا يمكنه التدفئة أو التبريد',
  ],
  SCHEDULE_AUTO_PLAN: ['Schedule', '计划', 'الجدول'],
  TO_ADD_SHCEDULE: [
    'Choose a temperature for each time of day.',
    '设置每个时段的室温。',
    'اختر درجة حرارة لكل وقت من اليوم.',
  ],
  CONTROL_TEMPERATURE_PRECISION: ['Tolerance', '温度回差', 'التفاوت المسموح'],
  CONTROL_TEMPERATURE_PRECISION_NOTE: [
    'How far the room can be from the target before heating or cooling starts or stops.',
    '室温偏离目标多少时开始控制。',
    'أقصى فرق بين حرارة الغرفة والحرارة المطلوبة قبل أن تبدأ التدفئة أو التبريد أو تتوقف.',
  ],
  THERMOSTAT_DELETE: ['Delete “{{name}}”?', '删除“{{name}}”？', 'هل تريد حذف «{{name}}»؟'],
  THERMOSTAT_DELETE_NOTE: [
    'Its schedule will also be deleted, and the devices it controls will turn off.',
    '其计划也会删除，控制的设备会关闭。',
    'يُحذف جدوله أيضًا، وتنطفئ أجهزته.',
  ],
} satisfies TextTable

/**
 * `satisfies` checks the shape but keeps the exact keys, which an annotation with `TextTable`
 * would replace by that type's own.
 */
export default texts

/**
 * Merges with the `Texts` that the core module declares. The path has to lead to the same module
 * as the import above, and changes with it if this table moves to another folder.
 */
declare module '../../../../core/module' {
  // The body stays empty because all keys come from the table. With them merged in, a misspelled
  // key is a type error wherever a key of `Texts` is expected.
  interface Texts extends TextsOf<typeof texts> {}
}
