import { readOn } from '../../../things/cards/state'
import { commandThing } from '../../../things/command/commandThing'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { stateOf } from '../../../things/protocol/stateOf'
import {
  hasChannels,
  outletOf,
  type StillOn,
  switchOff,
  switchOffAfter,
  switchOffAfterDeletion,
} from '../heaters/switchOff'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL, type Task } from './protocol'

// A panel's task is the device that its thermostat switches, such as a heater.

interface Found {
  task: Task
  thing: Thing
}
/** The device that a panel's thermostat switches; undefined if it has left the home, or hasn't loaded yet. */
export function findTask({ HMI_ATCDevice: task }: INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL): Found | undefined {
  const thing = task && ThingsStore.getDeviceEntityByID(task.id)
  return thing && { task, thing }
}
/** Whether a device was chosen for the thermostat. It may not have loaded yet. */
export const hasTask = (protocol: INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL): boolean =>
  Boolean(findTask(protocol) ?? (protocol.HMI_ATCDevice && !ThingsStore.isKnownWhole))

/** The name of the device, with its channel if it has several. */
export const nameTask = (thing: Thing, outlet = 0): string =>
  hasChannels(thing) ? `${thing.name}, ${DeviceHelper.getDeviceChannelName(thing, outlet)}` : thing.name
export const isSameTask = (a: Pick<Task, 'id' | 'outlet'>, b: Pick<Task, 'id' | 'outlet'>): boolean =>
  a.id === b.id && (a.outlet ?? 0) === (b.outlet ?? 0)

const toStillOn = ({ outlet = 0 }: Task): StillOn => ({ outlet })
/** Turns off a device that the panel no longer controls. */
export const switchOffTask = (task: Task): Promise<void> => switchOff(task.id, toStillOn(task))
/** Makes a change after which the panel no longer controls the device, then turns the device off. */
export const switchOffTaskAfter = (task: Task, change: () => Promise<boolean>): Promise<boolean> =>
  switchOffAfter(task.id, toStillOn(task), change)

const findRunningTask = (panel: Thing): Task | undefined =>
  stateOf(panel, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)?.runningTask
/** Remembers to turn off the device of a panel that is about to be deleted. */
export async function rememberTask(panel: Thing): Promise<void> {
  const task = findRunningTask(panel)
  if (task) await switchOffAfterDeletion(panel, task.id, toStillOn(task))
}
/** Turns off the device of a panel that another phone has deleted. */
export async function switchOffRunningTask(panel: Thing): Promise<void> {
  const task = findRunningTask(panel)
  if (task) await switchOffTask(task)
}
/** Turns off the thermostats whose thermometer was deleted. The panels would go on heating by its last reading. */
export async function switchOffWithout({ deviceid }: Thing): Promise<void> {
  const panels = ThingsStore.getDevices().filter(({ protocol }) => protocol.thermometers?.includes(deviceid))
  await Promise.all(
    panels.map(async (panel) => {
      const task = findRunningTask(panel)
      if (task) await switchOffTaskAfter(task, () => commandThing(panel, { ATCEnable: 0 }))
    }),
  )
}
export const isTaskOn = (thing: Thing, outlet = 0): boolean => Boolean(readOn(thing, outletOf(thing, { outlet })))
