/*
 * Tests the page on which a panel stands beside the simulated phone. `openDesk` gives two handles:
 * `desk` for the panel and `phone` for the app next to it. An action on one side is checked on the
 * other, and for the lamp also in the simulated world. The second test adds another phone in a
 * frame of its own and takes its internet away, so that the local network alone can carry the
 * press.
 */
import { expect, test } from 'vitest'
import { openDesk } from './atHome'
import { settle, signIn, useSimulator } from './phone'

const simulator = useSimulator()
const getDeskLamp = () => simulator.world.things.find(({ itemData }) => itemData['name'] === 'Desk lamp')!.itemData

test('the panel beside the phone switches devices and sets the phone’s colours and language, which stay after a reload', async () => {
  const { desk, phone } = await openDesk(simulator)
  const lampSwitch = desk.getByRole('checkbox', { name: 'Desk lamp' })
  // The panel turns the lamp on and the phone turns it off again, so each side has to hear of the
  // other's change.
  await lampSwitch.click()
  await phone.getByRole('switch', { name: 'Desk lamp', checked: true }).click()
  await expect.poll(() => lampSwitch.isChecked()).toBe(false)
  await expect.poll(() => getDeskLamp()['params'].switch).toBe('off')

  await desk.getByRole('button', { name: 'Dark' }).click()
  // Read from the computed style, so it tells which colours the page really uses, not which button
  // was pressed.
  const getColourScheme = () => phone.locator('html').evaluate((root) => getComputedStyle(root).colorScheme)
  await expect.poll(getColourScheme).toBe('dark')

  // From here on the tab bears its Chinese name, so finding it proves the language, both at once
  // and after the reload.
  await desk.getByRole('button', { name: '中文' }).click()
  await phone.getByRole('tab', { name: '场景' }).waitFor()
  await desk.reload()
  await phone.getByRole('tab', { name: '场景' }).waitFor()
  await expect.poll(() => getColourScheme()).toBe('dark')
})

test('a second phone without internet still switches devices over the local network', async () => {
  const { desk, phone } = await openDesk(simulator, { width: 1800 }) // in smaller phones, clicks of the test miss
  await desk.getByRole('button', { name: 'A second phone' }).click()
  // Locators of `desk` don't reach into a frame, so the second phone's page needs its own.
  const second = desk.frameLocator('#second-phone')
  await signIn(second)
  await second.getByRole('button', { name: 'Desk lamp, details' }).click()
  // For the same reason this “Back” belongs to the panel's page and not to the app. The second one
  // is the second phone's, as the “Home” tab appearing there confirms.
  await desk.getByRole('button', { name: 'Back', exact: true }).nth(1).click()
  await second.getByRole('tab', { name: 'Home' }).waitFor()
  await settle(desk) // it knows by then who is at home

  await desk.getByRole('button', { name: 'No internet' }).click()
  await second.getByRole('switch', { name: 'Desk lamp', checked: false }).click()
  await phone.getByRole('switch', { name: 'Desk lamp', checked: true }).waitFor()

  await desk.getByRole('button', { name: 'One phone' }).click()
  await desk.locator('#second-phone').waitFor({ state: 'detached' })
  await expect.poll(() => getDeskLamp()['params'].switch).toBe('on')
  simulator.forgetProblems() // the browser tells of each request that was cut off
})
