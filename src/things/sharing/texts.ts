/*
 * Holds the texts of the sharing pages in English, Chinese and Arabic, in that order for each key.
 * Names in double braces are filled in by the caller, as `describeEnd` does with `date`.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * `satisfies` checks the shape but keeps the exact keys, which the declaration at the end needs.
 * The limit of 50 members is written out in the texts, so it has to change together with
 * `maxMembers` in `inviteTo`.
 */
const texts = {
  EXPIRE_ON: ['Until {{date}}', '有效期至 {{date}}', 'حتى {{date}}'],
  PLEASE_INPUT_SHARE_ACCOUNT: ['Their email or phone number', '对方的邮箱或手机号', 'بريده الإلكتروني أو رقم هاتفه'],
  HOME_SHARE_COUNTRY: ['Their country', '对方所在国家或地区', 'بلده'],
  PLEASE_INPUT_SHARE_COMMENT: ['Your name for them', '你对 TA 的称呼', 'الاسم الذي تختاره له'],
  SHARE_HOME_SUCCESS: ['Invitation sent', '邀请已发送', 'أُرسلت الدعوة'],
  CANCEL_SHARE_HOME_SUCCESS: ['Removed', '已移除', 'تمت الإزالة'],
  REACHED_THE_SHARING_LIMIT_FOR_HOME_SHARE: [
    'A home can have up to 50 members.',
    '一个家庭最多 50 位成员。',
    'يتسع المنزل لـ 50 عضوًا كحد أقصى.',
  ],
  SHARE_NO_SUCH_ACCOUNT: [
    'Account not found ({{country}}). Is the country right?',
    '在{{country}}没有找到此账号。国家或地区是否正确？',
    'لا يوجد حساب كهذا ({{country}}). هل البلد صحيح؟',
  ],
  SHARE_NO_ACCOUNT_YET: [
    'This account doesn’t exist. Ask them to create one first.',
    '该账号不存在，请让对方先注册账号。',
    'هذا الحساب غير موجود. اطلب من الشخص إنشاء حساب أولًا.',
  ],
  SHARE_SOMEBODY: ['Someone', '某人', 'شخص ما'],
  SHARE_REMOVE: ['Remove', '移除', 'إزالة'],
  SHARE_DAY: ['Day', '日期', 'اليوم'],
  SHARE_END_PAST: [
    'This end time has already passed. Choose a later one.',
    '结束时间已过，请重新选择。',
    'وقت الانتهاء قد مضى. اختر وقتًا لاحقًا.',
  ],
} satisfies TextTable

export default texts

/**
 * Merges these keys into the shared `Texts` interface.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
