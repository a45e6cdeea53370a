import { toJS } from 'mobx'
import { readNumber, toList, toRecord, toText } from '../../../../core/util/outside'
import { commandThing } from '../../../../things/command/commandThing'
import { paramsOf } from '../../../../things/changes/ofThing'
import type { Stored } from '../../../../things/changes/stored'
import type { Thing } from '../../../../things/model/Thing'
import { toCurrent } from '../../../../things/model/useCurrentThing'
import { replaceReadable } from '../../shared/replaceReadable'

/** What a panel shows page by page: devices and groups, scenes, or devices with their consumption. */
export type Kind = 'device' | 'scene' | 'energy'
/** An entry of a page. */
export interface Shown {
  /** Of a device, a group or a scene; for consumption that of its record. */
  id: string
  uiid?: number
}
/** The content of one page. */
export interface PanelPage {
  name: string
  /** In their order. */
  items: readonly Shown[]
}

/** The params of each page: its list, its name, and the name under which the panel shows it. */
const params = {
  device: [
    ['screenList1', 'screenName1', 'thingList'],
    ['screenList2', 'screenName2', 'thingList1'],
    ['screenList3', 'screenName3', 'thingList2'],
  ],
  scene: [
    ['screenList4', 'screenName4', 'sceneList'],
    ['screenList5', 'screenName5', 'sceneList1'],
    ['screenList6', 'screenName6', 'sceneList2'],
  ],
} as const
/** The panel's pages of devices or of scenes, counted from 0. */
export const pageIds = [0, 1, 2] as const
/** The name under which the panel shows a page. */
export const getShowable = (kind: Kind, id: number): string => (kind === 'energy' ? kind : params[kind][id]![2])

const readList = (panel: Thing, param: string): unknown[] => toList(toJS(toCurrent(panel).protocol.getReported(param)))
/** Reads a device with consumption; empty for other kinds of entries, which other clients keep in the same list. */
const readMeter = (one: unknown): Shown[] => {
  const { recordId, uiid } = toRecord(one)
  return toText(recordId) ? [{ id: toText(recordId), uiid: readNumber(uiid) }] : []
}
/** The devices whose consumption the panel shows. */
const energyOf = (panel: Thing): Stored<PanelPage> =>
  paramsOf<PanelPage>(
    panel,
    ['energyDevices'],
    (thing) => ({ name: '', items: readList(thing, 'energyDevices').flatMap(readMeter) }),
    ({ items }) => {
      const kept = readList(panel, 'energyDevices')
      const toEntry = ({ id, uiid }: Shown) =>
        kept.find((one) => readMeter(one)[0]?.id === id) ?? { recordId: id, uiid }
      return { energyDevices: replaceReadable(kept, (one) => readMeter(one).length > 0, items.map(toEntry)) }
    },
  )

const readItem = (one: unknown): Shown[] => (toText(one) ? [{ id: toText(one) }] : [])

/** One page of the panel. Its name and its list are sent together. */
export function pageOf(panel: Thing, kind: Kind, id: number): Stored<PanelPage> {
  if (kind === 'energy') return energyOf(panel)
  const [list, name] = params[kind][id]!
  return paramsOf<PanelPage>(
    panel,
    [list, name],
    (thing) => ({
      name: toText(thing.protocol.getReported(name)),
      items: readList(thing, list).flatMap(readItem),
    }),
    ({ items, name: text }) => {
      const ids: unknown[] = items.map((item) => item.id)
      return { [list]: replaceReadable(readList(panel, list), (one) => readItem(one).length > 0, ids), [name]: text }
    },
    { send: commandThing, isWhole: true },
  )
}
