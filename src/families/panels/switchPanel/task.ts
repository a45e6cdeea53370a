import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { readOn } from '../../../things/cards/state'
import { stateOf } from '../../../things/protocol/stateOf'
import { type Left, prepareSwitchOff, switchOff, switchOffAfter } from '../heaters/switchOff'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL, type Task } from './protocol'

/** What a panel switches to hold a temperature; nothing once that has left the home. */
export function findTask({ task }: INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL): Found | undefined {
  const thing = task && ThingsStore.getDeviceEntityByID(task.id)
  return thing && { task, thing }
}
const hasChannels = (thing: Thing): boolean => DeviceHelper.getDeviceChannelNumber(thing) > 1

export const nameTask = (thing: Thing, outlet = 0): string =>
  hasChannels(thing) ? `${thing.name}, ${DeviceHelper.getDeviceChannelName(thing, outlet)}` : thing.name
export const isSameTask = (a: Pick<Task, 'id' | 'outlet'>, b: Pick<Task, 'id' | 'outlet'>): boolean =>
  a.id === b.id && (a.outlet ?? 0) === (b.outlet ?? 0)
interface Found {
  task: Task
  thing: Thing
}
const toLeft = ({ task: { outlet = 0 }, thing }: Found): Left => (hasChannels(thing) ? { outlet } : {})
/** What the panel doesn't look after any more mustn't go on heating. */
export const stopTask = (found: Found): Promise<void> => switchOff(found.thing, toLeft(found))
/** Makes a change after which the panel doesn't. */
export const endTask = (found: Found, change: () => Promise<boolean>): Promise<boolean> =>
  switchOffAfter(found.thing, toLeft(found), change)
function findRunning(panel: Thing): Found | undefined {
  const state = stateOf(panel, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)
  return state?.ATCEnable === 1 ? findTask(state) : undefined
}
/** The panel is about to be deleted. */
export async function prepareStop(panel: Thing): Promise<void> {
  const found = findRunning(panel)
  if (found) await prepareSwitchOff(found.thing, toLeft(found), panel)
}
/** The panel has been deleted. */
export async function stopWithPanel(panel: Thing): Promise<void> {
  const found = findRunning(panel)
  if (found) await stopTask(found)
}
export const isTaskOn = (thing: Thing, outlet = 0): boolean =>
  Boolean(readOn(thing, hasChannels(thing) ? outlet : undefined))
