import { useWindowDimensions } from 'react-native'

const lowest = 560

/** A phone that lies: there is room beside things, not below them. */
export const useIsLow = (): boolean => useWindowDimensions().height < lowest
