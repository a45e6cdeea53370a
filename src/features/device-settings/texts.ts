/*
 * Holds the texts of the device settings in English, Chinese and Arabic, and makes their keys
 * known to the type of all texts. The table is plain data: code refers to a text by its key, and
 * the position in the array decides the language. The declaration at the end derives its types
 * from the table, so a new entry needs no second registration there.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * Each entry lists English, Chinese and Arabic in this order; swapping two would show the wrong
 * language without a type error, as all are strings. Keys are identifiers, so odd spellings such
 * as SINAGAL_STROANGE must match the places that use them. Placeholders have to survive
 * translation: `{{channels}}` by its name, and the two `%number` by their order, lower limit
 * first, so 20 and 200 read “from 20 to 200”.
 */
const texts = {
  BASIC_INFO: ['Basics', '基本信息', 'الأساسيات'],
  SHORT_CUT_SETTING: ['Home and sharing', '家庭与共享', 'المنزل والمشاركة'],
  DEVICE_OWN_SETTING: ['Device settings', '功能设置', 'إعدادات الجهاز'],
  THING_SETTING_DEVICE_INFO: ['About this device', '设备信息', 'حول هذا الجهاز'],
  MEAR_DEVICE_INFO: ['About this camera', '摄像头信息', 'حول هذه الكاميرا'],
  VOICE_ASSISTANT: ['Works with', '语音助手', 'يعمل مع'],

  GROUP_NAME: ['Name', '群组名称', 'الاسم'],
  DEVICE_NAME: ['Name', '设备名称', 'الاسم'],
  MANAGE_DEVICE: ['Devices in this group', '群组中的设备', 'أجهزة هذه المجموعة'],
  Only_The_Owner: ['Only the owner can do this', '仅主人可以操作', 'هذا متاح للمالك فقط'],
  BELONG_BRIDGE: ['Bridge', '所属桥接器', 'الجسر'],
  EDIT_BUTTONS: ['Buttons', '编辑按键', 'الأزرار'],
  SINAGAL_STROANGE: ['Signal', '信号强度', 'الإشارة'],
  SINAGAL_STROANGE_EXCELLENT: ['Signal: excellent', '信号强度：极好', 'الإشارة: ممتازة'],
  SINAGAL_STROANGE_GOOD: ['Signal: good', '信号强度：良好', 'الإشارة: جيدة'],
  SINAGAL_STROANGE_BAD: ['Signal: weak', '信号强度：较弱', 'الإشارة: ضعيفة'],
  USER_MANUAL: ['User manual', '使用说明', 'دليل الاستخدام'],
  SHOW_SEPARATE_DEVICE: ['A card for each channel', '每个通道单独显示', 'بطاقة لكل قناة'],
  SEPARATE_OFF_TITLE: [
    'Show all channels on one card?',
    '将所有通道合并到一张卡片？',
    'هل تريد عرض كل القنوات في بطاقة واحدة؟',
  ],
  SEPARATE_OFF_DESC: [
    'The rooms you chose for these channels will be forgotten: {{channels}}',
    '以下通道的房间设置将被清除：{{channels}}',
    'سيُلغى اختيار الغرف لهذه القنوات: {{channels}}',
  ],
  SHOW_TO: ['Icon', '图标', 'الأيقونة'],
  AUTO_UPDATE: ['Automatic updates', '自动升级', 'التحديث التلقائي'],
  AUTO_UPDATE_NOTE: [
    'New firmware is installed between the two times you choose. The device can’t be used for a few minutes while it updates.',
    '新固件会在你选择的时段内安装，届时设备会有几分钟无法使用。',
    'يُثبَّت البرنامج الثابت الجديد بين وقتين تختارهما، ولا يمكن استخدام الجهاز لبضع دقائق حينها.',
  ],
  AUTO_UPDATE_FROM: ['From', '开始时间', 'من'],
  AUTO_UPDATE_TO: ['To', '结束时间', 'إلى'],
  AUTO_UPDATE_SAME: ['Choose two different times', '请选择两个不同的时间', 'اختر وقتين مختلفين'],
  AUTO_UPGRADE_Enabled: ['On', '已开启', 'مفعّل'],
  AUTO_UPGRADE_Disabled: ['Off', '已关闭', 'متوقف'],

  SCREEN_SETTING_UIID195: ['Screen', '屏幕设置', 'الشاشة'],
  OPEN_GUEST_MODE_TEXT: ['Guest mode', '访客模式', 'وضع الضيف'],
  GUEST_MODE_DESC: [
    'Guests can use the panel but can’t change any settings.',
    '访客可以使用面板，但不能更改设置。',
    'يمكن للضيوف استخدام اللوحة دون تغيير الإعدادات.',
  ],
  POSITION_MANAGE: ['Home and room', '位置管理', 'المنزل والغرفة'],
  CREATE_GROUP: ['Create a group', '创建群组', 'إنشاء مجموعة'],
  WX_CONTROL: ['Control from WeChat', '微信小程序控制', 'التحكم من WeChat'],
  LAN_CONTROL: ['Control over the home network', '局域网控制', 'التحكم عبر شبكة المنزل'],
  SENSOR_SENSITIVITY: ['Sensitivity', '灵敏度', 'الحساسية'],
  DETECTION_DURATION: ['Hold time', '保持时间', 'مدة الاستمرار'],

  SECURITY_SETTINGS: ['Security modes', '安防设置', 'أوضاع الأمان'],
  SECURITY_LOGS: ['Security log', '安防日志', 'سجل الأمان'],
  OPERATE_HISTORY: ['History', '操作记录', 'السجل'],
  PILOT_FEATURES: ['Lab', '实验室', 'المختبر'],
  TOTAL_LAMP_BEADS: ['Number of LEDs', '灯珠数', 'عدد أضواء LED'],
  IC_NUMBER_SETTING_TITLE: ['Length of the strip', '灯珠数设置', 'طول الشريط'],
  IC_NUMBER_SETTING_OUTSIDE: [
    'Enter a whole number from %number to %number',
    '请输入 %number 到 %number 之间的整数',
    'أدخل عددًا صحيحًا من %number إلى %number',
  ],

  MANUFACTURER: ['Manufacturer', '制造商', 'الشركة المصنّعة'],
  DEVICE_MODEL: ['Model', '设备型号', 'الطراز'],
  DEVICE_ID: ['Device ID', '设备 ID', 'معرّف الجهاز'],
  MAC_ADDRESS: ['MAC address', 'MAC 地址', 'عنوان MAC'],
  FIRMWARE_NAME: ['Firmware name', '固件名称', 'اسم البرنامج الثابت'],
  MIRAVO_ROM_VERSION: ['System version', '系统版本', 'إصدار النظام'],
  ICCID: ['ICCID', 'ICCID', 'ICCID'],
  MEARI_SN_NUMBER: ['Serial number', '序列号', 'الرقم التسلسلي'],
  DORRIK_SHOW_USERNAME: ['Username', '用户名', 'اسم المستخدم'],
  DORRIK_SHOW_PASSWORD: ['Password', '密码', 'كلمة المرور'],
  DORRIK_SHOW_IP: ['IP address', 'IP 地址', 'عنوان IP'],

  MATTER_PAIRING_MODE: ['Matter pairing mode', 'Matter 配对模式', 'وضع اقتران Matter'],
  MATTER_PAIRING_NOTE: [
    'Lets you add this device to another Matter app, too. Scan this code there or enter the numbers.',
    '可将此设备同时添加到其他 Matter 应用：在那里扫描此二维码或输入数字。',
    'يتيح لك إضافة هذا الجهاز إلى تطبيق Matter آخر أيضًا. امسح هذا الرمز هناك أو أدخل الأرقام.',
  ],
  MATTER_PAIRING_CODE: ['Pairing code', '配对码', 'رمز الاقتران'],
} satisfies TextTable

/**
 * `satisfies` above checks the shape of the table but keeps its exact keys in the type. An
 * annotation with `TextTable` would give the variable that type instead, and the declaration below
 * couldn't derive the keys from it.
 */
export default texts

/**
 * Merges the keys of this table into the `Texts` interface of the core module. Interfaces of the
 * same name add up, so other tables can do the same beside this one. It exists for the type
 * checker alone and leaves nothing at run time; the path must lead to the same module as the
 * import above.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
