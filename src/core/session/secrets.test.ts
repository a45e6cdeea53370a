/*
 * Makes reads fail or spoils stored records, then lets a further `change` show what has survived.
 * Both storages are shared by the tests, so they are emptied after each one.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { keyValue } from '../storage/keyValue'
import { secureStorage } from '../storage/secureStorage'
import { secrets } from './secrets'

const addToRecord = (entry: object) => secrets.change<object>('map', (old) => ({ ...old, ...entry }))

afterEach(async () => {
  vi.restoreAllMocks()
  await secrets.clear()
  await keyValue.removeMany(await keyValue.getAllKeys())
})

test.each([
  ['secret', secureStorage],
  ['mark', keyValue],
])('nothing is lost if a %s can’t be read for a moment', async (_what, storage) => {
  await addToRecord({ a: 1, b: 2 })
  // Fails once, so the next try, 100 ms later, succeeds. If the failure counted as a missing
  // record, only { c: 3 } would be left.
  const read = vi.spyOn(storage, 'getItem').mockRejectedValueOnce(new Error('locked'))
  await addToRecord({ c: 3 })
  read.mockRejectedValueOnce(new Error('locked'))
  expect(await secrets.get('map')).toEqual({ a: 1, b: 2, c: 3 })
})

test('a damaged record can be replaced', async () => {
  await addToRecord({ a: 1 })
  await secureStorage.setItem('map', '{"a":')
  await addToRecord({ c: 3 })
  expect(await secrets.get('map')).toEqual({ c: 3 })

  // Spoils the record one level deeper: where protected entries lie in the plain storage, the
  // stored text itself is replaced.
  const [key] = (await keyValue.getAllKeys()).filter((name) => name.startsWith('secure:'))
  if (key) await keyValue.setItem(key, 'AAAA.no cipher')
  else await secureStorage.setItem('map', 'no JSON')
  await addToRecord({ d: 4 })
  expect(await secrets.get('map')).toEqual({ d: 4 })
})

test('wiping the app deletes the records of all users and versions', async () => {
  await secrets.replace('identity', () => 'key')
  await secrets.clear()
  // Asks the protected storage directly, as `secrets.get` also gives null for a record that has
  // merely lost its mark.
  expect(await secureStorage.getItem('identity')).toBeNull()
})
