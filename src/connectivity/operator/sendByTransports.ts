import { when } from 'mobx'
import type { Result } from '../../core/result'
import type { Device, Params } from '../device'
import { WsErrors } from '../socket/wsErrors'
import { WsManager } from '../socket/WsManager'
import { enqueue, type Order, type Press } from './presses'
import { operatorWorld } from './operatorWorld'
import { isOpen, isNotReceived, type Transport } from './transport'

/** How long a command waits for a way to the device. Later it would surprise the user. */
export const maxWaitForTransport = 4500
/** Pause before failed transports are tried again, as a phone that has just been woken has no network for a moment. */
const pause = 1000

/** The caller's functions that find and use transports. */
interface Ways {
  /** The transports by which the device can be reached now, the best first. */
  findTransports(thing: Device): Transport[]
  send(transport: Transport, thing: Device, params: Params, press: Press): Promise<Result>
  /** Whether to try the next transport after this result, although the device may have received the command. */
  goesOn?(result: Result): boolean
  /** The result if no transport reaches the device. */
  noTransport: Result
}

/** Whether a transport may become usable within seconds. */
const mayOpen = (transports: readonly Transport[]): boolean =>
  WsManager.connection === 'comingBack' || transports.some((transport) => !isOpen(transport))

/** Waits until `isOver` is true, a newer command replaces this one (its `press`), or the time is over. */
export const waitUnlessReplaced = async (
  press: Press,
  isOver: () => boolean,
  timeout = maxWaitForTransport,
): Promise<unknown> => Promise.race([press.replaced, when(isOver, { timeout }).catch(() => undefined)])

/**
 * Tries one transport after the other, and waits if none is usable. It ends when the device has received the command, when a
 * newer command has replaced it, or when no transport can come in time.
 */
async function tryTransports(
  press: Press,
  known: Device,
  { findTransports, send, goesOn, noTransport }: Ways,
): Promise<Result> {
  const until = press.since + maxWaitForTransport
  // a reload of the home makes new records
  const find = () => operatorWorld.findDeviceEntityById(known.deviceid) ?? known
  const tried = new Set<Transport>()
  const hasUntried = (transports: readonly Transport[]) =>
    transports.some((transport) => isOpen(transport) && !tried.has(transport))
  let thing = known
  let result = noTransport
  while (press.rest) {
    const open = findTransports(thing).filter(isOpen)
    for (const transport of open.length ? open : [...tried]) {
      if (!press.rest) return WsErrors.ERROR_REPLACED
      // a sleeping phone stops its timers, while an answer or the network still comes
      if (Date.now() >= until) return result
      if (!isOpen(transport)) continue // it has closed during the try before
      tried.add(transport)
      result = await send(transport, thing, press.rest, press)
      if (!isNotReceived(result) && !goesOn?.(result)) return result
    }
    const isOver = result !== noTransport && !isNotReceived(result)
    const next = findTransports(thing)
    if (isOver || Date.now() >= until || !(mayOpen(next) || hasUntried(next))) return result
    void WsManager.activeWs()
    const isNews = () => {
      const now = findTransports(find())
      return !mayOpen(now) || hasUntried(now)
    }
    await waitUnlessReplaced(press, isNews, Math.min(until - Date.now(), tried.size ? pause : maxWaitForTransport))
    thing = find()
  }
  return WsErrors.ERROR_REPLACED
}

/**
 * Sends a command to a device over the best transport, and over the next ones as long as the device hasn't received it. Until
 * then a newer command for the same params replaces it.
 */
export const sendByTransports = (thing: Device, params: Params, order: Order, ways: Ways): Promise<Result> =>
  enqueue(thing, params, order, (press) => tryTransports(press, thing, ways))
