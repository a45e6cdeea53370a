/*
 * Holds the wordings for the power-on settings, keyed by name, with English, Chinese and Arabic in
 * that order under each key.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The order inside each entry carries the language, so a new text needs its three wordings in the
 * same places. `satisfies` checks the table's shape but keeps the literal keys, which `typeof
 * texts` passes on below.
 */
const texts = {
  ENERGIZING_STATE: ['When power returns', '通电状态', 'عند عودة الكهرباء'],
  ENERGIZING_STATE_BOTTOM_SUMMARY: [
    'What happens after a power cut, or when the device is plugged in.',
    '停电恢复或设备接通电源后的状态。',
    'ما يحدث بعد انقطاع الكهرباء أو عند توصيل الجهاز بالتيار.',
  ],
  POWER_ON_STATE: ['State', '状态', 'الحالة'],
  POWER_ON_STATE_ITEM_KEEP: ['As before', '保持断电前状态', 'كما كان من قبل'],
  POWERONOFF_TOGGLE: ['Opposite of before', '与断电前相反', 'عكس ما كان عليه'],
  POWER_ON_OWN_LIGHT: ['Custom light', '自定义灯光', 'إضاءة مخصصة'],
  POWER_ON_CLASH: [
    'These channels can’t be on at the same time. Set the others to “Off”.',
    '互锁的通道不能同时打开，请将其余通道设为“关闭”。',
    'لا يمكن تشغيل هذه القنوات في الوقت نفسه. اضبط البقية على «إيقاف».',
  ],
  POWER_ON_NOTHING_CHOSEN: ['Choose a state first', '请先选择一种状态', 'اختر حالة أولًا'],
  DELAY_DO: ['Turn on with a delay', '延时打开', 'التشغيل بعد تأخير'],
  DELAY_TIME: ['Delay', '延时时长', 'التأخير'],
  POWER_DELAY_DESC: [
    'Give devices different delays so that they don’t all turn on at once.',
    '为设备设置不同的延时，避免同时启动。',
    'اجعل الأجهزة تنتظر مددًا مختلفة حتى لا تعمل كلها في اللحظة نفسها.',
  ],
} satisfies TextTable

export default texts

/**
 * Merges these keys into the shared `Texts` interface at compile time; nothing of it runs.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
