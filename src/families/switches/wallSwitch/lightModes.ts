import type { TextKey } from '../../../core/texts/I18n'

/** Modes of the ambient light, by the number that the switch reports. */
export const lightModes = [
  'W6_MODEL_NIGHT_LIGHT',
  'W6_MODEL_PARTY_TIME',
  'W6_MODEL_FREE_TIME',
  'W6_MODEL_COLORFUL_WORLD',
  'W6_MODEL_CHILDHOOD',
  'W6_MODEL_WIPER',
  'W6_MODEL_FAIRY_TALE_WORLD',
  'W6_MODEL_KALEIDOSCOPE',
] as const satisfies readonly TextKey[]
