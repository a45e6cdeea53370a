/*
 * Wordings for channels, notices about homes, marks on devices and failed actions. Each row lists
 * English, Chinese and Arabic in that order, and the keys also become part of the app's `Texts`
 * type.
 */
import type { TextsOf, TextTable } from '../core/module'

/**
 * `{{name}}` is filled in when the text is shown, so it has to stay spelled alike in all three
 * languages.
 */
const texts = {
  channel: ['Channel', '通道', 'القناة'],
  DEVICE_NOT_SUPPORT_TITLE: ['Not supported yet', '暂不支持', 'غير مدعوم بعد'],
  HOME_NOTICE_CHANGED: ['This home has changed', '此家庭有更新', 'تغيّر هذا المنزل'],
  HOME_NOTICE_SHARED: ['A home was shared with you', '有人与你共享了一个家庭', 'تمت مشاركة منزل معك'],
  HOME_NOTICE_LATER: ['Later', '稍后', 'لاحقًا'],
  HOME_NOTICE_RELOAD: ['Refresh', '刷新', 'تحديث'],
  HOME_NOTICE_SWITCH: ['Go there', '前往', 'انتقل إليه'],
  OPEN_DETAILS: ['{{name}}, details', '{{name}}，详情', '{{name}}، التفاصيل'],
  GROUP_MARK: ['Group', '群组', 'مجموعة'],
  WEAK_MARK: ['Weak signal', '信号弱', 'إشارة ضعيفة'],
  SHARED_MARK: ['Shared with you', '共享给你', 'مشترك معك'],
  ENTRY_GONE: ['Someone else has deleted this', '已被其他人删除', 'حذفه شخص آخر'],
  RECORD_UNKNOWN: [
    'The device hasn’t reported this yet. Please try again.',
    '设备尚未上报此内容，请重试。',
    'لم يبلّغ الجهاز عن ذلك بعد. حاول مرة أخرى.',
  ],
} satisfies TextTable

export default texts

declare module '../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
