/*
 * Renders the search page with a fake navigation object and one fake search, and checks when
 * leaving and returning starts or stops searching. The test plays the navigator by emitting
 * 'focus' and 'blur', and plays the search by calling the listener that the page has registered.
 */
import { act, cleanup, render, screen } from '@testing-library/react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, expect, test, vi } from 'vitest'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { phone } from '../../../native/phone'
import { searchKinds } from './FoundDevices'
import FusePairSearchScreen from './FusePairSearchScreen'
import type { FoundDevice } from './PairProgress'

vi.spyOn(PairBurPointUtils, '_getFunctionByPairType').mockReturnValue()
/**
 * Every start gets this same object, so its counts run over the whole test.
 */
const search = { addListener: vi.fn(), clearTask: vi.fn(), pair: vi.fn() }
const create = vi.spyOn(searchKinds.esp, 'create').mockReturnValue(search as never)
const { os } = phone
afterEach(() => {
  cleanup()
  phone.os = os
})

test('a user who returns to the page sees what is being added, and devices added by an earlier search', () => {
  phone.os = 'ios' // it doesn't look for hotspots
  vi.spyOn(searchKinds.ble, 'isAvailable').mockReturnValue(false)
  const listeners: [event: string, listen: () => void][] = []
  const addListener = (...listener: (typeof listeners)[number]) => {
    listeners.push(listener)
    return () => undefined
  }
  // Wrapped in act() so that the page has rendered the result before the next check.
  const emit = (name: string) => act(() => listeners.forEach(([event, listen]) => event === name && listen()))
  const navigation = { setOptions: vi.fn(), isFocused: () => true, addListener }
  const lamp = { type: 'ble', status: 'reslove', deviceid: 'lamp', name: 'Night light' } as const
  const params = { pairInfo: { ssid: 'Home', bssid: '', password: 'sunflower' }, added: [lamp] }
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <FusePairSearchScreen {...({ navigation, route: { key: 'k', params } } as any)} />
    </SafeAreaInsetsContext>,
  )
  screen.getByText('Night light')
  const coverPage = () => emit('blur')
  const comeBack = () => emit('focus')
  // Takes the listener registered last, which belongs to the search that is running.
  const report = (status: FoundDevice['status']) =>
    act(() => search.addListener.mock.lastCall![0]({ type: 'esp', deviceid: 'a', name: 'Plug', status }))
  report('pending')
  coverPage()
  comeBack()
  screen.getByText('Plug')
  // Plug is pending, so the blur only waits and the focus cancels that wait: still one search,
  // never stopped.
  expect([create.mock.calls.length, search.clearTask.mock.calls.length]).toEqual([1, 0])
  coverPage()
  report('reslove') // the password isn't sent out unseen
  expect(search.clearTask).toHaveBeenCalledOnce()
  comeBack()
  // Nothing was running any more, so the return starts a second search.
  expect(create).toHaveBeenCalledTimes(2)
})
