/*
 * Checks the tags of devices: how names and buttons are read from them, how a change is merged and
 * saved, and how the records of a radio gateway's remotes are completed and matched to timers and
 * scenes. Requests to the cloud are replaced by spies, so a test sets what the cloud answers and
 * then looks at what was sent to `saveTags`. The tests share `currentUserStore`, whose account
 * decides which tags belong to the user; it is filled before each test and emptied after it. Small
 * builders make plain objects with just the fields that a check needs.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { DeviceTemplate, Params } from '../templates/template'
import { un_support_template } from '../templates/unsupported'
import { SceneCondition } from '../scenes/SceneCondition'
import { SceneEntity } from '../scenes/SceneEntity'
import { tagOf } from '../changes/ofThing'
import { DeviceTags, type RfRemote } from './DeviceTags'
import { MdnsSwitchUtil } from './MdnsSwitchUtil'
import { RfBridgeRemoteUtil } from './RfBridgeRemoteUtil'
import type { Thing } from './Thing'

/** A device type with this number of channels, and perhaps names for them. */
const withSize = (size: number, getDefaultChannelName?: (index: number) => string): DeviceTemplate => {
  const { default: template } = un_support_template
  // Spreading `undefined` adds nothing, so without the argument the template's own item settings
  // stay as they are. The copies here and below keep the shared template unchanged for the other
  // tests.
  const listItemTemplate = { ...template.listItemTemplate, ...(getDefaultChannelName && { getDefaultChannelName }) }
  return { ...template, device: { size, wave: [] }, listItemTemplate }
}
/**
 * `fields` is spread last, so a test can replace any of the defaults, even `tags`.
 */
const aHub = (tags: Params, fields: Params = {}) =>
  ({ deviceid: 'hub', unwatchedParams: {}, tags: new DeviceTags(tags, withSize(1)), ...fields }) as unknown as Thing

beforeEach(() => {
  // `error: 0` stands for a change that the cloud has accepted. A test that needs a refusal queues
  // its own reply in front of this one.
  vi.spyOn(ThingHttp, 'saveTags').mockResolvedValue({ error: 0 })
  Object.assign(currentUserStore, { apikey: 'key-1234', phoneNumber: '', email: 'a.b+c@mail.com' })
})
afterEach(() => {
  vi.restoreAllMocks()
  Object.assign(currentUserStore, { apikey: '', email: '' })
})

// The order of preference is the user's name, then the type's name, then a number. The type's
// function gets an index from 0, while the numbers shown count from 1: the second channel is "Key
// 1" or "Channel 2". A stored list may be shorter than the number of channels.
it.each([
  ['as the user has named them', { qx_channel_name: ['Lamp'] }, undefined, ['Lamp', 'Channel 2']],
  ['as the type names them', {}, (index: number) => `Key ${index}`, ['Key 0', 'Key 1']],
  ['by number', {}, undefined, ['Channel 1', 'Channel 2']],
  ['by number where a name is no text', { qx_channel_name: [{ a: 1 }, 'Fan'] }, undefined, ['Channel 1', 'Fan']],
])('names channels %s', (_, tags, getDefaultName, names) => {
  expect(new DeviceTags(tags, withSize(2, getDefaultName)).channelName.map(({ name }) => name)).toEqual(names)
})

it('has four buttons until the user sets some up, and numbers those without a name', () => {
  const buttons = (tags: Params) => new DeviceTags(tags, withSize(1)).buttonIconConfig
  expect(buttons({}).map(({ name, iconIndex }) => `${name} ${iconIndex}`)).toEqual(
    [1, 2, 3, 4].map((n) => `Button ${n} 0`),
  )
  const stored = [{ name: 'Bell', title: 'x', iconIndex: 3 }, { iconIndex: 1 }, { id: 0, name: 'Gate', iconIndex: 2 }]
  // A missing id is filled in by position, from 1, and a missing title from the name. The third
  // button keeps its id 0, which must not be taken for a missing one.
  expect(buttons({ qx_button_config: stored })).toEqual([
    { id: 1, ...stored[0] },
    { id: 2, name: 'Button 2', title: 'Button 2', iconIndex: 1 },
    stored[2],
  ])
})

it('changes one tag and keeps the others, also for the next start', () => {
  const tags = new DeviceTags({ rate: 1, deviceIconType: 4 }, withSize(1))
  tags.keep = vi.fn()
  tags.setRate(2)
  tags.setDynamicTags({ own: 'x' })
  expect(tags.raw).toEqual({ rate: 2, deviceIconType: 4, own: 'x' })
  // `keep` gets just the tags of the last change, not the whole of `raw`.
  expect(tags.keep).toHaveBeenLastCalledWith({ own: 'x' })
})

it.each([
  ['a.b+c@mail.com', 'm_1234_ab+c'],
  [' x!y@mail.com', 'm_1234_ xym'],
  ['+8613812345678', 'm_1234_5678'],
])('the local-control switch of %s is kept as %s', (account, key) => {
  expect(MdnsSwitchUtil.getUserMdnsKey(account)).toBe(key)
})

it('turns on local control once for each user, and leaves it off if the user has turned it off', async () => {
  const thing = aHub({ mdnsTags: { m_other: 'off' } })
  // The stored "off" has another user's key, so it doesn't count for this user, who has no entry
  // yet.
  expect(MdnsSwitchUtil.mdnsSymbolOpened(thing)).toBe(true)
  vi.useFakeTimers()
  const now = { m_other: 'on', m_third: 'off' } // the other users have changed theirs since
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValueOnce({
    thingList: [{ itemType: 1, itemData: { deviceid: thing.deviceid, tags: { mdnsTags: now } } }],
  })
  const loadedAgain = aHub({ mdnsTags: { m_other: 'off' } })
  // Both objects stand for the same device, as after a reload of the home. The calls are started
  // together and awaited only after the timers have run, since with fake timers they might
  // otherwise never finish.
  const kept = [thing, loadedAgain].map((one) => MdnsSwitchUtil.enableMdnsSymbol(one))
  await vi.runAllTimersAsync()
  await Promise.all(kept)
  // `restoreAllMocks` doesn't bring back the real timers, so it is done here.
  vi.useRealTimers()
  const sent = vi.mocked(ThingHttp.saveTags).mock.calls.map(([, data]) => data!.tags)
  // One request is sent for the two calls. It builds on the tags that the cloud has now, so
  // `m_other` goes out as "on" and not as the "off" this phone still holds.
  expect(sent).toEqual([{ mdnsTags: { ...now, 'm_1234_ab+c': 'on' } }])
  thing.tags.mdnsTags = { 'm_1234_ab+c': 'off' }
  expect(MdnsSwitchUtil.mdnsSymbolOpened(thing)).toBe(false)
})

it('finds a user’s own tags after their e-mail address or phone number was changed', async () => {
  // The entries end in parts of an older address, but contain the same "1234" from the `apikey`.
  // That makes `m_1234_old` the user's own, while `m_9999_ol` belongs to somebody else.
  const thing = aHub(
    { mdnsTags: { m_9999_ol: 'on', m_1234_old: 'off' }, current_diy_rgb_1234_test: 3 },
    { updateTags: vi.fn() },
  )
  expect([MdnsSwitchUtil.mdnsSymbolOpened(thing), thing.tags.currentDiyModeId]).toEqual([false, 3])
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({
    thingList: [{ itemType: 1, itemData: { deviceid: 'hub', tags: thing.tags.raw } }],
  })
  // The new key has no value yet, so the change starts from the 3 under the old key: 3 + 1 is
  // saved as 4 under the new one.
  await tagOf(thing, 'current_diy_rgb_1234_.com', Number).change((id) => id + 1)
  expect(vi.mocked(ThingHttp.saveTags).mock.lastCall![1]!.tags).toEqual({ 'current_diy_rgb_1234_.com': 4 })
})

const remote: RfRemote = { name: 'Remote', remote_type: '1', buttonName: [{ '3': 'Open' }, { '4': 'Close' }] }

it('adds a record for each doorbell of a gateway, once the cloud has accepted it', async () => {
  const rfList = [
    { rfChl: 3, remoteType: 1 },
    { rfChl: 9, remoteType: 7 },
  ]
  const hub = aHub({ zyx_info: [remote] }, { uiid: 98, itemType: 1, unwatchedParams: { rfList } })
  const another = { ...remote, name: 'Another', buttonName: [{ '5': 'Up' }] } // just added on another phone
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async () => ({
    thingList: [{ itemType: 1, itemData: { tags: { zyx_info: [remote, another] } } }],
  }))
  vi.mocked(ThingHttp.saveTags).mockResolvedValueOnce({ error: 500 })
  // The first call is refused with error 500, so the tags on the phone must stay as they were. The
  // second is accepted and also brings in the remote that only the cloud knew. The third finds
  // channel 9 recorded and sends nothing, which leaves two requests in all.
  await RfBridgeRemoteUtil.complementTags(hub)
  expect(hub.tags.zyx_info).toEqual([remote])
  await RfBridgeRemoteUtil.complementTags(hub)
  const doorbell = { name: 'My doorbell', remote_type: '7', buttonName: [{ '9': 'Button' }] }
  expect(hub.tags.zyx_info).toEqual([remote, another, doorbell])
  await RfBridgeRemoteUtil.complementTags(hub)
  expect(ThingHttp.saveTags).toHaveBeenCalledTimes(2)
})

it('keeps the name of a doorbell, whatever kind the gateway reports', async () => {
  const front = { name: 'Front door', remote_type: '7', buttonName: [{ '3': 'Ring' }] }
  // The record says type 7 and the gateway says 6, but both mean channel 3. The channel alone
  // decides that the doorbell is known; a second record would hide the user's name for it.
  const rfList = [{ rfChl: 3, remoteType: 6 }]
  const hub = aHub({ zyx_info: [front] }, { uiid: 98, itemType: 1, unwatchedParams: { rfList } })
  const save = vi.mocked(ThingHttp.saveTags).mockClear()
  await RfBridgeRemoteUtil.complementTags(hub)
  expect([hub.tags.zyx_info, save.mock.calls.length]).toEqual([[front], 0])
})

it('finds the timers of a remote', () => {
  const timers = [
    { mId: 'kept', do: { rfChl: 5 } },
    { mId: 'once', do: { rfChl: 3 } },
    { mId: 'cycle', do: { rfChl: 5 }, startDo: { rfChl: 4 } },
    { mId: 'in turn', startDo: { rfChl: 5 }, endDo: { rfChl: 4 } },
  ].map((record) => ({ toJson: () => record }))
  // The remote has the channels 3 and 4. A timer counts as its own if any of `do`, `startDo` and
  // `endDo` uses one of them: "cycle" matches only by its start, "in turn" only by its end.
  expect(timers.map((timer) => RfBridgeRemoteUtil.isTimerOf(remote, timer))).toEqual([false, true, true, true])
})

/** What a scene stores about a channel of a hub. Its place "hub 3" is channel 3 of the hub with the id "hub". */
const channelInfo = (place: string, key: string) => {
  const [deviceid, channel] = place.split(' ')
  // A task names the channel as a number in its parameters, a trigger as part of an expression:
  // "hub 3" with `rfTrig` gives `update.rfTrig3!=null`.
  const data =
    key === 'rfChl' ? { params: { rfChl: Number(channel) } } : { expression: `update.${key}${channel}!=null` }
  const info = { isAbout: (thing: Thing) => thing.deviceid === deviceid, getServerData: () => data, copy: () => info }
  return info
}
/** A scene that is started by some channels, and switches others; see `channelInfo` for their places. */
const aScene = (name: string, type: string, triggers: string[], tasks: string[] = []): SceneEntity => {
  const scene = Object.assign(new SceneEntity(), { name })
  const toTrigger = (place: string) => ({ type: 'device', deviceInfo: channelInfo(place, 'rfTrig') })
  scene.condition = Object.assign(new SceneCondition(), { type, triggers: triggers.map(toTrigger) })
  return Object.assign(scene, {
    taskList: tasks.map((place) => ({ type: 'device', deviceTask: channelInfo(place, 'rfChl') })),
  })
}

it('removes a remote from the scenes, and returns those that can’t start any more', () => {
  const scenes = [
    aScene('tap', 'click', []),
    aScene('tag', 'nfc', []),
    aScene('other hub', 'or', ['hub2 3']),
    aScene('other channel', 'or', ['hub 7']),
    aScene('one of two', 'or', ['hub 3', 'hub 7']),
    aScene('only this', 'and', ['hub 3', 'hub 4']),
    aScene('both', 'and', ['hub 3', 'hub 7']), // would start with the other channel alone
  ]
  // The remote owns channels 3 and 4 of "hub". An "or" scene loses the matching trigger in place
  // and goes on with the rest. An "and" scene is returned if all its triggers are of the remote,
  // and its list isn't touched in either case. Scenes started by a tap or a tag have no triggers
  // to lose and aren't returned.
  const gone = RfBridgeRemoteUtil.filterConditionScene(remote, scenes, aHub({}))
  expect(gone.map(({ name }) => name)).toEqual(['only this'])
  expect(scenes.map(({ condition }) => condition!.triggers.length)).toEqual([0, 0, 1, 1, 1, 2, 2])

  const acting = [aScene('both', 'click', [], ['hub 3', 'hub 5']), aScene('other hub', 'click', [], ['hub2 3'])]
  const changed = RfBridgeRemoteUtil.filterTaskScene(remote, acting, aHub({}))
  expect(changed.map(({ name, taskList }) => [name, taskList.length])).toEqual([['both', 1]])
  // Unlike the triggers above, tasks are removed from a copy: the returned scene has one task
  // left, the given one still has both.
  expect(acting[0]!.taskList).toHaveLength(2)
})
