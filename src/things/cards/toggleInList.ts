import { toast } from '../../ui/toasts/ToastUtil'
import type { CommandOptions } from '../command/commandThing'
import { toggleThing } from '../command/toggleThing'
import type { Thing } from '../model/Thing'

/** Turns a thing over from where it is listed, or one channel of it. A fault must be looked at first. */
export function toggleInList(thing: Thing, outlet?: number, options?: CommandOptions): void {
  if (thing.protocol.isError) toast('COMMAND_FAULT', { name: thing.name })
  else void toggleThing(thing, outlet, { ...options, isShortCut: true })
}
