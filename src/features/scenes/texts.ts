import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  PERFORMED_MANUAL: ['Tap to run', '一键执行', 'التشغيل بلمسة'],
  AUTOMATE: ['Automations', '自动化', 'الأتمتة'],
  LOCAL_SMART_SCENE: ['Local', '本地', 'محلي'],
  SCENE_LOG: ['What has run', '执行记录', 'سجل التشغيل'],
  SCENE_ADD: ['New scene', '新建场景', 'مشهد جديد'],

  // What starts a scene
  SCENE_STARTS_BY_TAG: ['Hold your phone to the tag', '手机触碰标签', 'قرّب هاتفك من الوسم'],
  SCENE_STARTS_WHEN: ['{{what}}', '{{what}}', 'عند {{what}}'],
  SCENE_STARTS_AFTER: ['After “{{name}}”', '“{{name}}”执行后', 'بعد «{{name}}»'],
  SCENE_AND: [' and ', '，且', ' و'],
  SCENE_OR: [' or ', '，或', ' أو '],

  // Finding and ordering
  ALL_HOMES: ['All homes', '全部家庭', 'كل المنازل'],
  SCENE_FILTER: ['Choose a home', '选择家庭', 'اختر منزلًا'],
  SEARCH_SCENE_IN_CURRENT_HOME: ['Search scenes', '搜索场景', 'البحث في المشاهد'],
  SCENE_NOT_FOUND: ['No scene by that name', '没有找到相关场景', 'لا يوجد مشهد بهذا الاسم'],
  SCENE_LIST_SORT_NORMAL_SCENE: ['Sort scenes', '场景排序', 'ترتيب المشاهد'],
  SIRI_ADD_BTN_TITLE: ['Siri', 'Siri', 'Siri'],

  // Nothing there yet
  SCENE_MANUAL_SCNEN_EMPTY: ['One tap for the whole home', '一键控制全屋', 'لمسة واحدة للمنزل كله'],
  SCENE_MANUAL_EMPTY_DESC: [
    'Let lights, heat and blinds act together when you come home or go to bed.',
    '回家或入睡时，让灯光、温度和窗帘一起行动。',
    'دع الأضواء والتدفئة والستائر تعمل معًا عند عودتك أو خلودك إلى النوم.',
  ],
  SCENE_AUTO_SCNEN_EMPTY: ['A home that looks after itself', '让家自动运行', 'منزل يعتني بنفسه'],
  SCENE_AUTO_EMPTY_DESC: [
    'At a set time, at sunset, or when a sensor notices something.',
    '可在设定时间、日落时或传感器有变化时自动执行。',
    'في وقت محدد أو عند الغروب أو عندما يلاحظ مستشعر شيئًا.',
  ],
  BUILD_NOW: ['Create a scene', '立即创建', 'إنشاء مشهد'],
  CREATE_NOW: ['Create an automation', '立即创建', 'إنشاء أتمتة'],

  // What can go wrong
  SCENE_TRIGGER_CANNOT_MEIDE: [
    'These conditions can never come true together',
    '这些条件无法同时满足',
    'لا يمكن أن تتحقق هذه الشروط معًا',
  ],
  SCENE_UNREADABLE: [
    'This scene needs a newer version of Orvane',
    '此场景需要更新版本的 Orvane',
    'يتطلب هذا المشهد إصدارًا أحدث من Orvane',
  ],
  encrypt_password_open_fail: ["The scene couldn't run", '场景执行失败', 'تعذّر تشغيل المشهد'],
  SCENE_RAN: ['The scene has run', '场景已执行', 'تم تشغيل المشهد'],

  // In the editor
  SHOW_IN_CURRENT_HOME: ['Show on the home tab', '在首页显示', 'إظهار في علامة تبويب المنزل'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
