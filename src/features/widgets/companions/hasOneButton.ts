import type { GroupEntity } from '../../../things/model/GroupEntity'
import type { Thing } from '../../../things/model/Thing'

/**
 * Whether one button is enough for a thing, as companions have no more: it toggles all channels. A motor needs one for each
 * direction, and channels may exclude each other. The state object gives no switches then.
 */
export function hasOneButton(thing: Thing): boolean {
  const { protocol, groupThing } = thing
  if (groupThing) return (thing as GroupEntity).deviceList.every(hasOneButton)
  return !protocol.updateToWatch || Object.keys(protocol.updateToWatch()).length > 0
}
