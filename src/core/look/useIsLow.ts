import { useWindowDimensions } from 'react-native'

const lowest = 560

/** Whether the phone is held sideways: then there is room beside things, not below them. */
export const useIsLow = (): boolean => useWindowDimensions().height < lowest
