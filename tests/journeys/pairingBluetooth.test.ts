/*
 * Walks the app through its Bluetooth ways of adding devices, in a browser page that talks to a
 * simulated home. The tests steer that home from the side, changing permissions, faults and the
 * phone's network while the page is open, and then check both what the page says and what the
 * simulated home holds. One simulator serves the whole group, so a device that one test adds can
 * still be there for the next; mendAir runs after each test. Steps that set a fault or a
 * permission have to come before the press that is meant to run into it.
 */
import type { Page } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { getAir } from '../../simulator/native/wifi/Air'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { findDevice } from './atHome'
import { airOf, field, joinWith, mendAir, openOn, openOtherWays, pressInFront, see } from './newDevices'
import { useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find, getHost, isAtHome, run, setBluetooth, unpack } = airOf(simulator)
afterEach(() => mendAir(simulator.world))

/** Opens the page that says how to get a device ready for Bluetooth. */
async function openIntroduction(page: Page): Promise<void> {
  await openOtherWays(page)
  await pressInFront(page, 'Bluetooth')
  await see(page, 'Get your device ready')
}

test('a device is found by its name, gets a Wi-Fi that it sees, and is in the home', async () => {
  unpack('Patio heater', 'Bird house', 'Nameless')
  // Refused before the app opens, so the permission is already missing when the introduction asks
  // for it.
  setBluetooth('bluetooth', 'refused')
  const page = await openOn(simulator)
  await openIntroduction(page)
  await see(page, 'Orvane uses Bluetooth to find devices near you.')
  await pressInFront(page, 'Cancel')
  // Cancel only closes the explanation, and the page then offers a button instead. The permission
  // is granted in the simulator and not through this button, so its disappearance shows that the
  // page notices a change made elsewhere.
  await page.getByRole('button', { name: /^Allow Bluetooth/ }).waitFor()
  setBluetooth('bluetooth', 'granted')
  await page.getByRole('button', { name: /^Allow Bluetooth/ }).waitFor({ state: 'detached' })
  await pressInFront(page, 'Next')
  await see(page, 'Bird house')
  await pressInFront(page, 'Patio heater')
  await see(page, 'Adding your device')
  await see(page, 'Wi-Fi near the device')
  // Attic is chosen twice. The first time a question about the weak signal comes up and is
  // cancelled; the second time the form opens straight away, with the warning as a mere line in
  // it.
  await pressInFront(page, 'Attic')
  await see(page, /This Wi-Fi is weak/)
  await pressInFront(page, 'Cancel')
  await pressInFront(page, 'Attic')
  await see(page, /^Weak signal/) // it isn't asked again
  await page.keyboard.press('Escape')
  await pressInFront(page, 'Home')
  // One letter short of "sunflower", which the Home network accepts.
  await joinWith(page, 'sunflowr')
  await see(page, 'Wrong Wi-Fi password')
  await pressInFront(page, 'OK')
  // The refused password stays in the field, so the user can correct it instead of typing it anew.
  // An input's value is no text on the page, hence the poll instead of see.
  await expect.poll(() => field(page, 'Wi-Fi password').inputValue()).toBe('sunflowr')
  await joinWith(page, 'sunflower')
  await see(page, 'Your device is ready')
  await expect.poll(() => field(page, 'Name').inputValue()).toBe('Patio heater')
  await expect.poll(() => isAtHome('Patio heater')).toBe(true)
  await pressInFront(page, 'Done')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
})

test('stopping while the cloud adds the device ends at once; a line then says that it is in the home', async () => {
  unpack('Night light')
  const page = await openOn(simulator)
  // Holds the function that lets the cloud's reply through. It stays undefined until the request
  // has been answered, so it also tells that the reply is waiting.
  let answer: (() => void) | undefined
  await page.route(`**${V2ApiPaths.DEVICE_ADD}`, async (route) => {
    // The request really reaches the simulated cloud, which adds the device; only the reply is
    // held back. The app is thus still waiting for something that has already happened.
    const response = await route.fetch()
    await new Promise<void>((done) => (answer = done))
    await route.fulfill({ response })
  })
  await openIntroduction(page)
  await pressInFront(page, 'Next')
  await pressInFront(page, 'Night light')
  // Both must be true before the user stops: the reply is being held, and the device is in the
  // home. Stopping earlier would test a device that was never added.
  await expect.poll(() => Boolean(answer && find('Night light'))).toBe(true)
  await page.keyboard.press('Escape')
  await pressInFront(page, 'Stop adding')
  await see(page, 'Use its code or ID') // where the user came from
  // The reply comes through when the user has already left the page of adding, and the app still
  // has to make use of it.
  answer!()
  await see(page, 'It’s already in your home, but its setup isn’t finished.')
  const { things } = simulator.world
  things.splice(things.indexOf(find('Night light')!), 1) // the next test adds it anew
})

test('a Bluetooth light can be added again after a refusal; with Bluetooth off, the app asks the user to turn it on', async () => {
  unpack('Night light')
  const page = await openOn(simulator)
  await openIntroduction(page)
  // Registering now fails with 30011, the number that the app shows as "Code 30011". The fault
  // must be cleared before the second try, which would fail in the same way.
  getAir(simulator.world).faults.set('register', 30011)
  await pressInFront(page, 'Next')
  await pressInFront(page, 'Night light')
  await see(page, 'Code 30011')
  getAir(simulator.world).faults.clear()
  await pressInFront(page, 'Try again')
  // "Try again" searches anew and doesn't remember the choice, so the light has to be pressed once
  // more.
  await pressInFront(page, 'Night light')
  await see(page, 'Your device is ready')
  await expect.poll(() => isAtHome('Night light')).toBe(true)
  await pressInFront(page, 'Done')

  await openOtherWays(page)
  await pressInFront(page, 'Bluetooth')
  await see(page, 'Get your device ready')
  await pressInFront(page, 'The light blinks differently')
  await page.getByRole('heading', { name: 'Adding devices over Bluetooth' }).waitFor()
  await page.keyboard.press('Escape')
  await pressInFront(page, 'Next')
  await see(page, 'Looking for devices')
  await page.keyboard.press('Escape')
  await pressInFront(page, 'Stop adding')
  await pressInFront(page, 'Use its code or ID')
  // Another switch than in the first test: "bluetooth" there is the permission, "bluetoothOn" here
  // is whether Bluetooth is on at all. The app has a message of its own for it and goes on
  // offering the other ways.
  setBluetooth('bluetoothOn', 'refused')
  await pressInFront(page, 'Search nearby')
  await see(page, 'Bluetooth is off. Turn it on to add devices nearby.')
  await see(page, 'Use its code or ID')
})

test('a receiver without any connection is added on a phone that is offline, and is there after a restart', async () => {
  const page = await openOn(simulator)
  await openOtherWays(page)
  // Cut off only when the page is open and the list of ways is showing; from here to the end of
  // adding, the phone has no network.
  run('network', { host: getHost(), network: 'none' })
  await pressInFront(page, 'Remote control')
  await pressInFront(page, 'Receiver')
  await pressInFront(page, 'Connect')
  // The button can be there but disabled, so waiting for its name alone would be too early.
  await page.getByRole('button', { name: 'Connect again', disabled: false }).waitFor() // until the phone has called
  await pressInFront(page, 'Yes, add it')
  await see(page, 'Receiver is now in your list')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  run('network', { host: getHost(), network: 'wifi' })
  await page.reload()
  await page.getByText('Receiver', { exact: true }).first().waitFor()
  simulator.forgetProblems() // without a network there is no cloud
})

test('a light that is only connected over Bluetooth can be moved to another Wi-Fi in its settings', async () => {
  const name = 'Belt without Wi-Fi'
  const page = await openOn(simulator, undefined, 'Showroom')
  await findDevice(page, name)
  await see(page, 'Connected over Bluetooth')
  await pressInFront(page, 'Settings')
  await pressInFront(page, 'Change Wi-Fi')
  await pressInFront(page, 'Home')
  await joinWith(page, 'sunflower')
  await see(page, `${name} is now on Home`)
  await page.getByRole('button', { name: 'Change Wi-Fi, Home' }).waitFor()
  const belt = simulator.find(name)
  await expect.poll(() => belt.itemData['params'].ssid).toBe('Home')
  // Checked after the network's name, because a missing password means something only when the
  // change has arrived.
  await expect.poll(() => belt.itemData['params'].password).toBeUndefined() // it stays with the light
})
