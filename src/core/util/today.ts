import { createAtom, reaction } from 'mobx'
import { AppStateStore } from '../session/AppStateStore'
import { now } from './now'

const minute = 60_000
const hour = 60 * minute

/** Creates an observable time, such as the start of today. It is read again when `getNext()` is reached. */
function createObservableTime(read: () => number, getNext: () => number): () => number {
  let waiting: ReturnType<typeof setTimeout> | undefined
  let stop: (() => void) | undefined
  let shown = 0
  /** Reads the time again. At least once an hour and when the phone wakes, as timers stop while it sleeps. */
  const readAgain = () => {
    clearTimeout(waiting)
    const time = read()
    waiting = setTimeout(readAgain, Math.min(Math.max(getNext() - now(), 1), hour))
    if (time === shown) return
    shown = time
    atom.reportChanged()
  }
  const atom = createAtom(
    'time',
    () => {
      shown = read()
      readAgain()
      stop = reaction(() => AppStateStore.appState, readAgain)
    },
    () => {
      clearTimeout(waiting)
      stop?.()
    },
  )
  return () => {
    atom.reportObserved()
    return read()
  }
}

/** The last midnight by the phone's calendar. Observers follow when the day changes. */
export const startOfToday = createObservableTime(
  () => new Date(now()).setHours(0, 0, 0, 0),
  () => new Date(now()).setHours(24, 0, 0, 0),
)
/** The start of the current minute. Observers follow when it changes. */
export const startOfMinute = createObservableTime(
  () => Math.floor(now() / minute) * minute,
  () => Math.ceil((now() + 1) / minute) * minute,
)
