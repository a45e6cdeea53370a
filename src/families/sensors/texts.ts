/*
 * Holds the words of the sensor pages, in English, Chinese and Arabic for each key, and makes the
 * keys known to the type checker. The table is the single source: `typeof texts` carries its keys
 * into the `Texts` interface at the end, so a new entry needs no second declaration. Names in
 * double braces are filled in by the code that asks for the text.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * The position in the list decides the language: English, Chinese, Arabic. Swapped texts still
 * compile, as they are all strings. A placeholder has to be spelt alike in the three: `SensorPage`
 * passes `state` to SENSOR_BEFORE, so "Open" gives "Before that: Open". Some keys are also
 * returned as results, such as SENSOR_NO_DAY and TIME_TO_DEFENSE_EQUAL from the check of the
 * arming times, so look for the quoted name before renaming one. ADD_SUB_DEVICE_LIMIT has its
 * number written into the words, so a new limit means changing the three texts.
 */
const texts = {
  SENSOR_NO_REPORT: ['No report yet', '尚未上报状态', 'لم يبلّغ بعد'],
  SENSOR_BEFORE: ['Before that: {{state}}', '此前：{{state}}', 'قبل ذلك: {{state}}'],
  DOOR_TAKEN_OFF: ['Removed from the door', '已被拆下', 'نُزع عن الباب'],
  SENSOR_NOT_PRESSED: ['Not pressed yet', '尚未按下', 'لم يُضغط بعد'],
  REPEATER_WORKING: ['Working', '工作中', 'يعمل'],
  REPEATER_NOTE: ['It extends the range of your hub.', '正在延伸网关的信号范围。', 'يوسّع نطاق إشارة الموزّع.'],

  // Sensor centre
  SENSOR_DUST: ['Dust', '粉尘', 'الغبار'],
  SENSOR_LIGHT: ['Brightness', '光照', 'السطوع'],
  SENSOR_NOISE: ['Noise', '噪音', 'الضجيج'],

  // Settings
  SENSOR_PUSH: ['Notifications', '消息通知', 'الإشعارات'],
  SENSOR_PUSH_TITLE: ['Notify me when', '以下情况通知我', 'أشعرني عندما'],
  SENSOR_PUSH_NOTE: [
    'On all phones where you’re signed in.',
    '通知会发送到你登录的所有手机。',
    'على جميع الهواتف التي سجّلت الدخول فيها.',
  ],
  SENSOR_PUSH_OPEN: ['It opens', '门窗打开', 'يُفتح'],
  SENSOR_PUSH_CLOSE: ['It closes', '门窗关闭', 'يُغلق'],
  SENSOR_PUSH_REMOVE: ['Someone removes the sensor', '传感器被拆下', 'يُنزع المستشعر'],
  SENSOR_PUSH_MOTION: ['Someone moves', '有人移动', 'يتحرك شخص'],
  SENSOR_PUSH_LIGHT: ['It gets light or dark', '光线明暗变化', 'يتغيّر الضوء'],
  KEEP_STATUS_REMIND: ['Left open', '未关提醒', 'تُرك مفتوحًا'],
  KEEP_STATUS_REMIND_NOTE: [
    'Tells you when the door or window has been open for this long.',
    '门窗持续打开达到设定时间后提醒你。',
    'يذكّرك عندما يبقى الباب أو النافذة مفتوحًا لهذه المدة.',
  ],
  KEEP_STATUS_AFTER: ['Remind me after', '提醒时间', 'ذكّرني بعد'],
  TIME_TO_DEFENSE: ['Arm automatically', '定时布防', 'تفعيل تلقائي'],
  TIME_TO_DEFENSE_NOTE: [
    'The sensor arms at the first time and disarms at the second.',
    '传感器会在开始时间自动布防，在结束时间自动撤防。',
    'يفعّل المستشعر الحماية في الوقت الأول ويوقفها في الثاني.',
  ],
  TIME_TO_DEFENSE_EQUAL: ['The two times can’t be the same', '开始时间和结束时间不能相同', 'لا يمكن أن يتساوى الوقتان'],
  SENSOR_NO_DAY: ['Choose at least one day', '请至少选择一天', 'اختر يومًا واحدًا على الأقل'],
  SENSITIVITY_NOTE: [
    '“High” also detects someone sitting still. Choose a lower level if the sensor reacts to pets or curtains.',
    '灵敏度高时可感知静坐的人；如被宠物或窗帘误触发，请调低。',
    'الحساسية المرتفعة ترصد حتى من يجلس ساكنًا. خفّضها إن تأثرت بالحيوانات أو الستائر.',
  ],
  HOLD_TIME_NOTE: [
    'How long the sensor keeps reporting presence after the last movement.',
    '最后一次检测到移动后，传感器在此时间内仍显示“有人”。',
    'المدة التي يستمر فيها المستشعر في الإبلاغ عن وجود شخص بعد آخر حركة.',
  ],

  // Doorbell
  ADDING_SUB_DEVICE: ['Looking for accessories', '正在搜索配件', 'جارٍ البحث عن الملحقات'],
  ADDING_SUB_DEVICE_TIPS: [
    'Hold the accessory’s button for five seconds until its light blinks.',
    '长按配件按键 5 秒，直到指示灯闪烁。',
    'اضغط زر الملحق خمس ثوانٍ حتى يومض ضوؤه.',
  ],
  SUB_DEVICE_FOUND: ['Accessories found: {{count}}', '已找到配件：{{count}}', 'الملحقات التي عُثر عليها: {{count}}'],
  NO_ACCESSORIES_FOUND: ['No accessories found', '未找到配件', 'لم يُعثر على أي ملحق'],
  ADD_SUB_DEVICE_LIMIT: [
    'A doorbell can have up to 16 accessories',
    '最多可添加 16 个配件',
    'يتسع الجرس لـ 16 ملحقًا على الأكثر',
  ],
  DOORBELL_ACCESSORIES: ['Accessories: {{number}}', '配件：{{number}}', 'الملحقات: {{number}}'],
  DOORBELL_EMPTY: ['No accessories yet', '还没有配件', 'لا ملحقات بعد'],
  DOORBELL_EMPTY_DESC: [
    'Add the button at your door, and the sensors that should ring here.',
    '添加门口的按钮，以及需要在此响铃的传感器。',
    'أضف زر الجرس عند بابك والمستشعرات التي ينبغي أن ترنّ هنا.',
  ],
  DOORBELL_KIND_RING: ['Bell button', '门铃按钮', 'زر الجرس'],
  DOORBELL_KIND_ALERT: ['Alarm sensor', '报警传感器', 'مستشعر إنذار'],
  DOORBELL_CHOSEN: ['Selected', '已选择', 'محدّد'],
  HOST_SETTING: ['Chime settings', '主机设置', 'إعدادات الجرس الداخلي'],
  CHANGE_NAME: ['Rename', '修改名称', 'إعادة التسمية'],
  ACCESSORY_GONE: [
    'This accessory no longer belongs to the doorbell',
    '该配件已不属于此门铃',
    'لم يعد هذا الملحق تابعًا للجرس',
  ],
  ACCESSORY_NAME: ['Name', '配件名称', 'الاسم'],
  DOORBELL_BY_MESSAGE: ['Message', '留言', 'رسالة'],
  DOORBELL_BY_BELL: ['Bell', '铃声', 'جرس'],
  DOORBELL_MESSAGE: ['Message text', '留言内容', 'نص الرسالة'],
  DOORBELL_MESSAGE_EMPTY: ['Enter a message', '请输入留言内容', 'أدخل رسالة'],
  DOORBELL_SOUND: ['Read it aloud', '语音播报', 'قراءتها بصوت عالٍ'],
  DOORBELL_OPTION_BELL: ['Bell', '铃声', 'النغمة'],
  DOORBELL_OPTION_VOLUME: ['Volume', '音量', 'مستوى الصوت'],
  DOORBELL_OPTION_COUNT: ['Repeats', '播放次数', 'عدد المرات'],
  DOORBELL_OPTION_TERMINAL: ['Ring on', '响铃设备', 'الرنين على'],
  DOORBELL_VOLUME_OFF: ['Off', '关闭', 'صامت'],
  DOORBELL_ONCE: ['Once', '1 次', 'مرة'],
  DOORBELL_TWICE: ['Twice', '2 次', 'مرتان'],
  DOORBELL_THRICE: ['Three times', '3 次', 'ثلاث مرات'],
  DOORBELL_HOST: ['Chime', '主机', 'الجرس الداخلي'],
  DOORBELL_PHONE: ['Phone', '手机', 'الهاتف'],
  DOORBELL_BOTH: ['Chime and phone', '主机和手机', 'الجرس الداخلي والهاتف'],
  DOORBELL_BELL: ['Bell {{number}}', '铃声 {{number}}', 'نغمة {{number}}'],
  LEAVE_HOME_NOTE: [
    'Alarm sensors only sound an alarm while you’re away.',
    '仅在离家时，报警传感器才会报警。',
    'لا تطلق المستشعرات الإنذار إلا وأنت خارج المنزل.',
  ],
  ADD_DO_NOT_DISTURB_SCHEDULE: ['New quiet time', '添加勿扰时段', 'وقت هدوء جديد'],
  EDIT_DO_NOT_DISTURB_SCHEDULE: ['Quiet time', '编辑勿扰时段', 'وقت الهدوء'],
  DO_NOT_DISTURB_TIPS: [
    'The end must be later than the start, on the same day',
    '结束时间须晚于开始时间，且在同一天',
    'يجب أن تكون النهاية بعد البداية في اليوم نفسه',
  ],
  DO_NOT_DISTURB_ON: ['Use this quiet time', '启用', 'تفعيل'],
  DO_NOT_DISTURB_EMPTY: ['No quiet times yet', '没有勿扰时段', 'لا أوقات هدوء'],
  DO_NOT_DISTURB_DESC: [
    'Add the hours when no one should be disturbed.',
    '添加不希望被打扰的时段。',
    'أضف الساعات التي لا ينبغي فيها إزعاج أحد.',
  ],
} satisfies TextTable

/**
 * `satisfies` above checks the shape without widening the type, so the exported table keeps its
 * exact keys. Annotating it as `TextTable` instead could lose them, and with them what the
 * declaration below adds.
 */
export default texts

/**
 * Merges into the interface of the existing module instead of creating a new one. That works
 * because this file has imports and exports of its own and the path leads to the same module as
 * the import at the top; if the file moves, both paths have to change.
 */
declare module '../../core/module' {
  // The body stays empty because the members come from `TextsOf`. An interface can extend such a
  // type only while its keys are known to the compiler, which is one more reason to keep the table
  // a plain literal without computed keys.
  interface Texts extends TextsOf<typeof texts> {}
}
