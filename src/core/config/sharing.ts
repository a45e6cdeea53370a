import { buildSettings } from './buildSettings'

/** Path of the links with which users share devices. */
export const shareCardPath = '/app-share/device.html'

const { shareHost } = buildSettings as { shareHost?: string }
/** Address of the page that such a link opens: it leads into the app. The local build serves it itself. */
export const shareCardPage =
  (shareHost ? `https://${shareHost}` : typeof location === 'undefined' ? 'http://localhost' : location.origin) +
  shareCardPath
