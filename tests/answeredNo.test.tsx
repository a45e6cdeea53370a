/*
 * Runs every row of a table of risky actions twice, once answered with "no" and once with "yes",
 * and compares what was sent. Before each test, the functions that write to the cloud or a device
 * are replaced by ones that note the call in a shared list and never answer, while reading
 * requests get a fixed reply. The "yes" run shows that a row really sends something, which gives
 * the empty list after "no" its meaning. A wrapper around the warning dialog also collects the
 * source files that ask, and the last test compares these with the source folder, so it depends on
 * the rows having run before it.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react'
import { runInAction } from 'mobx'
import type { ComponentType, ReactNode } from 'react'
import { NativeModules } from 'react-native'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Mearikit } from '../src/connectivity/cameras/Mearikit'
import { ThingHttp } from '../src/connectivity/devices/ThingHttp'
import type { V2Path } from '../src/connectivity/http/paths'
import { due } from '../src/core/due/due'
import { followHeaters } from '../src/families/panels/heaters/followHeaters'
import { sendWork } from '../src/families/switches/relay/workMode'
import { LocalThingStore } from '../src/things/local/LocalThingStore'
import { sceneHttp } from '../src/things/scenes/sceneHttp'
import * as http from '../src/connectivity/http/request'
import { OperatorUtils } from '../src/connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../src/connectivity/operator/RequestQueueOperator'
import type { Load, Routes } from '../src/core/module'
import { registerModules } from '../src/core/registry'
import { currentUserStore } from '../src/core/session/CurrentUserStore'
import { DataStore } from '../src/core/session/DataStore'
import { FormatRow } from '../src/families/cameras/settings/FormatRow'
import { confirmInchingOff } from '../src/families/climate/autoControl/inching'
import { askToSignOut } from '../src/features/account/centre/leave/questions'
import { LeftTimers } from '../src/features/device-settings/lock/LeftTimers'
import { turnLock } from '../src/features/device-settings/lock/locks'
import ZigbeeChannelScreen from '../src/features/device-settings/zigbee/ZigbeeChannelScreen'
import { deleteHome, leaveHome } from '../src/features/homes/management/homeActions'
import { removeMember } from '../src/features/homes/management/members'
import { deleteRoom } from '../src/features/homes/rooms/roomActions'
import { CleanMessageListComponent } from '../src/features/messages/home/CleanMessageListComponent'
import { changeReceivers, DeviceShareStore } from '../src/features/sharing/devices/DeviceShareStore'
import { endShares } from '../src/features/sharing/devices/manage'
import { smartCenterStore } from '../src/features/smart-centre/core/smartCenterStore'
import { askAndDelete } from '../src/features/smart-centre/energy/askAndDelete'
import DeviceOperationListScreen from '../src/features/smart-centre/operation/DeviceOperationListScreen'
import RandomSwitchSetScreen from '../src/features/smart-centre/presence/RandomSwitchSetScreen'
import SceneAddOrUpdateScreen from '../src/features/scenes/edit/SceneAddOrUpdateScreen'
import { modules } from '../src/start/modules'
import { DeleteHistoryButton } from '../src/things/history/DeleteHistoryButton'
import { aHome, type Item } from '../src/things/kits/aHome'
import { clearRemotesScreen } from '../src/things/kits/advertising/clearRemotesScreen'
import { homeStore } from '../src/things/model/HomeStore'
import type { Thing } from '../src/things/model/Thing'
import { ThingsStore } from '../src/things/model/ThingsStore'
import { SceneStore } from '../src/things/scenes/SceneStore'
import { askToDeleteThing } from '../src/things/settings/deleteThing'
import { isOffered, loadSettingItems } from '../src/things/settings/SettingGroup'
import { TimerManager } from '../src/things/timers/TimerManager'
import { TempControlService } from '../src/families/panels/miravoPro/thermostat/TempControlService'
import { proposeAction } from '../src/things/timers/propose'
import { readTimers } from '../src/things/timers/readTimer'
import { timerPort } from '../src/things/timers/TimerData'
import { TimingTimer } from '../src/things/timers/TimingTimer'
import type { Params } from '../src/things/templates/template'
import { DialogUtil } from '../src/ui/dialogs/DialogUtil'
import { layers } from '../src/ui/overlays/layers'
import { OverlayHost } from '../src/ui/overlays/OverlayHost'
import { rows } from './typeRows'

// Before it deletes something or switches many devices, the app asks. After "no", no request and no command may be sent.

registerModules(modules)
/**
 * Loaded once for all tests, after the modules are registered. `pressSetting` finds its rows here
 * by label.
 */
const settings = await loadSettingItems()

/** The requests and commands that were sent, except those that only read. */
let sent: unknown[]
/** Notes a request or command. Never answers, so that nothing of it runs on in the next test. */
function noteSent(what: unknown): Promise<never> {
  // An entry may be a request's path, a command's parameters or just a word. The tests look only
  // at whether the list is empty.
  sent.push(what)
  return new Promise(() => {})
}
/**
 * Moving between pages does nothing here, so an action that leaves its page after the question
 * still runs on without a real navigator.
 */
const navigation = {
  ...Object.fromEntries(
    ['pop', 'popToTop', 'push', 'goBack', 'navigate', 'replace'].map((name) => [name, () => undefined]),
  ),
  addListener: () => () => undefined,
  isFocused: () => true,
  getState: () => ({ index: 1, routes: [{ name: 'Home' }, { name: 'Page' }] }),
  // Looks up `header` when a page calls it, so the options land in the fresh object that
  // `beforeEach` has made, and `onPage` can then draw the header's button.
  setOptions: (options: object) => void Object.assign(header, options),
} as any
let header: { headerRight?(): ReactNode }

const period = { tid: 't', week: [1], allDay: true, from: '', to: '' }
/** The cloud's answer to each request that reads. */
const answers = {
  randomSwitches: [{ id: 'r' }],
  thingList: [],
  total: 0,
  sceneList: [],
  scenes: [],
  spanInfo: { timers: [period] },
}
/** POST requests that only read. */
const reads: V2Path[] = ['SMART_SCENE_V2_MY_SCNE', 'SMART_SCENE_LIST_V2']
/**
 * With two homes, the list still has `other` when `h` is the one to delete or leave. Scenes in the
 * rows below refer to `h` as their `familyid`.
 */
const homes = ['h', 'other'].map((id) => ({ id, name: id, familyType: 1, roomList: [{ id: 'r', name: 'Attic' }] }))
const [home] = homes as [(typeof homes)[0]]
/**
 * Serves as both the frame and the insets of the safe area, which is why it has the fields of
 * both.
 */
const frame = { x: 0, y: 0, width: 390, height: 844, top: 0, bottom: 0, left: 0, right: 0 }

beforeEach(() => {
  sent = []
  header = {}
  // All reading requests share one answer, which holds the fields of several replies side by side.
  // A new POST request that only reads must be added to `reads`, or it counts as sent and fails
  // the "no" run.
  const answerRequest = async ({ method, path }: http.RequestOptions) =>
    method === 'GET' || reads.includes(path) ? ({ error: 0, data: answers } as never) : noteSent(path)
  vi.spyOn(http, 'send').mockImplementation(answerRequest)
  // For a request that writes, the inner promise stays pending, so the caller gets neither a body
  // nor headers.
  vi.spyOn(http, 'sendWhole').mockImplementation(async (request) => ({
    json: await answerRequest(request),
    headers: new Headers(),
  }))
  vi.spyOn(RequestQueueOperator, 'request').mockImplementation((_, params) => noteSent(params))
  // Direct fetches stay pending too, but they aren't noted: a row whose only effect is a fetch
  // would fail its "yes" run.
  vi.spyOn(globalThis, 'fetch').mockReturnValue(new Promise(() => {}))
  // This and the next four replace functions above the level of requests, so a single word is
  // noted and none of their own code runs.
  vi.spyOn(timerPort, 'rewrite').mockImplementation(() => noteSent('timers'))
  vi.spyOn(TimerManager, 'deleteTimer').mockImplementation(() => noteSent('timer'))
  vi.spyOn(TempControlService, 'deleteAutoPlan').mockImplementation(() => noteSent('plan'))
  vi.spyOn(LocalThingStore, 'removeById').mockImplementation(() => noteSent('receiver'))
  vi.spyOn(Mearikit, 'deleteAlarms').mockImplementation(() => noteSent('alarm'))
  runInAction(() => {
    Object.assign(currentUserStore, { apikey: 'me', at: 'token' })
    Object.assign(homeStore, { currentHome: home, homeList: homes })
  })
  // Questions are drawn by this host, so it has to be on the page before an action begins. The
  // screens are rendered beside it, not inside it.
  render(<OverlayHost />)
})
afterEach(() => {
  // Walks a copy, so that a layer may leave `layers` while it is being closed. This also removes a
  // question that a failed test has left open.
  act(() => [...layers].forEach((layer) => layer.close({ atOnce: true })))
  // Undoes the spies only. The wrapper around `askWarnDialog` further down is a plain assignment
  // and therefore stays for all rows.
  vi.restoreAllMocks()
  DeviceShareStore.clear()
  runInAction(() => {
    Object.assign(currentUserStore, { apikey: '', at: '' })
    Object.assign(homeStore, { currentHome: {}, homeList: [] })
  })
})

/** Creates a home with one device of the user's. Commands to it are noted in `sent`. */
function aDevice(item: Item): Thing {
  // The item comes last, so a row can replace the id or the owner.
  const itemData = { deviceid: 'device 0', apikey: 'me', ...item }
  const reply = { error: 0, thingList: [{ itemType: 1, itemData }] }
  // Reading the device again gives the same data as the home has, so code that refreshes it before
  // acting finds it unchanged.
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue(reply as never)
  const { things } = aHome(rows, itemData)
  // `vi.mocked` changes only the type. `handle` must already be a mock when this line runs, and
  // `beforeEach` doesn't make it one.
  vi.mocked(OperatorUtils.handle).mockImplementation((_, params) => noteSent(params))
  runInAction(() => (ThingsStore.isKnownWhole = true))
  return things[0]!
}
/**
 * Presses the first match in document order and fails if there is none. The asynchronous `act`
 * lets updates that follow from the press finish before the next step.
 */
const pressButton = (name: string | RegExp) =>
  act(async () => void fireEvent.click(screen.getAllByRole('button', { name })[0]!))
/**
 * Each call adds another tree to the document and leaves the earlier ones, so a page and its
 * header's button can be shown together.
 */
const renderInApp = (content: ReactNode) =>
  act(async () => void render(<SafeAreaProvider initialMetrics={{ insets: frame, frame }}>{content}</SafeAreaProvider>))
const openScreen = (Screen: ComponentType<any>, params: object = {}) =>
  renderInApp(<Screen navigation={navigation} route={{ key: 'k', name: 'Page', params }} />)

/**
 * Maps a page's name to the function that loads it. If two modules use the same name, the later
 * one wins.
 */
const pages = Object.assign({}, ...modules.map(({ screens }) => screens)) as Record<string, Load<ComponentType<any>>>
/** Opens a page of a device, and presses "Delete" or another button on it or in its header. */
const onPage =
  (
    name: keyof Routes,
    device: Item | (() => Thing),
    params: object = {},
    button: string | RegExp = /^delete|delete$/i,
  ) =>
  async () => {
    // A function is called only now, inside the test, because the device needs the spies from
    // `beforeEach`. The table itself is built long before that.
    const thing = typeof device === 'function' ? device() : aDevice(device)
    // Pages read the device from either of two route parameters, so both are given. The row's own
    // parameters come last and can replace them.
    await openScreen((await pages[name]!()).default, { thing, deviceEntity: thing, ...params })
    // Drawn after the page, so if both have a matching button, the page's own comes first and is
    // the one pressed.
    if (header.headerRight) await renderInApp(header.headerRight())
    await pressButton(button)
  }

/** Presses the row with this label in a device's settings. */
async function pressSetting(label: string, item: Item): Promise<void> {
  const thing = aDevice(item)
  // Checks `isOffered` as well, since a label alone may not decide which entry fits this device.
  // If none fits, the next line throws and the row fails.
  const setting = settings.find((one) => one.label === label && isOffered(one, thing))!
  // The fixed name makes the button easy to find, whatever text the setting normally shows.
  await renderInApp(<setting.Row name="Row" thing={thing} navigation={navigation} />)
  await pressButton('Row')
}

/** Creates a relay with a timer that is on. */
function aRelayWithTimer(params: Params): Thing {
  const switches = [0, 1].map((outlet) => ({ outlet, switch: 'off' }))
  // The caller's parameters come last: `{ lock: 1 }` gives a relay that is locked already, and
  // `{}` one that isn't.
  const thing = aDevice({ uiid: 126, params: { workMode: 1, switches, ...params } })
  const timer = new TimingTimer(thing)
  // Must come before the next line, which needs the operation that this puts into the timer.
  proposeAction(thing, timer)
  // The app's own code writes the action, so the record has a form that `readTimers` can read
  // back.
  const action = timer.operation!.toTimerDo(timer.operation!)
  const record = { mId: 't', type: 'repeat', tessaly_timer_type: 'repeat', at: '0 5 * * 1', enabled: 1, do: action }
  thing.timerData.enableTimerList = readTimers(thing, [record as never]).timers
  return thing
}

const clip = { id: 'v', at: Date.now(), seconds: 10 }
const thermostat = { id: 'a', name: 'Study', trigger: 's', operations: [], manualTemplate: 21 }
const plan = { id: 'p', temperature: 20, startTime: { hour: 1, minute: 0 }, endTime: { hour: 2, minute: 0 } }
/**
 * Holds the same thermostat and plan that the rows pass as route parameters, so the pages find
 * both by their ids.
 */
const panel = { uiid: 195, params: { temp_control: [{ ...thermostat, autoPlans: [plan] }] } }
const belt = { id: 1, name: 'Mine', diySpeed: 1, diyBright: 2, diyMode: 3, diyRGB: [[1, 2, 3]] }
const slot = { id: 'd', enable: true, cycle: '1,', type: 'allDay' }
const radioRemote = { name: 'Bell', remote_type: '1', buttonName: [{ 0: 'Ring' }] }
/** Creates a switch panel whose automatic temperature control has one period. */
function aPanelWithPeriod(): Thing {
  const thing = aDevice({ uiid: 133 })
  // The id is the `tid` that the row opens the page with. Without a match, there would be no
  // period to delete.
  Object.assign(thing.protocol, { periods: { ATC: [{ ...period, id: 't' }], energySaving: [] } })
  return thing
}
/** A relay that is in a group with another device becomes a motor. */
function aMotorFromGroup(): unknown {
  const relay = aDevice({ uiid: 126, params: { workMode: 1, switches: [] } })
  // The relay must be in the group's list, as a relay without a group would have nothing to leave
  // and might raise no question.
  const group = { groupThing: true, groupId: 'g', name: 'Pumps', deviceList: [relay, { deviceid: 'other' }] }
  runInAction(() => (ThingsStore.thingsList = [relay, group] as never))
  return sendWork(relay, { workMode: 2 }, { lan: '' })
}
/** A relay that a scene switches becomes a motor. */
function aMotorFromScene(): unknown {
  const relay = aDevice({ uiid: 126, params: { workMode: 1, switches: [] } })
  const params = { switches: [{ outlet: 0, switch: 'on' }] }
  // Names the relay by its id and switches its first channel, so the scene counts as one that uses
  // this relay.
  const operations = [{ actionType: 'device', deviceInfo: { deviceid: relay.deviceid, params } }]
  const scene = { id: 's', name: 'Water', familyid: 'h', sceneType: 'manual', operations }
  vi.spyOn(sceneHttp, 'readAllSceneList').mockResolvedValue([scene])
  return sendWork(relay, { workMode: 2 }, { lan: '' })
}
/** A heater that its thermostat has left on while the phone was away for an hour. */
function aHeaterLeftOn(): unknown {
  const { deviceid: heater } = aDevice({ uiid: 1, params: { switch: 'on' } })
  // Catches the handlers that `followHeaters` registers, instead of waiting for real events. The
  // returned function stands for the one that ends the following.
  const follow = vi.spyOn(due, 'follow').mockReturnValue(() => undefined)
  followHeaters()
  // The handler for late events is taken from the second argument of the call and then run
  // directly, so no time has to pass.
  const { late } = follow.mock.lastCall![1]
  return late!({ detail: { home: 'h', heater, left: { on: { switch: 'on' } } } } as never)
}

/** All that the app does only after a question, and the function that asks it. */
const actions: [name: string, begin: () => unknown][] = [
  [
    'a camera’s card is erased',
    async () => {
      // The format function itself notes the call, because erasing a card goes through neither a
      // request nor a command here.
      const storage = { card: {}, format: () => noteSent('format') } as never
      await renderInApp(<FormatRow thing={aDevice({ uiid: 1 })} navigation={navigation} storage={storage} />)
      await pressButton(/format/i)
    },
  ],
  [
    'a camera restarts',
    async () => {
      const told = {
        checkIsP2PConnect: '2',
        getDeviceInfo: { state: 0, total: 30_000, free: 20_000 },
        getCameraVolume: { speakerVolume: 75, micVolume: 75 },
        getEnvironmentalModel: 0,
        getTimeZone: { timeZoneHour: 1, timeZoneMinu: 0 },
      }
      // Turns each value into an asynchronous function of the same name, for example `getTimeZone`
      // into one that resolves with its two numbers.
      const reads = Object.entries(told).map(([name, value]) => [name, async () => value])
      const camera = { ...Object.fromEntries(reads), rebootCamera: () => noteSent('restart') }
      vi.spyOn(NativeModules, 'CustomCameraModule', 'get').mockReturnValue(camera)
      const params = { partnerDevice: { ezVedioSerial: 'CAM', p2pPasswd: 'secret' } }
      // `onPage` only prepares the test, so its result is called at once. This comes after the
      // native module is replaced, because the page reads the camera through it.
      await onPage('IOTCameraMoreSettingScreen', { uiid: 87, params }, { did: 'CAM' }, /restart/i)()
    },
  ],
  ['a guest is removed', () => removeMember('h', { apikey: 'you' })],
  ['a room is deleted', () => deleteRoom(navigation, home as never, home.roomList[0] as never)],
  ['a home is deleted', () => deleteHome(navigation, home)],
  ['a home is left', () => leaveHome(navigation, home)],
  [
    'a history is emptied',
    async () => {
      await renderInApp(
        <DeleteHistoryButton thing={aDevice({ uiid: 1 })} listData={[{}]} onDeleted={() => undefined} />,
      )
      // Matches any button that has a name, so the first one on the page is pressed. This works as
      // long as the component's own button comes first.
      await pressButton(/./)
    },
  ],
  [
    'everything is switched off',
    async () => {
      const lamp = aDevice({ uiid: 1, params: { switch: 'on' } })
      // Replaces the getter, so the list holds just this lamp. It is on, which leaves something to
      // switch off.
      vi.spyOn(smartCenterStore, 'operableDevices', 'get').mockReturnValue([lamp])
      await openScreen(DeviceOperationListScreen)
      await pressButton(/all off/i)
    },
  ],
  [
    'a hub and all behind it change their channel',
    async () => {
      const zigbeeChannels = [11, 15].map((channel) => ({ channel, quality: 90 }))
      await openScreen(ZigbeeChannelScreen, {
        thing: aDevice({ uiid: 168, params: { zigbeeChannel: 11, zigbeeChannels } }),
      })
      // Chooses 15 while the hub is on 11, so that there is a change to save.
      await act(async () => void fireEvent.click(screen.getByRole('radio', { name: /15/ })))
      // Read after the choice, because the page may set a new header button when its state
      // changes, and an older one could still hold channel 11.
      await renderInApp(header.headerRight!())
      await pressButton('Save')
    },
  ],
  ['a motor forgets its ends', () => pressSetting('INITIAL_SETTINGS', { uiid: 11 })],
  ['a meter is reset', () => pressSetting('RESET_POWER_USAGE', { uiid: 190 })],
  ['channels are locked against their timers', () => turnLock(aRelayWithTimer({}), true)],
  [
    'timers that remained after a lock are deleted',
    async () => {
      await renderInApp(<LeftTimers thing={aRelayWithTimer({ lock: 1 })} />)
      await pressButton('Delete')
    },
  ],
  ['a relay no longer turns itself off', () => confirmInchingOff(true, () => noteSent('inching'))],
  [
    'a guest gives up the account',
    () => {
      DataStore.logoutClear = async () => undefined
      vi.spyOn(currentUserStore, 'isAnonyMousLogin', 'get').mockReturnValue(true)
      askToSignOut()
    },
  ],
  ['a group of meters is deleted', () => askAndDelete({ id: 'g', name: 'Kitchen' } as never)],
  [
    'a rule is deleted',
    async () => {
      // The rule has the same id as the one in `answers`, so it is there whether the screen takes
      // it from the store or from the cloud.
      runInAction(() => (smartCenterStore.randomSwitches = [{ id: 'r', name: 'Evenings', executors: [] }] as never))
      await openScreen(RandomSwitchSetScreen, { id: 'r', optType: 'edit' })
      await pressButton(/delete/i)
    },
  ],
  [
    'a scene is deleted',
    async () => {
      SceneStore.setSceneList([{ id: 's', name: 'Dusk', familyid: 'h', sceneType: 'manual', operations: [] }] as never)
      // Passes the entry as the store holds it rather than the literal above, so that the screen
      // and the store speak of the same scene.
      await openScreen(SceneAddOrUpdateScreen, { scene: SceneStore.sceneList[0], sceneType: 'manual' })
      await pressButton(/delete/i)
    },
  ],
  [
    'all messages are deleted',
    async () => {
      await renderInApp(<CleanMessageListComponent />)
      await pressButton(/./)
    },
  ],
  [
    'a share ends',
    () => {
      const { deviceid } = aDevice({ uiid: 1 })
      // Notes the receiver first, so that there is a share to end. `afterEach` clears this store
      // again.
      changeReceivers(deviceid, () => [{ apikey: 'you' }])
      const share = { deviceids: [deviceid], person: { apikey: 'you' }, navigation }
      return endShares(share)
    },
  ],
  [
    'a receiver forgets its remotes',
    async () => {
      await openScreen(
        clearRemotesScreen(() => ({ forget: 'all' })),
        { thing: aDevice({ uiid: 1 }) },
      )
      await pressButton(/./)
    },
  ],
  ['a device is deleted', () => askToDeleteThing(aDevice({ uiid: 1 }), navigation)],
  ['a tablet is deleted', () => askToDeleteThing(aDevice({ uiid: 223 }), navigation)],
  ['a wall panel is deleted', () => askToDeleteThing(aDevice({ uiid: 195 }), navigation)],
  [
    'a recording is deleted',
    onPage('CameraVideoPlayerScreen', { uiid: 260 }, { currentVideoItem: clip, sourceArray: [clip] }),
  ],
  [
    'an alarm of a camera is deleted',
    onPage('EzvizAndMeariReplayScreen', { uiid: 1 }, { alarmInfo: { time: 0, seconds: 5 } }),
  ],
  [
    'a period of a panel is deleted',
    onPage('AddTempAndEffectiveTimePeriodScreen', aPanelWithPeriod, { feature: 'ATC', tid: 't' }),
  ],
  ['a thermostat of a panel is deleted', onPage('TemAndHumSettingScreen', panel, { detailInfo: thermostat })],
  ['a plan of a thermostat is deleted', onPage('ThemostatScheduleScreen', panel, { detailInfo: thermostat, plan })],
  [
    'a web page of a panel is deleted',
    onPage(
      'BrowserEditScreen',
      { uiid: 195, params: { websites: [{ id: 'w', name: 'News', url: 'https://example.org' }] } },
      { id: 'w' },
    ),
  ],
  [
    'a quiet time of a doorbell is deleted',
    onPage(
      'EditDoNotDisturbTimeSlotsScreen',
      { uiid: 233, params: { doNotDisturbTimeSlots: [slot] } },
      { type: 'edit', slot },
    ),
  ],
  [
    'a scene of a belt is deleted',
    onPage('DIYSceneScreen', { uiid: 137, tags: { diySceneArr: [belt] } }, { sceneIndex: 0 }),
  ],
  [
    'a group of lights is deleted',
    onPage(
      'RhythmLiveEditSetScreen',
      { uiid: 1 },
      { rhythmSet: { name: 'Party' }, submitCallback: () => noteSent('group') },
    ),
  ],
  [
    'a period of a thermostatic switch is deleted',
    onPage('AutoModeScreenWithEffectiveTimeScreen', { uiid: 15 }, { onPressDelete: () => noteSent('period') }),
  ],
  [
    'a rule of a switch with a probe is deleted',
    onPage('ConfigAutoControlScreen', { uiid: 181 }, { edit: true, onPressDelete: () => noteSent('rule') }),
  ],
  [
    'the active time of a scene is deleted',
    onPage('SceneEffectiveDateTimeScreen', { uiid: 1 }, { onPressDelete: () => noteSent('time') }),
  ],
  [
    'a learned remote is deleted',
    onPage(
      'RemoteControlScreen',
      { uiid: 138, params: { remoteCtrlList: [{ outlet: 0, addr: ['B1'] }] } },
      { outlet: 0 },
    ),
  ],
  [
    'a remote of a radio bridge is deleted',
    onPage('Uiid28_RfBridge_DetailScreen', { uiid: 28, tags: { zyx_info: [radioRemote] } }),
  ],
  ['a timer is deleted', onPage('TimerListScreen', () => aRelayWithTimer({}))],
  ['a link with a partner ends', onPage('MideaLinkSuccessScreen', { uiid: 1 }, { type: 'yeelight' }, /unlink/i)],
  ['a relay leaves its groups', aMotorFromGroup],
  ['a relay leaves its scenes', aMotorFromScene],
  ['a heater is turned off later', aHeaterLeftOn],
  ['a receiver is deleted', onPage('LocalThingSettingScreen', { uiid: 1 })],
]

/** The source files that have asked a question. */
const asking = new Set<string>()
/**
 * Kept before the replacement below, which still has to show the real dialog.
 */
const { askWarnDialog } = DialogUtil
DialogUtil.askWarnDialog = (options) => {
  // A frame with `/src/features/homes/rooms/roomActions.ts:12` yields
  // `features/homes/rooms/roomActions.ts`, a path relative to `src` like those in the last test.
  // The match ends at a colon or a question mark, which drops line numbers and query strings.
  const files = new Error().stack!.matchAll(/\/src\/([^:?]+)/g)
  // Adds every source file on the stack, helpers included, because the stack doesn't tell which of
  // them wanted the question.
  for (const [, file] of files) asking.add(file!)
  return askWarnDialog(options)
}

/** Answers the question that the action asks. */
async function answer(begin: () => unknown, word: 'yes' | 'no'): Promise<void> {
  // The action isn't awaited: it stays pending until the question is answered, and after a "yes"
  // perhaps forever, because `noteSent` never resolves.
  await act(async () => void begin())
  // Finds names that end in "cancel", contain "keep" or are exactly "leave on", in any case. A
  // question with a new word for "no" needs it added here.
  const no = await screen.findByRole('button', { name: /cancel$|keep|^leave on$/i })
  const [yes, ...others] = within(no.closest<HTMLElement>('[role=dialog]')!)
    .getAllByRole('button')
    .filter((button) => button !== no)
  // A question must have just one button besides "no". With a third one, it would be unclear which
  // of them means "yes".
  expect(others).toEqual([])
  await act(async () => void fireEvent.click(word === 'yes' ? yes! : no))
  act(() => [...layers].forEach((layer) => layer.close({ atOnce: true })))
}

it.each(actions)('%s only after a “yes”', async (_, begin) => {
  await answer(begin, 'no')
  // Gives a command that is sent slightly later the time to be noted. Without this wait, the list
  // could be empty just because it is read too soon.
  await act(() => new Promise((pass) => setTimeout(pass, 20)))
  expect(sent).toEqual([])
})
it.each(actions)('%s after a “yes”', async (_, begin) => {
  await answer(begin, 'yes')
  // Sending may take several steps after the press, so the list is polled for up to two seconds.
  await waitFor(() => expect(sent).not.toEqual([]), { timeout: 2000 })
})
it('this table has all code that asks before it deletes', () => {
  // Takes `.ts` and `.tsx` files but leaves out tests: `locks.ts` stays, while `locks.test.ts` is
  // dropped by the lookbehind.
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((file) =>
    /(?<!test)\.tsx?$/.test(file),
  )
  // Searches for the end of an import path with its closing quote, so a longer file name that
  // begins the same way doesn't count.
  const ask = files.filter((file) => readFileSync(`src/${file}`, 'utf8').includes("dialogs/askToDelete'"))
  // `asking` is filled only while the rows above run, so this test reports files as missing when
  // it runs alone.
  const missing = ask.filter((file) => !asking.has(file))
  expect(missing, 'these ask too: add a row for each').toEqual([])
})
