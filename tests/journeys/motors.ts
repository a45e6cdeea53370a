import type { Locator, Page } from 'playwright-core'
import { openByPicture, openHome, worldOf } from './atHome'
import type { useSimulator } from './phone'

/** Opens a motor's page. */
export const openMotor = (phone: Page, name: string, room = 'Doors and curtains'): Promise<void> =>
  openByPicture(phone, room, name)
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
      await openMotor(phone, name, room)
      return phone
    },
  }
}
