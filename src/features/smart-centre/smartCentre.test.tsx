/*
 * Tests the smart centre from its readers and stores up to whole pages, with devices that `aHome`
 * builds from the real templates. The cloud is replaced at `http.send` and `http.sendWhole`, often
 * by a small model that keeps what is written, so that two phones or late answers can be played
 * through. The home, the user and `smartCenterStore` are singletons that outlive a test, so tests
 * enter a home and clear or set the state they depend on. Mocks and clocks are undone through
 * `onTestFinished`, also when a test fails.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { energyRequests, type PeriodType } from '../../connectivity/http/requests/energy'
import * as http from '../../connectivity/http/request'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { clientSettings } from '../../connectivity/region/clientSettings'
import { WsErrors } from '../../connectivity/socket/wsErrors'
import { AppStateStore } from '../../core/session/AppStateStore'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { keyValue } from '../../core/storage/keyValue'
import * as services from '../../native/services'
import { readOn } from '../../things/cards/state'
import { Draft } from '../../things/changes/Draft'
import { isSame } from '../../things/changes/mergeEdits'
import { stored } from '../../things/changes/stored'
import { openPage } from '../../things/detail/openPage'
import { aHome } from '../../things/kits/aHome'
import { homeStore } from '../../things/model/HomeStore'
import type { Thing } from '../../things/model/Thing'
import { ThingsStore } from '../../things/model/ThingsStore'
import type { Family, Params } from '../../things/templates/template'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { setGroupId, createHomeCheck } from './core/caches'
import { getTotals, loadGroups, readTotals, writePeriod } from './core/energy'
import { getDeviceSwitchInfo } from '../../things/kits/channelSwitch/getDeviceSwitchInfo'
import { parseDeviceTempAndHumiData } from './core/facts'
import { camerasOfHome, modulesOfHome, readRecord } from './core/homeRecord'
import {
  createRandomSwitch,
  describeRepeat,
  device2Executor,
  type RandomSwitch,
  readHere,
  type Repeat,
  setDays,
} from './core/randomSwitch'
import { readModules, smartCenterStore } from './core/smartCenterStore'
import { SmartTab } from './core/SmartTab'
import AddEditDeviceGroupScreen from './energy/AddEditDeviceGroupScreen'
import { Consumption } from './energy/Consumption'
import DeviceConsumptionScreen from './energy/DeviceConsumptionScreen'
import GroupListSettingScreen from './energy/GroupListSettingScreen'
import { deleteGroup, groupRecord, toEntries } from './energy/groups'
import { getMaxBack, getPeriodName } from './energy/periodPlans'
import { getHomeReadings } from './environment/readings'
import DeviceOperationListScreen from './operation/DeviceOperationListScreen'
import { switchAllOff } from './operation/operation'
import SetDeviceOperationListScreen from './operation/SetDeviceOperationListScreen'
import DeviceSelectionScreen from './presence/DeviceSelectionScreen'
import RandomSwitchSetScreen from './presence/RandomSwitchSetScreen'
import { editedRule, readRule } from './presence/rules'

const manifests = import.meta.glob<Family>('../../families/*/module.ts', { eager: true, import: 'default' })
/**
 * Awaited at the top level, because `it.each` needs the list of devices while the tests are still
 * being collected.
 */
const rows = (
  await Promise.all(Object.values(manifests).map(async ({ templates }) => (await templates()).default))
).flat()
const { smartCenter } = clientSettings
const getUiidList = (name: string) => smartCenter[name] as number[]

/**
 * Fakes `Date` alone. Timers stay real, so `vi.waitFor` and `setTimeout` go on working while the
 * date stands still.
 */
function setClock(time: string): void {
  vi.useFakeTimers({ now: new Date(time), toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
}
/**
 * Sets the user along with the home. Calling it again within a test is how the user moves to
 * another home.
 */
function enterHome(id: string, familyType = 1): void {
  currentUserStore.apikey = 'alex'
  runInAction(() => (homeStore.currentHome = { id, name: id, familyType }))
}

describe('devices', () => {
  const known = new Set(rows.map(({ uiid }) => uiid))
  // The settings may list types that have no template here. Those are left out, as `aHome` builds
  // its devices from the templates.
  const switchable = getUiidList('deviceOperationModuleSupportUiidList').filter((uiid) => known.has(uiid))

  it.each(switchable)('%i can be switched on and off in any state', (uiid) => {
    const [thing] = aHome(rows, { uiid }).things
    const info = getDeviceSwitchInfo(thing!)!
    // Each direction is tried twice, so params made for a device that is already on or off must
    // leave it that way too, not toggle it.
    for (const on of [true, true, false, false]) {
      thing!.updateParams(info.getParams(on))
      expect(readOn(thing!)).toBe(on)
    }
  })

  it('turns on all channels, but only the first of those that exclude each other', () => {
    // The null at place 0 is an empty entry. The lock at place 1 says that outlets 1 and 2 exclude
    // each other, so switching on gives outlet 1 “on” and leaves outlet 2 “off”, while 0 and 3 are
    // free. Switching off affects all four, since a lock only limits what may be on together.
    const locks = [null, { enabled: true, outlets: [1, 2] }]
    const [strip] = aHome(rows, { uiid: 4, params: { lock: 0, locks } }).things
    const { getParams } = getDeviceSwitchInfo(strip!)!
    const read = (on: boolean) => getParams(on)['switches'].map((channel: Params) => channel['switch'])
    expect(read(true)).toEqual(['on', 'on', 'off', 'on'])
    expect(read(false)).toEqual(['off', 'off', 'off', 'off'])
  })

  // The types report differently. 20 °C becomes 20 × 9 / 5 + 32 = 68.0 ℉. Types 1770, 7001 and
  // 7014 send hundredths, so 4550 is 45.5 %. For type 7001 a temperature of 40000 is read as a
  // signed 16-bit number: 40000 − 65536 = −25536, which is −255.4 °C after rounding. Texts that
  // are no number, such as “unavailable” or an empty one, give no value, but the unit is still
  // known.
  it.each<[uiid: number, state: Params, temperature: string | undefined, unit: string, humidity?: string]>([
    [15, { currentTemperature: 20, currentHumidity: 45, unit: 'f' }, '68.0', '℉', '45'],
    [15, { currentTemperature: 'unavailable', currentHumidity: 'unavailable', unit: 'f' }, undefined, '℉'],
    [181, { currentTemperature: '21.5', currentHumidity: 40, tempUnit: 0 }, '21.5', '℃', '40'],
    [181, { currentTemperature: 20, currentHumidity: 40, tempUnit: 1 }, '68.0', '℉', '40'],
    [1770, { temperature: '', humidity: 4550, unit: 'c' }, undefined, '℃', '45.5'],
    [7001, { temperature: 40_000, humidity: 4550, unit: 'c' }, '-255.4', '℃', '45.5'],
    [7014, { temperature: 2000, humidity: 4550, tempUnit: 1 }, '68.0', '℉', '45.5'],
  ])('%i reads %o', (uiid, state, temperature, temperatureUnit, humidity) => {
    const [thing] = aHome(rows, { uiid }).things
    runInAction(() => Object.assign(thing!.protocol, state))
    const types = getUiidList('deviceTempAndHumiDataUiidList')
    // Spreading an undefined value adds nothing, so a row without a temperature or humidity
    // expects the result to have none.
    expect(parseDeviceTempAndHumiData(thing!, types)).toEqual({
      temperatureUnit,
      humidityUnit: '%',
      ...(temperature && { temperature }),
      ...(humidity && { humidity }),
    })
    // The list of types decides which devices have a climate at all: the same device gives null
    // when its type isn't listed.
    expect(parseDeviceTempAndHumiData(thing!, [])).toBeNull()
  })
})

it('shows the climate of the first online device, unless the user has chosen another one', async () => {
  enterHome('here')
  smartCenterStore.clear()
  await smartCenterStore.init()
  const params = (currentTemperature: number) => ({ currentTemperature, currentHumidity: 50 })
  const { things } = aHome(rows, { uiid: 15, params: params(18) }, { uiid: 15, params: params(21) })
  // The device with 18 degrees comes first but is offline, so the one with 21 is shown. Once the
  // user has chosen the first one, its last known value is shown although it is still offline.
  runInAction(() => (things[0]!.online = false))
  expect(getHomeReadings().temp.value).toBe('21')
  smartCenterStore.changeHome({ sensor: { temp: things[0]!.deviceid } })
  expect(getHomeReadings().temp.value).toBe('18')
})

it('has nothing to save after a device was ticked and unticked again', async () => {
  enterHome('here')
  smartCenterStore.clear()
  await smartCenterStore.init()
  const ids = aHome(rows, { uiid: 1 }, { uiid: 1 }).things.map(({ deviceid }) => deviceid)
  // The cloud's record hides the same devices as the store, so a read in the background brings no
  // difference that would count as a change.
  const data = { smartCenter: { deviceUsage: { hiddenDevices: ids } } }
  vi.spyOn(http, 'send').mockResolvedValue({ error: 0, data })
  onTestFinished(() => void vi.restoreAllMocks())
  smartCenterStore.changeHome({ hiddenDevices: ids })
  for (const Page of [SetDeviceOperationListScreen, DeviceSelectionScreen]) {
    const { navigation } = openPage(Page, undefined, { selected: ids } as object)
    // Clicks the first checkbox, then reads whether the page can be left by a swipe, which it
    // allows while there is nothing to save. The array below runs this twice in order: the first
    // click makes a change, the second takes it back.
    const leavesAtOnce = () => {
      fireEvent.click(screen.getAllByRole('checkbox')[0]!)
      return navigation.setOptions.mock.lastCall![0].gestureEnabled
    }
    expect([leavesAtOnce(), leavesAtOnce()]).toEqual([false, true])
    // Both pages run in one test, so the first must be gone before the checkboxes of the second
    // are looked up.
    cleanup()
  }
})

it('“Turn all off” names the devices that stay on, but none that the user has turned on again meanwhile', async () => {
  const { things } = aHome(rows, { uiid: 1 }, { uiid: 1 }, { uiid: 1 })
  const { ERROR_REPLACED, ERROR_TIMOUT } = WsErrors
  const send = vi.spyOn(OperatorUtils, 'handle')
  onTestFinished(() => void vi.restoreAllMocks())
  // The answers are handed out in the order of the calls, one for each device: done, replaced by a
  // newer command, and timed out. A replaced command means that somebody has switched the device
  // since, so just the third device is reported.
  for (const result of [{ error: 0 }, ERROR_REPLACED, ERROR_TIMOUT]) send.mockResolvedValueOnce(result)
  expect(await switchAllOff(things)).toEqual([things[2]])
})

it('in “Still on” a device that goes off keeps its row, and one that goes on comes last in its room, or a press would hit another one', async () => {
  enterHome('here')
  smartCenterStore.clear()
  await smartCenterStore.init()
  vi.spyOn(http, 'send').mockResolvedValue({ error: 0, data: {} })
  onTestFinished(() => void vi.restoreAllMocks())
  const lamp = (name: string) => ({ uiid: 1, name, params: { switch: 'on' } })
  const { things } = aHome(rows, lamp('Fan'), lamp('Fridge'), lamp('Oven'))
  openPage(DeviceOperationListScreen)
  // Reads names and “Off” labels in the order of the page, so “Off” right after a name belongs to
  // that device's row.
  const readRows = () => screen.queryAllByText(/^(Fan|Fridge|Oven|Off)$/).map((text) => text.textContent)
  const turnOff = (...off: typeof things) => act(() => off.forEach((thing) => thing.updateParams({ switch: 'off' })))
  // The fan is off but stays in its row with a label. If the row went away at once, the fridge
  // would move up under the user's finger.
  turnOff(things[0]!)
  await vi.waitFor(() => expect(readRows()).toEqual(['Fan', 'Off', 'Fridge', 'Oven']))
  // When no device is on any more, no rows need to be kept in place, and the list becomes empty.
  turnOff(...things)
  await vi.waitFor(() => expect(readRows()).toEqual([]))
  act(() => things[1]!.updateParams({ switch: 'on' }))
  await vi.waitFor(() => expect(readRows()).toEqual(['Fridge']))
  // The fan is first in the home, but the fridge is already listed, so the fan is added below it
  // and the fridge's row doesn't move.
  act(() => things[0]!.updateParams({ switch: 'on' }))
  await vi.waitFor(() => expect(readRows()).toEqual(['Fridge', 'Fan']))
  cleanup()
})

describe('the order of the modules', () => {
  const place = (index: number, hidden = false) => ({ index, hidden })
  // All modules have index 0, so the index can't decide the order. `cameraPanel` is left out, and
  // each test adds it in the form that it needs.
  const same = { sensor: place(0), demPanel: place(0), presenceSimulation: place(0), deviceUsage: place(0, true) }

  it('is that of the cloud’s record; modules with the same index have a fixed order', () => {
    const order = readModules({ ...same, cameraPanel: place(0) })
    expect(order?.map(({ id }) => id)).toEqual([
      'cameraPanel',
      'sensor',
      'demPanel',
      'presenceSimulation',
      'deviceUsage',
    ])
    expect(order?.filter(({ hidden }) => hidden)).toEqual([{ id: 'deviceUsage', hidden: true }])
  })
  it('is unknown if the record lacks a module', () => {
    // A module without an index counts as missing, just like one that isn't in the record. In both
    // cases the whole order is unknown, rather than known in part.
    expect(readRecord({ ...same, cameraPanel: {} }).arranged).toBeUndefined()
    expect(readRecord({ ...same }).arranged).toBeUndefined()
  })
  it('depends on the home’s devices until the user changes it', async () => {
    smartCenterStore.clear()
    await smartCenterStore.init()
    const getShown = () => smartCenterStore.modules.filter(({ hidden }) => !hidden).map(({ id }) => id)
    // Without devices there is neither a sensor nor a camera to show. The device of type 87 brings
    // in the camera module, the one of type 15 the climate.
    expect(getShown()).toEqual(['deviceUsage', 'demPanel', 'presenceSimulation'])
    aHome(rows, { uiid: 15 }, { uiid: 87 })
    const all = ['sensor', 'cameraPanel', 'deviceUsage', 'demPanel', 'presenceSimulation']
    expect(getShown()).toEqual(all)
    // a look at the page where it is arranged arranges nothing
    vi.spyOn(http, 'send').mockResolvedValue({ error: 0, data: { smartCenter: {} } })
    onTestFinished(() => void vi.restoreAllMocks())
    // The home is empty during the refresh. If the refresh stored the modules as they are shown at
    // this moment, the climate and the cameras would stay hidden after the devices are back.
    aHome(rows)
    await modulesOfHome().refresh!()
    aHome(rows, { uiid: 15 }, { uiid: 87 })
    expect(getShown()).toEqual(all)
  })
  it('can’t be saved while cameras may still be loading, as they would stay hidden', async () => {
    enterHome('h')
    smartCenterStore.clear()
    await smartCenterStore.init()
    aHome(rows, { uiid: 15 })
    runInAction(() => (ThingsStore.isKnownWhole = false))
    const send = vi.spyOn(http, 'send').mockResolvedValue({ error: 0, data: { smartCenter: {} } })
    onTestFinished(() => void vi.restoreAllMocks())
    // Not awaited here, because the camera has to arrive while the change is under way. The module
    // may not be written as hidden on the strength of a device list that isn't complete yet.
    const arranging = modulesOfHome().change((all) => all.toReversed())
    await vi.waitFor(() => expect(send).toHaveBeenCalled())
    aHome(rows, { uiid: 15 }, { uiid: 87 })
    expect(await arranging).toBe(true)
    // The last request is the write. It carries the camera module as visible, although there was
    // no camera when the user arranged the modules.
    expect(send.mock.lastCall![1]).toMatchObject({ cameraPanel: { hidden: false } })
  })
})

describe('when a rule runs', () => {
  it('keeps the order in which days were ticked, and shows Sunday first', () => {
    const tuesday = setDays({ type: 'oneShot' }, [3])
    // Tuesday (3) was ticked first and keeps its place, and Sunday (1) is added behind it: [3, 1].
    // The description sorts by the number of the day, and so begins with Sunday.
    const both = setDays(tuesday, [1, 3])
    expect(both).toEqual({ type: 'dayOfWeek', days: [3, 1] })
    expect(describeRepeat(both)).toBe('Sun, Tue')
    expect(describeRepeat({ type: 'dayOfWeek', days: [7, 6, 5, 4, 3, 2, 1] })).toBe('Every day')
    // A repeat without days can't exist: when the last day is unticked, the rule becomes one that
    // runs once.
    expect(setDays(both, [])).toEqual({ type: 'oneShot' })
  })
  it('is shown in this phone’s time zone', () => {
    // The difference between two time zones depends on the date, so the test fixes a day in
    // winter.
    setClock('2026-01-15T12:00:00Z')
    vi.spyOn(services, 'getTimeZone').mockReturnValue({ id: 'Europe/Berlin', offset: 1 })
    onTestFinished(() => void vi.restoreAllMocks())
    const repeat: Repeat = { type: 'dayOfWeek', days: [7, 2] }
    const rule = { ...createRandomSwitch(), repeat, timeZone: 'America/New_York' }
    // In January Berlin is 6 hours ahead of New York, so 19:00 to 23:00 becomes 01:00 to 05:00 on
    // the next day. The days move along: 7 wraps around to 1, and 2 becomes 3.
    expect(readHere(rule)).toEqual({
      from: '01:00',
      to: '05:00',
      timeZone: 'Europe/Berlin',
      repeat: { type: 'dayOfWeek', days: [1, 3] },
    })
    // Paris and Berlin have the same time, so no day moves, and the order of the days is kept.
    expect(readHere({ ...rule, timeZone: 'Europe/Paris' }).repeat).toEqual(repeat)
  })
  it('merges changes of two phones in different time zones, and keeps a rule’s times as written until the user changes them', async () => {
    setClock('2026-01-15T12:00:00Z')
    vi.spyOn(services, 'getTimeZone').mockReturnValue({ id: 'UTC', offset: 0 })
    onTestFinished(() => void vi.restoreAllMocks())
    const executor = (deviceid: string) => ({ type: 'device' as const, deviceInfo: { deviceid, actions: [] } })
    const sunday: Repeat = { type: 'dayOfWeek', days: [1] }
    const rule = { ...createRandomSwitch(), repeat: sunday, timeZone: 'UTC', executors: [executor('lamp')] }
    // The copy in the cloud. The test assigns to it directly to play the other phone, and `write`
    // replaces it when the draft is saved.
    let cloud: RandomSwitch = rule
    const source = stored<RandomSwitch>({
      key: 'rule',
      // Stays at the rule as it was opened. What the other phone has done is seen through `read`,
      // as when a page has been open for a while.
      getKnown: () => rule,
      read: async () => cloud,
      write: async (next) => {
        cloud = next
        return { error: 0 }
      },
      show: () => undefined,
    })
    const draft = new Draft(editedRule(source))
    // the traveller has moved the end to 22:00 UTC and added a device
    const inTokyo = { from: '04:00', to: '07:00', timeZone: 'Asia/Tokyo', repeat: { ...sunday, days: [2] } }
    const theirs = { ...rule, ...inTokyo, executors: [executor('lamp'), executor('sofa')] }
    cloud = theirs
    const { executors } = draft.value
    // The editor gives each device an id, by which the lists of two phones are merged, so an added
    // device needs one too. `change` takes the ids off again, as the comparison of the saved
    // executors shows.
    draft.edit({ executors: [...executors, { ...executor('kettle'), id: 'kettle' } as never] })
    await draft.save()
    // The user has changed only the devices, so the times are saved as the traveller wrote them,
    // and not converted to UTC.
    expect(cloud).toMatchObject(inTokyo)
    expect(cloud.executors).toEqual(['lamp', 'kettle', 'sofa'].map(executor))
    draft.edit({ repeat: { ...sunday, days: [1, 3] } })
    await draft.save()
    // Now the days were changed, so the whole timing is written by this phone's clock. It still
    // contains the traveller's new end, 22:00.
    expect(cloud).toMatchObject({ from: '19:00', to: '22:00', timeZone: 'UTC', repeat: { days: [1, 3] } })
    draft.edit({ to: '21:00' })
    // The other phone moves the start while this one moves the end. Merged one by one they would
    // give 20:30 to 21:00, a span that nobody has chosen. As a pair, this phone's 19:00 to 21:00
    // wins.
    cloud = { ...cloud, from: '20:30' }
    await draft.save()
    expect(cloud).toMatchObject({ from: '19:00', to: '21:00' }) // never half and half
  })
  it('keeps a device that another phone adds to a rule while the user chooses its devices', async () => {
    enterHome('here')
    const [lamp, sofa, kettle] = aHome(rows, { uiid: 1 }, { uiid: 1 }, { uiid: 1 }).things
    const rule = createRandomSwitch()
    const setExecutors = (...things: Thing[]) =>
      runInAction(() => (smartCenterStore.randomSwitches = [{ ...rule, executors: things.map(device2Executor) }]))
    setExecutors(lamp!)
    // Requests fail, so the page has to work with the rules in the store, which `setExecutors`
    // changes in place of the other phone.
    vi.spyOn(http, 'send').mockRejectedValue({ error: 4000 })
    onTestFinished(() => void vi.restoreAllMocks())
    const { navigation } = openPage(RandomSwitchSetScreen, undefined, { id: rule.id, optType: 'edit' } as object)
    fireEvent.click(screen.getByRole('button', { name: /^Devices/ }))
    setExecutors(lamp!, sofa!)
    // The page with the choice of devices was opened when the rule had just the lamp, and returns
    // just the kettle. Compared with that start, the user has removed the lamp and added the
    // kettle. The sofa was never offered as chosen, so its absence is no wish to remove it.
    await act(async () => navigation.navigate.mock.lastCall![1].onPressSave([kettle]))
    expect(screen.getByText('Device 2 and Device 1')).toBeTruthy()
  })
  // Fields that can't be used fall back one by one. The number 1900 is no clock text, so the start
  // becomes 19:00. Of the days “3” and null the number 3 remains. Executors without a device id
  // are dropped, and a missing repeat becomes “oneShot”. The comparison covers the fields that a
  // row names.
  it.each<[raw: Params, read: Params]>([
    [{ repeat: { type: 'oneShot' } }, { from: '19:00', to: '23:00', repeat: { type: 'oneShot' }, executors: [] }],
    [
      { name: 7, from: 1900, repeat: { type: 'dayOfWeek', days: ['3', null] } },
      { name: '7', from: '19:00' },
    ],
    [{ repeat: { type: 'dayOfWeek', days: ['3', null] } }, { repeat: { type: 'dayOfWeek', days: [3] } }],
    [
      { executors: [null, { type: 'scene' }], repeat: null },
      { executors: [], repeat: { type: 'oneShot' } },
    ],
  ])('is read from %o', (raw, read) => {
    expect(readRule(raw as RandomSwitch)).toMatchObject(read)
  })
})

describe('energy', () => {
  it('counts periods back from today', () => {
    // A Wednesday. Its week starts on Sunday, 10 March, and the one before on 3 March. Three
    // months back crosses the turn of the year to December 2023.
    setClock('2024-03-13T10:00:00')
    expect([0, 1].map((back) => writePeriod('w', back))).toEqual(['20240310', '20240303'])
    expect([0, 1, 3].map((back) => writePeriod('m', back))).toEqual(['20240301', '20240201', '20231201'])
    expect(getPeriodName('w', 0)).toBe('3/10~3/16')
    // 13 weeks before 10 March 2024 is 10 December 2023, so weeks reach back into the same month
    // as the 3 months do.
    expect([getMaxBack('m'), getMaxBack('w')]).toEqual([3, 13])
    setClock('2026-05-15T10:00:00')
    expect(getMaxBack('m')).toBe(4)
  })

  it('starts with this month when the group has changed, as its charts do', async () => {
    enterHome('home')
    const kitchen = { id: 'kitchen', name: 'Kitchen', devices: [{ recordId: 'fridge', uiid: 190 }] }
    const asked: PeriodType[] = []
    vi.spyOn(http, 'sendWhole').mockImplementation(async ({ path }, fields: any) => {
      // Notes the period of each request for a summary. The other requests have none, so they
      // don't blur the order that is checked below.
      if (fields.summary) asked.push(fields.summary.type)
      const use = { total: { energyDevice: { count: kitchen.devices.length } } }
      // The groups are cloned, so a later change to `kitchen` reaches the page through a new
      // request and not through a shared object.
      const data: any = path === energyRequests.groups.path ? structuredClone([{ id: 'all' }, kitchen]) : use
      return { json: { error: 0, data }, headers: new Headers() }
    })
    vi.spyOn(http, 'send').mockResolvedValue({ error: 0 })
    onTestFinished(() => void vi.restoreAllMocks())
    smartCenterStore.forgetHome()
    smartCenterStore.changeHome({ demPanel: { groupId: 'kitchen' } })
    openPage(DeviceConsumptionScreen, undefined, { fromSmartCenter: true } as object)
    // Changes the meters in the cloud, loads the groups again, and then sends the app to the
    // background and back, which makes the open page look at its group anew.
    const changeMeters = async (devices: typeof kitchen.devices) => {
      kitchen.devices = devices
      await loadGroups() // by the settings of the groups, from which the user comes back
      for (const state of ['background', 'active'] as const) await act(async () => AppStateStore._appStateChange(state))
    }
    fireEvent.click(screen.getAllByText('Week')[0]!) // before the group is known
    // The early press had no effect: the first summary asked for is that of the month. The same
    // press below works, as the group is known by then.
    await vi.waitFor(() => expect(asked).toEqual(['m']))
    const chosen = () => screen.getAllByRole('radio', { checked: true }).map(({ textContent }) => textContent)
    fireEvent.click(screen.getAllByText('Week')[0]!)
    // The page has two choices of a period. The press changed the first one, and the second still
    // shows the month.
    expect(chosen()).toEqual(['Week', 'Month'])
    const { devices } = kitchen
    await changeMeters([])
    await screen.findByText('No meters yet')
    await changeMeters(devices)
    // After the press on “Week”, both changes of the group lead back to the month. Otherwise the
    // summary would show a week beside charts of a month.
    expect([asked, chosen()]).toEqual([
      ['m', 'w', 'm', 'm'],
      ['Month', 'Month'],
    ])
  })

  it('keeps the group that the user chooses while the list of groups is still being read', async () => {
    enterHome('home')
    const groups: any = [{ id: 'all' }, { id: 'kitchen', name: 'Kitchen' }]
    smartCenterStore.changeHome({ groupData: { groupList: groups, groupLimit: 8 } })
    const json = { error: 0, data: groups }
    vi.spyOn(http, 'sendWhole').mockResolvedValue({ json, headers: new Headers() })
    onTestFinished(() => void vi.restoreAllMocks())
    const consumption = new Consumption(false)
    // `openFirst` starts first and waits for the list of groups, and `choose` runs in the
    // meantime. When the list arrives, `openFirst` may not put its own first group in place of the
    // kitchen.
    await Promise.all([consumption.openFirst(), consumption.choose('kitchen')])
    expect(consumption.groupId).toBe('kitchen')
  })

  it('ignores answers for a group that the user has left, also on the tab’s card', async () => {
    enterHome('home')
    const answers = new Map<string, (reply: object) => void>()
    vi.spyOn(http, 'send').mockResolvedValue({ error: 0 })
    vi.spyOn(http, 'sendWhole').mockImplementation(async ({ path }, fields: any) => {
      const headers = new Headers()
      const groups = [{ id: 'all' }, { id: 'kitchen', name: 'Kitchen', devices: [] }]
      if (path === energyRequests.groups.path) return { json: { error: 0, data: groups as any }, headers }
      // Leaves each request open until the test answers it. The key is the id of the group with
      // “s” for a request with a summary and “c” for one without, so the answers can come in any
      // order.
      const json = await new Promise<any>((answer) => answers.set(`${fields.id} ${fields.summary ? 's' : 'c'}`, answer))
      return { json, headers }
    })
    onTestFinished(() => void vi.restoreAllMocks())
    // Holds both the summary and the totals, so one reply fits either kind of request. The same
    // number everywhere shows which group a value came from.
    const reply = (kwh: number) => ({
      error: 0,
      data: {
        summary: { dayPower: [kwh], totalPower: kwh },
        total: { week: { totalPower: kwh }, month: { totalPower: kwh }, energyDevice: { count: 1 } },
      },
    })
    smartCenterStore.forgetHome()
    const consumption = new Consumption(true)
    void consumption.openFirst()
    await vi.waitFor(() => expect(answers.has('all s')).toBe(true))
    void consumption.choose('kitchen')
    await vi.waitFor(() => expect(answers.has('kitchen s')).toBe(true))
    answers.get('kitchen s')!(reply(2))
    await vi.waitFor(() => expect(consumption.overview.shown?.totalPower).toBe(2))
    // The answer for the group that was left comes last. If the page took answers as they arrive,
    // 9 would replace the 2 of the kitchen.
    answers.get('all s')!(reply(9))
    // Nothing visible is expected to happen, so there is nothing to wait for. The short pause
    // gives a wrong update the time to show up.
    await new Promise((done) => setTimeout(done, 20))
    expect(consumption.overview.shown?.totalPower).toBe(2)
    expect(smartCenterStore.home.totalKwh?.weekKwh).toBe(2)
  })
})

describe('a group of meters', () => {
  const [fridge, iron, dryer] = ['fridge', 'iron', 'dryer'].map((recordId) => ({ recordId, uiid: 190 }))
  /** A cloud that has these groups, and keeps what is written. */
  function withGroups(groups: Params[], loses?: string): void {
    vi.spyOn(http, 'sendWhole').mockImplementation(async ({ method }, fields: any) => {
      const place = groups.findIndex(({ id }) => id === fields.id)
      if (method === 'POST') groups.push({ ...fields, id: 'made' })
      if (method === 'PUT') groups[place] = fields
      if (method === 'DELETE') groups.splice(place, 1)
      // Thrown after the change was made: the cloud has done its work, but the phone gets an error
      // in place of the answer.
      if (method === loses) throw { error: 4000 }
      return { json: { error: 0, data: structuredClone(groups) as any }, headers: new Headers() }
    })
    onTestFinished(() => void vi.restoreAllMocks())
  }

  it('keeps the changes of two phones', async () => {
    enterHome('home')
    const kitchen = { id: 'kitchen', name: 'Kitchen', devices: [fridge], alarm: { switch: true, weekVal: 5 } }
    const groups: Params[] = [{ id: 'all' }, kitchen]
    withGroups(groups)
    await loadGroups()
    const draft = new Draft(groupRecord('kitchen'))
    // This phone adds the iron and a limit for the month, while the other one adds the dryer and
    // raises the limit for the week to 6. Neither has touched what the other changed, so all of it
    // must be in the saved group.
    draft.edit({ devices: toEntries([fridge!, iron!]), alarm: { ...draft.value.alarm, monthVal: 20 } })
    groups[1] = { ...kitchen, devices: [fridge, dryer], alarm: { switch: true, weekVal: 6 } }
    expect(await draft.save()).toBe(true)
    expect(groups[1]).toEqual({
      id: 'kitchen',
      name: 'Kitchen',
      devices: expect.toSatisfy((all: unknown[]) => all.length === 3 && [fridge, iron, dryer].every(isIn(all))),
      alarm: { switch: true, weekVal: 6, monthVal: 20 },
    })
  })
  // Used further up in a test, which works because tests run after the whole `describe` body has
  // been executed.
  const isIn = (all: unknown[]) => (one: unknown) => all.some((other) => isSame(one, other))

  it('keeps a meter that another phone adds while the user chooses', async () => {
    enterHome('home')
    const kitchen = { id: 'kitchen', name: 'Kitchen', devices: [fridge] }
    // The third group contains all of the meters, also those that the kitchen doesn't have yet.
    withGroups([{ id: 'all' }, kitchen, { id: 'house', devices: [fridge, iron, dryer] }])
    await loadGroups()
    const { navigation } = openPage(AddEditDeviceGroupScreen, undefined, { id: 'kitchen' } as object)
    fireEvent.click(await screen.findByRole('button', { name: 'Meters, 1' }))
    // Changes the object that the mocked cloud holds. The page learns of the dryer with the next
    // `loadGroups`, while the choice of meters is still open.
    kitchen.devices = [fridge, dryer]
    await act(loadGroups)
    // The user returns the fridge and the iron without having seen the dryer. The merge keeps it,
    // which makes three meters.
    await act(async () => navigation.navigate.mock.lastCall![1].onChoose([fridge, iron]))
    expect(screen.getByRole('button', { name: 'Meters, 3' })).toBeTruthy()
  })

  it('can be opened when all of its meters are gone', async () => {
    enterHome('home')
    withGroups([{ id: 'all' }, { id: 'old', name: null, devices: null }])
    await loadGroups()
    // The cloud may send null for the name and the meters. They are read as an empty text and an
    // empty list, so pages can count and show them without checks of their own.
    expect(groupRecord('old').getKnown()).toEqual({ id: 'old', name: '', devices: [] })
    openPage(GroupListSettingScreen)
    expect(await screen.findByText('Meters: 0')).toBeTruthy()
  })

  it('is created and deleted once, also if the answer is lost', async () => {
    enterHome('home')
    const groups: Params[] = [{ id: 'all' }]
    withGroups(groups, 'POST')
    await loadGroups()
    const draft = new Draft(groupRecord(undefined))
    draft.edit({ name: ' Cellar ', devices: toEntries([fridge!]) })
    // The answer to the creation was lost, yet saving succeeds, with one new group in the cloud.
    // Sending it blindly again would have pushed a second one. The spaces around the name are
    // removed.
    expect(await draft.save()).toBe(true)
    expect(groups.slice(1)).toEqual([{ id: 'made', name: 'Cellar', devices: [fridge] }])
    withGroups(groups, 'DELETE')
    expect(await deleteGroup('made')).toBe(true)
    // One group is left, the one with all meters. A second deletion would find no place for the
    // id, and `splice(-1, 1)` would then remove this last group as well.
    expect(groups).toHaveLength(1)
  })

  it('disappears from the tab with its sums when another one is chosen', async () => {
    enterHome('home')
    smartCenterStore.changeHome({ demPanel: { groupId: 'all' }, totalKwh: readTotals({}) })
    // Choosing the same group again keeps its sums. With another group they are cleared at once,
    // or the tab would show the old numbers under the new name.
    await setGroupId('all')
    expect(smartCenterStore.home.totalKwh).toBeDefined()
    await setGroupId('kitchen')
    expect(smartCenterStore.home.totalKwh).toBeUndefined()
  })

  it('has no sum for this week if the phone has only last week’s', () => {
    const saved = readTotals({ week: { totalPower: 1 }, month: { totalPower: 2 } })
    // The saved sum carries the start of its week. As that is last week's, `getTotals` leaves the
    // week out, while the sum of the month still holds.
    smartCenterStore.changeHome({ totalKwh: { ...saved, weekDate: writePeriod('w', 1) } })
    expect(getTotals()).toMatchObject({ weekKwh: undefined, monthKwh: 2 })
  })
})

describe('the tab', () => {
  it('shows the cloud’s record also if the phone’s storage is full', async () => {
    enterHome('full')
    const reply = { error: 0, data: { total: { week: { totalPower: 3 } }, summary: { dayPower: ['0.4', 1, null] } } }
    // Each write to the phone's storage fails, so what the test sees must come from memory. Saving
    // may fail without stopping the load.
    vi.spyOn(keyValue, 'setItem').mockRejectedValue(new Error('full'))
    vi.spyOn(http, 'send').mockResolvedValue({
      error: 0,
      data: { smartCenter: { cameras: ['door'], demPanel: { groupId: 7 } } },
    })
    vi.spyOn(http, 'sendWhole').mockImplementation(async ({ path }) => {
      const json =
        path === energyRequests.groups.path
          ? { error: 0, data: [{ id: 1 }, { id: 7, name: 'Kitchen', devices: [] }] }
          : reply
      return { json: json as any, headers: new Headers() }
    })
    onTestFinished(() => void vi.restoreAllMocks())
    // `start` returns the function that stops the tab, and it is registered right here to run when
    // the test ends.
    onTestFinished(new SmartTab().start())
    await vi.waitFor(() => expect(smartCenterStore.home.totalKwh?.weekKwh).toBe(3))
    expect(smartCenterStore.home).toMatchObject({ cameras: ['door'], demPanel: { groupId: 7 } }) // ids stay what they are
    smartCenterStore.markAsSeen('DeviceConsumption')
    expect(smartCenterStore.hasSeen('DeviceConsumption')).toBe(true)
    const consumption = new Consumption(true)
    await consumption.openFirst()
    // The text “0.4” is read as a number, null counts as 0, and a missing total becomes 0.
    expect(consumption.overview.shown).toEqual({ dayPower: [0.4, 1, 0], totalPower: 0 })
  })
  it('loses no cameras by an incomplete answer; a home without cameras gets its first', async () => {
    enterHome('half')
    vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
    let data: Params | undefined
    const written: unknown[] = []
    vi.spyOn(http, 'send').mockImplementation(async ({ method }, fields: Params) => {
      if (method === 'GET') return { error: 0, data: data as never }
      written.push(fields['cameras'])
      return { error: 0 }
    })
    onTestFinished(() => void vi.restoreAllMocks())
    const add = () => camerasOfHome().change((fresh) => [...fresh, { id: 'new' }])
    smartCenterStore.changeHome({ cameras: ['door'] })
    // The loop assigns to the outer `data`, which the mock returns for reads. So both an answer
    // without data and one without a record are tried.
    for (data of [undefined, {}]) {
      await new SmartTab().refresh()
      // Without a record it is unknown which cameras the home has. Adding one fails and the known
      // camera stays, as a write based on an empty list would delete it.
      expect([await add(), smartCenterStore.home.cameras]).toEqual([false, ['door']])
    }
    expect(written).toEqual([])
    // Here the record is present and has no cameras, so the list is really empty. The new camera
    // is written alone, and as a plain id.
    data = { smartCenter: {} }
    expect([await add(), written]).toEqual([true, [['new']]])
  })
  it('ignores answers for another home, and loads the new one', async () => {
    enterHome('first', 2)
    const answers: ((reply: object) => void)[] = []
    // Collects the open requests in the order of sending: the first belongs to the first home, the
    // second to the home that the user enters later.
    vi.spyOn(http, 'send').mockImplementation(() => new Promise<any>((answer) => answers.push(answer)))
    onTestFinished(() => void vi.restoreAllMocks())
    const stop = new SmartTab().start()
    onTestFinished(stop)
    await vi.waitFor(() => expect(answers).toHaveLength(1))
    // Taken while the first home is open. It remembers that home, so code that waited for an
    // answer can ask afterwards whether the answer still matters.
    const isHere = createHomeCheck()
    enterHome('second', 2)
    expect(isHere()).toBe(false)
    // The running tab notices the change of home by itself and asks for the new one, without a new
    // `start`.
    await vi.waitFor(() => expect(answers).toHaveLength(2))
    answers[1]!({ error: 0, data: { smartCenter: { cameras: ['mine'] } } })
    await vi.waitFor(() => expect(smartCenterStore.home.cameras).toEqual(['mine']))
    // The late answer for the first home arrives after the second home's cameras are shown, and
    // must not replace them.
    answers[0]!({ error: 0, data: { smartCenter: { cameras: ['of the first'] } } })
    await new Promise((done) => setTimeout(done, 20))
    expect(smartCenterStore.home.cameras).toEqual(['mine'])
  })
})
