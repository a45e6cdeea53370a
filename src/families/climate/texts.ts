/*
 * Holds the climate pages' wording as a table from a text key to its English, Chinese and Arabic
 * versions, in that order. Pages and stores pass keys around rather than sentences: a list page
 * gets its title as a key, and a check in a store can answer with a key such as
 * `first_larger_second` that names the reason for refusing a change. The table is the default
 * export, and its keys are also merged into the core module's `Texts` type, so values and types
 * come from one source.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * The position in an entry decides the language, so swapping two strings shows the wrong one
 * without a type error. A name in double braces is filled in at run time and has to be spelled
 * alike in all three strings; its place in the sentence may differ. Units aren't part of the
 * texts, so the value brings its own: with 30 °C, `AUTO_CTL_TEMP_ABOVE_ON` reads "Temperature
 * above 30 °C: turns on". The eight texts of that kind cover temperature or humidity, above or
 * below, on or off (2 × 2 × 2), so a new reading needs four more.
 */
const texts = {
  AUTO_CONTROL: ['Automatic control', '自动控制', 'التحكم التلقائي'],
  // Automatic control
  CONTROL_TYPE: ['Controlled by', '控制类型', 'التحكم حسب'],
  temperature_greater: ['{{reading}} above', '{{reading}}高于', '{{reading}} أعلى من'],
  temperature_leter: ['{{reading}} below', '{{reading}}低于', '{{reading}} أقل من'],
  Enabled: ['Enabled', '启用', 'مفعّل'],
  first_larger_second: [
    'The upper limit must be higher than the lower one',
    '上限须大于下限',
    'يجب أن يكون الحد الأعلى أكبر من الحد الأدنى',
  ],
  CONTROL_TYPE_MISSING: ['Choose “Controlled by” first', '请先选择“控制类型”', 'اختر أولًا «التحكم حسب»'],
  enter_condition: ['Enter a limit first', '请先输入阈值', 'أدخل حدًا أولًا'],
  UJ_NORMAL_TO_AUTO_WARNING: [
    'The auto-off timer doesn’t work with automatic control and will be turned off. Continue?',
    '自动控制模式下点动不可用，将关闭点动。是否继续？',
    'لا يعمل مؤقت الإيقاف التلقائي مع التحكم التلقائي وسيتم إيقافه. هل تريد المتابعة؟',
  ],
  AUTO_CTL_LIMIT: ['Limit', '阈值', 'الحد'],
  AUTO_CTL_THEN: ['Switch to', '切换到', 'التبديل إلى'],
  AUTO_CTL_TEMP_ABOVE_ON: [
    'Temperature above {{value}}: turns on',
    '温度高于 {{value}} 时打开',
    'الحرارة أعلى من {{value}}: تشغيل',
  ],
  AUTO_CTL_TEMP_ABOVE_OFF: [
    'Temperature above {{value}}: turns off',
    '温度高于 {{value}} 时关闭',
    'الحرارة أعلى من {{value}}: إيقاف',
  ],
  AUTO_CTL_TEMP_BELOW_ON: [
    'Temperature below {{value}}: turns on',
    '温度低于 {{value}} 时打开',
    'الحرارة أقل من {{value}}: تشغيل',
  ],
  AUTO_CTL_TEMP_BELOW_OFF: [
    'Temperature below {{value}}: turns off',
    '温度低于 {{value}} 时关闭',
    'الحرارة أقل من {{value}}: إيقاف',
  ],
  AUTO_CTL_HUMIDITY_ABOVE_ON: [
    'Humidity above {{value}}: turns on',
    '湿度高于 {{value}} 时打开',
    'الرطوبة أعلى من {{value}}: تشغيل',
  ],
  AUTO_CTL_HUMIDITY_ABOVE_OFF: [
    'Humidity above {{value}}: turns off',
    '湿度高于 {{value}} 时关闭',
    'الرطوبة أعلى من {{value}}: إيقاف',
  ],
  AUTO_CTL_HUMIDITY_BELOW_ON: [
    'Humidity below {{value}}: turns on',
    '湿度低于 {{value}} 时打开',
    'الرطوبة أقل من {{value}}: تشغيل',
  ],
  AUTO_CTL_HUMIDITY_BELOW_OFF: [
    'Humidity below {{value}}: turns off',
    '湿度低于 {{value}} 时关闭',
    'الرطوبة أقل من {{value}}: إيقاف',
  ],
  AUTO_CTL_PERIODS: ['Rules', '控制规则', 'القواعد'],
  AUTO_CTL_EFFECTIVE_PERIODS: ['Active times', '生效时段', 'أوقات السريان'],
  AUTO_CTL_EFFECTIVE_EMPTY: ['No active times yet', '暂无生效时段', 'لا توجد أوقات سريان بعد'],
  AUTO_CTL_EFFECTIVE_NOTE: [
    'Outside these times, automatic control is paused.',
    '在这些时段之外，自动控制将暂停。',
    'خارج هذه الأوقات يتوقف التحكم التلقائي.',
  ],
  AUTO_CTL_PERIODS_EMPTY: [
    'At certain hours of the week, the switch can react to temperature or humidity automatically.',
    '可设置每周的部分时段，让开关根据温度或湿度自动工作。',
    'في ساعات محددة من الأسبوع، يمكن للمفتاح أن يستجيب تلقائيًا للحرارة أو الرطوبة.',
  ],
  AUTO_CTL_ENTRIES: ['Rules', '控制规则', 'القواعد'],
  AUTO_CTL_ENTRIES_EMPTY: ['No rules yet', '暂无控制规则', 'لا توجد قواعد بعد'],
  AUTO_CTL_ENTRIES_EMPTY_DESC: [
    'Let the switch turn on and off automatically when it gets too warm or too humid.',
    '当温度过高或湿度过大时，让开关自动打开或关闭。',
    'دع المفتاح يعمل ويتوقف تلقائيًا عند ارتفاع الحرارة أو الرطوبة.',
  ],
  AUTO_CTL_CLOSE_TIP: [
    'When a rule’s time is over, automatic control turns off.',
    '规则的时段结束后，自动控制将关闭。',
    'عند انتهاء وقت القاعدة يتوقف التحكم التلقائي.',
  ],
  AUTO_CTL_EXTRA_TIP: [
    'A rule replaces the limits set for the whole device.',
    '规则生效时会覆盖设备原有的自动控制阈值。',
    'تحل حدود القاعدة محل الحدود المضبوطة للجهاز كله.',
  ],
  AUTO_CTL_CHANGED: [
    'This was changed on another phone. Open it again.',
    '此设置已在其他手机上更改，请重新打开。',
    'تم تغيير هذا على هاتف آخر. افتحه من جديد.',
  ],
  CAN_ADD_LIMIT: ['The device can’t store any more', '已达到可添加的上限', 'بلغت الحد الأقصى المسموح به'],
  AUTO_CTL_NO_PROBE: [
    'No probe: automatic control doesn’t work',
    '没有探头：自动控制无法工作',
    'لا يوجد مسبار: التحكم التلقائي لا يعمل',
  ],
  NO_SENSOR_CONNECTED: ['No sensor is connected', '未连接传感器', 'لا يوجد مستشعر متصل'],
  UNALLOW_EQUAL: ['The two values can’t be the same', '两个值不能相同', 'لا يمكن أن تتساوى القيمتان'],
  FINAL_STATE_OF_RELAY: ['When the time is over', '时段结束后', 'بعد ذلك'],
  FINAL_STATE_STAY: ['No change', '保持不变', 'دون تغيير'],
  UJM8_HANDLE_AUTO_TIPS_NEW: [
    'Automatic control needs at least one rule that’s on. Turn off automatic control instead.',
    '自动控制至少需要保留一条已启用的规则。如不需要，请关闭自动控制。',
    'يحتاج التحكم التلقائي إلى قاعدة واحدة مفعّلة على الأقل. أوقف التحكم التلقائي بدلًا من ذلك.',
  ],
  UJM8_REPEAT_EFF_TIME: [
    'Another rule is active at this time',
    '该时段与其他规则重复',
    'هناك قاعدة أخرى مفعّلة في هذا الوقت',
  ],
  UJM8_SHOW_OTHER_UNIT: ['Change the unit', '切换单位', 'تغيير الوحدة'],

  // Notices
  TEMP_HUMI_PUSH: ['Temperature and humidity notifications', '温湿度通知', 'إشعارات الحرارة والرطوبة'],
  TEMP_HUMI_PUSH_ABOVE: ['Above', '高于', 'أعلى من'],
  TEMP_HUMI_PUSH_BELOW: ['Below', '低于', 'أدنى من'],
  TEMP_HUMI_PUSH_NOTE: [
    'You’ll get a notification when a reading is outside your limits.',
    '读数超出限值时，你会收到通知。',
    'ستتلقى إشعارًا عندما تتجاوز القراءة أحد الحدود.',
  ],

  // Differences between two devices
  DIFF_TEMPERATURE: ['Temperature difference', '温差', 'فرق الحرارة'],
  DIFF_HUMIDITY: ['Humidity difference', '湿度差', 'فرق الرطوبة'],
  DIFF_CHOOSE: ['Compare with another device', '与其他设备对比', 'قارن بجهاز آخر'],
  DIFF_REMOVE: ['Don’t compare', '取消对比', 'إلغاء المقارنة'],
  DIFF_REFERENCE: ['Compared with', '对比设备', 'مقارنةً بـ'],
  DIFF_NOTE: [
    'The reading of {{name}} minus the reading of the other device.',
    '{{name}}的读数减去对比设备的读数。',
    'قراءة {{name}} ناقص قراءة الجهاز الآخر.',
  ],
  DIFF_AT_LEAST: [
    '{{title}} ({{name}}): at least {{value}}',
    '{{title}}（{{name}}）：不低于 {{value}}',
    '{{title}} ({{name}}): {{value}} على الأقل',
  ],
  DIFF_AT_MOST: [
    '{{title}} ({{name}}): at most {{value}}',
    '{{title}}（{{name}}）：不高于 {{value}}',
    '{{title}} ({{name}}): {{value}} على الأكثر',
  ],
  DIFF_OTHER_DEVICE: ['Another device', '其他设备', 'جهاز آخر'],
  SELECT_A_DEVICE: ['Choose a device', '请选择设备', 'اختر جهازًا'],
  NO_SUPPORT_DEVICE: ['No devices here measure this', '没有支持的设备', 'لا يوجد هنا جهاز يقيس هذا'],
} satisfies TextTable

/**
 * The keys are referred to as plain strings in other modules, so renaming one here means changing
 * its users too, including checks that return a key as their result.
 */
export default texts

/**
 * This merges into the interface that the core module already declares, rather than replacing it,
 * so other modules can add their own texts the same way. The path is resolved from this folder and
 * has to lead to the same module as the type import at the top, or the keys would end up in a
 * different `Texts`.
 */
declare module '../../core/module' {
  // The members are derived from the table itself, so an entry added above is known here without a
  // second edit. The body stays empty because everything comes through `extends`; for that, the
  // table has to keep its exact keys, which `satisfies` preserves and a plain `TextTable`
  // annotation could lose.
  interface Texts extends TextsOf<typeof texts> {}
}
