import { bridgeFailures, bridgePause } from '../../core/config/lan'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { AppStateStore } from '../../core/session/AppStateStore'
import type { Params } from '../device'
import { getChangeSet } from './getChangeSet'
import { HueBridgeLocal } from './HueBridgeLocal'
import { getDevicesState, type HueLight } from './requests'

type OnChange = (bridgeId: string, uniqueid: string, changes: Params) => void

/** The polling of one bridge: one request at a time. */
interface Watch {
  isAsked: boolean
  askedAt: number
  failures: number
  /** Its last known address. */
  ip?: string
  /** Last state by the lights' own ids. */
  states: Map<string, Params>
}

/** Pause between requests to a bridge that no longer answers. */
const silentPause = 5000
const isSilent = ({ failures }: Watch): boolean => failures >= bridgeFailures

let timer: ReturnType<typeof setInterval> | undefined
let watches = new Map<string, Watch>()

/** Reports that a bridge answers again (`isDelete` false), or no longer. */
function reportBridge(id: string, { ip }: Watch, isDelete: boolean): void {
  AppEventEmitter.emit('foundHueBridge', { rawBridge: { id, internalipaddress: ip }, isDelete })
}

function reportChanges(bridgeId: string, watch: Watch, lights: Record<string, HueLight>, changed: OnChange): void {
  for (const { uniqueid, state } of Object.values(lights)) {
    const changes = getChangeSet(state, watch.states.get(uniqueid))
    watch.states.set(uniqueid, state)
    if (Object.keys(changes).length) changed(bridgeId, uniqueid, changes)
  }
}

/** Asks a bridge for its lights, unless it is being asked already. */
async function pollBridge(bridgeId: string, userName: string, changed: OnChange): Promise<void> {
  const watch: Watch = watches.get(bridgeId) ?? { isAsked: false, askedAt: 0, failures: 0, states: new Map() }
  if (watch.isAsked || (isSilent(watch) && Date.now() - watch.askedAt < silentPause)) return
  watches.set(bridgeId, watch)
  const isWanted = () => watches.get(bridgeId) === watch
  watch.ip = HueBridgeLocal.getBridgeIP(bridgeId) ?? watch.ip
  watch.isAsked = true
  watch.askedAt = Date.now()
  try {
    if (!watch.ip) throw new Error('the bridge’s address isn’t known')
    const lights = await getDevicesState({ bridgeId, ip: watch.ip, userName })
    if (!isWanted()) return
    if (isSilent(watch)) reportBridge(bridgeId, watch, false)
    watch.failures = 0
    reportChanges(bridgeId, watch, lights, changed)
  } catch {
    if (isWanted() && ++watch.failures === bridgeFailures) reportBridge(bridgeId, watch, true)
  } finally {
    watch.isAsked = false
  }
}

/** Polls the bridges on which the user is registered, and calls back with each change of their lights. */
export function registerHueStateScheduler(changed: OnChange): void {
  stopStateScheduler()
  timer = setInterval(() => {
    if (AppStateStore.appState === 'background') return
    for (const [id, userName] of Object.entries(HueBridgeLocal.usernames)) void pollBridge(id, userName, changed)
  }, bridgePause)
}
/** Stops the polling. When it starts again, each light first reports its whole state. */
export function stopStateScheduler(): void {
  clearInterval(timer)
  watches = new Map()
}
