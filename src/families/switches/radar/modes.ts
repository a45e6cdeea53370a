import type { TextKey } from '../../../core/texts/I18n'
import { Leaf, Lightbulb, Siren } from '../../../ui/icons'
import { MODE } from './protocol'

/** Name, description and icon of each radar mode. */
export const modes = {
  [MODE.INDUCTIVE]: { title: 'RADAR_INDUCTIVE_MODE', desc: 'RADAR_INDUCTIVE_MODE_DESC', Icon: Lightbulb },
  [MODE.LOW_ENERGY]: { title: 'RADAR_LOW_ENERGY_MODE', desc: 'RADAR_LOW_ENERGY_MODE_DESC', Icon: Leaf },
  [MODE.ALARM]: { title: 'RADAR_ALARM_MODE', desc: 'RADAR_ALARM_MODE_DESC', Icon: Siren },
} as const satisfies Record<string, { title: TextKey; desc: TextKey; Icon: typeof Leaf }>
