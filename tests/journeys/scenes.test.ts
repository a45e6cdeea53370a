/*
 * Runs, searches, switches and reloads scenes in the browser, and compares the page with the scene
 * book and the devices of the simulated world. Tests change that world directly to play another
 * phone, a lamp or a lost network, and then watch how the app deals with it. The order matters: a
 * lamp is put into the opposite state before a scene runs, and a phone settles before something is
 * changed behind its back. Each test opens its own phone through openScenes.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { openHome, press } from './atHome'
import { called, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
/**
 * The name must exist: an unknown one gives undefined, and the next access to it throws.
 */
const findThing = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!
const findScene = (name: string) => getSceneBook(simulator.world).scenes.find((scene) => scene['name'] === name)!
/**
 * Reads a single switch only. A device that keeps a list of switches instead would count as off.
 */
const isOn = (name: string) => findThing(name).itemData['params'].switch === 'on'

async function openScenes(): Promise<Page> {
  const phone = await openHome(simulator)
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('tab', { name: 'Tap to run' }).click()
  return phone
}
/** Matches the label of a scene's card, which also names the home. */
const card = (name: string) => new RegExp(`^${name}(,|$)`)

test('a tap on a scene runs it, through the cloud or the local network; the search finds scenes by a part of their names', async () => {
  const phone = await openScenes()
  const lamps = ['Desk lamp', 'Bedside lamp']
  // The scene is expected to turn on both lamps, so this one must be reachable. Both are then
  // turned off, so that only the scene can explain two lamps that are on.
  simulator.world.setOnline(findThing('Bedside lamp'), true)
  for (const lamp of lamps) simulator.world.report(findThing(lamp), { switch: 'off' })
  await press(phone, card('Party'))
  await phone.getByRole('alert', { name: 'The scene has run' }).waitFor()
  await expect.poll(() => lamps.map(isOn)).toEqual([true, true])

  await press(phone, 'Search scenes')
  // The letters match at the start of Night Light and inside Studio by night, whatever their case.
  // The second is a switch, so the search covers automations as well as tap scenes.
  await phone.getByLabel('Search scenes').fill('nig')
  await phone.getByRole('button', { name: called('Night Light') }).waitFor()
  await phone.getByRole('switch', { name: 'Studio by night' }).waitFor()
  await expect.poll(() => phone.getByRole('button', { name: 'Tea time' }).count()).toBe(0)

  simulator.world.report(findThing('Desk lamp'), { switch: 'off' })
  await phone.getByLabel('Search scenes').fill('HUB')
  await press(phone, card('Hub lamp'))
  await expect.poll(() => isOn('Desk lamp')).toBe(true)
  await press(phone, 'Cancel')
})

test('an automation is switched only when the cloud agrees, and loses nothing that the app can’t read', async () => {
  const phone = await openScenes()
  await phone.getByRole('tab', { name: 'Automations' }).click()
  // The state is part of the locator, so waiting for it also waits until the switch stands as
  // expected.
  const getSwitch = (name: string, checked: boolean) => phone.getByRole('switch', { name, checked })
  await getSwitch('Evening light', true).waitFor()
  // The refusal is an error code in the body of an ordinary answer with HTTP status 200, so the
  // app has to read the body to notice it. Reads still go through.
  await phone.route('**/region/**', (route) =>
    route.request().method() === 'PUT' ? route.fulfill({ json: { error: 500 } }) : route.continue(),
  )
  await getSwitch('Evening light', true).click()
  await phone.getByText(/That didn.t work/).waitFor()
  await phone.unroute('**/region/**')
  // The switch has to return to on after the refusal. A switch that is on means disable is false
  // in the stored scene.
  await getSwitch('Evening light', true).waitFor()
  await expect.poll(() => findScene('Evening light')['condition'].disable).toBe(false)

  // Compared as text, even the order of the keys counts. Switching off and on again must give back
  // exactly the same scene, with the parts the app can't read.
  const before = JSON.stringify(findScene('Warm bathroom'))
  await getSwitch('Warm bathroom', true).click()
  await getSwitch('Warm bathroom', false).waitFor()
  await expect.poll(() => findScene('Warm bathroom')['condition'].disable).toBe(true)
  await getSwitch('Warm bathroom', false).click()
  await getSwitch('Warm bathroom', true).waitFor()
  await expect.poll(() => JSON.stringify(findScene('Warm bathroom'))).toBe(before)
})

test('turning an automation off keeps what another phone has changed in it meanwhile', async () => {
  const phone = await openScenes()
  await phone.getByRole('tab', { name: 'Automations' }).click()
  await phone.getByRole('switch', { name: 'Wake up' }).waitFor()
  // The phone must have finished loading the old scene before the store changes, or it would
  // simply load the new one.
  await settle(phone)
  const scene = findScene('Wake up')
  Object.assign(scene['condition'].triggers[0].timerInfo, { hour: 5, minute: 10 })
  scene['operations'].push({ actionType: 'pushNotify', customPushInfo: { text: 'Up!' } })
  // A copy is needed, since the stored object itself may be changed when the phone saves.
  const before = structuredClone(scene)
  await phone.getByRole('switch', { name: 'Wake up' }).click()
  // The hour 5 and minute 10 set above appear as 05:10, so the page now shows the other phone's
  // change.
  await phone.getByText(/ at 05:10/).waitFor()
  await expect
    .poll(() => findScene('Wake up'))
    .toEqual({ ...before, condition: { ...before['condition'], disable: true } })
})

test('the scenes come by themselves once the network is back', async () => {
  const phone = await openScenes()
  await phone.getByRole('button', { name: called('Tea time') }).waitFor()
  await phone.route('**/region/**', (route) => route.abort())
  // The route stops only HTTP requests of this page, so the world is cut as well. The event
  // carries no data, so the flag has to be set before it is told.
  simulator.world.isCut = true
  simulator.world.tell('cut', {})
  await phone.reload()
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  // The same message may also stand on a tab that is hidden, so only a visible one counts.
  await phone
    .getByText(/couldn.t be loaded/)
    .filter({ visible: true })
    .first()
    .waitFor()
  await phone.unroute('**/region/**')
  simulator.world.isCut = false
  simulator.world.tell('cut', {})
  // Nothing is pressed or reloaded after the network returns, so the app has to load the scenes
  // unasked.
  await phone.getByRole('button', { name: called('Tea time') }).waitFor()
  simulator.forgetProblems()
})

test('the chosen home stays chosen after a restart', async () => {
  const phone = await openScenes()
  await press(phone, /^All homes/)
  await phone.getByRole('menuitem', { name: 'Lake cabin' }).click()
  const expectCabinScenes = async () => {
    await phone.getByRole('button', { name: called('Open the cabin') }).waitFor()
    // The cabin's scene is awaited first, because a list that is still empty would also lack Tea
    // time.
    await expect.poll(() => phone.getByRole('button', { name: 'Tea time' }).count()).toBe(0)
  }
  await expectCabinScenes()
  // The choice needs time to be stored before the reload, which stands for the restart.
  await settle(phone)
  await phone.reload()
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('button', { name: /^Lake cabin, / }).waitFor()
  await expectCabinScenes()
})
