import type { TextKey } from '../../../../core/texts/I18n'

/** The keys for the fan speed, and how many turns per second the blades in the picture make then. */
export const speeds: readonly { value: string; name: TextKey; turns: number }[] = [
  { value: 'low', name: 'GEAR_LOW', turns: 0.8 },
  { value: 'middle', name: 'GEAR_MIDDLE', turns: 1.5 },
  { value: 'high', name: 'GEAR_HIGH', turns: 2.4 },
]
