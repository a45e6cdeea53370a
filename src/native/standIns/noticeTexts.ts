/** Texts that tell what a phone would do now and the browser can't: in English, Chinese and Arabic. */
export const texts = {
  settings: ["Here the phone's settings open", '手机会在此打开系统设置', 'تُفتح هنا إعدادات الهاتف'],
  panel: [
    'The phone’s Wi-Fi and permissions are set in the panel, under “New devices and Wi-Fi”',
    '手机的 Wi-Fi 和权限在面板的“New devices and Wi-Fi”中设置',
    'تُضبط شبكة الهاتف وأذوناته من اللوحة، تحت “New devices and Wi-Fi”',
  ],
  widgets: [
    'Start in the background is set in the panel, under “Widgets”',
    '后台启动在面板的“Widgets”中设置',
    'يُضبط التشغيل في الخلفية من اللوحة، تحت “Widgets”',
  ],
  store: ["Here the phone's app store opens", '手机会在此打开应用商店', 'يُفتح هنا متجر التطبيقات'],
  copied: ['Copied: paste it where you like', '已复制，可粘贴到任意位置', 'تم النسخ: الصقه أينما تريد'],
  voice: [
    'Here the phone asks for the words that run the scene',
    '手机会在此录制语音指令',
    'يطلب الهاتف هنا الكلمات التي تشغّل المشهد',
  ],
  app: ['Here another app opens', '手机会在此打开其他应用', 'يُفتح هنا تطبيق آخر'],
}
