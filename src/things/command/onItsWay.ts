import { observable, runInAction } from 'mobx'
import type { Thing } from '../model/Thing'

/** How many commands wait for an answer, by the ids of things and channels. */
const waiting = observable.map<string, number>()

const whole = 'all'
/** The channel that a command goes to: `outlet`, or that of a split thing. Undefined for a whole device. */
export const getChannel = ({ channelSplitItem }: Thing, outlet?: number): number | undefined =>
  outlet ?? (channelSplitItem?.key === undefined ? undefined : Number(channelSplitItem.key))

/** Whether a command to the thing, or to one channel of it, is on its way. Lists, cards and pages show it at once. */
export function isBusy(thing: Thing, outlet?: number): boolean {
  const { deviceid } = thing
  const channel = getChannel(thing, outlet)
  if (channel === undefined) return waiting.has(deviceid)
  return waiting.has(`${deviceid}/${channel}`) || waiting.has(`${deviceid}/${whole}`)
}

/** Adds `step` to the number of waiting commands for each key. */
const changeCounts = (keys: readonly string[], step: 1 | -1): void =>
  runInAction(() => {
    for (const key of keys) {
      const left = (waiting.get(key) ?? 0) + step
      if (left > 0) waiting.set(key, left)
      else waiting.delete(key)
    }
  })

/** Marks the thing, or one channel, as busy until `sending` has ended. */
export async function whileBusy<T>(thing: Thing, outlet: number | undefined, sending: () => Promise<T>): Promise<T> {
  const keys = [thing.deviceid, `${thing.deviceid}/${getChannel(thing, outlet) ?? whole}`]
  changeCounts(keys, 1)
  try {
    return await sending()
  } finally {
    changeCounts(keys, -1)
  }
}
