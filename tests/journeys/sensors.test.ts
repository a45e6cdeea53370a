/*
 * Checks how the app deals with sensors, doorbells and radars: what they report, how their
 * settings are stored, and how their records are shown and deleted. Events come from the
 * simulator, either as a plain report of new params or through a command of its panel, while the
 * app is open on the device's page. Settings take the other way: the test changes them on the
 * screen and polls the device's params. Some doorbell tests also hold back or delay its answers,
 * to see what happens to presses made in the meantime.
 */
import { expect, test } from 'vitest'
import { panelCommands } from '../../simulator/panel/commands'
import { beginAutomation, openDevice, openHome, press } from './atHome'
import { called, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
/**
 * Reads the params afresh at each call, which is what makes it fit for polling.
 */
const paramsOf = (name: string) => find(name).itemData['params']
const runPanelCommand = (command: string, name: string, fields: object = {}) =>
  panelCommands[command]!(simulator.world, { id: find(name).itemData['deviceid'], ...fields })

test('when a motion sensor reports movement, its page and history show it, and an automation turns on a light', async () => {
  const phone = await openHome(simulator)
  // Takes the last button of this name, as more than one can be in the page at a time. The test
  // needs it four times: for the trigger, the action, the whole scene and its name.
  const save = () => phone.getByRole('button', { name: 'Save', exact: true }).last().click()
  await beginAutomation(phone, 'Hall', 'Hall movement')
  await phone.getByRole('radio', { name: 'Movement', exact: true }).click()
  await save()
  await press(phone, 'Add an action')
  await press(phone, 'Control a device')
  await press(phone, 'Desk lamp')
  // “On” is already chosen when the page opens, so the action can be saved as it is.
  await phone.getByRole('radio', { name: called('On'), checked: true }).waitFor()
  await save()
  await phone.getByText('Turn on Desk lamp').waitFor()
  await save()
  await phone.getByLabel('Scene name').fill('Light when someone comes near')
  await save()
  await phone.getByText(/^Hall movement: Movement/).waitFor()
  await phone.getByRole('tab', { name: 'Home' }).click()

  // Off before the sensor reports, so that “on” below can come only from the automation.
  simulator.world.report(find('Desk lamp'), { switch: 'off' })
  await openDevice(phone, 'Hall', 'Hall movement')
  await phone.getByText('No movement').last().waitFor()
  await settle(phone)
  runPanelCommand('sense', 'Hall movement', { isTriggered: true })
  // An exact match is needed: otherwise “Movement” would also be found within “No movement”, and
  // the wait would end at once.
  await phone.getByText('Movement', { exact: true }).last().waitFor()
  await expect.poll(() => paramsOf('Desk lamp').switch).toBe('on')
  await press(phone, 'History')
  await phone.getByRole('heading', { name: 'Today' }).waitFor()
  // The first press brings up a question, and the second one, on a button of the same name,
  // confirms it.
  await press(phone, 'Delete history')
  await press(phone, 'Delete history')
  await phone.getByText('Nothing recorded yet').waitFor()
  await phone.getByRole('button', { name: 'Back' }).last().click()
  await expect.poll(() => phone.getByText('Today', { exact: true }).count()).toBe(0) // nor does its page list any
})

test('a doorbell finds two new accessories, and then has no room for more', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Conservatory room', 'Doorbell')
  const add = phone.getByRole('button', { name: 'Add', exact: true })
  let letDoorbellAnswer = () => {}
  // The doorbell's answer waits for this promise. A promise runs its function at once, so
  // `letDoorbellAnswer` is already the real one before the button is pressed.
  find('Doorbell').held = new Promise((done) => (letDoorbellAnswer = done))
  await add.click()
  await add.click() // nothing seems to happen: the first press still counts
  // Cleared before the answer is released, so that later requests have nothing to wait for.
  find('Doorbell').held = undefined
  letDoorbellAnswer()
  await phone.getByText('Accessories found: 2').waitFor()
  await phone.getByRole('button', { name: 'Done', exact: true }).click()
  // The same button as before, but with the two new accessories there is no place left.
  await phone.getByRole('button', { name: 'Add', exact: true }).click()
  await phone.getByText('A doorbell can have up to 16 accessories').waitFor()
})

test('two quiet times of a doorbell can be turned off right after each other, though it answers slowly', async () => {
  const phone = await openHome(simulator)
  const slot = { enable: true, cycle: '1,2,', type: 'allDay' }
  simulator.world.report(find('Doorbell'), {
    doNotDisturbTimeSlots: ['a1b2c3', 'd4e5f6'].map((id) => ({ ...slot, id })),
  })
  await openDevice(phone, 'Conservatory room', 'Doorbell')
  await phone.getByRole('button', { name: 'Settings' }).last().click()
  await phone.getByRole('button', { name: called('Do not disturb') }).click()
  // Slowed down only now, so that the pages above open at normal speed.
  find('Doorbell').delay = 1200
  // Doesn't ask for the checked state. With it, the first switch would drop out once it's off, and
  // `last()` and `first()` would no longer mean fixed rows.
  const on = phone.getByRole('switch', { name: 'Use this quiet time' })
  await on.first().click()
  // Pressed while the first change is still unanswered. Both times are in one list, so if the app
  // built the second change on the old list, the first quiet time would be turned on again: [true,
  // false] instead of two times false.
  await on.last().click()
  const getQuietTimeStates = () =>
    paramsOf('Doorbell').doNotDisturbTimeSlots.map(({ enable }: { enable: boolean }) => enable)
  await expect.poll(getQuietTimeStates).toEqual([false, false])
  find('Doorbell').delay = 0
})

test('trying a chime doesn’t change the doorbell’s setting until it’s saved', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Conservatory room', 'Doorbell')
  const openChimeSettings = async () => {
    await phone.getByText('Bell button 1', { exact: true }).click()
    await phone.getByText('Chime settings', { exact: true }).click()
  }
  const message = phone.getByLabel('Message text')
  await openChimeSettings()
  await phone.getByRole('radio', { name: 'Message' }).click()
  await message.fill('At the gate')
  await phone.getByRole('button', { name: 'Save' }).click()
  // The message has to be stored on the doorbell first, as it's the setting that the trial below
  // must leave alone.
  await expect.poll(() => paramsOf('Doorbell').a1).toMatchObject({ capability: 'message' })
  await settle(phone)

  await openChimeSettings()
  await phone.getByRole('radio', { name: /Bell$/ }).click()
  await phone
    .getByRole('button', { name: called('Bell') })
    .last()
    .click()
  // Picks another chime, but nothing is saved after it.
  await phone.getByText('Bell 3', { exact: true }).click()
  await settle(phone)
  await phone.getByRole('button', { name: 'Back' }).last().click()
  // The first “Back” leaves the list of chimes, the second the settings. As there are unsaved
  // changes, the app asks, and “Leave” drops them.
  await phone.getByRole('button', { name: 'Back' }).last().click()
  await phone.getByRole('button', { name: 'Leave' }).click()
  await openChimeSettings()
  await expect.poll(() => message.inputValue()).toBe('At the gate')
})

test('a door sensor that was taken off the door says so, until the door moves again', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Hall', 'Front door')
  // The page must show its normal state first, so that what follows is known to come from the
  // report.
  await phone.getByText('Disarmed', { exact: true }).waitFor()
  await settle(phone)
  simulator.world.report(find('Front door'), { type: '6' })
  const removed = phone.getByText('Removed from the door', { exact: true })
  await expect.poll(() => removed.count()).toBe(2) // its state, and a record
  runPanelCommand('sense', 'Front door', { isTriggered: true })
  await phone.getByText('Opened', { exact: true }).first().waitFor()
  // The state now says “Opened”, while the record of the removal stays in the list: one of the two
  // texts is left.
  await expect.poll(() => removed.count()).toBe(1)
})

test('a radar acts within certain hours, and its log of alarms can be emptied', async () => {
  const phone = await openHome(simulator)
  const save = () => phone.getByRole('button', { name: 'Save', exact: true }).last().click()
  await openDevice(phone, 'Utility room', 'Cloakroom light')
  await press(phone, 'Radar')
  await press(phone, 'Light when someone comes near')
  await press(phone, 'After the last movement')
  // `nth` counts from 0, so this is the second slider. One step on it leads to the 91 polled
  // below.
  await phone.getByRole('slider').nth(1).press('ArrowUp')
  await press(phone, 'Confirm')
  await expect.poll(() => paramsOf('Cloakroom light').inductiveMode.dTime).toBe(91)
  await press(phone, 'Active time')
  await phone.getByRole('switch', { name: 'All day' }).click()
  await press(phone, 'At set times')
  // At set times, the second range starts switched off. The test leaves it so and expects exactly
  // this in the stored params.
  await phone.getByRole('switch', { name: 'Time range 2', checked: false }).waitFor()
  await save()
  await phone.getByText('00:00 – 23:59', { exact: true }).waitFor()
  // The first “Save” took over the hours, and this one closes the page around them. The params are
  // polled only after both.
  await save()
  const getActiveTimes = () => paramsOf('Cloakroom light').inductiveMode.effectives[0]
  await expect.poll(getActiveTimes).toMatchObject({ enabled: 1, effIndex: [{ enabled: 1 }, { enabled: 0 }] })

  await settle(phone)
  await phone.getByRole('button', { name: 'Back' }).last().click()
  await press(phone, 'Alarm')
  await press(phone, 'Alarm log')
  await phone.getByText('Someone came by').first().waitFor()
  await press(phone, 'Delete history')
  await press(phone, 'Delete history')
  await phone.getByText('Nothing recorded yet').waitFor()
})
