/*
 * Adds switches for child lock and swing to the device's settings.
 */
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { switches } from '../../../things/settings/rows'
import { AIR_CONDITIONER_PROTOCOL } from './protocol'

const getState = (thing: Thing) => stateOf(thing, AIR_CONDITIONER_PROTOCOL)
/**
 * Groups get neither row. The state must exist too, which is what lets `toParams` below use `!`.
 */
const isAirConditioner = (thing: Thing): boolean => Boolean(getState(thing)) && !thing.groupThing

export const airConditionerRows: readonly SettingItem[] = [
  {
    section: 'device',
    label: 'CHILD_LOCK',
    when: isAirConditioner,
    ...switches({
      isOn: (thing) => getState(thing)?.lock === 1,
      // The toggle expects the present state, so the wanted one is inverted: switching on passes 0
      // and yields `lock: 1`.
      toParams: (next, thing) => getState(thing)!.protocolLockToggle(Number(!next)),
      vibrates: true,
    }),
  },
  {
    section: 'device',
    label: 'AIR_CONDITION_SWING',
    when: isAirConditioner,
    ...switches({
      isOn: (thing) => getState(thing)?.wind === 1,
      // Inverted likewise: switching off passes 1 and yields `wind: 0`.
      toParams: (next, thing) => getState(thing)!.protocolSwingToggle(Number(!next)),
      vibrates: true,
    }),
  },
]
