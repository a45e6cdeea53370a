import { PixelRatio } from 'react-native'
import { breadth } from './breadth'

/** So far letters grow with those that the phone’s user has chosen where the room for them doesn’t: `maxFontSizeMultiplier`. */
export const largestInPlace = 1.2

/** The breadth of a text there. */
export const breadthInPlace = (text: string): number =>
  breadth(text) * Math.min(PixelRatio.getFontScale(), largestInPlace)
