/*
 * Fills the store with one device per simulated type, switches each where its protocol can, keeps
 * the states, then clears the store and loads it from what was kept. The list has to be read
 * before the store is cleared, and the states before and after must match.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { families } from '../src/start/modules'
import { storedList } from '../src/things/model/storedList'
import type { Thing } from '../src/things/model/Thing'
import { ThingsStore } from '../src/things/model/ThingsStore'
import { DeviceTemplateRegistry } from '../src/things/templates/DeviceTemplateRegistry'
import type { ServerItem } from '../src/things/templates/template'
import { readKinds } from './simulatedTypes'

// After a restart the app shows each device as it was last seen, whatever its type.

beforeAll(() => DeviceTemplateRegistry.load(families))
afterAll(() => ThingsStore.clear())

const loadDevices = (items: ServerItem[]): void => {
  ThingsStore.saveFirstPage(items)
  ThingsStore.onFinishPage()
}
/**
 * A protocol may lack either method; the value is then undefined, which compares equal before and
 * after.
 */
const describeState = ({ uiid, protocol }: Thing) => [uiid, protocol.isOn?.(), protocol.indexOnSwitches?.(4)]
/** Toggles a device, or its first channel. */
function switchOver(thing: Thing): void {
  // Devices with channels toggle the first one, the others as a whole. A type that can do neither
  // keeps its params.
  const { protocol } = thing
  if (protocol.toggleIndex && protocol.indexOnSwitches)
    thing.updateParams(protocol.toggleIndex(0, protocol.indexOnSwitches(1)[0]!))
  else if (protocol.toggle && protocol.isOn) thing.updateParams(protocol.toggle(protocol.isOn()))
}

test('after a restart, devices of all types are shown as they were last seen', async () => {
  const items = [...readKinds()].map(([uiid, { params = {}, tags = {} }]): ServerItem => {
    const deviceid = `kept ${uiid}`
    return { itemType: 1, itemData: { deviceid, name: deviceid, online: true, extra: { uiid }, params, tags } }
  })
  loadDevices(items)
  // Moves the states away from those first loaded, so that keeping the original list instead of
  // the latest states would fail.
  for (const thing of ThingsStore.thingsList) switchOver(thing)
  const seen = ThingsStore.thingsList.map(describeState)
  await ThingsStore.keepStates()
  const stored = await storedList.read()
  await ThingsStore.clear()
  loadDevices(stored!)
  expect(ThingsStore.thingsList.map(describeState)).toEqual(seen)
})
