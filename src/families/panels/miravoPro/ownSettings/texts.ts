import type { TextsOf, TextTable } from '../../../../core/module'

const texts = {
  PANEL_DEVELOPER: ['Developer mode', '开发者模式', 'وضع المطوّر'],
  ADB_ENABLED: ['On', '已开启', 'مفعّل'],
  ADB_ENABLED_SERV_TER: [
    'The system may have been changed, so the warranty has ended.',
    '系统可能已被修改，保修服务已终止。',
    'ربما عُدّل نظامها، وانتهى ضمانها.',
  ],
  PANEL_DEVELOPER_OPEN: ['Turn on developer mode', '开启开发者模式', 'تفعيل وضع المطوّر'],
  PANEL_DEVELOPER_CLOSED: ['Developer mode is off', '开发者模式已关闭', 'وضع المطوّر غير مفعّل'],
  PANEL_DEVELOPER_1: [
    'Anyone with a cable can then change the panel’s system and install programs.',
    '开启后，任何人都可以通过数据线修改面板系统并安装程序。',
    'يمكن بعدها لأي شخص لديه كابل تغيير نظام اللوحة وتثبيت البرامج.',
  ],
  PANEL_DEVELOPER_2: [
    'The warranty ends, and no one is responsible for any problems after that.',
    '保修服务随即终止，由此产生的问题不予负责。',
    'ينتهي الضمان: لا أحد مسؤول عما يحدث بعد ذلك.',
  ],
  PANEL_DEVELOPER_3: ['This can’t be undone.', '此操作无法撤销。', 'لا يمكن التراجع عن ذلك.'],
} satisfies TextTable

export default texts

declare module '../../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
