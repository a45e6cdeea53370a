import { useId, useRef } from 'react'
import { DeviceEventEmitter, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import { clamp } from '../sliders/steps'
import { MovedView, useStrip } from './strip'
import { useWheel } from './useWheel'
import { WheelPickerItem, type WheelRow } from './WheelPickerItem'
import { wrap } from './wrap'

interface Props {
  rows: readonly WheelRow[]
  /**
   * The row to show. The wheel turns to it when it changes; a `bound` wheel also returns to it after the user has
   * turned it.
   */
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

const seen = 5.5 // distance in rows at which a row has faded completely: those in the window can all be read

/** One column of rows that turns under the finger and stops on a row. Every picker is made of these. */
export function Wheel({ rows, index, bound, isRound, onSelect, rowHeight, ...props }: Props) {
  const eventName = `wheel${useId()}`
  const root = useRef<View>(null)
  const height = useRef(0)
  const centred = useRef(index)
  const last = Math.max(rows.length - 1, 0)
  const strip = useStrip({ count: rows.length, isRound, rowHeight, seen })

  const show = (position: number) => {
    strip.show(position)
    const middle = Math.round(position)
    const row = isRound ? wrap(middle, last + 1) : clamp(middle, 0, last)
    if (row === centred.current) return
    centred.current = row
    DeviceEventEmitter.emit(eventName, { key: rows[row]?.key }) // `AppEventEmitter` would log every passing row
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
        <MovedView {...strip.strip} style={[styles.strip, { marginTop: -rowHeight / 2 }, strip.strip.style]}>
          {rows.map((row, place) => (
            <MovedView key={row.key} {...strip.row(place)}>
              <WheelPickerItem
                item={row}
                selectItem={rows[clamp(centred.current, 0, last)]}
                pickerEventEmitNum={eventName}
                itemComponentHeight={rowHeight}
                selectItemStyle={props.selectItemStyle}
                unSelectItemStyle={props.unSelectItemStyle}
              />
            </MovedView>
          ))}
        </MovedView>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  wheel: { flex: 1, overflow: 'hidden', borderRadius: 10 },
  strip: { position: 'absolute', top: '50%', left: 0, right: 0 },
})
