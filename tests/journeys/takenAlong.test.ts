/*
 * Follows what depends on a device when it leaves a home, changes homes or gets its channels back
 * on one card. The scenes, groups, thermostats and room choices concerned must be named to the
 * user before the step is confirmed. The situations are prepared directly in the simulated world,
 * then the steps are taken on the phone, and the result is read from the page or from the
 * simulator's data. Preparations come before the home is opened, except the thermostat's, which
 * arrives as a device's report.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { findDevice, goBack, openHome, openSettings, pick, press, save, see, worldOf } from './atHome'
import { partnersOf } from './partners'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { act, idOf } = worldOf(simulator)
const { link, openPartners } = partnersOf(simulator)
const findHome = (name: string) => simulator.world.homes.find((home) => home.name === name)!
const homeOf = (device: string) => simulator.find(device).itemData['family'].familyid

/** Adds an automation to Maple Street: when this device turns on, the desk lamp does, too. */
function addAutomation(name: string, device: string): void {
  // The automation waits for the named device to report that it is on, and refers to it by its id.
  // That reference remains when the user loses the device, which is what the list is later
  // expected to tell.
  const deviceInfo = { deviceid: idOf(device), expression: "update.params.switch=='on'" }
  const week = [1, 2, 3, 4, 5, 6, 7]
  getSceneBook(simulator.world).add(findHome('Maple Street'), {
    name,
    sceneType: 'condition',
    condition: { type: 'or', disable: false, triggers: [{ triggerType: 'device', deviceInfo }] },
    operations: [{ actionType: 'device', deviceInfo: { deviceid: idOf('Desk lamp'), params: { switch: 'on' } } }],
    optRanges: [{ optTime: 'any', startHour: 0, startMin: 0, endHour: 23, endMin: 59, week, zone: 0 }],
  })
}
/** Reads in the list of automations that this one waits for a device that the user has lost. */
async function seeLostDevice(phone: Page, scene: string): Promise<void> {
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('tab', { name: 'Automations' }).click()
  await phone.getByRole('button', { name: `${scene}, A device you no longer have` }).waitFor()
}

test('leaving a home and unlinking an account name the scenes that will stop working, and these say so afterwards', async () => {
  // One automation depends on a lamp in Leo's flat, the other on a device that comes with the
  // linked account. Each loss must therefore name its own scene.
  addAutomation('Studio evening', 'Studio lamp')
  addAutomation('Story time', 'Reading corner')
  link('hue', 'linked')
  const phone = await openHome(simulator)
  await openPartners(phone)
  await press(phone, /^Philips Hue, .*Linked/)
  // The first press only brings the warning with the scene's name; the second one, under the same
  // label, carries it out.
  await press(phone, 'Unlink')
  await see(phone, 'These scenes will stop working: Story time')
  await press(phone, 'Unlink')
  await phone.getByRole('button', { name: /^Philips Hue, .*Link$/ }).waitFor()
  // Three pages lie between the partner's page and the one with the tabs, which seeLostDevice
  // needs.
  for (let pages = 0; pages < 3; pages++) await goBack(phone)
  await seeLostDevice(phone, 'Story time')

  await phone.getByRole('tab', { name: 'Home', exact: true }).click()
  await press(phone, /choose another home/)
  await phone.getByRole('menuitem', { name: 'Manage homes' }).click()
  await press(phone, /^Leo’s flat/)
  await settle(phone)
  await press(phone, 'Leave this home')
  await see(phone, 'These scenes will stop working: Studio evening')
  await press(phone, 'Leave this home')
  // The home has to vanish from the list before going back, which shows that leaving it has been
  // completed.
  await phone.getByRole('button', { name: /^Leo’s flat/ }).waitFor({ state: 'detached' })
  await goBack(phone)
  await seeLostDevice(phone, 'Studio evening')
})

test('a device that moves to another home leaves its group, and stays while a thermostat needs it', async () => {
  const phone = await openHome(simulator)
  // Goes as far as saving. What follows differs: one device brings a question about its groups,
  // the other a refusal, so the caller deals with the dialog.
  const moveToCabin = async (device: string) => {
    await findDevice(phone, device)
    await press(phone, 'Settings')
    await press(phone, /^Home and room/)
    await press(phone, 'Home')
    await pick(phone, 'Lake cabin')
    await save(phone)
  }
  await moveToCabin('Stairs switch')
  await see(phone, 'Remove “Stairs switch” from its groups?')
  await press(phone, 'Remove')
  // The move is checked in the simulator by the id of the device's home, not by what the phone
  // shows.
  await expect.poll(() => homeOf('Stairs switch')).toBe(findHome('Lake cabin').id)
  await settle(phone)

  // Makes the office panel use the fan heater as its device for heating. With this reference in
  // place the heater may not be moved.
  const task = { id: idOf('Fan heater'), outlet: 0, type: 'heat', precision: 1 }
  act('report', { id: idOf('Office panel'), params: { HMI_ATCDevice: task } })
  await press(phone, 'Cancel')
  await moveToCabin('Fan heater')
  await see(phone, 'Choose another device for the thermostat first: Office panel')
  await press(phone, 'OK')
  // The heater must still belong to its old home after the user has closed the message.
  await expect.poll(() => homeOf('Fan heater')).toBe(findHome('Maple Street').id)
})

test('before all channels go back on one card, the user reads whose rooms will be forgotten', async () => {
  // These are the simulator's own objects, so writing to tags prepares the device, and reading
  // them later shows what the app has changed.
  const { tags, family } = simulator.find('Ceiling lights').itemData
  const kitchen = findHome('Maple Street').rooms.find(({ name }) => name === 'Kitchen')!.id
  // Channels 0 and 2 are in the device's own room, channel 1 is in the kitchen, and channel 3 has
  // no room of its own.
  const rooms = { 0: { roomId: family.roomid }, 1: { roomId: kitchen }, 2: { roomId: family.roomid }, 3: {} }
  tags.channelSplit = rooms
  const phone = await openHome(simulator)
  await phone.reload()
  await openSettings(phone, 'Living room', 'Reading')
  await phone.getByRole('switch', { name: 'A card for each channel' }).click()
  await see(phone, /^The rooms you chose for these channels will be forgotten/)
  await press(phone, 'Cancel')
  // The rooms are unchanged from the beginning, so the check would pass at once. Waiting first
  // gives a mistaken change the time to arrive.
  await settle(phone)
  await expect.poll(() => tags.channelSplit).toEqual(rooms)
  await phone.getByRole('switch', { name: 'A card for each channel' }).click()
  await press(phone, 'Continue')
  // Only after “Continue” are the channels' rooms emptied; cancelling the same question left them
  // alone.
  await expect.poll(() => tags.channelSplit).toEqual({})
})
