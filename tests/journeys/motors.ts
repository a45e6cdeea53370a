import type { Locator, Page } from 'playwright-core'
import { openHome, worldOf } from './atHome'
import { scrollTo, type useSimulator } from './phone'

/** Keys stand in the middle of the rows. */
export async function open(phone: Page, name: string, room = 'Doors and curtains'): Promise<void> {
  await phone.getByRole('tab', { name: room, exact: true }).click()
  const tile = await scrollTo(phone, phone.getByRole('button', { name: `${name}, details`, exact: true }))
  await tile.click({ position: { x: 60, y: 30 } })
  await phone.getByRole('heading', { name, exact: true }).waitFor()
}
/** What lies below is still there. */
export const sliderOf = (phone: Page, name: string): Locator =>
  phone.getByRole('slider', { name: new RegExp(`^${name}`) })

/** Longer than any motor takes from one end to the other. */
export const way = 15_000

/** Motors of the simulated world, by their names. */
export function motorsOf(simulator: ReturnType<typeof useSimulator>) {
  const { idOf, read: paramsOf, act } = worldOf(simulator)
  return {
    act,
    paramsOf,
    tagsOf: (name: string) => simulator.find(name).itemData['tags'],
    refuse: (name: string, fault?: string) => act('fault', { id: idOf(name), fault }),
    async openAt(name: string, home = 'Workbench', room?: string): Promise<Page> {
      const phone = await openHome(simulator, home)
      await open(phone, name, room)
      return phone
    },
  }
}
