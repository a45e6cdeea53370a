import { commandThing } from '../../../things/command/commandThing'
import { getAsked, turnOnWith } from '../../../things/command/toggleThing'
import { isAdvertising } from '../../../things/kits/advertising/isAdvertising'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { forbidScenes } from './forbidScenes'

/**
 * Plays a scene, and turns the lamp on if it is off or just going off; true when the lamp has accepted. `isPlain`: a steady
 * light, which can also be sent by an advertisement.
 */
export async function playScene(thing: Thing, scene: Params, isPlain = false): Promise<boolean> {
  const { protocol } = thing
  const isAdvertised = isAdvertising(thing.params['addr'], thing)
  if (isAdvertised && !isPlain) {
    forbidScenes()
    return false
  }
  const staysOn = protocol.isOn?.() && getAsked(thing) !== false
  const on = !isAdvertised && !staysOn && protocol.toggle?.(false)
  const send = scene['switch'] === 'off' ? commandThing : turnOnWith // a stored light can also be “off”
  return send(thing, { ...on, ...scene }, { path: protocol.getDimmableApi?.() })
}
