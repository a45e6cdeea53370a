import { findAsked } from '../../../connectivity/operator/presses'
import { commandThing, type CommandOptions } from '../../command/commandThing'
import { getAsked, turnOnWith } from '../../command/toggleThing'
import { useAsked } from '../../command/useAsked'
import type { Thing } from '../../model/Thing'
import type { Params } from '../../templates/template'

/**
 * For a page with tiles or gears: `send` sends the command of a pressed one, `waiting` names it until the device has
 * answered. `send` returns whether the device has accepted.
 */
export function useTileCommand<Name extends string | number>(thing: Thing, options?: CommandOptions) {
  const [waiting, ask] = useAsked<Name>()
  const send = (name: Name, params: Params): Promise<boolean> => ask(name, commandThing(thing, params, options))
  /** Toggles a param. It counts from the last command, even if the device hasn't answered that yet. */
  const toggle = (key: Name & string, isOn: boolean, [on, off]: readonly [on: unknown, off: unknown]) => {
    const last = findAsked(thing, key)
    return send(key, { [key]: (last === undefined ? isOn : last === on) ? off : on })
  }
  return { waiting, send, toggle }
}

/** `useTileCommand` for choices that also turn the thing on, such as a speed: the next press on its switch turns it off. */
export function useStartCommand<Name extends string | number>(thing: Thing, options?: CommandOptions) {
  const [asked, ask] = useAsked<Name>()
  // once the thing is being turned off, the same choice can be pressed again
  const waiting = getAsked(thing, options?.outlet) === false ? undefined : asked
  const start = (name: Name, params: Params): Promise<boolean> => ask(name, turnOnWith(thing, params, options))
  return { waiting, start }
}
