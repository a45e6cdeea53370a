import { type ReactNode, useState } from 'react'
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
import { I18n } from '../../core/texts/I18n'
import { type Layer, openLayer } from './layers'

/** In the window, as `measureInWindow` gives it. */
export type Bounds = Pick<LayoutRectangle, 'x' | 'y' | 'width' | 'height'>

export interface PopoverOptions {
  /** The side of the control on which it opens ("down"); the other one when there is no room. */
  direction?: 'up' | 'down'
  /** The edge that it shares with the control ("center"). */
  align?: 'start' | 'center' | 'end'
  /** Between it and the control. */
  directionInsets?: number
  showArrow?: boolean
  popoverStyle?: StyleProp<ViewStyle>
  onDisappearCompleted?(): void
}

interface Place extends PopoverOptions {
  from: Bounds
  size: { width: number; height: number }
  window: { width: number; height: number }
}

const edge = 12
const arrowSize = 12

/** Where it stands in the window, and where its arrow stands in it. */
export function placePopover({ from, size, window, direction = 'down', align = 'center', ...options }: Place) {
  const gap = options.directionInsets ?? (options.showArrow === false ? 4 : 10)
  const above = from.y - gap - size.height
  const below = from.y + from.height + gap
  const fits = { up: above >= edge, down: below + size.height <= window.height - edge }
  const side =
    fits[direction] || !fits[direction === 'up' ? 'down' : 'up'] ? direction : direction === 'up' ? 'down' : 'up'
  const centre = from.x + from.width / 2
  const isLeft = align === (I18n.isRTL() ? 'end' : 'start')
  const wanted = align === 'center' ? centre - size.width / 2 : isLeft ? from.x : from.x + from.width - size.width
  const left = Math.max(edge, Math.min(wanted, window.width - edge - size.width))
  return { side, top: side === 'up' ? above : below, left, arrow: centre - left - arrowSize / 2 }
}

function Bubble({ from, children, ...options }: PopoverOptions & { from: Bounds; children: ReactNode }) {
  const styles = popoverStyles.use()
  const window = useWindowDimensions()
  const [size, setSize] = useState<Place['size']>()
  const { side, top, left, arrow } = placePopover({ from, size: size ?? { width: 0, height: 0 }, window, ...options })
  const { backgroundColor } = StyleSheet.flatten([styles.box, options.popoverStyle])
  return (
    <View
      onLayout={(event) => setSize(event.nativeEvent.layout)}
      style={[styles.place, { top, left, maxWidth: window.width - 2 * edge, opacity: size ? 1 : 0 }]}
    >
      {options.showArrow !== false && (
        <View style={[styles.arrow, { left: arrow, backgroundColor }, side === 'up' ? styles.atFoot : styles.atTop]} />
      )}
      <View style={[styles.box, options.popoverStyle]}>{children}</View>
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
  place: { position: 'absolute' },
  box: {
    padding: Size(28),
    borderRadius: Size(24),
    backgroundColor: colors.DialogBackColor,
    boxShadow: '0 6px 28px rgba(0,0,0,0.18)',
  },
  arrow: {
    position: 'absolute',
    width: arrowSize,
    height: arrowSize,
    borderRadius: 2,
    transform: [{ rotate: '45deg' }],
  },
  atTop: { top: -arrowSize / 2 + 1 },
  atFoot: { bottom: -arrowSize / 2 + 1 },
}))
