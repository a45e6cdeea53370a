/*
 * Checks the app's Bluetooth manager and transport against the simulated `BleManager` module, from
 * authorisation to commands and reports. `connectBelt` opens a home, connects the phone to one
 * belt and hands back both sides: the app's `thing` and the simulator's `device`. Tests then send
 * through `bleTransport`, or change the device through `fault`, `closed` and `world`, and compare
 * what the app shows. The manager is a singleton that outlives a test, so the cleanup has to end
 * its connections before the next home opens.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { BLE_ERROR_CODE, BLEManager } from '../../src/connectivity/bluetooth/BLEManager'
import { bleTransport } from '../../src/connectivity/bluetooth/bleTransport'
import { createFrame, readText } from '../../src/connectivity/bluetooth/frames'
import { onNativeEvent } from '../../src/native/events'
import type { Thing } from '../../src/things/model/Thing'
import type { Params } from '../../src/things/templates/template'
import bluetooth from './bluetooth'
import { getShown, openHome } from './testing/openHome'

const manager = BLEManager.getInstance()
const ends: (() => unknown)[] = []
afterEach(async () => {
  // Real timers come back first, as cleanup that waits for a timer would hang on a fake clock.
  vi.useRealTimers()
  // `splice(0)` also empties the list, so no cleanup runs twice. The manager ends before its home
  // closes.
  for (const end of ends.splice(0)) await end()
})

const params = { switch: 'off', bright: 50 }
/**
 * The old belt refuses an MTU above 23, so its packets hold 23 - 3 = 20 bytes and an answer needs
 * several, 10 ms apart. That leaves time for something to happen in the middle of an answer.
 */
const plans = [
  { name: 'Belt', uiid: 137, params },
  { name: 'Old belt', uiid: 137, params, extra: { mtu: 23 } },
]

/** Opens a home with two LED strips, and connects the phone to one of them by Bluetooth. */
async function connectBelt(index = 0) {
  const home = openHome([bluetooth], plans)
  // Registered before connecting, so that a failed connection is cleaned up too.
  ends.push(() => manager.end(), home.close)
  for (const thing of home.things)
    Object.assign(thing.protocol, {
      // Frame type 15 is a command, which the simulated device ignores until the link is
      // authorised. It returns the `sequence` in its answer.
      parseBleCommod: (request: Params) => ({
        data: createFrame(15, JSON.stringify(request), thing.apikey),
        requestID: request['sequence'],
      }),
      disposeBLEResponse: (_command: string, reply: number[]) => JSON.parse(readText(reply, thing.apikey)),
    })
  const thing = home.things[index]!
  expect(await manager.connect(thing.deviceid)).toEqual({ error: 0 })
  return { ...home, thing, device: home.devices[index]! }
}

test('the app finds a simulated Bluetooth device, switches it and gets its reports', async () => {
  const { world, thing, device, send } = await connectBelt()
  expect(bleTransport.condition(thing)).toBe(true)
  expect(await send(bleTransport, thing, { switch: 'on' })).toMatchObject({ error: 0 })
  expect([device.itemData['params'].switch, getShown(thing)['switch']]).toEqual(['on', 'on'])

  world.report(device, { bright: 80 })
  await vi.waitFor(() => expect(getShown(thing)['bright']).toBe(80))
  await manager.disConnect(thing.deviceid)
  expect([bleTransport.condition(thing), thing.protocol.useWhichStatePool]).toEqual([false, 'defaultLatestState'])
})

test('if the connection breaks during an answer, the command fails and the cloud’s state is shown', async () => {
  const { world, thing, device, send } = await connectBelt(1)
  thing.updateParams({ bright: 70 }, 'updateFromDevice')
  // While Bluetooth is connected, the 70 is kept but not shown.
  expect(getShown(thing)['bright']).toBe(50)
  // Runs at the first packet of the answer. Losing the link there stops the remaining packets, so
  // the app never gets a whole answer.
  const unplug = onNativeEvent('BleManagerDidUpdateValueForCharacteristic', () => {
    device.closed.add('ble')
    world.tell('transports', device)
  })
  ends.push(unplug)
  const answer = await send(bleTransport, thing, { switch: 'on' })
  expect(answer).toEqual({ error: BLE_ERROR_CODE.BLE_ERROR_SEND_NO_CONNECT_DEVICE })
  expect(getShown(thing)).toMatchObject({ bright: 70, switch: 'off' })
})

test('a device that comes back is authorised again', async () => {
  const { world, thing, device, send } = await connectBelt()
  device.closed.add('ble')
  world.tell('transports', device)
  await vi.waitFor(() => expect(thing.bleControl).toBe(false))
  device.closed.delete('ble')
  await vi.waitFor(() => expect(thing.bleControl).toBe(true))
  // A new link starts unauthorised and would leave this command unanswered, so success proves that
  // the codes were exchanged again.
  expect(await send(bleTransport, thing, { switch: 'on' })).toMatchObject({ error: 0 })
})

test('the answers of two devices don’t mix', async () => {
  const { things, devices, send } = await connectBelt()
  await manager.connect(things[1]!.deviceid)
  const replies = await Promise.all(things.map((thing, index) => send(bleTransport, thing, { bright: 10 + index })))
  expect(replies).toMatchObject(things.map(({ deviceid }) => ({ error: 0, deviceid })))
  expect(devices.map(({ itemData }) => itemData['params'].bright)).toEqual([10, 11])
})

test('reports that a device sends during an answer are applied after it', async () => {
  const { world, thing, device, send } = await connectBelt(1)
  const sending = send(bleTransport, thing, { switch: 'on' })
  // The reports are made before the answer is awaited. The simulator queues whole messages, so
  // their packets can't interleave, and the last report, 80, wins.
  for (const bright of [60, 70, 80]) world.report(device, { bright })
  expect(await sending).toMatchObject({ error: 0 })
  await vi.waitFor(() => expect(getShown(thing)).toMatchObject({ bright: 80, switch: 'on' }))
})

// An unreadable answer counts as none: it ends in the same timeout as silence.
test.each([
  ['refuse', 403],
  ['garbage', BLE_ERROR_CODE.BLE_ERROR_COMMOD_TIME_OUT],
  ['silent', BLE_ERROR_CODE.BLE_ERROR_COMMOD_TIME_OUT],
] as const)('a device that answers with "%s" changes nothing here', async (fault, error) => {
  const { thing, device, send } = await connectBelt()
  vi.useFakeTimers()
  // Set after connecting, because "refuse" would already make the authorisation fail.
  device.fault = fault
  const sending = send(bleTransport, thing, { switch: 'on' })
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await sending).toMatchObject({ error })
  expect(getShown(thing)['switch']).toBe('off')
  device.fault = undefined
  // A failed command must not block the one after it.
  const next = send(bleTransport, thing, { switch: 'on' })
  await vi.advanceTimersByTimeAsync(1000)
  expect(await next).toMatchObject({ error: 0 })
})

test('each attempt to connect gets an answer', async () => {
  const { things, devices } = await connectBelt()
  const [linked, other] = things as [Thing, Thing]
  await manager.disConnect(linked.deviceid)
  devices[1]!.fault = 'refuse'
  expect(await manager.connect(other.deviceid)).toEqual({ error: BLE_ERROR_CODE.BLE_ERROR_AUTH_FAIL })

  vi.useFakeTimers()
  devices[1]!.closed.add('ble')
  const replaced = manager.connect(other.deviceid)
  await vi.advanceTimersByTimeAsync(300)
  // Connecting to another device while the first attempt is still pending replaces that attempt,
  // which must then settle with an error instead of hanging.
  const found = manager.connect(linked.deviceid)
  await vi.advanceTimersByTimeAsync(1000)
  expect(await replaced).not.toMatchObject({ error: 0 })
  expect(await found).toEqual({ error: 0 })
  const missing = manager.connect(other.deviceid)
  await vi.advanceTimersByTimeAsync(16_000)
  expect(await missing).toEqual({ error: BLE_ERROR_CODE.BLE_ERROR_COMMOD_TIME_OUT })
  const left = manager.connect(other.deviceid)
  await vi.advanceTimersByTimeAsync(300)
  // Disconnecting during an attempt must settle it as well.
  await manager.disConnect(other.deviceid)
  expect(await left).not.toMatchObject({ error: 0 })
})
