import { cleanup, render } from '@testing-library/react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, expect, test, vi } from 'vitest'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { pressBackKey } from '../../../ui/overlays/backKey'
import OneClickAddScreen from './OneClickAddScreen'

vi.spyOn(PairBurPointUtils, '_getFunctionByPairType').mockReturnValue()
const question = { close: vi.fn() }
const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue(question as never)
afterEach(cleanup)

test('its search has ended when the page below begins the next one', () => {
  const calls: string[] = []
  const note = (name: string) => () => void calls.push(name)
  const search = { addListener: vi.fn(), clearTask: note('end'), update: vi.fn(), pair: vi.fn() }
  const pairInfo = { ssid: 'Home', bssid: '', password: 'sunflower' }
  const params = { pairInfo, espOrBleDevice: [], mulEspPairingProgress: search, apDevicePairQueue: [] }
  const navigation = { setOptions: vi.fn(), isFocused: () => true, addListener: () => vi.fn(), goBack: note('back') }
  const props = { navigation, route: { key: 'k', name: 'OneClickAddScreen', params } }
  const { unmount } = render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <OneClickAddScreen {...(props as any)} />
    </SafeAreaInsetsContext>,
  )
  pressBackKey()
  ask.mock.calls[0]![0].confirmCallBack!()
  unmount()
  expect(calls).toEqual(['end', 'back'])
  expect(question.close).toHaveBeenCalled()
})
