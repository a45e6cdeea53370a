import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  CURRENT_VERSION: ['Firmware', '固件', 'البرنامج الثابت'],
  current_latest_version: ['Up to date', '已是最新版本', 'محدَّث'],
  UPGRADING: ['Updating', '升级中', 'جارٍ التحديث'],
  deviceupdate: ['This device is being updated', '设备正在升级', 'يجري تحديث هذا الجهاز'],
  DEVICE_UPGRADE: ['Update the firmware', '固件升级', 'تحديث البرنامج الثابت'],
  DEVICE_OTA_IMMEDIATELY: ['Update now', '立即升级', 'التحديث الآن'],
  ota_upgrade_alert_info: [
    'This takes a few minutes. Leave the device plugged in; it can’t be used meanwhile.',
    '升级需要几分钟。请保持设备通电，期间无法使用该设备。',
    'يستغرق ذلك بضع دقائق. أبقِ الجهاز موصولًا بالكهرباء، ولن يمكن استخدامه خلال ذلك.',
  ],
  UPGRADE_DEVICE_NEW_ALERT: [
    'This update changes how the device works with your home network. It can’t be undone; leave the device plugged in.',
    '此次升级会改变设备与家庭网络的连接方式，且无法还原。请保持设备通电。',
    'يغيّر هذا التحديث طريقة عمل الجهاز مع شبكة منزلك ولا يمكن التراجع عنه. أبقِ الجهاز موصولًا بالكهرباء.',
  ],
  FILEWARE_UPGRADE_TIPS: ['Before you update', '升级须知', 'قبل التحديث'],
  FILEWARE_UPGRADE_TIPS_VALUE1: [
    'Leave the device plugged in until it’s done.',
    '升级完成前请保持设备通电。',
    'أبقِ الجهاز موصولًا بالكهرباء حتى يكتمل التحديث.',
  ],
  FILEWARE_UPGRADE_TIPS_VALUE2: [
    'From this old version it restarts twice.',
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
    'Another device of this hub is being updated. Try again when it’s done.',
    '该网关下有其他设备正在升级，请稍后再试。',
    'يجري تحديث جهاز آخر في هذا الموزّع. حاول مجددًا عند اكتماله.',
  ],
  SECURITY_NEEDS_UPDATE: [
    'Its firmware is too old for these settings.',
    '设备固件版本过低，无法使用这些设置。',
    'برنامجه الثابت قديم ولا يدعم هذه الإعدادات.',
  ],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
