import type { Switched } from '../../../things/protocol/abilities'
import type { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import type { Light } from '../../../ui/sliders/Lamp'
import { type TabName, type Tabs, toLight } from './settings'

/** The state of a light, for its card, its page and its editors. */
export interface LightState extends Switched {
  /** The light's white and colour, if it has them: the present values, and the command for each change. */
  getTabs(): Tabs
  /** Whether it shows white or colour; undefined while a scene runs, and for lights with one kind only. */
  readonly shownKind?: TabName | undefined
  /** How the light looks while a scene runs. */
  readonly sceneLight?: Light | undefined
  /** The present values of one kind of light, or of one of the lamp's own scenes, by its key: editors begin with them. */
  getScene?(key: string): Params
  /** The values of `getScene` in the lamp's own format, for types whose timers and scenes store that. */
  getStoredScene?(key: string): Params
}

export const isLightState = (protocol: object): protocol is LightState => 'getTabs' in protocol

/** Which kind of light shows; undefined while a scene runs. */
export const getShownKind = (state: LightState, tabs = state.getTabs()): TabName | undefined =>
  'shownKind' in state ? state.shownKind : tabs.color ? 'color' : 'white'

/** The lamp's present colour and brightness, also while it is off. */
export function readLight(protocol: PROTOCOL): Light | undefined {
  if (!isLightState(protocol)) return undefined
  const tabs = protocol.getTabs()
  const shownKind = getShownKind(protocol, tabs)
  return shownKind && tabs[shownKind] ? toLight(tabs, shownKind) : protocol.sceneLight
}
