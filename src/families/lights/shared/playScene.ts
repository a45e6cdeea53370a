import { askBeforeSending } from '../../../connectivity/operator/presses'
import { readMissed } from '../../../things/changes/ofThing'
import { commandThing } from '../../../things/command/commandThing'
import { whileBusy } from '../../../things/command/onItsWay'
import { getAsked, turnOnWith } from '../../../things/command/toggleThing'
import { isAdvertising } from '../../../things/kits/advertising/isAdvertising'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import type { Params } from '../../../things/templates/template'
import { forbidScenes } from './forbidScenes'

const isAdvertised = (thing: Thing): boolean => isAdvertising(thing.params['addr'], thing)

/**
 * Plays a scene, and turns the lamp on if it is off or just going off; true when the lamp has accepted. `isPlain`: a steady
 * light, which can also be sent by an advertisement.
 */
export async function playScene(thing: Thing, scene: Params, isPlain = false): Promise<boolean> {
  const { protocol } = thing
  if (!isPlain && isAdvertised(thing)) return forbidScenes()
  const staysOn = protocol.isOn?.() && getAsked(thing) !== false
  const on = !isAdvertised(thing) && !staysOn && protocol.toggle?.(false)
  const send = scene['switch'] === 'off' ? commandThing : turnOnWith // a stored light can also be “off”
  return send(thing, { ...on, ...scene }, { path: protocol.getDimmableApi?.() })
}

/** Saves a scene that the user has edited; true when the lamp has accepted. It then plays the scene, unless it is off. */
export async function saveScene(thing: Thing, scene: Params): Promise<boolean> {
  if (isAdvertised(thing)) return forbidScenes()
  return commandThing(thing, scene, { path: thing.protocol.getDimmableApi?.() })
}

/**
 * Plays a scene, or a kind of light, that the lamp stores in its params `keys`. `toParams` is called once the app knows what
 * other phones have changed there. If the user turns the lamp off meanwhile, or presses another light, that counts.
 */
export function playStoredScene(
  thing: Thing,
  keys: readonly string[],
  toParams: () => Params,
  isPlain?: boolean,
): Promise<boolean> {
  const readScene = () => readMissed(thing, keys).then(() => true) // an older light is better than none
  const isNewest = () => askBeforeSending(thing, 'switch', () => askBeforeSending(thing, 'ltype', readScene))
  const play = async () => (await isNewest()) && playScene(toCurrent(thing), toParams(), isPlain)
  return whileBusy(thing, undefined, play)
}
