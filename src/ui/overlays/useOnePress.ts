import type { GestureResponderEvent } from 'react-native'
import { isSecondHalf } from './doubleTap'

const takeSecondHalf = {
  onStartShouldSetResponderCapture: ({ nativeEvent }: GestureResponderEvent): boolean => isSecondHalf(nativeEvent),
}

/** Props for the view around the app, which ignores the second half of a double tap: see `isSecondHalf`. */
export const useOnePress = (): typeof takeSecondHalf => takeSecondHalf
