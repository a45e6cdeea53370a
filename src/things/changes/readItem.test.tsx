/*
 * Checks how cloud records are sorted into whole and incomplete ones. The home knows a timer and a
 * rate for the lamp, and neither for the plug. `getSingleThing` is replaced by a fake that serves
 * `answers`, so each test sets `answers` before it reads.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { incompleteAnswer } from '../../connectivity/http/failure'
import { aHome } from '../kits/aHome'
import type { Params } from '../templates/template'
import { readItem, readItems } from './readItem'

/** What the cloud answers, one after the other; the last answer stays. */
let answers: Params[][]
const asked = vi.fn()
const lamp = { itemType: 1, deviceid: 'lamp' }
const plug = { itemType: 1, deviceid: 'plug' }

beforeEach(() => {
  const known = { deviceid: 'lamp', params: { timers: [{ mId: 'a' }] }, tags: { rate: 1 } }
  aHome([], { uiid: 1, ...known }, { uiid: 1, deviceid: 'plug' })
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async ({ thingList }) => {
    asked(...thingList.map(({ id }) => id))
    const items = answers.length > 1 ? answers.shift()! : answers[0]!
    return { thingList: items.map((itemData) => ({ itemType: 1, itemData, index: 0 })) }
  })
})
// `asked` is shared by both tests; without this, calls from the first would appear in the exact
// list that the second expects.
afterEach(() => vi.clearAllMocks())

const whole = { deviceid: 'lamp', params: { timers: [] }, tags: { rate: 2 } }
const half = { deviceid: 'lamp', params: {} }

it('refuses an answer without a field that this phone has known; a field that it has never known is empty', async () => {
  answers = [[whole], [half]]
  expect((await readItem(lamp, 'params.timers', 'tags.rate'))['params']).toEqual({ timers: [] })
  await expect(readItem(lamp, 'tags')).rejects.toBe(incompleteAnswer)
  // Here `params` exists but lacks the key `timers`, while this phone knows one timer. The first
  // read passed because its empty list was present.
  await expect(readItem(lamp, 'params.timers')).rejects.toBe(incompleteAnswer)
  answers = [[{ deviceid: 'plug' }]]
  expect(await readItem(plug, 'tags.rate', 'deviceFeature')).toMatchObject({ tags: {}, deviceFeature: [] })
  // Without a record, `whole` and `half` both stay empty, which ends in 405.
  answers = [[]]
  await expect(readItem(plug, 'tags')).rejects.toEqual({ error: 405 })
})

it('leaves out incomplete records if many are read', async () => {
  answers = [[half, { deviceid: 'plug', tags: { rate: 3 } }]]
  expect([...(await readItems([lamp, plug], 'tags.rate')).keys()]).toEqual(['plug'])
  expect(asked.mock.calls).toEqual([['lamp', 'plug']])
})
