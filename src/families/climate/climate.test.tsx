/*
 * Tests the automatic control of switches that have a temperature and humidity probe, and the
 * schedule of a wall thermostat, mostly through their screens. `aHome` makes the things and
 * collects in `sent` what they are told. `openScreen` shows a screen with a simulated navigation,
 * and the last `push` gives a test the params and callbacks meant for the next screen. Another
 * phone is played by `updateParams` on the thing, or by writing to the data of `aCloud`. A refusal
 * is seen in `toasts`, a question to the user in `ask`.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import type { ComponentType } from 'react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { RequestQueueOperator } from '../../connectivity/operator/RequestQueueOperator'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { openPage } from '../../things/detail/openPage'
import { aHome } from '../../things/kits/aHome'
import type { Thing } from '../../things/model/Thing'
import { SceneEffectiveDateTime } from '../../things/scenes/SceneEffectiveDateTime'
import { DeviceFunctionCreator } from '../../things/templates/DeviceFunctionCreator'
import type { Params } from '../../things/templates/template'
import * as cloud from '../../things/timers/cloudTimers'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { AutoMode } from './autoControl/AutoMode'
import { overlap, toLocalTime, toUTCTime, toWindow } from '../../things/timers/window'
import AutoControlListScreen from './probeSwitch/AutoControlListScreen'
import ConfigAutoControlScreen from './probeSwitch/ConfigAutoControlScreen'
import { enableEntry, getAutoControlParams } from './probeSwitch/commands'
import { checkEntries, toAutoMode } from './probeSwitch/entries'
import type { AutoControlEntry } from './probeSwitch/entry'
import probeSwitchPage from './probeSwitch/page'
import type { NEW_TEMP_HUMIDITY_PROTOCOL } from './probeSwitch/protocol'
import wallThermostatPage from './rmtThermostat/page'
import RmtThermostatProgramScreen from './rmtThermostat/RmtThermostatProgramScreen'
import templates from './templates'
import AutoControlPeriodListScreen from './thermoSwitch/AutoControlPeriodListScreen'
import AutoModeScreen from './thermoSwitch/AutoModeScreen'
import { PeriodList } from './thermoSwitch/PeriodList'
import { type CloudTimerPeriod, getSendCloudTimerParams } from './thermoSwitch/periods'
import type { TEMPERATURE_HUMIDITY_PROTOCOL } from './thermoSwitch/protocol'
import { readAllDay } from './thermoSwitch/readAllDay'

let toasts: unknown[]
let ask: ReturnType<typeof vi.spyOn>
// The spies are made anew before each test because `afterEach` restores them. A warning is
// answered with yes unless a test says otherwise, and asking the cloud for a single thing fails,
// so no test gets device data that it didn't set up itself.
beforeEach(() => {
  toasts = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(text))
  ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
  vi.spyOn(ThingHttp, 'getSingleThing').mockRejectedValue(new Error('no cloud'))
})
afterEach(async () => {
  vi.restoreAllMocks()
  await DataStorageUtils.clear() // the units that a device was shown in
})

const insets = { top: 0, bottom: 0, left: 0, right: 0 }
/** Shows a screen. `save` presses the button in its header. */
async function openScreen(Screen: ComponentType<any>, params: object) {
  const navigation = { setOptions: vi.fn(), push: vi.fn(), pop: vi.fn(), goBack: vi.fn(), isFocused: () => true }
  await act(async () => {
    render(
      <SafeAreaInsetsContext value={insets}>
        <Screen navigation={navigation} route={{ params }} />
      </SafeAreaInsetsContext>,
    )
  })
  // Takes the newest `headerRight` that the screen has given to `setOptions`, as an older one may
  // still hold former input. The screen must have called `setOptions` before. The button is
  // rendered in a container of its own and unmounted afterwards, so that later queries for buttons
  // of the screen don't find it as well.
  const save = async () => {
    const { container, unmount } = render(navigation.setOptions.mock.lastCall![0].headerRight())
    await act(async () => void fireEvent.click(container.querySelector('[role=button]')!))
    // A click starts asynchronous work that `fireEvent` doesn't wait for. These 5 ms inside `act`
    // let it finish and its state changes be rendered before the test looks at the result.
    await act(async () => new Promise((done) => setTimeout(done, 5)))
    unmount()
  }
  return { navigation, save }
}

/** The stored form of two limits: above the first one the relay turns on, below the second one off. */
const limits = (high: number, low: number) => [
  { targetHigh: high, reaction: { switch: 'on' } },
  { targetLow: low, reaction: { switch: 'off' } },
]

// Inching: a relay that was switched switches itself back after a short time. The params `pulse` and `pulseConfig` set it.

it('lets the temperature switch the relay: first inching ends, then the limits are sent in degrees Celsius', async () => {
  const { things, sent } = aHome(templates, { uiid: 15, params: { pulse: 'on', targets: [] } })
  const [thing] = things
  const protocol = thing!.protocol as TEMPERATURE_HUMIDITY_PROTOCOL
  expect([protocol.isOn(), protocol.DEVICE_TYPE, protocol.TARGETS, protocol.unit]).toEqual([false, 'normal', [], 'c'])
  // From here on the user reads and types ℉, while the commands stay in ℃. The 86 entered below is
  // sent as (86 − 32) × 5 / 9 = 30. As no lower limit is entered, both targets get 30.
  protocol.changeUnit()
  const { navigation, save } = await openScreen(AutoModeScreen, { thing })
  await save()
  expect(toasts).toEqual(['Enter a limit first'])

  fireEvent.click(screen.getByRole('button', { name: /^Temperature above/ }))
  const { AutoMode: mode, callBack } = navigation.push.mock.lastCall![1]
  const edited: AutoMode = mode.copy()
  edited.set({ highValue: 86 })
  act(() => callBack(edited))
  // Holds for one question: the first save is declined and sends nothing at all, neither the end
  // of inching nor the limits. The second save gets the usual yes and sends both, in this order.
  ask.mockResolvedValueOnce(false)
  await save()
  expect(sent).toEqual([])
  await save()
  expect(sent).toEqual([{ pulse: 'off' }, { mainSwitch: 'on', deviceType: 'temperature', targets: limits(30, 30) }])
  expect([protocol.MAIN_SWITCH, protocol.DEVICE_TYPE, protocol.TARGETS]).toEqual(['on', 'temperature', limits(30, 30)])
  expect(navigation.goBack).toHaveBeenCalledOnce()
})

it('a switch has no inching while it follows its probe', () => {
  // The first switch has no `deviceType` param, which counts as not following the probe.
  const { things } = aHome(templates, { uiid: 15 }, { uiid: 15, params: { deviceType: 'humidity' } })
  expect(things.map((thing) => DeviceFunctionCreator.isSupportPulse(thing))).toEqual([true, false])
})

const measured = { currentTemperature: 21, currentHumidity: 40, sensorType: 'AM2301' }
const aRule = { mainSwitch: 'on', deviceType: 'humidity', targets: limits(70, 50) }

it('automatic control that is turned on again has the same limits as before', async () => {
  const { things, sent } = aHome(templates, { uiid: 15, params: { ...measured, ...aRule } })
  // The first round turns the rule off, the second turns it on again. Turning it off sends no
  // targets and sets `deviceType` to "normal", which no longer tells the reading. The second round
  // must still show 70% and send "humidity", so the reading has to be remembered from before.
  // `cleanup` removes the first screen, otherwise the second round would find its texts twice.
  for (const _ of ['off', 'on']) {
    const { save } = await openScreen(AutoModeScreen, { thing: things[0] })
    expect(screen.getByText('70% · On')).toBeTruthy()
    await act(async () => void fireEvent.click(screen.getByRole('switch', { name: 'Enabled' })))
    await save()
    cleanup()
  }
  expect(sent).toEqual([{ deviceType: 'normal', mainSwitch: 'off' }, aRule])
})

// The first value of a case is its title and also its device id, so the two cases have different
// devices, and what is remembered of one can't be taken for the other.
it.each([
  ['never seen running', {}],
  ['changed since it ran', { ...aRule, deviceType: 'temperature', targets: limits(25, 20) }],
])('asks which reading to follow if the device doesn’t report it: %s', async (deviceid, before) => {
  const { things, sent } = aHome(templates, { uiid: 15, params: { ...measured, ...before }, deviceid })
  // With `deviceType` "normal", 70 and 50 could be degrees or percent. In the second case the
  // switch is known to have followed the temperature, but with the limits 25 and 20. These are no
  // longer the stored ones, so the old reading isn't taken over and the user has to choose.
  things[0]!.updateParams({ targets: limits(70, 50), deviceType: 'normal' })
  const { save } = await openScreen(AutoModeScreen, { thing: things[0] })
  expect([screen.getByText('Choose'), screen.queryByText(/ above$/)]).toEqual([expect.anything(), null])
  await act(async () => void fireEvent.click(screen.getByRole('switch', { name: 'Enabled' })))
  await save()
  expect([toasts, sent]).toEqual([['Choose “Controlled by” first'], []])
})

it('only the changed limit is sent, and one that the probe can’t measure is refused', async () => {
  const { things, sent } = aHome(templates, { uiid: 15, params: { ...measured, ...aRule }, deviceid: 'dryer' })
  const { navigation, save } = await openScreen(AutoModeScreen, { thing: things[0] })
  fireEvent.click(screen.getByRole('button', { name: /^Humidity above/ }))
  const { AutoMode: mode } = navigation.push.mock.lastCall![1] as { AutoMode: AutoMode }
  // The mode was opened with 70 and 50. The user sets the upper limit to 80, then the device
  // reports 40 as the lower one. The command has 80 and 40: a limit that the user didn't touch
  // comes from the device's present state, not from the state at opening.
  await act(async () => mode.set({ highValue: 80 }))
  await act(async () => things[0]!.updateParams({ targets: limits(70, 40) }))
  await save()
  expect(sent).toEqual([{ ...aRule, targets: limits(80, 40) }])
  await act(async () => mode.set({ highValue: 500 }))
  await save()
  expect(toasts).toEqual(['Choose from 0 to 100%'])
  // Another reading empties both limits, since a number of percent means nothing as degrees.
  mode.changeReading('temperature')
  expect([mode.highValue, mode.lowValue]).toEqual(['', ''])
})

it('a new rule is for the reading that the probe gives', async () => {
  // A reading that is missing arrives as the word "unavailable" instead of a number. Humidity is
  // the one left with a number, so the new rule begins with it.
  const { things } = aHome(templates, { uiid: 15, params: { currentTemperature: 'unavailable', currentHumidity: 40 } })
  await openScreen(AutoModeScreen, { thing: things[0] })
  expect(screen.getByText('Humidity above')).toBeTruthy()
})

/** A time of the week in which the relay keeps the room between 20 and 30 ℃, as the cloud stores it. */
const aPeriod = (tid: string): CloudTimerPeriod => ({
  tid,
  spanType: 'range',
  startAt: '08:00',
  endAt: '20:00',
  days: [1, 2],
  startDo: { deviceType: 'temperature', targets: limits(30, 20) as never },
})
/** Simulates the cloud's list of periods, which all phones share. */
function aCloud(...timers: CloudTimerPeriod[]) {
  // `data` is the stored state. Answers are deep copies, so code that changes a loaded period
  // doesn't change the cloud's list. A post replaces `spanInfo` as a whole and leaves the other
  // fields of `data` alone, so a test must read `data.spanInfo.timers` again after a post instead
  // of keeping the old array.
  const data = { enable: true, spanInfo: { timers } }
  vi.spyOn(cloud, 'getCloudTimerList').mockImplementation(async () => ({ error: 0, data: structuredClone(data) }))
  const post = vi.spyOn(cloud, 'postCloudTimerList').mockImplementation(async ({ spanInfo }: Params) => {
    data.spanInfo = spanInfo
    return { error: 0, data: structuredClone(data) }
  })
  return { data, post }
}

it('changes one period of the list as it is in the cloud now', async () => {
  const { things, sent } = aHome(templates, { uiid: 15, params: { pulse: 'on' } })
  const thing = things[0]!
  const { data, post } = aCloud()
  const list = new PeriodList(thing, 'autoControl')
  await list.load()
  // A range from 00:00 to 00:00 is turned into "all day" by `readAllDay`, and so it is stored with
  // the span type "any". `weeks` counts the days from 1, the stored `days` from 0 for Sunday: [1,
  // 2] here is [0, 1] in the cloud.
  const midnight = { startTime: { startHour: 0, startMin: 0 }, stopTime: { endHour: 0, endMin: 0 } }
  const effectiveDateTime = readAllDay(new SceneEffectiveDateTime({ type: 'range', ...midnight, weeks: [1, 2] }))
  const mode = new AutoMode({ highValue: 86, lowValue: 68, effectiveDateTime })
  // The new list is made inside the callback, from the periods and the time zone that `change`
  // hands over, and not from what `load` had read before. Making it earlier would drop what other
  // phones have stored since then.
  const submit = (kind: 'add' | 'edit') =>
    list.change(kind, mode.tid, (periods, zone) =>
      getSendCloudTimerParams(thing.deviceid, mode, 'f', periods, kind, zone),
    )
  expect(await submit('add')).toBe(true)
  const startDo = { deviceType: 'temperature', targets: limits(30, 20) }
  const first = { tid: expect.any(String), spanType: 'any', startAt: '00:00', endAt: '00:00', days: [0, 1], startDo }
  expect(post.mock.lastCall![0]).toMatchObject({ feature: 'autoControl', type: 'week', spanInfo: { timers: [first] } })
  expect([sent, ask.mock.calls.length]).toEqual([[{ pulse: 'off' }], 1])
  // The mode gets the `tid` under which the cloud stored it. The second "add" then meets a period
  // with the same `tid`, and the list keeps one entry instead of two.
  mode.tid = data.spanInfo.timers[0]!.tid
  await submit('add') // once more, as its answer was lost
  expect(data.spanInfo.timers).toHaveLength(1)

  // This period appears after the list was loaded, and the edit must leave it in place. The user's
  // 95 ℉ becomes (95 − 32) × 5 / 9 = 35 ℃ in the first period, while the other one keeps its 30.
  data.spanInfo.timers.push(aPeriod('of another phone'))
  mode.set({ highValue: 95 })
  await submit('edit')
  expect(data.spanInfo.timers.map(({ startDo: action }) => action!.targets[0]!.targetHigh)).toEqual([35, 30])

  // The edited period is gone now. An edit isn't turned into an "add": `change` answers false and
  // the user is told.
  data.spanInfo.timers = [aPeriod('of another phone')]
  expect(await submit('edit')).toBe(false)
  expect(toasts).toEqual(['This was changed on another phone. Open it again.'])
})

it('refuses a period whose limits cross after two phones have changed one each', async () => {
  const { things } = aHome(templates, { uiid: 15 })
  const { data, post } = aCloud(aPeriod('1'), aPeriod('2'))
  const list = new PeriodList(things[0]!, 'autoControl')
  await list.load()
  const opened = new AutoMode({ tid: '1', highValue: 30, lowValue: 20 })
  // `opened` keeps the limits as they were before editing, which shows that the user changed the
  // lower one, from 20 to 25. The cloud's upper limit becomes 22 below. With both changes the rule
  // would be 22 and 25, the upper limit under the lower one, so it is refused.
  const mode = Object.assign(new AutoMode({ tid: '1', highValue: 30, lowValue: 25 }), { opened })
  const save = () =>
    list.change('edit', '1', (periods, zone) => getSendCloudTimerParams('1', mode, 'c', periods, 'edit', zone))
  data.spanInfo.timers[0]!.startDo!.targets = limits(22, 20) as never
  // The elements are evaluated from left to right, so the save has ended before the posts and
  // toasts are counted. The same order matters in the other arrays here that begin with `await`.
  expect([await save(), post.mock.calls.length, toasts.length]).toEqual([false, 0, 1])
  expect(await list.change('delete', '2', (periods) => ({ spanInfo: { timers: periods.slice(0, 1) } }))).toBe(true)
})

it('an incomplete answer doesn’t count as an empty list; periods of another phone are shown', async () => {
  const { things } = aHome(templates, { uiid: 15 })
  const unknown = { ...aPeriod('dew'), startDo: { deviceType: 'dew', targets: [] } as never }
  // Three entries that a strict reader would stumble over: days as strings, no period at all, and
  // a reading that the app doesn't know. The first one must still be shown with its days.
  const { data, post } = aCloud({ ...aPeriod('1'), days: ['1', '2', '3'] as never }, null as never, unknown)
  await openScreen(AutoControlPeriodListScreen, { thing: things[0] })
  screen.getByText(/^Mon, Tue, Wed/)
  data.spanInfo.timers.push({ ...aPeriod('2'), startAt: '21:00' })
  // The screen isn't rendered anew here. The row for 21:00 appears because `PeriodList.of` gives
  // the list that the open screen shows, and not a separate one as `new PeriodList` would.
  await act(() => PeriodList.of(things[0]!, 'autoControl').load())
  screen.getByRole('button', { name: /^21:00/ })

  const list = PeriodList.of(things[0]!, 'autoControl')
  const add = () => list.change('add', '3', (periods) => ({ spanInfo: { timers: [...periods, aPeriod('3')] } }))
  // No error, but no `spanInfo` either. Taken as an empty list, this answer would make `add` post
  // the new period alone and wipe out the stored ones. Instead the first `add` uses up both
  // incomplete answers and posts nothing, and the second one gets the real list.
  const half = { error: 0, data: {} }
  vi.mocked(cloud.getCloudTimerList).mockResolvedValueOnce(half).mockResolvedValueOnce(half)
  expect([await add(), post.mock.calls.length]).toEqual([false, 0])
  expect(await add()).toBe(true)
  // The missing entry and the one for "dew" are posted back at their old places, although the app
  // can't show them as rules.
  expect(data.spanInfo.timers.map((one) => one?.tid)).toEqual(['1', undefined, 'dew', '2', '3'])
})

it('keeps the editor open when the cloud refuses', async () => {
  const { things } = aHome(templates, { uiid: 15 })
  const { post } = aCloud(aPeriod('1'))
  const { navigation } = await openScreen(AutoControlPeriodListScreen, { thing: things[0] })
  expect(screen.getByText(/Temperature above 30 ℃: turns on/)).toBeTruthy()
  fireEvent.click(screen.getByRole('button', { name: /^08:00 – 20:00/ }))
  const { onSubmitAutoControl } = navigation.push.mock.lastCall![1]
  const editor = { pop: vi.fn(), goBack: vi.fn(), isFocused: () => true }
  const mode = new AutoMode({ tid: '1', highValue: 30, lowValue: 20 })
  // Refuses one post. The next one goes to the simulated cloud again, so the same mode can be
  // submitted a second time, and the editor closes after that one.
  post.mockResolvedValueOnce({ error: 500 } as never)
  await act(async () => onSubmitAutoControl(mode, editor))
  expect(editor.pop).not.toHaveBeenCalled()
  await act(async () => onSubmitAutoControl(mode, editor))
  expect(editor.pop).toHaveBeenCalledOnce()
})

/** A rule of automatic control. */
const anEntry = (effTime: Partial<AutoControlEntry['effTime']> = {}, more: Params = {}): AutoControlEntry => ({
  deviceType: 'temperature',
  targets: [
    { high: 30, reaction: { switch: 'on' } },
    { low: 20, reaction: { switch: 'off' } },
  ],
  effTime: { spanType: 'range', days: [1], from: '22:00', to: '06:00', ...effTime },
  ...more,
})
const readings = { currentTemperature: 21, currentHumidity: 50, sensorType: 'AM2301' }
/** A switch that follows its probe; `sent` has the commands that it has received. */
function aProbeSwitch(params: Params = {}) {
  const { things, sent } = aHome(templates, { uiid: 181, params: { ...readings, ...params } })
  // Replaces the queue that takes this switch's commands. A command is noted and at once written
  // to the thing's params, as if the device had carried it out and reported it, so tests can read
  // the result from `protocol`. Notes go to the same `sent` array that `aHome` returned.
  vi.spyOn(RequestQueueOperator, 'request').mockImplementation(async (thing, next) => {
    sent.push(next)
    thing.updateParams(next)
    return { error: 0 }
  })
  return { thing: things[0] as Thing, protocol: things[0]!.protocol as NEW_TEMP_HUMIDITY_PROTOCOL, sent }
}

it('a list of periods keeps its time zone when a phone in another one changes it', async () => {
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(300) // New York
  const { things } = aHome(templates, { uiid: 15 })
  const thing = things[0]!
  const { data } = aCloud(aPeriod('of Berlin'))
  Object.assign(data, { timeZone: 1, dst: 0 })
  const list = new PeriodList(thing, 'effectivePeriod')
  await list.load()
  // The list is kept in the zone one hour ahead of UTC, the phone is five hours behind it, which
  // makes six hours between them: 08:00 to 20:00 in the cloud is 02:00 to 14:00 on the phone. Both
  // times stay within the same day, so `days` doesn't change.
  expect(list.effectiveTimeList[0]).toMatchObject({ startAt: '02:00', endAt: '14:00', days: [1, 2] })
  // Week day 2 is Monday, stored as day 1. Six hours later 20:00 is 02:00 of the next day, so the
  // cloud gets 02:00 to 04:00 on day 2, and the phone shows it on day 1 again.
  const evening = { startTime: { startHour: 20, startMin: 0 }, stopTime: { endHour: 22, endMin: 0 }, weeks: [2] }
  const window = new SceneEffectiveDateTime({ type: 'range', ...evening })
  await list.change('add', undefined, (periods, zone) =>
    getSendCloudTimerParams(thing.deviceid, periods, window, undefined, 'add', zone),
  )
  expect(data).toMatchObject({ timeZone: 1, dst: 0 })
  expect(data.spanInfo.timers).toMatchObject([
    { startAt: '08:00', endAt: '20:00', days: [1, 2] },
    { startAt: '02:00', endAt: '04:00', days: [2] },
  ])
  expect(list.effectiveTimeList[1]).toMatchObject({ startAt: '20:00', endAt: '22:00', days: [1] })

  const { tid } = data.spanInfo.timers[0]!
  Object.assign(data.spanInfo.timers[0]!, { startAt: '10:00' }) // changed by another phone: the times aren’t mixed
  const opened = new SceneEffectiveDateTime(toWindow({ spanType: 'range', days: [1, 2], from: '02:00', to: '14:00' }))
  // Compared with `opened`, the user changes the days alone: 2 to 6 here are the stored days 1 to
  // 5. Days and hours are still saved as one unit, so the start becomes 08:00, which is the 02:00
  // that the user saw plus six hours, and not the 10:00 of the other phone.
  const workdays = Object.assign(new SceneEffectiveDateTime(opened), { weeks: [2, 3, 4, 5, 6] })
  await list.change('edit', tid, (periods, zone) =>
    getSendCloudTimerParams(thing.deviceid, periods, workdays, tid, 'edit', zone, opened),
  )
  expect(data.spanInfo.timers[0]).toMatchObject({ startAt: '08:00', endAt: '20:00', days: [1, 2, 3, 4, 5] })
})

it('“all day” begins and ends with the phone’s day', () => {
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(300)
  const weekend = { spanType: 'any', days: [0, 6], from: '00:00', to: '01:00' }
  // Midnight on the phone is 05:00 in UTC, so a whole day there becomes a range that ends one
  // minute before it would begin again, at 04:59. The `to` of 01:00 is ignored, as the span type
  // is "any". The way back recognises such a range as a whole day.
  const stored = toUTCTime(weekend)
  expect(stored).toEqual({ spanType: 'range', days: [0, 6], from: '05:00', to: '04:59' })
  expect(toLocalTime(stored)).toEqual({ spanType: 'any', days: [0, 6], from: '00:00', to: '23:59' })
  // A whole day stored in UTC begins at 19:00 of the day before on this phone: days 0 and 6 become
  // 6 and 5. It is no whole day here, so the span type changes to "range".
  expect(toLocalTime(weekend)).toMatchObject({ spanType: 'range', days: [5, 6], from: '19:00', to: '19:00' })
  // All day on all seven days covers the week in any time zone, so neither function changes it.
  const always = { ...weekend, days: [0, 1, 2, 3, 4, 5, 6] }
  expect([toUTCTime(always), toLocalTime(always)]).toEqual([always, always])
})

it('a rule runs on the day that was chosen, whatever the phone’s time zone is', () => {
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(300) // New York
  const stored = anEntry({ days: [2], from: '03:00', to: '11:00' }, { enable: true, finalStateOfRelay: 'stay' })
  const { thing, protocol } = aProbeSwitch({ autoControl: [stored] })
  const mode = toAutoMode(thing, false, 0, stored)
  mode.opened = mode.copy()
  // 03:00 in UTC on day 2, a Tuesday, is 22:00 on Monday for this phone, and Monday is 2 in
  // `weeks`. Both the hour and the day have to move, and saving must move them back: the unchanged
  // mode gives exactly the stored rule.
  expect([mode.effectiveDateTime.getStartTimeStr(), mode.effectiveDateTime.weeks]).toEqual(['22:00', [2]])
  expect(getAutoControlParams(protocol, mode, 'edit')).toEqual({ autoControl: [stored] })
  mode.set({ highValue: 31 })
  expect(getAutoControlParams(protocol, mode, 'edit').autoControl[0]).toMatchObject({
    effTime: stored.effTime,
    targets: [{ high: 31 }, { low: 20 }],
  })
})

// The first time is 22:00 to 06:00 unless a case says more, and it belongs to the day on which it
// starts. Day 1 therefore reaches into day 2 until 06:00: a time from 05:00 overlaps, one from
// 06:00 doesn't, as the end isn't included. The night of day 6 continues on day 0, across the end
// of the week.
it.each([
  [true, { days: [1] }, { days: [2], from: '05:00', to: '07:00' }],
  [false, { days: [1] }, { days: [2], from: '06:00', to: '07:00' }],
  [true, { days: [6] }, { days: [0], from: '00:00', to: '01:00' }],
  [true, { days: [1] }, { spanType: 'any', days: [2] }],
  [false, { days: [1] }, { spanType: 'any', days: [3] }],
])('%s: two times share a minute of the week', (isShared, one, other) => {
  expect(overlap(anEntry(one).effTime, anEntry(other).effTime)).toBe(isShared)
})

it('lists its rules, keeps one of them on, and finds the opened one after it has moved', async () => {
  // Stored hours are in UTC. With an offset of 0 the rows show the same hours, whatever zone the
  // tests run in.
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(0)
  const explain = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  const autoControl = [anEntry({}, { enable: true }), anEntry({ days: [3] }, { enable: false })]
  const { thing, protocol, sent } = aProbeSwitch({ autoControl, autoControlEnabled: 1 })
  const { navigation } = await openScreen(AutoControlListScreen, {
    thing,
    useUTCTime: true,
    onPressEnableAutoCtl: vi.fn(),
  })
  expect(screen.getAllByText('22:00 – 06:00 the next day')).toHaveLength(2)
  // The first rule is the only one that is on, and automatic control is running. Turning it off is
  // answered with an explanation, and no command is sent.
  await act(async () => void fireEvent.click(screen.getAllByRole('switch')[0]!))
  expect([explain.mock.lastCall![0].title, sent]).toEqual([expect.stringContaining('at least one'), []])

  fireEvent.click(screen.getAllByRole('button', { name: /^22:00 – / })[0]!)
  const { onPressDelete, onSubmitAutoControl } = navigation.push.mock.lastCall![1]
  const mode = toAutoMode(thing, false, 0, autoControl[0])
  mode.opened = mode.copy()
  mode.set({ highValue: 33 })
  const other = { ...autoControl[0]!, finalStateOfRelay: 'on' as const }
  // The opened rule is now the second one and has another `finalStateOfRelay`, so neither its
  // position nor a comparison of the whole rule would find it. The save joins both changes: 33
  // from the user, "on" from the other phone. The `{}` below accepts the lower limit without
  // checking it.
  act(() => thing.updateParams({ autoControl: [autoControl[1], other] })) // another phone was here
  const editor = { isFocused: () => true, goBack: vi.fn() }
  await act(async () => onSubmitAutoControl(mode, editor))
  expect(protocol.autoControl).toMatchObject([autoControl[1], { finalStateOfRelay: 'on', targets: [{ high: 33 }, {}] }])
  await act(async () => onPressDelete(mode, editor))
  expect([editor.goBack.mock.calls.length, protocol.autoControl]).toEqual([2, [autoControl[1]]])
  // The rule has been deleted, so this submit is refused: `sent` stays at the two commands for the
  // save and the deletion.
  await act(async () => onSubmitAutoControl(mode, editor))
  expect([sent.length, toasts]).toEqual([2, ['This was changed on another phone. Open it again.']])
})

it('one rule stays on, also if the user turns them off one right after the other', async () => {
  const { thing, protocol } = aProbeSwitch({ autoControl: [anEntry(), anEntry({ days: [3] })], autoControlEnabled: 1 })
  const explain = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  await openScreen(AutoControlListScreen, { thing, onPressEnableAutoCtl: vi.fn() })
  // Both switches are pressed in one go, before the first command is answered. The second press
  // must already count the first rule as off, otherwise both would end up off. The second rule
  // keeps `enable` undefined, which counts as on.
  await act(async () => screen.getAllByRole('switch').forEach((one) => fireEvent.click(one)))
  await vi.waitFor(() => expect(explain).toHaveBeenCalledOnce())
  expect(protocol.autoControl.map(({ enable }) => enable)).toEqual([false, undefined])
})

it('a rule for a reading that the app doesn’t know hides no other, and stays', async () => {
  const unknown = { ...anEntry(), deviceType: 'dew' as never }
  const { thing, protocol } = aProbeSwitch({ autoControl: [unknown, anEntry({ days: [3] })] })
  await openScreen(AutoControlListScreen, { thing, onPressEnableAutoCtl: vi.fn() })
  // `getByRole` throws if it finds more than one, so this also proves that the rule for "dew" has
  // no switch. As `autoControlEnabled` isn't set, the last visible rule may be turned off. The
  // command still has to contain the hidden rule.
  await act(async () => void fireEvent.click(screen.getByRole('switch')))
  expect(protocol.autoControl).toMatchObject([unknown, { enable: false }])
  act(() => thing.updateParams({ autoControl: [unknown] }))
  expect(screen.getByText('No rules yet')).toBeDefined()
})

it.each([
  [181, probeSwitchPage, { switch: 'on' }, /^Rules/],
  [26, wallThermostatPage, { state: 'on' }, /^Today’s schedule/],
])('%i: only a device’s own page offers its rules or schedule, not that of a group', (uiid, Page, params, name) => {
  const thing = aHome(templates, { uiid, params }).things[0]!
  const hasRow = () => screen.queryAllByRole('button', { name }).length > 0
  openPage(Page, thing)
  const isOffered = hasRow()
  cleanup()
  // Makes a group of the same thing and opens its page again. `isOffered` was read before
  // `cleanup`, and without `cleanup` the row of the first page would still be found here.
  openPage(Page, Object.assign(thing, { groupThing: true, deviceList: [] }))
  expect([isOffered, hasRow()]).toEqual([true, false])
})

it('neither changes nor deletes another rule in place of one that another phone has moved or deleted', async () => {
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(0)
  const [rule, next, moved] = [anEntry(), anEntry({ days: [3] }), anEntry({ days: [5] })]
  // What another phone leaves behind, in three variants: a different rule at the place of the
  // opened one, the next rule moved up to that place, or a different rule as the only one. Going
  // by position would hit the wrong rule in all three.
  for (const there of [[moved, next], [next], [moved]]) {
    const { thing, protocol, sent } = aProbeSwitch({ autoControl: [rule, next], autoControlEnabled: 1 })
    const onPressEnableAutoCtl = vi.fn()
    const list = await openScreen(AutoControlListScreen, { thing, useUTCTime: true, onPressEnableAutoCtl })
    fireEvent.click(screen.getAllByRole('button', { name: /^22:00 – / })[0]!)
    cleanup()
    const params = list.navigation.push.mock.lastCall![1]
    const editor = await openScreen(ConfigAutoControlScreen, params)
    fireEvent.click(screen.getByRole('button', { name: /^Temperature above/ }))
    const { AutoMode: mode } = editor.navigation.push.mock.lastCall![1] as { AutoMode: AutoMode }
    act(() => mode.set({ highValue: 33 }))
    // Comes after the user's edit and before the save, so the editor holds a change to a rule that
    // is no longer stored. Both the save and the deletion must then leave the list as it is and
    // send nothing.
    act(() => thing.updateParams({ autoControl: there }))
    await editor.save()
    await act(async () => params.onPressDelete(mode, { isFocused: () => true, goBack: vi.fn() }))
    expect([protocol.autoControl, sent, onPressEnableAutoCtl.mock.calls]).toEqual([there, [], []])
    cleanup()
  }
  expect(toasts).toEqual(Array(3).fill('This was changed on another phone. Open it again.'))
})

it('a rule whose first answer got lost is saved once, and starts automatic control that was asked for', async () => {
  const { thing, protocol } = aProbeSwitch({ autoControl: [anEntry({}, { enable: true, finalStateOfRelay: 'stay' })] })
  // Carries out the command but reports an error, as when an answer gets lost on its way. The app
  // can learn that the rule was stored only from the thing's params.
  const request = vi.mocked(RequestQueueOperator.request).mockImplementation(async (device, next) => {
    device.updateParams(next)
    return { error: 4000 }
  })
  const onPressEnableAutoCtl = vi.fn().mockResolvedValue(true)
  const list = await openScreen(AutoControlListScreen, {
    thing,
    useUTCTime: true,
    isWanted: true,
    onPressEnableAutoCtl,
  })
  const open = async (name: string | RegExp, day: number) => {
    fireEvent.click(screen.getByRole('button', { name }))
    const editor = await openScreen(ConfigAutoControlScreen, list.navigation.push.mock.lastCall![1])
    // The first editor is still on the page when `open` runs a second time, so the newest editor's
    // button is the last match.
    fireEvent.click(screen.getAllByRole('button', { name: /^Temperature above/ }).at(-1)!)
    const { AutoMode: mode } = editor.navigation.push.mock.lastCall![1] as { AutoMode: AutoMode }
    const effectiveDateTime = new SceneEffectiveDateTime({ type: 'any', weeks: [day] })
    act(() => mode.set({ highValue: 33, lowValue: 20, effectiveDateTime }))
    // The first press stores the rule and shows an error. The second one must find the rule
    // already there and close the editor without another request: four presses in the two calls of
    // `open` make two requests and two toasts.
    for (const _ of [1, 2]) await editor.save()
    expect(editor.navigation.goBack).toHaveBeenCalledOnce()
  }
  await open('Add', 4)
  await open(/^22:00/, 6)
  expect([request.mock.calls.length, protocol.autoControl.length, toasts.length]).toEqual([2, 2, 2])
  expect(onPressEnableAutoCtl.mock.calls).toEqual([[{ autoControlEnabled: 1 }]]) // as the user had asked before
})

it('a rule can’t get the hours of another one, also if the two are equal then', async () => {
  const rules = [[1], [3]].map((days) => anEntry({ days }, { enable: true, finalStateOfRelay: 'stay' }))
  const { thing } = aProbeSwitch({ autoControl: rules })
  const { navigation, save } = await openScreen(ConfigAutoControlScreen, { thing, edit: true, actions: rules[0] })
  fireEvent.click(screen.getByRole('button', { name: /^Temperature above/ }))
  const { AutoMode: mode } = navigation.push.mock.lastCall![1] as { AutoMode: AutoMode }
  // The two rules differ in their days alone, so the edited one now equals the second. That must
  // not pass for a rule whose save had already worked, as in the test before: it is a clash, with
  // a toast and the editor left open. `toLocalTime` comes first because a window holds the phone's
  // time.
  act(() => mode.set({ effectiveDateTime: toWindow(toLocalTime(rules[1]!.effTime)) }))
  await save()
  expect([toasts.length, navigation.goBack.mock.calls]).toEqual([1, []])
})

it('a new rule can’t have the hours of one that another phone has just added', () => {
  const [rule, warmer] = [anEntry(), anEntry({}, { targets: [] })]
  // The first list is the one to be stored, the second the one stored now. Both rules have the
  // same hours. This is refused while one of them is new, but accepted once both are stored, so an
  // old clash doesn't block other changes to the list.
  expect(checkEntries([rule, warmer], [rule])).toBe('UJM8_REPEAT_EFF_TIME')
  expect(checkEntries([rule, warmer], [rule, warmer])).toBeUndefined() // they were stored so
})

it('a guest who may not change a schedule can still look at all days', async () => {
  const sharedBy = { authority: { updateTimers: false } }
  const thing = aHome(templates, { uiid: 26, params: { state: 'on' }, sharedBy }).things[0]
  await openScreen(RmtThermostatProgramScreen, { thing })
  // The mark may be on the element itself or on one around it; `closest` looks at both. The seven
  // radios for the days must be free, the "Add" button locked.
  const isLocked = (one: HTMLElement) => one.closest('[aria-disabled=true]') !== null
  expect([...screen.getAllByRole('radio'), screen.getByRole('button', { name: 'Add' })].map(isLocked)).toEqual([
    ...Array(7).fill(false),
    true,
  ])
})

it('starts automatic control that was asked for only once a rule is on', async () => {
  const paused = anEntry({}, { enable: false })
  const { thing } = aProbeSwitch({ autoControl: [paused] })
  const onPressEnableAutoCtl = vi.fn().mockResolvedValue(true)
  const { navigation } = await openScreen(AutoControlListScreen, { thing, isWanted: true, onPressEnableAutoCtl })
  fireEvent.click(screen.getByRole('button', { name: /22:00/ }))
  const mode = toAutoMode(thing, false, 0, paused)
  mode.opened = mode.copy()
  mode.set({ highValue: 33 })
  const editor = { isFocused: () => true, goBack: vi.fn() }
  await act(async () => navigation.push.mock.lastCall![1].onSubmitAutoControl(mode, editor))
  // The edited rule was saved and the editor closed, but the rule is still off, so automatic
  // control isn't started yet. That happens when the switch is pressed below.
  expect([editor.goBack.mock.calls.length, onPressEnableAutoCtl.mock.calls]).toEqual([1, []])
  await act(async () => void fireEvent.click(screen.getByRole('switch')))
  await vi.waitFor(() => expect(onPressEnableAutoCtl).toHaveBeenCalledOnce())
})

it('ends inching before automatic control that was asked for begins with a rule that is turned on', async () => {
  const ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
  const pulseConfig = { pulse: 'on', switch: 'on', pulseWidth: 500 }
  const { thing, sent } = aProbeSwitch({ autoControl: [anEntry({}, { enable: false })], pulseConfig })
  const onPressEnableAutoCtl = vi.fn().mockResolvedValue(true)
  await openScreen(AutoControlListScreen, { thing, isWanted: true, onPressEnableAutoCtl })
  await act(async () => void fireEvent.click(screen.getByRole('switch')))
  await vi.waitFor(() => expect(onPressEnableAutoCtl).toHaveBeenCalledWith({ autoControlEnabled: 1 }))
  // Inching ends with a copy of the whole `pulseConfig` in which `pulse` alone differs, so the
  // width of 500 stays stored. It is the last entry in `sent`, because the simulated
  // `onPressEnableAutoCtl` sends nothing itself.
  expect([ask.mock.calls.length, sent.at(-1)]).toEqual([1, { pulseConfig: { ...pulseConfig, pulse: 'off' } }])
})

it('turns off both of two rules that are pressed quickly', async () => {
  const { thing, protocol } = aProbeSwitch({ autoControl: [anEntry(), anEntry({ days: [3] })] })
  // `map` starts the second call while the first is still waiting. If each call sent the list as
  // it was when pressed, the second command would turn the first rule on again.
  await Promise.all(protocol.autoControl.map((entry) => enableEntry(thing, entry, false)))
  expect(protocol.autoControl.map(({ enable }) => enable)).toEqual([false, false])
})

it('a rule that another app has stored with crossed limits can be turned off', async () => {
  // Gives `high` 20 and `low` 30, the upper limit under the lower one. An editor refuses to save
  // such limits, but turning a rule off must not depend on them.
  const targets = [20, 30].map((limit, at) => ({ [at ? 'low' : 'high']: limit, reaction: { switch: 'on' } }))
  const { thing, protocol } = aProbeSwitch({ autoControl: [anEntry({}, { targets })] })
  await enableEntry(thing, protocol.autoControl[0]!, false)
  expect([protocol.autoControl[0]!.enable, toasts]).toEqual([false, []])
})

it('a message says what a rule lacks', async () => {
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(0)
  const { thing } = aProbeSwitch({ autoControl: [anEntry()], currentHumidity: 'unavailable' })
  const onSubmitAutoControl = vi.fn()
  const { navigation, save } = await openScreen(ConfigAutoControlScreen, { thing, onSubmitAutoControl })
  fireEvent.click(screen.getByRole('button', { name: /^Temperature above/ }))
  const { AutoMode: mode } = navigation.push.mock.lastCall![1] as { AutoMode: AutoMode }
  // The steps add up in the same mode, and each of the first six yields one toast, in the order
  // below. Humidity fails because its reading is "unavailable". Back on temperature, 30 and 20 are
  // fine, but the new rule holds all day and meets the stored one in the night after day 1. Moving
  // it to Thursday, 5 in `weeks`, removes the clash, so the last save is submitted.
  const tries: Partial<AutoMode>[] = [
    {},
    { highValue: 30 },
    { lowValue: 30 },
    { lowValue: 35 },
    { lowValue: 20, controlType: 'humidity' },
    { controlType: 'temperature' }, // all day, and another holds by night
    { effectiveDateTime: new SceneEffectiveDateTime({ type: 'any', weeks: [5] }) },
  ]
  for (const one of tries) {
    act(() => mode.set(one))
    await save()
  }
  expect(toasts).toEqual([
    'Enter a limit first',
    'Please fill this in',
    'The two values can’t be the same',
    'The upper limit must be higher than the lower one',
    'No sensor is connected',
    'Another rule is active at this time',
  ])
  expect(onSubmitAutoControl).toHaveBeenCalledOnce()
})

it('keeps the hours that the user chooses while another phone changes the rule’s limits', async () => {
  const rule = anEntry()
  const { thing } = aProbeSwitch({ autoControl: [rule] })
  const { navigation } = await openScreen(ConfigAutoControlScreen, { thing, edit: true, actions: rule })
  fireEvent.click(screen.getByRole('button', { name: /^Active time/ }))
  const { onSubmitEffectiveTime } = navigation.push.mock.lastCall![1]
  const warmer = [{ high: 33, reaction: { switch: 'on' } }, rule.targets[1]]
  // Arrives while the user is still choosing the hours. The submit that follows must change the
  // hours alone: the screen then shows "All day" from the user and 33 ℃ from the other phone.
  // `getByRole` throws when a row is missing, so the last two lines are the checks.
  act(() => thing.updateParams({ autoControl: [{ ...rule, targets: warmer }] }))
  act(() => onSubmitEffectiveTime({ effectiveDateTime: new SceneEffectiveDateTime({ type: 'any' }), navigation }))
  screen.getByRole('button', { name: /^Active time, All day/ })
  screen.getByRole('button', { name: /^Temperature above, 33 ℃/ })
})

it('shows the limit that another phone changes while the user edits the other one', async () => {
  const rule = anEntry()
  const { thing } = aProbeSwitch({ autoControl: [rule] })
  const { navigation } = await openScreen(ConfigAutoControlScreen, { thing, edit: true, actions: rule })
  fireEvent.click(screen.getByRole('button', { name: /^Temperature above/ }))
  const { AutoMode: mode, callBack } = navigation.push.mock.lastCall![1]
  // The copy is made before the other phone's change, so it still has 20 as its lower limit when
  // `callBack` gets it. Just the limit that the user edited may be taken from it, or the 15 would
  // be overwritten.
  const edited: AutoMode = mode.copy()
  edited.set({ highValue: 33 })
  const cooler = [rule.targets[0], { low: 15, reaction: { switch: 'off' } }]
  act(() => thing.updateParams({ autoControl: [{ ...rule, targets: cooler }] }))
  act(() => callBack(edited))
  screen.getByRole('button', { name: /^Temperature above, 33 ℃/ })
  screen.getByRole('button', { name: /^Temperature below, 15 ℃/ })
})

it('keeps a limit as warm as it was typed when another phone changes the unit meanwhile', async () => {
  const { thing } = aProbeSwitch({ autoControl: [] })
  const { navigation } = await openScreen(ConfigAutoControlScreen, { thing, onSubmitAutoControl: vi.fn() })
  fireEvent.click(screen.getByRole('button', { name: /^Temperature above/ }))
  const { AutoMode: mode, callBack } = navigation.push.mock.lastCall![1]
  const edited: AutoMode = mode.copy()
  edited.set({ highValue: 25 })
  // Switches the device to ℉ after 25 was typed as ℃. `callBack` has to convert the number instead
  // of reading it in the new unit: 25 × 9 / 5 + 32 = 77.
  act(() => thing.updateParams({ tempUnit: 1 }))
  act(() => callBack(edited))
  expect(screen.getByText(/^77 ℉/)).toBeTruthy()
})
