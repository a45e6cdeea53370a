import { toggleThing } from '../../../things/command/toggleThing'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { readOn } from '../../../things/cards/state'
import type { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL, Task } from './protocol'

/** What a panel switches to hold a temperature; nothing once that has left the home. */
export function findTask({ task }: INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL): { task: Task; thing: Thing } | undefined {
  const thing = task && ThingsStore.getDeviceEntityByID(task.id)
  return thing && { task, thing }
}
const hasChannels = (thing: Thing): boolean => DeviceHelper.getDeviceChannelNumber(thing) > 1

export const nameTask = (thing: Thing, outlet = 0): string =>
  hasChannels(thing) ? `${thing.name}, ${DeviceHelper.getDeviceChannelName(thing, outlet)}` : thing.name
export const isSameTask = (a: Pick<Task, 'id' | 'outlet'>, b: Pick<Task, 'id' | 'outlet'>): boolean =>
  a.id === b.id && (a.outlet ?? 0) === (b.outlet ?? 0)
/** What the panel doesn't look after any more mustn't go on heating. */
export function stopTask({ task: { outlet = 0 }, thing }: { task: Task; thing: Thing }): void {
  if (DeviceHelper.isOnline(thing) && isTaskOn(thing, outlet))
    void toggleThing(thing, hasChannels(thing) ? outlet : undefined)
}
export const isTaskOn = (thing: Thing, outlet = 0): boolean =>
  Boolean(readOn(thing, hasChannels(thing) ? outlet : undefined))
