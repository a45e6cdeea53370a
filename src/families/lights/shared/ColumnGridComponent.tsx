/*
 * Cuts a flat list into rows and hands each item to `renderItem` with its index in the whole list,
 * not in its row.
 */
import type { ReactNode } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'

interface Props<T> {
  column: number
  data: readonly T[]
  renderItem(cell: { item: T; index: number }): ReactNode
  style?: StyleProp<ViewStyle>
  lineStyle?: StyleProp<ViewStyle>
}

/** Rows of equal columns; the last one keeps its cells as wide as the others. */
export function ColumnGridComponent<T>({ column, data, renderItem, style, lineStyle }: Props<T>) {
  // The index at which each row starts: 7 items in 3 columns give 0, 3 and 6.
  const rows = Array.from({ length: Math.ceil(data.length / column) }, (_, row) => row * column)
  if (!rows.length) return null
  return (
    <View style={style}>
      {rows.map((first) => (
        <View key={first} style={[{ flexDirection: 'row', alignItems: 'center' }, lineStyle]}>
          {Array.from({ length: column }, (_, place) => {
            // In that example the last row reaches 6, 7 and 8; the last two get an empty cell.
            const index = first + place
            return (
              <View key={place} style={{ width: `${100 / column}%`, alignItems: 'center' }}>
                {index < data.length && renderItem({ item: data[index]!, index })}
              </View>
            )
          })}
        </View>
      ))}
    </View>
  )
}
