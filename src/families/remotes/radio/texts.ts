import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  REMOTE_EMPTY_DESC: [
    'Add one, then teach its buttons to the hub.',
    '添加遥控器后，让网关学习其按键。',
    'أضف جهازًا ثم علّم الموزّع أزراره.',
  ],
  LONG_PRESS_TO_STUDY: ['Hold a button to teach it to the hub', '长按按键即可学习', 'اضغط مطولًا على زر لتعليمه للموزّع'],
  LONG_PRESS_STUDY_COUNTDOWN: ['Keep holding: %d', '继续按住：%d', 'واصل الضغط: %d'],
  KEY_SWITCH_UN_STUDY: [
    'The hub hasn’t learned this button yet. Hold it to start.',
    '该按键尚未学习，请长按开始学习。',
    'لم يتعلّم الموزّع هذا الزر بعد. اضغطه مطولًا للبدء.',
  ],
  RF_NOT_LEARNED: ['Not learned yet', '未学习', 'لم يُتعلَّم بعد'],
  HUBS_REMOTE_MAX_ADD: [
    'The hub can’t store any more remotes (maximum: %d)',
    '最多可添加 %d 个遥控器',
    'لا يتسع الموزّع لمزيد من أجهزة التحكم (الحد الأقصى: %d)',
  ],
  RF_BRIDGE_DOORBEEL_TEXT: ['Last ring', '最近响铃', 'آخر رنين'],
  RF_BRIDGE_RECENTLY_ALARM: ['Last alarm', '最近警报', 'آخر إنذار'],
  RF_NEVER: ['Not yet', '暂无', 'ليس بعد'],
  RF_DELETE_NOTE: [
    'The codes and timers of {{name}} will also be deleted, and scenes can no longer use it.',
    '“{{name}}”的编码、定时和场景动作将一并删除。',
    'ستُحذف أيضًا رموز {{name}} ومؤقتاته، ولن تستطيع المشاهد استخدامه بعد ذلك.',
  ],

  // A new remote
  RF_NEW_REMOTE: ['New remote', '添加遥控器', 'جهاز تحكم جديد'],
  RF_NEW_REMOTE_NOTE: [
    'You can teach its buttons later, on the hub’s page.',
    '添加后可在网关页面学习按键。',
    'يمكنك تعليم أزراره لاحقًا في صفحة الموزّع.',
  ],
  RF_KIND: ['Type', '类型', 'النوع'],
  RF_CHOOSE_KIND: ['Choose a type', '请选择遥控器类型', 'اختر النوع'],
  RF_KIND_1: ['One button', '单键遥控器', 'زر واحد'],
  RF_KIND_2: ['Two buttons', '双键遥控器', 'زران'],
  RF_KIND_3: ['Three buttons', '三键遥控器', 'ثلاثة أزرار'],
  RF_KIND_4: ['Four buttons', '四键遥控器', 'أربعة أزرار'],
  RF_KIND_CURTAIN: ['Curtain', '窗帘', 'ستارة'],
  RF_KIND_ALARM: ['Alarm', '警报器', 'إنذار'],
  RF_KIND_DOORBELL: ['Doorbell', '门铃', 'جرس الباب'],
  RF_CURTAIN_OPEN: ['Open', '打开', 'فتح'],
  RF_CURTAIN_PAUSE: ['Stop', '停止', 'إيقاف'],
  RF_CURTAIN_CLOSE: ['Close', '关闭', 'إغلاق'],
  RF_KEYS: ['Buttons', '按键', 'الأزرار'],

  // Learning
  RF_LEARN_NOW: [
    'Press “{{name}}” on the old remote',
    '请按下原遥控器上的“{{name}}”',
    'اضغط «{{name}}» على جهاز التحكم القديم',
  ],
  RF_LEARN_HELP: [
    'Stand near the hub and press the button until the hub receives the signal.',
    '请靠近网关，按住按键直到网关收到信号。',
    'قف قرب الموزّع واضغط الزر حتى يلتقط الإشارة.',
  ],
  RF_LEARNS_OTHER: [
    'Another phone is teaching the hub a button now',
    '另一部手机正在让网关学习按键',
    'هاتف آخر يعلّم الموزّع زرًا الآن',
  ],
  RF_NOT_LISTENING: ['The hub isn’t ready to learn', '网关未进入学习状态', 'الموزّع غير جاهز للتعلّم'],

  // History
  ALARM_RECORD: ['Alarms', '警报记录', 'الإنذارات'],
  ZIGBEE_SUB_SENSOR_DATA_EMPTY: ['No records yet', '暂无记录', 'لا توجد سجلات بعد'],
  CLEAR_RECORD: ['Clear', '清空记录', 'مسح'],
  IS_CLEAR_RECORD_HISTORY: ['Clear all these records?', '确定清空全部记录吗？', 'هل تريد مسح كل هذه السجلات؟'],

  // Scenes and settings
  ALARM_TRIGGER: ['Sound the alarm', '触发警报', 'إطلاق الإنذار'],
  ALARM_TRIGGER_PREMISE: [
    'This only works while the hub is armed.',
    '仅在布防状态下生效。',
    'لا يعمل ذلك إلا والموزّع في وضع الحماية.',
  ],
  RF_HEARS_ARMED: [
    'This only starts the scene while the hub is armed.',
    '仅在网关布防时触发场景。',
    'لا يبدأ هذا المشهد إلا والموزّع في وضع الحماية.',
  ],
  RF_GOES_OFF: ['{{name}} goes off', '“{{name}}”触发', 'انطلق {{name}}'],
  RF_RINGS: ['{{name}} rings', '“{{name}}”响铃', 'رنّ {{name}}'],
  RF_REMOTE_PRESSED: ['A remote is pressed', '按下遥控器', 'ضُغط جهاز تحكم'],
  PLEASE_SELECT_REMOTE_BUTTON: ['Choose a button', '请选择按键', 'اختر زرًا'],
  RF_ARMED: ['Armed', '布防中', 'الحماية مفعّلة'],
  RF_NOT_ARMED: ['Not armed', '未布防', 'الحماية متوقفة'],
  RF_ARMED_NOTE: [
    'Its remotes only start scenes while it’s armed.',
    '仅在布防时遥控器才能触发场景。',
    'لا تشغّل أجهزة التحكم التابعة له المشاهد إلا والحماية مفعّلة.',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
