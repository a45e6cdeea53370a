/*
 * Holds the words of the light show pages, each as a list in the fixed order English, Chinese,
 * Arabic. The table serves twice: its values are the default export, and its inferred type adds
 * the keys to the app-wide `Texts` interface at the end. A text is therefore added or renamed in
 * one place, and the types follow.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The position in a list decides the language, so a swapped pair would still compile but show the
 * wrong one. Placeholders such as `{{name}}` and `{{number}}` must be spelled alike in all three.
 * The limit of five colours is written out in words in `RHYTHM_COLOR_GROUP_SELECTOR_DIALOG_TITLE`,
 * so it has to change together with `maxColors` in `scene.ts`. `RHYTHM_COLOR_GROUP_ADD` and
 * `RHYTHM_COLOR_GROUP_REPLACE` speak of groups of lights, despite their keys. `satisfies` at the
 * end checks the shape but keeps the exact keys, which an annotation with `TextTable` would
 * replace by that type.
 */
const texts = {
  RHYTHM_DEVICE_IN_NOT_IN_LAN: [
    'This light isn’t on the phone’s Wi-Fi network',
    '此灯与手机不在同一 Wi-Fi 网络',
    'هذا المصباح ليس على شبكة Wi-Fi التي يستخدمها هاتفك',
  ],
  RHYTHM_NO_SOUND: ['The microphone can’t be used right now', '暂时无法使用麦克风', 'لا يمكن استخدام الميكروفون الآن'],
  RHYTHM_LIVE_TIP: [
    'Put your phone next to the speaker, then tap the button.',
    '将手机放在音箱旁边，然后点击按钮。',
    'ضع الهاتف بجانب مصدر الموسيقى، ثم اضغط على الزر.',
  ],
  RHYTHM_LIVE_NO_DEVICE_TIP: [
    'No lights yet. Choose which ones should join in.',
    '还没有灯，请选择参与的灯。',
    'لا توجد مصابيح بعد. اختر ما يشارك منها.',
  ],
  RHYTHM_BACK: ['Back', '返回', 'رجوع'],
  RHYTHM_START: ['Start', '开始', 'ابدأ'],
  RHYTHM_PAUSE: ['Pause', '暂停', 'إيقاف مؤقت'],
  RHYTHM_MAXIMUM_BRIGHTNESS: ['Maximum brightness', '最大亮度', 'أقصى سطوع'],
  RHYTHM_LIVE_SENSITIVITY: ['Sensitivity', '灵敏度', 'الحساسية'],
  RHYTHM_SENSITIVITY_LOW: ['Low', '低', 'منخفضة'],
  RHYTHM_SENSITIVITY_MEDIUM: ['Medium', '中', 'متوسطة'],
  RHYTHM_SENSITIVITY_HIGH: ['High', '高', 'عالية'],
  RHYTHM_LIVE_SCENE: ['Colors', '色彩', 'الألوان'],
  RHYTHM_LIVE_EDIT: ['Lights', '灯光', 'المصابيح'],
  RHYTHM_NOT_IN_LAN: ['Different network', '不同网络', 'شبكة أخرى'],
  RHYTHM_LEFT_OUT: ['Not joining in', '未参与', 'لا يشارك'],
  RHYTHM_OFFLINE: ['Offline', '离线', 'غير متصل'],
  RHYTHM_COLOR_GROUP_SOFT1: ['Evening', '黄昏', 'مساء'],
  RHYTHM_COLOR_GROUP_SOFT2: ['Lagoon', '湖湾', 'بحيرة'],
  RHYTHM_COLOR_GROUP_RHYTHM1: ['Night drive', '夜行', 'جولة ليلية'],
  RHYTHM_COLOR_GROUP_RHYTHM2: ['Carnival', '嘉年华', 'كرنفال'],
  RHYTHM_COLOR_GROUP_HOT1: ['Fire', '火焰', 'نار'],
  RHYTHM_COLOR_GROUP_HOT2: ['Disco', '迪斯科', 'ديسكو'],
  RHYTHM_SCENE_CUSTOMIZE: ['My colors', '自定义', 'ألواني'],
  RHYTHM_SCENE_RECOMMEND: ['Recommended', '推荐', 'مقترحة'],
  RHYTHM_MODE_SYNC: ['Same color', '同步', 'لون واحد للجميع'],
  RHYTHM_MODE_AUTO: ['Different colors', '各自变化', 'لون لكل مصباح'],
  RHYTHM_COLORS_NUMBER: ['Colors {{number}}', '色彩 {{number}}', 'الألوان {{number}}'],
  RHYTHM_COLORS_ADD: ['New colors', '新建色彩', 'ألوان جديدة'],
  RHYTHM_COLORS_EDIT: ['Edit colors', '编辑色彩', 'تعديل الألوان'],
  RHYTHM_COLOR_GROUP_SELECTOR_DIALOG_TITLE: [
    'Choose up to five colors',
    '最多选择五种颜色',
    'اختر خمسة ألوان كحد أقصى',
  ],
  RHYTHM_NOT_SELECT_COLOR: ['Choose a color first', '请先选择颜色', 'اختر لونًا أولًا'],
  RHYTHM_EDIT_DEVICE_LIST: ['Lights', '灯光', 'المصابيح'],
  RHYTHM_EDIT_RHYTHM_SET: ['Groups', '分组', 'المجموعات'],
  RHYTHM_ADD_GROUP_TITLE: ['New group', '新建分组', 'مجموعة جديدة'],
  RHYTHM_EDIT_NAME: ['Group name', '分组名称', 'اسم المجموعة'],
  RHYTHM_LIVE_CONFIRM: ['Use these', '使用', 'استخدام'],
  RHYTHM_NO_LIGHTS: [
    'None of the lights in this home can follow music from your phone.',
    '此家庭中没有支持手机音乐律动的灯。',
    'لا يوجد في هذا المنزل مصباح يتفاعل مع موسيقى الهاتف.',
  ],
  RHYTHM_NO_GROUPS: ['No groups yet', '还没有分组', 'لا توجد مجموعات بعد'],
  RHYTHM_COVER_GROUP_DIALOG_DESC: [
    'Change the lights in “{{name}}” or create a new group?',
    '更改“{{name}}”中的灯，还是新建分组？',
    'هل تريد تغيير مصابيح «{{name}}» أم إنشاء مجموعة جديدة؟',
  ],
  RHYTHM_COLOR_GROUP_ADD: ['New group', '新建分组', 'مجموعة جديدة'],
  RHYTHM_COLOR_GROUP_REPLACE: ['Change', '更改', 'تغيير'],
  RHYTHM_SAVE_GROUP_DIALOG_DESC: [
    'Save these lights as a group, so that you can also use it on your other phones?',
    '将这些灯保存为分组，以便在其他手机上使用？',
    'هل تريد حفظ هذه المصابيح كمجموعة لاستخدامها على هواتفك الأخرى أيضًا؟',
  ],
  RHYTHM_ONLY_HERE: ['Don’t save', '不保存', 'عدم الحفظ'],
  RHYTHM_AS_GROUP: ['Save group', '保存分组', 'حفظ المجموعة'],
  RHYTHM_DELETE_GROUP: ['Delete “{{name}}”?', '删除“{{name}}”？', 'حذف «{{name}}»؟'],
  RHYTHM_DELETE_GROUP_NOTE: [
    'The group will be deleted from all your phones. Its lights stay as they are.',
    '该分组将从你的所有手机上消失，其中的灯不受影响。',
    'ستختفي المجموعة من جميع هواتفك، وتبقى مصابيحها كما هي.',
  ],
} satisfies TextTable

export default texts

/**
 * Merges into the interface of the core module, which works because this is an `interface` and the
 * file is itself a module. The body stays empty, as `TextsOf` derives the members from the table.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
