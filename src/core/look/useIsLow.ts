import { useWindowDimensions } from 'react-native'

const maxLowHeight = 560

/** Whether the window is low, as on a phone held sideways. Pages then put things side by side. */
export const useIsLow = (): boolean => useWindowDimensions().height < maxLowHeight
