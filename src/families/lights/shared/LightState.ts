import type { Switched } from '../../../things/protocol/abilities'
import type { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import type { Light } from '../../../ui/sliders/Lamp'
import { type TabName, type Tabs, toLight } from './settings'

/** What the state object of a light says of it, for its card, its page and its editors. */
export interface LightState extends Switched {
  /** White and colour, as far as it has them. */
  getTabs(): Tabs
  /** Which of them it shines in; neither while a scene runs. One kind alone needs no word. */
  readonly shining?: TabName | undefined
  /** What it looks like while a scene runs. */
  readonly sceneLight?: Light | undefined
  /** One kind of light or a scene by its key, as the lamp has it. */
  getScene?(key: string): Params
  /** The same in the lamp's own words, where timers and scenes store those. */
  getStoredScene?(key: string): Params
}

export const isLightState = (protocol: object): protocol is LightState => 'getTabs' in protocol

export const getShining = (state: LightState, tabs = state.getTabs()): TabName | undefined =>
  'shining' in state ? state.shining : tabs.color ? 'color' : 'white'

/** What a lamp shines in now, whether it is on or not. */
export function readLight(protocol: PROTOCOL): Light | undefined {
  if (!isLightState(protocol)) return undefined
  const tabs = protocol.getTabs()
  const shining = getShining(protocol, tabs)
  return shining && tabs[shining] ? toLight(tabs, shining) : protocol.sceneLight
}
