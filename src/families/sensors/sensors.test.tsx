/*
 * Tests the sensors, their lists, settings and scenes, and the doorbell, from the outside. Most
 * tests let `aHome` build things from the real templates, change them with `updateParams` or
 * `online` as a report would, and then compare the words on the screen or the params collected in
 * `sent`. The hooks around each test replace the cloud's answers, record toasts and put clocks and
 * spies back. Mounted pages, the connection and `sent` outlast a single step, so tests with
 * several steps clean up, restore or empty them in between.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import type { ComponentType } from 'react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { ConnectionMonitor } from '../../connectivity/socket/ConnectionMonitor'
import { DeviceOperateRecordApi } from '../../things/history/DeviceOperateRecordApi'
import { aHome } from '../../things/kits/aHome'
import { freshness } from '../../things/model/freshness'
import type { Thing } from '../../things/model/Thing'
import { thingEvents } from '../../things/model/thingEvents'
import { openPage } from '../../things/detail/openPage'
import { stateOf } from '../../things/protocol/stateOf'
import type { SceneOperation, SceneOperationClass } from '../../things/scenes/sceneContract'
import { loadSceneTypes } from '../../things/templates/later'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import DoorPage from './door/page'
import { isDoorMagneticOnline } from './door/protocol'
import { watchMagnets } from './door/watchMagnets'
import { DoorbellUtils } from './doorbell/DoorbellUtils'
import { DoNotDisturbTimeUtils } from './doorbell/DoNotDisturbTimeUtils'
import HostMachineScreen from './doorbell/DoorbellHostMachineScreen'
import EditSlotScreen from './doorbell/EditDoNotDisturbTimeSlotsScreen'
import DoorbellPage from './doorbell/page'
import { Pairing } from './doorbell/Pairing'
import { slotsOf } from './doorbell/slots'
import { WIFI_DOORBELL_PROTOCOL } from './doorbell/protocol'
import { toRows, toSeconds, turnWheel } from './presence/duration'
import MotionPage from './motion/page'
import HoldTimeSettingScreen from './presence/HoldTimeSettingScreen'
import templates from './templates'
import StatusPage from './zigbee/page'

/**
 * Handed to the list items because their template asks for it; no test looks at its `push`.
 */
const navigation = { push: vi.fn() } as any
/**
 * 3 May 2026, 08:05:09, as months count from 0. It is built in local time, so the expected "08:05"
 * holds in each time zone.
 */
const passedAt = new Date(2026, 4, 3, 8, 5, 9).getTime()

/** The text that a list shows for the device, without its name. */
function readListText(thing: Thing, item: 'listItemComponent' | 'standaloneRowListItemComponent'): string {
  // Goes through the template, as the home's list does, so a wrong list component in a template
  // shows up here, too.
  const { container, unmount } = render(<>{thing.template.listItemTemplate[item](thing, navigation)}</>)
  const text = container.textContent!.replace(thing.name, '')
  // A reading leaves nothing mounted, so that the second reading and later `screen` queries don't
  // find its text.
  unmount()
  return text
}
/** The texts that the device has as a tile and as a row of the home's list. */
const readTileAndRow = (thing: Thing) => [
  readListText(thing, 'listItemComponent'),
  readListText(thing, 'standaloneRowListItemComponent'),
]

/** Opens a page that saves by its header. */
async function openEditor(Screen: ComponentType<any>, params: object) {
  // The smallest navigation object that these editors get along with. Its spies are returned, so
  // that a test can see whether the page closed itself.
  const getState = () => ({ routes: [] })
  const header = { setOptions: vi.fn(), push: vi.fn(), pop: vi.fn(), goBack: vi.fn(), isFocused: () => true, getState }
  const insets = { top: 0, bottom: 0, left: 0, right: 0 }
  // The async `act` also waits for promises that settle right after mounting, so the page is ready
  // when `openEditor` returns.
  await act(async () => {
    render(
      <SafeAreaInsetsContext value={insets}>
        <Screen navigation={header} route={{ params }} />
      </SafeAreaInsetsContext>,
    )
  })
  // The page gives its save button to the navigation rather than drawing it. It is rendered here
  // by itself, from the last `setOptions` call, since an older button would save an older draft.
  // That last call must therefore carry `headerRight`.
  const save = async () => {
    const { container, unmount } = render(header.setOptions.mock.lastCall![0].headerRight())
    await act(async () => void fireEvent.click(container.querySelector('[role=button]')!))
    unmount()
  }
  return { navigation: header, save }
}

/**
 * Texts of the toasts of the running test, oldest first. The list is new for each test, but adds
 * up within one.
 */
let toasts: unknown[]
beforeEach(() => {
  toasts = []
  vi.spyOn(ThingHttp, 'getSingleThing').mockRejectedValue({ error: 500 }) // then what the phone knows counts
  // No history unless a test replaces this answer with its own records.
  vi.spyOn(DeviceOperateRecordApi, 'getDeviceOperateRecordHttp').mockResolvedValue(false)
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(text))
})
afterEach(() => {
  // Done here rather than at the end of a test, so that a failed test doesn't leave its fake clock
  // to the next one.
  vi.useRealTimers()
  vi.restoreAllMocks()
})

describe('what a sensor says in the lists', () => {
  // One hour after the report, on the same day, so the time stands without a date. Only `Date` is
  // faked: real timers keep running for whatever waits on them.
  beforeEach(() => void vi.useFakeTimers({ now: passedAt + 3_600_000, toFake: ['Date'] }))

  it('shows what it has noticed, and the time only in rows', () => {
    const [thing] = aHome(templates, { uiid: 2026, params: { motion: 0 } }).things
    expect(readTileAndRow(thing!)).toEqual(['No movement', 'No movement'])
    act(() => thing!.updateParams({ motion: 1, trigTime: String(passedAt) }))
    expect(readTileAndRow(thing!)).toEqual(['Movement', 'Movement · 08:05'])
    // Being offline hides the last movement and its time. Smoke, in the next test, is the
    // exception.
    act(() => void (thing!.online = false))
    expect(readTileAndRow(thing!)).toEqual(['Offline', 'Offline'])
  })
  it('still warns of smoke when the sensor goes off: the fire may have taken the hub', () => {
    const [thing] = aHome(templates, { uiid: 5026, params: { smoke: 1 } }).things
    act(() => void (thing!.online = false))
    expect(readTileAndRow(thing!)).toEqual(['Smoke · Offline', 'Smoke · Offline'])
  })

  // Values may come as numbers or strings, and unusable ones count as not reported: smoke '0'
  // reads "No smoke", water {} "No report yet". Temperature and humidity are in hundredths: 4820
  // is 48.2%, and 1999 is 19.99 ℃, or 68.0 ℉. A battery at 9 adds a warning, while one at 50 adds
  // nothing. The door sensor 154 shows its time even as a tile, with the date once the report is
  // days old: nine days before 3 May is Fri 24 Apr.
  it.each([
    [3026, { lock: 1 }, 'Opened'],
    [4026, { water: 1 }, 'Water leak'],
    [5026, { smoke: 0, trigTime: 'soon' }, 'No smoke'],
    [5026, { smoke: '0' }, 'No smoke'],
    [5026, { battery: 9, trigTime: passedAt }, 'No report yet · Battery low'],
    [4026, { water: {} }, 'No report yet'],
    [7016, { human: true }, 'Someone is there'],
    [1004, { outlet: 1, key: 1 }, 'Button 2, pressed twice'],
    [1004, { outlet: 0, key: 0 }, 'Button 1, pressed once'],
    [1004, { outlet: 1 }, ''],
    [1004, { outlet: 1, key: 3 }, ''],
    [7000, { key: 0 }, 'Pressed once'],
    [1770, { temperature: '2345', humidity: 4820 }, '23.4 ℃48.2%'],
    [1771, { temperature: '', humidity: 'unavailable' }, '-- ℃--%'],
    [7014, { temperature: 1999, tempUnit: 1 }, '68.0 ℉--%'],
    [154, { switch: 'on', actionTime: passedAt }, 'Open · 08:05'],
    [154, { switch: 'on', actionTime: String(passedAt - 9 * 86_400_000) }, 'Open · Fri 24 Apr, 08:05'],
    [154, { switch: 'off' }, 'Closed'],
    [154, { switch: 'off', type: '6' }, 'Removed from the door'],
    [154, { battery: 50 }, 'No report yet'],
    [155, {}, 'No report yet'],
    [155, { motion: 0 }, 'No movement'],
    [155, { motion: 1, light: 0 }, 'MovementIt’s dark'],
  ])('%i with %o', (uiid, params, text) => {
    const [thing] = aHome(templates, { uiid, params }).things
    expect(readListText(thing!, 'listItemComponent')).toBe(text)
  })
})

it('calls a button by its name', () => {
  // The names are looked up by `outlet`: 1 finds 'Shutters', which replaces "Button 2".
  const tags = { qx_channel_name: ['', 'Shutters'] }
  const [thing] = aHome(templates, { uiid: 1004, params: { outlet: 1, key: 1 }, tags }).things
  expect(readListText(thing!, 'listItemComponent')).toBe('Shutters, pressed twice')
})

it('marks an old state as such, and shows the history even while the sensor is unreachable', () => {
  // Counts the known state as confirmed just now, so the page first presents it as current.
  runInAction(() => (freshness.confirmedAt = Date.now()))
  const [thing] = aHome(templates, { uiid: 5026, params: { smoke: 0 } }).things
  const { navigation: page } = openPage(StatusPage, thing)
  expect(screen.getByText('No smoke')).toBeTruthy()
  // A string given to `queryByText` must match the whole text, so "Before that: No smoke" doesn't
  // count as the plain state, which has to be gone.
  act(() => runInAction(() => (ConnectionMonitor.connection = 'lost')))
  expect(screen.queryByText('No smoke')).toBeNull()
  expect(screen.getByText(/^Last seen/)).toBeTruthy()
  expect(screen.getByText('Before that: No smoke')).toBeTruthy()
  // The connection is shared by the whole module, so it is restored before the sensor alone goes
  // offline.
  act(() => runInAction(() => (ConnectionMonitor.connection = 'up')))
  act(() => void (thing!.online = false))
  fireEvent.click(screen.getByRole('button', { name: 'History' }))
  expect(page.push).toHaveBeenCalledWith('ZigBeeSubDeviceHistoryScreen', { thing })
})

it('says that a door sensor was taken off until the door moves', async () => {
  // `switch` stays 'off' when the sensor is taken off, so only `type` '6' tells this from a closed
  // door. The later report changes both fields at once.
  const [door] = aHome(templates, { uiid: 154, params: { switch: 'off', type: '3', defense: 1 } }).things
  openPage(DoorPage, door)
  await act(async () => door!.updateParams({ type: '6' }))
  expect(screen.getByText('Removed from the door')).toBeTruthy()
  await act(async () => door!.updateParams({ type: '2', switch: 'on' }))
  expect(screen.getByText('Opened')).toBeTruthy()
})

it('can be disarmed after it has armed itself, even before the answer to "Arm" has come', async () => {
  // Three door sensors: one armed, one disarmed, and one that has never sent `defense`.
  const items = [{ defense: 1 }, { defense: 0 }, {}].map((params) => ({ uiid: 154, params }))
  const { things, sent } = aHome(templates, ...items)
  const [armed, disarmed, silent] = things
  const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })))
  openPage(DoorPage, armed)
  expect(screen.getByText('Armed')).toBeTruthy()
  await press('Disarm')
  // `splice(0)` returns what was sent and also empties the list, so the second half starts from
  // nothing.
  expect(sent.splice(0)).toEqual([{ defense: 0 }])
  // Without this, the buttons of the page before would still be found, and `getByRole` fails on
  // two matches.
  cleanup()
  // From here on no command is ever answered. "Disarm" can thus only appear because of the press
  // on "Arm", not because of a report.
  vi.mocked(OperatorUtils.handle).mockImplementation((_, params) => {
    sent.push(params)
    return new Promise(() => {})
  })
  openPage(DoorPage, disarmed)
  expect(screen.getByText('Disarmed')).toBeTruthy()
  await press('Arm')
  await press('Disarm')
  expect(sent).toEqual([{ defense: 1 }, { defense: 0 }])
  cleanup()
  openPage(DoorPage, silent) // it has never reported whether it is armed
  expect(screen.queryByLabelText('Arm')).toBeNull()
})

it('a motion sensor that hasn’t reported whether it is armed can be armed, but isn’t called disarmed', async () => {
  const [thing] = aHome(templates, { uiid: 155 }).things
  openPage(MotionPage, thing)
  // "Disarmed" would claim something the sensor never said, yet exactly one button to arm it must
  // be there.
  expect([screen.queryByText('Disarmed'), screen.getAllByRole('button', { name: /^Arm/ }).length]).toEqual([null, 1])
  await act(async () => thing!.updateParams({ defense: 0 }))
  expect(screen.getByText('Disarmed')).toBeTruthy()
})

it('reads its history again after each report, and lists the last three', async () => {
  // Newest first, an hour apart: 09:05, 08:05, 07:05 and 06:05. The first holds only a battery
  // level and isn't listed, so the last three are the smoke records from 08:05 to 06:05.
  const reports = [{ battery: 51 }, { smoke: 0 }, { smoke: 1 }, { smoke: 0 }]
  const histories = reports.map((params, hour) => ({
    opsTime: new Date(2026, 4, 3, 9 - hour, 5, 9).getTime(),
    request: JSON.stringify({ params }),
  }))
  vi.spyOn(DeviceOperateRecordApi, 'getDeviceOperateRecordHttp').mockResolvedValue({ error: 0, data: { histories } })
  const [thing] = aHome(templates, { uiid: 5026, params: { smoke: 0, battery: 50 } }).things
  const { navigation: page } = openPage(StatusPage, thing)
  await screen.findByText('07:05')
  expect(screen.getAllByText('No smoke')).toHaveLength(3) // its state, and two records
  // The mocked answer holds this same array, so the next reading gets the new record without
  // another mock.
  histories.unshift({ opsTime: new Date(2026, 4, 3, 10, 5).getTime(), request: '{"params":{"smoke":1}}' })
  await act(async () => thing!.updateParams({ smoke: 1 }))
  thingEvents.thingUpdated.emit(thing!)
  await screen.findByText('10:05', undefined, { timeout: 3000 }) // the cloud writes it down a moment later
  // The state and the records of 10:05 and 07:05. The list is still three long, so 06:05 has
  // dropped out.
  expect(screen.getAllByText('Smoke')).toHaveLength(3)
  expect(screen.queryByText('06:05')).toBeNull()
  fireEvent.click(screen.getByRole('button', { name: 'History' }))
  expect(page.push).toHaveBeenCalledWith('ZigBeeSubDeviceHistoryScreen', { thing })
})

describe('in scenes', () => {
  // Each row: model, kind of condition, the stored expression and the words for it. Expressions
  // with `&&` must come back whole, or a saved scene would change its meaning when it is opened
  // and saved again.
  it.each([
    [2026, 'motion', 'update.params.motion==0', 'No movement'],
    [7003, 'lock', 'update.params.lock==1', 'Opened'],
    [102, 'switch', "update.params.switch=='on'", 'Opened'],
    [155, 'motion', 'update.params.motion==1&&update.params.defense==1', 'Movement while it’s armed'],
    [1004, 'key', 'update.params.outlet==0&&update.params.key==0', 'Button 1, pressed once'],
    [1000, 'key', 'update.params.key==2', 'Held'],
    [18, 'noise', 'update.params.noise>=5', 'Noise at least 5'],
    [233, 'doorbell', "update.params.trigger=='a1'", 'Gate: Someone rang'],
    [233, 'doorbell', 'update.params.awayFromHome==false', 'Away: Off'],
  ])('%i reads back %s: %s', async (uiid, key, expression, words) => {
    // Only the doorbell rows need these: the trigger 'a1' is an accessory's key in `subDevMap`,
    // and its name 'Gate' comes from the tags.
    const params = { subDevMap: { a1: { type: 0 } } }
    const [thing] = aHome(templates, { uiid, params, tags: { subDevNames: { a1: 'Gate' } } }).things
    // Scene types are loaded on demand, so this must finish before `sceneTemplate` is read.
    await loadSceneTypes([thing!])
    const Operation = thing!.sceneTemplate!.conditionOperations![key] as unknown as SceneOperationClass
    const [read] = Operation.createWithString(expression, thing!, key) as [SceneOperation]
    // The expression must survive the round trip unchanged, have words, and pass its own check
    // with error 0.
    expect([read.getServerStr(), read.getDesc(), read.verify().error]).toEqual([expression, words, 0])
  })

  it('a camera’s event is recognised only by its whole expression', () => {
    const [door] = aHome(templates, { uiid: 3026 }).things
    const { deviceSceneTriggerProtocol: words, deviceSceneTriggerComp: draw } =
      door!.template.deviceSceneTemplate!.deviceFeatureSceneTrigger!
    const describe = (expression: string) => words.getTriggerDesc(expression, door!)
    // Two spaces around `==` are enough to make it unknown, and an unknown expression gives an
    // empty text rather than a guess.
    expect(['update.params.lock==1', 'update.params.lock == 1'].map(describe)).toEqual(['Opened', ''])
    expect(draw(door!, { expression: 'update.params.lock==1' }, vi.fn())).toBeTruthy()
  })
})

it('shows a door magnet as offline after 125 minutes without a report, whatever the cloud says', () => {
  // Fakes `Date` together with the timers, so the report's age grows as the timers advance.
  vi.useFakeTimers()
  const [magnet] = aHome(templates, { uiid: 102, params: { switch: 'off', lastUpdateTime: Date.now() } }).things
  void magnet!.protocol
  const stop = watchMagnets()
  // 7,200,000 ms are 120 minutes, still within the limit. The next 300,000 ms bring it to 125,
  // where the magnet goes offline.
  vi.advanceTimersByTime(7_200_000)
  expect(magnet!.online).toBe(true)
  vi.advanceTimersByTime(300_000)
  expect([magnet!.online, isDoorMagneticOnline(magnet)]).toEqual([false, false])
  // A bare `online: true` isn't a report of the magnet, so it stays offline. Only a newer
  // `lastUpdateTime` brings it back, even as a string.
  magnet!.updateParams({ online: true })
  expect(magnet!.online).toBe(false)
  magnet!.updateParams({ lastUpdateTime: String(Date.now()) })
  expect(magnet!.online).toBe(true)
  stop()
})

describe('presence', () => {
  it('converts between seconds and the rows of the wheels', () => {
    // Rows for hours, minutes and seconds. With no hours or minutes the seconds begin at 15, so 45
    // s is row 30, and 5 s ends up at row 0, the shortest time.
    expect([toRows(3725), toRows(45), toRows(5)]).toEqual([
      [1, 2, 5],
      [0, 0, 30],
      [0, 0, 0],
    ])
    // 30 s is row 15 of the short wheel. Once there is a minute, row 15 means 15 s: 60 + 15 = 75.
    expect(toSeconds(turnWheel(toRows(30), 1, 1))).toBe(75)
    // 340 s is 5 min 40 s. Taking the minutes away falls back to the minimum of 15 s; in the next
    // line row 7 means 15 + 7 = 22.
    expect(toSeconds(turnWheel(toRows(340), 1, 0))).toBe(15)
    expect(toSeconds(turnWheel(toRows(15), 2, 7))).toBe(22)
  })
  it.each([[30], [5400]])('a time of %i s stays the same if the user changes nothing', async (holdTime) => {
    // For 5400 s, or 90 minutes, the sensor is one that can't be set in seconds, so both kinds of
    // wheels are covered.
    const denyFeatures = holdTime === 5400 ? ['DETECTION_INTERVAL_SUPPORT_SECONDS'] : []
    const { things, sent } = aHome(templates, { uiid: 7016, params: { holdTime }, denyFeatures })
    const { navigation: page, save } = await openEditor(HoldTimeSettingScreen, { thing: things[0] })
    await save()
    // Saving without a change sends nothing, but still leaves the page once.
    expect([sent, page.goBack.mock.calls.length]).toEqual([[], 1])
  })
})

describe('the doorbell', () => {
  it('counts accessories that join within a minute, and always ends the search', async () => {
    vi.useFakeTimers()
    const { things, sent } = aHome(templates, { uiid: 233, params: { subDevMap: { a1: { type: 0 } } } })
    const doorbell = stateOf(things[0], WIFI_DOORBELL_PROTOCOL)!
    const pairing = new Pairing(things[0]!)
    await pairing.start()
    expect(sent).toEqual([{ addSubDevState: 'on', addDevTime: 60, NO_SAVE_DB: true }])
    // 'a1' was there before the search, so only 'a2' and 'a3' count as new.
    things[0]!.updateParams({ subDevMap: { a1: { type: 0 }, a2: { type: 1 }, a3: { type: 0 } } })
    expect([pairing.pairing, doorbell.pairingCount, pairing.addSubDevSuccess]).toEqual([60, 2, 0])
    vi.advanceTimersByTime(60_000)
    // When the minute is over, the running count moves to `addSubDevSuccess` and starts again from
    // 0.
    expect([pairing.pairing, doorbell.pairingCount, pairing.addSubDevSuccess]).toEqual([0, 0, 2])
    // Closing twice must send 'off' only once.
    pairing.close()
    pairing.close()
    expect(sent.slice(1)).toEqual([{ addSubDevState: 'off', NO_SAVE_DB: true }])

    // Deliberately not awaited: the next two calls have to meet a start that is still waiting for
    // its answer.
    const late = pairing.start()
    expect(await pairing.start()).toBe(false) // one at a time: its answer would end the first
    pairing.close() // the page is left before the host has answered
    // The abandoned start resolves to false, and the host is still told to stop, or it would go on
    // searching with no page open.
    expect([await late, pairing.pairing, sent.at(-1)]).toEqual([false, -1, { addSubDevState: 'off', NO_SAVE_DB: true }])
  })

  it('refuses quiet hours past midnight; a slot that another phone has deleted stays deleted', async () => {
    const slot = { id: 'abcdef', enable: false, cycle: '1,', type: 'range', range: ['22:00', '07:00'] } as const
    // The home's own slot has the id '0', so 'abcdef' is free to be added.
    const { things, sent } = aHome(templates, { uiid: 233, params: { doNotDisturbTimeSlots: [{ ...slot, id: '0' }] } })
    const refused = await openEditor(EditSlotScreen, { thing: things[0], type: 'add', slot })
    await refused.save()
    // The click doesn't wait for the save to end, hence the polling.
    await vi.waitFor(() => expect([sent, toasts.length]).toEqual([[], 1]))
    // One minute is long enough, as the start is before the end.
    const fine = { ...slot, range: ['08:29', '08:30'] as const }
    things[0]!.updateParams({ doNotDisturbTimeSlots: [{ ...slot, id: '0' }, fine] })
    const { save } = await openEditor(EditSlotScreen, { thing: things[0], type: 'edit', slot: fine })
    // The first editor is still mounted, so the last switch in the document is the one of this
    // editor. The click makes a change that is worth saving.
    await act(async () => void fireEvent.click(screen.getAllByRole('switch').at(-1)!))
    // The other phone's deletion arrives while the draft is open. Saving then sends nothing and
    // shows the second toast of this test.
    things[0]!.updateParams({ doNotDisturbTimeSlots: [{ ...slot, id: '0' }] })
    await save()
    await vi.waitFor(() => expect([sent, toasts.length]).toEqual([[], 2]))
  })

  it('doesn’t save quiet hours without a day', async () => {
    const slot = { id: 'abcdef', enable: true, cycle: '1,', type: 'allDay' } as const
    const { things, sent } = aHome(templates, { uiid: 233, params: { doNotDisturbTimeSlots: [slot] } })
    // Runs a change on the slots that the doorbell has at that moment; the result tells whether it
    // was accepted.
    const change = (fields: object) => slotsOf(things[0]!).change(([one]) => [{ ...one!, ...fields }])
    expect(await change({ cycle: '' })).toBe(false)
    expect([sent, toasts]).toEqual([[], ['Choose at least one day']])
    // A slot that is off may lack a day. It is now stored that way, which is why switching it on
    // in the next step is refused.
    expect(await change({ cycle: '', enable: false })).toBe(true)
    expect(await change({ enable: true })).toBe(false)
  })

  it('only its owner can change its settings', () => {
    const [doorbell] = aHome(templates, { uiid: 233, params: { subDevMap: { a1: { type: 0 } } } }).things
    const isOwner = vi.spyOn(doorbell!, 'belongToCurrentUser').mockReturnValue(false)
    // Counts the button of the one bell and the one for adding, the two ways to change something
    // here.
    const findSettingButtons = () => screen.queryAllByRole('button', { name: /Bell button|Add/ }).length
    openPage(DoorbellPage, doorbell)
    // A guest still sees the bell by name, but as plain text without a button.
    expect([screen.getByText('Bell button 1'), findSettingButtons()]).toEqual([expect.anything(), 0])
    cleanup()
    isOwner.mockReturnValue(true)
    openPage(DoorbellPage, doorbell)
    expect(findSettingButtons()).toBe(2)
  })

  it('closes the pages of an accessory that was removed', async () => {
    const { things } = aHome(templates, { uiid: 233, params: { subDevMap: { a1: { type: 0 } } } })
    const { navigation } = await openEditor(HostMachineScreen, { thing: things[0], data: { key: 'a1', type: 0 } })
    expect(navigation.pop).not.toHaveBeenCalled()
    // An empty map means that the host no longer knows 'a1', the accessory this page is about.
    await act(async () => things[0]!.updateParams({ subDevMap: {} }))
    expect([navigation.pop.mock.calls.length, toasts.length]).toEqual([1, 1])
  })

  it('writes texts and ids in the form that its host understands', () => {
    // Four hex digits for each UTF-16 unit: H is 0048, i 0069, the space 0020 and 门 95e8.
    expect(DoorbellUtils.str2Unicode('Hi 门')).toBe('00480069002095e8')
    expect(DoorbellUtils.unicode2Str(DoorbellUtils.str2Unicode('Hi 门'))).toBe('Hi 门')
    expect(DoNotDisturbTimeUtils.getRandomId()).toMatch(/^[\da-f]{6}$/)
    // Equal times don't count as start before end, so a slot can't have no length.
    expect(DoNotDisturbTimeUtils.getTimeCompare('08:30', '08:30')).toBe(false)
  })
})
