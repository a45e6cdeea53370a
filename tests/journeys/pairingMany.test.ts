import type { Page } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { getAir } from '../../simulator/native/wifi/Air'
import { StorageKeys } from '../../src/core/storage/StorageKeys'
import {
  airOf,
  choose,
  enterPassword,
  mendAir,
  mendPassword,
  openOn,
  passSteps,
  press,
  see,
  type System,
} from './newDevices'
import { readStorage, settle, useSimulator } from './phone'

const simulator = useSimulator()
const { getHost, isAtHome, unpack } = airOf(simulator)
afterEach(() => mendAir(simulator.world))

const open = (system?: System) => openOn(simulator, system)
async function openForm(page: Page): Promise<void> {
  await choose(page, 'Add device')
  await passSteps(page)
}
async function search(page: Page): Promise<void> {
  await openForm(page)
  await enterPassword(page)
}
const isCalling = async () => {
  const request = { method: 'POST', headers: { 'content-type': 'application/json' }, body: '{"args":[]}' }
  const reply = await fetch(`${simulator.url}/sim/native/Air/getState`, request)
  return ((await reply.json()) as { result: { isCalling: boolean } }).result.isCalling
}

test('"+" finds all at once: some add themselves, the rest follows together, and a refused one with the next try', async () => {
  unpack('Smart plug', 'Wall switch', 'Garden plug', 'Stubborn plug')
  const page = await open(28)
  await search(page)
  await see(page, 'Garden plug')
  await see(page, 'In your home')
  await expect.poll(() => page.getByText('Wall switch', { exact: true }).count()).toBe(1)
  await press(page, 'Add all')
  await page.getByRole('button', { name: /^Stubborn plug, Couldn/ }).waitFor({ timeout: 60_000 })
  getAir(simulator.world).devices.find(({ name }) => name === 'Stubborn plug')!.fault = undefined
  await press(page, /^Stubborn plug, Couldn/)
  await expect.poll(() => page.getByText('In your home').filter({ visible: true }).count(), { timeout: 60_000 }).toBe(4)
  await expect.poll(() => isCalling()).toBe(true)
  await press(page, 'Done')
  await see(page, 'Welcome home')
  await expect.poll(isCalling).toBe(false)
  await press(page, 'Garden plug')
  await page.getByRole('textbox', { name: 'Name', exact: true }).fill('Fountain')
  await press(page, 'Done')
  await see(page, 'Fountain')
  await press(page, 'Done')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  for (const name of ['Smart plug', 'Wall switch', 'Fountain', 'Stubborn plug'])
    await expect.poll(() => isAtHome(name)).toBe(true)
  simulator.forgetProblems() // on a device's network there is no cloud
})

test('newer phones join a hotspot by hand, after a question while something is being added', async () => {
  unpack('Reading lamp', 'Garden plug')
  getAir(simulator.world).faults.set('register', 'silent')
  const page = await open()
  await search(page)
  await see(page, 'Being added…')
  await press(page, /^Garden plug, Ready/)
  await see(page, 'A device is still being added. Stop it?')
  await press(page, 'Confirm')
  await see(page, /VELMO.1000a90b01/)
  await expect.poll(isCalling).toBe(false)
})

test('a mistyped password is suspected before long, and an app that ends meanwhile calls nobody any more', async () => {
  unpack('Smart plug')
  const page = await open()
  await openForm(page)
  await enterPassword(page, 'sunflowr')
  await see(page, /They join “Home”/)
  await see(page, 'Is the password of “Home” right?')
  await press(page, 'Is the password of “Home” right?')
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

test('all that were added get their names and places, over whichever road they came', async () => {
  unpack('Smart plug', 'Reading lamp', 'Garden plug')
  const page = await open()
  await search(page)
  await expect.poll(() => page.getByText('In your home').count(), { timeout: 40_000 }).toBe(2)
  await press(page, /^Garden plug, Ready/)
  await see(page, /VELMO.1000a90b01/)
  getAir(simulator.world).move(getHost(), 'VELMO-1000a90b01')
  await see(page, 'Your device is ready')
  await page.getByRole('textbox', { name: 'Name', exact: true }).fill('Fountain')
  await press(page, 'Done')
  await expect.poll(() => page.getByText('In your home').filter({ visible: true }).count()).toBe(3)
  await press(page, 'Done')
  await see(page, 'Welcome home')
  await press(page, 'Reading lamp')
  await page.getByRole('radio', { name: 'Lake cabin' }).click()
  await page.getByRole('radio', { name: 'Cabin', exact: true }).click()
  await press(page, 'Done')
  await press(page, 'Smart plug')
  await page.getByText('Maple Street · Which room is it in?').filter({ visible: true }).waitFor()
  await page.getByRole('radio', { name: 'Kitchen' }).filter({ visible: true }).click()
  await press(page, 'Done')
  await press(page, 'Fountain')
  await press(page, 'Done')
  await settle(page) // the page below has the same button
  await press(page, 'Done')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  const getPlace = (name: string) => {
    const { familyid, roomid } = simulator.world.things.findLast(({ itemData }) => itemData['name'] === name)!.itemData[
      'family'
    ]
    const home = simulator.world.homes.find(({ id }) => id === familyid)!
    return [home.name, home.rooms.find(({ id }) => id === roomid)?.name]
  }
  await expect.poll(() => getPlace('Reading lamp')).toEqual(['Lake cabin', 'Cabin'])
  await expect.poll(() => getPlace('Smart plug')).toEqual(['Maple Street', 'Kitchen'])
  await expect.poll(() => getPlace('Fountain')[0]).toBe('Maple Street')
  simulator.forgetProblems()
})

test('several at once over the home Wi-Fi get their names on one page', async () => {
  unpack('Smart plug', 'Reading lamp', 'Switch of somebody else')
  const page = await open()
  await openForm(page)
  await press(page, 'Other ways')
  await press(page, 'Over your Wi-Fi')
  await press(page, 'Several devices at once')
  await enterPassword(page)
  await see(page, '2 added')
  await press(page, 'Name them')
  await page.getByLabel('Smart plug', { exact: true }).fill('Kettle')
  await page.getByLabel('Reading lamp', { exact: true }).fill('Night light')
  await press(page, 'Done')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  for (const name of ['Kettle', 'Night light']) await expect.poll(() => isAtHome(name)).toBe(true)
  await expect.poll(isCalling).toBe(false)
})
