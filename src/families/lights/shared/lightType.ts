import { deviceType, type DeviceType } from '../../../things/kits/deviceType'
import { oneChannelItems } from '../../../things/kits/lists'
import { onOffScenes, stateScenes } from '../../../things/kits/scenes'
import { oneChannelSettings } from '../../../things/kits/settings'
import { onOffTimers, stateTimers } from '../../../things/kits/timers'
import type { TemplateRow } from '../../../things/templates/template'
import { type LampKind, lamps } from './lamps'
import { readLight } from './LightState'

interface LightType extends Omit<DeviceType, 'icon' | 'list'>, Partial<Pick<DeviceType, 'icon' | 'list'>> {
  /** What it looks like; a bulb unless it says otherwise. */
  lamp?: LampKind
  /** Which of its params says whether it is on, for timers and scenes; "switch" unless it says otherwise. */
  key?: 'switch' | 'state'
}

const parts = {
  switch: { timers: onOffTimers, scenes: onOffScenes },
  state: { timers: stateTimers, scenes: stateScenes },
}

/** A light with what all of them have; the type says the rest. Its picture shines in the colour of the lamp itself. */
export function lightType({ lamp = 'bulb', key = 'switch', ...type }: LightType): TemplateRow {
  return deviceType({
    icon: lamps[lamp],
    list: oneChannelItems,
    ...parts[key],
    ...type,
    settings: { ...oneChannelSettings, ...type.settings },
    more: { getLight: ({ protocol }) => readLight(protocol), ...type.more },
  })
}
