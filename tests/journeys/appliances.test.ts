/*
 * Plays journeys on the pages of a robot vacuum, a washing machine and a bed. Faults and the
 * washer's changes of state come in through the commands of the simulator's panel, while the
 * user's side goes through a real page. The test then compares the page's words and buttons with
 * the params of the simulated device.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { panelCommands } from '../../simulator/panel/commands'
import { openDevice, openHome, press } from './atHome'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
/** The params of a device in the simulated world. */
const paramsOf = (name: string) => find(name).itemData['params']
/** Runs a command of the simulator's panel for this device. */
const runPanelCommand = (command: string, name: string, fields: object = {}) =>
  panelCommands[command]!(simulator.world, { id: find(name).itemData['deviceid'], ...fields })

async function openDevicePage(room: string, name: string): Promise<Page> {
  const phone = await openHome(simulator)
  await openDevice(phone, room, name)
  return phone
}

test('a robot vacuum drives while the user holds the steering pad, and can be started again after a fault', async () => {
  const phone = await openDevicePage('Laundry', 'Robot')
  const steer = phone.getByRole('slider', { name: 'Steer' })
  // Playwright hovers only when the element has stopped moving, so the box measured next is the
  // final one. The mouse is then already on the pad for the press.
  await steer.hover({ position: { x: 100, y: 20 } }) // once the page stands still
  const pad = (await steer.boundingBox())!
  await phone.mouse.down()
  await expect.poll(() => paramsOf('Robot').direction).toBe('forward')
  // Moves to 60 px above the pad's upper edge with the button still down. The robot must stop
  // because the finger left the pad, so this is checked before `up`.
  await phone.mouse.move(pad.x + pad.width / 2, pad.y - 60, { steps: 4 })
  await expect.poll(() => paramsOf('Robot').direction).toBe('stop')
  await phone.mouse.up()

  await settle(phone)
  runPanelCommand('applianceFault', 'Robot', { code: 3 })
  await phone.getByText('The left wheel is stuck. Free it, then choose a mode.').waitFor()
  await phone.getByRole('radio', { name: 'Edges' }).click()
  await phone.getByRole('radio', { name: 'Edges', checked: true }).waitFor()
  await expect.poll(() => paramsOf('Robot').mode).toBe(3)
})

test('a washing machine’s page shows the time left and faults, and can delay the start', async () => {
  const phone = await openDevicePage('Laundry', 'Washer')
  await phone.getByText('2 h 5 min').waitFor()
  await settle(phone)
  // The page writes the code in hexadecimal: 26 is 16 + 10, hence E1a.
  runPanelCommand('applianceFault', 'Washer', { code: 26 })
  await phone.getByText('E1a').waitFor()
  runPanelCommand('report', 'Washer', { params: { error_code: 0, running_status: '', remain_time: 0 } })
  await press(phone, 'Delay start')
  await phone.getByRole('slider', { name: /Start in/ }).press('ArrowUp')
  await press(phone, 'Confirm')
  await expect.poll(() => paramsOf('Washer')).toMatchObject({ appointment: 'on', appointment_time: 180 })
  await phone.getByRole('button', { name: 'Cancel delay' }).waitFor()
  // The locator matches a button only while it is disabled, and `force` skips the wait for it to
  // be enabled. Neither click may change the delayed start, as the params show afterwards.
  for (const name of ['Start', 'On/off'])
    await phone.getByRole('button', { name, exact: true, disabled: true }).click({ force: true })
  await settle(phone)
  await expect.poll(() => paramsOf('Washer')).toMatchObject({ power: 'on', running_status: 'delay' })
  await press(phone, 'Cancel delay')
  await expect.poll(() => paramsOf('Washer')).toMatchObject({ appointment: 'off', appointment_time: 0 })
  await phone.getByRole('button', { name: 'Delay start', exact: true }).waitFor()
})

test('a bed’s timers can only turn it off', async () => {
  const phone = await openDevicePage('Bedroom', 'Big bed')
  await press(phone, 'Schedule')
  await press(phone, /^(Add|New)/)
  await phone.getByRole('radio', { name: /Off$/ }).waitFor()
  // A count of 0 would also be true of a page that hasn't loaded, so the Off choice is awaited
  // first.
  await expect.poll(() => phone.getByRole('radio', { name: /On$/ }).count()).toBe(0)
})
