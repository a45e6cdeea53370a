import type { Thing } from '../../model/Thing'
import { toCurrent } from '../../model/useCurrentThing'
import { quietOptions, sendSetting } from '../../settings/sendSetting'
import type { Params } from '../../templates/template'
import { WorkMode } from '../relay/HBKN_M8_PROTOCOL'
import type { Channel } from './records'

/** Switches channels as part of a larger change, and waits for the device's answer. `more` goes out with it. */
export function switchChannels(thing: Thing, switches: readonly Channel[], more: Params = {}): Promise<boolean> {
  const current = toCurrent(thing)
  const { protocol } = current
  const params = { switches, ...more }
  // commands for a meter's channels are held back, unless they name its work
  if (protocol.work === 'meter') return sendSetting(current, { ...params, workMode: WorkMode.asMeter }, quietOptions)
  return sendSetting(current, params, { ...quietOptions, lan: protocol.getToggleApi?.() })
}
const createTurn = (word: 'on' | 'off') => (thing: Thing, outlets: readonly number[], more?: Params) =>
  switchChannels(
    thing,
    outlets.map((outlet) => ({ outlet, switch: word })),
    more,
  )
/** Turns these channels on, and waits for the device's answer. */
export const turnOn = createTurn('on')
/** Turns these channels off, and waits for the device's answer. */
export const turnOff = createTurn('off')
