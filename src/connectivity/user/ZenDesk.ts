import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { ZenDeskModel } from '../../native/push'
import { getHttpContext } from '../http/context'
import { orNothing } from '../http/failure'
import { request, send } from '../http/request'

interface Identity {
  zendeskID?: string
  /** The id with which the desk sends its answers to this phone. */
  zendeskPushID?: string
}
const description = { method: 'GET', path: 'GET_ZENDESKID_ZENDESKPUSHID' } as const
const accountIdentity = request<object, Identity>({ ...description, bare: true })
const phoneIdentity = request<{ imei: string }, Identity>({ ...description, auth: 'sign' })

const thisPhone = 'phone'
/** The identity that the support desk should use now: the signed-in account, else the phone itself. */
export const getDeskOwner = (): string => currentUserStore.userId || thisPhone

/** The identity that the desk uses. Unknown after a start of the app, as the desk has its own storage. */
let installed: string | undefined
let lastCall = 0
let running: { owner: string; done: Promise<string | undefined> } | undefined

/** Gets the owner's identity from the cloud, and sets it in the support desk. Resolves with the push id. */
async function install(owner: string): Promise<string | undefined> {
  const call = ++lastCall
  const isLatest = () => call === lastCall
  const asking =
    owner === thisPhone ? send(phoneIdentity, { imei: getHttpContext().uniqueId }) : send(accountIdentity, {})
  const reply = await orNothing('ZenDesk', asking)
  const { zendeskID, zendeskPushID } = (reply?.error === 0 && reply.data) || {}
  if (!zendeskID || !isLatest()) return undefined // another user has signed in or out meanwhile
  installed = undefined
  try {
    await ZenDeskModel.setIdentity(zendeskID)
    if (isLatest()) installed = owner
  } catch (error) {
    LogUtil.warn('ZenDesk ', (error as Error)?.message)
  }
  return zendeskPushID
}

/** Storage key of a note that the user has signed out, until the desk has stopped sending messages to this phone. */
export const leftKey = 'SUPPORT_NOTICES_LEFT'

/** Sets the identity under which the user writes to the support desk: the account or, before a sign-in, the phone. */
export const ZenDesk = {
  /** Resolves with the id by which the desk answers this phone. Calls for the same identity share one request. */
  setIdentity(beforeLogin: boolean): Promise<string | undefined> {
    const owner = beforeLogin ? thisPhone : getDeskOwner()
    if (running?.owner === owner) return running.done
    const done = install(owner).finally(() => {
      if (running?.done === done) running = undefined
    })
    running = { owner, done }
    return done
  },
  /** Stops the desk's answers to this phone after a sign-out. */
  async stopNotices(): Promise<void> {
    const noting = DataStorageUtils.save(leftKey, true).catch(() => undefined)
    await Promise.all([ZenDeskModel.unRegistNotification(), noting])
    await DataStorageUtils.delete(leftKey)
  },
  /** Calls `stopNotices` again if it has failed at the sign-out, for example without a network. */
  async finishLeaving(): Promise<void> {
    if ((await DataStorageUtils.get(leftKey)) && !currentUserStore.at) await ZenDesk.stopNotices()
  },
  /** Sets the current identity if need be. Await it before each request, or the desk may show another user's messages. */
  async ensureIdentity(): Promise<void> {
    const owner = getDeskOwner()
    if (installed !== owner || running) {
      const pushId = await ZenDesk.setIdentity(owner === thisPhone)
      // the desk may not have answered at the sign-in: then it wouldn't send its messages to this phone
      if (pushId && owner !== thisPhone && getDeskOwner() === owner) ZenDeskModel.registNotification(pushId)
    }
    if (installed !== owner || getDeskOwner() !== owner) throw new Error('The support desk doesn’t know who is writing')
  },
}
