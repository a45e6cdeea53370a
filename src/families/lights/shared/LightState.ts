import type { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import type { Light } from '../../../ui/sliders/Lamp'
import { type TabName, type Tabs, toLight } from './settings'

/** What the state object of a light says of it, for its card, its page and its editors. */
export interface LightState {
  isOn(): boolean
  /** White and colour, as far as it has them. */
  getTabs(): Tabs
  /** Which of them it shines in; neither while a scene runs. One kind alone needs no word. */
  readonly shining?: TabName | undefined
  /** What it looks like while a scene runs. */
  readonly sceneLight?: Light | undefined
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
