import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DataStorageUtils } from './DataStorageUtils'
import { keyValue } from './keyValue'
import { startNames } from './startNames'
import { storage } from './storage'

let names = ''
beforeEach(() => {
  names = ''
  vi.spyOn(startNames, 'read').mockImplementation(async () => names)
  vi.spyOn(startNames, 'save').mockImplementation(async (next) => void (names = next))
})
afterEach(async () => {
  vi.restoreAllMocks()
  keyValue.endStart()
  await keyValue.clear()
})

/** A start that has asked for these; the next one has them ready. */
async function startWith(...keys: string[]): Promise<void> {
  keyValue.beginStart()
  for (const key of keys) await keyValue.getItem(key)
  keyValue.endStart()
}

test('a start reads in one go what the last one has asked for, and each entry once', async () => {
  await keyValue.setItem('a', 'old')
  await keyValue.setItem('b', 'kept')
  await startWith('a', 'b', 'absent')
  const readAll = vi.spyOn(storage, 'getMany')
  keyValue.beginStart()
  expect(await keyValue.getItem('absent')).toBeNull()
  expect(await keyValue.getItem('a')).toBe('old')
  expect(readAll).toHaveBeenCalledOnce()
  await keyValue.setItem('a', 'new')
  await keyValue.setItem('b', 'new')
  expect([await keyValue.getItem('a'), await keyValue.getItem('b')]).toEqual(['new', 'new'])
})

test('a change builds on what is stored now, not on what was read early', async () => {
  await DataStorageUtils.save('count', 1)
  await startWith('count')
  const reading = vi.spyOn(storage, 'getMany').mockResolvedValue({ count: '0' })
  keyValue.beginStart()
  await DataStorageUtils.change<number>('count', (old) => old! + 1)
  expect(await DataStorageUtils.get('count')).toBe(2)
  expect(reading).toHaveBeenCalled()
})

test('where nothing can be read early, each entry is read by itself', async () => {
  await keyValue.setItem('a', 'there')
  await startWith('a')
  vi.spyOn(storage, 'getMany').mockRejectedValue(new Error('disk'))
  keyValue.beginStart()
  expect(await keyValue.getItem('a')).toBe('there')
})

test('a start doesn’t write what is there already, unless it has changed meanwhile', async () => {
  await keyValue.setItem('a', 'old')
  keyValue.beginStart()
  await keyValue.setItem('a', 'old')
  await keyValue.removeItem('absent')
  keyValue.endStart()
  keyValue.beginStart()
  await keyValue.getItem('b')
  const write = vi.spyOn(storage, 'setItem')
  const remove = vi.spyOn(storage, 'removeItem')
  await keyValue.removeItem('absent')
  for (const value of ['old', 'new', 'old']) await keyValue.setItem('a', value)
  expect([write.mock.calls, remove.mock.calls]).toEqual([
    [
      ['a', 'new'],
      ['a', 'old'],
    ],
    [],
  ])
  expect(await keyValue.getItem('a')).toBe('old')
})
