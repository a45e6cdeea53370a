import { phone } from '../phone'
import type { texts } from './noticeTexts'

/** Shows a short text over the app. In the simulator its page shows it, so that it stays when the app ends. */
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

/** Shows a text about what a phone would do now and the browser can't. */
export function explain(what: keyof typeof texts): void {
  const column = ['en', 'zh', 'ar'].indexOf(phone.language.slice(0, 2))
  void import('./noticeTexts').then(({ texts }) => showToast(texts[what][Math.max(column, 0)]!))
}

/** Sections of the simulator's panel, by their titles. */
const sections = { panel: 'New devices and Wi-Fi', widgets: 'Widgets' } as const

/** Opens the section of the simulator's panel that replaces the phone's settings; without a panel, shows a text. */
const openSection = (what: keyof typeof sections) => (): void => {
  const isInSimulator = typeof window !== 'undefined' && window.parent !== window
  explain(isInSimulator ? what : 'settings')
  if (isInSimulator) window.parent.postMessage({ section: sections[what] }, '*')
}
export const openSettings = openSection('panel')
/** Opens the setting that lets widgets start the app in the background. */
export const openStartSettings = openSection('widgets')
