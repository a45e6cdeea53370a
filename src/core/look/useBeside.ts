import { useWindowDimensions } from 'react-native'
import { columnWidth } from './measures'

/** On a wide window the app is a column: what dims it reaches out of it, to both edges of the window. */
export function useBeside() {
  const beside = (columnWidth() - useWindowDimensions().width) / 2
  return { start: beside, end: beside }
}
