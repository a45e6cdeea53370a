import { act, cleanup, fireEvent, render } from '@testing-library/react'
import { runInAction, toJS } from 'mobx'
import { afterEach, expect, it, type Mock, vi } from 'vitest'
import { World } from '../../simulator/world/World'
import { ThingHttp } from '../../src/connectivity/devices/ThingHttp'
import { RequestQueueOperator } from '../../src/connectivity/operator/RequestQueueOperator'
import { registerModules } from '../../src/core/registry'
import { currentUserStore } from '../../src/core/session/CurrentUserStore'
import { openName } from '../../src/features/device-settings/name'
import { modules } from '../../src/start/modules'
import { openPage } from '../../src/things/detail/openPage'
import { aHome, type Item } from '../../src/things/kits/aHome'
import { getUserEnding } from '../../src/things/model/DeviceTags'
import { homeStore } from '../../src/things/model/HomeStore'
import { ThingsStore } from '../../src/things/model/ThingsStore'
import { isOffered, loadSettingItems } from '../../src/things/settings/SettingGroup'
import type { SettingItem } from '../../src/things/settings/SettingItem'
import { loadSceneTypes, waitForParts } from '../../src/things/templates/later'
import type { Params } from '../../src/things/templates/template'
import { DialogUtil } from '../../src/ui/dialogs/DialogUtil'
import { findOpenLayers } from '../../src/ui/overlays/layers'
import { getPage } from '../oddRecords/getPage'
import { deviceFiles } from '../simulatedTypes'
import { rows } from '../typeRows'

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

afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

const mine = { apikey: 'me' }
const guests = [
  ['a borrower', { apikey: 'you', sharedBy: { apikey: 'you' } }, 1],
  ['a member of the home', { apikey: 'you' }, 2],
] as const
const enterHome = (familyType: number) =>
  runInAction(() => (homeStore.currentHome = { id: 'h', name: 'Home', familyType, roomList: [] } as never))

/** Holds a finger on a control until a long press is noticed. */
function hold(control: Element) {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  fireEvent.mouseDown(control, { buttons: 1 })
  vi.advanceTimersByTime(500)
  fireEvent.mouseUp(control)
  vi.useRealTimers()
}

/** Fills the home with devices that belong to `owner`, and lets them accept everything. */
function fillHome(owner: object, wanted: readonly Item[] = devices) {
  runInAction(() => Object.assign(currentUserStore, mine))
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no network')))
  vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
  const queue = vi.spyOn(RequestQueueOperator, 'request').mockResolvedValue({ error: 0 })
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async ({ thingList }) => ({
    thingList: thingList.map(({ id: deviceid }) => {
      const tags = toJS(ThingsStore.findDeviceEntityById(deviceid)?.rawTags)
      return { itemType: 1, index: 0, itemData: { deviceid, tags } }
    }),
  }))
  const saveTags = vi.spyOn(ThingHttp, 'saveTags').mockResolvedValue({ error: 0 })
  const saveBatchTags = vi.spyOn(ThingHttp, 'saveBatchTags').mockResolvedValue({ error: 0 })
  const { things, sent } = aHome(rows, ...wanted.map((device) => ({ ...device, ...owner })))
  /**
   * Presses everything on the screen once, and holds a finger on it. Returns the names of the params that devices got, of the
   * tags that the cloud got, and of the pages opened.
   */
  const pressAll = async (...opens: Mock[]): Promise<string[]> => {
    sent.length = 0
    for (const spy of [queue, saveTags, saveBatchTags]) spy.mockClear()
    const touched = document.querySelectorAll('[role=switch], [role=radio], [role=button], button')
    await act(async () => touched.forEach((one) => void fireEvent.click(one)))
    await act(async () => touched.forEach(hold))
    await act(() => new Promise((resolve) => setTimeout(resolve)))
    const commands = [...sent, ...queue.mock.calls.map(([, params]) => params)]
    const tags: Params[] = [
      ...saveTags.mock.calls.map(([, data]) => data!.tags!),
      ...saveBatchTags.mock.calls.flatMap(([{ devices }]) => devices.map((device: Params) => device['tags'])),
    ]
    return [
      ...commands.flatMap((params) => Object.keys(params)),
      ...tags.flatMap((entries) => Object.keys(entries).map((tag) => `tag ${tag}`)),
      ...opens.flatMap(({ mock }) => mock.calls.map(([route]) => route)),
    ]
  }
  return { things, pressAll }
}

/** Presses each row of the settings once. Returns what each has done. */
async function pressSettings(owner: object) {
  const { things, pressAll } = fillHome(owner)
  const done = new Map<SettingItem, string[]>()
  for (const thing of things)
    for (const item of items) {
      if (done.has(item) || !isOffered(item, thing)) continue
      const open = vi.fn()
      const navigation = {
        push: open,
        navigate: open,
        goBack: vi.fn(),
        isFocused: () => true,
        getState: () => ({ index: 1 }),
      }
      render(<item.Row name="Row" thing={thing} navigation={navigation as any} />)
      done.set(item, await pressAll(open))
      cleanup()
    }
  return done
}

it.each(guests)('in the settings of all types, %s can’t change anything for others', async (_, owner, familyType) => {
  enterHome(familyType)
  const done = new Set([...(await pressSettings(owner)).values()].flat())
  // whether this user's phone uses the home network, and where an air conditioner blows
  expect([...done].filter((name) => !forGuests.includes(name))).toEqual(['tag mdnsTags', 'wind'])
})

/** Tags that hold entries of each user, or what follows from using the device. */
const usersTags = ['mdnsTags', 'functionCheckOrNot', 'isLock', 'disable_timers', 'scheduleIconIds']
const isOwnersTag = (name: string): boolean =>
  name.startsWith('tag ') && !usersTags.includes(name.slice(4)) && !name.endsWith(getUserEnding())

/** All commands in Bluetooth advertisements have these params, whatever they do. */
const frame = ['advertiseData', 'companyId', 'isProtocol']

it.each(guests)(
  'the devices’ own pages don’t let %s do either what the settings keep for the owner',
  async (_, owner, familyType) => {
    vi.spyOn(console, 'error').mockReturnValue()
    enterHome(1)
    const byOwner = await pressSettings(mine)
    enterHome(familyType)
    const byGuest = await pressSettings(owner)

    const types = [...new Map(devices.map((device) => [device.uiid, device])).values()]
    // drawing a page takes long, so each of the two guests opens those of every other type
    const { things, pressAll } = fillHome(
      mine,
      types.filter((_type, place) => place % 2 !== familyType % 2),
    )
    await loadSceneTypes(things)
    await waitForParts()
    const wrong: string[] = []
    for (const thing of things) {
      const settings = items.filter((item) => isOffered(item, thing))
      const kept = settings.flatMap((item) => byOwner.get(item)!.filter((name) => !byGuest.get(item)?.includes(name)))
      runInAction(() => Object.assign(thing, owner))
      const Page = await getPage(thing.template.detailTemplate.name)
      const { navigation } = await act(async () => openPage(Page!, thing))
      const done = await pressAll(navigation.push, navigation.navigate)
      act(() => findOpenLayers().forEach((layer) => layer.close({ atOnce: true })))
      cleanup()
      const isWrong = (name: string) =>
        (kept.includes(name) && !frame.includes(name)) || ('sharedBy' in owner && isOwnersTag(name))
      wrong.push(...done.filter(isWrong).map((name) => `${thing.uiid} ${name}`))
    }
    expect(wrong).toEqual([])
  },
  300_000,
)

it.each([
  ['its owner names a device with its channels', { apikey: 'me' }, 'MultiChannelModifyDeviceNameScreen'],
  ['a borrower names the device alone', { apikey: 'you', sharedBy: { apikey: 'you' } }, 'ModifyNameScreen'],
])('%s', (_, owner, page) => {
  runInAction(() => Object.assign(currentUserStore, { apikey: 'me' }))
  const push = vi.fn()
  openName({ push } as any, aHome(rows, { uiid: 2, ...owner }).things[0]!, '')
  expect(push.mock.calls).toEqual([[page, expect.anything()]])
})
