/*
 * Tests the list of devices and the page of a single one: what is shown from storage, how changes
 * arrive, and which part of a card reacts to a touch. The simulator's data are changed behind the
 * app's back and compared with the switches, whose labels and states readSwitches collects. Taps
 * are made at coordinates where it matters what lies on top, and through the accessible names
 * elsewhere. Since the tests share one simulator, changed names, delays and faults are put back
 * after use.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { panelCommands } from '../../simulator/panel/commands'
import { findCard, openHome } from './atHome'
import { readStorage, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
/** How the list shows the devices that are on or off. */
const readSwitches = async (phone: Page): Promise<Record<string, string>> =>
  Object.fromEntries(
    await phone
      .getByRole('switch')
      .evaluateAll((all) => all.map((one) => [one.getAttribute('aria-label'), one.getAttribute('aria-checked')])),
  )
/**
 * Takes the last such button, as more than one page can be in the document at a time.
 */
const goBack = (phone: Page) => phone.getByRole('button', { name: 'Back' }).last().click()

/** Touches a place, whatever lies there on top: by its share of the width and height of something. */
async function touch(phone: Page, target: Locator, x = 0.5, y = 0.5): Promise<void> {
  await target.scrollIntoViewIfNeeded()
  await settle(phone)
  const box = (await target.boundingBox())!
  await phone.touchscreen.tap(box.x + box.width * x, box.y + box.height * y)
}

test('at a start the app shows the stored home until the cloud answers; a sign-out deletes it', async () => {
  const phone = await openHome(simulator)
  await findCard(phone, 'Desk lamp').waitFor()
  const { deviceid, devicekey, family } = find('Desk lamp').itemData
  const traces = [deviceid, devicekey, family.familyid, 'Maple Street', 'itemType'] // the last one of the whole list
  // Returns those traces that the storage contains, so a failed check names what is missing or
  // left over instead of just saying false.
  const findStoredTraces = async () => {
    const stored = await readStorage(phone)
    return traces.filter((trace) => stored.includes(trace))
  }
  // in the wrong hands its key would open the lamp to anybody in the home's Wi-Fi: that one is never stored in the clear
  await expect.poll(findStoredTraces).toEqual(traces.filter((trace) => trace !== devicekey))

  // A gate for the cloud's answers: the promise hands its own resolve function to this variable at
  // once, and the held requests go on when it is called.
  let letCloudAnswer = () => {}
  const answered = new Promise<void>((done) => (letCloudAnswer = done))
  await phone.route('**/v2/**', async (route) => {
    await answered
    await route.continue()
  })
  // The new name exists only in the simulator while the cloud is held back. If the reloaded page
  // shows “Desk lamp”, that can only come from the phone's storage.
  find('Desk lamp').itemData['name'] = 'Reading lamp'
  await phone.reload()
  await findCard(phone, 'Desk lamp').waitFor()
  letCloudAnswer()
  await findCard(phone, 'Reading lamp').waitFor()
  // Gives the lamp its old name back, under which the other tests look for it.
  find('Reading lamp').itemData['name'] = 'Desk lamp'

  await phone.getByRole('tab').last().click()
  await phone.getByRole('button', { name: 'Settings' }).click()
  await phone.getByRole('button', { name: 'Sign out' }).click()
  await phone.getByRole('dialog').getByText('Sign out', { exact: true }).click()
  await phone.getByRole('button', { name: 'Sign in', exact: true }).waitFor()
  await phone.waitForTimeout(1000) // whatever was still to be written has been
  await expect.poll(() => findStoredTraces()).toEqual([])
})

test('the list shows changes of devices at once, and those missed offline after reconnecting', async () => {
  const phone = await openHome(simulator)
  await phone.getByRole('switch', { name: 'Desk lamp', checked: false }).waitFor()
  simulator.world.report(find('Desk lamp'), { switch: 'on' })
  await phone.getByRole('switch', { name: 'Desk lamp', checked: true }).waitFor()

  for (const thing of simulator.world.things) thing.closed.add('mdns') // else the local network tells
  // Cuts the connection, so that the changes reported below are missed by the phone until it is
  // restored.
  panelCommands['cut']!(simulator.world, { isCut: true })
  const before = await readSwitches(phone)
  const after = { ...before }
  // Turns over the devices in the list that are online and have a single switch, and notes what
  // the list should show later: a device that is on reports off, and its entry becomes “false”.
  // Labels that belong to no device, such as those of single channels, keep their entry.
  for (const name of Object.keys(before)) {
    const thing = find(name)
    const word = thing?.itemData['params'].switch
    if (!word || !thing.itemData['online']) continue
    simulator.world.report(thing, { switch: word === 'on' ? 'off' : 'on' })
    after[name] = String(word !== 'on')
  }
  // The list equals its old state from the start, so without this pause the check could pass
  // before a change had any chance to come through.
  await phone.waitForTimeout(1000)
  await expect.poll(() => readSwitches(phone)).toEqual(before)
  // Guards against an empty test: at least one device must have been turned over, or both
  // comparisons would look for the same list.
  expect(after).not.toEqual(before)
  panelCommands['cut']!(simulator.world, { isCut: false })
  await expect.poll(() => readSwitches(phone)).toEqual(after)
  simulator.forgetProblems()
})

test('a press on a device’s picture or name opens its page, one on its switch switches it', async () => {
  const phone = await openHome(simulator)
  /** Touches a device's card at this place, which must open the page with this title; then goes back. */
  const expectTouchOpens = async (name: string, x: number, y = 0.5, title = name) => {
    await touch(phone, findCard(phone, name), x, y)
    await phone.getByRole('heading', { name: title }).waitFor()
    await goBack(phone)
    await findCard(phone, name).waitFor()
  }
  await findCard(phone, 'Desk lamp').waitFor()
  for (const x of [0.12, 0.4]) await expectTouchOpens('Desk lamp', x) // its picture, its name
  // A touch on a channel's name inside the card switches that channel and does not open the page.
  await touch(phone, phone.getByText('Film', { exact: true }))
  await phone.getByRole('switch', { name: 'Ceiling lights, Film', checked: true }).waitFor()

  await phone.getByRole('button', { name: 'Show as cards' }).click()
  // A card has another layout than a row in the list, so the same picture and name are found at
  // other places: the picture higher up, the name below.
  await expectTouchOpens('Desk lamp', 0.2, 0.25)
  await expectTouchOpens('Desk lamp', 0.3, 0.7)

  await touch(phone, findCard(phone, 'Desk lamp'), 0.3, 0.7)
  const state = phone.getByRole('switch', { name: 'Desk lamp' }).last()
  // The lamp is off before this loop. The first tap, on the drawing, turns it on, and the second,
  // on the word, turns it off again; so both parts are shown to work as the switch.
  for (const [y, isOn] of [
    [0.3, true],
    [0.85, false],
  ] as const) {
    await touch(phone, state, 0.5, y) // the drawing, the word below it
    await phone
      .getByText(isOn ? 'On' : 'Off', { exact: true })
      .last()
      .waitFor()
    await expect.poll(() => find('Desk lamp').itemData['params'].switch).toBe(isOn ? 'on' : 'off')
    await phone.waitForTimeout(500) // a second press within this time counts as the same
  }
})

test('a press on a device’s name ticks its checkbox', async () => {
  const phone = await openHome(simulator)
  await findCard(phone, 'Desk lamp').waitFor()
  await phone.getByRole('button', { name: 'More' }).click()
  await phone.getByRole('menuitem', { name: 'Rooms' }).click()
  for (const name of [/^Kitchen/, /^Choose devices/]) await phone.getByRole('button', { name }).last().click()
  // The tap lands at 30 % of the width, on the name and not on the box itself, and must tick it
  // all the same.
  await touch(phone, phone.getByRole('checkbox', { name: 'Garden gate', checked: false }), 0.3)
  await phone.getByRole('checkbox', { name: 'Garden gate', checked: true }).waitFor()
})

test('a pressed switch shows at once that it’s waiting; if the command fails, a message names the device', async () => {
  const phone = await openHome(simulator)
  const lamp = find('Desk lamp')
  // The lamp answers after 1.5 seconds, long enough for the waiting state to be seen.
  lamp.delay = 1500
  const getSwitch = () => phone.getByRole('switch', { name: 'Desk lamp' }).last()
  const turnAndSeeBusy = async () => {
    // The press and the look at the switch both happen inside the page, with just one frame
    // between them. Done as two calls from the test, the time between them would be unknown and
    // “at once” would not be proved.
    const isBusy = await getSwitch().evaluate(
      (control) =>
        new Promise((done) => {
          ;(control as HTMLElement).click()
          requestAnimationFrame(() => done(control.getAttribute('aria-busy')))
        }),
    )
    expect(isBusy).toBe('true')
  }
  // Waiting has to end before the next press, as each of the three views is to be tested from
  // rest: the list, the cards and the device's page.
  const waitForAnswer = () => expect.poll(() => getSwitch().getAttribute('aria-busy')).toBe('false')
  await turnAndSeeBusy()
  await waitForAnswer()
  await phone.getByRole('button', { name: 'Show as cards' }).click()
  await turnAndSeeBusy()
  await waitForAnswer()
  await findCard(phone, 'Desk lamp').click()
  await phone.getByRole('heading', { name: 'Desk lamp' }).waitFor()
  await turnAndSeeBusy()
  await waitForAnswer()
  lamp.delay = 0

  lamp.fault = 'refuse'
  await getSwitch().click()
  await phone.getByText('Desk lamp didn’t accept that. Try again.').waitFor()
  lamp.fault = undefined
  await goBack(phone)
  // This lamp is offline, so the message must say that instead of reporting a refusal.
  await phone.getByRole('switch', { name: 'Bedside lamp' }).click()
  await phone.getByText('Bedside lamp is offline').waitFor()
})
