import { netWorkStore } from '../../../../core/session/NetWorkStore'
import { changeTag } from '../../../../things/changes/changeTag'
import type { Thing } from '../../../../things/model/Thing'
import { findCurrent, toCurrent } from '../../../../things/model/useCurrentThing'
import { changeState, type FanState, readState, type StateKey } from './FanState'

type Change = (state: FanState) => FanState | undefined

/** By device: how many changes the cloud still has to answer. */
const unanswered = new Map<string, number>()
const patience = 5000

/** Other phones tell the fan things, too: the cloud's state is changed, not replaced by what this phone knows. */
async function upload(thing: Thing, change: Change): Promise<void> {
  const { deviceid } = thing
  const count = (by: number): number => {
    const left = (unanswered.get(deviceid) ?? 0) + by
    if (left) unanswered.set(deviceid, left)
    else unanswered.delete(deviceid)
    return left
  }
  count(1)
  const { error, record } = await changeTag(thing, 'functionCheckOrNot', change as never)
  if (count(-1) || error || !record) return
  findCurrent(thing)?.tags.setFunctionCheckOrNot(record)
}

/** The fan tells nothing itself: what another phone has told it stands in the cloud alone. */
export const recall = (thing: Thing): Promise<void> => upload(thing, () => undefined)

function store(thing: Thing, change: (state: FanState) => FanState): Promise<unknown> {
  const current = toCurrent(thing)
  current.tags.setFunctionCheckOrNot(change(readState(current)))
  if (!netWorkStore.network.isNetConnected) return Promise.resolve()
  return Promise.race([upload(current, change), new Promise((done) => setTimeout(done, patience))])
}

export interface Remembered {
  /** The cloud has it too, or has been given up. */
  stored: Promise<unknown>
  /** The fan hasn't heard: takes back what nobody has changed since. */
  forget(): void
}
export function remember(thing: Thing, key: StateKey, value?: FanState[StateKey]): Remembered {
  const before = readState(toCurrent(thing))
  const wanted = value ?? !before[key]
  const next = changeState(before, key, wanted)
  const changed = (Object.keys(next) as StateKey[]).filter((one) => next[one] !== before[one])
  const forget = () => {
    const takeBack = (now: FanState): FanState => {
      const own = changed.filter((one) => now[one] === next[one])
      return { ...now, ...Object.fromEntries(own.map((one) => [one, before[one]])) }
    }
    if (changed.length) void store(thing, takeBack)
  }
  return { stored: store(thing, (state) => changeState(state, key, wanted)), forget }
}
