import { commandThing } from '../../../../things/command/commandThing'
import { GroupEntity } from '../../../../things/model/GroupEntity'
import type { Params } from '../../../../things/templates/template'
import { CALLED_LIGHT_PROTOCOL } from '../protocols/CALLED_LIGHT_PROTOCOL'
import { checkBlueToothState } from './bluetooth'

/** Calls a frame that only the phone can send: gateways don't understand it. */
export function callFrame({ thing }: CALLED_LIGHT_PROTOCOL, frame: Params): Promise<boolean> {
  void checkBlueToothState()
  return commandThing(thing, frame)
}
/** The lamp itself, or all lamps of a group. */
export const getListeners = ({ thing }: CALLED_LIGHT_PROTOCOL): CALLED_LIGHT_PROTOCOL[] =>
  (thing instanceof GroupEntity ? thing.deviceList : [thing]).flatMap(({ protocol }) =>
    protocol instanceof CALLED_LIGHT_PROTOCOL ? protocol : [],
  )
export async function callOut(lamp: CALLED_LIGHT_PROTOCOL, name: string): Promise<boolean> {
  for (const listener of getListeners(lamp)) if (!(await callFrame(listener, listener.toggleIndex(name)))) return false
  return true
}

/** Sends on or off, a light, a mode or a preset; this also works for lamps behind a gateway. */
export const callLight = (lamp: CALLED_LIGHT_PROTOCOL, params: Params): Promise<boolean> =>
  callFrame(lamp, lamp.toCommand(params))
