import type { Page } from 'playwright-core'
import { panelCommands } from '../../simulator/panel/commands'
import type { Params } from '../../simulator/world/types'
import { called, scrollTo, settle, type useSimulator } from './phone'

/** A phone in one of the demo account's homes, past the guide. */
export async function openHome(
  simulator: ReturnType<typeof useSimulator>,
  home = 'Maple Street',
  options?: Parameters<typeof simulator.openHome>[0],
): Promise<Page> {
  const { homes, accounts } = simulator.world
  const { id, owner } = homes.find(({ name }) => name === home)!
  accounts.find(({ apikey }) => apikey === owner)!.currentFamilyId = id
  const phone = await simulator.openHome(options)
  for (const name of ['Next', 'Got it']) await phone.getByRole('button', { name: called(name) }).click()
  return phone
}

export async function openDevice(phone: Page, room: string, name: string): Promise<void> {
  await phone.getByRole('tab', { name: room, exact: true }).click()
  await (await scrollTo(phone, phone.getByRole('button', { name: `${name}, details`, exact: true }))).click()
}

/** The simulated world by the names that things have there: what they are like, and what is done to them. */
export function worldOf(simulator: ReturnType<typeof useSimulator>) {
  const find = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!
  return {
    idOf: (name: string): string => find(name).itemData['deviceid'],
    read: (name: string): Params => find(name).itemData['params'],
    act: (command: string, fields: object = {}) => panelCommands[command]!(simulator.world, fields),
  }
}

/** The button in front, by what its name begins with. */
export const press = (phone: Page, name: string | RegExp): Promise<void> =>
  phone
    .getByRole('button', { name: called(name) })
    .last()
    .click()
export async function goBack(phone: Page): Promise<void> {
  await settle(phone)
  await phone.getByRole('button', { name: 'Back', exact: true }).last().click()
  await settle(phone)
}

/** A new automation that begins with a device; the page with what may happen there is open. */
export async function beginAutomation(phone: Page, room: string, device: string): Promise<void> {
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('tab', { name: 'Automations' }).click()
  await press(phone, 'New scene')
  await press(phone, 'Add a condition')
  await press(phone, 'A device changes')
  await phone.getByRole('tab', { name: room }).last().click()
  await press(phone, device)
}
