/*
 * Holds the texts of the scene panel and adds their keys to the app-wide Texts type, so that I18n
 * keys used in this folder are checked when compiling.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry has English, Chinese and Arabic in that order. The first six keys also serve as
 * default button titles in protocol.ts.
 */
const texts = {
  WAKE_UP_MODE: ['Wake up', '起床', 'الاستيقاظ'],
  SLEEP_MODE: ['Good night', '睡眠', 'تصبح على خير'],
  MOVIE_MODE: ['Movie', '观影', 'فيلم'],
  SECURITY_MODE: ['Security', '安防', 'الأمان'],
  DEVICE_LEFT_BUTTON: ['Left button', '左键', 'الزر الأيسر'],
  DEVICE_RIGHT_BUTTON: ['Right button', '右键', 'الزر الأيمن'],
  SCENE_EDITING: ['Buttons', '场景编辑', 'الأزرار'],
  SCENE_BUTTONS_NOTE: [
    'What the panel shows on its buttons. The scenes themselves don’t change.',
    '面板按键上显示的名称和图标，对应的场景保持不变。',
    'ما تعرضه اللوحة على أزرارها. تبقى المشاهد المرتبطة بها كما هي.',
  ],
  SCENE_BUTTON_PICTURE: ['Icon', '图标', 'الأيقونة'],
  PANEL_PLACE_NOW: ['The panel is set to this city', '面板当前设置的城市', 'المدينة المضبوطة على اللوحة'],
  SET_REGION: ['Panel location', '设置区域', 'مكان اللوحة'],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
