import { type Receiver, type ShareEntry, ShareHttp } from '../../../connectivity/devices/ShareHttp'
import { ERROR_CODE_V2_MAP, HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import type { Result } from '../../../core/result'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import type { TextKey } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { toList, toRecord } from '../../../core/util/outside'
import { ValidateUtil } from '../../../core/util/ValidateUtil'
import { isUnanswered } from '../../../things/changes/makeOnce'
import { toast } from '../../../ui/toasts/ToastUtil'
import { isReceiver, readReceiver, tidyAccount } from '../../../things/sharing/receiver'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { DeviceShareStore, getReceivers } from './DeviceShareStore'

const { ERROR_CODE_V2_MAP_UNDEFINED_DATA: isUnknown, ERROR_CODE_V2_MAP_UNDEFINED_PERMISSION: isForbidden } =
  ERROR_CODE_V2_MAP

interface Ask<T> {
  request(): Promise<Result<T>>
  /** Asked once the cloud has done it. Receivers that an answer names, a refusal's too, are taken anyhow. */
  take?(data: T | undefined): void
  /** Asked after a failure, of fresh lists: then only the answer was lost, of this try or of the last one. */
  isDone?(): boolean
  /** One object for all tries of a page. */
  wish?: object
  /** Told in the end, unless there is more to do. */
  success?: TextKey
  /** In place of the cloud's own words, by its number; `other` where it has none. */
  words?: { [code: number]: TextKey | (() => void); other?: TextKey }
  navigation?: ScreenNavigation
}

/** Wishes of which nobody knows whether they have come true. */
const open = new WeakSet<object>()

function tellFailure(failure: unknown, { words = {}, navigation }: Pick<Ask<never>, 'words' | 'navigation'>): void {
  LogUtil.warn('sharing ', 'refused ', HttpErrorCodes._getErrorCode(failure))
  const handler = (code: number) => {
    const word = words[code]
    if (typeof word === 'function') word()
    else if (word) toast(word)
    return Boolean(word)
  }
  const defaultHandler = () => toast(words.other ?? 'OPERATE_FAIL')
  HttpErrorCodes.interceptorWithV2(failure, { handler, defaultHandler }, navigation)
}

/** What has gone wrong: an answer, or the code of one that says why it wasn't all; nothing when it is done. */
async function findFailure<T>({ request, take, isDone, wish }: Ask<T>, isLeft: () => boolean): Promise<unknown> {
  const reply = await request().catch((failure: Result<T>) => failure)
  if (isLeft()) return undefined
  const isRefused = reply?.error !== 0
  const { resultCode, updatedThingList, updatedThing } = toRecord(reply?.data)
  DeviceShareStore.takeReceivers([...toList(updatedThingList), updatedThing])
  if (!isRefused) take?.(reply.data)
  if (!isRefused && !resultCode) return undefined
  if (wish && isUnanswered(reply)) open.add(wish)
  if (isDone && isRefused) await DeviceShareStore.read()
  const mayBeDone = isRefused || (wish && open.has(wish))
  return isLeft() || (mayBeDone && isDone?.()) ? undefined : isRefused ? (reply ?? {}) : resultCode
}

/** Asks the cloud under the loading overlay, and tells what came of it. True when it is done and the page has waited. */
export async function askFor<T>(ask: Ask<T>): Promise<boolean> {
  const { apikey } = currentUserStore
  const isLeft = () => currentUserStore.apikey !== apikey
  const asking = findFailure(ask, isLeft)
  const isAwaited = await LoadingUtil.during(asking)
  const failure = await asking
  if (isLeft()) return false
  if (failure !== undefined) tellFailure(failure, ask)
  else if (ask.success) toast(ask.success)
  return isAwaited && failure === undefined
}

export const shareWords = { [isForbidden]: 'SHARE_ERROR', other: 'SHARE_ERROR' } as const

/** All rights to the timers, or none. */
export const getPermit = (entries: readonly ShareEntry[]): number =>
  entries.every(({ authority }) => authority?.updateTimers ?? true) ? 15 : 0

/** Somebody has taken their time: a share that is over before it begins helps nobody. */
export function isOver(entries: readonly ShareEntry[]): boolean {
  const isPast = entries.some(({ expiredAt }) => expiredAt && expiredAt <= now())
  if (isPast) toast('SHARE_END_PAST')
  return isPast
}

/** What users of a region may name their receivers by. */
function findBrokenRule(account: string, isNumber: boolean): TextKey | undefined {
  const { userRegion } = currentUserStore
  const isEmail = ValidateUtil._validateEmail(account)
  if (userRegion === 'cn') return isNumber ? undefined : 'INVALID_PHONE_NUMBER'
  if (userRegion === 'as' && !account.includes('@')) return isNumber ? undefined : 'INVALID_PHONE_NUMBER'
  return isEmail ? undefined : 'EMAIL_ERROR_INPUT_AGAIN'
}

/** Who is meant, or the text of the rule that the account breaks. `byRegion`: what region it is decides what may be typed. */
export async function checkReceiver(
  typed: string,
  countryCode: string,
  { byRegion = false } = {},
): Promise<{ user: Receiver } | { fault: TextKey }> {
  const account = tidyAccount(typed)
  if (!account) return { fault: 'RECEIVER_ACCOUNT_SHOULD_NOT_EMPTY' }
  if (ValidateUtil._isContainChinese(account)) return { fault: 'RECEIVER_ACCOUNT_ERROR_FORMAT' }
  const known = await readReceiver(account, countryCode)
  const broken = byRegion ? findBrokenRule(account, Boolean(known && 'phoneNumber' in known)) : undefined
  if (broken) return { fault: broken }
  const user = known ?? { phoneNumber: countryCode + account, countryCode } // whom there is, the cloud knows best
  const { email, phoneNumber } = currentUserStore
  return isReceiver(user, { email, phoneNumber }) ? { fault: 'SHARE_FAILED_BY_SHARE_TO_SELF' } : { user }
}

interface Share {
  entries: readonly ShareEntry[]
  user: Receiver
  comment: string
  /** Says at its field that there is no such account. */
  tellUnknown(): void
  /** Who had the devices when the page was opened. */
  before: ReadonlySet<string>
  navigation: ScreenNavigation
}

const toName = (deviceid: string, apikey: unknown): string => `${deviceid} ${apikey}`
export const listShares = (deviceids: readonly string[]): ReadonlySet<string> =>
  new Set(deviceids.flatMap((id) => getReceivers(id).map(({ apikey }) => toName(id, apikey))))

/** Shares devices with one account: all on the same terms, or each on its own. */
export function shareWith(
  { entries, user, comment, tellUnknown, before, navigation }: Share,
  isEachOwn = false,
): Promise<boolean> {
  const share = { user, comment, permit: getPermit(entries) }
  const { expiredAt, authority } = entries[0]!
  const deviceidList = entries.map(({ deviceid }) => deviceid)
  return askFor({
    request: () =>
      isEachOwn
        ? ShareHttp.batchShareDevice({ ...share, deviceidList: [...entries] })
        : ShareHttp.shareDevice({ ...share, deviceidList, expiredAt, authority }),
    isDone: () =>
      deviceidList.every((id) =>
        getReceivers(id).some((person) => isReceiver(user, person) && !before.has(toName(id, person['apikey']))),
      ),
    wish: before,
    success: 'SHARE_SUCCESS',
    words: { ...shareWords, [isUnknown]: tellUnknown },
    navigation,
  })
}
