import type { Locator, Page } from 'playwright-core'
import { openHome, worldOf } from './atHome'
import { scrollTo, type useSimulator } from './phone'

/** Opens a device's page. It presses the left part of the tile, as there are buttons in its middle. */
export async function openDevice(phone: Page, name: string, room = 'Doors and curtains'): Promise<void> {
  await phone.getByRole('tab', { name: room, exact: true }).click()
  const tile = await scrollTo(phone, phone.getByRole('button', { name: `${name}, details`, exact: true }))
  await tile.click({ position: { x: 60, y: 30 } })
  await phone.getByRole('heading', { name, exact: true }).waitFor()
}
/** Finds a slider by the beginning of its name. Its value may follow. */
export const sliderOf = (phone: Page, name: string): Locator =>
  phone.getByRole('slider', { name: new RegExp(`^${name}`) })

/** Every motor needs so many ms from one end to the other. */
export const fullWayTime = 15_000

/** Returns functions for the motors of the simulated world, by their names. */
export function motorsOf(simulator: ReturnType<typeof useSimulator>) {
  const { idOf, read: paramsOf, act } = worldOf(simulator)
  return {
    act,
    paramsOf,
    tagsOf: (name: string) => simulator.find(name).itemData['tags'],
    refuse: (name: string, fault?: string) => act('fault', { id: idOf(name), fault }),
    /** Opens the app in this home, and there a motor's page. */
    async openAt(name: string, home = 'Workbench', room?: string): Promise<Page> {
      const phone = await openHome(simulator, home)
      await openDevice(phone, name, room)
      return phone
    },
  }
}
