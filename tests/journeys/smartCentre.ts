import type { Page } from 'playwright-core'
import { getRecord } from '../../simulator/cloud/smartCentre'
import { openHome } from './atHome'
import type { useSimulator } from './phone'

/** The page that shows a home at a glance. */
export function smartCentreOf(simulator: ReturnType<typeof useSimulator>) {
  const homeOf = (name = 'Maple Street') => simulator.world.homes.find((home) => home.name === name)!
  return {
    homeOf,
    async openTab(home?: string): Promise<Page> {
      const phone = await openHome(simulator, home)
      await phone.getByRole('tab', { name: 'Smart' }).click()
      return phone
    },
    /** The home is a new one again. */
    forget(): void {
      const record = getRecord(homeOf())
      for (const key of Object.keys(record)) delete record[key]
    },
  }
}
