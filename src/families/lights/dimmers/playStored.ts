import { commandThing } from '../../../things/command/commandThing'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { mergeLight } from '../shared/lightValues'
import { playScene } from '../shared/playScene'
import { Kesta_2_LIGHT_PROTOCOL } from './KESTA_PROTOCOL'

/**
 * Plays a light that is stored in a dimmer. Without a connection it is sent by an advertisement, if it is a plain light.
 */
export async function playStored(thing: Thing, light: Params): Promise<boolean> {
  const lamp = stateOf(thing, Kesta_2_LIGHT_PROTOCOL)
  const { switch: word, ltype } = light
  if (!lamp?.advertising || (word !== 'off' && ltype && !isPlain(ltype))) return playScene(thing, light)
  if (word === 'off' || !isPlain(ltype)) {
    const isDone = lamp.isOn() === (word !== 'off') // the advertisement can only toggle it
    return isDone || commandThing(thing, lamp.toggle())
  }
  const { br, ...value } = mergeLight(lamp.getScene(ltype), light[ltype])
  const toParams = lamp.getTabs()[ltype]?.toParams as ((change: object, shown: object) => Params) | undefined
  const shown = { brightness: br, value: ltype === 'white' ? value['ct'] : value }
  return toParams ? playScene(thing, toParams({}, shown), true) : false
}
const isPlain = (ltype: unknown): ltype is 'white' | 'color' => ltype === 'white' || ltype === 'color'
