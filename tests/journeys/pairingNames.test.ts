/*
 * Adds several devices in one go and checks the names, homes and rooms they end up with. The first
 * test mixes devices that join by themselves with one that needs the phone in its own network,
 * then names them one after another. The second sends the Wi-Fi to several devices at once and
 * names them on a single page, while the account's current home changes underneath. Both read the
 * outcome from the simulated world, because the page alone wouldn't show which home a device
 * belongs to.
 */
import { afterEach, expect, test } from 'vitest'
import { deleteThing } from '../../simulator/cloud/deletion'
import { demoAccount } from '../../simulator/homes/demo'
import { getAir } from '../../simulator/native/wifi/Air'
import { airOf, enterPassword, mendAir, openOn, pressInFront, see } from './newDevices'
import { createIsCalling, openForm, search } from './pairingMany'
import { settle, useSimulator } from './phone'

const simulator = useSimulator()
const { find, getHost, isAtHome, unpack } = airOf(simulator)
const isCalling = createIsCalling(simulator)
afterEach(() => mendAir(simulator.world))

test('all that were added get their names and places, over whichever road they came', async () => {
  unpack('Smart plug', 'Reading lamp', 'Garden plug')
  const page = await openOn(simulator)
  await search(page)
  // Two of the three are added without a tap. The garden plug isn't among them: it waits as
  // “Ready” until it is chosen below.
  await expect.poll(() => page.getByText('In your home').count(), { timeout: 40_000 }).toBe(2)
  await pressInFront(page, /^Garden plug, Ready/)
  // The dot in the pattern matches any one character, so the hyphen in the network's name may be
  // shown as another kind of dash.
  await see(page, /VELMO.1000a90b01/)
  // Plays the user who joins the device's own network in the phone's settings; only then can the
  // app reach the plug.
  getAir(simulator.world).move(getHost(), 'VELMO-1000a90b01')
  await see(page, 'Your device is ready')
  await page.getByRole('textbox', { name: 'Name', exact: true }).fill('Fountain')
  await pressInFront(page, 'Done')
  // Counts visible texts only, so that a page that lies hidden behind this one can't add to the
  // number.
  await expect.poll(() => page.getByText('In your home').filter({ visible: true }).count()).toBe(3)
  await pressInFront(page, 'Done')
  await see(page, 'All set')
  await pressInFront(page, 'Reading lamp')
  await page.getByRole('radio', { name: 'Lake cabin' }).click()
  // `exact` is needed here: otherwise the name matches as a part and in any case, so “Cabin” would
  // also find the home “Lake cabin”.
  await page.getByRole('radio', { name: 'Cabin', exact: true }).click()
  await pressInFront(page, 'Done')
  await pressInFront(page, 'Smart plug')
  await page.getByText('Maple Street · Which room is it in?').filter({ visible: true }).waitFor()
  await page.getByRole('radio', { name: 'Kitchen' }).filter({ visible: true }).click()
  await pressInFront(page, 'Done')
  await pressInFront(page, 'Fountain')
  await pressInFront(page, 'Done')
  await settle(page) // the page below has the same button
  await pressInFront(page, 'Done')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  const getPlace = (name: string) => {
    // The last thing with the name is taken, so that an older one of the same name earlier in the
    // list isn't mistaken for the one just added.
    const { familyid, roomid } = simulator.world.things.findLast(({ itemData }) => itemData['name'] === name)!.itemData[
      'family'
    ]
    const home = simulator.world.homes.find(({ id }) => id === familyid)!
    // A thing without a known room gives undefined in second place, for example ['Maple Street',
    // undefined], and doesn't fail.
    return [home.name, home.rooms.find(({ id }) => id === roomid)?.name]
  }
  await expect.poll(() => getPlace('Reading lamp')).toEqual(['Lake cabin', 'Cabin'])
  await expect.poll(() => getPlace('Smart plug')).toEqual(['Maple Street', 'Kitchen'])
  // “Fountain” was confirmed without choosing a room, so only its home is checked.
  await expect.poll(() => getPlace('Fountain')[0]).toBe('Maple Street')
  simulator.forgetProblems()
})

test('several at once over the home Wi-Fi get their names on one page, and are in the home from which they were added', async () => {
  const { accounts, homes, things } = simulator.world
  const unpacked = ['1000be0a01', '1000be0a03'] // a device that the user had before stays in its home
  // `filter` makes a list of its own, so that deleting things from the world during the loop skips
  // none of them.
  for (const thing of things.filter(({ itemData }) => unpacked.includes(itemData['deviceid'])))
    deleteThing(simulator.world, thing)
  unpack('Smart plug', 'Reading lamp', 'Switch of somebody else')
  const page = await openOn(simulator)
  const account = accounts.find(({ email }) => email === demoAccount.email)!
  const here = account.currentFamilyId
  // The change comes after the app has opened and `here` has been noted. Devices that followed the
  // account's current home would now land in the cabin, and the check against `here` would fail.
  account.currentFamilyId = homes.find(({ name }) => name === 'Lake cabin')!.id // another phone looks at that one
  await openForm(page)
  await pressInFront(page, 'Other ways')
  await pressInFront(page, 'Over your Wi-Fi')
  await pressInFront(page, 'Several devices at once')
  await enterPassword(page)
  // Three were unpacked, but the switch of somebody else can't be taken in, so the count stops at
  // two.
  await see(page, 'Added: 2')
  await pressInFront(page, 'Name devices')
  await page.getByLabel('Smart plug', { exact: true }).fill('Kettle')
  await page.getByLabel('Reading lamp', { exact: true }).fill('Night light')
  await pressInFront(page, 'Done')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  for (const name of ['Kettle', 'Night light']) {
    await expect.poll(() => isAtHome(name)).toBe(true)
    await expect.poll(() => find(name)!.itemData['family'].familyid).toBe(here)
  }
  // The account gets its own home back, as the change above was made in the world itself and not
  // in this page.
  account.currentFamilyId = here
  // The phone must stop sending the password once adding is over. Polling gives the app a moment
  // to end it.
  await expect.poll(isCalling).toBe(false)
})
