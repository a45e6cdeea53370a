import type { TextKey } from '../../../../core/texts/I18n'

/** Keys for the speed, and how many turns in a second the drawing makes of each. */
export const speeds: readonly { value: string; name: TextKey; turns: number }[] = [
  { value: 'low', name: 'LOW', turns: 0.8 },
  { value: 'middle', name: 'MEDIUM', turns: 1.5 },
  { value: 'high', name: 'HIGHT', turns: 2.4 },
]
