import { createAtom } from 'mobx'
import { now } from './now'

const hour = 3_600_000

let waiting: ReturnType<typeof setTimeout> | undefined
const midnight = createAtom(
  'midnight',
  () => waitForMidnight(),
  () => clearTimeout(waiting),
)
/** Looks once an hour at least: the phone may sleep meanwhile, or come into another zone. */
function waitForMidnight(shown = getDay()): void {
  const left = new Date(now()).setHours(24, 0, 0, 0) - now()
  waiting = setTimeout(
    () => {
      const today = getDay()
      if (today !== shown) midnight.reportChanged()
      waitForMidnight(today)
    },
    Math.min(left, hour),
  )
}
const getDay = () => new Date(now()).setHours(0, 0, 0, 0)

/** When this day has begun, on the phone's calendar. Who shows it draws again at midnight. */
export function startOfToday(): number {
  midnight.reportObserved()
  return getDay()
}
