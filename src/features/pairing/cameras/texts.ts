/*
 * Holds the wording of the camera pages in three languages. Each key leads to a list whose places
 * stand for English, Chinese and Arabic, in this order, so a text in the wrong place would appear
 * in the wrong language. The pages never refer to this table directly: they pass a key to
 * `I18n.t`. The declaration at the end adds the keys to the shared `Texts` type, so one object
 * supplies both the wording and its types.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Judge a key by where it is used, as some names say little about their text: `REQUEST_LOCATION`
 * is the note below the id field, and `ADD_LAN_DEVICE_SMART` the note below the list of nearby
 * cameras. A placeholder such as `{{name}}` has to be spelled alike in all three languages and
 * match the property that the caller passes: with the name “Door”, `CAMERA_AT_HOME` ends in
 * “Door”. The order of the entries has no effect on the pages, which name each key themselves.
 * `satisfies` checks the shape of the table but keeps its exact keys, which a plain type
 * annotation would widen.
 */
const texts = {
  CAMERA_BY_SOUND_TEXT: [
    'Your phone sends your Wi-Fi details to the camera as a sound.',
    '手机将 Wi-Fi 信息以声波播放，摄像头接收后联网。',
    'يرسل هاتفك بيانات Wi-Fi إلى الكاميرا على شكل صوت.',
  ],
  CAMERA_BY_ID: ['By its ID', '通过设备 ID', 'بمعرّفها'],
  CAMERA_BY_ID_TEXT: [
    'For a camera that’s already on your network, for example by cable.',
    '适用于已联网的摄像头，例如通过网线连接。',
    'لكاميرا موجودة في شبكتك بالفعل، بالكابل مثلًا.',
  ],
  CAMERA_BY_CODE: ['By a code', '通过二维码', 'برمز'],
  CAMERA_BY_CODE_TEXT: [
    'The camera reads your Wi-Fi details from a code on your phone.',
    '摄像头扫描手机上的二维码获取 Wi-Fi。',
    'تقرأ الكاميرا شبكة Wi-Fi من رمز على هاتفك.',
  ],
  CAMERA_BY_WIFI: ['Over Wi-Fi', '通过 Wi-Fi', 'عبر Wi-Fi'],
  CAMERA_BY_WIFI_TEXT: [
    'Your phone sends your Wi-Fi details to cameras nearby.',
    '手机将 Wi-Fi 信息发送给附近的摄像头。',
    'يرسل هاتفك بيانات Wi-Fi إلى الكاميرات القريبة.',
  ],

  CAMERA_VOICE_HEADING: ['Get the camera ready to listen', '让摄像头准备接收声波', 'جهّز الكاميرا للاستماع'],
  CAMERA_VOICE_RESET: [
    'Turn on the camera and hold its reset button for five seconds.',
    '接通摄像头电源，长按重置键 5 秒。',
    'شغّل الكاميرا واضغط زر إعادة الضبط خمس ثوانٍ.',
  ],
  CAMERA_VOICE_SAYS: ['It says it’s ready to be set up.', '听到“等待配网”的提示音。', 'تقول إنها جاهزة للإعداد.'],
  CAMERA_VOICE_LOUD: [
    'Turn up the volume on your phone and hold it close to the camera.',
    '调高手机音量，并靠近摄像头。',
    'ارفع صوت هاتفك وقرّبه من الكاميرا.',
  ],
  MANUAL_ADD_TITLE: ['Add by ID', '手动添加', 'إضافة بالمعرّف'],
  MANUAL_ADD_DESC: ['The camera is already on your network', '摄像头已接入网络', 'الكاميرا موجودة في شبكتك'],
  CAMERA_MANUAL_CABLE: [
    'Connect the camera to your router and wait until its light is steady.',
    '将摄像头连接到路由器，等待指示灯常亮。',
    'وصّل الكاميرا بجهاز التوجيه وانتظر حتى يثبت ضوؤها.',
  ],
  CAMERA_MANUAL_LABEL: [
    'Find the ID on its label or choose the camera from a list.',
    '在标签上找到设备 ID，或从列表中选择摄像头。',
    'ابحث عن المعرّف على ملصقها، أو اخترها من القائمة.',
  ],
  DID: ['Camera ID', '摄像头 ID', 'معرّف الكاميرا'],
  PLEASE_INPUT_DID: ['Enter the ID from the label', '请输入标签上的 ID', 'أدخل المعرّف المكتوب على الملصق'],
  REQUEST_LOCATION: [
    'It’s on the camera’s label and has three parts.',
    'ID 位于摄像头标签上，由三部分组成。',
    'تجده على ملصق الكاميرا، ويتكون من ثلاثة أجزاء.',
  ],
  LAN_DEVICE: ['On your network', '局域网设备', 'في شبكتك'],
  ADD_LAN_DEVICE_SMART: [
    'Cameras your phone can find right now. Choose one to fill in its ID.',
    '手机当前发现的摄像头，点击即可填入 ID。',
    'الكاميرات التي يراها هاتفك الآن. اختر واحدة لإدخال معرّفها.',
  ],
  CAMERA_AT_HOME: [
    'You already have this camera: “{{name}}”',
    '这是你已添加的“{{name}}”',
    'لديك هذه الكاميرا بالفعل: «{{name}}»',
  ],
  CAMERA_AT_HOME_TEXT: [
    'You only need to add it again after a reset.',
    '仅在重置后才需要重新添加。',
    'لا حاجة إلى إضافتها مجددًا إلا بعد إعادة ضبطها.',
  ],
  CAMERA_ADD_AGAIN: ['Add it again', '重新添加', 'إضافتها مجددًا'],
  CAMERA_SEARCH_AGAIN: ['Search again', '重新搜索', 'البحث مجددًا'],
  ORVANE_CAMERA_DID_CHECK_ERROR: [
    'This isn’t a camera ID. Check the label again.',
    '摄像头 ID 不正确，请核对标签。',
    'هذا ليس معرّف كاميرا. تحقق من الملصق.',
  ],

  CAMERA_CODE_MAKING: ['Creating a code for your camera', '正在生成二维码', 'جارٍ إنشاء رمز لكاميرتك'],
  CAMERA_CODE_SHOW: ['Show this code to the camera', '将二维码对准摄像头', 'أظهر هذا الرمز للكاميرا'],
  CAMERA_CODE_SHOW_TEXT: [
    'Hold your phone a hand’s width from the lens until you hear a sound.',
    '将手机置于镜头前约 15 厘米，直到听到提示音。',
    'أمسك هاتفك على بعد شبر من العدسة حتى تسمع صوتًا.',
  ],
  CAMERA_CODE_TIP: [
    'The code contains your Wi-Fi password. Only show it to your camera.',
    '二维码包含 Wi-Fi 密码，请勿展示给他人。',
    'يحتوي الرمز على كلمة مرور Wi-Fi. أظهره لكاميرتك فقط.',
  ],
  CAMERA_CODE_READ: ['I heard the sound', '已听到提示音', 'سمعت الصوت'],
  CAMERA_CODE_AGAIN: ['Show the code again', '再次显示二维码', 'إظهار الرمز مجددًا'],
  CAMERA_CODE_WAIT: ['Waiting for your camera', '正在等待摄像头', 'بانتظار كاميرتك'],
  CAMERA_CODE_WAIT_TEXT: [
    'It’s joining your Wi-Fi. This may take a minute.',
    '摄像头正在连接 Wi-Fi，可能需要一分钟。',
    'إنها تنضم إلى شبكتك. قد يستغرق ذلك دقيقة.',
  ],

  CAMERAS_FOUND: ['Cameras found', '已发现摄像头', 'عُثر على كاميرات'],
  CAMERAS_FOUND_TEXT: [
    'More may appear. Deselect the ones you don’t want.',
    '可能还会出现更多设备，取消勾选不需要的。',
    'قد تظهر أخرى. ألغِ تحديد ما لا تريده.',
  ],
  RE_SCAN: ['Search again', '重新搜索', 'البحث مجددًا'],

  P2P_VIEW_HELP_INFO: ['Help with cameras', '摄像头帮助', 'مساعدة بشأن الكاميرات'],
  P2P_INDICATOR_MEAN: ['What its light means', '指示灯含义', 'معنى ضوئها'],
  P2P_RED_LIGHT_SLOW: [
    'Red, blinking slowly: waiting for your Wi-Fi',
    '红灯慢闪：等待配网',
    'أحمر يومض ببطء: تنتظر الشبكة',
  ],
  P2P_RED_LIGHT_FAST: [
    'Red, blinking quickly: connecting to your Wi-Fi',
    '红灯快闪：正在连接 Wi-Fi',
    'أحمر يومض بسرعة: تنضم إلى الشبكة',
  ],
  P2P_RED_LIGHT_NORMAL: [
    'Red, steady: starting up, or something is wrong',
    '红灯常亮：启动中或异常',
    'أحمر ثابت: تبدأ التشغيل أو بها عطل',
  ],
  P2P_BLUE_LIGHT_NORMAL: ['Blue, steady: working', '蓝灯常亮：工作正常', 'أزرق ثابت: تعمل'],
  P2P_ADD_FAIL_INFO: ['If it isn’t found', '添加失败的原因', 'إذا لم يُعثر عليها'],
  P2P_WIFI_CORRECTION: [
    'Is it a 2.4 GHz network, and is the password right?',
    '请确认使用 2.4 GHz Wi-Fi 且密码正确。',
    'هل الشبكة 2.4 غيغاهرتز وكلمة مرورها صحيحة؟',
  ],
  P2P_ROUTE_BRAND_CORRECTION: [
    'Does your router block new devices?',
    '请确认路由器未限制新设备接入。',
    'هل يمنع جهاز التوجيه الأجهزة الجديدة؟',
  ],
  P2P_DEVICE_PHONE_CLOSELY: [
    'Move your phone, camera and router closer together.',
    '让手机、摄像头和路由器靠近一些。',
    'قرّب الهاتف والكاميرا وجهاز التوجيه.',
  ],
  P2P_UN_BIND_INFO: ['If it’s in another account', '已被其他账号绑定', 'إذا كانت في حساب آخر'],
  P2P_UN_BIND_TIPS: [
    'It has to be deleted there first. Resetting the camera isn’t enough.',
    '需先在原账号中删除，仅重置摄像头无效。',
    'يجب حذفها من هناك أولًا. إعادة الضبط وحدها لا تكفي.',
  ],
  P2P_RESET_DEVICE_INFO: ['How to reset it', '如何重置', 'كيفية إعادة ضبطها'],
  P2P_RESET_DEVICE_TIPS: [
    'With the camera on, hold its reset button until you hear a sound.',
    '通电状态下长按重置键，直到听到提示音。',
    'اضغط زر إعادة الضبط والكاميرا قيد التشغيل حتى تسمع صوتًا.',
  ],
} satisfies TextTable

/**
 * The table is the only value exported here. The declaration below exists for the type checker
 * alone and leaves nothing behind at run time, so the texts themselves reach the program through
 * this export.
 */
export default texts

/**
 * Extends the types of an existing module instead of declaring a new one. The path has to lead to
 * the same module as the import at the top, and if that module moves, both must be changed.
 */
declare module '../../../core/module' {
  // Interfaces of the same name are merged, so these keys join those that `Texts` already has. It
  // must stay an interface, since a type alias can't be merged. The body is empty because
  // everything comes from `typeof texts`: a key that is added, renamed or removed in the table
  // changes the type by itself, with no second list to maintain.
  interface Texts extends TextsOf<typeof texts> {}
}
