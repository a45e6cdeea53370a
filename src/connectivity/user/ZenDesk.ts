import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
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
const ofAccount = request<object, Identity>({ ...description, bare: true })
const ofPhone = request<{ imei: string }, Identity>({ ...description, auth: 'sign' })

const thisPhone = 'phone'
/** The identity that the support desk should use now: the signed-in account, else the phone itself. */
export const getDeskOwner = (): string => (currentUserStore.at ? currentUserStore.apikey : thisPhone)

/** The identity that it uses. Not known after a start of the app, as the desk has its own storage. */
let installed: string | undefined
let lastCall = 0
let running: { owner: string; done: Promise<string | undefined> } | undefined

async function install(owner: string): Promise<string | undefined> {
  const call = ++lastCall
  const isLatest = () => call === lastCall
  const asking = owner === thisPhone ? send(ofPhone, { imei: getHttpContext().uniqueId }) : send(ofAccount, {})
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

/** Stored while the desk still has to be told of a sign-out: until then it goes on sending answers to this phone. */
export const leftKey = 'SUPPORT_NOTICES_LEFT'

/** Tells the support desk for which account the user writes; before a sign-in it is the phone. */
export const ZenDesk = {
  setIdentity(beforeLogin: boolean): Promise<string | undefined> {
    const owner = beforeLogin ? thisPhone : getDeskOwner()
    if (running?.owner === owner) return running.done
    const done = install(owner).finally(() => {
      if (running?.done === done) running = undefined
    })
    running = { owner, done }
    return done
  },
  /** After a sign-out: the desk's answers to this user no longer come to this phone. */
  async stopNotices(): Promise<void> {
    const noting = DataStorageUtils.save(leftKey, true).catch(() => undefined)
    await Promise.all([ZenDeskModel.unRegistNotification(), noting])
    await DataStorageUtils.delete(leftKey)
  },
  /** Once more, after a sign-out without a connection. */
  async finishLeaving(): Promise<void> {
    if ((await DataStorageUtils.get(leftKey)) && !currentUserStore.at) await ZenDesk.stopNotices()
  },
  /** Before anything is asked of the desk: it must not show the requests of another user. */
  async ensureIdentity(): Promise<void> {
    const owner = getDeskOwner()
    if (installed !== owner || running) {
      const pushId = await ZenDesk.setIdentity(owner === thisPhone)
      // the sign-in may have passed without an answer: its user would never hear of the desk's
      if (pushId && owner !== thisPhone && getDeskOwner() === owner) ZenDeskModel.registNotification(pushId)
    }
    if (installed !== owner || getDeskOwner() !== owner) throw new Error('The support desk doesn’t know who is writing')
  },
}
