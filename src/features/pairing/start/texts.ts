/*
 * Holds the words of the pairing pages in three languages and makes their keys known to the type
 * checker. `satisfies` checks the table's shape but keeps its exact keys. The default export
 * carries the words at run time, while the declaration at the end adds the types derived from the
 * same object to the shared `Texts` interface, so no second list of keys has to be kept.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry lists English, Chinese and Arabic in this order. The position is the only mark of the
 * language, so swapped texts would still compile. A word that is the same everywhere, such as
 * HomeKit, still fills all three places. Other files refer to these keys by name, as the guide's
 * steps and the ways to add do, so a renamed key must change there too.
 */
const texts = {
  PAIR_GUIDE_TITLE: ['Your new device, in three steps', '三步添加新设备', 'جهازك الجديد في ثلاث خطوات'],
  PAIR_GUIDE_POWER: ['Turn it on', '接通电源', 'شغّله'],
  PAIR_GUIDE_POWER_TEXT: [
    'When its light blinks quickly, it’s ready.',
    '指示灯快速闪烁，表示可以添加。',
    'عندما يومض ضوؤه بسرعة، يكون جاهزًا.',
  ],
  PAIR_GUIDE_WIFI: ['Confirm your Wi-Fi', '确认 Wi-Fi', 'أكّد شبكة Wi-Fi'],
  PAIR_GUIDE_WIFI_TEXT: [
    'The device uses the same network as your phone.',
    '设备将与手机使用同一个网络。',
    'يستخدم الجهاز الشبكة نفسها التي يستخدمها هاتفك.',
  ],
  PAIR_GUIDE_NEAR: ['Stay nearby', '留在附近', 'ابقَ قريبًا'],
  PAIR_GUIDE_NEAR_TEXT: [
    'Orvane does the rest, usually in half a minute.',
    '其余交给 Orvane，通常只需半分钟。',
    'يتولى Orvane الباقي، عادةً في نصف دقيقة.',
  ],

  PAIR_WIFI_TITLE: ['Connect it to your Wi-Fi', '连接到家中的 Wi-Fi', 'وصّله بشبكة Wi-Fi'],
  PAIR_WIFI_TEXT: ['Your device will use this network.', '你的设备将使用此网络。', 'سيستخدم جهازك هذه الشبكة.'],
  PAIR_REMEMBER_WIFI: ['Remember the password', '记住密码', 'تذكّر كلمة المرور'],
  PAIR_OTHER_WIFI: ['Choose another Wi-Fi', '选择其他 Wi-Fi', 'اختيار شبكة Wi-Fi أخرى'],
  MAYBE_CONNECTD_TO_5GWIFI: [
    'This seems to be a 5 GHz network. Most devices need 2.4 GHz.',
    '当前似乎是 5 GHz 网络，多数设备需要 2.4 GHz。',
    'تبدو هذه شبكة 5 غيغاهرتز. تحتاج معظم الأجهزة إلى 2.4 غيغاهرتز.',
  ],
  TAP_TO_SET: ['Show Wi-Fi name', '显示 Wi-Fi 名称', 'إظهار اسم الشبكة'],
  CONFIGURE_THE_ROUTERS: ['Set up your router', '路由器设置', 'إعداد جهاز التوجيه'],
  OTHER_WAYS: ['Other ways', '其他方式', 'طرق أخرى'],

  PAIR_NO_OTHER_WAYS: ['No other ways yet', '暂无其他方式', 'لا توجد طريقة أخرى بعد'],
  PAIR_OVER_WIFI: ['Over your Wi-Fi', '通过 Wi-Fi 添加', 'عبر شبكة Wi-Fi'],
  BLUE_TOOTH_PAIR_TITLE: ['Bluetooth', '蓝牙', 'البلوتوث'],
  BLUE_TOOTH_PAIR_DESC: ['For devices close to you', '适用于身边的设备', 'للأجهزة القريبة منك'],
  AP_PAIR_MODE: ['The device’s own network', '设备热点', 'شبكة الجهاز نفسه'],
  AP_PAIR_MODE_DESC: ['Your phone connects to the device first', '手机先连接设备的热点', 'يتصل هاتفك بالجهاز أولًا'],
  LINK_ACCOUNTS: ['Link an account', '关联账号', 'ربط حساب'],
  LINK_WITH_THIRD_PLATFORMS: ['Add devices from other brands', '接入其他品牌的设备', 'أضف أجهزة من علامات تجارية أخرى'],
  VOICE_PAIR_TITLE: ['By sound', '声波配网', 'بالصوت'],
  VOICE_PAIR_DESC: [
    'For cameras that can be set up by sound',
    '适用于支持声波的摄像头',
    'للكاميرات التي يمكن إعدادها بالصوت',
  ],
  HOMEKIT: ['HomeKit', 'HomeKit', 'HomeKit'],
  HOMEKIT_DESC: [
    'Add devices from your iPhone’s Home app',
    '接入 iPhone“家庭”应用中的设备',
    'أضف الأجهزة من تطبيق «المنزل» على iPhone',
  ],
  HOMEKIT_NO_DATA_TIP: [
    'Allow Orvane to access your home data in settings',
    '请在设置中允许 Orvane 访问家庭数据',
    'اسمح لـ Orvane بالوصول إلى بيانات منزلك من الإعدادات',
  ],
  HOMEKIT_PAIR_FAL: ['HomeKit didn’t respond', 'HomeKit 没有响应', 'لم يستجب HomeKit'],
  REMOTE_2_4G_TITLE: ['Remote control', '2.4G 遥控', 'جهاز تحكم'],
  REMOTE_2_4G_ADD_DESC: [
    'For lamps that your phone controls directly',
    '适用于手机直控的灯',
    'للمصابيح التي يتحكم فيها هاتفك مباشرة',
  ],
} satisfies TextTable

export default texts

/**
 * Merges with the interface that the module already declares, and adds nothing at run time. This
 * works only in a file with imports or exports, and the path must lead to the module that declares
 * `Texts`.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
