/*
 * Holds the texts of this air cleaner's page in three languages, and adds their keys to the type
 * of the program's texts.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry keeps the same order: English, Chinese, Arabic. `satisfies` checks the shape of the
 * table but keeps its exact keys, which `typeof texts` needs below. `{{parts}}` must stay in each
 * translation, since `describeFault` fills it in.
 */
const texts = {
  Air_quality: ['Air quality', '空气质量', 'جودة الهواء'],
  Air_quality_fine: ['Excellent', '优', 'ممتازة'],
  Air_quality_good: ['Good', '良', 'جيدة'],
  Air_quality_wrong: ['Poor', '差', 'سيئة'],
  ACTIVE_OXYGEN: ['Active oxygen', '活氧', 'الأكسجين النشط'],
  ANION: ['Ionizer', '负离子', 'مولّد الأيونات'],
  CHILD_LOCK_ON_TIPS: [
    'Turn on the child lock? Then only the power button and the lock itself will work.',
    '开启童锁？开启后仅可操作开关和童锁。',
    'هل تريد تشغيل قفل الأطفال؟ عندها يعمل زر الطاقة والقفل فقط.',
  ],
  CHILD_LOCK_IS_ON: ['The child lock is on', '童锁已开启', 'قفل الأطفال مفعّل'],
  AIR_CLEANER_BY_ITSELF: [
    'In this mode, the air cleaner sets this automatically',
    '当前模式下由净化器自动调节',
    'في هذا الوضع يضبط المنقي ذلك بنفسه',
  ],
  ABNORMAL: ['Check {{parts}}', '请检查{{parts}}', 'افحص {{parts}}'], // one of the next four, or several
  CHECK_OXYGEN_LAMP: ['the oxygen lamp', '活氧灯', 'مصباح الأكسجين'],
  CHECK_UV_LAMP: ['the UV lamp', '紫外线灯', 'مصباح الأشعة فوق البنفسجية'],
  CHECK_IONIZER: ['the ionizer', '负氧离子发生器', 'مولّد الأيونات'],
  CHECK_FAN: ['the fan', '风扇', 'المروحة'],
} satisfies TextTable

export default texts

/**
 * Declaration merging adds these keys to the shared `Texts` interface. It concerns types only and
 * does nothing at run time.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
