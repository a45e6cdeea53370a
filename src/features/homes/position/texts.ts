/*
 * Holds the texts for the position of a device and for groups, each in English, Chinese and
 * Arabic. The table is the default export, and the declaration at the end merges its keys into the
 * shared `Texts` interface.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry keeps the order English, Chinese, Arabic. `satisfies` checks that shape without
 * widening the type, so `typeof texts` still has the exact keys.
 */
const texts = {
  POSITION_HOME: ['Home', '家庭', 'المنزل'],
  POSITION_ROOM: ['Room', '房间', 'الغرفة'],
  GROUP_DEVICES: ['Group', '群组', 'المجموعة'],
  GROUP_LEADS: ['Main device', '群组以此设备为准', 'الجهاز الرئيسي'],
  GROUP_OTHERS: ['Grouped with', '一起控制', 'في مجموعة مع'],
  GROUP_ALL: ['All', '全部', 'كلها'],
  GROUP_NO_OTHERS: ['No other devices of this kind', '没有其他同类设备', 'لا توجد أجهزة أخرى من هذا النوع'],
  DEVICE_GROUP_DESC_TEXT: [
    'A group has one card that controls all its devices with one tap. Each device keeps its own card, too.',
    '群组显示为一张卡片，一键控制其中所有设备；各设备仍保留自己的卡片。',
    'للمجموعة بطاقة واحدة، وبضغطة واحدة تتحكم في كل أجهزتها. وتبقى لكل جهاز بطاقته أيضًا.',
  ],
  GROUP_WITHOUT_OTHERS: [
    'The group was created, but the other devices couldn’t be added. Add them in the group’s settings.',
    '群组已创建，但其他设备未能加入，请在群组设置中添加。',
    'أُنشئت المجموعة لكن تعذّرت إضافة الأجهزة الأخرى. أضفها من إعداداتها.',
  ],
} satisfies TextTable

export default texts

/**
 * Works on types alone: at run time only the exported table exists.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
