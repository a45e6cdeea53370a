import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { isRecord, toList } from '../../../core/util/outside'
import { type Stored, stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { askWhole } from '../shared/askWhole'
import { MIRAVO_PRO_PROTOCOL } from './protocol'

export const relationTypes = { device: 'device', group: 'group', subDevice: 'subDevice' } as const

/** Something that the cloud lets a panel see and switch, from whatever home it is. */
export interface Related {
  type: string
  /** Of the device or the group. */
  id: string
  /** Its place on its page. */
  index: number
  name?: string
  familyid?: string
  online?: boolean
  uiid?: number
}

const readEntry = (one: unknown): Related[] => {
  const { deviceid, id: groupId, ...entry } = isRecord(one) ? one : {}
  const id = entry['type'] === relationTypes.group ? groupId : (deviceid ?? groupId)
  return id ? [{ ...entry, id } as Related] : []
}
const getState = (panel: Thing) => stateOf(toCurrent(panel), MIRAVO_PRO_PROTOCOL)

/** Something stands on its pages, or belongs to its thermostats. */
function mayHaveAny(panel: Thing): boolean {
  const {
    relation = [],
    screenList1 = [],
    screenList2 = [],
    screenList3 = [],
    temp_control = [],
  } = getState(panel) ?? {}
  return [relation, screenList1, screenList2, screenList3, temp_control].some((list) => list.length > 0)
}

/** The cloud's record, which is written whole. Who changes it tells how that ended. */
export const relationOf = (panel: Thing): Stored<readonly Related[] | undefined> =>
  stored<readonly Related[] | undefined>({
    key: `relation of ${panel.deviceid}`,
    known: () => getState(panel)?.relation,
    async read() {
      const data = await askWhole(
        () => ThingHttp.getDeviceRelation(panel),
        ({ relation }) => Array.isArray(relation),
        () => mayHaveAny(panel),
      )
      return toList<unknown>(data?.relation).flatMap(readEntry)
    },
    write: (next) =>
      ThingHttp.setDeviceRelation({
        deviceid: panel.deviceid,
        relation: next.map(({ type, id, index }) => ({ type, id, index })),
      }),
    keep(record) {
      const state = getState(panel)
      if (state) state.relation = record
    },
    tell: () => undefined,
  })

const toRelated = ({ deviceid: id, name, uiid, online, family }: Thing, index: number): Related => ({
  type: relationTypes.device,
  id,
  index,
  name,
  uiid,
  online,
  familyid: family.familyid,
})
/** Lets the panel see these devices, too. */
export const relationDeviceToMiravoPro = (panel: Thing, things: readonly Thing[]): Promise<boolean> =>
  relationOf(panel).change((fresh) => {
    const missing = things.filter(({ deviceid }) => !fresh.some(({ id }) => id === deviceid))
    return [...fresh, ...missing.map((thing, place) => toRelated(thing, fresh.length + place))]
  })
