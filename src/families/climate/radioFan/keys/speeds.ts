import type { TextKey } from '../../../../core/texts/I18n'

/** Keys for the speed, and how many turns in a second the drawing makes of each. */
export const speeds: readonly { value: string; name: TextKey; turns: number }[] = [
  { value: 'low', name: 'GEAR_LOW', turns: 0.8 },
  { value: 'middle', name: 'GEAR_MIDDLE', turns: 1.5 },
  { value: 'high', name: 'GEAR_HIGH', turns: 2.4 },
]
