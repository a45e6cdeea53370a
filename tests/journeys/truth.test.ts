/*
 * Drives the app in a browser against a simulated home and checks that what the screen says
 * matches the state the simulated devices really have. Each test breaks something, such as the
 * local network, the cloud's answers, its lasting connection or a device, and then compares the
 * switches and texts on the phone with the simulator's world. The simulator is shared by the
 * tests, so faults such as closed local transports, a delay or a cut connection are undone before
 * a test ends. Shared helpers look up a device's real state, its switch on the screen and the
 * smoke alarm.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { panelCommands } from '../../simulator/panel/commands'
import { findCard, openHome } from './atHome'
import { readStorage, settle, signIn, useSimulator } from './phone'
import { awaitSearch } from './traffic'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
/**
 * Without `checked` the switch is found in either state; with it, `waitFor` also waits for the app
 * to show that state.
 */
const getSwitch = (phone: Page, name: string, checked?: boolean) => phone.getByRole('switch', { name, checked })
const isOn = (name: string): boolean => find(name).itemData['params'].switch === 'on'
/** Stops the devices from answering over the local network, which would tell the app what the cloud doesn't. */
const closeLocalTransports = (): void => {
  // `closed` is a set, so closing twice changes nothing, and reopening removes just this entry and
  // leaves others in place.
  for (const thing of simulator.world.things) thing.closed.add('mdns')
}
const openLocalTransports = (): void => {
  for (const thing of simulator.world.things) thing.closed.delete('mdns')
}

test('a press reaches the device through the cloud if the local network no longer does', async () => {
  const phone = await openHome(simulator)
  await awaitSearch(phone)
  // The handle refers to the live array in the page, so `jsonValue` further down also sees
  // messages added after this call. Patching the prototype reaches sockets that are already open,
  // too.
  const asked = await phone.evaluateHandle(() => {
    const lost: string[] = []
    const { send } = WebSocket.prototype
    // A message for the local network is noted and dropped without an error, so the app meets
    // silence, not a closed connection. This must be a `function`, as `send` needs the socket as
    // `this`.
    WebSocket.prototype.send = function (message) {
      if (String(message).includes('"/sim/lan"')) lost.push(String(message))
      else send.call(this, message)
    }
    return lost
  })
  // The order assumes that the lamp is off at first: the first press turns it on, the second off.
  for (const wish of [true, false]) {
    await getSwitch(phone, 'Desk lamp').click()
    await expect.poll(() => isOn('Desk lamp'), { timeout: 5000 }).toBe(wish) // long before anybody gives up
    await getSwitch(phone, 'Desk lamp', wish).waitFor()
  }
  const { deviceid } = find('Desk lamp').itemData
  // Two presses but a single lost message for this lamp: the second press no longer tried the
  // local network.
  await expect.poll(async () => (await asked.jsonValue()).filter((call) => call.includes(deviceid))).toHaveLength(1)
})

test('if the home can’t be loaded at the start, the app tries again by itself and then shows the real states', async () => {
  closeLocalTransports()
  const phone = await openHome(simulator)
  await findCard(phone, 'Desk lamp').waitFor()
  await expect.poll(() => readStorage(phone)).toContain('Desk lamp')
  const address = phone.url()
  // Leaving the app keeps its storage but stops its code, so it can't notice the change reported
  // next.
  await phone.goto('about:blank')
  const wish = !isOn('Desk lamp')
  simulator.world.report(find('Desk lamp'), { switch: wish ? 'on' : 'off' })
  panelCommands['answers']!(simulator.world, { of: 'GET FAMILY', error: 500, times: 3 })
  await phone.goto(address)
  // If the lamp was off, `wish` is true: the app first shows the stored "off", and "on" once
  // loading works again.
  await getSwitch(phone, 'Desk lamp', !wish).waitFor()
  await getSwitch(phone, 'Desk lamp', wish).waitFor()
  openLocalTransports()
})

test('if a device carries out a command after the app has given up, the app still shows the new state', async () => {
  closeLocalTransports()
  const phone = await openHome(simulator)
  const lamp = find('Desk lamp')
  lamp.delay = 14_000
  const wish = !isOn('Desk lamp')
  await getSwitch(phone, 'Desk lamp').click()
  await phone.getByText('Desk lamp didn’t respond').waitFor()
  // The lamp still has its old state here, which proves that the app gave up before the command
  // was carried out.
  await expect.poll(() => isOn('Desk lamp')).toBe(!wish)
  await getSwitch(phone, 'Desk lamp', wish).waitFor({ timeout: 8000 })
  await expect.poll(() => isOn('Desk lamp')).toBe(wish)
  lamp.delay = 0
  openLocalTransports()
})

test('with its first connection, the app shows changes that it has missed', async () => {
  closeLocalTransports()
  panelCommands['cut']!(simulator.world, { isCut: true })
  const phone = await simulator.openPhone()
  await signIn(phone)
  await findCard(phone, 'Desk lamp').waitFor()
  // The first load must be over before the lamp changes, or it could already contain the new state
  // and nothing would have been missed.
  await settle(phone)
  const wish = !isOn('Desk lamp')
  simulator.world.report(find('Desk lamp'), { switch: wish ? 'on' : 'off' })
  panelCommands['cut']!(simulator.world, { isCut: false })
  await getSwitch(phone, 'Desk lamp', wish).waitFor({ timeout: 12_000 })
  simulator.forgetProblems()
  openLocalTransports()
})

/**
 * A reload discards the search, so tests call this again after one.
 */
async function searchAlarm(phone: Page): Promise<void> {
  await phone.getByRole('button', { name: 'More' }).click()
  await phone.getByRole('menuitem', { name: 'Search' }).click()
  await phone.getByPlaceholder('Search this home').fill('smoke alarm')
}
/** Cuts the app's lasting connection to the cloud, or restores it. */
const setCut = (isCut: boolean) => panelCommands['cut']!(simulator.world, { isCut })

test('a sensor is shown as offline while its hub is, and while the phone has no connection, its state is marked as old', async () => {
  const phone = await openHome(simulator)
  await searchAlarm(phone)
  await phone.getByText('No smoke · Battery low').waitFor()
  simulator.world.setOnline(find('Zigbee hub'), false)
  await phone.getByText(/^Offline since \d\d:\d\d$/).waitFor()
  // Matches the device's id, some punctuation and 13 digits, the length of a current time in
  // milliseconds. Waiting for it in storage ensures that the reload doesn't come before the time
  // is kept.
  const since = new RegExp(`${find('Smoke alarm').itemData['deviceid']}\\W+\\d{13}`)
  await expect.poll(() => readStorage(phone)).toMatch(since)
  await phone.reload() // it still knows since when
  await searchAlarm(phone)
  await phone.getByText(/^Offline since \d\d:\d\d$/).waitFor()
  simulator.world.setOnline(find('Zigbee hub'), true)
  await phone.getByText(/^No smoke/).waitFor()
  panelCommands['cut']!(simulator.world, { isCut: true })
  await phone.getByText('Last seen a moment ago', { exact: true }).waitFor()
  await expect.poll(() => phone.getByText(/^No smoke/).count()).toBe(0)
  panelCommands['cut']!(simulator.world, { isCut: false })
  await phone.getByText(/^No smoke/).waitFor()
  simulator.forgetProblems()
})

test('a sensor’s page also marks its old state, and the history can still be opened', async () => {
  const phone = await openHome(simulator)
  await searchAlarm(phone)
  await findCard(phone, 'Smoke alarm').click()
  await phone.getByRole('button', { name: 'History', exact: true }).waitFor()
  // A locator searches anew at each use, so this one serves before the reload, after it and for
  // the disappearance.
  const wasFine = phone.getByText('Before that: No smoke')
  await phone.getByText('No smoke', { exact: true }).last().waitFor()
  setCut(true)
  await wasFine.waitFor()
  await phone.reload() // and starts from what it has kept
  await searchAlarm(phone)
  await findCard(phone, 'Smoke alarm').click()
  await wasFine.waitFor()
  setCut(false)
  await wasFine.waitFor({ state: 'detached' })
  simulator.world.setOnline(find('Smoke alarm'), false)
  await phone.getByText('Check that the device has power or a fresh battery.').waitFor()
  // The sensor comes back before its hub goes, so that the next offline notice is due to the hub
  // alone.
  simulator.world.setOnline(find('Smoke alarm'), true)
  simulator.world.setOnline(find('Zigbee hub'), false)
  await phone.getByText('This device is offline').waitFor()
  await phone
    .getByText(/^Offline since \d\d:\d\d$/)
    .last()
    .waitFor()
  await phone.getByRole('button', { name: 'History', exact: true }).click()
  await phone.getByText('Smoke', { exact: true }).last().waitFor()
  simulator.world.setOnline(find('Zigbee hub'), true)
  simulator.forgetProblems()
})

test('a home never shows the things of another one', async () => {
  const phone = await openHome(simulator)
  await findCard(phone, 'Desk lamp').waitFor()
  // Loading the other home fails twice at first, which leaves time in which things of the previous
  // home could wrongly stay on screen.
  simulator.world.troubles.set('THING_PAGE', { error: 500, times: 2 })
  await phone.getByRole('button', { name: /choose another home/ }).click()
  await phone.getByRole('menuitem', { name: 'Leo’s flat' }).click()
  await phone.getByRole('button', { name: /^Leo’s flat/ }).waitFor()
  await phone.getByRole('menu').waitFor({ state: 'detached' }) // it hides the list
  await expect.poll(() => findCard(phone, 'Desk lamp').count()).toBe(0)
  await findCard(phone, 'Studio lamp').waitFor()
})

test('a device keeps its time zone when phones in other time zones open the app', async () => {
  const { world } = simulator
  // At 20 seconds past the minute this steps 105 - 20 = 85 seconds, which ends at second 45 of the
  // next minute.
  panelCommands['step']!(world, { milliseconds: 105_000 - (world.clock.now() % 60_000) }) // second 45 of a minute
  for (const { itemData } of world.things) delete itemData['params'].timeZone // as when they were added
  const readTimeZones = () =>
    world.things.flatMap(({ itemData: { name, params } }) => ('timeZone' in params ? `${name} ${params.timeZone}` : []))
  await settle(await openHome(simulator, 'Maple Street', { timezone: 'Asia/Kolkata' }))
  // Kolkata is 5.5 hours ahead of UTC. At least one device must have taken this zone, or the
  // comparison at the end could be between two empty lists.
  await expect.poll(() => readTimeZones().filter((zone) => zone.endsWith(' 5.5'))).not.toEqual([])
  const before = readTimeZones()
  const phone = await openHome(simulator, 'Maple Street', { timezone: 'Europe/London' })
  await findCard(phone, 'Desk lamp').waitFor()
  // The final poll passes at its first match, so the second phone must first have found the
  // devices and finished its requests; otherwise a later overwrite would go unseen.
  await awaitSearch(phone)
  await settle(phone)
  await expect.poll(readTimeZones).toEqual(before)
})
