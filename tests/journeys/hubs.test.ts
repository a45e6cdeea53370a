/*
 * Plays journeys through the app against a simulated home and cloud: arming and disarming a hub's
 * alarm modes, searching the hubs of an offline light, deleting an unknown device, and watching
 * hubs lose power or vanish. Each test opens the home on a phone page, works it by role and label,
 * and causes outside events with `act`. The outcome is read from the page's text, and in several
 * tests also from the simulated world through `find`, `getAlarmModes` and the message and scene
 * books. Both sides change with a delay, so checks poll or wait instead of reading once.
 */
import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { getMessageBook } from '../../simulator/cloud/messages'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { beginScene, goBack, openDevice, openHome, press, worldOf } from './atHome'
import { called, scrollTo, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
const { idOf, act } = worldOf(simulator)
/**
 * Looks the hub up anew at each call, so a poll sees the present state. `current` is the number of
 * the armed mode, 0 when disarmed, and `defences_<number>` has that mode's sensors: Away is 2,
 * Night is 3.
 */
const getAlarmModes = () => find('House guard').itemData['deviceFeature'][0].trigger
const idsOf = (sensors: { deviceid: string }[]) => sensors.map(({ deviceid }) => deviceid)

async function openHouseGuard(phone: Page): Promise<void> {
  await openDevice(phone, 'Porch', 'House guard')
}
/**
 * Without `checked` the switch is found in either state. With it, only a switch in that state
 * matches, so `waitFor` on the result waits for the state itself. Spreading `false` adds no
 * property.
 */
const findModeSwitch = (phone: Page, name: string, checked?: boolean) =>
  phone.getByRole('switch', { name, exact: true, ...(checked !== undefined && { checked }) })

test('a hub’s alarm mode needs a sensor before it can be armed; an opened door then sets off the alarm, and a scene disarms', async () => {
  const phone = await openHome(simulator)
  await openHouseGuard(phone)
  // Away has no sensor yet, so this click leads to a prompt with "Open settings" instead of arming
  // the hub.
  await findModeSwitch(phone, 'Away').click()
  await press(phone, 'Open settings')
  // Saving with no sensor chosen is answered by a message. OK closes it, and the form must still
  // be open for the checkbox that follows.
  await press(phone, 'Save')
  await press(phone, 'OK')
  await phone.getByRole('checkbox', { name: 'Back door' }).click()
  await press(phone, 'Name, Away')
  await phone.getByRole('textbox').fill('Gone fishing')
  // The first Save takes the name, the second stores the mode with its name and sensor.
  await press(phone, 'Save')
  await press(phone, 'Save')
  await expect.poll(() => idsOf(getAlarmModes().defences_2.sensors)).toEqual([idOf('Back door')])

  // Starts listening before the click, as a request sent earlier than the listener would be
  // missed. It isn't awaited here, since nothing sends the request until the click. Requests
  // without a body have null as `postData`, hence the `?? false`.
  const armed = phone.waitForRequest((request) => request.postData()?.includes('defencesIndex') ?? false)
  await findModeSwitch(phone, 'Gone fishing').click()
  // Each try awaits the same promise, so it sees the same request. Index 2 is the number in
  // `defences_2`, where the sensor was stored above.
  await expect.poll(async () => (await armed).postDataJSON()).toMatchObject({ info: { defencesIndex: 2, status: 1 } })
  await findModeSwitch(phone, 'Gone fishing', true).waitFor()
  const word = phone.getByText('Armed', { exact: true })
  await expect.poll(() => word.evaluate((node) => getComputedStyle(node).color)).toBe('rgb(12, 119, 97)')

  await settle(phone)
  act('sense', { id: idOf('Back door'), isTriggered: true })
  const [account] = simulator.world.accounts
  await expect.poll(() => getMessageBook(simulator.world).of(account!)[0]?.text).toBe('Back door: alarm')
  // Filled by the listener below with the length of each log page. The listener has to be in place
  // before the log opens, or the first page would be missing from the list.
  const pages: number[] = []
  phone.on('response', async (response) => {
    if (response.request().postData()?.includes('"num":15')) pages.push((await response.json()).data.histories.length)
  })
  await phone.getByRole('button', { name: 'Settings', exact: true }).last().click()
  await press(phone, /^Security log|^Alarm/)
  await phone.getByText('Alarm in Gone fishing mode: Back door').waitFor()
  // The wheel turns wherever the mouse is, so the mouse must be over the log before scrolling.
  await phone.mouse.move(195, 500)
  /** Scrolls the security log. Returns how many entries each request for it has brought. */
  const scrollLog = async () => {
    // The poll below calls this at each try, so it goes on scrolling until the expected pages have
    // come.
    await phone.mouse.wheel(0, 900)
    return pages
  }
  // Full pages have 15 entries. The third brings 11, which makes 41 entries in all and shows that
  // the end is reached.
  await expect.poll(scrollLog).toEqual([15, 15, 11])

  await goBack(phone)
  // Waits until the closed page has left the document, so that the next step back applies to the
  // page beneath it.
  await phone.getByText('Alarm in Gone fishing mode: Back door').waitFor({ state: 'detached' })
  await goBack(phone)
  await phone.getByRole('button', { name: 'Delete device' }).waitFor({ state: 'detached' })
  await goBack(phone)
  await beginScene(phone, 'Porch', 'House guard')
  await phone.getByRole('radio', { name: 'Gone fishing' }).waitFor()
  await phone.getByRole('radio', { name: 'Disarm' }).click()
  // The first Save takes the chosen action, the second leads on to the field for the scene's name.
  await press(phone, 'Save')
  await press(phone, 'Save')
  await phone.getByLabel('Scene name').fill('Back again')
  await press(phone, 'Save')
  // The scene must have reached the cloud before it is tried.
  await expect.poll(() => getSceneBook(simulator.world).scenes.some(({ name }) => name === 'Back again')).toBe(true)
  await settle(phone)
  await press(phone, 'Try it now')
  // The mode was armed above and nothing has disarmed it since, so 0 comes from the scene.
  await expect.poll(() => getAlarmModes().current).toBe(0)
})

test('if the cloud refuses to arm or doesn’t answer, the hub’s page shows the real state; sensors missing in the list stay armed', async () => {
  const phone = await openHome(simulator)
  await openHouseGuard(phone)
  // Arming fails from here on, until the same call without `error` below makes the cloud answer
  // normally again.
  act('answers', { of: 'SMART_SCENE_V2_DEVICE_FEATURE_EXECUTE', error: 500 })
  await findModeSwitch(phone, 'Night').click()
  await phone.getByRole('alert').last().waitFor()
  await findModeSwitch(phone, 'Night', false).waitFor()
  await phone.getByText('Disarmed').waitFor()
  act('answers', { of: 'SMART_SCENE_V2_DEVICE_FEATURE_EXECUTE' })

  // A promise runs its callback at once, so the next line has already replaced this empty function
  // when the test calls it.
  let letCloudAnswer = () => {}
  const silence = new Promise<void>((done) => (letCloudAnswer = done))
  /** The cloud carries out the request, but answers with an error, and only after `letCloudAnswer`. */
  const refuseLate = async (route: Route) => {
    // Passes the request on to the simulator, so the hub really gets armed while the page is still
    // waiting for its answer.
    await route.fetch()
    await silence
    await route.fulfill({ json: { error: 500 } })
  }
  // Holds back just one request. Without `times`, the disarming below would go through the same
  // handler and get an error too.
  await phone.route(`**${V2ApiPaths.SMART_SCENE_V2_DEVICE_FEATURE_EXECUTE}`, refuseLate, { times: 1 })
  await settle(phone)
  await findModeSwitch(phone, 'Night').click()
  await expect.poll(() => getAlarmModes().current).toBe(3)
  // Disarms while the answer to arming is still outstanding. The error that arrives afterwards
  // belongs to an older request and mustn't change what the page shows.
  await press(phone, 'Disarm')
  await expect.poll(() => getAlarmModes().current).toBe(0)
  letCloudAnswer()
  await phone.getByText('Disarmed').waitFor()

  await press(phone, 'Night, settings')
  await phone.getByRole('checkbox', { name: 'Cellar window' }).click()
  await press(phone, 'Save')
  await expect.poll(() => getAlarmModes().defences_3.sensors).toHaveLength(2)
  await settle(phone)
  // The window stays in `defences_3` but leaves the list of devices, so the form has no checkbox
  // for it and can only count it.
  act('unlist', { id: idOf('Cellar window'), isUnlisted: true })
  await phone.getByRole('button', { name: 'Cellar window, details' }).waitFor({ state: 'detached' })
  await press(phone, 'Night, settings')
  await phone.getByText('Also armed, but not shown right now: 1').waitFor()
  await phone.getByRole('checkbox', { name: 'Stairs movement' }).click()
  await press(phone, 'Save')
  // The two from before and the stairs sensor make three. If the form saved only the sensors it
  // shows, the cellar window would be lost and this would stay at two.
  await expect.poll(() => getAlarmModes().defences_3.sensors).toHaveLength(3)
  await expect.poll(() => idsOf(getAlarmModes().defences_3.sensors)).toContain(idOf('Cellar window'))
  await settle(phone)
  act('unlist', { id: idOf('Cellar window'), isUnlisted: false })
  await phone.getByRole('button', { name: 'Cellar window, details' }).waitFor()

  act('joinHub', { id: idOf('House guard'), name: 'Skylight' })
  await phone.getByText('Devices: 6').last().waitFor()
  // The inner `await` gives the locator once the list is scrolled, the outer one waits for the
  // button.
  await (await scrollTo(phone, phone.getByRole('button', { name: 'Skylight, details' }))).waitFor()
  await goBack(phone)
  await phone.getByRole('tab', { name: 'Porch' }).waitFor()
  await phone.getByText('Devices: 6').first().waitFor()
})

test('a Matter light that is offline names its two hubs, and the search for them can be repeated', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Living room', 'Color lamp')
  await settle(phone)
  act('transport', { id: idOf('Color lamp'), transport: 'matter', open: false })
  act('online', { id: idOf('Color lamp'), online: false })
  act('answers', { of: 'MATTER_REACHABLE_HUBS', error: 500 })
  await phone.getByText('Show its hubs').click()
  await phone.getByText('Couldn’t find out which hubs can reach it.').waitFor()
  // The first search had to fail so that "Try again" appears. Now the repeated one can succeed.
  act('answers', { of: 'MATTER_REACHABLE_HUBS' })
  await press(phone, 'Try again')
  await phone.getByRole('button', { name: called('Zigbee hub, details') }).waitFor()
  const garden = phone.getByRole('button', { name: called('Garden hub, details') })
  await garden.click()
  await phone.getByText('This device is offline').last().waitFor()
})

test('a device that the app doesn’t know shows that it is offline, and can be deleted', async () => {
  const phone = await openHome(simulator)
  await phone.getByRole('tab', { name: 'Conservatory room' }).click()
  const card = await scrollTo(phone, phone.getByRole('button', { name: 'Weather frog, details' }))
  await settle(phone)
  act('online', { id: idOf('Weather frog'), online: false })
  // The offline text is beside the button and not in it, so the search starts at the button's
  // parent.
  await card
    .locator('..')
    .getByText(/^Offline/)
    .waitFor()
  await card.click()
  await press(phone, 'Delete device')
  await press(phone, 'Delete')
  await card.waitFor({ state: 'detached' })
  // The card's disappearance shows only the page's side. This checks that the device is gone from
  // the simulated world too.
  await expect.poll(() => find('Weather frog')).toBeUndefined()
})

test('when a hub loses power, its sensors are shown as offline until it’s back', async () => {
  const phone = await openHome(simulator)
  await phone.getByRole('tab', { name: 'Porch' }).click()
  const card = (await scrollTo(phone, phone.getByRole('button', { name: 'Back door, details' }))).locator('..')
  // Either state will do, as the test is only about whether the sensor reports at all.
  await card.getByText(/^(Closed|Open)/).waitFor()
  await settle(phone)
  act('online', { id: idOf('House guard'), online: false })
  // A locator, not a boolean: it searches the page again at each use, so it still works after the
  // tabs have changed.
  const isSilent = card.getByText(/^Offline since/)
  await isSilent.waitFor()
  act('joinHub', { id: idOf('Zigbee hub'), name: 'Loft door' }) // the home is loaded again
  await phone.getByRole('tab', { name: 'Hall' }).click()
  // The new sensor can be listed only after the home was loaded again, so the check on Porch that
  // follows sees the reloaded state.
  await scrollTo(phone, phone.getByRole('button', { name: 'Loft door, details' }))
  await phone.getByRole('tab', { name: 'Porch' }).click()
  await isSilent.waitFor()
  await settle(phone)
  await expect.poll(() => isSilent.count()).toBe(1)
  act('online', { id: idOf('House guard'), online: true })
  await card.getByText(/^(Closed|Open)/).waitFor()
})

test('when another phone deletes a hub, its open page closes with a message', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Porch', 'House guard')
  await settle(phone)
  act('deleteElsewhere', { id: idOf('House guard') })
  await phone.getByText('House guard isn’t in this home anymore').waitFor()
})
