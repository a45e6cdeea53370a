import type { Thing } from '../../../things/model/Thing'
import type { GuardModes } from './guard'

/**
 * For the types of hubs: names the modes in which a sensor triggers the alarm, as this phone knows them. `load` loads the modes
 * when they are needed.
 */
export const nameModesWith =
  (load: () => Promise<GuardModes>) =>
  async (hub: Thing, { deviceid }: Thing): Promise<string[]> => {
    const [{ tags, getMode }, { nameMode }] = await Promise.all([load(), import('./guard')])
    return tags.flatMap((_, place) => {
      const { name, sensors } = getMode(hub, place).getKnown()
      return sensors.some(({ id }) => id === deviceid) ? nameMode(place, name) : []
    })
  }
