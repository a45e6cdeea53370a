/*
 * Tests how a user's edits are joined with what other phones have written: first the merge of
 * three versions by itself, then `Draft` on top of `stored`, and `makeOnce` for records that are
 * created. `aList` keeps the list in the cloud apart from the one the phone knows. Setting
 * `cloud.list` plays another phone that this one hasn't heard of, while setting `phone` plays news
 * that has arrived. Requests are replaced by functions, so a test decides when an answer comes or
 * gets lost.
 */
import { observable, runInAction } from 'mobx'
import { describe, expect, it, vi } from 'vitest'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { Draft } from './Draft'
import { makeOnce } from './makeOnce'
import { mergeEdits } from './mergeEdits'
import { entryOf, stored } from './stored'

interface Slot {
  id: string
  on: boolean
  days: number[]
}
const aSlot = (id: string): Slot => ({ id, on: true, days: [1, 2] })
/**
 * Shared by the tests, which spread copies instead of modifying them.
 */
const [a, b, c, d] = [aSlot('a'), aSlot('b'), aSlot('c'), aSlot('d')]

describe('mergeEdits', () => {
  // The opened version and the user's own show what the user has changed, and only that is laid
  // over the fresh one: x went from 1 to 2 here, y from 1 to 3 there, so both stay. Entries of
  // lists are matched by id, even an id of 0; a list of plain numbers or a nested object counts as
  // one value.
  it.each<[string, opened: object, mine: object, fresh: object, merged: object]>([
    ['fields of both', { x: 1, y: 1 }, { x: 2, y: 1 }, { x: 1, y: 3, z: 4 }, { x: 2, y: 3, z: 4 }],
    ['a field taken out', { x: 1, y: 1 }, { y: 1 }, { x: 5, y: 2 }, { y: 2 }],
    ['undefined is no field', { x: 1 }, { x: 1, y: undefined }, { x: 1, y: 2 }, { x: 1, y: 2 }],
    ['a number that was read as a text', { x: '1' }, { x: 1 }, { x: 2 }, { x: 2 }],
    [
      'a colour stays one value',
      { c: { r: 1, g: 1 } },
      { c: { r: 2, g: 1 } },
      { c: { r: 1, g: 9 } },
      { c: { r: 2, g: 1 } },
    ],
    ['untouched weekdays', { l: [1], x: 0 }, { l: [1], x: 1 }, { l: [2], x: 0 }, { l: [2], x: 1 }],
    [
      'two fields of one entry',
      { l: [a] },
      { l: [{ ...a, on: false }] },
      { l: [{ ...a, days: [3] }] },
      { l: [{ ...a, on: false, days: [3] }] },
    ],
    ['added on both', { l: [a] }, { l: [a, b] }, { l: [a, c] }, { l: [a, b, c] }],
    ['deleted here, edited there', { l: [a, b] }, { l: [a] }, { l: [a, { ...b, on: false }] }, { l: [a] }],
    [
      'deleted there, edited here',
      { l: [a, b] },
      { l: [a, { ...b, on: false }] },
      { l: [a] },
      { l: [a, { ...b, on: false }] },
    ],
    [
      'deleted there, untouched here',
      { l: [a, b] },
      { l: [{ ...a, on: false }, b] },
      { l: [a] },
      { l: [{ ...a, on: false }] },
    ],
    [
      'a new order moves what was on the page',
      { l: [a, b, c] },
      { l: [c, b, a] },
      { l: [d, a, b, c] },
      { l: [d, c, b, a] },
    ],
    ['the place of what is new in a new order', { l: [a, b] }, { l: [b, d, a] }, { l: [a, b] }, { l: [b, d, a] }],
    ['entries that can’t be read', { l: [a] }, { l: [] }, { l: [null, a, 'odd'] }, { l: [null, 'odd'] }],
    [
      'an id of zero',
      { l: [{ id: 0, x: 1 }] },
      { l: [{ id: 0, x: 2 }] },
      { l: [{ id: 0, x: 1, y: 1 }] },
      { l: [{ id: 0, x: 2, y: 1 }] },
    ],
    ['a list that is the record', [a, b], [a, { ...b, on: false }], [a, b, c], [a, { ...b, on: false }, c]],
  ])('keeps %s', (_, opened, mine, fresh, merged) => {
    expect(mergeEdits(opened, mine, fresh)).toEqual(merged)
  })

  it('merges the fields of a record that is named in `records`', () => {
    const [opened, mine, fresh] = [{ s: { x: 1, y: 1 } }, { s: { x: 2, y: 1 } }, { s: { x: 1, y: 3 } }]
    // Without 's' in `records` the result would be the user's whole object, { x: 2, y: 1 }, as for
    // the colour above.
    expect(mergeEdits(opened, mine, fresh, ['s'])).toEqual({ s: { x: 2, y: 3 } })
  })
})

/** A list in the cloud, and what one phone knows of it. */
function aList(first?: readonly Slot[]) {
  const cloud = { list: first }
  const phone = observable.box(first, { deep: false })
  const write = vi.fn(async (next: readonly Slot[]) => {
    cloud.list = next
    return { error: 0 }
  })
  const list = stored<readonly Slot[] | undefined>({
    key: 'list',
    getKnown: () => phone.get(),
    read: async () => cloud.list,
    write,
    show: (record) => runInAction(() => phone.set(record)),
    // Adding to two or more entries is refused (2 to 3, 3 to 4), but a list of three may still be
    // edited, as it doesn't grow.
    check: (next, fresh) => (next.length > 2 && next.length > fresh.length ? 'CONTENT_CANT_EMPTY' : undefined),
  })
  return { cloud, phone, write, list }
}

describe('Draft', () => {
  it('saves only what the user has edited, and follows other phones in all else', async () => {
    const { cloud, phone, list } = aList([a, b])
    const draft = new Draft(entryOf(list, a))
    draft.edit({ on: false })
    cloud.list = [{ ...a, days: [7] }] // another phone, which this one hasn't heard of
    expect(await draft.save()).toBe(true)
    // The save reads the cloud first: `on` differs from the opened record and is kept as edited,
    // `days` doesn't and so becomes [7]. The deleted `b` doesn't return.
    expect(cloud.list).toEqual([{ ...a, on: false, days: [7] }])
    expect(draft.isChanged).toBe(false)
    runInAction(() => phone.set([{ ...a, days: [5] }]))
    // `on` is true again: the save has used up the edit, so the draft follows the phone.
    expect(draft.value).toEqual({ ...a, days: [5] })
  })

  it('writes nothing without a change, and notices that a new entry was saved though the answer is lost', async () => {
    const { cloud, write, list } = aList([a])
    const draft = new Draft(entryOf(list, b))
    // `b` isn't in the list, so it is a new entry and can be saved unedited.
    expect(draft).toMatchObject({ isChanged: false, canSave: true })
    write.mockImplementationOnce(async (next) => {
      cloud.list = next
      throw { error: 4000 } // done, but its answer is lost
    })
    expect(await draft.save()).toBe(true)
    expect(cloud.list).toEqual([a, b])
    expect(await new Draft(entryOf(list, a)).save()).toBe(true)
    // The one call is that for `b`: reading again has shown it in the list, and the unedited `a`
    // needs no write.
    expect(write).toHaveBeenCalledTimes(1)
  })

  it('refuses only changes that break a rule, and changes of unknown records', async () => {
    const toast = vi.spyOn(ToastUtil, 'showToast')
    const full = aList([a, b, c])
    expect(await full.list.change((fresh) => [...fresh, d])).toBe(false)
    expect(await full.list.change((fresh) => fresh.map((one) => ({ ...one, on: false })))).toBe(true)
    const unknown = aList(undefined)
    expect(await unknown.list.change(() => [a])).toBe(false)
    expect(unknown.write).not.toHaveBeenCalled()
    expect(toast).toHaveBeenCalledTimes(2)
  })

  it('keeps edits that are made while it saves, and changes of other phones between two edits', async () => {
    const { cloud, phone, write, list } = aList([a])
    const draft = new Draft(entryOf(list, a))
    draft.edit({ on: false })
    write.mockImplementationOnce(async (next) => {
      // Replaces the draft's `mine` during the write, so `write` in `Draft` sees that it differs
      // and doesn't reset the draft; `days` remains to be saved.
      draft.edit({ days: [3] })
      cloud.list = next
      return { error: 0 }
    })
    expect(await draft.save()).toBe(true)
    expect([cloud.list, draft.isChanged]).toEqual([[{ ...a, on: false }], true])
    expect(draft.value.days).toEqual([3])

    const other = new Draft(entryOf(list, a))
    other.edit({ on: true })
    runInAction(() => phone.set([{ ...a, days: [7] }]))
    other.edit({ on: false }) // it shows the new days by now, and doesn't mean them
    runInAction(() => phone.set([{ ...a, days: [5] }]))
    // The second edit took the record with days [7] as its new starting point. Compared with the
    // older one, [7] would pass for an edit and hide the [5].
    expect(other.value).toEqual({ ...a, on: false, days: [5] })
  })

  it('makes one change after the other', async () => {
    const { cloud, list } = aList([a, b])
    const turnOff = (entry: Slot) => entryOf(list, entry).change((fresh) => ({ ...fresh, on: false }))
    // Each writes the whole list; from the same reading, the later write would turn the other
    // entry on again.
    await Promise.all([turnOff(a), turnOff(b)])
    expect(cloud.list!.map(({ on }) => on)).toEqual([false, false])
  })
})

interface Group {
  id: string
  name: string
}

describe('makeOnce', () => {
  const aCloud = () => {
    const list = [{ id: '1', name: 'Party' }]
    const make = async () => {
      const made = { id: String(list.length + 1), name: 'Party' }
      list.push(made)
      return made
    }
    // Fits the old 'Party' too, so only `known` tells the new record from it.
    const isIt = ({ name }: { name: string }) => name === 'Party'
    return { list, make, isIt, known: [...list], read: async () => [...list] }
  }

  it('finds the record if the answer was lost, at once or at the next press', async () => {
    const cloud = aCloud()
    const lost = async () => (await cloud.make(), Promise.reject({ error: 4000 }))
    expect(await makeOnce<Group>({}, { ...cloud, make: lost })).toEqual({ id: '2', name: 'Party' })

    const wish = {}
    const known = [...cloud.list]
    const silent = (): Promise<never> => Promise.reject(new TypeError('Failed to fetch'))
    await expect(makeOnce<Group>(wish, { ...cloud, known, make: lost, read: silent })).rejects.toEqual({ error: 4000 })
    // `known` includes '3' by now, yet it is returned: what counts is the state at the first press
    // with this wish. Creating once more would make the length 4.
    expect(await makeOnce<Group>(wish, { ...cloud, known: [...cloud.list] })).toMatchObject({ id: '3' })
    expect(cloud.list).toHaveLength(3)
  })

  it('creates one record for several presses, and another one for another name', async () => {
    const cloud = aCloud()
    const wish = {}
    const made = await Promise.all([makeOnce<Group>(wish, cloud), makeOnce<Group>(wish, cloud)])
    expect([made.map(({ id }) => id), cloud.list.length]).toEqual([['2', '2'], 2])
    expect((await makeOnce<Group>(wish, cloud)).id).toBe('2') // the user hasn't waited for the first answer

    const named = (name: string) => ({
      ...cloud,
      isIt: (group: Group) => group.name === name,
      make: async () => ({ id: name, name }),
    })
    // The finished 'Party' doesn't fit `isIt` any more, so the same wish creates another record.
    expect((await makeOnce<Group>(wish, named('Garden'))).id).toBe('Garden') // the name was changed meanwhile
  })

  it('fails if the cloud refuses, and can be tried again', async () => {
    const cloud = aCloud()
    const wish = {}
    await expect(makeOnce<Group>(wish, { ...cloud, make: () => Promise.reject({ error: 500 }) })).rejects.toEqual({
      error: 500,
    })
    // A refusal doesn't use up the wish, so this press creates the record.
    expect(await makeOnce<Group>(wish, cloud)).toMatchObject({ id: '2' })
  })
})

describe('an entry that another phone has deleted', () => {
  it('stays gone, while a new one is added', async () => {
    const toast = vi.spyOn(ToastUtil, 'showToast')
    const { cloud, write, list } = aList([a, b])
    const draft = new Draft(entryOf(list, a))
    const fresh = new Draft(entryOf(list, c))
    cloud.list = [b]
    draft.edit({ on: false })
    expect(await draft.save()).toBe(false)
    expect(toast).toHaveBeenLastCalledWith('Someone else has deleted this')
    expect(write).not.toHaveBeenCalled()
    // `c` was never in the list, so its absence means new, whereas `a` was known when its draft
    // was opened.
    expect(await fresh.save()).toBe(true)
    expect(cloud.list).toEqual([b, c])
  })

  it('is noticed only by an answer that came before the user’s change', async () => {
    const { cloud, phone, list } = aList([a])
    const asking = list.refresh!()
    // Overtakes the refresh, whose answer may still lack `b` and mustn't replace the newer list.
    await list.change((now) => [...now, b])
    await asking
    expect(phone.get()).toEqual([a, b])
    cloud.list = [b]
    await list.refresh!()
    expect(phone.get()).toEqual([b])
  })

  it('doesn’t come back if the page that has created it saves again', async () => {
    const { cloud, list } = aList([a])
    const draft = new Draft(entryOf(list, b))
    expect(await draft.save()).toBe(true)
    cloud.list = [a]
    draft.edit({ on: false })
    // Once saved, `b` counts as an existing entry, so its absence now means deleted, not new.
    expect(await draft.save()).toBe(false)
    expect(cloud.list).toEqual([a])
  })

  it('doesn’t come back by an answer that was requested before a write', async () => {
    const shown = observable.box(1)
    const answers: ((record: number) => void)[] = []
    const record = stored<number>({
      key: 'late',
      getKnown: () => shown.get(),
      // Leaves each request open until the test answers it.
      read: () => new Promise((answer) => answers.push(answer)),
      write: async () => ({ error: 0 }),
      show: (next) => runInAction(() => shown.set(next)),
    })
    const changing = record.change((now) => now + 1)
    // Makes sure that the first answer belongs to the change and the second to the refresh.
    await vi.waitFor(() => expect(answers).toHaveLength(1))
    const asking = record.refresh!() // the cloud answers with what it had then
    answers[0]!(1)
    await changing
    // Still the 1 from before the write; showing it would undo the 2.
    answers[1]!(1)
    await asking
    expect(shown.get()).toBe(2)
  })
})
