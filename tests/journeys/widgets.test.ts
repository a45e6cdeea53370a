/*
 * Drives widgets on the phone's own home page and compares what they show with the params held by
 * the simulated devices. The tests open a desk, place widgets through the app, then press keys and
 * poll both sides, since a press reaches the device and comes back to the widget with a delay.
 * Writing to params directly changes a device without the widget taking part, which sets up cases
 * where the two disagree. Widgets are held as locators, which search the page anew at each use, so
 * they must keep matching one article while more are added.
 */
import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { called, passIntroduction, useSimulator } from './phone'
import { chooseItem, deskOf, findKey, goHome, placeWidget, saveWidget, scrollToRow, startPlacing } from './widgets'

const simulator = useSimulator()
const { find } = simulator
const { openDesk, openSignedIn, params } = deskOf(simulator)

test('adding a widget asks the user to sign in; widgets then switch devices even while the app is closed', async () => {
  const opened = await openDesk()
  const { desk, phone, home } = opened
  await passIntroduction(phone)
  await phone.getByRole('textbox', { name: 'Email' }).waitFor()
  // This first attempt is made before signing in, so the app must ask for the account instead of
  // offering devices.
  await startPlacing(opened, 'One device')
  await phone.getByRole('textbox', { name: 'Email' }).waitFor()
  await desk.getByRole('button', { name: 'Back', exact: true }).click()
  await home.getByText('add a widget').waitFor()
  // A placement that was left with Back must leave no empty widget behind.
  await expect.poll(() => home.getByRole('article').count()).toBe(0)

  await startPlacing(opened, 'One device')
  await phone.getByRole('textbox', { name: 'Email' }).fill('demo@orvane.test')
  await phone.getByLabel('Password', { exact: true }).fill('welcome-home')
  await phone.getByRole('button', { name: 'Sign in', exact: true }).click()
  await chooseItem(opened, 'Desk lamp')
  await saveWidget(opened)
  // With a single widget the bare role is enough; the locator is replaced below once there are
  // three.
  const widgets = [home.getByRole('article')]
  await findKey(widgets[0]!, 'Desk lamp', false).waitFor()
  widgets.push(await placeWidget(opened, 'Several devices', ['Desk lamp', 'Kettle']))
  widgets.push(await placeWidget(opened, 'One device, small', ['Desk lamp']))
  await expect.poll(() => simulator.world.widgetReport?.length).toBe(3)

  // Three articles now match the bare role, and a click on several matches throws. The digit
  // straight after the kind also keeps out "One device, small".
  widgets[0] = home.getByRole('article', { name: /^One device \d/ })
  const waitForAllWidgets = async (isOn: boolean) => {
    for (const widget of widgets) await findKey(widget, 'Desk lamp', isOn).waitFor()
  }
  // Each widget is pressed once, and all three must follow. The lamp starts off, so the presses
  // give on, off, on, and it ends on for the refusal below.
  for (const [index, widget] of widgets.entries()) {
    const isOn = index % 2 === 0
    await findKey(widget, 'Desk lamp').click()
    await expect.poll(() => params('Desk lamp').switch).toBe(isOn ? 'on' : 'off')
    await waitForAllWidgets(isOn)
  }

  find('Desk lamp').fault = 'refuse'
  await findKey(widgets[0]!, 'Desk lamp').click()
  await findKey(widgets[2]!, 'Desk lamp').click()
  await desk.getByRole('status').waitFor() // the small one says so
  // A refused press must not leave a key showing off: the lamp never switched, so all widgets have
  // to show it as on.
  await waitForAllWidgets(true)
  find('Desk lamp').fault = undefined

  await home.getByRole('button', { name: 'Orvane' }).click()
  // Asking for a checked switch also proves that the app itself shows the lamp as on before it is
  // pressed.
  await phone.getByRole('switch', { name: 'Desk lamp', checked: true }).click()
  await expect.poll(() => params('Desk lamp').switch).toBe('off')
  await goHome(opened)
  await waitForAllWidgets(false)
})

test('a widget has the buttons of its device, and switches only what was pressed', async () => {
  const opened = await openSignedIn()
  const { home } = opened
  // The widget is found by its position among those of its kind, so it stays valid while later
  // ones are added after it.
  const strip = await placeWidget(opened, 'One device', ['Speakers'])
  await findKey(strip, 'Speakers', true).click()
  await expect
    .poll(() => params('Power strip').switches.map((one: { switch: string }) => one.switch))
    .toEqual(Array(4).fill('off'))
  await findKey(strip, 'Speakers', false).click()
  // The speakers are outlet 1 of the strip, the second of its four.
  await expect.poll(() => params('Power strip').switches[1].switch).toBe('on')

  // its program is still running while the next ones are placed
  Object.assign(params('Fan light'), {
    switches: ['off', 'on', 'on', 'off'].map((word, outlet) => ({ outlet, switch: word })),
  })
  const fan = await placeWidget(opened, 'One device', ['Fan light'], 'Workbench')
  // The widget still believes off, on, on, off. Pressing the middle key must send outlet 1 alone,
  // giving on, off, on, off; sending all the states it knows would turn outlet 0 off again.
  params('Fan light').switches[0].switch = 'on' // at the wall, and the widget hasn't heard of it
  await findKey(fan, 'Fan light, Middle', true).click()
  await findKey(fan, 'Fan light, Middle', false).waitFor()
  await expect
    .poll(() => params('Fan light').switches.map((one: { switch: string }) => one.switch))
    .toEqual(['on', 'off', 'on', 'off'])

  const exclusive = await placeWidget(opened, 'One device', ['Ceiling lights'])
  await findKey(exclusive, 'Film', false).click()
  // Nobody pressed this key: turning one channel on has turned the other off, and the widget must
  // show that too.
  await findKey(exclusive, 'Reading', false).waitFor()
  await expect
    .poll(() => params('Ceiling lights').switches.slice(0, 2))
    .toMatchObject([{ switch: 'off' }, { switch: 'on' }])

  const blind = await placeWidget(opened, 'One device', ['Blind'])
  for (const [button, turn] of [
    ['Open', 1],
    ['Stop', 0],
    ['Close', 2],
  ] as const) {
    await findKey(blind, `Blind, ${button}`).click()
    await expect.poll(() => params('Blind').motorTurn).toBe(turn)
  }

  await home.getByRole('button', { name: 'Orvane' }).click()
  await opened.phone.getByRole('tab', { name: 'Home' }).waitFor()
  await goHome(opened)
  // The speakers were left on by the second press above. The oldest widget must still work after
  // three more were placed and the app was opened again.
  await findKey(strip, 'Speakers', true).click()
  await expect.poll(() => params('Power strip').switches[1].switch).toBe('off')
  await expect.poll(() => home.getByRole('article').count()).toBe(4)
})

test('a widget can run a scene and shows if it was renamed or deleted; other widgets show readings, which a press updates', async () => {
  const opened = await openSignedIn()
  const { phone, home } = opened
  await startPlacing(opened, 'Scene')
  await chooseItem(opened, 'Good night')
  // The list for a scene widget must not offer this device.
  await expect.poll(() => phone.getByRole('radio', { name: called('Hub lamp') }).count()).toBe(0)
  await saveWidget(opened)
  const scene = home.getByRole('article').first()
  // Turned on first, so that the lamp going off can only come from the scene.
  params('Desk lamp').switch = 'on'
  await findKey(scene, 'Good night').click()
  await expect.poll(() => params('Desk lamp').switch).toBe('off')
  const other = await placeWidget(opened, 'Scene', ['Tea time'])

  const openSceneEditor = async (name: string) => {
    await home.getByRole('button', { name: 'Orvane' }).click()
    await phone.getByRole('tab', { name: 'Scenes' }).click()
    const button = phone.getByRole('button', { name: `Edit ${name}`, exact: true })
    // The row may not be rendered until the list is scrolled near it, so the other edit buttons
    // serve as steps on the way.
    await (await scrollToRow(phone.getByRole('button', { name: /^Edit / }), button)).click()
    await phone.getByRole('heading', { name: 'Edit scene' }).waitFor()
  }
  const renameScene = async (from: string, to: string) => {
    await openSceneEditor(from)
    await phone.getByLabel('Scene name').fill(to)
    await phone.getByRole('button', { name: 'Save', exact: true }).last().click()
    // Waits until the app is back on its tabs, so that the save is finished before the app is
    // left.
    await phone.getByRole('tab', { name: 'Scenes' }).waitFor()
    await goHome(opened)
  }
  await renameScene('Good night', 'Sleep well')
  // The widget is held by its place on the page and not by the scene's name, so the same locator
  // still finds it after the change.
  await findKey(scene, 'Sleep well').waitFor()
  await openSceneEditor('Sleep well')
  await phone.getByRole('button', { name: 'Delete', exact: true }).last().click()
  await phone.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await phone.getByRole('tab', { name: 'Scenes' }).waitFor()
  await goHome(opened)
  await scene.getByText('No longer exists').waitFor()
  await renameScene('Tea time', 'Coffee time')
  await findKey(other, 'Coffee time').waitFor()
  // Another scene's change refreshes the widgets again, and the deleted one must not come back.
  await scene.getByText('No longer exists').waitFor()

  const air = await placeWidget(opened, 'Readings', ['Cabin air'], 'Lake cabin')
  await air.getByText('16.4 ℃').waitFor()
  // The reading is in hundredths of a degree: 2345 is shown as 23.4.
  Object.assign(params('Cabin air'), { temperature: 2345 })
  const refreshWidget = (widget: Locator) => widget.getByRole('button', { name: /, Refresh$/ }).click()
  await refreshWidget(air)
  await air.getByText('23.4 ℃').waitFor()
  // A reading that is missing altogether must give dashes, and not the last known number.
  delete params('Cabin air').temperature
  await refreshWidget(air)
  await air.getByText('-- ℃').waitFor()

  const door = await placeWidget(opened, 'Readings', ['Front door'])
  const time = door.getByText(/\d{4}\.\d\d\.\d\d/)
  const before = await time.textContent()
  // The same moment, written in ISO form. The widget must accept this form and show the same text
  // as before.
  params('Front door').actionTime = new Date(params('Front door').actionTime).toISOString()
  params('Front door').switch = 'on'
  await refreshWidget(door)
  await door.getByText('Open').waitFor()
  await expect.poll(() => time.textContent()).toBe(before)
})
