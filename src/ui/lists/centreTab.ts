import type { ScrollView, View } from 'react-native'

/** Scrolls a tab bar, `width` points wide, until one of its tabs is in the middle. */
export function centreTab(bar: ScrollView, tab: View, row: View, width: number, animated: boolean): void {
  tab.measureLayout(row, (x, _y, tabWidth) => bar.scrollTo({ x: Math.max(0, x + tabWidth / 2 - width / 2), animated }))
}
