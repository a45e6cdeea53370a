import { toast } from '../../ui/toasts/ToastUtil'
import type { CommandOptions } from '../command/commandThing'
import { toggleThing } from '../command/toggleThing'
import type { Thing } from '../model/Thing'
import { neverReports, wasOn } from './state'

/** Switches a thing, or one channel, from a list. If the device reports a fault, the user is told so instead. */
export function toggleInList(thing: Thing, outlet?: number, options?: CommandOptions): void {
  if (thing.protocol.isError) return toast('COMMAND_FAULT', { name: thing.name })
  const shown = neverReports(thing) ? undefined : wasOn(thing, outlet) // an offline device is shown as off
  void toggleThing(thing, outlet, { ...options, isShortCut: true }, shown)
}
