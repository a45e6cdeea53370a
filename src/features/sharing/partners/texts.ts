/*
 * Holds the texts of the partner pages, the consent pages, the HomeKit pages and the suggestions
 * in one table. Each key leads to a row with the same text in English, Chinese and Arabic, in that
 * order. The table is used twice: its value is the default export, and its type adds the keys to
 * the app's Texts. Some texts have gaps such as {{name}}, which are filled where the text is asked
 * for, as the chip of a suggestion does with PARTNER_LINK_WITH.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * A language is known only by its position, so a swapped pair would show the wrong language
 * without a type error. A gap needs the same spelling in all three texts: with the name Philips
 * Hue, PARTNER_LINK_WITH becomes “Link Philips Hue”. Equal English doesn't make two rows equal:
 * LINKED and BIND_SUCCESS both say “Linked”, but the other languages tell a state from an event.
 * Some general keys name one partner, such as SESSION_EXPIRED for Philips Hue and FAIL_LINKED for
 * Yeelight, so they don't suit another. The satisfies at the end checks the rows yet keeps the
 * exact keys in typeof texts.
 */
const texts = {
  // The partners
  AMAZON_ALEXA: ['Amazon Alexa', 'Amazon Alexa', 'Amazon Alexa'],
  PARTNER_ALEXA_DESC: ['Control your home by voice', '语音控制家中设备', 'تحكّم في منزلك بصوتك'],
  PARTNER_GOOGLE: ['Google Home', 'Google Home', 'Google Home'],
  PARTNER_GOOGLE_DESC: ['Ask Google Assistant', '通过 Google 助理控制', 'اسأل مساعد Google'],
  PARTNER_HUE: ['Philips Hue', '飞利浦 Hue', 'Philips Hue'],
  PARTNER_HUE_DESC: ['Lamps on your Hue Bridge', '接入 Hue 桥接器下的灯具', 'مصابيح متصلة بجسر Hue'],
  PARTNER_MIDEA: ['Midea', '美的', 'Midea'],
  PARTNER_MIDEA_DESC: ['Air conditioners and heaters', '空调、取暖器等家电', 'مكيّفات ومدافئ'],
  PARTNER_SMARTTHINGS: ['SmartThings', 'SmartThings', 'SmartThings'],
  PARTNER_SMARTTHINGS_DESC: ['Bulbs and sockets', '灯泡和插座', 'مصابيح ومقابس'],
  PARTNER_YEELIGHT: ['Yeelight', 'Yeelight', 'Yeelight'],
  PARTNER_YEELIGHT_DESC: ['Bulbs, strips and ceiling lights', '灯泡、灯带和吸顶灯', 'مصابيح وأشرطة وإنارة سقف'],
  PARTNER_EZVIZ: ['EZVIZ', '萤石', 'EZVIZ'],
  PARTNER_EZVIZ_DESC: ['Cameras from EZVIZ', '萤石摄像头', 'كاميرات من EZVIZ'],

  // The list of partners
  LINKED: ['Linked', '已关联', 'مرتبطة'],
  UNLINKED: ['Not linked yet', '未关联', 'غير مرتبطة بعد'],
  PARTNER_LINK: ['Link', '关联', 'ربط'],
  PARTNER_EXPIRED: ['The account link has expired', '授权已失效', 'انتهت صلاحية الربط'],
  PARTNER_UNFINISHED: ['Linked, but no lamps added yet', '已关联，尚未添加灯具', 'مرتبط، ولم تُضف المصابيح بعد'],
  ONLY_SUPPORT_MAINLAND_CHINA: ['Only in mainland China', '仅限中国大陆地区', 'متاح في البر الرئيسي للصين فقط'],
  MORE_PLATFORM_INSTRUCTION: ['Other brands', '更多平台', 'علامات تجارية أخرى'],
  LINK_WITH_MORE_PLT: ['Looking for another brand?', '在找其他品牌？', 'هل تبحث عن علامة تجارية أخرى؟'],
  TAP_TO_FEEDBACK: ['Tell us', '告诉我们', 'أخبرنا'],
  ACCOUNT_EXPIRE_RELINK: [
    'Midea no longer accepts the link. Link it again?',
    '美的授权已失效，是否重新关联？',
    'لم يعد Midea يقبل الربط. هل تريد ربطه من جديد؟',
  ],
  SESSION_EXPIRED: [
    'Philips Hue no longer accepts the link. Link it again?',
    '飞利浦 Hue 授权已失效，是否重新关联？',
    'لم يعد Philips Hue يقبل الربط. هل تريد ربطه من جديد؟',
  ],
  FAIL_LINKED: [
    'The link with Yeelight doesn’t work. Link it again.',
    'Yeelight 关联失败，请重新关联。',
    'لا يعمل الربط مع Yeelight. اربطه من جديد.',
  ],

  // Linking
  PARTNER_TOGETHER: ['{{name}} and Orvane', '{{name}} 与 Orvane', '{{name}} وOrvane'],
  PARTNER_STEP_SIGN_IN: [
    'Sign in to {{name}} on the next page.',
    '在下一页登录{{name}}。',
    'سجّل الدخول إلى {{name}} في الصفحة التالية.',
  ],
  PARTNER_STEP_ALLOW: [
    'Allow Orvane to use your devices.',
    '允许 Orvane 使用你的设备。',
    'اسمح لـ Orvane باستخدام أجهزتك.',
  ],
  PARTNER_STEP_CHOOSE: [
    'Choose which devices to add to your home.',
    '选择要加入家中的设备。',
    'اختر الأجهزة التي تريد إضافتها إلى منزلك.',
  ],
  PARTNER_STEP_LOCATION: [
    'In SmartThings, choose the location that has the devices you want here.',
    '在 SmartThings 中选择要接入设备的位置。',
    'اختر في SmartThings الموقع الذي تريد أجهزته هنا.',
  ],
  PARTNER_LINK_WITH: ['Link {{name}}', '关联{{name}}', 'ربط {{name}}'],
  ACCOUNT_BIND_PAIR_TITLE: ['Sign in to link', '登录并关联', 'سجّل الدخول للربط'],
  ACCOUNT_LINKED: ['Your accounts are linked', '账号已关联', 'تم ربط حسابيك'],
  PARTNER_ADD_DEVICES: ['Add devices', '添加设备', 'إضافة أجهزة'],
  USE_HELP: ['How to use it', '使用帮助', 'كيفية الاستخدام'],
  UN_BIND: ['Unlink', '解除关联', 'إلغاء الربط'],
  RE_BIND: ['Link again', '重新关联', 'ربط من جديد'],
  UNLINKTIPS: [
    'Unlink Yeelight? Its lamps will be removed from your home.',
    '解除与 Yeelight 的关联？其灯具将从家中移除。',
    'هل تريد إلغاء ربط Yeelight؟ ستُزال مصابيحه من منزلك.',
  ],
  ONCE_UNLINK_ALL_DEVICE_BE_DELETE: [
    'Unlink this account? All its devices will be removed from your home.',
    '解除关联？该账号的所有设备将从家中移除。',
    'هل تريد إلغاء ربط هذا الحساب؟ ستُزال كل أجهزته من منزلك.',
  ],
  PARTNER_GONE: ['{{name}} is no longer linked', '{{name}}已不再关联', 'لم يعد {{name}} مرتبطًا'],
  UNLINK_YEELIGHT_SUCCESS: ['Yeelight is unlinked', '已解除与 Yeelight 的关联', 'أُلغي ربط Yeelight'],
  SWITCH_CAUSE_DEVICE_DELETE: [
    'Link another account? The lamps of the current one will be removed from your home.',
    '更换账号？当前账号的灯具将从家中移除。',
    'هل تريد ربط حساب آخر؟ ستُزال مصابيح الحساب الحالي من منزلك.',
  ],
  SWITCH_ANOTHER_ACCOUNT_RESULT: [
    'Link another account? The devices of the current one will be removed from your home.',
    '更换账号？当前账号的设备将从家中移除。',
    'هل تريد ربط حساب آخر؟ ستُزال أجهزة الحساب الحالي من منزلك.',
  ],
  ACCOUNT_LINKING_SMARTTHINGS: ['Link SmartThings', '关联 SmartThings', 'ربط SmartThings'],
  LINK_FAIL: ['Your accounts aren’t linked', '关联失败', 'لم يُربط الحسابان'],
  CHECK_FOLLOW_STEPS: ['Two things to check', '请检查以下两点', 'أمران للتحقق منهما'],
  CHECK_STEP1: [
    'You signed in with the account that has your devices.',
    '登录的是拥有这些设备的账号。',
    'سجّلت الدخول بالحساب الذي يضم أجهزتك.',
  ],
  CHECK_STEP2: [
    'You chose a location and tapped “Authorize” on the last page.',
    '在最后一页选择了位置并点击了“授权”。',
    'اخترت موقعًا وضغطت «تفويض» في الصفحة الأخيرة.',
  ],
  RELINK_SMARTTHINGS: ['Try again', '重试', 'إعادة المحاولة'],

  // Alexa and Google
  CONTROL_ORVANE_BY_VOICE_ALEXA: [
    'Link your accounts to control your home with Alexa.',
    '关联账号后，即可让 Alexa 语音控制家中设备。',
    'اربط حسابيك للتحكم في منزلك عبر Alexa.',
  ],
  LINK_WITH_ALEXA: ['Link with Alexa', '关联 Alexa', 'الربط مع Alexa'],
  CONTROL_ORVANE_DEVICES_WITH_ALEXA: [
    'Ask Alexa to control your devices by the names they have here.',
    '用设备在此处的名称向 Alexa 发出指令。',
    'اطلب من Alexa التحكم في أجهزتك بأسمائها الموجودة هنا.',
  ],
  AMAZON_LOGIN: ['Sign in to Amazon', '登录 Amazon', 'تسجيل الدخول إلى Amazon'],
  BIND_SUCCESS: ['Linked', '关联成功', 'تم الربط'],
  AUTH_ERROR_WITH_RETRY: [
    'Amazon didn’t allow the link. Please try again.',
    'Amazon 授权失败，请重试。',
    'لم يسمح Amazon بالربط. يُرجى المحاولة مرة أخرى.',
  ],
  SWITCH_ANOTHER_ALEXA_RESULT: [
    'Link another Amazon account? The current one will no longer control your home.',
    '更换 Amazon 账号？当前账号将无法再控制设备。',
    'هل تريد ربط حساب Amazon آخر؟ لن يتحكم الحساب الحالي في منزلك بعد ذلك.',
  ],
  UNLINK_ALEXA_CAN_NOT_CONTROL_DEVICES: ['Unlink Alexa?', '解除与 Alexa 的关联？', 'هل تريد إلغاء ربط Alexa؟'],
  RELINK_ACCOUNT_TO_CONTROL_DEVICES: [
    'It can’t control your devices until you link it again.',
    '重新关联前，Alexa 将无法控制设备。',
    'لن يتمكن من التحكم في أجهزتك حتى تربطه من جديد.',
  ],
  ALEXA_UNLINK_SUCCESS: ['Alexa is unlinked', '已解除与 Alexa 的关联', 'أُلغي ربط Alexa'],
  USER_ECHO: ['Use Alexa', '使用 Alexa', 'استخدام Alexa'],
  GOOGLE_LINK_DESC: [
    'Start linking in the Google Home app. It will bring you back here.',
    '请在 Google Home 应用中开始关联，随后会返回此处。',
    'يبدأ الربط في تطبيق Google Home، ثم يعيدك إلى هنا.',
  ],
  GOOGLE_LINKED_DESC: [
    'Ask Google Assistant to control your devices by the names they have here.',
    '用设备在此处的名称向 Google 助理发出指令。',
    'اطلب من مساعد Google التحكم في أجهزتك بأسمائها الموجودة هنا.',
  ],
  GOOGLE_STEP_ADD: [
    'In Google Home, choose “Devices”, then “Add device”.',
    '在 Google Home 中依次选择“设备”和“添加设备”。',
    'في Google Home اختر «الأجهزة» ثم «إضافة جهاز».',
  ],
  GOOGLE_STEP_WORKS: [
    'Choose “Works with Google Home” and look for Orvane.',
    '选择“可与 Google Home 搭配使用”，然后搜索 Orvane。',
    'اختر «متوافق مع Google Home» وابحث عن Orvane.',
  ],
  GOOGLE_STEP_ALLOW: [
    'Allow the link when Orvane asks.',
    '在 Orvane 询问时允许关联。',
    'اسمح بالربط عندما يسألك Orvane.',
  ],
  GOOGLE_OPEN: ['Open Google Home', '打开 Google Home', 'فتح Google Home'],

  // What can be said to an assistant
  LINK_NOW: ['Link now', '立即关联', 'اربط الآن'],
  FAILED_LOAD_DATA: ['Couldn’t load the phrases', '语音指令加载失败', 'تعذّر تحميل العبارات'],
  PLEASE_TRY_AGAIN: ['Please try again later', '请稍后再试', 'يُرجى المحاولة لاحقًا'],

  // An app asks for the user's account
  CONSENT_TITLE: [
    '{{name}} wants to use your Orvane account',
    '{{name}}请求使用你的 Orvane 账号',
    'يريد {{name}} استخدام حسابك في Orvane',
  ],
  CONSENT_SOMEBODY: ['Someone', '有人', 'شخص ما'],
  CONSENT_ACCOUNT: ['Signed in as {{account}}', '当前账号：{{account}}', 'مسجّل الدخول باسم {{account}}'],
  CONSENT_THEN: ['What it will be able to do', '允许后对方可以执行的操作', 'ما سيتمكن من فعله'],
  CONSENT_SEE: ['See your devices and scenes', '查看你的设备和场景', 'رؤية أجهزتك ومشاهدك'],
  CONSENT_SWITCH: ['Control them when you ask', '按你的指令控制设备', 'التحكم فيها عندما تطلب'],
  CONSENT_NOTE: [
    'You can undo this at any time in the other app.',
    '你可随时在对方应用中解除。',
    'يمكنك إلغاء ذلك في أي وقت من التطبيق الآخر.',
  ],
  CONSENT_PROFILE: ['See your name and your account', '获取你的昵称和账号', 'معرفة اسمك وحسابك'],
  CONSENT_SIGN_IN: ['Sign you in to its own service', '为你登录其服务', 'تسجيل دخولك إلى خدمته'],
  CONSENT_REFUSE: ['Don’t allow', '不允许', 'عدم السماح'],
  CONSENT_FAILED: [
    'Linking didn’t work. Start again in the other app.',
    '关联失败，请在对方应用中重试。',
    'لم ينجح الربط. ابدأ من جديد في التطبيق الآخر.',
  ],
  CHANGE_ACCOUNT: ['Use another account', '切换账号', 'استخدام حساب آخر'],
  PIMRA_AUTHORIZED_TITLE: [
    'Use your Orvane account on a Pimra tablet?',
    '在 Pimra 平板上使用 Orvane 账号？',
    'هل تريد استخدام حسابك في Orvane على جهاز Pimra اللوحي؟',
  ],
  PIMRA_AUTHORIZED_ONE: ['Show and control your devices', '显示并控制你的设备', 'عرض أجهزتك والتحكم فيها'],
  PIMRA_AUTHORIZED_TWO: ['Join your home as a device', '作为设备加入你的家庭', 'الانضمام إلى منزلك كجهاز'],
  PIMRA_AUTHORIZED_ALLOW: ['Allow', '允许', 'سماح'],
  AUTHORIZED_FOR_PIMRA: [
    'Only allow a tablet that’s in front of you.',
    '请仅授权你面前的平板。',
    'لا تسمح إلا لجهاز لوحي أمامك.',
  ],
  USED_LINK_RE_SCAN: [
    'This code has already been used. Get a new one.',
    '该二维码已被使用，请重新获取。',
    'سبق استخدام هذا الرمز. اطلب رمزًا جديدًا.',
  ],
  EXPIRED_SCAN_AGAIN: [
    'This code has expired. Get a new one.',
    '二维码已过期，请重新获取。',
    'انتهت صلاحية هذا الرمز. اطلب رمزًا جديدًا.',
  ],
  FAILD_LINK_RE_SCAN: [
    'That didn’t work. Scan the code again.',
    '操作失败，请重新扫码。',
    'لم ينجح ذلك. امسح الرمز مجددًا.',
  ],

  // HomeKit
  HOMEKIT_CHOOSE_HOME_TIP: [
    'What you add will appear in this home in the Apple Home app.',
    '所添加的配件将加入“家庭”应用中的该家庭。',
    'سيظهر ما تضيفه في هذا المنزل في تطبيق «المنزل» من Apple.',
  ],
  HOMEKIT_PRIMARY: ['Main home', '主要家庭', 'المنزل الرئيسي'],
  HOMEKIT_NO_HOMES: ['No homes yet', '还没有家庭', 'لا يوجد منزل بعد'],
  HOMEKIT_NO_HOMES_DESC: [
    'Create one in the Apple Home app, then come back.',
    '请先在“家庭”应用中创建，再返回此处。',
    'أنشئ منزلًا في تطبيق «المنزل» من Apple ثم عُد.',
  ],
  HOMEKIT_NO_ACCESSORIES: ['No new devices nearby', '附近没有新设备', 'لا توجد أجهزة جديدة بالقرب منك'],
  HOMEKIT_NO_ACCESSORIES_DESC: [
    'Bring the device close to your iPhone and check that it has power.',
    '请将设备靠近 iPhone，并确认已通电。',
    'قرّب الجهاز من iPhone وتأكد من وصول الكهرباء إليه.',
  ],
  HOMEKIT_ADDED: ['Added', '已添加', 'تمت الإضافة'],
  HOMEKIT_NOT_ADDED: ['Not added', '添加失败', 'لم تتم الإضافة'],

  // Suggested above the devices
  PARTNER_DISMISS: ['Don’t suggest {{name}}', '不再推荐{{name}}', 'عدم اقتراح {{name}}'],
} satisfies TextTable

/**
 * Exports the rows as they are, with all languages side by side and the gaps still open. Choosing
 * a language and filling in values is left to the code that reads the table.
 */
export default texts

/**
 * Adds to the types of core/module by declaration merging, as the routes of the partners do with
 * Routes. The path has to lead to the same module as the import at the top. This exists for the
 * type checker alone and leaves nothing at run time, so it doesn't register the texts; that takes
 * the exported value.
 */
declare module '../../../core/module' {
  // The body is empty because the members come from the table: a row that is added, renamed or
  // removed above changes Texts with it, and no second list of keys has to be kept in step. It has
  // to be an interface, since a type alias can't be merged with a declaration of the same name
  // elsewhere.
  interface Texts extends TextsOf<typeof texts> {}
}
