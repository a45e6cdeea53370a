/*
 * Holds the texts of the camera settings in English, Chinese and Arabic, and makes their keys
 * known to the app's `Texts` type. A text's language follows from its place in the array alone, so
 * the order must be the same in every entry.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * `satisfies` checks the table's shape but keeps its exact keys, which the type declaration below
 * is built from.
 */
const texts = {
  INFRARED_NIGHT_VISION_MODE: ['Night vision', '红外夜视', 'الرؤية الليلية'],
  VISION_MODE_SWITCH_AUTO: ['Automatic', '自动', 'تلقائي'],
  VISION_MODE_SWITCH_ON: ['Always on', '始终开启', 'دائمًا'],
  VISION_MODE_SWITCH_OFF: ['Off', '关闭', 'متوقف'],
  INFRARED_NOTE: [
    'Uses light that people can’t see. The picture is black and white.',
    '使用肉眼不可见的红外光，画面为黑白。',
    'يستخدم ضوءًا لا تراه العين، وتكون الصورة بالأبيض والأسود.',
  ],
  AUTO_LOW_LIGHT_FILTER: ['Brighter in the dark', '暗光自动增强', 'صورة أوضح في الظلام'],
  AUTO_LOW_LIGHT_NOTE: [
    'Brightens the picture automatically when there’s little light.',
    '光线不足时自动提亮画面。',
    'يفتّح الصورة تلقائيًا عند ضعف الإضاءة.',
  ],
  LOW_BATTERY_PUSH: ['Low battery notification', '低电量提醒', 'إشعار عند انخفاض البطارية'],
  PARTNER_CAMERA_MOTION: ['Motion detection', '移动侦测', 'كشف الحركة'],
  PARTNER_CAMERA_MIRROR: ['Mirror the picture', '画面镜像', 'عكس الصورة'],
  PARTNER_CAMERA_ENCRYPTED: ['Encrypt the picture', '画面加密', 'تشفير الصورة'],
  OPEN_BATTERY_LOCK: ['Release the battery', '打开电池锁', 'تحرير البطارية'],
  OPEN_BATTERY_LOCK_SUCCESS: ['You can take out the battery now', '电池锁已打开', 'يمكن إخراج البطارية الآن'],
  OPEN_BATTERY_LOCK_FAILED: ['The battery couldn’t be released', '电池锁打开失败', 'تعذّر تحرير البطارية'],
} satisfies TextTable

export default texts

/**
 * Merges into the existing interface, so a key added to the table above is part of `Texts` without
 * a second edit.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
