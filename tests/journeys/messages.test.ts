/*
 * Drives the app in a browser against a simulated cloud to test how messages, pushed notices and
 * linked pages lead the user through it. A test puts its cause into the simulated world, as a
 * stored message, a pressed notice or one kept for the next start, and then reads the result from
 * roles and texts on the page. Stored messages are mostly added before the phone opens or reloads,
 * so that the app finds them at its start. Notices go past the page through the simulator's panel
 * commands, so the phone has to be ready for them first. The tests share one simulator, whose
 * state outlives a single phone.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getMessageBook } from '../../simulator/cloud/messages'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { getPushState } from '../../simulator/native/notices'
import { panelCommands } from '../../simulator/panel/commands'
import type { Message } from '../../src/features/messages/centre/message'
import type { PushMessage } from '../../src/native/push'
import { goBack, openHome, press } from './atHome'
import { called, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
/**
 * Callers give the plain name even while the tab is called “Messages, new”, as in the test of new
 * messages.
 */
const openTab = (phone: Page, name: string) => phone.getByRole('tab', { name: called(name) }).click()
/**
 * The `!` hides a misspelt name from the types; it then shows as an error at the first use of the
 * result, such as `.id`.
 */
const findHome = (name: string) => simulator.world.homes.find((home) => home.name === name)!
/**
 * Looks for name and home together, so a device of the same name in another home isn't taken. An
 * unknown home throws here, an unknown device in the caller at `.itemData`.
 */
const findThing = (name: string, home = 'Maple Street') =>
  simulator.world.things.find(
    ({ itemData }) => itemData['name'] === name && itemData['family'].familyid === findHome(home).id,
  )!
/**
 * The first account of the world; stored messages go to it, and notices carry its apikey unless
 * they bring their own.
 */
const getDemoAccount = () => simulator.world.accounts[0]!
/** Adds a message to the demo user's message centre. */
const addMessage = (message: Omit<Message, 'id' | 'ts'>) =>
  getMessageBook(simulator.world).add(getDemoAccount(), message)
/**
 * Goes by way of “For you”, so that its articles count as seen and can't keep the point on the
 * Messages tab after the notifications were read.
 */
const openNotifications = async (phone: Page) => {
  await openTab(phone, 'Messages')
  await openTab(phone, 'For you')
  await phone.getByRole('button', { name: 'What a kilowatt-hour really buys' }).first().waitFor() // only who waits for the articles has seen them
  await settle(phone)
  await openTab(phone, 'Notifications')
}
/** Lets the user press a notice that the phone shows outside the app. */
const pressNotice = (message: PushMessage) =>
  panelCommands['native']!(simulator.world, {
    event: 'FCM_MANAGER_RECEIVE_MESSAGE',
    payload: { apikey: getDemoAccount().apikey, ...message },
  })
/**
 * Has no apikey of its own, so `pressNotice` fills in the demo user's. The device is outside Maple
 * Street, for which the app is expected to name the other home and not to open the device's page.
 */
const createLakeLampNotice = (): PushMessage => ({
  msg_type: 'smartLife',
  deviceid: findThing('Porch light', 'Lake cabin').itemData['deviceid'],
  deviceFamilyName: 'Lake cabin',
})

test('links on a page in the app open there or in the browser, as the page asks; unsafe ones do nothing', async () => {
  // Set before the phone opens, as the home page shows this text and it is the way to the page
  // with the links.
  simulator.world.notice = { notice: 'Where help is', url: '/content/page/links' }
  const phone = await openHome(simulator)
  await openTab(phone, 'Messages')
  await openTab(phone, 'Home')
  await press(phone, 'Where help is')
  await settle(phone) // inside a frame a press doesn't wait until the frame stands still
  const page = phone.frameLocator('iframe')
  await page.getByRole('link', { name: 'First steps' }).click()
  await page.getByText('Begin with one room').waitFor()
  await goBack(phone)
  // Must do nothing: the link after it is pressed on the same page, which fails if this one has
  // led away.
  await page.getByRole('link', { name: 'A script' }).click()
  await page.getByRole('link', { name: 'Somebody else’s page' }).click()
  await page.getByText('This page asks the app').waitFor()
  await page.getByRole('link', { name: 'Read on' }).click() // it would stand in the app’s place
  // A single step back leads from somebody else's page to the links, so the refused “Read on”
  // mustn't have added a step.
  await goBack(phone)
  await page.getByRole('link', { name: 'First steps' }).waitFor()
  // The wait begins before the press, or a quickly opened window could be missed. It is awaited
  // further down.
  const browser = phone.waitForEvent('popup')
  await page.getByRole('link', { name: 'How scenes work' }).click()
  // Polled because a new window can exist before it has the address of its page.
  await expect.poll(async () => (await browser).url()).toContain('/content/page/scenes')
  await (await browser).close()
  await goBack(phone)
  await phone.getByText('Where help is').waitFor()
  simulator.forgetProblems() // the browser tells of what it has refused
})

test('a page without a title shows the title of its article', async () => {
  const phone = await openHome(simulator)
  await openTab(phone, 'Scenes')
  // The pressed text differs from the expected heading, so the heading can't just be a copy of it.
  await phone.getByText('New: scenes can wait for the sun').click()
  await phone.getByRole('heading', { name: 'How scenes work' }).waitFor()
})

// All notices reach the same phone, so each step starts on the page that the one before has left
// open. The last “Back” relies on this order: under the lamp's page lies the article “First
// steps”.
test('a touched notification opens what it is about', async () => {
  const phone = await openHome(simulator)
  await phone.getByRole('button', { name: 'Desk lamp, details' }).waitFor()
  await settle(phone) // notices are heard a moment after the first page is there
  pressNotice(createLakeLampNotice())
  await phone.getByText('This device is in “Lake cabin”').waitFor()
  // This apikey replaces the demo user's, because `pressNotice` spreads the message after its
  // default. The app should stay where it is: the next step presses one of its tabs.
  pressNotice({ msg_type: 'smartLife', deviceid: 'x', deviceFamilyName: 'x', apikey: 'somebody else' })

  await phone.getByRole('tab', { name: 'Messages, new' }).click()
  await phone.getByRole('button', { name: /^Scene notifications/ }).waitFor() // what the point stands for
  pressNotice({ msg_type: 'sceneExecutionNotify' })
  await phone.getByRole('heading', { name: 'Scene history' }).waitFor()
  // The scene runs while the history is already on the screen, so the list must be loaded again
  // for this run to show.
  const scenes = getSceneBook(simulator.world)
  scenes.run(
    scenes.scenes.find(({ name }) => name === 'Party')!,
    'manual',
  )
  pressNotice({ msg_type: 'sceneExecutionNotify' })
  await phone.getByRole('button', { name: /^Party, / }).waitFor() // though the page was open already
  // `clickAction` is a JSON text inside the message, not an object: 'guide' gives one with the url
  // /content/page/guide. `as const` keeps the literal type that a `PushMessage` needs.
  const createOffer = (page: string) => ({
    msg_type: 'marketingNotify_v2' as const,
    clickAction: JSON.stringify({ type: 'appWebView', url: `/content/page/${page}` }),
  })
  pressNotice(createOffer('scenes'))
  await phone.getByRole('heading', { name: 'How scenes work' }).waitFor()
  pressNotice(createOffer('guide'))
  await phone.getByRole('heading', { name: 'First steps' }).waitFor()

  const deviceid = findThing('Desk lamp').itemData['deviceid']
  const lamp: PushMessage = { msg_type: 'smartLife', deviceid, deviceFamilyName: 'Maple Street' }
  pressNotice(lamp)
  await phone.getByRole('heading', { name: 'Desk lamp' }).waitFor()
  pressNotice(lamp) // its page isn't opened above itself
  // Gives a second page of the lamp the time to appear. With one, “Back” would show the lamp again
  // and not “First steps”.
  await settle(phone)
  await press(phone, 'Back')
  await phone.getByRole('heading', { name: 'First steps' }).waitFor()
})

test('a notification that started the app opens once', async () => {
  const phone = await openHome(simulator)
  await phone.getByRole('button', { name: 'Desk lamp, details' }).waitFor()
  await settle(phone) // it has asked for kept ones, too
  const deviceid = findThing('Desk lamp').itemData['deviceid']
  // Set after the running app has asked, so it is the reloaded app that finds the notice.
  getPushState(simulator.world).kept = { msg_type: 'smartLife', deviceid, deviceFamilyName: 'Maple Street' }
  await phone.reload()
  await phone.getByRole('heading', { name: 'Desk lamp' }).waitFor()
  await press(phone, 'Back')
  await phone.getByRole('button', { name: 'Desk lamp, details' }).waitFor()
  // The app must have taken the notice away; if it were still kept, the next start would open the
  // lamp again.
  await expect.poll(() => getPushState(simulator.world).kept).toBeUndefined()
})

test('a message about a device in another home opens it there; if the device was deleted, the app says so', async () => {
  const heater = findThing('Cabin heater', 'Lake cabin').itemData['deviceid']
  addMessage({
    messageType: 'offline',
    title: 'Cabin heater',
    text: 'is offline',
    action: 'deviceDetail',
    deviceid: heater,
  })
  const phone = await openHome(simulator)
  await openNotifications(phone)
  // This message isn't added here but comes with the simulated world. After the refusal the list
  // must still be open, as the next message is pressed in it.
  await press(phone, /^Old fan/)
  await phone.getByText('This device no longer exists').waitFor()
  await press(phone, /^Cabin heater/)
  await phone.getByRole('heading', { name: 'Cabin heater' }).waitFor()
  await press(phone, 'Back')
  await openTab(phone, 'Home')
  // Opening the heater has also changed the current home, and “Back” doesn't undo that.
  await phone.getByRole('button', { name: 'Lake cabin, choose another home' }).waitFor()
  await press(phone, /choose another home/)
  await phone.getByRole('menuitem', { name: 'Maple Street' }).click()
  await phone.getByRole('button', { name: 'Desk lamp, details' }).waitFor()
})

test('the history of a device is read to its end', async () => {
  const { deviceid } = findThing('Ceiling lights').itemData
  addMessage({
    messageType: 'opt',
    title: 'Ceiling lights',
    text: 'Somebody was here',
    action: 'deviceOptHistory',
    deviceid,
  })
  const phone = await openHome(simulator)
  const counts: number[] = []
  // Listens before the history opens, so that its first part is counted too. Only answers to
  // requests for 24 entries matter.
  phone.on('response', async (response) => {
    if (response.url().includes('num=24')) counts.push((await response.json()).data.histories.length)
  })
  await openNotifications(phone)
  await press(phone, /Somebody was here/)
  await phone.getByText('Reading, Film and Shelf on, Dining table off').first().waitFor()
  // The wheel acts on what lies under the pointer, so the pointer must be over the list before the
  // scrolling.
  await phone.mouse.move(195, 500)
  const end = phone.getByLabel('That’s everything', { exact: true })
  /** Scrolls on. Returns whether the end of the list is visible. */
  const scrollOn = () => phone.mouse.wheel(0, 1500).then(() => end.isVisible())
  // Each try scrolls by another 1500 pixels and then looks for the end, as more entries arrive
  // while the list is being scrolled.
  await expect.poll(scrollOn, { interval: 150 }).toBe(true)
  // 24 + 24 + 10 = 58 entries: two full parts and a shorter one, after which the list shows its
  // end.
  await expect.poll(() => counts).toEqual([24, 24, 10])
})

test('new messages are marked until the user has seen them, and all messages can be deleted', async () => {
  const phone = await openHome(simulator)
  const tabPoint = phone.getByRole('tab', { name: 'Messages, new' })
  // The lookahead refuses names that go on with “new, ”: “Scene notifications, Night watch” is
  // found, “Scene notifications, new, Night watch” isn't.
  const findSeenMessages = (name: string) => phone.getByRole('button', { name: new RegExp(`^${name}, (?!new, )`) })
  await tabPoint.waitFor()
  await openNotifications(phone)
  // Each group has a mark of its own, so both must be opened. The point on the tab is expected to
  // go after “Good to know” was visited as well.
  for (const name of ['System notifications', 'Scene notifications']) {
    await press(phone, `${name}, new`)
    await phone.getByLabel('That’s everything').waitFor()
    await settle(phone) // messages count as seen once the cloud has been asked for the newest
    await press(phone, 'Back')
    await findSeenMessages(name).waitFor()
  }
  await settle(phone)
  await openTab(phone, 'Good to know')
  await settle(phone)
  await tabPoint.waitFor({ state: 'detached' })

  addMessage({ messageType: 'sceneExecute', title: 'Night watch', text: 'Has run' })
  await phone.reload()
  await tabPoint.waitFor()
  await openNotifications(phone)
  await press(phone, 'Scene notifications, new, Night watch')
  await phone.getByText('Night watch').last().waitFor()
  await settle(phone)
  await press(phone, 'Back')
  await findSeenMessages('Scene notifications').waitFor()
  await settle(phone)
  // What was seen must still count as seen after a new start, so the mark mustn't depend on the
  // running page.
  await phone.reload()
  await openNotifications(phone)
  await findSeenMessages('Scene notifications').waitFor()
  await settle(phone)
  await expect.poll(() => tabPoint.count()).toBe(0)

  await press(phone, 'Message settings')
  await press(phone, 'Clear all messages')
  await phone.getByRole('dialog', { name: 'Delete all messages?' }).getByText('Delete', { exact: true }).click()
  await phone.getByText('Done', { exact: true }).waitFor()
  await press(phone, 'Back')
  await phone.getByRole('button', { name: 'Scene notifications, Nothing yet' }).waitFor()
})

test('a user who opens a notification or a message while writing can return to the unsaved text', async () => {
  const familyid = findHome('Lake cabin').id
  addMessage({ messageType: 'share', title: 'Big news', text: 'is shared now', action: 'familyHomepage', familyid })
  const phone = await openHome(simulator)
  await press(phone, 'Desk lamp, details')
  await press(phone, 'Settings')
  await press(phone, /^Name, /)
  await phone.getByRole('textbox', { name: 'Name' }).fill('Half a name')
  // This notice leads to the message centre. The name's page stays open under the Home tab, so
  // nothing is asked yet.
  pressNotice({ msg_type: 'shareNotify_v2', familyid })
  await press(phone, /^System notifications/)
  // This message would lead to another home and away from the unsaved name, so here the app has to
  // ask.
  await press(phone, /^Big news/)
  await press(phone, 'Keep editing')
  await press(phone, 'Back')
  await openTab(phone, 'Home')
  await expect.poll(() => phone.getByRole('textbox', { name: 'Name' }).inputValue()).toBe('Half a name')
})

test('notifications for a user who has signed out no longer reach the phone', async () => {
  // This is the simulator's own collection and not a copy: `clear` changes its state, and `size`
  // follows later registrations.
  const { aliases } = getPushState(simulator.world)
  const phone = await openHome(simulator)
  aliases.clear() // those of earlier phones; this one registers again at each start
  await phone.reload()
  await expect.poll(() => aliases.size).toBe(1)
  await openTab(phone, 'Me')
  await press(phone, 'Settings')
  await press(phone, 'Sign out')
  await phone.getByRole('dialog').getByRole('button', { name: 'Sign out' }).click()
  await phone.getByRole('button', { name: 'Sign in', exact: true }).waitFor()
  // Signing out must also remove the alias. It is polled, as the sign-in page may be there before
  // the cloud has heard of it.
  await expect.poll(() => aliases.size).toBe(0)
})
