/*
 * Holds the tablet's own texts, each in English, Chinese and Arabic in that order, and merges
 * their keys into the shared Texts interface so that they are typed there too.
 */
import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  CHECK_PIMRA_IS_LOGIN_STATUS: [
    'Check that the app on the tablet is open and signed in.',
    '请检查平板上的应用是否已打开并登录。',
    'تأكد من أن التطبيق على الجهاز اللوحي مفتوح ومسجَّل الدخول.',
  ],
  DELETE_PIMRA_TIPS: [
    'Delete this tablet from your home? The app on it will sign out.',
    '从家庭中删除此平板？其上的应用将退出登录。',
    'هل تريد حذف هذا الجهاز اللوحي من منزلك؟ سيتم تسجيل خروج التطبيق الموجود عليه.',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
