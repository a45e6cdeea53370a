/*
 * Answers the app's requests to the phone with what the browser offers: clipboard, sharing,
 * downloads and the wake lock. What only the surrounding page can do, leaving the app or turning
 * the screen, is posted to the parent window, and dropped if there is none.
 */
import type { PhoneModule } from '../services'
import { getFileUrl } from './files'
import { explain, showToast } from './notice'
import { getPosition } from './permissions'
import { getNetworkState } from './phone'

/** The browser's lock that keeps the screen on. */
let screenLock: Promise<WakeLockSentinel | undefined> | undefined

/** Downloads a file of the simulated phone in the browser. */
async function downloadFile(uri: string): Promise<void> {
  const link = document.createElement('a')
  link.href = await getFileUrl(uri)
  link.download = uri.slice(uri.lastIndexOf('/') + 1)
  link.click()
}

export const servicesStandIn: PhoneModule = {
  getNetworkState: async () => getNetworkState(),
  getPosition,
  setClipboard: (text) => void navigator.clipboard?.writeText(text).catch(() => undefined),
  showToast,
  // A cancelled or failed browser dialog resolves to false; the download and clipboard paths give
  // true or reject.
  async share({ text, url }) {
    if (url?.startsWith('file://')) await downloadFile(url)
    else if (navigator.share) return navigator.share({ text, url }).then(Boolean.bind(null, true), () => false)
    else {
      await navigator.clipboard.writeText([text, url].filter(Boolean).join(' '))
      explain('copied')
    }
    return true
  },
  addVoiceShortcut: async () => explain('voice'),
  hideSplashScreen: () => undefined,
  exitApp() {
    if (typeof window !== 'undefined' && window.parent !== window) window.parent.postMessage({ exitApp: true }, '*')
  },
  keepScreenAwake(on) {
    // Releases the earlier lock even when `on` is true, so repeated calls don't pile up locks.
    void screenLock?.then((lock) => lock?.release())
    screenLock = on ? navigator.wakeLock?.request('screen').catch(() => undefined) : undefined
  },
  lockOrientation(orientation) {
    if (typeof window !== 'undefined' && window.parent !== window) window.parent.postMessage({ orientation }, '*')
  },
}
