import { attempt } from '../../core/launch/attempt'
import { LogUtil } from '../../core/log/LogUtil'
import { SceneStore } from '../scenes/SceneStore'
import { findBehind } from './findBehind'
import type { Thing } from './Thing'
import { thingEvents } from './thingEvents'
import { ThingsStore } from './ThingsStore'

/** Runs each step, even if one fails: a thing that is gone must leave the screen. */
function run(thing: Thing, steps: Record<string, () => unknown>): void {
  for (const [name, step] of Object.entries(steps)) {
    try {
      step()
    } catch (error) {
      LogUtil.error('forgetThing ', thing.deviceid, ' ', name, ' ', (error as Error)?.message)
    }
  }
}

const longestPreparation = 3000

/** Before a thing is deleted in the cloud: other parts of the app read what they need from its record. */
export const prepareDeletion = (thing: Thing): Promise<unknown> =>
  attempt(
    'before a deletion',
    () => {
      const readings: Promise<unknown>[] = []
      thingEvents.thingLeaving.emit({ thing, waitFor: (reading) => void readings.push(reading) })
      return Promise.all(readings)
    },
    longestPreparation,
  )

/** After a thing has been deleted in the cloud: nothing in the app may still offer it, nor what was behind it. */
export function forgetThing(thing: Thing): void {
  if (!thing.groupThing)
    run(thing, {
      listeners: () => thingEvents.thingDeleted.emit(thing),
      'sub-devices': () => thing.template.device.isZigbee && findBehind(thing).forEach(forgetWithGroup),
      type: () => thing.template.settingTemplate.onDeleteDevice?.(thing),
    })
  run(thing, { scenes: () => SceneStore.updateSceneListWithDevice(thing) })
  ThingsStore.deleteThing(thing)
}

function forgetWithGroup(device: Thing): void {
  forgetThing(device)
  ThingsStore.deleteMainDeviceNeedDeleteGroup(device)
}
