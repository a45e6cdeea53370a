/*
 * Holds the wording for choosing what is connected to a relay, for its wall switches, its motor
 * settings and its calibration. Pages look a text up by its key, through `I18n.t` or `toast`, so
 * renaming a key means changing its users as well. Values passed along with the key fill the
 * places in double braces: `STROKE_CALIBRATED` with the name “Blind” reads “Blind is calibrated”.
 * The keys also flow into the shared `Texts` type at the end, which is derived from the table.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry lists English, Chinese and Arabic in this order, and a place in double braces has to
 * keep its name in all three. Some texts serve in two spots and must fit both:
 * `M8_FIRST_USR_ALERT` is the title of the first setup and the toast for saving without a choice,
 * and `STROKE_CALIBRATION_NOTE` stands in the motor settings and on the calibration page.
 * `EXTERNAL_MODE` and `OUTER_SWITCH_TYPE` share their Chinese wording but differ elsewhere, as the
 * first covers the switches of two channels and the second that of a motor.
 */
const texts = {
  WORKING_MODE: ['What’s connected', '连接的设备', 'الجهاز الموصول'],
  WORKING_MODE_NOTE: [
    'If you change this, its timers will be deleted and its channels will share one card again.',
    '更改后，定时会被删除，各通道重新合并为一张卡片。',
    'عند تغيير هذا تُحذف مؤقتاته وتعود قنواته إلى بطاقة واحدة.',
  ],
  WORK_SCENES: [
    'These scenes control its channels and will no longer do so: {{scenes}}',
    '以下场景会开关它的通道，更改后将不再执行：{{scenes}}',
    'هذه المشاهد تتحكم في قنواته، ولن تفعل ذلك بعد الآن: {{scenes}}',
  ],
  SWITCH_MODE: ['Two switches', '开关模式', 'مفتاحان'],
  OWN_SWITCHES: ['Separate devices', '独立设备', 'أجهزة منفصلة'],
  SWITCH_MODE_DES: [
    'Each channel controls its own device.',
    '两个通道各自控制一个负载。',
    'تشغّل كل قناة جهازًا خاصًا بها وتوقفه.',
  ],
  MOTOR_MODE: ['A motor', '电机模式', 'محرك'],
  MOTOR_MODE_DES: [
    'Both channels move a blind or a curtain.',
    '两个通道共同控制窗帘、卷帘或遮阳篷。',
    'تحرّك القناتان معًا ستارة أو مظلة.',
  ],
  ELECTRIC_METER_MODE: ['A meter', '电量计模式', 'عدّاد'],
  ELECTRIC_METER_MODE_DES: [
    'Measures the energy used through both channels.',
    '测量两个通道的用电情况。',
    'يقيس الطاقة المستهلكة عبر القناتين.',
  ],
  METER_POWER_TITLE: ['Turn on both channels?', '打开两个通道？', 'هل تريد تشغيل القناتين؟'],
  METER_POWER: [
    'A meter always supplies power. Whatever is connected turns on now.',
    '电量计模式会持续供电，所接设备会立即通电。',
    'العدّاد يوفّر التيار دائمًا. سيعمل الآن كل ما هو موصول.',
  ],
  M8_FIRST_USR_ALERT: ['Choose what’s connected', '请选择连接的设备', 'اختر الجهاز الموصول'],
  M8_OWNER_CHOOSES: [
    'Its owner has to choose first what’s connected',
    '需要先由设备主人选择连接的设备',
    'على المالك أن يختار أولًا الجهاز الموصول',
  ],
  M8_MOTOR_TO_ELECTRIC_DES: ['Type “{{word}}” to continue', '输入“{{word}}”以继续', 'اكتب «{{word}}» للمتابعة'],
  LEAVE_MOTOR_WORD: ['confirm', '确认', 'تأكيد'],
  M8_CHANGE_MODE_FORM_MOTOR_TO_ELECTRIC: [
    'If a motor is still connected, power may reach both of its directions at once and destroy it. Disconnect the motor first.',
    '如果仍接有电机，正反转可能同时通电而损坏电机。请先断开电机接线。',
    'إذا كان المحرك لا يزال موصولًا فقد يصل التيار إلى اتجاهيه معًا فيتلف. افصله أولًا.',
  ],
  M8_MOTOR_MODE_UNSELECT_EXTERNAL_SWITCH: [
    'Choose the kind of wall switch first',
    '请先选择外接开关类型',
    'اختر نوع المفتاح الجداري أولًا',
  ],
  EXTERNAL_MODE: ['Wall switches', '外接开关类型', 'المفاتيح الجدارية'],
  OUTER_SWITCH_TYPE: ['Wall switch', '外接开关类型', 'المفتاح الجداري'],
  SWITCH_REVERSE: ['Reverse on and off', '开关状态反向', 'عكس التشغيل والإيقاف'],
  SWITCH_REVERSE_NOTE: [
    'For a wall switch that’s wired the other way around.',
    '适用于接线相反的墙壁开关。',
    'لمفتاح جداري موصول بالعكس.',
  ],
  MOTOR_SETTINGS: ['Motor settings', '电机设置', 'إعدادات المحرك'],
  WORK_MODLE_MOTOR_SETTING_TITLE_DESC: [
    'Wall switch, direction and calibration',
    '外接开关、方向与行程校准',
    'المفتاح الجداري والاتجاه والمعايرة',
  ],
  MOTOR_SWITCH_ROCKER: ['Two rocker switches', '双路翘板开关', 'مفتاحان قلّابان'],
  MOTOR_SWITCH_ROCKER_DESC: [
    'It moves while one of them is on.',
    '任一开关打开期间电机运行。',
    'يتحرّك ما دام أحدهما مشغّلًا.',
  ],
  MOTOR_SWITCH_BUTTONS: ['Two push buttons', '双路自复位按键', 'زران ضاغطان'],
  MOTOR_SWITCH_BUTTONS_DESC: [
    'Open and close. Press again to stop.',
    '一个打开，一个关闭，再按一次停止。',
    'أحدهما يفتح والآخر يغلق، والضغط مجددًا يوقفه.',
  ],
  MOTOR_SWITCH_BUTTON: ['One push button', '单路自复位按键', 'زر ضاغط واحد'],
  MOTOR_SWITCH_BUTTON_DESC: [
    'Each press in turn: open, stop, close, stop.',
    '每按一次依次：打开、停止、关闭、停止。',
    'كل ضغطة بالتتابع: فتح، توقف، إغلاق، توقف.',
  ],
  MOTOR_OUTPUT_REVERSE: ['Reverse the motor', '电机反向', 'عكس اتجاه المحرك'],
  MOTOR_SWITCH_REVERSE: ['Reverse the wall switch', '外接开关反向', 'عكس المفتاح الجداري'],
  MOTOR_REVERSE_NOTE: [
    'Use this if “Open” closes instead, in the app or on the wall.',
    '当应用或墙壁开关的“打开”变成关闭时使用。',
    'استخدم هذا إذا أدى «فتح» إلى الإغلاق، في التطبيق أو على الجدار.',
  ],
  STROKE_CALIBRATION: ['Calibrate', '行程校准', 'المعايرة'],
  STROKE_CALIBRATION_NOTE: [
    'The motor moves all the way once to learn its range. Keep its path clear.',
    '电机会完整运行一次以学习行程，请确保运行路径无阻挡。',
    'يقطع المحرك مساره كاملًا مرة واحدة ليتعرّف على مداه. أبقِ مساره خاليًا.',
  ],
  STROKE_CALIBRATION_READY: ['Ready to calibrate', '准备校准', 'جاهز للمعايرة'],
  STROKE_CALIBRATION_RUNS: ['Calibrating', '正在校准行程', 'جارٍ المعايرة'],
  STROKE_CALIBRATION_START: ['Start', '开始校准', 'بدء'],
  STROKE_CALIBRATED: ['{{name}} is calibrated', '{{name}}已校准', 'تمت معايرة {{name}}'],
  STROKE_CALIBRATION_LATE: [
    '{{name}} hasn’t finished. Check that nothing blocks it, then try again.',
    '{{name}}未完成校准，请检查是否有阻挡后重试。',
    'لم تكتمل معايرة {{name}}. تأكد من عدم وجود عائق ثم حاول مجددًا.',
  ],
  CHANGE_W6_WORK_MODE_TIPS: [
    'Change the wiring first. Its timers will be deleted and its channels will share one card again.',
    '请先更改接线。更改后定时会被删除，各通道重新合并为一张卡片。',
    'غيّر التوصيلات أولًا. تُحذف مؤقتاته وتعود قنواته إلى بطاقة واحدة.',
  ],
} satisfies TextTable

/**
 * `satisfies` checks the table's shape but keeps its exact keys. A plain `TextTable` annotation
 * would give `TextsOf` the general type in place of these keys.
 */
export default texts

/**
 * Interfaces of the same name merge, so this adds to the keys that other text tables declare, such
 * as the receivers' one. The body stays empty because all members come from the table: an entry
 * added above is part of `Texts` without a change here.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
