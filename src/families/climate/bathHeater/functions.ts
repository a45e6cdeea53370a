import type { TextKey } from '../../../core/texts/I18n'
import { Fan, Flame, Heater, Lightbulb, Wind } from '../../../ui/icons'

export type BathFunction = 'wind' | 'warm1' | 'warm2' | 'light' | 'aeration'

interface Look {
  name: TextKey
  icon: typeof Fan
}
/** Names and icons of the functions that can be switched separately, in the order of the page. */
export const looks: Record<BathFunction, Look> = {
  wind: { name: 'BATH_HEATER_WIND', icon: Fan },
  warm1: { name: 'BATH_HEATER_WARM_1', icon: Heater },
  warm2: { name: 'BATH_HEATER_WARM_2', icon: Flame },
  light: { name: 'BATH_HEATER_LIGHT', icon: Lightbulb },
  aeration: { name: 'BATH_HEATER_AERATION', icon: Wind },
}
export const bathFunctions = Object.keys(looks) as BathFunction[]
