import { getThirdPartConfig } from '../../core/config/connectivity'
import { getHttpContext } from './context'

/** Whether an address leads to the cloud itself: the user's token goes nowhere else. */
export function isOwnAddress(address: string): boolean {
  const { origin } = new URL(address)
  return Object.values(getHttpContext().config).some((base) => /^https?:/.test(base) && new URL(base).origin === origin)
}

/** Whether a page is the service's own and came enciphered: only then may it ask the app for something. */
export function isOwnPage(address: string): boolean {
  if (!URL.canParse(address)) return false
  const { origin, protocol } = new URL(address)
  const { CMS_HOST, CMS_JSON } = getThirdPartConfig()
  const isOwn = isOwnAddress(address) || [CMS_HOST, CMS_JSON].some((base) => new URL(base).origin === origin)
  const isThisBuild = typeof location !== 'undefined' && location.origin === origin
  return isOwn && (protocol === 'https:' || isThisBuild)
}
