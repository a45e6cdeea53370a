/*
 * Follows homes through their life: created with rooms, shared, changed from two phones, left, and
 * deleted. Phones act through the page, while the simulator’s `world` serves as the cloud’s truth
 * and also as the hand of somebody else who changes things meanwhile. Several tests disturb the
 * exchange on purpose, by losing an answer, holding one back or reloading at a bad moment. The
 * tests share one simulator, and homes are looked up by name, so later tests depend on names such
 * as “Maple Street” staying as they are.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { openHome, press } from './atHome'
import { loseAnswer, scrollTo, settle, signIn, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const pressSave = (phone: Page) => phone.getByRole('button', { name: 'Save', exact: true }).click()
/**
 * Gives undefined if no home has this name, which the first test uses to see that the home is
 * deleted.
 */
const findHome = (name: string) => simulator.world.homes.find((home) => home.name === name)
const chooseInHomeMenu = async (phone: Page, name: string) => {
  await press(phone, /choose another home/)
  await phone.getByRole('menuitem', { name }).click()
}
const openRooms = async (phone: Page) => {
  await press(phone, 'More')
  await phone.getByRole('menuitem', { name: 'Rooms' }).click()
}

test('the user creates a home with rooms, adds a device and a guest, and deletes it', async () => {
  const phone = await openHome(simulator)
  await chooseInHomeMenu(phone, 'Manage homes')
  await press(phone, 'New home')
  await phone.getByRole('textbox', { name: 'Home name' }).fill('Beach house')
  await phone.getByRole('checkbox', { name: 'Kitchen' }).click()
  await phone.getByRole('checkbox', { name: 'Garden' }).click()
  // The cloud stores the home but the phone never gets the answer. Simply sending it again would
  // create a second “Beach house”, hence the count of one below.
  await loseAnswer(phone, V2ApiPaths.FAMILY)
  await pressSave(phone) // the app finds the home that the cloud has stored
  await phone.getByRole('button', { name: 'Beach house' }).waitFor()
  await press(phone, 'Back')

  const home = findHome('Beach house')!
  await expect.poll(() => simulator.world.homes.filter(({ name }) => name === home.name)).toHaveLength(1)
  await chooseInHomeMenu(phone, 'Beach house')
  await phone.getByText('Your home is ready').waitFor()
  // The lamp is added behind the phone’s back, so the page shows it only after the refresh.
  const lamp = simulator.world.addThing(home, { name: 'Storm lamp', uiid: 1 })
  await press(phone, 'More')
  await phone.getByRole('menuitem', { name: 'Refresh' }).click()
  await phone.getByRole('button', { name: 'Storm lamp, details' }).waitFor()
  await openRooms(phone)
  await press(phone, 'Garden')
  await press(phone, 'Choose devices')
  await phone.getByRole('checkbox', { name: 'Storm lamp' }).click()
  await pressSave(phone)
  await phone.getByRole('dialog').getByRole('button', { name: 'Save' }).click()
  await phone.getByText('In this room').waitFor()
  // The rooms were ticked in the order Kitchen, Garden, so index 1 is the garden, where the lamp
  // was put.
  await expect.poll(() => lamp.itemData['family'].roomid).toBe(home.rooms[1]!.id)
  await press(phone, 'Back')
  await press(phone, 'Back')

  await chooseInHomeMenu(phone, 'Manage homes')
  await press(phone, /^Beach house/)
  await press(phone, 'Invite someone')
  await press(phone, /^Guest/)
  // The first press comes with an empty account field and must only bring the hint to fill it in.
  await press(phone, 'Invite')
  await phone.getByRole('alert').getByText('Enter their email address').waitFor()
  await phone.getByRole('textbox', { name: 'Account' }).fill('us@orvane.test')
  await phone.getByRole('textbox', { name: 'Your name for them' }).fill('Leo')
  // As with the new home, the invitation is stored but its answer is lost. The app must find the
  // new member instead of reporting a failure.
  await loseAnswer(phone, V2ApiPaths.FAMILY_SHARE)
  await press(phone, 'Invite')
  await phone.getByRole('alert').getByText('Invitation sent').waitFor() // the person is a member by now
  await phone.getByRole('button', { name: /^Leo, Until/ }).waitFor()
  // The home is new, so its first member is the guest who was just invited. A guest’s access ends
  // at some time, which must lie in the future.
  await expect.poll(() => home.members[0]!.expiredAt).toBeGreaterThan(Date.now())

  await press(phone, 'Delete this home')
  await press(phone, 'Choose a home')
  await phone.getByRole('radio', { name: 'Lake cabin' }).click()
  await press(phone, 'Move devices and delete')
  await phone.getByText('Your homes', { exact: true }).waitFor()
  await phone.getByRole('button', { name: 'Beach house' }).waitFor({ state: 'detached' })
  await expect.poll(() => findHome('Beach house')).toBeUndefined()
  // Deleting the home must not take the lamp with it: the lamp now belongs to the home chosen for
  // the move.
  await expect.poll(() => lamp.itemData['family'].familyid).toBe(findHome('Lake cabin')!.id)
  await press(phone, 'Back')
  await phone.getByRole('button', { name: 'Storm lamp, details' }).waitFor()
  simulator.forgetProblems()
})

test('two phones change the rooms of one home, and both changes are kept', async () => {
  // The phones open one after the other. Both then load the rooms before either changes them, so
  // each starts from the same list.
  const [first, second] = [await openHome(simulator), await openHome(simulator)]
  for (const phone of [first, second]) {
    await chooseInHomeMenu(phone, 'Maple Street')
    await openRooms(phone)
  }
  await press(second, 'New room')
  await second.getByRole('textbox').fill('Attic')
  await pressSave(second)
  await second.getByRole('button', { name: 'Attic' }).waitFor()
  await settle(second)

  // This phone’s list was loaded before “Attic” existed. If the rename sent that old list back as
  // it stands, the other phone’s new room would be lost.
  await press(first, 'Hall')
  await press(first, 'Room name')
  await first.getByRole('textbox').fill('Entrance')
  await pressSave(first)
  await first.getByRole('button', { name: 'Room name' }).waitFor()
  await press(first, 'Back')
  for (const name of ['Entrance', 'Attic']) await first.getByRole('button', { name }).waitFor()
  await expect
    .poll(() => findHome('Maple Street')!.rooms.map(({ name }) => name))
    .toEqual(expect.arrayContaining(['Entrance', 'Attic', 'Kitchen']))

  // a room that the other phone deletes is gone from the page that shows it
  await press(first, 'Attic')
  await press(second, 'Attic')
  await press(second, 'Delete this room')
  await second.getByText('Delete “Attic”?').waitFor()
  await second.getByRole('button', { name: 'Delete', exact: true }).click()
  await settle(second)
  await second.getByRole('button', { name: 'Attic' }).waitFor({ state: 'detached' })
  await press(first, 'Room name')
  await first.getByRole('textbox').fill('Loft')
  await pressSave(first)
  // The alert has to come first: “Loft” is missing from the start, so the check below would
  // otherwise pass before the save has had any effect. Saving must not bring the deleted room back
  // under a new name.
  await first.getByRole('alert').waitFor()
  await expect.poll(() => findHome('Maple Street')!.rooms.some(({ name }) => name === 'Loft')).toBe(false)
})

test('devices ticked for a room stay ticked when the home loads again; leaving without saving asks first', async () => {
  const phone = await openHome(simulator)
  await chooseInHomeMenu(phone, 'Maple Street')
  await openRooms(phone)
  await press(phone, 'Kitchen')
  await press(phone, 'Choose devices')
  // Scrolls to the row whatever its state, and only then waits for the tick. The checkbox is
  // looked up afresh, so it doesn’t matter if a reload has drawn the row again.
  const waitUntilTicked = async (name: string) => {
    await scrollTo(phone, phone.getByRole('checkbox', { name }))
    await phone.getByRole('checkbox', { name, checked: true }).waitFor()
  }
  const workbench = await scrollTo(phone, phone.getByRole('checkbox', { name: 'Workbench' }))
  await workbench.getByText('Workbench').click() // anywhere on the row
  const { family } = simulator.world.things.find(({ itemData }) => itemData['name'] === 'Desk fan')!.itemData
  family.roomid = findHome('Maple Street')!.rooms.find(({ name }) => name === 'Kitchen')!.id // another phone moves it
  simulator.world.tell('push', { message: { action: 'reportSubDevice', params: { state: 1 } } }) // a reload
  // The order counts. The fan gets its tick only from the reload, so it shows that the new list
  // has arrived. Only after that does the workbench prove that an unsaved tick survives, and the
  // kettle that the room’s own devices stay ticked.
  await waitUntilTicked('Desk fan')
  await waitUntilTicked('Workbench')
  await waitUntilTicked('Kettle')
  await press(phone, 'Back')
  await phone.getByRole('button', { name: 'Keep editing' }).click()
  await phone.getByRole('dialog').waitFor({ state: 'detached' })
  await waitUntilTicked('Workbench')
  // Escape has to ask just as the Back button did. The user leaves this time, and the tick is
  // dropped.
  await phone.keyboard.press('Escape')
  await phone.getByRole('button', { name: 'Leave' }).click()
  await phone.getByText('In this room').waitFor()
  simulator.forgetProblems()
})

test('a user who is removed from a home while the app is open is told, and no longer sees its devices', async () => {
  const phone = await simulator.openPhone()
  // The clock is replaced before the reload, so the timers that the app starts afterwards run on
  // the clock that the test moves forward.
  await phone.clock.install()
  await phone.reload() // the app looks from its start on
  await signIn(phone, { email: 'us@orvane.test', password: 'password1' })
  await chooseInHomeMenu(phone, 'Maple Street')
  await phone.getByRole('button', { name: 'Desk lamp, details' }).click()
  const home = findHome('Maple Street')!
  // This takes the guest out in the simulator alone. The phone gets no message, so it can only
  // learn of it by asking.
  home.members = home.members.filter(({ comment }) => comment !== 'Leo')
  await settle(phone)
  await phone.clock.fastForward(30_000) // a guest's app looks this often whether it still may
  await phone.getByText('Maple Street is no longer shared with you').waitFor()
  await phone.getByRole('button', { name: /^My home/ }).waitFor()
  // The guest was on the lamp’s page when access ended. The app has moved to the guest’s own home,
  // and nothing of the old one may remain.
  await expect.poll(() => phone.getByRole('button', { name: 'Desk lamp, details' }).count()).toBe(0)
})

test('two phones with the same account can each show another home', async () => {
  const [first, second] = [await openHome(simulator), await openHome(simulator)]
  await chooseInHomeMenu(first, 'Maple Street')
  await first.getByRole('button', { name: 'Desk lamp, details' }).waitFor()
  await chooseInHomeMenu(second, 'Lake cabin')
  await second.getByRole('button', { name: 'Cabin heater, details' }).waitFor()
  // Both refresh after both have chosen. “Lake cabin” was chosen last, so a phone that simply
  // followed the account’s latest choice would now turn the first one away from “Maple Street”.
  for (const phone of [first, second]) {
    await press(phone, 'More')
    await phone.getByRole('menuitem', { name: 'Refresh' }).click()
  }
  for (const phone of [first, second]) await settle(phone)
  await first.getByRole('button', { name: /^Maple Street/ }).waitFor()
  await second.getByRole('button', { name: /^Lake cabin/ }).waitFor()
  // The choice also has to outlast a restart of the app on that phone.
  await first.reload()
  await first.getByRole('button', { name: 'Desk lamp, details' }).waitFor()
  await first.getByRole('button', { name: /^Maple Street/ }).waitFor()
})

test('if the cloud doesn’t answer while the user changes homes, they can stay in the old one', async () => {
  const phone = await openHome(simulator)
  await chooseInHomeMenu(phone, 'Maple Street')
  await phone.getByRole('button', { name: 'Desk lamp, details' }).waitFor()
  let letCloudAnswer = () => {}
  // A promise runs its function at once, so `letCloudAnswer` already holds the real `done` when
  // the route below is set up.
  const silence = new Promise<void>((done) => (letCloudAnswer = done))
  // Requests to change homes wait here until `letCloudAnswer` is called, and then go on to the
  // cloud as usual.
  await phone.route(`**${V2ApiPaths.FAMILY_SWITCH}`, (route) => silence.then(() => route.continue()))
  await chooseInHomeMenu(phone, 'Lake cabin')
  await press(phone, 'Stay in this home')
  // The old home must be usable while the request is still pending, not just visible.
  await phone.getByRole('switch', { name: 'Desk lamp' }).click()
  // The answer now comes late, after the user has decided to stay. It must not carry the phone
  // over to “Lake cabin”, so the checks follow once things have settled.
  letCloudAnswer()
  await settle(phone)
  await phone.getByRole('button', { name: /^Maple Street/ }).waitFor()
  await phone.getByRole('button', { name: 'Desk lamp, details' }).waitFor()
})
