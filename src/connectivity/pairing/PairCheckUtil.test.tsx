/*
 * Runs the pairing helpers on plain values: the check of a Wi-Fi name and password, the reading of
 * pair modes, the numbering and sorting of errors, and the way back from a pairing page. Nothing
 * is mocked, and most cases are table rows that share one set of assertions.
 */
import { expect, test } from 'vitest'
import { PAIR_TYPE } from './PAIR_TYPE'
import { PairCheckUtil } from './PairCheckUtil'
import { getFailureKind, PairErrorCode } from './PairErrorCode'
import { PairUtils } from './PairUtils'

const { FAST_MODE, AP, BLUE_TOOTH, P2P_PAIR, FUSE_PAIR } = PAIR_TYPE
const text = (length: number) => 'a'.repeat(length)

// Only the first fault in the checking order comes back. A 7-byte password over Bluetooth is below
// the minimum of 8, yet counts as PASSWORD_OVERSIZE; 30 + 21 = 51 bytes break the QR code's joint
// limit of 50, which the name's check reports first. Kind 99 has no limits, so no length fits.
test.each([
  ['', '', FAST_MODE, 'SSID_EMPTY'],
  ['VELMO-1000a90b01', '', FAST_MODE, 'IS_VELMO_SSID'],
  ['Home', '', FAST_MODE, 'PASSWORD_EMPTY'],
  ['Home5G', 'sunflower', FAST_MODE, 'SSID_CONTAIN_5G'],
  ['Home5g', 'sunflower', FAST_MODE, 'CORRECT'],
  ['Home', '向日葵', FAST_MODE, 'PASSWORD_CONTAIN_CHINESE'],
  ['Home', 'sun flower', FAST_MODE, 'PASSWORD_CONTAIN_BLANK'],
  [text(32), 'sunflower', FAST_MODE, 'CORRECT'],
  [text(32), 'sunflower', AP, 'SSID_OVERSIZE'],
  ['家'.repeat(11), 'sunflower', FAST_MODE, 'SSID_OVERSIZE'], // 33 bytes
  ['Home', text(64), FUSE_PAIR, 'PASSWORD_OVERSIZE'],
  ['Home', text(7), BLUE_TOOTH, 'PASSWORD_OVERSIZE'],
  ['Home', text(8), BLUE_TOOTH, 'CORRECT'],
  [text(30), text(20), P2P_PAIR.QR_CODE, 'CORRECT'],
  [text(30), text(21), P2P_PAIR.QR_CODE, 'SSID_OVERSIZE'],
  ['Home', 'sunflower', 99, 'SSID_OVERSIZE'],
])('%s with %s for kind %i: %s', (ssid, password, kind, result) => {
  expect(PairCheckUtil.checkWifiValidity(ssid, password, kind)).toBe(result)
})

test.each([
  ['1,2', [1, 2], 1, 2],
  [[3, 0], [3, 0], 0, 3],
  [4, [4], 0, 4],
  ['', [], 0, 2],
  [undefined, [], 0, 2],
])('the modes of %j', (pairMode, all, ap, ble) => {
  expect(PairUtils.getPairMode(pairMode)).toEqual(all)
  expect([PairUtils.getApPairMode(pairMode), PairUtils.getBlePairMode(pairMode)]).toEqual([ap, ble])
})

test('each error has its own code', () => {
  const { ESP_PAIR, AP_PAIR } = PairErrorCode.getErrorCode()
  // Codes follow from position: 2000 + 100 × the group's place + the entry's place, so moving an
  // entry in the table breaks these numbers.
  expect(Object.values(ESP_PAIR).map(({ CODE }) => CODE)).toEqual([2101, 2102, 2103, 2104, 2105, 2106, 2107])
  expect([AP_PAIR.ApPairTimeout.CODE, AP_PAIR.OLD_AP.ConnectToDeviceWifiFail.CODE]).toEqual([2201, 2301])
})

test.each([
  [30011, 'others'],
  [30012, 'refused'],
  [6000, 'noCloud'],
])('a registration that ends in %i is explained as %s; factory information says nothing of an owner', (code, kind) => {
  const { AP_PAIR } = PairErrorCode.getErrorCode()
  expect(getFailureKind(AP_PAIR.OLD_AP.RegisterDeviceToServerFail, code)).toBe(kind)
  // This entry's kind is "refused", not "unregistered", so 30011 isn't taken to mean another
  // account here.
  expect(getFailureKind(AP_PAIR.GetDeviceMetaFromServerFail, code)).toBe(code === 6000 ? 'noCloud' : 'refused')
})

test('cancelling leads back to the page for adding devices, if that is open', () => {
  const stack = (...names: string[]) => ({ getState: () => ({ routes: names.map((name) => ({ name })) }) }) as never
  expect(PairUtils.getBackRouterKey(stack('HomePageScreen', 'AddDeviceScreen', 'ApPairingScreen'))).toBe(
    'AddDeviceScreen',
  )
  expect(PairUtils.getBackRouterKey(stack('HomePageScreen', 'FastPairingScreen'))).toBe('Home')
  // A navigation object without `getState` must not throw.
  expect(PairUtils.getBackRouterKey({} as never)).toBe('Home')
})
