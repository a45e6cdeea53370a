/*
 * Drives a phone through the panel's own pages and checks the results in the panel's record, not
 * just on the screen. The record keeps numbered lists for device and scene pages, separate lists
 * for energy devices and web pages, and one list of what is shown, which has to follow when a page
 * gets content. Both journeys build on their own earlier steps, so a changed step shifts the lists
 * expected further down.
 */
import { expect, test } from 'vitest'
import { goBack, openDevice, openHome, press, worldOf } from './atHome'
import { failures, panel } from './largePanel'
import { called, settle, useSimulator } from './phone'

const simulator = useSimulator()
const { idOf, read, act } = worldOf(simulator)
const readFailure = failures(simulator)

test('a page of the panel is filled, sorted, named and moved; the others stay as they are', async () => {
  const phone = await openHome(simulator)
  const [lamp, hall, heater] = ['Desk lamp', 'Hall switch', 'Fan heater'].map(idOf) as [string, string, string]
  // Gives page 1 the heater and leaves page 3 empty, so that both can be seen to stay untouched
  // while page 2 is filled.
  act('report', { id: idOf(panel), params: { screenList1: [heater], screenName1: 'Warm', screenList3: [] } })
  await openDevice(phone, 'Office', panel)
  await press(phone, 'Devices on the panel')
  await press(phone, 'Page 2')
  await press(phone, 'Add or remove')
  // The heater already stands on page 1, so page 2 shows it but doesn't let it be ticked.
  await phone.getByRole('checkbox', { name: called('Fan heater'), disabled: true }).waitFor()
  for (const name of ['Desk lamp', 'Hall switch']) await phone.getByRole('checkbox', { name: called(name) }).click()
  const field = phone.getByLabel('Page name')
  await field.fill('Fifteen letters')
  // The text has exactly 15 characters, and the x typed at its end has to be dropped.
  await field.press('End')
  await field.press('x')
  await expect.poll(() => field.inputValue()).toBe('Fifteen letters')
  await press(phone, 'Save')
  const pages = () => [1, 2, 3].map((page) => read(panel)[`screenList${page}`])
  await expect.poll(pages).toEqual([[heater], [lamp, hall], []])
  await expect.poll(() => read(panel)['screenName2']).toBe('Fifteen letters')
  // Names here lag one behind the lists: thingList belongs to screenList1 and thingList1 to
  // screenList2. Page 3 is empty and isn't listed.
  await expect.poll(() => read(panel)['showablePannels']).toEqual(['thingList', 'thingList1'])

  await settle(phone)
  const centre = async (name: string) => {
    const { x, y, width, height } = (await phone.getByRole('button', { name, exact: true }).last().boundingBox())!
    return [x + width / 2, y + height / 2] as const
  }
  const drag = async (from: string, to: string) => {
    // Both points are measured before the button goes down, because rows can shift while one is
    // carried.
    const [start, end] = [await centre(from), await centre(to)]
    await phone.mouse.move(...start)
    await phone.mouse.down()
    await phone.waitForTimeout(400)
    await phone.mouse.move(end[0], end[1], { steps: 8 })
    await phone.mouse.up()
  }
  await drag('Hall switch', 'Desk lamp')
  await expect.poll(pages).toEqual([[heater], [hall, lamp], []])

  await settle(phone)
  act('network', { host: new URL(phone.url()).host, network: 'none' })
  await phone.waitForTimeout(500)
  await drag('Desk lamp', 'Hall switch')
  await phone.getByText('No internet connection').first().waitFor()
  // Without a network the move fails, and the panel's order has to stay as it was.
  await expect.poll(pages).toEqual([[heater], [hall, lamp], []])
  act('network', { host: new URL(phone.url()).host, network: 'wifi' })
  await settle(phone)
  simulator.forgetProblems()

  await press(phone, 'Move to another page')
  await phone.getByRole('checkbox', { name: called('Hall switch') }).click()
  await press(phone, 'Move to')
  await press(phone, 'Page 3')
  await expect.poll(pages).toEqual([[heater], [lamp], [hall]])

  // all pages in one list
  await goBack(phone)
  // This list covers all device pages at once: unticking the hall switch takes it off page 3, and
  // the newly ticked stairs switch lands on page 1 behind the heater.
  await press(phone, 'Add or remove')
  for (const name of ['Hall switch', 'Stairs switch']) await phone.getByRole('checkbox', { name: called(name) }).click()
  await press(phone, 'Save')
  await expect.poll(pages).toEqual([[heater, idOf('Stairs switch')], [lamp], []])
})

test('scenes, consumption and web pages stand on the panel, too', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Office', panel)
  await press(phone, 'Scenes on the panel')
  await press(phone, 'Page 1')
  await press(phone, 'Add or remove')
  await phone.getByRole('checkbox', { name: called('Good morning') }).click()
  await press(phone, 'Save')
  // Scene page 1 is stored as screenList4, after the three lists for devices.
  await expect.poll(() => read(panel)['screenList4']).toHaveLength(1)
  await expect.poll(() => read(panel)['showablePannels']).toContain('sceneList')
  await phone.getByRole('button', { name: 'Good morning', exact: true }).waitFor()
  for (let page = 0; page < 2; page++) await goBack(phone)

  await press(phone, 'Energy on the panel')
  await press(phone, 'Add or remove')
  await phone.getByRole('checkbox', { name: called('Dishwasher') }).waitFor()
  // Nothing is ticked yet, so saving has to be refused with a message.
  await press(phone, 'Save')
  await readFailure(phone, 'Choose a device')
  await phone.getByRole('checkbox', { name: called('Dishwasher') }).click()
  await press(phone, 'Save')
  await expect.poll(() => read(panel)['energyDevices']).toEqual([{ recordId: expect.any(String), uiid: 32 }])
  await expect.poll(() => read(panel)['showablePannels']).toContain('energy')
  await phone.getByRole('button', { name: 'Dishwasher', exact: true }).waitFor()
  await goBack(phone)

  await press(phone, 'Web pages')
  await press(phone, 'Add')
  await phone.getByRole('textbox', { name: 'Name' }).fill('Trains')
  await phone.getByRole('textbox', { name: 'Address' }).fill('ftp://example.org')
  await press(phone, 'Save')
  await readFailure(phone, 'This is no web address')
  // An address without a scheme is accepted and saved with https in front, whereas ftp was turned
  // down.
  await phone.getByRole('textbox', { name: 'Address' }).fill('example.org')
  await press(phone, 'Save')
  await expect
    .poll(() => read(panel)['websites'])
    .toEqual([{ id: expect.any(String), name: 'Trains', url: 'https://example.org' }])
  await expect.poll(() => read(panel)['showablePannels']).toContain('web')
  await press(phone, 'Trains')
  await press(phone, 'Delete')
  await phone.getByText('Delete Trains?').waitFor()
  await press(phone, 'Delete')
  await expect.poll(() => read(panel)['websites']).toEqual([])
})
