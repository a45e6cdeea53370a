/*
 * Fills the real `ThingsStore` from plain items and replaces the sending of commands, so tests run
 * against real things without a network. The store is shared, so what is set up here is undone
 * when the test finishes. Call it inside a running test, as `onTestFinished` needs one.
 */
import { onTestFinished, vi } from 'vitest'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import type { Thing } from '../../things/model/Thing'
import { ThingsStore } from '../../things/model/ThingsStore'
import { DeviceTemplateRegistry } from '../../things/templates/DeviceTemplateRegistry'
import { firmwareWorld } from '../../things/templates/FirmWareFunctionConfig'
import type { Params } from '../../things/templates/template'
import templates from './templates'

interface Item extends Params {
  uiid: number
  params?: Params
}

/**
 * For tests: a home with these devices, read as the cloud's list is, until the test ends. They accept every command;
 * `sent` keeps what they have got.
 */
export function aHome(...items: Item[]): { things: Thing[]; sent: Params[] } {
  DeviceTemplateRegistry.add('switches', templates)
  const load = ThingsStore.beginLoad()
  // The remaining fields are spread last and win over the defaults: the first item is `switch 0`
  // and online, unless it brings its own `deviceid` or `online: false`.
  const toServerItem = ({ uiid, params = {}, ...fields }: Item, index: number) => ({
    itemType: 1,
    index,
    itemData: {
      deviceid: `switch ${index}`,
      name: `Switch ${index}`,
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
      // Applies the command to the thing at once, as if the device had reported its new state.
      thing.updateParams(params)
      return { error: 0 }
    }),
    vi.spyOn(firmwareWorld, 'findDeviceEntityById').mockImplementation((id) => ThingsStore.findDeviceEntityById(id)),
  ]
  onTestFinished(async () => {
    for (const spy of spies) spy.mockRestore()
    await ThingsStore.clear()
  })
  return { things: ThingsStore.thingsList, sent }
}
