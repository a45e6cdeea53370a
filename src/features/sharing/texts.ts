/*
 * Holds the words of the sharing pages in three languages and makes their keys known to the type
 * checker. The table is plain data, grouped by the steps of sharing: where it begins, what is
 * shared, with whom, what comes of it and what is shared already. The default export hands over
 * the strings at run time, while the declaration at the end works on types alone. Both are drawn
 * from the same table, so a key that is added or renamed here changes in both.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * Each key holds its text in English, Chinese and Arabic, in this order; the position alone tells
 * the language, so swapped strings would pass the type check. A placeholder such as {{name}} or
 * {{count}} must be spelled alike in all three. The WhatsApp text uses %string, %num and %url
 * instead, so the two styles can't be exchanged. Keys with equal English may differ elsewhere:
 * SHARED_DEVICES and HAS_SHARED_DEVICE are both “Shared devices”, but their Chinese differs, so
 * merging them would change a text. With “satisfies” the table is checked against TextTable and
 * yet keeps its own exact keys, which the declaration below needs.
 */
const texts = {
  // Where sharing begins
  HOME_SHARING: ['Homes', '家庭共享', 'المنازل'],
  HOME_SHARING_DESC: [
    'People who can use everything in a home',
    '与他人共用整个家庭的设备',
    'أشخاص يستخدمون كل ما في المنزل',
  ],
  FEEDBACK_SUBOPTION_12: ['Device sharing', '设备共享', 'مشاركة الأجهزة'],
  DEVICE_SHARING_DESC: [
    'Single devices, for as long as you like',
    '单独共享设备，可设置期限',
    'أجهزة مفردة، للمدة التي تريدها',
  ],
  DEVICE_SHARED: ['Shared by you', '我共享的', 'تشاركها أنت'],
  DEVICE_RECEIVED: ['Shared with you', '共享给我的', 'مشتركة معك'],
  SHARED_WITH_YOU: ['{{name}} shares this with you', '{{name}} 共享给你', 'يشارك {{name}} هذا معك'],
  SHARE_WITH: ['With {{names}}', '已共享给{{names}}', 'مع {{names}}'],
  SHARE_ALL_HOMES: ['All homes', '全部家庭', 'كل المنازل'],
  WITHOUT_DEVICE_SHARE_NOW: ['You aren’t sharing any devices yet', '你还没有共享任何设备', 'لا تشارك أي جهاز بعد'],
  WITHOUT_DEVICE_SHARE_FOR_YOU: [
    'No one is sharing a device with you yet',
    '还没有人与你共享设备',
    'لا أحد يشارك جهازًا معك بعد',
  ],
  WITHOUT_DEVICE_UNDER_HOME: ['Nothing here from this home', '这里没有该家庭的设备', 'لا شيء هنا من هذا المنزل'],
  WITHOUT_DEVICE_UNDER_ACCOUNT: ['You have no devices to share', '你没有可共享的设备', 'ليست لديك أجهزة للمشاركة'],
  SHARE_NEW: ['Share devices', '共享设备', 'مشاركة أجهزة'],

  // What may be shared, and how
  SHARE_SETTING: ['What they can do', '共享设置', 'ما يُسمح به'],
  SHARE_FOREVER: ['No end date', '永久', 'بلا تاريخ انتهاء'],
  SHARE_FOREVER_DESC: ['Until you stop sharing', '直到你停止共享', 'حتى توقف المشاركة'],
  SHARE_FOR_A_TIME: ['Until a date', '限时', 'حتى تاريخ محدد'],
  SHARE_FOR_A_TIME_DESC: [
    'Ends automatically at a time you choose',
    '到你设定的时间自动结束',
    'تنتهي تلقائيًا في الوقت الذي تختاره',
  ],
  SHARE_ENDS: ['Ends', '结束时间', 'تنتهي'],
  SHARE_TIMERS: ['Change timers', '可修改定时', 'تغيير المؤقتات'],
  SHARE_TIMERS_DESC: ['Otherwise they can only see them', '关闭后对方只能查看定时', 'وإلا فسيتمكن من رؤيتها فقط'],
  SHARE_TIMERS_STAY: [
    'Timers stay after sharing has ended, until you delete them.',
    '共享结束后，定时仍会保留，直到你将其删除。',
    'بعد انتهاء المشاركة، تبقى المؤقتات حتى تحذفها.',
  ],
  SHARE_NO_TIMERS: ['without timers', '不可修改定时', 'دون تغيير المؤقتات'],
  SHARE_PARTS: ['Also share', '一并共享', 'شارك أيضًا'],
  SHARE_ALL: ['All', '全选', 'الكل'],
  SHARE_NONE: ['None', '取消全选', 'لا شيء'],
  SHARE_ONE_DEVICE: ['Share device', '共享设备', 'مشاركة الجهاز'],
  SHARE_SO_MANY: ['Share devices ({{count}})', '共享设备（{{count}}）', 'مشاركة الأجهزة ({{count}})'],

  // With whom
  SHARE_BY_ACCOUNT: ['To an Orvane account', '共享给 Orvane 账号', 'إلى حساب Orvane'],
  SHARE_TO_EMAIL: ['Their email', '对方的邮箱', 'بريده الإلكتروني'],
  SHARE_TO_PHONE: ['Their phone number', '对方的手机号', 'رقم هاتفه'],
  SHARE_BY_CARD: ['Send a card', '发送卡片', 'أرسل بطاقة'],
  SHARE_FOR_SEVERAL: ['For several people', '共享给多人', 'لعدة أشخاص'],
  SHARE_HAVE_IT: ['Shared with', '已共享给', 'مشترك مع'],
  SHARE_ANOTHER: ['Share with someone else', '共享给其他人', 'مشاركة مع شخص آخر'],
  SHARING_DEVICE: ['Device', '设备', 'الجهاز'],
  SELECT_SHARE_TYPE: ['Choose how to share first', '请先选择共享方式', 'اختر طريقة المشاركة أولًا'],
  WX_SHARE_TIPS: [
    'Anyone who opens the card in WeChat gets the devices.',
    '在微信中打开卡片的人即可获得设备。',
    'من يفتح البطاقة في WeChat يحصل على الأجهزة.',
  ],
  SHARE_NUM: ['Number of people', '可领取人数', 'عدد الأشخاص'],
  PERSON_NUM: ['People', '人数', 'الأشخاص'],
  PLEASE_INPUT_RECEIVER: ['How many?', '请输入人数', 'كم عددهم؟'],
  SELECT_AT_LEAST_ONE: ['At least one', '至少一人', 'واحد على الأقل'],
  PLEASE_INPUT_INTEGER: ['Enter a whole number', '请输入整数', 'أدخل عددًا صحيحًا'],
  SHARE_PREFIX: ['Devices: {{count}}', '设备：{{count}}', 'الأجهزة: {{count}}'],
  SHARE_DEVICE_CARD_WHATSAPP: [
    '%string is sharing devices with you in Orvane (%num). Open the link to use them: %url',
    '%string 通过 Orvane 与你共享了设备（%num），打开链接即可使用：%url',
    'يشارك %string معك أجهزة في Orvane (%num). افتح الرابط لاستخدامها: %url',
  ],

  // What comes of it
  SHARE_SUCCESS: ['Shared', '分享成功', 'تمت المشاركة'],
  SHARE_ERROR: ['Couldn’t share', '共享失败', 'تعذّرت المشاركة'],
  RECEIVER_ACCOUNT_SHOULD_NOT_EMPTY: [
    'Enter their email address or phone number.',
    '请输入对方的邮箱或手机号。',
    'أدخل بريده الإلكتروني أو رقم هاتفه.',
  ],
  RECEIVER_ACCOUNT_ERROR_FORMAT: [
    'This isn’t an email address or a phone number.',
    '这不是邮箱或手机号。',
    'هذا ليس بريدًا إلكترونيًا ولا رقم هاتف.',
  ],
  SHARE_FAILED_BY_SHARE_TO_SELF: ['This is your own account', '不能共享给自己', 'هذا حسابك أنت'],
  NOT_INSTALL_WHATSAPP: ['WhatsApp isn’t installed', '未安装 WhatsApp', 'تطبيق WhatsApp غير مثبّت'],

  // What is shared already
  SHARED_DEVICES: ['Shared devices', '已共享的设备', 'الأجهزة المشتركة'],
  HAS_SHARED_DEVICE: ['Shared devices', '共享的设备', 'الأجهزة المشتركة'],
  CANCEL_SHARING: ['Stop sharing', '停止共享', 'إيقاف المشاركة'],
  SHARE_END_MANY: ['Stop sharing ({{count}})', '停止共享（{{count}}）', 'إيقاف المشاركة ({{count}})'],
  SHARE_ASK_END: ['Stop sharing with {{name}}?', '停止与“{{name}}”共享？', 'إيقاف المشاركة مع {{name}}؟'],
  SHARE_END_WITH_PARTS: [
    'They will no longer be able to see or use the hub and its devices. Devices: {{count}}',
    '停止后，对方将无法再查看或使用该网关及其下的设备。设备数：{{count}}',
    'لن يتمكن بعد ذلك من رؤية الموزّع وما يتصل به أو استخدامه. الأجهزة: {{count}}',
  ],
  AFTER_CANCELING_TIPS_TWO: [
    'They will no longer be able to see or use what you stop sharing.',
    '停止后，对方将无法再查看或使用。',
    'لن يتمكن بعد ذلك من رؤية ما توقف مشاركته أو استخدامه.',
  ],
  SHARE_OVER: ['This is no longer shared', '共享已结束', 'لم تعد هذه المشاركة قائمة'],
  SHARE_KEEP: ['Keep sharing', '继续共享', 'متابعة المشاركة'],
} satisfies TextTable

/**
 * The strings leave through this export; the declaration below adds no value at run time.
 */
export default texts

/**
 * Reopens the module that the types above come from, so the path must lead to the same file as the
 * import. TypeScript merges the interface below with the Texts declared there, instead of making a
 * second one.
 */
declare module '../../core/module' {
  // The body is empty because the members come from the table's own type. A new entry above
  // therefore needs no second mention here, and a removed one makes typed uses of its key fail to
  // compile.
  interface Texts extends TextsOf<typeof texts> {}
}
