import { type ReactNode, useRef, useState } from 'react'
import {
  type LayoutRectangle,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { Size } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { type Layer, openLayer } from './layers'

/** Place of a view in the window, as `measureInWindow` gives it. */
export type Bounds = Pick<LayoutRectangle, 'x' | 'y' | 'width' | 'height'>

export interface PopoverOptions {
  /**
   * The side of the control on which the popover opens, by default below. If there is no room, it opens on the other
   * side.
   */
  direction?: 'up' | 'down'
  /** The edge that it shares with the control; centred by default. */
  align?: 'start' | 'center' | 'end'
  /** Gap between the popover and the control. */
  directionInsets?: number
  showArrow?: boolean
  popoverStyle?: StyleProp<ViewStyle>
  onDisappearCompleted?(): void
}

interface Place extends PopoverOptions {
  /** The control beside which the popover opens. */
  from: Bounds
  /** Bounds of the app, which is only a column in a wide window. */
  app: Bounds
  size: { width: number; height: number }
}

/** Smallest distance between a popover and the edges of the app. */
const edge = 12
const line = StyleSheet.hairlineWidth
const arrowSize = 12

/** Finds the place of a popover in the app, and of the arrow in the popover. */
export function placePopover({ from, app, size, direction = 'down', align = 'center', ...options }: Place) {
  const gap = options.directionInsets ?? (options.showArrow === false ? 4 : 10)
  const [x, y] = [from.x - app.x, from.y - app.y]
  const tops = { up: y - gap - size.height, down: y + from.height + gap }
  const rooms = { up: y - gap - edge, down: app.height - edge - tops.down }
  const fits = { up: size.height <= rooms.up, down: size.height <= rooms.down }
  const other = direction === 'up' ? 'down' : 'up'
  const side = !fits[direction] && fits[other] ? other : direction
  const centre = x + from.width / 2
  const isLeft = align === (I18n.isRTL() ? 'end' : 'start')
  const wanted = align === 'center' ? centre - size.width / 2 : isLeft ? x : x + from.width - size.width
  const left = Math.max(edge, Math.min(wanted, app.width - edge - size.width))
  const room = Math.max(rooms.up, rooms.down) // what is longer scrolls
  return { side, top: tops[side], left, room, arrow: centre - left - arrowSize / 2 }
}

/** The bubble on the screen. It stays invisible until its size, and so its place, is known. */
function Bubble({ from, children, ...options }: PopoverOptions & { from: Bounds; children: ReactNode }) {
  const styles = popoverStyles.use()
  const window = useWindowDimensions()
  const layer = useRef<View>(null)
  const [app = { x: 0, y: 0, ...window }, setApp] = useState<Bounds>()
  const [size = { width: 0, height: 0 }, setSize] = useState<Place['size']>()
  const { side, top, left, room, arrow } = placePopover({ from, app, size, ...options })
  const { backgroundColor } = StyleSheet.flatten([styles.box, options.popoverStyle])
  const findApp = () => layer.current?.measureInWindow((x, y, width, height) => setApp({ x, y, width, height }))
  return (
    <View ref={layer} onLayout={findApp} style={styles.layer}>
      <View
        onLayout={(event) => setSize(event.nativeEvent.layout)}
        style={[styles.place, { top, left, maxWidth: app.width - 2 * edge, opacity: size.width ? 1 : 0 }]}
      >
        <View style={[styles.box, { maxHeight: room }, options.popoverStyle]}>{children}</View>
        {options.showArrow !== false && (
          <View
            style={[styles.arrow, { left: arrow, backgroundColor }, side === 'up' ? styles.atFoot : styles.atTop]}
          />
        )}
      </View>
    </View>
  )
}

/** A bubble beside a control; a press elsewhere closes it. */
export const Popover = {
  show: (from: Bounds, content: ReactNode, options: PopoverOptions = {}): Layer =>
    openLayer(
      <Bubble from={from} {...options}>
        {content}
      </Bubble>,
      { motion: 'fade', cancelable: true, onClosed: options.onDisappearCompleted },
    ),
}

const popoverStyles = createStyles((colors) => ({
  layer: { flex: 1, pointerEvents: 'box-none' },
  place: { position: 'absolute' },
  box: {
    padding: Size(28),
    borderRadius: radius.card,
    borderWidth: line,
    borderColor: colors.borderColor,
    backgroundColor: colors.DialogBackColor,
    boxShadow: '0 6px 28px rgba(0,0,0,0.18)',
  },
  arrow: {
    position: 'absolute',
    width: arrowSize,
    height: arrowSize,
    borderColor: colors.borderColor,
    transform: [{ rotate: '45deg' }],
  },
  atTop: { top: -arrowSize / 2, borderTopWidth: line, borderLeftWidth: line, borderTopLeftRadius: 2 },
  atFoot: { bottom: -arrowSize / 2, borderBottomWidth: line, borderRightWidth: line, borderBottomRightRadius: 2 },
}))
