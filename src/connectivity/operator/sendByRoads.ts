import { when } from 'mobx'
import type { Result } from '../../core/result'
import type { Device, Params } from '../device'
import { WsErrors } from '../socket/wsErrors'
import { WsManager } from '../socket/WsManager'
import { enqueue, type Order, type Press } from './presses'
import { operatorWorld } from './operatorWorld'
import { isOpen, isUnheard, type Road } from './road'

/** How long a command waits for a way to the device. Later it would surprise the user. */
export const maxWaitForRoad = 4500
/** Pause before failed roads are tried again, as a phone that has just been woken has no network for a moment. */
const pause = 1000

interface Ways {
  /** The roads by which the device can be reached now, the best first. */
  findRoads(thing: Device): Road[]
  send(road: Road, thing: Device, params: Params, press: Press): Promise<Result>
  /** Whether to try the next road after this result, although the device may have received the command. */
  goesOn?(result: Result): boolean
  /** The result if no road leads to the device. */
  noRoad: Result
}

/** Whether a road may become usable within seconds. */
const mayOpen = (roads: readonly Road[]): boolean =>
  WsManager.connection === 'comingBack' || roads.some((road) => !isOpen(road))

/** Waits until `isOver` is true, the press is replaced, or the time is over. */
export const waitUnlessReplaced = async (
  press: Press,
  isOver: () => boolean,
  timeout = maxWaitForRoad,
): Promise<unknown> => Promise.race([press.replaced, when(isOver, { timeout }).catch(() => undefined)])

/** Tries one road after the other until the device has received the command. Waits if none is usable. */
async function tryRoads(press: Press, known: Device, { findRoads, send, goesOn, noRoad }: Ways): Promise<Result> {
  const until = press.since + maxWaitForRoad
  // a reload of the home makes new records
  const find = () => operatorWorld.findDeviceEntityById(known.deviceid) ?? known
  const tried = new Set<Road>()
  const hasUntried = (roads: readonly Road[]) => roads.some((road) => isOpen(road) && !tried.has(road))
  let thing = known
  let result = noRoad
  while (press.rest) {
    const open = findRoads(thing).filter(isOpen)
    for (const road of open.length ? open : [...tried]) {
      if (!press.rest) return WsErrors.ERROR_REPLACED
      // a sleeping phone stops its timers, while an answer or the network still comes
      if (Date.now() >= until && !goesOn?.(result)) return result
      if (!isOpen(road)) continue // it has closed during the try before
      tried.add(road)
      result = await send(road, thing, press.rest, press)
      if (!isUnheard(result) && !goesOn?.(result)) return result
    }
    const isOver = result !== noRoad && !isUnheard(result)
    const next = findRoads(thing)
    if (isOver || Date.now() >= until || !(mayOpen(next) || hasUntried(next))) return result
    void WsManager.activeWs()
    const isNews = () => {
      const now = findRoads(find())
      return !mayOpen(now) || hasUntried(now)
    }
    await waitUnlessReplaced(press, isNews, Math.min(until - Date.now(), tried.size ? pause : maxWaitForRoad))
    thing = find()
  }
  return WsErrors.ERROR_REPLACED
}

/**
 * Sends a command to a device over the best road, and over the next ones as long as the device hasn't received it. Until
 * then a newer command for the same params replaces it.
 */
export const sendByRoads = (thing: Device, params: Params, order: Order, ways: Ways): Promise<Result> =>
  enqueue(thing, params, order, (press) => tryRoads(press, thing, ways))
