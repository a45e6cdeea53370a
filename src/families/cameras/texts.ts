/*
 * Holds the words that the camera pages show, as one table from a key to three strings: English,
 * Chinese and Arabic, in that order. Components name a key in `I18n.t`, for example
 * `I18n.t('CAMERA_BATTERY', { percent })`, and pass the values for the placeholders of that text.
 * The table is a plain constant and the default export, and the block at the end derives types
 * from it and merges them into `Texts` of `core/module`. A key is therefore written once, here,
 * and the types follow it. The groups in the table follow the places where the words appear, and
 * their order has no effect on the result.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * The place in a row decides the language, so a new text needs its three strings in the same
 * order; two swapped strings still compile, as both are strings. A name in double braces must be
 * spelled alike in the three languages and by the caller, but may stand anywhere in the sentence:
 * `CAMERA_GATEWAY_COUNT` with count 3 and most 8 reads “Cameras: 3 of 8” in English and “摄像头：3/8”
 * in Chinese. `satisfies` checks the shape and keeps the exact keys in the type; an annotation
 * with `TextTable` would put that general type in place of the inferred one.
 */
const texts = {
  // The picture
  connected_device_wait: ['Connecting to the camera…', '正在连接摄像头…', 'جارٍ الاتصال بالكاميرا…'],
  CAMERA_LOADING: ['Loading the picture…', '正在加载画面…', 'جارٍ تحميل الصورة…'],
  CAMERA_PLAY: ['Play', '播放', 'تشغيل'],
  CAMERA_PAUSE: ['Pause', '暂停', 'إيقاف مؤقت'],
  CUSTOM_CAMERA_NETWORK_OFFLINE: [
    'Your phone is offline. Check its Wi-Fi or mobile data.',
    '手机没有网络，请检查 Wi-Fi 或移动数据。',
    'هاتفك غير متصل. تحقق من شبكة Wi-Fi أو بيانات الجوال.',
  ],
  CUSTOM_CAMERA_DEVICE_OFFLINE: [
    'The camera is offline. Check its power and its Wi-Fi.',
    '摄像头已离线，请检查它的电源和 Wi-Fi。',
    'الكاميرا غير متصلة. تحقق من وصول الكهرباء إليها ومن شبكة Wi-Fi.',
  ],
  CUSTOM_CAMERA_CONNECT_OVERTIME: [
    'The picture is taking too long to load. The camera’s Wi-Fi may be weak.',
    '画面加载超时，摄像头的 Wi-Fi 信号可能较弱。',
    'يستغرق تحميل الصورة وقتًا طويلًا. قد تكون إشارة Wi-Fi عند الكاميرا ضعيفة.',
  ],
  CUSTOM_CAMERA_CHECK_DEVICE_STATUS: [
    'The camera can’t be reached. Check that it’s on and connected.',
    '无法连接摄像头，请确认它已通电并联网。',
    'يتعذر الوصول إلى الكاميرا. تأكد من أنها تعمل ومتصلة.',
  ],
  IOT_CAMERA_LOGIN_PERSON_TOO_MUCH: [
    'Too many people are watching this camera. Try again when someone stops watching.',
    '同时观看的人数过多，请稍后再试。',
    'يشاهد هذه الكاميرا عدد كبير من الأشخاص. حاول مجددًا عندما يتوقف أحدهم عن المشاهدة.',
  ],
  CAMERA_REFUSES_PASSWORD: [
    'The camera doesn’t accept the saved password. If this keeps happening, add the camera again.',
    '摄像头拒绝了应用保存的密码。如果问题持续，请重新添加摄像头。',
    'ترفض الكاميرا كلمة المرور المحفوظة في التطبيق. إذا استمر ذلك فأضف الكاميرا من جديد.',
  ],
  CUSTOM_CAMERA_RETRY: ['Try again', '重试', 'إعادة المحاولة'],
  CAMERA_BATTERY: ['Battery {{percent}}%', '电量 {{percent}}%', 'البطارية {{percent}}%'],
  CAMERA_LEAVE_FULL_SCREEN: ['Exit full screen', '退出全屏', 'الخروج من ملء الشاشة'],

  // Tools
  CAMERA_TALK: ['Talk', '对讲', 'تحدث'],
  CAMERA_NO_MICROPHONE: [
    'The microphone can’t be used right now',
    '暂时无法使用麦克风',
    'لا يمكن استخدام الميكروفون الآن',
  ],
  CAMERA_LISTEN: ['Listen', '监听', 'استماع'],
  CAMERA_RECORD: ['Record', '录像', 'تسجيل'],
  CAMERA_PHOTO: ['Photo', '拍照', 'صورة'],
  CAMERA_FULL_SCREEN: ['Full screen', '全屏', 'ملء الشاشة'],
  CAMERA_ALL_TOOLS: ['All tools', '全部工具', 'كل الأدوات'],
  CUSTOM_CAMERA_HIGH_DEFINITION: ['High definition', '高清', 'دقة عالية'],
  CUSTOM_CAMERA_STANDARD_DEFINITION: ['Standard definition', '标清', 'دقة عادية'],
  high: ['High', '高清', 'عالية'], // quality of a picture
  quality_balanced: ['Balanced', '均衡', 'متوازنة'], // quality of a picture
  CAMERA_QUALITY_SHORT: ['Quality', '画质', 'الجودة'],
  FLASH_LIGHT: ['Light', '手电筒', 'الضوء'], // a lamp
  SIREN: ['Siren', '警报', 'صفارة الإنذار'],
  CAMERA_MUTE: ['Mute', '静音', 'كتم الصوت'],
  ROTATE: ['Rotate', '旋转', 'تدوير الصورة'],
  FLIP: ['Mirror', '镜像', 'عكس الصورة'],
  NOTES: ['Note', '提示', 'ملاحظة'],
  OPEM_MUTING: [
    'First allow muting in the camera app on the other phone.',
    '请先在另一部手机的摄像头应用中允许静音。',
    'اسمح أولًا بكتم الصوت في تطبيق الكاميرا على الهاتف الآخر.',
  ],
  SCREEN_SHOT_SAVE_DICM: ['Photo saved to your gallery', '截图已保存到相册', 'حُفظت الصورة في معرض الصور'],
  CAMERA_FRAMES: ['{{count}} fps', '{{count}} 帧/秒', '{{count}} إطار/ث'],
  VIDEO_HISTORY: ['Recordings', '视频回放', 'التسجيلات'],
  PAN_TILT: ['Turn the camera', '云台控制', 'تدوير الكاميرا'],
  EVENT_DETECTION: ['Event recording', '事件录像', 'التسجيل عند الأحداث'],
  MEARI_MOTION_CHECK: ['Motion detection', '移动侦测', 'كشف الحركة'],
  IOT_CAMERA_OVER_TURN: ['Flip picture', '画面翻转', 'قلب الصورة'],
  CAMERA_TURN: ['Turn', '转动', 'تدوير'],
  CAMERA_UP: ['Up', '向上', 'أعلى'],
  CAMERA_DOWN: ['Down', '向下', 'أسفل'],
  CAMERA_LEFT: ['Left', '向左', 'يسار'],
  CAMERA_RIGHT: ['Right', '向右', 'يمين'],
  snapshotSuccessTips: ['Photo saved', '照片已保存', 'حُفظت الصورة'],
  videoRecordSuccessTips: ['Clip saved', '视频已保存', 'حُفظ المقطع'],
  SD_CARD_MEMORY_LOW: ['Your phone is out of storage', '手机存储空间不足', 'لا توجد مساحة كافية على هاتفك'],
  PAN_TILT_ACCESSORY: ['Turn the camera', '云台控制', 'تدوير الكاميرا'],
  OTHER_ACCESSORIES: ['Accessories', '其他配件', 'ملحقات'],
  CAMERA_ACCESSORY_PROGRESS: ['Position', '位置', 'الموضع'],

  // A tablet on the wall
  PIMRA_APP_LIVE_VIDEO: ['Live view', '实时画面', 'الصورة المباشرة'],
  PIMRA_LIVE_NOTE: ['See and hear what’s going on there', '查看并收听现场情况', 'شاهد واسمع ما يجري هناك'],
  PIMRA_CALL_NOTE: ['Talk to whoever is there', '与在场的人通话', 'تحدث مع من هناك'],
  PIMRA_APP_CAMERA_PROMPT_TITLE: ['No picture from the tablet', '无法获取平板画面', 'لا توجد صورة من الجهاز اللوحي'],
  PIMRA_APP_CAMERA_PROMPT_PER: [
    'Check that its app is allowed to use the camera and microphone.',
    '请检查平板应用的摄像头和麦克风权限。',
    'تأكد من أن تطبيقه يملك إذن الكاميرا والميكروفون.',
  ],
  PIMRA_APP_CAMERA_PROMPT_NET: [
    'Check that it’s connected to the network.',
    '请检查平板的网络连接。',
    'تأكد من أنه متصل بالشبكة.',
  ],
  CAMERA_SWITCH_LENS: ['Switch camera', '切换摄像头', 'تبديل الكاميرا'],
  CAMERA_SPEAKER: ['Sound', '声音', 'الصوت'],

  // Calls
  VOICE_CALL: ['Call', '语音通话', 'اتصال'],
  CALL_RECORDS: ['Calls', '通话记录', 'المكالمات'],
  CALL_NONE: ['No calls yet', '暂无通话', 'لا مكالمات بعد'],
  CALL_NOT_CONNECTED: ['Not answered', '未接通', 'لم يُرد عليها'],
  CALL_FAILED_RECORD: ['Failed', '呼叫失败', 'فشلت'],
  CALL_DURATION: ['Call: {{time}}', '通话时长 {{time}}', 'مدة المكالمة {{time}}'],
  CALL_CONNECTING: ['Connecting…', '正在连接…', 'جارٍ الاتصال…'],
  CALL_RINGING: ['Ringing…', '正在呼叫…', 'يرن…'],
  CALL_BUSY: ['The line is busy', '对方正忙', 'الخط مشغول'],
  CALL_UNANSWERED: ['No answer', '无人接听', 'لا رد'],
  CALL_REFUSED: ['Call declined', '对方已拒绝', 'رُفضت المكالمة'],
  CALL_UNREACHED: ['The tablet can’t be reached', '无法连接平板', 'تعذّر الوصول إلى الجهاز اللوحي'],
  CALL_ENDED: ['Call ended', '通话已结束', 'انتهت المكالمة'],
  CALL_HANG_UP: ['Hang up', '挂断', 'إنهاء المكالمة'],
  CALL_MICROPHONE: ['Microphone', '麦克风', 'الميكروفون'],
  CALL_SPEAKER: ['Speaker', '扬声器', 'مكبر الصوت'],

  // A gateway with cameras
  CAMERA_GATEWAY_COUNT: [
    'Cameras: {{count}} of {{most}}',
    '摄像头：{{count}}/{{most}}',
    'الكاميرات: {{count}} من {{most}}',
  ],
  CAMERA_GATEWAY_WATCH: ['Watch {{name}}', '观看{{name}}', 'مشاهدة {{name}}'],
  CAMERA_GATEWAY_EMPTY: ['No cameras yet', '还没有摄像头', 'لا توجد كاميرات بعد'],
  CAMERA_GATEWAY_EMPTY_NOTE: [
    'Connect a camera to the hub. It appears here automatically.',
    '将摄像头连接到网关后，会自动显示在这里。',
    'صِل كاميرا بالموزّع، وستظهر هنا تلقائيًا.',
  ],
  CAMERA_GATEWAY_FAQ_QUESTION: ['Common questions', '常见问题', 'أسئلة شائعة'],
  CAMERA_GATEWAY_ASK_ADD: ['How do I add a camera?', '如何添加摄像头？', 'كيف أضيف كاميرا؟'],
  CAMERA_GATEWAY_TELL_ADD: [
    'Plug it into the hub or connect it to the hub’s own network. It appears here within a minute.',
    '将其接入网关，或连接到网关自己的网络，一分钟内会显示在这里。',
    'صِلها بالموزّع بكابل أو عبر شبكة الموزّع نفسه. تظهر هنا خلال دقيقة.',
  ],
  CAMERA_GATEWAY_ASK_DARK: ['Why is there no picture?', '为什么没有画面？', 'لماذا لا توجد صورة؟'],
  CAMERA_GATEWAY_TELL_DARK: [
    'Check that the camera has power and the hub is online. Then open the camera again.',
    '请确认摄像头已通电且网关在线，然后重新打开摄像头。',
    'تأكد من أن الكاميرا موصولة بالكهرباء وأن الموزّع متصل، ثم افتح الكاميرا من جديد.',
  ],
  CAMERA_GATEWAY_ASK_SLOW: [
    'Why does the picture freeze now and then?',
    '为什么画面会卡顿？',
    'لماذا تتوقف الصورة أحيانًا؟',
  ],
  CAMERA_GATEWAY_TELL_SLOW: [
    'Several cameras share the hub’s connection. It helps if fewer people watch at the same time, or if you use a cable.',
    '多台摄像头共用网关的网络。减少同时观看的人数，或使用网线连接会有所改善。',
    'تتشارك عدة كاميرات اتصال الموزّع. يفيد تقليل المشاهدين في الوقت نفسه، وكذلك استخدام كابل.',
  ],

  // In scenes
  ALARM_SCENE_MOTION_DETECTED: ['Someone passes by', '检测到移动', 'مرور شخص'],
  ALARM_SCENE_ACTIVATE: ['Sound the alarm', '触发警报', 'تشغيل الإنذار'],

  // A camera's storage card
  TFCARD_STATUS_OF_NORMAL: ['OK', '正常', 'سليمة'],
  TFCARD_STATUS_OF_ERROR: ['No card, or it can’t be read', '无存储卡或无法读取', 'لا توجد بطاقة أو تتعذر قراءتها'],
  SD_STATUS_1: ['Faulty', '存储卡故障', 'معطلة'],
  SD_STATUS_2: ['Needs formatting', '需要格式化', 'تحتاج إلى تهيئة'],
  SD_STATUS_3: ['Too small', '容量过小', 'صغيرة جدًا'],
  SD_FORMATEING: ['Formatting…', '正在格式化…', 'جارٍ التهيئة…'],
  SD_LESSSIZE_2G: [
    'A card under 2 GB holds hardly any recordings.',
    '存储卡小于 2 GB，几乎无法保存录像。',
    'البطاقة الأصغر من 2 غيغابايت لا تتسع لتسجيلات تُذكر.',
  ],
  SD_LESSSIZE_8G: [
    'A card under 8 GB holds only a few hours.',
    '存储卡小于 8 GB，只能保存几小时录像。',
    'البطاقة الأصغر من 8 غيغابايت تتسع لبضع ساعات فقط.',
  ],

  // Recording on events
  DEVICE_EVENT_TIPS: [
    'The camera records when the chosen sensor detects something.',
    '当所选传感器检测到事件时，摄像头会自动录像。',
    'تسجّل الكاميرا عندما يرصد المستشعر المختار شيئًا.',
  ],
  EXP_TRIGGER_VIDEO_DOOR_SENSOR: [
    'For example, record who comes in when a door opens.',
    '例如：门打开时，录下是谁进来了。',
    'مثلًا: صوّر من يدخل عندما يُفتح الباب.',
  ],
  SENSOR_SETTING: ['Sensor', '传感器', 'المستشعر'],
  SELECT_SENSOR_AS_TRRI_PLZ: ['Choose a sensor first', '请先选择传感器', 'اختر مستشعرًا أولًا'],
  CAMERA_EVENT_CHOOSE: ['Choose a sensor', '选择传感器', 'اختر مستشعرًا'],
  CAMERA_EVENT_WHEN: ['When', '触发条件', 'عندما'],
  CAMERA_EVENT_NO_SENSOR: ['No suitable sensors yet', '还没有可用的传感器', 'لا يوجد مستشعر مناسب بعد'],
  CAMERA_EVENT_KINDS: [
    'Smoke alarms, door sensors and motion sensors can start a recording.',
    '烟雾报警器、门磁和人体传感器可以触发摄像头录像。',
    'يمكن لأجهزة إنذار الدخان ومستشعرات الأبواب والحركة أن تبدأ التسجيل.',
  ],

  // Cameras of partners
  CAMERA_OUT_OF_SERVICE: [
    'Cameras from this manufacturer are no longer supported',
    '该品牌的摄像头已停止服务',
    'لم تعد كاميرات هذه الشركة مدعومة',
  ],
  CAMERA_OUT_OF_SERVICE_NOTE: [
    'You can still watch it in the manufacturer’s own app, and delete it here in its settings.',
    '你仍可在品牌自己的应用中观看，也可在设置中将其删除。',
    'لا يزال بإمكانك مشاهدتها في تطبيق الشركة المصنّعة، وحذفها هنا من الإعدادات.',
  ],
  CAMERA_VERIFY_CODE: ['Verification code', '验证码', 'رمز التحقق'],
  CAMERA_VERIFY_NOTE: [
    'It’s printed on the camera or in its manual.',
    '验证码印在摄像头机身或说明书上。',
    'تجده مطبوعًا على الكاميرا أو في دليلها.',
  ],
  CAMERA_VERIFY_WRONG: ['This code isn’t right', '验证码不正确', 'هذا الرمز غير صحيح'],
  CAMERA_ALARMS: ['Alarms', '报警消息', 'الإنذارات'],
  CAMERA_NO_ALARMS: ['No alarms on this day', '当天没有报警', 'لا إنذارات في هذا اليوم'],
  CAMERA_ALARM_DAY: ['Day', '日期', 'اليوم'],
  CAMERA_ALARM_DELETE: ['Delete this alarm and its clip?', '删除这条报警及其视频？', 'هل تريد حذف هذا الإنذار ومقطعه؟'],
  CAMERA_NO_CLIP: ['This alarm has no clip', '该报警没有视频', 'لا يوجد مقطع لهذا الإنذار'],
  CAMERA_CLIP_FAILED: ['The clip can’t be played', '视频无法播放', 'يتعذر تشغيل المقطع'],
  CAMERA_SEEK: ['Playback position', '播放进度', 'الموضع في المقطع'],

  // A camera that watches over a device
  BIND_CAMERA: ['Watch with a camera', '绑定摄像头', 'المراقبة بكاميرا'],
  UN_BIND_CAMERA: ['Stop watching with a camera', '解绑摄像头', 'إيقاف المراقبة بكاميرا'],
  SURE_UN_BIND_CAMERA: [
    'Stop showing the camera on this page?',
    '不再在此页面显示摄像头？',
    'هل تريد إيقاف عرض الكاميرا في هذه الصفحة؟',
  ],
  BIND_CAMERA_STOP: ['Stop showing', '停止显示', 'إيقاف العرض'],
  BIND_CAMERA_KEEP: ['Keep showing', '继续显示', 'متابعة العرض'],
  BIND_CAMERA_CHOOSE: ['Choose a camera', '选择摄像头', 'اختر كاميرا'],
  BIND_CAMERA_NOTE: [
    'Its picture will appear at the top of the page for {{name}}.',
    '其画面将显示在“{{name}}”页面顶部。',
    'ستظهر صورتها أعلى صفحة {{name}}.',
  ],
  BIND_CAMERA_HINT: [
    'See what’s happening: choose a camera to watch over this device.',
    '随时查看现场：为这个设备绑定一台摄像头。',
    'شاهد ما يحدث: اجعل إحدى كاميراتك تراقب هذا الجهاز.',
  ],
  BIND_CAMERA_OPEN: ['Open {{name}}', '打开{{name}}', 'فتح {{name}}'],
  BIND_CAMERA_GUIDE_TITLE: ['Turn an old phone into a camera', '让旧手机变成摄像头', 'حوّل هاتفًا قديمًا إلى كاميرا'],
  BIND_CAMERA_GUIDE_NOTE: [
    'This home has no camera yet. With our camera app, an old phone can watch over your devices.',
    '当前家庭还没有摄像头。安装我们的摄像头应用，闲置的手机就能帮你照看设备。',
    'لا توجد كاميرا في هذا المنزل بعد. مع تطبيق الكاميرا لدينا، يمكن لهاتف لم تعد تستخدمه أن يراقب أجهزتك.',
  ],
  SWITCH_CAREFREE_GO: ['See how', '了解详情', 'تعرّف على الطريقة'],
  ORVANE_IOT_CAMERA: ['Orvane Camera', 'Orvane 摄像头', 'كاميرا Orvane'],
  ORVANE_IOT_CAMERA_COPY: ['Copy the app’s name', '复制应用名称', 'نسخ اسم التطبيق'],
  ORVANE_IOT_CAMERA_COPY_SUCCESSFUL: [
    'Copied. Search for it in your app store.',
    '已复制，请到应用商店搜索。',
    'تم النسخ. ابحث عنه في متجر التطبيقات.',
  ],
} satisfies TextTable

/**
 * This value carries the strings at run time. The declaration below consists of types and leaves
 * nothing in the running program, so a key can pass the type check although no code has loaded its
 * text: whatever collects the texts has to import this table. A changed key also has to change
 * wherever it is written as a string, and a changed English text may matter to tests that compare
 * words, as `LiveConnection.test.tsx` does with “Loading the picture…”. Some keys carry equal
 * words, such as `PAN_TILT` and `PAN_TILT_ACCESSORY`; editing one leaves the other as it is.
 */
export default texts

/**
 * Reopens the module that the import at the top names and adds to it, instead of declaring a new
 * one. The path must lead to that same module, so the two paths change together if either file
 * moves. This works because the file has imports and exports of its own, which make it a module;
 * TypeScript merges such a block with the existing declarations. Other modules can add their own
 * tables to the same interface in the same way, without a central list of keys that each of them
 * would have to edit.
 */
declare module '../../core/module' {
  // The body is empty because the members come from `extends`. It has to be an interface:
  // declarations of one interface merge, while a second type alias of the same name would be an
  // error. `typeof texts` reads the keys from the constant, so a new row in the table is part of
  // `Texts` without another edit, and a row that is removed disappears from it, which lets the
  // compiler point at code that still relies on the key.
  interface Texts extends TextsOf<typeof texts> {}
}
