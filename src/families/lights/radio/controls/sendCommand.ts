import { isExpected } from '../../../../core/util/isExpected'
import { commandThing } from '../../../../things/command/commandThing'
import { GroupEntity } from '../../../../things/model/GroupEntity'
import type { Params } from '../../../../things/templates/template'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { LISTENING_LIGHT_PROTOCOL } from '../protocols/LISTENING_LIGHT_PROTOCOL'
import { checkBlueToothState } from './bluetooth'

/** Sends a radio frame to a lamp. Only the phone can send such frames: gateways don't understand them. */
export function sendFrame({ thing }: LISTENING_LIGHT_PROTOCOL, frame: Params): Promise<boolean> {
  void checkBlueToothState()
  return commandThing(thing, frame)
}
/** The lamp itself, or all lamps of a group. */
export const getLamps = ({ thing }: LISTENING_LIGHT_PROTOCOL): LISTENING_LIGHT_PROTOCOL[] =>
  (thing instanceof GroupEntity ? thing.deviceList : [thing]).flatMap(({ protocol }) =>
    protocol instanceof LISTENING_LIGHT_PROTOCOL ? protocol : [],
  )
/** Sends a command by its name, to each lamp of a group. */
export async function sendCommand(lamp: LISTENING_LIGHT_PROTOCOL, name: string): Promise<boolean> {
  let since = Date.now() // the beginning of the step before
  for (const one of getLamps(lamp)) {
    if (!isExpected(since)) {
      toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
      return false
    }
    since = Date.now()
    if (!(await sendFrame(one, one.toggleIndex(name)))) return false
  }
  return true
}

/** Turns a lamp on or off, or sets its light, mode or preset; this also works for lamps behind a gateway. */
export const sendLight = (lamp: LISTENING_LIGHT_PROTOCOL, params: Params): Promise<boolean> =>
  sendFrame(lamp, lamp.toCommand(params))
