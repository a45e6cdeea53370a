import { useWindowDimensions } from 'react-native'
import { columnWidth } from './measures'

/** Insets with which a layer, such as a dialog's backdrop, covers the whole window, not only the app's column. */
export function useWindowEdges() {
  const beside = (columnWidth() - useWindowDimensions().width) / 2
  return { start: beside, end: beside }
}
