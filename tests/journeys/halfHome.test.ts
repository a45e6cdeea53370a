import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getRecord } from '../../simulator/cloud/smartCentre'
import type { Params } from '../../simulator/world/types'
import { findCard, openHome, press, see, worldOf } from './atHome'
import { readStorage, settle, useSimulator } from './phone'

// A home of a hundred devices, of which only the first page has come: whatever speaks of "all" waits, or says so.

const simulator = useSimulator()
const { idOf, read, act } = worldOf(simulator)
/** From now on the cloud sends only these devices of the list, until `loadRest`. */
const loadOnly = (...first: string[]) => act('halfHome', { isHeld: true, first })
/** The cloud sends all devices again. */
const loadRest = () => act('halfHome', { isHeld: false })
const seeNotLoaded = (phone: Page) => see(phone, 'Some devices haven’t loaded yet')
const getFirstChannelState = (name: string) => read(name)['switches'][0].switch

const openDevice = async (phone: Page, name: string) => {
  await findCard(phone, name).click()
  await phone.getByRole('heading', { name, exact: true }).waitFor()
}

/** Adds a rule that switches this lamp in the evening, as if somebody were at home. Returns how to read its lamps. */
function addRule(name: string) {
  const home = simulator.world.homes.find((one) => one.name === 'Maple Street')!
  const actions = ['on', 'off'].map((word) => ({ params: { switch: word } }))
  const executors = [{ type: 'device', deviceInfo: { deviceid: idOf(name), actions } }]
  const rule = { id: 'evenings', name: 'Evenings', enable: true, from: '19:00', to: '23:00', executors }
  getRecord(home)['presenceSimulation'] = { randomSwitches: [rule] }
  const read = (): Params[] => getRecord(home)['presenceSimulation'].randomSwitches[0].executors
  return () => read().map(({ deviceInfo }) => deviceInfo.deviceid as string)
}

test('while a home has only partly loaded, changes to groups, rules, modes, hubs and shares lose no device', async () => {
  const getRuled = addRule('Porch light')
  loadOnly('Way upstairs', 'Hall switch', 'House guard', 'Zigbee hub', 'Desk lamp')
  const phone = await openHome(simulator)

  // a group with one of its two members
  await phone.getByRole('switch', { name: 'Way upstairs, Channel 1' }).click()
  await seeNotLoaded(phone)
  await expect.poll(() => ['Hall switch', 'Stairs switch'].map(getFirstChannelState)).toEqual(['off', 'off'])

  // the phone doesn't know what is still on
  await phone.getByRole('tab', { name: 'Smart' }).click()
  await press(phone, 'Still on, Some devices haven’t loaded yet')
  await press(phone, 'Back')

  // a rule whose lamp hasn’t come
  await press(phone, 'Look like you’re home')
  await press(phone, 'OK')
  await press(phone, /^Evenings/)
  await press(phone, 'Devices')
  await phone.getByRole('checkbox', { name: 'Desk lamp' }).click()
  await press(phone, 'Save')
  await see(phone, 'Desk lamp')
  await press(phone, 'Save')
  await expect.poll(() => getRuled().sort()).toEqual(['Desk lamp', 'Porch light'].map(idOf).sort())
  await press(phone, 'Back')
  await phone.getByRole('tab', { name: 'Home' }).click()

  // a mode whose sensor hasn’t come
  await openDevice(phone, 'House guard')
  await press(phone, 'Night, settings')
  await press(phone, /^Name/)
  await phone.getByRole('textbox').fill('Owls')
  await press(phone, 'Save')
  await press(phone, 'Save')
  const getNightMode = () => simulator.find('House guard').itemData['deviceFeature'][0].trigger.defences_3
  await expect.poll(() => getNightMode().name).toBe('Owls')
  await expect.poll(() => getNightMode().sensors).toMatchObject([{ deviceid: idOf('Cellar smoke') }])
  await press(phone, 'Back')

  // a hub that is lent with all behind it
  await openDevice(phone, 'Zigbee hub')
  await press(phone, 'Settings')
  await press(phone, 'Share device')
  await press(phone, 'Next')
  await seeNotLoaded(phone)
  await press(phone, 'Back')
  await press(phone, 'Back')

  // what has been there for years hasn’t just joined
  await press(phone, 'Add')
  await see(phone, 'Adding your device')
  loadRest()
  await expect.poll(() => phone.getByText('Some devices haven’t loaded yet').count()).toBe(0)
  await settle(phone)
  await expect.poll(() => phone.getByRole('button', { name: 'Show devices' }).count()).toBe(0)
  await press(phone, 'Back')
  await press(phone, 'Stop looking')

  // all is as it was
  await press(phone, 'Back')
  await phone.getByRole('switch', { name: 'Way upstairs, Channel 1' }).click()
  await expect.poll(() => ['Hall switch', 'Stairs switch'].map(getFirstChannelState)).toEqual(['on', 'on'])
})

test('a group also switches a device that another phone has added, even if this phone still shows the old list', async () => {
  const { world } = simulator
  const lamps = ['Boat lamp', 'Sauna lamp']
  const { family } = simulator.find('Boat lamp').itemData
  const group = world.addGroup({ name: 'Cabin lamps', family }, [idOf('Boat lamp')])
  for (const name of lamps) world.report(simulator.find(name), { switches: [{ outlet: 0, switch: 'on' }] })
  const phone = await openHome(simulator, 'Lake cabin')
  const findGroupSwitch = () => phone.getByRole('switch', { name: 'Cabin lamps' })
  await findGroupSwitch().waitFor()
  await settle(phone)
  await expect.poll(() => readStorage(phone)).toContain('Cabin lamps')
  const address = phone.url()
  await phone.goto('about:blank')
  world.setMembers(group, lamps.map(idOf))
  await phone.route('**/region/**', async (route) => {
    await new Promise((done) => setTimeout(done, 2000))
    await route.continue()
  })
  await phone.goto(address)
  await findGroupSwitch().click()
  await expect.poll(() => lamps.map(getFirstChannelState)).toEqual(['off', 'off'])
})
