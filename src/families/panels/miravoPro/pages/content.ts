import { isRecord, toList, toText } from '../../../../core/util/outside'
import { commandThing } from '../../../../things/command/commandThing'
import { paramsOf } from '../../../../things/changes/ofThing'
import type { Stored } from '../../../../things/changes/stored'
import type { Thing } from '../../../../things/model/Thing'
import type { Params } from '../../../../things/templates/template'

/** What a panel shows page by page: devices and groups, scenes, or whose consumption. */
export type Kind = 'device' | 'scene' | 'energy'
export interface Shown {
  /** Of a device, a group or a scene; for consumption that of its record. */
  id: string
  uiid?: number
}
export interface PanelPage {
  name: string
  /** In their order. */
  items: readonly Shown[]
}

/** Under which names the panel keeps them, page by page; the last one tells it that there is something to show. */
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
export const pageIds = [0, 1, 2] as const
export const getShowable = (kind: Kind, id: number): string => (kind === 'energy' ? kind : params[kind][id]![2])

const energyOf = (panel: Thing): Stored<PanelPage> =>
  paramsOf<PanelPage>(
    panel,
    ['energyDevices'],
    ({ protocol }) => ({
      name: '',
      items: toList<Params>(protocol.getReported('energyDevices'))
        .filter(isRecord)
        .map(({ recordId, uiid }) => ({ id: toText(recordId), uiid })),
    }),
    ({ items }) => ({ energyDevices: items.map(({ id: recordId, uiid }) => ({ recordId, uiid })) }),
  )

/** One page as the panel has it. Names and lists go out together. */
export function pageOf(panel: Thing, kind: Kind, id: number): Stored<PanelPage> {
  if (kind === 'energy') return energyOf(panel)
  const [list, name] = params[kind][id]!
  return paramsOf<PanelPage>(
    panel,
    [list, name],
    ({ protocol }) => ({
      name: toText(protocol.getReported(name)),
      items: toList<unknown>(protocol.getReported(list)).flatMap((one) => (toText(one) ? { id: toText(one) } : [])),
    }),
    (page) => ({ [list]: page.items.map((item) => item.id), [name]: page.name }),
    { send: commandThing, isWhole: true },
  )
}
