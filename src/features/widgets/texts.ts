/*
 * Holds the wording of the widget pages, each key with its English, Chinese and Arabic text in
 * this order. `satisfies` checks the table against `TextTable` but keeps its exact keys, and from
 * these the declaration at the end extends the `Texts` type that `core/module` owns.
 */
import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  SELECT_DEVICES: ['Choose a device', '选择设备', 'اختر جهازًا'],
  no_choice_device: ['No devices here work with this widget', '没有可选择的设备', 'لا يوجد هنا جهاز يناسب هذه الأداة'],
  SELECT_A_MANUAL_SCENE: ['Choose a scene', '选择一键场景', 'اختر مشهدًا'],
  CANCLE_ALL_SELTET: ['Deselect all', '取消全选', 'إلغاء تحديد الكل'],
  SWITCH_HOME_WHERE_DEVICE_LOCATION: [
    'This device is in another home. Switch to that home first.',
    '该设备在其他家庭中，请先切换到那个家庭。',
    'هذا الجهاز في منزل آخر. انتقل إلى ذلك المنزل أولًا.',
  ],
  WIDGET_DROPPED: [
    'The widget was removed from your home screen. Add it again.',
    '小组件已从主屏幕移除，请重新添加。',
    'أُزيلت الأداة من الشاشة الرئيسية. أضفها من جديد.',
  ],
  PERFECT_PERMISSION: ['Let widgets start the app', '完善权限', 'اسمح للأدوات بتشغيل التطبيق'],
  WIDGET_COMPLETEED_FULL_FUNCTION_FOLLOW: [
    'Make the widget work even while the app is closed',
    '按以下步骤操作，应用关闭时小组件也能使用',
    'اجعل الأداة تعمل حتى والتطبيق مغلق',
  ],
  PERFECT_STEP_ONE_CLICK: [
    '1. Tap “{{settings}}” and choose the app’s permissions.',
    '1. 点击“{{settings}}”，进入应用的权限管理。',
    '1. اضغط «{{settings}}» واختر أذونات التطبيق.',
  ],
  GO_PERFECT_PERMISSION: ['Open settings', '前往设置', 'فتح الإعدادات'],
  PERMISSION_MANAGER: ['Permissions', '权限管理', 'الأذونات'],
  PERFECT_STEP_TWO: ['2. Find “Start in the background”.', '2. 找到“后台启动”。', '2. ابحث عن «التشغيل في الخلفية».'],
  BACKGROUND_START: ['Start in the background', '后台启动', 'التشغيل في الخلفية'],
  ALLOW_BACKGROUND_START: ['Allowed', '允许应用在后台启动', 'مسموح'],
  PERFECT_STEP_THREE: ['3. Allow it, then come back.', '3. 开启后返回应用。', '3. اسمح به ثم عُد.'],
} satisfies TextTable

/**
 * The texts themselves reach the app through this export; the declaration below exists for the
 * type checker alone.
 */
export default texts

declare module '../../core/module' {
  // It has to be an interface, as a type alias can't merge with the existing `Texts`. A key added
  // to the table is typed without a change here.
  interface Texts extends TextsOf<typeof texts> {}
}
