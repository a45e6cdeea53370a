/*
 * Follows one long search for nearby devices, in which the user taps several rows while others are
 * still being added. Bluetooth starts out refused and is allowed halfway, so the list first fills
 * from Wi-Fi and then grows. One device can't join the home Wi-Fi, and its row leads to a choice
 * of another network.
 */
import { afterEach, expect, test } from 'vitest'
import { airOf, choose, enterPassword, field, mendAir, openOn, passSteps, pressInFront, see } from './newDevices'
import { useSimulator } from './phone'

const simulator = useSimulator()
const { isAtHome, setBluetooth, unpack } = airOf(simulator)
afterEach(() => mendAir(simulator.world))

test('"+" finds devices over Wi-Fi and Bluetooth, and adds them one by one; if one can’t join the home Wi-Fi, the user chooses another', async () => {
  unpack('Shed pump', 'Heated shelf', 'Twin socket', 'Known lamp', 'Bath scale')
  setBluetooth('bluetoothOn', 'refused')
  const page = await openOn(simulator) // it has no permission for Bluetooth yet
  await choose(page, 'Add device')
  await passSteps(page)
  await enterPassword(page)
  await see(page, 'Twin socket') // over Wi-Fi
  await see(page, 'Also search over Bluetooth')
  setBluetooth('bluetoothOn', 'granted')
  await see(page, 'Shed pump')
  await see(page, 'Already in your home')
  // With both searches running the socket must still have a single row, and not one for each way
  // it was found.
  await expect.poll(() => page.getByText('Twin socket', { exact: true }).count()).toBe(1)
  // The pattern includes the state after the name, so it finds the row only while the device is
  // ready to be added.
  await pressInFront(page, /^Shed pump, Ready/)
  const failed = page.getByRole('button', { name: /^Shed pump, It couldn’t connect to your Wi-Fi/ })
  await failed.waitFor({ timeout: 60_000 })
  await pressInFront(page, /^Heated shelf, Ready/)
  await failed.click() // waits for its turn, and another one for the next
  await pressInFront(page, /^Scale-.*, Ready/)
  await see(page, 'Which Wi-Fi for Shed pump?')
  // The question about the pump's Wi-Fi is still open here; adding the shelf has to go on behind
  // it.
  await expect.poll(() => isAtHome('Heated shelf')).toBe(true)
  await see(page, 'Attic')
  // Leaving the question without an answer brings the row back to its failed state, from which it
  // can be tapped again below.
  await page.keyboard.press('Escape')
  await failed.waitFor()
  await expect.poll(() => isAtHome('Bath scale'), { timeout: 60_000 }).toBe(true)
  await failed.click()
  await pressInFront(page, 'Attic')
  await field(page, 'Wi-Fi password').fill('sparrows')
  await pressInFront(page, 'Confirm')
  // A wrong password leaves the form open, so the second try needs only the field and not a new
  // choice of network.
  await see(page, 'Wrong Wi-Fi password')
  await field(page, 'Wi-Fi password').fill('swallows')
  await pressInFront(page, 'Confirm')
  await expect.poll(() => isAtHome('Shed pump'), { timeout: 60_000 }).toBe(true)
})
