/*
 * Walks through adding Matter devices in the app's pages, while the simulator plays the hubs, the
 * air, the Matter nodes and the cloud. The tests open the app with the permissions for Matter
 * already given, show a code to the scanner, and go on to the page that looks for the device. They
 * steer the outcome by changing the simulated world between steps, and check the result both on
 * the page and in that world. As they go through one simulator, the faults and nodes are put back
 * after each test.
 */
import type { Page } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { getMatterAir, resetNodes } from '../../simulator/native/peers/newNodes'
import { getAir } from '../../simulator/native/wifi/Air'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { search } from './atHome'
import {
  airOf,
  enterPassword,
  field,
  finish,
  inFront,
  mendAir,
  mendPassword,
  openOn,
  pressInFront,
  scan,
  see,
  type System,
} from './newDevices'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find, getHost, isAtHome, run, showCode } = airOf(simulator)
// A failed expectation skips the rest of its test, so faults that a test sets are cleared here too
// and not only in its last steps.
afterEach(() => {
  mendAir(simulator.world)
  getMatterAir(simulator.world).faults.clear()
  resetNodes(simulator.world)
})

const hubId = '10009a0195'
/** Sets which Matter device types the hubs support. All hubs of all homes, as they are in the same network here. */
const setServedTypes = (...matterServiceList: string[]) => {
  // Things of other kinds are passed over. `extra` may be missing, and then the comparison is
  // simply false.
  for (const { itemData } of simulator.world.things)
    if (itemData['extra']?.uiid === 195) run('report', { id: itemData['deviceid'], params: { matterServiceList } })
}
/** Scans a Matter code, and goes on to the page that looks for the device. */
async function startMatter(page: Page, text: string): Promise<void> {
  // The scanner has to be open before the code is shown, as the code arrives as an event and not
  // as something on the page.
  await scan(page)
  showCode(text)
  await see(page, 'Before you add it')
  await pressInFront(page, 'Next')
}
/** Opens the app on a phone that allows it to use the location and Bluetooth, as Matter needs. */
async function openAppForMatter(system?: System, home?: string): Promise<Page> {
  // The answers are set before the app opens, so it finds the permissions granted from its first
  // step on.
  for (const what of ['location', 'bluetooth', 'bluetoothOn']) getAir(simulator.world).answers.set(what, 'granted')
  return openOn(simulator, system, home)
}
const plug = 'MT:Y.K9042C00KA0648G00'

test('a Matter plug needs a hub in the same network; then it is in the home, and switches', async () => {
  const page = await openAppForMatter()
  // The list is made once and kept, so that the same hubs that go offline here come back online
  // below.
  const hubs = simulator.world.things.filter(({ itemData }) => [195, 219, 223, 228].includes(itemData['extra']?.uiid))
  for (const hub of hubs) simulator.world.setOnline(hub, false)
  await settle(page)
  await startMatter(page, plug)
  await see(page, 'You need a Matter hub for this device')
  await pressInFront(page, 'Go back')
  for (const hub of hubs) simulator.world.setOnline(hub, true)
  // Now the hub is online but in “Home5G”, while the phone is still in “Home”. This leads to
  // another message than having no hub online at all.
  run('hubWifi', { id: hubId, ssid: 'Home5G' })
  await settle(page)

  await startMatter(page, plug)
  await see(page, 'No Matter hub on this network')
  const next = inFront(page.getByRole('button', { name: 'Next', exact: true }))
  await expect.poll(() => next.isDisabled()).toBe(true)
  // The phone follows the hub into “Home5G”, so the two share a network and “Next” opens up
  // without a new scan.
  getAir(simulator.world).move(getHost(), 'Home5G')
  await expect.poll(() => next.isDisabled()).toBe(false)
  // Without an `ssid` the hub leaves “Home5G” again. The phone goes back to “Home” as well, so
  // that both meet there and “Next” stays usable.
  run('hubWifi', { id: hubId })
  getAir(simulator.world).move(getHost(), 'Home')
  await expect.poll(() => field(page, 'Wi-Fi name').inputValue()).toBe('Home') // another network empties the password
  await expect.poll(() => next.isDisabled()).toBe(false)
  // A wrong password on purpose: the device fails to join, and the way back over “Check the
  // password” is what the next steps go through.
  await enterPassword(page, 'moonflower')
  await see(page, 'It couldn’t connect to your Wi-Fi')
  await pressInFront(page, 'Check the password')
  await see(page, 'We found your device')
  await mendPassword(page, 'moonflower')
  await finish(page)
  // The thing is looked up anew at each poll. Until the plug is in the home, `?.` ends the whole
  // chain with undefined, and the poll goes on.
  const getPlugState = () => find('Matter plug')?.itemData['params'].switches[0].switch
  await expect.poll(getPlugState).toBe('off')
  await search(page, 'Matter plug')
  await page.getByRole('switch', { name: 'Matter plug' }).click()
  await expect.poll(getPlugState).toBe('on')
  simulator.forgetProblems()
})

test('a Matter lamp can be added once the hub is updated; the app asks before it adds an uncertified device', async () => {
  // With this type alone the lamp is turned down. The longer list below stands for the hub after
  // its update, and lets the same lamp through.
  setServedTypes('266')
  const page = await openAppForMatter()
  await startMatter(page, 'MT:Y.K9042C00KA0648G01')
  await see(page, 'Your hub needs newer firmware for this device')
  setServedTypes('266', '269', '14')
  await settle(page)
  await pressInFront(page, 'Try again')
  // The old message must be gone before the password is typed, or the next steps could act on the
  // page that is about to change.
  await page.getByText('Your hub needs newer firmware for this device').waitFor({ state: 'detached' })
  await enterPassword(page)
  await finish(page)
  await expect.poll(() => isAtHome('Matter lamp')).toBe(true)

  await startMatter(page, '3497-011-2335') // its code in digits
  await enterPassword(page)
  await see(page, 'This device isn’t certified')
  await see(page, 'Verify the device') // the step that waits for the answer
  // Declining ends the attempt with a code instead of going back a step. “Try again” therefore
  // starts from the password, and the question comes a second time.
  await pressInFront(page, 'Cancel')
  await see(page, 'Code 30004')
  await pressInFront(page, 'Try again')
  await enterPassword(page)
  await pressInFront(page, 'Add it anyway')
  await finish(page)
  await expect.poll(() => isAtHome('Nameless plug')).toBe(true)
  simulator.forgetProblems()
})

test('a Matter bridge is added to an empty home on an iPhone, and the devices behind it can be named one by one', async () => {
  const page = await openAppForMatter('ios', 'My home')
  // The fault holds until it is cleared, so the first attempt ends in code 30005 and the second,
  // after `clear`, gets through.
  getMatterAir(simulator.world).faults.set('connect', 'refuse')
  await startMatter(page, 'MT:Y.K9042C00KA0648G02')
  await see(page, 'We found your device')
  await pressInFront(page, 'Next') // it is on the network already, and needs no password
  await see(page, 'Code 30005')
  getMatterAir(simulator.world).faults.clear()
  await pressInFront(page, 'Try again')
  await see(page, 'We found your device')
  await pressInFront(page, 'Next')
  await see(page, 'Lamp behind the box')
  await pressInFront(page, 'Plug behind the box')
  await inFront(page.getByRole('textbox', { name: 'Name', exact: true })).fill('Fountain')
  // Escape with a changed name in the form asks first. “Keep editing” has to leave the typed text
  // as it was, since the next “Done” must save “Fountain”.
  await page.keyboard.press('Escape')
  await pressInFront(page, 'Keep editing')
  await pressInFront(page, 'Done')
  // The form and the list both have a “Done”. Once the new name is in the list, the next press can
  // only mean the list's button.
  await inFront(page.getByRole('button', { name: 'Fountain' })).waitFor()
  await pressInFront(page, 'Done')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  // the sensor is of a kind that the app doesn't know
  await expect.poll(() => find('Box in the hall')?.itemData['params'].subDevices?.length).toBe(2)
  simulator.forgetProblems()
})

test('a user can stop adding a Matter device; if the cloud then refuses it, it can be added again later', async () => {
  const page = await openAppForMatter()
  await scan(page)
  showCode(plug)
  await see(page, 'Before you add it')
  // The first time the user stops before anything has begun, so nothing has to be undone and the
  // same code can be scanned again at once.
  await page.keyboard.press('Escape')
  await pressInFront(page, 'Stop adding')
  await page.getByText('Stop adding this device?').waitFor({ state: 'detached' })

  getMatterAir(simulator.world).faults.set('register', 'refuse')
  // The empty function is only a start value. A promise runs its executor at once, so the variable
  // holds the real resolver before the route below is set.
  let letRequestsPass = () => {}
  const left = new Promise<void>((done) => (letRequestsPass = done))
  // Requests to this path wait for one shared promise. This keeps the registration on its way
  // while the user leaves; once the promise is resolved, later requests pass without waiting.
  await page.route(`**${V2ApiPaths.MATTER_DEVICE}`, (route) => left.then(() => route.continue()))
  await startMatter(page, plug)
  await enterPassword(page)
  // A node counts only when it has a `nodeId`, so the plug being in the air with this code isn't
  // enough; it must have joined.
  const isPlugInNetwork = () => getMatterAir(simulator.world).nodes.some(({ code, nodeId }) => code === plug && nodeId)
  await expect.poll(isPlugInNetwork, { timeout: 20_000 }).toBe(true)
  await page.keyboard.press('Escape')
  await pressInFront(page, 'Stop adding')
  // The refusal reaches the app only now, after the user has stopped. The plug must then leave the
  // network by itself, which the next poll waits for.
  letRequestsPass()
  await expect.poll(isPlugInNetwork, { timeout: 20_000 }).toBe(false)
  simulator.forgetProblems()
})
