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
  /** 1: can be added, 2: is in the home already, 3: isn't supported. */
  UIState: number
  [field: string]: unknown
}
type PartnerDevices = PartnerDevice[] | { devices?: PartnerDevice[] }
interface PartnerStates {
  devices?: { deviceid: string; params: Params }[]
}

/** Makes a function that sends a request, with the path `own` for some partners. */
function createPartnerRequest<Fields extends OfPartner, Data>(
  options: Omit<RequestOptions, 'path'>,
  usual: V2Path,
  own: V2Path,
) {
  const [first, second] = [usual, own].map((path) => request<Fields, Data>({ ...options, path }))
  return (fields: Fields) => send(hasOwnRequests(fields.thirdparty) ? second! : first!, fields)
}
const requestStates = createPartnerRequest<OfPartner & { deviceids: string }, PartnerStates>(
  { method: 'GET' },
  'GET_THIRDPARTY_DEVICES_STATUS',
  'QUERY_THURDPARTY_DEVICES_STATUS',
)
const linksRequest = request<{ thirdpartyList: string }, Record<string, LinkRecord[] | undefined>[]>({
  method: 'GET',
  path: 'THIRDPARTY_TH_LINK_STATUS',
  bare: true,
})
/** Options of requests that the cloud passes on to the partner's cloud, which takes longer. */
const viaPartner = { method: 'POST', bare: true, timeout: requestTimeout } as const
const grantRequest = request<{ platform: string }, { code?: string }>({ method: 'POST', path: 'THIRDPARTY_GRANT_AUTH' })

/** Requests about the user's accounts with partners, and their devices there. */
export const ThirdPartyHttp = {
  /** The address of the page on which the user allows the link. */
  getThirdpartyOauthUrl: createPartnerRequest<OfPartner, { authUrl?: string; oauthUrl?: string }>(
    { method: 'GET' },
    'GET_THIRDPARTY_OAUTH_URL',
    'GET_THIRDPARTY_OAUTH_URL_NEW',
  ),
  /** The cloud's records of the user's linked accounts. */
  getTPLinkStatusPsThg: (partners: readonly Partner[]) =>
    send(linksRequest, { thirdpartyList: JSON.stringify(partners) }),
  /** Links the account, with the code that the partner's page has returned. */
  thirdpartyLink: createPartnerRequest<OfPartner & { code: string; state?: string }, { bridgeId?: string }>(
    viaPartner,
    'THIRDPARTY_LINK',
    'THIRDPARTY_LINK_NEW',
  ),
  thirdpartyUnlink: createPartnerRequest<OfPartner, unknown>(viaPartner, 'THIRDPARTY_UNLINK', 'THIRDPARTY_UNLINK_NEW'),
  /** The user's devices in the partner's cloud. */
  thirdpartyDevices: createPartnerRequest<OfPartner, PartnerDevices>(
    { method: 'GET' },
    'THIRDPARTY_DEVICES',
    'THIRDPARTY_DEVICES_NEW',
  ),
  /** The current state of devices in the partner's cloud, which doesn't report every change. */
  getThirdpartyDevicesStatus: (thirdparty: Partner, ...ids: readonly string[]) =>
    requestStates({ thirdparty, deviceids: JSON.stringify(ids) }),

  /** Gets a code with which another app or service may use the user's account. `asked`: what its link has asked for. */
  getAuthCodeFromServer: (platform: string, asked: object) => send(grantRequest, { ...asked, platform }),
}
