/*
 * Adds new devices to a home through the app, once smoothly and otherwise with something going
 * wrong: a refusal by the cloud, a wrong password, a restart halfway or a missing permission. Each
 * test first chooses with unpack which devices exist, then walks through the forms, and sets
 * faults or moves the phone to another network at the moment when the app should meet them. It
 * checks both the texts on the page and the state of the simulated air and world.
 */
import type { Page } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { getAir } from '../../simulator/native/wifi/Air'
import { openHome } from './atHome'
import {
  airOf,
  choose,
  enterPassword,
  finish,
  mendAir,
  mendPassword,
  openHotspotForm,
  openOn,
  passSteps,
  pressInFront,
  see,
} from './newDevices'
import { called, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { getHost, unpack } = airOf(simulator)
// Faults and permission answers live in the shared simulator, so they are cleared even after a
// failed test; otherwise the next one would inherit them.
afterEach(() => mendAir(simulator.world))

/** Opens the app, and in it the form for adding one device over the home Wi-Fi. */
async function openForm(): Promise<Page> {
  getAir(simulator.world).answers.set('location', 'granted')
  const page = await openHome(simulator)
  await choose(page, 'Add device')
  await passSteps(page)
  await openFormForOneDevice(page)
  return page
}
async function openFormForOneDevice(page: Page): Promise<void> {
  await pressInFront(page, 'Other ways')
  await pressInFront(page, 'Over your Wi-Fi')
  await pressInFront(page, 'One device')
}

test('the user gives the home Wi-Fi’s password to a new device, then chooses its name, home and room', async () => {
  unpack('Smart plug')
  const page = await openForm()
  await enterPassword(page)
  await see(page, 'Your device is ready')
  await page.getByRole('textbox', { name: 'Name', exact: true }).fill('Toaster')
  await page.getByRole('radio', { name: 'Lake cabin' }).click()
  await page.getByRole('radio', { name: called('Cabin') }).click()
  await pressInFront(page, 'Done')
  await see(page, 'Toaster')
  await see(page, 'Cabin heater')
  // Gives undefined until the new name has reached the world, which is why the poll below reads it
  // with a question mark.
  const findToaster = () => simulator.world.things.find(({ itemData }) => itemData['name'] === 'Toaster')
  await expect.poll(() => findToaster()?.itemData['online']).toBe(true)
  await expect.poll(() => getAir(simulator.world).uploads.at(-1)).toMatch(/_pairSuccess_FAST-MODE_/)

  // the second time there is no guide, and the network is known
  await choose(page, 'Add device')
  await expect.poll(() => page.getByLabel('Wi-Fi password').last().inputValue()).toBe('sunflower')
})

test('a device that the cloud refuses shows an error code; the user can try again, or stop', async () => {
  unpack('Reading lamp')
  const { faults } = getAir(simulator.world)
  faults.set('register', 30012)
  const page = await openForm()
  await enterPassword(page)
  await see(page, 'Code 30012')
  await pressInFront(page, 'Try again')
  // Without names, unpack leaves no new device at all. The second try therefore finds nothing and
  // can't finish, which leaves time to stop it by hand.
  unpack()
  await pressInFront(page, 'Next')
  await see(page, 'Adding your device')
  await page.keyboard.press('Escape')
  await pressInFront(page, 'Stop adding')
  await see(page, 'Over your Wi-Fi') // where they came from
  // The count includes hidden elements, so this waits until the page is really gone and not just
  // covered by another.
  await expect.poll(() => page.getByText('Adding your device').count()).toBe(0)
})

test('a device that doesn’t receive the Wi-Fi password is added over its own hotspot', async () => {
  unpack('Hall switch')
  const page = await openForm()
  await enterPassword(page)
  await see(page, 'Connect your phone to the device')
  // Here the test plays the user, who joins the device's network in the phone's own settings. On
  // the old phone below, the app does this itself.
  getAir(simulator.world).move(getHost(), 'VELMO-1000a90b02')
  await pressInFront(page, 'Next')
  await see(page, 'Your device is ready')
  await expect.poll(() => getAir(simulator.world).getNetwork(getHost())?.ssid).toBe('Home')
  simulator.forgetProblems() // without the cloud requests fail
})

/** Opens the form for adding a device over its own network, on an old phone, whose app joins that network by itself. */
async function openFormOnOldPhone(): Promise<Page> {
  const page = await openOn(simulator, 28)
  await choose(page, 'Add device')
  await passSteps(page)
  await openHotspotForm(page)
  return page
}

test('after a wrong Wi-Fi password the user can correct it; if the device belongs to another account, the app says so', async () => {
  unpack('Garden plug')
  const page = await openFormOnOldPhone()
  await enterPassword(page, 'sunflowr')
  await pressInFront(page, /^Garden plug/)
  await see(page, 'It couldn’t connect to your Wi-Fi')
  await pressInFront(page, 'Check the password')
  // This must be set before mendPassword, which also sends the corrected form. The password is
  // then right, and the next failure comes from the cloud's refusal alone.
  getAir(simulator.world).faults.set('register', 30011)
  await mendPassword(page, 'sunflowr')
  await pressInFront(page, /^Garden plug/)
  await see(page, 'This device belongs to someone else')
  getAir(simulator.world).faults.clear()
  await pressInFront(page, 'Try again') // it is on the Wi-Fi already
  await finish(page)
  simulator.forgetProblems()
})

test('if the app is closed while the phone is on a device’s hotspot, the next start returns it to the home Wi-Fi', async () => {
  unpack('Hall switch')
  const page = await openFormOnOldPhone()
  await enterPassword(page)
  // After unpack the list holds just the Hall switch, so the first entry is the device pressed
  // next.
  getAir(simulator.world).devices[0]!.fault = 'silent'
  await pressInFront(page, /^Hall switch/)
  await see(page, 'Adding your device')
  const getPhoneWifi = () => getAir(simulator.world).getNetwork(getHost())?.ssid
  // The phone must be seen on the hotspot before the reload. Otherwise it might never have left
  // Home, and the last check would pass without any return.
  await expect.poll(getPhoneWifi).toBe('VELMO-1000a90b02')
  await page.reload()
  await expect.poll(getPhoneWifi).toBe('Home')
  simulator.forgetProblems()
})

test('if the phone doesn’t tell the name of its Wi-Fi, the app asks the user to allow location', async () => {
  unpack('Hall switch')
  getAir(simulator.world).answers.set('location', 'refused')
  const page = await openHome(simulator)
  await choose(page, 'Add device')
  await passSteps(page)
  await pressInFront(page, 'Cancel') // it has been asked for location
  await openHotspotForm(page)
  await pressInFront(page, 'Cancel')
  await page.getByLabel('Wi-Fi name', { exact: true }).last().fill('Home')
  await enterPassword(page)
  await pressInFront(page, 'Allow location') // the phone lists no devices' networks either
  await see(page, 'Open settings and allow location for Orvane.')
  // The answer changes before the press, as if the user allowed location in the settings that the
  // button opens. Only then can the list show the Hall switch.
  getAir(simulator.world).answers.set('location', 'granted')
  await pressInFront(page, 'Open settings')
  await pressInFront(page, /^Hall switch/)
  getAir(simulator.world).move(getHost(), 'VELMO-1000a90b02')
  await see(page, 'Your device is ready')
  simulator.forgetProblems()
})
