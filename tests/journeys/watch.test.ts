/*
 * Checks what an iPhone passes on to its companions: a watch, the today widget and voice commands.
 * The phone runs in a frame of the simulator's desk, and the watch, the widget and the switches
 * that pair them are on the page around it. A test acts on one side and waits for the effect on
 * the other, or reads what was handed over through `getPhoneCompanions()` and the true state of a
 * device from `simulator.world`. Watch tests first tick the pairing, then the companion, and
 * nothing reaches the watch's screen before that.
 */
import type { FrameLocator, Locator, Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { deleteThing } from '../../simulator/cloud/deletion'
import { getCompanions } from '../../simulator/native/companions/Companions'
import { openDesk, press } from './atHome'
import { called, settle, useSimulator } from './phone'

const simulator = useSimulator()
/**
 * Searches the world anew at each call, so that a poll sees the present state. The name must
 * exist: the `!` only quiets the compiler, and a wrong name fails at the next property.
 */
const getThing = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!
const getParams = (name: string) => getThing(name).itemData['params']
/** What the phone has passed on to its watch and its widgets. */
const getPhoneCompanions = () => getCompanions(simulator.world, new URL(simulator.url).host)

/** A phone on the desk of the simulator, with its watch. */
interface Desk {
  /** The whole page, with the panel beside the phone. */
  desk: Page
  /** An iPhone. */
  phone: FrameLocator
  /**
   * Part of the panel, not of the phone's frame, so it is searched from the desk.
   */
  watch: Locator
}
/** Restarts the app, and waits for its new page: the old one would take presses that then are lost. */
async function restart(desk: Page): Promise<void> {
  // The wait begins before the press, as a quick restart could otherwise be over before anyone
  // listens. The address is compared because other frames of the desk may navigate too.
  const started = desk.waitForEvent('framenavigated', (frame) => /\/app\?.*os=ios/.test(frame.url()))
  await desk.getByRole('button', { name: 'Restart the app' }).click()
  await started
}
/**
 * Opens the desk with an iPhone and unfolds the panel's section about the watch, which has to be
 * open before its boxes can be ticked.
 */
async function openWatch(): Promise<Desk> {
  const { desk, phone } = await openDesk(simulator, { os: 'ios' })
  await desk.locator('summary').getByText('Watch', { exact: true }).click()
  return { desk, phone, watch: desk.getByRole('article', { name: 'Watch' }) }
}
/**
 * The exact name matters: without it "Me" would also match "Home", which contains the same
 * letters.
 */
const openTab = (phone: FrameLocator, name: string) => phone.getByRole('tab', { name, exact: true }).click()
/** Ticks a box on the panel, or unticks it. */
const tickOnPanel = ({ desk }: Desk, name: string) => desk.getByRole('checkbox', { name }).click()

// The panel's boxes are toggles. If a watch were still paired, the first tick of a test would part
// it from the phone instead of pairing it.
beforeEach(() => getPhoneCompanions().pair(false))

test('a paired watch shows the devices’ current states and can switch them', async () => {
  getThing('Desk lamp').closed.add('mdns') // at home it may tell the phone before the cloud does, but not which phone has turned it
  const opened = await openWatch()
  const { phone, watch } = opened
  await openTab(phone, 'Me')
  const entry = phone.getByRole('button', { name: 'Watch', exact: true })
  // The entry may be shown only while a watch is paired. It is checked again at the end, after the
  // watch has been unpaired.
  await expect.poll(() => entry.count()).toBe(0)
  await tickOnPanel(opened, 'A watch is paired')
  await entry.waitFor()
  await tickOnPanel(opened, 'The companion is installed')
  await watch.getByText('Alex').waitFor()
  // Includes the state in the search, so waiting for the button also waits for the lamp to be
  // shown on or off.
  const findLampButton = (isOn: boolean) => watch.getByRole('button', { name: 'Desk lamp', exact: true, pressed: isOn })
  await findLampButton(false).waitFor()
  await watch.getByRole('button', { name: 'Good morning' }).waitFor() // the scenes come last
  await openTab(phone, 'Home')
  await phone.getByRole('switch', { name: 'Desk lamp', checked: false }).click()
  await findLampButton(true).waitFor()
  // Noted when the watch already shows the lamp as on, so a later number can only come from what
  // follows.
  const { seq } = getPhoneCompanions().context
  await findLampButton(true).click()
  await phone.getByRole('switch', { name: 'Desk lamp', checked: false }).waitFor()
  await expect.poll(() => getParams('Desk lamp').switch).toBe('off')
  // Gives the phone time to send the watch something it shouldn't. The watch has made this change
  // itself, so the number has to be the same afterwards.
  await opened.desk.waitForTimeout(600)
  await expect.poll(() => getPhoneCompanions().context['seq']).toBe(seq)
  // An explicit request is different: the phone has to send its data again, and the number must
  // rise.
  await opened.desk.getByRole('button', { name: 'Refresh' }).click()
  await opened.desk.getByText('The app has answered {"error":0}').waitFor()
  await expect.poll(() => getPhoneCompanions().context['seq']).toBeGreaterThan(seq)

  await tickOnPanel(opened, 'A watch is paired')
  await openTab(phone, 'Me')
  await entry.waitFor({ state: 'detached' })
})

test('a choice of scenes for the watch that the cloud refuses stays on the page; a saved one stays after a restart', async () => {
  const opened = await openWatch()
  const { desk, phone, watch } = opened
  await tickOnPanel(opened, 'A watch is paired')
  await tickOnPanel(opened, 'The companion is installed')
  // The devices have arrived on the watch, so the connection works before the scenes are changed.
  await watch.getByText('Kettle').waitFor()
  await openTab(phone, 'Me')
  await press(phone, 'Watch')
  await phone.getByRole('button', { name: called('Scenes') }).click()
  await press(phone, 'Settings')
  await phone.getByRole('checkbox', { name: 'Cooking' }).click()
  // The cloud refuses a single time. The first "Save" fails, and the second one, with the same
  // choice, goes through.
  simulator.world.troubles.set('SCENE_EXTRA_SETTTING', { error: 500, times: 1 })
  await press(phone, 'Save')
  await phone.getByText(/^Something went wrong/).waitFor()
  // Leaving with an unsaved choice must bring up a question, and "Keep editing" must return to the
  // page with "Cooking" still ticked.
  await desk.getByRole('button', { name: 'Back', exact: true }).click()
  await press(phone, 'Keep editing')
  await phone.getByRole('checkbox', { name: 'Cooking', checked: true }).waitFor()
  await press(phone, 'Save')
  await watch.getByRole('button', { name: 'Cooking' }).waitFor()

  await settle(desk)
  await press(phone, 'Settings')
  const findSceneBox = (name: string) => phone.getByRole('checkbox', { name, exact: true })
  const ticked = phone.getByRole('checkbox', { checked: true })
  // `count()` doesn't wait. On a page that isn't drawn yet it would give 0, and the loop below
  // would end before it had unticked anything.
  await ticked.first().waitFor()
  // Takes the first box each time, because an unticked box drops out of the search and the next
  // one moves up. Going through them by index would skip every other box.
  while (await ticked.count()) await ticked.first().click()
  await findSceneBox('Tea time').click()
  await findSceneBox('Movie evening').click()
  await phone.getByRole('button', { name: 'Save', exact: true }).click()
  await watch.getByRole('button', { name: 'Movie evening' }).waitFor()
  // The names are compared in order, and nothing else may be in the list: the scenes unticked
  // above must be gone.
  await expect
    .poll(() => getPhoneCompanions().context['sceneList'].map(({ name }: { name: string }) => name))
    .toEqual(['Tea time', 'Movie evening'])

  // Turns the lamp on first, so that the "off" below can only be the work of the scene.
  simulator.world.report(getThing('Desk lamp'), { switch: 'on' })
  await watch.getByRole('button', { name: 'Movie evening' }).click()
  await expect.poll(() => getParams('Desk lamp').switch).toBe('off')

  await restart(desk)
  await openTab(phone, 'Me')
  await phone.getByRole('button', { name: 'Watch', exact: true }).click()
  // The number in the label shows that both scenes have been kept; the ticked boxes then confirm
  // it.
  await phone.getByRole('button', { name: 'Scenes, 2' }).click()
  await phone.getByRole('button', { name: 'Settings', exact: true }).click()
  await expect.poll(() => ticked.count()).toBe(2)
})

test('the today widget keeps its devices after a restart or a change of home, and switches them while the app is closed', async () => {
  const opened = await openWatch()
  const { desk, phone } = opened
  // Starts from the tab bar, so any page above it has to be left first.
  const openWidgetEditor = async () => {
    await openTab(phone, 'Me')
    await phone.getByRole('button', { name: 'Widgets', exact: true }).click()
    await phone.getByRole('button', { name: 'Choose devices', exact: true }).click()
  }
  await openWidgetEditor()
  for (const name of ['Kettle', 'Desk lamp']) await phone.getByRole('button', { name: `Show ${name}` }).click()
  await phone.getByRole('button', { name: 'Save', exact: true }).click()
  await phone.getByRole('heading', { name: 'Widgets' }).waitFor()
  const home = desk.getByRole('article', { name: 'Today widget' })
  const getWidgetDevices = () =>
    getPhoneCompanions()
      .describe()
      .todayWidget.things.map(({ name }) => name)
  // The widget must keep the order in which the devices were chosen.
  await expect.poll(getWidgetDevices).toEqual(['Kettle', 'Desk lamp'])

  await restart(desk)
  await openWidgetEditor()
  await phone.getByRole('button', { name: 'Hide Kettle' }).waitFor()
  await phone.getByRole('button', { name: 'Hide Desk lamp' }).waitFor()
  // Two pages lie above the tab bar: the choice of devices and "Widgets". The pause before each
  // press keeps the second one from landing on a page that is still leaving.
  for (let page = 0; page < 2; page++) {
    await settle(desk)
    await desk.getByRole('button', { name: 'Back', exact: true }).click()
  }
  await openTab(phone, 'Home')
  // The button's label begins with the name of the current home, so only its end is compared and
  // this works from any home.
  const switchHome = async (name: string) => {
    await phone.getByRole('button', { name: /, choose another home/ }).click()
    await phone.getByRole('menuitem', { name: called(name) }).click()
  }
  await switchHome('Lake cabin')
  await phone.getByText('Cabin heater').waitFor()
  await desk.waitForTimeout(1500) // the widget hears of changes a second later
  await expect.poll(getWidgetDevices).toEqual(['Kettle', 'Desk lamp'])
  await openWidgetEditor()
  await phone.getByRole('button', { name: 'Show Cabin heater' }).click()
  await phone.getByRole('button', { name: 'Save', exact: true }).click()
  // The new device joins the end of the list, after the two from the other home, which can't be
  // seen in this one.
  await expect.poll(getWidgetDevices).toEqual(['Kettle', 'Desk lamp', 'Cabin heater'])

  // From here on the widget has to reach the cloud without the app.
  await desk.getByRole('button', { name: 'Close the app' }).click()
  await home.getByRole('button', { name: 'Desk lamp', pressed: false }).click()
  await home.getByRole('button', { name: 'Desk lamp', pressed: true }).waitFor()
  await expect.poll(() => getParams('Desk lamp').switch).toBe('on')

  // on another phone
  const { world } = simulator
  // Done in the world, behind the app's back: the kettle is deleted, and so is the home that the
  // app had open.
  deleteThing(world, getThing('Kettle'))
  world.removeHome(world.homes.find(({ name }) => name === 'Lake cabin')!)
  await restart(desk)
  await switchHome('Maple Street')
  await openWidgetEditor()
  await phone.getByRole('button', { name: 'Hide Kettle' }).click() // it stays until the user takes it out
  await phone.getByRole('button', { name: 'Save', exact: true }).click()
  // The heater is still there although its home has been removed, as the user has only taken out
  // the kettle.
  await expect.poll(getWidgetDevices).toEqual(['Desk lamp', 'Cabin heater'])
})

async function signOut(phone: FrameLocator): Promise<void> {
  await openTab(phone, 'Me')
  await press(phone, 'Settings')
  await press(phone, 'Sign out')
  await phone.getByRole('dialog').getByRole('button', { name: 'Sign out' }).click()
}
/**
 * Tells whose access token this is. It gives `undefined` for a token that is missing or that the
 * world doesn't know.
 */
const getTokenOwner = (token: string) => simulator.world.tokens.find('at', token)?.email

test('after a sign-out, the watch and the today widget get the next user’s data only, even if the cloud is slow', async () => {
  const opened = await openWatch()
  const { desk, phone, watch } = opened
  await tickOnPanel(opened, 'A watch is paired')
  await tickOnPanel(opened, 'The companion is installed')
  await watch.getByText('Alex').waitFor()
  const getWatchOwner = () => getTokenOwner(getPhoneCompanions().context['userInfo']?.at)
  const getWidgetOwner = () =>
    getTokenOwner((getPhoneCompanions().group['app_group_user_today_widget_at_rt'] as any)?.accessToken)
  await expect.poll(getWatchOwner).toBe('demo@orvane.test')
  await expect.poll(getWidgetOwner).toBe('demo@orvane.test')

  // Unpairs the watch, so it isn't there to be told of the sign-out. What it was given before must
  // not return for the next user.
  await tickOnPanel(opened, 'A watch is paired')
  // Each request for this token now fails after ten seconds. No number of times is given, so it
  // goes on until `troubles.clear()`.
  simulator.world.troubles.set('GET_CLIENT_AT', { error: 500, delay: 10_000 })
  await signOut(phone)
  await phone.getByRole('textbox', { name: 'Email' }).fill('ann@orvane.test')
  // The widget has to be emptied by the sign-out itself, before anyone else signs in.
  await expect
    .poll(() => getPhoneCompanions().describe().todayWidget)
    .toEqual({ isSignedIn: false, token: '', things: [] })
  await phone.getByLabel('Password', { exact: true }).fill('password1')
  await press(phone, 'Sign in')
  await phone.getByText('Ann’s hall light').waitFor()
  await tickOnPanel(opened, 'A watch is paired')
  await tickOnPanel(opened, 'The companion is installed')
  await watch.getByText('Ann', { exact: true }).waitFor()
  // The watch already greets Ann but has no token for her yet. Having none is right here; the demo
  // user's would be wrong.
  await expect.poll(getWatchOwner).toBe(undefined)

  simulator.world.troubles.clear()
  // With the cloud well again, a restart is enough for both companions to get Ann's own token.
  await restart(desk)
  await expect.poll(getWatchOwner).toBe('ann@orvane.test')
  await expect.poll(getWidgetOwner).toBe('ann@orvane.test')

  await signOut(phone)
  await watch.getByText('Sign in on your phone').waitFor()
  // This time the watch is paired during the sign-out, so it has to be cleared at once.
  await expect.poll(() => getPhoneCompanions().context['userInfo']).toEqual({})
})

test('a new tap scene gets a voice command, which is removed when the scene is deleted', async () => {
  const { phone } = await openWatch()
  await openTab(phone, 'Scenes')
  await press(phone, 'New scene')
  await phone.getByRole('button', { name: 'Add an action', exact: true }).click()
  await phone.getByRole('button', { name: 'Control a device' }).click()
  await phone.getByRole('tab', { name: 'Utility room' }).click()
  await phone
    .getByRole('button', { name: called('Balcony light') })
    .last()
    .click()
  await phone.getByRole('checkbox', { name: 'Channel 1' }).click()
  // Pages can lie on top of each other, each with its own "Save"; the last one belongs to the page
  // in front. It is pressed three times: for the channel, for the list of actions and for the
  // name.
  const save = () => phone.getByRole('button', { name: 'Save', exact: true }).last().click()
  await save()
  // The action must be listed before the next press, or that press could hit the page of the
  // channel again.
  await phone.getByText('Balcony light').last().waitFor()
  await save()
  await phone.getByLabel('Scene name').fill('Balcony')
  await save()
  await phone.getByRole('heading', { name: 'Scene saved' }).waitFor()
  await expect.poll(() => getPhoneCompanions().describe().spoken).toBe(1)
  await press(phone, 'Done')
  // Accepts the scene's name and the word "edit" in either order.
  await phone.getByRole('button', { name: /edit.*Balcony|Balcony.*edit/i }).click()
  await press(phone, 'Delete')
  await phone.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await expect.poll(() => getPhoneCompanions().describe().spoken).toBe(0)
})
