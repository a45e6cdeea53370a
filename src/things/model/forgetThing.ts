import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { deleteOrGone } from '../../connectivity/http/deleteOrGone'
import { attempt } from '../../core/launch/attempt'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { sendOnce } from '../changes/makeOnce'
import { SceneStore } from '../scenes/SceneStore'
import { findBehind } from './findBehind'
import type { Thing } from './Thing'
import { thingEvents } from './thingEvents'
import { ThingsStore } from './ThingsStore'

/** Runs each step, even if one fails: a thing that is gone must leave the screen. */
function runAll(thing: Thing, steps: Record<string, () => unknown>): void {
  for (const [name, step] of Object.entries(steps)) {
    try {
      step()
    } catch (error) {
      LogUtil.error('forgetThing ', thing.deviceid, ' ', name, ' ', (error as Error)?.message)
    }
  }
}

const preparationTimeout = 3000

/** Lets other parts of the app read what they need of a thing before it is deleted in the cloud. */
export const prepareDeletion = (thing: Thing): Promise<unknown> =>
  attempt(
    'before a deletion',
    () => {
      const readings: Promise<unknown>[] = []
      thingEvents.thingLeaving.emit({ thing, waitFor: (reading) => void readings.push(reading) })
      return Promise.all(readings)
    },
    preparationTimeout,
  )

/** Sends the deletion of a thing. It counts as done if the cloud no longer has the thing, even if the answer was lost. */
export const deleteOnce = ({ groupId, deviceid }: Thing, request: () => Promise<Result>): Promise<Result> =>
  sendOnce(
    () => deleteOrGone(request),
    async () => !(await ThingHttp.getSingleThing({ thingList: [{ id: groupId || deviceid }] })).thingList.length,
  )

/**
 * Removes a thing from the app after its deletion in the cloud; with a hub also its devices. A borrowed device has only been given
 * back, and the cloud leaves it in the scenes.
 */
export function forgetThing(thing: Thing): void {
  if (!thing.groupThing)
    runAll(thing, {
      listeners: () => thingEvents.thingDeleted.emit(thing),
      'sub-devices': () => findBehind(thing).forEach(forgetWithGroup),
      type: () => thing.template.settingTemplate.onDeleteDevice?.(thing),
    })
  if (!thing.sharedBy) runAll(thing, { scenes: () => SceneStore.updateSceneListWithDevice(thing) })
  ThingsStore.deleteThing(thing)
}

/** Removes a device, and the group whose main device it was. */
function forgetWithGroup(device: Thing): void {
  forgetThing(device)
  ThingsStore.deleteMainDeviceNeedDeleteGroup(device)
}
