/*
 * Plays journeys in which a camera's live picture is shown on the page of another device. The
 * first two choose a camera, open its page from there and try to talk; the others take place in a
 * home without one. Pictures are found by their label, which says whose they are and that they are
 * live.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { goBack, openDevice, openHome as openAt, press, see } from './atHome'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const frontCamera = 'Front door camera'
/**
 * The match is exact, so a picture with anything more in its label, such as a changed look, isn't
 * found.
 */
const findPicture = (phone: Page, label: string) => phone.getByRole('img', { name: label, exact: true })

/** Opens a home on a phone that may use its own camera and microphone. */
async function openHome(home?: string): Promise<Page> {
  const phone = await openAt(simulator, home)
  // The permission belongs to the browser context, so it outlasts the reloads in the tests.
  await phone.context().grantPermissions(['camera', 'microphone'])
  return phone
}

test('the user can show a camera’s picture on a device’s page, and remove it again', async () => {
  const phone = await openHome()
  await openDevice(phone, 'Hall', 'Hall switch')
  await see(phone, /See what’s happening/)
  await press(phone, 'Watch with a camera')
  await phone.getByRole('radio', { name: frontCamera }).click()
  await findPicture(phone, `${frontCamera}, live`).waitFor()
  await settle(phone)
  // The choice of camera must outlast a restart of the app: after it, the picture is awaited
  // without choosing again.
  await phone.reload()
  await openDevice(phone, 'Hall', 'Hall switch')
  await findPicture(phone, `${frontCamera}, live`).waitFor()
  await expect.poll(() => phone.getByText(/See what’s happening/).count()).toBe(0)
  await press(phone, `Open ${frontCamera}`)
  await press(phone, 'Talk')
  // Returns from the camera's page to that of the switch, where the picture can be removed.
  await goBack(phone)
  await press(phone, 'Stop watching with a camera')
  await press(phone, 'Stop showing')
  await phone.getByRole('button', { name: 'Watch with a camera' }).waitFor()
  await findPicture(phone, `${frontCamera}, live`).waitFor({ state: 'detached' })
})

test('an old phone can be the camera on a device’s page, and plays while the phone’s microphone can’t be used', async () => {
  const phone = await openHome()
  await openDevice(phone, 'Hall', 'Hall switch')
  await press(phone, 'Watch with a camera')
  await phone.getByRole('radio', { name: 'Old phone' }).click()
  await findPicture(phone, 'Old phone, live').waitFor()
  await press(phone, 'Open Old phone')
  await phone.getByLabel('Battery 49%').waitFor()
  await press(phone, 'Talk')
  await see(phone, 'The microphone can’t be used right now')
  await findPicture(phone, 'Old phone, live').waitFor()
})

const longName = 'Lamp in the boat house beside the landing stage'
test('in a home without a camera, the app explains how to use an old phone as one', async () => {
  // Renamed in the simulated world before the phone opens, so the app loads the long name. The
  // next test looks for the lamp under this name without setting it, so it needs this one to run
  // first.
  simulator.find('Boat lamp').itemData['name'] = longName
  const phone = await openHome('Lake cabin')
  // Writing is for the app's copy button, reading for the check below, which asks the page's own
  // clipboard.
  await phone.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await openDevice(phone, 'Cabin', longName)
  await press(phone, 'Watch with a camera')
  await press(phone, 'Copy the app’s name')
  await see(phone, /Copied/)
  await expect.poll(() => phone.evaluate(() => navigator.clipboard.readText())).toBe('Orvane Camera')
})

test('a device’s long name doesn’t cover the back button', async () => {
  const phone = await openHome('Lake cabin')
  await openDevice(phone, 'Cabin', longName)
  await phone.getByRole('button', { name: 'Watch with a camera' }).waitFor()
  // Playwright clicks only where the button itself would receive the click, so a name lying over
  // it would make this step time out.
  await goBack(phone)
  await phone.getByRole('button', { name: `${longName}, details` }).waitFor()
})
