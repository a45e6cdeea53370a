import { deviceType, type DeviceType } from '../../../things/kits/deviceType'
import { oneChannelItems } from '../../../things/kits/lists'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { onOffSettings } from '../../../things/kits/settings'
import { onOffTimers, stateTimers } from '../../../things/kits/timers'
import { later } from '../../../things/templates/later'
import type { TemplateRow } from '../../../things/templates/template'
import { type LampKind, lamps } from './lamps'
import { readLight } from './LightState'

interface BareLightType extends Omit<DeviceType, 'icon' | 'list'>, Partial<Pick<DeviceType, 'icon' | 'list'>> {
  /** The drawing; a bulb by default. */
  lamp?: LampKind
}
interface LightType extends BareLightType {
  /** The param for on and off in timers and scenes; "switch" by default. */
  key?: 'switch' | 'state'
}

const scenes = (key: 'switch' | 'state') => later(async () => (await import('./lightSceneTasks')).lightSceneTasks(key))
const parts = {
  switch: { timers: onOffTimers, scenes: scenes('switch') },
  state: { timers: stateTimers, scenes: scenes('state') },
}

/** Describes a type of light with the parts that all have in common. The picture has the lamp's own colour. */
export function bareLightType({ lamp = 'bulb', ...type }: BareLightType): TemplateRow {
  return deviceType({
    icon: lamps[lamp],
    list: oneChannelItems,
    ...type,
    more: { ...oneSwitch, getLight: ({ protocol }) => readLight(protocol), ...type.more },
  })
}

/** Describes a type of light that, like most, also has the settings, timers and scenes of a switch with one channel. */
export const lightType = ({ key = 'switch', ...type }: LightType): TemplateRow =>
  bareLightType({ ...parts[key], ...type, settings: { ...onOffSettings, ...type.settings } })
