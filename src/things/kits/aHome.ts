import { onTestFinished, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import type { Params, TemplateRow } from '../templates/template'

/** A device of the test's home: fields of its cloud record, and its type. */
export interface Item extends Params {
  uiid: number
  params?: Params
}

/**
 * For tests: fills the home with these devices until the test ends. `rows` are their types. They accept every command;
 * `sent` lists the commands.
 */
export function aHome(rows: readonly TemplateRow[], ...items: Item[]): { things: Thing[]; sent: Params[] } {
  DeviceTemplateRegistry.add('test', rows)
  const load = ThingsStore.beginLoad()
  const toServerItem = ({ uiid, params = {}, ...fields }: Item, index: number) => ({
    itemType: 1,
    index,
    itemData: {
      deviceid: `device ${index}`,
      name: `Device ${index}`,
      online: true,
      extra: { uiid },
      params,
      ...fields,
    },
  })
  ThingsStore.saveThings(items.map(toServerItem), load)
  ThingsStore.onFinishPage(load)

  const sent: Params[] = []
  const spies = [
    vi.spyOn(OperatorUtils, 'handle').mockImplementation(async (thing, params) => {
      sent.push(params)
      thing.updateParams(params)
      return { error: 0 }
    }),
    // what the phone knows counts, unless a test says what the cloud has
    ...(vi.isMockFunction(ThingHttp.getSingleThing)
      ? []
      : [vi.spyOn(ThingHttp, 'getSingleThing').mockRejectedValue({ error: 4000 })]),
  ]
  onTestFinished(async () => {
    for (const spy of spies) spy.mockRestore()
    await ThingsStore.clear()
  })
  return { things: ThingsStore.thingsList, sent }
}
