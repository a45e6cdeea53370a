import { buildSettings } from './buildSettings'

/** Where the link of a shared device card leads to, on any host. */
export const shareCardPath = '/app-share/device.html'

const { shareHost } = buildSettings as { shareHost?: string }
/** The page that takes visitors into the app. The local build has it where the app itself comes from. */
export const shareCardPage =
  (shareHost ? `https://${shareHost}` : typeof location === 'undefined' ? 'http://localhost' : location.origin) +
  shareCardPath
