/*
 * Takes a new user from signing in to a home with several devices and a hub. The Wi-Fi password is
 * wrong at first, which only shows when a device that needs it fails; after the correction that
 * device is tried again. A device of somebody else stays in the list with advice. At the end the
 * hub takes in a device of its own, with the simulated clock moved on instead of waiting.
 */
import { afterEach, expect, test } from 'vitest'
import { getAir } from '../../simulator/native/wifi/Air'
import { findDevice } from './atHome'
import {
  airOf,
  choose,
  enterPassword,
  finish,
  mendAir,
  mendPassword,
  openAllDevices,
  passSteps,
  pressInFront,
  see,
} from './newDevices'
import { signIn, useSimulator } from './phone'

const simulator = useSimulator()
const { isAtHome, unpack } = airOf(simulator)
afterEach(() => mendAir(simulator.world))

test('a new user who first types a wrong Wi-Fi password can correct it, adds several devices and a hub, and reads what to do about a used one', async () => {
  unpack('Smart plug', 'Patio heater', 'Night light', 'Zigbee hub', 'Switch of somebody else')
  getAir(simulator.world).answers.set('location', 'granted')
  const page = await simulator.openPhone()
  await signIn(page, { email: 'eu@orvane.test', password: 'password1' })
  await page.getByText('My home').waitFor()
  await choose(page, 'Add device')
  await passSteps(page)
  // One letter is missing, and the form accepts it: the mistake comes to light only when the
  // heater tries to join.
  await enterPassword(page, 'sunflowr')
  await pressInFront(page, /^Night light, Ready/) // it needs no Wi-Fi
  await see(page, 'In your home')
  await pressInFront(page, /^Patio heater, Ready/)
  await see(page, 'It couldn’t connect to your Wi-Fi')
  await pressInFront(page, 'Is the password for “Home” right?')
  await mendPassword(page, 'sunflowr')
  // No “Ready” in this pattern, unlike above, as the row may show another state after the failed
  // attempt.
  await pressInFront(page, /^Patio heater/)
  // The three are the night light, the heater and the smart plug, which is added without being
  // tapped.
  await expect.poll(() => page.getByText('In your home').filter({ visible: true }).count(), { timeout: 60_000 }).toBe(3)
  await see(page, 'Ask the owner to delete it from their account or share it with you.')
  await pressInFront(page, 'Done')
  await see(page, 'Added: 3')
  await see(page, 'Ask the owner to delete it from their account or share it with you.')
  for (const name of ['Night light', 'Smart plug', 'Patio heater']) await see(page, name)
  await pressInFront(page, 'Done')

  await openAllDevices(page)
  await pressInFront(page, 'Zigbee hub')
  await pressInFront(page, 'Next')
  await see(page, 'Hubs nearby')
  await pressInFront(page, 'Zigbee hub')
  await finish(page)
  await expect.poll(() => isAtHome('Zigbee hub')).toBe(true)
  await findDevice(page, 'Zigbee hub')
  await pressInFront(page, 'Add')
  // Matches 170 to 179, the start of the hub's countdown. The clock may be moved only once this
  // runs, or the step would be lost.
  await see(page, /^17\d$/)
  // 21 seconds of simulated time are enough for one device to join.
  simulator.world.clock.step(21_000)
  await see(page, 'Joined so far: 1')
  await pressInFront(page, 'Show devices')
  await see(page, 'New door')
})
