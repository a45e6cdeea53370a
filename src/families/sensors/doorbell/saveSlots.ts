import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { type SendOptions, sendSetting } from '../../../things/settings/sendSetting'
import type { DoNotDisturbSlot } from './DoNotDisturbTimeUtils'
import { WIFI_DOORBELL_PROTOCOL } from './protocol'

type Slots = readonly DoNotDisturbSlot[]

/** The host takes the list whole: each change begins with what it has now. */
export async function changeSlots(
  thing: Thing,
  change: (slots: Slots) => Slots,
  options?: SendOptions,
): Promise<boolean> {
  const current = findCurrent(thing) ?? thing
  const doNotDisturbTimeSlots = change(stateOf(current, WIFI_DOORBELL_PROTOCOL)?.doNotDisturbTimeSlots ?? [])
  return sendSetting(current, { doNotDisturbTimeSlots }, { vibrates: true, ...options })
}
/** A slot that somebody else has deleted meanwhile comes back: it was just saved. */
export const putSlot =
  (slot: DoNotDisturbSlot) =>
  (slots: Slots): Slots =>
    slots.some(({ id }) => id === slot.id) ? slots.map((one) => (one.id === slot.id ? slot : one)) : [...slots, slot]
