/*
 * Holds the wording for the pages about the panel's screen, each entry in English, Chinese and
 * Arabic. `satisfies` checks the table but keeps its exact keys, which the declaration at the end
 * adds to the shared `Texts` interface.
 */
import type { TextsOf, TextTable } from '../../../../core/module'

/**
 * `{{number}}` has to stay in all three languages. `getPages` fills it with the page's index plus
 * one, so a second page of devices without a name, index 1, is listed as "Devices 2".
 */
const texts = {
  PERSONALIZATION_SETTING: ['Panel screen', '面板屏幕', 'شاشة اللوحة'],
  CUSTOM_UIID195: ['Your own picture', '自定义屏保', 'صورتك الخاصة'],
  Displayed: ['Shown', '已显示', 'المعروضة'],
  Not_Displayed: ['Not shown', '未显示', 'غير المعروضة'],
  HOME_SCREEN: ['Home screen', '主屏幕', 'الشاشة الرئيسية'],
  DEFAULT_SCREEN_UIID195: ['Always shown', '默认屏幕', 'معروضة دائمًا'],
  DEVICE_ONE: ['Devices', '设备屏 1', 'الأجهزة'],
  PANEL_DEVICES_NUMBER: ['Devices {{number}}', '设备屏 {{number}}', 'الأجهزة {{number}}'],
  PANEL_SCENES_NUMBER: ['Scenes {{number}}', '场景屏 {{number}}', 'المشاهد {{number}}'],
  PANEL_ENERGY_PAGE: ['Energy', '能耗', 'الطاقة'],
  PANEL_PAGES_NOTE: [
    'These pages have something to show. Swipe on the panel to switch between them.',
    '以下页面已有内容，在面板上滑动即可切换。',
    'لهذه الصفحات محتوى تعرضه. اسحب على اللوحة للانتقال بينها.',
  ],
  PANEL_PAGES_ORDER: ['Change the order', '调整顺序', 'تغيير الترتيب'],
  PANEL_NO_PAGES: ['All pages are shown', '所有页面均已显示', 'كل الصفحات معروضة'],
  UPLOAD_SCREEN_TIPS: [
    'The panel shows this picture while no one is using it. Everyone in the room can see it.',
    '面板闲置时会显示这张图片，房间里的人都能看到。',
    'تعرض اللوحة هذه الصورة عندما لا يستخدمها أحد، ويراها كل من في الغرفة.',
  ],
  SCREEN_PICTURE_NONE: ['No picture yet', '还没有图片', 'لا توجد صورة بعد'],
  SCREEN_PICTURE_CHOOSE: ['Choose a photo', '选择照片', 'اختر صورة'],
  SCREEN_PICTURE_OTHER: ['Choose another photo', '重新选择照片', 'اختر صورة أخرى'],
  SCREEN_PICTURE_FAILED: [
    'The photo couldn’t be sent. The panel keeps its old one.',
    '照片发送失败，面板保留原来的图片。',
    'تعذّر إرسال الصورة. تحتفظ اللوحة بصورتها القديمة.',
  ],
  PANEL_BANNER: ['Your home on the wall', '墙上的智能家居', 'منزلك على الجدار'],
  PANEL_BANNER_DESC: ['What it shows and takes care of', '面板显示和管理的内容', 'ما تعرضه اللوحة وما تتولاه'],
} satisfies TextTable

export default texts

/**
 * The path has to lead to the same module as the import above, since the declaration extends only
 * the module that it names.
 */
declare module '../../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
