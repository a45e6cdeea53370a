import { type Receiver, type ShareEntry, ShareHttp } from '../../../connectivity/devices/ShareHttp'
import { ERROR_CODE_V2_MAP } from '../../../core/errors/codes'
import { messages } from '../../../core/errors/messages'
import type { Result } from '../../../core/result'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import type { TextKey } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { toList, toRecord } from '../../../core/util/outside'
import { ValidateUtil } from '../../../core/util/ValidateUtil'
import { sendOnce } from '../../../things/changes/makeOnce'
import { ask } from '../../../things/model/askCloud'
import { toast } from '../../../ui/toasts/ToastUtil'
import { isReceiver, readReceiver, tidyAccount } from '../../../things/sharing/receiver'
import { DeviceShareStore, getReceivers } from './DeviceShareStore'

const { ERROR_CODE_V2_MAP_UNDEFINED_DATA: unknownAccountCode, ERROR_CODE_V2_MAP_UNDEFINED_PERMISSION: forbiddenCode } =
  ERROR_CODE_V2_MAP

/** The text for a refused share; undefined if the cloud's refusal has a text of its own. */
export const nameRefusal = ({ error }: Result): TextKey | undefined =>
  messages[error] && error !== forbiddenCode ? undefined : 'SHARE_ERROR'

/** Sends a request that changes shares, and stores the receivers that the answer names. True when all of it is done. */
export async function changeShares(request: () => Promise<Result>, words: Parameters<typeof ask>[1]): Promise<boolean> {
  const send = async () => {
    const reply = await request()
    const { resultCode, updatedThingList, updatedThing } = toRecord(reply.data)
    return { error: reply.error || Number(resultCode) || 0, things: [...toList(updatedThingList), updatedThing] }
  }
  const reply = await ask(send, { ...words, reload: () => DeviceShareStore.read() })
  if (reply) DeviceShareStore.takeReceivers(reply.things)
  return Boolean(reply)
}

/** The cloud's number for the rights to a device's timers: all or none. */
export const getPermit = (entries: readonly ShareEntry[]): number =>
  entries.every(({ authority }) => authority?.updateTimers ?? true) ? 15 : 0

/** Whether the chosen end of a share has passed while the page was open: then the user is told so. */
export function isOver(entries: readonly ShareEntry[]): boolean {
  const isPast = entries.some(({ expiredAt }) => expiredAt && expiredAt <= now())
  if (isPast) toast('SHARE_END_PAST')
  return isPast
}

/** The text of the rule that the typed account breaks. Some regions want a phone number, others an email address. */
function findBrokenRule(account: string, isNumber: boolean): TextKey | undefined {
  const { userRegion } = currentUserStore
  const isEmail = ValidateUtil._validateEmail(account)
  if (userRegion === 'cn') return isNumber ? undefined : 'INVALID_PHONE_NUMBER'
  if (userRegion === 'as' && !account.includes('@')) return isNumber ? undefined : 'INVALID_PHONE_NUMBER'
  return isEmail ? undefined : 'EMAIL_ERROR_INPUT_AGAIN'
}

/** The receiver, or the text of the rule that the typed account breaks. `byRegion`: also checks the rules of the user's region. */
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
  const user = known ?? { phoneNumber: countryCode + account, countryCode } // the cloud knows whether there is such an account
  const { email, phoneNumber } = currentUserStore
  return isReceiver(user, { email, phoneNumber }) ? { fault: 'SHARE_FAILED_BY_SHARE_TO_SELF' } : { user }
}

/** What is shared, and with whom. */
interface Share {
  entries: readonly ShareEntry[]
  user: Receiver
  comment: string
  /** Says at its field that there is no such account. */
  tellUnknown(): void
}

/** Shares devices with one account: all on the same terms, or each on its own. */
export function shareWith({ entries, user, comment, tellUnknown }: Share, isEachOwn = false): Promise<boolean> {
  const share = { user, comment, permit: getPermit(entries) }
  const { expiredAt, authority } = entries[0]!
  const deviceidList = entries.map(({ deviceid }) => deviceid)
  const request = () =>
    isEachOwn
      ? ShareHttp.batchShareDevice({ ...share, deviceidList: [...entries] })
      : ShareHttp.shareDevice({ ...share, deviceidList, expiredAt, authority })
  const hasAll = () => deviceidList.every((id) => getReceivers(id).some((one) => isReceiver(user, one)))
  const hadAll = hasAll() // then the cloud refuses, and the old shares say nothing of this one
  const hasArrived = async () => !hadAll && !(await DeviceShareStore.read()) && hasAll()
  return changeShares(() => sendOnce(request, hasArrived), {
    success: 'SHARE_SUCCESS',
    failure(reply) {
      if (reply.error !== unknownAccountCode) return nameRefusal(reply)
      tellUnknown()
      return true
    },
  })
}
