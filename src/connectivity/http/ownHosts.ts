import { getThirdPartConfig } from '../../core/config/connectivity'
import { getHttpContext } from './context'

/** Whether an address belongs to the cloud. The user's token is sent only there. */
export function isOwnAddress(address: string): boolean {
  const { origin } = new URL(address)
  return Object.values(getHttpContext().config).some((base) => /^https?:/.test(base) && new URL(base).origin === origin)
}

/** Whether a web page belongs to the cloud and was loaded by HTTPS. Only such pages may send requests to the app. */
export function isOwnPage(address: string): boolean {
  if (!URL.canParse(address)) return false
  const { origin, protocol } = new URL(address)
  const { CMS_HOST, CMS_JSON } = getThirdPartConfig()
  const isOwn = isOwnAddress(address) || [CMS_HOST, CMS_JSON].some((base) => new URL(base).origin === origin)
  const isThisBuild = typeof location !== 'undefined' && location.origin === origin
  return isOwn && (protocol === 'https:' || isThisBuild)
}
