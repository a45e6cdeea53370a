import { LogUtil } from '../../core/log/LogUtil'
import { ZenDeskModel } from '../../native/push'
import { getHttpContext } from '../http/context'
import { orNothing } from '../http/failure'
import { request, send } from '../http/request'

interface Identity {
  zendeskID?: string
  /** Under which the desk's answers reach this phone. */
  zendeskPushID?: string
}
const description = { method: 'GET', path: 'GET_ZENDESKID_ZENDESKPUSHID' } as const
const ofAccount = request<object, Identity>(description)
const ofPhone = request<{ imei: string }, Identity>({ ...description, auth: 'sign' })

let lastCall = 0

/** Names to the support desk who is writing: the account or, before a sign-in, the phone. */
export const ZenDesk = {
  async setIdentity(beforeLogin: boolean): Promise<string | undefined> {
    const call = ++lastCall
    const { at, uniqueId: imei } = getHttpContext()
    const asking = at && !beforeLogin ? send(ofAccount, {}) : send(ofPhone, { imei })
    const reply = await orNothing('ZenDesk', asking)
    const { zendeskID, zendeskPushID } = (reply?.error === 0 && reply.data) || {}
    if (!zendeskID || call !== lastCall) return undefined // somebody else has come or gone meanwhile
    await ZenDeskModel.setIdentity(zendeskID).catch((error: Error) => LogUtil.warn('ZenDesk ', error.message))
    return zendeskPushID
  },
}
