import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { getWorkModeName } from '../relay/workMode'
import { BASIC_W6_PROTOCOL } from './protocol'

/** Whether the device has light and sound effects. Every touch wall switch has, even if it hasn’t reported any yet. */
export const hasEffects = (thing: Thing): boolean => Boolean(stateOf(thing, BASIC_W6_PROTOCOL))

/** The rows of a wall switch on the settings page. */
export const wallRows: readonly SettingItem[] = [
  { section: 'device', label: 'W6_PERSONALISE', when: hasEffects, ...opens('DevicePersonaliseScreen') },
  {
    section: 'device',
    label: 'WORKING_MODE',
    when: (thing) => stateOf(thing, BASIC_W6_PROTOCOL)?.workMode !== undefined,
    ...opens('W68TWorkModeSelectScreen', { value: getWorkModeName }),
  },
]
