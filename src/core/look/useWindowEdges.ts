import { useWindowDimensions } from 'react-native'
import { columnWidth } from './measures'

/** On a wide window the app is a column. With these insets a layer, such as a dialog's veil, covers the whole window. */
export function useWindowEdges() {
  const beside = (columnWidth() - useWindowDimensions().width) / 2
  return { start: beside, end: beside }
}
