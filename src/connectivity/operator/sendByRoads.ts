import { when } from 'mobx'
import type { Result } from '../../core/result'
import type { Device, Params } from '../device'
import { WsErrors } from '../socket/wsErrors'
import { WsManager } from '../socket/WsManager'
import { enqueue, type Order, type Press } from './presses'
import { operatorWorld } from './operatorWorld'
import { isOpen, isUnheard, type Road } from './road'

/** A press without an open road waits so long for one; later it would come as a surprise. */
export const longestWait = 4500
/** Before roads that led nowhere are tried again: a phone that has just been woken has no network for a moment. */
const pause = 1000

interface Ways {
  /** The roads that lead to the device now, the best first. */
  findRoads(thing: Device): Road[]
  send(road: Road, thing: Device, params: Params, press: Press): Promise<Result>
  /** Whether the next road is taken after this result, too. It always is if the device can't have heard the command. */
  goesOn?(result: Result): boolean
  /** How it ends when no road leads there. */
  noRoad: Result
}

/** Whether a road may open within seconds: one that is known is closed, or the connection is coming back. */
const mayOpen = (roads: readonly Road[]): boolean =>
  WsManager.connection === 'comingBack' || roads.some((road) => !isOpen(road))

/** Waits until `isOver` is true, the press is replaced, or the time is over. */
export const waitUnlessReplaced = async (
  press: Press,
  isOver: () => boolean,
  timeout = longestWait,
): Promise<unknown> => Promise.race([press.replaced, when(isOver, { timeout }).catch(() => undefined)])

/** Tries one road after the other until the device can have heard the command. Without an open road it waits for one. */
async function tryRoads(press: Press, known: Device, { findRoads, send, goesOn, noRoad }: Ways): Promise<Result> {
  const until = press.since + longestWait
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
    await waitUnlessReplaced(press, isNews, Math.min(until - Date.now(), tried.size ? pause : longestWait))
    thing = find()
  }
  return WsErrors.ERROR_REPLACED
}

/**
 * Takes one command to a device: over the best open road, and on to the next one while the device can't have heard it. A
 * newer command for the same keys replaces it until then.
 */
export const sendByRoads = (thing: Device, params: Params, order: Order, ways: Ways): Promise<Result> =>
  enqueue(thing, params, order, (press) => tryRoads(press, thing, ways))
