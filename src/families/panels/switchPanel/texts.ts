/*
 * Holds the words for the switch panel's pages in English, Chinese and Arabic, one entry per
 * message. Pages ask for a message by its key through `I18n.t` and hand over values for its
 * placeholders, as the thermostat page does with `time` and `temperature`. The table works twice:
 * its default export carries the strings at run time, while the declaration at the end adds its
 * keys to the shared `Texts` interface at compile time. Both come from the same object, so a new
 * message needs one entry here and no second edit in this module.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The order of the three strings is fixed: English, Chinese, Arabic. Only the place tells the
 * language, so a swapped pair still looks like a valid entry. A placeholder in double braces must
 * keep its name in all three, but may move within the sentence: with `time` 18:00 and
 * `temperature` 21 ℃, `THERMOSTAT_NEXT` reads “21 ℃ from 18:00” in English and starts with the
 * time in Chinese. `satisfies` checks the entries against `TextTable` and still leaves `typeof
 * texts` with these exact keys; a type annotation would replace them with whatever `TextTable`
 * declares.
 */
const texts = {
  THERMOSTAT: ['Thermostat', '温控器', 'منظم الحرارة'],
  THERMOSTAT_TARGET: ['Target temperature', '目标温度', 'الحرارة المطلوبة'],
  THERMOSTAT_NEXT: [
    '{{temperature}} from {{time}}',
    '{{time}} 起 {{temperature}}',
    '{{temperature}} ابتداءً من {{time}}',
  ],
  THERMOSTAT_LATER: ['{{time}}: {{temperature}}', '{{time}}：{{temperature}}', '{{time}}: {{temperature}}'],
  MANUAL_MODE: ['Manual', '手动', 'يدوي'],
  AUTO_MODE: ['By schedule', '按计划', 'حسب الجدول'],
  TEMPERATURE_SETTINGS: ['Weekly schedule', '每周计划', 'الجدول الأسبوعي'],
  TAP_TEMPERATURE_SETTING: [
    'No times yet. Add some under “Weekly schedule”.',
    '还没有时段，请在“每周计划”中添加。',
    'لا أوقات بعد. أضفها من «الجدول الأسبوعي».',
  ],
  TEMPERATURE_TIMES_EMPTY: ['No times yet', '还没有时段', 'لا أوقات بعد'],
  TAG_ADD_TO_SET_TEMPERATURE: [
    'Choose a temperature for each time of day.',
    '设置每个时段的室温。',
    'اختر درجة حرارة لكل وقت من اليوم.',
  ],
  PERIOD_OVERLAPS: ['This overlaps with “{{period}}”', '此时段与“{{period}}”重叠', 'يتداخل هذا مع «{{period}}»'],
  PERIOD_OVERLAPS_DESC: [
    'Only one of the two temperatures can apply at a time.',
    '重叠时只会按其中一个温度运行。',
    'لا يمكن تطبيق سوى إحدى الحرارتين في الوقت نفسه.',
  ],
  HMI_TEMPERATURE: ['Temperature', '温度', 'درجة الحرارة'],
  THERMOSTAT_DEVICE: ['Heater or cooler', '温控设备', 'جهاز التدفئة أو التبريد'],
  THERMOSTAT_DEVICE_NOTE: [
    'The panel turns it on and off to keep the temperature you set.',
    '面板会开关它来保持设定的温度。',
    'تشغّله اللوحة وتطفئه للحفاظ على درجة الحرارة.',
  ],
  THERMOSTAT_NO_DEVICE: [
    'No devices here that the panel can control',
    '没有面板可以控制的设备',
    'لا يوجد هنا جهاز يمكن للوحة تشغيله',
  ],
  THERMOSTAT_CHOOSE: ['Choose a device', '选择设备', 'اختر جهازًا'],
  THERMOSTAT_CHANGE: ['Choose another device', '更换设备', 'اختر جهازًا آخر'],
  THERMOSTAT_KIND: ['What does it do?', '它的作用是？', 'ماذا يفعل؟'],
  THERMOSTAT_HEATS: ['Heats the room', '加热房间', 'يدفّئ الغرفة'],
  THERMOSTAT_COOLS: ['Cools the room', '冷却房间', 'يبرّد الغرفة'],
  THERMOSTAT_REMOVE: ['Stop controlling “{{name}}”?', '不再控制“{{name}}”？', 'إيقاف التحكم في «{{name}}»؟'],
  THERMOSTAT_REMOVE_NOTE: [
    'It will turn off and stay off until someone turns it on.',
    '它会关闭，直到有人将其打开。',
    'سيُطفأ، ويبقى مطفأً حتى يشغّله أحد.',
  ],
  THERMOSTAT_REMOVE_SHORT: ['Stop controlling it', '停止控制', 'إيقاف التحكم فيه'],

  TEMP_HUMI_DISPLAY: ['Where readings come from', '温湿度来源', 'مصدر القراءات'],
  FROM_BUILT_IN_SENSOR: ['The panel itself', '面板自带', 'اللوحة نفسها'],
  BUILT_IN_SENSOR: ['Built-in sensor', '内置传感器', 'المستشعر المدمج'],
  DISPLAY_TEMPERATURE_DETECT_BY_ITSELF: [
    'Shows the temperature at the panel.',
    '显示面板所在位置的温度。',
    'يعرض درجة الحرارة عند اللوحة.',
  ],
  FROM_EXTERNAL_SENSORS: ['Other sensors', '其他传感器', 'مستشعرات أخرى'],
  DISPLAY_TEMPERATURE_HUMIDITY_DETECTED_EXTERNAL_SENSORS: [
    'Shows the temperature and humidity where the sensor is.',
    '显示该传感器所在位置的温度和湿度。',
    'يعرض الحرارة والرطوبة حيث يوجد ذلك المستشعر.',
  ],
  GUIV_79H_VNB: ['Bluetooth sensor', '蓝牙传感器', 'مستشعر بلوتوث'],
  CONNECT_UJ_SENSOR: ['Connect a Bluetooth sensor', '连接蓝牙传感器', 'توصيل مستشعر بلوتوث'],
  FORGET_UJ_SENSOR: ['Forget the Bluetooth sensor', '移除蓝牙传感器', 'نسيان مستشعر البلوتوث'],
  DELETE_GUIV_79H_VNB_TIPTEXT: ['Forget the Bluetooth sensor?', '移除蓝牙传感器？', 'هل تريد نسيان مستشعر البلوتوث؟'],
  CONFIRM_DELETE_GUIV_79H_VNB_TIPTEXT: [
    'The panel will use its built-in sensor. To use the Bluetooth sensor, you’ll have to connect it again. Forget it?',
    '面板将改用内置传感器，再次使用蓝牙传感器需重新连接。确定移除？',
    'ستستخدم اللوحة مستشعرها المدمج. لاستخدام مستشعر البلوتوث مجددًا، عليك توصيله من جديد. هل تريد نسيانه؟',
  ],
  FORGET_IT: ['Forget', '移除', 'نسيان'],
  FAILED_MAKE_SURE_MIRAVO_ONLINE: [
    'That didn’t work. Check that the panel and the sensor are online.',
    '设置失败，请确认面板和传感器均在线。',
    'لم ينجح ذلك. تأكد من اتصال اللوحة والمستشعر.',
  ],
  SOURCE_USE_OWN: [
    'Tap to use the panel’s built-in sensor instead',
    '点击改用面板内置传感器',
    'اضغط لاستخدام المستشعر المدمج في اللوحة بدلًا منه',
  ],
  SOURCE_REPORTS_SELDOM: [
    'The panel now uses {{name}}, but its readings may be delayed',
    '面板已改用“{{name}}”，但读数可能延迟',
    'تعتمد اللوحة الآن على {{name}}، لكن قراءاته قد تتأخر',
  ],
  CONNECT_BLU_DEVICE: ['Bluetooth sensor', '蓝牙传感器', 'مستشعر بلوتوث'],
  BLU_READY: ['Bring the sensor close to the panel', '将传感器靠近面板', 'قرّب المستشعر من اللوحة'],
  BLU_READY_DESC: [
    'Hold its button for five seconds until it blinks, then connect.',
    '长按传感器按键 5 秒至指示灯闪烁，然后开始连接。',
    'اضغط زره خمس ثوانٍ حتى يومض، ثم وصّله.',
  ],
  BLU_CONNECT: ['Connect', '连接', 'توصيل'],
  BLU_LOOKING: ['Connecting…', '正在连接…', 'جارٍ التوصيل…'],
  BLU_LOOKING_DESC: ['Keep the sensor near the panel.', '请让传感器保持在面板附近。', 'اترك المستشعر قرب اللوحة.'],
  BLU_DONE: ['Connected', '已连接', 'تم التوصيل'],
  BLU_DONE_DESC: [
    'You can now choose it as the source of the panel’s readings.',
    '现在可以将它选为面板的温湿度来源。',
    'يمكنك الآن اختياره مصدرًا لقراءات اللوحة.',
  ],
  BLU_FAILED: ['No sensor found', '未找到传感器', 'لم يُعثر على مستشعر'],
  TEMPERATURE_CALIBRATE: ['Calibrate', '校准读数', 'تصحيح القراءات'],
  TEMPERATURE_CALIBRATE_NOTE: [
    'Only affects the built-in sensor. Compare it with a thermometer that has been next to it for an hour.',
    '仅对内置传感器有效。请与在旁边放置一小时的温度计对照。',
    'يؤثر في المستشعر المدمج فقط. قارنه بمقياس حرارة بقي بجانبه ساعة.',
  ],

  PANEL_WIDGETS: ['Shown on the screen', '屏幕显示内容', 'المعروض على الشاشة'],
  ADD_WIDGETS: ['Add to the screen', '添加组件', 'إضافة إلى الشاشة'],
  ADD_WIDGETS_CONTROL_PANEL: [
    'Add devices and scenes to control them from the panel.',
    '添加设备和场景，即可在面板上控制。',
    'أضف أجهزة ومشاهد للتحكم فيها من اللوحة.',
  ],
  WIDGETS_NOTE: [
    'Tap an item to remove it from the screen.',
    '点击组件可将其移除。',
    'اضغط على عنصر لإزالته من الشاشة.',
  ],
  WIDGET_REMOVE: ['Remove from the screen', '从屏幕移除', 'إزالة من الشاشة'],
  WIDGET_OTHER: ['Something else', '其他内容', 'شيء آخر'],
  WIDGET_SCENE: ['Scene', '场景', 'مشهد'],
  WIDGET_ELSEWHERE: ['Not in this home', '不在此家庭中', 'ليس في هذا المنزل'],
  WIDGETS_FULL: [
    'The screen is full ({{count}}). Remove something first.',
    '屏幕已满（{{count}} 个），请先移除一些。',
    'الشاشة ممتلئة ({{count}}). أزل شيئًا أولًا.',
  ],
  WIDGETS_UNKNOWN: ['The panel hasn’t reported yet', '面板尚未上报', 'لم تبلّغ اللوحة بعد'],
  WIDGETS_UNKNOWN_DESC: [
    'You’ll see here what’s on its screen as soon as it does.',
    '面板上报后，屏幕内容会显示在这里。',
    'سيظهر ما على شاشتها هنا فور إبلاغها.',
  ],
  WIDGETS_NONE: ['Nothing to add yet', '暂无可添加的内容', 'لا شيء لإضافته بعد'],
  WIDGETS_NONE_DESC: [
    'Switches, plugs, lights and scenes in this home appear here.',
    '此家庭中的开关、插座、灯和场景会显示在这里。',
    'تظهر هنا مفاتيح هذا المنزل ومقابسه وأضواؤه ومشاهده.',
  ],
  WIDGETS_DEVICES: ['Devices', '设备', 'الأجهزة'],
  WIDGETS_GROUPS: ['Groups', '群组', 'المجموعات'],
  WIDGETS_SCENES: ['Scenes', '场景', 'المشاهد'],

  SCREEN_SETTINGS: ['Wallpaper and dimming', '壁纸与亮度', 'الخلفية والتعتيم'],
  SCREEN_WALLPAPER: ['Wallpaper', '壁纸', 'الخلفية'],
  SCREEN_WALLPAPER_NUMBER: ['Wallpaper {{number}}', '壁纸 {{number}}', 'الخلفية {{number}}'],
  SCREEN_DIM: ['Dim at night', '夜间变暗', 'تعتيم ليلًا'],
  SCREEN_DIM_FROM: ['Dim from', '变暗时间', 'التعتيم من'],
  SCREEN_DIM_CHOOSE: ['Choose a time', '选择时间', 'اختر وقتًا'],
  SCREEN_DIM_NOTE: [
    'A dim screen won’t disturb anyone’s sleep.',
    '屏幕变暗，不影响睡眠。',
    'الشاشة المعتمة لا تزعج نوم أحد.',
  ],
  ENERGY_SAVING_MODE: ['Save energy', '节能模式', 'توفير الطاقة'],
  ENERGY_SAVING_NOTE: [
    'The screen turns off while no one is using it.',
    '无人使用时屏幕会熄灭。',
    'تنطفئ شاشتها عندما لا يستخدمها أحد.',
  ],
  ENERGY_SAVING_MORE: ['Add another time', '添加时段', 'إضافة وقت آخر'],
  ENERGY_SAVING_ADD: ['Only at certain times', '仅在部分时段', 'في أوقات محددة فقط'],
} satisfies TextTable

/**
 * The keys are a contract with the code that looks them up. Some are picked inside the call, so a
 * search for `I18n.t` followed directly by the key doesn't find each use: `describeWidget` chooses
 * between `WIDGET_ELSEWHERE` and `WIDGET_OTHER` that way, and the thermostat page does so with
 * `THERMOSTAT_CHOOSE`. Search for the bare key before renaming or dropping one. The thermostat
 * page also uses keys that don't belong to this table, such as `ROOM_TEMPERATURE` and
 * `HOME_PARTLY_LOADED`.
 */
export default texts

/**
 * Merges this table's keys into the one `Texts` interface of the core module. It has to be an
 * interface, as a type alias can't be merged, and its body is empty because the members come from
 * `typeof texts`. The declaration extends the existing module only because this file is itself a
 * module, through its import and export; in a plain script it would declare a new one. Nothing of
 * it remains at run time. If another table declares the same key with a different type, the
 * compiler rejects the merged interface.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
