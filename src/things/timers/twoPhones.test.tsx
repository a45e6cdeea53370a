/*
 * Plays through what becomes of a device's timers when two phones change them at the same moment
 * or shortly after one another. A pair of phones shares one device, and a change on either goes
 * through `TimerManager` or the phone's timer data, as in the app. All time is faked: a test
 * starts a change without awaiting it, advances the clock and only then takes the result, since
 * awaiting first would wait for timeouts that never fire. `settle` then lets late repairs run,
 * reads again and returns the lists, which must be equal on both phones.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { connectFarDevices, FarDevice, singleTimer, weeklyTimer } from './testing/FarDevice'
import { readTimers } from './readTimer'
import { TimerManager } from './TimerManager'
import { OVERTAKEN } from './timerTypes'

let disconnect: () => void
beforeEach(() => {
  // The fake clock moves `Date` along with the timeouts, so `restoreLost`, which compares
  // `Date.now()` with a limit, sees the same time as its own delay.
  vi.useFakeTimers()
  disconnect = connectFarDevices()
})
afterEach(() => {
  disconnect()
  vi.useRealTimers()
})

const second = 1000
/** A device's push makes every phone load the home again. */
const reloadTime = 400

/** Two phones that show the timers of the same device. */
class Phones {
  readonly mine: FarDevice
  readonly other: FarDevice
  constructor(lists: object, delays = [50, 50]) {
    this.mine = new FarDevice(lists)
    this.other = this.mine.onOtherPhone()
    this.all.forEach((phone, index) => {
      // Only the tag's delay differs between the phones: the first entry is for `mine`, the second
      // for `other`.
      phone.delay = { device: 50, tag: delays[index]!, reading: 50 }
      phone.onPush = () => setTimeout(() => this.reload(), reloadTime)
    })
    this.reload()
  }
  get all(): FarDevice[] {
    return [this.mine, this.other]
  }
  private reload(): void {
    for (const phone of this.all) phone.read()
  }
  /** What both phones show. */
  get shown() {
    // The ids are sorted, so that the order within a list doesn't count. Each use of this getter
    // also checks that both phones agree.
    const [mine, other] = this.all.map(({ shown }) => ({
      on: shown.device.sort().join(' '),
      off: shown.tag.sort().join(' '),
    }))
    expect(other).toEqual(mine)
    return mine!
  }
  /** What both phones show in the end, when each has read the home again. */
  async settle() {
    // Far longer than the two seconds after which `restoreLost` looks again, so a repair that
    // would change the lists has happened by then.
    await vi.advanceTimersByTimeAsync(40 * second)
    this.reload()
    await vi.advanceTimersByTimeAsync(second)
    return this.shown
  }
}

/** Copies a timer as a phone shows it, for a change. */
const getCopy = ({ thing: { timerData }, thing }: FarDevice, mId: string) => {
  const timers = [...timerData.enableTimerList, ...timerData.disableTimerList]
  return timers.find((timer) => timer.mId === mId)?.cloneTimer(thing)
}
/** Switches a timer on or off, as its user does. Returns the error code. */
async function toggle(phone: FarDevice, mId: string): Promise<number | undefined> {
  const copy = getCopy(phone, mId)
  // Once a deletion has reached this phone, there is nothing left to switch, and no request is
  // made.
  if (!copy) return undefined
  copy.enabled = copy.enabled ? 0 : 1
  return (await TimerManager.toggleTimer(phone.thing, copy)).error
}
const remove = (phone: FarDevice, mId: string) => TimerManager.deleteTimer(phone.thing, getCopy(phone, mId)!)
const aDisabledTimer = (mId: string) => weeklyTimer(mId, { enabled: 0 })
/** The lists of a device with four timers that are on, and two that are off. */
const lists = () => ({
  timers: ['a', 'b', 'c', 'd'].map((id) => weeklyTimer(id)),
  disabled: [aDisabledTimer('x'), aDisabledTimer('y')],
})

const getAll = ({ thing }: FarDevice) => TimerManager.getTimingTimers(thing)
/** Gives all timers another time. */
async function moveAll(phone: FarDevice): Promise<void> {
  // The edits run one after the other, so the other phone's switch can fall between two of them.
  for (const timer of getAll(phone)) {
    const copy = timer.cloneTimer(phone.thing)
    copy.at = '30 7 * * 1,2'
    await TimerManager.editTimer(phone.thing, copy)
  }
}

describe('one switches a timer on, the other changes all of them', () => {
  const deleted = { on: '', off: '', at: [] }
  // `x` ends up on in either order: an edit of its time must not undo the switch, nor the switch
  // bring back the old time.
  const moved = { on: 'a b c d x', off: 'y', at: ['30 7 * * 1,2'] }
  const changes = [
    ['deletes all', (phone: FarDevice) => TimerManager.deleteTimers(phone.thing, getAll(phone)), deleted],
    ['clears them, as the device drives a motor now', ({ thing }: FarDevice) => thing.timerData.clearTimers(), deleted],
    ['shifts all by an hour', moveAll, moved],
  ] as const
  const pauses = [0, 0.5, 1, 2, 5, 30]
  // Three changes, six pauses and two orders make 36 cases.
  const cases = changes.flatMap(([name, work, end]) =>
    pauses.flatMap((pause) => [true, false].map((isFirst) => [name, pause, isFirst, work, end] as const)),
  )
  it.each(cases)('%s, %d s apart; switched on first: %s', async (_, pause, isFirst, work, { at, ...end }) => {
    const phones = new Phones(lists())
    const acts = [() => toggle(phones.mine, 'x'), () => work(phones.other)]
    // `reverse` changes the array in place, which is fine as `acts` is made anew for each case.
    for (const act of isFirst ? acts : acts.reverse()) {
      void act()
      await vi.advanceTimersByTimeAsync(pause * second)
    }
    await vi.advanceTimersByTimeAsync(5 * second)
    const { shown } = phones
    // Five seconds after the last act the lists must be final: a repair that came later and
    // changed them would fail here.
    expect(await phones.settle()).toEqual(shown)
    if (!pause) return // the same moment: one of them is the last
    expect(shown).toEqual(end)
    expect([...new Set(phones.mine.timers.map((timer) => timer['at']))]).toEqual(at)
  })
})

describe('one after the other', () => {
  it('keeps a timer off that was switched off, while another phone only shows the list', async () => {
    // `over` is handed in among the enabled timers, but belongs to the off ones in the end.
    const phones = new Phones({ ...lists(), timers: [...lists().timers, singleTimer('over', -3600)] }, [500, 1200])
    const on = toggle(phones.mine, 'x')
    await vi.advanceTimersByTimeAsync(700)
    await on
    const off = toggle(phones.mine, 'a')
    await vi.advanceTimersByTimeAsync(5 * second)
    await off
    // Showing the list must not write it: a list read before `a` was switched off would turn it on
    // again.
    expect(phones.other.sent).toEqual([])
    expect(await phones.settle()).toEqual({ on: 'b c d x', off: 'a over y' })
  })

  it('starts from the changes of another phone, whether this one has read them or not', async () => {
    const phones = new Phones(lists())
    // These copies are taken before the lists are replaced below, so they stand for pages opened
    // too early.
    const stale = ['a', 'b', 'c'].map((id) => getCopy(phones.mine, id)!)
    const { mine } = phones
    mine.timers = [weeklyTimer('a', { at: '15 4 * * 1' }), weeklyTimer('c'), weeklyTimer('d'), weeklyTimer('new')]
    mine.disabled = [weeklyTimer('x'), weeklyTimer('y'), weeklyTimer('b')]
    const [a, b, c] = stale as [(typeof stale)[0], (typeof stale)[0], (typeof stale)[0]]
    a.enabled = 0 // moved to 4:15 meanwhile
    b.at = '0 9 * * 1' // edited here, switched off there
    // Both changes start at once. Each has to build on the other's result, or one of them would be
    // lost.
    const work = [TimerManager.toggleTimer(mine.thing, a), TimerManager.editTimer(mine.thing, b)]
    await vi.advanceTimersByTimeAsync(second)
    await Promise.all(work)
    expect(mine.disabled).toContainEqual(weeklyTimer('a', { at: '15 4 * * 1', enabled: 0 }))
    expect(mine.disabled).toContainEqual(weeklyTimer('b', { at: '0 9 * * 1', enabled: 0 }))
    mine.timers = mine.timers.filter(({ mId }) => mId !== 'c')
    c.enabled = 0 // deleted there
    const gone = TimerManager.toggleTimer(mine.thing, c)
    await vi.advanceTimersByTimeAsync(second)
    expect((await gone).error).not.toBe(0)
    expect(await phones.settle()).toEqual({ on: 'd new', off: 'a b x y' })
  })

  it('the last save decides how a timer is, and the last switch whether it runs', async () => {
    const phones = new Phones(lists())
    // Four copies of the same state. A save replaces the whole timer: saving `action`, whose time
    // is still the old one, takes back the 4:15 of `time`. `none` differs in nothing from what was
    // opened, so it leaves the switched action alone, and `on` changes only whether the timer
    // runs.
    const [time, action, none, on] = Array.from({ length: 4 }, () => getCopy(phones.mine, 'a')!)
    time!.at = '15 4 * * 1'
    action!.do = { switch: 'off' }
    on!.enabled = 0
    const last = weeklyTimer('a', { do: { switch: 'off' } })
    const { editTimer, toggleTimer } = TimerManager
    for (const [save, copy, expected] of [
      [editTimer, time, weeklyTimer('a', { at: '15 4 * * 1' })],
      [editTimer, action, last],
      [editTimer, none, last], // opened before, and saved without a change
      [toggleTimer, on, { ...last, enabled: 0 }],
    ] as const) {
      const done = save(phones.other.thing, copy!)
      await vi.advanceTimersByTimeAsync(second)
      expect((await done).error).toBe(0)
      expect([...phones.mine.timers, ...phones.mine.disabled]).toContainEqual(expected)
    }
  })

  it('a channel gets one cycle, also if two phones add one', async () => {
    const phones = new Phones({ timers: [], disabled: [] })
    const cycle = (mId: string) =>
      readTimers(phones.mine.thing, [
        weeklyTimer(mId, {
          type: 'duration',
          tessaly_timer_type: 'duration',
          at: '2024-03-05T06:30:00.000Z 30',
        }) as never,
      ]).timers[0]!
    const errors: unknown[] = []
    for (const [index, phone] of phones.all.entries()) {
      const done = TimerManager.addTimer(phone.thing, cycle(`cycle ${index}`))
      // Less than `reloadTime`, so the error for the second phone must come from the new reading
      // that begins its change, not from the list it shows.
      await vi.advanceTimersByTimeAsync(200) // the second phone hasn't heard of the first one's
      errors.push((await done).error)
    }
    expect(errors).toEqual([0, OVERTAKEN.HAS_CYCLE])
    expect(await phones.settle()).toEqual({ on: 'cycle 0', off: '' })
  })

  it('the last change wins', async () => {
    const phones = new Phones(lists(), [500, 1200])
    for (const [phone, work] of [
      [phones.mine, toggle],
      [phones.other, toggle],
      [phones.mine, toggle],
      [phones.other, remove],
    ] as const) {
      const done = work(phone, 'a')
      // Long enough for the slower tag and the reload after it, as each toggle reverses what its
      // own phone shows: `a` goes off, on and off before it is deleted.
      await vi.advanceTimersByTimeAsync(3 * second)
      await done
    }
    expect(await phones.settle()).toEqual({ on: 'b c d', off: 'x y' })
  })
})

/** Creates a function that returns random numbers from 0 to 1, the same ones for each run of a seed. */
function createRandom(seed: number): () => number {
  let state = seed
  // The product can exceed the integers that a number holds exactly, but it is rounded alike in
  // each run, so the sequence still repeats.
  return () => (state = (state * 1_103_515_245 + 12_345) % 2 ** 31) / 2 ** 31
}
it('loses no timer if two phones switch some at the same moment, and both phones then show the same', async () => {
  for (let seed = 1; seed <= 300; seed++) {
    const random = createRandom(seed * 7919)
    const phones = new Phones(lists())
    const getDelay = () => 80 + 220 * random()
    // The delays, the choice of timers and the pause draw from one sequence. Another order of
    // these calls gives each seed another case.
    for (const phone of phones.all) phone.delay = { device: getDelay(), tag: getDelay(), reading: getDelay() }
    // Two different ids from a shuffled list, so the phones never switch the same timer.
    const [first = '', next = ''] = [...'abcdxy'].sort(() => random() - 0.5)
    const pause = 2 * second * random()
    void toggle(phones.mine, first)
    await vi.advanceTimersByTimeAsync(pause)
    void toggle(phones.other, next)
    await vi.advanceTimersByTimeAsync(5 * second)
    const { on, off: rest } = await phones.settle()
    // The first four begin as on, and a switch reverses that: with `a` and `x` chosen, `b c d x`
    // are on.
    const isOn = (id: string) => 'abcd'.includes(id) !== (id === first || id === next)
    const wanted = [...'abcdxy'].filter(isOn).join(' ')
    // Both lists together must hold each id exactly once. The seed is compared too, so that a
    // failure names it.
    expect({ seed, all: `${on} ${rest}`.trim().split(' ').sort().join(' ') }).toEqual({ seed, all: 'a b c d x y' })
    // With less than a second between them, one switch may override the other, and only the loss
    // of a timer counts as an error.
    if (pause > second) expect({ seed, on }).toEqual({ seed, on: wanted })
  }
})
