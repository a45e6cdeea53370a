import { Dimensions } from 'react-native'

/** Screens are drawn on a page 750 design pixels wide and shown in a column of at most 430 points. */
const page = 750
export const widestColumn = 430

export const columnWidth = (): number => Math.min(Dimensions.get('window').width || 375, widestColumn)

const scale = (length: number): number => Math.round(length * (columnWidth() / page) * 100) / 100

/** Smaller letters can't be read on a phone. */
const smallestLetters = 11

export const getFontSize = (size: number): number => Math.max(smallestLetters, scale(size))

/** Square measures. */
export const Size = scale
/** One scale for both directions: pictures keep their proportions on every phone. */
export const HorizontalSize = scale
export const VerticalSize = scale

export const screenWidth = columnWidth
export const screenHeight = (): number => Dimensions.get('window').height || 812
