import { netWorkStore } from '../../../../core/session/NetWorkStore'
import { changeTag } from '../../../../things/changes/changeTag'
import type { Thing } from '../../../../things/model/Thing'
import { findCurrent, toCurrent } from '../../../../things/model/useCurrentThing'
import { changeState, type FanState, readState, type StateKey } from './FanState'

// The fan never reports its state. A tag has the last commands of all phones.

/** Returns the new state; undefined leaves the record as it is. */
type Change = (state: FanState) => FanState | undefined

/** Uploads under way, by device: an older answer doesn't replace a newer choice. */
const uploads = new Map<string, number>()

/** Changes the fan's record in the cloud, then shows the record that the cloud returns. */
async function upload(thing: Thing, change: Change): Promise<void> {
  const { deviceid } = thing
  const countUploads = (by: number): number => {
    const left = (uploads.get(deviceid) ?? 0) + by
    if (left) uploads.set(deviceid, left)
    else uploads.delete(deviceid)
    return left
  }
  countUploads(1)
  const { error, record } = await changeTag(thing, 'functionCheckOrNot', change as never)
  if (countUploads(-1) || error || !record) return
  findCurrent(thing)?.tags.setFunctionCheckOrNot(record)
}

/** Reads the last known state of the fan from the cloud. */
export const refreshFromCloud = (thing: Thing): Promise<void> => upload(thing, () => undefined)

/** Remembers a command that was sent to the fan; without a `value`, the key is toggled. */
export function rememberCommand(thing: Thing, key: StateKey, value?: FanState[StateKey]): void {
  const current = toCurrent(thing)
  const before = readState(current)
  const next = value ?? !before[key]
  current.tags.setFunctionCheckOrNot(changeState(before, key, next))
  if (netWorkStore.network.isNetConnected) void upload(current, (state) => changeState(state, key, next))
}
