/*
 * Drives `changeRecord` and `inTurns` against a record held in memory, to pin down the order of
 * reading and writing and what a caller gets back in each outcome. `CloudRecord.add` passes its
 * own read, change and write, logs its steps, and can be told to be slow or to fail. Tests about
 * lost answers, sleep or signing out build their own requests, as they must act in the middle of
 * one. The queues and the signed-in user are shared by all tests.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { changeRecord, inTurns } from './changeRecord'

/** A record in the cloud that two phones write whole. */
class CloudRecord {
  list = ['a']
  constructor(private readonly key = 'list') {}
  readonly log: string[] = []
  /** Adds an entry to the list. `wait`: how long writing takes, in ms. `fate`: what goes wrong. */
  add(one: string, wait = 0, fate: { read?: unknown; write?: unknown } = {}) {
    return changeRecord({
      key: this.key,
      read: async () => {
        this.log.push(`read for ${one}`)
        if (fate.read) throw fate.read
        return [...this.list]
      },
      change: (fresh) => (fresh.includes(one) ? undefined : [...fresh, one]),
      write: async (next) => {
        // Even a wait of 0 passes through a timer, so that without the queue a second `add` could
        // read before the first has written.
        await new Promise((resolve) => setTimeout(resolve, wait))
        if (fate.write) return fate.write as { error: number }
        this.list = next
        this.log.push(`wrote ${one}`)
        return { error: 0 }
      },
    })
  }
}

const signOut = () => (currentUserStore.at = '')

describe('changeRecord', () => {
  // Signs in again before each test, as `changeRecord` notices a sign-out only by comparing the
  // user at the call with the user later.
  beforeEach(() => void Object.assign(currentUserStore, { at: 'token', apikey: 'ann' }))

  it('starts each change from the result of the one before', async () => {
    const far = new CloudRecord()
    // Not awaited, so the second change is requested while the first is under way; it still reads
    // ['a', 'b'] and writes ['a', 'b', 'c'].
    const slow = far.add('b', 20)
    await far.add('c')
    expect(await slow).toMatchObject({ error: 0, record: ['a', 'b'] })
    expect(far.list).toEqual(['a', 'b', 'c'])
    expect(far.log).toEqual(['read for b', 'wrote b', 'read for c', 'wrote c'])
  })

  it('work on several records waits for each of them, without a deadlock', async () => {
    const far = new CloudRecord('shared') // a name of its own: a deadlock would end this test alone
    const slow = far.add('b', 20)
    const all = (keys: string[]) => inTurns(keys, async () => [...far.list])
    // Both calls sort their keys and so take 'other' before 'shared'; the repeated 'shared' is
    // dropped, as it would wait for itself. `far.list` is evaluated after the wait, so both must
    // have seen 'b'.
    expect(await Promise.all([all(['shared', 'other', 'shared']), all(['other', 'shared'])])).toEqual([
      far.list,
      far.list,
    ])
    expect([far.list, await slow]).toMatchObject([['a', 'b'], { error: 0 }])
  })

  it('keeps changes of another phone', async () => {
    const far = new CloudRecord()
    far.list.push('x')
    await far.add('b')
    expect(far.list).toEqual(['a', 'x', 'b'])
  })

  it('writes nothing if the record has the wished value already', async () => {
    const far = new CloudRecord()
    expect(await far.add('a')).toEqual({ error: 0, record: ['a'] })
    expect(far.log).toEqual(['read for a'])
  })

  it('says whether reading or writing has failed, and goes on with the next change', async () => {
    const far = new CloudRecord()
    const [unread, refused, dead] = await Promise.all([
      far.add('b', 0, { read: { error: 405 } }),
      far.add('c', 0, { write: { error: 500 } }),
      far.add('d', 0, { read: new TypeError('Failed to fetch') }),
      far.add('e'),
    ])
    // A thrown object keeps its code 405, while the `TypeError` has none and gets the network code
    // 5000. The refused write returns the record as read, and 'e' then starts from ['a'].
    expect(unread).toEqual({ error: 405, failed: 'read' })
    expect(refused).toMatchObject({ error: 500, failed: 'write', record: ['a'] })
    expect(dead).toEqual({ error: 5000, failed: 'read' })
    expect(far.list).toEqual(['a', 'e'])
  })

  it('looks whether the change has arrived if the write gets no answer', async () => {
    const far = new CloudRecord()
    const change = (one: string, isLost: boolean) =>
      changeRecord({
        key: 'list',
        read: async () => [...far.list],
        change: (fresh) => [...fresh, one],
        async write(next) {
          if (!isLost) far.list = next
          throw new TypeError('Failed to fetch')
        },
      })
    // The list read again equals what was written, so the lost answer counts as success. For 'c'
    // it is still ['a', 'b'], and adding 'c' would change it, so that write has failed.
    expect(await change('b', false)).toEqual({ error: 0, record: ['a', 'b'] })
    expect(await change('c', true)).toMatchObject({ failed: 'write', record: ['a', 'b'] })
  })

  it.each([
    ['new objects', (fresh: { on: boolean }) => ({ ...fresh, on: true })],
    ['the same object', (fresh: { on: boolean }) => Object.assign(fresh, { on: true })],
  ])('recognises a change to which the cloud has added a field; `change` returns %s', async (_, change) => {
    let far: { on: boolean; name?: string } = { on: false }
    const turnOn = (isLost: boolean) =>
      changeRecord({
        key: 'lamp',
        read: async () => ({ ...far }),
        change,
        async write(next) {
          far = { ...(isLost ? far : next), name: 'given by the cloud' }
          throw new TypeError('Failed to fetch')
        },
      })
    // Read again, the lamp is off and has a name, so `change` would still alter it: a failure.
    // `Object.assign` alters the very record that was read, hence `hasArrived` compares with a
    // copy made before.
    expect(await turnOn(true)).toMatchObject({ failed: 'write' })
    expect(await turnOn(false)).toEqual({ error: 0, record: { on: true, name: 'given by the cloud' } })
  })

  it('writes nothing if the phone has slept since the press', async () => {
    const write = vi.fn()
    const read = async () => {
      // Only the clock jumps an hour, beyond the default lifetime; timers stay real.
      vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_600_000 })
      return 'off'
    }
    const changed = await changeRecord({ key: 'lamp', read, change: () => 'on', write })
    vi.useRealTimers()
    expect([changed, write.mock.calls]).toEqual([{ error: 4000, failed: 'read' }, []])
  })

  it('writes nothing once the user has signed out', async () => {
    const far = new CloudRecord()
    const before = far.add('b', 10)
    const waiting = far.add('c')
    signOut()
    expect(await waiting).toMatchObject({ failed: 'signedOut' })
    expect(await before).toMatchObject({ failed: 'signedOut' })
    expect(far.list).toEqual(['a'])
  })

  it.each(['answer', 'failure'])('writes and reports nothing if the user signs out before the %s', async (end) => {
    const far = new CloudRecord()
    const leaving = changeRecord({
      key: 'left',
      async read() {
        signOut()
        // The user is compared before the error is looked at, so even this failure is returned as
        // `signedOut`, not as `read`.
        if (end === 'failure') throw { error: 401 }
        return 'known'
      },
      change: () => 'changed',
      write: async () => (far.log.push('wrote'), { error: 0 }),
    })
    expect(await leaving).toMatchObject({ failed: 'signedOut' })
    expect(far.log).toEqual([])
  })

  it('doesn’t return the record to the next user if the user signs out during the write', async () => {
    const leaving = changeRecord({
      key: 'left',
      read: async () => 'known',
      change: () => 'changed',
      async write() {
        signOut()
        return { error: 0 }
      },
    })
    // `toEqual` also rules out a `record` or `reply`, though the write itself has succeeded.
    expect(await leaving).toEqual({ error: expect.any(Number), failed: 'signedOut' })
  })
})
