/*
 * Holds the words for histories: who or what caused a record, what doors, sensors, motors and air
 * conditioners did, how scenes ended, and the history page itself. Each key has its text in
 * English, Chinese and Arabic, in this order. Nothing in an entry names its language, so a new
 * entry has to keep to the order. Other code refers to the texts by key: `causes` in triggers.ts,
 * for example, leads from the number 3003 to `TIME_SCENE_TRIGGERED`, and so to "By an automation
 * at a set time". The types of the keys are derived from the table, so there is no second list to
 * maintain.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * Placeholders such as `%d`, `%s1` and `{{name}}` have to be kept in each language, as values are
 * put in their place: 26.5 in `MIDEA_AIR_SET_TEMP` gives "Temperature set to 26.5 ℃". The keys
 * ending in `_SHORT` are for records with several settings, as in "On; 26.3 ℃". Keys are looked up
 * exactly as spelled, `unknow` and `TIMMER_1` included, so renaming one means changing its uses
 * too. Movement and light have no full stop, since they may be joined to "Movement. It’s dark."
 * The tests compare with the English words, so a new wording there has to be repeated in them.
 */
const texts = {
  // Who or what did it
  HISTORY_YOU: ['You', '我', 'أنت'],
  APP: ['By the app', '应用触发', 'من التطبيق'],
  DEVICE: ['By the device itself', '设备触发', 'من الجهاز نفسه'],
  VURAZAZ_OPS: ['Vurazaz', 'Vurazaz', 'Vurazaz'],
  OTP: ['By a one-time password', '一次性密码触发', 'بكلمة مرور لمرة واحدة'],
  scene: ['By a scene', '场景触发', 'بواسطة مشهد'],
  unknow: ['Unknown', '未知', 'غير معروف'],
  LOCAL_SCENES: ['By a local scene', '本地场景触发', 'بواسطة مشهد محلي'],
  DEVICE_LOCAL_BUTTON: ['By the button', '设备按键触发', 'بزر الجهاز'],
  DEVICE_SCHEDULE: ['By a schedule', '定时触发', 'حسب الجدول الزمني'],
  DEVICE_TIMER: ['By a countdown', '倒计时触发', 'بالعد التنازلي'],
  DEVICE_LOOP_TIMER: ['By a cycle', '循环定时触发', 'بالمؤقت الدوري'],
  DEVICE_POWER_ON_STATE: ['When power returned', '通电状态触发', 'عند عودة التيار الكهربائي'],
  DEVICE_INCHING: ['Switched back automatically', '点动触发', 'عاد تلقائيًا إلى حالته السابقة'],
  DEVICE_EXTERNAL_SWITCH: ['By the wall switch', '外接开关触发', 'بالمفتاح الجداري'],
  TIMMER_1: ['By a timer', '定时器触发', 'بمؤقت'],
  BY_AUTO_CONTROL: ['By automatic control', '自动控制触发', 'بالتحكم التلقائي'],
  AUTO_CONTROL_END: ['When automatic control ended', '自动控制结束', 'عند انتهاء التحكم التلقائي'],
  DEVICE_PROTECT_SETTING: ['By overload protection', '设备保护触发', 'بالحماية من الحمل الزائد'],
  ACTION_TYPE_MANUAL_TEST: ['By a manual self-test', '手动自检触发', 'بفحص ذاتي يدوي'],
  ACTION_TYPE_AUTO_TEST: ['By an automatic self-test', '自动自检触发', 'بفحص ذاتي تلقائي'],
  ACTION_TYPE_ALARM_ARREARS: ['When the credit ran out', '欠费触发', 'عند نفاد الرصيد'],
  MIDEA_MEIJU: ['Midea', '美的美居', 'Midea'],
  MI_HOME: ['Mi Home', '米家', 'Mi Home'],
  XIAO_DU: ['Xiaodu', '小度', 'Xiaodu'],
  ALICE_LOCALE: ['Alice', 'Alice', 'Alice'],
  ALEXA_LOCALE: ['Alexa', 'Alexa', 'Alexa'],
  TMALL_GENIE: ['Tmall Genie', '天猫精灵', 'Tmall Genie'],
  HILINK: ['HiLink', 'HiLink', 'HiLink'],
  MANUAL_SCENE_TRIGGERED: ['By a tap-to-run scene', '一键场景触发', 'بمشهد يعمل بلمسة'],
  SMART_SCENE_TRIGGERED: ['By an automation', '自动场景触发', 'بالأتمتة'],
  TIME_SCENE_TRIGGERED: ['By an automation at a set time', '定时场景触发', 'بأتمتة في وقت محدد'],
  SUN_SCENE_TRIGGERED: ['By an automation at sunrise or sunset', '日出日落场景触发', 'بأتمتة عند الشروق أو الغروب'],
  NFC_SCENE_TRIGGERED: ['By an NFC tag', 'NFC 标签触发', 'بوسم NFC'],
  WEBHOOK_SCENE_TRIGGERED: ['By a webhook', 'Webhook 触发', 'بواسطة Webhook'],
  BY_SIMULATED_PRESENCE: ['By “Look like you’re home”', '由“模拟在家”触发', 'بواسطة «كأنك في المنزل»'],

  // Doors, movement, alarms
  DOOR_MAGNETIC_TYPE_1: ['Low battery', '电量低', 'البطارية منخفضة'],
  DOOR_MAGNETIC_TYPE_2: ['Opened', '已打开', 'فُتح'],
  DOOR_MAGNETIC_TYPE_3: ['Closed', '已关闭', 'أُغلق'],
  DOUBLE_PRESSED: ['Pressed twice', '双击', 'ضغطتان متتاليتان'],
  DOOR_REMOVE_RECORD: ['Removed from the door', '设备被拆除', 'أُزيل عن الباب'],
  KEEP_STATUS_REMIND_RECORD: ['Open for a long time', '长时间未关', 'مفتوح منذ وقت طويل'],
  DOOR_ARMING_RECORD: ['Armed', '已布防', 'تم تفعيل الحماية'],
  DOOR_DISARMING_RECORD: ['Disarmed', '已撤防', 'تم إيقاف الحماية'],
  WIFI_MOTION: ['Movement', '有人移动', 'حركة'],
  WIFI_MOTION_NONE: ['No movement', '无人移动', 'لا حركة'],
  WIFI_MOTION_LIGHT: ['It’s light', '光线亮', 'المكان مضاء'],
  WIFI_MOTION_LIGHT_NONE: ['It’s dark', '光线暗', 'المكان مظلم'],
  CHECK_PERSON_MOVE: ['Movement', '有人移动', 'حركة'],
  CHECK_NO_PERSON_MOVE: ['No movement', '无人移动', 'لا حركة'],
  ZIGBEE_DOOR_OPENED: ['Opened', '已打开', 'فُتح'],
  ZIGBEE_DOOR_CLOSED: ['Closed', '已关闭', 'أُغلق'],
  ZIGBEE_WATER_CHECK: ['Water leak', '检测到漏水', 'تسرّب ماء'],
  ZIGBEE_WATER_NORMAL: ['Dry', '无漏水', 'لا تسرّب'],
  ZIGBEE_SMOKE_CHECK: ['Smoke', '检测到烟雾', 'دخان'],
  ZIGBEE_SMOKE_CHECK_NORMAL: ['No smoke', '无烟雾', 'لا دخان'],
  PERSON_PRESENT: ['Someone is there', '有人', 'يوجد شخص'],
  ON_ONE_PRESENT: ['No one is there', '无人', 'لا يوجد أحد'],
  RADAR_SOME_BODY_BOTTOM_TEXT: ['Someone came by', '有人经过', 'مرّ شخص'],
  AT_MODE_TRIGGER_WORNING: ['Alarm in %s1 mode: %s2', '%s1模式下触发警报：%s2', 'إنذار في وضع %s1: %s2'],
  ALARM_HAPPEN: ['Alarm', '触发警报', 'إنذار'],
  DOORBELL_RANG: ['Someone rang', '门铃响了', 'رنّ الجرس'],
  DOORBELL_ALERTED: ['Alarm', '触发警报', 'إنذار'],

  // Motors
  ROLLING_DOOR_HISTORY_OPEN: ['Opened', '已打开', 'فُتح'],
  ROLLING_DOOR_HISTORY_STOP: ['Stopped', '已停止', 'توقف'],
  ROLLING_DOOR_HISTORY_CLOSE: ['Closed', '已关闭', 'أُغلق'],
  ALL_ON_RECORD: ['All on', '已全部打开', 'شُغّل الكل'], // what happened, not an order
  ALL_OFF_RECORD: ['All off', '已全部关闭', 'أُطفئ الكل'],
  DEVICE_LIST_TRACK_PAUSE: ['Pause', '暂停', 'إيقاف مؤقت'],

  // Air conditioners
  MIDEA_AIR_SET_TEMP: ['Temperature set to %d ℃', '温度设为%d ℃', 'ضُبطت الحرارة على %d ℃'],
  MIDEA_AIR_SET_TEMP_SHORT: ['%d ℃', '%d ℃', '%d ℃'],
  MIDEA_AIR_SET_MODE_AUTO: ['Mode: auto', '模式：自动', 'الوضع: تلقائي'],
  MIDEA_AIR_SET_MODE_COOL: ['Mode: cool', '模式：制冷', 'الوضع: تبريد'],
  MIDEA_AIR_SET_MODE_HEAT: ['Mode: heat', '模式：制热', 'الوضع: تدفئة'],
  MIDEA_AIR_SET_MODE_DRY: ['Mode: dry', '模式：除湿', 'الوضع: تجفيف'],
  MIDEA_AIR_SET_MODE_FAN: ['Mode: fan', '模式：送风', 'الوضع: تهوية'],
  MIDEA_AIR_SET_SPEED: ['Fan speed set to %d%', '风速设为%d%', 'ضُبطت سرعة المروحة على %d%'],
  MIDEA_AIR_SET_SPEED_SHORT: ['Fan %d%', '风速%d%', 'المروحة %d%'],
  MIDEA_AIR_SET_SPEED_AUTO: ['Fan speed set to automatic', '风速设为自动', 'ضُبطت سرعة المروحة على التلقائي'],
  MIDEA_AIR_SET_SPEED_AUTO_SHORT: ['Fan automatic', '自动风速', 'المروحة تلقائية'],
  MIDEA_AIR_OPEN_V_SWING: ['Up and down: on', '上下摆风：开', 'أعلى وأسفل: تشغيل'],
  MIDEA_AIR_CLOSE_V_SWING: ['Up and down: off', '上下摆风：关', 'أعلى وأسفل: إيقاف'],
  MIDEA_AIR_OPEN_H_SWING: ['Side to side: on', '左右摆风：开', 'يمين ويسار: تشغيل'],
  MIDEA_AIR_CLOSE_H_SWING: ['Side to side: off', '左右摆风：关', 'يمين ويسار: إيقاف'],

  // Runs of scenes
  scene_operate_success: ['All done', '执行成功', 'اكتمل بنجاح'],
  SCENE_LOG_LIST_TASK_RESULT_FAIL: ['Something went wrong', '执行失败', 'حدث خطأ ما'],

  // The page itself
  PUSH_RECORD: ['History', '操作记录', 'السجل'],
  HISTORY_DELETE: ['Delete history', '清空记录', 'حذف السجل'],
  HISTORY_DELETE_ASK: ['Delete the history of “{{name}}”?', '清空“{{name}}”的记录？', 'هل تريد حذف سجل «{{name}}»؟'],
  HISTORY_DELETE_NOTE: [
    'It will be deleted for everyone in this home. This can’t be undone.',
    '家庭中的所有成员都将无法再查看，且无法恢复。',
    'سيُحذف لدى جميع أفراد المنزل ولا يمكن استعادته.',
  ],
  HISTORY_EMPTY_DESC: [
    'See here what this device does, and who or what made it do so.',
    '设备的动作以及由谁或什么触发，都会显示在这里。',
    'يظهر هنا ما يفعله هذا الجهاز، ومن أو ما الذي شغّله.',
  ],
} satisfies TextTable

/**
 * The table is all that this module has at run time; the type import above and the declaration
 * below are gone once compiled.
 */
export default texts

/**
 * Interfaces of the same name merge, so this adds the keys to the `Texts` that the core module
 * already has, without the core importing this table. The path must lead to that very module, and
 * the file must stay a module itself, with an import or export of its own, for this to extend it.
 */
declare module '../../core/module' {
  // The body is empty because the members come from `extends`. This relies on `satisfies` above:
  // it checks the table's shape but keeps its exact keys. With `texts: TextTable` as an
  // annotation, `typeof texts` would be just `TextTable`, and the keys written here would be lost
  // to the type.
  interface Texts extends TextsOf<typeof texts> {}
}
