/*
 * Runs `DataStorageUtils` on the real `keyValue` and makes single calls of it fail where a storage
 * error is needed. Many tests start writes without awaiting them, because `get` and `clear` wait
 * for the queued ones themselves. The entries outlive a test, so each one ends with `clear`, after
 * the mocks are gone.
 */
import { NativeModules } from 'react-native'
import { afterEach, expect, test, vi } from 'vitest'
import { withLock } from '../../native/locks'
import { waiting } from '../log/sink'
import { DataStorageUtils } from './DataStorageUtils'
import { keyValue } from './keyValue'
import { secureStorage } from './secureStorage'

afterEach(async () => {
  vi.restoreAllMocks()
  await DataStorageUtils.clear()
})

// Falsy values survive because the stored text is tested, not the value: '' is kept as two
// quotation marks and 0 as "0", both of which are non-empty texts.
test.each(['a "text"', '', 0, false, [1, { a: null }], { a: { b: 1 } }])('%j reads back as it was', async (value) => {
  expect(await DataStorageUtils.get('key')).toBeNull()
  await DataStorageUtils.save('key', value)
  expect(await DataStorageUtils.get('key')).toEqual(value)
})

test('a value without a JSON form leaves an empty entry', async () => {
  const circle: { self?: object } = {}
  circle.self = circle
  // `JSON.stringify` throws for the circle and gives undefined for undefined. Both end as an empty
  // text, which reads as null although the key exists.
  await DataStorageUtils.save('circle', circle)
  await DataStorageUtils.save('nothing', undefined)
  expect(await DataStorageUtils.get('circle')).toBeNull()
  expect([await DataStorageUtils.hasKeys('circle'), await DataStorageUtils.hasKeys('other')]).toEqual([true, false])
  expect((await DataStorageUtils.getAllKey()).sort()).toEqual(['circle', 'nothing'])
})

test('overlapping updates are all merged, one level deep', async () => {
  const updates = [{ a: 1, deep: { x: 1 } }, { b: 2, deep: { y: 2 } }, { a: 3 }]
  const writes = updates.map((update) => DataStorageUtils.update('key', update))
  // The second `deep` replaces the first, so `x` is gone, while `b` stays and the last `a` wins.
  const merged = { a: 3, b: 2, deep: { y: 2 } }
  expect(await DataStorageUtils.get('key')).toEqual(merged)
  await Promise.all(writes)
  await Promise.all([1, 2].map(() => DataStorageUtils.change<number>('count', (old) => (old ?? 0) + 1)))
  expect(await DataStorageUtils.get('count')).toBe(2)
  await DataStorageUtils.update('key', 'text')
  expect(await DataStorageUtils.get('key')).toBe('text')
})

test('a change begins with what another tab has just stored', async () => {
  await withLock('stored count', async () => {
    // Not awaited, as the change can't end before this lock is released. It must read after it
    // gets its turn: 5 becomes 6, whereas a value read earlier would give 1.
    void DataStorageUtils.change<number>('count', (old) => (old ?? 0) + 1)
    await new Promise((done) => setTimeout(done, 10))
    await keyValue.setItem('count', '5')
  })
  expect(await DataStorageUtils.get('count')).toBe(6)
})

test('an unreadable entry counts as missing, and only its key is logged', async () => {
  await keyValue.setItem('token', '{"at":"secret')
  // Empties the shared log in place, so that just the two failures below are compared. They hold
  // the error's name but not its message, which can quote the stored text.
  waiting.length = 0
  expect(await DataStorageUtils.get('token')).toBeNull()
  vi.spyOn(keyValue, 'getItem').mockRejectedValueOnce(new Error('disk'))
  expect(await DataStorageUtils.get('token')).toBeNull()
  expect(waiting.map(({ source }) => source)).toEqual([
    'DataStorageUtils cannot be read token SyntaxError',
    'DataStorageUtils cannot be read token Error',
  ])
})

test('an update fails and changes nothing if the old value can’t be read', async () => {
  await DataStorageUtils.save('key', { a: 1 })
  // Hits the read inside `update`, which throws before anything is written. Taken for null, it
  // would make { b: 2 } the whole entry.
  vi.spyOn(keyValue, 'getItem').mockRejectedValueOnce(new Error('disk'))
  await expect(DataStorageUtils.update('key', { b: 2 })).rejects.toThrow('disk')
  expect(await DataStorageUtils.get('key')).toEqual({ a: 1 })
})

test('a failed write rejects, and doesn’t stop later ones', async () => {
  vi.spyOn(keyValue, 'setItem').mockRejectedValueOnce(new Error('full'))
  // Both writes are queued before the first one fails, so the second shows that the queue goes on
  // after a rejection.
  const writes = [DataStorageUtils.save('key', 1), DataStorageUtils.save('key', 2)]
  await expect(writes[0]).rejects.toThrow('full')
  expect(await DataStorageUtils.get('key')).toBe(2)
})

test('`clear` also deletes what is still being written, and ignores errors of the old storage', async () => {
  NativeModules['AsyncLocalStorage'] = { clear: () => Promise.reject(new Error('gone')) }
  // These two are still queued when `clear` starts. If it listed the keys without waiting for
  // them, they could be written after the deletion.
  void DataStorageUtils.save('a', 1)
  void DataStorageUtils.update('b', { c: 1 })
  await DataStorageUtils.clear()
  expect(await DataStorageUtils.getAllKey()).toEqual([])
  delete NativeModules['AsyncLocalStorage']
})

test('secrets aren’t readable in the plain storage', async () => {
  await secureStorage.setItem('token', 'secret')
  expect(await secureStorage.getItem('token')).toBe('secret')
  for (const key of await keyValue.getAllKeys()) expect(await keyValue.getItem(key)).not.toContain('secret')
  await secureStorage.removeItem('token')
  expect(await secureStorage.getItem('token')).toBeNull()
})
