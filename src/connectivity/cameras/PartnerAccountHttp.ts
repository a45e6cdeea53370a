import { request, send } from '../http/request'

type Accounts = Record<string, { isBind?: boolean; language?: string }>
const accountRequest = request<{ platform: string }, Accounts>({ method: 'GET', path: 'PARTNER_ACCOUNT_INFO' })
const renewalRequest = request({ method: 'POST', path: 'UPDATE_PARTNER_ACCOUNT' })

/** The user's accounts on the platforms of partners. */
export const PartnerAccountHttp = {
  /** Whether the user's account is linked with a partner's, and in which language. */
  getThirdPartnerInfo: (platform = 'ezviz') => send(accountRequest, { platform }),
  /** Changes the cloud's record of a partner's account. No page uses it. */
  refreshToken: (params: object) => send(renewalRequest, params),
}
