/*
 * Follows curtains and blinds through setting their end positions, saving positions and estimating
 * how far they are open. `openAt` and `openMotor` lead to a motor's page, `refuse` makes it refuse
 * commands or, without a second argument, obey again, and `paramsOf` and `tagsOf` read what the
 * device and the cloud keep. Two collectors record what passes too quickly to be polled:
 * `collectCommands` the commands, `collectPositions` the positions shown. Both hear only what
 * comes after they are called, so they have to start before the press in question.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { press, see } from './atHome'
import { fullWayTime, motorsOf, openMotor, sliderOf } from './motors'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
const { act, paramsOf, tagsOf, refuse, openAt } = motorsOf(simulator)

/** Collects the commands that the app sends to a device from now on. */
function collectCommands(name: string): object[] {
  // The listener goes on filling this array after it has been returned, so a caller can poll it.
  // It doesn't tell phones apart: a command from any of them is added.
  const heard: object[] = []
  const { world } = simulator
  world.listen((event, { thing, params, userAgent }) => {
    if (event === 'change' && userAgent === 'app' && thing === find(name)) heard.push(params)
  })
  return heard
}

/** Collects all positions, such as “40% open”, that the phone shows from now on, however briefly. */
const collectPositions = (phone: Page) =>
  phone.evaluateHandle(() => {
    // The set lives in the page and only a handle comes back, so it must be read with `evaluate`
    // and is lost on a reload.
    const places = new Set<string>()
    const read = () => {
      for (const [place] of document.body.textContent.matchAll(/\d+% open/g)) places.add(place)
    }
    // `characterData` is needed for a text that changes in place; without it only added or removed
    // nodes would be noticed.
    new MutationObserver(read).observe(document.body, { subtree: true, childList: true, characterData: true })
    return places
  })

/** Presses the button of a step as soon as it is there, like a user who knows the steps. */
const pressAtOnce = (phone: Page, name: string) =>
  phone.getByRole('button', { name, exact: true }).last().click({ clickCount: 1 })

test('a new curtain’s first setup finds its end positions; a saved position can be chosen again', async () => {
  const phone = await openAt('New curtain')
  const heard = collectCommands('New curtain')
  await pressAtOnce(phone, 'Start now')
  // Set before “Next”, so that the command which starts the motor is refused and “Try again” has
  // something to repeat.
  refuse('New curtain', 'refuse')
  await pressAtOnce(phone, 'Next')
  await phone.getByRole('button', { name: 'Try again' }).waitFor()
  refuse('New curtain')
  await pressAtOnce(phone, 'Try again')
  await phone.getByLabel('Step 3 of 5').waitFor()
  // another phone leaves it to the first one, which comes back to it
  const other = await openAt('New curtain')
  await other.getByRole('button', { name: 'New curtain, Open' }).waitFor()
  await settle(other)
  // A count of 0 is true at once if the steps just haven't appeared yet. That is why the page
  // settles first.
  await expect.poll(() => other.getByLabel(/^Step/).count()).toBe(0)
  await phone.reload()
  await openMotor(phone, 'New curtain')
  for (const name of ['Start now', 'Next', 'Stop']) await pressAtOnce(phone, name)
  await phone.getByLabel('Step 4 of 5').waitFor() // before, the only “Back” is that of the page below
  await pressAtOnce(phone, 'Back')
  await phone.getByLabel('Step 2 of 5').waitFor() // the motor can only begin anew
  for (const name of ['Next', 'Stop', 'Done']) await pressAtOnce(phone, name)
  await see(phone, 'The end positions are set.')
  await expect.poll(() => phone.getByText('The end positions are set.').count()).toBe(0)
  // The whole list must match in order, so an extra command from the other phone or from the
  // reload would show. The first two entries are the refused start and its repetition;
  // {calibration: 2} comes last and ends the setup.
  await expect
    .poll(() => heard)
    .toEqual([
      { calibration: 1 },
      { calibration: 1 },
      { switch: 'pause' },
      { calibration: 1 },
      { switch: 'pause' },
      { switch: 'pause' },
      { calibration: 2 },
    ])
  await expect.poll(() => tagsOf('New curtain').finishQuickSetting).toBe(true)
  await phone.getByRole('button', { name: /^Position 1/, disabled: false }).waitFor() // it has told that it knows them
  await settle(phone)
  await press(phone, 'Back')

  await openMotor(phone, 'Left curtain')
  await see(phone, '80% open')
  const preset = phone.getByRole('button', { name: /^Position 2/ })
  // Holding the button for 800 ms saves the place, while the short click further down moves the
  // curtain to it.
  await preset.click({ delay: 800 })
  await see(phone, 'Saved: 80%')
  // The page shows how far the curtain is open, but what is stored is how far it is closed: 100 −
  // 80 = 20. In the same way the 37 below appears as 63%.
  await expect.poll(() => tagsOf('Left curtain').percentPreferences).toEqual({ 2: 20 })
  await press(phone, 'Left curtain, Close')
  await see(phone, 'Closing…')
  // The curtain must have left 80% for certain, or the return to the saved position would prove
  // nothing.
  await see(phone, /^[56]\d% open$/)
  await preset.click()
  await see(phone, 'Moving…')
  // Time for the full way is enough from wherever the curtain is.
  simulator.world.clock.step(fullWayTime)
  await see(phone, '80% open')
  await expect.poll(() => paramsOf('Left curtain').setclose).toBe(20)

  // another phone has just saved the third place, which this one still shows as empty
  await settle(phone)
  // Changed directly in the world. The phone stands at 80% and would save 20, but must find the 37
  // first, keep it and show 63%.
  tagsOf('Left curtain').percentPreferences = { 2: 20, 3: 37 }
  await phone.getByRole('button', { name: 'Position 3, Hold to save' }).click({ delay: 800 })
  await see(phone, 'Just saved on another phone: 63%')
  await phone.getByRole('button', { name: 'Position 3, 63%' }).waitFor()
  await expect.poll(() => tagsOf('Left curtain').percentPreferences).toEqual({ 2: 20, 3: 37 })

  await settle(phone)
  // The request itself succeeds and the refusal is in its body. The phone must notice that and
  // show the first place as empty again.
  await phone.route(`**${V2ApiPaths.DEVICE_TAGS}`, (route) => route.fulfill({ json: { error: 9999 } }))
  await phone.getByRole('button', { name: /^Position 1/ }).click({ delay: 800 })
  await see(phone, /^That didn.t work/)
  await phone.getByRole('button', { name: 'Position 1, Hold to save' }).waitFor()
})

test('for a curtain without end positions, the app estimates how far it has opened', async () => {
  const phone = await openAt('Unset curtain')
  await see(phone, '47% open')
  const places = await collectPositions(phone)
  await press(phone, 'Unset curtain, Open')
  await see(phone, 'Fully open')
  // The estimate starts at 47 and goes up in steps of 5, so these are the values on the way: 52,
  // 57 and so on to 97.
  const expectedPlaces = [52, 57, 62, 67, 72, 77, 82, 87, 92, 97].map((place) => `${place}% open`)
  const countShownPositions = () =>
    places.evaluate((shown, all) => all.filter((place) => shown.has(place)).length, expectedPlaces)
  await expect.poll(countShownPositions).toBeGreaterThan(3) // a busy phone leaves some out
  // `force` skips Playwright's own checks, which would otherwise wait for the button to become
  // enabled.
  await phone.getByRole('button', { name: 'Schedule' }).click({ force: true }) // it rests, and says why
  await phone.getByText('Set the end positions first').last().waitFor()
})

test('a blind’s low battery is reported once; setting its end positions can be repeated after a refusal', async () => {
  const phone = await openAt('Kitchen blind')
  await see(phone, 'The battery of Kitchen blind is low. Please charge it soon.')
  await press(phone, 'OK')
  act('report', { id: find('Kitchen blind').itemData['deviceid'], params: { battery: 18 } })
  // The new level has to be on the page before the missing message is checked; otherwise the count
  // would be 0 merely because the report hadn't arrived.
  await phone.getByLabel('Battery 18%').waitFor()
  await expect.poll(() => phone.getByText(/^The battery of/).count()).toBe(0)
  await settle(phone)
  await press(phone, 'Back')

  await openMotor(phone, 'New blind')
  await phone.getByLabel('Step 1 of 5').waitFor()
  await pressAtOnce(phone, 'Start now')
  await pressAtOnce(phone, 'Next') // the mode
  await phone.getByRole('heading', { name: 'Direction' }).waitFor()
  await pressAtOnce(phone, 'Next')
  await phone.getByLabel('Step 4 of 5').waitFor()
  // Refused just at the step that starts the motor, so the page has to offer “Try again” and the
  // blind must still have `limitState` 0. It becomes 3 after the repetition and “Done”.
  refuse('New blind', 'refuse')
  await pressAtOnce(phone, 'Next')
  await phone.getByRole('button', { name: 'Try again' }).waitFor()
  await expect.poll(() => paramsOf('New blind')).toMatchObject({ runningMode: 2, limitState: 0 })
  refuse('New blind')
  await pressAtOnce(phone, 'Try again')
  await pressAtOnce(phone, 'Done')
  await expect.poll(() => paramsOf('New blind').limitState).toBe(3)
  await expect.poll(() => phone.getByLabel(/^Step/).count()).toBe(0)
  // The attribute may be missing or 'false'; both mean that the slider can be used now.
  await expect.poll(() => sliderOf(phone, 'New blind').getAttribute('aria-disabled')).not.toBe('true')
})
