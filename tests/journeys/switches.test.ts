/*
 * Checks that the app and the simulated devices agree on what is on. Control goes both ways: the
 * phone's switches are pressed and the device's params read, or the device reports a change and
 * the phone must follow. The tests share one simulator, so the fault set on the lamp is removed
 * when it has served.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openHome } from './atHome'
import { useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
const paramsOf = (name: string) => find(name).itemData['params']
/**
 * The state is part of the search, so waiting for such a switch also waits for it to show on or
 * off.
 */
const getSwitch = (phone: Page, name: string, checked: boolean) => phone.getByRole('switch', { name, checked })

test('a device can be switched on its card, on its page and at the wall, and all show the same', async () => {
  const phone = await openHome(simulator)
  await getSwitch(phone, 'Desk lamp', false).click()
  await expect.poll(() => paramsOf('Desk lamp').switch).toBe('on')

  await phone.getByRole('button', { name: 'Desk lamp, details' }).click()
  await phone.getByRole('heading', { name: 'Desk lamp' }).waitFor()
  await getSwitch(phone, 'Desk lamp', true).waitFor()
  // The change comes from the device itself, as if it had been pressed at the wall.
  simulator.world.report(find('Desk lamp'), { switch: 'off' })
  await getSwitch(phone, 'Desk lamp', false).waitFor()

  // A refused command must leave the switch as it was, on the phone and on the device.
  find('Desk lamp').fault = 'refuse'
  await getSwitch(phone, 'Desk lamp', false).click()
  await phone.getByText(/Desk lamp didn.t accept that/).waitFor()
  await getSwitch(phone, 'Desk lamp', false).waitFor()
  await expect.poll(() => paramsOf('Desk lamp').switch).toBe('off')
  find('Desk lamp').fault = undefined
})

test('a channel in a room of its own is switched alone there, and with the others on the device’s page', async () => {
  const phone = await openHome(simulator)
  const getChannelStates = () =>
    paramsOf('Power strip')
      .switches.map((channel: { switch: string }) => channel.switch)
      .join(' ')
  await phone.getByRole('tab', { name: 'Living room' }).click()
  // The heating pad is not in this room: once it has gone, the list shows the chosen room and no
  // longer the one before.
  await phone.getByRole('switch', { name: 'Heating pad' }).waitFor({ state: 'detached' })
  await getSwitch(phone, 'Television', false).click()
  // Only the second channel may change; the first was on already.
  await expect.poll(getChannelStates).toBe('on on off off')

  await phone.getByRole('button', { name: 'Television, details' }).click()
  await phone.getByRole('heading', { name: 'Power strip' }).waitFor()
  await phone.getByRole('button', { name: 'All off' }).click()
  await expect.poll(getChannelStates).toBe('off off off off')
  await phone.getByRole('button', { name: 'All on' }).click()
  await expect.poll(getChannelStates).toBe('on on on on')
  await getSwitch(phone, 'Charger', true).waitFor()
})
