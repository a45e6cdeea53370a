import { findAsked } from '../../../connectivity/operator/lastWord'
import { commandThing, type CommandOptions } from '../../command/commandThing'
import { useAsked } from '../../command/useAsked'
import type { Thing } from '../../model/Thing'
import type { Params } from '../../templates/template'

/**
 * Sends what somebody has pressed on a device's page, and knows which press still waits for its answer: that tile or gear
 * shows it. True when the device has accepted.
 */
export function useWish<Name extends string | number>(thing: Thing, options?: CommandOptions) {
  const [waiting, ask] = useAsked<Name>()
  const send = (name: Name, params: Params): Promise<boolean> => ask(name, commandThing(thing, params, options))
  /** Turns one of its params over: the opposite of what was asked last, answered or not. */
  const flip = (key: Name & string, isOn: boolean, [on, off]: readonly [on: unknown, off: unknown]) => {
    const last = findAsked(thing, key)
    return send(key, { [key]: (last === undefined ? isOn : last === on) ? off : on })
  }
  return { waiting, send, flip }
}
