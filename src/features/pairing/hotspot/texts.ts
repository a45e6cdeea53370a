/*
 * Holds the wording for joining a device's own network: how to turn that network on, the search
 * for it, the move to the phone's Wi-Fi settings and what to do on the wrong network. Each key has
 * its English, Chinese and Arabic wording, in that order. The table is used twice: as a value
 * through the default export, and as a type that adds its keys to the app's shared Texts
 * interface. A new text therefore needs an entry in one place only.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The position in a list decides the language, so a missing or swapped wording would put the wrong
 * language on the screen. Placeholders must stay the same in all three wordings: %string, the
 * numbered %string1 and %string2, and the double-braced password, whose name matches the field
 * that the caller passes. With the password abc, AP_PASSWORD_COPY reads “Copy abc”. In
 * DIFF_HOTSPOT_WITH_DEVICE the first number is the chosen network and the second the current one,
 * in whatever order a language needs them. The check against TextTable leaves the exact keys in
 * the type, which the declaration at the end relies on.
 */
const texts = {
  AP_GUIDE_TITLE: ['Turn on the device’s own network', '让设备开启热点', 'شغّل شبكة الجهاز نفسه'],
  AP_GUIDE_POWER: ['Turn on the device.', '接通设备电源。', 'شغّل الجهاز.'],
  AP_GUIDE_HOLD: [
    'Hold its button for five seconds, let go, then hold it for five more.',
    '长按按键 5 秒后松开，再长按 5 秒。',
    'اضغط زره خمس ثوانٍ، ثم ارفع إصبعك واضغط خمس ثوانٍ أخرى.',
  ],
  AP_GUIDE_BLINKS: [
    'When its light blinks without a pause, its network is on.',
    '指示灯持续快闪，表示热点已开启。',
    'عندما يومض ضوؤه دون توقف، تكون شبكته قيد التشغيل.',
  ],
  AP_GUIDE_OLD: [
    'Some older devices turn on their network automatically as soon as they have power.',
    '部分旧款设备通电后会自动开启热点。',
    'بعض الأجهزة القديمة تشغّل شبكتها تلقائيًا بمجرد وصول الكهرباء.',
  ],

  TO_PAIR_MODE_PHONE_CLOSE_DEVICE: [
    'Stay near the device while its light is blinking.',
    '请靠近设备，并确保指示灯闪烁。',
    'ابقَ قرب الجهاز ما دام ضوؤه يومض.',
  ],
  SEARCHING_DEVICE_NEARBY: ['Looking for devices near you', '正在搜索附近的设备', 'جارٍ البحث عن أجهزة قريبة'],
  WAIT_WIFI_OR_CHOOSE_OTR: [
    'Orvane can’t add this kind of device yet.',
    'Orvane 暂不支持添加此类设备。',
    'لا يستطيع Orvane إضافة هذا النوع من الأجهزة بعد.',
  ],
  NOT_SCAN_DEVICE_CONFIRM_PLZ: ['No devices found', '没有发现设备', 'لم يُعثر على أجهزة'],
  DEVICE_NOT_FOUND_TIP: [
    'Is its light still blinking? You can also look for its network in your phone’s settings.',
    '指示灯还在闪烁吗？也可以在手机设置中查找设备热点。',
    'هل ما زال ضوؤه يومض؟ يمكنك أيضًا البحث عن شبكته في إعدادات هاتفك.',
  ],
  REFRESH_DEVICE_HOTSPOT: ['Look in phone settings', '在手机设置中查找', 'البحث في إعدادات الهاتف'],
  PAIR_FEEDBACK: ['Contact us', '联系我们', 'راسلنا'],
  WEAK_SIGNAL_MAY_FAIL: ['The signal is weak', '信号较弱', 'الإشارة ضعيفة'],
  MAKESURE_DEVICE_IS: [
    'Is “%string” the device you want to add?',
    '要添加的设备是“%string”吗？',
    'هل «%string» هو الجهاز الذي تريد إضافته؟',
  ],
  MAKESURE_PHONE_CLOSE_DEVICE: [
    'Move your phone closer, then continue.',
    '请将手机靠近设备后继续。',
    'قرّب هاتفك منه ثم تابع.',
  ],
  HOTSPOT_JOINING: ['Connecting…', '正在连接…', 'جارٍ الاتصال…'],
  CONNECT_HOTSPOT_SUCCESS: ['Connected to the device', '已连接设备', 'تم الاتصال بالجهاز'],
  FAILD_CONN_TRY_AGAIN: ['Couldn’t connect. Try again.', '连接失败，请重试。', 'تعذّر الاتصال. حاول مجددًا.'],

  DEVICE_HASSHOWN_UP_CONNPLEASE: ['Connect your phone to the device', '将手机连接到设备', 'وصّل هاتفك بالجهاز'],
  CONNECT_HOTSPOT_NAMED: [
    'Choose this network in your phone’s Wi-Fi settings',
    '在手机 Wi-Fi 设置中选择此网络',
    'اختر هذه الشبكة في إعدادات Wi-Fi بهاتفك',
  ],
  CONNECTED_GOBACK_APP_PLS: [
    'Then come back. Orvane continues automatically.',
    '连接后返回 Orvane，将自动继续。',
    'ثم عُد: سيتابع Orvane تلقائيًا.',
  ],
  PAIR_LOCATION_HIDES: [
    'Your phone doesn’t tell Orvane which Wi-Fi it’s on. Allow location so that Orvane can continue automatically.',
    '手机未告知 Orvane 当前的网络，因此无法自动继续。允许使用位置信息后即可继续。',
    'لا يخبر هاتفك Orvane بالشبكة المتصل بها، فلا يستطيع المتابعة تلقائيًا. اسمح بالوصول إلى الموقع ليتابع.',
  ],
  AP_PASSWORD: ['Password', '密码', 'كلمة المرور'],
  GO_TO_CONNECT_DEVCIE_SSID: ['Open Wi-Fi settings', '打开 Wi-Fi 设置', 'فتح إعدادات Wi-Fi'],
  GOTO_WIFI_SETTING: ['Wi-Fi settings', 'Wi-Fi 设置', 'إعدادات Wi-Fi'],
  SWITCH_HOMEWIFI_BEFORE: [
    'Before you go, connect your phone to your home Wi-Fi again.',
    '离开前，请将手机重新连接到家中的 Wi-Fi。',
    'قبل أن تغادر: أعد توصيل هاتفك بشبكة Wi-Fi المنزلية.',
  ],
  SWITCH_HOMEWIFI_AFTER_QUIT: [
    'If you stop here, connect your phone to your home Wi-Fi again.',
    '如果停止添加，请将手机重新连接到家中的 Wi-Fi。',
    'إذا توقفت هنا، أعد توصيل هاتفك بشبكة Wi-Fi المنزلية.',
  ],
  MISMATCH_WIFI_CONN: ['This is a different network', '连接了其他热点', 'هذه شبكة أخرى'],
  DIFF_HOTSPOT_WITH_DEVICE: [
    'You chose %string1. Your phone is on %string2.',
    '所选设备为 %string1，手机当前连接的是 %string2。',
    'اخترت %string1، وهاتفك متصل بـ %string2.',
  ],
  RECONNECT_DEVICE_HOTSPOT: ['Change network', '重新连接', 'تغيير الشبكة'],
  CONTINUE_ADD_DEV: ['Add this one instead', '添加当前设备', 'أضف هذا بدلًا منه'],
  RECONNECT_HOTSPOT: ['Change network', '重新连接', 'تغيير الشبكة'],

  CONNECT_PHONE_WITH_DEVICE_WIFI: ['Connect your phone to the device', '将手机连接到设备', 'وصّل هاتفك بالجهاز'],
  CONNECT_PHONE_WITH_VELMO_WIFI: [
    'We found your device. Choose its network in your phone’s Wi-Fi settings.',
    '已找到设备，请在手机 Wi-Fi 设置中选择它的热点。',
    'عثرنا على جهازك. اختر شبكته في إعدادات Wi-Fi بهاتفك.',
  ],
  CONNECT_PHONE_WITH_HAP_WIFI: [
    'We found your camera. Choose its network in your phone’s Wi-Fi settings.',
    '已找到摄像头，请在手机 Wi-Fi 设置中选择它的热点。',
    'عثرنا على الكاميرا. اختر شبكتها في إعدادات Wi-Fi بهاتفك.',
  ],
  PAIRING_WARNING_SEARCHING: ['Looking for the device', '正在搜索设备', 'جارٍ البحث عن الجهاز'],
  PAIRING_WARNING_MANUAL_CONNECT: ['Choose its network yourself', '手动连接热点', 'اختيار شبكته بنفسك'],
  PAIR_COME_BACK: ['Then come back here to continue.', '连接后返回这里继续。', 'ثم عُد إلى هنا للمتابعة.'],
  GO_CONNECT: ['Open Wi-Fi settings', '打开 Wi-Fi 设置', 'فتح إعدادات Wi-Fi'],
  AP_PASSWORD_COPY: ['Copy {{password}}', '复制 {{password}}', 'نسخ {{password}}'],
} satisfies TextTable

/**
 * Callers ask for these texts by key, as JoinGuide does with PAIR_COME_BACK when the network's
 * name is hidden and with CONNECTED_GOBACK_APP_PLS when it isn't. The two differ in their promise:
 * only the second says that the app continues automatically. Keep that difference when rewording
 * them.
 */
export default texts

/**
 * Adds to the module's existing types and creates nothing at run time. The path must lead to the
 * module that declares Texts, or the keys would not reach that interface.
 */
declare module '../../../core/module' {
  // The body is empty because the members come from the table's own type: adding or removing an
  // entry above changes the interface with it. TypeScript merges interfaces of the same name, so
  // other tables can add their keys in the same way.
  interface Texts extends TextsOf<typeof texts> {}
}
