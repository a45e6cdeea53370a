/*
 * Checks doors, blinds, curtains and windows that a motor moves, from their pages to what the
 * simulated device and cloud have stored. The app is used as by a finger or mouse, while `act`
 * plays the outside world: reports, delays, lost networks and other phones. Expectations come in
 * pairs, what the user sees and what `paramsOf`, `tagsOf` or `heard` tell of the device. Faults,
 * delays and offline states that a test sets are taken back before it ends, as the simulator
 * serves the whole file.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { openHome, press, see } from './atHome'
import { fullWayTime, motorsOf, openMotor, sliderOf } from './motors'
import { scrollTo, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
const { act, paramsOf, tagsOf, refuse, openAt } = motorsOf(simulator)
/**
 * The phone is picked out by the host of its page, which the simulator gets together with the new
 * network state.
 */
const setPhoneNetwork = (phone: Page, network: 'wifi' | 'none') =>
  act('network', { host: new URL(phone.url()).host, network })
/**
 * The attribute is a text, so callers compare it with '100' or turn it into a number first.
 */
const readSliderPosition = (phone: Page, name: string) => sliderOf(phone, name).getAttribute('aria-valuenow')

test('a garage door’s page shows its position while it moves; if the door refuses a new position, the old one is shown', async () => {
  const phone = await openAt('Garage door', 'Maple Street', 'Hall')
  await see(phone, '40% open')
  // A second phone, which presses nothing: it can learn of the movement from the door's reports
  // alone.
  const other = await openAt('Garage door', 'Maple Street', 'Hall')
  await press(phone, 'Garage door, Open')
  await see(phone, 'Opening…')
  await see(other, 'Opening…') // its reports say so
  // The door starts at 40%, so shortly after the press it may stand anywhere from 40% to 59%.
  await see(phone, /^(4|5)\d% open$/) // not at its end before it has moved
  // Moves the simulated clock on by the time of a full way, so the door arrives without a real
  // wait.
  simulator.world.clock.step(fullWayTime)
  act('push', { message: { action: 'reportSubDevice', params: { state: 1 } } })
  await see(phone, 'Fully open')
  await expect.poll(() => readSliderPosition(phone, 'Garage door')).toBe('100')
  await expect.poll(() => phone.getByText('Opening…').count()).toBe(0)

  await settle(phone)
  refuse('Garage door', 'refuse')
  const slider = sliderOf(phone, 'Garage door')
  const { x, y, width, height } = (await slider.boundingBox())!
  // The door is fully open, so the slider's handle is at its right end; the drag must begin there.
  await phone.mouse.move(x + width - 14, y + height / 2)
  await phone.mouse.down()
  await phone.mouse.move(x + width * 0.4, y + height / 2, { steps: 6 })
  // Read before the button is released: the slider follows the pointer at once, and the refusal
  // can come only afterwards.
  await expect.poll(async () => Number(await readSliderPosition(phone, 'Garage door'))).toBeLessThan(50)
  await phone.mouse.up()
  await see(phone, 'Garage door didn’t accept that. Try again.')
  await expect.poll(() => readSliderPosition(phone, 'Garage door')).toBe('100')
  // Without a second argument the door accepts commands again.
  refuse('Garage door')
  await press(phone, 'Back')
  await see(phone, 'Fully open')
})

test('a locked door only accepts “Stop”, which unlocks it, also without a network', async () => {
  const phone = await openAt('Shop door')
  await press(phone, 'Lock')
  await see(phone, 'The buttons are locked. Tap “Stop” to unlock them.')
  await press(phone, 'OK')
  // Both are checked at once: what the door itself has heard, and the tag that tells the app of
  // the lock.
  await expect
    .poll(() => [find('Shop door').own?.['heard'], tagsOf('Shop door').isLock?.value])
    .toEqual(['fourth key', true])
  await expect
    .poll(() => phone.getByRole('button', { name: 'Open', exact: true }).getAttribute('aria-disabled'))
    .toBe('true')
  await press(phone, 'Stop')
  // “Stop” must clear the tag as well, and “Open” below must then reach the door.
  await expect.poll(() => tagsOf('Shop door').isLock.value).toBe(false)
  await press(phone, 'Open')
  await expect.poll(() => find('Shop door').own?.['heard']).toBe('opens')
  await settle(phone)
  await press(phone, 'Back')

  await openMotor(phone, 'Store door')
  await settle(phone)
  // Cut off only after the page has settled, so the door's page is complete before the phone loses
  // the cloud.
  setPhoneNetwork(phone, 'none')
  await press(phone, 'Stop')
  await phone.getByRole('button', { name: 'Lock', pressed: false }).waitFor()
  await expect.poll(() => find('Store door').own?.['heard']).toBe('stops')
  // The door has heard “Stop”, but the stored tag still says locked, as the phone can't reach the
  // cloud. The page already shows it as unlocked.
  await expect.poll(() => tagsOf('Store door').isLock.value).toBe(true)
  setPhoneNetwork(phone, 'wifi')
  await phone.reload()
  await openMotor(phone, 'Store door')
  await phone.getByRole('button', { name: 'Lock', pressed: false }).waitFor()
  // With the network back and the app started again, the tag must catch up with what was done
  // offline.
  await expect.poll(() => tagsOf('Store door').isLock.value).toBe(false)
  simulator.forgetProblems() // of the cut connection
})

test('the timer that closes a blind still does so after its time was changed', async () => {
  const phone = await openAt('Blind', 'Maple Street', 'Conservatory room')
  await press(phone, /^Schedule/)
  await phone.getByRole('button', { name: /0%/ }).first().click()
  await see(phone, 'Fully closed')
  await phone.getByRole('checkbox', { name: 'Sun' }).click()
  await press(phone, 'Save')
  await phone.getByRole('button', { name: /0%.*Sun/ }).waitFor()
  // Only the day was changed, so the action must still be location 0. An array matches only at
  // equal length, so a second timer beside the edited one would fail too.
  await expect
    .poll(() => paramsOf('Blind').timers)
    .toMatchObject([{ at: expect.stringContaining('0'), do: { location: 0 } }])
})

test('a pet door opens by itself at the hours that were chosen', async () => {
  const phone = await openAt('Cat flap')
  await press(phone, 'Cat flap, Open')
  await expect.poll(() => paramsOf('Cat flap').doorState).toBe(1)
  await press(phone, 'Automatic')
  await phone.getByRole('switch', { name: 'By time' }).click()
  // One press moves the hour on by one: 8 is stored after this one, and the later press makes it
  // 9.
  await press(phone, 'Opens at, more')
  await press(phone, 'Save')
  await expect.poll(() => paramsOf('Cat flap').ctrlSet).toMatchObject({ time: { enable: 1, open: 8, close: 21 } })
  await press(phone, 'Automatic')
  await phone.getByRole('button', { name: 'Opens at, 08:00' }).waitFor()
  await press(phone, 'Opens at, more')
  // another phone changes the other hour meanwhile
  const ctrlSet = { time: { enable: 1, open: 8, close: 20 } }
  // The report still has 8 as the opening hour, while the open editor has an unsaved 9.
  act('report', { id: find('Cat flap').itemData['deviceid'], params: { ctrlSet } })
  await phone.getByRole('button', { name: 'Closes at, 20:00' }).waitFor()
  await press(phone, 'Save')
  // Saving joins both changes: 9 from this editor and 20 from the other phone. Sending the
  // editor's first values would bring back 21.
  await expect.poll(() => paramsOf('Cat flap').ctrlSet).toMatchObject({ time: { open: 9, close: 20 } })
})

test('the saved positions of a group of curtains are stored with its main device, also while that is offline', async () => {
  const phone = await openAt('Both curtains')
  const setCurtainOnline = (online: boolean) => act('online', { id: find('Left curtain').itemData['deviceid'], online })
  // The main device goes offline first, so the position shown next comes from the right curtain.
  setCurtainOnline(false)
  act('report', { id: find('Right curtain').itemData['deviceid'], params: { setclose: 65 } })
  // The device counts how far it is closed, the page how far it is open: 100 − 65 = 35.
  await see(phone, '35% open')
  // Held for 800 ms, since a long press saves the position.
  await phone.getByRole('button', { name: /^Position 3/ }).click({ delay: 800 })
  await see(phone, 'Saved: 35%')
  // Stored under index 3 of the main device, again as the closed part: 65 for the 35% that the
  // user saw.
  await expect.poll(() => tagsOf('Left curtain').percentPreferences[3]).toBe(65)
  setCurtainOnline(true)
})

test('a roof window can be tilted; a pressed button stays highlighted until the window answers', async () => {
  const phone = await openAt('Roof window')
  await press(phone, 'Tilt inwards')
  await expect.poll(() => paramsOf('Roof window').dtype).toBe(6)
  const id = find('Roof window').itemData['deviceid']
  act('delay', { id, delay: 4000 })
  await press(phone, 'Roof window, Open')
  // The answer takes 4000 ms, so a highlight found within 3500 ms can't come from the window's
  // answer.
  await phone.getByRole('button', { name: 'Roof window, Open', pressed: true }).waitFor({ timeout: 3500 })
  act('delay', { id, delay: 0 })
  await expect.poll(() => paramsOf('Roof window').dtype).toBe(1)
  act('report', { id, params: { child: 1 } })
  await see(phone, 'Child lock is on')
  await settle(phone)
  await press(phone, 'Back')
  // also in the list
  await expect
    .poll(() => phone.getByRole('button', { name: 'Roof window, Close' }).getAttribute('aria-disabled'))
    .toBe('true')
})

test('an automation that starts when a blind opens still does so after it was edited', async () => {
  const phone = await openHome(simulator, 'Workbench')
  // Presses the last match, as the page before may still be in the document with a button of the
  // same name, such as “Save”. `exact` matters for texts; Playwright ignores it for patterns.
  const pressOnceSettled = async (name: string | RegExp) => {
    await settle(phone) // pages that follow each other have buttons of the same name
    const target = phone.getByRole('button', { name, exact: true })
    await scrollTo(phone, target)
    await target.last().click()
  }
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('tab', { name: 'Automations' }).click()
  await press(phone, 'New scene')
  await pressOnceSettled('Add a condition')
  await pressOnceSettled(/^A device changes/)
  await pressOnceSettled(/^Kitchen blind/)
  await phone.getByRole('radio', { name: 'Action, Open', checked: true }).waitFor()
  await pressOnceSettled('Save')
  await pressOnceSettled('Add an action')
  await pressOnceSettled(/^Control a device/)
  await pressOnceSettled(/^Roof window/)
  await pressOnceSettled('Save')
  await pressOnceSettled('Save')
  await phone.getByLabel('Scene name').fill('Air')
  await pressOnceSettled('Save')
  // From here on the stored scene is opened again, so its condition must first be read back
  // correctly: “Open” has to be chosen already.
  await pressOnceSettled(/^Air,/)
  await pressOnceSettled(/^Kitchen blind opens/)
  await phone.getByRole('radio', { name: 'Action, Open', checked: true }).waitFor()
  // Choosing “Close” and then “Open” makes the editor write the condition anew, not just keep the
  // stored one.
  await phone.getByRole('radio', { name: 'Action, Close' }).click()
  await phone.getByRole('radio', { name: 'Action, Open' }).click()
  await pressOnceSettled('Save')
  await pressOnceSettled('Save')
  await phone.getByRole('switch', { name: 'Air' }).waitFor()
  // As one text, the scene can be searched for its condition wherever that is nested.
  const readAirScene = () => JSON.stringify(getSceneBook(simulator.world).scenes.find(({ name }) => name === 'Air'))
  // Either part is enough to start the scene: the action 'open' or a `curPercent` of 0. Both must
  // survive the editing.
  await expect.poll(readAirScene).toContain("update.params.curtainAction=='open'||update.params.curPercent==0")
})
