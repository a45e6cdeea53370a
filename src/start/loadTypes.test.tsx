import { beforeEach, expect, test, vi } from 'vitest'
import { DataStorageUtils } from '../core/storage/DataStorageUtils'
import type { TemplateRow } from '../things/templates/template'

const loaded: string[] = []
let isOffline = false
function family(name: string, uiid: number) {
  const rows = [{ uiid } as TemplateRow]
  const templates = async () => {
    if (isOffline) throw new Error('offline')
    loaded.push(name)
    return { default: rows }
  }
  return { name, templates }
}
vi.mock('./modules', () => ({ families: [family('lamps', 1), family('doors', 2)] }))
vi.mock('./plugins', () => ({ plugins: { name: 'plugins', templates: async () => ({ default: [] }) } }))

/** As after a restart of the app. */
async function begin() {
  vi.resetModules()
  loaded.length = 0
  return import('./loadTypes')
}
const things = (...uiids: number[]) => uiids.map((uiid) => ({ itemType: 1, itemData: { extra: { uiid } } }))

beforeEach(() => DataStorageUtils.clear())

test('the next start waits only for the families that the home has', async () => {
  await (await begin()).loadTypesOf(things(1))
  expect(loaded).toEqual(['lamps', 'doors'])
  const { loadTypesOf } = await begin()
  await loadTypesOf(things(1, 1))
  expect(loaded).toEqual(['lamps'])
  await loadTypesOf(things(1, 2)) // a new device of another family
  expect(loaded).toContain('doors')
})

test('what couldn’t be fetched is asked for again', async () => {
  const { loadTypesOf } = await begin()
  isOffline = true
  await expect(loadTypesOf(things(2))).rejects.toThrow('offline')
  isOffline = false
  await loadTypesOf(things(2))
  expect(loaded).toContain('doors')
})
