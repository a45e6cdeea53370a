/*
 * A table that maps each text key to its wording in three languages, given as an array of English,
 * Chinese and Arabic in that order. The keys cover the buttons of remotes, the modes of air
 * conditioners, the kinds of appliances and the steps of adding a remote and of teaching it
 * buttons. The table is checked against `TextTable` but keeps its own inferred type, and the
 * declaration at the end derives the app-wide `Texts` from that type. A new entry therefore needs
 * no second registration for the type checker.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * The strings carry no language label, so two swapped languages would still compile; keep the
 * order English, Chinese, Arabic. A placeholder such as `{{name}}` has to appear unchanged in all
 * three strings, or the button's name is lost in one language. Entries that read the same in
 * English may differ elsewhere: `YK_INFRARED_FAN_TYPE` and `YK_INFRARED_MODE` are both "Mode", but
 * their Chinese wordings differ, so they can't share a key. The gallery's shots press some of
 * these keys as plain strings, so the compiler won't notice there when a key is renamed.
 */
const texts = {
  // Keys
  YK_INFRARED_POWER: ['Power', '电源', 'التشغيل'],
  YK_INFRARED_MENU: ['Menu', '菜单', 'القائمة'],
  YK_INFRARED_BOOT: ['Home', '主页', 'الرئيسية'], // leads to the first page of a TV
  YK_INFRARED_MUTE: ['Mute', '静音', 'كتم'],
  YK_INFRARED_EXIT: ['Exit', '退出', 'خروج'],
  YK_INFRARED_INFO: ['Info', '信息', 'معلومات'],
  YK_INFRARED_BACK: ['Back', '返回', 'رجوع'],
  YK_INFRARED_LIGHTNESS: ['Brightness', '亮度', 'السطوع'],
  YK_INFRARED_DVD_SWITCH: ['Eject', '出仓', 'إخراج'],
  YK_INFRARED_PLAY: ['Play', '播放', 'تشغيل المقطع'],
  YK_INFRARED_PAUSE: ['Pause', '暂停', 'إيقاف مؤقت'],
  YK_INFRARED_STOP: ['Stop', '停止', 'إيقاف'],
  YK_INFRARED_PREVIOUS: ['Previous', '上一曲', 'السابق'],
  YK_INFRARED_NEXT: ['Next', '下一曲', 'التالي'],
  YK_INFRARED_REWIND: ['Rewind', '快退', 'ترجيع'],
  YK_INFRARED_FORWARD: ['Fast forward', '快进', 'تقديم سريع'],
  YK_INFRARED_FAN_TYPE: ['Mode', '风类', 'الوضع'],
  SHAKE: ['Swing', '摇头', 'التأرجح'],
  YK_INFRARED_UP: ['Up', '上', 'أعلى'],
  YK_INFRARED_DOWN: ['Down', '下', 'أسفل'],
  YK_INFRARED_LEFT: ['Left', '左', 'يسار'],
  YK_INFRARED_RIGHT: ['Right', '右', 'يمين'],
  YK_INFRARED_VOLUME: ['VOL', '音量', 'الصوت'], // as printed on remotes, four letters at most
  YK_INFRARED_LOUDER: ['Volume up', '增大音量', 'رفع الصوت'],
  YK_INFRARED_QUIETER: ['Volume down', '减小音量', 'خفض الصوت'],
  YK_INFRARED_CHANNEL: ['CH', '频道', 'القناة'], // likewise
  YK_INFRARED_CHANNEL_UP: ['Next channel', '下一频道', 'القناة التالية'],
  YK_INFRARED_CHANNEL_DOWN: ['Previous channel', '上一频道', 'القناة السابقة'],
  YK_INFRARED_ZOOM: ['Zoom', '缩放', 'التكبير'],
  YK_INFRARED_ZOOM_IN: ['Zoom in', '放大', 'تكبير'],
  YK_INFRARED_ZOOM_OUT: ['Zoom out', '缩小', 'تصغير'],
  YK_INFRARED_SLEEP: ['Sleep', '睡眠', 'مؤقت النوم'], // turns a TV off after a while
  YK_INFRARED_SOURCE: ['Source', '信号源', 'المصدر'], // where a TV's picture comes from
  YK_INFRARED_PICTURE_SIZE: ['Picture size', '画面比例', 'حجم الصورة'],
  YK_INFRARED_WARMER: ['Warmer', '暖光', 'أدفأ'], // the light of a lamp
  YK_INFRARED_COLDER: ['Colder', '冷光', 'أبرد'], // likewise

  // Air conditioner
  YK_INFRARED_MODE: ['Mode', '模式', 'الوضع'],
  UP_DOWN: ['Up and down', '上下', 'عمودي'],
  LEFT_RIGHT: ['Side to side', '左右', 'أفقي'],
  SWING_VERTICAL: ['Up and down', '上下摆风', 'تأرجح عمودي'],
  SWING_HORIZONTAL: ['Side to side', '左右摆风', 'تأرجح أفقي'],
  AC_MODE_AUTOMATIC: ['Auto', '自动', 'تلقائي'],
  AC_MODE_COOLING: ['Cool', '制冷', 'تبريد'],
  AC_MODE_HEATING: ['Heat', '制热', 'تدفئة'],
  AC_MODE_FAN: ['Fan', '送风', 'مروحة'], // only blows air
  AC_MODE_DRYING: ['Dry', '除湿', 'تجفيف'],
  AC_COOLER: ['One degree cooler', '降低一度', 'أبرد بدرجة'],
  AC_WARMER: ['One degree warmer', '升高一度', 'أدفأ بدرجة'],

  // Appliances
  YK_INFRARED_STB: ['Set-top box', '机顶盒', 'جهاز استقبال'],
  YK_INFRARED_TV: ['TV', '电视', 'التلفاز'],
  YK_INFRARED_DVD: ['DVD player', 'DVD', 'مشغّل DVD'],
  YK_INFRARED_PROJECTOR: ['Projector', '投影仪', 'جهاز عرض'],
  YK_INFRARED_FAN: ['Fan', '风扇', 'المروحة'],
  YK_INFRARED_AC: ['Air conditioner', '空调', 'المكيف'],
  YK_INFRARED_LIGHT: ['Light', '灯', 'المصباح'],
  YK_INFRARED_TV_BOX: ['TV box', '电视盒子', 'صندوق التلفاز'],

  // Blaster
  YK_INFRARED_NIGHT_LIGHT: ['Night light', '夜灯', 'ضوء ليلي'],
  YK_INFRARED_EMPTY_DESC: [
    'Add the remote of a TV, an air conditioner or a fan, and use its buttons from here.',
    '添加电视、空调或风扇的遥控器，即可在此操作。',
    'أضف جهاز تحكم التلفاز أو المكيف أو المروحة واضغط أزراره من هنا.',
  ],
  YK_INFRARED_KEYS_MISSING: ['Couldn’t load the buttons', '无法加载按键', 'تعذّر تحميل الأزرار'],

  // A new remote
  YK_INFRARED_CHOOSE_TYPE: ['Which device is it for?', '选择电器', 'لأي جهاز؟'],
  YK_INFRARED_CHOOSE_BRAND: ['Brand', '选择品牌', 'العلامة التجارية'],
  YK_INFRARED_SEARCH_BRAND: ['Search brands', '搜索品牌', 'ابحث عن علامة تجارية'],
  YK_INFRARED_NO_SUCH_BRAND: ['No brands found', '没有此品牌', 'لا توجد علامة بهذا الاسم'],
  YK_INFRARED_TEST: ['Try it', '测试遥控器', 'جرّبه'],
  YK_INFRARED_PRESS: ['Tap the button', '请按下按键', 'اضغط الزر'],
  YK_INFRARED_DID_IT: ['Did it turn on or off?', '电器有反应吗？', 'هل اشتغل أو انطفأ؟'],
  YK_INFRARED_WATCH: [
    'Watch whether the device turns on or off. Nothing should be between it and the blaster.',
    '请观察电器是否开启或关闭，电器与红外设备之间不能有遮挡。',
    'راقب ما إذا كان الجهاز يشتغل أو ينطفئ. يجب ألا يحجبه شيء عن المرسل.',
  ],
  YK_INFRARED_YES: ['Yes, it did', '有反应', 'نعم'],
  YK_INFRARED_NO: ['No, nothing happened', '没有反应', 'لا، لم يحدث شيء'],
  YK_INFRARED_SWITCH_TO_A_NEW: ['Try another', '换一个', 'جرّب غيره'],
  YK_INFRARED_USE: ['Use this one', '使用此遥控器', 'استخدام هذا'],
  YK_INFRARED_NOT_FOUND_REMOTE_CONTROL: ['No other remote fits', '没有找到匹配的遥控器', 'لا يوجد جهاز تحكم آخر مناسب'],
  YK_INFRARED_ADD_REMOTE_CONTROL_FAIL: ['Couldn’t add the remote', '添加遥控器失败', 'تعذّرت إضافة جهاز التحكم'],

  // Learning
  YK_INFRARED_THIS_TYPE_NOT_SUPPORT_STUDY: [
    'Buttons of air conditioners can’t be learned',
    '空调遥控器不支持学习',
    'لا يمكن تعلّم أزرار المكيفات',
  ],
  LONG_PRESS_TO_LEARN_STATUS: [
    'Hold the next button it should learn.',
    '长按要学习的按键即可开始学习。',
    'اضغط مطولًا على الزر التالي الذي يجب تعلّمه.',
  ],
  YK_INFRARED_LEARN_NOW: [
    'Press “{{name}}” on the old remote',
    '请按下原遥控器上的“{{name}}”',
    'اضغط «{{name}}» على جهاز التحكم القديم',
  ],
  YK_INFRARED_LEARN_HELP: [
    'Hold the old remote a hand’s width from the blaster and press the button briefly.',
    '将原遥控器对准红外设备，距离约一掌宽，短按按键。',
    'أمسك جهاز التحكم القديم على بُعد كف من المرسل واضغط الزر ضغطة قصيرة.',
  ],
  YK_INFRARED_LEARN_ANOTHER: ['Learn another button', '学习其他按键', 'تعلّم زر آخر'],
} satisfies TextTable

/**
 * `satisfies` checks the shape without widening the type, so the exact keys survive for `typeof
 * texts` below. An annotation `const texts: TextTable` would replace them with the general type.
 */
export default texts

/**
 * This adds to the existing module instead of declaring a new one, because the file has imports
 * and exports of its own. The path must lead to the same module as the import at the top.
 */
declare module '../../../core/module' {
  // The body is empty because the members come from the inherited type. It has to be an interface:
  // declarations of an interface with the same name merge, whereas a type alias would clash.
  interface Texts extends TextsOf<typeof texts> {}
}
