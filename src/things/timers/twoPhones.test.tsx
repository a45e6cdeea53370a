import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { connectFarDevices, FarDevice, once, record } from './testing/FarDevice'
import { readTimers } from './readTimer'
import { TimerManager } from './TimerManager'
import { tidyTimers } from './timerSync'
import { OVERTAKEN } from './timerTypes'

let disconnect: () => void
beforeEach(() => {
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

class Phones {
  readonly mine: FarDevice
  readonly other: FarDevice
  constructor(lists: object, delays = [50, 50]) {
    this.mine = new FarDevice(lists)
    this.other = this.mine.onOtherPhone()
    this.all.forEach((phone, index) => {
      phone.delay = { device: 50, tag: delays[index]! }
      phone.onPush = () => setTimeout(() => this.reload(), reloadTime)
    })
    this.reload()
  }
  get all(): FarDevice[] {
    return [this.mine, this.other]
  }
  private reload(): void {
    for (const phone of this.all) tidyTimers([phone.read().thing])
  }
  areApart(): boolean {
    const [mine, other] = this.all.map(({ shown }) => `${shown.device.sort()} ${shown.tag.sort()}`)
    return mine !== other
  }
  /** What all agree on in the end. */
  async settle() {
    await vi.advanceTimersByTimeAsync(400 * second)
    this.reload()
    await vi.advanceTimersByTimeAsync(second)
    const { device, tag } = this.mine.ids
    for (const phone of this.all) expect(phone.shown).toEqual({ device, tag: tag.filter((id) => !device.includes(id)) })
    return {
      on: device.sort().join(' '),
      off: tag
        .filter((id) => !device.includes(id))
        .sort()
        .join(' '),
    }
  }
}

const getCopy = ({ thing: { timerData }, thing }: FarDevice, mId: string) => {
  const timers = [...timerData.enableTimerList, ...timerData.disableTimerList]
  return timers.find((timer) => timer.mId === mId)?.cloneTimer(thing)
}
async function toggle(phone: FarDevice, mId: string): Promise<number | undefined> {
  const copy = getCopy(phone, mId)
  if (!copy) return undefined
  copy.enabled = copy.enabled ? 0 : 1
  return (await TimerManager.toggleTimer(phone.thing, copy)).error
}
const remove = (phone: FarDevice, mId: string) => TimerManager.deleteTimer(phone.thing, getCopy(phone, mId)!)
const lists = () => ({ timers: ['a', 'b', 'c', 'd'].map((id) => record(id)), disabled: [record('x'), record('y')] })

describe('one after the other', () => {
  it('keeps a timer that another phone has just switched off, and shows it again', async () => {
    const phones = new Phones(lists(), [500, 1200])
    const off = toggle(phones.mine, 'a')
    await vi.advanceTimersByTimeAsync(500) // the device has given it up, the tag doesn't have it yet
    expect(phones.other.shown).toEqual({ device: ['b', 'c', 'd'], tag: ['x', 'y'] })
    const next = toggle(phones.other, 'b')
    await vi.advanceTimersByTimeAsync(4 * second)
    await Promise.all([off, next])
    expect(phones.other.shown.tag).toContain('a')
    expect(await phones.settle()).toEqual({ on: 'c d', off: 'a b x y' })
  })

  it('leaves off what has been switched off, while another phone only looks on', async () => {
    const phones = new Phones({ ...lists(), timers: [...lists().timers, once('over', -3600)] }, [500, 1200])
    const on = toggle(phones.mine, 'x')
    await vi.advanceTimersByTimeAsync(700)
    await on
    const off = toggle(phones.mine, 'a')
    await vi.advanceTimersByTimeAsync(5 * second)
    await off
    expect(phones.other.sent).toEqual([])
    expect(await phones.settle()).toEqual({ on: 'b c d x', off: 'a over y' })
  })

  it('loses no timer whose way to the tag took two tries, while a slower phone writes there', async () => {
    const phones = new Phones(lists(), [350, 900])
    phones.mine.tags = [4000]
    const on = toggle(phones.other, 'x')
    await vi.advanceTimersByTimeAsync(10)
    const off = toggle(phones.mine, 'd')
    await vi.advanceTimersByTimeAsync(4 * second)
    await Promise.all([on, off])
    expect(await phones.settle()).toEqual({ on: 'a b c x', off: 'd y' })
  })

  it('starts from what another phone has set, seen or not', async () => {
    const phones = new Phones(lists())
    const stale = ['a', 'b', 'c'].map((id) => getCopy(phones.mine, id)!)
    const { mine } = phones
    mine.timers = [record('a', { at: '15 4 * * 1' }), record('c'), record('d'), record('new')]
    mine.disabled = [record('x'), record('y'), record('b')]
    const [a, b, c] = stale as [(typeof stale)[0], (typeof stale)[0], (typeof stale)[0]]
    a.enabled = 0 // moved to 4:15 meanwhile
    b.at = '0 9 * * 1' // edited here, switched off there
    const work = [TimerManager.toggleTimer(mine.thing, a), TimerManager.editTimer(mine.thing, b)]
    await vi.advanceTimersByTimeAsync(second)
    await Promise.all(work)
    expect(mine.disabled).toContainEqual(record('a', { at: '15 4 * * 1', enabled: 0 }))
    expect(mine.disabled).toContainEqual(record('b', { at: '0 9 * * 1', enabled: 0 }))
    mine.timers = mine.timers.filter(({ mId }) => mId !== 'c')
    c.enabled = 0 // deleted there
    const gone = TimerManager.toggleTimer(mine.thing, c)
    await vi.advanceTimersByTimeAsync(second)
    expect((await gone).error).not.toBe(0)
    expect(await phones.settle()).toEqual({ on: 'd new', off: 'a b x y' })
  })

  it('keeps the time that one has changed, and the action that the other has', async () => {
    const phones = new Phones(lists())
    const [time, action, none] = phones.all.concat(phones.mine).map((phone) => getCopy(phone, 'a')!)
    time!.at = '15 4 * * 1'
    action!.do = { switch: 'off' }
    for (const [phone, copy] of [
      [phones.mine, time!],
      [phones.other, action!],
    ] as const) {
      const done = TimerManager.editTimer(phone.thing, copy)
      await vi.advanceTimersByTimeAsync(second)
      expect((await done).error).toBe(0)
    }
    expect(phones.mine.timers).toContainEqual(record('a', { at: '15 4 * * 1', do: { switch: 'off' } }))
    const sent = phones.mine.sent.length
    await Promise.all([TimerManager.editTimer(phones.mine.thing, none!), vi.advanceTimersByTimeAsync(second)])
    expect(phones.mine.sent).toHaveLength(sent)
  })

  it.each([
    ['a time and its weekdays', {}, '30 6 * * 1,2', '45 7 * * 1,2', '30 6 * * 1,2,6', '45 7 * * 1,2,6'],
    ['the two spans of a cycle', { kind: 'duration' }, '30 10', '35 15', '40 10', '45 15'],
  ])('keeps both changes of %s', async (_, { kind = 'repeat' }: { kind?: string }, opened, mine, theirs, both) => {
    const from = (at: string) => (kind === 'duration' ? `2024-03-05T06:30:00.000Z ${at}` : at)
    const timer = (at: string) => record('a', { type: kind, tessaly_timer_type: kind, at: from(at) })
    const phones = new Phones({ timers: [timer(opened)], disabled: [] })
    const copies = phones.all.map((phone) => getCopy(phone, 'a')!)
    for (const [index, at] of [mine, theirs].entries()) {
      copies[index]!.at = from(at)
      const done = TimerManager.editTimer(phones.all[index]!.thing, copies[index]!)
      await vi.advanceTimersByTimeAsync(second)
      expect((await done).error).toBe(0)
    }
    expect(phones.mine.timers[0]!['at']).toBe(from(both))
  })

  it('gives a channel one cycle, whoever was first', async () => {
    const phones = new Phones({ timers: [], disabled: [] })
    const cycle = (mId: string) =>
      readTimers(phones.mine.thing, [
        record(mId, { type: 'duration', tessaly_timer_type: 'duration', at: '2024-03-05T06:30:00.000Z 30' }) as never,
      ]).timers[0]!
    const errors: unknown[] = []
    for (const [index, phone] of phones.all.entries()) {
      const done = TimerManager.addTimer(phone.thing, cycle(`cycle ${index}`))
      await vi.advanceTimersByTimeAsync(200) // the second phone hasn't heard of the first one's
      errors.push((await done).error)
    }
    expect(errors).toEqual([0, OVERTAKEN.HAS_CYCLE])
    expect(await phones.settle()).toEqual({ on: 'cycle 0', off: '' })
  })

  it('lets the last word stand', async () => {
    const phones = new Phones(lists(), [500, 1200])
    for (const [phone, work] of [
      [phones.mine, toggle],
      [phones.other, toggle],
      [phones.mine, toggle],
      [phones.other, remove],
    ] as const) {
      const done = work(phone, 'a')
      await vi.advanceTimersByTimeAsync(3 * second)
      await done
    }
    expect(await phones.settle()).toEqual({ on: 'b c d', off: 'x y' })
  })
})

/** Numbers that are the same in each run. */
function randomly(seed: number): () => number {
  let state = seed
  return () => (state = (state * 1_103_515_245 + 12_345) % 2 ** 31) / 2 ** 31
}
describe('at the same moment, however slow their requests are', { timeout: 30_000 }, () => {
  const seeds = [...Array.from({ length: 10 }, (_, index) => index + 1), 925, 3520, 5608] // the last ones lost a timer once

  it('does what both want', async () => {
    for (const seed of seeds) {
      const random = randomly(seed)
      const phones = new Phones(lists(), [100 + 400 * random(), 200 + 1200 * random()])
      const wanted = new Map<string, 'on' | 'off'>()
      for (const id of 'abcd') wanted.set(id, 'on')
      for (const id of 'xy') wanted.set(id, 'off')
      const press = async (phone: FarDevice, mId: string) => {
        await new Promise((done) => setTimeout(done, 300 * random()))
        const copy = getCopy(phone, mId)!
        const kind = random()
        if (kind < 0.2) {
          wanted.delete(mId)
          await TimerManager.deleteTimer(phone.thing, copy)
        } else if (kind < 0.4) {
          wanted.set(`${mId}+`, 'on')
          await TimerManager.addTimer(phone.thing, Object.assign(copy, { mId: `${mId}+`, enabled: 1 }))
        } else {
          wanted.set(mId, copy.enabled ? 'off' : 'on')
          await toggle(phone, mId)
        }
      }
      const ids = [...wanted.keys()].sort(() => random() - 0.5)
      for (let round = 0; round < 3; round++) {
        const both = phones.all.map((phone, index) => press(phone, ids[2 * round + index]!))
        await vi.advanceTimersByTimeAsync(5 * second)
        await Promise.all(both)
      }
      const pick = (state: string) => [...wanted.keys()].filter((id) => wanted.get(id) === state).sort()
      expect({ seed, ...(await phones.settle()) }).toEqual({
        seed,
        on: pick('on').join(' '),
        off: pick('off').join(' '),
      })
    }
  })

  it('keeps what was set and seen, when an older list comes in behind', async () => {
    const phones = new Phones(lists())
    phones.other.delay.device = 700
    for (const off of ['a b x y', 'x y']) {
      const both = [toggle(phones.mine, 'a'), toggle(phones.other, 'b')]
      await vi.advanceTimersByTimeAsync(10 * second)
      await Promise.all(both)
      expect((await phones.settle()).off).toBe(off)
    }
  })

  it('lets each have the last word on what the other has just set', async () => {
    for (const seed of seeds) {
      const random = randomly(seed)
      const phones = new Phones(lists(), [20 + 50 * random(), 1200])
      for (const [mine, other] of ['ab', 'ba', 'ab', 'ba']) {
        let isDone = false
        void Promise.all([toggle(phones.mine, mine!), toggle(phones.other, other!)]).then(() => (isDone = true))
        while (!isDone || phones.areApart()) await vi.advanceTimersByTimeAsync(500 * random()) // people press what they see
      }
      expect({ seed, ...(await phones.settle()) }).toEqual({ seed, on: 'a b c d', off: 'x y' })
    }
  })
})
