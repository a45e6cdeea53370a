import { phone } from '../phone'

const texts = {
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

/** A line that the phone shows over the app, and still after it has ended: on the desk the phone itself does so. */
export function showToast(text: string): void {
  if (typeof document === 'undefined') return
  if (window.parent !== window) return window.parent.postMessage({ toast: text }, '*')
  const line = document.createElement('div')
  line.textContent = text
  line.setAttribute('role', 'status')
  line.style.cssText =
    'position:fixed;z-index:99999;inset-inline:24px;bottom:96px;margin:auto;width:fit-content;max-width:80%;' +
    'padding:10px 18px;border-radius:20px;background:#323232e6;color:#fff;font:14px system-ui;text-align:center;' +
    'pointer-events:none'
  document.body.append(line)
  setTimeout(() => line.remove(), Math.max(2000, 50 * text.length))
}

/** Says what a phone would do now and the browser can't. */
export function explain(what: keyof typeof texts): void {
  const column = ['en', 'zh', 'ar'].indexOf(phone.language.slice(0, 2))
  showToast(texts[what][Math.max(column, 0)]!)
}

const sections = { panel: 'New devices and Wi-Fi', widgets: 'Widgets' } as const

/** On the desk the panel stands in for the phone's own settings: it opens the section that does. */
const openSection = (what: keyof typeof sections) => (): void => {
  const isOnDesk = typeof window !== 'undefined' && window.parent !== window
  explain(isOnDesk ? what : 'settings')
  if (isOnDesk) window.parent.postMessage({ section: sections[what] }, '*')
}
export const openSettings = openSection('panel')
export const openStartSettings = openSection('widgets')
