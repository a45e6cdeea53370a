import { commandThing } from '../../../things/command/commandThing'
import { getAsked, turnOnWith } from '../../../things/command/toggleThing'
import { isAdvertising } from '../../../things/kits/advertising/isAdvertising'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { forbidScenes } from './forbidScenes'

const isAdvertised = (thing: Thing): boolean => isAdvertising(thing.params['addr'], thing)

/**
 * Sends a scene that the user has edited; true when the lamp has accepted. A lamp that is off stays off. `isPlain`: a steady
 * light, which can also be sent by an advertisement.
 */
export async function sendScene(thing: Thing, scene: Params, isPlain = false, send = commandThing): Promise<boolean> {
  if (isPlain || !isAdvertised(thing)) return send(thing, scene, { path: thing.protocol.getDimmableApi?.() })
  forbidScenes()
  return false
}

/** Like `sendScene`, but also turns the lamp on if it is off or just going off. */
export function playScene(thing: Thing, scene: Params, isPlain?: boolean): Promise<boolean> {
  const { protocol } = thing
  const staysOn = protocol.isOn?.() && getAsked(thing) !== false
  const on = !isAdvertised(thing) && !staysOn && protocol.toggle?.(false)
  const send = scene['switch'] === 'off' ? commandThing : turnOnWith // a stored light can also be “off”
  return sendScene(thing, { ...on, ...scene }, isPlain, send)
}
