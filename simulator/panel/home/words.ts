/** The texts of the simulated phone's home page, in English, Chinese and Arabic. */
const texts = {
  add: ['Add a widget', '添加小组件', 'إضافة أداة'],
  app: ['Orvane', 'Orvane', 'Orvane'],
  remove: ['Remove', '移除', 'إزالة'],
  edit: ['Edit', '编辑', 'تعديل'],
  done: ['Done', '完成', 'تم'],
  cancel: ['Cancel', '取消', 'إلغاء'],
  single: ['One device, small', '单个设备（小）', 'جهاز واحد، صغير'],
  device: ['One device', '单个设备', 'جهاز واحد'],
  remote: ['Several devices', '多个设备', 'عدة أجهزة'],
  scene: ['Scene', '场景', 'مشهد'],
  status: ['Readings', '环境信息', 'قراءات'],
  signIn: ['Sign in', '请登录', 'سجّل الدخول'],
  gone: ['No longer exists', '已不存在', 'لم يعد موجودًا'],
  offline: ['Offline', '离线', 'غير متصل'],
  on: ['On', '开', 'تشغيل'],
  off: ['Off', '关', 'إيقاف'],
  open: ['Open', '打开', 'مفتوح'],
  closed: ['Closed', '关闭', 'مغلق'],
  pause: ['Stop', '暂停', 'إيقاف'],
  close: ['Close', '关闭', 'إغلاق'],
  light: ['Light', '灯', 'الضوء'],
  low: ['Low', '低', 'منخفض'],
  middle: ['Middle', '中', 'متوسط'],
  high: ['High', '高', 'مرتفع'],
  run: ['Run', '执行', 'تشغيل'],
  motion: ['Motion', '有人移动', 'حركة'],
  quiet: ['No motion', '无人移动', 'لا حركة'],
  refresh: ['Refresh', '刷新', 'تحديث'],
  auto: ['Automatic', '自动', 'تلقائي'],
  today: ['Today widget', '今日小组件', 'أداة اليوم'],
  choose: ['Choose devices in the app', '请在应用中选择设备', 'اختر الأجهزة في التطبيق'],
  nothing: ['Your home at a touch: add a widget.', '一触即控：添加小组件。', 'منزلك بلمسة: أضف أداة.'],
} as const
export type Word = keyof typeof texts
/** Finds a text in the phone's language. */
export type Say = (word: Word) => string

/** Returns the texts of the home page in this language, or in English. */
export const getTexts =
  (language: string): Say =>
  (word) =>
    texts[word][Math.max(0, ['en', 'zh', 'ar'].indexOf(language.slice(0, 2)))]!
