import { bridgeFailures, bridgePause, checkInterval } from '../../core/config/lan'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { AppStateStore } from '../../core/session/AppStateStore'
import { nativeSleep } from '../../native/timers'
import type { Params } from '../device'
import { getChangeSet } from './getChangeSet'
import { HueBridgeLocal } from './HueBridgeLocal'
import { type BridgeAccess, getDevicesState, type HueLight } from './requests'

type Changed = (bridgeId: string, uniqueid: string, changes: Params) => void

/** One bridge as it is asked again and again: one question at a time, and its own failures. */
interface Watch {
  isAsked: boolean
  failures: number
  /** Last state by the lights' own ids. */
  states: Map<string, Params>
}

/** How often a bridge is asked that has fallen silent. */
const silentPause = 5000
/** Without sight of the app nobody is asked. */
const isHidden = (): boolean => AppStateStore.appState === 'background'

let timer: ReturnType<typeof setInterval> | undefined
let watches = new Map<string, Watch>()

function tell({ bridgeId: id, ip }: Partial<BridgeAccess>, isDelete: boolean): void {
  AppEventEmitter.emit('foundHueBridge', { rawBridge: { id, internalipaddress: ip }, isDelete })
}

/** The network may only have been gone for a moment, and nobody announces the bridge before the next search. */
async function awaitReturn(access: BridgeAccess): Promise<void> {
  const known = watches
  const nextSearch = Date.now() + checkInterval
  const isMissed = () => watches === known && Date.now() < nextSearch && !HueBridgeLocal.getLANToken(access.bridgeId)
  while (isMissed()) {
    await nativeSleep(silentPause)
    if (isHidden() || !isMissed()) continue
    const lights = await getDevicesState(access).catch(() => undefined)
    if (lights && isMissed()) return tell(access, false)
  }
}

function drop(bridgeId: string, ip: string | undefined, userName: string): void {
  watches.delete(bridgeId)
  HueBridgeLocal.deleteLANToken(bridgeId)
  tell({ bridgeId, ip }, true)
  if (ip) void awaitReturn({ bridgeId, ip, userName })
}

function compare(bridgeId: string, watch: Watch, lights: Record<string, HueLight>, changed: Changed): void {
  for (const { uniqueid, state } of Object.values(lights)) {
    const changes = getChangeSet(state, watch.states.get(uniqueid))
    watch.states.set(uniqueid, state)
    if (Object.keys(changes).length) changed(bridgeId, uniqueid, changes)
  }
}

async function ask(bridgeId: string, userName: string, changed: Changed): Promise<void> {
  const watch = watches.get(bridgeId) ?? { isAsked: false, failures: 0, states: new Map() }
  if (watch.isAsked) return
  const known = watches.set(bridgeId, watch)
  const ip = HueBridgeLocal.getBridgeIP(bridgeId)
  const isWanted = () => watches === known && watches.get(bridgeId) === watch
  watch.isAsked = true
  try {
    if (!ip) throw new Error('nobody knows where the bridge is')
    const lights = await getDevicesState({ bridgeId, ip, userName })
    if (!isWanted()) return
    compare(bridgeId, watch, lights, changed)
    watch.failures = 0
  } catch {
    if (isWanted() && ++watch.failures >= bridgeFailures) drop(bridgeId, ip, userName)
  } finally {
    watch.isAsked = false
  }
}

/** Tells what changes at the lights of all bridges that know the user. */
export function registerHueStateScheduler(changed: Changed): void {
  stopStateScheduler()
  timer = setInterval(() => {
    if (isHidden()) return
    for (const [id, userName] of Object.entries(HueBridgeLocal.usernames)) void ask(id, userName, changed)
  }, bridgePause)
}
/** After this each light tells its whole state again. */
export function stopStateScheduler(): void {
  clearInterval(timer)
  watches = new Map()
}
