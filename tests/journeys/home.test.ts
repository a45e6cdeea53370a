import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { panelCommands } from '../../simulator/panel/commands'
import { signIn, useSimulator } from './phone'

const simulator = useSimulator()
const find = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!
const press = (phone: Page, name: string) => phone.getByRole('button', { name, exact: true }).click()
const chooseMore = async (phone: Page, entry: string) => {
  await phone.waitForTimeout(300) // presses that come closer together count as one
  await press(phone, 'More')
  await phone.getByRole('menuitem', { name: entry }).click()
}

test('the guide shows once; the room and the style stay as they were chosen', async () => {
  const phone = await simulator.openHome()
  await press(phone, 'Next')
  await press(phone, 'Got it')
  await phone.getByRole('tab', { name: 'Kitchen' }).click()
  await press(phone, 'Show as cards')
  await phone.reload()
  await phone.getByRole('tab', { name: 'Kitchen', selected: true }).waitFor()
  await phone.getByRole('button', { name: 'Kettle, details' }).waitFor()
  await phone.getByRole('button', { name: 'Show as a list' }).waitFor()
  expect(await phone.getByRole('button', { name: 'Desk lamp, details' }).count()).toBe(0)
  expect(await phone.getByRole('dialog').count()).toBe(0)
})

test('a switch in the list and the device itself always agree', async () => {
  const phone = await simulator.openHome()
  const lamp = find('Desk lamp')
  const control = phone.getByRole('switch', { name: 'Desk lamp' })
  await control.click()
  await phone.getByRole('switch', { name: 'Desk lamp', checked: true }).waitFor()
  expect(lamp.itemData['params'].switch).toBe('on')

  simulator.world.report(lamp, { switch: 'off' })
  await phone.getByRole('switch', { name: 'Desk lamp', checked: false }).waitFor()

  lamp.fault = 'refuse'
  await control.click()
  await phone.getByRole('alert').first().waitFor()
  expect(await control.getAttribute('aria-checked')).toBe('false')
  lamp.fault = undefined
})

test('finds and hides devices', async () => {
  const phone = await simulator.openHome()
  await chooseMore(phone, 'Hide offline devices')
  await phone.getByRole('button', { name: 'Bedside lamp, details' }).waitFor({ state: 'detached' })
  await chooseMore(phone, 'Search')
  const field = phone.getByPlaceholder('Search this home')
  await field.fill('BEDSIDE')
  await phone.getByRole('button', { name: 'Bedside lamp, details' }).waitFor()
  await field.fill('no such thing')
  await phone.getByText('No device with this name').waitFor()
  await press(phone, 'Cancel')
  await phone.getByRole('tab', { name: 'All', exact: true }).waitFor()
})

test('a home that doesn’t load says so, and loads when asked again', async () => {
  const phone = await simulator.openPhone()
  panelCommands['homeFaults']!(simulator.world, { loads: 2 })
  await signIn(phone)
  await press(phone, 'Try again')
  await phone.getByRole('button', { name: 'Desk lamp, details' }).waitFor()
})
