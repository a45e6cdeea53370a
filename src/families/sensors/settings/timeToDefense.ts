import { toList, toRecord, toText } from '../../../core/util/outside'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import type { Span } from '../../../things/kits/pickers/SpanRows'
import { readNoticed } from '../../../things/kits/readings/states'
import type { Thing } from '../../../things/model/Thing'

/** When a sensor arms itself: on these days (0 is Sunday), `from` and `to` as "HH:MM". */
interface TimeToDefense extends Span {
  enabled: boolean
  days: number[]
}
const defaultPlan: TimeToDefense = { enabled: false, from: '22:00', to: '07:00', days: [0, 1, 2, 3, 4, 5, 6] }

function readPlan({ params }: Thing): TimeToDefense {
  const { enabled, from, to, days, ...rest } = { ...defaultPlan, ...toRecord(params['timeToDefense']) }
  return {
    ...rest,
    enabled: readNoticed(enabled) === true,
    from: toText(from),
    to: toText(to),
    days: toList(days).map(Number),
  }
}
/** Reads and changes the times at which a sensor is armed. Equal times are refused: they could mean always or never. */
export const planOf = (thing: Thing): Stored<TimeToDefense> =>
  paramsOf(thing, ['timeToDefense'], readPlan, (timeToDefense) => ({ timeToDefense }), {
    check({ enabled, from, to, days }) {
      if (!enabled) return undefined
      return days.length ? (from === to ? 'TIME_TO_DEFENSE_EQUAL' : undefined) : 'SENSOR_NO_DAY'
    },
  })

/** The times as "22:00 – 07:00"; undefined if the sensor doesn't arm itself. */
export function describePlan(thing: Thing): string | undefined {
  const { enabled, from, to } = planOf(thing).getKnown()
  return enabled ? `${from} – ${to}` : undefined
}
