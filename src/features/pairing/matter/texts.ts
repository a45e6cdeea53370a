/*
 * Holds the wording of the Matter pairing pages in English, Chinese and Arabic, and makes its keys
 * known to the app's shared `Texts` type. The pages refer to a text by its key through `I18n.t`,
 * which also receives the values for the placeholders. The table is the single source: the type at
 * the end is derived from it, so the two can't drift apart.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry is ordered English, Chinese, Arabic; only the position tells the languages apart, so
 * a new text needs the same order. A name in double braces must be the same in all three and match
 * what the caller passes: `seconds: 180` turns the English search text into "Time left: 180 s".
 * Keys are used exactly as spelled, `FINDED_` and `MATERR_` included, so renaming one means
 * changing its callers too. `MATTER_NOTICE_NUMBER_ONE` appears both before the search and while
 * the device is being added, so its wording has to suit both. `satisfies` checks the shape but
 * keeps the exact keys for `typeof texts`.
 */
const texts = {
  MATTER_START_NOTICE_THINGS: ['Before you add it', '添加前请确认', 'قبل أن تضيفه'],
  MATTER_NOTICE_NUMBER_ONE: [
    'The device is on and close to your phone.',
    '设备已通电并靠近手机。',
    'الجهاز قيد التشغيل وقريب من هاتفك.',
  ],
  MATTER_NOTICE_NUMBER_TWO: [
    'Your phone is on the same Wi-Fi as your Matter hub.',
    '手机与 Matter 中枢处于同一 Wi-Fi。',
    'هاتفك على شبكة Wi-Fi نفسها التي يستخدمها موزّع Matter.',
  ],
  WHAT_IS_MATTER_HUB: ['What is a Matter hub?', '什么是 Matter 中枢？', 'ما هو موزّع Matter؟'],
  NEED_MATER_HUB_TO_ADD: [
    'You need a Matter hub for this device',
    '添加此设备需要 Matter 中枢',
    'تحتاج إلى موزّع Matter لهذا الجهاز',
  ],
  MAKE_SURE_HAVE_MATTER_HUB_AT_LEAST: [
    'Is there a Matter hub in one of your homes?',
    '你的家庭中有 Matter 中枢吗？',
    'هل يوجد موزّع Matter في أحد منازلك؟',
  ],
  MAKE_SURE_HAVE_MATTER_HUB_AND_ONLINE: [
    'Is it on and connected to the internet?',
    '中枢已通电并联网吗？',
    'هل هو قيد التشغيل ومتصل بالإنترنت؟',
  ],

  MATTER_SEARCHING: ['Looking for your device', '正在搜索设备', 'جارٍ البحث عن جهازك'],
  MATTER_SEARCHING_TEXT: [
    'Keep it on and close by. Time left: {{seconds}} s',
    '请保持设备通电并靠近手机。剩余时间：{{seconds}} 秒',
    'أبقه قيد التشغيل وقريبًا. الوقت المتبقي: {{seconds}} ث',
  ],
  MATTER_NOT_FOUND: ['No device found for this code', '未找到此码对应的设备', 'لا يستجيب أي جهاز لهذا الرمز'],
  MATTER_NOT_FOUND_TEXT: [
    'Has it been added before? Reset it, or share it from the other app.',
    '设备曾被添加过吗？请重置，或在原应用中共享。',
    'هل أُضيف من قبل؟ أعد ضبطه أو شاركه من التطبيق الآخر.',
  ],
  FINDED_MATTER_PREPARETO_PAIR: ['We found your device', '已找到设备', 'عُثر على جهازك'],
  MATTER_CONFIRM_WIFI: [
    'It will use the same Wi-Fi as your phone and your hub.',
    '设备将使用手机与中枢共用的 Wi-Fi。',
    'سيستخدم شبكة Wi-Fi نفسها التي يستخدمها هاتفك وموزّعك.',
  ],
  NOT_FIND_MATTER_CENTER_IN_MDNS: [
    'No Matter hub on this network',
    '当前网络中未发现 Matter 中枢',
    'لا يوجد موزّع Matter في هذه الشبكة',
  ],
  SWITCH_TO_MATTER_CENTER_MDNS: [
    'Connect your phone to your hub’s Wi-Fi.',
    '请将手机连接到中枢所在的 Wi-Fi。',
    'وصّل هاتفك بشبكة Wi-Fi الخاصة بموزّعك.',
  ],
  GO_SETTING_TO_CHANGE_SETTING_WIFI: ['Current Wi-Fi: {{ssid}}', '当前网络：{{ssid}}', 'شبكة Wi-Fi الحالية: {{ssid}}'],
  MATERR_CENTER_VERSION_TOO_LOW_UPGRADE_PLZ: [
    'Your hub needs newer firmware for this device',
    '中枢固件版本过低，请先升级',
    'يحتاج موزّعك إلى برنامج ثابت أحدث لهذا الجهاز',
  ],
  MATTER_CHECK_AGAIN: [
    'Update it in its settings, then tap here.',
    '请在中枢设置中升级，然后点击此处重试。',
    'حدّثه من إعداداته ثم اضغط هنا.',
  ],

  CONNECTING_DEVCIE: ['Connect to the device', '连接设备', 'الاتصال بالجهاز'],
  VERIFYING_DEVCIE: ['Verify the device', '验证设备', 'التحقق من الجهاز'],
  ADDING_DEVCIE: ['Add it to your home', '添加到家庭', 'إضافته إلى منزلك'],
  MATTER_NOT_VERIFY_HINT: ['This device isn’t certified', '设备未经认证', 'هذا الجهاز غير معتمد'],
  YOU_ADDING_NOT_VERIFY_MATTER_HAS_RISK: [
    'It isn’t on Matter’s public list of certified devices. Add it only if you know where it comes from.',
    '该设备不在 Matter 公开认证名单中，请确认来源可靠后再添加。',
    'ليس في قائمة Matter العامة للأجهزة المعتمدة. أضفه فقط إن كنت تعرف مصدره.',
  ],
  STILL_ADDING: ['Add it anyway', '继续添加', 'إضافته رغم ذلك'],
  MATTER_SOME_MISSING: [
    'Bridge devices that couldn’t be added: {{count}}',
    '桥接器下未能添加的设备：{{count}}',
    'أجهزة الجسر التي تعذّرت إضافتها: {{count}}',
  ],
  MATTER_ADD_BRIDGE_AGAIN: [
    'To try again, delete the bridge, then add it again.',
    '如需重试，请删除桥接器后重新添加。',
    'للمحاولة مجددًا، احذف الجسر ثم أضفه من جديد.',
  ],

  MATTER_SUB_DEVICE_LIST: ['Devices on the bridge', '桥接器子设备', 'الأجهزة المتصلة بالجسر'],
  MATTER_SUB_DEVICE_TEXT: [
    'Tap a device to give it a name and a room.',
    '点击设备可设置名称和房间。',
    'اضغط على جهاز لتسميته وتحديد غرفته.',
  ],
  MATTER_NO_SUB_DEVICES: [
    'The bridge has no devices that Orvane supports',
    '桥接器下没有 Orvane 支持的设备',
    'لا توجد على الجسر أجهزة يدعمها Orvane',
  ],
} satisfies TextTable

export default texts

/**
 * Merges into the `Texts` interface that the core module declares. This has to be an interface,
 * since a type alias can't be merged, and its body stays empty because the members come from
 * `typeof texts`. A key added to the table is therefore known to the type without a change here,
 * and a removed one disappears from it.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
