import { I18n, type TextKey } from '../../../core/texts/I18n'
import { isRecord, toList, toText } from '../../../core/util/outside'
import { tagOf } from '../../../things/changes/ofThing'
import { mergeEdits } from '../../../things/changes/mergeEdits'
import type { Stored } from '../../../things/changes/stored'
import type { RfRemote } from '../../../things/model/DeviceTags'
import { getChannel, getChannels, RfBridgeRemoteUtil } from '../../../things/model/RfBridgeRemoteUtil'
import type { Thing } from '../../../things/model/Thing'
import { ToastUtil, toast } from '../../../ui/toasts/ToastUtil'

// A hub's remotes are a list in one of its tags. None has an id: each is recognised by its channels.

/** A key of a remote: its label under its channel, such as `{ 3: 'Gate' }`. */
export type Button = RfRemote['buttonName'][number]
export const getLabel = (button: Button): string => toText(Object.values(button)[0])
export { getChannel, getChannels }

// Values of `remote_type`.
export const curtain = '5'
export const alarm = '6'
export const doorbell = '7'
/** Labels for the keys of a new remote. Plain remotes have numbers. */
const ownLabels: Readonly<Record<string, readonly TextKey[]>> = {
  [curtain]: ['RF_CURTAIN_OPEN', 'RF_CURTAIN_PAUSE', 'RF_CURTAIN_CLOSE'],
  [alarm]: ['RF_KIND_ALARM'],
  [doorbell]: ['RF_KIND_DOORBELL'],
}
/** The kinds of remotes. Plain remotes differ in the number of their keys. */
export const kinds: readonly { id: string; name: TextKey }[] = [
  { id: '1', name: 'RF_KIND_1' },
  { id: '2', name: 'RF_KIND_2' },
  { id: '3', name: 'RF_KIND_3' },
  { id: '4', name: 'RF_KIND_4' },
  { id: curtain, name: 'RF_KIND_CURTAIN' },
  { id: alarm, name: 'RF_KIND_ALARM' },
  { id: doorbell, name: 'RF_KIND_DOORBELL' },
]
const createLabels = (kind: string): string[] =>
  ownLabels[kind]?.map((key) => I18n.t(key)) ??
  Array.from({ length: Number(kind) }, (_, place) => I18n.t('BUTTON_NUMBER', { number: place + 1 }))

/** The remotes that a hub has learned. */
export const remotesOf = (thing: Thing): Stored<RfRemote[]> =>
  tagOf<RfRemote[]>(thing, 'zyx_info', (raw) => toList(raw))

/** Identifies a remote by its channels or, if another client has left it without keys, by its name. */
export const identify = (remote: RfRemote): string =>
  RfBridgeRemoteUtil.getRfChlsStringFromZyxInfo(remote) || toText(remote.name)
/** Whether an entry of the stored list is this remote. */
export const isRemote =
  (remote: RfRemote) =>
  (entry: RfRemote): boolean =>
    isRecord(entry) && identify(entry) === identify(remote)

/** Whether the hub has room for another remote. Shows a message if not. */
export function hasRoom(thing: Thing, remotes: readonly unknown[]): boolean {
  const maxCount = RfBridgeRemoteUtil.getRfBridgeMaxRemoteCount(thing)
  const isFree = remotes.length < maxCount
  if (!isFree) ToastUtil.showToast(I18n.t('HUBS_REMOTE_MAX_ADD').replace('%d', String(maxCount)))
  return isFree
}

const labelsOf = ({ buttonName }: RfRemote): Record<number, string> =>
  Object.assign({}, ...toList(buttonName).filter(isRecord))
/** Puts the user's changes into the newest record, as another phone may have changed other keys. */
export function mergeRemote(opened: RfRemote, mine: RfRemote, now: RfRemote): RfRemote {
  const labels = mergeEdits(labelsOf(opened), labelsOf(mine), labelsOf(now))
  const buttonName = toList<Button>(now.buttonName).map((button) =>
    isRecord(button) ? { [getChannel(button)]: labels[getChannel(button)]! } : button,
  )
  return { ...mergeEdits(opened, mine, now), buttonName }
}

/** Saves a changed remote. False if it fails, or another phone has deleted the remote. */
export async function changeRemote(thing: Thing, remote: RfRemote, next: RfRemote): Promise<boolean> {
  let isThere = true
  const isDone = await remotesOf(thing).change((remotes) => {
    isThere = remotes.some(isRemote(remote))
    return remotes.map((entry) => (isRemote(remote)(entry) ? mergeRemote(remote, next, entry) : entry))
  })
  if (isDone && !isThere) toast('REMOTE_GONE')
  return isDone && isThere
}

/** A new remote gets the lowest channels that no other remote and no schedule uses. */
export function createRemote(
  name: string,
  kind: string,
  remotes: readonly RfRemote[],
  taken: ReadonlySet<number>,
): RfRemote {
  const used = remotes.filter((one) => isRecord(one)).flatMap(getChannels)
  let rfChl = -1
  const findFree = () => {
    do rfChl++
    while (used.includes(rfChl) || taken.has(rfChl))
    return rfChl
  }
  return { name, remote_type: kind, buttonName: createLabels(kind).map((label) => ({ [findFree()]: label })) }
}
