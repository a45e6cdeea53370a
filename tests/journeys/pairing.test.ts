import type { Page } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { getAir } from '../../simulator/native/wifi/Air'
import { useSimulator } from './phone'

const simulator = useSimulator()
const getHost = () => new URL(simulator.url).host

/** The devices that are unpacked, by a part of their names. */
function unpack(...names: string[]): void {
  const air = getAir(simulator.world)
  air.reset()
  const isWanted = (name: string) => names.some((one) => name.includes(one))
  air.devices = air.devices.filter(({ name, did = '' }) => isWanted(name) || isWanted(did))
}
afterEach(() => {
  const air = getAir(simulator.world)
  air.faults.clear()
  air.answers.clear()
})

async function openForm(): Promise<Page> {
  getAir(simulator.world).answers.set('location', 'granted')
  const page = await simulator.openHome()
  await closeGuide(page)
  await add(page)
  await press(page, 'Next') // the guide is seen once
  return page
}
async function closeGuide(page: Page): Promise<void> {
  const next = page.getByRole('button', { name: /^(Next|Got it|Done)$/ })
  await next.first().waitFor()
  while (await next.count()) {
    await next.first().click()
    await page.waitForTimeout(400)
  }
}
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()
const add = (page: Page) => press(page, 'Add device')
async function enterPassword(page: Page, password = 'sunflower'): Promise<void> {
  await page.getByLabel('Wi-Fi password').last().fill(password)
  await press(page, 'Next')
}
const see = (page: Page, text: string | RegExp) => page.getByText(text).last().waitFor({ timeout: 40_000 })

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
  await add(page)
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
  const pages = page.getByText('Adding your device').or(page.getByLabel('Wi-Fi password'))
  await expect.poll(() => pages.count()).toBe(0)
  await page.getByRole('tab', { name: 'Home' }).waitFor()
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
