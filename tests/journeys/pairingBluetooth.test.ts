import type { Page } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { demoAccount } from '../../simulator/homes/demo'
import { getAir } from '../../simulator/native/wifi/Air'
import { panelCommands } from '../../simulator/panel/commands'
import { enterPassword, mendAir, openOn, passSteps, press, see, choose, unpack as unpackIn } from './newDevices'
import { useSimulator } from './phone'

const simulator = useSimulator()
const unpack = (...names: string[]) => unpackIn(simulator.world, ...names)
afterEach(() => mendAir(simulator.world))

const isAtHome = (name: string) =>
  simulator.world.things.some(({ itemData }) => itemData['name'] === name && itemData['online'])

/** To the page that says how a device gets ready. */
async function openIntroduction(page: Page): Promise<void> {
  await choose(page, 'Add device')
  await passSteps(page)
  await press(page, 'Other ways')
  await press(page, 'Bluetooth')
  await see(page, 'Let your device be found')
}

const field = (page: Page, name: string) => page.getByLabel(name, { exact: true }).filter({ visible: true }).last()
const setBluetooth = (what: 'bluetooth' | 'bluetoothOn', answer: string) =>
  getAir(simulator.world).answers.set(what, answer)

const setNetwork = (network: 'wifi' | 'none') =>
  panelCommands['network']!(simulator.world, { host: new URL(simulator.url).host, network })

async function joinWith(page: Page, password: string): Promise<void> {
  await field(page, 'Wi-Fi password').fill(password)
  await press(page, 'Save')
}

test('a device is found by its name, gets a Wi-Fi that it sees, and is in the home', async () => {
  unpack('Patio heater', 'Bird house', 'Nameless')
  setBluetooth('bluetooth', 'refused')
  const page = await openOn(simulator)
  await openIntroduction(page)
  await see(page, 'Orvane uses Bluetooth to find devices near you.')
  await press(page, 'Cancel')
  await page.getByRole('button', { name: /^Allow Bluetooth/ }).waitFor()
  setBluetooth('bluetooth', 'granted')
  await page.getByRole('button', { name: /^Allow Bluetooth/ }).waitFor({ state: 'detached' })
  await press(page, 'Next')
  await see(page, 'Bird house')
  await press(page, 'Patio heater')
  await see(page, 'Adding your device')
  await see(page, 'Wi-Fi near the device')
  await press(page, 'Attic')
  await see(page, /This Wi-Fi is weak/)
  await press(page, 'Cancel')
  await page.waitForTimeout(1300) // two presses that come closer are one
  await press(page, 'Attic')
  await see(page, /^Weak signal/) // it isn't asked again
  await page.keyboard.press('Escape')
  await press(page, 'Home')
  await joinWith(page, 'sunflowr')
  await see(page, 'Wrong Wi-Fi password')
  await press(page, 'OK')
  await expect.poll(() => field(page, 'Wi-Fi password').inputValue()).toBe('sunflowr')
  await joinWith(page, 'sunflower')
  await see(page, 'Your device is ready')
  await expect.poll(() => field(page, 'Name').inputValue()).toBe('Patio heater')
  await expect.poll(() => isAtHome('Patio heater')).toBe(true)
  await press(page, 'Done')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
}, 120_000)

test('without a Wi-Fi; refused by the cloud; with the phone’s Bluetooth off', async () => {
  unpack('Night light')
  const page = await openOn(simulator)
  await openIntroduction(page)
  getAir(simulator.world).faults.set('register', 30011)
  await press(page, 'Next')
  await press(page, 'Night light')
  await see(page, 'Code 30011')
  getAir(simulator.world).faults.clear()
  await press(page, 'Try again')
  await press(page, 'Night light')
  await see(page, 'Your device is ready')
  await expect.poll(() => isAtHome('Night light')).toBe(true)
  await press(page, 'Done')

  await choose(page, 'Add device')
  await press(page, 'Other ways')
  await press(page, 'Bluetooth')
  await see(page, 'Let your device be found')
  await press(page, 'It blinks in another way')
  await page.getByRole('heading', { name: 'Adding devices over Bluetooth' }).waitFor()
  await page.keyboard.press('Escape')
  await press(page, 'Next')
  await see(page, 'Looking for devices')
  await page.keyboard.press('Escape')
  await press(page, 'Confirm')
  await press(page, 'With its code or ID')
  setBluetooth('bluetoothOn', 'refused')
  await press(page, 'Search nearby')
  await see(page, 'Bluetooth is off. Switch it on to add devices nearby.')
  await see(page, 'With its code or ID')
}, 120_000)

test('a scanned device is picked by itself; the cloud that says nothing has a number of its own', async () => {
  unpack('Bird house', 'Night light')
  getAir(simulator.world).devices.find(({ name }) => name === 'Bird house')!.fault = 'noChip'
  const page = await openOn(simulator)
  await page.context().grantPermissions(['camera'])
  await choose(page, 'Scan a code')
  await see(page, 'Type the code instead')
  setBluetooth('bluetooth', 'refused')
  const payload = { text: 'https://orvane.link/add-ap-device?id=1000b1ee04' }
  simulator.world.tell('native', { event: 'codeBeforeCamera', payload, host: new URL(simulator.url).host })
  await see(page, 'Orvane uses Bluetooth to find devices near you.')
  setBluetooth('bluetooth', 'granted')
  await see(page, 'Wi-Fi near the device')
  await press(page, 'Home')
  getAir(simulator.world).faults.set('register', 'silent')
  await joinWith(page, 'sunflower')
  await see(page, 'Finish setting up')
  await page.getByText('Code 6000').waitFor({ timeout: 90_000 })
  getAir(simulator.world).faults.clear()
  await press(page, 'Try again')
  await see(page, 'Wi-Fi near the device')
  await press(page, 'Home')
  await press(page, 'Save') // its password is known by now
  await see(page, 'Your device is ready')
}, 180_000)

test('"+" adds over Bluetooth, too, one after the other; who doesn’t see the home’s Wi-Fi gets another', async () => {
  unpack('Shed pump', 'Heated shelf', 'Twin socket', 'Known lamp', 'Bath scale')
  setBluetooth('bluetoothOn', 'refused')
  const page = await openOn(simulator)
  await choose(page, 'Add device')
  await passSteps(page)
  await enterPassword(page)
  await see(page, 'Twin socket') // over Wi-Fi
  await see(page, 'Search over Bluetooth, too')
  setBluetooth('bluetoothOn', 'granted')
  await see(page, 'Shed pump')
  await see(page, 'In your home already')
  await expect.poll(() => page.getByText('Twin socket', { exact: true }).count()).toBe(1)
  await press(page, /^Shed pump, Ready/)
  const failed = page.getByRole('button', { name: /^Shed pump, Couldn/ })
  await failed.waitFor({ timeout: 60_000 })
  await press(page, /^Heated shelf, Ready/)
  await failed.click() // waits for its turn, and another one for the next
  await press(page, /^Scale-.*, Ready/)
  await see(page, 'Which Wi-Fi for Shed pump?')
  await expect.poll(() => isAtHome('Heated shelf')).toBe(true)
  await see(page, 'Attic')
  await page.keyboard.press('Escape')
  await failed.waitFor()
  await expect.poll(() => isAtHome('Bath scale'), { timeout: 60_000 }).toBe(true)
  await failed.click()
  await press(page, 'Attic')
  await field(page, 'Wi-Fi password').fill('sparrows')
  await press(page, 'Confirm')
  await see(page, 'Wrong Wi-Fi password')
  await field(page, 'Wi-Fi password').fill('swallows')
  await press(page, 'Confirm')
  await expect.poll(() => isAtHome('Shed pump'), { timeout: 60_000 }).toBe(true)
}, 240_000)

test('a receiver without any connection is added on a phone that is offline, and is there after a restart', async () => {
  const page = await openOn(simulator)
  await choose(page, 'Add device')
  await passSteps(page)
  await press(page, 'Other ways')
  await setNetwork('none')
  await press(page, 'Remote control')
  await press(page, 'Receiver')
  await press(page, 'Call it')
  await press(page, 'Yes, add it')
  await see(page, 'Receiver is in your list')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  await setNetwork('wifi')
  await page.reload()
  await page.getByText('Receiver', { exact: true }).first().waitFor()
  simulator.forgetProblems() // without a network there is no cloud
}, 120_000)

test('a light that only Bluetooth reaches gets another Wi-Fi from its settings', async () => {
  const { world } = simulator
  const account = world.accounts.find(({ email }) => email === demoAccount.email)!
  account.currentFamilyId = world.homes.find(({ name }) => name === 'Showroom')!.id
  const name = 'Belt without Wi-Fi'
  const page = await openOn(simulator)
  await press(page, 'More')
  await page.getByRole('menuitem', { name: 'Search' }).click()
  await page.getByRole('textbox').fill(name)
  await page.getByRole('button', { name: `${name}, details` }).click()
  await see(page, 'Connected over Bluetooth')
  await press(page, 'Settings')
  await press(page, 'Change Wi-Fi')
  await press(page, 'Home')
  await joinWith(page, 'sunflower')
  await see(page, `${name} is now on Home`)
  await page.getByRole('button', { name: 'Change Wi-Fi, Home' }).waitFor()
  const belt = world.things.find(({ itemData }) => itemData['name'] === name)!
  await expect.poll(() => belt.itemData['params'].ssid).toBe('Home')
  await expect.poll(() => belt.itemData['params'].password).toBeUndefined() // it stays with the light
}, 120_000)
