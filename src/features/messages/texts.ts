/*
 * Holds the wording for sharing, the message tab and its settings, one row per key with the
 * English, Chinese and Arabic text in that order. The table is checked against `TextTable`, and
 * its own type then feeds the shared `Texts` interface, so a key added here joins that type
 * without a second edit.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * The position in a row alone tells the language, so keep the order. `satisfies` checks the rows
 * but keeps the exact keys, which an annotation with `TextTable` could widen. A placeholder has to
 * stand in all three texts: `%string` in SWITCH_HOME_TO_PLZ sits at a different place in each
 * sentence.
 */
const texts = {
  SHARE_TITLE_COPY: ['Copy link', '复制链接', 'نسخ الرابط'],
  SHARE_TITLE_WECHAT: ['WeChat', '微信', 'WeChat'],
  SHARE_TITLE_MOMENTS: ['Moments', '朋友圈', 'Moments'],
  SHARE_CANCEL: ['Not shared', '已取消分享', 'لم تتم المشاركة'],
  ARTICLE_SHARED: ['Shared', '分享成功', 'تمت المشاركة'],
  SHARE_FAIL: ['Couldn’t share', '分享失败', 'تعذّرت المشاركة'],

  // The message tab
  MESSAGE_TAB_RECOMMENDED: ['For you', '推荐', 'لك'],
  MESSAGE_TAB_ENCYCLOPEDIA: ['Good to know', '百科', 'معلومات مفيدة'],
  MESSAGE_TAB_NOTICES: ['Notifications', '通知', 'الإشعارات'],
  MESSAGE_NO_ARTICLES: ['Nothing to read yet', '暂无文章', 'لا توجد مقالات بعد'],
  MESSAGE_CENTER_SYSTEM_NOTIFY: ['System notifications', '系统通知', 'إشعارات النظام'],
  MESSAGE_CENTER_SCENE_NOTIFY: ['Scene notifications', '场景通知', 'إشعارات المشاهد'],
  MESSAGE_CENTER_NO_MESSAGE: ['No messages', '暂无消息', 'لا توجد رسائل'],
  MESSAGE_UNREADABLE: [
    'This message needs a newer version of the app',
    '请更新应用后查看此消息',
    'تتطلب هذه الرسالة إصدارًا أحدث من التطبيق',
  ],
  MESSAGE_NONE_YET: ['Nothing yet', '暂无', 'لا شيء بعد'],
  SYSTEM_MSG_NO_DEVICE: ['This device no longer exists', '该设备已不存在', 'لم يعد هذا الجهاز موجودًا'],
  MESSAGE_NO_TICKET: [
    'This request isn’t on this phone',
    '此手机上没有该反馈记录',
    'هذا الطلب غير معروف على هذا الهاتف',
  ],
  SWITCH_HOME_TO_PLZ: [
    'This device is in “%string”. Switch to that home first.',
    '该设备在“%string”中，请先切换到该家庭。',
    'هذا الجهاز في «%string». انتقل إلى ذلك المنزل أولًا.',
  ],

  // Its settings
  MESSAGE_SETTINGS: ['Message settings', '消息设置', 'إعدادات الرسائل'],
  MESSAGE_PHONE_NOTICES: ['Notifications on this phone', '手机通知', 'الإشعارات على هذا الهاتف'],
  MESSAGE_PHONE_NOTICES_ON: ['Allowed', '已开启', 'مسموح بها'],
  MESSAGE_PHONE_NOTICES_OFF: ['Off', '已关闭', 'متوقفة'],
  MESSAGE_PHONE_NOTICES_DESC: [
    'You only get alarms if your phone allows notifications.',
    '只有手机允许通知时，你才能收到警报。',
    'لا تصلك الإنذارات إلا إذا سمح الهاتف بالإشعارات.',
  ],
  MESSAGE_CENTER_CLEAR_ALL_MESSAGE: ['Clear all messages', '清空所有消息', 'مسح كل الرسائل'],
  MESSAGE_CLEAR_ASK: ['Delete all messages?', '删除所有消息？', 'حذف كل الرسائل؟'],
  MESSAGE_CLEAR_NOTE: [
    'They’ll be gone from all your phones, alarms included. This can’t be undone.',
    '你所有手机上的消息都将被删除，包括警报，且无法恢复。',
    'ستختفي من كل هواتفك، بما فيها الإنذارات. لا يمكن التراجع.',
  ],
} satisfies TextTable

export default texts

/**
 * This has to be an interface: interfaces of the same name merge, whereas a type alias would
 * clash.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
