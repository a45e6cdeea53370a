import { SWITCHED_PROTOCOL } from '../../../things/kits/SWITCHED_PROTOCOL'
import type { LightState } from './LightState'
import type { Tabs } from './settings'

/** The state of a light. Its commands are made here and sent by the caller. */
export abstract class LIGHT_PROTOCOL extends SWITCHED_PROTOCOL implements LightState {
  /** The light's white and colour: the present values, and the command for each change. */
  abstract getTabs(): Tabs
}
