/*
 * Checks devices and accessories that reach the home through Hue, SmartThings, Alexa and HomeKit.
 * The tests change the partner's side directly, through a bridge, a socket's own state or an
 * expired link, and wait for the page to follow; presses in the app are checked the other way
 * round. The simulator is shared, so what a test adds or silences is taken back where it would go
 * on causing requests.
 */
import { beforeAll, expect, test } from 'vitest'
import { behindBridge } from '../../simulator/devices/partnerLights'
import { getApps } from '../../simulator/native/partnerApps'
import { getBridges, HueBridge } from '../../simulator/native/peers/hueBridges'
import { getAir } from '../../simulator/native/wifi/Air'
import { button, openDevice, openHome, press, see, seeToast } from './atHome'
import { openOtherWays } from './newDevices'
import { partnersOf } from './partners'
import { called, scrollTo, settle, useSimulator } from './phone'
import { patience } from './traffic'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
const { link } = partnersOf(simulator)

// The SmartThings test looks this socket up by name and expects to find it in the hall.
beforeAll(() => {
  const home = simulator.world.homes.find(({ name }) => name === 'Maple Street')!
  simulator.world.addThing(home, { name: 'Veranda socket', uiid: 187, room: 'Hall' })
})

test('when a Hue bridge doesn’t answer, the lamps of other bridges still work', async () => {
  const { world } = simulator
  link('hue', 'linked')
  const home = world.homes.find(({ name }) => name === 'Maple Street')!
  const lamps = { 'Window lamp': '1A2B3C', 'Stairs lamp': '4D5E6F' }
  // The outer `entries` adds a running number, so the lamps get the places 20 and 21: the window
  // lamp behind one bridge, the stairs lamp behind the other.
  for (const [place, [name, bridge]] of Object.entries(lamps).entries())
    world.addThing(home, { name, uiid: 145, room: 'Living room', params: behindBridge(bridge, 20 + place) })
  const phone = await openHome(simulator)
  await phone.getByRole('tab', { name: 'Living room', exact: true }).click()
  const findSwitch = (name: string) => phone.getByRole('switch', { name: called(name) })
  /** Toggles a lamp through its Hue bridge, without the app. */
  const toggleAtBridge = (name: string) =>
    HueBridge.turn({ world, args: [find(name).itemData['deviceid']], emit: () => undefined })
  for (const name of Object.keys(lamps)) await (await scrollTo(phone, findSwitch(name))).waitFor()
  // The state is part of what is looked for, so this waits until the lamp is shown as on or off,
  // not just until it is there.
  const waitForSwitch = (name: string, checked: boolean, timeout = 8000) =>
    phone.getByRole('switch', { name: called(name), checked }).waitFor({ timeout })
  // The lamp starts out on, so the first toggle shows off and the second on again.
  toggleAtBridge('Window lamp')
  await waitForSwitch('Window lamp', false, patience) // the phone finds the bridges first
  toggleAtBridge('Window lamp')
  await waitForSwitch('Window lamp', true)

  // The table above holds just the last characters of each bridge's id, hence the comparison by
  // ending.
  const silent = getBridges(world).find(({ id }) => id.endsWith('4D5E6F'))!
  silent.isSilent = true
  // A lamp whose bridge is silent ends up shown as not on. This takes longer than a toggle, so the
  // wait may last 20 seconds. The other lamp is toggled during the silence, as a bridge that hangs
  // must not hold up the rest.
  await waitForSwitch('Stairs lamp', false, 20_000)
  toggleAtBridge('Window lamp')
  await waitForSwitch('Window lamp', false)
  silent.isSilent = false
  for (const name of Object.keys(lamps)) world.things.splice(world.things.indexOf(find(name)), 1) // they are asked without end
})

test('a SmartThings socket shows its real state and can be switched; when the link has expired, the app says so', async () => {
  link('smartthings', 'linked')
  const socket = find('Veranda socket')
  // Builds a new object on each call, so that an expected value isn't the very object the socket
  // holds.
  const createSocketState = (value: string) => ({ switch: { switch: { value } } })
  socket.own = createSocketState('on')
  const phone = await openHome(simulator)
  await openDevice(phone, 'Hall', 'Veranda socket')
  const getSwitch = (checked: boolean) => phone.getByRole('switch', { name: called('Veranda socket'), checked })
  // The click waits for a switch that is on, so it also proves that the page has read the socket's
  // own state.
  await getSwitch(true).click()
  await expect.poll(() => socket.own).toEqual(createSocketState('off'))
  await getSwitch(false).click()
  await expect.poll(() => socket.own).toEqual(createSocketState('on'))
  await getSwitch(true).waitFor()
  // The link expires after the page has loaded, so the app finds out through the refused command.
  // The switch must then still show on, as the socket hasn't changed.
  link('smartthings', 'expired')
  await settle(phone)
  await getSwitch(true).click()
  await seeToast(phone, 'SmartThings no longer accepts the link. Link it again.')
  await getSwitch(true).waitFor()
})

test('the Alexa page gives example sentences with the names of the device’s channels', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Living room', 'Ceiling lights')
  await press(phone, 'Settings')
  await (await scrollTo(phone, button(phone, 'Alexa'))).click()
  // “Reading” and “Film” are channels of the ceiling lights, so the sentences must not use the
  // device's name in their place.
  await see(phone, '“Turn on Reading”')
  await see(phone, '“Turn off Film”')
  await press(phone, 'Link now')
  await see(phone, 'Link your accounts to control your home with Alexa.')
})

test('accessories join a HomeKit home one after the other; what fails can be tried again', async () => {
  const phone = await openHome(simulator, 'Maple Street', { os: 'ios' })
  // The permission is answered beforehand, so that no question for the location comes between the
  // steps.
  getAir(simulator.world).answers.set('location', 'granted')
  await openOtherWays(phone)
  await press(phone, 'HomeKit')
  await press(phone, 'Next')
  for (const name of ['Orvane lamp', 'Orvane sensor, out of reach'])
    await phone.getByRole('checkbox', { name: called(name) }).click()
  await press(phone, 'Add')
  // The lamp joins and the sensor out of reach fails. Pressing the sensor's row tries it again,
  // and the order `lamp`, `far` shows that the lamp wasn't added twice.
  await see(phone, 'Not added')
  await button(phone, /^Orvane sensor/).click()
  await expect.poll(() => getApps(simulator.world).homeKit.added).toEqual(['lamp', 'far'])
  await expect.poll(() => phone.getByText('Added', { exact: true }).count()).toBe(2)
})
