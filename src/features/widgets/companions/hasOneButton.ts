import type { GroupEntity } from '../../../things/model/GroupEntity'
import type { Thing } from '../../../things/model/Thing'

/**
 * Whether one button is enough to control a thing: it toggles all channels. The watch and the today widget have no more. A
 * motor needs a button for each direction, and channels may exclude each other; `updateToWatch` returns no switches then.
 */
export function hasOneButton(thing: Thing): boolean {
  const { protocol, groupThing } = thing
  if (groupThing) return (thing as GroupEntity).deviceList.every(hasOneButton)
  return !protocol.updateToWatch || Object.keys(protocol.updateToWatch()).length > 0
}
