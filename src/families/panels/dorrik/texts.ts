/*
 * Holds the hub's own texts, one key for each message with its wording in three languages. The
 * declaration at the end adds the same keys to the app's shared `Texts` type, so the type follows
 * the table without a second list to keep in step.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The order is English, Chinese, Arabic, and nothing but the position tells them apart. A text
 * with `{{name}}` needs the placeholder in all three, and its caller has to pass `name`, as the
 * notice with `GUARD_SCENES_DUE` does. `satisfies` checks the shape but keeps the exact keys,
 * which `typeof texts` needs below.
 */
const texts = {
  MIRAVO_CLOCK: ['Alert', '提示音', 'تنبيه'],
  MIRAVO_DOORBELL: ['Doorbell', '门铃', 'جرس الباب'],
  MIRAVO_ALARM: ['Alarm', '警报', 'إنذار'],
  SOUND_NOTE: [
    'Tap a sound to hear it from {{name}}.',
    '点击提示音即可在“{{name}}”上试听。',
    'اضغط على أحد الأصوات لسماعه من {{name}}.',
  ],
  CURRENTLY_OR_PREVIOUSLY_ENABLE_MODE: [
    'Developer mode is on or was on before. Others may have changed this hub.',
    '开发者模式已开启或曾开启，此网关可能被他人修改。',
    'وضع المطوّر مفعّل أو كان مفعّلًا. ربما عدّل آخرون هذا الموزّع.',
  ],
  DORRIK_DEVE_MODE: ['Developer mode', '开发者模式', 'وضع المطوّر'],
  DEVE_MODE_NEVER: ['Developer mode has never been on', '此网关从未开启过开发者模式', 'لم يُفعَّل وضع المطوّر قط'],
  DEVE_MODE_ON: ['Developer mode is on', '开发者模式已开启', 'وضع المطوّر مفعّل'],
  DEVE_MODE_WAS_ON: ['Developer mode was on before', '开发者模式曾开启过', 'كان وضع المطوّر مفعّلًا من قبل'],
  DEVE_MODE_FREE: [
    'Developers can change the hub’s system and run their own programs.',
    '开发者可以修改网关系统并运行自己的程序。',
    'يمكن للمطوّرين تعديل نظام الموزّع وتشغيل برامجهم الخاصة.',
  ],
  DEVE_MODE_RISK: [
    'Anyone who gets in can see and control all devices on the hub.',
    '任何进入系统的人都能查看并控制其下所有设备。',
    'يستطيع كل من يتمكن من الدخول رؤية كل الأجهزة المتصلة بالموزّع والتحكم فيها.',
  ],
  DEVE_MODE_STAYS: [
    'The hub will always show that developer mode was on.',
    '网关会永久保留曾开启的记录。',
    'سيُظهر الموزّع دائمًا أن وضع المطوّر كان مفعّلًا.',
  ],
  DEVE_MODE_QUESTION: [
    'Turn on developer mode for “{{name}}”?',
    '为“{{name}}”开启开发者模式？',
    'هل تريد تفعيل وضع المطوّر على «{{name}}»؟',
  ],
  DEVE_MODE_OPEN: ['Turn on', '开启', 'تفعيل'],
  GUARD_UNCONFIRMED: [
    '{{name}} hasn’t confirmed this yet. Check again in a moment.',
    '{{name}}尚未确认，请稍后再查看。',
    'لم يؤكد {{name}} ذلك بعد. تحقق مجددًا بعد لحظات.',
  ],
  GUARD_SCENES_OLD: [
    'Scenes may still arm {{name}} with its old settings. Orvane will try again.',
    '场景可能仍按旧设置为{{name}}布防，Orvane 会再次尝试更新。',
    'قد تفعّل المشاهد حماية {{name}} بإعداداته القديمة. سيعيد Orvane المحاولة.',
  ],
  GUARD_SCENES_DUE: [
    'Scenes may still arm {{name}} with its old settings.',
    '场景可能仍按旧设置为{{name}}布防。',
    'قد تفعّل المشاهد حماية {{name}} بإعداداته القديمة.',
  ],
} satisfies TextTable

export default texts

declare module '../../../core/module' {
  // Has to be an interface, because only interfaces merge with a declaration of the same name in
  // another module. The body is empty since `extends` brings in the keys.
  interface Texts extends TextsOf<typeof texts> {}
}
