/*
 * Checks that a device which has joined the Wi-Fi but was refused by the cloud can be added by
 * trying again, without a reset. The newer Android phone and the iPhone are moved to each device's
 * network by the test, through a shared helper; the older Android phone joins by itself and
 * retries from its list. Each test ends by comparing the devices left by unpack with those online
 * in the world.
 */
import type { Page } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { getAir } from '../../simulator/native/wifi/Air'
import {
  airOf,
  choose,
  enterPassword,
  finish,
  mendAir,
  openHotspotForm,
  openOn,
  passSteps,
  pressInFront,
  see,
} from './newDevices'
import { settle, useSimulator } from './phone'

const simulator = useSimulator()
const { getHost, unpack } = airOf(simulator)
afterEach(() => mendAir(simulator.world))

/** Joins the device's own network. The cloud refuses the device once, and takes it when the user tries again. */
async function addWithSecondTry(page: Page, network: string): Promise<void> {
  const air = getAir(simulator.world)
  // Both kinds of request are refused, so the first try fails whichever of them the device needs.
  for (const request of ['register', 'partner'] as const) air.faults.set(request, 30012)
  await settle(page)
  air.move(getHost(), network)
  await see(page, 'The device is already on your Wi-Fi. Don’t reset it.')
  // The faults may end only after the refusal has been shown; if cleared earlier, the first try
  // could succeed and there would be nothing to repeat.
  air.faults.clear()
  await pressInFront(page, 'Try again')
  await see(page, 'Your device is ready')
}
/** Waits until all new devices are in the home, and online. */
const waitForDevices = (count: number) =>
  expect
    .poll(() => {
      // Starts from the new devices and looks each up in the home by its id. One that isn't
      // registered yet gives undefined and isn't counted, so the total can't exceed what unpack
      // has left.
      const { devices } = getAir(simulator.world)
      return devices.filter(({ deviceid }) => simulator.world.findThing(deviceid)?.itemData['online']).length
    })
    .toBe(count)

test('on Android, a plug, a switch and a camera with networks of their own are added by the next press if the first registration fails', async () => {
  unpack('Garden plug', 'Hall switch', 'ORNX-204417')
  const page = await openOn(simulator)
  await choose(page, 'Add device')
  await passSteps(page)
  await enterPassword(page)
  for (const [row, network] of [
    [/^Garden plug, Ready/, 'VELMO-1000a90b01'],
    [/^Hall switch, Ready/, 'VELMO-1000a90b02'],
    [/^Camera .*, Ready/, 'HAP-ORNX-204417-KDPWS'],
  ] as const) {
    await pressInFront(page, row)
    await see(page, 'Connect your phone to the device')
    await addWithSecondTry(page, network)
    await pressInFront(page, 'Done')
  }
  await expect.poll(() => page.getByText('In your home').filter({ visible: true }).count()).toBe(3)
  await waitForDevices(3)
  simulator.forgetProblems() // on a device's network there is no cloud
})

test('the same on an iPhone', async () => {
  unpack('Garden plug', 'Wall switch', 'ORNX-204417')
  const page = await openOn(simulator, 'ios')
  // Each round starts from the home again, unlike on Android above, where Done leads back to the
  // list and the next row can be pressed at once.
  for (const network of ['VELMO-1000a90b01', 'VELMO-1000be0a02', 'HAP-ORNX-204417-KDPWS']) {
    await choose(page, 'Add device')
    await passSteps(page)
    await openHotspotForm(page)
    await enterPassword(page)
    await see(page, 'Connect your phone to the device')
    await addWithSecondTry(page, network)
    await finish(page)
  }
  await waitForDevices(3)
  simulator.forgetProblems()
})

test('an older Android phone, which joins these networks by itself, goes on in its list', async () => {
  unpack('Garden plug', 'ORNX-204417')
  const { faults } = getAir(simulator.world)
  for (const request of ['register', 'partner'] as const) faults.set(request, 30012)
  const page = await openOn(simulator, 28)
  await choose(page, 'Add device')
  await passSteps(page)
  await enterPassword(page)
  // The second device is pressed without waiting for the first, so both are under way or queued
  // before either result is checked.
  for (const name of ['Garden plug', 'Camera']) await pressInFront(page, new RegExp(`^${name}.*, Ready`))
  await expect.poll(() => page.getByText('Couldn’t be added').count(), { timeout: 60_000 }).toBe(2)
  faults.clear()
  await pressInFront(page, 'Done')
  await see(page, 'No device was added')
  await pressInFront(page, 'Try again') // the list is open again
  // The pattern also requires the failed state, for example "Garden plug" followed later by ",
  // Couldn’t", so a row is pressed only once it shows that its first try failed.
  for (const name of ['Garden plug', 'Camera']) await pressInFront(page, new RegExp(`^${name}.*, Couldn’t`))
  await expect.poll(() => page.getByText('In your home').count()).toBe(2)
  await waitForDevices(2)
  simulator.forgetProblems()
})
