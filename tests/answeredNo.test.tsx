import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react'
import { runInAction } from 'mobx'
import type { ComponentType, ReactNode } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import * as http from '../src/connectivity/http/request'
import { OperatorUtils } from '../src/connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../src/connectivity/operator/RequestQueueOperator'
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
import { askToDelete } from '../src/things/settings/deleteThing'
import { isOffered, loadSettingItems } from '../src/things/settings/SettingGroup'
import { propose } from '../src/things/timers/propose'
import { readTimers } from '../src/things/timers/readTimer'
import { timerPort } from '../src/things/timers/TimerData'
import { TimingTimer } from '../src/things/timers/TimingTimer'
import type { Params } from '../src/things/templates/template'
import { layers } from '../src/ui/overlays/layers'
import { OverlayHost } from '../src/ui/overlays/OverlayHost'
import { rows } from './typeRows'

// Before something is lost, or many things switch at once, the app asks; "no" leaves everything as it is.

registerModules(modules)
const settings = await loadSettingItems()

/** All that has left the phone, apart from questions. */
let left: unknown[]
/** No answer comes, so that nothing follows in the next test. */
function leaves(what: unknown): Promise<never> {
  left.push(what)
  return new Promise(() => {})
}
const navigation = {
  ...Object.fromEntries(
    ['pop', 'popToTop', 'push', 'goBack', 'navigate', 'replace'].map((name) => [name, () => undefined]),
  ),
  addListener: () => () => undefined,
  isFocused: () => true,
  getState: () => ({ index: 1, routes: [{ name: 'Home' }, { name: 'Page' }] }),
  setOptions: (options: object) => Object.assign(header, options),
} as any
let header: { headerRight?(): ReactNode }

/** What the cloud has when it is asked. */
const answers = { randomSwitches: [{ id: 'r' }], thingList: [], total: 0, sceneList: [] }
const homes = ['h', 'other'].map((id) => ({ id, name: id, familyType: 1, roomList: [{ id: 'r', name: 'Attic' }] }))
const [home] = homes as [(typeof homes)[0]]
const frame = { x: 0, y: 0, width: 390, height: 844, top: 0, bottom: 0, left: 0, right: 0 }

beforeEach(() => {
  left = []
  header = {}
  const send = async ({ method }: http.RequestOptions) =>
    method === 'GET' ? ({ error: 0, data: answers } as never) : leaves(method)
  vi.spyOn(http, 'send').mockImplementation(send)
  vi.spyOn(http, 'sendWhole').mockImplementation(async (request) => ({
    json: await send(request),
    headers: new Headers(),
  }))
  vi.spyOn(RequestQueueOperator, 'request').mockImplementation((_, params) => leaves(params))
  runInAction(() => {
    Object.assign(currentUserStore, { apikey: 'me', at: 'token' })
    Object.assign(homeStore, { currentHome: home, homeList: homes })
  })
  render(<OverlayHost />)
})
afterEach(() => {
  act(() => [...layers].forEach((layer) => layer.close({ atOnce: true })))
  vi.restoreAllMocks()
  DeviceShareStore.clear()
  runInAction(() => {
    Object.assign(currentUserStore, { apikey: '', at: '' })
    Object.assign(homeStore, { currentHome: {}, homeList: [] })
  })
})

function aDevice(item: Item): Thing {
  const { things } = aHome(rows, { apikey: 'me', ...item })
  vi.mocked(OperatorUtils.handle).mockImplementation((_, params) => leaves(params))
  runInAction(() => (ThingsStore.isKnownWhole = true))
  return things[0]!
}
const press = (name: string | RegExp) =>
  act(async () => void fireEvent.click(screen.getAllByRole('button', { name })[0]!))
const show = (content: ReactNode) =>
  act(async () => void render(<SafeAreaProvider initialMetrics={{ insets: frame, frame }}>{content}</SafeAreaProvider>))
const open = (Screen: ComponentType<any>, params: object = {}) =>
  show(<Screen navigation={navigation} route={{ key: 'k', name: 'Page', params }} />)

/** The row of the settings that says this, on a type that offers it. */
async function pressSetting(label: string, item: Item): Promise<void> {
  const thing = aDevice(item)
  const setting = settings.find((one) => one.label === label && isOffered(one, thing))!
  await show(<setting.Row name="Row" thing={thing} navigation={navigation} />)
  await press('Row')
}

function aRelayWithTimer(params: Params): Thing {
  const switches = [0, 1].map((outlet) => ({ outlet, switch: 'off' }))
  const thing = aDevice({ uiid: 126, params: { workMode: 1, switches, ...params } })
  const timer = new TimingTimer(thing)
  propose(thing, timer)
  const action = timer.operation!.toTimerDo(timer.operation!)
  const record = { mId: 't', type: 'repeat', tessaly_timer_type: 'repeat', at: '0 5 * * 1', enabled: 1, do: action }
  thing.timerData.enableTimerList = readTimers(thing, [record as never]).timers
  return thing
}

const actions: [name: string, begin: () => unknown][] = [
  [
    'a camera’s card is erased',
    async () => {
      const storage = { card: {}, format: () => leaves('format') } as never
      await show(<FormatRow thing={aDevice({ uiid: 1 })} navigation={navigation} storage={storage} />)
      await press(/format/i)
    },
  ],
  ['a guest is removed', () => removeMember('h', { apikey: 'you' })],
  ['a room is deleted', () => deleteRoom(navigation, home as never, home.roomList[0] as never)],
  ['a home is deleted', () => deleteHome(navigation, home)],
  ['a home is left', () => leaveHome(navigation, home)],
  [
    'a history is emptied',
    async () => {
      await show(<DeleteHistoryButton thing={aDevice({ uiid: 1 })} listData={[{}]} onDeleted={() => undefined} />)
      await press(/./)
    },
  ],
  [
    'everything is switched off',
    async () => {
      const lamp = aDevice({ uiid: 1, params: { switch: 'on' } })
      vi.spyOn(smartCenterStore, 'operableDevices', 'get').mockReturnValue([lamp])
      await open(DeviceOperationListScreen)
      await press(/all off/i)
    },
  ],
  [
    'a hub and all behind it change their channel',
    async () => {
      const zigbeeChannels = [11, 15].map((channel) => ({ channel, quality: 90 }))
      await open(ZigbeeChannelScreen, { thing: aDevice({ uiid: 168, params: { zigbeeChannel: 11, zigbeeChannels } }) })
      await act(async () => void fireEvent.click(screen.getByRole('radio', { name: /15/ })))
      await show(header.headerRight!())
      await press('Save')
    },
  ],
  ['a motor forgets its ends', () => pressSetting('INITIAL_SETTINGS', { uiid: 11 })],
  ['a meter starts at nothing', () => pressSetting('RESET_POWER_USAGE', { uiid: 190 })],
  ['channels are locked against their timers', () => turnLock(aRelayWithTimer({}), true)],
  [
    'timers that a lock has left are deleted',
    async () => {
      vi.spyOn(timerPort, 'rewrite').mockImplementation(() => leaves('timers'))
      await show(<LeftTimers thing={aRelayWithTimer({ lock: 1 })} />)
      await press('Delete')
    },
  ],
  ['a relay stops to turn itself off', () => confirmInchingOff(true, () => leaves('inching'))],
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
      runInAction(() => (smartCenterStore.randomSwitches = [{ id: 'r', name: 'Evenings', executors: [] }] as never))
      await open(RandomSwitchSetScreen, { id: 'r', optType: 'edit' })
      await press(/delete/i)
    },
  ],
  [
    'a scene is deleted',
    async () => {
      SceneStore.setSceneList([{ id: 's', name: 'Dusk', familyid: 'h', sceneType: 'manual', operations: [] }] as never)
      await open(SceneAddOrUpdateScreen, { scene: SceneStore.sceneList[0], sceneType: 'manual' })
      await press(/delete/i)
    },
  ],
  [
    'all messages are deleted',
    async () => {
      await show(<CleanMessageListComponent />)
      await press(/./)
    },
  ],
  [
    'a share ends',
    () => {
      const { deviceid } = aDevice({ uiid: 1 })
      changeReceivers(deviceid, () => [{ apikey: 'you' }])
      const share = { deviceids: [deviceid], person: { apikey: 'you' }, navigation }
      return endShares(share)
    },
  ],
  [
    'a receiver forgets its remotes',
    async () => {
      await open(
        clearRemotesScreen(() => ({ forget: 'all' })),
        { thing: aDevice({ uiid: 1 }) },
      )
      await press(/./)
    },
  ],
  ['a device is deleted', () => askToDelete(aDevice({ uiid: 1 }), navigation)],
]

/** Answers the question that the action asks. */
async function answer(begin: () => unknown, word: 'yes' | 'no'): Promise<void> {
  await act(async () => void begin())
  const no = await screen.findByRole('button', { name: /cancel$|keep/i })
  const [yes, ...others] = within(no.closest<HTMLElement>('[role=dialog]')!)
    .getAllByRole('button')
    .filter((button) => button !== no)
  expect(others).toEqual([])
  await act(async () => void fireEvent.click(word === 'yes' ? yes! : no))
  act(() => [...layers].forEach((layer) => layer.close({ atOnce: true })))
}

it.each(actions)('%s only after a “yes”', async (_, begin) => {
  await answer(begin, 'no')
  await act(() => new Promise((pass) => setTimeout(pass, 20)))
  expect(left).toEqual([])
})
it.each(actions)('%s after a “yes”', async (_, begin) => {
  await answer(begin, 'yes')
  await waitFor(() => expect(left).not.toEqual([]), { timeout: 2000 })
})
