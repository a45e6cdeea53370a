/*
 * Checks that a heater goes off with its wall switch's thermostat, and that it does so later, or
 * after a question, if it can't be reached at once. Most tests build a room with
 * `createHeatedRoom`, change the panel, run `switchOffTask` and then compare `sent`, the commands
 * that went out. Where a heater has to wait, `followHeaters` picks up the remembered entry, and
 * `untilHeaterIsDone` waits for its end. Followers are stopped at the end of a test so that they
 * don't act on the next one's devices.
 */
import { runInAction } from 'mobx'
import { beforeEach, expect, it, vi } from 'vitest'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { due } from '../../../core/due/due'
import type { Result } from '../../../core/result'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { secrets } from '../../../core/session/secrets'
import { toggleThing } from '../../../things/command/toggleThing'
import { aHome } from '../../../things/kits/aHome'
import { freshness } from '../../../things/model/freshness'
import type { Thing } from '../../../things/model/Thing'
import { thingEvents } from '../../../things/model/thingEvents'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import { fresh } from '../../../things/templates/creators'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { readOnSwitches, toOffParams } from '../miravoPro/thermostat/operated'
import { watchDeletions } from '../miravoPro/thermostat/watchDeletions'
import { findTask, switchOffTask, switchOffTaskAfter } from '../switchPanel/task'
import templates from '../templates'
import { followHeaters } from './followHeaters'
import { switchOff } from './switchOff'

/**
 * The id of the second thing in the home, as the count starts at `device 0`.
 */
const heaterId = 'device 1'
/** Params that turn these channels "on" or "off". */
const turned = (word: string, ...outlets: number[]) => ({
  switches: outlets.map((outlet) => ({ outlet, switch: word })),
})
/**
 * Serves as the expected command and, in one test, as a state that the heater reports.
 */
const off: Params = turned('off', 0)
/** A wall switch whose thermostat has a heater on. */
function createHeatedRoom() {
  // The panel's thermostat points to channel 0 of `heaterId`, and the second thing has just that
  // channel on.
  const params = { ATCEnable: 1, HMI_ATCDevice: { id: heaterId, outlet: 0, type: 'heat' } }
  const home = aHome(templates, { uiid: 133, params }, { uiid: 133, params: turned('on', 0) })
  const [panel, heater] = home.things as [Thing, Thing]
  const setOnline = (online: boolean) => runInAction(() => (heater.online = online))
  // `task` is a function so that each call reads the panel's params as they are at that moment.
  return { panel, heater, setOnline, sent: home.sent, task: () => findTask(panel.protocol as never)!.task }
}
/** Waits until no heater remains to be turned off. */
const untilHeaterIsDone = () => vi.waitFor(() => expect(due.has('heaterOff')).toBe(false))
const minute = 60_000

let toasts: unknown[]
beforeEach(() => {
  toasts = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(text) as never)
  // Without this the follower's `canFinish` would hold back each entry; one test below sets it to
  // false on purpose.
  vi.spyOn(freshness, 'hasHeardAll', 'get').mockReturnValue(true)
  runInAction(() => {
    Object.assign(currentUserStore, { at: 'token', apikey: 'alex' })
    netWorkStore.network.isNetConnected = true
    ThingsStore.isKnownWhole = true
  })
})

// The second value is the thermostat's state when the heater comes back: with 0 one `off` is sent,
// with 1 none, though the entry ends in both cases.
it.each([
  ['goes off once it is online again', 0, [off]],
  ['stays on for a thermostat that was switched on meanwhile', 1, []],
])('a heater that is offline %s', async (_, ATCEnable, expected) => {
  const { panel, setOnline, sent, task } = createHeatedRoom()
  setOnline(false)
  panel.updateParams({ ATCEnable: 0 })
  await switchOffTask(task())
  expect(toasts).toEqual([expect.stringContaining('may still be on')])
  const stop = followHeaters()
  // The follower already runs here, so this shows that an offline heater keeps its entry and gets
  // no command.
  expect([sent, due.has('heaterOff')]).toEqual([[], true])
  // Has to come before `setOnline(true)`, which lets the follower finish the entry.
  panel.updateParams({ ATCEnable })
  setOnline(true)
  await untilHeaterIsDone()
  expect(sent).toEqual(expected)
  stop()
})

it.each([
  ['off', true, [off]],
  ['left on', false, []],
])('if a heater is only reached an hour later, the user is asked, and it is %s', async (_, answer, expected) => {
  const { setOnline, sent, panel, task } = createHeatedRoom()
  // `mockClear` drops the calls of earlier tests, as spying again on the same method can return
  // the same spy.
  const asked = vi.spyOn(DialogUtil, 'askWarnDialog').mockClear().mockResolvedValue(answer)
  // The clock is an hour behind only while the entry is written. It's restored before the follower
  // starts, which then sees an entry that is 60 minutes old.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() - 60 * minute)
  setOnline(false)
  panel.updateParams({ ATCEnable: 0 })
  await switchOffTask(task())
  vi.mocked(Date.now).mockRestore()
  const stop = followHeaters()
  setOnline(true)
  await untilHeaterIsDone()
  expect([sent, asked.mock.calls.length]).toEqual([expected, 1])
  stop()
})

it('after a break of the connection, the user is asked about a heater that is still on', async () => {
  const { sent, panel, setOnline, task } = createHeatedRoom()
  panel.updateParams({ ATCEnable: 0 })
  const asked = vi.spyOn(DialogUtil, 'askWarnDialog').mockClear().mockResolvedValue(false)
  setOnline(false)
  await switchOffTask(task())
  // Stands for a new connection: the entry's `connectedSince` no longer equals `readySince`, so
  // the follower takes the path with the question.
  WsManager.readySince++
  const stop = followHeaters()
  setOnline(true)
  await untilHeaterIsDone()
  expect([sent, asked.mock.calls.length]).toEqual([[], 1])
  stop()
})

it('if a heater refuses to go off, the user is asked before the next try', async () => {
  const { panel, sent, task } = createHeatedRoom()
  panel.updateParams({ ATCEnable: 0 })
  // Only the first command is refused. It doesn't reach `sent`, and since the user then declines,
  // no second one follows.
  vi.mocked(OperatorUtils.handle).mockResolvedValueOnce({ error: 403 })
  const asked = vi.spyOn(DialogUtil, 'askWarnDialog').mockClear().mockResolvedValue(false)
  const stop = followHeaters()
  await switchOffTask(task())
  await untilHeaterIsDone()
  expect([sent, asked.mock.calls.length]).toEqual([[], 1])
  stop()
})

it('if the phone sleeps while a thermostat is turned off, the user is asked about its heater an hour later', async () => {
  const { panel, sent, task } = createHeatedRoom()
  const asked = vi.spyOn(DialogUtil, 'askWarnDialog').mockClear().mockResolvedValue(false)
  const stop = followHeaters()
  // Read before the clock is replaced, so that it's an hour after the real time.
  const later = Date.now() + 60 * minute
  await switchOffTaskAfter(task(), async () => {
    panel.updateParams({ ATCEnable: 0 })
    // The clock jumps while the thermostat's own command is under way, as it would for a phone
    // that wakes up an hour later.
    vi.spyOn(Date, 'now').mockReturnValue(later)
    return true
  })
  await untilHeaterIsDone()
  // Restored only after the entry is done; otherwise it would no longer look an hour old.
  vi.mocked(Date.now).mockRestore()
  expect([sent, asked.mock.calls.length]).toEqual([[], 1])
  stop()
})

it('a heater goes off with its thermostat, also if this phone hasn’t heard yet that it’s on', async () => {
  const { heater, sent, panel, task } = createHeatedRoom()
  // The phone believes the heater is off, yet the command is expected all the same, because not
  // all states have been heard.
  heater.updateParams(off)
  panel.updateParams({ ATCEnable: 0 })
  vi.spyOn(freshness, 'hasHeardAll', 'get').mockReturnValue(false)
  await switchOffTask(task())
  expect(sent).toEqual([off])
})

it('a heater that the user is just turning off isn’t turned on again with its thermostat', async () => {
  const { heater, sent, panel, task } = createHeatedRoom()
  let answer!: (result: Result) => void
  // The answer stays open, so the user's own command is still under way when the thermostat goes
  // off.
  vi.mocked(OperatorUtils.handle).mockReturnValueOnce(new Promise((done) => (answer = done)))
  const turningOff = toggleThing(heater, 0)
  panel.updateParams({ ATCEnable: 0 })
  await switchOffTask(task())
  expect(sent).toEqual([])
  // Ends the open command, so that nothing of it is left for the next test.
  answer({ error: 0 })
  await turningOff
})

it('a heater stays on if another panel’s thermostat controls it, too', async () => {
  const params = { ATCEnable: 1, HMI_ATCDevice: { id: 'device 2', outlet: 0 } }
  const panels = [0, 1].map(() => ({ uiid: 133, params }))
  const { things, sent } = aHome(templates, ...panels, { uiid: 133, params: turned('on', 0) })
  // The check stands before `switchOffTask`, so in the second round it proves that the first round
  // sent nothing: the other panel was still enabled then. Only when both are at 0 does one `off`
  // go out.
  for (const panel of things.slice(0, 2)) {
    panel.updateParams({ ATCEnable: 0 })
    expect(sent).toEqual([])
    await switchOffTask(params.HMI_ATCDevice)
  }
  expect(sent).toEqual([off])
})

it('devices that report their channels as true and false are understood, too', () => {
  // `switch_01` is read as outlet 1. Only channels that are on are listed, but the command sets
  // both to false and keeps the device's own format.
  const on = { switch_01: true, switch_02: false }
  expect([readOnSwitches(on), toOffParams(on), toOffParams({ switch: true })]).toEqual([
    [{ outlet: 1, switch: 'on' }],
    { switch_01: false, switch_02: false },
    { switch: false },
  ])
})

it('a heater that has never reported its state gets “off”, too', async () => {
  const { things, sent } = aHome(templates, { uiid: 133 })
  const [heater] = things
  // Replaces the protocol by one with empty params, so the only hint of what was on is the `on`
  // passed to `switchOff`.
  heater!.protocol = fresh(PROTOCOL)({}, heater!)
  await switchOff(heater!.deviceid, { on: turned('on', 0) })
  expect(sent).toEqual([off])
})

it('two channels that were left on both go off once the heater is online again', async () => {
  const { things, sent } = aHome(templates, { uiid: 133, params: turned('on', 0, 1) })
  const [heater] = things
  runInAction(() => (heater!.online = false))
  // Two entries for one heater: the second must not replace the first, so two commands are
  // expected, in the order of the channels.
  for (const outlet of [0, 1]) await switchOff(heater!.deviceid, { outlet })
  const stop = followHeaters()
  runInAction(() => (heater!.online = true))
  await untilHeaterIsDone()
  stop()
  expect(sent).toEqual([turned('off', 0), turned('off', 1)])
})

it('when another phone deletes a wall switch, its heater goes off', async () => {
  const { panel, sent } = createHeatedRoom()
  const stop = watchDeletions()
  // There is no `thingLeaving` before it, as this phone didn't start the deletion and could
  // prepare nothing.
  thingEvents.thingDeleted.emit(panel)
  ThingsStore.deleteThing(panel)
  await vi.waitFor(() => expect(sent).toEqual([off]))
  stop()
})

it.each([
  ['at once', true],
  ['as soon as it is online', false],
])('when a wall switch is deleted, its heater goes off %s', async (_, isReached) => {
  const { panel, setOnline, sent } = createHeatedRoom()
  setOnline(isReached)
  const stops = [watchDeletions(), followHeaters()]
  const readings: Promise<unknown>[] = []
  // Collects the work that listeners want finished before the deletion goes on; the test then
  // waits for all of it.
  thingEvents.thingLeaving.emit({ thing: panel, waitFor: (reading) => void readings.push(reading) })
  await Promise.all(readings)
  // the app may end before it hears of the deletion
  expect(await secrets.get('STILL_DUE')).toEqual([expect.objectContaining({ kind: 'heaterOff' })])
  // The entry is stored but must not act yet, since the panel could still stay.
  expect(sent).toEqual([])
  thingEvents.thingDeleted.emit(panel)
  ThingsStore.deleteThing(panel)
  if (!isReached) {
    // The toast shows that the heater was tried and not reached; only then does it come online.
    await vi.waitFor(() => expect(toasts).toEqual([expect.stringContaining('may still be on')]))
    setOnline(true)
  }
  await untilHeaterIsDone()
  expect(sent).toEqual([off])
  stops.forEach((stop) => stop())
})

it('after the deletion of its thermometer a wall switch turns its thermostat off, then the heater; a borrowed one is only given back', async () => {
  const { panel, sent } = createHeatedRoom()
  panel.updateParams({ tempsource: 1, sDeviceid: 'sensor' })
  const stop = watchDeletions()
  const emitDeletion = async (gone: object) => {
    thingEvents.thingDeleted.emit(gone as Thing)
    // Gives a wrong reaction time to show up, or the check for an empty `sent` would pass too
    // early.
    await new Promise((done) => setTimeout(done, 20))
  }
  // `sharedBy` marks the sensor as borrowed, so its end here leaves the thermostat alone, as does
  // the deletion of an unrelated device.
  await emitDeletion({ deviceid: 'sensor', sharedBy: {} })
  await emitDeletion({ deviceid: 'another' })
  expect(sent).toEqual([])
  await emitDeletion({ deviceid: 'sensor' })
  // The order counts: the thermostat first, then its heater.
  await vi.waitFor(() => expect(sent).toEqual([{ ATCEnable: 0 }, off]))
  stop()
})
