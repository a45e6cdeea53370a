/*
 * Tests the tab "Smart" from both sides: what its cards show on one or more phones, and what the
 * cloud stores for the home. `getRecord(homeOf())` gives the stored record itself, so a test can
 * prepare settings in it or change them under an open page, as another phone would. `openTab`
 * starts a phone on the tab, and `forget` empties the record after tests that have filled it, so
 * that the next one finds a new home. Faults and memberships live in the shared world and have to
 * be put back by hand.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getRecord } from '../../simulator/cloud/smartCentre'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import type { SimThing } from '../../simulator/world/types'
import { button, goBack, openDevice, press, see, worldOf } from './atHome'
import { readStorage, scrollTo, settle, signIn, swipe, useSimulator } from './phone'
import { openCard, smartCentreOf } from './smartCentre'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
const { idOf, act } = worldOf(simulator)
const { homeOf, openTab, forget } = smartCentreOf(simulator)
/**
 * The host in the address tells which phone is meant, so the page must have opened the app
 * already.
 */
const setPhoneNetwork = (phone: Page, network: 'wifi' | 'none') =>
  act('network', { host: new URL(phone.url()).host, network })

/** The cards of the tab "Smart" from top to bottom, by the beginning of their names. */
const names = ['Indoor climate', 'Cameras', 'Still on', 'Energy', 'Look like you’re home']
/** The names of the cards that the tab shows now, from top to bottom. */
async function readCards(phone: Page): Promise<string[]> {
  // Looks for all cards at once, so absent ones cost 300 ms together and not each. A card that
  // isn't found becomes `null` instead of failing the test, and the rest are sorted by height:
  // boxes at y = 420 and y = 180 come out in reverse.
  const places = await Promise.all(
    names.map(async (name) => ({
      name,
      box: await button(phone, name)
        .boundingBox({ timeout: 300 })
        .catch(() => null),
    })),
  )
  return places
    .filter(({ box }) => box)
    .sort((a, b) => a.box!.y - b.box!.y)
    .map(({ name }) => name)
}
/**
 * Repeats the whole reading until it fits, since cards appear and move while the tab loads. The
 * list must match completely, so a card too many fails as well.
 */
const expectCards = (phone: Page, cards: readonly string[]) => expect.poll(() => readCards(phone)).toEqual(cards)

test('the user arranges the cards of the “Smart” tab, which stay so after a restart without a network', async () => {
  const phone = await openTab()
  await expectCards(phone, names)
  await press(phone, 'Edit this page')
  await press(phone, 'Arrange')
  await press(phone, 'Hide Energy')
  const last = phone.getByRole('listitem').filter({ hasText: 'Look like you’re home' })
  await last.focus()
  // Moves the card by keyboard: Space picks it up, each arrow lifts it by one place, and Space
  // puts it down. With Energy hidden four cards remain, so three steps take it from the fourth
  // place to the first.
  for (const key of ['Space', 'ArrowUp', 'ArrowUp', 'ArrowUp', 'Space']) await phone.keyboard.press(key)
  await press(phone, 'Save')
  await see(phone, 'Done')
  await goBack(phone)
  const arranged = ['Look like you’re home', 'Indoor climate', 'Cameras', 'Still on']
  await expectCards(phone, arranged)
  await settle(phone)

  // With the cloud out of reach, the arrangement after the reload can only come from what the
  // phone has stored.
  await phone.route('**/region/**', (route) => route.abort())
  await phone.reload()
  await phone.getByRole('tab', { name: 'Smart' }).click()
  await expectCards(phone, arranged)
  await phone.unroute('**/region/**')
  simulator.forgetProblems()
  await setPhoneNetwork(phone, 'none')
  await swipe(phone, [195, 300], [0, 300])
  await phone.getByText('No internet connection', { exact: true }).waitFor()
  await setPhoneNetwork(phone, 'wifi')
  simulator.forgetProblems()
  forget()
})

test('two phones arrange the “Smart” tab at the same time, and both changes are kept', async () => {
  const [one, other] = [await openTab(), await openTab()]
  await press(one, 'Edit this page')
  await press(one, 'Arrange')
  await press(one, 'Hide Still on')
  // Both phones open the editor before either has saved, so both start from the same arrangement.
  await press(other, 'Edit this page')
  await press(other, 'Arrange')
  await press(other, 'Hide Energy')
  await press(other, 'Save')
  await see(other, 'Done')
  // The other phone's change has to be in the cloud before the first phone saves, or there would
  // be nothing to merge.
  await settle(other)
  // This page still believes that Energy is shown. Saving must add only its own change to the
  // other one: of five cards, three remain.
  await press(one, 'Save')
  await see(one, 'Done')
  await goBack(one)
  await expectCards(one, ['Indoor climate', 'Cameras', 'Look like you’re home'])
  forget()
})

test('a guest’s “Smart” tab has neither cameras nor energy, and a guest can’t choose the source of readings', async () => {
  const phone = await openTab()
  await press(phone, /^Maple Street/)
  await phone.getByRole('menuitem', { name: 'Leo’s flat' }).click()
  await expectCards(phone, ['Still on', 'Look like you’re home'])
  await expect.poll(() => phone.getByRole('button', { name: 'Edit this page' }).count()).toBe(0)

  const leo = { email: 'us@orvane.test', password: 'password1' }
  // Set before the sign-in, so that this user's phone starts in the home where he is a guest and
  // not in his own.
  simulator.world.accounts.find(({ email }) => email === leo.email)!.currentFamilyId = homeOf().id
  const guest = await simulator.openPhone()
  await signIn(guest, leo)
  await guest.getByRole('tab', { name: 'Smart' }).click()
  // The owner's five cards without Cameras and Energy.
  await expectCards(guest, ['Indoor climate', 'Still on', 'Look like you’re home'])
  await press(guest, 'Indoor climate')
  await press(guest, 'Where readings come from')
  await see(guest, 'Only the owner of the home can change this')
})

test('a guest who is asked to leave loses the page of that home, and is told', async () => {
  const home = homeOf()
  // Keeps the array itself to put it back at the end. The list is replaced below and not emptied
  // in place, which would empty this one too.
  const { members } = home
  const leo = { email: 'us@orvane.test', password: 'password1' }
  simulator.world.accounts.find(({ email }) => email === leo.email)!.currentFamilyId = home.id
  const guest = await simulator.openPhone()
  await signIn(guest, leo)
  await guest.getByRole('tab', { name: 'Smart' }).click()
  await expectCards(guest, ['Indoor climate', 'Still on', 'Look like you’re home'])
  // The phone has to be done with this home before the membership ends, as the message after the
  // reload depends on its having known the home.
  await settle(guest)
  home.members = []
  await guest.reload()
  await see(guest, 'Maple Street is no longer shared with you')
  await guest.getByRole('tab', { name: 'Smart' }).click()
  // He is in his own home now, where he is no guest, so Energy is among the cards.
  await expectCards(guest, ['Still on', 'Energy', 'Look like you’re home'])
  home.members = members
  forget()
})

test('the “Smart” tab shows the room climate from the chosen devices; “Turn all off” names devices that don’t respond', async () => {
  // All other devices are hidden from the list "Still on", so that its content depends on these
  // four alone.
  const kept = ['Kettle', 'Ceiling lights', 'Sofa light', 'Desk lamp']
  const isLeftOut = ({ itemData }: SimThing) => !kept.includes(itemData['name'])
  const hiddenDevices = simulator.world.things.filter(isLeftOut).map(({ itemData }) => itemData['deviceid'])
  // Writes into the stored record before the phone opens. The inner spread keeps other settings of
  // `deviceUsage`, and adds nothing if there are none yet.
  Object.assign(getRecord(homeOf()), { deviceUsage: { ...getRecord(homeOf())['deviceUsage'], hiddenDevices } })
  const phone = await openTab()
  // Reported while the tab is open, so the card has to follow without a reload.
  simulator.world.report(find('Ceiling fan'), { currentTemperature: 20, currentHumidity: 50 })
  await button(phone, /^Indoor climate, 20 ℃, 50%/).waitFor()
  await press(phone, 'Indoor climate')
  await press(phone, 'Where readings come from')
  await phone.getByRole('radio', { name: /^Greenhouse, 52%/ }).click()
  await press(phone, 'Save')
  await see(phone, 'Done')
  await goBack(phone)
  // Only the humidity has a new source: it goes from 50% to 52%, while the 20 ℃ still come from
  // the ceiling fan.
  await button(phone, /^Indoor climate, 20 ℃, 52%/).waitFor()
  await expect
    .poll(() => getRecord(homeOf())['sensor'])
    .toMatchObject({ humSource: idOf('Greenhouse'), tempSource: '' })

  await press(phone, 'Still on')
  await press(phone, 'Devices on this list')
  await (await scrollTo(phone, phone.getByRole('checkbox', { name: 'Desk lamp' }))).click()
  await press(phone, 'Save')
  // Must be set before "Turn all off", so that this one lamp doesn't obey and is named in the
  // message.
  find('Sofa light').fault = 'refuse'
  await phone.getByRole('switch', { name: 'Kettle' }).click()
  await phone.getByRole('switch', { name: 'Kettle' }).waitFor({ state: 'detached' })
  await press(phone, 'Turn all off')
  // The page and the dialog each have a button of this name, so the search is limited to the
  // dialog.
  await phone.getByRole('dialog').getByRole('button', { name: 'Turn all off' }).click()
  await see(phone, 'Didn’t respond: Sofa light')
  await phone.getByRole('switch', { name: 'Sofa light', checked: true }).waitFor()
  // Of the four devices, the kettle was switched off by hand, the desk lamp was taken off the list
  // and the ceiling lights are off, which leaves the sofa light.
  await expect.poll(() => phone.getByRole('switch').count()).toBe(1)
  // The world goes on to the next test, where the lamp has to obey again.
  find('Sofa light').fault = undefined
  forget()
})

test('“Look like you’re home” turns lamps on and off on the chosen evenings, and their history gives that as the cause', async () => {
  const phone = await openTab()
  await openCard(phone, 'Look like you’re home', 'Add a rule')
  await press(phone, 'Add a rule')
  await phone.getByRole('textbox', { name: 'Name' }).fill('Evenings')
  await press(phone, 'Save')
  await see(phone, 'Choose a device first')
  await press(phone, 'Devices')
  await (await scrollTo(phone, phone.getByRole('checkbox', { name: 'Desk lamp' }))).click()
  await press(phone, 'Save')
  await see(phone, 'Desk lamp')
  await phone.getByRole('checkbox', { name: 'Tuesday' }).click()
  await phone.getByRole('checkbox', { name: 'Sunday' }).click()
  await press(phone, 'Save')
  await see(phone, '19:00–23:00 · Sun, Tue')
  const getPresenceRule = () => getRecord(homeOf())['presenceSimulation']?.randomSwitches[0]
  // Days are numbered from Sunday as 1, so Tuesday is 3. They are stored in the order of the
  // presses, [3, 1], while the page shows them in the order of the week.
  await expect.poll(getPresenceRule).toMatchObject({ name: 'Evenings', repeat: { type: 'dayOfWeek', days: [3, 1] } })

  await press(phone, /^Evenings/)
  // A second press clears each day. A rule without days runs once.
  for (const day of ['Tuesday', 'Sunday']) await phone.getByRole('checkbox', { name: day }).click()
  await press(phone, 'Save')
  await see(phone, '19:00–23:00 · Once')
  await settle(phone)
  const seen: string[] = []
  // Begins with the lamp off, before the listener is there, so that the first change it can
  // collect is the rule turning the lamp on.
  simulator.world.report(find('Desk lamp'), { switch: 'off' })
  const stop = simulator.world.listen((event, { thing, params }) => {
    const isSimulated = simulator.world.cause === 4002 // a scene may turn it on at sunset
    // Changes without a switch state are skipped, as they say nothing about on or off.
    if (event === 'change' && isSimulated && thing === find('Desk lamp') && params.switch) seen.push(params.switch)
  })
  await act('step', { milliseconds: 25 * 3_600_000 }) // a day later the evening may not be over
  // How often the lamp changes in between isn't fixed, so only the beginning and the end are
  // compared.
  await expect.poll(() => [seen[0], seen.at(-1)]).toEqual(['on', 'off'])
  stop()
  // A rule that runs once turns itself off afterwards.
  await expect.poll(() => getPresenceRule().enable).toBe(false)
  await goBack(phone)
  await phone.getByRole('tab', { name: 'Home' }).click()
  await openDevice(phone, 'Living room', 'Desk lamp')
  await press(phone, 'Settings')
  await press(phone, 'History')
  await see(phone, /By “Look like you’re home”/)
  forget()
})

test('“Turn all off” and changed rules respect what another phone has changed, even if the list is old', async () => {
  simulator.world.addThing(homeOf(), { name: 'Iron', uiid: 1 })
  const lit = ['Iron', 'Desk lamp']
  for (const name of lit) simulator.world.report(find(name), { switch: 'on' })
  const others = simulator.world.things.filter(({ itemData }) => !lit.includes(itemData['name']))
  const hiddenDevices = others.map(({ itemData }) => itemData['deviceid'])
  // The record is kept here and later gets `hiddenDevices` and `nights` themselves. Pushing to
  // those arrays afterwards therefore changes what the cloud stores, without the open phone having
  // done it.
  const record = getRecord(homeOf())
  const createRuleDevice = (deviceid: string) => ({ type: 'device', deviceInfo: { deviceid, actions: [] } })
  const rule = {
    id: 'nights',
    name: 'Nights', // another name than before, as the phone shows the last rules until it has the new ones
    enable: false,
    from: '19:00',
    to: '23:00',
    timeZone: 'Europe/Berlin',
  }
  const nights = { ...rule, repeat: { type: 'oneShot' }, executors: [createRuleDevice(idOf('Desk lamp'))] }
  Object.assign(record, { deviceUsage: { hiddenDevices }, presenceSimulation: { randomSwitches: [nights] } })
  const phone = await openTab()
  await press(phone, 'Still on')
  // The phone must have the list with both devices before one is hidden, otherwise it would start
  // from the newer state.
  for (const name of lit) await phone.getByRole('switch', { name }).waitFor()
  hiddenDevices.push(idOf('Desk lamp'))
  await press(phone, 'Turn all off')
  await phone.getByRole('dialog').getByRole('button', { name: 'Turn all off' }).click()
  // The iron goes off, but the desk lamp stays on: it was hidden in the meantime, even though the
  // page still listed it.
  await expect.poll(() => lit.map((name) => find(name).itemData['params'].switch)).toEqual(['off', 'on'])
  await goBack(phone)

  const added = simulator.world.addThing(homeOf(), { name: 'New lamp', uiid: 1 }).itemData['deviceid']
  nights.executors.push(createRuleDevice(added))
  let letListLoad = () => {}
  // The promise runs its function at once, so `letListLoad` is the real release from here on.
  const isTold = new Promise<void>((done) => (letListLoad = done))
  await phone.reload() // the phone saves the home as it is now
  await phone.getByRole('tab', { name: 'Smart' }).click()
  await button(phone, /^Still on, Everything/).waitFor()
  await settle(phone)
  await expect.poll(() => readStorage(phone)).toContain('New lamp') // the list is stored a moment after it has come
  // Holds back each request for the device list until `letListLoad` is called, and then lets it
  // through unchanged.
  await phone.route(`**${V2ApiPaths.THING_PAGE}*`, (route) => isTold.then(() => route.continue()))
  await phone.reload()
  await phone.getByRole('tab', { name: 'Smart' }).click()
  await expect.poll(() => button(phone, 'Still on').getAttribute('aria-label')).toMatch(/Some devices haven’t loaded/)
  await openCard(phone, 'Look like you’re home', 'Add a rule')
  await press(phone, /^Nights/)
  await press(phone, 'Devices')
  await (await scrollTo(phone, phone.getByRole('checkbox', { name: 'Iron' }))).click()
  await press(phone, 'Save')
  // The first "Save" takes over the choice of devices, the second stores the rule.
  await press(phone, 'Save')
  const getRuleDeviceIds = () =>
    record['presenceSimulation'].randomSwitches[0].executors.map(
      (one: (typeof nights.executors)[0]) => one.deviceInfo.deviceid,
    )
  // The iron is added at the end, and both earlier devices keep their places, although the list of
  // devices still hasn't come.
  await expect.poll(getRuleDeviceIds).toEqual([idOf('Desk lamp'), added, idOf('Iron')])
  // Comes after the check, so the rule was saved while the list was held back. It also frees the
  // requests that are still waiting.
  letListLoad()
  forget()
})

test('after a sign-out, the next user’s “Smart” tab shows nothing of the previous user', async () => {
  const phone = await openTab()
  await expectCards(phone, names)
  await settle(phone)
  // The owner's id is part of the keys under which this user's entries are stored, and is needed
  // later to tell them from Ann's.
  const ofAlex = homeOf().owner
  await phone.getByRole('tab', { name: 'Me', exact: true }).click()
  await press(phone, 'Settings')
  await press(phone, 'Sign out')
  await phone.getByRole('dialog').getByRole('button', { name: 'Sign out' }).click()
  await phone.getByRole('textbox', { name: 'Email' }).fill('ann@orvane.test')
  await phone.getByLabel('Password', { exact: true }).fill('password1')
  await press(phone, 'Sign in')
  await phone.getByRole('tab', { name: 'Smart' }).click()
  await expectCards(phone, ['Still on', 'Energy', 'Look like you’re home'])
  await button(phone, /^Energy, No meters yet/).waitFor()
  await settle(phone)
  /** Reads what the phone has stored for the tab, without the entries of the previous user, Alex. */
  const readAnnsCache = async () => {
    // The storage is read as two lists of equal order: the value for a key has the same index as
    // the key.
    const [keys, values] = JSON.parse(await readStorage(phone)) as [string[], string[]]
    const isOwn = (key: string) => key.startsWith('smart_center_cache') && !key.includes(ofAlex)
    // Entries that aren't Ann's yield an empty array, which `flatMap` drops, so only her values
    // end up in the text.
    return keys.flatMap((key, place) => (isOwn(key) ? values[place]! : [])).join()
  }
  // The lookahead rejects the text if "Kitchen" occurs anywhere in it. "groupList" must occur too,
  // so the check can't pass before anything has been stored for Ann.
  await expect.poll(readAnnsCache).toMatch(/^(?!.*Kitchen).*groupList/)
})
