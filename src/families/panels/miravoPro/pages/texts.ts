/*
 * Holds the words for the panel's page screens, each key with its English, Chinese and Arabic text
 * in that order, and adds the keys to the app's `Texts` type. The default export carries the
 * strings at runtime, while the declaration at the end exists only for type checking.
 */
import type { TextsOf, TextTable } from '../../../../core/module'

/**
 * The order within an entry is what assigns a text to its language. Placeholders have to be
 * spelled alike in all three: with `number` 2, PAGE_NUMBER gives “Page 2” and “第 2 页”.
 * WEBPAGES_FULL spells out the limit of ten, so it has to change together with `maxWebsites` in
 * `websites.ts`.
 */
const texts = {
  MIRAVO_CONFIGURE_DEVICE: ['Devices on the panel', '面板设备', 'أجهزة على اللوحة'],
  MIRAVO_CONFIGURE_SCENE: ['Scenes on the panel', '面板场景', 'مشاهد على اللوحة'],
  MIRAVO_DEVICE_ENERGY: ['Energy on the panel', '面板能耗', 'الطاقة على اللوحة'],
  WEBPAGES: ['Web pages', '网页', 'صفحات الويب'],
  PAGE_NUMBER: ['Page {{number}}', '第 {{number}} 页', 'الصفحة {{number}}'],
  PAGE_COUNT: ['On this page: {{count}}', '此页：{{count}}', 'في هذه الصفحة: {{count}}'],
  PAGE_EMPTY: ['Empty', '空', 'فارغة'],
  PAGE_SORT_NOTE: [
    'Hold an item and drag it to its place.',
    '长按并拖动以调整位置。',
    'اضغط مطولًا على عنصر واسحبه إلى مكانه.',
  ],
  PAGE_OTHER: ['On “{{page}}”', '已在“{{page}}”', 'في «{{page}}»'],
  PAGES_ALL_NOTE: [
    'Everything the panel can show. What you add goes to “{{page}}”.',
    '面板可显示的全部内容，新添加的会放到“{{page}}”。',
    'كل ما يمكن أن تعرضه اللوحة. ما تضيفه يظهر في «{{page}}».',
  ],
  PAGE_NEEDED: ['Used by a thermostat', '温控器正在使用', 'يحتاجه منظم حرارة'],
  PAGE_MOVE_TO: ['Move to', '移动到', 'نقل إلى'],
  NO_DEVICE_CONFIGURED_YET: ['Nothing on this page yet', '此页暂无内容', 'لا شيء في هذه الصفحة بعد'],
  NO_DEVICE_CONFIGURED_DESC: [
    'What you add here appears on the panel right away.',
    '添加后会立即显示在面板上。',
    'ما تضيفه هنا يظهر على اللوحة فورًا.',
  ],
  DEVICE_EDIT: ['Add or remove', '添加或移除', 'إضافة أو إزالة'],
  MOVE_TO_OTHER: ['Move to another page', '移动到其他页', 'نقل إلى صفحة أخرى'],
  SPLIT_SCREEN_NAME: ['Page name', '页面名称', 'اسم الصفحة'],
  ENTER_A_NAME: ['Enter a name', '请输入名称', 'أدخل اسمًا'],
  PLEASE_SELECT_DEVICE: ['Choose a device', '请选择设备', 'اختر جهازًا'],
  ACCOUNT_EMPTY_ENERGY_DEVOCE: [
    'None of your devices measures its energy use',
    '暂无支持能耗统计的设备',
    'لا يقيس أي من أجهزتك استهلاكه',
  ],
  WEBPAGES_NONE_DESC: [
    'Put the pages you look at often on the panel.',
    '将常看的网页放到面板上。',
    'ضع على اللوحة صفحات تتصفحها كثيرًا.',
  ],
  WEBPAGES_FULL: ['You can add up to ten web pages', '最多可添加 10 个网页', 'يمكنك إضافة عشر صفحات ويب كحد أقصى'],
  WEBPAGE_ADDRESS: ['Address', '网址', 'العنوان'],
  WEBPAGE_WRONG: ['This isn’t a web address', '网址不正确', 'هذا ليس عنوان ويب'],
  WEBPAGE_DELETE: ['Delete “{{name}}”?', '删除“{{name}}”？', 'هل تريد حذف «{{name}}»؟'],
} satisfies TextTable

export default texts

declare module '../../../../core/module' {
  // Has to be an interface, as a type alias can't merge with the existing `Texts`. It relies on
  // `satisfies` above, which checks the table but keeps its exact keys; annotating `texts` as
  // `TextTable` would lose them here.
  interface Texts extends TextsOf<typeof texts> {}
}
