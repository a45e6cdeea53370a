/*
 * Holds the wording of the recording lists and the player in English, Chinese and Arabic. The
 * table is the single source for both the texts and their keys: its type is merged into the
 * app-wide `Texts` interface at the end, so a key added here is known to the type checker without
 * a second edit.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The position in an array decides the language: English first, then Chinese, then Arabic.
 * Swapping two entries still type-checks, because they are all strings, but shows the wrong
 * language. Names in double braces, such as {{day}} or {{speed}}, are filled in at run time and
 * must be spelled the same in all three, though they may stand at a different place in the
 * sentence. The two switch names start in lower case in English so that they fit inside one, as in
 * “To see recordings here, turn on motion detection.”
 */
const texts = {
  MY_CLOUD_SERVICE: ['Cloud recordings', '云端录像', 'تسجيلات السحابة'],
  VIDEO_LIST: ['Recordings', '录像列表', 'التسجيلات'],
  CAMERA_TAB_CLOUD: ['Cloud', '云端', 'السحابة'],
  CAMERA_TAB_CARD: ['Card', '存储卡', 'البطاقة'],
  CAMERA_TAB_PHONE: ['This phone', '本机', 'هذا الهاتف'],
  CAMERA_KINDS: ['Show', '显示', 'إظهار'],
  CAMERA_KIND_ALL: ['All', '全部', 'الكل'],
  CAMERA_KIND_EVENT: ['Events', '事件', 'الأحداث'],
  CAMERA_KIND_HUMAN: ['People', '人形', 'الأشخاص'],

  // What started a recording
  MOTION_DETECTION_ALERT: ['Movement', '移动侦测报警', 'حركة'],
  CAMERA_SIGN_EVENT: ['Event', '事件录像', 'حدث'],
  CAMERA_SIGN_ALWAYS: ['All-day recording', '全天录像', 'تسجيل طوال اليوم'],
  CAMERA_SIGN_PLAN: ['Scheduled recording', '计划录像', 'تسجيل مجدول'],

  // No recordings
  NO_CLOUD_VIDEOS: ['No cloud recordings yet', '云端暂无录像', 'لا توجد تسجيلات في السحابة بعد'],
  CAMERA_NONE_YET: ['None found so far', '暂未找到', 'لم يُعثر على شيء حتى الآن'],
  CAMERA_SEARCHED: ['Searched back to: {{day}}', '已查找至 {{day}}', 'شمل البحث ما يعود إلى {{day}}'],
  CAMERA_SEARCH_ON: ['Look further back', '继续往前查找', 'البحث في وقت أبعد'],
  NO_VIDEOS: ['No recordings on the card yet', '存储卡中暂无录像', 'لا شيء على البطاقة بعد'],
  CAMERA_QUIET_DAY: ['A quiet day', '这一天很平静', 'يوم هادئ'],
  CAMERA_QUIET_DAY_NOTE: [
    'Nothing was recorded. A dot marks the days with recordings.',
    '当天没有录像。带圆点的日期有录像。',
    'لم يُسجَّل شيء. تدل النقطة على الأيام التي بها تسجيلات.',
  ],
  VIDEO_NOT_AVAILABLE: ['No recordings to show', '暂无录像', 'لا توجد تسجيلات لعرضها'],
  CAMERA_NO_PHONE_CLIPS: ['No clips on this phone yet', '本机暂无录像', 'لا توجد مقاطع على هذا الهاتف بعد'],
  CAMERA_NO_PHONE_CLIPS_NOTE: [
    'Tap “Record” below the live view to save a clip here.',
    '在实时画面下点击“录像”，即可保存在这里。',
    'اضغط «تسجيل» أسفل الصورة المباشرة للاحتفاظ بمقطع هنا.',
  ],
  CAMERA_ENABLE_PLEASE: [
    'To see recordings here, turn on {{feature}}.',
    '要在此查看录像，请开启{{feature}}。',
    'لرؤية التسجيلات هنا، شغّل {{feature}}.',
  ],
  CAMERA_ENABLE_BOTH: [
    'To see recordings here, turn on {{motion}} or {{events}}.',
    '要在此查看录像，请开启{{motion}}或{{events}}。',
    'لرؤية التسجيلات هنا، شغّل {{motion}} أو {{events}}.',
  ],
  CAMERA_MOTION_DETECTION_SWITCH: ['motion detection', '移动侦测', 'كشف الحركة'],
  CAMERA_EVENT_DETECTION_SWITCH: ['event recording', '事件录像', 'التسجيل عند الأحداث'],
  TFCARD_NOT_INSERT: ['No memory card in the camera', '摄像头未插入存储卡', 'لا توجد بطاقة تخزين في الكاميرا'],
  PLEASE_ENABLE_LOCAL_REC: [
    'Recording to the memory card is off. You can turn it on in the camera’s settings.',
    '本地录像未开启，请在摄像头设置中开启。',
    'لا تسجّل الكاميرا على بطاقتها. يمكنك تشغيل ذلك في إعداداتها.',
  ],
  WAIT_FOR_CAPTUREING: ['Reading the card…', '正在读取存储卡…', 'جارٍ قراءة البطاقة…'],
  CAMERA_NO_TIME: ['No date', '无日期', 'بلا تاريخ'],
  CAMERA_TIME_UNKNOWN: ['Time unknown', '时间未知', 'وقت غير معروف'],

  // The player
  LATEST_EVENT: ['Latest', '最新事件', 'الأحدث'],
  CAMERA_DAY_HAS_EVENTS: ['has recordings', '有录像', 'بها تسجيلات'],
  CAMERA_CHOOSE_RECORDING: ['Choose a recording below', '请在下方选择录像', 'اختر تسجيلًا أدناه'],
  VIDEO_LOADING_PLZ_WAIT: ['The clip is still loading', '视频加载中，请稍候', 'لا يزال المقطع قيد التحميل'],
  VIDEO_LOADED_FAILED: ['Couldn’t load the clip', '视频加载失败', 'تعذّر تحميل المقطع'],
  VIDEO_SAVE_DICM: ['Clip saved to your gallery', '视频已保存到相册', 'حُفظ المقطع في معرض الصور'],
  CAMERA_SAVE_CLIP: ['Save to gallery', '保存到相册', 'حفظ في المعرض'],
  CAMERA_SPEED: ['Speed {{speed}}×', '{{speed}} 倍速', 'السرعة {{speed}}×'],
  CAMERA_SOUND_OFF: ['Turn sound off', '关闭声音', 'إيقاف الصوت'],
  CAMERA_SOUND_ON: ['Turn sound on', '打开声音', 'تشغيل الصوت'],
  CAMERA_BEFORE: ['Previous recording', '上一个录像', 'التسجيل السابق'],
  CAMERA_NEXT: ['Next recording', '下一个录像', 'التسجيل التالي'],
  CAMERA_DELETE_RECORDING: ['Delete {{name}}', '删除 {{name}}', 'حذف {{name}}'],
  CONFIRM_DELETE_EVENT_FOR: ['Delete this recording permanently?', '确定永久删除这条录像？', 'حذف هذا التسجيل نهائيًا؟'],
  DELETE_EVENT_SUCCESS: ['Recording deleted', '录像已删除', 'حُذف التسجيل'],
} satisfies TextTable

/**
 * `satisfies` checks the table's shape but keeps its exact keys. Annotating the constant as
 * `TextTable` instead could widen its type, and `typeof texts` below would then no longer list the
 * keys.
 */
export default texts

/**
 * Adds these keys to the `Texts` interface of the core module by declaration merging. It exists
 * for the type checker alone and leaves nothing at run time. The path has to resolve to the same
 * module as the import at the top.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
