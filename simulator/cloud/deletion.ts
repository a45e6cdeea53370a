import { panelCommands } from '../panel/commands'
import type { Params, SimThing } from '../world/types'
import type { World } from '../world/World'
import { getSceneBook } from './scenes'
import { getPanelBook } from './thermostats'

/** Whether this trigger or action of a scene is about the thing with this id. */
const refersTo = (part: Params, id: string): boolean =>
  [part['deviceInfo'], part['localDeviceInfo'], part['deviceGroupInfo']].some(
    (info) => info?.deviceid === id || info?.groupId === id,
  )

/** Removes a thing from all scenes. A scene is deleted if no trigger is left, or no action but pauses. */
function removeFromScenes(world: World, id: string): void {
  /** Removes the thing from one scene; returns false if the scene has to go. */
  const removeFromScene = (scene: Params): boolean => {
    const operations = scene['operations'] as Params[]
    const triggers = (scene['condition']?.triggers ?? []) as Params[]
    if (![...operations, ...triggers].some((part) => refersTo(part, id))) return true
    scene['operations'] = operations.filter((part) => !refersTo(part, id))
    if (scene['condition']) scene['condition'].triggers = triggers.filter((part) => !refersTo(part, id))
    const acts = (scene['operations'] as Params[]).some(({ actionType }) => actionType !== 'delay')
    return acts && (!triggers.length || scene['condition'].triggers.length > 0)
  }
  for (const { scenes } of [getSceneBook(world), getPanelBook(world)])
    scenes.splice(0, Infinity, ...scenes.filter(removeFromScene))
}

/** Takes a device off the list that its hub keeps. */
function leaveList(world: World, { itemData }: SimThing): void {
  const own = world.findThing(itemData['params']?.parentid)?.itemData['params']
  if (own?.subDevices) own.subDevices = own.subDevices.filter((one: Params) => one['deviceid'] !== itemData['deviceid'])
}

/** Deletes a thing; with a hub also its devices, and with the last member of a group also the group. */
export function deleteThing(world: World, thing: SimThing): void {
  const id = (thing.itemData['deviceid'] ?? thing.itemData['id']) as string
  const behind = world.things.filter(({ itemData }) => itemData['params']?.parentid === id)
  world.things.splice(world.things.indexOf(thing), 1)
  for (const { groupId } of (thing.itemData['devGroups'] ?? []) as Params[]) {
    const group = world.findThing(groupId)
    if (group && !world.getMembers(group).length) deleteThing(world, group)
  }
  if (!thing.itemData['sharedBy']) removeFromScenes(world, id) // a borrowed device is only given back
  leaveList(world, thing)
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
