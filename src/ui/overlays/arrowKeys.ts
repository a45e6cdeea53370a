import type { View } from 'react-native'

/** No props: phones move the focus by themselves. */
export const arrowKeys = (_role: 'menuitem' | 'tab'): object => ({})
/** Does nothing: phones focus the menu by themselves. */
export const focusFirst = (_box: View | null, _role: 'menuitem'): void => {}
