import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  SELECT_DEVICES: ['Choose devices', '选择设备', 'اختر الأجهزة'],
  no_choice_device: ['No device here fits this widget', '没有可选择的设备', 'لا يوجد هنا جهاز يناسب هذه الأداة'],
  SELECT_A_MANUAL_SCENE: ['Choose a scene', '选择一个手动场景', 'اختر مشهدًا'],
  CANCLE_ALL_SELTET: ['None', '取消全选', 'لا شيء'],
  SWITCH_HOME_WHERE_DEVICE_LOCATION: [
    'This device is in another home. Go to that home first.',
    '请先切换到该设备所在的家庭',
    'هذا الجهاز في منزل آخر. انتقل إلى ذلك المنزل أولًا.',
  ],
  WIDGET_DROPPED: [
    'The widget has left the home page. Add it again.',
    '小组件已被移除，请重新添加',
    'غادرت الأداة الصفحة الرئيسية. أضفها من جديد.',
  ],
  PERFECT_PERMISSION: ['Let widgets start the app', '完善权限', 'اسمح للأدوات بتشغيل التطبيق'],
  WIDGET_COMPLETEED_FULL_FUNCTION_FOLLOW: [
    'So that a touch also works while the app is closed:',
    '为使小组件功能完整，请按以下步骤操作：',
    'لكي تعمل اللمسة والتطبيق مغلق أيضًا:',
  ],
  PERFECT_STEP_ONE_CLICK: ['1. Press ', '1. 点击', '1. اضغط '],
  GO_PERFECT_PERMISSION: ['Open settings', '前往设置', 'فتح الإعدادات'],
  PERFECT_STEP_ONE_TODO: [
    ' and choose the permissions of the app.',
    '，进入应用的权限管理。',
    ' واختر أذونات التطبيق.',
  ],
  PERMISSION_MANAGER: ['Permissions', '权限管理', 'الأذونات'],
  PERFECT_STEP_TWO: [
    '2. Look for the start in the background.',
    '2. 找到“后台启动”。',
    '2. ابحث عن التشغيل في الخلفية.',
  ],
  BACKGROUND_START: ['Start in the background', '后台启动', 'التشغيل في الخلفية'],
  ALLOW_BACKGROUND_START: ['Allowed', '允许应用在后台启动', 'مسموح'],
  PERFECT_STEP_THREE: ['3. Allow it, and come back.', '3. 开启后返回应用。', '3. اسمح به ثم عُد.'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
