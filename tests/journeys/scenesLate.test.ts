/*
 * Plays through what can go wrong late or out of order with scenes: slow or lost answers, a tag
 * read by a closed app, two phones at work on one scene, a location that never arrives. Each test
 * drives the app through a browser page and then looks into the simulator's world, so that it
 * checks what the cloud and devices hold and not only what the screen says. Tests that need
 * trouble put a route between the page and the cloud, or replace a function in the page, after the
 * app has opened undisturbed.
 */
import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { holdTag } from '../../simulator/native/nfc'
import type { Params } from '../../simulator/world/types'
import { openHome, press } from './atHome'
import { scrollTo, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const findThing = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!
/**
 * The result is undefined as long as no scene has this name, in spite of the type. A test below
 * relies on this when it polls until a new scene exists.
 */
const findScene = (name: string) => getSceneBook(simulator.world).scenes.find((scene) => scene['name'] === name)!
const getState = (name: string): Params => findThing(name).itemData['params']

/**
 * A test passes its own `open` if the app must start in another way than with the usual
 * `openHome`.
 */
async function openScenes(tab: string, open = () => openHome(simulator)): Promise<Page> {
  const phone = await open()
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('tab', { name: tab }).click()
  return phone
}
/** Delays each answer of the cloud by the milliseconds that `getTime` returns. */
const delayAnswers = (phone: Page, getTime: () => number) =>
  phone.route('**/region/**', async (route) => {
    // The wait comes before the request is passed on, so the cloud also acts later, not only the
    // phone learns of it later. `getTime` is called anew for each request.
    await new Promise((done) => setTimeout(done, getTime()))
    await route.continue()
  })

beforeEach(() => simulator.world.setOnline(findThing('Bedside lamp'), true))

test('a tag runs its scene from the closed app, even if the cloud answers slowly', async () => {
  const phone = await openHome(simulator)
  await settle(phone)
  const times = [50, 800, 300, 550]
  // Each request draws its own time, so a later one can overtake an earlier one. A random value of
  // 0.6 gives index 2, which is 300 ms; the index can't exceed 3, because `Math.random()` stays
  // below 1.
  await delayAnswers(phone, () => times[Math.floor(Math.random() * times.length)]!)
  // The orders of the answers differ by chance from start to start. More rounds, set with STARTS,
  // make a rare order likelier to turn up.
  for (let start = 0; start < Number(process.env['STARTS'] ?? 3); start++) {
    // The lamp has to be on before each start, or the “off” below could be left over from the
    // round before.
    simulator.world.report(findThing('Desk lamp'), { switch: 'on' })
    await phone.goto(`${simulator.url}/app?os=android&lang=en&tag=qxnfc_tag-1`)
    await phone.getByText('“Tag at the door” has run').waitFor()
    // The message alone doesn't prove that the scene reached the lamp, so its state is polled as
    // well.
    await expect.poll(() => getState('Desk lamp')['switch']).toBe('off')
  }
})

test('after a second tag was written for a scene, the first one still works', async () => {
  Object.assign(simulator.world.accounts[0]!.settings, { nfc: { enabled: true } })
  const phone = await openScenes('Automations', simulator.openHome) // the app reads these settings when the user signs in
  await (await scrollTo(phone, phone.getByRole('button', { name: /^Tag at the door,/ }))).click()
  await phone.getByRole('heading', { name: 'Edit scene' }).waitFor()
  await settle(phone)
  await press(phone, /^Hold your phone to a tag$/)
  // The comma tells this button from the one pressed before it, whose name begins with the same
  // words and ends there.
  await press(phone, /^Hold your phone to a tag, /)
  await phone.getByText('Hold your phone to the tag').last().waitFor()
  // The tag is held to the phone again and again until the call returns true, so the test needn't
  // hit the exact moment.
  await expect.poll(() => holdTag.new(simulator.world)).toBe(true)
  await settle(phone) // the page closes by itself
  await press(phone, 'Back') // both tags bear the same: there is nothing to save
  await settle(phone)
  simulator.world.report(findThing('Desk lamp'), { switch: 'on' })
  holdTag.written(simulator.world)
  await phone.getByText('“Tag at the door” has run').waitFor()
  await expect.poll(() => getState('Desk lamp')['switch']).toBe('off')
})

test('the devices on the home tab don’t move when the scenes above them load later', async () => {
  const phone = await openHome(simulator)
  await settle(phone)
  const card = phone.getByRole('switch', { name: 'Desk lamp' }).first()
  // Rounded to whole pixels, so that a fraction of a pixel doesn't count as a move. The card must
  // be visible, since `boundingBox` gives null otherwise.
  const getCardTop = async () => Math.round((await card.boundingBox())!.y)
  const scene = phone.getByRole('button', { name: 'Good morning' })
  await card.waitFor()
  const bare = await getCardTop()
  await expect.poll(() => scene.count()).toBe(0) // they came after the devices: shown when the tab is opened again
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('tab', { name: 'Home' }).click()
  await scene.waitFor()
  await settle(phone)
  // Proves that the scenes really push the card down. Without this, the check after the reload
  // would mean little.
  await expect.poll(getCardTop).toBeGreaterThan(bare)

  await delayAnswers(phone, () => 600)
  await phone.reload()
  await card.waitFor()
  const tops = new Set<number>()
  // Notes the position before it counts, so that each round of the poll below also takes a sample
  // while the scenes are still missing.
  const noteTopAndCountScenes = async () => {
    tops.add(await getCardTop())
    return scene.count()
  }
  await expect.poll(noteTopAndCountScenes).toBeGreaterThan(0)
  await settle(phone)
  // The poll ends as soon as one scene is there, so a move just after that would go unseen without
  // this last sample.
  await noteTopAndCountScenes()
  // The set keeps each position once: a single entry means that all samples agree.
  expect([...tops]).toHaveLength(1)
})

test('two phones change one scene, and both changes stay', async () => {
  const phone = await openScenes('Automations')
  await press(phone, /^Evening light,/)
  await press(phone, 'Active time')
  await phone.getByRole('radio', { name: /^Between two times/ }).click()
  await press(phone, 'Save')
  await settle(phone)
  // The first “Save” closed only the choice of times; the scene itself is still unsaved on this
  // phone. The trigger pushed now plays the part of the second phone.
  const { condition } = findScene('Evening light')
  const trigger = { triggerType: 'sun', sunInfo: { ...condition.triggers[0].sunInfo, type: 'sunrise' } }
  condition.triggers.push(trigger)
  await press(phone, 'Save')
  await expect.poll(() => findScene('Evening light')['optRanges'][0].optTime).toBe('range')
  // Two are the trigger from before and the one pushed above. If the phone wrote back the
  // conditions it had read at the start, only one would be left.
  await expect.poll(() => findScene('Evening light')['condition'].triggers.length).toBe(2)
})

test('a new scene whose answer is lost isn’t made a second time', async () => {
  const phone = await openScenes('Ideas')
  await press(phone, /^Coming home/)
  await press(phone, 'Use this idea')
  await phone.getByLabel('Scene name').fill('Only one')
  let isLost = true
  await phone.route('**/region/**', async (route) => {
    // `fetch` lets the cloud carry out the request, and the abort below hides the answer from the
    // phone. This holds even after `isLost` is false: a second attempt to create the scene would
    // reach the cloud, add a duplicate and fail again. “Scene saved” can therefore appear only if
    // the app finds the existing scene through other requests.
    if (route.request().postData()?.includes('"Only one"')) await route.fetch()
    else if (!isLost) return route.continue()
    return route.abort()
  })
  await press(phone, 'Save')
  await expect.poll(() => findScene('Only one')).toBeTruthy()
  await phone.getByText('That didn’t work').waitFor()
  isLost = false
  await press(phone, 'Save')
  await phone.getByRole('heading', { name: 'Scene saved' }).waitFor()
  // Collects all scenes of this name, since `findScene` would stop at the first and miss a
  // duplicate.
  const getCreatedScenes = () => getSceneBook(simulator.world).scenes.filter(({ name }) => name === 'Only one')
  await expect.poll(() => getCreatedScenes().length).toBe(1)
  simulator.forgetProblems()
})

test('if the phone can’t find its location, scenes can still be edited and a city chosen by hand', async () => {
  const phone = await openScenes('Ideas')
  await phone.context().grantPermissions(['geolocation'])
  // Permission is granted, yet neither the success nor the error callback is ever called. The app
  // gets no refusal to react to, and must stay usable while it waits.
  await phone.evaluate(() => (navigator.geolocation.getCurrentPosition = () => undefined))
  await (await scrollTo(phone, phone.getByRole('button', { name: /^Up with the sun/ }))).click()
  await phone.getByRole('button', { name: 'Cancel' }).click()
  await phone.getByRole('tab', { name: 'Automations' }).click()
  await press(phone, /^Evening light,/)
  await press(phone, 'Active time')
  await phone.getByRole('radio', { name: /^Daytime/ }).click()
  await phone.getByRole('radio', { name: /^Nighttime/ }).click()
  await press(phone, 'City')
  await phone.getByLabel('Search for a city').fill('lond')
  await press(phone, /^London/)
  await phone.getByRole('button', { name: /^City, London|^City/ }).waitFor()
  await press(phone, 'Save')
  await phone.getByText(/^Sunset to sunrise/).waitFor()
})
