/*
 * Follows the widgets of the home screen through a sign-out, an interrupted choice of content and
 * a press that opens a device's page. `placeWidget` does the whole placing at once, while
 * `startPlacing`, `chooseItem` and `saveWidget` do it in steps, so that a test can leave or
 * disturb it in between. Results are read from the widgets, from the app and from the simulated
 * devices.
 */
import { expect, test } from 'vitest'
import { called, readStorage, useSimulator } from './phone'
import { chooseItem, deskOf, findKey, goHome, placeWidget, saveWidget, startPlacing } from './widgets'

const simulator = useSimulator()
const { find } = simulator
const { openSignedIn, params } = deskOf(simulator)

test('after a sign-out, widgets can’t switch the user’s devices any more', async () => {
  const opened = await openSignedIn()
  const { phone, home } = opened
  const one = await placeWidget(opened, 'One device', ['Desk lamp'])
  const small = await placeWidget(opened, 'One device, small', ['Desk lamp'])
  // Turns the lamp on. It must still be on at the end of the test, after another user has signed
  // in.
  await findKey(one, 'Desk lamp').click()
  await findKey(one, 'Desk lamp', true).waitFor()

  await home.getByRole('button', { name: 'Orvane' }).click()
  await phone.getByRole('tab', { name: 'Me', exact: true }).click()
  for (const name of ['Settings', 'Sign out']) await phone.getByRole('button', { name: called(name) }).click()
  await phone.getByRole('dialog').getByRole('button', { name: 'Sign out' }).click()
  await phone.getByRole('textbox', { name: 'Email' }).waitFor()
  await goHome(opened)
  for (const widget of [one, small]) await widget.getByText('Sign in').waitFor()
  // The widgets' access must be gone from the phone's storage too, not just from their faces.
  await expect
    .poll(() => readStorage(opened.desk).then((text) => text.includes('secure:DEVICE_REQUEST_AT')))
    .toBe(false)

  await home.getByRole('button', { name: 'Orvane' }).click()
  await phone.getByRole('textbox', { name: 'Email' }).fill('ann@orvane.test')
  await phone.getByLabel('Password', { exact: true }).fill('password1')
  await phone.getByRole('button', { name: 'Sign in', exact: true }).click()
  await phone.getByText('Ann’s hall light').waitFor()
  await goHome(opened)
  // Ann is signed in, but the lamp isn't hers, so both widgets must say so and not act for her.
  for (const widget of [one, small]) await widget.getByText('No longer exists').waitFor()
  // the program that has lived all the time, should a touch still be on its way
  const { deviceid } = find('Desk lamp').itemData
  // Starts to listen before the message is posted, so the answer can't be missed. Only a request
  // whose body names the lamp counts.
  const answer = opened.desk.waitForResponse((response) => response.request().postData()?.includes(deviceid) ?? false)
  await opened.desk.evaluate((id) => {
    const program = document.querySelector<HTMLIFrameElement>('iframe[title="Program: device"]')!.contentWindow!
    const data = { action: 'ACTION_CLICK_DEVICE_WIDGET', appWidgetId: 101, deviceid: id }
    program.postMessage({ task: 'HeadLessDeviceWidgetDispatcher', data }, location.origin)
  }, deviceid)
  // The lamp is on already, so the check below would pass at once. Only after the cloud has
  // answered does it show that the late touch changed nothing.
  await answer
  await expect.poll(() => params('Desk lamp').switch).toBe('on')
})

test('choosing a widget’s content: a slow cloud can be skipped, an abandoned choice isn’t saved, and a full phone says so', async () => {
  const opened = await openSignedIn()
  const { desk, phone, home } = opened
  // The handler neither continues nor answers the request, so it hangs for as long as the route is
  // in place.
  await desk.context().route(/\/region\//, () => undefined)
  await startPlacing(opened, 'Scene')
  await phone.getByRole('button', { name: 'Continue without waiting' }).click()
  const scene = phone.getByRole('radio') // they may have been on their way before the cloud fell silent
  await phone.getByText('This couldn’t be loaded').or(scene).first().waitFor()
  await desk.context().unroute(/\/region\//)
  // Either the loading had failed and is tried again, or the scenes were there and one gets
  // chosen. Both ways lead to a list of scenes.
  await phone.getByRole('button', { name: 'Try again' }).or(scene).first().click()
  await scene.first().waitFor()
  // Going back without saving must leave the home screen empty.
  await desk.getByRole('button', { name: 'Back', exact: true }).click()
  await home.getByText('add a widget').waitFor()

  await startPlacing(opened, 'One device')
  await chooseItem(opened, 'Desk lamp')
  await goHome(opened)
  await home.getByRole('button', { name: 'Orvane' }).click()
  // The choice was left for the home screen, which gave up the widget. Saving it afterwards must
  // explain this and not bring the widget back.
  await saveWidget(opened)
  await desk.getByRole('status').getByText('was removed from your home screen').waitFor()
  await home.getByText('add a widget').waitFor()

  await startPlacing(opened, 'One device')
  await chooseItem(opened, 'Desk lamp')
  await desk.getByText('Widgets', { exact: true }).click()
  await desk.getByRole('checkbox', { name: 'The phone has no room' }).click()
  await saveWidget(opened)
  await phone.getByRole('alert').waitFor()
  await desk.getByRole('checkbox', { name: 'The phone has no room' }).click()
  // The choice is still on the page after the failure, so it can be saved again without choosing
  // anew.
  await saveWidget(opened)
  await home.getByRole('article').waitFor()
  simulator.forgetProblems()
})

test('a press on a device’s name in a widget opens its page, also when the app was closed or the device is in another home', async () => {
  const opened = await openSignedIn()
  const { phone, home } = opened
  const lamp = await placeWidget(opened, 'One device', ['Desk lamp'])
  const openLamp = async () => {
    // Matches "On" as well as "Off" after the name, so the lamp's state doesn't matter.
    await lamp.getByRole('button', { name: /^Desk lamp, O/ }).click()
    await phone.getByRole('heading', { name: 'Desk lamp' }).waitFor()
  }
  await openLamp()
  // Leaves the app on a page of choice, so that the next press on the lamp has to lead away from
  // it.
  await startPlacing(opened, 'Scene')
  await phone.getByRole('heading', { name: /^Choose/ }).waitFor()
  await goHome(opened)
  await openLamp()
  const heater = await placeWidget(opened, 'One device', ['Cabin heater'], 'Lake cabin')
  await heater.getByRole('button', { name: /^Cabin heater, O/ }).click()
  await phone.getByText('in another home').waitFor()
  // The app must have come to the front, in place of the home screen.
  await home.waitFor({ state: 'hidden' })
})
