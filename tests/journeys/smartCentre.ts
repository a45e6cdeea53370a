import type { Page } from 'playwright-core'
import { getRecord } from '../../simulator/cloud/smartCentre'
import { button, openHome, press } from './atHome'
import type { useSimulator } from './phone'

/** Returns functions that open the tab “Smart”, and delete what the cloud stores for it. */
export function smartCentreOf(simulator: ReturnType<typeof useSimulator>) {
  const homeOf = (name = 'Maple Street') => simulator.world.homes.find((home) => home.name === name)!
  return {
    homeOf,
    async openTab(home?: string): Promise<Page> {
      const phone = await openHome(simulator, home)
      await phone.getByRole('tab', { name: 'Smart' }).click()
      return phone
    },
    /** Deletes all that the cloud stores for the tab, as in a new home. */
    forget(): void {
      const record = getRecord(homeOf())
      for (const key of Object.keys(record)) delete record[key]
    },
  }
}

/** Opens a page by its card, and waits for this button there. The first time an introduction comes before the page. */
export async function openCard(phone: Page, card: string, name: string): Promise<void> {
  await press(phone, card)
  const introduction = button(phone, 'OK')
  await introduction.or(button(phone, name)).last().waitFor()
  if (await introduction.count()) await introduction.click()
}
