import type { Thing } from '../../../things/model/Thing'
import { type GuardModes, nameMode } from './guard'

/** Names the modes of a hub in which this sensor triggers the alarm, as this phone knows them. */
export const nameModesWith = (guard: GuardModes, hub: Thing, { deviceid }: Thing): string[] =>
  guard.tags.flatMap((_, place) => {
    const { name, sensors } = guard.getMode(hub, place).getKnown()
    return sensors.some(({ id }) => id === deviceid) ? nameMode(place, name) : []
  })
