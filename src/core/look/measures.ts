import { Dimensions } from 'react-native'

/** Screens are designed on a page 750 design pixels wide and shown in a column of at most 430 points. */
const page = 750
export const maxColumnWidth = 430

/** Width of the app on the screen. In a wide window the app is a column. */
export const columnWidth = (): number => Math.min(Dimensions.get('window').width || 375, maxColumnWidth)

/** Design pixels → points on this screen. */
const scale = (length: number): number => Math.round(length * (columnWidth() / page) * 100) / 100

/** In points: smaller letters can't be read on a phone. */
const minFontSize = 11

/** Design pixels → a font size that can be read. */
export const getFontSize = (size: number): number => Math.max(minFontSize, scale(size))

// Design pixels → points. All three are the same, so that pictures keep their proportions on every phone.
export const Size = scale
export const HorizontalSize = scale
export const VerticalSize = scale

export const screenWidth = columnWidth
export const screenHeight = (): number => Dimensions.get('window').height || 812
