/*
 * Checks how learned remotes are recognised, named, counted and listed, using homes made by
 * `aHome` and a device type that exists only here. Remotes arrive through `reportRemotes`, which
 * updates a device's parameters as a report from the device would. The spies and fake timers are
 * undone after each test. `OperatorUtils.handle` has to be a mock already when a test begins,
 * because `vi.mocked` only changes its type.
 */
import { act, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, test, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import type { ScreenNavigation } from '../../../core/module'
import { knowRoutes } from '../../../things/detail/openPage'
import { REMOTE_LEARNING_SWITCH_PROTOCOL } from '../../../things/kits/advertising/TRIGGER_MODE_SWITCH_PROTOCOL'
import { aHome } from '../../../things/kits/aHome'
import { findListed } from '../../../things/kits/hub/subDevices'
import { deviceType } from '../../../things/kits/deviceType'
import { oneChannelItems } from '../../../things/kits/lists'
import type { Thing } from '../../../things/model/Thing'
import { SettingGroup } from '../../../things/settings/SettingGroup'
import { SwitchPicture } from '../../../things/templates/pictures'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { Learning } from './Learning'
import { deleteRemoteName, getDefaultRemoteName, saveRemoteName } from './names'
import templates from '../templates'
import items from './settingRows'

const learner = deviceType({
  uiid: 90_138,
  name: 'Learns remotes',
  page: 'RemoteControlScreen',
  protocol: REMOTE_LEARNING_SWITCH_PROTOCOL,
  icon: SwitchPicture,
  list: oneChannelItems,
  settings: { remoteScreen: 'RemoteControlScreen' },
})
let toasts: string[]
beforeEach(() => {
  toasts = []
  // Collects messages instead of showing them, so that tests can compare their text and number.
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(String(text)))
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** Lets the device report that it has learned the remotes with these addresses. */
const reportRemotes = (thing: Thing, ...addr: string[]) => thing.updateParams({ remoteCtrlList: [{ outlet: 0, addr }] })

it('accepts only remotes that this device has learned, and can start again after success, timeout and refusal', async () => {
  vi.useFakeTimers()
  const params = { remoteCtrlList: [{ outlet: 0, addr: [] }] }
  const [own, other] = aHome([learner], { uiid: 90_138, params }, { uiid: 90_138, params }).things
  const learned: string[] = []
  const learning = new Learning(own!, 0, (address) => learned.push(address))
  await learning.learn()
  // The event reaches this `Learning` too, but it looks only at its own device, finds nothing new
  // and goes on.
  reportRemotes(other!, 'A1')
  expect([learning.studying, learned]).toEqual([true, []])
  reportRemotes(own!, 'B1')
  expect([learning.studying, learned]).toEqual([false, ['B1']])

  // B1 is known from the first round. After ten seconds the window has ended, so B2 is not
  // reported as learned, and the timeout has left one message.
  await learning.learn()
  vi.advanceTimersByTime(10_000)
  reportRemotes(own!, 'B1', 'B2') // too late
  expect([learning.studying, learned, toasts]).toEqual([false, ['B1'], ['No signal received from a remote']])
  // The report comes while the start command is still unanswered, before `learn` listens to the
  // event. Only the direct check after the start can find B3; B1 and B2 were known beforehand.
  vi.mocked(OperatorUtils.handle).mockImplementationOnce(async () => {
    reportRemotes(own!, 'B1', 'B2', 'B3') // pressed before the answer is there
    return { error: 0 }
  })
  await learning.learn()
  expect([learning.studying, learned]).toEqual([false, ['B1', 'B3']])
  // A refused command leaves no window open and adds a second message to that of the timeout.
  vi.mocked(OperatorUtils.handle).mockResolvedValueOnce({ error: 403 })
  await learning.learn()
  expect([learning.studying, toasts.length]).toEqual([false, 2])
})

it('stores a name for its channel instead of for all, and deletes it wherever it is stored', async () => {
  // `stored` plays the server's part: the spies below read from it and write to it. The device
  // starts with a copy of its outer object.
  const stored: Record<string, any> = { remote_name: { B1: 'Old', B9: 'Other' } }
  const [thing] = aHome([learner], { uiid: 90_138, tags: { ...stored } }).things
  reportRemotes(thing!, 'B1', 'B2')
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async () => ({
    thingList: [{ itemType: 1, itemData: { tags: stored } }],
  }))
  vi.spyOn(ThingHttp, 'saveTags').mockImplementation(async (_, data) => {
    // Replaces whole tags, so a change that sent only the altered name would lose B9 and fail the
    // test.
    Object.assign(stored, data!.tags)
    return { error: 0 }
  })
  await saveRemoteName(thing!, 'B1', 'Remote 1', 0)
  expect(stored).toEqual({ remote_name: { B9: 'Other' }, remote_name_map: { 0: { B1: 'Remote 1' } } })
  // Two remotes are learned, so the search starts at 2. Only "Remote 1" is taken, so 2 is free.
  expect(getDefaultRemoteName(thing!)).toBe('Remote 2')
  // B1 is now stored under channel 0, while B9 is still in the older tag, though a channel is
  // given for both. Each must be found in its own place.
  await deleteRemoteName(thing!, 'B1', 0)
  await deleteRemoteName(thing!, 'B9', 0)
  expect(stored).toEqual({ remote_name: {}, remote_name_map: { 0: {} } })
})

it('counts a remote in the settings as soon as it is learned', () => {
  knowRoutes('RemoteControlScreen')
  const [thing] = aHome([learner], { uiid: 90_138 }).things
  vi.spyOn(thing!, 'belongToCurrentUser').mockReturnValue(true)
  const navigation = {} as ScreenNavigation
  render(<SettingGroup {...{ items, navigation }} thing={thing!} section="device" title="SETTING" />)
  // `getByRole` throws when nothing matches, so these lookups are the assertions. 32 is the
  // default limit, as the type sets none.
  screen.getByRole('button', { name: /0\/32/ })
  act(() => reportRemotes(thing!, 'B1'))
  screen.getByRole('button', { name: /1\/32/ })
})

test('a gateway’s page lists its sub-devices and the devices that it calls, but no others that it names', () => {
  const subDevices = [{ deviceid: 'device 2' }, { deviceid: 'device 3' }]
  const { things } = aHome(
    [...templates, learner],
    { uiid: 28, params: { subDevices } },
    { uiid: 90_138, params: { parentid: 'device 0' } },
    { uiid: 213 },
    { uiid: 90_138 },
  )
  // Device 1 is listed for its `parentid`, device 2 because the gateway names it. Device 3 is
  // named as well, but is an ordinary learner without a parent and stays out.
  expect(findListed(things[0]!).map(({ deviceid }) => deviceid)).toEqual(['device 1', 'device 2'])
})
