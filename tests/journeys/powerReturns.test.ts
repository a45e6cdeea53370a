/*
 * Plays out on a phone's page how a user sets what devices do when power returns, then checks what
 * the simulated device has stored. The shared helper gets past the device's page to its settings,
 * each test makes its choice and saves, and `paramsOf` is polled until the change arrives. In two
 * of the tests another phone reports new values while the form is still open, so a save has to
 * merge with them rather than overwrite them.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { waitForNetwork } from '../../simulator/http/lag'
import { openDevice, openHome, press } from './atHome'
import { called, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
const paramsOf = (name: string) => find(name).itemData['params']
/** Opens a device's settings. Declines the automatic updates that its page may offer first. */
async function openSettingsUnasked(phone: Page, room: string, name: string): Promise<void> {
  await openDevice(phone, room, name)
  // The device's own params tell whether the offer appears; without it there would be no such
  // button to press.
  if (find(name).itemData['params'].autoUpgrade) await press(phone, 'Not now')
  await press(phone, 'Settings')
  await phone.getByRole('heading', { name: 'Settings', exact: true }).waitFor()
}

test('a switch can be set to turn on with a delay when power returns', async () => {
  const phone = await openHome(simulator)
  await openSettingsUnasked(phone, 'Bedroom', 'Wardrobe light')
  await press(phone, 'When power returns')
  await phone.getByRole('radio', { name: called('On') }).click()
  await phone.getByRole('switch', { name: 'Turn on with a delay' }).click()
  await press(phone, 'Delay')
  // Two steps up on the last slider bring the label to 1.5 s, which the device stores in
  // milliseconds as `width: 1500`.
  const seconds = phone.getByRole('slider', { name: 'Value' }).last()
  await seconds.press('ArrowUp')
  await seconds.press('ArrowUp')
  await press(phone, 'Save')
  await phone.getByRole('button', { name: 'Delay, 1.5 s' }).waitFor()
  // The first Save takes the delay back to the form; this one sends the form to the device.
  await press(phone, 'Save')
  await expect
    .poll(() => paramsOf('Wardrobe light').configure[0])
    .toEqual({ outlet: 0, startup: 'on', enableDelay: 1, width: 1500 })
  await phone.getByRole('heading', { name: 'Settings', exact: true }).waitFor()
  await press(phone, 'When power returns')
  await phone.getByRole('radio', { name: called('On'), checked: true }).waitFor()
  await phone.getByText('1.5 s', { exact: true }).waitFor()
})

test('changing what one channel does when power returns keeps the other channels’ settings', async () => {
  const phone = await openHome(simulator)
  await openSettingsUnasked(phone, 'Living room', 'Ceiling lights')
  await press(phone, 'When power returns')
  await press(phone, 'Film')
  await phone.getByRole('radio', { name: called('On') }).click()
  // The index serves as the outlet, so the third entry is `{ outlet: 2, startup: 'stay' }`.
  const told = ['off', 'off', 'stay', 'off'].map((startup, outlet) => ({ outlet, startup }))
  simulator.world.report(find('Ceiling lights'), { configure: told })
  // This label shows that the report has reached the open form. Saving earlier could send the
  // other channels' old states.
  await phone.getByText('As before').waitFor()
  await press(phone, 'Save')
  const readStartupStates = () =>
    paramsOf('Ceiling lights').configure.map(({ startup }: { startup: string }) => startup)
  await expect.poll(readStartupStates).toEqual(['off', 'on', 'stay', 'off'])

  await phone.getByRole('heading', { name: 'Settings', exact: true }).waitFor()
  await press(phone, 'Auto-off timer')
  await phone.getByRole('switch', { name: 'Shelf' }).click()
  await press(phone, 'Save')
  /** Returns 'on' for each channel that turns itself off after a while, else 'off'. */
  const readAutoOffStates = () => paramsOf('Ceiling lights').pulses.map(({ pulse }: { pulse: string }) => pulse)
  await expect.poll(readAutoOffStates).toEqual(['off', 'off', 'off', 'on'])
})

test('two phones set a lamp’s brightness and its colour for when power returns, and both are kept', async () => {
  const phone = await openHome(simulator)
  await openSettingsUnasked(phone, 'Hall', 'Attic lamp')
  await press(phone, 'When power returns')
  await phone.getByRole('radio', { name: called('Custom light') }).click()
  await press(phone, 'Settings')
  await phone.getByRole('slider', { name: 'Brightness' }).press('PageDown')
  await press(phone, 'Save')
  await phone.getByRole('radio', { name: called('Custom light'), checked: true }).waitFor()
  const red = { switch: 'on', ltype: 'normal', colorMode: 'rgb' }
  const startupDiy = { ...red, normal: { br: 100, hue: 0, saturation: 100 } }
  simulator.world.report(find('Attic lamp'), { startup: 'diy', startupDiy }) // set by another phone
  await waitForNetwork() // until this phone has heard of it
  await press(phone, 'Save')
  const readStartupLight = () => paramsOf('Attic lamp').startupDiy
  // Brightness 90 comes from this phone, hue 0 and saturation 100 from the other one, whose report
  // still had brightness 100.
  await expect.poll(readStartupLight).toMatchObject({ ...red, normal: { br: 90, hue: 0, saturation: 100 } })
})
