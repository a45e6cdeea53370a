/*
 * Holds the texts of the watch and widget pages, and adds their keys to the app-wide `Texts` type.
 * The table itself leaves through the default export; the declaration at the end exists only for
 * the type checker and has no effect at run time.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each key has its texts in the fixed order English, Chinese, Arabic, so a new text needs all
 * three in that order. A placeholder such as `{{name}}` must stay the same in each of them.
 * `satisfies` checks the table but keeps its own keys in `typeof texts`; a type annotation would
 * put `TextTable` in their place.
 */
const texts = {
  WARCH_ORVANE_THING_TITLE: ['Devices', '设备', 'الأجهزة'],
  WARCH_ORVANE_SCENE_TITLE: ['Scenes', '场景', 'المشاهد'],
  WATCH_NOTE: [
    'Use what you choose here right from your wrist, even with your phone in your pocket.',
    '在这里选择的内容会出现在手表上，无需拿出手机即可使用。',
    'استخدم ما تختاره هنا من معصمك مباشرة، حتى وهاتفك في جيبك.',
  ],
  WATCH_SHOWS_NOTHING: ['Nothing chosen yet', '尚未选择', 'لم يُختر شيء بعد'],
  WATCH_NO_THINGS: ['No devices here work on a watch', '没有可在手表上显示的设备', 'لا يوجد هنا جهاز يناسب الساعة'],
  WATCH_NO_SCENES: ['No scenes here work on a watch', '没有可在手表上显示的场景', 'لا يوجد مشهد يناسب الساعة'],
  WATCH_EMPTY_DESC: ['Tap “Settings” to choose.', '点击“设置”进行选择。', 'اضغط «الإعدادات» للاختيار.'],
  WATCH_THINGS_NOTE: [
    'Your watch shows these devices while this is your current home.',
    '此家庭为当前家庭时，手表会显示这些设备。',
    'تعرض ساعتك هذه الأجهزة ما دام هذا هو منزلك الحالي.',
  ],
  WATCH_SCENES_NOTE: [
    'Tap a scene on your watch to run it.',
    '在手表上点击场景即可执行。',
    'اضغط على مشهد في ساعتك لتشغيله.',
  ],
  WATCH_SCENES_UNKNOWN: ['Couldn’t load the scenes on your watch', '无法加载手表上的场景', 'تعذّر تحميل مشاهد ساعتك'],
  ADD_TODAY_WIDGET: ['Choose devices', '选择设备', 'اختيار الأجهزة'],
  TODAY_WIDGET_NOTE: [
    'Swipe right on your iPhone’s home screen, tap “Edit” and add Orvane. Then one tap controls a device, even while the app is closed.',
    '在 iPhone 主屏幕向右轻扫，点击“编辑”并添加 Orvane。之后点击一下即可控制设备，无需打开应用。',
    'افتح «عرض اليوم» على iPhone، ثم اضغط «تعديل» وأضف Orvane. بعدها تكفي لمسة واحدة للتحكم في جهاز، حتى والتطبيق مغلق.',
  ],
  TODAY_WIDGET_EMPTY: [
    'The devices you use most, one tap away',
    '常用设备，一触即达',
    'الأجهزة التي تستخدمها أكثر، بلمسة واحدة',
  ],
  TODAY_WIDGET_SHOWN: ['In the widget', '已添加', 'في الأداة'],
  TODAY_WIDGET_HIDDEN: ['Not in the widget', '未添加', 'ليست في الأداة'],
  TODAY_WIDGET_ALL_SHOWN: ['No more devices to add', '没有其他可添加的设备', 'لا يوجد هنا جهاز آخر مناسب'],
  TODAY_WIDGET_ELSEWHERE: ['In another home', '在其他家庭', 'في منزل آخر'],
  CURRENT_HOME: ['Current home: {{name}}', '当前家庭：{{name}}', 'المنزل الحالي: {{name}}'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  // This has to be an interface, as only interfaces merge with a declaration of the same name in
  // another module.
  interface Texts extends TextsOf<typeof texts> {}
}
