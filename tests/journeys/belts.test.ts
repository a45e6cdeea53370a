/*
 * Plays journeys with LED strips and a clock light that can be reached over Bluetooth, the cloud
 * or both. A test closes a way by adding it to the light's `closed` set, which changes the
 * simulated device itself, so it is opened again for the tests that follow. `dragColours` and
 * `getMedianGap` turn a drag into the times and spacing of the commands that arrive, which tells
 * the two ways apart. The other tests compare the scenes and timers on one or two phones with
 * those stored in the world.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { isLinked } from '../../simulator/native/bluetooth'
import type { Params, SimThing } from '../../simulator/world/types'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { beginScene, findDevice, openHome, press, save } from './atHome'
import { loseAnswer, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
/** The params of a device in the simulated world. */
const paramsOf = (name: string): Params => find(name).itemData['params']

/** Drags a finger over the colours. Returns when each command has reached the light, as long as the finger was down. */
async function dragColours(phone: Page, light: SimThing): Promise<number[]> {
  const times: number[] = []
  // Counts just the events that carry a colour for this very light, so other devices and other
  // params don't disturb the times. `listen` returns the function that ends the listening.
  const stop = simulator.world.listen((event, { thing, params }) => {
    if (['change', 'local'].includes(event) && thing === light && 'colorR' in params) times.push(Date.now())
  })
  await settle(phone)
  const pallet = phone.getByRole('slider', { name: 'Colors' })
  const { x, y, width, height } = (await pallet.boundingBox())!
  // Starts 30 px inside the left edge, a third of the way down, and stays on that height.
  await phone.mouse.move(x + 30, y + height / 3)
  await phone.mouse.down()
  // Forty moves with 50 ms between them make a drag of at least two seconds, ending 30 px before
  // the right edge. On a palette 340 px wide, each move covers 280 / 40 = 7 px.
  for (let part = 1; part <= 40; part++) {
    await phone.mouse.move(x + 30 + ((width - 60) * part) / 40, y + height / 3)
    await phone.waitForTimeout(50)
  }
  await phone.mouse.up()
  await settle(phone)
  // Listening ends only after the page has settled, so commands still under way when the finger
  // lifts are counted too.
  stop()
  return times
}
/** The median time between commands, in ms: a busy machine lets single ones arrive late, and close to the next. */
const getMedianGap = (times: number[]) => {
  // Leaving out the first time shifts the rest by one, so `times[index]` is the one before `time`.
  // Times of 0, 150, 300 and 900 give the gaps 150, 150 and 600.
  const gaps = times.slice(1).map((time, index) => time - times[index]!)
  // Sorts by number, as the default order would compare texts and put 1000 before 200. The shift
  // halves the count and rounds down: of three gaps it takes the second, of four the third. With
  // fewer than two times there is no gap, and the result is undefined.
  return gaps.toSorted((one, other) => one - other)[gaps.length >> 1]
}

test('an LED strip without Wi-Fi is controlled over Bluetooth while its page is open', async () => {
  const phone = await openHome(simulator, 'Showroom')
  const belt = find('Belt without Wi-Fi')
  await findDevice(phone, 'Belt without Wi-Fi')
  await phone.getByText('Connected over Bluetooth').waitFor()
  await phone.getByRole('switch', { name: 'Belt without Wi-Fi' }).click()
  await expect.poll(() => paramsOf('Belt without Wi-Fi')['switch']).toBe('off')
  await phone.getByText('Off', { exact: true }).waitFor()
  await phone.waitForTimeout(600) // two presses that come closer are one
  await phone.getByRole('switch', { name: 'Belt without Wi-Fi' }).click()
  await phone.getByText('On', { exact: true }).waitFor()
  await phone.getByText('Schedule').click()
  await phone.getByText(/Timers only work when the light is on Wi-Fi/).waitFor()
  await phone.getByRole('button', { name: 'Cancel' }).click()

  const times = await dragColours(phone, belt)
  // At least five commands, hence four gaps, so the median below doesn't rest on a single one.
  await expect.poll(() => times.length).toBeGreaterThan(4)
  await expect.poll(() => getMedianGap(times)).toBeGreaterThan(120)

  // Changing the set by itself tells nobody; the `transports` event announces it. The strip has no
  // Wi-Fi to fall back on, so the page must call it offline.
  belt.closed.add('ble')
  simulator.world.tell('transports', belt)
  await phone.getByText('This device is offline').waitFor({ timeout: 40_000 })
  belt.closed.delete('ble')
})

test('an LED strip connects as soon as the user turns Bluetooth on', async () => {
  /** Sets what the simulated phone answers, such as `refused` for `bluetoothOn`. */
  const setPhoneAnswer = (...args: unknown[]) =>
    fetch(`${simulator.url}/sim/native/Air/setAnswer`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ args }),
    })
  // Set before the home opens, so the app meets a phone whose Bluetooth is refused from the start.
  await setPhoneAnswer('bluetoothOn', 'refused')
  const phone = await openHome(simulator, 'Showroom')
  await findDevice(phone, 'Belt without Wi-Fi')
  await phone.getByText(/Bluetooth is off on your phone/).waitFor()
  // The new answer is in place before the events go out. If the app reacts to them by asking
  // again, it no longer hears `refused`.
  await setPhoneAnswer('bluetoothOn', '')
  for (const state of ['turning_on', 'on'])
    simulator.world.tell('native', { event: 'BleManagerDidUpdateState', payload: { state } })
  await phone.getByRole('switch', { name: 'Belt without Wi-Fi' }).waitFor()
})

test('an LED strip’s colour follows the finger, more closely over Bluetooth than over the cloud', async () => {
  const phone = await openHome(simulator, 'Showroom')
  const belt = find('Belt, two ends')
  await findDevice(phone, 'Belt, two ends')
  await phone.getByRole('radio', { name: 'Color' }).click()
  // A drag that began before the link was there might go through the cloud and spoil the
  // comparison.
  await expect.poll(() => isLinked(belt)).toBe(true) // which no page says
  const near = await dragColours(phone, belt)
  // With Bluetooth closed, the same drag on the same page has to go through the cloud.
  belt.closed.add('ble')
  simulator.world.tell('transports', belt)
  const far = await dragColours(phone, belt)
  belt.closed.delete('ble')
  await expect.poll(() => far.length).toBeGreaterThan(2)
  // Both drags have the same length and pace, so the way that follows more closely delivers more
  // commands.
  await expect.poll(() => near.length).toBeGreaterThan(far.length)
  await expect.poll(() => getMedianGap(far)).toBeGreaterThan(250)
})

test('the user plays and renames a scene of their own on an LED strip', async () => {
  const phone = await openHome(simulator, 'Showroom')
  const name = 'Belt with own scenes'
  await findDevice(phone, name)
  await phone.getByRole('radio', { name: 'My scenes' }).click()
  await phone.getByRole('radio', { name: 'Lagoon' }).click()
  await expect.poll(() => paramsOf(name)).toMatchObject({ mode: 5, diyMode: 1 })
  await phone.getByRole('radio', { name: 'Lagoon', checked: true }).waitFor()

  await phone.getByRole('button', { name: 'Lagoon, Edit' }).click()
  await phone.getByLabel('Name').fill('Blue lagoon')
  await phone.getByRole('button', { name: 'Save' }).click()
  await phone.getByRole('radio', { name: 'Blue lagoon', checked: true }).waitFor()
  await settle(phone)
  // After a reload the page has to read the scene anew, so the new name must have been stored and
  // not just shown.
  await phone.reload()
  await phone.getByRole('tab', { name: 'Home' }).waitFor()
  await settle(phone) // if Bluetooth links the strip before the home has loaded, its page shows the state of the last start
  await findDevice(phone, name)
  await phone.getByRole('radio', { name: 'Blue lagoon', checked: true }).waitFor()
})

test('a new scene of an LED strip is saved once, even if the cloud’s answer is lost', async () => {
  // This is the strip's own object, not a copy. Cutting its lists below changes the simulated
  // world, and the check at the end reads the stored scenes through the same reference.
  const { tags } = find('Belt with own scenes').itemData as { tags: Params }
  // there is room for eight
  for (const [key, value] of Object.entries(tags)) if (key.startsWith('diySceneArr')) tags[key] = value.slice(0, 7)
  const phone = await openHome(simulator, 'Showroom')
  await phone.reload() // the phone has read the eight
  await findDevice(phone, 'Belt with own scenes')
  await phone.getByRole('radio', { name: 'My scenes' }).click()
  await phone.getByRole('button', { name: 'New scene' }).click()
  await phone.getByLabel('Name').fill('Meadow')
  await settle(phone)
  // Set up as late as possible, when the page is quiet, so that it is the answer to the save that
  // gets lost.
  await loseAnswer(phone, V2ApiPaths.DEVICE_TAGS)
  await phone.getByRole('button', { name: 'Save' }).click()
  await phone.getByRole('radio', { name: 'Meadow' }).waitFor()
  await settle(phone)
  // Splitting gives one part more than there are matches: two parts mean that the name is stored
  // once, and a second save would make three.
  await expect.poll(() => JSON.stringify(tags).split('Meadow')).toHaveLength(2)
  // The lost answer was intended, so the problems noted because of it are dropped.
  simulator.forgetProblems()
})

test('two phones change the same scene of an LED strip, and both changes are kept', async () => {
  const [ann, ben] = await Promise.all([openHome(simulator, 'Showroom'), openHome(simulator, 'Showroom')])
  const name = 'Belt with own scenes'
  // Both phones open the editor before either saves. Ben's therefore starts from the scene as it
  // was before Ann's changes.
  for (const phone of [ann, ben]) {
    await findDevice(phone, name)
    await phone.getByRole('radio', { name: 'My scenes' }).click()
    await phone.getByRole('button', { name: 'Candy, Edit' }).click()
  }
  await ann.getByRole('button', { name: 'Add a color' }).click()
  await ann.getByRole('slider', { name: 'Speed' }).press('PageUp')
  await ann.getByRole('button', { name: 'Save' }).click()
  await ann.getByRole('radio', { name: 'Candy' }).waitFor()
  await settle(ann)
  // Ben changes nothing but the name, and saves last. Storing his whole scene as he sees it would
  // undo Ann's colour and speed.
  await ben.getByLabel('Name').fill('Sweets')
  await ben.getByRole('button', { name: 'Save' }).click()
  await ben.getByRole('radio', { name: 'Sweets' }).waitFor()
  // Reads the tags afresh for each poll. Until Ben's name has arrived it finds no scene and
  // returns undefined, which the poll takes as a reason to try again.
  const getStoredScene = () => {
    const [, scenes] = Object.entries(find(name).itemData['tags']).find(([key]) => key.startsWith('diySceneArr_'))!
    return (scenes as Params[]).find((scene) => scene['name'] === 'Sweets')
  }
  // The name comes from Ben, the speed and the third colour from Ann. Giving just a `length`
  // checks how many colours there are, whatever they are.
  await expect.poll(getStoredScene).toMatchObject({ diySpeed: 60, diyRGB: { length: 3 } })
})

test('over Bluetooth, the clock light’s timers are listed and can be turned off', async () => {
  const light = find('Clock light')
  // Closes Wi-Fi and takes the light offline for the cloud, which leaves Bluetooth as the way to
  // its timers.
  light.closed.add('wifi')
  simulator.world.setOnline(light, false)
  const phone = await openHome(simulator, 'Showroom')
  await findDevice(phone, 'Clock light')
  await phone.getByText('Connected over Bluetooth').waitFor()
  await phone.getByRole('button', { name: /Schedule/ }).click()
  // `all()` doesn't wait for elements, so the second switch, at index 1, must be there before the
  // list is read.
  await phone.getByRole('switch').nth(1).waitFor()
  const readSwitches = async () =>
    Promise.all((await phone.getByRole('switch').all()).map((one) => one.getAttribute('aria-checked')))
  await expect.poll(readSwitches).toEqual(['true', 'false'])
  await phone.getByRole('switch').first().click()
  // One timer was on and one off. Turning off the first must reach the light and leave the other
  // as it was.
  await expect.poll(() => paramsOf('Clock light')['timers'].map(({ enabled }: Params) => enabled)).toEqual([0, 0])
  await expect.poll(readSwitches).toEqual(['false', 'false'])
})

test('two phones at one clock light show the same timers, countdowns too', async () => {
  const light = find('Clock light')
  // Undoes what the test before did to this light.
  light.closed.delete('wifi')
  simulator.world.setOnline(light, true)
  const [ann, ben] = await Promise.all([openHome(simulator, 'Showroom'), openHome(simulator, 'Showroom')])
  await findDevice(ann, 'Clock light')
  await ann.getByRole('button', { name: /Countdown/ }).click()
  await ann.getByRole('button', { name: 'Add' }).last().click()
  await ann.getByRole('button', { name: 'Save' }).click()
  await expect.poll(() => paramsOf('Clock light')['timers']).toHaveLength(3)
  await findDevice(ben, 'Clock light')
  await ben.getByRole('button', { name: /Countdown/ }).click()
  const findLastSwitch = (phone: Page) => phone.getByRole('switch').last()
  await expect.poll(() => findLastSwitch(ben).getAttribute('aria-checked')).toBe('true')
  await settle(ann)
  // Ben's page stays open and untouched: its switch must follow the change made on Ann's phone.
  await findLastSwitch(ann).click()
  await expect.poll(() => paramsOf('Clock light')['timers'].at(-1).enabled).toBe(0)
  await expect.poll(() => findLastSwitch(ben).getAttribute('aria-checked')).toBe('false')
})

test('a scene’s action can start one of the LED strip’s own scenes with the chosen speed', async () => {
  const phone = await openHome(simulator, 'Showroom')
  const name = 'Belt with own scenes'
  await beginScene(phone, 'Light belts', name)
  await phone.getByRole('switch', { name: 'Scenes', exact: true }).click()
  await press(phone, /Auto cycle/)
  await phone.getByRole('radio', { name: 'CMY jump' }).click()
  await phone.getByRole('slider', { name: 'Speed' }).focus()
  // Ten steps down must end at the speed of 40 that is checked at the end.
  for (let step = 0; step < 10; step++) await phone.keyboard.press('ArrowLeft')
  // Each press saves the page or sheet in front, and what lay beneath comes forward for the next
  // one. After three, the scene's name can be filled in.
  await save(phone)
  await save(phone)
  await save(phone)
  await phone.getByLabel('Scene name').fill('Party')
  await save(phone)
  // Turns the strip off and into another mode, so the trial can't pass on a state that was there
  // already.
  simulator.world.report(find(name), { switch: 'off', mode: 1 })
  await press(phone, 'Try it now')
  await expect.poll(() => paramsOf(name)).toMatchObject({ switch: 'on', mode: 12, speed12: 40, bright12: 50 })
})
