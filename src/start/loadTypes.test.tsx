/*
 * Checks which families are loaded over several simulated restarts. The mocked families add their
 * names to `loaded` when their templates are fetched, so a test can read there what a start has
 * loaded, and in which order. The types and the offline switch are shared by the tests, while
 * storage is cleared before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { DataStorageUtils } from '../core/storage/DataStorageUtils'
import type { TemplateRow } from '../things/templates/template'

const loaded: string[] = []
const makeRow = (uiid: number) => ({ uiid }) as TemplateRow
const types: Record<string, TemplateRow[]> = { lamps: [makeRow(1)], doors: [makeRow(2)], plugins: [] }
let isOffline = false
const makeFamily = (name: string) => ({
  name,
  async templates() {
    // Thrown before the name is recorded, so `loaded` lists successful loads only.
    if (isOffline) throw new Error('offline')
    loaded.push(name)
    return { default: types[name]! }
  },
})
vi.mock('./modules', () => ({ families: [makeFamily('lamps'), makeFamily('doors')] }))
vi.mock('./plugins', () => ({ plugins: makeFamily('plugins') }))
const reloadHome = vi.fn()
vi.mock('../things/model/homepage', () => ({ reloadHome }))

/** Loads the module anew, as a restart of the app does. */
async function restart() {
  vi.resetModules()
  loaded.length = 0
  return import('./loadTypes')
}
const makeThings = (...uiids: number[]) => uiids.map((uiid) => ({ itemType: 1, itemData: { extra: { uiid } } }))

beforeEach(() => DataStorageUtils.clear())

test('the next start waits only for the families that the home has', async () => {
  await (await restart()).loadHomeTypes(makeThings(1))
  expect(loaded).toEqual(['lamps', 'doors', 'plugins'])
  const { loadHomeTypes, loadTypesOf } = await restart()
  await loadHomeTypes(makeThings(1, 1))
  expect(loaded).toEqual(['lamps'])
  // Type 2 is neither known nor remembered, so all families are loaded. loadTypesOf stores
  // nothing, so the start after this one still loads lamps alone.
  await loadTypesOf(makeThings(2)) // of another home
  expect(loaded).toContain('doors')
  await (await restart()).loadHomeTypes(makeThings(1))
  expect(loaded).toEqual(['lamps'])
})

test('a start with an unknown device type doesn’t load all families; once a new version knows the type, its family is loaded', async () => {
  await (await restart()).loadHomeTypes(makeThings(1, 6666))
  const next = await restart()
  await next.loadHomeTypes(makeThings(1, 6666))
  // No family owns 6666, so the first start stored lamps, plugins and the number 6666. A
  // remembered number counts as settled, which spares loading doors.
  expect(loaded).toEqual(['lamps', 'plugins'])
  types['doors']!.push(makeRow(6666))
  await next.loadTypes()
  expect(reloadHome).toHaveBeenCalledOnce()
  // Doors owns 6666 now, so lamps and doors replace the stored list.
  await next.loadHomeTypes(makeThings(1, 6666))
  await (await restart()).loadHomeTypes(makeThings(1, 6666))
  expect(loaded).toEqual(['lamps', 'doors'])
})

test('types that couldn’t be loaded are loaded with the next try', async () => {
  const { loadTypesOf } = await restart()
  isOffline = true
  await expect(loadTypesOf(makeThings(2))).rejects.toThrow('offline')
  isOffline = false
  // `once` dropped the failed promise, so this call loads again.
  await loadTypesOf(makeThings(2))
  expect(loaded).toContain('doors')
})
