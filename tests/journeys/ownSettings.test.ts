/*
 * Changes single devices on their settings pages in the app, then checks what arrived in the
 * simulated world. Each test opens the home, presses its way through the forms and polls the
 * device's itemData, because a saved change reaches it some time after the press. The tests share
 * one simulator, and thus the changes they make to its world.
 */
import { expect, test } from 'vitest'
import { openHome, openSettings, press } from './atHome'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
/**
 * Searches by the present name on every call, so after a rename only the new name finds the
 * device. The type hides that an unknown name gives undefined.
 */
const findThing = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!

test('the user renames a switch and its channels and changes an icon, which stay after a restart', async () => {
  const phone = await openHome(simulator)
  await openSettings(phone, 'Living room', 'Ceiling lights')
  await press(phone, 'Name')
  await phone.getByRole('textbox', { name: 'Name', exact: true }).fill('Sitting room')
  await phone.getByLabel('Channel 2', { exact: true }).fill('Cinema')
  await press(phone, 'Save')
  await phone.getByText('Sitting room').last().waitFor()
  // Only the second channel was edited, but the whole list is compared: the other three names must
  // survive the save.
  await expect
    .poll(() => findThing('Sitting room').itemData['tags'].qx_channel_name)
    .toEqual(['Reading', 'Cinema', 'Dining table', 'Shelf'])

  await settle(phone)
  await phone.getByRole('switch', { name: 'A card for each channel' }).click()
  await settle(phone)
  await press(phone, 'Icon')
  await press(phone, 'Cinema')
  await phone.getByRole('radio', { name: 'Lamp' }).click()
  await phone.getByText('Lamp', { exact: true }).last().waitFor()
  // The key counts channels from 0: Channel 2 has key 1, like Cinema's place in the list of names.
  await expect.poll(() => findThing('Sitting room').itemData['tags'].channelSplitIcon).toEqual({ 1: 4 })
  await settle(phone)
  await phone.reload()
  await phone.getByRole('tab', { name: 'Living room', exact: true }).click()
  await phone
    .getByRole('button', { name: /^Cinema/ })
    .first()
    .waitFor()
})

test('a device moves to another Wi-Fi, and the password isn’t stored', async () => {
  const phone = await openHome(simulator)
  await openSettings(phone, 'Conservatory room', 'Doorbell')
  await press(phone, 'Change Wi-Fi')
  await phone.getByLabel('Wi-Fi password').fill('sunflower')
  const told = ['joining', 'now on'].map((word) => phone.getByText(`Doorbell is ${word} Home`).waitFor())
  await Promise.all([press(phone, 'Save'), ...told]) // each shows only for a moment
  await phone.getByRole('heading', { name: 'Settings', exact: true }).waitFor()
  await settle(phone)
  const getDoorbellParams = () => findThing('Doorbell').itemData['params']
  await expect.poll(() => getDoorbellParams().ssid).toBe('Home')
  // Searching all params as text finds the password under any key. The ssid must have arrived
  // first, or this would pass before the new settings are there.
  await expect.poll(() => JSON.stringify(getDoorbellParams())).not.toContain('sunflower')
})

test('the user sets a PIN for a socket’s buttons, and changes a hub’s Zigbee channel', async () => {
  simulator.world.report(findThing('Kettle'), { controlType: 'none' })
  const phone = await openHome(simulator)
  await openSettings(phone, 'Kitchen', 'Kettle')
  await press(phone, 'Buttons on the device')
  await phone.getByRole('radio', { name: /^PIN needed/ }).click()
  const field = phone.getByLabel('Four digits')
  // Two digits must not be enough: the field has to stay open and take four.
  await field.fill('12')
  await press(phone, 'Save')
  await field.fill('1234')
  await press(phone, 'Save')
  await phone
    .getByText(/^PIN needed/)
    .last()
    .waitFor()
  const getKettleParams = () => findThing('Kettle').itemData['params']
  // The mode must arrive, but the PIN itself must not be readable in the device's params.
  await expect.poll(() => [getKettleParams().controlType, getKettleParams().pinCode]).toEqual(['pinCode', undefined])
  await settle(phone)
  await press(phone, 'Back')
  await press(phone, 'Back')

  await openSettings(phone, 'Hall', 'Zigbee hub')
  await press(phone, 'More settings')
  await press(phone, 'Zigbee channel')
  await phone.getByRole('radio', { name: 'Channel 25' }).click()
  await press(phone, 'Save')
  await press(phone, 'Change')
  await expect.poll(() => findThing('Zigbee hub').itemData['params'].zigbeeChannel).toBe(25)
})
