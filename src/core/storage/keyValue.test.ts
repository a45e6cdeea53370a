import { afterEach, expect, test } from 'vitest'
import { DataStorageUtils } from './DataStorageUtils'
import { endReadAhead, keyValue, readAhead } from './keyValue.web'

afterEach(() => keyValue.clear())

/** What another tab of the browser writes, which this one doesn't hear of. */
const writeElsewhere = (key: string, value: string): Promise<void> =>
  new Promise((done) => {
    const opening = indexedDB.open('orvane', 1)
    opening.onsuccess = () => {
      const transaction = opening.result.transaction('entries', 'readwrite')
      transaction.objectStore('entries').put(value, key)
      transaction.oncomplete = () => done(opening.result.close())
    }
  })

test('a start reads all entries in one go; what is written meanwhile counts', async () => {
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

test('an entry that is read twice during a start is the newest one, such as tokens that another tab has renewed', async () => {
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
