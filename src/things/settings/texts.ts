/*
 * Holds the wording for firmware updates, the siren, sleeping sensors and the deletion of devices
 * and groups, in English, Chinese and Arabic. Code asks for a text by its key through `I18n.t` and
 * passes the values for the placeholders in double braces. The default export carries the table
 * itself, and the declaration at the end adds its keys to the shared `Texts` type. A new entry in
 * the table therefore reaches that type without a second list to maintain.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * The position in an entry decides the language, so each new text needs English, Chinese and
 * Arabic in this order. Placeholders must have the names that callers pass, in each language:
 * `getDesc` gives `volume` and `time`, so 50 and the text of `BUZZER_ALWAYS` become "50%, until
 * you disarm". A key can be renamed only together with its callers. The Arabic `DEVICE_ASLEEP`
 * begins with a right-to-left mark, because a device name in Latin letters at the start could
 * otherwise make the whole line run from left to right.
 */
const texts = {
  CURRENT_VERSION: ['Firmware', '固件', 'البرنامج الثابت'],
  current_latest_version: ['Up to date', '已是最新版本', 'محدَّث'],
  RESET_IT: ['Reset', '重置', 'إعادة الضبط'],
  SET_IT_UP: ['Set up', '开始设置', 'بدء الإعداد'],
  FIRMWARE_UNTOLD: [
    'Couldn’t check for new firmware. Please try again.',
    '无法查询是否有新固件，请重试。',
    'تعذّر معرفة ما إذا كان هناك برنامج ثابت أحدث. حاول مرة أخرى.',
  ],
  UPGRADING: ['Updating', '升级中', 'جارٍ التحديث'],
  deviceupdate: ['This device is being updated', '设备正在升级', 'يجري تحديث هذا الجهاز'],
  DEVICE_UPGRADE: ['Update the firmware', '固件升级', 'تحديث البرنامج الثابت'],
  DEVICE_OTA_IMMEDIATELY: ['Update now', '立即升级', 'التحديث الآن'],
  ota_upgrade_alert_info: [
    'This takes a few minutes. Keep the device plugged in. You can’t use it until the update is done.',
    '升级需要几分钟。请保持设备通电，期间无法使用该设备。',
    'يستغرق ذلك بضع دقائق. أبقِ الجهاز موصولًا بالكهرباء، ولن يمكن استخدامه خلال ذلك.',
  ],
  UPGRADE_DEVICE_NEW_ALERT: [
    'This update changes how the device works with your home network and can’t be undone. Keep the device plugged in.',
    '此次升级会改变设备与家庭网络的连接方式，且无法还原。请保持设备通电。',
    'يغيّر هذا التحديث طريقة عمل الجهاز مع شبكة منزلك ولا يمكن التراجع عنه. أبقِ الجهاز موصولًا بالكهرباء.',
  ],
  FILEWARE_UPGRADE_TIPS: ['Before you update', '升级须知', 'قبل التحديث'],
  FILEWARE_UPGRADE_TIPS_VALUE1: [
    'Keep the device plugged in until it’s done.',
    '升级完成前请保持设备通电。',
    'أبقِ الجهاز موصولًا بالكهرباء حتى يكتمل التحديث.',
  ],
  FILEWARE_UPGRADE_TIPS_VALUE2: [
    'When updating from this old version, it restarts twice.',
    '从此旧版本升级时，设备会重启两次。',
    'عند التحديث من هذا الإصدار القديم يُعاد تشغيل الجهاز مرتين.',
  ],
  FILEWARE_UPGRADE_BUTTON: ['Update', '升级', 'تحديث'],
  CURRENT_VERSION_NOT_SUPPORT_SUB_DEVICE_UPGRADE: [
    'The hub’s firmware is too old for this. Update the hub first.',
    '网关固件版本过低，请先升级网关。',
    'البرنامج الثابت للموزّع قديم. حدّث الموزّع أولًا.',
  ],
  ORTHER_SUB_DEVICE_UPGRADING: [
    'Another device on this hub is being updated. Try again when it’s done.',
    '该网关下有其他设备正在升级，请稍后再试。',
    'يجري تحديث جهاز آخر في هذا الموزّع. حاول مجددًا عند اكتماله.',
  ],
  SECURITY_NEEDS_UPDATE: [
    'Its firmware is too old for these settings.',
    '设备固件版本过低，无法使用这些设置。',
    'برنامجه الثابت قديم ولا يدعم هذه الإعدادات.',
  ],
  BUZZER_SHORT: ['{{volume}}%, {{time}}', '{{volume}}%，{{time}}', '{{volume}}%، {{time}}'],
  BUZZER_ALWAYS: ['until you disarm', '直到撤防', 'حتى إلغاء الحماية'],
  DELETE_DEVICE: ['Delete device', '删除设备', 'حذف الجهاز'],
  DELETE_GROUP: ['Delete group', '删除群组', 'حذف المجموعة'],
  DELETE_DEVICE_TIPS: ['Delete “{{name}}”?', '删除“{{name}}”？', 'حذف «{{name}}»؟'],
  DELETE_GROUP_TIPS: ['Delete the group “{{name}}”?', '删除群组“{{name}}”？', 'حذف المجموعة «{{name}}»؟'],
  DELETE_AGGREGATOR_TIP: [
    'Delete “{{name}}” and all its devices?',
    '删除“{{name}}”及其下所有设备？',
    'حذف «{{name}}» وكل الأجهزة المتصلة به؟',
  ],
  ARE_YOU_SURE_DELETE_THIS_DEVICE: [
    'Remove “{{name}}” from your list?',
    '从你的列表中移除“{{name}}”？',
    'إزالة «{{name}}» من قائمتك؟',
  ],
  DELETE_DEVICE_NOTE: [
    'Its settings, timers and scene actions will also be deleted, for everyone in this home.',
    '其设置、定时和场景动作将一并删除，对家中所有成员生效。',
    'تُحذف معه إعداداته ومؤقتاته وإجراءاته في المشاهد لكل من في هذا المنزل.',
  ],
  DELETE_HUB_NOTE: [
    'The devices on this hub will also be deleted, along with their timers and scene actions.',
    '该网关下的设备及其定时和场景动作将一并删除。',
    'تُحذف معه الأجهزة المتصلة بهذا الموزّع مع مؤقتاتها وإجراءاتها في المشاهد.',
  ],
  DELETE_SENSOR_NOTE: [
    'These security modes will lose this sensor: {{modes}}',
    '此传感器将从以下安防模式中移除：{{modes}}',
    'سيُزال هذا المستشعر من أوضاع الأمان التالية: {{modes}}',
  ],
  DELETE_THERMOSTAT_NOTE: ['Used by a thermostat: {{name}}', '温控器使用中：{{name}}', 'يستخدمه منظم حرارة: {{name}}'],
  DELETE_GROUPS_TOO: [
    'These groups will also be deleted: {{groups}}',
    '以下群组也将一并删除：{{groups}}',
    'ستُحذف هذه المجموعات أيضًا: {{groups}}',
  ],
  DELETE_GROUP_NOTE: ['Its devices stay in your home.', '群组中的设备会保留。', 'تبقى أجهزتها في منزلك.'],
  DELETE_SHARED_NOTE: [
    'Its owner keeps it, and can share it with you again.',
    '设备仍归其主人所有，对方可再次与你共享。',
    'يبقى لدى مالكه ويمكنه مشاركته معك مجددًا.',
  ],
  DEVICE_ASLEEP: ['{{name}} is asleep', '“{{name}}”正在休眠', '\u200f{{name}} في وضع السكون'],
  DEVICE_WAKE: [
    'Press the button on the sensor to apply the change.',
    '请按一下传感器上的按键，更改随即生效。',
    'اضغط الزر على المستشعر لتطبيق التغيير.',
  ],
  DELETE_SUCCESS: ['Deleted', '已删除', 'تم الحذف'],
  DELETE_FAILED: ['Couldn’t delete it', '删除失败', 'تعذّر الحذف'],
  NO_PERMISSION: ['You can’t delete this device', '你没有权限删除此设备', 'لا يُسمح لك بحذف هذا الجهاز'],
  CHANGE_IT: ['Change', '更改', 'تغيير'],
} satisfies TextTable

export default texts

/**
 * The path must lead to the same module as the import at the top, so both change if this table
 * moves. The block has no effect at run time.
 */
declare module '../../core/module' {
  // Merges with the `Texts` interface of that module, so the body can stay empty. It relies on
  // `satisfies` above, which checks the table but keeps its own keys in the type; an annotation
  // with `TextTable` would give `typeof texts` that general type instead.
  interface Texts extends TextsOf<typeof texts> {}
}
