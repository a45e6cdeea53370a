import { nativeSleep } from '../../native/timers'
import type { Device, Params } from '../device'
import { awaitReport, holds } from '../operator/awaitedCommands'
import { operatorWorld } from '../operator/operatorWorld'

/** What each device's record said when it was last weighed, and what it says now. */
const weighed = new Map<string, Params>()
const newest = new Map<string, Params>()
const asking = new Set<string>()
/** The cloud's own news of the same is there by then. */
const patience = 2000
/** A meter's record changes with every watt. */
const pause = 30_000
/** The cloud isn't told each time. */
const ownWords = ['rssi', 'subDevRssi']

/**
 * Anybody in the home can send a device's old record once more, under a higher number. So while the cloud is heard, a record
 * changes nothing: if it has news of which the cloud says nothing, the cloud is asked. `getHeard`: what has been reported
 * lately, as the cloud is often the quicker one.
 */
export async function weighRecord(thing: Device, params: Params, getHeard: () => Params): Promise<void> {
  const { deviceid } = thing
  newest.set(deviceid, params)
  if (asking.has(deviceid)) return // it has its turn afterwards
  const before = weighed.get(deviceid)
  weighed.set(deviceid, params)
  const heard = getHeard()
  const isNews = ([key, value]: [string, unknown]) =>
    !ownWords.includes(key) && !holds(value, before?.[key]) && !holds(value, heard[key])
  const news = Object.fromEntries(Object.entries(params).filter(isNews))
  if (!before || !Object.keys(news).length) return
  asking.add(deviceid)
  const { reported, end } = awaitReport(deviceid, news, true)
  const isTold = await Promise.race([reported.then(() => true), nativeSleep(patience)])
  end()
  if (!isTold) {
    await operatorWorld.readAgain(thing, Object.keys(news))
    await nativeSleep(pause)
  }
  asking.delete(deviceid)
  const next = newest.get(deviceid)!
  if (next !== params && operatorWorld.findDeviceEntityById(deviceid)) await weighRecord(thing, next, getHeard)
}
