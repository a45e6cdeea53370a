/*
 * Presses the settings of devices that belong to someone else and checks what gets through.
 * `pressAll` fills a home with all device types, draws each settings row on the first device that
 * offers it, clicks its switches and buttons, and collects the names of the params sent and the
 * pages opened. The test then compares these with what guests may do: two params, and the pages in
 * `forGuests`. A last test checks which naming page an owner and a borrower get.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { afterEach, expect, it, vi } from 'vitest'
import { World } from '../simulator/world/World'
import { RequestQueueOperator } from '../src/connectivity/operator/RequestQueueOperator'
import { registerModules } from '../src/core/registry'
import { currentUserStore } from '../src/core/session/CurrentUserStore'
import { openName } from '../src/features/device-settings/name'
import { modules } from '../src/start/modules'
import { aHome, type Item } from '../src/things/kits/aHome'
import { homeStore } from '../src/things/model/HomeStore'
import { isOffered, loadSettingItems } from '../src/things/settings/SettingGroup'
import { DialogUtil } from '../src/ui/dialogs/DialogUtil'
import { deviceFiles } from './simulatedTypes'
import { rows } from './typeRows'

// Users with whom a device or its home is shared can use the device, but only its owner can change its settings.

registerModules(modules)
const items = await loadSettingItems()
const world = new World()
for (const { behaviours = [] } of deviceFiles) behaviours.forEach((one) => world.learn(one))
/** Devices of all types: new ones, and those of the simulated homes. */
const devices: Item[] = [
  ...rows.filter(({ uiid }) => uiid < 1_000_000),
  ...deviceFiles.flatMap(({ things = [], showroom, workbench }) => [
    ...things,
    ...(showroom?.things ?? []),
    ...(workbench?.things ?? []),
  ]),
].map(({ uiid, ...plan }) => {
  const { params, tags, extra } = plan as Partial<Item>
  // Later spreads win: a device’s own params go over those of its simulated behaviour, and these
  // over the default firmware version.
  return {
    uiid,
    tags,
    extra: { uiid, ...extra },
    params: { fwVersion: '9.0.0', ...world.behaviours.get(uiid)?.params, ...params },
  }
})

/** Pages that only show something, change settings of this user alone, or check themselves what a guest may do. */
const forGuests = [
  'BLEDelaySettingRecordScreen',
  'DoorMagneticPushSettingScreen',
  'DoorSensorPushSettingScreen',
  'IOTCameraLocalRecordSettingScreen',
  'MatterHubCenterScreen',
  'MeariAlarmListScreen',
  'ModifyNameScreen',
  'OperateHistoryRecordScreen',
  'PhoneCameraLocalRecordSettingScreen',
  'PushNotificationScreen',
  'RoomDevicePositionScreen',
  'TempHumiPushScreen',
  'ThermostatProgramModeScreen',
  'VoiceCallRecordsScreen',
  'WifiMotionPushSettingScreen',
  'intellSecurityLogsScreen',
]

afterEach(() => void vi.restoreAllMocks())

/** Presses each row of the settings once. Returns the params that devices got, and the pages that were opened. */
async function pressAll(owner: object) {
  // The user is ‘me’, so an `owner` with the apikey ‘you’ makes all devices someone else’s.
  runInAction(() => Object.assign(currentUserStore, { apikey: 'me' }))
  // Each warning is confirmed, so a change that waits behind this dialog is made as well.
  vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
  const queue = vi.spyOn(RequestQueueOperator, 'request').mockResolvedValue({ error: 0 })
  const { things, sent } = aHome(rows, ...devices.map((device) => ({ ...device, ...owner })))
  const opened = new Set<string>()
  const noteRoute = (route: string) => void opened.add(route)
  const navigation = {
    push: noteRoute,
    navigate: noteRoute,
    isFocused: () => true,
    getState: () => ({ index: 1 }),
  } as any
  // Holds items, not devices: a row offered by fifty devices is drawn once, with the first of
  // them.
  const pressed = new Set<unknown>()
  for (const thing of things)
    for (const item of items) {
      if (pressed.has(item) || !isOffered(item, thing)) continue
      pressed.add(item)
      render(<item.Row name="Row" thing={thing} navigation={navigation} />)
      // Collected before the first click, so controls that appear through a click aren’t pressed.
      const touched = [...screen.queryAllByRole('switch'), ...screen.queryAllByRole('button')]
      await act(async () => touched.forEach((one) => void fireEvent.click(one)))
      // Takes the row off the screen, or the next query would find its buttons again.
      cleanup()
    }
  // Only names matter here: { switch: 'on' } sent by either way counts as `switch`.
  const heard = [...sent, ...queue.mock.calls.map(([, params]) => params)].flatMap((params) => Object.keys(params))
  return { heard: [...new Set(heard)].sort(), opened: [...opened].sort() }
}

it.each([
  ['a borrower', { apikey: 'you', sharedBy: { apikey: 'you' } }, 1],
  ['a member of the home', { apikey: 'you' }, 2],
])('in the settings of all types, %s can’t change anything for others', async (_, owner, familyType) => {
  // The type goes with the guest in the table: 1 for the borrower, 2 for the member of the home.
  runInAction(() => (homeStore.currentHome = { id: 'h', name: 'Home', familyType, roomList: [] } as never))
  const { heard, opened } = await pressAll(owner)
  expect(heard).toEqual(['subDevRssiSetting', 'wind']) // how well it is heard, and where an air conditioner blows
  expect(opened.filter((route) => !forGuests.includes(route))).toEqual([])
})

it.each([
  ['its owner names a device with its channels', { apikey: 'me' }, 'MultiChannelModifyDeviceNameScreen'],
  ['a borrower names the device alone', { apikey: 'you', sharedBy: { apikey: 'you' } }, 'ModifyNameScreen'],
])('%s', (_, owner, page) => {
  runInAction(() => Object.assign(currentUserStore, { apikey: 'me' }))
  const push = vi.fn()
  openName({ push } as any, aHome(rows, { uiid: 2, ...owner }).things[0]!, '')
  // Comparing all calls also proves that just one page was opened.
  expect(push.mock.calls).toEqual([[page, expect.anything()]])
})
