/*
 * Drives browser pages that stand for the phones of an owner and of the people who receive
 * devices, all against one simulated cloud. An action on the owner's phone is checked in three
 * places: in the owner's own pages, in the `shareTo` lists of the simulated devices, and often on
 * a receiver's phone that stays open meanwhile. Some steps write to `simulator.world` directly,
 * which plays the part of another app or phone. A listener for a request, or a prepared failure,
 * has to be in place before the press that sends the request.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getCards } from '../../simulator/cloud/sharing'
import { panelCommands } from '../../simulator/panel/commands'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { button, closeGuide, findCard, openHome, openSettings, press, seeToast } from './atHome'
import { called, loseAnswer, readStorage, scrollTo, settle, signIn, useSimulator } from './phone'

const simulator = useSimulator()
/**
 * A day in milliseconds, the unit in which the world's clock is stepped and in which `expiredAt`
 * is written below.
 */
const day = 86_400_000
const ann = { email: 'ann@orvane.test', password: 'password1' }

/**
 * Returns the simulated device itself and not a copy, so tests can change its shares by assigning
 * to the result. A name that doesn't exist makes the test throw here.
 */
const findThing = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!.itemData
/**
 * Receivers come in the order of `shareTo`. The nickname stands in only where an entry has no
 * email, so comparisons with a list of addresses also show that each entry has one.
 */
const getReceivers = (name: string): string[] =>
  findThing(name)['shareTo'].map(({ email, nickname }: Record<string, string>) => email ?? nickname)
/**
 * Starts from a page that shows the tabs, so a test that is deeper in the app has to go back
 * first.
 */
const openDeviceSharing = async (phone: Page): Promise<void> => {
  await phone.getByRole('tab').last().click()
  await press(phone, 'Sharing')
  await press(phone, 'Device sharing')
}
/**
 * Takes the last matching field, as pages further down may have one too. `fill` replaces the whole
 * text, so one call after another needs no clearing.
 */
const enterReceiver = (phone: Page, account: string) =>
  phone.getByRole('textbox', { name: 'Account' }).last().fill(account)
/** Leaves another user's home, in which a member can't accept shared devices. */
async function goToOwnHome(phone: Page): Promise<void> {
  await press(phone, /choose another home/)
  await phone.getByRole('menuitem', { name: 'Leo’s flat' }).click()
  // This lamp is the sign that the other home has really come up; settling before that could end
  // while the old home is still there.
  await findCard(phone, 'Studio lamp').waitFor()
  await settle(phone)
}
/**
 * Opens a further phone at each call and leaves the owner's phone as it is, so both can be watched
 * side by side.
 */
async function openPhoneOfAnn(): Promise<Page> {
  const phone = await simulator.openPhone()
  await signIn(phone, ann)
  await closeGuide(phone)
  return phone
}

test('a hub is shared until a date without the right to change its timers, then for good, and the share is ended', async () => {
  const phone = await openHome(simulator, 'Lake cabin')
  await openSettings(phone, 'Cabin', 'Cabin hub')
  await press(phone, 'Share device')
  await phone.getByRole('radio', { name: called('Until a date') }).click()
  await phone.getByRole('switch', { name: called('Change timers') }).click()
  await press(phone, 'Next')
  // The spaces and the capital letter are deliberate: the share is expected under `ann.email`, so
  // the app has to tidy what was typed.
  await enterReceiver(phone, ' Ann@orvane.test ')
  // Has to be set before the press, as it concerns the answer to the request that the press sends.
  // The app must still report success.
  await loseAnswer(phone, V2ApiPaths.SHARE_DEVICE)
  // Only the hub was opened, but four devices go along: a hub is shared together with the devices
  // behind it. The same four are counted again when the sharing ends.
  await press(phone, 'Share devices (4)')
  await seeToast(phone, 'Shared') // the receiver has the devices by now
  await phone.getByRole('button', { name: 'Share device, 1' }).waitFor()
  await expect.poll(() => getReceivers('Cabin television')).toEqual([ann.email])

  const neighbour = await openPhoneOfAnn()
  await (await scrollTo(neighbour, findCard(neighbour, 'Boat lamp'))).click()
  await press(neighbour, 'Schedule')
  await neighbour.getByText('21:00').waitFor()
  // A count of 0 is also true of a page that hasn't finished loading, so the timer must be visible
  // and the page at rest before the missing button means anything.
  await settle(neighbour)
  await expect.poll(() => neighbour.getByRole('button', { name: 'Add' }).count()).toBe(0)
  await neighbour.getByRole('switch', { name: '21:00', disabled: true }).waitFor()
  await press(neighbour, 'Back')
  await press(neighbour, 'Back')

  // for ever, with a name that also another phone gives
  await press(phone, 'Share device')
  await press(phone, 'Ann')
  await phone.getByRole('radio', { name: called('No end date') }).click()
  // Changes the name after the edit page was opened with the old one. The request below must carry
  // "Next door", so saving may not send back the name that the page started with.
  findThing('Cabin hub')['shareTo'][0].comment = 'Next door'
  const hub = findThing('Cabin hub')['deviceid']
  // Kept as a promise without `await`, because the request comes only with the press on "Save".
  // The device id picks the hub's request out of those for the other devices, and `?.` passes over
  // requests without a body.
  const asked = phone.waitForRequest(
    (request) => request.method() === 'PUT' && request.postDataJSON()?.deviceid === hub,
  )
  await press(phone, 'Save')
  const change = (await asked).postDataJSON()
  expect(change).toMatchObject({ comment: 'Next door', authority: { updateTimers: false } })
  // `toMatchObject` ignores additional properties, so the missing end date needs a check of its
  // own.
  expect(change).not.toHaveProperty('expiredAt')
  await seeToast(phone, 'Saved')
  await phone.getByRole('button', { name: /^Next door, No end date, / }).waitFor()

  // Moves the clock 86,460,000 ms on, a day and a minute. The cards and the receiver have to
  // outlast this, since the share has no end any more.
  simulator.world.clock.step(day + 60_000)
  await settle(neighbour)
  for (const name of ['Cabin hub', 'Boat lamp']) await scrollTo(neighbour, findCard(neighbour, name))
  await expect.poll(() => getReceivers('Boat lamp')).toEqual([ann.email])

  // what was saved is there at the next start, too, when no cloud answers
  await expect.poll(async () => (await readStorage(phone)).includes('Next door')).toBe(true)
  await phone.route('**/region/**', (route) => route.abort())
  await phone.reload()
  await openSettings(phone, 'Cabin', 'Cabin hub')
  await press(phone, 'Share device')
  await phone.getByRole('button', { name: /^Next door, No end date, / }).waitFor()
  // Ending the share needs the cloud again. The pattern has to be the same as the one given to
  // `route`.
  await phone.unroute('**/region/**')

  await press(phone, 'Next door')
  await press(phone, 'Stop sharing')
  // The first press only asks; the dialog has to name all four devices before the second press
  // confirms.
  await phone.getByRole('dialog').getByText('Devices: 4').waitFor()
  await press(phone, 'Stop sharing')
  await seeToast(phone, 'Removed')
  await phone.getByRole('heading', { name: 'Settings', exact: true }).waitFor()
  // `exact` matters here: while a receiver was left, the button was called "Share device, 1". The
  // name without a number shows that no share remains.
  await phone.getByRole('button', { name: 'Share device', exact: true }).waitFor()
  for (const name of ['Cabin hub', 'Boat lamp']) await findCard(neighbour, name).waitFor({ state: 'detached' })
  await expect.poll(() => getReceivers('Cabin television')).toEqual([])
  simulator.forgetProblems()
})

test('three devices of two homes are shared in one request, each on its own terms', async () => {
  const phone = await openHome(simulator)
  await openDeviceSharing(phone)
  await press(phone, 'Share devices')
  for (const name of ['Cabin heater', 'Desk lamp', 'Kettle'])
    await (await scrollTo(phone, phone.getByRole('checkbox', { name: called(name) }))).click()
  await scrollTo(phone, button(phone, /^Cabin heater, What/))
  // Opens the terms of this one device. The other two keep theirs, which is why only one entry of
  // the request may have an end date.
  await press(phone, /^Cabin heater, What/)
  await phone.getByRole('radio', { name: called('Until a date') }).click()
  await press(phone, 'Save')
  await press(phone, 'Next (3)')
  await enterReceiver(phone, ann.email)
  const asked = phone.waitForRequest(`**${V2ApiPaths.BATCH_SHARE_DEVICE}`)
  await press(phone, 'Share devices (3)')
  const { deviceList } = (await asked).postDataJSON()
  // Keeps the entries with an end date. Of the three devices only the heater was given one, so the
  // lengths compared below are 3 and 1.
  const limited = deviceList.filter(({ expiredAt }: { expiredAt?: number }) => expiredAt)
  expect([deviceList, limited]).toMatchObject([{ length: 3 }, { length: 1 }])
  await seeToast(phone, 'Shared')
  // Opens each device from the owner's list and returns, which fails if one of them is missing
  // there.
  for (const name of ['Cabin heater', 'Desk lamp', 'Kettle']) await press(phone, name).then(() => press(phone, 'Back'))

  const neighbour = await openPhoneOfAnn()
  await openDeviceSharing(neighbour)
  await neighbour.getByRole('tab', { name: 'Shared with you' }).click()
  await neighbour.getByText('demo@orvane.test shares this with you').first().waitFor()

  // some of it is taken back together; another app has set an end that lies further away than this one offers
  findThing('Kettle')['shareTo'][0].expiredAt = simulator.world.clock.now() + 900 * day
  await press(phone, 'Kettle')
  await press(phone, 'Ann')
  await press(phone, 'Ends')
  await press(phone, 'Confirm')
  await press(phone, /^Shared devices/)
  // "All" marks the three devices that Ann has, and the click after it takes the desk lamp out
  // again: 3 − 1 = 2, the number on the button. The lamp therefore stays shared with her.
  await press(phone, 'All')
  await phone.getByRole('checkbox', { name: called('Desk lamp') }).click()
  await press(phone, 'Stop sharing (2)')
  await press(phone, 'Stop sharing')
  await seeToast(phone, 'Removed')
  await phone.getByRole('tab', { name: 'Shared by you' }).waitFor()
  await expect.poll(() => ['Kettle', 'Desk lamp'].map(getReceivers)).toEqual([[], [ann.email]])
  await neighbour.getByText('Kettle').last().waitFor({ state: 'detached' }) // the open list follows
})

/** The link on the card that the phone has handed to WhatsApp last. */
const getLink = () => simulator.world.lastCard?.link ?? ''
/** Opens that link on another phone, and accepts the devices. */
async function openCard(phone: Page): Promise<void> {
  // Reads the link at the moment of the call, so a test must wait for a new card before it calls
  // this, or the previous link is opened again.
  await phone.goto(getLink())
  // `exact` keeps the dialog's title, which also contains "Accept", from matching.
  await phone.getByRole('dialog', { name: 'Accept shared devices?' }).getByText('Accept', { exact: true }).click()
}

test('devices shared by a link go to as many people as the owner has chosen', async () => {
  const { world } = simulator
  panelCommands['whatsApp']!(world, { isInstalled: true })
  // The second link is about a lamp of its own, because its receivers are compared as a complete
  // list at the end.
  world.addThing(
    world.homes.find(({ name }) => name === 'Lake cabin')!,
    { name: 'Storm lamp', uiid: 1, room: 'Cabin' },
  )
  const phone = await openHome(simulator, 'Lake cabin')
  await openDeviceSharing(phone)
  await press(phone, 'Share devices')
  for (const name of ['Air cleaner', 'Air conditioner', 'Balcony light'])
    await phone.getByRole('checkbox', { name: called(name) }).click()
  await press(phone, 'Next (3)')
  await press(phone, 'WhatsApp')
  await seeToast(phone, 'Shared')
  await phone.getByRole('tab', { name: 'Shared by you' }).waitFor()
  // `quantity` is the number of devices, 3 here, and not the number of people. The share id
  // differs each time, so only its form is checked.
  await expect.poll(getLink).toMatch(/name=demo@orvane.test&quantity=3&type=shareDevice&shareid=\w+&region=us$/)

  const neighbour = await openPhoneOfAnn()
  await openCard(neighbour)
  await seeToast(neighbour, 'The devices are now in your list')
  // Ann's acceptance must have reached the cloud before the next phone tries, otherwise it isn't
  // settled who comes first.
  await expect.poll(() => getReceivers('Air cleaner')).toEqual([ann.email])
  const leo = await simulator.openPhone()
  await signIn(leo, { email: 'us@orvane.test', password: 'password1' })
  await goToOwnHome(leo)
  await openCard(leo)
  // No number of people was chosen for this link, and Ann has used the one place it has.
  await seeToast(leo, 'limit')

  await press(phone, 'Back')
  await press(phone, 'Back')
  await phone.getByRole('tab', { name: 'Home' }).click()
  await openSettings(phone, 'Cabin', 'Storm lamp')
  await press(phone, 'Share device')
  await press(phone, 'Next')
  await press(phone, 'For several people')
  await press(phone, 'WhatsApp')
  await press(phone, 'Number of people')
  await phone.getByRole('textbox').last().fill('2')
  await press(phone, 'Save')
  await press(phone, 'Share device')
  await phone.getByRole('heading', { name: 'Settings', exact: true }).waitFor()
  // Also waits until the new link has replaced the first one, which ended in a quantity of 3. It
  // says 1 although two people may accept, as it is about one device.
  await expect.poll(getLink).toContain('quantity=1')
  // One after the other, so that the receivers are stored in the order in which they are compared
  // below.
  for (const receiver of [neighbour, leo]) {
    await openCard(receiver)
    await seeToast(receiver, 'The devices are now in your list')
  }
  await expect.poll(() => getReceivers('Storm lamp')).toEqual([ann.email, 'us@orvane.test'])
  simulator.forgetProblems()
})

test('if a device can’t be shared with an account, the app says why, and the page stays open', async () => {
  panelCommands['whatsApp']!(simulator.world, { isInstalled: false })
  const phone = await openHome(simulator)
  await openSettings(phone, 'Living room', 'Desk lamp')
  await press(phone, 'Share device')
  // The lamp may already have a receiver, for example from the batch above. The page then begins
  // with the list of receivers and needs one press more.
  if (getReceivers('Desk lamp').length) await press(phone, 'Share with someone else')
  await press(phone, 'Next')
  // Each attempt uses the same page, so the next call fails if a refusal has closed it. Waiting
  // until the text has gone keeps an old message from being taken for a new one.
  const expectRefusal = async (account: string, text: string) => {
    await enterReceiver(phone, account)
    await press(phone, 'Share device')
    await seeToast(phone, text)
    await phone.getByText(text).last().waitFor({ state: 'detached' })
  }
  await expectRefusal('', 'Enter their email address or phone number.')
  await expectRefusal(' Demo@Orvane.test ', 'This is your own account')
  await expectRefusal('9171234567', 'This isn’t an email address')
  await expectRefusal('nobody@orvane.test', 'This account doesn’t exist. Ask them to create one first.')
  await expectRefusal('eu@orvane.test', 'same region')
  // Compares with the number before the press, as links made earlier may have left cards. An app
  // that isn't installed must not lead to a new one.
  const cards = getCards(simulator.world).size
  await press(phone, 'WeChat')
  await seeToast(phone, 'WeChat isn’t installed')
  await expect.poll(() => getCards(simulator.world).size).toBe(cards)
  await press(phone, 'WhatsApp')
  await seeToast(phone, 'WhatsApp isn’t installed')
  // Replaces a single answer, so it is set right before the attempt that is meant to get it.
  panelCommands['answers']!(simulator.world, { of: 'SHARE_DEVICE', error: 406, times: 1 })
  await expectRefusal(ann.email, 'Couldn’t share')
  simulator.forgetProblems()
})

test('devices are shared although the receiver already has one of them; shares made by a plug-in are listed too', async () => {
  const phone = await openHome(simulator)
  await openDeviceSharing(phone)
  await press(phone, 'Share devices')
  for (const name of ['Bedroom fan', 'Bed lamp']) await phone.getByRole('checkbox', { name: called(name) }).click()
  await press(phone, 'Next (2)')
  await enterReceiver(phone, ann.email)
  // Comes after the choice of devices and before the press, so the page still offers both although
  // Ann has the fan by then.
  panelCommands['lendElsewhere']!(simulator.world, { id: findThing('Bedroom fan')['deviceid'], email: ann.email })
  await press(phone, 'Share devices (2)')
  await seeToast(phone, 'Some of these devices were already shared')
  // The page stays open with both devices chosen, which is why leaving it needs the extra "Leave".
  await button(phone, 'Share devices (2)').waitFor()
  await press(phone, 'Back')
  await press(phone, 'Leave')
  await press(phone, 'Back')
  await phone.getByRole('button', { name: 'Bedroom fan, With Ann' }).waitFor()
  await phone.getByRole('button', { name: 'Bed lamp, With Ann' }).waitFor()
  await press(phone, 'Back')
  await press(phone, 'Back')

  await phone.getByRole('tab', { name: 'Home' }).click()
  await (await scrollTo(phone, findCard(phone, 'Desk fan'))).click()
  const frame = 'iframe[title="Desk fan"]'
  // The plug-in runs in a frame within a frame, and both have the same title, so the selector is
  // applied twice.
  const plugin = phone.frameLocator(frame).frameLocator(frame)
  // The button serves only as a way into the plug-in's frame. The function runs there and can't
  // see variables of this test, so path, device id and address are passed as an argument.
  await plugin.getByRole('button', { name: 'Save' }).evaluate(
    async (_, [path, deviceid, email]) => {
      type Request = (name: string, params: object) => Promise<{ error: number }>
      const { request } = (globalThis as unknown as { plugin: { request: Request } }).plugin
      const data = { deviceidList: [deviceid], user: { email }, permit: 15, shareType: 1 }
      return request('QXSDK_SEND_HTTP_REQUEST', { path, method: 'POST', deviceid, data })
    },
    [V2ApiPaths.SHARE_DEVICE, findThing('Desk fan')['deviceid'], ann.email] as const,
  )
  // The address has to follow the name within 2,000 characters, so that one stored much further
  // on, for another device, doesn't count.
  await expect.poll(async () => /Desk fan.{0,2000}ann@orvane/.test(await readStorage(phone))).toBe(true)
  void phone.keyboard.press('Escape').catch(() => undefined) // the page may have gone before it could confirm the key
  await openDeviceSharing(phone)
  await press(phone, 'Desk fan')
  await phone.getByRole('button', { name: /^Ann, No end date/ }).waitFor()
})
