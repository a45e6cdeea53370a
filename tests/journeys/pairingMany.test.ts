import { afterEach, expect, test } from 'vitest'
import { getAir } from '../../simulator/native/wifi/Air'
import { StorageKeys } from '../../src/core/storage/StorageKeys'
import { airOf, choose, enterPassword, mendAir, mendPassword, openOn, pressInFront, see } from './newDevices'
import { createIsCalling, openForm, search } from './pairingMany'
import { readStorage, settle, useSimulator } from './phone'

const simulator = useSimulator()
const { isAtHome, unpack } = airOf(simulator)
const isCalling = createIsCalling(simulator)
afterEach(() => mendAir(simulator.world))

test('"+" finds all at once: some add themselves, the rest follows together, and a refused one with the next try', async () => {
  unpack('Smart plug', 'Wall switch', 'Garden plug', 'Stubborn plug')
  const page = await openOn(simulator, 28)
  await search(page)
  await see(page, 'Garden plug')
  await see(page, 'In your home')
  await expect.poll(() => page.getByText('Wall switch', { exact: true }).count()).toBe(1)
  await pressInFront(page, 'Add all')
  await page
    .getByRole('button', { name: /^Stubborn plug, Added, but not on your Wi-Fi yet/ })
    .waitFor({ timeout: 60_000 })
  getAir(simulator.world).devices.find(({ name }) => name === 'Stubborn plug')!.fault = undefined
  await pressInFront(page, /^Stubborn plug, Added, but not on your Wi-Fi yet/)
  await expect.poll(() => page.getByText('In your home').filter({ visible: true }).count(), { timeout: 60_000 }).toBe(4)
  await expect.poll(() => isCalling()).toBe(true)
  await pressInFront(page, 'Done')
  await see(page, 'All set')
  await expect.poll(isCalling).toBe(false)
  await pressInFront(page, 'Garden plug')
  await page.getByRole('textbox', { name: 'Name', exact: true }).fill('Fountain')
  await pressInFront(page, 'Done')
  await see(page, 'Fountain')
  await pressInFront(page, 'Done')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  for (const name of ['Smart plug', 'Wall switch', 'Fountain', 'Stubborn plug'])
    await expect.poll(() => isAtHome(name)).toBe(true)
  simulator.forgetProblems() // on a device's network there is no cloud
})

test('newer phones join a hotspot by hand: it waits for the others, unless the user stops them', async () => {
  unpack('Reading lamp', 'Garden plug')
  getAir(simulator.world).faults.set('register', 'silent')
  const page = await openOn(simulator)
  await search(page)
  await see(page, 'Adding…')
  await pressInFront(page, /^Garden plug, Ready/)
  await pressInFront(page, /^Garden plug, Next in line/)
  await see(page, 'A device is still being added. Stop adding it?')
  await pressInFront(page, 'Stop adding')
  await see(page, /VELMO.1000a90b01/)
  await expect.poll(isCalling).toBe(false)
})

test('a mistyped password is suspected before long, and a search ends with its app', async () => {
  unpack('Smart plug')
  const page = await openOn(simulator)
  await openForm(page)
  await page.clock.install()
  await enterPassword(page, 'sunflowr')
  await see(page, /New devices join “Home”/)
  await settle(page)
  await page.clock.fastForward(40_000) // devices that can join have done so by now
  await see(page, 'Is the password for “Home” right?')
  await pressInFront(page, 'Is the password for “Home” right?')
  await mendPassword(page, 'sunflowr')
  await see(page, 'In your home')
  unpack()
  await expect.poll(isCalling).toBe(true)
  await expect.poll(() => readStorage(page)).toContain(`has_${StorageKeys.WIFI_INFO}`) // it is encrypted first
  await page.reload()
  await expect.poll(isCalling, { timeout: 20_000 }).toBe(false)
  await choose(page, 'Add device')
  await expect.poll(() => page.getByLabel('Wi-Fi password').last().inputValue()).toBe('sunflower')
})
