import { commandThing } from '../../../../things/command/commandThing'
import type { Params } from '../../../../things/templates/template'
import type { CALLED_LIGHT_PROTOCOL } from '../protocols/CALLED_LIGHT_PROTOCOL'
import { checkBlueToothState } from './bluetooth'

/** Calls a frame that only the phone itself can give: no gateway knows what it says. */
export function callFrame({ thing }: CALLED_LIGHT_PROTOCOL, frame: Params): Promise<boolean> {
  void checkBlueToothState()
  return commandThing(thing, frame)
}
export const callOut = (lamp: CALLED_LIGHT_PROTOCOL, name: string): Promise<boolean> =>
  callFrame(lamp, lamp.toggleIndex(name))

/** What a gateway can pass on, too: on and off, a light, a mode, a preset. */
export const callLight = (lamp: CALLED_LIGHT_PROTOCOL, params: Params): Promise<boolean> =>
  callFrame(lamp, lamp.toCommand(params))
