import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { readWhole } from '../../../connectivity/http/failure'
import { attempt } from '../../../core/launch/attempt'
import { changeRecord, homeLifetime } from '../../../things/changes/changeRecord'
import { makeOnce } from '../../../things/changes/makeOnce'
import { isSame } from '../../../things/changes/mergeEdits'
import { guardThing } from '../../../things/command/guardThing'
import { ask } from '../../../things/model/askCloud'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { GroupEntity } from '../../../things/model/GroupEntity'
import { homepage, reloadHome } from '../../../things/model/homepage'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { agreeOnScenes } from '../../../things/scenes/agreeOnScenes'
import type { Params } from '../../../things/templates/template'
import { findCurrent, toCurrent } from '../../../things/model/useCurrentThing'

/** A device that can be in the group, and whether it is ticked. */
export interface MemberRow {
  deviceid: string
  deviceEntity: Thing
  selected: boolean
}
/** By device id: whether the user wants the device in the group. */
export type Choices = ReadonlyMap<string, boolean>

const getMemberIds = (thing: Thing): string[] =>
  ((thing as Partial<GroupEntity>).deviceList ?? []).map(({ deviceid }) => deviceid)

/** The device that leads the group: its main device or, if that is gone, another member. A single device leads itself. */
export function findMainDevice(thing: Thing): Thing | undefined {
  if (!thing.groupThing) return thing
  const members = (thing as Partial<GroupEntity>).deviceList ?? []
  const main = members.find(({ deviceid }) => deviceid === thing.mainDeviceId) ?? members[0]
  return main ?? ThingsStore.findDeviceEntityById(thing.mainDeviceId)
}

/** The devices to choose from for a group: the main device, then all others that can join it. */
export function getRows(thing: Thing, choices: Choices): MemberRow[] {
  const main = findMainDevice(thing)
  const members = getMemberIds(thing)
  const isCandidate = (device: Thing): boolean => {
    const { groupHandler } = device.template.settingTemplate
    if (device.uiid !== thing.uiid || device === main || (groupHandler && !groupHandler(device, thing))) return false
    if (members.includes(device.deviceid)) return true // it may leave, whatever has changed since it joined
    // Motors don't understand commands for lamps. Scenes may switch a group, which isn't allowed for shared devices.
    return device.protocol.work === main?.protocol.work && !device.sharedBy
  }
  const rows = [...(main ? [main] : []), ...ThingsStore.getDevices().filter(isCandidate)].map((deviceEntity) => {
    const { deviceid } = deviceEntity
    return { deviceid, deviceEntity, selected: choices.get(deviceid) ?? members.includes(deviceid) }
  })
  return thing.template.settingTemplate.getCustomDeviceDescriptionList?.(rows) ?? rows
}

/** Adds the main device to the ids of a group's members. */
const withMain = (ids: readonly string[], mainId?: string): string[] => [...new Set(mainId ? [...ids, mainId] : ids)]

/** Adapts scenes that switch the group if new members have channels that exclude each other. False if the user refuses. */
async function adaptScenes(group: Thing, choices: Choices): Promise<boolean> {
  const members = getMemberIds(group)
  const joining = ThingsStore.getDevices().filter(({ deviceid: id }) => choices.get(id) && !members.includes(id))
  if (!joining.some(({ protocol }) => protocol.lockObject?.hasEnableLock || protocol.lockObject?.lock)) return true
  const allow = (params: Params) => joining.reduce((next, thing) => guardThing(thing, next) ?? next, params)
  const change = await agreeOnScenes(group, allow, 'LOCK_SCENES')
  return Boolean(await change?.())
}

/** Adds devices to a group and removes others. Changes that another phone has made meanwhile stay. */
export async function changeMembers(group: Thing, choices: Choices): Promise<boolean> {
  const { groupId } = group
  if (!(await adaptScenes(group, choices))) return false
  const changed = await ask(() =>
    changeRecord({
      key: `members of ${groupId}`,
      async read() {
        await homepage()
        const current = findCurrent(group)
        if (!current && !ThingsStore.isKnownWhole) throw { error: 405 }
        return current && getMemberIds(current) // if the group is gone, its page has said so
      },
      change(members) {
        if (!members) return undefined
        const isNew = (id: string) => !members.includes(id) && ThingsStore.findDeviceEntityById(id)
        const added = [...choices].flatMap(([id, isWanted]) => (isWanted && isNew(id) ? id : []))
        const main = findMainDevice(toCurrent(group))
        return withMain([...members.filter((id) => choices.get(id) !== false), ...added], main?.deviceid)
      },
      write: (deviceidList) => ThingHttp.editGroupDevice({ id: groupId, deviceidList: deviceidList! }),
      toPlain: (ids) => ids && [...ids].sort(), // the home lists them in its own order
      lifetime: homeLifetime,
    }),
  )
  if (!changed?.record) return false
  const current = findCurrent(group) as GroupEntity | undefined
  if (current) current.deviceList = changed.record.flatMap((id) => ThingsStore.findDeviceEntityById(id) ?? [])
  reloadHome()
  toast('SUCCED')
  return true
}

/** The groups of the home, among which a new one is found if the cloud's answer is lost. */
const listGroups = () =>
  ThingsStore.thingsList.flatMap(({ groupThing, groupId: id, name, mainDeviceId }) =>
    groupThing ? { id, name, mainDeviceId } : [],
  )

/** Whether there is a group of just these devices: the user may not have waited until it was created. */
export function hasGroup({ deviceid }: Thing, ids: readonly string[]): boolean {
  const members = withMain(ids, deviceid).sort()
  return ThingsStore.thingsList.some(
    (thing) => thing.mainDeviceId === deviceid && isSame(getMemberIds(thing).sort(), members),
  )
}

/**
 * Creates a group. True even if the other devices couldn't join it: the group is then listed, and can be changed. `ids` is
 * the same array for each try, so that pressing twice doesn't lead to a second group.
 */
export async function createGroup(main: Thing, name: string, ids: readonly string[]): Promise<boolean> {
  const { deviceid, family } = main
  const record = { name, mainDeviceId: deviceid, familyid: family.familyid ?? '', roomid: family.roomid ?? '' }
  const create = async () => {
    const { id } = await makeOnce(ids, {
      known: listGroups(),
      read: async () => {
        await homepage()
        return listGroups()
      },
      isIt: (group) => group.name === name && group.mainDeviceId === deviceid,
      make: async () => {
        const { itemData } = readWhole(await ThingHttp.addGroup(record), (data) => data.itemData?.id)
        return { id: String(itemData.id), name, mainDeviceId: deviceid }
      },
    })
    const members = { id, deviceidList: withMain(ids, deviceid) }
    const joined = await attempt('createGroup', () => ThingHttp.editGroupDevice(members))
    return { error: 0, isWhole: joined?.error === 0 }
  }
  const made = await ask(create)
  if (!made) return false
  reloadHome()
  toast(made.isWhole ? 'SUCCED' : 'GROUP_WITHOUT_OTHERS')
  return true
}
