/*
 * Lays out items in a wrapping row and renders nothing without data or a render function. A
 * `styles` set replaces the default one, while `style` is added on top.
 */
import { Fragment, type ReactElement } from 'react'
import { StyleSheet, View, type ViewStyle } from 'react-native'

const styles = {
  default: StyleSheet.create({ style: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' } }),
}

interface Props<T> {
  data?: readonly T[]
  renderItem?(info: { item: T; index: number }): ReactElement
  styles?: { style: ViewStyle }
  style?: ViewStyle
}

function Grid<T>({ data, renderItem, styles: set = styles.default, style }: Props<T>) {
  if (!data?.length || !renderItem) return null
  // Keys are positions, so state inside an item stays at its index when the list is reordered.
  return (
    <View style={[set.style, style]}>
      {data.map((item, index) => (
        <Fragment key={index}>{renderItem({ item, index })}</Fragment>
      ))}
    </View>
  )
}

/** Shows items side by side, in as many rows as they need. */
export const WrapGridView = Object.assign(Grid, { styles })
