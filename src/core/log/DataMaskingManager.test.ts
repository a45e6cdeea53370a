/*
 * Checks how the list of secrets survives restarts, its size limit and storage failures, and how
 * listed texts turn into digests. Each case builds its own managers with restart(), so one manager
 * learns of another's secrets only through the storage.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { secrets } from '../session/secrets'
import { keyValue } from '../storage/keyValue'
import { secureStorage } from '../storage/secureStorage'
import { md5Hex } from '../util/crypto'
import { DataMaskingManager } from './DataMaskingManager'
import { waiting } from './sink'

/** What the app has after a restart. */
const restart = () => new (DataMaskingManager.constructor as new () => typeof DataMaskingManager)()

afterEach(async () => {
  vi.restoreAllMocks()
  waiting.length = 0
  await secrets.delete('data_masking')
})

test('the newest 200 secrets stay after a restart, only in the protected storage', async () => {
  const manager = restart()
  await manager.addSensitiveData(Array.from({ length: 200 }, (_, n) => `secret ${n}`))
  // Only a, é and b are new and usable: 200 + 3 = 203, so secret 0 to secret 2 drop out. Removing
  // secret 100 then leaves 199.
  await manager.addSensitiveData(['a', 'é', 'a', '', ' ', 7, null, 'secret 5', 'b'])
  await manager.removeSensitiveData(['secret 100', 'unknown'])
  const next = restart()
  await next.init()
  expect(next.maskingList).toHaveLength(199)
  expect(next.maskingList.slice(0, 2)).toEqual(['secret 3', 'secret 4'])
  expect(next.maskingList.slice(-3)).toEqual(['a', 'é', 'b'])
  expect(await keyValue.getItem('data_masking')).toBeNull()

  await next.clear()
  expect([next.maskingList, await secureStorage.getItem('data_masking')]).toEqual([[], null])
})

test('secrets added while the stored list is loading are kept with it', async () => {
  await restart().addSensitiveData(['old'])
  const manager = restart()
  // Both calls await the one promise that init keeps and read maskingList after it, so neither
  // overwrites the stored list or the other's text.
  await Promise.all([manager.addSensitiveData(['one']), manager.addSensitiveData(['two'])])
  expect(manager.maskingList).toEqual(['old', 'one', 'two'])
})

test.each([
  ['is damaged', () => vi.spyOn(secureStorage, 'getItem').mockResolvedValue('{"a')],
  ['can’t be read', () => vi.spyOn(secureStorage, 'getItem').mockRejectedValue(new Error('locked'))],
])('a list that %s counts as empty', async (_what, prepare) => {
  // A list is stored first, so that an empty result comes from the failed read. setuped must still
  // turn true, or no entry would reach a log file.
  await restart().addSensitiveData(['old'])
  prepare()
  const manager = restart()
  await manager.init()
  expect([manager.setuped, manager.maskingList]).toEqual([true, []])
})

test('a full storage keeps the list in memory', async () => {
  vi.spyOn(secureStorage, 'setItem').mockRejectedValue(new Error('full'))
  const manager = restart()
  await manager.addSensitiveData(['secret'])
  expect(manager.maskingString('a secret')).toBe(`a ${md5Hex('secret')}`)
})

test('a secret that begins with an older one is hidden completely', async () => {
  const manager = restart()
  // Replacing 1234567 first would leave its digest followed by a readable 8.
  await manager.addSensitiveData(['1234567', '12345678'])
  expect(manager.maskingString('12345678')).toBe(md5Hex('12345678'))
})
