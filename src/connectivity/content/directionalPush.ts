import { action, observableStruct } from 'mobx'
import { oneDay } from '../../core/config/connectivity'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { SignOutStep } from '../../core/slots'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { isRecord } from '../../core/util/outside'
import { orNothing } from '../http/failure'
import { type DataOf, type Result, send } from '../http/request'
import { type DirectionalNotice, regionRequests } from '../http/requests/region'

type Answer = DataOf<typeof regionRequests.directionalPush>

/** Short notices of the cloud for this user, each for one place in the app. */
class DirectionalPushManager {
  // One notice for each of three pages; empty if there is none.
  @observableStruct accessor deviceList: Partial<DirectionalNotice> = {}
  @observableStruct accessor sceneList: Partial<DirectionalNotice> = {}
  @observableStruct accessor deviceShareList: Partial<DirectionalNotice> = {}
  /** Offers for the home tab: texts, or addresses of pictures. */
  @observableStruct accessor operationPush: DirectionalNotice[] = []

  /** Loads the notices again after the language was changed. */
  init(): Promise<void> {
    return getDirectionalMessage(true)
  }

  @action show(notices: readonly DirectionalNotice[]): void {
    const last = (place: string) => notices.findLast(({ location }) => location === place) ?? {}
    this.deviceList = last('deviceList')
    this.sceneList = last('sceneList')
    this.deviceShareList = last('deviceShareList')
    this.operationPush = notices.filter(({ location }) => location === 'operationPush')
  }
}

export const directionalPushManager = new DirectionalPushManager()

const forget = () => directionalPushManager.show([])
/** Forgets the notices at a sign-out, as they are for one user. */
export const noticeSignOut: SignOutStep = { name: 'notices for the user', logout: forget, clear: forget }

/** Asks the cloud for the notices. */
export const directionalPush = (familyid?: string): Promise<Result<Answer> | undefined> =>
  orNothing('directionalPush', send(regionRequests.directionalPush, { platform: 'app', familyid }))

/** Returns the notices that were stored within the last 24 hours. */
async function getStoredOfToday(timeKey: string, dataKey: string): Promise<Answer | undefined> {
  const time = await DataStorageUtils.get<number>(timeKey)
  const text = await DataStorageUtils.get<string>(dataKey)
  return time && text && Math.abs(Date.now() - time) <= oneDay ? (JSON.parse(text) as Answer) : undefined
}

/** Shows the notices. They are loaded from the cloud at most once a day for each account, or with `askAgain`. */
export async function getDirectionalMessage(askAgain = false): Promise<void> {
  const { apikey } = currentUserStore
  const timeKey = `DERECTION_PUSH_TIME${apikey}`
  const dataKey = `DERECTION_PUSH_DATA${apikey}`
  let answer = askAgain ? undefined : await getStoredOfToday(timeKey, dataKey)
  if (!answer) {
    const reply = await directionalPush()
    if (reply?.error || !reply?.data?.pushList) return
    answer = reply.data
    await DataStorageUtils.save(dataKey, JSON.stringify(answer))
    await DataStorageUtils.save(timeKey, Date.now())
  }
  if (answer.pushList && currentUserStore.userId === apikey)
    directionalPushManager.show(answer.pushList.filter(isRecord))
}
