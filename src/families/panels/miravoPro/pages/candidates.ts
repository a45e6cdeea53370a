import { ThingHttp } from '../../../../connectivity/devices/ThingHttp'
import { HomeHttp } from '../../../../connectivity/homes/HomeHttp'
import { I18n } from '../../../../core/texts/I18n'
import { isRecord, toList, toNumber, toRecord } from '../../../../core/util/outside'
import { getPlaceName, type Home, homeStore } from '../../../../things/model/HomeStore'
import { storeWorld } from '../../../../things/model/storeWorld'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { SceneStore } from '../../../../things/scenes/SceneStore'
import { DeviceTemplateRegistry } from '../../../../things/templates/DeviceTemplateRegistry'
import type { Params } from '../../../../things/templates/template'
import { type Related, relationTypes } from '../relation'
import { getThermostats } from '../thermostat/record'
import { type Kind, pageIds, pageOf } from './content'
import { getMeters } from './items'

/** How an entry looks in the list of choices. */
export const SUPPORT_TYPE = {
  CHECKED: 'checked',
  UN_CHECKED: 'unchecked',
  /** Chosen, and it has to stay. */
  CHECK_NO_CHOOSE: 'fixed',
  DISABLE: 'disabled',
} as const
export type SupportType = (typeof SUPPORT_TYPE)[keyof typeof SUPPORT_TYPE]
const { CHECKED, UN_CHECKED, CHECK_NO_CHOOSE, DISABLE } = SUPPORT_TYPE

/** A thing or scene that can be put on a page of the panel. */
export interface Candidate extends Related {
  home: string
  /** The panel can't show its type. */
  isUnknown?: boolean
  isMatter?: boolean
  parentId?: string
  /** Of a Matter bridge: the devices behind it. */
  subDevices?: readonly string[]
}

/** The name under which the cloud lists the types that this panel can show. */
export const getSupportUiidsByMiravouiid = (uiid: number): string => `miravo-${uiid}`
/** Requests the device types that this panel can show. */
export async function readSupported({ uiid, params }: Thing): Promise<number[]> {
  const version = String(params['appVersion'] ?? '')
  const { error, data } = await ThingHttp.getSupportUiids({ type: getSupportUiidsByMiravouiid(uiid), version })
  if (error !== 0) throw { error }
  return toList<unknown>(data?.uiids).map((one) => Number(isRecord(one) ? one['uiid'] : one))
}

const device = 1
const group = 3
/** A device or group, from the current home or from the cloud. */
interface Found extends Pick<Candidate, 'id' | 'name' | 'online' | 'parentId' | 'subDevices'> {
  isGroup: boolean
  uiid: number
  familyid: string
  roomid?: string
}
function toCandidate({ isGroup, roomid, ...found }: Found): Candidate {
  const { familyid, uiid, parentId } = found
  const ofDevice = parentId ? relationTypes.subDevice : relationTypes.device
  return {
    ...found,
    type: isGroup ? relationTypes.group : ofDevice,
    home: getPlaceName({ familyid, roomid }) ?? '',
    index: 0,
    isMatter: Boolean(DeviceTemplateRegistry.getDeviceTemplate(uiid).device.matterSupport),
  }
}

/**
 * The devices and groups of the current home, without a request, as a large home takes long to read. What is lent to the user is
 * left out: the whole family can use the panel.
 */
const listCurrentHome = (): Candidate[] =>
  ThingsStore.thingsList
    .filter(({ itemType, sharedBy }) => (itemType === device || itemType === group) && !sharedBy)
    .map(({ groupThing: isGroup, groupId, deviceid, name, online, uiid, family, params, subDevices }) =>
      toCandidate({
        isGroup,
        id: isGroup ? groupId : deviceid,
        name,
        familyid: homeStore.currentHome.id!,
        roomid: family.roomid,
        online: isGroup || online,
        uiid,
        parentId: isGroup ? undefined : params['parentid'],
        subDevices: isGroup ? [] : subDevices.map((one) => one.deviceid),
      }),
    )

/** Requests the devices and groups of another home, without those that are lent to the user. */
async function readHome(familyid: string): Promise<Candidate[]> {
  const items = await HomeHttp.httpReadTheHomeThingList({ familyid })
  if (!items) throw { error: -1 }
  await storeWorld.loadTypes(items)
  const uiids = new Map<unknown, number>(
    items.map(({ itemData }) => [itemData['deviceid'], toNumber(toRecord(itemData['extra'])['uiid'])]),
  )
  return items
    .filter(({ itemType, itemData }) => (itemType === device || itemType === group) && !itemData['sharedBy'])
    .map(({ itemType, itemData }) => {
      const { name, online = true, params, deviceid, id = deviceid, mainDeviceId } = itemData
      const { parentid: parentId, subDevices } = toRecord(params)
      return toCandidate({
        isGroup: itemType === group,
        id,
        name,
        familyid,
        roomid: toRecord(itemData['family'])['roomid'],
        online,
        uiid: uiids.get(mainDeviceId ?? deviceid) ?? 0,
        parentId,
        subDevices: toList<Params>(subDevices).map((one) => one?.['deviceid']),
      })
    })
}

const isCurrent = ({ id }: { id: string }): boolean => id === homeStore.currentHome.id

/** What can be put on a page, as far as it is known without a request: devices and groups only of the current home. */
export const listCandidates: Record<Kind, (panel: Thing) => Candidate[]> = {
  device: () => (homeStore.ownHomeList.some(isCurrent) ? listCurrentHome() : []),
  scene() {
    const scenes = SceneStore.getNormalSceneList(SceneStore.sceneList).filter((one) => one.isBelongToCurrenUser)
    return scenes.map(({ id, name, familyName: home }) => ({ type: 'scene', index: 0, id: id!, name, home }))
  },
  /**
   * A meter that belongs to two homes is listed once: with the record that the panel already shows, else with the later
   * one.
   */
  energy(panel) {
    const shown = pageOf(panel, 'energy', 0).getKnown().items
    const all = getMeters(panel)
    const known = all.filter(({ recordId }) => shown.some(({ id }) => id === recordId))
    const meters = new Map([...all, ...known].map((one) => [one.deviceid, one]))
    return [...meters.values()].map(({ recordId: id, name, home, uiid, online }) => ({
      type: relationTypes.device,
      index: 0,
      id,
      name,
      home,
      uiid,
      online,
    }))
  },
}

export const getOtherHomes = (): Home[] => homeStore.ownHomeList.filter((home) => !isCurrent(home))
/** Requests the devices and groups of the other homes, home by home. Throws if one can't be read. */
export const readOtherHomes = (): Promise<Candidate[][]> => Promise.all(getOtherHomes().map(({ id }) => readHome(id)))

/** The devices of one home; those that the panel can't show come last. */
export function sortForPanel(panel: Thing, home: readonly Candidate[], supported: readonly number[]): Candidate[] {
  const all = home.filter(({ id }) => id !== panel.deviceid)
  const isKnown = ({ uiid }: Candidate) => supported.includes(uiid!)
  return [...all.filter(isKnown), ...all.filter((one) => !isKnown(one)).map((one) => ({ ...one, isUnknown: true }))]
}

/**
 * Whether a candidate is ticked when the list opens for `editedPages`, and whether the user can change that; if not, also
 * why.
 */
export function getSupportType(
  panel: Thing,
  kind: Kind,
  editedPages: readonly number[],
  candidate: Candidate,
): [SupportType, why?: string] {
  const isOnPage = (page: number) =>
    pageOf(panel, kind, page)
      .getKnown()
      .items.some((item) => item.id === candidate.id)
  const place = editedPages.find(isOnPage)
  if (place !== undefined) {
    const needed = getThermostats(panel).flatMap((one) => [one.trigger, ...one.operations])
    const isNeeded = kind === 'device' && needed.includes(candidate.id)
    if (isNeeded) return [CHECK_NO_CHOOSE, I18n.t('PAGE_NEEDED')]
    return editedPages.length > 1 ? [CHECKED, describePage(panel, kind, place)] : [CHECKED]
  }
  const other = kind === 'energy' ? undefined : pageIds.find(isOnPage)
  if (other !== undefined) return [DISABLE, describePage(panel, kind, other)]
  return candidate.isUnknown ? [DISABLE, I18n.t('DEVICE_NOT_SUPPORT_TITLE')] : [UN_CHECKED]
}

/** The name of a page, or its number if it has none. */
export const getPageName = (panel: Thing, kind: Kind, id: number): string =>
  pageOf(panel, kind, id).getKnown().name || I18n.t('PAGE_NUMBER', { number: id + 1 })

const describePage = (panel: Thing, kind: Kind, id: number): string =>
  I18n.t('PAGE_OTHER', { page: getPageName(panel, kind, id) })

/**
 * The candidates that a press ticks or unticks. A Matter bridge brings all devices behind it. A single device brings
 * its bridge, which stays as long as another device needs it.
 */
export function findToggled(
  all: readonly Candidate[],
  pressed: Candidate,
  isPicked: (one: Candidate) => boolean,
): [Candidate, isOn: boolean][] {
  const isOn = !isPicked(pressed)
  const isNeeded = ({ subDevices }: Candidate) =>
    all.some((one) => one !== pressed && subDevices?.includes(one.id) && isPicked(one))
  const others = all.filter(
    (one) => one !== pressed && one.isMatter && (one.parentId === pressed.id || one.subDevices?.includes(pressed.id)),
  )
  return [[pressed, isOn], ...others.map((one): [Candidate, boolean] => [one, isOn || isNeeded(one)])]
}
