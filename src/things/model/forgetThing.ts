import { SceneStore } from '../scenes/SceneStore'
import type { Thing } from './Thing'
import { thingEvents } from './thingEvents'
import { ThingsStore } from './ThingsStore'

/** After a thing has been deleted in the cloud: nothing in the app may still offer it. */
export function forgetThing(thing: Thing): void {
  if (!thing.groupThing) {
    thingEvents.thingDeleted.emit(thing)
    ThingsStore.onDeleteZigbeeSubDevices(thing)
    thing.template.settingTemplate.onDeleteDevice?.(thing)
    SceneStore.updateSceneListWithDevice(thing)
  }
  ThingsStore.deleteThing(thing)
}
