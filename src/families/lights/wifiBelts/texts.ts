/*
 * Holds the LED strip's texts for its modes, colour sheets and music sensitivity, and adds their
 * keys to the app-wide `Texts` type. The type is derived from the table, so a key that is added or
 * removed here changes both at once.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry lists English, Chinese and Arabic in this order. Names in double braces are filled in
 * by the caller, so they must be the same in the three languages: `{{number}}` with 1 gives "Slot
 * 1", which the tests look up. `satisfies` checks the table's shape but keeps its exact keys,
 * which a plain type annotation would widen.
 */
const texts = {
  COLORFUL: ['Steady light', '七彩常亮', 'ضوء ثابت'],
  COLORFUL_JIANBIAN: ['Colors fade', '七彩渐变', 'تدرّج الألوان'],
  COLORFUL_TIAOBIAN: ['Colors jump', '七彩跳变', 'قفز الألوان'],
  RGB_PINSHAN: ['RGB flash', 'RGB 频闪', 'وميض RGB'],
  RGB_JIANBIAN: ['RGB fade', 'RGB 渐变', 'تدرّج RGB'],
  RGB_LIUGUANG: ['RGB flow', 'RGB 流光', 'تدفّق RGB'],
  RGB_TIAOBIAN: ['RGB jump', 'RGB 跳变', 'قفز RGB'],
  BELT_DIY_JIANBIAN: ['My colors fade', 'DIY 渐变', 'تدرّج ألواني'],
  DIY_LIUGUANG: ['My colors flow', 'DIY 流光', 'تدفّق ألواني'],
  DIY_TIAOBIAN: ['My colors jump', 'DIY 跳变', 'قفز ألواني'],
  DIY_PINSHAN: ['My colors flash', 'DIY 频闪', 'وميض ألواني'],
  MUSIC_LIGHT_BRIGHT_DIY_COLOR_DESC: [
    'Set how fast the colors change.',
    '设置颜色变化的速度。',
    'اضبط سرعة تغيّر الألوان.',
  ],
  MUSIC_LIGHT_BRIGHT_DIY_COLOR_STROBE_DESC: [
    'Set how fast the light flashes.',
    '设置灯光闪烁的速度。',
    'اضبط سرعة وميض الضوء.',
  ],
  BELT_MODES_normal: ['All colors', '七彩', 'كل الألوان'],
  BELT_MODES_rgb: ['Red, green and blue', '红绿蓝', 'أحمر وأخضر وأزرق'],
  BELT_MODES_diy: ['My colors', '自定义颜色', 'ألواني'],
  RECENT_COLOR: ['Recent colors', '最近颜色', 'الألوان الأخيرة'],
  NO_RECENT_COLOR_SHOW: ['No recent colors', '暂无最近颜色', 'لا توجد ألوان أخيرة'],
  LIGHT_BELT_MUSIC_SOURCE: ['Music sensitivity', '音乐灵敏度', 'حساسية الموسيقى'],
  MUSIC_SOURCE_NOTE: [
    'The light strip listens to the music itself. Set how sensitive it is.',
    '灯带自行拾取音乐，可设置其反应的灵敏度。',
    'يسمع الشريط الموسيقى بنفسه. اضبط مدى استجابته.',
  ],
  CAPTURE_GET_COLOR: ['Camera', '拍照取色', 'التقاط لون'],
  MUSIC_GET_COLOR_ERROR: ['This color is too dark', '颜色太暗，请重新取色', 'هذا اللون داكن جدًا'],
  CUSTOM_COLORS: ['My colors', '自定义颜色', 'ألواني'],
  DIY_COLOR_DESC: [
    'Hold a slot to save the light strip’s current color in it.',
    '长按方格可保存灯带当前颜色。',
    'اضغط مطولًا على خانة لحفظ لون الشريط فيها.',
  ],
  DIY_COLOR_SLOT: ['Slot {{number}}', '方格 {{number}}', 'الخانة {{number}}'],
  light_belt_undiy: [
    'This slot is empty. Hold it to save a color.',
    '此方格为空，长按可保存颜色。',
    'هذه الخانة فارغة. اضغط عليها مطولًا لحفظ لون.',
  ],
} satisfies TextTable

export default texts

/**
 * Interfaces of the same name merge, so this adds to the keys that other modules declare and
 * replaces none.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
