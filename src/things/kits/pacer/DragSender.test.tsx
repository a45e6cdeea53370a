/*
 * Drives a `DragSender` through whole drags on a switch made by `aSwitch`, with
 * `OperatorUtils.handle` replaced so that each test chooses the device's answers. Fake timers run
 * the real `Pacer` underneath, so a test has to advance the clock far enough for a waiting value
 * to go out and for its answer to return. The results are read from `held`, `onSettled`, the
 * messages shown and the commands passed to `handle`.
 */
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { PROTOCOL } from '../../protocol/PROTOCOL'
import { aSwitch } from '../aSwitch'
import { DragSender } from './DragSender'

beforeEach(() => void vi.useFakeTimers())
// The spies replace members of shared objects, so they are put back before the next test.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it('reports the value that a device accepted, never one that it refused', async () => {
  vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
  const handle = vi.spyOn(OperatorUtils, 'handle')
  const rests: (number | undefined)[] = []
  // One sender serves all three drags, so an accepted value left over from one drag would show up
  // in the next result.
  const finger = new DragSender<number>({
    thing: aSwitch(PROTOCOL, 1).thing,
    pace: { interval: 200, end: 150, repeats: true },
    toParams: (bright) => ({ bright }),
    onSettled: (accepted) => rests.push(accepted),
  })
  const drag = async (answers: number[], ...values: number[]) => {
    // Answers are used up in the order of sending. Each drag needs exactly three: two for its live
    // values and one for the last value, which `repeats` sends again. A spare one would answer the
    // next drag.
    for (const error of answers) handle.mockResolvedValueOnce({ error })
    for (const value of values) {
      finger.move(value)
      // 250 ms is enough for each value. The first value of a later drag waits 150 ms, as the
      // repeated one went out only 50 ms before it.
      await vi.advanceTimersByTimeAsync(250)
    }
    finger.end(values.at(-1)!)
    expect(finger.held).toBe(values.at(-1))
    await vi.advanceTimersByTimeAsync(200)
    expect(finger.held).toBeUndefined()
  }
  await drag([0, 0, 0], 30, 40)
  await drag([0, 504, 504], 50, 60)
  await drag([504, 504, 504], 70, 80)
  // In the second drag 50 is accepted and 60 is refused twice, so 50 is reported; in the third
  // nothing is accepted.
  expect(rests).toEqual([40, 50, undefined])
})

it('sends a value once to a device that doesn’t respond, and then says so', async () => {
  const message = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
  const timeout = 10_000
  const handle = vi
    .spyOn(OperatorUtils, 'handle')
    .mockImplementation(() => new Promise((done) => setTimeout(() => done({ error: 504 }), timeout)))
  const finger = new DragSender<number>({
    thing: aSwitch(PROTOCOL, 1).thing,
    pace: { interval: 150 },
    toParams: (bright) => ({ bright }),
  })
  finger.move(30)
  finger.end(30)
  // The live 30 is still unanswered when the end delay runs out at 150 ms, so it isn't sent again.
  // Its failure at 10 s comes after the drag and is therefore shown.
  await vi.advanceTimersByTimeAsync(timeout)
  expect(message).toHaveBeenCalledOnce()
  expect(finger.held).toBeUndefined()
  await vi.advanceTimersByTimeAsync(timeout)
  expect(handle).toHaveBeenCalledOnce()
})

it('sends nothing if the phone falls asleep right after the drag, and says so an hour later', async () => {
  const message = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
  const handle = vi.spyOn(OperatorUtils, 'handle').mockResolvedValue({ error: 0 })
  const { thing } = aSwitch(PROTOCOL, 1)
  const finger = new DragSender<number>({ thing, pace: { interval: 150 }, toParams: (bright) => ({ bright }) })
  finger.end(30)
  // Moves only the clock; the timer of 150 ms still waits. When it fires, `movedAt` is an hour
  // old, and the command is given up as timed out.
  vi.setSystemTime(Date.now() + 3_600_000)
  await vi.advanceTimersByTimeAsync(150)
  expect([handle.mock.calls, message.mock.calls.length, finger.held]).toEqual([[], 1, undefined])
})

it('reads a lamp before the first drag, and follows the finger at the second one, or if the cloud isn’t there', async () => {
  const { isNetConnected } = netWorkStore.network
  netWorkStore.network.isNetConnected = true
  // This is a plain assignment, which `restoreAllMocks` doesn't undo.
  onTestFinished(() => void (netWorkStore.network.isNetConnected = isNetConnected))
  const isReady = vi.spyOn(WsManager, 'isReady', 'get').mockReturnValue(true)
  const sent: unknown[] = []
  vi.spyOn(OperatorUtils, 'handle').mockImplementation(async (_, params) => {
    sent.push(params['bright'])
    return { error: 0 }
  })
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async () => {
    // The reading outlasts the 600 ms of dragging, so no live value goes out in the first drag.
    await new Promise((done) => setTimeout(done, 1000))
    return { thingList: [{ itemType: 1, itemData: { params: { bright: 5 } } }] } as never
  })
  const { thing } = aSwitch(PROTOCOL, 1)
  Object.assign(thing, { online: true, itemType: 1 })
  /** Drags for 0.6 s. Returns what the lamp got until the finger left, and after that. */
  const drag = async () => {
    const finger = new DragSender<number>({ thing, pace: { interval: 200 }, toParams: (bright) => ({ bright }) })
    for (const value of [10, 20, 30]) {
      finger.move(value)
      await vi.advanceTimersByTimeAsync(200)
    }
    const live = sent.splice(0)
    finger.end(30)
    await vi.advanceTimersByTimeAsync(1000)
    return [live, sent.splice(0)]
  }
  expect(await drag()).toEqual([[], [30]])
  expect((await drag())[0]).toEqual([10, 20, 30])
  isReady.mockReturnValue(false)
  thing.mdns = true
  expect((await drag())[0]).toEqual([10, 20, 30])
})
