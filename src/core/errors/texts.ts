/*
 * Holds the error messages in English, Chinese and Arabic, in that order within each entry. Code
 * elsewhere names a text by its key: `showError` gets the key from the `messages` table by error
 * code, while `askToSignIn` and `mideaError` name theirs directly, and `I18n.t` turns the key into
 * the text to show. `satisfies` checks the table against `TextTable` but keeps its exact keys, and
 * the declaration at the end derives types from them.
 */
import type { TextsOf, TextTable } from '../module'

/** Error messages. Those about sharing must fit the user who shares as well as the one who was invited. */
const texts = {
  ERROR_SIGN_IN_AGAIN: ['Please sign in again', '请重新登录', 'يُرجى تسجيل الدخول مرة أخرى'],
  ERROR_NOT_FOUND: [
    'This couldn’t be found. It may have been removed.',
    '找不到该内容，可能已被删除。',
    'تعذّر العثور على هذا. ربما تمت إزالته.',
  ],
  ERROR_NOT_ALLOWED: ['You don’t have permission for this', '你没有权限执行此操作', 'ليس لديك إذن للقيام بذلك'],
  ERROR_BLUETOOTH_OFF: ['Turn on Bluetooth first', '请先打开蓝牙', 'شغّل البلوتوث أولًا'],
  ERROR_DEVICE_OUT_OF_REACH: [
    'This device can’t be reached right now',
    '当前无法连接到该设备',
    'لا يمكن الوصول إلى هذا الجهاز الآن',
  ],
  ERROR_DEVICE_SILENT: [
    'The device didn’t answer. Please try again.',
    '设备没有响应，请重试。',
    'لم يستجب الجهاز. يُرجى المحاولة مرة أخرى.',
  ],
  ERROR_DEVICE_BUSY: [
    'The device is busy. Try again in a moment.',
    '设备正忙，请稍后再试。',
    'الجهاز مشغول. حاول مجددًا بعد قليل.',
  ],
  ERROR_DEVICE_OTHER_MODE: [
    'The device can’t do this in its current mode',
    '设备在当前模式下不支持此操作',
    'لا يعمل ذلك في الوضع الحالي للجهاز',
  ],

  // Sharing
  ERROR_ACCOUNT_GONE: ['This account doesn’t exist', '该账号不存在', 'هذا الحساب غير موجود'],
  ERROR_INVITATION_EXPIRED: ['This invitation has expired', '邀请已过期', 'انتهت صلاحية هذه الدعوة'],
  ERROR_OWN_INVITATION: ['You can’t share with yourself', '不能共享给自己', 'لا يمكنك المشاركة مع نفسك'],
  ERROR_DEVICE_SHARED_ALREADY: ['This device is already shared', '该设备已共享过', 'تمت مشاركة هذا الجهاز من قبل'],
  ERROR_SOME_SHARED_ALREADY: [
    'Some of these devices were already shared. The others are shared now.',
    '部分设备之前已共享，其余设备现已共享。',
    'بعض هذه الأجهزة كانت مشتركة من قبل، وتمت مشاركة البقية الآن.',
  ],
  ERROR_ALL_SHARED_ALREADY: [
    'All of these devices are already shared',
    '这些设备均已共享过',
    'تمت مشاركة كل هذه الأجهزة من قبل',
  ],
  ERROR_DEVICE_GONE: ['This device has been deleted', '该设备已被删除', 'تم حذف هذا الجهاز'],
  ERROR_OTHER_REGION: [
    'Both accounts must belong to the same region',
    '双方账号必须属于同一地区',
    'يجب أن ينتمي الحسابان إلى المنطقة نفسها',
  ],
  ERROR_TOO_MANY_SHARED: ['The limit for sharing has been reached', '共享数量已达上限', 'تم بلوغ الحد الأقصى للمشاركة'],
  ERROR_MEMBER_ALREADY: ['Already a member of this home', '已是该家庭的成员', 'عضو في هذا المنزل بالفعل'],
  ERROR_HOME_FULL: ['This home can’t have more members', '家庭成员已达上限', 'لا يمكن إضافة أعضاء آخرين إلى هذا المنزل'],
  ERROR_HOME_GONE: ['This home no longer exists', '该家庭已不存在', 'لم يعد هذا المنزل موجودًا'],
  ERROR_NO_MEMBER: ['Not a member of this home', '不是该家庭的成员', 'ليس عضوًا في هذا المنزل'],
  ERROR_OLD_APP: [
    'The other person needs a newer version of the app',
    '对方需要更新应用后才能使用',
    'يحتاج الطرف الآخر إلى إصدار أحدث من التطبيق',
  ],
} satisfies TextTable

/**
 * Exports the values. The declaration below exists only for the type checker and adds nothing at
 * run time.
 */
export default texts

/**
 * Merges into the `Texts` interface of that module, so the path and the interface name must stay
 * the same as there.
 */
declare module '../module' {
  // The body is empty because the members come from `typeof texts`: a key added to or renamed in
  // the table changes the interface without an edit here.
  interface Texts extends TextsOf<typeof texts> {}
}
