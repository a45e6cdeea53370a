/*
 * Supplies the words that many screens share, in English, Chinese and Arabic, and adds their keys
 * to the app's type of texts. A row holds its three texts in that order, and the position alone
 * tells the language, so swapped texts would still compile. `satisfies` checks the rows against
 * `TextTable` but keeps the exact keys of the table, which a plain type annotation would lose.
 * From there the table goes two ways: the default export carries the texts at run time, and the
 * declaration at the end hands the keys to the compiler.
 */
import type { TextsOf, TextTable } from '../module'

/** Words that screens all over the app use. What one folder alone says stands in its own table. */
const texts = {
  // Buttons
  DIALOG_CONFIRM: ['OK', '确定', 'موافق'],
  CONFIRM: ['Confirm', '确认', 'تأكيد'],
  confirm: ['Confirm', '确认', 'تأكيد'],
  ok: ['OK', '好', 'حسنًا'],
  CANCEL: ['Cancel', '取消', 'إلغاء'],
  CANCEL_1: ['Cancel', '取消', 'إلغاء'],
  cancel: ['Cancel', '取消', 'إلغاء'],
  YES: ['Yes', '是', 'نعم'],
  NO: ['No', '否', 'لا'],
  SAVE: ['Save', '保存', 'حفظ'],
  Save: ['Save', '保存', 'حفظ'],
  SAVE_TEXT: ['Save', '保存', 'حفظ'],
  NOT_SAVE_TEXT: ["Don't save", '不保存', 'عدم الحفظ'],
  FINISH: ['Done', '完成', 'تم'],
  NEXT: ['Next', '下一步', 'التالي'],
  NEXT_STEP: ['Next', '下一步', 'التالي'],
  BACK: ['Back', '返回', 'رجوع'],
  CONTINUE: ['Continue', '继续', 'متابعة'],
  RETRY: ['Try again', '重试', 'إعادة المحاولة'],
  retry: ['Try again', '重试', 'إعادة المحاولة'],
  ADD: ['Add', '添加', 'إضافة'],
  EDIT: ['Edit', '编辑', 'تعديل'],
  DELETE: ['Delete', '删除', 'حذف'],
  delete: ['Delete', '删除', 'حذف'],
  COPY_TEXT: ['Copy', '复制', 'نسخ'],
  SETTING: ['Settings', '设置', 'الإعدادات'],
  GO_SETTING: ['Open settings', '去设置', 'فتح الإعدادات'],
  GOTO_SETTING: ['Open settings', '去设置', 'فتح الإعدادات'],
  TO_SETTINGS: ['Open settings', '去设置', 'فتح الإعدادات'],
  TAP_TO_SETTINGS: ['Open settings', '去设置', 'فتح الإعدادات'],

  // What came of it
  SUCCED: ['Done', '操作成功', 'تم بنجاح'],
  SAVE_SUCCESS: ['Saved', '已保存', 'تم الحفظ'],
  COPY_SUCCESS: ['Copied', '已复制', 'تم النسخ'],
  OPERATE_FAIL: ["That didn't work", '操作失败', 'تعذّر تنفيذ العملية'],
  operat_fail_retry: [
    "That didn't work. Please try again.",
    '操作失败，请重试。',
    'تعذّر تنفيذ العملية. يُرجى المحاولة مرة أخرى.',
  ],
  OPERATION_FAIL_CHECK_NETWORK_RETRY: [
    "That didn't work. Check your connection and try again.",
    '操作失败，请检查网络后重试。',
    'تعذّر تنفيذ العملية. تحقق من اتصالك وحاول مرة أخرى.',
  ],
  HTTP_REQUEST_SERVER_FAIL_TEXT: [
    'Something went wrong on our side. Please try again later.',
    '服务暂时出了点问题，请稍后再试。',
    'حدث خطأ من جانبنا. يُرجى المحاولة لاحقًا.',
  ],

  // Connection
  NETWORK_DISABLE: ['No internet connection', '没有网络连接', 'لا يوجد اتصال بالإنترنت'],
  CURRENT_NETWORK_NOT_USABLE: ['No internet connection', '没有网络连接', 'لا يوجد اتصال بالإنترنت'],
  not_internet_current: ['No internet connection', '没有网络连接', 'لا يوجد اتصال بالإنترنت'],
  NETWORK_NOT_USABLE_TIP: [
    "You're offline. Check your connection.",
    '网络已断开，请检查网络设置。',
    'أنت غير متصل. تحقق من اتصالك.',
  ],
  PLEASE_CONNECT_WIFI: ['Connect to Wi-Fi first', '请先连接 Wi-Fi', 'اتصل بشبكة Wi-Fi أولًا'],

  // Lists
  LOADING: ['Loading…', '加载中…', 'جارٍ التحميل…'],
  DC_NOT_DATA: ['No data yet', '暂无数据', 'لا توجد بيانات بعد'],
  LIST_IS_EMPTY: ['Nothing here yet', '这里还没有内容', 'لا يوجد شيء هنا بعد'],
  NOT_HAVE_THING: ['No devices yet', '还没有设备', 'لا توجد أجهزة بعد'],

  // Entering something
  NAME: ['Name', '名称', 'الاسم'],
  ACCOUNT: ['Account', '账号', 'الحساب'],
  TIP: ['Note', '提示', 'تنبيه'],
  SURE_DELETE: ['Delete this?', '确定删除吗？', 'هل تريد الحذف؟'],
  AFTER_BACK_EDIT_WILL_NOT_SAVE: [
    "Leave without saving? Your changes won't be kept.",
    '确定离开吗？未保存的更改将会丢失。',
    'هل تريد المغادرة دون حفظ؟ لن يتم الاحتفاظ بتغييراتك.',
  ],
  CONTENT_CANT_EMPTY: ['Please fill this in', '请填写内容', 'يُرجى ملء هذا الحقل'],
  NAME_TOO_LONG: [
    'This name is too long. Use up to 50 characters.',
    '名称过长，最多 50 个字符。',
    'الاسم طويل جدًا. استخدم 50 حرفًا كحد أقصى.',
  ],
  PLESAE_INPUT_NUMBER: ['Enter a number', '请输入数字', 'أدخل رقمًا'],
  please_enter_scene_name: ['Give the scene a name', '请输入场景名称', 'أدخل اسمًا للمشهد'],
  PLEASE_CHOOSE_OPERATION: ['Choose an action first', '请先选择动作', 'اختر إجراءً أولًا'],

  // Permissions of the phone
  no_permission: ['Orvane has no permission for this', '没有相应权限', 'لا يملك Orvane إذنًا لهذا'],
  LEAK_PERMISSION: [
    'Please allow this in your phone settings',
    '请在手机设置中开启权限',
    'يُرجى السماح بذلك من إعدادات الهاتف',
  ],
  LEAK_CAMERA_PERMISSION: [
    'Orvane needs your camera for this. Allow it in settings.',
    '此功能需要使用相机，请在设置中允许。',
    'يحتاج Orvane إلى الكاميرا. اسمح بذلك من الإعدادات.',
  ],
  LEAK_BLUE_TOOTH_PERMISSION: [
    'Orvane needs Bluetooth for this. Allow it in settings.',
    '此功能需要使用蓝牙，请在设置中允许。',
    'يحتاج Orvane إلى البلوتوث. اسمح بذلك من الإعدادات.',
  ],
  GRANT_BLE_PERMISSION: ['Allow Bluetooth', '允许使用蓝牙', 'السماح بالبلوتوث'],
  PAIR_NEED_BLE_PERMISSION_TO_SCAN: [
    'Orvane uses Bluetooth to find devices near you.',
    'Orvane 需要通过蓝牙搜索附近的设备。',
    'يستخدم Orvane البلوتوث للعثور على الأجهزة القريبة منك.',
  ],
  AUTH_FOR_LOCATION_SERVICES: ['Allow location', '允许使用位置信息', 'السماح بالموقع'],
  ALLOW_USE_LOCATION_SERVICE: [
    'Your phone needs location access to see nearby Wi-Fi networks and devices.',
    '手机需要位置权限才能发现附近的 Wi-Fi 和设备。',
    'يحتاج هاتفك إلى إذن الموقع لرؤية شبكات Wi-Fi والأجهزة القريبة.',
  ],
  TAP_ENABLE_LOCATION_SERVICE: [
    'Open settings and allow location for Orvane.',
    '请前往设置，允许 Orvane 使用位置信息。',
    'افتح الإعدادات واسمح لـ Orvane باستخدام الموقع.',
  ],
  LOCAL_NETWORK_TIP: ['Allow local network', '允许访问本地网络', 'السماح بالشبكة المحلية'],
  LOCAL_NETWORK_TIP_TEXT: [
    'Orvane needs your local network to reach the device.',
    'Orvane 需要访问本地网络才能连接设备。',
    'يحتاج Orvane إلى شبكتك المحلية للوصول إلى الجهاز.',
  ],
  SHARE: ['Share', '分享', 'مشاركة'],
  UNINSTALL_WX: ["WeChat isn't installed", '未安装微信', 'تطبيق WeChat غير مثبّت'],

  // Who may do it
  SHARED_NOT_AUTH: ['Only the owner can do this', '仅设备主人可以操作', 'هذا متاح للمالك فقط'],
  ONLY_HOST_OPERATE: ['Only the owner can do this', '仅设备主人可以操作', 'هذا متاح للمالك فقط'],
  HOME_ADD_DEVICE_TIP: [
    'Only the owner of this home can add devices',
    '只有家庭主人可以添加设备',
    'يمكن لمالك هذا المنزل فقط إضافة الأجهزة',
  ],
  HOME_EDIT_SCENES_TIP: [
    'Only the owner of this home can change scenes',
    '只有家庭主人可以修改场景',
    'يمكن لمالك هذا المنزل فقط تغيير المشاهد',
  ],

  // Wi-Fi of the home
  WIFI_SSID: ['Wi-Fi name', 'Wi-Fi 名称', 'اسم شبكة Wi-Fi'],
  WIFI_PASSWORD: ['Wi-Fi password', 'Wi-Fi 密码', 'كلمة مرور Wi-Fi'],
  PLEASE_INPUT_WIFI_SSID: ['Enter the Wi-Fi name', '请输入 Wi-Fi 名称', 'أدخل اسم شبكة Wi-Fi'],
  PLEASE_INPUT_WIFI_PASSWORD: ['Enter the Wi-Fi password', '请输入 Wi-Fi 密码', 'أدخل كلمة مرور Wi-Fi'],
  INCORRECT_WIFI_PWD: ['Wrong Wi-Fi password', 'Wi-Fi 密码错误', 'كلمة مرور Wi-Fi غير صحيحة'],
  WIFI_SSID_SHOULD_NOT_EMPTY: ['Please enter the Wi-Fi name', '请填写 Wi-Fi 名称', 'يُرجى إدخال اسم شبكة Wi-Fi'],
  WIFI_INVALID_OVERSIZE: [
    'The Wi-Fi name or password is too long for this device',
    'Wi-Fi 名称或密码过长，设备无法识别',
    'اسم شبكة Wi-Fi أو كلمة مرورها أطول مما يدعمه الجهاز',
  ],
  PASSWORD_CONTAIN_CHINESE: [
    "A Wi-Fi password can't contain Chinese characters",
    'Wi-Fi 密码不能包含中文',
    'لا يمكن أن تحتوي كلمة مرور Wi-Fi على أحرف صينية',
  ],
  CONNECT_WIFI_WITH_SPACE_BLANK_PASSWORD: [
    'The password contains a space. Use it anyway?',
    '密码中包含空格，确定继续吗？',
    'تحتوي كلمة المرور على مسافة. هل تريد استخدامها؟',
  ],
  CONNECT_WITHOUT_WIFI_PASSWORD: [
    'Connect without a password?',
    '确定不使用密码连接吗？',
    'هل تريد الاتصال دون كلمة مرور؟',
  ],
  ONLY_SUPPORT_2400HZ: [
    'This looks like a 5 GHz network. The device needs 2.4 GHz.',
    '这似乎是 5 GHz 网络，设备仅支持 2.4 GHz。',
    'يبدو أن هذه شبكة 5 غيغاهرتز. يحتاج الجهاز إلى 2.4 غيغاهرتز.',
  ],

  // States of a device
  ON: ['On', '开', 'تشغيل'],
  OFF: ['Off', '关', 'إيقاف'],
  on: ['On', '开', 'تشغيل'],
  off: ['Off', '关', 'إيقاف'],
  POWER_ON_STATE_ITEM_ON: ['On', '开启', 'تشغيل'],
  POWER_ON_STATE_ITEM_OFF: ['Off', '关闭', 'إيقاف'],
  REVERSE: ['Toggle', '反转', 'تبديل'],
  ALL_ON: ['All on', '全开', 'تشغيل الكل'],
  ALL_OFF: ['All off', '全关', 'إيقاف الكل'],
  ALL_DEVICE_LIST_SWITCH: ['Power', '开关', 'الطاقة'],
  CHANNEL: ['Channel ', '通道', 'القناة '],
  open: ['Open', '打开', 'فتح'],
  close: ['Close', '关闭', 'إغلاق'],
  start: ['Start', '开始', 'بدء'],
  STOP: ['Stop', '停止', 'إيقاف'],
  auto: ['Automatic', '自动', 'تلقائي'],
  LOW: ['Low', '低', 'منخفض'],
  MEDIUM: ['Medium', '中', 'متوسط'],
  HIGHT: ['High', '高', 'مرتفع'],
  MODEL: ['Mode', '模式', 'الوضع'],
  BRIGHTNESS: ['Brightness', '亮度', 'السطوع'],
  CHILD_LOCK: ['Child lock', '童锁', 'قفل الأطفال'],
  SINGLE_CLICK: ['Press once', '单击', 'ضغطة واحدة'],
  DOUBLE_CLICK: ['Press twice', '双击', 'ضغطتان'],
  LONG_PRESS: ['Press and hold', '长按', 'ضغطة مطوّلة'],
  ARM: ['Arm', '布防', 'تفعيل الحماية'],
  DISARM: ['Disarm', '撤防', 'إلغاء الحماية'],
  AT_HOME_MODE: ['Home', '在家', 'في المنزل'],
  LEAVE_HOME_MODE: ['Away', '离家', 'خارج المنزل'],
  SLEEPING_MODE: ['Night', '睡眠', 'النوم'],
  ONLINE: ['Online', '在线', 'متصل'],
  OFFLINE: ['Offline', '离线', 'غير متصل'],
  DEVICE_OFFLINE_TEXT: ['This device is offline', '设备已离线', 'هذا الجهاز غير متصل'],
  DEVICE_MASK_SCREEN_DESC_1: [
    'Check that the device has power.',
    '请检查设备是否通电。',
    'تأكد من وصول الكهرباء إلى الجهاز.',
  ],
  DEVICE_MASK_SCREEN_DESC_2: [
    'Check that your router is on and connected to the internet.',
    '请检查路由器是否开启并已联网。',
    'تأكد من أن جهاز التوجيه يعمل ومتصل بالإنترنت.',
  ],
  MATTER_CENTER_HAS_CONNECT_NET: [
    'Check that your Matter hub is connected to the network.',
    '请检查 Matter 中枢是否已联网。',
    'تأكد من أن مركز Matter متصل بالشبكة.',
  ],
  UPGRADING_NO_RELEVANT: [
    'The hub is updating. Please try again in a few minutes.',
    '网关正在升级，请几分钟后再试。',
    'يجري تحديث المركز. يُرجى المحاولة بعد بضع دقائق.',
  ],
  ZIGBEE_SUB_DEVICE_NUMBER_IS_MAX: [
    'This hub is full. Remove a device to add another.',
    '网关的子设备已满，请先移除一个再添加。',
    'هذا المركز ممتلئ. أزل جهازًا لإضافة آخر.',
  ],
  BIND_ERROR_WITH_RETRY: [
    "The device couldn't be added. Please try again.",
    '添加设备失败，请重试。',
    'تعذّرت إضافة الجهاز. يُرجى المحاولة مرة أخرى.',
  ],
  SHARE_DEVICE: ['Share device', '分享设备', 'مشاركة الجهاز'],
  CUSTOM_CAMERA_FEEDBACK: ['Feedback', '反馈', 'ملاحظات'],

  // Timers and days
  DEVICE_DETAIL_TIMER: ['Schedule', '定时', 'الجدولة'],
  DEVICE_DETAIL_TIMER_DELAY: ['Countdown', '倒计时', 'العد التنازلي'],
  CYCLE_TIME: ['Cycle', '循环定时', 'دورة متكررة'],
  TIMER_ACTION: ['Action', '动作', 'الإجراء'],
  TIMING_SETTING_CANOT_ZERO: ['Choose a time longer than zero', '时间不能为零', 'اختر مدة أطول من الصفر'],
  SCENE_TIME: ['Active time', '生效时间', 'وقت التفعيل'],
  SCENE_TIME_ALL_DAY: ['All day', '全天', 'طوال اليوم'],
  SCENE_TIME_REPEAT: ['Repeat', '重复', 'التكرار'],
  DO_NOT_DISTURB: ['Do not disturb', '勿扰', 'عدم الإزعاج'],
  TIME: ['Time', '时间', 'الوقت'],
  EVERY_DAY: ['Every day', '每天', 'كل يوم'],
  SUNDAY: ['Sunday', '周日', 'الأحد'],
  MON: ['Monday', '周一', 'الاثنين'],
  TUE: ['Tuesday', '周二', 'الثلاثاء'],
  WED: ['Wednesday', '周三', 'الأربعاء'],
  THU: ['Thursday', '周四', 'الخميس'],
  FRI: ['Friday', '周五', 'الجمعة'],
  SAT: ['Saturday', '周六', 'السبت'],
  _SUN: ['Sun', '周日', 'أحد'],
  _MON: ['Mon', '周一', 'اثنين'],
  _TUE: ['Tue', '周二', 'ثلاثاء'],
  _WED: ['Wed', '周三', 'أربعاء'],
  _THU: ['Thu', '周四', 'خميس'],
  _FRI: ['Fri', '周五', 'جمعة'],
  _SAT: ['Sat', '周六', 'سبت'],

  // Units, written right behind a number
  week: ['wk', '周', 'أسبوع'],
  DAY: ['d', '天', 'يوم'],
  HOUR: ['h', '小时', 'ساعة'],
  HOUR_TEXT: ['h', '时', 'س'],
  MINUTE: ['min', '分钟', 'دقيقة'],
  MIN: ['min', '分', 'د'],
  INCHING_SETTING_SECOND: ['s', '秒', 'ث'],
} satisfies TextTable

/**
 * The tests collect tables by the file name `texts.ts` and read the default export, so a table
 * under another name would go unchecked. They want a text for each table language, none of them
 * blank, with the placeholders of the English one. A key that stands in several tables must have
 * the same texts in all of them, down to the spaces: "Channel " ends with one in English and
 * Arabic, but not in Chinese. Keys are case-sensitive, so `SAVE` and `Save` are two rows, and a
 * new wording for one leaves the other as it was.
 */
export default texts

/**
 * Merges with the interface of that name in `../module`, so a folder's table can add its keys
 * without that module having to list them. The path must lead to the same module as the import
 * above, or the keys would end up in a different interface. This is for the compiler alone and
 * leaves nothing at run time: it makes keys known but registers no texts. If two tables give one
 * key different types, the merged interface doesn't compile.
 */
declare module '../module' {
  // The body is empty because the members come from `typeof texts`, so a row added, renamed or
  // removed above changes the type with no second edit here. It has to be an interface, since a
  // type alias can't be merged across files. The English text matters beyond this type: the tests
  // look up the other languages by it, not by the key. After a rewording such as "Try again" to
  // "Retry", the entries in the JSON files need the new wording too, or the lookup finds nothing,
  // and the check of word lengths passes without having measured a word.
  interface Texts extends TextsOf<typeof texts> {}
}
