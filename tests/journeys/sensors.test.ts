import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { panelCommands } from '../../simulator/panel/commands'
import { called, settle, useSimulator } from './phone'

const simulator = useSimulator()
const find = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!
const paramsOf = (name: string) => find(name).itemData['params']
const act = (command: string, name: string, fields: object = {}) =>
  panelCommands[command]!(simulator.world, { id: find(name).itemData['deviceid'], ...fields })

/** The guide has been read. */
async function openHome(): Promise<Page> {
  const phone = await simulator.openHome()
  for (const name of ['Next', 'Got it']) await phone.getByRole('button', { name: called(name) }).click()
  return phone
}
async function openDevice(phone: Page, room: string, name: string): Promise<void> {
  await phone.getByRole('tab', { name: room }).click()
  const card = phone.getByRole('button', { name: `${name}, details` })
  await phone.mouse.move(195, 600)
  // a long room isn't drawn whole
  for (let turns = 0; turns < 12 && !(await card.isVisible()); turns++) {
    await phone.waitForTimeout(300)
    await phone.mouse.wheel(0, 400)
  }
  await card.click()
}

test('somebody passes: the page moves, the history has it, and an automation switches the light', async () => {
  const phone = await openHome()
  const press = (name: string | RegExp) => phone.getByRole('button', { name }).last().click()
  const save = () => phone.getByRole('button', { name: 'Save', exact: true }).last().click()
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('tab', { name: 'Automations' }).click()
  await press('New scene')
  await press('Add a condition')
  await press('A device changes')
  await phone.getByRole('tab', { name: 'Hall' }).last().click()
  await press('Hall movement')
  await phone.getByRole('radio', { name: 'Movement, Movement' }).click()
  await save()
  await press('Add an action')
  await press('Control a device')
  await press('Desk lamp')
  await phone.getByRole('radio', { name: called('On'), checked: true }).waitFor()
  await save()
  await phone.getByText('Turn on Desk lamp').waitFor()
  await save()
  await phone.getByLabel('Scene name').fill('Light for who comes')
  await save()
  await phone.getByText(/^Hall movement: Movement/).waitFor()
  await phone.getByRole('tab', { name: 'Home' }).click()

  simulator.world.report(find('Desk lamp'), { switch: 'off' })
  await openDevice(phone, 'Hall', 'Hall movement')
  await phone.getByText('No movement').last().waitFor()
  await settle(phone)
  act('sense', 'Hall movement', { isTriggered: true })
  await phone.getByText('Movement', { exact: true }).last().waitFor()
  await expect.poll(() => paramsOf('Desk lamp').switch).toBe('on')
  await press('History')
  await phone.getByRole('heading', { name: 'Today' }).waitFor()
  await press('Delete history')
  await press('Delete history')
  await phone.getByText('Nothing has happened yet').waitFor()
})

test('a doorbell finds two accessories, and then has no room for more', async () => {
  const phone = await openHome()
  await openDevice(phone, 'Conservatory room', 'Doorbell')
  await phone.getByRole('button', { name: 'Add', exact: true }).click()
  await phone.getByText('2 new devices found').waitFor()
  await phone.getByRole('button', { name: 'Done', exact: true }).click()
  await phone.getByRole('button', { name: 'Add', exact: true }).click()
  await phone.getByText('A doorbell takes 16 accessories at most').waitFor()
})

test('a radar acts within certain hours, and its log of alarms can be emptied', async () => {
  const phone = await openHome()
  const press = (name: string | RegExp) => phone.getByRole('button', { name }).last().click()
  const save = () => phone.getByRole('button', { name: 'Save', exact: true }).last().click()
  await openDevice(phone, 'Utility room', 'Cloakroom light')
  await press('Radar')
  await press('Light for who comes')
  await press('After the last movement')
  await phone.getByRole('slider').nth(1).press('ArrowUp')
  await save()
  await expect.poll(() => paramsOf('Cloakroom light').inductiveMode.dTime).toBe(91)
  await press('Active time')
  await phone.getByRole('switch', { name: 'All day' }).click()
  await press('Certain hours')
  await phone.getByRole('switch', { name: 'Hours 2' }).click()
  await save()
  await phone.getByText('00:00 – 23:59', { exact: true }).waitFor()
  await save()
  const getEffective = () => paramsOf('Cloakroom light').inductiveMode.effectives[0]
  await expect.poll(getEffective).toMatchObject({ enabled: 1, effIndex: [{ enabled: 1 }, { enabled: 0 }] })

  await settle(phone)
  await phone.getByRole('button', { name: 'Back' }).last().click()
  await press('Alarm')
  await press('Alarm log')
  await phone.getByText('Somebody came by').first().waitFor()
  await press('Delete history')
  await press('Delete history')
  await phone.getByText('Nothing has happened yet').waitFor()
})
