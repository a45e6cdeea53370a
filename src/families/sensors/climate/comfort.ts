import { TemperatureUtil } from '../../../core/util/TemperatureUtil'
import { readNumber } from '../../../core/util/outside'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'

/** The params with the limits of pleasant air, in hundredths of a degree Celsius and of a percent. */
const keys = ['tempComfortLower', 'tempComfortUpper', 'humiComfortLower', 'humiComfortUpper'] as const
export type ComfortKey = (typeof keys)[number]
/** The limits that a sensor has stored. */
export type Comfort = Partial<Record<ComfortKey, number>>

const preset = (lowest: number, highest: number): Comfort => ({
  tempComfortLower: lowest * 100,
  tempComfortUpper: highest * 100,
  humiComfortLower: 4000,
  humiComfortUpper: 6000,
})
/** Ranges that the user can choose with one press. */
export const presets = [preset(18, 24), preset(20, 26), preset(22, 28)] as const
export const isSameComfort = (one: Comfort, other: Comfort): boolean => keys.every((key) => one[key] === other[key])

/** Converts a limit into the number that its field shows, with one decimal. */
export function toField(hundredths: number | undefined, isFahrenheit: boolean): number | undefined {
  if (hundredths === undefined) return undefined
  return isFahrenheit
    ? Number(TemperatureUtil.changeToTemperatureF(hundredths / 100))
    : Math.trunc(hundredths / 10) / 10
}
/** Converts the number in a field back into a limit. */
export const fromField = (value: number | undefined, isFahrenheit: boolean): number | undefined =>
  value === undefined ? undefined : Math.round(isFahrenheit ? ((value - 32) / 1.8) * 100 : value * 100)

const pairs = [
  ['tempComfortLower', 'tempComfortUpper'],
  ['humiComfortLower', 'humiComfortUpper'],
] as const
/** Whether a range is invalid: it doesn't end above its start. One that is neither stored nor filled in may stay empty. */
export const isCrossed = (next: Comfort, known: Comfort): boolean =>
  pairs.some(([lower, upper]) => {
    const isMeant = [next[lower], next[upper], known[lower], known[upper]].some((limit) => limit !== undefined)
    return isMeant && !(next[lower]! < next[upper]!)
  })

/**
 * Reads and changes the ranges in which a sensor shows a smiling face. It sleeps most of the time: `onSilence` is called if it doesn't
 * answer.
 */
export const comfortOf = (thing: Thing, onSilence: () => void) =>
  paramsOf<Comfort>(
    thing,
    keys,
    ({ protocol }) => Object.fromEntries(keys.map((key) => [key, readNumber(protocol.getReported(key))])),
    (next) => Object.fromEntries(Object.entries(next).filter(([, limit]) => limit !== undefined)),
    {
      isWhole: true,
      check: (next, known) => (isCrossed(next, known) ? 'COMFORT_CROSSED' : undefined),
      send: (now, params) => sendSetting(now, params, { ...quietOptions, onSilence }),
    },
  )
