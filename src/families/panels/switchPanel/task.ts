import { readOn } from '../../../things/cards/state'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { stateOf } from '../../../things/protocol/stateOf'
import { hasChannels, type Left, outletOf, prepareSwitchOff, switchOff, switchOffAfter } from '../heaters/switchOff'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL, type Task } from './protocol'

interface Found {
  task: Task
  thing: Thing
}
/** What a panel switches to hold a temperature, to be shown; nothing once that has left the home, or before it has come. */
export function findTask({ HMI_ATCDevice: task }: INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL): Found | undefined {
  const thing = task && ThingsStore.getDeviceEntityByID(task.id)
  return thing && { task, thing }
}
/** Whether it has something to switch, which may still be on its way to this phone. */
export const hasTask = (protocol: INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL): boolean =>
  Boolean(findTask(protocol) ?? (protocol.HMI_ATCDevice && !ThingsStore.isWhole))
/** The same while its thermostat is on. */
export const getRunning = (state: INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL | undefined): Task | undefined =>
  state?.ATCEnable === 1 ? state.HMI_ATCDevice : undefined

export const nameTask = (thing: Thing, outlet = 0): string =>
  hasChannels(thing) ? `${thing.name}, ${DeviceHelper.getDeviceChannelName(thing, outlet)}` : thing.name
export const isSameTask = (a: Pick<Task, 'id' | 'outlet'>, b: Pick<Task, 'id' | 'outlet'>): boolean =>
  a.id === b.id && (a.outlet ?? 0) === (b.outlet ?? 0)

const toLeft = ({ outlet = 0 }: Task): Left => ({ outlet })
/** What the panel doesn't look after any more mustn't go on heating. */
export const stopTask = (task: Task): Promise<void> => switchOff(task.id, toLeft(task))
/** Makes a change after which the panel doesn't. */
export const endTask = (task: Task, change: () => Promise<boolean>): Promise<boolean> =>
  switchOffAfter(task.id, toLeft(task), change)
const findRunning = (panel: Thing): Task | undefined => getRunning(stateOf(panel, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL))
/** The panel is about to be deleted. */
export async function prepareStop(panel: Thing): Promise<void> {
  const task = findRunning(panel)
  if (task) await prepareSwitchOff(task.id, toLeft(task), panel)
}
/** The panel has been deleted. */
export async function stopWithPanel(panel: Thing): Promise<void> {
  const task = findRunning(panel)
  if (task) await stopTask(task)
}
export const isTaskOn = (thing: Thing, outlet = 0): boolean => Boolean(readOn(thing, outletOf(thing, { outlet })))
