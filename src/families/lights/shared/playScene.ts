import { commandThing } from '../../../things/command/commandThing'
import { isAdvertising } from '../../../things/kits/advertising/isAdvertising'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { forbidScenes } from './forbidScenes'

/**
 * Plays a scene of any lamp; true when the lamp took it. One that is off goes on with it: somebody may have turned it off
 * since the page was opened. `isPlain`: one steady light, which the phone can also call out.
 */
export async function playScene(thing: Thing, scene: Params, isPlain = false): Promise<boolean> {
  const { protocol } = thing
  const isCalled = isAdvertising(thing.params['addr'], thing)
  if (isCalled && !isPlain) {
    forbidScenes()
    return false
  }
  const on = !isCalled && !protocol.isOn?.() && protocol.toggle?.(false)
  return commandThing(thing, { ...on, ...scene }, { path: protocol.getDimmableApi?.() })
}
