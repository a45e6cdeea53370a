/*
 * Checks two rules of the camera commands: a stop that couldn't go out follows after reconnecting,
 * and a second press sends the opposite of the first without waiting for an answer. The first test
 * moves fake time by hand and reads what the simulated home was sent; the second replaces the
 * queue's cloud call and holds back its answers.
 */
import { runInAction } from 'mobx'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { cloudTransport } from '../../../connectivity/operator/cloudTransport'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import { addTransport } from '../../../connectivity/operator/transport'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { aHome } from '../../../things/kits/aHome'
import { followStops } from '../../../things/kits/untilStopped'
import type { Thing } from '../../../things/model/Thing'
import templates from '../templates'
import { _onPressPTZDirect } from './commands'
import { liveTools } from './tools'

afterEach(() => void vi.useRealTimers())

test('a “stop turning” that wasn’t delivered is sent with the next connection', async () => {
  vi.useFakeTimers()
  const { things, sent } = aHome(templates, { uiid: 65 }, { uiid: 65 })
  const [camera, other] = things as [Thing, Thing]
  runInAction(() => Object.assign(currentUserStore, { at: 'token', apikey: 'alex' }))
  onTestFinished(followStops())
  // Switches the network, lets five seconds pass and returns the pan directions sent since the
  // last call. The splice empties the list, so each expectation sees its own step only.
  const connect = async (isNetConnected: boolean) => {
    runInAction(() => (netWorkStore.network.isNetConnected = isNetConnected))
    await vi.advanceTimersByTimeAsync(5000)
    return sent.splice(0).map((params) => params['cam_pan_direction'])
  }
  await connect(true)
  void _onPressPTZDirect(camera, 2, true)
  expect(await connect(false)).toEqual([1])
  void _onPressPTZDirect(camera, 2, false)
  void _onPressPTZDirect(other, 2, true) // can't begin
  // While offline nothing goes out. After reconnecting, `camera` gets its stop, 0, but `other`
  // gets nothing, because a press that begins offline returns before `moveUntil`.
  expect([await connect(false), await connect(true)]).toEqual([[], [0]])
})

test.each([
  ['FLASH_LIGHT', 'torch', [1, 0]],
  ['CAMERA_MUTE', 'speakOn', [false, true]],
  ['ROTATE', 'rotate', [1, 0]],
  ['FLIP', 'screenFlip', [1, 0]],
])('%s: a second press undoes the first, even if the camera hasn’t answered yet', async (name, key, expected) => {
  // The params start at 0 and the sound at true, so two presses must send 1 then 0, or false then
  // true.
  const thing = aHome(templates, { uiid: 65, params: { torch: 0, rotate: 0, screenFlip: 0, speakOn: true } }).things[0]!
  const send = vi.spyOn(RequestQueueOperator, 'handleWsDeviceOperator')
  addTransport({ ...cloudTransport, isOpen: () => true })
  onTestFinished(() => send.mockRestore())
  const answers: (() => void)[] = []
  send.mockImplementation(() => new Promise((done) => answers.push(() => done({ error: 0 }))))
  const { press } = liveTools.find((tool) => tool.name === name)!
  const lamp = { isOn: false, set: vi.fn() }
  const pressed = [0, 1].map(() => press({ thing, navigation: {} as never, ...(key === 'torch' && { lamp }) }))
  expect(send.mock.calls.map(([{ params }]) => params[key])).toEqual(expected)
  for (const answer of answers) answer()
  await Promise.all(pressed)
  expect(lamp.set.mock.lastCall ?? [false]).toEqual([false])
})
