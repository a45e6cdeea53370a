/*
 * Drives a simulated phone through choosing the cameras for the “Smart” tab, then checks the
 * choice where it is kept and where it takes effect. The helpers all come from one `simulator`, so
 * the page, the cloud record read by `getRecord` and the cameras read by `isWatched` belong to the
 * same world. Each test opens the tab, changes the choice, saves it, goes back and waits for a
 * live picture, and each ends with `forget`.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getRecord } from '../../simulator/cloud/smartCentre'
import { getCameras } from '../../simulator/native/cameras/Camera'
import { goBack, press, see, worldOf } from './atHome'
import { settle, swipe, useSimulator } from './phone'
import { smartCentreOf } from './smartCentre'

const simulator = useSimulator()
const { find } = simulator
const { idOf, act } = worldOf(simulator)
const { homeOf, openTab, forget } = smartCentreOf(simulator)

const findLivePicture = (phone: Page, name: string) => phone.getByRole('img', { name: `${name}, live`, exact: true })
/** Whether a phone plays this camera's live picture. */
const isWatched = (name: string) => getCameras(simulator.world).findByThing(find(name))!.isWatched
const front = 'Front door camera'
const garage = 'Garage camera'

test('the user chooses up to four cameras for the “Smart” tab and their order; only the visible one plays', async () => {
  const phone = await openTab()
  await press(phone, 'Cameras')
  await press(phone, 'OK')
  await press(phone, 'Choose cameras')
  // Five presses for four places: the fifth, for the old phone, is the one that brings the
  // message. Hiding two cameras afterwards leaves the front door and the garage, so the old phone
  // then fits in as the third.
  for (const name of [front, 'Garden gate camera', garage, 'Cellar camera', 'Old phone'])
    await press(phone, `Show ${name}`)
  await see(phone, 'Up to four cameras can be shown')
  await press(phone, 'Hide Garden gate camera')
  await press(phone, 'Hide Cellar camera')
  await press(phone, 'Show Old phone')
  const grip = phone.getByRole('listitem').filter({ hasText: garage })
  // The keys go to whatever has the focus, so the list item needs it first. Space picks it up,
  // ArrowUp moves it one place and Space puts it down: front, garage becomes garage, front.
  await grip.focus()
  for (const key of ['Space', 'ArrowUp', 'Space']) await phone.keyboard.press(key)
  await press(phone, 'Save')
  await see(phone, 'Done')
  // The record holds ids in the order of display, so this one comparison covers both the choice
  // and the order.
  await expect.poll(() => getRecord(homeOf())['cameras']).toEqual([garage, front, 'Old phone'].map(idOf))
  await settle(phone)
  await goBack(phone)

  await findLivePicture(phone, garage).waitFor()
  await expect.poll(() => [isWatched(garage), isWatched(front)]).toEqual([true, false])
  // The swipe starts 30 pixels inside the right edge and ends 30 inside the left one: at a width
  // of 300 it runs from x + 270 to x + 30. The box is measured once, so both swipes rely on the
  // card staying in its place.
  const { x, y, width, height } = (await findLivePicture(phone, garage).boundingBox())!
  const swipeToNextCamera = () => swipe(phone, [x + width - 30, y + height / 2], [-width + 60, 0])
  await swipeToNextCamera()
  await findLivePicture(phone, front).waitFor()
  await expect.poll(() => [isWatched(garage), isWatched(front)]).toEqual([false, true])

  await act('cameraFaults', { id: idOf(front), isFrozen: true })
  await see(phone, /The picture is taking too long/)
  await act('cameraFaults', { id: idOf(front), isFrozen: false })
  await press(phone, 'Try again')
  await expect.poll(() => isWatched(front)).toBe(true)
  await swipeToNextCamera()
  await phone.getByLabel(/^Old phone.* live/).waitFor()
  // Leaving the tab must stop the pictures too, not just a swipe to another camera.
  await phone.getByRole('tab', { name: 'Home' }).click()
  await expect.poll(() => [isWatched(garage), isWatched(front)]).toEqual([false, false])
  forget()
})

test('an offline camera on the “Smart” tab can be replaced by another', async () => {
  // Written straight into the cloud's record before the tab opens, so that the phone starts with
  // an offline camera as its single choice.
  getRecord(homeOf())['cameras'] = [idOf('Cellar camera')]
  const phone = await openTab()
  await see(phone, /^The camera is offline/)
  await press(phone, 'Cellar camera, Choose cameras')
  await press(phone, 'Choose cameras')
  await press(phone, 'Hide Cellar camera')
  await press(phone, `Show ${front}`)
  await press(phone, 'Save')
  await see(phone, 'Done')
  await goBack(phone)
  await findLivePicture(phone, front).waitFor()
  forget()
})
