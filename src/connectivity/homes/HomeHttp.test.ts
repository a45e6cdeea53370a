/*
 * Plays a cloud that holds 65 devices and checks how `readThingPages` gets through bad answers.
 * Each test fills `faults`, from which the stubbed `fetch` takes one entry per request, and then
 * `readHome` collects the pages. `asked` shows where each request began, so repeated questions are
 * visible. Fake timers skip the pauses between attempts.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ServerItem } from '../device'
import { HomeHttp } from './HomeHttp'

const size = 65
/**
 * `index` equals the position in the list, so the stub can slice by it.
 */
const lamps = Array.from({ length: size }, (_, index) => ({ itemType: 1, index, itemData: { deviceid: `${index}` } }))
/** What goes wrong with the next requests, in their order. */
let faults: ('lost' | 'busy' | 'empty' | 'hollow' | 'listless' | 'uncounted' | undefined)[]
let asked: number[]

beforeEach(() => {
  vi.useFakeTimers()
  faults = []
  asked = []
  vi.stubGlobal('fetch', async (url: string) => {
    const after = Number(new URL(url, 'http://a.b').searchParams.get('beginIndex') ?? -1)
    asked.push(after + 1)
    const fault = faults.shift()
    if (fault === 'lost') throw new TypeError('no network')
    const thingList: unknown[] = fault === 'empty' ? [] : lamps.slice(after + 1, after + 31)
    // Devices 33, 34 and 59 give way to empty records. The last usable index is then 58, so the
    // next page starts at 59 and has 6 devices: 30 + 27 + 6 = 63.
    if (fault === 'hollow') {
      thingList.splice(3, 2, null, { itemType: 1 })
      thingList.splice(-1, 1, null)
    }
    const data = { ...(fault !== 'uncounted' && { total: size }), ...(fault !== 'listless' && { thingList }) }
    return new Response(JSON.stringify(fault === 'busy' ? { error: 429 } : { error: 0, data }))
  })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/** Loads a home with its devices. Returns how that ended, the size of each page, and the number of devices. */
async function readHome() {
  const things: ServerItem[] = []
  const pages: string[] = []
  const take = (page: ServerItem[], isFirst: boolean, isLast: boolean) => {
    things.push(...page)
    pages.push(`${page.length}${isFirst ? ' first' : ''}${isLast ? ' last' : ''}`)
  }
  // Both outcomes are handled before the clock moves, so a failure is never an unhandled
  // rejection.
  const reading = HomeHttp.readThingPages('home', take).then(
    () => 'whole',
    () => 'failed',
  )
  await vi.advanceTimersByTimeAsync(10_000)
  return { end: await reading, pages, count: things.length }
}

test.each([
  ['nothing is lost', [], [0, 30, 60]],
  ['a page is lost, and the cloud is busy then', [undefined, 'lost', 'busy'], [0, 30, 30, 30, 60]],
  ['a page comes without its things', [undefined, 'empty'], [0, 30, 30, 60]],
  ['the first page comes without its things', ['empty'], [0, 0, 30, 60]],
  ['a page comes without a list', [undefined, undefined, 'listless'], [0, 30, 60, 60]],
  ['a page doesn’t say how many there are', [undefined, 'uncounted'], [0, 30, 30, 60]],
] as const)('all devices of a home are loaded when %s', async (_, wrong, questions) => {
  faults = [...wrong]
  expect(await readHome()).toEqual({ end: 'whole', pages: ['30 first', '30', '5 last'], count: size })
  expect(asked).toEqual(questions)
})

test('empty records hide no other device, and none is loaded twice', async () => {
  faults = [undefined, 'hollow']
  expect(await readHome()).toEqual({ end: 'whole', pages: ['30 first', '27', '6 last'], count: size - 2 })
})

test('loading fails if a page keeps failing; only a second empty page ends the list', async () => {
  // A later page gets three attempts, so three losses use them up.
  faults = [undefined, 'lost', 'lost', 'lost']
  expect(await readHome()).toMatchObject({ end: 'failed', count: 30 })
  faults = [undefined, 'empty', 'empty']
  expect(await readHome()).toMatchObject({ end: 'whole', count: 30 })
  // The first page has no pauses to go through, so one loss is enough.
  faults = ['lost'] // nothing is lost with it, and the caller tries again
  expect(await readHome()).toMatchObject({ end: 'failed', count: 0 })
})
