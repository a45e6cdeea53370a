/*
 * Holds the wording of the Bluetooth screens, of the Wi-Fi choice, of remote-controlled devices
 * and of importing devices from an account. A key leads to three strings, in the order English,
 * Chinese, Arabic. The object goes out as the default export, and its type is merged into the
 * shared `Texts` interface, so both sides come from the one table. Words in double braces are
 * placeholders: with the ssid `Home`, `BLUETOOTH_JOINED` becomes the title “Your device has joined
 * “Home””, which the search tests compare literally, curly quotes included.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * `satisfies` checks the entries against `TextTable` but keeps the exact keys in the type, which
 * `TextsOf` needs below. Position alone tells the languages apart, so keep the order, even where
 * an editor shows Arabic from right to left. A placeholder must have the same name in the three
 * strings. Durations are written out in each language, so five seconds has to be changed three
 * times. `REMOTE_STEP_CALL` quotes the button named by `REMOTE_CALL`, so these two have to change
 * together. Keys are identifiers: respelling one breaks the code that asks for it.
 */
const texts = {
  PUT_DEVICE_IN_PAIRING: ['Get your device ready', '让设备进入配对模式', 'جهّز جهازك'],
  BLE_ENTER_PAIR_MODE: [
    'Turn it on and hold its button for five seconds.',
    '接通电源，长按按键 5 秒。',
    'شغّله واضغط زره خمس ثوانٍ.',
  ],
  RETRY_TIMES_THREE_MAKE_LIGHT_BREATH: [
    'No button? Turn it off and on three times.',
    '没有按键？请连续断电再通电 3 次。',
    'لا زر فيه؟ أطفئه وشغّله ثلاث مرات.',
  ],
  BLINKS_TEICW_AND_PAUSE: [
    'When its light blinks twice and pauses, it’s ready.',
    '指示灯闪烁两次后停顿，表示已就绪。',
    'عندما يومض ضوؤه مرتين ثم يتوقف قليلًا، يكون جاهزًا.',
  ],
  FINISH_PAIRING_IN_THREE_MINUTES: [
    'You then have three minutes to add it.',
    '设备会在 3 分钟内保持可被发现。',
    'بعدها لديك ثلاث دقائق لإضافته.',
  ],
  LEARN_MORE_ABOUT_IND: ['The light blinks differently', '指示灯闪烁方式不同', 'يومض بطريقة أخرى'],
  BLUE_TOOTH_CONNECT: ['Adding devices over Bluetooth', '通过蓝牙添加设备', 'إضافة الأجهزة عبر البلوتوث'],
  NEED_BLUETOOTH: ['Allow Bluetooth', '允许使用蓝牙', 'السماح باستخدام البلوتوث'],
  AUTH_PERMISSION_OF_LOCATION: ['Allow location', '允许位置信息', 'السماح بالوصول إلى الموقع'],
  AUTH_PERMISSION_OF_LOCATION_TEXT: [
    'Android needs it to find devices nearby.',
    'Android 需要此权限才能搜索附近的设备。',
    'يحتاج إليه أندرويد للعثور على الأجهزة القريبة.',
  ],
  BLUETOOTH_NEARBY_TEXT: [
    'Hold your phone close to the device while its light is blinking.',
    '请将手机靠近指示灯正在闪烁的设备。',
    'قرّب هاتفك من الجهاز بينما يومض ضوؤه.',
  ],

  BLUETOOTH_DEVICES_NEARBY: ['Devices near you', '附近的设备', 'أجهزة قريبة منك'],
  BLUETOOTH_MISSING: ['Device {{id}} wasn’t found', '未找到设备 {{id}}', 'لم يُعثر على الجهاز {{id}}'],
  BLUETOOTH_MISSING_TEXT: [
    'Is it on, and is its light blinking? These are other devices near you.',
    '设备已通电且指示灯在闪烁吗？以下是附近的其他设备。',
    'هل هو قيد التشغيل ويومض ضوؤه؟ هذه أجهزة أخرى قريبة منك.',
  ],
  SEARCH_BLE_DEVICE: ['Search again', '重新搜索', 'البحث مجددًا'],
  SEARCH_BLE_DEVICE_FAILD: ['No devices found', '没有发现设备', 'لم يُعثر على أجهزة'],
  BLUETOOTH_WAITS: ['Orvane can’t search yet', '暂时无法搜索', 'لا يمكن لـ Orvane البحث بعد'],
  BLUETOOTH_AT_HOME: ['Already in your home', '已在家中', 'موجود في منزلك بالفعل'],
  BLUETOOTH_LINKING: ['Connecting to {{name}}…', '正在连接“{{name}}”…', 'جارٍ الاتصال بـ {{name}}…'],

  CHOOSE_WIFI_TEXT: [
    'These are the networks your device can find from where it is.',
    '以下是设备在当前位置能搜索到的网络。',
    'هذه هي الشبكات التي يراها جهازك من مكانه.',
  ],
  RSSI_IS_TOO_LOW_DIALOG_DESC: [
    'This Wi-Fi is weak where the device is. It may lose its connection now and then.',
    '此 Wi-Fi 在设备位置信号较弱，设备可能会断线。',
    'إشارة هذه الشبكة ضعيفة عند الجهاز، وقد يفقدها أحيانًا.',
  ],
  RSSI_IS_TOO_LOW_INPUT_SCREEM_TIP: [
    'Weak signal. It works better closer to the router.',
    '信号较弱：设备离路由器近一些会更稳定。',
    'الإشارة ضعيفة. سيعمل الجهاز بشكل أفضل إذا اقترب من جهاز التوجيه.',
  ],
  WIFI_JOINING: ['Your device is joining “{{ssid}}”…', '设备正在加入“{{ssid}}”…', 'ينضم جهازك إلى «{{ssid}}»…'],
  BLUETOOTH_JOINED: ['Your device has joined “{{ssid}}”', '设备已加入“{{ssid}}”', 'انضم جهازك إلى «{{ssid}}»'],

  WIFI_LIST: ['Which Wi-Fi for {{name}}?', '为“{{name}}”选择 Wi-Fi', 'أي شبكة لـ {{name}}؟'],
  SELECT_WIFI_FOR_DEVICE: [
    'Looking for networks that the device can use…',
    '正在搜索设备可用的网络…',
    'جارٍ البحث عن شبكات يمكن للجهاز استخدامها…',
  ],
  BLUETOOTH_OFFER: ['Also search over Bluetooth', '同时通过蓝牙搜索', 'ابحث عبر البلوتوث أيضًا'],
  BLUETOOTH_OFFER_TEXT: [
    'Bluetooth is off, or Orvane isn’t allowed to use it.',
    '蓝牙未打开，或 Orvane 没有权限。',
    'البلوتوث متوقف، أو لا يُسمح لـ Orvane باستخدامه.',
  ],

  BLUETOOTH_WAYS_SEARCH: ['Search nearby', '搜索附近的设备', 'البحث في الجوار'],
  BLUETOOTH_WAYS_SEARCH_TEXT: [
    'For a device near you with its light blinking',
    '设备在身边且指示灯闪烁',
    'لجهاز قريب منك يومض ضوؤه',
  ],
  BLUETOOTH_WAYS_CODE: ['Scan its code', '扫描二维码', 'مسح رمزه'],
  BLUETOOTH_WAYS_CODE_TEXT: ['On the device or its box', '位于设备或包装盒上', 'على الجهاز أو علبته'],
  BLUETOOTH_WAYS_ID: ['Device ID', '设备 ID', 'معرّف الجهاز'],
  BLUETOOTH_WAYS_ID_NOTE: [
    'Or enter the number printed below the code.',
    '也可以输入二维码下方的编号。',
    'أو اكتب الرقم المطبوع أسفل الرمز.',
  ],
  BLUETOOTH_WAYS_BAD_ID: [
    'An ID has only letters and numbers',
    'ID 只包含字母和数字',
    'المعرّف يتكون من حروف وأرقام فقط',
  ],
  BLUETOOTH_MORE_WAYS: ['Use its code or ID', '扫码或输入设备 ID', 'برمزه أو معرّفه'],

  REMOTE_ADD_WHICH: ['What would you like to control?', '要控制什么设备？', 'ما الذي تريد التحكم به؟'],
  REMOTE_ADD_WHICH_TEXT: [
    'These devices have no Wi-Fi. Your phone controls them like a remote.',
    '这些设备没有 Wi-Fi，手机可以像遥控器一样控制它们。',
    'لا تدعم هذه الأجهزة Wi-Fi. يتحكم فيها هاتفك مثل جهاز التحكم.',
  ],
  REMOTE_TYPES_SWITCHES: ['Switches', '开关', 'المفاتيح'],
  REMOTE_TYPES_LAMPS: ['Lamps', '灯具', 'المصابيح'],
  REMOTE_TYPES_FANS: ['Fans', '风扇', 'المراوح'],
  REMOTE_TYPES_DOORS: ['Doors and gates', '门与卷帘', 'الأبواب والبوابات'],
  REMOTE_TYPE_RECEIVER: ['Receiver', '单路接收器', 'مستقبل'],
  REMOTE_TYPE_RECEIVER_2: ['Receiver with 2 channels', '双路接收器', 'مستقبل بقناتين'],
  REMOTE_TYPE_RECEIVER_3: ['Receiver with 3 channels', '三路接收器', 'مستقبل بثلاث قنوات'],
  REMOTE_TYPE_SWITCH: ['Bluetooth switch', '蓝牙开关', 'مفتاح بلوتوث'],
  REMOTE_TYPE_WHITE: ['White lamp', '白光灯', 'مصباح أبيض'],
  REMOTE_TYPE_COLOUR: ['Color lamp', '彩光灯', 'مصباح ملون'],
  REMOTE_TYPE_BOTH: ['White and color lamp', '白彩双色灯', 'مصباح أبيض وملون'],
  REMOTE_TYPE_SUPPORT: ['Lamp with a second light', '带辅灯的灯', 'مصباح بضوء إضافي'],
  REMOTE_TYPE_PLANTS: ['Plant light', '植物灯', 'مصباح النباتات'],
  REMOTE_TYPE_SCENES: ['Color lamp with scenes', '情景彩灯', 'مصباح ملون مع أجواء إضاءة'],
  REMOTE_TYPE_WHITE_PRESETS: ['White lamp with presets', '预设白光灯', 'مصباح أبيض بإعدادات جاهزة'],
  REMOTE_TYPE_COLOUR_PRESETS: ['Color lamp with presets', '预设彩灯', 'مصباح ملون بإعدادات جاهزة'],
  REMOTE_TYPE_FAN: ['Fan with a light', '风扇灯', 'مروحة بمصباح'],
  REMOTE_TYPE_FAN_SMALL: ['Fan with a light, few buttons', '简易风扇灯', 'مروحة بمصباح وأزرار قليلة'],
  REMOTE_TYPE_FAN_CEILING: ['Ceiling fan', '吊扇', 'مروحة سقف'],
  REMOTE_TYPE_GATE: ['Rolling gate', '卷帘门', 'بوابة لفّافة'],
  REMOTE_TYPE_DOOR_LOCK: ['Rolling door with a lock', '带锁卷帘门', 'باب لفّاف بقفل'],
  REMOTE_TYPE_DOOR_LIGHT: ['Rolling door with a light', '带灯卷帘门', 'باب لفّاف بمصباح'],
  REMOTE_STEP_POWER: ['Turn the device off and on again.', '将设备断电后重新通电。', 'أطفئ الجهاز ثم شغّله.'],
  REMOTE_STEP_CALL: [
    'Within five seconds, tap “Connect” below.',
    '5 秒内点击下方的“连接”。',
    'خلال خمس ثوانٍ، اضغط «اتصال» أدناه.',
  ],
  REMOTE_STEP_ANSWER: [
    'It responds with a blink, a click or a movement.',
    '设备会闪烁、发声或动作作为回应。',
    'يستجيب بوميض أو نقرة أو حركة.',
  ],
  REMOTE_STEPS_NOTE: ['Stay within a few steps of it.', '请保持在设备附近。', 'ابقَ على بعد خطوات قليلة منه.'],
  REMOTE_CALL: ['Connect', '连接', 'اتصال'],
  REMOTE_CALL_AGAIN: ['Connect again', '重新连接', 'الاتصال مجددًا'],
  REMOTE_ANSWERS: ['Did it respond?', '设备有回应吗？', 'هل استجاب؟'],
  REMOTE_ANSWERS_TEXT: [
    'If not, turn it off and on, then connect again.',
    '如果没有，请重新通电后再次连接。',
    'إن لم يستجب فأطفئه وشغّله ثم اتصل به مجددًا.',
  ],
  REMOTE_HAS_ANSWERED: ['Yes, add it', '有回应，添加', 'نعم، أضفه'],
  REMOTE_IS_ADDED: ['{{name}} is now in your list', '“{{name}}”已添加到列表', 'أصبح {{name}} في قائمتك'],

  SYNC_DEVICES: ['Add devices', '同步设备', 'إضافة الأجهزة'],
  SYNC_NO_DEVICES: ['No devices in this account', '该账号中没有设备', 'لا أجهزة في هذا الحساب'],
  SYNC_THERE: ['They’re already in your home', '这些设备已在家庭中', 'إنها في منزلك بالفعل'],
  SYNC_NOTE: [
    'All selected devices will be added to your home.',
    '已勾选的设备都会添加到家庭中。',
    'ستُضاف كل الأجهزة المحددة إلى منزلك.',
  ],
  SYNC_NOTE_CHOOSE: [
    'Selected devices will be added to your home. Devices of the same kind are selected together.',
    '已勾选的设备会添加到家庭中，同类设备一起勾选。',
    'ستُضاف الأجهزة المحددة إلى منزلك. الأجهزة من النوع نفسه تُحدَّد معًا.',
  ],
  ADDED: ['Added', '已添加', 'مُضاف'],
  UNSUPPORTED: ['Not supported', '暂不支持', 'غير مدعوم'],
  CANCLE_SYNC_DEVICE_YEELIGHT: [
    'Leave without adding your Yeelight devices?',
    '要离开而不添加 Yeelight 设备吗？',
    'هل تريد المغادرة دون إضافة أجهزة Yeelight؟',
  ],
  SURE_CANCEL_SYNC_DEVICES: [
    'Leave without adding devices?',
    '要离开而不添加设备吗？',
    'هل تريد المغادرة دون إضافة أجهزة؟',
  ],
} satisfies TextTable

/**
 * Carries the strings themselves at run time. The declaration below exists for the type checker
 * alone and leaves nothing in the running program, so neither can stand in for the other. A new
 * entry needs no second listing in this module: its value leaves through this export and its key
 * through `typeof texts`. Code that reads strings by position depends on the order used above.
 */
export default texts

/**
 * Adds to a module that exists already instead of creating one. The path has to lead to the same
 * module as the import at the top; if that module moves, both must be changed. Merging works
 * because `Texts` is an interface, which may be declared in several places, whereas a type alias
 * couldn't be extended this way. The added keys are visible wherever `Texts` is used in the
 * program, not just to those who import this table.
 */
declare module '../../../core/module' {
  // The body is empty because the members come from `TextsOf<typeof texts>`. An interface can only
  // extend a type whose members are known in advance, which is one more reason why the table must
  // keep its exact keys. If another declaration brings in the same key with a different type,
  // TypeScript reports a conflict, but it accepts an equal type silently, so don't count on it to
  // find a key that is used twice.
  interface Texts extends TextsOf<typeof texts> {}
}
