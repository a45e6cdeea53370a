/*
 * Holds the wording of the pairing pages in English, Chinese and Arabic, and makes its keys known
 * to the type checker. The table is one plain object without logic: the default export carries the
 * strings at run time, while the module declaration at the end carries only their types into the
 * shared Texts interface. Both are taken from the same constant, so a key that is added, renamed
 * or removed changes in both at once. Other code, such as the plan in FastPairingScreen, refers to
 * an entry by its key and never by its wording.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry lists its strings in one fixed order: English, Chinese, Arabic. Only the position
 * tells the language, so two swapped strings would show up in the wrong one. A mark in double
 * braces, such as {{ssid}}, stands in all three strings and needs the same name in each: with
 * 30011 put in for {{code}}, PAIR_ERROR_CODE reads "Code 30011" in English and "代码 30011" in
 * Chinese. Some texts depend on their surroundings: PAIR_CHECK_SUPPORT speaks of the code below
 * it, and PAIR_CHECK_STILL_ADD quotes the name of a choice, which has to match in every language.
 */
const texts = {
  IN_CONNECTING: ['Adding your device', '正在添加设备', 'جارٍ إضافة جهازك'],
  MAKE_DEVICE_PAIRING: [
    'Keep the device on. Its light should be blinking.',
    '请保持设备通电，指示灯处于闪烁状态。',
    'أبقِ الجهاز قيد التشغيل. يجب أن يومض ضوؤه.',
  ],
  MAKE_DEVICE_CLOSE_TO_ROUTE: [
    'The closer to your router, the better.',
    '设备离路由器越近越好。',
    'كلما اقترب من جهاز التوجيه كان أفضل.',
  ],

  PAIR_ROW_FIND: ['Find the device', '查找设备', 'العثور على الجهاز'],
  PAIR_ROW_READ: ['Identify the device', '读取设备信息', 'التعرّف عليه'],
  PAIR_ROW_HAND_OVER: ['Connect it to your home', '接入家庭网络', 'توصيله بمنزلك'],
  PAIR_ROW_ADD: ['Finish setting up', '完成设置', 'إنهاء الإعداد'],
  PAIR_ROW_JOIN: ['Connect to the device', '连接设备热点', 'الاتصال بالجهاز'],
  PAIR_ROW_SEND_WIFI: ['Send your Wi-Fi details', '发送 Wi-Fi 信息', 'إرسال بيانات Wi-Fi'],
  PAIR_ROW_HOME_WIFI: ['Return to your home Wi-Fi', '手机返回家庭 Wi-Fi', 'العودة إلى شبكة المنزل'],
  PAIR_ROW_CAMERA: ['Connect to the camera', '连接摄像头', 'الاتصال بالكاميرا'],
  PAIR_ROW_ACCOUNT: ['Add it to your home', '添加到家庭', 'إضافته إلى منزلك'],

  PAIR_HINT_BLINKS: [
    'Most devices are found within half a minute.',
    '大多数设备会在半分钟内找到。',
    'يُعثر على معظم الأجهزة خلال نصف دقيقة.',
  ],
  PAIR_HINT_STAY: [
    'Stay near the device and keep Orvane open.',
    '请留在设备附近，不要关闭 Orvane。',
    'ابقَ بالقرب من الجهاز واترك Orvane مفتوحًا.',
  ],
  PAIR_HINT_NEAR: [
    'Taking a while? Move your phone closer to the device.',
    '时间有点长？让手机离设备近一些。',
    'يستغرق وقتًا؟ قرّب الهاتف من الجهاز.',
  ],
  PAIR_HINT_BAND: [
    'The device needs a 2.4 GHz network. Some routers have two networks.',
    '设备需要 2.4 GHz 网络，有些路由器有两个网络。',
    'يحتاج الجهاز إلى شبكة 2.4 غيغاهرتز. لبعض أجهزة التوجيه شبكتان.',
  ],
  PAIR_HINT_POWER: [
    'Is its light still blinking? If not, hold its button for five seconds.',
    '指示灯还在闪烁吗？如果没有，请长按按键 5 秒。',
    'هل ما زال ضوؤه يومض؟ إن لم يكن كذلك، اضغط زره خمس ثوانٍ.',
  ],
  PAIR_HINT_LAST: [
    'This is the last minute. After that, you can try again right away.',
    '最后一分钟，结束后可以立即重试。',
    'الدقيقة الأخيرة. يمكنك بعدها المحاولة فورًا.',
  ],

  QUIT_PAIR: ['Stop adding this device?', '要停止添加设备吗？', 'هل تريد إيقاف إضافة هذا الجهاز؟'],
  DEVICE_WILL_SUCC_WAIT_PLZ: [
    'Almost there. Wait a little longer?',
    '即将完成，再等一会儿吗？',
    'أوشكنا على الانتهاء. هل تريد الانتظار قليلًا؟',
  ],
  QUIT_PAIRING: ['Stop', '停止添加', 'إيقاف'],
  WAIT_PLEASE: ['Wait', '继续等待', 'انتظار'],
  GO_BACK: ['Go back', '返回', 'رجوع'],
  PAIR_FAIL_DUE_HOTSPOT_DISCONN: [
    'Your phone has left the device’s network. Go back and connect again, or wait for it to reconnect.',
    '手机已断开设备热点。可以返回重新连接，或等待自动恢复。',
    'فقد هاتفك الاتصال بشبكة الجهاز. ارجع وأعد الاتصال، أو انتظر حتى يتصل مجددًا.',
  ],

  PAIR_ERROR_NOT_FOUND: ['We couldn’t find your device', '没有找到设备', 'لم نعثر على جهازك'],
  PAIR_ERROR_WIFI: ['It couldn’t connect to your Wi-Fi', '未能连接 Wi-Fi', 'تعذّر الاتصال بشبكة Wi-Fi'],
  PAIR_ERROR_NO_WIFI: ['Your device can’t find any Wi-Fi', '设备未发现 Wi-Fi', 'لا يرى جهازك أي شبكة Wi-Fi'],
  PAIR_ERROR_UNHEARD: ['No device has joined your Wi-Fi', '没有设备接入 Wi-Fi', 'لم ينضم أي جهاز إلى شبكتك'],
  PAIR_ERROR_AWAY: ['Your phone isn’t back on your Wi-Fi', '手机尚未连回家中的 Wi-Fi', 'لم يعد هاتفك إلى شبكتك'],
  PAIR_ERROR_NOT_ALLOWED: [
    'Orvane isn’t allowed to look for devices',
    'Orvane 没有搜索设备的权限',
    'لا يُسمح لـ Orvane بالبحث عن الأجهزة',
  ],
  PAIR_ERROR_SILENT: ['The device stopped responding', '设备没有响应', 'توقف الجهاز عن الاستجابة'],
  PAIR_ERROR_CAMERA: [
    'The camera is still set up elsewhere',
    '摄像头尚未重置',
    'ما زالت الكاميرا معدّة في شبكة أو حساب آخر',
  ],
  PAIR_ERROR_NO_BLUETOOTH: ['Your phone’s Bluetooth is off', '手机蓝牙未打开', 'بلوتوث هاتفك متوقف'],
  PAIR_ERROR_REFUSED: ['The device couldn’t be added', '无法添加此设备', 'تعذّرت إضافة الجهاز'],
  PAIR_ERROR_NO_CLOUD: ['We couldn’t reach the internet', '无法连接互联网', 'تعذّر الوصول إلى الإنترنت'],
  PAIR_ERROR_TIME: ['That took too long', '添加超时', 'استغرق ذلك وقتًا طويلًا'],
  PAIR_ERROR_OTHERS: ['This device belongs to someone else', '设备已属于其他账号', 'هذا الجهاز يخص شخصًا آخر'],
  PAIR_ERROR_UNFINISHED: [
    'It’s already in your home, but its setup isn’t finished.',
    '设备已在家庭中，但设置尚未完成。',
    'الجهاز موجود في منزلك، لكن إعداده لم يكتمل.',
  ],
  PAIR_ERROR_OWNER: ['Its account: {{account}}', '所属账号：{{account}}', 'الحساب: {{account}}'],
  PAIR_ERROR_NETWORK: ['Network: {{ssid}}', '网络：{{ssid}}', 'الشبكة: {{ssid}}'],
  PAIR_CHECK_WIFI: ['Check the password', '检查密码', 'التحقق من كلمة المرور'],
  PAIR_WIFI_DOUBT: [
    'Is the password for “{{ssid}}” right?',
    '“{{ssid}}”的密码正确吗？',
    'هل كلمة مرور «{{ssid}}» صحيحة؟',
  ],
  PAIR_WIFI_DOUBT_TEXT: [
    'If it’s wrong, devices have no way to tell us.',
    '密码错误时，设备无法给出提示。',
    'إن كانت خاطئة فلن يستطيع الجهاز إخبارنا: سيبقى صامتًا.',
  ],
  PAIR_WIFI_REFUSED_TEXT: [
    'A device couldn’t connect to your Wi-Fi with it.',
    '有设备无法用它连接你的 Wi-Fi。',
    'لم يتمكن أحد الأجهزة من الاتصال بشبكة Wi-Fi بها.',
  ],
  PAIR_ERROR_CHECK: ['Before you try again', '重试前请检查', 'قبل المحاولة مجددًا'],
  PAIR_ERROR_WAY_OUT: ['What you can do', '你可以', 'ما يمكنك فعله'],
  PAIR_ERROR_HELP: ['More help', '查看更多帮助', 'مزيد من المساعدة'],
  PAIR_ERROR_AP: ['Connect through the device’s own network', '通过设备热点添加', 'الاتصال عبر شبكة الجهاز نفسه'],
  PAIR_ERROR_CODE: ['Code {{code}}', '代码 {{code}}', 'الرمز {{code}}'],

  PAIR_CHECK_ON_WIFI: [
    'The device is already on your Wi-Fi. Don’t reset it.',
    '设备已连接 Wi-Fi，请勿重置。',
    'الجهاز متصل بشبكة Wi-Fi بالفعل. لا تُعد ضبطه.',
  ],
  PAIR_CHECK_BLINKS: [
    'Is its light blinking quickly? If not, hold its button for five seconds.',
    '指示灯在快速闪烁吗？如果没有，请长按按键 5 秒。',
    'هل يومض ضوؤه بسرعة؟ إن لم يكن كذلك، اضغط زره خمس ثوانٍ.',
  ],
  PAIR_CHECK_NEAR: [
    'Are your phone, the device and the router in the same room?',
    '手机、设备和路由器在同一个房间吗？',
    'هل الهاتف والجهاز وجهاز التوجيه في الغرفة نفسها؟',
  ],
  PAIR_CHECK_ROUTER_NEAR: [
    'Is the device close to your router, and is the router on?',
    '设备靠近路由器，且路由器已开启吗？',
    'هل الجهاز قريب من جهاز التوجيه، وهل هو قيد التشغيل؟',
  ],
  PAIR_CHECK_BAND: [
    'Is it a 2.4 GHz network? Most devices can’t use 5 GHz.',
    '是 2.4 GHz 网络吗？多数设备不支持 5 GHz。',
    'هل هي شبكة 2.4 غيغاهرتز؟ معظم الأجهزة لا تستخدم 5 غيغاهرتز.',
  ],
  PAIR_CHECK_PASSWORD: [
    'Is the Wi-Fi password right? Capital letters matter.',
    'Wi-Fi 密码正确吗？请注意区分大小写。',
    'هل كلمة مرور Wi-Fi صحيحة؟ الأحرف الكبيرة مهمة.',
  ],
  PAIR_CHECK_BACK_HOME: [
    'Is your phone back on your home Wi-Fi?',
    '手机已重新连接家中的 Wi-Fi 吗？',
    'هل عاد هاتفك إلى شبكة Wi-Fi المنزلية؟',
  ],
  PAIR_CHECK_BLUETOOTH: [
    'Turn on Bluetooth on your phone, then try again.',
    '请打开手机蓝牙后重试。',
    'شغّل البلوتوث في هاتفك ثم حاول مجددًا.',
  ],
  PAIR_CHECK_STAY: [
    'Does the device have power, and does it stay on?',
    '设备已通电并保持开启吗？',
    'هل الجهاز موصول بالكهرباء ويبقى قيد التشغيل؟',
  ],
  PAIR_CHECK_RESET: [
    'Still nothing? Disconnect the device from power for ten seconds, then start again.',
    '仍然不行？请断开设备电源 10 秒后重新开始。',
    'ما زال لا يستجيب؟ افصله عن الكهرباء عشر ثوانٍ ثم ابدأ من جديد.',
  ],
  PAIR_CHECK_RESET_CAMERA: [
    'Hold the camera’s reset button until you hear a sound.',
    '长按摄像头的重置键，直到听到提示音。',
    'اضغط زر إعادة ضبط الكاميرا حتى تسمع صوتًا.',
  ],
  PAIR_CHECK_OTHER_ACCOUNT: [
    'Is the device still in another account? Delete it there first.',
    '设备仍在其他账号中吗？请先在那里删除。',
    'هل ما زال الجهاز في حساب آخر؟ احذفه من هناك أولًا.',
  ],
  PAIR_CHECK_SUPPORT: [
    'If this keeps happening, send us the code below.',
    '如果仍然失败，请将下方代码发送给我们。',
    'إذا استمر ذلك، أرسل إلينا الرمز أدناه.',
  ],
  PAIR_CHECK_INTERNET: [
    'Are your phone and your router connected to the internet?',
    '手机和路由器都已连接互联网吗？',
    'هل هاتفك وجهاز التوجيه متصلان بالإنترنت؟',
  ],
  PAIR_CHECK_ALLOWED: [
    'Orvane needs your permission to look for devices. Allow it in settings, then try again.',
    '需要你的许可，Orvane 才能搜索附近的设备。请在设置中允许后重试。',
    'لا يسمح هاتفك لـ Orvane بالبحث عن الأجهزة إلا بإذنك. اسمح بذلك من الإعدادات ثم حاول مجددًا.',
  ],
  PAIR_CHECK_ASK_OWNER: [
    'Ask the owner to delete it from their account or share it with you.',
    '请让设备主人将其删除，或与你共享。',
    'اطلب من المالك حذفه من حسابه أو مشاركته معك.',
  ],
  PAIR_ERROR_UNVERIFIED: ['The device wasn’t added', '未添加此设备', 'لم تتم إضافة الجهاز'],
  PAIR_CHECK_MAKER: [
    'This device isn’t certified. Do you trust the store it came from?',
    '此设备未经认证，你信任购买渠道吗？',
    'هذا الجهاز غير معتمد. هل تثق بالمتجر الذي اشتريته منه؟',
  ],
  PAIR_CHECK_STILL_ADD: [
    'If so, try again and choose “Add it anyway”.',
    '如果信任，请重试并选择“继续添加”。',
    'إن كان كذلك، حاول مجددًا واختر «إضافته رغم ذلك».',
  ],
  PAIR_ERROR_UNSERVED: [
    'Your hub doesn’t support this device yet',
    '你的中枢暂不支持此设备',
    'لا يمكن لموزّعك العمل مع هذا الجهاز بعد',
  ],
  PAIR_CHECK_HUB_VERSION: [
    'Does your Matter hub have the latest firmware? Check in the hub’s settings.',
    'Matter 中枢的固件是最新的吗？可在中枢设置中查看。',
    'هل لدى موزّع Matter أحدث برنامج ثابت؟ تجده في إعدادات الموزّع.',
  ],
  PAIR_CHECK_USED: [
    'Did you buy it used, or is it still in an old account of yours? It has to be deleted there first.',
    '是二手设备，或曾在你的旧账号中？需先在那里删除才能添加。',
    'هل اشتريته مستعملًا أو كان في حساب سابق لك؟ يجب حذفه من هناك أولًا.',
  ],
  PAIR_STOP_ADDING: ['Stop adding', '停止添加', 'إيقاف الإضافة'],
  PAIR_KEEP_ADDING: ['Keep adding', '继续添加', 'متابعة الإضافة'],
} satisfies TextTable

/**
 * Only this object exists at run time; the type import, the satisfies check and the declaration
 * below are erased, so declaring a key there gives the app no string. The order of the entries has
 * no effect, but the keys do: FastPairingScreen names four of them as its rows, and its steps
 * point at those rows by index, 0 to 3. Its hotspot steps give index 2 to both settings and home,
 * so the wording of PAIR_ROW_HAND_OVER has to fit both steps.
 */
export default texts

/**
 * Adds to the types of an existing module instead of creating a new one. That works because this
 * file has imports and exports of its own, which make it a module, and because the path leads to
 * the same module as the import at the top. If core/module moves, both paths have to change
 * together. The added types count wherever this file is part of the compiled program, even in code
 * that doesn't import it.
 */
declare module '../../../core/module' {
  // This has to be an interface, as declarations of the same interface merge while a second type
  // alias of that name would be an error. The body is empty because the members come from the
  // table through TextsOf. The table is checked with satisfies rather than annotated as TextTable,
  // so typeof still sees the exact keys written above; with an annotation it would see only what
  // TextTable itself describes. If another declaration of Texts brings in the same key with a
  // different type, compiling fails.
  interface Texts extends TextsOf<typeof texts> {}
}
