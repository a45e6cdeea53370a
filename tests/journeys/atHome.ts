import type { Page } from 'playwright-core'
import { called, scrollTo, type useSimulator } from './phone'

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
