import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, test, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { cloudTransport } from '../../../connectivity/operator/cloudTransport'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { addTransport } from '../../../connectivity/operator/transport'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import type { RfRemote } from '../../../things/model/DeviceTags'
import { stateOf } from '../../../things/protocol/stateOf'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import templates from '../templates'
import ControllerStudyScreen from './ControllerStudyScreen'
import { RF_HUBS_PROTOCOL } from './protocol'
import { createRemote, mergeRemote } from './records'
import { removeRemote } from './removeRemote'
import { AlarmSceneOperation, HubsSceneOperation } from './scenes'
import { channelTimers, RFBridgeRfChlSwitchOperation } from './timers'
import { useHold } from './useHold'

let toasts: string[]
beforeEach(() => {
  toasts = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(String(text)))
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const zyx_info: RfRemote[] = [
  { name: 'Fob', remote_type: '2', buttonName: [{ 3: 'Gate' }, { 4: 'Garage' }] },
  { name: 'Cellar', remote_type: '6', buttonName: [{ 12: 'Alarm' }] },
]
/** A radio hub that has learned the remotes of `zyx_info`. */
const aHub = (uiid = 28, params = {}) => aHome(templates, { uiid, params, tags: { zyx_info } }).things[0]!

it('lists the channels that it has learned, and forgets those of a deleted remote', () => {
  const rfList = [3, 4, 12].map((rfChl) => ({ rfChl }))
  const hub = aHub(28, { rfList, rfTrig4: '2026-01-01T10:00:00Z', rfTrig3: 0, rfChl7: 'old' })
  const protocol = stateOf(hub, RF_HUBS_PROTOCOL)!
  expect(protocol.rfList).toHaveLength(3) // what the cloud kept of channel 7 is no news
  expect(protocol.forget([3, 4])).toEqual({ cmd: 'edit', rfList: [{ rfChl: 12 }], rfTrig4: 0 })
  const before = protocol.lastLearned
  hub.updateParams({ rfChl3: 'new' })
  expect([protocol.rfList.at(-1), protocol.lastLearned === before]).toEqual([{ rfChl: 3, rfVal: 'new' }, false])
})

test('a new remote gets only channels that nothing else uses', () => {
  const { buttonName } = createRemote('New', '4', zyx_info, new Set([0, 2]))
  expect(buttonName.flatMap((button) => Object.keys(button))).toEqual(['1', '5', '6', '7'])
})

test('two phones can rename keys of the same remote', () => {
  const opened = zyx_info[0]!
  const rename = (name: string, gate: string, garage: string): RfRemote => ({
    ...opened,
    name,
    buttonName: [{ 3: gate }, { 4: garage }],
  })
  const [mine, other] = [rename('Buttons', 'Gate', 'Barn'), rename('Fob', 'Drive', 'Garage')]
  expect(mergeRemote(opened, mine, other)).toEqual(rename('Buttons', 'Drive', 'Barn'))
})

test.each([
  [28, HubsSceneOperation, "update.params.cmd=='trigger'&&update.params.rfTrig12!=null"],
  [
    98,
    AlarmSceneOperation,
    "update.params.setState=='arm'&&update.params.cmd=='trigger'&&update.params.rfTrig12!=null",
  ],
] as const)('a hub of type %i starts scenes when it hears a remote', (uiid, Operation, expression) => {
  const hub = aHub(uiid)
  const [read] = Operation.createWithString(expression, hub)
  expect([read?.value, read?.getServerStr(), read?.getDesc()]).toEqual([12, expression, 'Cellar goes off'])
  expect(Operation.createWithString("update.params.switch=='on'", hub)).toEqual([])
})

test('actions and timers press a key, unless its remote was deleted', () => {
  const hub = aHub()
  const [press] = HubsSceneOperation.createWithObject({ cmd: 'transmit', rfChl: 4 }, hub)
  expect([press?.getServerParams(), press?.getDesc()]).toEqual([{ cmd: 'transmit', rfChl: 4 }, 'Fob Garage'])
  expect(HubsSceneOperation.createWithObject({ rfChl: 5 }, hub)).toEqual([])
  const timer = RFBridgeRfChlSwitchOperation.parse()
  expect([timer.rfChl, timer.valid(timer), timer.valid({ rfChl: '3' as never })]).toEqual([null, false, false])
  timer.choose(timer, 0)
  expect([timer.valid(timer), timer.toTimerDo(timer)]).toEqual([true, { rfChl: 0, cmd: 'transmit' }])
  const describe = (operation: typeof timer) =>
    channelTimers.timerScreenDescription!(operation, {
      tags: { zyx_info: [{ name: 'Bell', remote_type: '1', buttonName: [{ 0: 'Ring' }] }] },
    } as never)
  expect([describe(timer), describe(RFBridgeRfChlSwitchOperation.parse())]).toEqual(['Bell Ring', ''])
})

it('a held key learns only for the owner, after the whole time, and while its remote exists', async () => {
  vi.useFakeTimers()
  const push = vi.fn()
  const hub = aHub()
  const owns = vi.spyOn(hub, 'belongToCurrentUser').mockReturnValue(false)
  const { result } = renderHook(() => useHold(hub, { push, isFocused: () => true } as never))
  const holdKey = (isLearned: boolean, time: number, button: object = { 3: 'Gate' }) =>
    act(async () => {
      result.current.onLongPressStudy(button as never, '2', isLearned)
      await vi.advanceTimersByTimeAsync(time)
      result.current.stop()
    })
  await holdKey(false, 1000)
  expect([toasts, push.mock.calls.length]).toEqual([['Only the owner can do this'], 0])
  owns.mockReturnValue(true)
  await holdKey(true, 5900)
  await holdKey(false, 900)
  expect(push).not.toHaveBeenCalled()
  await holdKey(true, 6000)
  await holdKey(false, 1000)
  expect(push).toHaveBeenCalledTimes(2)
  await holdKey(false, 1000, { 8: 'Deleted' })
  expect([toasts.at(-1), push.mock.calls.length]).toEqual(['This remote no longer exists', 2])
})

it.each([
  ['another phone has begun to teach the hub another key', { cmd: 'capture', rfChl: 4 }, 1, 1],
  ['the hub has reported the request of this phone', { cmd: 'capture', rfChl: 3 }, 0, 2],
])('a page that learns a key closes or stays after %s', async (_, news, closed, asked) => {
  const hub = aHub()
  const ask = vi.spyOn(OperatorUtils, 'sendBy').mockResolvedValue({ error: 0 })
  addTransport({ ...cloudTransport, condition: () => true, isOpen: () => true })
  const Page = (props: object) => <ControllerStudyScreen {...(props as any)} />
  const { navigation } = openPage(Page, hub, { buttonNameItem: { 3: 'Gate' } } as object)
  await act(async () => hub.updateParams(news))
  expect(navigation.pop.mock.calls.length + navigation.goBack.mock.calls.length).toBe(closed)
  cleanup()
  await act(async () => undefined)
  expect(ask).toHaveBeenCalledTimes(asked)
})

test('a deletion that the cloud has refused is finished by the next try, without asking the hub again', async () => {
  vi.useFakeTimers()
  const stored = { zyx_info }
  const params = { rfList: [{ rfChl: 4 }, { rfChl: 9 }] } // another phone has just taught the last one
  let error = 500
  vi.spyOn(sceneHttp, 'readAllSceneList').mockResolvedValue(undefined as never)
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async () => ({
    thingList: [{ itemType: 1, itemData: { tags: stored, params } }],
  }))
  vi.spyOn(ThingHttp, 'saveTags').mockImplementation(async (_, data) => {
    if (!error) Object.assign(stored, data!.tags)
    return { error }
  })
  const sent: unknown[] = []
  vi.spyOn(WsManager, 'send').mockImplementation((request, handler) => {
    sent.push((request.data as { params?: unknown }).params)
    Object.assign(params, sent.at(-1))
    handler.handle({ error: 0 })
  })
  const { things } = aHome(templates, { uiid: 28, params: { rfList: [{ rfChl: 4 }] }, tags: { zyx_info } })
  const deleteFirstRemote = async () => {
    const removing = removeRemote(things[0]!, zyx_info[0]!)
    await vi.advanceTimersByTimeAsync(5000)
    return (await removing).isGone
  }
  expect([await deleteFirstRemote(), sent.length, things[0]!.tags.zyx_info.length]).toEqual([false, 1, 2])
  expect(sent[0]).toMatchObject({ cmd: 'edit', rfList: [{ rfChl: 9 }] })
  error = 0
  expect([await deleteFirstRemote(), sent.length, stored.zyx_info]).toEqual([true, 1, [zyx_info[1]]])
})

test('if one scene can’t be changed, a deleted remote is still removed from the others', async () => {
  vi.useFakeTimers()
  const item = { itemType: 1, itemData: { tags: { zyx_info }, params: {} } }
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ thingList: [item] })
  vi.spyOn(ThingHttp, 'saveTags').mockResolvedValue({ error: 0 })
  const deviceTask = { isAbout: () => true, getServerData: () => ({ params: { rfChl: 3 } }) }
  SceneStore.sceneList = ['refused', 'other'].map((id) => ({ id, taskList: [{ deviceTask }] })) as never
  const change = vi.spyOn(SceneStore, 'change')
  change.mockImplementation(async (id) => ({ error: id === 'refused' ? 500 : 0 }))
  const removing = removeRemote(aHub(), zyx_info[0]!)
  await vi.advanceTimersByTimeAsync(5000)
  expect(await removing).toEqual({ isGone: true, hasLeftovers: true })
  expect(change.mock.calls.map(([id]) => id)).toEqual(['refused', 'other'])
  SceneStore.sceneList = []
})
