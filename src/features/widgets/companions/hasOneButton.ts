import type { GroupEntity } from '../../../things/model/GroupEntity'
import type { Thing } from '../../../things/model/Thing'

/**
 * A companion has one button for a thing, which toggles all its channels: nothing for a motor's two directions, nor for
 * channels that exclude each other. The state object gives no switches then.
 */
export function hasOneButton(thing: Thing): boolean {
  const { protocol, groupThing } = thing
  if (groupThing) return (thing as GroupEntity).deviceList.every(hasOneButton)
  return !protocol.updateToWatch || Object.keys(protocol.updateToWatch()).length > 0
}
