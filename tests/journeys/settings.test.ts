/*
 * Goes through the settings pages of devices: firmware, name, room and home, signal, groups, cards
 * per channel and deletion. A typical test finds a card in the list, opens the device's settings
 * from it, changes something and then checks both the list and the simulator's world, in one case
 * on a second phone too. Where the phone is taken offline on purpose, the test brings it back and
 * has the simulator forget the problems this caused before it goes on.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { findCard, goBack, openHome, press, save, see } from './atHome'
import { scrollTo, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const findThing = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!
const refresh = async (phone: Page) => {
  await press(phone, 'More')
  await phone.getByRole('menuitem', { name: 'Refresh' }).click()
}
/** Shows a room alone. The list renders only what is near the screen, and there a thing is soon in sight. */
const goTo = (phone: Page, room: string) => phone.getByRole('tab', { name: room, exact: true }).click()
/**
 * Expects the list to be open already with the card somewhere in it, and ends once the heading of
 * the settings is there, so that callers can press their buttons straight away.
 */
async function openSettingsHere(phone: Page, name: string): Promise<void> {
  await (await scrollTo(phone, findCard(phone, name))).click()
  await press(phone, 'Settings')
  await phone.getByRole('heading', { name: 'Settings', exact: true }).waitFor()
}

test('a firmware update starts after a question, and can’t be started again while it’s running', async () => {
  const phone = await openHome(simulator)
  await openSettingsHere(phone, 'Kettle')
  const firmware = phone.getByRole('button', { name: /^Firmware 3/ })
  await firmware.click()
  await press(phone, 'Update now')
  // Answers the question that “Update now” has brought up; the update starts only after this.
  await press(phone, 'Update')
  await phone.getByText('Updating', { exact: true }).waitFor()
  // The same button as at the start. While the update runs, it leads to a notice instead of to
  // another update.
  await firmware.click()
  await phone.getByText('This device is being updated').waitFor()
})

test('when the user changes a device’s name, room or home, a second phone shows it too', async () => {
  // Both phones are open before anything changes, so the second one holds the old name and room
  // until it loads them again.
  const [phone, second] = [await openHome(simulator), await openHome(simulator)]
  await openSettingsHere(phone, 'Kettle')
  await press(phone, 'Name')
  await phone.getByRole('textbox').fill('Teapot')
  await save(phone)
  await phone.getByText('Teapot').last().waitFor()
  await settle(phone)
  await press(phone, 'Home and room')
  await phone.getByRole('radio', { name: 'Hall' }).click()
  await save(phone)
  await phone.getByText('Hall').last().waitFor()
  await settle(phone)
  await refresh(second)
  await second.getByRole('tab', { name: 'Hall' }).click()
  await findCard(second, 'Teapot').waitFor()

  await press(phone, 'Home and room')
  await press(phone, 'Home')
  await phone.getByRole('radio', { name: 'Lake cabin' }).click()
  // A room belongs to one home, so after the move to another home a room there has to be chosen as
  // well.
  await phone.getByRole('radio', { name: 'Cabin' }).click()
  await save(phone)
  await phone.getByRole('tab', { name: 'Home' }).waitFor()
  // Waits for a card that stays. Otherwise the count of 0 below could come from a list that isn't
  // drawn yet.
  await findCard(phone, 'Desk lamp').waitFor()
  await settle(phone)
  await expect.poll(() => findCard(phone, 'Teapot').count()).toBe(0)
  for (const tab of ['Scenes', 'Home']) await second.getByRole('tab', { name: tab, exact: true }).click()
  await findCard(second, 'Teapot').waitFor({ state: 'detached' }) // without being asked, as the user comes back to the home
  const cabin = simulator.world.homes.find(({ name }) => name === 'Lake cabin')!
  // Home and room are compared together, since a room of the old home would make no sense in the
  // new one. The device is looked up by its new name.
  await expect
    .poll(() => findThing('Teapot').itemData['family'])
    .toEqual({ familyid: cabin.id, roomid: cabin.rooms[0]!.id })
})

test('the settings of a device behind a hub show its current signal, and copy its MAC address', async () => {
  const phone = await openHome(simulator)
  await phone.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  const attic = findThing('Attic light')
  await goTo(phone, 'Hall')
  await openSettingsHere(phone, 'Attic light')
  await phone.getByText('-62 dBm').waitFor()
  // The values sit at the edges of the ratings: -50 is still excellent, -51 only good. For 127 no
  // rating may appear, just the bare word, and the number is shown as “--”.
  for (const [signal, text] of [
    [-50, 'Signal: excellent'],
    [-51, 'Signal: good'],
    [-81, 'Signal: weak'],
    [127, 'Signal'],
  ] as const) {
    simulator.world.report(attic, { subDevRssi: signal })
    // Exact, because the bare “Signal” of the last case would otherwise be found in the rated
    // texts too.
    await phone.getByText(text, { exact: true }).waitFor()
  }
  await phone.getByText('--', { exact: true }).waitFor()
  const mac = attic.itemData['mac'] as string
  await press(phone, `MAC address, ${mac}`)
  await phone.getByText('Copied').waitFor()
  await expect.poll(() => phone.evaluate(() => navigator.clipboard.readText())).toBe(mac)
})

test('the user groups two lamps and switches them together; after the group is deleted, the lamps are still there', async () => {
  const phone = await openHome(simulator)
  const lamps = ['Desk lamp', 'Bedside lamp']
  simulator.world.setOnline(findThing('Bedside lamp'), true)
  // Both lamps start switched off, so that the group's switch has something to change on each of
  // them.
  for (const name of lamps) simulator.world.report(findThing(name), { switch: 'off' })
  await openSettingsHere(phone, 'Desk lamp')
  const expectHelpEntries = () => Promise.all(['User manual', 'Alice'].map((name) => phone.getByText(name).waitFor()))
  await expectHelpEntries()
  await goBack(phone)
  // The settings are opened a second time without a connection, so the help entries can't be
  // fetched now and must come from what the app has kept.
  await phone.context().setOffline(true)
  await press(phone, 'Settings')
  await expectHelpEntries() // from last time
  await phone.context().setOffline(false)
  simulator.forgetProblems()
  await press(phone, 'Create a group')
  await phone.getByRole('checkbox', { name: 'Bedside lamp' }).click()
  await save(phone)
  await phone.getByRole('textbox').fill('Evening')
  await save(phone)
  await phone.getByRole('heading', { name: 'Settings', exact: true }).waitFor()
  await goBack(phone)
  await goBack(phone)
  await goTo(phone, 'Living room')
  await (await scrollTo(phone, phone.getByRole('switch', { name: 'Evening' }))).click()
  // One press on the group's switch must reach both members.
  await expect.poll(() => lamps.map((name) => findThing(name).itemData['params'].switch)).toEqual(['on', 'on'])

  await openSettingsHere(phone, 'Evening')
  await press(phone, 'Devices in this group')
  // Asking for a ticked box also checks that the page knows the lamp as a member before it's taken
  // out.
  await phone.getByRole('checkbox', { name: 'Bedside lamp', checked: true }).click()
  await save(phone)
  // Looked up while the group still exists; the name finds nothing once it's deleted.
  const group = findThing('Evening')
  await expect.poll(() => simulator.world.getMembers(group).length).toBe(1)
  await press(phone, 'Delete group')
  await press(phone, 'Delete')
  await phone.getByText('Deleted', { exact: true }).waitFor()
  // The lamp's card has to be on the screen first, so that the missing card of the group isn't
  // just a list that is still empty.
  await scrollTo(phone, findCard(phone, 'Desk lamp'))
  await settle(phone)
  await expect.poll(() => findCard(phone, 'Evening').count()).toBe(0)
  await expect.poll(() => lamps.map((name) => Boolean(findThing(name)))).toEqual([true, true])
})

test('a power strip’s channels can be shown on one card, or on one card each', async () => {
  const phone = await openHome(simulator)
  /** The channels that are shown on cards of their own. */
  const getSeparateChannels = () => Object.keys(findThing('Power strip').itemData['tags'].channelSplit)
  await goTo(phone, 'Living room')
  // While the channels are split, one of them has this card, and its settings lead to the switch
  // for the whole strip.
  await findCard(phone, 'Television').click()
  await press(phone, 'Settings')
  const findSeparateCardsSwitch = (checked: boolean) =>
    phone.getByRole('switch', { name: 'A card for each channel', checked })
  await findSeparateCardsSwitch(true).click()
  // Joining the cards loses the rooms set for single channels, so the app asks first. Splitting
  // them again further down brings no such question.
  await see(phone, /^The rooms you chose for these channels will be forgotten/)
  await press(phone, 'Continue')
  await findSeparateCardsSwitch(false).waitFor()
  await expect.poll(() => getSeparateChannels()).toEqual([])
  await settle(phone)
  await findSeparateCardsSwitch(false).click()
  await findSeparateCardsSwitch(true).waitFor()
  // All four channels get a card of their own again, though the tags held none in between.
  await expect.poll(() => getSeparateChannels()).toHaveLength(4)
})

test('deleting a device removes it from the list and from scenes, and a hub’s devices with it; offline, nothing is deleted', async () => {
  const phone = await openHome(simulator)
  await goTo(phone, 'Hall')
  await openSettingsHere(phone, 'Zigbee hub')
  const deleteDevice = async () => {
    await press(phone, 'Delete device')
    await press(phone, 'Delete')
  }
  // The first attempt is made without a connection. It must end in a message, and the hub must
  // still exist in the world afterwards.
  await phone.context().setOffline(true)
  await deleteDevice()
  await phone.getByText('No internet connection').first().waitFor()
  await phone.context().setOffline(false)
  simulator.forgetProblems()
  await expect.poll(() => findThing('Zigbee hub')).toBeTruthy()
  // The settings page is still open after the failed attempt, so the same two presses work again.
  await deleteDevice()
  await phone.getByText('Deleted', { exact: true }).waitFor()
  await phone.getByRole('tab', { name: 'Home' }).waitFor()
  await settle(phone)
  // The attic light is reached through the hub, so its card has to vanish too, though only the hub
  // was deleted.
  for (const name of ['Zigbee hub', 'Attic light']) await findCard(phone, name).waitFor({ state: 'detached' })

  await goTo(phone, 'All')
  await scrollTo(phone, findCard(phone, 'Neighbour’s lamp'))
  await openSettingsHere(phone, 'Neighbour’s lamp')
  // This lamp belongs to someone else, so the app offers none of the things that are up to its
  // owner.
  for (const name of [/^Firmware 3/, 'Share device', 'Create a group'])
    await expect.poll(() => phone.getByRole('button', { name }).count()).toBe(0)
  await press(phone, 'Delete device')
  // The question speaks of the user's own list, unlike the one for a device of one's own. The test
  // cancels, so the lamp stays.
  await phone.getByText('Remove “Neighbour’s lamp” from your list?').waitFor()
  await press(phone, 'Cancel')

  await press(phone, 'Back')
  await press(phone, 'Back')
  await goTo(phone, 'Living room')
  await openSettingsHere(phone, 'Desk lamp')
  // Read before the deletion, as the lamp can't be looked up by name afterwards.
  const { deviceid } = findThing('Desk lamp').itemData
  await deleteDevice()
  await phone.getByText('Deleted').last().waitFor()
  // Searches the scenes as one text, which finds the id wherever it may be nested, in a condition
  // as well as in an action.
  await expect.poll(() => JSON.stringify(getSceneBook(simulator.world).scenes)).not.toContain(deviceid)
})
