/*
 * Checks when a `Pacer` sends, what it leaves out and when it reports a drag as settled. The tests
 * call `move`, `end` and `flush` as a control would, and advance a fake clock between the calls.
 * Values arrive in `sent` with their time since the pacer was created, so the expected lists show
 * the exact delays. The asynchronous advance also lets the answers of `send` arrive, which
 * settling depends on.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { onlyLast, Pacer, type PacerOptions, defaultPace } from './Pacer'

beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }))
afterEach(() => void vi.useRealTimers())

/** A pacer, with lists of the values that it has sent and of its calls of `onSettled`. */
function aPacer<V = number>(options: Partial<PacerOptions<V>> = {}) {
  const sent: [value: V, isLast: boolean, time: number][] = []
  const start = Date.now()
  const onSettled = vi.fn()
  // `push` returns the new length, so every value counts as accepted.
  const send = async (value: V, isLast: boolean) => sent.push([value, isLast, Date.now() - start]) > 0
  // `options` comes last, so a test can replace `send`; `sent` then stays empty.
  return { pacer: new Pacer<V>({ pace: defaultPace, send, onSettled, ...options }), sent, onSettled }
}

/** A finger that moves for a second, a step every 10 ms. */
async function drag(pacer: Pacer<number>, lastStep = 100): Promise<void> {
  // Step n comes at (n - 1) * 10 ms, so step 15 is the newest when the interval of 150 ms ends.
  for (let step = 1; step <= lastStep; step++) {
    pacer.move(step)
    await vi.advanceTimersByTimeAsync(10)
  }
}

it('sends a second of dragging as seven live values, and the last one after the finger has gone', async () => {
  const { pacer, sent, onSettled } = aPacer()
  await drag(pacer)
  expect(sent.map(([value]) => value)).toEqual([1, 15, 30, 45, 60, 75, 90])
  pacer.end(100)
  // The finger leaves at 1000 ms and the last value is due 150 ms later, so nothing may go out one
  // millisecond before that.
  await vi.advanceTimersByTimeAsync(149)
  expect(sent).toHaveLength(7)
  await vi.advanceTimersByTimeAsync(1)
  expect(sent.at(-1)).toEqual([100, true, 1150])
  await vi.advanceTimersByTimeAsync(1000)
  expect(sent).toHaveLength(8)
  expect(onSettled).toHaveBeenCalledOnce()
})

it('skips small steps during a drag, but sends the last value unless the device has it already', async () => {
  const { pacer, sent, onSettled: rest } = aPacer()
  // In both rounds 51 is only one away from 50, less than the step of 2, so it isn't sent live.
  // Ending at 51 sends it as the last value; ending at 50 sends nothing more.
  for (const last of [51, 50]) {
    pacer.move(50)
    await vi.advanceTimersByTimeAsync(200)
    pacer.move(51)
    pacer.end(last)
    await vi.advanceTimersByTimeAsync(1000)
  }
  expect(sent.map(([value]) => value)).toEqual([50, 51, 50])
  expect(rest).toHaveBeenCalledTimes(2)

  const refusing = vi.fn(async () => false)
  const { pacer: other, onSettled } = aPacer({ send: refusing })
  other.move(50)
  other.end(50)
  await vi.advanceTimersByTimeAsync(1000)
  expect(refusing.mock.calls).toEqual([
    [50, false],
    [50, true], // once more, so that a failure is shown
  ])
  expect(onSettled).toHaveBeenCalledOnce()
})

it('goes on sending when the phone’s clock is set back', async () => {
  const { pacer, sent } = aPacer()
  pacer.move(10)
  // The distance in time is taken as an absolute value. Otherwise the next value would wait for an
  // hour and 150 ms.
  vi.setSystemTime(Date.now() - 3_600_000)
  pacer.move(20)
  expect(sent.map(([value]) => value)).toEqual([10, 20])
})

it('replaces a waiting value with the newest', async () => {
  const pace = { interval: 500, end: 'inTurn' } as const
  const { pacer, sent } = aPacer({ pace })
  pacer.move(10)
  await vi.advanceTimersByTimeAsync(200)
  pacer.end(20)
  await vi.advanceTimersByTimeAsync(100)
  // The wait counts from the value sent at 0 ms, not from the release: 300 ms are left at the
  // first and 200 ms at the second, so both point to 500 ms.
  pacer.end(30) // a second release, while the first still waits
  await vi.advanceTimersByTimeAsync(1000)
  expect(sent).toEqual([
    [10, false, 0],
    [30, true, 500],
  ])
})

it('sends a waiting value before another command to the device', () => {
  const { pacer, sent } = aPacer()
  pacer.move(10)
  pacer.end(20)
  // The value goes out within this call, so no timers are advanced here.
  pacer.flush()
  expect(sent.map(([value]) => value)).toEqual([10, 20])
})

it('doesn’t repeat a lost value after another command, as that would undo it', async () => {
  let answer = (_isTaken: boolean): void => undefined
  const send = vi.fn(() => new Promise<boolean>((done) => (answer = done)))
  const { pacer, onSettled } = aPacer({ send })
  pacer.move(50)
  pacer.end(50)
  // Nothing is sent, as 50 is already under way, but the count goes up. The refusal below then
  // belongs to an older number and isn't noted for a repeat.
  pacer.flush()
  answer(false)
  await vi.advanceTimersByTimeAsync(1000)
  expect(send).toHaveBeenCalledOnce()
  expect(onSettled).toHaveBeenCalledOnce()
})

it('sends only the last value of a drag, at once, to a device that takes no live values', async () => {
  const { pacer, sent } = aPacer({ pace: onlyLast })
  for (const _ of ['first', 'again']) {
    await drag(pacer, 20)
    pacer.end(20)
  }
  expect(sent.map(([value, isLast]) => [value, isLast])).toEqual([
    [20, true],
    [20, true],
  ])
})

it('joins values that belong together', async () => {
  const join = (before: object, next: object) => ({ ...before, ...next })
  const { pacer, sent } = aPacer<object>({ join })
  pacer.move({ hue: 1 })
  // The first hue has gone out at once, so this one waits and must survive the joining with the
  // brightness.
  pacer.move({ hue: 2 })
  pacer.end({ brightness: 3 })
  await vi.advanceTimersByTimeAsync(150)
  expect(sent.at(-1)![0]).toEqual({ hue: 2, brightness: 3 })
})

it('sends the last value once more to a device that never answers', async () => {
  const { pacer, sent } = aPacer({ pace: { interval: 200, end: 150, repeats: true } })
  pacer.move(30)
  await vi.advanceTimersByTimeAsync(300)
  // Released at 300 ms, so the unchanged value goes out again at 450 ms, only because of
  // `repeats`.
  pacer.end(30)
  await vi.advanceTimersByTimeAsync(1000)
  expect(sent).toEqual([
    [30, false, 0],
    [30, true, 450],
  ])
})
it('sends the last value as soon as the interval is over', async () => {
  const { pacer, sent } = aPacer({ pace: { interval: 500, end: 'inTurn', repeats: true } })
  pacer.move(10)
  await vi.advanceTimersByTimeAsync(100)
  pacer.move(20)
  await vi.advanceTimersByTimeAsync(100)
  // Replaces the waiting 20 and takes over its time: 300 ms of the interval are left.
  pacer.end(25)
  await vi.advanceTimersByTimeAsync(1000)
  expect(sent).toEqual([
    [10, false, 0],
    [25, true, 500],
  ])
})
