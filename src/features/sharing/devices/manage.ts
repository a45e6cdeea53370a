import { type Authority, ShareHttp } from '../../../connectivity/devices/ShareHttp'
import { deleteOrGone } from '../../../connectivity/http/deleteOrGone'
import { ERROR_CODE_V2_MAP } from '../../../core/errors/codes'
import type { ScreenNavigation } from '../../../core/module'
import type { Result } from '../../../core/result'
import { I18n } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { isRecord, toList, toText } from '../../../core/util/outside'
import { readItem } from '../../../things/changes/readItem'
import { isSame } from '../../../things/changes/mergeEdits'
import { type Stored, stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { requireWholeHome, wholeHome } from '../../../things/model/wholeHome'
import { getEnd, getPersonName } from '../../../things/sharing/people'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { changeReceivers, DeviceShareStore, findThing, getOwnThings, getReceivers } from './DeviceShareStore'
import { rules } from './parts'
import { changeShares } from './share'

/** The cloud's code for a share that is over. */
const { ERROR_CODE_V2_MAP_UNDEFINED_DATA: shareOverCode } = ERROR_CODE_V2_MAP

/** What the owner has agreed with one receiver of one device. */
export interface Agreement {
  comment: string
  expiredAt?: number
  /** Older shares have single rights in its place. */
  authority?: Authority
}

/** The cloud's record of the person with whom the device is shared; undefined if it isn't shared with them. */
export const findReceiver = (deviceid: string, apikey: string): Params | undefined =>
  getReceivers(deviceid).find((one) => one['apikey'] === apikey)

/** The devices that the user shares with a person, in all homes. */
export const listDevicesOf = (apikey: string): readonly Thing[] =>
  getOwnThings().filter(({ deviceid }) => findReceiver(deviceid, apikey))

const toAgreement = (person: Params | undefined): Agreement | undefined =>
  person && {
    comment: toText(person['comment']),
    expiredAt: getEnd(person),
    authority: person['authority'],
  }
export const mayUpdateTimers = ({ authority }: Agreement, person: Params): boolean =>
  authority?.updateTimers ?? Boolean(person['permit'] ?? true)

/** Whether all devices behind hubs are known; a large home loads in pages. */
const hasAll = (): boolean => DeviceShareStore.state === 'read' || Boolean(wholeHome())
/** The devices behind these hubs that are shared with this person, too. */
function findParts(deviceids: readonly string[], apikey: string): string[] {
  const hubs = deviceids.flatMap((id) => findThing(id) ?? [])
  const parts = new Set(hubs.flatMap(rules.ofExistingShare))
  return [...parts].filter((id) => !deviceids.includes(id) && findReceiver(id, apikey))
}

/** Fields whose entries don't depend on each other: two phones may change one each. */
const records = ['authority'] as const

/** Gives the hub's new end and rights to the devices that were shared with it. Their comments stay. */
async function changeParts(hub: string, apikey: string, next: Agreement, fresh: Agreement): Promise<Result> {
  const { expiredAt, authority } = next
  const isKept = isSame({ expiredAt, authority }, { expiredAt: fresh.expiredAt, authority: fresh.authority })
  if (isKept || (hasAll() && !findParts([hub], apikey).length)) return { error: 0 }
  const failure = await DeviceShareStore.read()
  if (failure) return failure
  const changePart = async (part: string): Promise<Result> => {
    const { comment } = toAgreement(findReceiver(part, apikey))!
    const reply = await ShareHttp.modifiedShare({ deviceid: part, apikey, comment, expiredAt, authority })
    if (reply.error === 0) changeAgreement(part, apikey, { authority, expiredAt: expiredAt ?? null })
    return reply.error === shareOverCode ? { error: 0 } : reply
  }
  const replies = await Promise.all(findParts([hub], apikey).map(changePart))
  return replies.find(({ error }) => error) ?? { error: 0 }
}

/** How a share is read and written. It is read again before it is written, as other phones may have changed it. */
export const agreementOf = (deviceid: string, apikey: string): Stored<Agreement | undefined> => ({
  records,
  ...stored<Agreement | undefined>({
    key: `share of ${deviceid} with ${apikey}`,
    getKnown: () => toAgreement(findReceiver(deviceid, apikey)),
    async read() {
      const { shareTo } = await readItem({ itemType: 1, deviceid }, 'shareTo')
      const receivers = toList(shareTo).filter(isRecord)
      const person = receivers.find((one) => one['apikey'] === apikey)
      if (person) return toAgreement(person)
      changeReceivers(deviceid, () => receivers)
      throw { error: shareOverCode }
    },
    async write(next, fresh) {
      const reply = await changeParts(deviceid, apikey, next, fresh)
      return reply.error ? reply : ShareHttp.modifiedShare({ deviceid, apikey, ...next, comment: next.comment.trim() })
    },
    show: (next) =>
      next &&
      changeAgreement(deviceid, apikey, {
        ...next,
        comment: next.comment.trim(),
        expiredAt: next.expiredAt ?? null,
      }),
    check: ({ expiredAt }) => (expiredAt && expiredAt <= now() ? 'SHARE_END_PAST' : undefined),
  }),
})

/** Changes what the app shows of a share, after the cloud has accepted the change. */
export const changeAgreement = (deviceid: string, apikey: string, change: Params): void =>
  changeReceivers(deviceid, (all) => all.map((one) => (one['apikey'] === apikey ? { ...one, ...change } : one)))

const removeReceiver = (deviceid: string, apikey: string): void =>
  changeReceivers(deviceid, (all) => all.filter((one) => one['apikey'] !== apikey))

/** Asks whether the sharing of these devices with a person may end. `hasParts`: some are behind a hub that is shared. */
function askToEnd(person: Params, deviceids: readonly string[], hasParts: boolean): Promise<boolean> {
  const { length: count } = deviceids
  const whatEnds = hasParts ? I18n.t('SHARE_END_WITH_PARTS', { count }) : I18n.t('AFTER_CANCELING_TIPS_TWO')
  const hasTimers = deviceids.some((id) => toList(findThing(id)?.params['timers']).length)
  return DialogUtil.askWarnDialog({
    title: I18n.t('SHARE_ASK_END', { name: getPersonName(person) }),
    desc: hasTimers ? `${whatEnds}\n${I18n.t('SHARE_TIMERS_STAY')}` : whatEnds,
    confirmText: I18n.t('CANCEL_SHARING'),
    cancelText: I18n.t('SHARE_KEEP'),
    isDanger: true,
  })
}

/** Pages about one share. */
const aboutShare = [
  'DeviceShareManage',
  'PersonDevicesScreen',
  'ShareInfoManagerScreen',
  'ShareInfoPairManagerScreen',
  'ViewSharedDeviceScreen',
]
const receiversPage = 'ShareDeviceToUserListScreen'
/** The navigation with the list of open pages. */
type Stack = ScreenNavigation & { getState(): { routes: { name: string }[] } }

/** Closes the pages about a share that has ended, and the list of the device's receivers if it is empty now. */
export function leaveShare(navigation: ScreenNavigation, deviceid: string): void {
  const { routes } = (navigation as Stack).getState()
  const closing = getReceivers(deviceid).length ? aboutShare : [...aboutShare, receiversPage]
  navigation.pop(routes.length - 1 - routes.findLastIndex(({ name }) => !closing.includes(name)))
}

/** Which devices are no longer shared, and with whom. */
interface End {
  deviceids: string[]
  person: Params
}

/** Asks, then ends the sharing of devices with a person, also of those behind hubs. True if that has worked. */
export async function endShares({ deviceids: named, person }: End): Promise<boolean> {
  const apikey = person['apikey'] as string
  if (!hasAll() && !(await requireWholeHome())) return false
  const deviceids = [...named, ...findParts(named, apikey)]
  if (!(await askToEnd(person, deviceids, deviceids.length > named.length))) return false
  const [deviceid, ...others] = deviceids as [string]
  const request = () =>
    others.length
      ? ShareHttp.batchDeleteShare({ deviceidList: deviceids, apikey })
      : ShareHttp.deleteShare({ deviceid, apikey })
  const isDone = await changeShares(() => deleteOrGone(request), { success: 'CANCEL_SHARE_HOME_SUCCESS' })
  if (isDone) deviceids.forEach((id) => removeReceiver(id, apikey)) // the answer needn't name the remaining receivers
  return isDone
}
