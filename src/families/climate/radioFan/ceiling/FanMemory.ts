import { ThingHttp } from '../../../../connectivity/devices/ThingHttp'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../../core/session/NetWorkStore'
import type { Thing } from '../../../../things/model/Thing'
import { findCurrent } from '../../../../things/model/useCurrentThing'

/** How the fan stands as far as anybody knows: as it was told last. */
export interface FanState {
  mainSwitch?: boolean
  fanSwitch?: boolean
  lightSwitch?: boolean
  speed?: number | null
  direction?: string | null
  lightEffect?: string | null
  silence?: boolean
  auxiliaryLightLamp?: boolean
  windDeflector?: boolean
}
export type StateKey = keyof FanState

/** What becomes of the state when one of its keys is set; without a value it turns over. */
export function changeState(state: FanState, key: StateKey, value?: FanState[StateKey]): FanState {
  const next = { ...state, [key]: value ?? !state[key] }
  switch (key) {
    case 'speed':
    case 'direction':
      return { ...next, mainSwitch: true, fanSwitch: true }
    case 'lightEffect':
      return { ...next, mainSwitch: true, lightSwitch: true }
    case 'fanSwitch':
      return next.fanSwitch ? next : { ...next, speed: null, direction: null }
    case 'mainSwitch':
      if (next.mainSwitch) return next
      return { ...next, fanSwitch: false, lightSwitch: false, speed: null, direction: null, lightEffect: null }
    default:
      return next
  }
}

export const readState = (thing: Thing): FanState => thing.tags.functionCheckOrNot ?? {}

const latest = new Map<string, FanState>()
const uploads = new Map<string, Promise<unknown>>()

/** One after another, or an older state could arrive last. One that has been overtaken needn't go. */
function upload(thing: Thing, state: FanState): Promise<unknown> {
  const { deviceid } = thing
  const { apikey } = currentUserStore
  const isLatest = () => latest.get(deviceid) === state && apikey === currentUserStore.apikey
  const send = async () => {
    if (!isLatest() || !netWorkStore.network.isNetConnected) return
    await ThingHttp.saveTags(thing, { deviceid, type: 'merge', tags: { functionCheckOrNot: state } })
    // the home may have been loaded meanwhile, with the state before
    const current = findCurrent(thing)
    if (current && current !== thing && isLatest()) current.tags.setFunctionCheckOrNot(state)
  }
  const done = (uploads.get(deviceid) ?? Promise.resolve()).then(send).catch(() => undefined)
  uploads.set(deviceid, done)
  void done.finally(() => {
    if (uploads.get(deviceid) !== done) return
    uploads.delete(deviceid)
    latest.delete(deviceid)
  })
  return done
}

function store(thing: Thing, state: FanState): Promise<unknown> {
  const current = findCurrent(thing) ?? thing
  latest.set(thing.deviceid, state)
  current.tags.setFunctionCheckOrNot(state)
  return upload(current, state)
}

export interface Remembered {
  /** The cloud has it too, or has been given up. */
  stored: Promise<unknown>
  /** The fan hasn't heard: takes back what nobody has changed since. */
  forget(): void
}
export function remember(thing: Thing, key: StateKey, value?: FanState[StateKey]): Remembered {
  const before = readState(findCurrent(thing) ?? thing)
  const next = changeState(before, key, value)
  const forget = () => {
    const now = readState(findCurrent(thing) ?? thing)
    const changed = (Object.keys(next) as StateKey[]).filter((one) => next[one] !== before[one])
    const back = changed.filter((one) => now[one] === next[one]).map((one) => [one, before[one]])
    if (back.length) void store(thing, { ...now, ...Object.fromEntries(back) })
  }
  return { stored: store(thing, next), forget }
}
