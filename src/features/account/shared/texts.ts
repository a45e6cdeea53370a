/*
 * Gives the account pages their short texts in English, Chinese and Arabic, from the sign-in to
 * the terms. Code refers to a row by its key, as `openPolicy` does for its titles and `sendCode`
 * for its toast, and `I18n.t` fills in the values that a row leaves open. The declaration at the
 * end makes the same keys known to the type checker.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The order of the languages is the same in each row. Names in double braces must be spelled alike
 * in all three, as the caller passes them by name: for the number 555 and the code +63,
 * `tellTarget` passes `+63 555` through `leftToRight` as `account`. With `seconds` at 80, `resend`
 * reads `Resend in 80 s`. A translation may move a name but not drop it, or the user would miss
 * that part. Spaces follow the language: in `PRIVACY_POLICY_AND` the Chinese has none, and the
 * Arabic "and" is joined to the word after it.
 */
const texts = {
  // Signing in
  VOICE_ADD_HELP: ['Help', '帮助', 'المساعدة'],
  WELCOME_HOME: ['Welcome home', '欢迎回家', 'أهلًا بك في منزلك'],
  LOGIN: ['Sign in', '登录', 'تسجيل الدخول'],
  PASSWORD: ['Password', '密码', 'كلمة المرور'],
  PASSWORD_LOGIN: ['Use a password', '密码登录', 'استخدام كلمة المرور'],
  VERIFY_CODE_LOGIN: ['Use a code', '验证码登录', 'استخدام رمز'],
  ANONYMOUS_LOGIN: ['Just look around', '免注册体验', 'إلقاء نظرة'],
  ANONYMOUS_CONTINUE: ['Continue', '继续', 'متابعة'],
  WITHOUT_LOGIN_LIMITED: [
    'You can try Orvane without an account. Some features, such as sharing, need one.',
    '你可以免注册体验 Orvane，但共享等部分功能需要账号。',
    'يمكنك تجربة Orvane دون حساب، لكن بعض الميزات، مثل المشاركة، تحتاج إلى حساب.',
  ],
  TRIAL_DATA_WILL_DELETE: [
    'What you set up will be deleted unless you create an account later.',
    '如果之后不注册账号，体验期间的数据将被删除。',
    'سيُحذف ما تُعدّه ما لم تُنشئ حسابًا لاحقًا.',
  ],
  FREQUENT_OPERATION_TOAST: [
    'Too many attempts. Please wait a moment.',
    '操作过于频繁，请稍后再试。',
    'محاولات كثيرة. يُرجى الانتظار قليلًا.',
  ],

  // Creating an account, and a forgotten password
  REGISTER: ['Create account', '注册账号', 'إنشاء حساب'],
  HAS_ACCOUNT_LOGIN: ['I have an account', '已有账号，去登录', 'لديّ حساب'],
  COUNTRY_HINT: [
    'Choose where you live. It decides where your data is kept and can’t be changed later.',
    '请选择你居住的国家或地区。它决定你的数据保存在哪里，之后无法更改。',
    'اختر البلد الذي تعيش فيه. يحدد ذلك مكان حفظ بياناتك، ولا يمكن تغييره لاحقًا.',
  ],
  COUNTRY_OF_ACCOUNT: [
    'Choose the country of your account.',
    '请选择账号所属的国家或地区。',
    'اختر البلد الذي يتبع له حسابك.',
  ],
  COUNTRY_NOT_FOUND: ['No country found', '未找到国家或地区', 'لم يتم العثور على أي بلد'],
  ENTER_PHONE_ACCOUNT_PLEASE: ['Phone number', '手机号码', 'رقم الهاتف'],
  ENTER_PHONE_OR_EMAIL_ACCOUNT: ['Phone number or email', '手机号码或邮箱', 'رقم الهاتف أو البريد الإلكتروني'],
  PLEASE_INPUT_EMAIL: ['Email', '邮箱', 'البريد الإلكتروني'],
  SET_PASSWORD: ['New password', '新密码', 'كلمة مرور جديدة'],
  REPEAT_PASSWORD: ['Repeat the password', '再次输入密码', 'أعد إدخال كلمة المرور'],
  SAVE_PASSWORD: ['Save password', '保存密码', 'حفظ كلمة المرور'],
  ACCEPT_NEWS: [
    'Send me news and tips by email',
    '通过邮件接收新闻和使用技巧',
    'أرسلوا لي الأخبار والنصائح عبر البريد الإلكتروني',
  ],

  // Verification codes
  GET_VERIFICATION_CODE: ['Send me a code', '获取验证码', 'أرسل لي رمزًا'],
  PLEASE_INPUT_VERIFICATION_CODE: ['Verification code', '验证码', 'رمز التحقق'],
  VERIFICATION_CODE_HAS_SENT_TO: [
    'We sent a code to {{account}}',
    '验证码已发送至 {{account}}',
    'أرسلنا رمزًا إلى {{account}}',
  ],
  sms_code: ['Send code', '获取验证码', 'إرسال الرمز'],
  resend: ['Resend in {{seconds}} s', '{{seconds}} 秒后重发', 'إعادة الإرسال بعد {{seconds}} ث'],
  VERIFICATION_CODE_DELAY: [
    'No code yet? It can take a few minutes. An email may be in your spam folder.',
    '没收到？验证码可能会延迟几分钟，邮件也可能在垃圾箱中。',
    'لم يصلك الرمز؟ قد يستغرق بضع دقائق. وقد يكون البريد الإلكتروني في مجلد الرسائل غير المرغوب فيها.',
  ],
  FAIL_TO_SEND_SMS: [
    'Couldn’t send the code. Please try again.',
    '验证码发送失败，请重试。',
    'تعذّر إرسال الرمز. يُرجى المحاولة مرة أخرى.',
  ],
  enter_phone_number: ['Enter your phone number', '请输入手机号码', 'أدخل رقم هاتفك'],

  // Terms and privacy
  AGREE: ['Agree', '同意', 'موافق'],
  EXIT: ['Exit', '退出', 'خروج'],
  PRIVACY_POLICY_BTN_TITLE: ['Privacy policy', '隐私政策', 'سياسة الخصوصية'],
  PRIVACY_POLICY_USER_BTN_TITLE: ['Terms of use', '用户协议', 'شروط الاستخدام'],
  PRIVACY_POLICY_AND: ['{{terms}} and {{policy}}', '{{terms}}和{{policy}}', '{{terms}} و{{policy}}'],
  PRIVACY_AGREED: [
    'I agree to the {{terms}} and the {{policy}}',
    '我已阅读并同意{{terms}}和{{policy}}',
    'أوافق على {{terms}} و{{policy}}',
  ],
  PRIVACY_BY_SIGNING_IN: [
    'By continuing, you agree to the {{terms}} and the {{policy}}',
    '继续即表示你同意{{terms}}和{{policy}}',
    'بالمتابعة فإنك توافق على {{terms}} و{{policy}}',
  ],
  PLEASE_SELECT_PRIVACY_5_0: [
    'Please agree to the terms and the privacy policy first',
    '请先同意用户协议和隐私政策',
    'يُرجى الموافقة أولًا على الشروط وسياسة الخصوصية',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  // Taken from the table, so when a key is renamed above, its old name goes from `Texts` too. The
  // declaration adds to the interface and doesn't replace it, which is how the long texts in
  // policy/texts.ts can add their keys to the same one.
  interface Texts extends TextsOf<typeof texts> {}
}
