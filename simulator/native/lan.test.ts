/*
 * Runs the app's own local-network transport and its mDNS search against the simulated devices of
 * `lan.ts`. A test opens a home with two devices, waits until the app has a record of both, and
 * then sends commands through `lanTransport`. The results are compared on two sides: the params of
 * the simulated device and what the app shows. Failures are set up on the simulated devices, in
 * the phone's network or in the app's found services. What has to be undone is collected in `ends`
 * and runs after the test, even when that fails.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { DeviceLanHttp } from '../../src/connectivity/lan/LanHttpClient'
import { lanTransport } from '../../src/connectivity/lan/lanTransport'
import { mdnsPath } from '../../src/connectivity/lan/mdnsPath'
import { MdnsService } from '../../src/connectivity/lan/MdnsService'
import { isNotReceived } from '../../src/connectivity/operator/transport'
import { WsManager } from '../../src/connectivity/socket/WsManager'
import { WsErrors } from '../../src/connectivity/socket/wsErrors'
import { changePhone } from '../../src/native/standIns/phone'
import type { Thing } from '../../src/things/model/Thing'
import lan from './lan'
import { getShown, openHome } from './testing/openHome'

const path = { LAN: mdnsPath.LAN_CONTROL_SWITCH }
/**
 * The first device encrypts its messages, and `isPlain` makes the second use plain text, so a loop
 * over both covers the two formats.
 */
const plans = [
  { name: 'Lamp', uiid: 1, params: { switch: 'off' } },
  { name: 'Kit', uiid: 1, params: { switch: 'off' }, extra: { isPlain: true } },
]
const ends: (() => void)[] = []
afterEach(() => {
  vi.useRealTimers()
  for (const end of ends.splice(0)) end()
})

async function openFoundHome() {
  const home = openHome([lan], plans)
  // The search starts right here; what is stored is the function that `start` returns, to be
  // called after the home is closed.
  ends.push(home.close, MdnsService.start())
  await vi.waitFor(() => expect(home.things.every(({ mdns }) => mdns)).toBe(true))
  return home
}

test('the app finds a device on the simulated local network, switches it and gets its reports, encrypted or not', async () => {
  const home = await openFoundHome()
  for (const [index, thing] of home.things.entries()) {
    const device = home.devices[index]!
    // This leaves 'mdns' open, the way that `isOnLan` asks about, so the command must still
    // arrive.
    device.closed.add('wifi')
    expect(lanTransport.condition(thing, path.LAN)).toBe(true)
    expect(await home.send(lanTransport, thing, { switch: 'on' }, path)).toMatchObject({ error: 0 })
    expect([device.itemData['params'].switch, getShown(thing)['switch']]).toEqual(['on', 'on'])

    // The change starts at the device, and reaches the app as a new record that carries the params
    // in its entries.
    home.world.report(device, { switch: 'off' })
    await vi.waitFor(() => expect(getShown(thing)['switch']).toBe('off'))
    // Changing `closed` announces nothing by itself. The app drops the device after the
    // 'transports' message.
    device.closed.add('mdns')
    home.world.tell('transports', device)
    await vi.waitFor(() => expect(thing.mdns).toBe(false))
  }
})

test.each([
  ['refuse', { error: 403 }],
  ['garbage', { error: 10103 }],
  ['silent', { error: WsErrors.ERROR_TIMOUT.error, msg: 'The request timed out.' }],
] as const)('a device that answers with "%s" changes nothing here', async (fault, answer) => {
  const { things, devices, send } = await openFoundHome()
  // The home is found in real time. The fake clock must be in place before the command is sent, so
  // that the request's time limit runs on it.
  vi.useFakeTimers()
  devices[0]!.fault = fault
  // Not awaited yet: the silent device never replies, and the clock only moves in the next step.
  const sending = send(lanTransport, things[0]!, { switch: 'on' }, path)
  await vi.advanceTimersByTimeAsync(15_000)
  expect(await sending).toMatchObject(answer)
  expect(getShown(things[0]!)['switch']).toBe('off')
})

test('away from home, no device counts as reachable on the local network; back home, they do again', async () => {
  const { things, send } = await openFoundHome()
  // Registered before the change, so that a failed check can't leave the phone on cellular for the
  // next test.
  ends.push(() => changePhone({ network: 'wifi' }))
  changePhone({ network: 'cellular' })
  expect(things.map(({ mdns }) => mdns)).toEqual([false, false])
  expect(await send(lanTransport, things[0]!, { switch: 'on' }, path)).toMatchObject({
    error: WsErrors.ERROR_MDNS_SERVICE_IS_NULL.error,
  })
  changePhone({ network: 'wifi' })
  await vi.waitFor(() => expect(things.map(({ mdns }) => mdns)).toEqual([true, true]))
})

test('a device that doesn’t answer isn’t tried again, unless there is no other way to reach it', async () => {
  const { things, devices, send } = await openFoundHome()
  const [lamp] = things as [Thing]
  // Makes the socket count as ready, which gives the lamp another way besides the local network.
  const isReady = vi.spyOn(WsManager, 'isReady', 'get').mockReturnValue(true)
  ends.push(() => isReady.mockRestore())
  // Closed without a message to the world, so the app still has the record and really tries the
  // address.
  devices[0]!.closed.add('mdns')
  expect(await send(lanTransport, lamp, { switch: 'on' }, path)).toBe(WsErrors.ERROR_MDNS_UNREACHED)
  expect(lamp.mdns).toBe(false)
  lamp.mdns = true // a late record of it
  // The failed attempt outweighs the new record as long as the socket can reach the lamp.
  expect(lanTransport.condition(lamp, path.LAN)).toBe(false)
  // An offline device can't be reached through the socket, so the local network is worth another
  // try.
  lamp.online = false
  expect(lanTransport.condition(lamp, path.LAN)).toBe(true)
})

test('a command goes to a device’s new address, and another device at its old address ignores it', async () => {
  const { world, things, devices, send } = await openFoundHome()
  const [lamp, kit] = [devices[0]!, devices[1]!]
  const switchLamp = (word: string) => send(lanTransport, things[0]!, { switch: word }, path)
  expect(await switchLamp('on')).toMatchObject({ error: 0 })
  const swapAddresses = () => ([lamp.index, kit.index] = [kit.index, lamp.index])
  swapAddresses()
  for (const device of devices) world.tell('transports', device)
  expect(await switchLamp('off')).toMatchObject({ error: 0 })
  swapAddresses() // which no record says yet
  // The kit now gets the lamp's command, sees a `deviceid` that isn't its own and answers 404,
  // which the app must count as not received.
  expect(isNotReceived(await switchLamp('on'))).toBe(true)
  expect(devices.map(({ itemData }) => itemData['params'].switch)).toEqual(['off', 'off'])
})

test('a hub passes a command on to the device behind it', async () => {
  const { things, devices, send } = await openFoundHome()
  const [hub, sub] = things as [Thing, Thing]
  // Only the app's copy gets a parent. The simulated device stays as it was.
  sub.params['parentid'] = hub.deviceid
  expect([lanTransport.condition(sub, path.LAN), lanTransport.condition(sub)]).toEqual([true, false])
  // The hub takes `subDevId` out of the message and carries out the rest on the device with that
  // id.
  expect(await send(lanTransport, hub, { switch: 'on', subDevId: sub.deviceid }, path)).toMatchObject({ error: 0 })
  expect(devices.map(({ itemData }) => itemData['params'].switch)).toEqual(['off', 'on'])
  expect([hub, sub].map((thing) => getShown(thing)['switch'])).toEqual(['off', 'on'])
})

test('a device without a matching key or a local address gets no command', async () => {
  const { things, send } = await openFoundHome()
  const [thing] = things as [Thing]
  const { getService } = MdnsService
  ends.push(() => void (MdnsService.getService = getService))
  const services = MdnsService.getService()
  const post = vi.spyOn(DeviceLanHttp, 'post')
  const { devicekey } = thing
  thing.devicekey = 'another'
  expect(await send(lanTransport, thing, {}, path)).toBe(WsErrors.ERROR_MDNS_SERVICE_IS_NULL)
  thing.devicekey = devicekey
  // None of these is usable: an IPv6 address, one with a number above 255, and one outside the
  // home's private range.
  for (const service of Object.values(services)) service.addresses = ['fe80::1', '192.168.300.1', '203.0.113.9']
  MdnsService.getService = () => services
  expect(await send(lanTransport, thing, {}, path)).toBe(WsErrors.ERROR_MDNS_NO_ADDRESS)
  MdnsService.getService = () => ({})
  expect(await send(lanTransport, thing, {}, path)).toBe(WsErrors.ERROR_MDNS_SERVICE_IS_NULL)
  // Holds for all three attempts: they failed before a request went out.
  expect(post).not.toHaveBeenCalled()
})
