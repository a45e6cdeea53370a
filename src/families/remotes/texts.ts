/*
 * Holds the interface texts of the remotes, each key with its English, Chinese and Arabic wording
 * in this order, and merges the keys into the app's `Texts` type.
 */
import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  RF_BRIDGE_REMOTE_NAME: ['Remote', '遥控器', 'جهاز التحكم'],
  REMOTES_COUNT: ['Remotes: {{count}}', '遥控器：{{count}}', 'أجهزة التحكم: {{count}}'],
  REMOTE_NUMBER: ['Remote {{number}}', '遥控器 {{number}}', 'جهاز التحكم {{number}}'],
  REMOTE_EMPTY: ['No remotes yet', '还没有遥控器', 'لا توجد أجهزة تحكم بعد'],
  CHOOSE_REMOTE: ['Choose a remote', '选择遥控器', 'اختر جهاز تحكم'],
  REMOTE_LEARN_KEY: ['Learn a button', '学习按键', 'تعلّم زر'],
  REMOTE_LEARNED: ['Learned', '学习成功', 'تم التعلّم'],
  REMOTE_NOT_LEARNED: ['No signal received', '没有收到信号', 'لم تُلتقط أي إشارة'],
  REMOTE_GONE: ['This remote no longer exists', '该遥控器已不存在', 'لم يعد جهاز التحكم هذا موجودًا'],
} satisfies TextTable

export default texts

/**
 * Declaration merging makes these keys known to the type checker wherever `Texts` is used; it adds
 * nothing at run time.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
