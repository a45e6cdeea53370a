import { stateOf } from '../../../things/protocol/stateOf'
import { switches } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { isArmed } from './hubWords'
import { DOORBELL_GATEWAY_PROTOCOL } from './protocol'

export default [
  {
    section: 'device',
    label: 'RF_ARMED',
    when: (thing) => Boolean(stateOf(thing, DOORBELL_GATEWAY_PROTOCOL)),
    ...switches({
      isOn: isArmed,
      toParams: (next) => ({ cmd: 'edit', setState: next ? 'arm' : 'disarm' }),
      description: 'RF_ARMED_NOTE',
    }),
  },
] satisfies SettingItem[]
