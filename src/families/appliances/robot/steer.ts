import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { nativeSleep } from '../../../native/timers'
import { commandThing } from '../../../things/command/commandThing'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'
import type { Direction } from './protocol'

const pause = 1000
const tries = 60
/** What each robot was told last from here. */
const latest = new Map<string, object>()

/**
 * Sends a robot in a direction. It drives on until it hears "stop": one that gets lost, as the phone's connection may go
 * at any time, goes out again for a minute, unless somebody steers anew.
 */
export async function steer(thing: Thing, direction: Direction): Promise<void> {
  const params = { direction }
  const { apikey } = currentUserStore
  latest.set(thing.deviceid, params)
  const now = () => findCurrent(thing) ?? thing
  let isDone = (await commandThing(now(), params)) || direction !== 'stop'
  for (let count = 0; !isDone && count < tries; count++) {
    await nativeSleep(pause)
    if (latest.get(thing.deviceid) !== params || currentUserStore.apikey !== apikey) return
    isDone = (await OperatorUtils.handle(now(), params)).error === 0 // it has been told that the first has failed
  }
}
