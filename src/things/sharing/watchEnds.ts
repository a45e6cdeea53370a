import { autorun, compareStructural, reaction } from 'mobx'
import { AppStateStore } from '../../core/session/AppStateStore'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { now } from '../../core/util/now'
import { type Home, homeStore } from '../model/HomeStore'
import { reloadHome } from '../model/homepage'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { getEnd } from './people'

/** The longest wait before the clock is asked again, as it may be corrected meanwhile. */
const maxWait = 60_000

/** When the user's stay as a guest of a home ends. */
const getStayEnd = ({ members }: Pick<Home, 'members'>): number =>
  getEnd(members?.find(({ apikey }) => apikey === currentUserStore.apikey) ?? {}) ?? Infinity
/** Whether the user was a guest of the current home until a time that is over. */
export const hasStayEnded = (): boolean => getStayEnd(homeStore.currentHome) <= now()

/** When a thing that was lent to the user must be given back, or when the stay in its home ends. */
function getThingEnd(thing: Thing): number {
  if (thing.sharedBy) return getEnd(thing.sharedBy) ?? Infinity
  if (!thing.belongToHomeShared()) return Infinity
  return getStayEnd(homeStore.homeList.find(({ id }) => id === thing.family.familyid) ?? homeStore.currentHome)
}
/** Whether the user's time with a thing is over. */
export const hasEnded = (thing: Thing): boolean => getThingEnd(thing) <= now()

/**
 * Takes things off the list when the user's time with them is over. The cloud does the same, but a phone without internet still
 * reaches them over the home network, Bluetooth and Matter. Returns a function that stops this.
 */
export function watchEnds(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  /** Returns whether something was taken away. */
  const check = (): boolean => {
    clearTimeout(timer)
    const over = ThingsStore.thingsList.filter(hasEnded)
    if (over.length) ThingsStore.takeAway(over)
    const next = Math.min(...ThingsStore.thingsList.map(getThingEnd))
    if (next < Infinity) timer = setTimeout(checkLater, Math.min(next - now(), maxWait))
    return over.length > 0
  }
  /** Asks the cloud again if something has ended, as the owner may have given the user more time. */
  const checkLater = () => void (check() && reloadHome())
  const stops = [
    autorun(() => void check(), { delay: 1 }), // a new list is stored right after it is shown
    reaction(() => AppStateStore.appState, checkLater), // the phone may have slept until now
    // the owner has invited the guest again: that brings back what was taken away
    reaction(
      () => ({ id: homeStore.currentHome.id, end: getStayEnd(homeStore.currentHome) }),
      ({ id }, before) => void (id === before.id && reloadHome()),
      { equals: compareStructural },
    ),
  ]
  return () => {
    for (const stop of stops) stop()
    clearTimeout(timer)
  }
}
