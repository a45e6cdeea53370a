import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { switches } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { DOORBELL_GATEWAY_PROTOCOL } from './protocol'

const isArmed = (thing: Thing): boolean => stateOf(thing, DOORBELL_GATEWAY_PROTOCOL)?.setState === 'arm'

/** A doorbell gateway starts scenes only while it is armed. */
export default [
  {
    section: 'device',
    at: 545,
    label: 'RF_ARMED',
    when: (thing) => Boolean(stateOf(thing, DOORBELL_GATEWAY_PROTOCOL)),
    ...switches({
      isOn: isArmed,
      toParams: (next) => ({ cmd: 'edit', setState: next ? 'arm' : 'disarm' }),
      description: 'RF_ARMED_NOTE',
    }),
  },
] satisfies SettingItem[]
