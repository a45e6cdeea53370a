import { afterEach, expect, test } from 'vitest'
import { DataStorageUtils } from './DataStorageUtils'
import { endReadAhead, keyValue, readAhead } from './keyValue.web'

afterEach(() => keyValue.clear())

/** Writes an entry as another tab of the browser does, without this one noticing. */
const writeElsewhere = (key: string, value: string): Promise<void> =>
  new Promise((done) => {
    const opening = indexedDB.open('orvane', 1)
    opening.onsuccess = () => {
      const transaction = opening.result.transaction('entries', 'readwrite')
      transaction.objectStore('entries').put(value, key)
      transaction.oncomplete = () => done(opening.result.close())
    }
  })

test('the start reads all entries at once, but newer writes win', async () => {
  for (const key of ['a', 'b']) await keyValue.setItem(key, 'old')
  readAhead()
  expect([await keyValue.getItem('a'), await keyValue.getItem('absent')]).toEqual(['old', null])
  await keyValue.setItem('a', 'new')
  await keyValue.removeItem('b')
  expect([await keyValue.getItem('a'), await keyValue.getItem('b')]).toEqual(['new', null])
  endReadAhead()
  await writeElsewhere('a', 'newest')
  expect(await keyValue.getItem('a')).toBe('newest')
})

test('the second read of an entry during a start gets the newest value, such as tokens renewed by another tab', async () => {
  await keyValue.setItem('tokens', 'old')
  readAhead()
  expect(await keyValue.getItem('tokens')).toBe('old')
  await writeElsewhere('tokens', 'new')
  expect(await keyValue.getItem('tokens')).toBe('new')
})

test('a change builds on what another tab has written since the start', async () => {
  await DataStorageUtils.save('count', 1)
  readAhead()
  expect(await DataStorageUtils.get('count')).toBe(1)
  await writeElsewhere('count', '5')
  await DataStorageUtils.change<number>('count', (old) => old! + 1)
  expect(await DataStorageUtils.get('count')).toBe(6)
})
