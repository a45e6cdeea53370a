/*
 * Adds several devices in one go, from entering the home's Wi-Fi to naming the devices and sorting
 * them into homes and rooms. While the app searches, the phone sends out the home's password;
 * isCalling asks the simulator about that, and the tests check that it ends when the user is done,
 * joins a hotspot or closes the app. The simulator stays open for the whole group, so devices and
 * the account's current home carry over, and a test that depends on them has to put them right
 * itself.
 */
import type { Page } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { deleteThing } from '../../simulator/cloud/deletion'
import { demoAccount } from '../../simulator/homes/demo'
import { getAir } from '../../simulator/native/wifi/Air'
import { StorageKeys } from '../../src/core/storage/StorageKeys'
import { airOf, choose, enterPassword, mendAir, mendPassword, openOn, passSteps, pressInFront, see } from './newDevices'
import { readStorage, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find, getHost, isAtHome, unpack } = airOf(simulator)
afterEach(() => mendAir(simulator.world))

/** Opens the form that asks for the home's Wi-Fi. */
async function openForm(page: Page): Promise<void> {
  await choose(page, 'Add device')
  await passSteps(page)
}
/** Starts the search for all new devices that are near. */
async function searchNearby(page: Page): Promise<void> {
  await openForm(page)
  await enterPassword(page)
}

/** Whether a phone sends out the home’s password. */
const isCalling = async (): Promise<boolean> => {
  // Air lives behind the simulator's server, so its state is asked for by request. The body
  // carries the list of arguments, which is empty because getState needs none here.
  const request = { method: 'POST', headers: { 'content-type': 'application/json' }, body: '{"args":[]}' }
  const reply = await fetch(`${simulator.url}/sim/native/Air/getState`, request)
  return ((await reply.json()) as { result: { isCalling: boolean } }).result.isCalling
}

test('"+" finds several devices; some are added by themselves, the others with “Add all”, and a failed one can be tried again', async () => {
  unpack('Smart plug', 'Wall switch', 'Garden plug', 'Stubborn plug')
  const page = await openOn(simulator, 28)
  await searchNearby(page)
  await see(page, 'Garden plug')
  await see(page, 'In your home')
  // Exactly one line: a device that is found again must not be listed twice.
  await expect.poll(() => page.getByText('Wall switch', { exact: true }).count()).toBe(1)
  await pressInFront(page, 'Add all')
  await page
    .getByRole('button', { name: /^Stubborn plug, Added, but not on your Wi-Fi yet/ })
    .waitFor({ timeout: 60_000 })
  // Frees the plug from what kept it off the Wi-Fi. It is in the account already, so pressing its
  // line only has to finish the connection.
  getAir(simulator.world).devices.find(({ name }) => name === 'Stubborn plug')!.fault = undefined
  await pressInFront(page, /^Stubborn plug, Added, but not on your Wi-Fi yet/)
  // The four unpacked devices. Pages that lie underneath can hold the same text, so only visible
  // lines are counted.
  await expect.poll(() => page.getByText('In your home').filter({ visible: true }).count(), { timeout: 60_000 }).toBe(4)
  // The search goes on even when the four are added, and ends only with "Done".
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

test('on newer phones, a hotspot has to be joined by hand, once other devices are added or the user stops them', async () => {
  unpack('Reading lamp', 'Garden plug')
  // Registering never gets an answer, so Reading lamp stays at "Adding…" and keeps the queue busy
  // for as long as the test needs.
  getAir(simulator.world).faults.set('register', 'silent')
  const page = await openOn(simulator)
  await searchNearby(page)
  await see(page, 'Adding…')
  // The first press only puts Garden plug in line behind the lamp. The second one, on the waiting
  // line, asks whether to give up the device that is being added.
  await pressInFront(page, /^Garden plug, Ready/)
  await pressInFront(page, /^Garden plug, Next in line/)
  await see(page, 'A device is still being added. Stop adding it?')
  await pressInFront(page, 'Stop adding')
  // The dot stands for any character, so the name may be shown with another hyphen than the one in
  // the network's name.
  await see(page, /VELMO.1000a90b01/)
  await expect.poll(isCalling).toBe(false)
})

test('if no device joins the Wi-Fi, the app asks whether the password is right; closing the app ends the search', async () => {
  unpack('Smart plug')
  const page = await openOn(simulator)
  await openForm(page)
  // Installed before the search begins, so that its timers run on the clock that is moved forward
  // below.
  await page.clock.install()
  await enterPassword(page, 'sunflowr')
  await see(page, /New devices join “Home”/)
  // Lets what is under way come to rest before the leap. Otherwise the 40 seconds could pass
  // before the app has begun to wait.
  await settle(page)
  await page.clock.fastForward(40_000) // devices that can join have done so by now
  await see(page, 'Is the password for “Home” right?')
  await pressInFront(page, 'Is the password for “Home” right?')
  await mendPassword(page, 'sunflowr')
  await see(page, 'In your home')
  // The plug is in the home, and the app is still calling; that is the state in which it gets
  // closed.
  unpack()
  await expect.poll(isCalling).toBe(true)
  await expect.poll(() => readStorage(page)).toContain(`has_${StorageKeys.WIFI_INFO}`) // it is encrypted first
  await page.reload()
  // The page is gone without having said goodbye, and the phone must still stop sending out the
  // password.
  await expect.poll(isCalling, { timeout: 20_000 }).toBe(false)
  await choose(page, 'Add device')
  // What was kept is the corrected password and not the first, misspelt one.
  await expect.poll(() => page.getByLabel('Wi-Fi password').last().inputValue()).toBe('sunflower')
})

test('after adding several devices, the user names each one and chooses its home and room', async () => {
  unpack('Smart plug', 'Reading lamp', 'Garden plug')
  const page = await openOn(simulator)
  await searchNearby(page)
  // Smart plug and Reading lamp get in over the home's Wi-Fi. Garden plug has a hotspot of its own
  // and waits as "Ready" until the user picks it.
  await expect.poll(() => page.getByText('In your home').count(), { timeout: 40_000 }).toBe(2)
  await pressInFront(page, /^Garden plug, Ready/)
  await see(page, /VELMO.1000a90b01/)
  // This system leaves the joining to the user, so the test moves the phone, after the app has
  // named the network.
  getAir(simulator.world).move(getHost(), 'VELMO-1000a90b01')
  await see(page, 'Your device is ready')
  await page.getByRole('textbox', { name: 'Name', exact: true }).fill('Fountain')
  await pressInFront(page, 'Done')
  await expect.poll(() => page.getByText('In your home').filter({ visible: true }).count()).toBe(3)
  await pressInFront(page, 'Done')
  await see(page, 'All set')
  await pressInFront(page, 'Reading lamp')
  // The home comes first, because the rooms on offer depend on it.
  await page.getByRole('radio', { name: 'Lake cabin' }).click()
  // Without exact, "Cabin" would also match "Lake cabin", as names are compared by parts and
  // without regard to case.
  await page.getByRole('radio', { name: 'Cabin', exact: true }).click()
  await pressInFront(page, 'Done')
  await pressInFront(page, 'Smart plug')
  await page.getByText('Maple Street · Which room is it in?').filter({ visible: true }).waitFor()
  await page.getByRole('radio', { name: 'Kitchen' }).filter({ visible: true }).click()
  await pressInFront(page, 'Done')
  // Finished without choosing anything: it stays in Maple Street, and its line below names a home
  // but no room.
  await pressInFront(page, 'Fountain')
  await pressInFront(page, 'Done')
  for (const name of ['Reading lamp, Lake cabin', 'Smart plug, Kitchen', 'Fountain, Maple Street'])
    await page.getByRole('button', { name, exact: true }).waitFor()
  await settle(page) // the page below has the same button
  await pressInFront(page, 'Done')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  /** Returns the names of the home and the room in which a device is. */
  const getHomeAndRoom = (name: string) => {
    // The last thing with that name is taken, so an older one of the same name doesn't get in the
    // way.
    const { familyid, roomid } = simulator.world.things.findLast(({ itemData }) => itemData['name'] === name)!.itemData[
      'family'
    ]
    const home = simulator.world.homes.find(({ id }) => id === familyid)!
    // The room can be missing, which gives undefined. For Fountain, therefore, only the home is
    // compared.
    return [home.name, home.rooms.find(({ id }) => id === roomid)?.name]
  }
  await expect.poll(() => getHomeAndRoom('Reading lamp')).toEqual(['Lake cabin', 'Cabin'])
  await expect.poll(() => getHomeAndRoom('Smart plug')).toEqual(['Maple Street', 'Kitchen'])
  await expect.poll(() => getHomeAndRoom('Fountain')[0]).toBe('Maple Street')
  simulator.forgetProblems()
})

test('several devices added at once are named on one page, and belong to the home that was open', async () => {
  const { accounts, homes, things } = simulator.world
  const unpacked = ['1000be0a01', '1000be0a03'] // a device that the user had before stays in its home
  // The filter makes a list of its own, so deleting can change the world's list without the loop
  // skipping anything.
  for (const thing of things.filter(({ itemData }) => unpacked.includes(itemData['deviceid'])))
    deleteThing(simulator.world, thing)
  unpack('Smart plug', 'Reading lamp', 'Switch of somebody else')
  const page = await openOn(simulator)
  const account = accounts.find(({ email }) => email === demoAccount.email)!
  const here = account.currentFamilyId
  // Changed after the page has opened with the other home. The new devices must go where this
  // phone was when adding began, not to the account's current home at the end.
  account.currentFamilyId = homes.find(({ name }) => name === 'Lake cabin')!.id // another phone looks at that one
  await openForm(page)
  await pressInFront(page, 'Other ways')
  await pressInFront(page, 'Over your Wi-Fi')
  await pressInFront(page, 'Several devices at once')
  await enterPassword(page)
  // Two of the three unpacked devices; the third is refused because of its owner and gets no field
  // for a name.
  await see(page, 'Added: 2')
  await see(page, 'This device belongs to someone else') // until then it counts as being added
  await see(page, 'Ask the owner to delete it from their account or share it with you.')
  await pressInFront(page, 'Name devices')
  await page.getByLabel('Smart plug', { exact: true }).fill('New plug')
  await page.getByLabel('Reading lamp', { exact: true }).fill('New lamp')
  await pressInFront(page, 'Done')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  for (const name of ['New plug', 'New lamp']) {
    await expect.poll(() => isAtHome(name)).toBe(true)
    // Compares with the home remembered before the switch. Lake cabin here would mean that the app
    // had followed the other phone.
    await expect.poll(() => find(name)!.itemData['family'].familyid).toBe(here)
  }
  // The account outlives this test, so its current home is put back.
  account.currentFamilyId = here
  await expect.poll(isCalling).toBe(false)
})
