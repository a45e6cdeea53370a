import { requestTimeout } from '../../core/config/connectivity'
import type { Params } from '../device'
import type { V2Path } from '../http/paths'
import { hasOwnRequests, type LinkRecord, type Partner } from './accounts'
import { request, type RequestOptions, send } from '../http/request'

export { type Partner, PLATFORM_TYPE } from './accounts'

interface OfPartner {
  thirdparty: Partner
}
export interface PartnerDevice {
  name: string
  uiid: number
  /** 1: can be added, 2: stands in the home already, 3: our cloud doesn't know its kind. */
  UIState: number
  [field: string]: unknown
}
type PartnerDevices = PartnerDevice[] | { devices?: PartnerDevice[] }
interface PartnerStates {
  devices?: { deviceid: string; params: Params }[]
}

/** A request that has another path for some partners. */
function twofold<Fields extends OfPartner, Data>(options: Omit<RequestOptions, 'path'>, usual: V2Path, own: V2Path) {
  const [first, second] = [usual, own].map((path) => request<Fields, Data>({ ...options, path }))
  return (fields: Fields) => send(hasOwnRequests(fields.thirdparty) ? second! : first!, fields)
}
const states = twofold<OfPartner & { deviceids: string }, PartnerStates>(
  { method: 'GET' },
  'GET_THIRDPARTY_DEVICES_STATUS',
  'QUERY_THURDPARTY_DEVICES_STATUS',
)
const links = request<{ thirdpartyList: string }, Record<string, LinkRecord[] | undefined>[]>({
  method: 'GET',
  path: 'THIRDPARTY_TH_LINK_STATUS',
  bare: true,
})
/** Our cloud asks the partner's before it answers. */
const viaPartner = { method: 'POST', bare: true, timeout: requestTimeout } as const
const grant = request<{ platform: string }, { code?: string }>({ method: 'POST', path: 'THIRDPARTY_GRANT_AUTH' })

export const ThirdPartyHttp = {
  /** The page on which the user allows the link. */
  getThirdpartyOauthUrl: twofold<OfPartner, { authUrl?: string; oauthUrl?: string }>(
    { method: 'GET' },
    'GET_THIRDPARTY_OAUTH_URL',
    'GET_THIRDPARTY_OAUTH_URL_NEW',
  ),
  getTPLinkStatusPsThg: (partners: readonly Partner[]) => send(links, { thirdpartyList: JSON.stringify(partners) }),
  thirdpartyLink: twofold<OfPartner & { code: string; state?: string }, { bridgeId?: string }>(
    viaPartner,
    'THIRDPARTY_LINK',
    'THIRDPARTY_LINK_NEW',
  ),
  thirdpartyUnlink: twofold<OfPartner, unknown>(viaPartner, 'THIRDPARTY_UNLINK', 'THIRDPARTY_UNLINK_NEW'),
  /** What the user has at the partner. */
  thirdpartyDevices: twofold<OfPartner, PartnerDevices>(
    { method: 'GET' },
    'THIRDPARTY_DEVICES',
    'THIRDPARTY_DEVICES_NEW',
  ),
  /** How devices stand in their maker's cloud, which doesn't tell ours of each change. */
  getThirdpartyDevicesStatus: (thirdparty: Partner, ...ids: readonly string[]) =>
    states({ thirdparty, deviceids: JSON.stringify(ids) }),

  /** With this code the app or service that has asked may use the user's account. */
  getAuthCodeFromServer: (platform: string, asked: object) => send(grant, { ...asked, platform }),
}
