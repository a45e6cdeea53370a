/*
 * Holds the words of the scene feature in English, Chinese and Arabic, in this order, under the
 * keys that the rest of the app passes to I18n.t. The table is used twice: as a value, through the
 * default export, and as a type, from which the known keys are derived. A new text thus needs one
 * entry here, and a misspelt key in a call is found by the type check. Comments within the table
 * group the texts by the place or moment in which they appear.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * A word in double braces is filled in by name, so it must be the same in all three languages and
 * in the call: SCENE_DOES_WAIT gets its span from writeLength, as in "Wait {{span}}". The order
 * within a sentence is free. SCENE_AND and SCENE_OR are applied from the left, so three parts A, B
 * and C first give "A or B", which then becomes others in "A or B or C". Two texts have marks of
 * another form, which must be kept as well: %@ in the dialog about a missing device, and %string
 * in the line about email.
 */
const texts = {
  PERFORMED_MANUAL: ['Tap to run', '一键执行', 'التشغيل بلمسة'],
  AUTOMATE: ['Automations', '自动化', 'الأتمتة'],
  LOCAL_SMART_SCENE: ['Local', '本地', 'محلي'],
  SCENE_LOG: ['Scene history', '场景记录', 'سجل المشاهد'],
  SCENE_ADD: ['New scene', '新建场景', 'مشهد جديد'],

  // What starts a scene
  SCENE_STARTS_BY_TAG: ['Hold your phone to the tag', '手机触碰标签', 'قرّب هاتفك من الوسم'],
  SCENE_STARTS_WHEN: ['{{what}}', '{{what}}', '{{what}}'],
  SCENE_STARTS_AFTER: ['After “{{name}}”', '“{{name}}”执行后', 'بعد «{{name}}»'],
  SCENE_AND: ['{{others}} and {{last}}', '{{others}}，且{{last}}', '{{others}} و{{last}}'],
  SCENE_OR: ['{{others}} or {{last}}', '{{others}}，或{{last}}', '{{others}} أو {{last}}'],

  // Ideas
  SCENE_IDEAS: ['Ideas', '推荐', 'أفكار'],
  SCENE_RECOMMEND_GO_HOME_TITLE: ['Coming home', '回家', 'العودة إلى المنزل'],
  SCENE_RECOMMEND_GO_HOME_DESC: [
    'One tap turns on the plugs that you choose.',
    '轻点一下，打开你选择的插座。',
    'لمسة واحدة تشغّل المقابس التي تختارها.',
  ],
  SCENE_RECOMMEND_LEVEL_HOME_TITLE: ['Leaving home', '离家', 'مغادرة المنزل'],
  SCENE_RECOMMEND_LEVEL_HOME_DESC: [
    'One tap turns off the devices you choose. Leave out what should stay on, such as the fridge.',
    '轻点一下即可关闭所选设备。冰箱等需保持开启的设备可先移除。',
    'لمسة واحدة تطفئ الأجهزة التي تختارها. استثنِ ما يجب أن يبقى يعمل، مثل الثلاجة.',
  ],
  SCENE_RECOMMEND_OPEN_LIGHT_TITLE: ['Light in the evening', '夜晚开灯', 'ضوء في المساء'],
  SCENE_RECOMMEND_OPEN_LIGHT_DESC: [
    'Lights turn on at six every evening.',
    '每天 18:00 自动开灯。',
    'تعمل الأضواء في السادسة مساءً كل يوم.',
  ],
  SCENE_RECOMMEND_FAN_TITLE: ['Fresh air when it’s hot', '高温开风扇', 'هواء منعش في الحر'],
  SCENE_RECOMMEND_FAN_DESC: [
    'The fan starts when a room gets hot.',
    '室温升高时自动打开风扇。',
    'تعمل المروحة عندما ترتفع حرارة الغرفة.',
  ],
  SCENE_RECOMMEND_WINDOW_TITLE: ['Up with the sun', '日出开窗帘', 'مع شروق الشمس'],
  SCENE_RECOMMEND_WINDOW_DESC: ['Curtains open at sunrise.', '日出时自动打开窗帘。', 'تُفتح الستائر عند الشروق.'],
  RECOMMEND_SCENE_GO_HOME_NAME: ['Smart plug', '智能插座', 'قابس ذكي'],
  SCENE_RECOMMEND_NIGHT_LIGHT_DEFAULT_LIGHT_NAME: ['Smart light', '智能灯', 'مصباح ذكي'],
  SCENE_RECOMMEND_SENSOR_DEFAULT_NAME: ['Thermometer', '温湿度传感器', 'مقياس حرارة'],
  SCENE_RECOMMEND_TEMPERATURE: ['Temperature', '温度', 'درجة الحرارة'],
  SMART_FAN: ['Smart fan', '智能风扇', 'مروحة ذكية'],
  SCENE_RECOMMEND_WINDOW_DEFAULT_WINDOW_NAME: ['Smart curtain', '智能窗帘', 'ستارة ذكية'],
  RECOMMEND_SCENE_NO_DEVICE_DIALOG_DESC: [
    'This home doesn’t have a device like this yet. Copy “%@” to look for one in a store.',
    '当前家庭还没有此类设备，可复制“%@”前往商城搜索。',
    'لا يوجد جهاز كهذا في هذا المنزل بعد. انسخ «%@» للبحث عنه في المتجر.',
  ],
  RECOMMEND_SCENE_NO_DEVICE_DIALOG_COPY_BTN_TEXT: ['Copy', '复制', 'نسخ'],
  APP_NAME: ['Orvane', 'Orvane', 'Orvane'],
  SCENE_IDEA_USE: ['Use this idea', '启用', 'استخدام هذه الفكرة'],
  SCENE_IDEA_USERS: ['People using it: {{count}}', '使用人数：{{count}}', 'عدد المستخدمين: {{count}}'],
  SCENE_IDEA_NO_ACCESS: [
    'Allow location so that Orvane knows when the sun rises where you are',
    '请允许访问位置信息，以获取当地日出时间',
    'اسمح بالوصول إلى موقعك ليعرف Orvane وقت الشروق لديك',
  ],
  HOME_ADD_SCENES_TIP: [
    'Only the owner of this home can add scenes',
    '只有家庭主人可以添加场景',
    'يمكن لمالك هذا المنزل فقط إضافة المشاهد',
  ],

  // All in one list
  SCENE_SINGLE_LIST: ['Show all in one list', '单列表显示', 'عرض الكل في قائمة واحدة'],
  SCENE_PAGES: ['Show on pages', '分页显示', 'عرض في صفحات'],
  SCENE_ALL_SCENES: ['All scenes', '全部场景', 'كل المشاهد'],
  SCENE_LIST_NULL_TEXT_FIRST: ['No scenes yet', '暂无场景', 'لا توجد مشاهد بعد'],
  SCENE_LIST_NULL_TEXT_SECOND: [
    'Let your devices work together, with one tap or automatically.',
    '让设备一键联动或自动运行。',
    'دع أجهزتك تعمل معًا بلمسة أو تلقائيًا.',
  ],
  SCENE_ADD_CONDITION_TEXT: ['Create a scene', '添加场景', 'إنشاء مشهد'],
  SCENE_SIRI_NOTE: [
    'Choose a scene and the phrase that starts it.',
    '选择场景，并设置触发它的语音短语。',
    'اختر مشهدًا والكلمات التي تبدأه.',
  ],

  // What has run
  SCENE_LOG_EMPTY: ['Nothing has run yet', '暂无执行记录', 'لم يُشغَّل أي مشهد بعد'],
  SCENE_LOG_EMPTY_DESC: [
    'Each time a scene runs, you’ll see here what it did.',
    '场景每次执行的结果都会显示在这里。',
    'سيظهر هنا كل تشغيل لمشهد وما فعله.',
  ],
  scene_log_is_empty: ['This scene hasn’t run yet', '该场景尚未执行过', 'لم يُشغَّل هذا المشهد بعد'],
  SCENE_LOG_BY_TAP: ['Tapped', '手动执行', 'بلمسة'],
  SCENE_LOG_BY_ITSELF: ['Automatically', '自动触发', 'تلقائيًا'],
  SCENE_LOG_BY_SCENE: ['By another scene', '由其他场景触发', 'بواسطة مشهد آخر'],
  SCENE_LOG_BY_TAG: ['By a tag', 'NFC 触发', 'بواسطة وسم'],
  SCENE_LOG_OF_SCENE: ['All runs of this scene', '该场景的全部记录', 'كل مرات تشغيل هذا المشهد'],
  SCENE_DO_SUCCESS: ['All done', '执行成功', 'اكتمل بنجاح'],
  SCENE_DOFAIL_CODE__1: ['Not everything worked', '部分动作执行失败', 'لم ينجح كل شيء'],
  SCENE_LOG_PARTIAL: ['Some results aren’t known', '部分结果未知', 'بعض النتائج غير معروفة'],
  SCENE_LOG_NO_DETAILS: [
    'There are no details about what this scene did.',
    '此次执行没有更多详情。',
    'لا توجد تفاصيل لما فعله هذا المشهد.',
  ],
  SCENE_LOG_GONE: ['No longer exists', '已不存在', 'لم يعد موجودًا'],
  SCENE_LOG_NOT_ALLOWED: ['Not allowed', '没有权限', 'غير مسموح'],
  SCENE_LOG_OFFLINE: ['Was offline', '设备离线', 'كان غير متصل'],
  SCENE_LOG_SILENT: ['Didn’t respond', '设备无响应', 'لم يستجب'],
  SCENE_LOG_REFUSED: ['Didn’t work', '执行失败', 'لم ينجح'],
  SCENE_LOG_FAILED: ['Didn’t work: {{names}}', '执行失败：{{names}}', 'لم ينجح: {{names}}'],
  WS_HANDLE_TIME_OUT: [
    'No response. Try again in a moment.',
    '请求超时，请稍后重试。',
    'لم يصل رد. حاول مجددًا بعد قليل.',
  ],

  // Finding and ordering
  ALL_HOMES: ['All homes', '全部家庭', 'كل المنازل'],
  SCENE_FILTER: ['Choose a home', '选择家庭', 'اختر منزلًا'],
  SEARCH_SCENE_IN_CURRENT_HOME: ['Search scenes', '搜索场景', 'البحث في المشاهد'],
  SCENE_NOT_FOUND: ['No scenes found', '没有找到相关场景', 'لم يُعثر على مشاهد'],
  SCENE_LIST_SORT_NORMAL_SCENE: ['Sort scenes', '场景排序', 'ترتيب المشاهد'],
  SIRI_ADD_BTN_TITLE: ['Siri', 'Siri', 'Siri'],

  // Nothing there yet
  SCENE_MANUAL_SCNEN_EMPTY: ['One tap for the whole home', '一键控制全屋', 'لمسة واحدة للمنزل كله'],
  SCENE_MANUAL_EMPTY_DESC: [
    'Let lights, heating and blinds work together when you come home or go to bed.',
    '回家或入睡时，让灯光、温度和窗帘一起行动。',
    'دع الأضواء والتدفئة والستائر تعمل معًا عند عودتك أو خلودك إلى النوم.',
  ],
  SCENE_AUTO_SCNEN_EMPTY: ['A home that looks after itself', '让家自动运行', 'منزل يعتني بنفسه'],
  SCENE_AUTO_EMPTY_DESC: [
    'Let scenes run at a set time, at sunset or when a sensor notices something.',
    '可在设定时间、日落时或传感器有变化时自动执行。',
    'دع المشاهد تعمل في وقت محدد أو عند الغروب أو عندما يرصد مستشعر شيئًا.',
  ],
  BUILD_NOW: ['Create a scene', '立即创建', 'إنشاء مشهد'],
  CREATE_NOW: ['Create an automation', '立即创建', 'إنشاء أتمتة'],

  // What can go wrong
  SCENE_TRIGGER_CANNOT_MEIDE: [
    'These conditions can never be true at the same time',
    '这些条件无法同时满足',
    'لا يمكن أن تتحقق هذه الشروط معًا',
  ],
  SCENE_UNREADABLE: [
    'This scene needs a newer version of Orvane',
    '请更新 Orvane 后使用此场景',
    'يتطلب هذا المشهد إصدارًا أحدث من Orvane',
  ],
  encrypt_password_open_fail: ['The scene couldn’t run', '场景执行失败', 'تعذّر تشغيل المشهد'],
  SCENE_MAY_HAVE_RUN: ['No response. It may have run.', '没有收到响应，场景可能已执行。', 'لم يصل رد. ربما تم تشغيله.'],
  SCENE_GONE: ['This scene has been deleted', '该场景已被删除', 'تم حذف هذا المشهد'],
  SCENE_DEVICE_GONE: [
    'A device in this scene no longer exists',
    '此场景中的一个设备已不存在',
    'أحد أجهزة هذا المشهد لم يعد موجودًا',
  ],
  SCENE_STEP_GONE: [
    'A scene that this one uses has been deleted',
    '此场景用到的另一个场景已被删除',
    'تم حذف مشهد يستخدمه هذا المشهد',
  ],
  SCENE_RUNS: ['The scene is running', '场景正在执行', 'المشهد قيد التشغيل'],
  SCENE_RAN: ['The scene has run', '场景已执行', 'تم تشغيل المشهد'],

  // The editor
  add_scene: ['New scene', '新建场景', 'مشهد جديد'],
  edit_scene: ['Edit scene', '编辑场景', 'تعديل المشهد'],
  SCENE_WHEN: ['When', '如果', 'متى'],
  SCENE_THEN: ['Then', '就执行', 'ماذا يحدث'],
  SCENE_ALL: ['All of these', '满足全部', 'كل ما يلي'],
  SCENE_ANY: ['Any of these', '满足任一', 'أي مما يلي'],
  SCENE_WHEN_EMPTY: [
    'Choose what starts the scene: a device, a time, the sun, or a tap.',
    '选择由什么触发场景：设备、时间、日出日落或点击。',
    'اختر ما يبدأ المشهد: جهاز أو وقت أو الشمس أو لمسة.',
  ],
  SCENE_STARTS_ALONE: [
    'A scene remote can’t be combined with other conditions.',
    '场景遥控器不能与其他条件组合。',
    'لا يمكن الجمع بين جهاز تحكم المشاهد وشروط أخرى.',
  ],
  SCENE_THEN_EMPTY: ['Choose what should happen.', '选择要执行的动作。', 'اختر ما يحدث بعد ذلك.'],
  SCENE_SORT_HINT: ['Hold an action to move it.', '长按动作可调整顺序。', 'اضغط مطولًا على إجراء لنقله.'],
  SCENE_REMOVE: ['Remove {{name}}', '移除{{name}}', 'إزالة {{name}}'],
  SCENE_CONDITION_SELECT_TYPE_TITLE: ['When does the scene start?', '场景何时触发？', 'متى يبدأ المشهد؟'],
  SCENE_CONDITION_DESC_AND: ['When all of these are true', '满足全部条件时', 'عند تحقق كل الشروط'],
  SCENE_CONDITION_DESC_OR: ['When any of these happens', '满足任一条件时', 'عند تحقق أي شرط'],
  RECEIVE_EMAIL: ['Notify me by email', '邮件通知', 'إعلامي بالبريد'],
  SCENE_AN_EMAIL_SCENE: [
    'Sent to %string each time the scene runs',
    '每次执行后发送至 %string',
    'يُرسل إلى %string كلما عمل المشهد',
  ],
  PLEASE_ADD_AN_EMAIL_ADDRESS_TO_ACCOUNT: [
    'Add an email address to your account first',
    '请先为账号添加邮箱',
    'أضف بريدًا إلكترونيًا إلى حسابك أولًا',
  ],
  COPY_SCENE: ['Make a copy', '复制场景', 'إنشاء نسخة'],
  SCENE_DELETE_ASK: ['Delete “{{name}}”?', '删除“{{name}}”？', 'حذف «{{name}}»؟'],
  SCENE_DELETE_DESC: [
    'It will stop working for everyone in this home.',
    '家中所有成员都将无法再使用它。',
    'لن يعمل بعد الآن لأي شخص في هذا المنزل.',
  ],
  SCENE_DELETE_OTHERS: [
    'These scenes start after it or run it, and will no longer do so: {{scenes}}',
    '以下场景由它触发或用到它，删除后将受影响：{{scenes}}',
    'هذه المشاهد تبدأ بعده أو تشغّله، ولن تفعل ذلك بعد الآن: {{scenes}}',
  ],
  SCENE_COPY_ASK: ['Save your changes first?', '是否先保存更改？', 'هل تريد حفظ تغييراتك أولًا؟'],
  SCENE_COPY_DESC: [
    'The copy is made from the last saved version.',
    '副本将以已保存的场景为准。',
    'تُنشأ النسخة من آخر إصدار محفوظ.',
  ],
  SCENE_HOME: ['Home', '家庭', 'المنزل'],
  SCENE_SAVE_AS_NEW_ASK: [
    'Save your version as a new scene?',
    '是否将你编辑的版本另存为新场景？',
    'هل تريد حفظ نسختك كمشهد جديد؟',
  ],
  SCENE_SAVE_AS_NEW: ['Save as new', '另存', 'حفظ كمشهد جديد'],

  // What can start a scene
  add_condition: ['Add a condition', '添加条件', 'إضافة شرط'],
  scene_click_execute: ['Tap to run', '一键执行', 'التشغيل بلمسة'],
  SCENE_TAP_DESC: [
    'On its card, here or on the home tab',
    '在场景页或首页点击卡片',
    'من بطاقته هنا أو في علامة تبويب المنزل',
  ],
  HOLD_PHONE_CLOSE_NFC_TAG: ['Hold your phone to a tag', '手机触碰 NFC 标签', 'تقريب الهاتف من وسم'],
  SCENE_TAG_DESC: [
    'An NFC tag on the door or by the bed',
    '贴在门口或床边的 NFC 标签',
    'وسم NFC على الباب أو بجانب السرير',
  ],
  SCENE_BY_DEVICE: ['A device changes', '设备状态变化', 'يتغيّر جهاز'],
  SCENE_BY_DEVICE_DESC: ['It turns on or detects something', '设备打开或检测到变化', 'يعمل أو يرصد شيئًا'],
  SCENE_BY_TIME_DESC: [
    'Once, on a date, or on days of the week',
    '一次、指定日期或每周重复',
    'مرة واحدة أو في تاريخ أو في أيام الأسبوع',
  ],
  SCENE_BY_SUN_DESC: ['When it gets light or dark', '天亮或天黑时', 'عندما يطلع النهار أو يحل الظلام'],

  // What a scene can do
  SCENE_ADD_TYPE_SELECT_SCREEN_TITLE: ['Add an action', '添加动作', 'إضافة إجراء'],
  SCENE_TURN_DEVICE: ['Control a device', '控制设备', 'التحكم في جهاز'],
  SCENE_TURN_DEVICE_DESC: ['Turn it on or off, or set it', '打开、关闭或调节', 'تشغيله أو إيقافه أو ضبطه'],
  SCENE_RUN_SCENE: ['Run a scene', '执行场景', 'تشغيل مشهد'],
  SCENE_RUN_SCENE_DESC: ['A tap-to-run scene', '执行一个一键场景', 'مشهد يبدأ بلمسة'],
  SCENE_SWITCH_AUTOMATION: ['Control an automation', '启用或停用自动化', 'التحكم في أتمتة'],
  SCENE_SWITCH_AUTOMATION_DESC: ['Turn it on or off', '启用或停用', 'تفعيلها أو إيقافها'],
  SCENE_WAIT_DESC: ['Before the next action', '再执行下一个动作', 'قبل الإجراء التالي'],
  SCENE_NOTICE_DESC: ['Show a message on your phone', '在手机上显示一条消息', 'رسالة على هاتفك'],
  SCENE_DOES_WAIT: ['Wait {{span}}', '等待 {{span}}', 'انتظار {{span}}'],
  SCENE_DOES_RUN: ['Run “{{name}}”', '执行“{{name}}”', 'تشغيل «{{name}}»'],
  SCENE_DOES_ENABLE: ['Turn on “{{name}}”', '启用“{{name}}”', 'تفعيل «{{name}}»'],
  SCENE_DOES_DISABLE: ['Turn off “{{name}}”', '停用“{{name}}”', 'إيقاف «{{name}}»'],
  SCENE_TYPE_ACTION_TITLE: ['Choose a scene', '选择场景', 'اختر مشهدًا'],
  SCENE_NONE_TO_CHOOSE: ['Nothing to choose yet', '暂无可选场景', 'لا شيء لاختياره بعد'],
  SCENE_NO_TAP_SCENE: [
    'Your other tap-to-run scenes appear here.',
    '其他一键场景会显示在这里。',
    'تظهر هنا مشاهدك الأخرى التي تعمل بلمسة.',
  ],
  SCENE_NO_AUTOMATION: [
    'Your other automations appear here.',
    '其他自动化会显示在这里。',
    'تظهر هنا عمليات الأتمتة الأخرى.',
  ],
  EDIT_NOTIFY: ['Notification', '通知内容', 'الإشعار'],
  PLECSE_ENTER_CUSTOM_CONTENT: ['What should it say?', '请输入通知内容', 'ماذا يجب أن يقول؟'],
  name_not: ['Enter some text', '请输入内容', 'أدخل نصًا'],
  OPEN_PERMISSION_TIPS: [
    'Allow notifications so that this phone can show them.',
    '请允许通知，以便在手机上显示。',
    'اسمح بالإشعارات حتى يتمكن هذا الهاتف من عرضها.',
  ],
  SCENE_NO_DEVICE_STARTS: [
    'None of these devices can start this scene',
    '这里没有可用作条件的设备',
    'لا يمكن لأي من هذه الأجهزة بدء هذا المشهد',
  ],
  SCENE_NO_DEVICE_ACTS: [
    'None of these devices can be used in this scene',
    '这里没有可执行动作的设备',
    'لا يمكن استخدام أي من هذه الأجهزة في هذا المشهد',
  ],
  SCENE_DEVICES_BORROWED: [
    'Scenes take only your own devices, not those that others share with you.',
    '场景只能使用你自己的设备，不能使用他人共享给你的设备。',
    'تستخدم المشاهد أجهزتك أنت فقط، وليس الأجهزة التي يشاركها الآخرون معك.',
  ],

  // Name, hub and what comes after saving
  SCEN_NAME: ['Scene name', '场景名称', 'اسم المشهد'],
  SCENE_ICON: ['Icon', '图标', 'الأيقونة'],
  SCENE_SAVED: ['Scene saved', '场景已保存', 'تم حفظ المشهد'],
  SCENE_DONE: ['Done', '完成', 'تم'],
  SCENE_TRY: ['Try it now', '立即试试', 'جرّبه الآن'],
  SCENE_COPY_TO_TAG: ['Also start it with a tag', '也用 NFC 标签触发', 'ابدأه بوسم أيضًا'],
  SHOW_IN_CURRENT_HOME_DESC: ['One tap away, above your devices', '在设备上方，一触即达', 'بلمسة واحدة، فوق أجهزتك'],
  SCENE_HUB: ['Hub that runs it', '执行网关', 'الموزّع الذي يشغّله'],
  SCENE_HUB_NOTE: [
    'These hubs can reach all devices in the scene.',
    '这些网关可连接场景中的所有设备。',
    'تصل هذه الموزّعات إلى كل أجهزة المشهد.',
  ],
  SCENE_HUB_CHOSEN: ['Selected', '已选择', 'تم الاختيار'],
  EXCUTE_SCENE_FAIL_WITH_REMOTE: [
    'This scene needs Bluetooth. Turn it on first.',
    '请打开蓝牙，此场景需要使用。',
    'يحتاج هذا المشهد إلى البلوتوث. شغّله أولًا.',
  ],

  // Tags
  SCENE_WRITE_TAG: ['Write a tag', '写入标签', 'الكتابة على وسم'],
  SCENE_TAG_WAIT: ['Hold your phone to the tag', '将手机靠近标签', 'قرّب هاتفك من الوسم'],
  SCENE_TAG_WAIT_DESC: [
    'Keep it there until this page closes.',
    '请保持不动，直到页面关闭。',
    'أبقه هناك حتى تُغلق هذه الصفحة.',
  ],
  SCENE_TAG_FAILED: ['The tag couldn’t be written', '标签写入失败', 'تعذّرت الكتابة على الوسم'],
  SCENE_TAG_AGAIN: ['Hold your phone to the tag again.', '请将手机再次贴近标签。', 'قرّب هاتفك من الوسم مرة أخرى.'],
  SCENE_TAG_UNKNOWN: [
    'This tag doesn’t start any of your scenes',
    '此标签未绑定你的场景',
    'هذا الوسم لا يبدأ أيًا من مشاهدك',
  ],
  SCENE_TAG_OFF: ['“{{name}}” is turned off', '“{{name}}”已停用', '\u200f«{{name}}» متوقف'],
  SCENE_TAG_RAN: ['“{{name}}” has run', '“{{name}}”已执行', 'تم تشغيل «{{name}}»'],
  SCENE_TAG_DID_NOT_RUN: ['“{{name}}” couldn’t run', '“{{name}}”执行失败', 'تعذّر تشغيل «{{name}}»'],

  // Time and place
  SCENE_ON_DAYS: ['On certain days', '按星期重复', 'في أيام محددة'],
  SCENE_ON_DATE: ['On a date', '指定日期', 'في تاريخ محدد'],
  SCENE_TODAY: ['Today', '今天', 'اليوم'],
  SCENE_TOMORROW: ['Tomorrow', '明天', 'غدًا'],
  SCENE_DATE_IS_OVER: [
    'This time has passed. Choose another date.',
    '该时间已过，请选择其他日期。',
    'مضى هذا الوقت. اختر تاريخًا آخر.',
  ],
  SCENE_CUSTOM: ['Between two times', '自定义时间段', 'بين وقتين'],
  DAYTIME_SUNRISE_SUNSET: ['Daytime, from sunrise to sunset', '白天（日出到日落）', 'نهارًا، من الشروق إلى الغروب'],
  NIGHTTIME_SYNSET_SUNRISE: ['Nighttime, from sunset to sunrise', '夜间（日落到日出）', 'ليلًا، من الغروب إلى الشروق'],
  SCENE_TIME_NOTE: [
    'Nothing can start the scene outside this time.',
    '在此时间段之外，场景不会触发。',
    'خارج هذا الوقت لا شيء يبدأ المشهد.',
  ],
  SCENE_SUN_NOTE: [
    'Tap one to choose how long before or after.',
    '点击可选择提前或延后的时间。',
    'اضغط أحدهما لاختيار المدة قبله أو بعده.',
  ],
  SCENE_STRAT: ['From', '开始', 'من'],
  SCENE_END_TIME: ['To', '结束', 'إلى'],
  MAP_CURRENT_CITY: ['City', '城市', 'المدينة'],
  default_current_city: ['City', '城市', 'المدينة'],
  SCENE_EFFECTIVE_TIME_NO_WEEKS: ['Choose at least one day', '请至少选择一天', 'اختر يومًا واحدًا على الأقل'],
  NOT_SELECT_SUNINFO_TYPE: ['Choose sunrise or sunset', '请选择日出或日落', 'اختر الشروق أو الغروب'],

  // Why a scene can’t be saved
  SCENE_VERIFY_NO_TRIGGER: ['Choose what starts the scene', '请添加触发条件', 'اختر ما يبدأ المشهد'],
  SCENE_VERIFY_ACTIVE_TIME: [
    'The scene would start outside its active time',
    '触发时间不在生效时间内，场景无法启动',
    'وقت السريان لا يشمل اللحظة التي يبدأ فيها المشهد',
  ],
  SCENE_VERIFY_START_GONE: [
    'The scene that starts this one has been deleted',
    '触发此场景的另一个场景已被删除',
    'تم حذف المشهد الذي يبدأ هذا المشهد',
  ],
  SCENE_VERIFY_NO_TASK: ['Choose what the scene does', '请添加执行动作', 'اختر ما يفعله المشهد'],
  SCENE_VERIFY_LAST_DELAY: [
    'Nothing comes after the last wait. Add an action or remove the wait.',
    '延时之后没有动作，请添加动作或移除延时。',
    'لا شيء بعد الانتظار الأخير. أضف إجراءً أو أزل الانتظار.',
  ],
  SCENE_VERIFY_TWO_DELAYS: [
    'There are two waits in a row. Combine them into one.',
    '有两个连续的延时，请合并为一个。',
    'هناك انتظاران متتاليان. ادمجهما في انتظار واحد.',
  ],
  SCENE_TASK_VERIFY_DELAY_TIME_IS_ZERO: ['Choose how long to wait', '请选择延时时间', 'اختر مدة الانتظار'],
  SCENE_VERIFY_NO_SCENE: ['Choose a scene', '请选择场景', 'اختر مشهدًا'],
  SCENE_VERIFY_NOTHING_CHOSEN: ['Nothing is chosen yet', '尚未选择任何内容', 'لم يتم اختيار شيء بعد'],
  SCENE_CHOOSE_ONE: ['Choose one', '请选择一项', 'اختر واحدًا'],
  SCENE_VERIFY_ONE_MORE: ['Also choose {{names}}', '还需选择{{names}}', 'اختر أيضًا {{names}}'],
  SCENE_VERIFY_NO_BUTTON: ['Choose a button', '请选择按键', 'اختر زرًا'],
  SCENE_VERIFY_CALIBRATE: ['Set the blind’s end positions first', '请先校准窗帘行程', 'حدّد نهايتي حركة الستارة أولًا'],
  SCENE_VERIFY_TOO_MANY_BOUNDS: [
    'This device can’t have more limits',
    '该设备的上下限数量已达上限',
    'لا يقبل هذا الجهاز مزيدًا من الحدود',
  ],
  SCENE_HAS_NO_SUPPORT_DEVICE: [
    'This scene has a device that this version of Orvane doesn’t support',
    '此场景包含当前版本不支持的设备',
    'يحتوي هذا المشهد على جهاز لا يدعمه هذا الإصدار من Orvane',
  ],
  SHOW_IN_CURRENT_HOME: ['Show on the home tab', '在首页显示', 'إظهار في علامة تبويب المنزل'],
} satisfies TextTable

export default texts

/**
 * Adds to the Texts interface of the core module by declaration merging, so the core knows these
 * keys without importing the feature. This exists for the type check only and leaves nothing at
 * run time; the words themselves reach the app through the default export. The path has to lead to
 * the very module that declares Texts, or the keys would be added elsewhere.
 */
declare module '../../core/module' {
  // The body is empty because all members come from the table. This works since the table is
  // checked with satisfies: its shape is tested against TextTable, but typeof still knows each
  // single key. With a type annotation on the constant, typeof would give just TextTable, and the
  // names of the keys would be lost. Removing an entry from the table therefore makes each typed
  // use of its key fail to compile, which shows where it is still needed.
  interface Texts extends TextsOf<typeof texts> {}
}
