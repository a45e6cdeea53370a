/*
 * Builds and changes scenes in the app's editor as a user would, then reads the stored scene or
 * lets the simulated devices run it. The helpers share one phone variable, which openScenes fills,
 * so a test has to call it before any other helper. Parts are added through a chain of pages, each
 * closed with its own Save, and a further Save concerns the scene itself; that is why several
 * saves can follow one another. Direct changes to the world play other phones, passing time and
 * tags.
 */
import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { holdTag } from '../../simulator/native/nfc'
import type { Params } from '../../simulator/world/types'
import { carry, openHome, press } from './atHome'
import { called, scrollTo, settle, useSimulator } from './phone'

const hour = 3_600_000
const simulator = useSimulator({ staysOpen: true })
const findThing = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!
/**
 * Unlike findThing, it may give undefined, so that a poll can wait for a scene that isn't stored
 * yet.
 */
const findScene = (name: string) => getSceneBook(simulator.world).scenes.find((scene) => scene['name'] === name)
const isOn = (name: string) => {
  // Some devices have a single switch, others a list. For a list only the first channel counts, so
  // Ceiling lights are on when their first light is.
  const { switch: word, switches } = findThing(name).itemData['params']
  return (word ?? switches[0].switch) === 'on'
}
/** The kinds of a stored scene’s actions; for a wait its seconds. */
const describeActions = (name: string) =>
  (findScene(name)!['operations'] as Params[]).map(({ actionType, delayInfo }) => delayInfo?.seconds ?? actionType)

let phone: Page
/**
 * Pages that lie under the open one may have a Save button too, so the last one is pressed.
 */
const save = () => phone.getByRole('button', { name: 'Save', exact: true }).last().click()
const expectText = (text: string | RegExp) => phone.getByText(text).last().waitFor()
/** Lets the cloud refuse all changes, until `phone.unroute` is called. */
const refuseWrites = () =>
  phone.route('**/region/**', (route) =>
    route.request().method() === 'PUT' ? route.fulfill({ json: { error: 500 } }) : route.continue(),
  )
/** Waits until the scene’s editor is in front again. */
const waitForEditor = (title: 'New scene' | 'Edit scene') => phone.getByRole('heading', { name: title }).waitFor()

/**
 * The way to open the app is a parameter, so that a test can begin in another home or with a fresh
 * sign-in.
 */
async function openScenes(tab = 'Tap to run', open = () => openHome(simulator)): Promise<void> {
  phone = await open()
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('tab', { name: tab }).click()
}
/** Adds a part to the scene in the editor: chooses its kind, then one entry after another of the pages that follow. */
async function addPart(part: 'a condition' | 'an action', kind: string, ...choices: string[]): Promise<void> {
  await phone.getByRole('button', { name: `Add ${part}`, exact: true }).click() // a toast may say the same words
  await press(phone, kind)
  for (const name of choices) {
    const byName = { name: called(name) }
    // An entry can be a button that leads to a further page or a radio that is chosen in place, so
    // both roles are tried.
    await phone.getByRole('button', byName).or(phone.getByRole('radio', byName)).last().click()
  }
}
/** Turns one wheel of the open sheet to a row. */
async function turnWheel(column: number, row: number): Promise<void> {
  const wheel = phone.getByRole('slider').nth(column)
  await wheel.focus()
  const now = Number(await wheel.getAttribute('aria-valuenow'))
  // One key press has to move the wheel by one row, since its position is read only at the start.
  // From row 0 to row 2 the loop presses ArrowUp twice; from 30 to 28 it presses ArrowDown twice.
  // The row must be a whole number, or the steps would never meet it.
  for (let step = now; step !== row; step += Math.sign(row - now))
    await wheel.press(row > now ? 'ArrowUp' : 'ArrowDown')
}

beforeEach(() => simulator.world.setOnline(findThing('Bedside lamp'), true))

test('the user creates a tap scene with a pause between two actions, and shows it on the home tab', async () => {
  await openScenes()
  await press(phone, 'New scene')
  // The scene is still empty, so saving must end in a hint and not on the page for the name.
  await save()
  await expectText('Choose what the scene does')
  await addPart('an action', 'Control a device', 'Ceiling lights', 'Reading, On')
  await save()
  await addPart('an action', 'Wait')
  // The entries pair each wheel with its row: wheel 0 gets 1 hour, wheel 1 gets 2 minutes and
  // wheel 2 gets 5 seconds.
  for (const [column, row] of [1, 2, 5].entries()) await turnWheel(column, row)
  await press(phone, 'Confirm')
  await expectText('Wait 1 h 2 min 5 s')
  // A wait at the end is refused, and the scene stays open so that an action can be put after it.
  await save()
  await expectText(/^Nothing comes after the last wait/)
  await addPart('an action', 'Control a device', 'Desk lamp', 'Off')
  await save()
  await expectText('Turn off Desk lamp')
  await save()

  // Fifty characters are the longest name allowed: with one more n the name is refused, without it
  // the scene is saved.
  const name = 'n'.repeat(50)
  await phone.getByLabel('Scene name').fill(`${name}n`)
  await save()
  await expectText(/^This name is too long/)
  await press(phone, 'OK')
  await phone.getByLabel('Scene name').fill(name)
  await save()
  await phone.getByRole('heading', { name: 'Scene saved' }).waitFor()
  // The wait is stored in seconds: 1 × 3600 + 2 × 60 + 5 = 3725.
  await expect.poll(() => describeActions(name)).toEqual(['device', 3725, 'device'])
  const lights = findThing('Ceiling lights')
  // Outlet 0 is the Reading light that the scene turns on and that isOn looks at. It is turned off
  // before each run, so that the run has to turn it on.
  const readingOff = { switches: [{ outlet: 0, switch: 'off' }] }
  simulator.world.report(lights, readingOff)
  await press(phone, 'Try it now')
  await expect.poll(() => isOn('Ceiling lights')).toBe(true)
  await phone.getByRole('switch', { name: 'Show on the home tab' }).click()
  await expect.poll(() => findScene(name)!['showOnHomepage']).toBe(true)

  await press(phone, 'Done')
  await phone
    .getByRole('button', { name: called(name) })
    .first()
    .waitFor()
  // Two hours are 7200 s, more than the wait of 3725 s. By the world's clock the first run is past
  // its pause before the home tab starts the second one.
  simulator.world.clock.step(2 * hour)
  simulator.world.report(lights, readingOff)
  await phone.getByRole('tab', { name: 'Home' }).click()
  await phone.getByRole('tab', { name: 'All', exact: true }).click()
  await phone.getByRole('button', { name: called(name) }).click()
  await expect.poll(() => isOn('Ceiling lights')).toBe(true)
})

test('a device whose channels have cards of their own is found in the rooms of these cards, also from another home', async () => {
  // The phone starts in the home Workbench, so the device has to be reached by changing the home
  // within the picker.
  await openScenes('Tap to run', () => openHome(simulator, 'Workbench'))
  await press(phone, 'New scene')
  await addPart('an action', 'Control a device')
  await press(phone, /^Workbench, /)
  await phone.getByRole('menuitem', { name: 'Maple Street' }).click()
  for (const room of ['Living room', 'Bedroom']) {
    await phone.getByRole('tab', { name: room }).click()
    // The device's button has the same name in both rooms, so the list of the room before must be
    // gone before it is looked for.
    await settle(phone)
    await phone.getByRole('button', { name: 'Power strip, Television, Speakers, Heating pad and Charger' }).click()
    // Television can be chosen from either room, since the button leads to all channels of the
    // device and not just to those of the room.
    await phone.getByRole('radio', { name: 'Television, On' }).waitFor()
    await press(phone, 'Back')
  }
})

test('an automation only runs at night in the chosen city; removing its last condition also removes its notification', async () => {
  await openScenes('Automations')
  await press(phone, 'New scene')
  await addPart('a condition', 'A device changes', 'Kettle')
  await save()
  // No state is chosen for the lamp, so the one already set on the page is saved. The lamp turning
  // on further below shows that this is On.
  await addPart('an action', 'Control a device', 'Desk lamp')
  await save()
  await addPart('an action', 'Notification')
  await phone.getByLabel('What should it say?').fill('Tea time')
  await save()
  await press(phone, 'Active time')
  await phone.getByRole('radio', { name: /^Nighttime/ }).click()
  // The test grants no location, so the night can't be worked out from the phone's place. Saving
  // then asks for a city.
  await expectText(/^Allow location/)
  await save()
  await expectText('Choose a city')
  await press(phone, 'City')
  await phone.getByLabel('Search for a city').fill('lond')
  await press(phone, /^London/)
  await save()
  await expectText(/^Sunset to sunrise/)
  await save()
  await phone.getByLabel('Scene name').fill('Night tea')
  await save()
  await phone.getByRole('switch', { name: 'Night tea' }).waitFor()

  const { world } = simulator
  /** Turns the kettle on at this hour (UTC). Returns whether the scene has then turned on the desk lamp. */
  const turnKettleOnAt = (time: number) => {
    const now = new Date(world.clock.now())
    // Steps forward to the next full hour wanted. At 14:20 with 12 as the goal, (12 − 14 + 24) %
    // 24 gives 22 hours; less the 20 minutes, the clock moves 21 h 40 min to 12:00 of the next
    // day.
    world.clock.step(((time - now.getUTCHours() + 24) % 24) * hour - now.getUTCMinutes() * 60_000)
    world.report(findThing('Desk lamp'), { switch: 'off' })
    // The kettle is turned off first, so that the second report is a real change to on, which is
    // what the condition waits for.
    for (const word of ['off', 'on']) world.report(findThing('Kettle'), { switches: [{ outlet: 0, switch: word }] })
    // Read at once and without a poll, so the simulated cloud must have run the scene by the time
    // the report returns.
    return isOn('Desk lamp')
  }
  await settle(phone)
  // The order counts, as the second call starts from 12:00 and moves 11 hours on. In London 12:00
  // UTC is daytime and 23:00 UTC is night all year, so the date doesn't matter.
  const answers = [turnKettleOnAt(12), turnKettleOnAt(23)]
  expect(answers).toEqual([false, true])

  await press(phone, 'Night tea')
  // This was the only condition. Without one the notification may not stay, although the user
  // didn't remove it.
  await press(phone, 'Remove Kettle turns on')
  await phone.getByRole('button', { name: 'Notification, Tea time' }).waitFor({ state: 'detached' })
})

test('changes to a scene stay in the editor until the user saves or leaves, even if saving fails', async () => {
  await openScenes('Automations')
  await press(phone, 'Evening light')
  await press(phone, /^30 min before sunset/)
  await phone.getByRole('radio', { name: 'Sunset' }).click()
  // Moves the wheel away from the 30 minutes, so that there is a change to lose on leaving.
  await phone.getByRole('slider').press('ArrowDown')
  await press(phone, 'Confirm')
  await phone.getByRole('radio', { name: 'Sunset' }).waitFor()
  await press(phone, 'Back')
  await press(phone, 'Leave')
  await waitForEditor('Edit scene')
  // The old time is back, so leaving the page of the condition has dropped only what was changed
  // there.
  await expectText('30 min before sunset')

  await addPart('an action', 'Control a device', 'Kettle', 'On')
  await save()
  await phone.getByLabel('Scene name').fill('Late light')
  // Dragging Kettle onto Desk lamp puts it first, which the order of the stored operations shows
  // at the end.
  await carry(phone, phone.getByRole('button', { name: /^Turn on Kettle/ }), phone.getByText('Turn on Desk lamp'))
  // another phone adds a notice by mail meanwhile
  const before = findScene('Evening light')!
  // The store changes while the editor is already open, so the editor's own copy knows nothing of
  // it.
  Object.assign(before, { notify: true })
  await refuseWrites()
  await save()
  await expectText(/went wrong/)
  await phone.unroute('**/region/**')
  // Nothing is entered again after the refusal, so the name, the new action and the order must
  // still be in the editor.
  await save()
  await phone.getByRole('switch', { name: 'Late light' }).waitFor()
  const kettle = findThing('Kettle').itemData['deviceid']
  // The lists must have the same length, so there are exactly two operations with Kettle first,
  // and the empty object accepts whatever the second one is. The notice from the other phone must
  // have outlived the save.
  await expect
    .poll(() => findScene('Late light'))
    .toMatchObject({
      notify: true,
      operations: [{ deviceInfo: { deviceid: kettle } }, {}],
    })
})

test('a scene that the app can only partly read can be renamed without losing anything', async () => {
  await openScenes('Automations')
  // The copy keeps the parts the app can't read, to compare with after the save. Only the name may
  // differ then.
  const before = structuredClone(findScene('Warm bathroom')!)
  await (await scrollTo(phone, phone.getByRole('button', { name: called('Warm bathroom') }))).click()
  await phone.getByLabel('Scene name').fill('Warm bath')
  await save()
  await scrollTo(phone, phone.getByRole('switch', { name: 'Warm bath' }))
  await expect.poll(() => findScene('Warm bath')).toEqual({ ...before, name: 'Warm bath' })
})

test('a tag runs its own copy of a scene, unless that copy is turned off', async () => {
  Object.assign(simulator.world.accounts[0]!.settings, { nfc: { enabled: true } })
  // The function is passed on by itself, so it can't depend on being called as a method of the
  // simulator.
  await openScenes('Tap to run', simulator.openHome) // the app reads these settings when the user signs in
  await press(phone, 'New scene')
  await addPart('an action', 'Control a device', 'Desk lamp', 'Off')
  await save()
  await save()
  await phone.getByLabel('Scene name').fill('Good night lamp')
  await save()
  await press(phone, 'Also start it with a tag')
  await expectText('Hold your phone to the tag')
  // The tag is held to the phone again until the call returns true, because a single try could
  // come before the app waits for a tag.
  await expect.poll(() => holdTag.new(simulator.world)).toBe(true)
  await expectText('Hold your phone to a tag')
  await save()
  await save()
  await phone.getByRole('tab', { name: 'Automations' }).click()
  // The copy has the scene's name with a 1 behind it. The locator names no state, so it fits the
  // switch both before and after the click.
  const toggle = phone.getByRole('switch', { name: 'Good night lamp 1' })
  await toggle.waitFor()
  await settle(phone)
  // The scene turns the lamp off, so the lamp has to be on for the run to show.
  simulator.world.report(findThing('Desk lamp'), { switch: 'on' })
  holdTag.written(simulator.world)
  await expectText('“Good night lamp 1” has run')
  await expect.poll(() => isOn('Desk lamp')).toBe(false)
  simulator.world.report(findThing('Desk lamp'), { switch: 'on' })
  await toggle.click()
  // The tag's copy keeps its switch under nfc and not under condition. The tag is held again only
  // once that is stored, or it could still meet a scene that is on.
  await expect.poll(() => findScene('Good night lamp 1')!['nfc'].disable).toBe(true)
  holdTag.written(simulator.world)
  await expectText('“Good night lamp 1” is turned off')
  // The message comes first, so the lamp is read after the app has dealt with the tag. It must
  // still be on.
  await expect.poll(() => isOn('Desk lamp')).toBe(true)
})
