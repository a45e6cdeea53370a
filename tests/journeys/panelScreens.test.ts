/*
 * Follows the user through security, location, page order, picture, developer mode and scene
 * buttons on several panels. The steps act on the phone's pages, while many checks read the
 * simulated device's record, so a screen that merely looks right isn't enough. Faults are switched
 * on through `act` or the simulated air just before the step that should fail, and cleared before
 * it is tried again. Where something must be absent, the journeys first wait until the page has
 * loaded.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { waitForNetwork } from '../../simulator/http/lag'
import { getAir } from '../../simulator/native/wifi/Air'
import type { Params } from '../../simulator/world/types'
import { button, carry, goBack, openDevice, openHome, press, worldOf } from './atHome'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { idOf, read, act } = worldOf(simulator)
const openShowroom = () => openHome(simulator, 'Showroom')
/** Waits until a message about a failure has come and gone. */
async function readFailure(phone: Page, text?: RegExp): Promise<void> {
  const told = text ? phone.getByText(text).last() : phone.getByRole('alert').last()
  // Both waits are needed, in this order: an element that hasn't appeared yet also counts as
  // detached, so the second wait alone could end before the message was ever shown.
  await told.waitFor()
  await told.waitFor({ state: 'detached' })
  await settle(phone)
  simulator.forgetProblems()
}

test('the user disarms the large panel; a mode without sensors can’t be armed until one is chosen', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Office', 'Large panel')
  await press(phone, 'Security, Armed')
  const findModeSwitch = (name: string) => phone.getByRole('switch', { name, exact: true })
  await findModeSwitch('Away').click()
  await phone.getByText('Disarmed', { exact: true }).waitFor()
  await expect.poll(() => read('Large panel')['securityType']).toBe(0)

  await findModeSwitch('Home').click()
  await phone.getByText('Choose at least one sensor for “Home” first').waitFor()
  await press(phone, 'Open settings')
  await phone.getByRole('checkbox', { name: 'Office window' }).click()
  await press(phone, 'Save')
  await settle(phone)
  // Choosing a sensor doesn't arm anything: the type stays 0 until Home is pressed again, which
  // makes it 1.
  await expect.poll(() => read('Large panel')['securityType']).toBe(0)
  act('fault', { id: idOf('Large panel'), fault: 'refuse' })
  await findModeSwitch('Home').click()
  await readFailure(phone)
  await phone.getByText('Disarmed', { exact: true }).waitFor()
  // Without a `fault` the call takes the earlier one away.
  act('fault', { id: idOf('Large panel') })
  await findModeSwitch('Home').click()
  await expect.poll(() => read('Large panel')['securityType']).toBe(1)
  await goBack(phone)
  await phone.getByRole('button', { name: 'Security, Armed' }).waitFor()
})

test('a panel’s page lists the devices and remotes behind it, unless the panel is only a router', async () => {
  const phone = await openShowroom()
  await openDevice(phone, 'Panels', 'Cellar panel')
  await phone.getByText('Cellar remote').last().waitFor()
  await phone.getByText('Devices: 2').last().waitFor()
  await goBack(phone)
  await openDevice(phone, 'Panels', 'Flat panel')
  await press(phone, 'Security')
  await phone.getByText('Flat: bath air').last().waitFor()
  await phone.getByText('Devices: 3').last().waitFor()
  await goBack(phone)
  await goBack(phone)
  await openDevice(phone, 'Panels', 'Stairs panel')
  await press(phone, 'Security')
  await phone.getByRole('switch', { name: 'Away', exact: true }).last().waitFor()
  await settle(phone)
  // This panel has no device list, so not even the text for an empty one may show. A count of 0
  // would also be true on a page that is still loading, hence the wait before it.
  await expect.poll(() => phone.getByText('No devices here yet').count()).toBe(0)
})

test('a switch panel gets its location from the phone once; its page offers only what the panel and the user’s rights allow', async () => {
  const phone = await openShowroom()
  const { answers } = getAir(simulator.world)
  const getPanelLocation = () => [read('New panel')['geo'], read('New panel')['cityStr']]
  const humidity = phone.getByLabel(/^Humidity/)
  const findButton = (name: string) => phone.getByRole('button', { name, exact: true })
  // The location is refused first, and the visit must leave the panel without coordinates or city.
  answers.set('location', 'refused')
  await openDevice(phone, 'Panels', 'New panel')
  await humidity.waitFor()
  await goBack(phone)
  await expect.poll(getPanelLocation).toEqual([undefined, ''])

  answers.set('location', 'granted')
  // The browser has its own permission for the position, besides the answer of the simulated phone
  // system.
  await phone.context().grantPermissions(['geolocation'])
  await phone.context().setGeolocation({ latitude: 51.5, longitude: -0.12 })
  await openDevice(phone, 'Panels', 'New panel')
  await expect.poll(getPanelLocation).toEqual(['51.5,-0.12', 'London'])
  await goBack(phone)
  // The phone is now somewhere else, but a panel that already has a location keeps it: the record
  // must still say London at the end of this visit.
  await phone.context().setGeolocation({ latitude: 52.5, longitude: 13.4 })
  await openDevice(phone, 'Panels', 'New panel')
  await findButton('All on or off').click()
  await expect.poll(() => read('New panel')['switches'].map((one: Params) => one['switch'])).toEqual(['on', 'on'])
  await goBack(phone)
  await expect.poll(getPanelLocation).toEqual(['51.5,-0.12', 'London'])

  await openDevice(phone, 'Panels', 'Older panel')
  await phone.getByLabel(/^Temperature/).waitFor()
  // Temperature is awaited first, so that a missing humidity isn't just a page not yet drawn.
  await expect.poll(() => humidity.count()).toBe(0)
  await goBack(phone)
  await openDevice(phone, 'Panels', 'Locked panel')
  // These two panels are opposites: the locked one offers the thermostat without the schedule, the
  // neighbour's the schedule without the thermostat.
  await findButton('Thermostat').waitFor()
  await expect.poll(() => findButton('Schedule').count()).toBe(0)
  await goBack(phone)
  await openDevice(phone, 'Panels', 'Neighbour’s panel')
  await findButton('Schedule').waitFor()
  await expect.poll(() => findButton('Thermostat').count()).toBe(0)
})

test('the user chooses which pages the panel shows, and their order', async () => {
  const phone = await openShowroom()
  const getShownPages = () => read('Flat panel')['showablePannels']
  act('report', {
    id: idOf('Flat panel'),
    params: { showablePannels: ['thingList', 'thingList1', 'thingList2', 'web'] },
  })
  await openDevice(phone, 'Panels', 'Flat panel')
  await press(phone, 'Panel screen')
  await press(phone, 'Screen')
  await phone.getByRole('checkbox', { name: 'Thermostat', checked: false }).click()
  await press(phone, 'Save')
  // A page that is newly ticked goes to the end and leaves the order of the others alone.
  await expect.poll(getShownPages).toEqual(['thingList', 'thingList1', 'thingList2', 'web', 'thermostat'])

  await press(phone, 'Screen')
  // what was taken away a moment ago isn't saved yet, and goes along
  await phone.getByRole('checkbox', { name: 'Thermostat', checked: true }).click()
  await press(phone, 'Change the order')
  await press(phone, 'Show Thermostat')
  const findRow = (name: string) => phone.getByText(name, { exact: true }).last()
  // Carrying Air onto Bath makes the two change places, which turns thingList1, thingList2 into
  // thingList2, thingList1.
  await carry(phone, findRow('Air'), findRow('Bath'))
  await press(phone, 'Hide Web pages')
  await settle(phone)
  act('fault', { id: idOf('Flat panel'), fault: 'refuse' })
  await press(phone, 'Save')
  await readFailure(phone)
  await press(phone, 'Show Web pages') // the page is still there, with all that was done
  await press(phone, 'Hide Web pages')
  act('fault', { id: idOf('Flat panel') })
  await press(phone, 'Save')
  // Compared with the last save, the two device pages are swapped, web is gone, and the thermostat
  // is still at the end because it was shown again before saving.
  await expect.poll(getShownPages).toEqual(['thingList', 'thingList2', 'thingList1', 'thermostat'])

  await phone.getByRole('checkbox', { name: 'Thermostat', checked: true }).waitFor()
  await settle(phone)
  await phone.reload()
  await openDevice(phone, 'Panels', 'Flat panel')
  await press(phone, 'Panel screen')
  await press(phone, 'Screen')
  await phone.getByRole('checkbox', { name: 'Web pages', checked: false }).waitFor()
})

test('the user sends a photo to the panel’s screen; if that fails, the panel’s picture stays as it was', async () => {
  const phone = await openShowroom()
  await openDevice(phone, 'Panels', 'Flat panel')
  await press(phone, 'Panel screen')
  await press(phone, 'Your own picture')
  const content = Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
    'base64',
  )
  const choosePhoto = async (name: string) => {
    // The listener has to exist before the press, or the event could fire unheard; that's why it
    // is awaited afterwards.
    const picking = phone.waitForEvent('filechooser')
    await press(phone, name)
    await (await picking).setFiles({ name: 'sea.png', mimeType: 'image/png', buffer: content })
  }
  const { faults } = getAir(simulator.world)
  faults.set('upload', 500)
  await choosePhoto('Choose a photo')
  await readFailure(phone, /^The photo couldn’t be sent/)
  await phone.getByText('No picture yet').waitFor()
  faults.clear()
  await choosePhoto('Choose a photo')
  await expect.poll(() => read('Flat panel')['customScreen']).toMatch(/picture-.*png$/)
  // The record holds an address, so the picture is fetched from there and compared byte by byte
  // with the file that was chosen.
  const readPanelPicture = async () => (await fetch(read('Flat panel')['customScreen'])).arrayBuffer()
  await expect.poll(async () => Buffer.from(await readPanelPicture()).equals(content)).toBe(true)
})

test('a hub’s developer mode can only be turned on after five seconds, and its settings say later that it was on', async () => {
  const phone = await openShowroom()
  await openDevice(phone, 'Panels', 'Closed hub')
  await press(phone, 'Settings')
  await press(phone, 'Developer mode')
  const mode = phone.getByRole('switch', { name: 'Developer mode' })
  await mode.click()
  // The label counts down in seconds while the button is blocked. `force` skips Playwright's wait
  // for an enabled button, which would otherwise delay the click until it works.
  await button(phone, /^Turn on\s+\(\d\)/).click({ force: true }) // it doesn't work yet
  await settle(phone)
  await expect.poll(() => read('Closed hub')['maskrom']).toBeUndefined()
  // Matches once the number is gone from the label, so this click waits out the countdown.
  await phone.getByRole('button', { name: /^Turn on\s*$/ }).click()
  await expect.poll(() => read('Closed hub')).toMatchObject({ maskrom: true })
  await expect.poll(() => read('Closed hub')['rooted']).toBe(true)
  await settle(phone)
  await mode.click()
  await expect.poll(() => read('Closed hub')['maskrom']).toBe(false)
  await phone.getByText('Developer mode was on before').waitFor()
  await goBack(phone)
  await phone
    .getByText(/^Developer mode is on or was on before/)
    .last()
    .waitFor()
})

test('two phones change different buttons of a scene panel, and both changes are kept; the panel’s location can be set', async () => {
  const phone = await openShowroom()
  const getPanelButtons = (): Params[] => read('Scene panel')['HMI_resources']
  // A copy, as the record itself may change in place.
  const before = structuredClone(getPanelButtons())
  const other = await openShowroom()
  await openDevice(other, 'Panels', 'Scene panel')
  // The other phone opens its button before the first one saves, so its form was begun on an older
  // state of the panel than the one it is saved to.
  await press(other, 'Guard')
  await other.getByRole('radio', { name: 'Lamp' }).click()
  await openDevice(phone, 'Panels', 'Scene panel')
  await press(phone, 'Film')
  await phone.getByRole('textbox').last().fill('Film night')
  await phone.getByRole('radio', { name: 'Music' }).click()
  await press(phone, 'Save')
  const changed = { ...before[2], title: 'Film night', icon: 11 }
  await expect.poll(getPanelButtons).toEqual([...before.slice(0, 2), changed, ...before.slice(3)])
  await waitForNetwork() // until the other phone has heard of it
  await press(other, 'Save')
  // The third button keeps icon 11 from the first phone and the fourth gets 12 from the other. If
  // the other had sent an old copy of all buttons, the third would be back at its former icon.
  await expect.poll(() => getPanelButtons().map(({ icon }) => icon)).toEqual([1, 2, 11, 12, 5, 6])

  await press(phone, 'Settings')
  await press(phone, 'Buttons')
  await phone.getByRole('button', { name: 'Film night' }).last().waitFor()
  await goBack(phone)
  await press(phone, 'Panel location')
  // The place is searched by name, and the coordinates of the chosen result are stored as latitude
  // and longitude in one text.
  await phone.getByRole('textbox').last().fill('Manila')
  await press(phone, /^Manila/)
  await expect.poll(() => read('Scene panel')['geo']).toBe('14.6,120.98')
})
