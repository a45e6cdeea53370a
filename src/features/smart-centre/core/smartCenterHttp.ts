import { request, send } from '../../../connectivity/http/request'
import { now } from '../../../core/util/now'
import { homeStore } from '../../../things/model/HomeStore'
import type { RandomSwitch } from './randomSwitch'

/** The position of a module on the tab, and whether it is hidden. */
export interface Place {
  index?: number
  hidden?: boolean
}
/** The cloud's record of a home's tab. Devices are ids. */
export interface SmartCenterRecord {
  sensor?: Place & { tempSource?: string; humSource?: string }
  cameraPanel?: Place
  cameras?: string[]
  /** The card with the devices that are on, without the hidden ones. */
  deviceUsage?: Place & { hiddenDevices?: string[] }
  /** The card for energy, with the group of meters that it shows. */
  demPanel?: Place & { groupId?: string }
  presenceSimulation?: Place & { randomSwitches?: { name: string }[] }
}
/** Names the home that a request is about. */
interface OfHome {
  familyId: string
}
/** The rules of "Look like you're home". */
interface Presence {
  randomSwitches: RandomSwitch[]
}

const requests = {
  readHome: request<OfHome & { runningAt: number }, { smartCenter?: SmartCenterRecord }>({
    method: 'GET',
    path: 'SMART_CENTER',
    bare: true,
  }),
  changeHome: request<OfHome & SmartCenterRecord>({ method: 'POST', path: 'SMART_CENTER', bare: true }),
  readPresence: request<OfHome, Partial<Presence>>({
    method: 'GET',
    path: 'SMART_CENTER_PRESENCE_SIMULATION',
    bare: true,
  }),
  changePresence: request<OfHome & Presence>({
    method: 'POST',
    path: 'SMART_CENTER_PRESENCE_SIMULATION',
    bare: true,
  }),
}

const ofCurrentHome = (): OfHome => ({ familyId: homeStore.currentHome.id })

export const smartCenterHomeGet = (params: OfHome = ofCurrentHome()) =>
  send(requests.readHome, { ...params, runningAt: now() })
/** Changes only the given members, and only their given fields. Lists are replaced. */
export const smartCenterHomeUpdate = (params: SmartCenterRecord & Partial<OfHome>) =>
  send(requests.changeHome, { ...ofCurrentHome(), ...params })
export const smartCenterPresenceSimulationGet = (params: OfHome = ofCurrentHome()) =>
  send(requests.readPresence, params)
/** Replaces the rules of "Look like you're home". */
export const smartCenterPresenceSimulationUpdate = (params: Presence & Partial<OfHome>) =>
  send(requests.changePresence, { ...ofCurrentHome(), ...params })
