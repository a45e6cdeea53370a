/*
 * Holds the words of the category pages, each key with its text in English, Chinese and Arabic.
 * The table is exported as a value and its keys are also merged into the app's `Texts` type, so
 * one entry here serves both the running app and the type checker.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The position in each array decides the language, so the order must be the same in every entry: a
 * swapped pair would still be three strings. Some steps serve several kinds of device, such as
 * `CATEGORY_POWER` and `CATEGORY_NEAR`, so their wording has to fit each of them. `satisfies`
 * checks the table's shape but keeps the exact keys, which a plain type annotation could widen.
 */
const texts = {
  ALL_DEVICE: ['All devices', '全部设备', 'كل الأجهزة'],
  CATEGORY_SOCKETS: ['Plugs and sockets', '插座', 'المقابس'],
  CATEGORY_SWITCHES: ['Wall switches', '墙壁开关', 'مفاتيح الحائط'],
  CATEGORY_LAMPS: ['Lamps', '灯具', 'المصابيح'],
  CATEGORY_ZIGBEE_HUB: ['Zigbee hub', 'Zigbee 网关', 'موزّع Zigbee'],
  CATEGORY_BLASTER: ['Infrared remote', '红外遥控器', 'تحكم بالأشعة تحت الحمراء'],
  CATEGORY_MATTER: ['Matter device', 'Matter 设备', 'جهاز Matter'],
  CATEGORY_RECEIVERS: ['Remote-controlled lamps and fans', '遥控灯与风扇', 'مصابيح ومراوح بجهاز تحكم'],
  CATEGORY_CAMERAS: ['Indoor cameras', '室内摄像头', 'كاميرات داخلية'],
  CATEGORY_PARTNER_CAMERAS: ['Outdoor cameras', '室外摄像头', 'كاميرات خارجية'],
  CATEGORY_DOORBELLS: ['Doorbells', '门铃', 'أجراس الباب'],

  CATEGORY_POWER: ['Turn on the device.', '接通设备电源。', 'شغّل الجهاز.'],
  CATEGORY_HOLD_BUTTON: ['Hold its button for five seconds.', '长按按键 5 秒。', 'اضغط زره خمس ثوانٍ.'],
  CATEGORY_BLINKS: [
    'When its light blinks quickly, it’s ready.',
    '指示灯快速闪烁，表示已就绪。',
    'عندما يومض ضوؤه بسرعة، يكون جاهزًا.',
  ],
  CATEGORY_LAMP_POWER: ['Turn on the lamp.', '打开灯。', 'شغّل المصباح.'],
  CATEGORY_LAMP_FIVE_TIMES: [
    'Turn it off and on five times, one second apart.',
    '每隔一秒关再开，共 5 次。',
    'أطفئه وشغّله خمس مرات بفاصل ثانية.',
  ],
  CATEGORY_LAMP_BLINKS: [
    'When the lamp blinks, it’s ready.',
    '灯开始闪烁，表示已就绪。',
    'عندما يومض المصباح، يكون جاهزًا.',
  ],
  CATEGORY_HUB_CABLE: [
    'Connect the hub to your router with its cable.',
    '用网线将网关连接到路由器。',
    'وصّل الموزّع بجهاز التوجيه بالكابل.',
  ],
  CATEGORY_HUB_LIGHT: [
    'Wait until its light is steady. Your phone has to be on the same Wi-Fi.',
    '等待指示灯常亮，并让手机连接同一 Wi-Fi。',
    'انتظر حتى يثبت ضوؤه. يجب أن يكون هاتفك على شبكة Wi-Fi نفسها.',
  ],
  CATEGORY_MATTER_POWER: [
    'Turn on the device. A new one is ready right away.',
    '接通设备电源，新设备可直接添加。',
    'شغّل الجهاز. الجهاز الجديد يكون جاهزًا فورًا.',
  ],
  CATEGORY_MATTER_CODE: [
    'Find the Matter code on the device or its box.',
    '找到设备或包装上的 Matter 码。',
    'ابحث عن رمز Matter على الجهاز أو علبته.',
  ],
  CATEGORY_NEAR: ['Keep your phone close to it.', '将手机靠近设备。', 'أبقِ هاتفك قريبًا منه.'],
  CATEGORY_RECEIVER_POWER: [
    'Turn it off for ten seconds, then on again.',
    '断电 10 秒后重新通电。',
    'أطفئه عشر ثوانٍ ثم شغّله مجددًا.',
  ],
} satisfies TextTable

export default texts

/**
 * Merges with the interface in `core/module` and exists only for the type checker; it adds nothing
 * at run time. An interface can extend only a type whose keys are known, so it relies on the exact
 * keys kept above.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
