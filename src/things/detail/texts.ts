/*
 * Holds the wording for devices' pages: hints for offline devices, firmware updates, the kind of
 * connection, and the states that can't be shown. The table is checked against the common shape,
 * handed out as the default export, and its keys are merged into the app's Texts type. Code such
 * as maskDescs.ts then names a text by its key and gets the line through I18n.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * Each entry lists English, Chinese and Arabic in this order. The position alone tells the
 * language, and swapped strings would still fit the type, so take care when adding one. A
 * placeholder such as {{name}} has to appear unchanged in all three. Some keys share their
 * wording, as FIRMWARE_DONE and DORRIK_OTA_SUCCESS do, but they are separate entries: changing one
 * leaves the other as it is. Tests in detail.test.tsx match words of the English hints, for
 * instance "battery" and "closer to its hub", so a new wording there may need a new pattern.
 */
const texts = {
  /** Shown on pages of devices that never report their state. */
  PRESS_TO_SEND: ['Tap to send', '点击发送', 'اضغط للإرسال'],
  DEVICE_MASK_HEADING: ['What you can do', '你可以这样做', 'ما يمكنك فعله'],
  DEVICE_MASK_MORE: ['Learn more', '了解更多', 'معرفة المزيد'],
  WEBVIEW_COMMENT_USELESS: ['Not helpful', '没有帮助', 'غير مفيد'],
  WEBVIEW_COMMENT_USEFUL: ['Helpful', '有帮助', 'مفيد'],
  DEVICE_MASK_SCREEN_DESC_3: [
    'Check that your phone and the device use the same network.',
    '请检查手机与设备是否在同一网络。',
    'تأكد من أن هاتفك والجهاز على الشبكة نفسها.',
  ],
  DEVICE_MASK_ADD_AGAIN: [
    'Never been online? Add it again.',
    '从未上线过？请重新添加。',
    'لم يتصل بالإنترنت من قبل؟ أضِفه من جديد.',
  ],
  DEVICE_MASK_SCREEN_DESC_2_GSM: [
    'Check that its SIM card is in place and has credit.',
    '请检查 SIM 卡是否插好、是否有余额。',
    'تأكد من تركيب شريحة SIM ومن وجود رصيد فيها.',
  ],
  DEVICE_MASK_SCREEN_DESC_3_GSM: [
    'Check that there’s a cell signal where the device is.',
    '请检查设备所在位置是否有移动信号。',
    'تأكد من وجود إشارة للهاتف المحمول في مكان الجهاز.',
  ],
  DEVICE_MASK_SCREEN_DESC_YEELIGHT: [
    'Check that local control is turned on in the lamp manufacturer’s app.',
    '请检查灯具厂商的应用中是否已开启局域网控制。',
    'تأكد من تفعيل التحكم المحلي في تطبيق الشركة المصنّعة للمصباح.',
  ],
  SMARTTHINGS_OFFLINE_LINK: [
    'Check in the SmartThings app whether the device responds there.',
    '请在 SmartThings 应用中检查设备是否有响应。',
    'تحقق في تطبيق SmartThings مما إذا كان الجهاز يستجيب هناك.',
  ],
  CHECK_HA_ADDON_STATUS: ['Check that the add-on is running.', '请检查加载项是否在运行。', 'تأكد من أن الإضافة تعمل.'],
  CHECK_HA_STATUS: [
    'Check that Home Assistant is running.',
    '请检查 Home Assistant 是否在运行。',
    'تأكد من أن Home Assistant يعمل.',
  ],
  HA_ADDON_SYNCED: [
    'Check that the device is shared with the add-on.',
    '请检查设备是否已同步到加载项。',
    'تأكد من مزامنة الجهاز مع الإضافة.',
  ],
  DEVICE_IS_POWER_ON: [
    'Check that the device has power or a fresh battery.',
    '请检查设备是否已通电或电池是否有电。',
    'تأكد من أن الجهاز موصول بالكهرباء أو أن بطاريته مشحونة.',
  ],
  DEVICE_RECEIVES_STABLE_SIGNAL: [
    'Move the device closer to its hub.',
    '请将设备移近网关，以获得稳定信号。',
    'قرّب الجهاز من الموزّع.',
  ],
  DORRIK_GATEWAY_IS_POWER_ON: ['Check that the hub is on.', '请检查网关是否已通电。', 'تأكد من أن الموزّع يعمل.'],
  DORRIK_IS_CONNECT_TO_THE_INTERNET: [
    'Check that the hub is connected to the internet.',
    '请检查网关是否已连接互联网。',
    'تأكد من أن الموزّع متصل بالإنترنت.',
  ],
  KEYBOARDOFFLINETIPS: [
    'Press any key on the keypad to wake it.',
    '按下键盘上的任意键即可唤醒。',
    'اضغط أي مفتاح في لوحة المفاتيح لتنشيطها.',
  ],
  FIRMWARE_DONE: ['{{name}} has been updated', '“{{name}}”固件升级成功', 'تم تحديث {{name}}'],
  FIRMWARE_FAILED: ['{{name}} couldn’t be updated', '“{{name}}”固件升级失败', 'تعذّر تحديث {{name}}'],
  DORRIK_OTA_SUCCESS: ['{{name}} has been updated', '“{{name}}”固件升级成功', 'تم تحديث {{name}}'],
  FAILED_TRY_AGAIN: [
    '{{name}} couldn’t be updated. Please try again.',
    '“{{name}}”升级失败，请重试。',
    'تعذّر تحديث {{name}}. حاول مرة أخرى.',
  ],
  FIRMWARE_OVERDUE: [
    '{{name}} hasn’t reported whether the update worked',
    '“{{name}}”未上报固件升级结果',
    'لم يبلّغ {{name}} عن نتيجة تحديث البرنامج الثابت',
  ],
  FIRMWARE_UPDATING: ['Updating the firmware', '正在升级固件', 'جارٍ تحديث البرنامج الثابت'],
  FIRMWARE_UPDATING_NOTICE: [
    'The device can’t be used until it’s done.',
    '升级完成前无法使用该设备。',
    'لا يمكن استخدام الجهاز حتى يكتمل التحديث.',
  ],
  DEVICE_REPORTS_FAULT: ['The device reports a fault', '设备报告了故障', 'أبلغ الجهاز عن عطل'],
  CONTROLLED_BY_LAN: ['Connected over your home network', '正通过家庭网络连接', 'متصل عبر شبكة منزلك'],
  CONTROLLED_BY_BLUETOOTH: ['Connected over Bluetooth', '正通过蓝牙连接', 'متصل عبر البلوتوث'],
  CONTROLLED_BY_MATTER: ['Connected over Matter', '正通过 Matter 连接', 'متصل عبر Matter'],
  DEVICE_UNREADABLE: ['Can’t read the device’s state', '无法读取设备状态', 'تعذّرت قراءة الحالة'],
  DEVICE_UNREADABLE_DESC: [
    'The device has reported something that Orvane can’t read. Restarting the device usually helps.',
    '设备上报的内容无法识别，重启设备通常可以解决。',
    'أبلغ الجهاز بما لا يستطيع Orvane قراءته. إعادة تشغيل الجهاز تحلّ المشكلة عادةً.',
  ],
  DEVICE_UNKNOWN_TITLE: ['Not supported yet', '暂不支持该设备', 'غير مدعوم بعد'],
  DEVICE_UNKNOWN_DESC: [
    'This version of Orvane doesn’t support the device. Update the app to use it.',
    '当前版本的 Orvane 暂不支持此设备，请更新应用后使用。',
    'لا يدعم هذا الإصدار من Orvane الجهاز. حدّث التطبيق لاستخدامه.',
  ],
} satisfies TextTable

/**
 * With satisfies the table is checked but keeps its own exact type, so the keys stay known one by
 * one to typeof below; an annotation with TextTable would replace that type by the general one.
 */
export default texts

/**
 * Declaration merging adds these keys to the ones that other modules declare. It exists for the
 * type checker alone: the strings themselves travel through the default export, so both are needed
 * for a key to be known and to have a text.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
