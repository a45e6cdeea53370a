/*
 * Holds the wording of the camera settings: general settings, the RTSP stream, motion detection
 * and recording. Each key maps to the same text in English, Chinese and Arabic, in that order. The
 * table is used twice: its value is the default export, and its type is merged into the `Texts`
 * interface of the core module. Both come from the one constant, so a key that is added or renamed
 * here changes the value and the type together. Other code names a text by its key, as `hasTime`
 * does when it passes `RADAR_SWITCH_EFFECTIVE_CANT_SAME` to `toast`.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The position in an entry decides the language, so swapped texts would still compile but appear
 * in the wrong one. `{{from}}` and `{{to}}` in `CAMERA_DAY_BAR` are placeholders and must be
 * spelled alike in all three texts, though their place in the sentence may differ.
 * `CAMERA_FILMS_ALWAYS` quotes the labels of `FULL_TIME_REC` and `SCHEDULE_REC` in each language,
 * so a new wording of either label has to be repeated there. `satisfies` checks the entries
 * against `TextTable` without widening the constant to that type, so `typeof texts` still knows
 * every key.
 */
const texts = {
  IOT_CAMERA_MORE_SETTING: ['Camera settings', '摄像头设置', 'إعدادات الكاميرا'],
  SPEAKER_VOLUME: ['Speaker volume', '扬声器音量', 'مستوى صوت السماعة'],
  MIC_VOLUME: ['Microphone volume', '麦克风音量', 'مستوى صوت الميكروفون'],
  ENVIRONMENTAL_MODE: ['Anti-flicker', '防闪烁模式', 'منع الوميض'],
  ENVIRONMENTAL_MODE_50HZ: ['50 Hz', '50 Hz', '50 هرتز'],
  ENVIRONMENTAL_MODE_60HZ: ['60 Hz', '60 Hz', '60 هرتز'],
  TIME_ZONE_SYNC: ['Use the phone’s time zone', '同步手机时区', 'استخدام المنطقة الزمنية للهاتف'],
  IOT_CAMERA_TIME_ZONE_TITLE: ['Time zone', '时区', 'المنطقة الزمنية'],
  REBOOT_CAMERA: ['Restart camera', '重启摄像头', 'إعادة تشغيل الكاميرا'],
  MAKE_SURE_RESTART_CAMERA: [
    'Restart the camera? It will be offline for about a minute.',
    '确定重启摄像头？大约需要一分钟。',
    'إعادة تشغيل الكاميرا؟ ستكون غير متصلة لنحو دقيقة.',
  ],
  TF_CARD_FORMAT: ['Format memory card', '格式化存储卡', 'تهيئة بطاقة التخزين'],
  MAKE_SURE_FORMAT_TF_CARD: [
    'Format the memory card? All recordings on it will be deleted.',
    '确定格式化存储卡？卡上的录像将全部删除。',
    'تهيئة بطاقة التخزين؟ ستُحذف كل التسجيلات عليها.',
  ],
  CAMERA_RESTART_NOW: ['Restart', '重启', 'إعادة التشغيل'],
  CAMERA_FORMAT_NOW: ['Format', '格式化', 'تهيئة'],

  // The camera's stream for other apps
  IOT_CAMERA_RTSP_SETTING_TITLE: ['Stream to other apps', 'RTSP 设置', 'البث إلى تطبيقات أخرى'],
  IOT_CAMERA_RTSP_SETTING_IP_TEXT: ['IP settings', 'IP 获取方式', 'إعدادات IP'],
  IOT_CAMERA_RTSP_SETTING_IP_ADDRESS_TEXT: ['IP address', 'IP 地址', 'عنوان IP'],
  IOT_CAMERA_RTSP_SETTING_USER2_NAME_TITLE: ['Username', '用户名', 'اسم المستخدم'],
  IOT_CAMERA_RTSP_SETTING_USER2_PWD_TITLE: ['Stream password', '视频流密码', 'كلمة مرور البث'],
  IOT_CAMERA_RTSP_SETTING_SUBMIT_BTN_TEXT: ['Save and show the address', '提交并查看地址', 'حفظ وعرض العنوان'],
  IOT_CAMERA_RTSP_SETTING_RESET_BTN_TEXT: ['Change these settings', '重新设置', 'تغيير هذه الإعدادات'],
  IOT_CAMERA_RTSP_SETTING_DESC_TEXT: [
    'Video players and recorders on your home network can show the camera’s live view through an RTSP address.',
    '家庭网络中的播放器和录像机可以通过 RTSP 地址观看实时画面。',
    'يمكن للمشغّلات وأجهزة التسجيل في شبكة منزلك عرض صورة الكاميرا المباشرة عبر عنوان RTSP.',
  ],
  PASSWORD_VERIFY_FAILED: [
    "The password can’t contain any of these characters: @ % & + ? ' /",
    "密码不能包含以下字符：@ % & + ? ' /",
    "لا يمكن أن تحتوي كلمة المرور على أي من هذه الرموز: @ % & + ? ' /",
  ],
  IOT_CAMERA_RTSP_USER2_PWD_ERROR: [
    'The password can only contain letters A–Z, numbers and symbols',
    '密码只能包含拉丁字母、数字和符号',
    'يمكن أن تحتوي كلمة المرور على حروف لاتينية وأرقام ورموز فقط',
  ],
  IOT_CAMERA_RTSP_USER2_PWD_LEN_ERROR: [
    'The password can’t be longer than 32 characters',
    '密码不能超过 32 个字符',
    'لا يمكن أن تتجاوز كلمة المرور 32 رمزًا',
  ],
  IOT_CAMERA_RTSP_IP_ADDRESS_ERROR: ['This isn’t an IP address', 'IP 地址不正确', 'هذا ليس عنوان IP صحيحًا'],

  IOT_CAMERA_RTSP_NO_ADDRESS: [
    'Saved. The camera has no address on your network yet. Try again in a moment.',
    '已保存。摄像头尚未获得网络地址，请稍后再试。',
    'تم الحفظ. لم تحصل الكاميرا على عنوان في شبكتك بعد. أعد المحاولة بعد لحظات.',
  ],

  // Motion detection
  TO_MONITOR_MOVING_OBJ: ['Detects movement in the picture', '侦测画面中移动的物体', 'تكشف الكاميرا الحركة في الصورة'],
  CAMERA_SENSITIVITY: ['Sensitivity', '灵敏度', 'الحساسية'],
  LOW_SENSITIVITY: ['Low', '低灵敏度', 'منخفضة'],
  MEDIUM_SENSITIVITY: ['Medium', '中灵敏度', 'متوسطة'],
  HIGHT_SENSITIVITY: ['High', '高灵敏度', 'عالية'],
  CAMERA_NOTIFICATION_PUSH: ['Notify me', '推送通知', 'إرسال إشعار لي'],
  CAMERA_MOTION_TIME: ['Active times', '侦测时间', 'وقت المراقبة'],
  CAMERA_OWNER_ONLY: [
    'Only the owner of the camera can change this',
    '只有摄像头的主人可以更改',
    'مالك الكاميرا وحده يمكنه تغيير هذا',
  ],
  PLEASE_SELECT_DATE_FIRST: ['Choose at least one day', '请先选择日期', 'اختر يومًا واحدًا على الأقل'],
  RADAR_SWITCH_EFFECTIVE_CANT_SAME: [
    'Start and end can’t be the same',
    '开始时间和结束时间不能相同',
    'لا يمكن أن يتطابق وقت البدء ووقت الانتهاء',
  ],
  CAMERA_HOURS_DIFFER: [
    'The times differ from day to day. They stay as they are until you choose new ones here.',
    '每天的时段不同。在此选择新时段之前，它们保持不变。',
    'تختلف الساعات من يوم إلى آخر، وتبقى كما هي حتى تختار غيرها هنا.',
  ],
  CAMERA_ZONE_DIFFERS: [
    'These times follow the camera’s own clock, which isn’t in your phone’s time zone.',
    '这些时间以摄像头自己的时钟为准，其时区与本手机不同。',
    'تتبع هذه الأوقات ساعة الكاميرا، وهي في منطقة زمنية غير منطقة هذا الهاتف.',
  ],
  CAMERA_DAY_BAR: ['From {{from}} to {{to}}', '从 {{from}} 到 {{to}}', 'من {{from}} إلى {{to}}'],

  // Recording
  IOT_CAMERA_LOCAL_RECORD_SWITCH_TITLE: ['Record on the camera', '本地录像', 'التسجيل على الكاميرا'],
  IOT_CAMERA_LOCAL_RECORD_BTN_TITLE: ['Recordings on the card', '查看本地录像', 'التسجيلات على البطاقة'],
  IOT_CAMERA_SET_UP_LOCAL_RECORD: [
    'The camera now records to its card',
    '已开启本地录像',
    'تسجّل الكاميرا على بطاقتها الآن',
  ],
  IOT_CAMERA_NO_TF_CARD_ERROR: ['No memory card in the camera', '摄像头中没有存储卡', 'لا توجد بطاقة تخزين في الكاميرا'],
  TFCARD_STATUS: ['Memory card', '存储卡状态', 'بطاقة التخزين'],
  TFCARD_TOTAL_SIZE: ['Size', '总容量', 'السعة'],
  TFCARD_REMAIN_SIZE: ['Free', '剩余容量', 'المساحة المتاحة'],
  RECORD_MODE: ['When to record', '录像模式', 'وقت التسجيل'],
  CAMERA_MODE_RESTS: [
    'To change when the camera records, turn off recording first.',
    '请先关闭本地录像，再更改录像模式。',
    'أوقف التسجيل لتغيير وقته.',
  ],
  REC_MODE: ['When to record', '录像模式', 'وقت التسجيل'],
  FULL_TIME_REC: ['All the time', '全天录像', 'طوال الوقت'],
  SCHEDULE_REC: ['At set times', '计划录像', 'في أوقات محددة'],
  REC_TIMES: ['Set the times', '设置时间段', 'ضبط الأوقات'],
  CAMERA_FILMS_ALWAYS: [
    'You have chosen “All the time”. To set times, choose “At set times” on the previous page.',
    '已选择“全天录像”。如需设置时间段，请在上一页选择“计划录像”。',
    'اخترت «طوال الوقت». لتحديد الأوقات، اختر «في أوقات محددة» في الصفحة السابقة.',
  ],
  PHONE_CAMERA_FILMS: ['Record movement', '录制移动画面', 'تسجيل الحركة'],
  PHONE_CAMERA_FILMS_NOTE: [
    'The phone saves a short clip of each movement.',
    '每次检测到移动时，手机会保存一段短视频。',
    'يحتفظ الهاتف بمقطع قصير لكل حركة.',
  ],
  PHONE_CAMERA_NEEDS_PICTURE: [
    'Open the live view first. The camera can’t be reached without it.',
    '请先打开实时画面，否则无法连接摄像头。',
    'افتح الصورة المباشرة أولًا، فمن دونها لا يمكن الوصول إلى الكاميرا.',
  ],
} satisfies TextTable

/**
 * This is the part that exists at run time. The declaration below adds only types, so a text can
 * be shown only if this object is also handed to the code that looks texts up.
 */
export default texts

/**
 * Because this file has imports and exports, the block extends the existing module instead of
 * declaring a new one, and TypeScript merges this `Texts` with the other declarations of that
 * interface. The body stays empty, as the members come from `TextsOf<typeof texts>`. The path must
 * lead to the same module as the import at the top, so both change if the file moves.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
