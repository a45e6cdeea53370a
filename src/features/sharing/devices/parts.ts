import type { ShareEntry } from '../../../connectivity/devices/ShareHttp'
import { toList } from '../../../core/util/outside'
import { is88SubDevice } from '../../../things/model/is88SubDevice'
import type { Thing } from '../../../things/model/Thing'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { findThing, listBehind } from './DeviceShareStore'

/** Returns the ids of the devices behind a hub that are shared with it. */
type Rule = (hub: Thing) => string[]

/** Hubs that send for infrared remotes. */
const blasters = [96, 109]
/** Whether the hub sends infrared signals for remotes. */
export const sendsForRemotes = ({ uiid }: Thing): boolean => blasters.includes(uiid)

const getIds = (list: unknown): string[] =>
  toList<{ deviceid?: string } | null>(list).flatMap((one) => one?.deviceid || [])

/** Which devices behind a hub are shared with it: all, if its type allows that, or its infrared remotes. */
interface Wanted {
  all: boolean
  remotes?: boolean
}
function listWanted(hub: Thing, { all, remotes = sendsForRemotes(hub) }: Wanted): string[] {
  const takesAll = all && hub.template.settingTemplate.supportShareSubDevice
  return getIds(listBehind(hub).filter((part) => takesAll || (remotes && is88SubDevice(part))))
}

/** Whether the user chooses which of the devices behind the hub are shared. */
export const choosesParts = (hub: Thing): boolean => DeviceFunctionCreator.isSupportShareDeviceSelfSelectSubDevice(hub)

/** Which devices behind a hub are shared with it, for each way of sharing. */
export const rules = {
  toAccount: (hub: Thing) => listWanted(hub, { all: !choosesParts(hub) }),
  onCard: (hub: Thing) => listWanted(hub, { all: true }),
  /** `ShareSettingScreen`, which shares by account, WeChat or WhatsApp. */
  onSettingPage: (isWeChat: boolean) => (hub: Thing) =>
    listWanted(hub, { all: isWeChat || !hub.template.settingTemplate.supportShareSubDeviceAlone }),
  /** Pages about an existing share: all devices that may have been shared with the hub. */
  ofExistingShare: (hub: Thing) => listWanted(hub, { all: true, remotes: true }),
  /** The page that shares several devices at once. */
  ofSeveralDevices: (hub: Thing) =>
    listWanted(hub, { all: !hub.template.settingTemplate.userSettingNotSupportShareSubDevice, remotes: true }),
}

/** Keeps the first entry for each device, which is what the user has chosen. */
export function removeDuplicates(entries: readonly ShareEntry[]): ShareEntry[] {
  const seen = new Set<string>()
  return entries.filter(({ deviceid }) => !seen.has(deviceid) && seen.add(deviceid))
}

/** Adds the devices behind the hubs in the list, each on its hub's terms. */
export const withParts = (entries: readonly ShareEntry[], getParts: Rule): ShareEntry[] =>
  removeDuplicates([
    ...entries,
    ...entries.flatMap(({ deviceid, ...terms }) => {
      const hub = findThing(deviceid)
      return hub ? getParts(hub).map((id) => ({ deviceid: id, ...terms })) : []
    }),
  ])

/** All devices behind a hub that can be shared with it. */
export const listParts = (hub: Thing): string[] => rules.onCard(hub)

/** What a page is to share: one device or several, and those behind them. */
export interface Offer {
  thing: Thing
  deviceidList?: readonly { deviceid: string }[]
  /** What was chosen of the devices behind a hub; without it the hub's type decides. */
  subDeviceidList?: readonly { deviceid?: string }[]
  expiredAt?: number | null
  authority?: boolean | null
}

/** The devices to share, with their terms. `isCard`: only those behind a hub that were chosen. */
export function getEntries(offer: Offer, getParts: Rule, isCard = false): ShareEntry[] {
  const { thing, deviceidList = [], subDeviceidList, expiredAt, authority } = offer
  const toEntry = (deviceid: string): ShareEntry => ({
    deviceid,
    ...(expiredAt && { expiredAt }),
    ...(typeof authority === 'boolean' && { authority: { updateTimers: authority } }),
  })
  const devices = getIds(deviceidList.length ? deviceidList : [thing]).map(toEntry)
  const isChosen = isCard && subDeviceidList
  return removeDuplicates([
    ...(isChosen ? devices : withParts(devices, getParts)),
    ...getIds(subDeviceidList).map(toEntry),
  ])
}
