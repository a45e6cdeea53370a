/*
 * Puts each child in a cell whose width follows from the number of children, and wraps the cells
 * into lines.
 */
import { Children, type ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'

/**
 * Four parts make two lines of two instead of three and one; five make three and two.
 */
const getColumns = (count: number): number => (count === 2 || count === 4 ? 2 : Math.min(count, 3))

/** Lays out the parts of a device in equal columns, two or three in a line. */
export function PartGrid({ children }: { children: ReactNode }) {
  const styles = gridStyles.use()
  // Empty children such as `null` count too and take up a cell.
  const width = `${100 / getColumns(Children.count(children))}%` as const
  return (
    <View style={styles.grid}>
      {Children.map(children, (child) => (
        <View style={[styles.place, { width }]}>{child}</View>
      ))}
    </View>
  )
}

/**
 * Each cell pads by half of it, 6 on each side, so neighbours are 12 apart; the grid's margin of
 * -6 takes the padding back at the outer edges.
 */
const gap = 12
const gridStyles = createStyles(() => ({
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -HorizontalSize(gap / 2), pointerEvents: 'box-none' },
  place: { padding: HorizontalSize(gap / 2), pointerEvents: 'box-none' },
}))
