import { expect, test, vi } from 'vitest'
import { tryAgain } from './leave'

test.each([
  ['over the home Wi-Fi begins with the Wi-Fi', 8, 1],
  ['of a device known from a code begins with the code', 3, 2],
])('the next try %s', (_, pairType, count) => {
  const names = ['Home', 'ScanQrCodeScreen', 'ChooseWifiScreen', 'PairErrorScreen']
  const navigation = { getState: () => ({ routes: names.map((name) => ({ key: name, name })) }), pop: vi.fn() }
  tryAgain(navigation as never, pairType)
  expect(navigation.pop).toHaveBeenCalledWith(count)
})
