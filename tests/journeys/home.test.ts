/*
 * Plays what a user does on the home tab: choosing rooms and views, reading notices, switching,
 * searching, and waiting for a home that fails to load. Each test drives a phone’s page; where the
 * device matters too, its state is read or changed in the simulator. The tests share one
 * simulator, so a fault or cloud error that a test sets is taken back before the test ends. Checks
 * that something is absent come after a wait for something present, because an empty page would
 * pass them too.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { panelCommands } from '../../simulator/panel/commands'
import { findCard, openHome, press } from './atHome'
import { settle, signIn, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
const chooseInMoreMenu = async (phone: Page, entry: string) => {
  await press(phone, 'More')
  await phone.getByRole('menuitem', { name: entry }).click()
}

test('the guide is shown only once; the chosen room and view stay after a restart', async () => {
  // This is the simulator’s own `openHome`, not the imported helper that the other tests use,
  // because here the guide is still to be pressed through.
  const phone = await simulator.openHome()
  await press(phone, 'Next')
  await press(phone, 'Got it')
  await phone.getByRole('tab', { name: 'Kitchen' }).click()
  await press(phone, 'Show as cards')
  await settle(phone)
  await phone.reload()
  await phone.getByRole('tab', { name: 'Kitchen', selected: true }).waitFor()
  await findCard(phone, 'Kettle').waitFor()
  await phone.getByRole('button', { name: 'Show as a list' }).waitFor()
  await settle(phone)
  // The lamp is not in the kitchen, so its absence shows that the room still filters the list
  // after the restart. The kettle’s card has been awaited above.
  await expect.poll(() => findCard(phone, 'Desk lamp').count()).toBe(0)
  await expect.poll(() => phone.getByRole('dialog').count()).toBe(0)
})

test('above the devices, the home tab shows only one notice, the most urgent', async () => {
  const phone = await openHome(simulator)
  // Measures how far the notices push the devices down, in pixels from the top of the page.
  // `boundingBox` gives null for an element that isn’t visible, so the card must be there first.
  const getTopOfFirstDevice = async () => (await findCard(phone, 'Kettle').boundingBox())!.y
  await phone.getByRole('tab', { name: 'Kitchen' }).click()
  await findCard(phone, 'Kettle').waitFor()
  await settle(phone) // the cards slide to their places
  const before = await getTopOfFirstDevice()
  await phone.waitForTimeout(300) // the tip is here by now, and waits until the page is left
  await expect.poll(() => getTopOfFirstDevice()).toBe(before)
  // Leaving the tab and coming back lets the waiting tip appear, so the devices don’t jump while
  // the user looks at them.
  await phone.getByRole('tab', { name: 'Me', exact: true }).click()
  await phone.getByRole('tab', { name: 'Home', exact: true }).click()
  await phone.getByText('Tip: tap a room’s name').waitFor()
  // With one notice the first device must start above 170 pixels; once the tip is closed, the
  // limit below is 130. A second notice on top would push it further down.
  await expect.poll(() => getTopOfFirstDevice()).toBeLessThan(170)
  await phone.context().setOffline(true)
  await phone
    .getByRole('status')
    .getByText(/Your phone is offline · Last seen/)
    .waitFor()
  // Being offline is more urgent, so its notice takes the place of the tip. The tip was not closed
  // by the user and returns with the connection.
  await expect.poll(() => phone.getByText('Tip: tap a room’s name').count()).toBe(0)
  await phone.context().setOffline(false)
  await phone.getByText('Tip: tap a room’s name').waitFor()
  await press(phone, 'Close')
  await phone.getByText('Tip: tap a room’s name').waitFor({ state: 'detached' })
  await expect.poll(() => getTopOfFirstDevice()).toBeLessThan(130)
  simulator.forgetProblems()
})

test('a switch in the list always shows the device’s real state', async () => {
  const phone = await openHome(simulator)
  const lamp = find('Desk lamp')
  const control = phone.getByRole('switch', { name: 'Desk lamp' })
  await control.click()
  await phone.getByRole('switch', { name: 'Desk lamp', checked: true }).waitFor()
  await expect.poll(() => lamp.itemData['params'].switch).toBe('on')

  await settle(phone)
  // The device itself reports the change, with no press on the phone, and the list has to follow.
  simulator.world.report(lamp, { switch: 'off' })
  await phone.getByRole('switch', { name: 'Desk lamp', checked: false }).waitFor()

  // The lamp is off and now refuses to be switched. After the alert the switch must show “off”
  // again and not what the user asked for.
  lamp.fault = 'refuse'
  await control.click()
  await phone.getByRole('alert').first().waitFor()
  await expect.poll(() => control.getAttribute('aria-checked')).toBe('false')
  lamp.fault = undefined
})

test('the user can search for devices and hide offline ones; the next user starts without that search', async () => {
  const phone = await openHome(simulator)
  await chooseInMoreMenu(phone, 'Hide offline devices')
  await findCard(phone, 'Bedside lamp').waitFor({ state: 'detached' })
  await chooseInMoreMenu(phone, 'Search')
  const field = phone.getByPlaceholder('Search this home')
  // Offline devices are still hidden here, yet a search finds the lamp, whatever the case of the
  // letters.
  await field.fill('BEDSIDE lamp')
  await findCard(phone, 'Bedside lamp').waitFor()
  await field.fill('no such thing')
  await phone.getByText('No devices found').waitFor()
  for (const [word, card] of [
    ['kettle', 'Kettle'],
    ['dining table', 'Ceiling lights'], // one of their channels
    ['power strip', 'Television'], // its channels have cards of their own
  ] as const) {
    await field.fill(word)
    await findCard(phone, card).waitFor()
  }

  await phone.getByRole('tab', { name: 'Me', exact: true }).click()
  await press(phone, 'Settings')
  await press(phone, 'Sign out')
  await phone.getByRole('dialog').getByRole('button', { name: 'Sign out' }).click()
  await phone.getByRole('button', { name: 'Just look around' }).click()
  await press(phone, 'Continue')
  await phone.getByRole('tab', { name: 'All', exact: true }).waitFor()
  // The last search was for the power strip. This card can only appear if neither that search nor
  // the earlier account’s devices carry over to the next user.
  await findCard(phone, 'Floor lamp').waitFor()
  await expect.poll(() => findCard(phone, 'Kettle').count()).toBe(0)
  simulator.forgetProblems()
})

/** Lets the simulated cloud refuse these requests (`of`) with an error; without one it answers them again. */
const setCloudError = (trouble: object) => panelCommands['answers']!(simulator.world, trouble)

test('if a home can’t be loaded, the app says so and doesn’t show another home’s devices', async () => {
  // The phone is opened without signing in, so that the error is in place before the app asks for
  // a home for the first time.
  const phone = await simulator.openPhone()
  setCloudError({ of: 'GET FAMILY', error: 500 })
  await signIn(phone)
  await phone.getByRole('button', { name: 'Try again' }).waitFor()
  await press(phone, 'Try again') // before it can load by itself
  setCloudError({ of: 'GET FAMILY' })
  await findCard(phone, 'Desk lamp').waitFor()

  // Now the home itself can be loaded but its devices can’t. The page must carry the new home’s
  // name without showing the old home’s lamp under it.
  setCloudError({ of: 'THING_PAGE', error: 500 })
  await phone.getByRole('button', { name: /choose another home/ }).click()
  await phone.getByRole('menuitem', { name: 'Leo’s flat' }).click()
  await phone.getByRole('button', { name: 'Try again' }).waitFor()
  await phone.getByRole('button', { name: /^Leo’s flat/ }).waitFor()
  await expect.poll(() => findCard(phone, 'Desk lamp').count()).toBe(0)
  // No press on “Try again” follows: the app has to fetch the devices by itself once the cloud
  // answers.
  setCloudError({ of: 'THING_PAGE' })
  await findCard(phone, 'Studio lamp').waitFor()
  simulator.forgetProblems()
})
