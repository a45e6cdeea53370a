import type { TextsOf, TextTable } from '../../../core/module'

const texts = {
  POSITION_HOME: ['Home', '家', 'المنزل'],
  POSITION_ROOM: ['Room', '房间', 'الغرفة'],
  GROUP_DEVICES: ['Group', '群组', 'المجموعة'],
  GROUP_LEADS: ['The group looks like', '群组以此设备为准', 'تبدو المجموعة مثل'],
  GROUP_OTHERS: ['Acts together with', '一起控制', 'يعمل مع'],
  GROUP_ALL: ['All of them', '全部', 'كلها'],
  GROUP_NO_OTHERS: ['No other device of this kind', '没有其他同类设备', 'لا توجد أجهزة أخرى من هذا النوع'],
  DEVICE_GROUP_DESC_TEXT: [
    'A group has one card, and one press switches all its devices. They keep their own cards, too.',
    '群组显示为一张卡片，一键控制其中所有设备；各设备仍保留自己的卡片。',
    'للمجموعة بطاقة واحدة، وبضغطة واحدة تتحكم في كل أجهزتها. وتبقى لكل جهاز بطاقته أيضًا.',
  ],
  GROUP_NOT_MADE: ['The group couldn’t be made', '群组创建失败', 'تعذّر إنشاء المجموعة'],
  GROUP_WITHOUT_OTHERS: [
    'The group is there, but the other devices couldn’t join it. Add them in its settings.',
    '群组已创建，但其他设备未能加入，请在群组设置中添加。',
    'أُنشئت المجموعة لكن تعذّرت إضافة الأجهزة الأخرى. أضفها من إعداداتها.',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
