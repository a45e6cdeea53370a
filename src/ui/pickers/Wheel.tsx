import { useEffect, useId, useLayoutEffect, useRef, useState } from 'react'
import { DeviceEventEmitter, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import { followMouseWheel, moveView, restyle } from '../sliders/direct'
import { useDrag } from '../sliders/Drag'
import { Glide } from '../sliders/Glide'
import { clamp } from '../sliders/steps'
import { Flick } from './Flick'
import { WheelPickerItem, type WheelRow } from './WheelPickerItem'

interface Props {
  rows: readonly WheelRow[]
  /** The row to show; the wheel turns by itself when this changes, or whenever it differs if it is `bound`. */
  index: number
  bound?: boolean
  /** The row it will stop on, told as soon as that is settled. */
  onSelect(index: number): void
  rowHeight: number
  selectItemStyle: TextStyle
  unSelectItemStyle: TextStyle
  accessibilityLabel?: string
  style?: ViewStyle
}

const shownAround = 3 // rows to each side that are seen

/** One column of rows that turns under the finger and stops on a row. Every picker is made of these. */
export function Wheel({ rows, index, onSelect, rowHeight, bound, ...props }: Props) {
  const eventName = `wheel${useId()}`
  const strip = useRef<View>(null)
  const root = useRef<View>(null)
  const wrappers = useRef<(View | null)[]>([])
  const height = useRef(0)
  const centred = useRef(index)
  const asked = useRef(index)
  const target = useRef(index)
  const down = useRef({ y: 0, position: 0 })
  const [glide] = useState(() => new Glide())
  const [flick] = useState(() => new Flick())
  const last = rows.length - 1

  const drag = useDrag<number>(index, {
    onTouch(type, { y }) {
      if (type !== 'TOUCH_DOWN') return
      glide.stop()
      flick.start(y)
      down.current = { y, position: drag.value }
    },
    valueAt({ y }): number {
      flick.follow(y)
      return clamp(down.current.position - (y - down.current.y) / rowHeight, -0.4, last + 0.4)
    },
    stepped: (position, right, up) => clamp(Math.round(position) + right + up, 0, last),
    describe: (position) => ({ now: Math.round(position), text: rows[clamp(Math.round(position), 0, last)]?.number }),
    show(position) {
      moveView(strip.current, 0, -position * rowHeight)
      const row = clamp(Math.round(position), 0, last)
      for (let near = row - shownAround - 1; near <= row + shownAround + 1; near++)
        restyle(wrappers.current[near], { opacity: Math.max(0, 1 - Math.abs(near - position) / (shownAround + 0.5)) })
      if (row === centred.current) return
      centred.current = row
      DeviceEventEmitter.emit(eventName, { key: rows[row]?.key }) // not logged: every row that passes is told
    },
    onEnd(position) {
      const { runsOn, tapped } = flick.end()
      const pixels = tapped === undefined ? -runsOn : tapped - height.current / 2
      turnTo(clamp(Math.round(position + pixels / rowHeight), 0, last))
    },
  })
  const spin = (row: number) => {
    target.current = row
    const from = drag.value
    const way = Math.abs(row - from)
    if (way > 0) glide.run((part) => drag.set(from + (row - from) * part), Math.min(180 + way * 40, 600))
  }
  /** The row is told now, so that a press on Save counts while the wheel still turns. */
  const turnTo = (row: number) => {
    spin(row)
    onSelect(row)
  }
  const latest = useRef({ turnTo, last })
  useLayoutEffect(() => void (latest.current = { turnTo, last }))
  useEffect(() => {
    const follows = bound || index !== asked.current
    asked.current = index
    if (follows && index !== target.current && !drag.touching) spin(index)
    if (target.current > last) turnTo(last) // the rows have become fewer
  })
  useEffect(() => () => glide.stop(), [glide])
  useEffect(() => {
    let pixels = 0
    return followMouseWheel(root.current, (by) => {
      pixels += by
      const turned = Math.trunc(pixels / 40)
      if (!turned) return
      pixels -= turned * 40
      latest.current.turnTo(clamp(target.current + turned, 0, latest.current.last))
    })
  }, [])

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
  wheel: { flex: 1, overflow: 'hidden' },
  strip: { position: 'absolute', top: '50%', left: 0, right: 0 },
  far: { opacity: 0 },
})
