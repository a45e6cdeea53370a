/*
 * Holds the texts of the account area in English, Chinese and Arabic, and adds their keys to the
 * app's Texts type. Code elsewhere refers to a text by its key, as in I18n.t('GUEST') or
 * toast('WX_SUBSCRIBE_FAILED'), or keeps the key as data, as the list of colour modes does with
 * DARK_MODE_LIGHT. The constant is the single source: both the exported value and the type are
 * taken from it, so a text is added or removed in one place.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each row has the languages in the same order: English, Chinese, Arabic. A swapped pair would
 * still be three strings, so the compiler wouldn't notice. Names in double braces are filled in
 * when the text is shown, and have to be spelt alike in all three: with row 2 and column 3,
 * GESTURE_DOT reads “Row 2, column 3”. GESTURE_LOCK_SCREEN_MESSAGE has %d for its number instead.
 * Keys named LOGOUT_ACCOUNT or LOG_OUT are about deleting the account; leaving it for now is
 * SIGN_OUT. “satisfies” checks the table but keeps its own keys in the type.
 */
const texts = {
  // The tab
  SUPPORT: ['Support', '支持', 'الدعم'],
  USER_CENTER_SHARE_MANAGEMENT: ['Sharing', '共享管理', 'المشاركة'],
  ORVANE_APPLET: ['WeChat mini program', '微信小程序', 'برنامج WeChat المصغّر'],
  TODAY_WIDGET: ['Widgets', '桌面小组件', 'الأدوات'],
  USER_CENTER_SCREEN_COMMUNITY_TITLE: ['Community', '社区', 'المجتمع'],
  PILOT_FEATURES: ['Lab', '实验室', 'المختبر'],
  PROBLEM_FEEDBACK: ['Common questions', '常见问题', 'الأسئلة الشائعة'],
  THANKS: ['Acknowledgements', '致谢', 'شكر وتقدير'],
  ABOUT_TITLE: ['About', '关于', 'حول التطبيق'],
  setting: ['Settings', '设置', 'الإعدادات'],
  USER_FAQ: ['Common questions', '常见问题', 'الأسئلة الشائعة'],
  GUEST: ['Guest', '体验用户', 'ضيف'],
  GUEST_DESC: ['Create an account to keep your home', '注册账号，保留你的家', 'أنشئ حسابًا للاحتفاظ بمنزلك'],
  WX_SUBSCRIBE_MESSAGE: ['You’ll get messages in WeChat', '已订阅微信消息', 'ستصلك الرسائل عبر WeChat'],
  WX_SUBSCRIBE_FAILED: ['Couldn’t subscribe in WeChat', '微信消息订阅失败', 'تعذّر الاشتراك عبر WeChat'],

  // News by e-mail
  EMAIL_NEWS: ['News by email', '邮件订阅', 'الأخبار عبر البريد'],
  EMAIL_NEWS_INTRO: ['Good ideas for your home', '为你的家带来好点子', 'أفكار جيدة لمنزلك'],
  EMAIL_NEWS_SUBSCRIBE: ['Subscribe', '订阅', 'اشتراك'],
  EMAIL_NEWS_UNSUBSCRIBE: ['Unsubscribe', '取消订阅', 'إلغاء الاشتراك'],
  EMAIL_NEWS_ON: ['You’re subscribed', '已订阅', 'أنت مشترك'],
  EMAIL_NEWS_OFF: ['You’re unsubscribed', '已取消订阅', 'تم إلغاء اشتراكك'],
  MY_SUBSCRIPTION_BENEFIT_TITLE_1: ['Be the first to know', '抢先了解', 'كن أول من يعرف'],
  MY_SUBSCRIPTION_BENEFIT_DESC_1: [
    'Hear about new devices and features early.',
    '第一时间了解新设备和新功能。',
    'اعرف مبكرًا عن الأجهزة والميزات الجديدة.',
  ],
  MY_SUBSCRIPTION_BENEFIT_TITLE_2: ['Useful tips', '实用技巧', 'نصائح مفيدة'],
  MY_SUBSCRIPTION_BENEFIT_DESC_2: [
    'Scenes and settings that other people like.',
    '大家喜爱的场景和设置。',
    'مشاهد وإعدادات يحبها الآخرون.',
  ],
  MY_SUBSCRIPTION_BENEFIT_TITLE_3: ['Offers', '专属优惠', 'عروض'],
  MY_SUBSCRIPTION_BENEFIT_DESC_3: [
    'Better prices for subscribers.',
    '订阅用户可享受更优惠的价格。',
    'أسعار أفضل للمشتركين.',
  ],

  // The lab
  LAB_INTRO: [
    'Features we’re still trying out. They may change or disappear.',
    '这些功能仍在试验中，可能会更改或下线。',
    'ميزات ما زلنا نجرّبها. قد تتغير أو تُزال.',
  ],
  LAB_NFC: ['NFC tags', 'NFC 标签', 'وسوم NFC'],
  LAB_NFC_DESC: [
    'Run a scene by holding your phone to a tag',
    '手机触碰标签即可执行场景',
    'شغّل مشهدًا بتقريب هاتفك من وسم',
  ],
  LAB_RHYTHM: ['Music sync', '音乐律动', 'على إيقاع الموسيقى'],
  LAB_RHYTHM_DESC: ['Lights that move with the music', '灯光随音乐律动', 'أضواء تتحرك مع الموسيقى'],
  LAB_ENERGY: ['Energy use', '设备用电', 'استهلاك الطاقة'],
  LAB_ENERGY_OPEN: ['Show energy use', '查看用电情况', 'عرض استهلاك الطاقة'],
  LAB_ENERGY_DESC: ['See what your devices use', '查看设备的用电情况', 'اطّلع على استهلاك أجهزتك'],

  // Settings
  SIGN_OUT: ['Sign out', '退出登录', 'تسجيل الخروج'],
  SIGN_OUT_ASK: ['Sign out of Orvane?', '确定退出登录吗？', 'هل تريد تسجيل الخروج من Orvane؟'],
  SIGN_OUT_GUEST_DESC: [
    'You’ll lose everything you set up as a guest.',
    '体验期间的设置将无法恢复。',
    'ستفقد كل ما أعددته كضيف.',
  ],
  DARK_MODE_TITLE: ['Appearance', '外观', 'المظهر'],
  DARK_MODE_LIGHT: ['Light', '浅色', 'فاتح'],
  DARK_MODE_DARK: ['Dark', '深色', 'داكن'],
  DARK_MODE_SYSTEM: ['Same as phone', '跟随系统', 'مثل الهاتف'],
  DARK_MODE_SYSTEM_DESC: ['Follows your phone’s appearance', '随手机的外观自动切换', 'يتغير مع مظهر هاتفك'],
  SELECT_LANGUAGE: ['Language', '语言', 'اللغة'],
  LANGUAGE_NOT_FOUND: ['No language found', '未找到语言', 'لم يتم العثور على أي لغة'],
  LANGUAGE_RTL_TIP: [
    'When you switch to or from a right-to-left language, restart Orvane to finish the change.',
    '切换到从右到左书写的语言或切换回来后，部分界面需重启 Orvane 才会调整方向。',
    'عند التبديل من لغة تُكتب من اليمين إلى اليسار أو إليها، لا تنعكس بعض الأجزاء إلا عند تشغيل Orvane من جديد.',
  ],

  // Pattern lock
  PATTERN_LOCK: ['Pattern lock', '图案锁', 'قفل النقش'],
  PATTERN_LOCK_DESC: [
    'Orvane asks for your pattern when it starts and when you come back to it.',
    '启动或返回 Orvane 时需要绘制图案。',
    'يطلب Orvane النقش عند تشغيله وعند العودة إليه.',
  ],
  CHANGE_GESTURE: ['Change pattern', '更改图案', 'تغيير النقش'],
  GESTURE_PAD: ['Pattern of nine dots', '九点图案', 'نقش من تسع نقاط'],
  GESTURE_DOT: ['Row {{row}}, column {{column}}', '第 {{row}} 行第 {{column}} 列', 'الصف {{row}}، العمود {{column}}'],
  GESTURE_CLEAR: ['Clear', '清除', 'مسح'],
  GESTURE_DRAW: ['Draw your pattern', '请绘制图案', 'ارسم النقش'],
  GESTURE_DRAW_NEW: ['Draw a new pattern', '请绘制新图案', 'ارسم نقشًا جديدًا'],
  GESTURE_DRAW_AGAIN: ['Draw it again', '请再次绘制', 'ارسمه مرة أخرى'],
  GESTURE_TOO_SHORT: ['Connect at least 4 dots', '请至少连接 4 个点', 'صِل 4 نقاط على الأقل'],
  GESTURE_DIFFERENT: [
    'The patterns don’t match. Start again.',
    '两次图案不一致，请重新绘制。',
    'النقشان غير متطابقين. ابدأ من جديد.',
  ],
  GESTURE_WRONG: [
    'Wrong pattern. Attempts left: {{count}}',
    '图案错误，还可尝试 {{count}} 次',
    'النقش غير صحيح. المحاولات المتبقية: {{count}}',
  ],
  GESTURE_UNREADABLE: [
    'Your phone can’t read the saved pattern right now',
    '手机暂时无法读取图案',
    'يتعذر على هاتفك قراءة النقش المحفوظ الآن',
  ],
  GESTURE_SAVED: ['The pattern lock is on', '图案锁已开启', 'تم تشغيل قفل النقش'],
  GESTURE_LOCK_SCREEN_TITLE: ['Too many attempts', '尝试次数过多', 'محاولات كثيرة'],
  GESTURE_LOCK_SCREEN_MESSAGE: ['Try again in %d s', '请在 %d 秒后重试', 'أعد المحاولة بعد %d ث'],
  GESTURE_LOCK_SCREEN_FORGET_BUTTON: ['Forgot pattern?', '忘记图案？', 'هل نسيت النقش؟'],
  GESTURE_FORGET_DESC: [
    'You’ll be signed out. Sign in again to set a new pattern.',
    '你将退出登录，重新登录后可设置新图案。',
    'سيتم تسجيل خروجك. سجّل الدخول مجددًا لتعيين نقش جديد.',
  ],

  // Account and security
  ORVANE_ACCOUNT: ['Account and security', '账号与安全', 'الحساب والأمان'],
  PHONE_ACCOUNT_NUMBER: ['Phone', '手机', 'الهاتف'],
  EMAIL_ACCOUNT_NUMBER: ['Email', '邮箱', 'البريد الإلكتروني'],
  LINK_EMAIL_NOW: ['Add', '去绑定', 'إضافة'],
  CANCEL_AUTH: ['Withdraw consent', '撤销授权', 'سحب الموافقة'],
  CANCEL_AUTH_CANT_USE_APP: ['Withdraw your consent?', '确定撤销授权吗？', 'هل تريد سحب موافقتك؟'],
  CANCEL_AUTH_LOSS: [
    'You’ll be signed out, and Orvane will delete all its data from this phone. Your account and your homes will stay.',
    '你将退出登录，Orvane 会清除本机上的所有数据。你的账号和家庭会保留。',
    'سيتم تسجيل خروجك وسيحذف Orvane كل بياناته من هذا الهاتف. يبقى حسابك ومنازلك.',
  ],
  CANCEL_AUTH_ANONYMOUS: [
    'You’ll lose everything you set up as a guest. Create an account to keep it.',
    '体验期间的设置将会丢失。注册账号即可保留。',
    'ستفقد كل ما أعددته كضيف. أنشئ حسابًا للاحتفاظ به.',
  ],
  CANCEL_AUTH_ANYMOUS_DIALOG: ['Withdraw', '仍要撤销', 'سحب الموافقة'],
  LOGOUT_ACCOUNT: ['Delete account', '注销账号', 'حذف الحساب'],

  // Binding an e-mail address or a phone number
  BIND_EMAIL_ACCOUNT_NUMBER: ['Add your email', '绑定邮箱', 'أضف بريدك الإلكتروني'],
  BIND_PHONE_ACCOUNT_NUMBER: ['Add your phone number', '绑定手机号码', 'أضف رقم هاتفك'],
  NEW_EMIAL_NUMBER: ['Your new email', '新邮箱', 'بريدك الإلكتروني الجديد'],
  NEW_PHONE_NUMBER: ['Your new phone number', '新手机号码', 'رقم هاتفك الجديد'],
  VERIFY_ACCOUNT_TITLE: ['First, confirm it’s you', '请先验证身份', 'أولًا، أثبت أنك أنت'],
  VERIFY_ACCOUNT_DESC: [
    'We’ll send a code to {{account}}.',
    '我们将向 {{account}} 发送验证码。',
    'سنرسل رمزًا إلى {{account}}.',
  ],
  BIND_EMAIL_ACCOUNT_NUMBER_SUCCESS: ['Added to your account', '绑定成功', 'تمت الإضافة إلى حسابك'],
  CONFIRM_DIALOG_CHANGE_ACCOUNT: [
    'Change your email address? You’ll be signed out. Then sign in with the new one.',
    '确定更换邮箱吗？你将退出登录，需使用新邮箱重新登录。',
    'هل تريد تغيير بريدك الإلكتروني؟ سيتم تسجيل خروجك، ثم سجّل الدخول بالبريد الجديد.',
  ],
  CONFIRM_DIALOG_CHANGE_PHONE: [
    'Change your phone number? You’ll be signed out. Then sign in with the new one.',
    '确定更换手机号码吗？你将退出登录，需使用新号码重新登录。',
    'هل تريد تغيير رقم هاتفك؟ سيتم تسجيل خروجك، ثم سجّل الدخول بالرقم الجديد.',
  ],
  CHANGE_ACCOUNT_NAME: ['Change', '更换', 'تغيير'],

  // Password
  CHANGE_PASSWORD_TITLE: ['Change password', '修改密码', 'تغيير كلمة المرور'],
  CURRENT_ACCOUNT: ['Account: {{account}}', '当前账号：{{account}}', 'الحساب: {{account}}'],
  INPUT_OLD_PASSWORD: ['Current password', '当前密码', 'كلمة المرور الحالية'],
  INPUT_NEW_PASSWORD: ['New password', '新密码', 'كلمة المرور الجديدة'],
  CONFIRM_NEW_PASSWORD: ['Repeat the new password', '再次输入新密码', 'أعد إدخال كلمة المرور الجديدة'],
  FORGOT_PASSWORD_ASK: ['Forgot your password?', '忘记密码？', 'هل نسيت كلمة المرور؟'],
  old_paswd_not: ['Enter your current password', '请输入当前密码', 'أدخل كلمة المرور الحالية'],
  info_old_paswd: [
    'Your current password has at least 8 characters',
    '当前密码至少为 8 个字符',
    'تتكون كلمة المرور الحالية من 8 أحرف على الأقل',
  ],
  new_paswd_not: ['Enter a new password', '请输入新密码', 'أدخل كلمة مرور جديدة'],
  secondary_not: ['Repeat the new password', '请再次输入新密码', 'أعد إدخال كلمة المرور الجديدة'],
  MODIFY_PASSWORD_SUCCESS: ['Password changed', '密码已修改', 'تم تغيير كلمة المرور'],
  MODIFY_ERROR_WITH_OLD_PASSWORD_ERROR: [
    'The current password is wrong',
    '当前密码错误',
    'كلمة المرور الحالية غير صحيحة',
  ],
  MODIFY_PASSWORD_ERROR: ['Couldn’t change the password', '密码修改失败', 'تعذّر تغيير كلمة المرور'],
  YOU_CAN_RESET_PASSWORD_BY_VERIFICATION_CODE: [
    'Reset your password with a code?',
    '通过验证码重设密码？',
    'هل تريد إعادة تعيين كلمة المرور باستخدام رمز؟',
  ],
  WILL_SEND_VERIFICATION_TO: [
    'We’ll send a code to {{account}}.',
    '验证码将发送至 {{account}}。',
    'سنرسل رمزًا إلى {{account}}.',
  ],

  // Deleting the account
  LOGOUT_ACCOUNT_DESC: [
    'This permanently deletes your account, along with your homes, devices, scenes and everything else we keep for you. This can’t be undone.',
    '这将永久删除你的账号，以及我们为你保存的家庭、设备、场景等全部数据，且无法恢复。',
    'يؤدي هذا إلى حذف حسابك نهائيًا، مع منازلك وأجهزتك ومشاهدك وكل ما نحتفظ به لك. لا يمكن التراجع.',
  ],
  LOGOUT_ACCOUNT_TICK: [
    'I understand that everything will be deleted',
    '我已了解所有数据都将被删除',
    'أفهم أنه سيتم حذف كل شيء',
  ],
  SURE_TOP_TO_LOG_OUT: ['Please check the box first', '请先勾选确认', 'يُرجى تحديد المربع أولًا'],
  INPUT_CURRENT_ACCOUNT: [
    'Enter the account you’re signed in with',
    '请输入当前登录的账号',
    'أدخل الحساب الذي سجّلت الدخول به',
  ],
  ONLY_CAN_LOGOUT_CURRENT_ACCOUNT: [
    'This isn’t the account you’re signed in with',
    '这不是当前登录的账号',
    'ليس هذا الحساب الذي سجّلت الدخول به',
  ],
  CANCELLATION_AND_CANT_USE_ORVANE: ['Delete {{account}}?', '注销 {{account}}？', 'هل تريد حذف {{account}}؟'],
  LOGOUT_ACCOUNT_LOSS: [
    'Your homes, devices and scenes will be deleted with your account. This can’t be undone.',
    '你的家庭、设备和场景将随账号一并删除，且无法恢复。',
    'ستُحذف منازلك وأجهزتك ومشاهدك مع الحساب. لا يمكن التراجع.',
  ],
  LOG_OUT_TEXT: ['Delete', '注销', 'حذف'],
  LOG_OUT_ACCOUNT_SUCCESS: ['Your account has been deleted', '账号已注销', 'تم حذف حسابك'],
  LOGOUT_ACCOUNT_FAILED: [
    'Couldn’t delete the account. Please try again.',
    '注销失败，请重试。',
    'تعذّر حذف الحساب. يُرجى المحاولة مرة أخرى.',
  ],
  NO_REGISTER: ['This account doesn’t exist', '该账号未注册', 'هذا الحساب غير موجود'],

  // From a guest to an account
  CREATE_ACCOUNT: ['Create your account', '注册账号', 'أنشئ حسابك'],
  CREATE_ACCOUNT_ACCESS_TO: [
    'Keep your home as it is and get more',
    '保留现有设置，还能享受更多功能',
    'يبقى منزلك كما هو، وتحصل على المزيد',
  ],
  CREATE_ACCOUNT_DIALOG: ['Create account', '注册账号', 'إنشاء حساب'],
  ACCOUNT_OFFERS_CLOUD: ['Your home on all your phones', '在多部手机上管理你的家', 'منزلك على كل هواتفك'],
  ACCOUNT_OFFERS_VOICE: ['Control with voice assistants', '语音助手控制', 'التحكم بالمساعدات الصوتية'],
  ACCOUNT_OFFERS_SHARE: ['Sharing with family and friends', '与家人和朋友共享', 'المشاركة مع العائلة والأصدقاء'],
  ACCOUNT_OFFERS_SUPPORT: ['Personal support', '专属客服支持', 'دعم شخصي'],
  CREATE_ACCOUNT_SUCCESS: ['Welcome! Your account is ready.', '欢迎！账号已创建。', 'أهلًا بك! حسابك جاهز.'],

  // About and support
  ABOUT_US: ['About', '关于', 'حول التطبيق'],
  ABOUTO_RVANE: ['About Orvane', '关于 Orvane', 'حول Orvane'],
  ENCOURAGE: ['Rate Orvane', '为 Orvane 评分', 'قيّم Orvane'],
  APP_VERSION: ['Version', '版本', 'الإصدار'],
  FOLLOW_US: ['Follow us', '关注我们', 'تابعنا'],
  PRIVACY_POLICY_USER_BTN_TITLE_BOOK: ['Terms of use', '《用户协议》', 'شروط الاستخدام'],
  PRIVACY_POLICY_BTN_TITLE_BOOK: ['Privacy policy', '《隐私政策》', 'سياسة الخصوصية'],
  ORVANE_SUPPORT: ['Support', '支持', 'الدعم'],
  SUPPORT_FEEDBACK: ['Contact us', '联系我们', 'تواصل معنا'],
  SUPPORT_FEEDBACK_DESC: ['Tell us what went wrong', '告诉我们遇到的问题', 'أخبرنا بما حدث'],
} satisfies TextTable

/**
 * The table itself, for use at run time. The declaration below exists only for the compiler and
 * leaves nothing in the running app. Some rows have equal words under different keys, such as
 * PROBLEM_FEEDBACK for the entry in the tab and USER_FAQ for the questions it opens, so a change
 * of wording may be needed in both.
 */
export default texts

/**
 * Extends the existing module instead of declaring a new one, which works because this file has
 * imports and exports of its own. The path has to lead to the same file as the import at the top,
 * or the keys would not reach the Texts that other code uses.
 */
declare module '../../../core/module' {
  // Interfaces of the same name merge, so these keys join those declared elsewhere; a type alias
  // couldn't do that. The body is empty because all members come from the table through typeof: a
  // new row is known to the compiler at once, and a removed one is no longer part of what this
  // adds. A key that another declaration also has must have the same type there.
  interface Texts extends TextsOf<typeof texts> {}
}
