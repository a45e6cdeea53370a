/*
 * Checks two rules: a simulated module's call rejects with its module and operation when no line
 * is open, and network watchers follow `changePhone` until they are stopped.
 */
import { expect, test, vi } from 'vitest'
import { MatterSdkModule } from '../matter'
import { watchNetwork } from '../network'
import { changePhone } from './phone'

test('without a simulator, simulated modules reject with their name', async () => {
  await expect(MatterSdkModule.stopSearchMatterDevice()).rejects.toThrow('MatterSdkModule/stopSearchMatterDevice')
})

test('the network follows the panel', async () => {
  const seen: boolean[] = []
  const stop = watchNetwork(({ isInternetReachable }) => seen.push(isInternetReachable))
  await vi.waitFor(() => expect(seen).toEqual([true]))
  changePhone({ network: 'local' })
  changePhone({ network: 'wifi' })
  stop()
  // These changes come after `stop`, so they must not add to `seen`.
  changePhone({ network: 'none' })
  changePhone({ network: 'wifi' })
  expect(seen).toEqual([true, false, true])
})
