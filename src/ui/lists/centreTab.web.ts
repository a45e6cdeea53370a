import type { ScrollView, View } from 'react-native'

const getMiddle = (element: unknown) => {
  const { left, width } = (element as HTMLElement).getBoundingClientRect()
  return left + width / 2
}

/**
 * Scrolls a tab bar until one of its tabs is in the middle. By the difference, as browsers count from the other side in
 * right-to-left languages.
 */
export function centreTab(bar: ScrollView, tab: View, _row: View, _width: number, animated: boolean): void {
  const node = bar.getScrollableNode() as HTMLElement
  node.scrollBy?.({ left: getMiddle(tab) - getMiddle(node), behavior: animated ? 'smooth' : 'instant' })
}
