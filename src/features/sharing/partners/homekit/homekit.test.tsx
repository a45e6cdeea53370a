/*
 * Drives the page that adds accessories with a fake native module, whose requests stay pending
 * until the test settles them. `asked` gets one entry for each call of addAccessory, so a new
 * entry before the last one is settled would reveal two requests at once.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { NativeModules } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { expect, test, vi } from 'vitest'
import { I18n } from '../../../../core/texts/I18n'
import HomeKitAddDeviceScreen from './HomeKitAddDeviceScreen'

test('accessories are added to HomeKit one after the other, also when one is tried again', async () => {
  const asked: { id: string; end(isAdded: boolean): void }[] = []
  const addAccessory = (_: string, id: string) =>
    new Promise<void>((done, fail) => asked.push({ id, end: (isAdded) => (isAdded ? done() : fail(new Error(id))) }))
  const accessories = ['Lamp', 'Plug', 'Fan'].map((name) => ({ id: name, name }))
  NativeModules['HomeKitManager'] = { getAccessories: async () => accessories, addAccessory }
  const setOptions = vi.fn()
  const navigation = { setOptions, addListener: () => () => undefined, isFocused: () => true }
  const route = { key: '', params: { home: { id: 'home', name: 'Home', isPrimary: true } } }
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <HomeKitAddDeviceScreen navigation={navigation as never} route={route as never} />
    </SafeAreaInsetsContext>,
  )
  await screen.findByText('Lamp')
  for (const box of screen.getAllByRole('checkbox')) fireEvent.click(box)
  // The page hands its button to the navigation header through setOptions, so the test renders the
  // header from the latest call.
  const header = render(setOptions.mock.lastCall![0].headerRight())
  fireEvent.click(header.getByRole('button', { name: I18n.t('ADD') }))
  // Settles the newest request, which is the pending one as long as they run one by one.
  const end = (isAdded: boolean) => act(async () => asked.at(-1)!.end(isAdded))
  await act(async () => undefined)
  await end(false)
  fireEvent.click(screen.getByRole('button', { name: /^Lamp/ }))
  await act(async () => undefined)
  // Lamp has failed and was pressed again, but Plug is still pending, so the new try has to wait.
  expect(asked.map(({ id }) => id)).toEqual(['Lamp', 'Plug'])
  // Settles Plug, the second try of Lamp, and Fan, in this order: the retry goes ahead of Fan.
  for (let count = 0; count < 3; count++) await end(true)
  expect(asked.map(({ id }) => id)).toEqual(['Lamp', 'Plug', 'Lamp', 'Fan'])
  expect(screen.getAllByText(I18n.t('HOMEKIT_ADDED'))).toHaveLength(3)
})
