import type { View } from 'react-native'

/**
 * Props with which a keyboard's arrow keys move between menu items or tabs. Empty, as phones do that by themselves;
 * browsers use `arrowKeys.web.ts`.
 */
export const arrowKeys = (_role: 'menuitem' | 'tab'): object => ({})
/** Puts the keyboard's focus on the first item of a menu. Does nothing, as phones do that by themselves. */
export const focusFirst = (_box: View | null, _role: 'menuitem'): void => {}
