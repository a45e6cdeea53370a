/*
 * Divides the width of the screen, less a margin on both sides, into equal cells and lets the
 * caller draw each one.
 */
import type { ReactNode } from 'react'
import { View, type ViewStyle } from 'react-native'
import { screenWidth } from '../../core/look/measures'

interface Props {
  marginHorizontal: number
  count: number
  renderItem(index: number, itemSize: number): ReactNode
  containStyle?: ViewStyle
}

/**
 * The share of a cell's width that its item gets; the rest is the gap between items.
 */
const itemPart = 0.8

/** One row of equal cells across the screen, for colour presets and the like. */
export function EqualCellRowView({ marginHorizontal, count, renderItem, containStyle }: Props) {
  // On a screen 375 wide, a margin of 15 and 3 cells give (375 - 30) / 3 = 115 for a cell and 92
  // for its item.
  const width = (screenWidth() - 2 * marginHorizontal) / count
  return (
    <View style={[{ flexDirection: 'row', alignSelf: 'flex-start', marginHorizontal }, containStyle]}>
      {Array.from({ length: count }, (_, index) => (
        <View key={index} style={{ width, alignItems: 'center', justifyContent: 'center' }}>
          {renderItem(index, width * itemPart)}
        </View>
      ))}
    </View>
  )
}
