import type { Page } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { getAir } from '../../simulator/native/wifi/Air'
import { choose, closeGuide, enterPassword, mendAir, passSteps, press, see, unpack as unpackIn } from './newDevices'
import { useSimulator } from './phone'

const simulator = useSimulator()
const getHost = () => new URL(simulator.url).host

const unpack = (...names: string[]) => unpackIn(simulator.world, ...names)
afterEach(() => mendAir(simulator.world))

/** The form of those who add one device. */
async function openForm(): Promise<Page> {
  getAir(simulator.world).answers.set('location', 'granted')
  const page = await simulator.openHome()
  await closeGuide(page)
  await choose(page, 'Add device')
  await passSteps(page)
  await openSingle(page)
  return page
}
async function openSingle(page: Page): Promise<void> {
  await press(page, 'Other ways')
  await press(page, 'Over your Wi-Fi')
  await press(page, 'One device')
}

test('a new device hears the home Wi-Fi, gets its name and stands in the home that was chosen', async () => {
  unpack('Smart plug')
  const page = await openForm()
  await enterPassword(page)
  await see(page, 'Your device is ready')
  await page.getByRole('textbox', { name: 'Name', exact: true }).fill('Toaster')
  await page.getByRole('radio', { name: 'Lake cabin' }).click()
  await page.getByRole('radio', { name: 'Cabin', exact: true }).click()
  await press(page, 'Done')
  await see(page, 'Toaster')
  await see(page, 'Cabin heater')
  const find = () => simulator.world.things.find(({ itemData }) => itemData['name'] === 'Toaster')
  await expect.poll(() => find()?.itemData['online']).toBe(true)
  await expect
    .poll(() => getAir(simulator.world).uploads.at(-1), { timeout: 10_000 })
    .toMatch(/_pairSuccess_FAST-MODE_/)

  // the second time there is no guide, and the network is known
  await choose(page, 'Add device')
  await expect.poll(() => page.getByLabel('Wi-Fi password').last().inputValue()).toBe('sunflower')
}, 90_000)

test('a refusal is told with its number; the next try begins with the Wi-Fi, and quitting leaves no page behind', async () => {
  unpack('Reading lamp')
  const { faults } = getAir(simulator.world)
  faults.set('register', 30012)
  const page = await openForm()
  await enterPassword(page)
  await see(page, 'Code 30012')
  await press(page, 'Try again')
  unpack()
  await press(page, 'Next')
  await see(page, 'Adding your device')
  await page.keyboard.press('Escape')
  await press(page, 'Confirm')
  await see(page, 'Over your Wi-Fi') // where they came from
  await expect.poll(() => page.getByText('Adding your device').count()).toBe(0)
}, 90_000)

test('where nothing hears the Wi-Fi the user joins the device’s own network', async () => {
  unpack('Hall switch')
  const page = await openForm()
  await enterPassword(page)
  await see(page, 'Connect your phone to the device')
  getAir(simulator.world).move(getHost(), 'VELMO-1000a90b02')
  await press(page, 'Next')
  await see(page, 'Your device is ready')
  expect(getAir(simulator.world).getNetwork(getHost())?.ssid).toBe('Home')
  simulator.forgetProblems() // without the cloud requests fail
}, 90_000)
