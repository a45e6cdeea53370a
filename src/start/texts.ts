/*
 * Holds the texts for the tabs, the introduction pages, the guide, the offers of shared devices,
 * the expired sign-in and pages that fail. The table is both a value, exported for use at run
 * time, and the source of a type: its keys are merged into the Texts interface of the core module.
 * A new entry therefore needs no second declaration.
 */
import type { TextsOf, TextTable } from '../core/module'

/**
 * Each entry gives the same text in English, Chinese and Arabic, in this order. The position alone
 * tells the language, so a swapped pair still compiles and shows the wrong one. Some English texts
 * are compared letter by letter in start.test.tsx, such as 'Accept shared devices?' and 'Can’t
 * accept in this home' with its curly apostrophe, so a new wording has to be changed there, too.
 */
const texts = {
  TAB_HOME: ['Home', '首页', 'المنزل'],
  TAB_SCENE: ['Scenes', '场景', 'المشاهد'],
  TAB_SMART: ['Smart', '智能', 'ذكي'],
  TAB_MESSAGE: ['Messages', '消息', 'الرسائل'],
  TAB_USER: ['Me', '我的', 'حسابي'],
  PAGE_ONE_TITLE: ['Your whole home', '整个家', 'منزلك كله'],
  PAGE_ONE_DES: [
    'Every device in one place, one tap away.',
    '所有设备汇于一处，一触即达。',
    'كل أجهزتك في مكان واحد وبلمسة واحدة.',
  ],
  PAGE_TWO_TITLE: ['One tap, many things', '一触多控', 'لمسة واحدة لأشياء كثيرة'],
  PAGE_TWO_DES: [
    'Scenes set lights, heating and blinds together.',
    '一个场景，同时调好灯光、温度和窗帘。',
    'المشاهد تضبط الإضاءة والتدفئة والستائر معًا.',
  ],
  PAGE_THREE_TITLE: ['On time, every time', '准时准点', 'في الموعد دائمًا'],
  PAGE_THREE_DES: [
    'Timers keep running, even while you’re away.',
    '即使你不在家，定时也照常运行。',
    'المؤقتات تعمل حتى وأنت بعيد.',
  ],
  PAGE_FOUR_TITLE: ['Better together', '全家共享', 'معًا أفضل'],
  PAGE_FOUR_DES: [
    'Share your home with the people who live in it.',
    '与同住的家人共享你的家。',
    'شارك منزلك مع من يعيشون فيه.',
  ],
  VIEW_PAGE_NEXT: ['Next', '下一步', 'التالي'],
  VIEW_PAGE_SKIP: ['Skip', '跳过', 'تخطٍّ'],
  VIEW_PAGE_START: ['Get started', '开始使用', 'ابدأ'],
  GUIDE_STEP_1_TEXT: [
    'A calmer Orvane. Everything you know, closer at hand.',
    '更从容的 Orvane。熟悉的一切，触手可及。',
    'Orvane أكثر هدوءًا. كل ما تعرفه أصبح أقرب إليك.',
  ],
  GUIDE_STEP_2_TITLE: ['Rooms and cards', '房间与卡片', 'الغرف والبطاقات'],
  GUIDE_STEP_2_DESC: [
    'Turn a device on or off right on its card. Tap the card to see more.',
    '在卡片上直接开关设备，点击卡片查看更多。',
    'شغّل الجهاز أو أوقفه من بطاقته مباشرة. اضغط على البطاقة لرؤية المزيد.',
  ],
  GUIDE_STEP_2_TIPS: [
    'Prefer a list? Use the button next to the rooms to change the view.',
    '更喜欢列表？点击房间旁的按钮即可切换视图。',
    'هل تفضّل القائمة؟ استخدم الزر بجانب الغرف لتغيير العرض.',
  ],
  GUIDE_STEP_3_TITLE: ['Scenes for every day', '每日场景', 'مشاهد لكل يوم'],
  GUIDE_STEP_3_DESC: [
    'Morning, away, night: set them up once, then just tap.',
    '早安、离家、晚安：设置一次，每天轻触即可。',
    'للصباح والخروج والليل: أعدّها مرة واحدة، ثم شغّلها بلمسة.',
  ],
  GUIDE_QUICK_USE: ['Start using Orvane', '立即体验', 'ابدأ استخدام Orvane'],
  ACCEPT_SHARE_DEVICE_TITLE: ['Accept shared devices?', '接受共享设备？', 'قبول الأجهزة المشتركة؟'],
  ACCEPT_SHARE_DEVICE_YES: ['Accept', '接受', 'قبول'],
  ACCEPT_SHARE_DEVICE_NO: ['Decline', '拒绝', 'رفض'],
  ACCEPT_SHARE_DEVICE_SUCCESS: ['The devices are now in your list', '设备已加入你的列表', 'أصبحت الأجهزة في قائمتك'],
  ACCEPT_SHARE_DEVICE_ALL_FAIL: ['Couldn’t accept the devices', '接受共享失败', 'تعذّر قبول الأجهزة'],
  ACCEPT_SHARE_DEVICE_DIFFERENT_REGION: [
    'These devices belong to an account in another region',
    '共享者的账号属于其他地区，无法接受',
    'تنتمي هذه الأجهزة إلى حساب في منطقة أخرى',
  ],
  FAILED_TO_ACCEPT: ['Can’t accept in this home', '无法在此家庭中接受', 'لا يمكن القبول في هذا المنزل'],
  HOME_SHARED_FAILED_TO_ACCEPT_TIP: [
    'You’re a member of this home. Switch to your own home first.',
    '你是当前家庭的成员，请先切换到自己的家庭。',
    'أنت عضو في هذا المنزل. انتقل أولًا إلى منزل تملكه.',
  ],
  SIGN_IN_EXPIRED: ['Please sign in again', '请重新登录', 'يُرجى تسجيل الدخول مجددًا'],
  SIGN_IN_EXPIRED_DESC: [
    'Your sign-in has expired, or your account is being used elsewhere.',
    '登录已过期，或账号已在别处登录。',
    'انتهت جلستك أو يُستخدم حسابك في مكان آخر.',
  ],
  PAGE_NOT_LOADED: ['Couldn’t load this page', '页面未能加载', 'تعذّر تحميل هذه الصفحة'],
  PAGE_NOT_LOADED_DESC: [
    'Check your connection and try again.',
    '请检查网络后重试。',
    'تحقق من الاتصال وحاول مرة أخرى.',
  ],
  PAGE_BROKEN: ['Something went wrong on this page', '此页面出现了问题', 'حدث خطأ في هذه الصفحة'],
  PAGE_BROKEN_DESC: [
    'Try again, or use another page. The rest of Orvane still works.',
    '请重试，或先使用其他页面，Orvane 的其余部分不受影响。',
    'حاول مرة أخرى أو استخدم صفحة أخرى، فبقية Orvane تعمل.',
  ],
} satisfies TextTable

/**
 * The declaration below exists only for the type checker; this export is what carries the texts
 * into the running app.
 */
export default texts

/**
 * Because this file has an import and an export, the block extends the existing core module
 * instead of declaring a new one. The path has to lead to the same module as the import at the
 * top.
 */
declare module '../core/module' {
  // Has to be an interface, since a type alias can't be merged with the one in core. The body
  // stays empty because every key comes from the table.
  interface Texts extends TextsOf<typeof texts> {}
}
