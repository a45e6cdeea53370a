/*
 * Holds the terms of use and the privacy policy that the app itself carries, in English, Chinese
 * and Arabic. `openPolicy` in policies.ts shows them only when the build settings have no link for
 * the policy; with a link, the user gets a web page instead. It translates the keys of a policy in
 * order and joins the results with a blank line: thirteen keys for the terms, a single one for the
 * privacy policy. Only the table exists at run time, as the import and the declaration at the end
 * serve the type checker.
 */
import type { TextsOf, TextTable } from '../../../../core/module'

/**
 * Each row has one text in the order English, Chinese, Arabic, and nothing but the position tells
 * them apart. The keys of the numbered sections are built in policies.ts, where `index + 1` turns
 * 0 to 11 into `USER_POLICY_1` to `USER_POLICY_12`. A thirteenth section would stay unseen until
 * the `length` there is raised, and because of the cast there the compiler wouldn't notice if one
 * of the twelve went missing here. The number is also typed into each translation, so moving a
 * section means changing both.
 */
const texts = {
  WELCOME_TO_ORVANE: [
    'Welcome to Orvane. These terms explain what you can expect from us, and what we ask of you.',
    '欢迎使用 Orvane。本协议说明你可以从我们这里得到什么，以及我们对你的要求。',
    'مرحبًا بك في Orvane. توضّح هذه الشروط ما يمكنك أن تتوقعه منا، وما نطلبه منك.',
  ],
  USER_POLICY_1: [
    '1. The service\nOrvane lets you control and automate the devices in your home from your phone, over the internet and over your own network.',
    '1. 服务内容\nOrvane 让你通过手机，经由互联网和家中网络，控制家里的设备并设置自动化。',
    '1. الخدمة\nيتيح لك Orvane التحكم في أجهزة منزلك وأتمتتها من هاتفك، عبر الإنترنت وعبر شبكتك الخاصة.',
  ],
  USER_POLICY_2: [
    '2. Your account\nUse your own email address or phone number, choose a strong password and keep it to yourself. You are responsible for what is done with your account.',
    '2. 你的账号\n请使用你本人的邮箱或手机号码，设置可靠的密码并妥善保管。你须对账号下的一切操作负责。',
    '2. حسابك\nاستخدم بريدًا إلكترونيًا أو رقم هاتف يخصّك، واختر كلمة مرور قوية واحتفظ بها لنفسك. أنت مسؤول عمّا يجري عبر حسابك.',
  ],
  USER_POLICY_3: [
    '3. Trying it out\nYou can try Orvane without an account. What you set up that way may be deleted. Create an account to keep it.',
    '3. 免注册体验\n你可以不注册账号先行体验。体验期间的数据可能会被删除，注册账号后即可保留。',
    '3. التجربة\nيمكنك تجربة Orvane دون حساب. قد يُحذف ما تُعدّه بهذه الطريقة؛ أنشئ حسابًا للاحتفاظ به.',
  ],
  USER_POLICY_4: [
    '4. Your devices\nAdd only devices that are yours, or that their owner lets you use. Follow the manufacturers’ instructions, especially for anything that involves heat, power or locks.',
    '4. 你的设备\n请仅添加属于你本人或经主人许可使用的设备，并遵守厂商说明，尤其是涉及加热、用电和门锁的设备。',
    '4. أجهزتك\nأضف فقط الأجهزة التي تملكها أو التي يسمح لك مالكها باستخدامها. اتبع تعليمات المصنّعين، خصوصًا ما يتعلق بالحرارة والكهرباء والأقفال.',
  ],
  USER_POLICY_5: [
    '5. Sharing\nPeople you share a home or a device with can control it. You can stop sharing at any time.',
    '5. 共享\n你与他人共享家庭或设备后，对方即可对其进行控制。你可以随时停止共享。',
    '5. المشاركة\nيستطيع من تشاركه منزلًا أو جهازًا التحكم فيه. يمكنك إيقاف المشاركة في أي وقت.',
  ],
  USER_POLICY_6: [
    '6. Cameras and microphones\nRespect the law where you live, and tell the people who may be seen or heard.',
    '6. 摄像头和麦克风\n请遵守当地法律，并告知可能被拍摄或录音的人。',
    '6. الكاميرات والميكروفونات\nالتزم بالقانون في بلدك، وأخبر من قد يظهر في الصورة أو يُسمع صوته.',
  ],
  USER_POLICY_7: [
    '7. Automation\nScenes and timers need power, your network and our service. Don’t rely on them alone where a failure could put people or property at risk.',
    '7. 自动化\n场景和定时依赖供电、你的网络和我们的服务。若失效可能危及人身或财产安全，请勿仅依赖它们。',
    '7. الأتمتة\nتحتاج المشاهد والمؤقتات إلى الكهرباء وشبكتك وخدمتنا. لا تعتمد عليها وحدها حيث قد يعرّض تعطّلها الأشخاص أو الممتلكات للخطر.',
  ],
  USER_POLICY_8: [
    '8. Other services\nVoice assistants and other services that you connect have their own terms.',
    '8. 其他服务\n你连接的语音助手及其他服务适用其各自的条款。',
    '8. خدمات أخرى\nللمساعدات الصوتية والخدمات الأخرى التي تربطها شروطها الخاصة.',
  ],
  USER_POLICY_9: [
    '9. Fair use\nDon’t use Orvane to break the law, to disrupt the service, or to get into other people’s homes, accounts or devices.',
    '9. 合理使用\n请勿利用 Orvane 从事违法行为、干扰服务，或侵入他人的家庭、账号或设备。',
    '9. الاستخدام العادل\nلا تستخدم Orvane لمخالفة القانون أو تعطيل الخدمة أو الدخول إلى منازل الآخرين أو حساباتهم أو أجهزتهم.',
  ],
  USER_POLICY_10: [
    '10. Updates\nWe keep improving the app and the software of your devices. Some updates are needed to keep them safe.',
    '10. 更新\n我们会持续改进应用和设备软件，其中部分更新是保障安全所必需的。',
    '10. التحديثات\nنواصل تحسين التطبيق وبرامج أجهزتك. بعض التحديثات ضروري للحفاظ على أمانها.',
  ],
  USER_POLICY_11: [
    '11. Leaving\nYou can delete your account at any time. We may close accounts that break these terms.',
    '11. 终止使用\n你可以随时删除账号。对于违反本协议的账号，我们可能予以关闭。',
    '11. إنهاء الاستخدام\nيمكنك حذف حسابك في أي وقت. وقد نغلق الحسابات التي تخالف هذه الشروط.',
  ],
  USER_POLICY_12: [
    '12. Changes\nWe’ll tell you in the app before these terms change.',
    '12. 协议变更\n本协议变更前，我们会在应用内通知你。',
    '12. التغييرات\nنخبرك في التطبيق قبل أن تتغير هذه الشروط.',
  ],

  PRIVACY_POLICY_CONTENT: [
    'Your home is private. This page explains what Orvane keeps, and why.\n\nWhat we keep\nYour email address or phone number and your country, so that you can sign in. Your homes, rooms, devices, scenes and timers, and what your devices report, so that you can see and control them. Your phone’s model, system and app version, so that the app works on it.\n\nWhat we ask for\nYour location, camera, microphone, Bluetooth and local network are used only when you use something that needs them. You can turn off each permission in your phone’s settings.\n\nWho sees it\nYou, and the people you share a home or a device with. Services that you connect yourself, such as voice assistants, get what they need to work. We don’t sell your data.\n\nWhere and how long\nYour data is kept in the region of the country you choose, until you delete it or your account. Passwords never appear in our logs.\n\nYour choices\nYou can see and change your data in the app, stop emails from us, and delete your account and all its data at any time.',
    '你的家属于你的隐私。本页说明 Orvane 保存哪些信息，以及为什么。\n\n我们保存的信息\n你的邮箱或手机号码以及所在国家，用于登录。你的家庭、房间、设备、场景、定时以及设备上报的状态，用于查看和控制。你的手机型号、系统和应用版本，用于确保应用正常运行。\n\n我们请求的权限\n仅当你使用相关功能时，才会用到位置、相机、麦克风、蓝牙和本地网络。你可以随时在手机设置中撤回。\n\n谁可以看到\n你本人，以及与你共享家庭或设备的人。你自行连接的服务（如语音助手）仅获得其运行所需的信息。我们不会出售你的数据。\n\n保存地点与期限\n你的数据保存在你所选国家对应的区域，直到你将其删除或注销账号。密码不会出现在我们的日志中。\n\n你的选择\n你可以在应用内查看和修改数据、停止接收我们的邮件，也可以随时删除账号及其全部数据。',
    'منزلك مساحة خاصة. توضّح هذه الصفحة ما يحتفظ به Orvane ولماذا.\n\nما نحتفظ به\nبريدك الإلكتروني أو رقم هاتفك وبلدك، لتتمكن من تسجيل الدخول. منازلك وغرفك وأجهزتك ومشاهدك ومؤقتاتك وما ترسله أجهزتك، لتتمكن من رؤيتها والتحكم فيها. طراز هاتفك ونظامه وإصدار التطبيق، ليعمل التطبيق عليه.\n\nما نطلبه\nلا يُستخدم الموقع والكاميرا والميكروفون والبلوتوث والشبكة المحلية إلا عندما تستخدم ما يحتاج إليها. يمكنك سحب أي إذن من إعدادات هاتفك.\n\nمن يراها\nأنت، ومن تشاركهم منزلًا أو جهازًا. وتحصل الخدمات التي تربطها بنفسك، مثل المساعدات الصوتية، على ما تحتاج إليه لتعمل. نحن لا نبيع بياناتك.\n\nأين وإلى متى\nتُحفظ بياناتك في منطقة البلد الذي تختاره، إلى أن تحذفها أو تحذف حسابك. لا تظهر كلمات المرور أبدًا في سجلاتنا.\n\nخياراتك\nيمكنك الاطلاع على بياناتك وتعديلها في التطبيق، وإيقاف رسائلنا، وحذف حسابك وكل ما يتعلق به في أي وقت.',
  ],
} satisfies TextTable

/**
 * The line breaks are part of the strings. A section has one after its heading and no blank line,
 * since `openPolicy` puts one between sections; the privacy policy is a single text and so brings
 * its own.
 */
export default texts

/**
 * Merges into the `Texts` interface of the core module, so this path has to lead to the same
 * module as the import at the top. Both have one `../` more than those in the texts.ts of the
 * folder above, and must change if this table moves.
 */
declare module '../../../../core/module' {
  // The keys come from the table, so a new row needs no second list. That works because
  // `satisfies` checks the table against `TextTable` but keeps its own keys; with a type
  // annotation instead, `typeof texts` would be just `TextTable`.
  interface Texts extends TextsOf<typeof texts> {}
}
