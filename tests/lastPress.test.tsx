/*
 * Presses controls in quick succession while the first command is held back or lost, and checks
 * what reaches the device in the end. The ways out (LAN post, WebSocket send, Bluetooth send) are
 * replaced by `deliver`, which notes arrivals in `done`; the choosing, queueing and replacing of
 * commands is the app's own code. `delayFirst` must be set before the first send, as the first
 * delivery uses it up. Time is faked, so a delay passes only when a test advances the clock. Most
 * checks go through `pressAndCheck`, while the infrared test counts its codes itself.
 */
import { observable, runInAction } from 'mobx'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { BLELink } from '../src/connectivity/bluetooth/BLELink'
import { BLEManager } from '../src/connectivity/bluetooth/BLEManager'
import { bleTransport } from '../src/connectivity/bluetooth/bleTransport'
import type { Device, Params } from '../src/connectivity/device'
import { YkInfraredHelper } from '../src/connectivity/infrared/YkInfraredHelper'
import { DeviceLanHttp } from '../src/connectivity/lan/LanHttpClient'
import { lanTransport } from '../src/connectivity/lan/lanTransport'
import { MdnsService } from '../src/connectivity/lan/MdnsService'
import { cloudTransport } from '../src/connectivity/operator/cloudTransport'
import { OperatorUtils } from '../src/connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../src/connectivity/operator/RequestQueueOperator'
import { operatorWorld } from '../src/connectivity/operator/operatorWorld'
import { addTransport } from '../src/connectivity/operator/transport'
import { isReplaced } from '../src/connectivity/socket/wsErrors'
import { WsManager } from '../src/connectivity/socket/WsManager'
import type { Result } from '../src/core/result'
import { INFRARED_PROTOCOL } from '../src/families/remotes/infrared/protocol'
import { askHub } from '../src/families/remotes/radio/askHub'
import { unreached } from '../src/native/lan'
import type { Thing } from '../src/things/model/Thing'

/** All that the device has done, in this order. */
let done: Params[]
/** Delays or loses the first command. All others go through at once. */
let delayFirst: (() => Promise<unknown>) | undefined
/** Brings a command to the device. */
const deliver = async (params: Params): Promise<Result & Params> => {
  // Cleared before the wait, not after it, so that a second command passes while the first still
  // hangs. If the wait throws or never ends, the push below isn't reached and the command counts
  // as lost. `done` therefore has the order of arrival, not of sending.
  const held = delayFirst
  delayFirst = undefined
  await held?.()
  done.push(params)
  return { error: 0, seq: String(done.length), sequence: '1' }
}

const waitMs = (time: number) => new Promise((pass) => setTimeout(pass, time))
/** The connection fails after a while. */
const failAfterDelay = async () => {
  await waitMs(1500)
  throw Object.assign(new Error('no answer'), { code: unreached })
}
const neverAnswer = () => new Promise(() => undefined)

const movedBy = ['motorTurn', 'location']
const aDevice = (fields: Partial<Device> = {}): Device =>
  ({
    deviceid: 'd',
    online: true,
    mdns: false,
    bleControl: false,
    params: {},
    template: { device: {} },
    protocol: {
      movedBy,
      recoredUpdateTime: () => undefined,
      parseBleCommod: ({ params }: Params) => ({ data: params, responseCommod: '7' }),
      disposeBLEResponse: () => ({ error: 0 }),
    },
    updateParams: () => undefined,
    ...fields,
  }) as unknown as Device

beforeEach(() => {
  vi.useFakeTimers()
  done = []
  for (const transport of [lanTransport, cloudTransport, bleTransport]) addTransport(transport)
  const place = { name: 'd', fullName: '', addresses: ['192.168.1.2'], port: 1, txt: {} }
  vi.spyOn(MdnsService, 'getServiceByDeviceid').mockReturnValue(place)
  // Only the id 'd' is found, which is the `parentid` in the hub case. That hub is at home, so
  // commands for its child can go by LAN.
  vi.spyOn(operatorWorld, 'findDeviceEntityById').mockImplementation((id) =>
    id === 'd' ? aDevice({ mdns: true }) : undefined,
  )
  // The body carries the params as JSON text, so `done` gets a parsed copy here and not the object
  // that was sent. This is why `isLast` also compares by JSON.
  vi.spyOn(DeviceLanHttp, 'post').mockImplementation((_url, body) => deliver(JSON.parse((body as Params)['data'])))
  vi.spyOn(WsManager, 'isReady', 'get').mockReturnValue(true)
  vi.spyOn(WsManager, 'send').mockImplementation(
    ({ data }, handler) => void deliver(data['params'] as Params).then((reply) => handler.handle(reply)),
  )
  // The radio is replaced, but the turn-taking of a real `BLELink` stays, with the `press` that
  // the app hands over. Without it, Bluetooth would show nothing about the order of commands.
  const link = new BLELink('d')
  vi.spyOn(BLEManager.getInstance(), 'sendData').mockImplementation((_id, data, { press } = {}) =>
    link.inTurn(() => deliver(data as never) as never, press),
  )
})
afterEach(() => {
  MdnsService.trust(aDevice(), {} as never)
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * Used for Bluetooth and the cloud too: the fields of the device, such as `mdns` and `bleControl`,
 * make the difference between the cases.
 */
const sendByLan = (thing: Device, params: Params): Promise<Result> => OperatorUtils.handle(thing, params, '/any', true)

/**
 * The second pair uses two different keys, both listed in `movedBy`, so the later command has to
 * win even though it doesn't overwrite the same param.
 */
const presses = {
  'on, off': [{ switch: 'on' }, { switch: 'off' }],
  'half open, stop': [{ location: 50 }, { motorTurn: 0 }],
}
const transports: Record<string, [thing: Partial<Device>, delayFirst: () => Promise<unknown>]> = {
  'the home network': [{ mdns: true }, failAfterDelay],
  'the home network, where only the first link comes late': [{ mdns: true }, () => waitMs(1200)],
  'a device at home that never answers': [{ mdns: true }, neverAnswer],
  Bluetooth: [{ bleControl: true }, neverAnswer],
  'the cloud': [{}, neverAnswer],
  'a hub': [{ params: { parentid: 'd' }, mdns: true }, failAfterDelay],
}

/** Sends commands one after the other. Returns what is wrong in the end: the last one came late or was overtaken, or failures. */
async function pressAndCheck(
  commands: readonly Params[],
  send: (params: Params) => Promise<Result>,
): Promise<unknown[]> {
  const results: Result[] = []
  const isLast = () =>
    done.at(-1) === commands.at(-1) || JSON.stringify(done.at(-1)) === JSON.stringify(commands.at(-1))
  for (const params of commands) {
    // Not awaited, since the next press must come while this one may still hang. A command that
    // never settles adds no result, and so no failure.
    void send(params).then((result) => results.push(result))
    await vi.advanceTimersByTimeAsync(60)
  }
  // The last command went out 60 ms before this, so it has 1000 ms in all. With two commands the
  // check comes at 60 + 60 + 940 = 1060 ms, before a first one held for 1200 or 1500 ms is
  // through. Who waits for it is late.
  await vi.advanceTimersByTimeAsync(940)
  const soon = isLast()
  // Long enough for a held command or a repeated one to arrive after the last press and overtake
  // it.
  await vi.advanceTimersByTimeAsync(30_000)
  // An earlier command that gave way to a newer one ends with an error too, but that is what
  // should happen.
  const failures = results.filter((result) => result.error && !isReplaced(result))
  return [...(soon ? [] : ['late', done]), ...(isLast() ? [] : ['overtaken', done]), ...failures]
}

test.each(Object.entries(transports))('the last press counts, over %s', async (name, [fields, held]) => {
  for (const [what, commands] of Object.entries(presses)) {
    MdnsService.trust(aDevice(), {} as never)
    done = []
    delayFirst = held
    // An id for each case, so that nothing kept by id passes from one to the next.
    const thing = aDevice({ deviceid: `${name} ${what}`, ...fields })
    expect([what, ...(await pressAndCheck(commands, (params) => sendByLan(thing, params)))]).toEqual([what])
  }
})

// The first command never arrives, so `done` may hold “off” alone. Each send gets a new device
// object with the same id 'd', so the two belong together by id only.
test('“off” doesn’t wait for the answer to an earlier command', async () => {
  done = []
  delayFirst = neverAnswer
  await pressAndCheck([{ brightness: 50 }, { switch: 'off' }], (params) =>
    sendByLan(aDevice({ bleControl: true }), params),
  )
  expect(done).toEqual([{ switch: 'off' }])
})

test('when the connection comes back, only the last press is sent', async () => {
  // Observable, so that code of the app that reacts to `isOpen` notices the change; a plain
  // variable behind the spy would go unseen.
  const isOpen = observable.box(false)
  vi.spyOn(WsManager, 'isOpen', 'get').mockImplementation(() => isOpen.get())
  for (const [what, commands] of Object.entries(presses)) {
    done = []
    runInAction(() => isOpen.set(false))
    // Both presses are out by 60 ms and wait. The connection opens at 900 ms, which leaves 160 ms
    // until the check at 1060 ms.
    setTimeout(() => runInAction(() => isOpen.set(true)), 900)
    const thing = aDevice({ deviceid: what })
    expect([what, ...(await pressAndCheck(commands, (params) => OperatorUtils.handle(thing, params)))]).toEqual([what])
    expect(done).toEqual([commands.at(-1)])
  }
})

test('a command that couldn’t be sent isn’t sent hours later, when the phone is unlocked', async () => {
  const isOpen = observable.box(false)
  vi.spyOn(WsManager, 'isOpen', 'get').mockImplementation(() => isOpen.get())
  // Moves the date without firing timers, as on a sleeping phone. A time limit kept by a timer
  // alone wouldn't notice the three hours.
  const skipThreeHours = () => vi.setSystemTime(Date.now() + 3 * 3600_000) // the timers stand still
  const waits = OperatorUtils.handle(aDevice({ deviceid: 'gate' }), { switch: 'on' })
  skipThreeHours()
  runInAction(() => isOpen.set(true))
  await vi.advanceTimersByTimeAsync(10_000)
  expect((await waits).error).not.toBe(0)

  // Now the command is already on its way by LAN when the clock jumps. Its failure comes 1400 ms
  // of timer time later, with the cloud connection open, and even then it mustn't be sent again.
  delayFirst = failAfterDelay
  const tries = sendByLan(aDevice({ deviceid: 'other gate', mdns: true }), { switch: 'on' })
  await vi.advanceTimersByTimeAsync(100)
  skipThreeHours()
  await vi.advanceTimersByTimeAsync(10_000)
  // `done` was never emptied in between, so this covers the first gate as well.
  expect([(await tries).error === 0, done]).toEqual([false, []])
})

test('a command that waits for another way to the device is replaced by a newer one', async () => {
  const isOpen = observable.box(true)
  vi.spyOn(WsManager, 'isOpen', 'get').mockImplementation(() => isOpen.get())
  const thing = aDevice({ deviceid: 'e', mdns: true })
  // “On” goes out at 0 ms, the cloud closes at 500, and the LAN fails at 1500, so “on” has no way
  // left and waits. “Off” follows at 2000, no longer held, and the cloud opens again at 2500. If
  // “on” were still waiting then, it would arrive after “off”.
  delayFirst = failAfterDelay
  void sendByLan(thing, { switch: 'on' })
  await vi.advanceTimersByTimeAsync(500)
  runInAction(() => isOpen.set(false))
  await vi.advanceTimersByTimeAsync(1500)
  void sendByLan(thing, { switch: 'off' })
  await vi.advanceTimersByTimeAsync(500)
  runInAction(() => isOpen.set(true))
  await vi.advanceTimersByTimeAsync(2000)
  expect(done).toEqual([{ switch: 'off' }])
})

test('a type that prefers the home network is reached through the cloud when nothing answers there', async () => {
  const template = { device: { requestPriority: { mdns: 5, wifi: 10 } } } as Device['template']
  delayFirst = failAfterDelay
  const sending = RequestQueueOperator.request(
    aDevice({ deviceid: 'f', mdns: true, template }),
    { switch: 'on' },
    { LAN: '/a' },
  )
  // The first try fails at 1500 ms without a trace in `done`, so the one entry comes from a second
  // try within these 2000 ms.
  await vi.advanceTimersByTimeAsync(2000)
  expect([(await sending).error, done]).toEqual([0, [{ switch: 'on' }]])
})

test('a radio hub sends only the last code for a gate', async () => {
  // The same code twice, then two different ones: in both cases the first is lost and exactly one
  // may arrive.
  for (const channels of [
    [1, 1],
    [1, 2],
  ]) {
    const hub = aDevice({ deviceid: channels.join(), mdns: true }) as Thing
    done = []
    delayFirst = failAfterDelay
    const send = ({ rfChl }: Params) => askHub(hub, rfChl, '/transmit', 'transmit', 'gate')
    await pressAndCheck(
      channels.map((rfChl) => ({ rfChl })),
      send,
    )
    expect(done.map(({ rfChl }) => rfChl)).toEqual([channels[1]])
  }
})

test('an infrared remote sends its codes without waiting for answers', async () => {
  const sent: string[] = []
  const codes = { louder: { srcCode: '01' }, mute: { srcCode: '02' } }
  const remote = { deviceid: 'tv', online: true, params: {}, unwatchedParams: {}, template: {} } as unknown as Thing
  const protocol = new INFRARED_PROTOCOL({}, remote)
  Object.assign(protocol, { rcCommand: codes, tid: 2 })
  vi.spyOn(protocol, '_isMainThingOnline').mockReturnValue(true)
  vi.spyOn(YkInfraredHelper, 'sendInfraredCode').mockImplementation(async ({ srcCode }) => {
    sent.push(srcCode)
    return new Promise(() => undefined)
  })
  // Nothing is awaited between the presses or before the check, and no code gets an answer. All 13
  // must go out at once, and the 12 equal ones mustn't be merged, as each makes a step.
  for (const key of [...Array.from({ length: 12 }, () => 'louder'), 'mute']) protocol._onPress({ key })
  expect([sent.length, sent.at(-1)]).toEqual([13, '02'])
})
