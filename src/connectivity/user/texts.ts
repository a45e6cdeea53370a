/*
 * Holds the messages about accounts, codes and passwords in three languages, and adds their keys
 * to the app-wide `Texts` type. The rules in `accountRules` return such keys as faults, and
 * `passes` hands the first one to a toast.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * Each entry lists English, Chinese and Arabic in this order; swapping two of them would still
 * compile but show the wrong language. Keys are used literally elsewhere, so an odd spelling such
 * as `info_fomat_paswd` has to stay the same in both places. That text names the 8 characters of
 * `minPasswordLength` in `accountRules`, and the two must change together. `satisfies` checks the
 * table without widening its type, so the exact keys remain known.
 */
const texts = {
  // What an account field must hold
  PLEASE_SELECT_COUNTRY_OR_REGION: ['Choose your country', '请选择国家或地区', 'اختر بلدك أو منطقتك'],
  input_account: ['Enter your account', '请输入账号', 'أدخل حسابك'],
  HAS_SPACE_ON_TEXT: ['Spaces aren’t allowed', '不能包含空格', 'لا يُسمح بالمسافات'],
  INVALID_PHONE_NUMBER: ['This phone number isn’t valid', '手机号码无效', 'رقم الهاتف غير صالح'],
  EMAIL_ERROR_INPUT_AGAIN: [
    'This isn’t an email address. Please check it.',
    '邮箱地址有误，请检查后重新输入。',
    'عنوان البريد الإلكتروني غير صالح. يُرجى التحقق منه.',
  ],
  INCORRECT_EMAIL_FORMAT: ['This isn’t an email address', '邮箱格式不正确', 'عنوان البريد الإلكتروني غير صالح'],
  ACCOUNT_VERIFICATION_ERROR: [
    'The account or the verification code is wrong',
    '账号或验证码错误',
    'الحساب أو رمز التحقق غير صحيح',
  ],

  // Verification codes and passwords
  enter_verifycode: ['Enter the verification code', '请输入验证码', 'أدخل رمز التحقق'],
  error_sms_code: ['The verification code is wrong', '验证码错误', 'رمز التحقق غير صحيح'],
  SMS_VERIFICATION_CODE_INCORRECT: ['The verification code is wrong', '验证码错误', 'رمز التحقق غير صحيح'],
  password_not: ['Enter a password', '请输入密码', 'أدخل كلمة مرور'],
  info_fomat_paswd: [
    'The password needs at least 8 characters',
    '密码至少需要 8 个字符',
    'يجب أن تتكون كلمة المرور من 8 أحرف على الأقل',
  ],
  two_passwords_notsam: ['The passwords don’t match', '两次输入的密码不一致', 'كلمتا المرور غير متطابقتين'],
  PASSWORD_FORMAT_ERROR: [
    'The password can’t contain spaces',
    '密码不能包含空格',
    'لا يمكن أن تحتوي كلمة المرور على مسافات',
  ],
  PASSWORD_FORMAT_SBC_CASE: [
    'Use only letters, numbers and common symbols in the password',
    '密码只能使用半角字母、数字和常用符号',
    'استخدم الأحرف والأرقام والرموز الشائعة فقط في كلمة المرور',
  ],

  // What the cloud answers
  PHONE_NUMBER_HAS_REGISTERED: ['This account already exists', '该账号已注册', 'هذا الحساب مسجَّل بالفعل'],
  DIRECT_LOGIN: ['Sign in', '直接登录', 'تسجيل الدخول'],
  NUMBER_DOES_NOT_EXIST: ['This account doesn’t exist', '该账号不存在', 'هذا الحساب غير موجود'],
  CONTENT_INPUT_CORRECT_ACCOUNT: [
    'Check the account and the country, or create a new account.',
    '请检查账号和所选国家，或注册新账号。',
    'تحقق من الحساب والبلد، أو أنشئ حسابًا جديدًا.',
  ],
  TO_REGISTER: ['Create account', '去注册', 'إنشاء حساب'],
  NO_ACCOUNT_REGISTER: ['Create account', '注册账号', 'إنشاء حساب'],
  CONTENT_PWD_ERROR: ['Wrong password', '密码错误', 'كلمة المرور غير صحيحة'],
  FORGET_PASSWORD: ['Forgot password', '忘记密码', 'نسيت كلمة المرور'],
  ACCOUNT_PASSWORD_ERROR: ['The account or the password is wrong', '账号或密码错误', 'الحساب أو كلمة المرور غير صحيحة'],
  LOGIN_FAILED_TRY_AGAIN: [
    'Couldn’t sign you in. Please try again.',
    '登录失败，请重试。',
    'تعذّر تسجيل دخولك. يُرجى المحاولة مرة أخرى.',
  ],
} satisfies TextTable

export default texts

/**
 * Extends the existing module's types instead of declaring a new module, which works because this
 * file has imports and exports itself.
 */
declare module '../../core/module' {
  // The empty body is enough: interfaces of the same name merge, so these keys join those already
  // in `Texts`.
  interface Texts extends TextsOf<typeof texts> {}
}
