import { useId, useRef } from 'react'
import { DeviceEventEmitter, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import { moveView, restyle } from '../sliders/direct'
import { clamp } from '../sliders/steps'
import { useWheel, wrap } from './useWheel'
import { WheelPickerItem, type WheelRow } from './WheelPickerItem'

interface Props {
  rows: readonly WheelRow[]
  /** The row to show; the wheel turns by itself when this changes, or whenever it differs if it is `bound`. */
  index: number
  bound?: boolean
  /** The first row follows the last one. */
  isRound?: boolean
  onSelect(index: number): void
  rowHeight: number
  selectItemStyle: TextStyle
  unSelectItemStyle: TextStyle
  accessibilityLabel?: string
  style?: ViewStyle
}

const seen = 3.5 // rows to each side until the last one has faded

/** One column of rows that turns under the finger and stops on a row. Every picker is made of these. */
export function Wheel({ rows, index, bound, isRound, onSelect, rowHeight, ...props }: Props) {
  const eventName = `wheel${useId()}`
  const root = useRef<View>(null)
  const strip = useRef<View>(null)
  const wrappers = useRef<(View | null)[]>([])
  const height = useRef(0)
  const centred = useRef(index)
  const last = Math.max(rows.length - 1, 0)

  const show = (position: number) => {
    moveView(strip.current, 0, -position * rowHeight)
    const middle = Math.round(position)
    const rowAt = (place: number) => (isRound ? wrap(place, last + 1) : place)
    for (let near = middle - 4; near <= middle + 4; near++) {
      const wrapper = wrappers.current[rowAt(near)]
      restyle(wrapper, { opacity: Math.max(0, 1 - Math.abs(near - position) / seen) })
      if (isRound && wrapper) moveView(wrapper, 0, (near - rowAt(near)) * rowHeight)
    }
    const row = clamp(rowAt(middle), 0, last)
    if (row === centred.current) return
    centred.current = row
    DeviceEventEmitter.emit(eventName, { key: rows[row]?.key }) // not logged: every row that passes is told
  }
  const textOf = (row: number) => rows[row]?.number
  const drag = useWheel({ last, index, bound, isRound, rowHeight, textOf, show, onSelect }, root, height)
  return (
    <View ref={root} style={props.style}>
      <View
        {...drag.grip}
        accessibilityLabel={props.accessibilityLabel}
        accessibilityValue={{ min: 0, max: last }}
        onLayout={({ nativeEvent }) => void (height.current = nativeEvent.layout.height)}
        style={[styles.wheel, drag.gripStyle]}
      >
        <View ref={strip} style={[styles.strip, { marginTop: -rowHeight / 2 }]}>
          {rows.map((row, place) => (
            <View key={row.key} ref={(view) => void (wrappers.current[place] = view)} style={styles.far}>
              <WheelPickerItem
                item={row}
                selectItem={rows[clamp(centred.current, 0, last)]}
                pickerEventEmitNum={eventName}
                itemComponentHeight={rowHeight}
                selectItemStyle={props.selectItemStyle}
                unSelectItemStyle={props.unSelectItemStyle}
              />
            </View>
          ))}
        </View>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  wheel: { flex: 1, overflow: 'hidden', borderRadius: 10 },
  strip: { position: 'absolute', top: '50%', left: 0, right: 0 },
  far: { opacity: 0 },
})
