/*
 * Holds the texts for searching, adding, finishing and naming devices, and makes their keys known
 * to the type system. Components pass a key to `I18n.t`, with values for the placeholders where a
 * text has them. The table and the type declaration at the end belong together: the declaration is
 * derived from the table, so a new entry needs no second edit here.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * Each entry lists English, Chinese and Arabic, in this order, so a text's position decides its
 * language. Placeholders such as `{{ssid}}` and `{{count}}` must be spelled the same in all three.
 * Some texts depend on the layout: `SEARCH_NOTHING_TEXT` speaks of three things, which are the
 * three rows in `SearchingView`. `STOP_ADDING` is no button but the note above "Done", shown until
 * the search is late. `FOUND_INIT`, `FOUND_PENDING`, `FOUND_RESLOVE` and `FOUND_REJECT` end in the
 * values of `FoundStatus`, in its spelling. The page's tests look for English wording, so changing
 * it can break them.
 */
const texts = {
  SEARCHING_ALL: ['Looking around your home', '正在搜索附近的设备', 'جارٍ البحث في منزلك'],
  SEARCHING_ALL_TEXT: [
    'New devices join “{{ssid}}” and appear here automatically.',
    '新设备将接入“{{ssid}}”，并自动出现在这里。',
    'تنضم الأجهزة الجديدة إلى «{{ssid}}» وتظهر هنا تلقائيًا.',
  ],
  SEARCH_LOOKS_ON: ['The device is on', '设备已通电', 'الجهاز قيد التشغيل'],
  SEARCH_LOOKS_BLINKING: ['Its light is blinking quickly', '指示灯快速闪烁', 'يومض ضوؤه بسرعة'],
  SEARCH_LOOKS_RESET: [
    'If not, hold its button for five seconds.',
    '如果没有，请长按按键 5 秒。',
    'إن لم يكن كذلك، اضغط زره خمس ثوانٍ.',
  ],
  SEARCH_LOOKS_NEAR: ['It’s close to your phone', '设备靠近手机', 'إنه قريب من هاتفك'],
  SEARCH_NOTHING: ['No devices found yet', '暂未发现设备', 'لم يُعثر على أجهزة بعد'],
  SEARCH_NOTHING_TEXT: [
    'No new device has joined “{{ssid}}”. Check the password first, then these three things.',
    '没有新设备接入“{{ssid}}”。请先检查密码，再确认以下三点。',
    'لم ينضم أي جهاز جديد إلى «{{ssid}}». تحقق من كلمة المرور أولًا ثم من هذه النقاط الثلاث.',
  ],
  SEARCH_AGAIN: ['Search again', '重新搜索', 'البحث مجددًا'],
  QUIT_SEARCH: ['Stop looking for devices?', '要停止搜索设备吗？', 'هل تريد إيقاف البحث عن أجهزة؟'],
  SEARCHED_AGAIN_CONFIRM_DIALOG: [
    'Start the search again? Devices that are still being added will be interrupted.',
    '要重新搜索吗？正在添加的设备会中断。',
    'هل تريد البحث من البداية؟ ستتوقف إضافة الأجهزة التي لم تكتمل بعد.',
  ],
  DEVICES_FOUND: ['Found near you', '附近的设备', 'أجهزة قريبة منك'],
  STOP_ADDING: [
    'Orvane keeps looking until you’re done.',
    '完成之前，Orvane 会继续搜索。',
    'يواصل Orvane البحث حتى تنتهي.',
  ],
  ADD_ALL_DEVICES: ['Add all', '全部添加', 'إضافة الكل'],
  FOUND_INIT: ['Ready to add', '可以添加', 'جاهز للإضافة'],
  FOUND_WAITS: [
    'Next in line: it needs your phone to itself',
    '排队中：需要手机单独连接它',
    'دوره التالي: يحتاج إلى هاتفك وحده',
  ],
  FOUND_PENDING: ['Adding…', '正在添加…', 'تجري إضافته…'],
  FOUND_RESLOVE: ['In your home', '已添加', 'في منزلك'],
  FOUND_ADDED_SILENT: ['Added, but not on your Wi-Fi yet', '已添加，但尚未连接 Wi-Fi', 'أُضيف، لكنه ليس على شبكتك بعد'],
  FOUND_BY_HAND: ['These need your help', '需要你协助', 'هذه الأجهزة تحتاج إلى مساعدتك'],
  FOUND_BY_HAND_TEXT: [
    'Add them one at a time. Your phone connects to each device’s own network.',
    '请逐个添加：手机需连接每台设备的热点。',
    'أضفها واحدًا تلو الآخر: ينضم هاتفك إلى شبكة كل منها.',
  ],
  FOUND_REJECT: ['Couldn’t be added', '添加失败', 'تعذّرت إضافته'],
  DEVICE_ADDING_CONFIRM_STOP: [
    'A device is still being added. Stop adding it?',
    '仍有设备正在添加，要中断吗？',
    'ما زالت إضافة جهاز جارية. هل تريد إيقافها؟',
  ],
  ADDED_DEVICES_WILL_IN_HOME: [
    'Devices that have already been added stay in your home.',
    '已添加的设备会保留在家庭中。',
    'تبقى الأجهزة التي أُضيفت في منزلك.',
  ],
  FOUND_MEANWHILE: [
    'A device was added in the meantime. Try the others again here.',
    '刚刚已有设备添加成功，其他设备可在此重试。',
    'أُضيف جهاز في هذه الأثناء. أعد محاولة إضافة الأجهزة الأخرى هنا.',
  ],

  FINISH_ADDED_TITLE: ['All set', '添加成功', 'كل شيء جاهز'],
  FINISH_ADDED_TEXT: [
    'Your new devices are ready. Tap one to give it a name and a room.',
    '新设备已就绪。点击可设置名称和房间。',
    'أجهزتك الجديدة جاهزة. اضغط على جهاز لتسميته وتحديد غرفته.',
  ],
  FINISH_NOTHING_ADDED: ['No device was added', '没有添加任何设备', 'لم يُضف أي جهاز'],
  FINISH_NOTHING_ADDED_TEXT: [
    'Search once more, or choose another way.',
    '可以再搜索一次，或换一种方式。',
    'ابحث مرة أخرى، أو اختر طريقة أخرى.',
  ],

  MUL_RENAME_TITLE: ['Name your devices', '为设备命名', 'سمِّ أجهزتك'],
  MUL_RENAME_TEXT: [
    'Short names are easy to find and easy to say.',
    '简短的名称更好找，也更好念。',
    'الأسماء القصيرة أسهل في العثور عليها ونطقها.',
  ],
  MUL_RENAME_REFUSED: [
    'This couldn’t be saved. Try again, or use another name.',
    '尚未保存，请重试或换一个名称。',
    'تعذّر حفظ هذا. حاول مجددًا أو استخدم اسمًا آخر.',
  ],

  ADD_ONE_DEVICE: ['One device', '添加一台设备', 'جهاز واحد'],
  ADD_MULTIPLE_DEVICES: ['Several devices at once', '同时添加多台设备', 'عدة أجهزة دفعة واحدة'],
  FOUND_DEVICE: ['Found!', '已发现设备', 'عُثر على أجهزة!'],
  SEARCH_DEVICE: ['Looking for devices', '正在搜索设备', 'جارٍ البحث عن أجهزة'],
  DEVICE_FOUND: ['Added: {{count}}', '已添加：{{count}}', 'أُضيفت: {{count}}'],
  DEVICE_N_ADDED: [
    'No devices were added. Are their lights blinking quickly?',
    '没有添加任何设备。指示灯在快速闪烁吗？',
    'لم تُضف أي أجهزة. هل تومض أضواؤها بسرعة؟',
  ],
  FOUNDED_N_DEVICE_EXIT: [
    'Stop looking for devices? Added so far: {{count}}',
    '要停止搜索设备吗？已添加：{{count}}',
    'هل تريد إيقاف البحث عن أجهزة؟ أُضيف حتى الآن: {{count}}',
  ],
  GO_LIST: ['Name devices', '去命名', 'تسمية الأجهزة'],
  KEEP_LOOKING: ['Keep looking', '继续搜索', 'متابعة البحث'],
  STOP_LOOKING: ['Stop looking', '停止搜索', 'إيقاف البحث'],
} satisfies TextTable

/**
 * `satisfies` has checked the table against `TextTable` without widening it, so its exact keys are
 * still there for `typeof texts` below.
 */
export default texts

/**
 * Merges the keys into the shared `Texts` interface. This exists only for the compiler and adds
 * nothing at run time. The body is empty because the members come through `extends`, and the path
 * has to lead to the same module as the import above, or another interface would be extended.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
