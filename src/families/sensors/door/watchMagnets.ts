import { ThingsStore } from '../../../things/model/ThingsStore'
import { stateOf } from '../../../things/protocol/stateOf'
import { DOOR_MAGNETIC_PROTOCOL } from './protocol'

/** In ms. The time between two checks. */
const checkInterval = 300_000
const magnetType = 102

/** Shows door magnets as offline that haven't reported for too long, as their battery may be empty. Returns how to stop. */
export function watchMagnets(): () => void {
  const checkMagnets = () => {
    for (const thing of ThingsStore.thingsList)
      if (thing.uiid === magnetType) stateOf(thing, DOOR_MAGNETIC_PROTOCOL)?.checkOnline()
  }
  const timer = setInterval(checkMagnets, checkInterval)
  return () => clearInterval(timer)
}
