import { panelCommands } from '../panel/commands'
import type { Params, SimThing } from '../world/types'
import type { World } from '../world/World'
import { getSceneBook } from './scenes'
import { getPanelBook } from './thermostats'

/** Whether this trigger or action of a scene is about the thing with this id. */
const refersTo = (part: Params, id: string): boolean =>
  [part['deviceInfo'], part['localDeviceInfo'], part['groupInfo']].some(
    (info) => info?.deviceid === id || info?.id === id || info?.groupId === id,
  )

/** Removes a thing from all scenes. A scene without a trigger or an action left is deleted. */
function removeFromScenes(world: World, id: string): void {
  /** Removes the thing from one scene; returns false if no trigger or no action is left. */
  const removeFromScene = (scene: Params): boolean => {
    const operations = scene['operations'] as Params[]
    const triggers = (scene['condition']?.triggers ?? []) as Params[]
    if (![...operations, ...triggers].some((part) => refersTo(part, id))) return true
    scene['operations'] = operations.filter((part) => !refersTo(part, id))
    if (scene['condition']) scene['condition'].triggers = triggers.filter((part) => !refersTo(part, id))
    return scene['operations'].length > 0 && (!triggers.length || scene['condition'].triggers.length > 0)
  }
  for (const { scenes } of [getSceneBook(world), getPanelBook(world)])
    scenes.splice(0, Infinity, ...scenes.filter(removeFromScene))
}

/** Deletes a thing; with a hub also its devices. */
export function deleteThing(world: World, thing: SimThing): void {
  const id = (thing.itemData['deviceid'] ?? thing.itemData['id']) as string
  const behind = world.things.filter(({ itemData }) => itemData['params']?.parentid === id)
  world.things.splice(world.things.indexOf(thing), 1)
  removeFromScenes(world, id)
  world.noteNews()
  for (const one of behind) deleteThing(world, one)
}

Object.assign(panelCommands, {
  /** Deletes a thing as another phone would. */
  deleteElsewhere(world: World, { id }: { id: string }) {
    const thing = world.findThing(id)
    if (thing) deleteThing(world, thing)
  },
})
