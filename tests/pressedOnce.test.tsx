/*
 * Checks that a command reaches a device as often and in such an order that the last word wins,
 * whether that was a press in the app or a hand at the wall. Both ways out, the cloud's socket and
 * the home network, end in `bringToDevice`, which notes each command in `done` after a delay that
 * the test chooses. Time is simulated: nothing arrives until a test moves the clock. The tests
 * then compare `done` with what a device should have gone through.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ThingHttp } from '../src/connectivity/devices/ThingHttp'
import { DeviceLanHttp } from '../src/connectivity/lan/LanHttpClient'
import { lanTransport } from '../src/connectivity/lan/lanTransport'
import { MdnsService } from '../src/connectivity/lan/MdnsService'
import { cloudTransport } from '../src/connectivity/operator/cloudTransport'
import { turnsOffByItself } from '../src/connectivity/operator/turnsOffByItself'
import { operatorWorld } from '../src/connectivity/operator/operatorWorld'
import { OperatorUtils } from '../src/connectivity/operator/OperatorUtils'
import { addTransport } from '../src/connectivity/operator/transport'
import { WsManager } from '../src/connectivity/socket/WsManager'
import type { Result } from '../src/core/result'
import { guard as hubGuard } from '../src/families/panels/dorrik/guard'
import { panelGuard } from '../src/families/panels/miravoPro/modes'
import { commandThing } from '../src/things/command/commandThing'
import { toggleThing } from '../src/things/command/toggleThing'
import { aHome } from '../src/things/kits/aHome'
import { moveMotor } from '../src/things/kits/motor/drive'
import { MOTOR_PROTOCOL } from '../src/things/kits/motor/MOTOR_PROTOCOL'
import type { Thing } from '../src/things/model/Thing'
import type { Params } from '../src/things/templates/template'
import { rows } from './typeRows'

/** What the device has done, in this order, by the app's commands and at the wall. */
let done: string[]
/** How long the next commands are on their way, in ms. */
let delays: number[]
/** How long the device takes to answer, in ms. */
let answerTime: number
/**
 * The command itself still arrives and is noted; only the answer stays away, for ten minutes. That
 * is longer than the minute that tests wait after a press.
 */
let isAnswerLost: boolean

const wait = (time: number) => new Promise((pass) => setTimeout(pass, time))
/** Brings a command to the device, and answers when the device does. */
async function bringToDevice(params: Params): Promise<Result & Params> {
  // Each command takes the next delay from the list, and 50 ms once it is empty. A single long
  // entry therefore lets the second command overtake the first.
  await wait(delays.shift() ?? 50)
  // Noted before the answer is due, since a device acts even if its answer gets lost.
  done.push(JSON.stringify(params))
  await wait(isAnswerLost ? 600_000 : answerTime)
  return { error: 0, seq: String(done.length), sequence: String(Date.now()) }
}

// The simulated clock has to be in place before a command starts, as the waits of commands and
// answers run on it.
beforeEach(() => {
  vi.useFakeTimers()
  done = []
  delays = []
  answerTime = 50
  isAnswerLost = false
  for (const transport of [lanTransport, cloudTransport]) addTransport(transport)
  // Makes the socket look connected, so that commands for the cloud are sent at all.
  for (const fact of ['isOpen', 'isReady'] as const) vi.spyOn(WsManager, fact, 'get').mockReturnValue(true)
  vi.spyOn(WsManager, 'send').mockImplementation(({ data, timeOut }, handler) => {
    // The sender's own time limit races with the answer. If the limit wins, the handler gets an
    // error, and the answer that comes later is dropped, though the device has acted.
    const tooLate = wait(timeOut).then(() => ({ error: 10_000 }))
    void Promise.race([bringToDevice(data['params'] as Params), tooLate]).then((reply) => handler.handle(reply))
  })
  // On this way the params travel as JSON text in `data`. No time limit is simulated here, so the
  // sender has to give up by itself.
  vi.spyOn(DeviceLanHttp, 'post').mockImplementation((_url, body) =>
    bringToDevice(JSON.parse((body as Params)['data'])),
  )
  const place = { name: 'd', fullName: '', addresses: ['192.168.1.2'], port: 1, txt: {} }
  // Gives the same address for any device id, so each device can be found in the home network.
  // Tests choose the way by setting `mdns` on the thing.
  vi.spyOn(MdnsService, 'getServiceByDeviceid').mockReturnValue(place)
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const hubType = 168
/** Devices of these types, or of all, each by itself or behind a hub; their commands really go out. */
function createThings(isBehindHub: boolean, ...uiids: number[]): Thing[] {
  // Without numbers, the types of all rows are taken, so a new row is tested without a change
  // here.
  const all = rows.map(({ uiid }) => uiid).filter((uiid) => !uiids.length || uiids.includes(uiid))
  const hubs = isBehindHub ? [{ uiid: hubType, deviceid: 'hub' }] : []
  const place = isBehindHub ? { parentid: 'hub' } : {}
  const { things } = aHome(rows, ...hubs, ...all.map((uiid) => ({ uiid, params: { ...place } })))
  // `aHome` has put a mock in place of `handle`, which would swallow the commands. It can be
  // removed only after `aHome` has run.
  vi.mocked(OperatorUtils.handle).mockRestore()
  vi.spyOn(operatorWorld, 'findDeviceEntityById').mockImplementation((id) => things.find((one) => one.deviceid === id))
  // Leaves out the hub itself, which has no parent, and types that have no protocol to send
  // commands with.
  return things.filter(
    ({ parentid, template }) => Boolean(parentid) === isBehindHub && template.protocolTemplate && !template.isHue,
  )
}

/** Presses something for the first or the second time. */
function press(thing: Thing, isSecond: boolean): unknown {
  // The second press has to ask for something else than the first, or the order of the two
  // couldn't be seen: a motor closes and then pauses, a switch toggles back. Where neither way to
  // toggle fits, nothing is sent, and the caller skips the type.
  const { protocol } = thing
  if (protocol instanceof MOTOR_PROTOCOL) return moveMotor(thing, protocol.drive, isSecond ? 'pause' : 'close')
  if (protocol.toggle && protocol.isOn) return toggleThing(thing)
  return protocol.toggleIndex && protocol.indexOnSwitches && toggleThing(thing, 0)
}

test.each([
  ['the cloud', false, false],
  ['the home network', true, false],
  ['a hub', false, true],
])('over %s each type ends as last pressed, though the first command was late', async (_, mdns, isBehindHub) => {
  const wrong: string[] = []
  const tried: number[] = []
  for (const thing of createThings(isBehindHub)) {
    if (turnsOffByItself(thing)) continue
    Object.assign(thing, { mdns })
    done = []
    // The first press arrives after 3000 ms. The second starts at 500 ms, takes the default 50 ms
    // and arrives at 550 ms. The late first one then overrules it, so the second has to be sent
    // again: `done` reads second, first, second.
    delays = [3000]
    try {
      void press(thing, false)
      await vi.advanceTimersByTimeAsync(500)
      void press(thing, true)
    } catch {
      continue // it has keys of its own
    }
    await vi.advanceTimersByTimeAsync(30_000)
    if (done.length < 2 || done[0]!.includes('advertiseData')) continue // nothing answers a frame
    tried.push(thing.uiid)
    // the second press is quicker than the first, and goes out once more
    if (done.length !== 3 || done[0] !== done[2]) wrong.push(`${thing.uiid}: ${done.join(' ')}`)
  }
  expect(wrong).toEqual([])
  // Types are skipped above for several reasons. This list makes sure that the loop hasn't passed
  // by skipping the types that matter.
  expect(tried).toEqual(expect.arrayContaining([1, 11, 91, 151, 7009, 7020]))
})

test.each<[string, () => unknown]>([
  ['a device that answers at once', () => undefined],
  ['a device that answers late', () => (answerTime = 2500)],
  ['a lost answer', () => (isAnswerLost = true)],
])('with %s, a press doesn’t undo what was done at the wall a second later', async (_, begin) => {
  vi.spyOn(operatorWorld, 'readAgain').mockResolvedValue({ switch: 'off' }) // the cloud hears of each change late
  // Four combinations: through the cloud or the home network, each with and without a report from
  // the device about the change at the wall.
  const ways = [false, true].flatMap((mdns) => [false, true].map((hasReport) => [mdns, hasReport] as const))
  for (const isBehindHub of [false, true])
    for (const thing of createThings(isBehindHub, 1, 11, 91, 151, 7009))
      for (const [mdns, hasReport] of ways) {
        Object.assign(thing, { mdns })
        done = []
        begin()
        void press(thing, false)
        // The command arrives at 50 ms. A device with an answer time of 2500 ms answers at 2550
        // ms, so the change at the wall falls between command and answer.
        await vi.advanceTimersByTimeAsync(1000)
        done.push('at the wall')
        if (hasReport) thing.updateParams({ switch: 'off', power: 'off' })
        // A minute leaves time for repeated commands. One that came would be a third entry in
        // `done`.
        await vi.advanceTimersByTimeAsync(60_000)
        // The type and the way stand on both sides only so that a failure names them.
        expect([thing.uiid, mdns, done.length, done[1]]).toEqual([thing.uiid, mdns, 2, 'at the wall'])
      }
})

/** The cloud's record of a hub: this phone has missed nothing. */
const unchanged = { thingList: [{ itemType: 1, itemData: { params: {} } }] }
test.each<[string, (hub: Thing) => unknown, string[]]>([
  ['disarming doesn’t wait, and cancels it', (hub) => hubGuard.arm(hub, 0, false), ['"enable":false']],
  ['the siren doesn’t cancel it', (hub) => commandThing(hub, hubGuard.toSiren(hub)), ['speaker', '"enable":true']],
])('while an arming still reads the hub’s modes, %s', async (_, press, sent) => {
  const [hub] = createThings(false, 204)
  const read = vi.spyOn(ThingHttp, 'getSingleThing').mockClear()
  read.mockImplementation(() => wait(1000).then(() => unchanged))
  void hubGuard.arm(hub!, 0, true)
  // The read takes 1000 ms, so at 200 ms the arming hasn't sent its command yet.
  await vi.advanceTimersByTimeAsync(200)
  void press(hub!)
  await vi.advanceTimersByTimeAsync(10_000)
  // Disarming leaves a single command, as the waiting arming gives up. The siren goes out first,
  // and the arming follows after its read. In both cases the modes are read just once.
  expect([read.mock.calls.length, done]).toEqual([1, sent.map((part) => expect.stringContaining(part))])
})

test.each([
  [204, hubGuard],
  [195, panelGuard],
])('when its answer is lost, type %i isn’t armed again, and the app says that it has failed', async (uiid, guard) => {
  // Asking again brings no state, so the app can't find out that way whether the arming has
  // worked.
  vi.spyOn(operatorWorld, 'readAgain').mockResolvedValue(undefined)
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue(unchanged)
  const [hub] = createThings(false, uiid)
  isAnswerLost = true
  // Not awaited here: the promise settles only when the clock moves, which happens below.
  const arming = guard.arm(hub!, 0, true)
  await vi.advanceTimersByTimeAsync(1000)
  done.push('disarmed at the wall')
  await vi.advanceTimersByTimeAsync(60_000)
  expect([await arming, done.length, done[1]]).toEqual([false, 2, 'disarmed at the wall'])
})
