/*
 * Holds the texts of the security pages, each in English, Chinese and Arabic, in that order. The
 * pages look them up by key through `I18n`, and the declaration at the end adds the keys to the
 * app's `Texts` type. Placeholders have to be the same in all three languages: `{{count}}` and
 * `{{mode}}` are names to fill in, while `%s` is replaced by `askForSensors`, and only where it
 * first occurs. The tests find buttons and messages by the English wording, so a change there
 * affects them too.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * `satisfies` checks the shape of each entry but keeps the exact keys in the type. With an
 * annotation as `TextTable` instead, `TextsOf` below would no longer see which keys this table
 * has.
 */
const texts = {
  SMART_SECURITY: ['Security', '智能安防', 'الأمان'],
  SMART_SECURITY_LOG: ['Security log', '安防日志', 'سجل الأمان'],
  SECURITY_LOG_EMPTY: [
    'Alarms that go off while a mode is armed appear here.',
    '布防期间触发的警报会显示在这里。',
    'تظهر هنا إنذارات الأوضاع المفعّلة.',
  ],
  SECURITY_SETTINGS: ['Security modes', '安防设置', 'أوضاع الأمان'],
  ARMED: ['Armed', '已布防', 'الحماية مفعّلة'],
  DISARMED: ['Disarmed', '已撤防', 'الحماية متوقفة'],
  SECURITY_UNTOLD: ['Not known yet', '尚未获知', 'غير معروف بعد'],
  SECURITY_MAY_DIFFER: ['This may have changed', '状态可能已改变', 'ربما تغيّر هذا'],
  SECURITY_UNGUARDED: [
    'This mode has no sensors. Choose some.',
    '该模式没有传感器，请选择。',
    'لا توجد مستشعرات في هذا الوضع. اختر بعضها.',
  ],
  SECURITY_MODE_SETTINGS: ['{{mode}}, settings', '{{mode}}，设置', '{{mode}}، الإعدادات'],
  SECURITY_NOTE: [
    'While a mode is armed, its sensors set off the siren.',
    '布防后，该模式的传感器会触发警报。',
    'عند تفعيل وضع، تشغّل مستشعراته صفارة الإنذار.',
  ],
  SECURITY_SENSORS: ['Sensors: {{count}}', '传感器：{{count}}', 'المستشعرات: {{count}}'],
  SECURITY_NO_SENSORS: [
    'This hub has no sensors that can set off an alarm yet',
    '该网关下还没有可触发警报的传感器',
    'لا يوجد بعد مستشعر لدى هذا الموزّع يمكنه إطلاق إنذار',
  ],
  SECURITY_UNLISTED: [
    'Also armed, but not shown right now: {{count}}',
    '另有 {{count}} 个传感器仍在布防，只是家庭列表暂未显示',
    'مفعّلة أيضًا لكنها غير معروضة الآن: {{count}}',
  ],
  SECURITY_OTHERS_UNKNOWN: [
    'Couldn’t load all sensors, so nothing was saved. Please try again.',
    '未能加载全部传感器，因此未保存，请重试。',
    'تعذّر تحميل كل المستشعرات، لذا لم يُحفظ شيء. حاول مرة أخرى.',
  ],
  ATLIST_CHOOSE_SUB_DEVICE_TO_ENABLE: [
    'Choose at least one sensor for “%s” first',
    '请先为“%s”选择至少一个传感器',
    'اختر مستشعرًا واحدًا على الأقل لوضع «%s» أولًا',
  ],
  TRIGGER_SUB_DEVICE: ['Sensors that set off the alarm', '触发警报的设备', 'المستشعرات التي تُطلق الإنذار'],
  BUZZER_ALARM_BEEPS: ['Siren', '警报音', 'صفارة الإنذار'],
  FEEDBACK_SUBOPTION_15: ['Notifications', '消息通知', 'الإشعارات'],

  SIREN_SOUND: ['Sound the siren', '鸣响警报', 'تشغيل صفارة الإنذار'],
  SIREN_GUIDE: [
    'Sounds the siren right away, wherever you are.',
    '无论身在何处，点击即可立即鸣响警报。',
    'تشغّل صفارة الإنذار فورًا من أي مكان.',
  ],
  TRIGGER_ALARM_VOICE: ['Siren', '警报音', 'صفارة الإنذار'],
  BUZZER_SOUND: ['Sound', '铃声', 'الصوت'],
  BUZZER_USUAL: ['Default', '默认', 'الافتراضي'],
  BUZZER_VOLUME: ['Volume', '音量', 'مستوى الصوت'],
  BUZZER_TEST: ['Try it', '试听', 'جرّبها'],
  BUZZER_TIME: ['Duration', '鸣响时长', 'المدة'],
  BUZZER_MUTE: ['Silence the siren', '静音警报', 'إسكات صفارة الإنذار'],
  BUZZER_KEEPS_ON: ['Until you disarm', '直到撤防', 'حتى إلغاء الحماية'],
  BUZZER_FOR_TIME: ['For a set time', '指定时长', 'لمدة محددة'],

  DEFENCE_DELAY: ['Arming delay', '延时布防', 'تأخير التفعيل'],
  DEFENCE_DELAY_NOTE: [
    'Gives you time to leave before the hub is armed.',
    '为你留出离家的时间，随后网关才会布防。',
    'يمنحك وقتًا للخروج قبل تفعيل الحماية.',
  ],
  DEFENCE_DELAY_LONGEST: ['Five minutes at most', '最长五分钟', 'خمس دقائق كحد أقصى'],
  DEFENCE_DELAY_TIME: ['Delay', '延时', 'مدة التأخير'],
} satisfies TextTable

export default texts

/**
 * Merges with the interface of the core module and exists only for the type checker. It adds no
 * text at run time; that takes the exported table. The path has to lead to the module that
 * declares `Texts`.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
