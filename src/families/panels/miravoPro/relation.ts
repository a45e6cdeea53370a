import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { readWhole } from '../../../connectivity/http/failure'
import { isRecord, toList } from '../../../core/util/outside'
import { type Stored, stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { pageIds, pageOf } from './pages/content'
import { MIRAVO_PRO_PROTOCOL } from './protocol'
import { getThermostats } from './thermostat/record'

/** The values of `type` in a `Related`. */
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

/** The type of a thing that is missing in the cloud's record, for example because the app was closed halfway. */
export function guessType(id: string): string {
  const thing = ThingsStore.findDeviceEntityByGroupIdOrDeviceId(id)
  if (thing?.groupThing) return relationTypes.group
  return thing?.params['parentid'] ? relationTypes.subDevice : relationTypes.device
}

/**
 * Replaces an empty list, which may be an incomplete answer, by the things on the panel's pages and those of its
 * thermostats. Otherwise the next write would take them away.
 */
export function fillRelation(panel: Thing, fresh: readonly Related[]): readonly Related[] {
  if (fresh.length) return fresh
  const shown = pageIds.map((page) =>
    pageOf(panel, 'device', page)
      .getKnown()
      .items.map(({ id }) => id),
  )
  const needed = getThermostats(panel).flatMap((one) => [one.trigger, ...one.operations])
  const entries = [...shown, needed].flatMap((ids) => ids.map((id, index) => ({ type: guessType(id), id, index })))
  return entries.filter(({ id }, place) => id && entries.findIndex((one) => one.id === id) === place)
}

/**
 * The cloud's record of the things that the panel may see and switch. It is written whole. The caller tells the user
 * how a change has ended.
 */
export const relationOf = (panel: Thing): Stored<readonly Related[] | undefined> =>
  stored<readonly Related[] | undefined>({
    key: `relation of ${panel.deviceid}`,
    getKnown: () => getState(panel)?.relation,
    /** The cloud leaves an empty list out. If this phone has known entries, the answer is incomplete. */
    async read() {
      const isWhole = (data: { relation?: unknown }) =>
        Array.isArray(data.relation) || !getState(panel)?.relation?.length
      return toList<unknown>(readWhole(await ThingHttp.getDeviceRelation(panel), isWhole).relation).flatMap(readEntry)
    },
    write: (next) =>
      ThingHttp.setDeviceRelation({
        deviceid: panel.deviceid,
        relation: next.map(({ type, id, index }) => ({ type, id, index })),
      }),
    show(record) {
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
  relationOf(panel).change((record) => {
    const fresh = fillRelation(panel, record)
    const missing = things.filter(({ deviceid }) => !fresh.some(({ id }) => id === deviceid))
    return [...fresh, ...missing.map((thing, place) => toRelated(thing, fresh.length + place))]
  })
