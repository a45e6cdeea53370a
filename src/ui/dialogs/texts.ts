/*
 * Holds the words of the dialogs with a fixed message: local control being off, leaving an edit
 * screen, and the terms and privacy. `DialogUtil` and `LeaveEditConfirm` look them up by key when
 * they open such a dialog, and the declaration at the end adds the keys to the shared `Texts`
 * type.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * Each entry is in English, Chinese and Arabic, in this order. "Leave" is the cancel button of its
 * dialog and "Keep editing" the confirm button, and the tests find both by these English words. A
 * blank line in the long text (\n\n) parts its paragraphs, so keep it in all three languages.
 */
const texts = {
  MDNS_LAN_CONTROL_OFF_DIALOG_CONTENT_TITLE: ['Local control is off', '局域网控制已关闭', 'التحكم المحلي متوقف'],
  MDNS_LAN_CONTROL_OFF_DIALOG_CONTENT_MESSAGE: [
    'Your devices can now only be controlled through the cloud. Do you need local control? Let us know.',
    '设备现在仅通过云端响应。需要局域网控制？欢迎告诉我们。',
    'تستجيب أجهزتك الآن عبر السحابة فقط. هل تحتاج إلى التحكم المحلي؟ أخبرنا بذلك.',
  ],
  CHANGES_NOT_KEPT: ['Your changes won’t be kept.', '你的更改将不会保留。', 'لن يتم الاحتفاظ بتغييراتك.'],
  LEAVE_PAGE: ['Leave', '离开', 'مغادرة'],
  KEEP_EDITING: ['Keep editing', '继续编辑', 'متابعة التعديل'],
  I_WANT_TO_RIDICULE: ['Send feedback', '我要反馈', 'إرسال ملاحظات'],
  SERVER_PRIVACY: ['Terms and privacy', '用户协议与隐私政策', 'الشروط والخصوصية'],
  PRIVACY_CONTENT: [
    'Please read our terms of use and privacy policy before you start.\n\nOrvane keeps what it needs to run your home: your account, your devices and rooms, and your scenes and timers. It asks for your location, camera, microphone or Bluetooth only when you use something that needs them, and you can turn off each permission in your phone’s settings.\n\nYou can delete your account and all its data at any time.',
    '开始使用前，请阅读我们的用户协议和隐私政策。\n\nOrvane 仅保存管理你的家所需的信息：你的账号、设备与房间，以及场景和定时。只有当你使用相关功能时，才会请求位置、相机、麦克风或蓝牙权限；你可以随时在手机设置中撤回。\n\n你可以随时删除账号及其全部数据。',
    'يُرجى قراءة شروط الاستخدام وسياسة الخصوصية قبل البدء.\n\nيحتفظ Orvane بما يلزم لإدارة منزلك: حسابك وأجهزتك وغرفك ومشاهدك ومؤقتاتك. ولا يطلب الموقع أو الكاميرا أو الميكروفون أو البلوتوث إلا عند استخدام ما يحتاج إليها، ويمكنك سحب أي إذن من إعدادات هاتفك.\n\nيمكنك حذف حسابك وكل ما يتعلق به في أي وقت.',
  ],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
