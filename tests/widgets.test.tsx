/*
 * Checks what the widgets on the home screen are told about devices and what a touch on one of
 * them sends. The first tests build things from the device type rows with `aHome` and compare the
 * records made from them. The later ones start from `createTwoHomes`, which fills the shared
 * stores; they then run the controller's `init` or a touch against a mocked cloud, and look at the
 * stored marks or at the counts of commands and toasts. Those stores are shared modules, so a test
 * that needs another login, home list or launch state has to set it after `createTwoHomes`.
 */
import { NativeModules } from 'react-native'
import { afterEach, expect, it, onTestFinished, test, vi } from 'vitest'
import { HomeHttp } from '../src/connectivity/homes/HomeHttp'
import { OperatorUtils } from '../src/connectivity/operator/OperatorUtils'
import { UserHttp } from '../src/connectivity/user/UserHttp'
import { AppLauncher } from '../src/core/launch/AppLauncher'
import { currentUserStore } from '../src/core/session/CurrentUserStore'
import { DataStore } from '../src/core/session/DataStore'
import { pressLifetime } from '../src/core/util/isExpected'
import { AndroidAppWidgetStore } from '../src/features/widgets/core/single'
import { allThings } from '../src/features/widgets/app/allThings'
import { AndroidAppWidgetUtil, MyDeviceWidgetController } from '../src/features/widgets/app/controllers'
import { startFollowing } from '../src/features/widgets/app/follow'
import { clickSingleAppWidget } from '../src/features/widgets/app/part'
import { createDeviceInfo, createStatusInfo, createSummary, getChannelIcons } from '../src/features/widgets/app/records'
import { readStatus } from '../src/features/widgets/core/readings'
import { neverReports } from '../src/things/cards/state'
import { aHome } from '../src/things/kits/aHome'
import { readAir } from '../src/things/kits/readings/air'
import { fromShown, reportsFahrenheit } from '../src/things/kits/readings/format'
import { freshness } from '../src/things/model/freshness'
import { homeStore, type Home } from '../src/things/model/HomeStore'
import { ThingsStore } from '../src/things/model/ThingsStore'
import type { HasReadings } from '../src/things/protocol/abilities'
import { PROTOCOL } from '../src/things/protocol/PROTOCOL'
import { reuse } from '../src/things/templates/creators'
import type { Family } from '../src/things/templates/template'

// This undoes spies made with `vi.spyOn`. Values that a test assigns to a store directly aren't
// touched by it, so `createTwoHomes` sets the login, the homes and the launch state anew.
afterEach(() => void vi.restoreAllMocks())

/**
 * With `eager`, the glob gives the default exports themselves, keyed by path, instead of functions
 * that import them. The rows must be there before `it.each` below lists its cases, hence the
 * `await` at the top level.
 */
const manifests = import.meta.glob<Family>('../src/families/*/module.ts', { eager: true, import: 'default' })
const families = await Promise.all(Object.values(manifests).map(({ templates }) => templates()))
const rows = families.flatMap((family) => family.default).filter(({ uiid }) => uiid < 1_000_000)
const shown = rows.filter(({ default: template }) => template.isSupportRemoteAppWidget)

it.each(shown.map(({ uiid, default: { name } }) => [uiid, name] as const))(
  'uiid %i, %s: its widget has different commands for on and off',
  (uiid) => {
    // A type whose thing the controller leaves out of its list ends here and passes without
    // further checks.
    const [thing] = aHome(rows, { uiid }).things
    if (!MyDeviceWidgetController.getCustomAppWidgetThingList([thing!]).length) return // it speaks in words of its own
    const info = createDeviceInfo(thing!)
    // A record either has a pair of commands, which must differ, or names a widget type or
    // channels. An empty `switches` has length 0 and fails, so a record without any way to switch
    // is noticed.
    if ('turnOn' in info) expect(info.turnOn).not.toEqual(info.turnOff)
    else expect(Boolean(info.widgetType ?? info.switches?.length)).toBe(true)
    if (thing!.template.isSupportSingleAppWidget) expect(createSummary(thing!).isOff).toBe(info.isOff)
  },
)

it.each([135, 136, 191])(
  'uiid %i: a touch on its widget uses the cloud, also while only the phone reaches the device',
  (uiid) => {
    const addr = '5a3c1e07'
    // Both devices have the same `addr` and differ in `online: false` alone, so a difference in
    // their commands could come from nothing else.
    const [near, far] = aHome(rows, { uiid, online: false, params: { addr } }, { uiid, params: { addr } }).things
    expect([neverReports(near!), neverReports(far!)]).toEqual([true, false])
    // Takes just the commands out of the record, as other fields may well differ between a device
    // that is online and one that isn't.
    const readCommands = (thing: typeof near) => {
      const { turnOn, turnOff, switches } = createDeviceInfo(thing!)
      return { turnOn, turnOff, switches }
    }
    expect(readCommands(near)).toEqual(readCommands(far))
    expect(MyDeviceWidgetController.getCustomAppWidgetThingList([near!])).toEqual([near])
  },
)

test('all devices that can be turned on and off are offered for widgets, unless only the phone reaches them', () => {
  // Collects the types that have `isOn`, `turnOn` and `turnOff` but lack the widget flag. The list
  // is compared exactly: a new type that forgets the flag fails the test, and so does 128 if it
  // gains the flag.
  const missing = rows.filter(({ uiid, default: template }) => {
    const [thing] = aHome(rows, { uiid }).things
    const { protocol } = thing!
    const canSwitch = protocol.isOn && protocol.turnOn && protocol.turnOff
    return canSwitch && !protocol.isLocalDevice() && !neverReports(thing!) && !template.isSupportRemoteAppWidget
  })
  expect(missing.map(({ uiid }) => uiid)).toEqual([128]) // a meter: others behind it switch
})

test('each type on the watch tells it whether it is on', () => {
  const onWatch = rows.filter(({ default: { functionTemplate } }) => functionTemplate?.['SHOW_ON_THE_APPLE_WATCH'])
  const mute = onWatch.filter(({ uiid }) => {
    // The types keep their state in different params, so the device gets several forms of "on" at
    // once.
    const [thing] = aHome(rows, {
      uiid,
      params: { switch: 'on', workMode: 1, switches: [{ outlet: 0, switch: 'on' }] },
    }).things
    // For a type without `updateToWatch`, `JSON.stringify` returns undefined, which the pattern
    // tests as the text "undefined". It doesn't match, so such a type counts as mute.
    return !/"switch":"on"/.test(JSON.stringify(thing!.protocol.updateToWatch?.()))
  })
  // If the filter found no types, the empty list of mute ones would prove nothing.
  expect(onWatch.length).toBeGreaterThan(8)
  expect(mute.map(({ uiid }) => uiid)).toEqual([])
})

test('widgets get the right data for each kind of device', () => {
  const channels = [
    { outlet: 0, switch: 'on' },
    { outlet: 1, switch: 'off' },
  ]
  const { things } = aHome(
    rows,
    { uiid: 7, online: false, tags: { deviceIconType: '3' }, params: { switches: channels } },
    { uiid: 11 },
    { uiid: 126, params: { workMode: 2, motorTurn: 1, initSetting: 1 } },
    { uiid: 181, params: { switch: 'on', autoControlEnabled: 1 } },
    { uiid: 1770, params: { temperature: 2375, unit: 'f' } },
  )
  const [twoChannels, curtain, relay, probe, air] = things
  expect(createDeviceInfo(twoChannels!)).toMatchObject({
    isOffline: true,
    displayIconType: -1,
    size: 2,
    switches: channels,
  })
  // Compares the keys after the first five, in the order in which the record gets them. A field
  // added or moved in `createDeviceInfo` can therefore fail this line though the values are right.
  expect(Object.keys(createDeviceInfo(curtain!)).slice(5)).toEqual(['isSingle', 'widgetType'])
  expect(createDeviceInfo(relay!)).toMatchObject({ workMode: 2, motorTurn: 1, isInitStatus: false, size: 2 })
  expect(createDeviceInfo(probe!)).toMatchObject({ isOff: false, isAutoMode: true, widgetType: 'temperature_humidity' })
  const [strip] = aHome(rows, { uiid: 4, tags: { channelSplitIcon: { 0: 'default', 1: 3 } } }).things
  strip!.isSplitChannelDevice = true
  // The channel marked 'default' becomes -1, while a chosen icon keeps its number.
  expect(getChannelIcons(strip!)).toEqual({ 0: -1, 1: 3 })
  // The device reports hundredths of a degree Celsius even with unit 'f': 2375 is 23.75 °C, shown
  // as 23.8, and 23.75 × 1.8 + 32 = 74.75 °F, shown as 74.8.
  expect(createStatusInfo(air!)).toMatchObject({ currentTemperature: '23.8', currentTemperatureF: '74.8', unit: 'f' })
})

test('a widget shows the same temperature as the app, whatever unit the device reports', () => {
  // A protocol whose device reports the number it shows, in its own unit. `fromShown` turns it
  // into Celsius if the device reports Fahrenheit.
  class ROOM_PROTOCOL extends PROTOCOL implements HasReadings {
    get roomAir() {
      return readAir(fromShown(this.params['temperature'], reportsFahrenheit(this.thing)), 40)
    }
  }
  const known = rows.find(({ uiid }) => uiid === 1770)!
  // Borrows the row of 1770 and replaces its uiid and protocol, so that the widget code treats it
  // as a type of its own.
  const room = {
    ...known,
    uiid: 7098,
    default: { ...known.default, protocolTemplate: { creator: reuse(ROOM_PROTOCOL) } },
  }
  const { things } = aHome(
    [...rows, room],
    { uiid: 7098, params: { temperature: 21 } },
    { uiid: 7098, params: { temperature: 70, tempScale: 'f' } },
    { uiid: 7001, params: { temperature: 2100 } },
  )
  const shown = things.map((thing) => {
    const record = createStatusInfo(thing)
    // The status is read back from the record with the reported values at hand, and must give the
    // same temperatures as the record itself.
    const { currentTemperature, currentTemperatureF } = readStatus(record, (key) => thing.protocol.getReported(key))
    expect(record).toMatchObject({ currentTemperature, currentTemperatureF })
    return [currentTemperature, currentTemperatureF]
  })
  // 21 °C is 21 × 1.8 + 32 = 69.8 °F; 70 °F is (70 − 32) / 1.8 = 21.11 °C and comes back as 70.0;
  // 2100 hundredths are 21.0 °C. `toEqual` also tells the number 21 from the text '21.0'.
  expect(shown).toEqual([
    [21, '69.8'],
    [21.11, '70.0'],
    ['21.0', '69.8'],
  ])
})

/** Creates a user with two homes, whose widgets show a device of each. */
async function createTwoHomes() {
  AppLauncher.luanchState = 2
  Object.assign(currentUserStore, { at: 'token', apikey: 'me' })
  const homes = [{ id: 'here' }, { id: 'there' }] as Home[]
  Object.assign(homeStore, { homeList: homes, currentHome: homes[0] })
  // The lamp is a real thing, while the heater exists merely as an id on a widget. Whether the
  // heater counts as deleted thus depends on what the mocked cloud answers.
  const home = aHome(rows, { uiid: 1, deviceid: 'lamp' })
  vi.spyOn(freshness, 'ensure').mockResolvedValue()
  const createWidget = (id: string) => ({ detailInfo: [{ deviceid: id } as never] })
  await MyDeviceWidgetController.actions.store.change((data) =>
    Object.assign(data, { 1: createWidget('lamp'), 2: createWidget('heater') }),
  )
  return home
}
/** Whether the widgets' devices are marked as deleted. */
const readMarks = async () => {
  const { store } = MyDeviceWidgetController.actions
  await store.init()
  // Whole-number keys come in ascending order, so the lamp of widget 1 is first and the heater of
  // widget 2 second. False means found, true means deleted, and undefined means that nothing has
  // been decided.
  return Object.values(store.data).map(({ detailInfo }) => detailInfo[0]!.isNotExist)
}

test('only a device that no home has is marked as deleted; those of a home that can’t be read aren’t', async () => {
  await createTwoHomes()
  const read = vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue(false)
  expect(await MyDeviceWidgetController.init()).toEqual({})
  expect(await readMarks()).toEqual([false, undefined])
  read.mockResolvedValue([])
  await MyDeviceWidgetController.init()
  expect(await readMarks()).toEqual([false, true])
  // The login changes while the home is being read, so the answer belongs to a user who is no
  // longer signed in and must not change the marks.
  read.mockImplementation(async () => {
    currentUserStore.at = 'another'
    return []
  })
  homeStore.homeList = [...homeStore.homeList, { id: 'new' } as Home]
  // Without removing the lamp's mark, an old false would look the same as one that `init` has just
  // written.
  await MyDeviceWidgetController.actions.store.change((data) => void delete data['1']!.detailInfo[0]!.isNotExist)
  await MyDeviceWidgetController.init()
  expect(await readMarks()).toEqual([undefined, true])
})

/** A device in the cloud's list of a home. */
const createDeviceItem = (deviceid: string) => ({
  itemType: 1,
  itemData: { deviceid, name: deviceid, extra: { uiid: 1 } },
})

test('a device that another phone moves to another home stays on its widget', async () => {
  const [lamp] = (await createTwoHomes()).things
  const read = vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue([createDeviceItem('heater')] as never)
  // `startFollowing` starts at once; the function it returns is what runs when the test ends.
  onTestFinished(startFollowing())
  await MyDeviceWidgetController.init()
  expect(await readMarks()).toEqual([false, false])
  // Forgets the earlier reads, so that the wait below can be ended just by one that the deletion
  // sets off. The new answer has to be in place before the lamp is deleted.
  read.mockClear().mockResolvedValue([createDeviceItem('heater'), createDeviceItem('lamp')] as never)
  ThingsStore.deleteThing(lamp!)
  await vi.waitFor(() => expect(read).toHaveBeenCalled(), 3000)
  await MyDeviceWidgetController.init()
  expect(await readMarks()).toEqual([false, false])
})

test('a device of a home that the user has left is marked as deleted, also if only one home remains', async () => {
  await createTwoHomes()
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue([createDeviceItem('heater')] as never)
  allThings.forgetPlaces()
  await MyDeviceWidgetController.init()
  expect(await readMarks()).toEqual([false, false])
  // The mock would still list the heater for whichever home is asked, yet the heater becomes
  // deleted, because its home is gone from the list.
  homeStore.homeList = homeStore.homeList.slice(0, 1)
  await MyDeviceWidgetController.init()
  expect(await readMarks()).toEqual([false, true])
})

test('if the cloud refuses to renew the token, the user is signed out once, and all widgets learn of it', async () => {
  await createTwoHomes()
  await ThingsStore.clear()
  vi.spyOn(freshness, 'load').mockRejectedValue({ error: 401 })
  const renew = vi.spyOn(currentUserStore, 'renewTokens').mockResolvedValue(false)
  vi.spyOn(currentUserStore, 'isRefused', 'get').mockReturnValue(true)
  const leave = vi.fn()
  Object.assign(DataStore, { logoutClear: leave })
  // The three calls start together and meet the same 401. They must share one renewal and one
  // sign-out, and still each return the error.
  const results = await Promise.all([1, 2, 3].map(() => MyDeviceWidgetController.init()))
  expect([results, renew.mock.calls.length, leave.mock.calls.length]).toEqual([[401, 401, 401], 1, 1])
})

test('the small widget sends its command once, unless the home takes long to load, and says why it failed', async () => {
  const { things } = await createTwoHomes()
  const toast = vi.spyOn(NativeModules['PhoneModule'], 'showToast').mockReturnValue(undefined)
  vi.spyOn(UserHttp, 'getUserProfile').mockResolvedValue({ error: 0 })
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue([])
  await AndroidAppWidgetStore.change(
    (record) => void (record.singleAppWidgetDevices['lamp'] = createSummary(things[0]!)),
  )
  const touch = (deviceid: string) => AndroidAppWidgetUtil.clickSingleAppWidget({ action: '', deviceid }, Date.now())
  const send = vi.spyOn(OperatorUtils, 'handleWithVibrate').mockResolvedValue({ error: 504 })
  await touch('lamp')
  // A command that fails with 504 isn't sent again, and the user gets one toast.
  expect([send.mock.calls.length, toast.mock.calls.length]).toEqual([1, 1])
  send.mockResolvedValue({ error: 0 })
  await touch('lamp')
  expect(send.mock.lastCall![1]).toEqual({ switch: 'on' })
  await touch('heater')
  // The heater has no thing and no home lists it, so its touch adds a toast but no command.
  expect([send.mock.calls.length, toast.mock.calls.length]).toEqual([2, 2])

  vi.useFakeTimers({ toFake: ['setTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  vi.spyOn(AndroidAppWidgetUtil, 'isNeedInit').mockReturnValue(true)
  // The load stays pending for good, so the touch can end only through its time limit.
  const load = vi.spyOn(AndroidAppWidgetUtil, 'init').mockReturnValue(new Promise(() => undefined))
  const late = touch('lamp')
  // Time may advance only once the touch has reached the load; otherwise it could pass before the
  // timer is set.
  await vi.waitFor(() => expect(load).toHaveBeenCalled())
  await vi.advanceTimersByTimeAsync(pressLifetime)
  await late
  expect([send.mock.calls.length, toast.mock.calls.length]).toEqual([2, 3])
})

test('a touch that starts the app doesn’t sign the widgets out before the user is read', async () => {
  await createTwoHomes()
  const { store } = MyDeviceWidgetController.actions
  const save = vi.spyOn(store, 'saveLogin')
  vi.spyOn(AndroidAppWidgetUtil, 'clickSingleAppWidget').mockResolvedValue()
  AppLauncher.luanchState = 0
  currentUserStore.at = ''
  const touch = clickSingleAppWidget({ action: '', deviceid: 'lamp' })
  await new Promise((done) => setTimeout(done, 10)) // the phone's storage takes its time
  currentUserStore.at = 'token'
  await AppLauncher.doFinishLauch()
  await touch
  onTestFinished(startFollowing())
  // Waits for a save first, as the empty list below would also fit if nothing had been saved yet.
  await vi.waitFor(() => expect(save).toHaveBeenCalled())
  expect(save.mock.calls.filter(([{ isNotLogin }]) => isNotLogin)).toEqual([])
})

test('the small widget asks again for a home that didn’t answer when the app started', async () => {
  await createTwoHomes()
  const toast = vi.spyOn(NativeModules['PhoneModule'], 'showToast').mockReturnValue(undefined)
  vi.spyOn(UserHttp, 'getUserProfile').mockResolvedValue({ error: 0 })
  const send = vi.spyOn(OperatorUtils, 'handleWithVibrate').mockResolvedValue({ error: 0 })
  const read = vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue(false)
  await AndroidAppWidgetStore.change(({ singleAppWidgetDevices: devices }) => {
    devices['kiln'] = { name: 'Kiln', isOff: true, isOffline: false, isNotExist: false }
  })
  const pressWidget = () => AndroidAppWidgetUtil.clickSingleAppWidget({ action: '', deviceid: 'kiln' }, Date.now())
  homeStore.homeList = [...homeStore.homeList, { id: 'workshop' } as Home]
  await pressWidget()
  expect([send.mock.calls.length, toast.mock.calls.length]).toEqual([0, 1])
  // The home that failed to answer now lists the kiln. The second press has to read again instead
  // of keeping the failure, and as the kiln is off, it sends "on".
  read.mockResolvedValue([{ itemType: 1, itemData: { deviceid: 'kiln', name: 'Kiln', extra: { uiid: 1 } } }] as never)
  await pressWidget()
  expect(send.mock.lastCall?.[1]).toEqual({ switch: 'on' })
})

test('if the phone falls asleep while a touch starts the app, the small widget sends nothing an hour later', async () => {
  const { things } = await createTwoHomes()
  const toast = vi.spyOn(NativeModules['PhoneModule'], 'showToast').mockReturnValue(undefined)
  const send = vi.spyOn(OperatorUtils, 'handleWithVibrate').mockResolvedValue({ error: 0 })
  await AndroidAppWidgetStore.change(
    (record) => void (record.singleAppWidgetDevices['lamp'] = createSummary(things[0]!)),
  )
  AppLauncher.luanchState = 0
  const touch = clickSingleAppWidget({ action: '', deviceid: 'lamp' })
  // The touch was made before the clock jumps by 3,600,000 ms, one hour, so it is far too old when
  // the launch finishes.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_600_000)
  await AppLauncher.doFinishLauch()
  await touch
  onTestFinished(startFollowing())
  expect([send.mock.calls.length, toast.mock.calls]).toEqual([0, [['That didn’t work']]])
})
