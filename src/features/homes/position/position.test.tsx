/*
 * Checks how things move between rooms and homes, and how groups are created and changed, against
 * the real store with spied cloud calls. Most tests fill the store through `aHome`, where devices
 * without an id of their own become 'device 0', 'device 1' and so on, in order. `beforeEach` gives
 * the user two homes and catches the toasts, and `afterEach` takes the spies away again. A stub of
 * `freshness.load` plays what another phone has done by the time the code reads the group again.
 * The page tests render a screen, take its Save button from the header options and then check the
 * request that was sent.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import type { ComponentType } from 'react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { aHome } from '../../../things/kits/aHome'
import { deviceType } from '../../../things/kits/deviceType'
import { oneChannelItems } from '../../../things/kits/lists'
import { freshness } from '../../../things/model/freshness'
import { GroupEntity } from '../../../things/model/GroupEntity'
import { homeStore, ownHome } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import { UnknownPicture } from '../../../things/templates/pictures'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import GroupDeviceManageScreen from './GroupDeviceManageScreen'
import { _readTmpHomeThingList, getThingsOfHome } from '../rooms/roomThings'
import { changeMembers, createGroup, getRows, hasGroup } from './groupMembers'
import { moveThing } from './moveThing'
import RoomDevicePositionScreen from './RoomDevicePositionScreen'

/** A device type for these tests. */
const aType = (uiid: number, settings = {}) =>
  deviceType({
    uiid,
    settings,
    name: 'test',
    page: 'Uiid_Unsupport_DetailScreen',
    protocol: PROTOCOL,
    icon: UnknownPicture,
    list: oneChannelItems,
  })
/**
 * The second type can't switch homes: the page must not offer another home for it.
 */
const types = [aType(92_001), aType(92_002, { notSupportSwitchFamily: true })]
/**
 * The ids match the first home and its room from `beforeEach`; a test spreads this and overrides
 * what it needs.
 */
const lamp = { uiid: 92_001, family: { familyid: 'here', roomid: 'hall' } }
const done = { error: 0 }

/**
 * What the user has been told in the current test, oldest first.
 */
let toasts: string[]
beforeEach(() => {
  toasts = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(String(text)))
  // Reading the homes fails unless a test says otherwise; the test of a deleted room replaces this
  // with a list of emptied homes.
  vi.spyOn(HomeHttp, 'httpReadHomeList').mockResolvedValue({ error: 500 })
  const roomList = [{ id: 'hall', name: 'Hall' }]
  homeStore.homeList = [
    { id: 'here', name: 'Maple Street', familyType: ownHome, roomList },
    { id: 'there', name: 'Lake cabin', familyType: ownHome, roomList: [{ id: 'cabin', name: 'Cabin' }] },
  ] as never
  // Read back from the store, so that the current home is the entry that the list holds.
  homeStore.currentHome = homeStore.homeList[0]!
})
// Without this, a stubbed `freshness.load` or a cloud call of one test would still answer in the
// next.
afterEach(() => void vi.restoreAllMocks())

/** A group of the first two of four lamps. */
function aGroup(): Thing {
  // The group's own record lists no members: they follow from the `devGroups` of the devices, so
  // 'device 0' and 'device 1' are in it and the last two are free.
  const devGroups = [{ groupId: 'g' }]
  aHome(types, { ...lamp, devGroups }, { ...lamp, devGroups }, lamp, lamp)
  // The group comes in through a load like the cloud's. The devices that the store already has are
  // saved again along with it, so that the load contains both.
  const load = ThingsStore.beginLoad()
  const items = ThingsStore.getLocalThingBuffer()
  const group = { itemType: 3, itemData: { id: 'g', name: 'Evening', mainDeviceId: 'device 0', family: lamp.family } }
  ThingsStore.saveThings([...items, group], load)
  ThingsStore.onFinishPage(load)
  return ThingsStore.findDeviceEntityByGroupId('g')!
}

it('changing a group’s devices keeps those that another phone has added, and its main device', async () => {
  const group = aGroup()
  // With no choices made, a row is selected if the device is a member now.
  expect(getRows(group, new Map()).map(({ selected }) => selected)).toEqual([true, true, false, false])
  // While the user was choosing, another phone has added 'device 2'.
  vi.spyOn(freshness, 'load').mockImplementation(async () => {
    const joined = ['device 0', 'device 1', 'device 2'].map((id) => ThingsStore.findDeviceEntityById(id)!)
    ;(group as GroupEntity).deviceList = joined
  })
  const edit = vi.spyOn(ThingHttp, 'editGroupDevice').mockResolvedValue(done)
  // Only what the user has touched is in the map; 'device 2' isn't, so nothing here may remove it.
  const choices = new Map([
    ['device 0', false],
    ['device 1', false],
    ['device 3', true],
  ])
  await changeMembers(group, choices)
  // From the fresh members 0, 1 and 2, the choices take out 1 and add 3. 'device 0' was deselected
  // too, but it is the main device, so it stays and goes last.
  expect(edit.mock.lastCall?.[0]).toEqual({ id: 'g', deviceidList: ['device 2', 'device 3', 'device 0'] })

  edit.mockImplementation(async () => {
    // The next reading shows all four devices as members, in reverse: success has to be seen from
    // who is in the group, not from their order.
    vi.mocked(freshness.load).mockImplementation(async () => {
      ;(group as GroupEntity).deviceList = [...ThingsStore.getDevices()].reverse()
    })
    throw { error: undefined } // the cloud has done it, but its answer is lost
  })
  // The write has thrown, yet 'device 3' is in the group when it is read again, so the change
  // counts as done.
  expect(await changeMembers(group, new Map([['device 3', true]]))).toBe(true)
})

it('a borrowed device can’t join a group, as scenes may switch groups', () => {
  // `getRows` takes a plain device too, as for a group that is yet to be created; that device is
  // then among the rows itself.
  const { things } = aHome(types, lamp, lamp, { ...lamp, sharedBy: { phoneNumber: '1' } })
  expect(getRows(things[0]!, new Map()).map(({ deviceid }) => deviceid)).toEqual(['device 0', 'device 1'])
})

it('doesn’t change a group that another phone has deleted, and shows no message of its own', async () => {
  const group = aGroup()
  // The group vanishes during the reading that comes before the write.
  vi.spyOn(freshness, 'load').mockImplementation(async () => ThingsStore.deleteThing(group))
  const edit = vi.spyOn(ThingHttp, 'editGroupDevice').mockResolvedValue(done)
  expect([await changeMembers(group, new Map([['device 2', true]])), toasts]).toEqual([false, []])
  expect(edit).not.toHaveBeenCalled()
})

it('leaves out deleted devices when a group is changed', async () => {
  const group = aGroup() as GroupEntity
  vi.spyOn(freshness, 'load').mockImplementation(async () => {
    // Both the main device and one that the user wants to add are gone; only 'device 1' is still a
    // member.
    for (const id of ['device 0', 'device 3']) ThingsStore.deleteThing(ThingsStore.findDeviceEntityById(id)!)
    group.deviceList = [ThingsStore.findDeviceEntityById('device 1')!]
  })
  const edit = vi.spyOn(ThingHttp, 'editGroupDevice').mockResolvedValue(done)
  const wished = ['device 2', 'device 3'].map((id) => [id, true] as const)
  await changeMembers(group, new Map([['device 1', false], ...wished]))
  // 'device 3' was wished for but no longer exists, so it is dropped. 'device 1' was deselected,
  // yet it stays and stands last, where the main device stands in the other tests, now that
  // 'device 0' is gone.
  expect(edit.mock.lastCall?.[0]).toEqual({ id: 'g', deviceidList: ['device 2', 'device 1'] })
})

it('a new group is shown even if the other devices couldn’t join', async () => {
  const [main] = aHome(types, lamp, lamp).things
  // The cloud's answer needs to hold no more than the id of the new group.
  const add = vi.spyOn(ThingHttp, 'addGroup').mockResolvedValue({ error: 0, data: { itemData: { id: 'new' } } })
  const join = vi.spyOn(ThingHttp, 'editGroupDevice').mockResolvedValue({ error: 500 })
  // Creating takes two requests, one for the group and one for its members. True here means that
  // the group exists, even though the second was refused.
  expect(await createGroup(main!, 'Evening', ['device 1'])).toBe(true)
  // Home and room of the new group are those of its main device.
  expect(add.mock.calls).toEqual([[{ name: 'Evening', mainDeviceId: 'device 0', familyid: 'here', roomid: 'hall' }]])
  expect(join.mock.lastCall?.[0].deviceidList).toEqual(['device 1', 'device 0'])
  // The start of the English GROUP_WITHOUT_OTHERS in texts.ts; a change of that text has to be
  // made here as well.
  expect(toasts).toEqual([expect.stringMatching(/^The group was created, but/)])
})

it('a group of another home has the type of its main device, and so its picture', async () => {
  aHome(types, lamp)
  // Neither record of the group names a type: it has to be found through `mainDeviceId`.
  const main = { itemType: 1, itemData: { deviceid: 'main', extra: { uiid: 92_001 } } }
  const group = { itemType: 3, itemData: { id: 'far', mainDeviceId: 'main' } }
  // The group comes before its main device, so its type can't depend on the device having been
  // read first.
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue([group, main])
  await _readTmpHomeThingList('there')
  expect(getThingsOfHome('there')?.map(({ uiid }) => uiid)).toEqual([92_001, 92_001])
})

it('a new group isn’t created twice if the cloud’s answer is lost, and gets its devices', async () => {
  const [main] = aHome(types, lamp, lamp).things
  // An error without a code stands for a lost answer: the group may or may not exist.
  const add = vi.spyOn(ThingHttp, 'addGroup').mockRejectedValue({ error: undefined })
  // The first check fails as well, so the first try can't tell what has happened and has to report
  // false.
  const load = vi.spyOn(freshness, 'load').mockRejectedValueOnce({ error: undefined })
  const join = vi.spyOn(ThingHttp, 'editGroupDevice').mockResolvedValue(done)
  const ids = ['device 1']
  expect(await createGroup(main!, 'Evening', ids)).toBe(false)
  // On the second try the reading works and shows 'Evening' with 'device 0' and 'device 1', so it
  // is taken as the one that was wished for.
  load.mockImplementation(async () => void aGroup())
  expect([await createGroup(main!, 'Evening', ids), add.mock.calls.length]).toEqual([true, 1])
  // The members are sent to the group that was found, 'g', and `addGroup` isn't called a second
  // time.
  expect(join.mock.calls).toEqual([[{ id: 'g', deviceidList: ['device 1', 'device 0'] }]])
})

it('leaving the pages for a new group asks nothing if it was created after all', () => {
  aGroup()
  const main = ThingsStore.findDeviceEntityById('device 0')!
  // Group 'g' has 'device 0' as its main device and 'device 1' beside it. Only the first list
  // names that other member; a different device or an empty list doesn't count as this group.
  expect([['device 1'], ['device 2'], []].map((ids) => hasGroup(main, ids))).toEqual([true, false, false])
})

it('the page for a new group’s name stays open if the cloud refuses; the others join also if the user doesn’t wait', async () => {
  const [main] = aHome(types, lamp, lamp).things
  const add = vi.spyOn(ThingHttp, 'addGroup').mockResolvedValueOnce({ error: 500 })
  const join = vi.spyOn(ThingHttp, 'editGroupDevice').mockResolvedValue(done)
  openPage(main!, GroupDeviceManageScreen)
  await pressSave()
  // The page for the name gets its callback as a parameter of the push. Its result decides whether
  // that page may close.
  const { onUserInputChange } = navigation.push.mock.lastCall![1]
  expect([await onUserInputChange('Evening'), navigation.pop.mock.calls]).toEqual([false, []])
  add.mockResolvedValue({ error: 0, data: { itemData: { id: 'new' } } })
  // Plays a user who stops waiting: the work still runs to its end, but the caller hears false.
  vi.spyOn(LoadingUtil, 'during').mockImplementationOnce(async (work) => {
    await work
    return false
  })
  // The page stays, yet the request for the other devices has gone out once.
  expect([await onUserInputChange('Evening'), join.mock.calls.length]).toEqual([false, 1])
  // Both pages close in one step, the one for the name and the one for the devices below it.
  expect([await onUserInputChange('Evening'), navigation.pop.mock.calls]).toEqual([true, [[2]]])
})

/**
 * One stub shared by the tests, so recorded calls can come from an earlier step. It may stand
 * below tests that use it, as their bodies run only after the whole module has been evaluated.
 */
const navigation = {
  setOptions: vi.fn(),
  push: vi.fn(),
  pop: vi.fn(),
  goBack: vi.fn(),
  isFocused: () => true,
  getState: () => ({ index: 0 }),
}
/** Shows a page of this thing, by default the one that moves it to another room or home. */
const openPage = (thing: Thing, Screen: ComponentType<any> = RoomDevicePositionScreen) =>
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <Screen navigation={navigation as never} route={{ params: { thing } } as never} />
    </SafeAreaInsetsContext>,
  )
/**
 * A page doesn't draw its header but hands it to `setOptions`. The latest one is rendered by
 * itself here, from `headerRight` or else from `header`, and removed after the click so that a
 * later search finds a single Save button.
 */
const pressSave = async () => {
  const header = navigation.setOptions.mock.lastCall![0]
  const { unmount } = render(header.headerRight?.() ?? header.header?.({}) ?? null)
  // The async `act` lets the promises that the click starts settle before the test goes on.
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Save' })))
  unmount()
}

it('the user moves a group to another room, but can’t choose a deleted room, or another home for a device behind a hub', async () => {
  const group = aGroup()
  const move = vi.spyOn(HomeHttp, 'httpMoveThings').mockResolvedValue(done as never)
  const { unmount } = openPage(group)
  fireEvent.click(screen.getByRole('radio', { name: 'No room' }))
  await pressSave()
  // Within the home only the group itself is named; its member devices keep their rooms.
  expect(move.mock.lastCall?.[0]).toEqual({ familyid: 'here', roomid: '', thingList: [{ itemType: 3, id: 'g' }] })
  unmount()
  // This device has no room yet, so choosing Hall is a real change that can be saved.
  const { unmount: leave } = openPage(aHome(types, { ...lamp, family: { familyid: 'here' } }).things[0]!)
  fireEvent.click(screen.getByRole('radio', { name: 'Hall' }))
  // By the time of saving, the cloud knows the homes but none of their rooms.
  const emptied = homeStore.homeList.map((home) => ({ ...home, roomList: [] }))
  vi.mocked(HomeHttp.httpReadHomeList).mockResolvedValue({ error: 0, data: { familyList: emptied } } as never)
  // Forgets the earlier save, so that the count below is that of this one alone.
  navigation.goBack.mockClear()
  await pressSave()
  const asked = [move.mock.calls.length, navigation.goBack.mock.calls.length]
  // Still the one move from before, the page hasn't closed, and the user is told why.
  expect([...asked, toasts.at(-1)]).toEqual([1, 0, 'This room no longer exists'])
  leave()
  openPage(aHome(types, { ...lamp, uiid: 92_002 }).things[0]!)
  expect(screen.queryByRole('button', { name: 'Home' })).toBeNull()
})

it('moving to another home also moves the devices of a hub and the members of a group', async () => {
  const move = vi.spyOn(HomeHttp, 'httpMoveThings').mockResolvedValue(done as never)
  const getMoved = () => move.mock.lastCall?.[0].thingList.map(({ id }) => id)
  // `parentid` puts both devices behind the hub.
  const behind = ['tv', 'lamp'].map((deviceid) => ({ ...lamp, deviceid, params: { parentid: 'hub' } }))
  const { things } = aHome(types, { ...lamp, deviceid: 'hub' }, ...behind)
  const { unmount } = openPage(things[1]!)
  // A device behind a hub can't go to another home without it.
  expect(screen.queryByRole('button', { name: 'Home' })).toBeNull()
  unmount()
  await moveThing(things[0]!, 'there', '', navigation as never)
  // The hub goes first, then what is behind it, and nothing is left in the current home's list.
  expect([getMoved(), ThingsStore.thingsList]).toEqual([['hub', 'tv', 'lamp'], []])

  await moveThing(aGroup(), 'there', '', navigation as never)
  // Unlike a move between rooms, this names the members too; the two free lamps stay behind.
  expect(getMoved()).toEqual(['g', 'device 0', 'device 1'])
  expect(ThingsStore.thingsList.map(({ deviceid }) => deviceid)).toEqual(['device 2', 'device 3'])
})

it('a device that moves to another home alone leaves its groups, if the user agrees', async () => {
  const move = vi.spyOn(HomeHttp, 'httpMoveThings').mockResolvedValue(done as never)
  const edit = vi.spyOn(ThingHttp, 'editGroupDevice').mockResolvedValue(done)
  // Nothing has changed elsewhere: the groups stay as the store has them.
  vi.spyOn(freshness, 'load').mockResolvedValue()
  // The user says no to the first question and yes to later ones.
  const ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValueOnce(false).mockResolvedValue(true)
  const group = aGroup() as GroupEntity
  const moveFirst = () => moveThing(ThingsStore.findDeviceEntityById('device 0')!, 'there', '', navigation as never)
  await moveFirst()
  // After a no, neither the group nor the device may have been touched.
  expect([edit.mock.calls.length, move.mock.calls.length]).toEqual([0, 0])
  await moveFirst()
  // Here even the main device leaves its group, as it is going to another home.
  expect(edit.mock.lastCall?.[0]).toEqual({ id: 'g', deviceidList: ['device 1'] })
  expect(move.mock.lastCall?.[0].thingList).toEqual([{ itemType: 1, id: 'device 0' }])

  // Now 'device 1' is the only member left.
  group.deviceList = [ThingsStore.findDeviceEntityById('device 1')!]
  await moveThing(group.deviceList[0]!, 'there', '', navigation as never)
  // An emptied group would remain, so it goes along with its last device, and the count below
  // shows that no further question was asked.
  expect(move.mock.lastCall?.[0].thingList.map(({ id }) => id)).toEqual(['device 1', 'g']) // nothing of it stays
  expect(ask).toHaveBeenCalledTimes(2)
})

it('a group that moves to another home leaves a larger group after one question, in one write', async () => {
  const move = vi.spyOn(HomeHttp, 'httpMoveThings').mockResolvedValue(done as never)
  const edit = vi.spyOn(ThingHttp, 'editGroupDevice').mockResolvedValue(done)
  vi.spyOn(freshness, 'load').mockResolvedValue()
  const ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
  const group = aGroup()
  // This group contains both members of 'Evening' as well as the two free lamps.
  const larger = new GroupEntity({ itemType: 3, itemData: { id: 'h', name: 'All lamps' } })
  larger.deviceList = [...ThingsStore.getDevices()]
  // The store's list is observable, so it is changed inside a MobX action.
  runInAction(() => ThingsStore.thingsList.push(larger))
  await moveThing(group, 'there', '', navigation as never)
  expect(ask.mock.calls.map(([{ title }]) => title)).toEqual(['Remove “Evening” from its groups?'])
  // Four members less the two that leave, in a single request rather than one for each device.
  expect(edit.mock.calls).toEqual([[{ id: 'h', deviceidList: ['device 2', 'device 3'] }]])
  expect(move.mock.lastCall?.[0].thingList.map(({ id }) => id)).toEqual(['g', 'device 0', 'device 1'])
})
