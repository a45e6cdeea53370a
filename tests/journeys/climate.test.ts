import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { panelCommands } from '../../simulator/panel/commands'
import { useSimulator } from './phone'

const simulator = useSimulator()
const find = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!
const paramsOf = (name: string) => find(name).itemData['params']

/** The guide has been read. */
async function openHome(): Promise<Page> {
  const phone = await simulator.openHome()
  for (const name of ['Next', 'Got it']) await phone.getByRole('button', { name, exact: true }).click()
  return phone
}
async function openDevice(phone: Page, room: string, name: string): Promise<void> {
  await phone.getByRole('tab', { name: room }).click()
  await phone.getByRole('button', { name: `${name}, details` }).click()
}

test('a fan starts at 30 degrees, set in Fahrenheit', async () => {
  const phone = await openHome()
  await openDevice(phone, 'Bedroom', 'Ceiling fan')
  await phone.getByRole('button', { name: /^Temperature 23.5 ℃/ }).click()
  await phone.getByRole('button', { name: /^Temperature 74.3 ℉/ }).waitFor()

  await phone.getByRole('button', { name: 'Automatic control' }).click()
  await phone.getByRole('button', { name: 'Temperature above' }).click()
  await phone.getByRole('textbox', { name: 'Temperature above' }).fill('86')
  await phone.getByText('Save').last().click()
  await phone.getByText('86℉ · On').waitFor()
  await phone.getByText('Save').last().click()
  await phone.getByText(/Inching doesn.t work with automatic control/).waitFor()
  await phone.getByRole('button', { name: 'Confirm' }).click()
  await phone.getByText('When temperature is above 86℉: on').waitFor()
  expect(paramsOf('Ceiling fan')).toMatchObject({
    pulse: 'off',
    mainSwitch: 'on',
    targets: [{ targetHigh: 30 }, { targetLow: 30 }],
  })

  simulator.world.report(find('Ceiling fan'), { currentTemperature: 31 })
  await phone.getByRole('switch', { name: 'Ceiling fan', checked: true }).waitFor()
  await phone.getByText('Automatic', { exact: true }).waitFor()
})

test('a rule keeps its hours when its limit changes, and the history is there without the cloud', async () => {
  const phone = await openHome()
  const before = structuredClone(paramsOf('Greenhouse').autoControl[1])
  await openDevice(phone, 'Conservatory room', 'Greenhouse')
  await phone.getByRole('slider', { name: 'History, Temperature' }).waitFor()

  await phone.getByRole('button', { name: 'Rules' }).click()
  await phone.getByRole('button', { name: '22:00-(+1)06:00' }).click()
  await phone.getByRole('button', { name: 'Humidity above' }).click()
  await phone.getByRole('textbox', { name: 'Humidity above' }).fill('75')
  await phone.getByText('Save').last().click()
  await phone.getByText('75％RH · On').waitFor()
  await phone.getByText('Save').last().click()
  await phone.getByText('When humidity is above 75％RH: on').waitFor()
  expect(paramsOf('Greenhouse').autoControl[1]).toEqual({
    ...before,
    targets: [{ ...before.targets[0], high: 75 }, before.targets[1]],
  })

  panelCommands['climateHistory']!(simulator.world, { answer: 'error' })
  await phone.reload()
  await openDevice(phone, 'Conservatory room', 'Greenhouse')
  await phone.getByText(/^As of/).waitFor()
  await phone.getByRole('slider', { name: 'History, Temperature' }).click()
  await phone.getByRole('tab', { name: 'Month', exact: true }).click()
  await phone.getByText('Highest').first().waitFor()
})

test('an automation waits for a difference to a device of another home', async () => {
  const phone = await openHome()
  const press = (name: string | RegExp) => phone.getByRole('button', { name }).last().click()
  const save = () => phone.getByRole('button', { name: 'Save', exact: true }).last().click()
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('tab', { name: 'Automations' }).click()
  await press('New scene')
  await press('Add a condition')
  await press('A device changes')
  await phone.getByRole('tab', { name: 'Conservatory room' }).last().click()
  await press('Greenhouse')
  await phone.getByRole('textbox', { name: 'Temperature, At least' }).fill('20')
  await phone.getByRole('textbox', { name: 'Temperature, At most' }).fill('30')
  await phone.getByRole('button', { name: 'Compare with another device' }).first().click()
  await press('Compared with')
  await press(/^Maple Street/)
  await phone.getByText('Lake cabin').last().click()
  await phone.getByRole('radio', { name: 'Cabin air' }).click()
  await save()
  await save()
  await phone.getByText('Temperature difference to Cabin air at least 2 ℃').waitFor()
  await save()
  await phone.getByText(/Temperature 20 to 30 ℃/).waitFor()
})

test('a radiator stays off, and heats on the morning that its week says', async () => {
  const phone = await openHome()
  await openDevice(phone, 'Bedroom', 'Bedroom radiator')
  await phone.getByRole('button', { name: 'More' }).click()
  await phone.getByText('21.5°C').waitFor()
  await phone.getByRole('button', { name: 'Manual' }).click()
  await phone.getByRole('radio', { name: 'Off' }).click()
  await phone.getByRole('button', { name: 'Off' }).waitFor()
  await phone.waitForTimeout(2500)
  expect(paramsOf('Bedroom radiator')).toMatchObject({ workMode: '1', manTargetTemp: 210 })

  await phone.getByRole('button', { name: 'Off' }).click()
  await phone.getByRole('radio', { name: 'Automatic' }).click()
  await phone.getByRole('button', { name: 'Weekly schedule' }).click()
  await phone.getByRole('button', { name: '06:30', exact: true }).click()
  await phone.getByRole('slider').nth(0).press('ArrowDown')
  await phone.getByRole('button', { name: 'Save', exact: true }).last().click()
  await phone.getByRole('button', { name: /^0[57]:30$/ }).waitFor()
  await phone.getByRole('radio', { name: 'Mon' }).click({ delay: 800 })
  await phone.getByRole('checkbox', { name: 'Tue' }).click()
  await phone.getByRole('checkbox', { name: 'Wed' }).click()
  await phone.getByRole('button', { name: 'Confirm' }).click()
  await phone.getByRole('button', { name: 'Save', exact: true }).last().click()
  await phone.getByRole('button', { name: 'More' }).waitFor()
  const { mon, tues, wed, thur } = paramsOf('Bedroom radiator')
  expect([tues, wed, thur === mon]).toEqual([mon, mon, false])
})

test('a sensor’s hundredths stand in the list as degrees', async () => {
  const phone = await openHome()
  await phone
    .getByRole('button', { name: /Maple Street/ })
    .first()
    .click()
  await phone.getByText('Workbench', { exact: true }).last().click()
  await phone.getByText('-5.1℃').waitFor()
})
