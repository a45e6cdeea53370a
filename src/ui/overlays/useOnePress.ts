import type { GestureResponderEvent } from 'react-native'
import { isSecondHalf } from './doubleTap'

const takeSecondHalf = {
  onStartShouldSetResponderCapture: ({ nativeEvent }: GestureResponderEvent): boolean => isSecondHalf(nativeEvent),
}

/** For the view around the app: a touch that it takes reaches nothing within. */
export const useOnePress = (): typeof takeSecondHalf => takeSecondHalf
