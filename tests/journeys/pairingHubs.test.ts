/*
 * Adds hubs, and then devices to hubs. A hub's search runs on the clock of the simulated world, so
 * the tests wait until the hub has begun and then step that clock forward instead of sitting
 * through the search. The hub's state, its devices and its limit are read and changed through the
 * simulated things, while the page must follow by itself, also after being offline. The order
 * matters: a clock stepped before the hub has answered would not count towards its search.
 */
import type { Page } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { getAir } from '../../simulator/native/wifi/Air'
import { findDevice, search } from './atHome'
import {
  airOf,
  enterPassword,
  finish,
  mendAir,
  openAllDevices,
  openOn,
  passGuide,
  pressInFront,
  scan,
  see,
} from './newDevices'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find, getHost, isAtHome, run, showCode, unpack } = airOf(simulator)
afterEach(() => mendAir(simulator.world))

/** Waits until the hub looks for new devices. Its countdown begins only when it has answered. */
async function waitForHub(page: Page): Promise<void> {
  await see(page, 'The hub is looking for devices')
  // Matches 170 to 179, but neither 180 nor 169, so it holds only near the start of the countdown.
  await see(page, /^17\d$/)
}

test('a home hub is added by scanning its code, an infrared blaster over the home Wi-Fi', async () => {
  const page = await openOn(simulator)
  await scan(page)
  // Makes the first linking fail. The scanner stays open after the message, and the same code is
  // shown again once the fault is gone.
  getAir(simulator.world).faults.set('hub', 500)
  const code = 'ADDDEVICE_c204_us_10009a2204_key204'
  showCode(code)
  await see(page, 'Linking didn’t work. Please try again.')
  getAir(simulator.world).faults.clear()
  await page.waitForTimeout(1600) // a code that stays before the camera is read once
  showCode(code)
  await finish(page)
  await expect.poll(() => isAtHome('Den hub')).toBe(true)

  await openAllDevices(page)
  await pressInFront(page, 'Infrared remote')
  await pressInFront(page, 'Next')
  await enterPassword(page)
  await see(page, 'Identify the device')
  await finish(page)
  // Until the cloud has the blaster, find gives nothing; the question mark keeps the poll going
  // instead of throwing.
  await expect.poll(() => find('New blaster')?.itemData['params'].ir_device_type).toBe(2)
  await findDevice(page, 'New blaster')
  simulator.forgetProblems()
})

test('devices join a hub that looks for them, until it is full', async () => {
  const hub = find('House guard')!
  const page = await openOn(simulator)
  await search(page, 'House guard')
  await page.getByRole('button', { name: 'House guard, details' }).click()
  await pressInFront(page, 'Add')
  await see(page, 'The hub is looking for devices')
  // The question must come up even now, with a count of 0, and "Keep looking" must not disturb the
  // start that is still under way.
  await page.keyboard.press('Escape') // before the hub has answered
  await see(page, 'Stop looking for devices? Added so far: 0')
  await pressInFront(page, 'Keep looking')
  await waitForHub(page)
  // The phone is cut off before the clock steps, so it can't hear of the devices as they join. The
  // 2 that it shows later must come from catching up after the network is back.
  run('network', { host: getHost(), network: 'none' })
  await settle(page)
  simulator.world.clock.step(41_000)
  run('network', { host: getHost(), network: 'wifi' })
  await see(page, 'Joined so far: 2') // they have come while the phone was offline
  await page.keyboard.press('Escape')
  await see(page, 'Stop looking for devices? Added so far: 2')
  await pressInFront(page, 'Keep looking')
  // The hub itself says that it has stopped, long before the countdown is over. The page has to
  // end the search on that report and show what was added.
  run('report', { id: hub.itemData['deviceid'], params: { addSubDevState: 'off' } }) // by another phone
  await see(page, 'Devices added: 2')
  await settle(page)
  await expect.poll(() => hub.itemData.params.addSubDevState).toBe('off')
  await pressInFront(page, 'Search again')
  await see(page, /^17\d$/)
  await pressInFront(page, 'Show devices')
  await see(page, 'New button')

  const { params } = hub.itemData
  // Leaves room for exactly one more: a hub with 5 devices gets a limit of 6. The same step of 41
  // seconds that brought two devices before now ends with one and a full hub.
  run('report', { id: hub.itemData['deviceid'], params: { subDevMaxNum: params.subDevices.length + 1 } })
  await settle(page)
  await pressInFront(page, 'Add')
  await waitForHub(page)
  simulator.world.clock.step(41_000)
  await see(page, 'The hub is full now. Devices added: 1')
  await pressInFront(page, 'Done')
  // The page of the search must be gone, so that "Add" is pressed on the hub's page. With the last
  // place taken, the app refuses there without starting a search.
  await page.getByText('The hub is looking for devices').waitFor({ state: 'detached' })
  await pressInFront(page, 'Add')
  await see(page, 'This hub is full. Remove a device to add another.')
  simulator.forgetProblems()
})

test('after scanning a Zigbee device’s code, the user chooses its hub; the hub’s page then shows the devices', async () => {
  unpack('Zigbee door')
  const page = await openOn(simulator)
  await scan(page)
  // The link is of the "ap" kind, yet after the guide the app asks for a hub and not for the Wi-Fi
  // password. The kind in the link alone therefore doesn't decide the way.
  showCode('https://orvane.link/add-ap-device?id=1000219b77')
  await passGuide(page)
  await see(page, 'Which hub should it join?')
  await pressInFront(page, 'Large panel')
  await waitForHub(page)
  simulator.world.clock.step(21_000)
  await pressInFront(page, 'Show devices')
  await page.getByRole('heading', { name: 'Large panel' }).waitFor()
  // One step back from the hub's page leads to the home, so the pages of adding must not be left
  // behind it.
  await page.keyboard.press('Escape')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  simulator.forgetProblems()
})

test('the user picks a hub that the app has found on the network; if the cloud refuses it, they can try again', async () => {
  unpack('Zigbee hub')
  const page = await openOn(simulator)
  await openAllDevices(page)
  await pressInFront(page, 'Zigbee hub')
  await pressInFront(page, 'Next')
  await see(page, 'Hubs nearby')
  // Set once the hub has been found, so that the search succeeds and only the registering is
  // refused. The retry goes back to the list, where the hub is picked again.
  getAir(simulator.world).faults.set('register', 30012)
  await pressInFront(page, 'Zigbee hub')
  await see(page, 'Code 30012')
  getAir(simulator.world).faults.clear()
  await pressInFront(page, 'Try again')
  await pressInFront(page, 'Zigbee hub')
  await finish(page)
  await expect.poll(() => isAtHome('Zigbee hub')).toBe(true)
  simulator.forgetProblems()
})
