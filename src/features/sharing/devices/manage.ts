import { type Authority, ShareHttp } from '../../../connectivity/devices/ShareHttp'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { isRecord, toList, toText } from '../../../core/util/outside'
import { readItem } from '../../../things/changes/ofThing'
import { type Stored, stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { getEnd, getPersonName } from '../../../things/sharing/people'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { changeReceivers, getOwnThings, getReceivers } from './DeviceShareStore'
import { askFor } from './share'

/** What the owner has settled with one receiver of one device. */
export interface Agreement {
  comment: string
  expiredAt?: number
  /** Older shares have single rights in its place. */
  authority?: Authority
}

export const findReceiver = (deviceid: string, apikey: string): Params | undefined =>
  getReceivers(deviceid).find((one) => one['apikey'] === apikey)

/** What a person has of the user's, in all homes. */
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

/** Other phones of the owner may be at the same share, so it is read again before it is written. */
export const agreementOf = (deviceid: string, apikey: string): Stored<Agreement | undefined> =>
  stored<Agreement | undefined>({
    key: `share of ${deviceid} with ${apikey}`,
    known: () => toAgreement(findReceiver(deviceid, apikey)),
    async read() {
      const { shareTo } = await readItem({ itemType: 1, deviceid })
      const receivers = toList(shareTo).filter(isRecord)
      const person = receivers.find((one) => one['apikey'] === apikey)
      if (person) return toAgreement(person)
      changeReceivers(deviceid, () => receivers)
      throw { error: 405 } // it has ended meanwhile
    },
    write: (next) => ShareHttp.modifiedShare({ deviceid, apikey, ...next }),
    keep: (next) => changeAgreement(deviceid, apikey, { ...next, expiredAt: next?.expiredAt ?? null }),
    check: ({ expiredAt }) => (expiredAt && expiredAt <= now() ? 'SHARE_END_PAST' : undefined),
  })

export const changeAgreement = (deviceid: string, apikey: string, change: Params): void =>
  changeReceivers(deviceid, (all) => all.map((one) => (one['apikey'] === apikey ? { ...one, ...change } : one)))

const remove = (deviceid: string, apikey: string): void =>
  changeReceivers(deviceid, (all) => all.filter((one) => one['apikey'] !== apikey))

const askToEnd = (name: string): Promise<boolean> =>
  DialogUtil.askWarnDialog({
    title: I18n.t('SHARE_ASK_END', { name }),
    desc: I18n.t('AFTER_CANCELING_TIPS_TWO'),
    confirmText: I18n.t('CONFIRM'),
    cancelText: I18n.t('CANCEL'),
    isDanger: true,
  })

interface End {
  deviceids: string[]
  person: Params
  navigation: ScreenNavigation
}

/** Takes devices back from somebody, after a question; true when they are gone from there. */
export async function endShares({ deviceids, person, navigation }: End): Promise<boolean> {
  const apikey = person['apikey'] as string
  if (!(await askToEnd(getPersonName(person)))) return false
  const [deviceid, ...others] = deviceids as [string]
  return askFor({
    request: () =>
      others.length
        ? ShareHttp.batchDeleteShare({ deviceidList: deviceids, apikey })
        : ShareHttp.deleteShare({ deviceid, apikey }),
    take: () => deviceids.forEach((id) => remove(id, apikey)), // the answer needn't name who is left
    isDone: () => deviceids.every((id) => !findReceiver(id, apikey)),
    success: 'CANCEL_SHARE_HOME_SUCCESS',
    navigation,
  })
}
