import { type ReactNode, useId, useLayoutEffect, useRef } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg'
import { createStyles } from '../../core/look/createStyles'
import { columnWidth } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { clockAngle, onCircle } from './circle'
import { moveView, redraw } from './direct'
import { MovedView } from './MovedView'
import { type Drag, isNear, type Point, useDrag } from './Drag'
import { clamp, stepFrom } from './steps'

interface Props {
  /** In whole steps, from `min` at the foot of the ring to `max` at its top. */
  value: number
  min: number
  max: number
  /** In points, to the middle of the line of the ring. */
  radius: number
  strokeWidth?: number
  buttonRadius?: number
  /** Colours of the ring, from the foot to the top. */
  linearGradient?: readonly [low: string, middle: string, high: string]
  /** Without its knob the whole ring is grey. */
  showButtonCircle?: boolean
  disabled?: boolean
  accessibilityLabel?: string
  /** What a screen reader says for a step. */
  describe?(value: number): string
  /** Called when a finger touches the ring. */
  onGrant?(value: number): void
  /** Called while the finger moves, not for a tap. */
  onChange?(value: number): void
  /** Called when the finger leaves the ring, also if the ring is disabled. */
  onComplete?(value: number): void
  /** See `DragControl`. */
  onCancel?(): void
  /** Shown inside the half ring. */
  children?: ReactNode
}

const coldToWarm = ['#0F5CCC', '#D04667', '#D14650'] as const

/** The left half of a ring with a knob on it, for the edge of a page where the thumb is. */
export function DashboardComponent(props: Props) {
  const { value, min, max, radius, strokeWidth = 20, buttonRadius = 12, disabled, showButtonCircle } = props
  const styles = dashboardStyles.use()
  const id = useId()
  /** Room around the ring for its knob. */
  const room = Math.max(strokeWidth / 2, buttonRadius) + 2
  /**
   * At the edge of the screen the ring goes on straight to that edge. In a wide window, which has no edge there, its
   * ends are round.
   */
  const hasEdge = useWindowDimensions().width <= columnWidth()
  const lead = hasEdge ? room : 0
  const half = radius + room
  const centre = { x: half, y: half }
  const length = Math.PI * radius
  const fill = useRef<Path>(null)
  const knob = useRef<View>(null)
  const isFirst = useRef(false)
  const isHeld = useRef(false)

  const toPart = (step: number) => clamp((step - min) / (max - min), 0, 1)
  const placeOf = (step: number) => onCircle(centre, radius, 180 + 180 * toPart(step))
  /**
   * Whether a touch is meant for the ring, and not for the children in its middle. Right of it only the knob counts.
   */
  const isOnRing = (point: Point) =>
    isNear(point, placeOf(drag.value), buttonRadius) ||
    (point.x <= half && Math.abs(Math.hypot(point.x - half, point.y - half) - radius) < 2 * buttonRadius)
  const drag: Drag<number> = useDrag<number>(clamp(value, min, max), {
    sideways: true, // a finger beside the knob scrolls the page
    isKnob: (point) => !disabled && isNear(point, placeOf(drag.value)),
    onTouch(type, point) {
      const ends = type === 'TOUCH_UP' || type === 'TOUCH_CANCEL'
      if (disabled && ends) props.onComplete?.(drag.value)
      if (disabled) return false
      isFirst.current = type === 'TOUCH_DOWN'
      if (isFirst.current) isHeld.current = isOnRing(point)
      return isHeld.current
    },
    valueAt(point): number {
      if (isFirst.current && point.x > half) return drag.value
      const part = point.x > half ? 1 : (clockAngle(point, centre) - 180) / 180
      const next = clamp(Math.round(min + (part < 0 ? 1 : part) * (max - min)), min, max)
      const leaps = !isFirst.current && Math.abs(next - drag.value) > (max - min) / 4
      return leaps ? drag.value : next
    },
    stepped: disabled ? undefined : (from, right, up) => stepFrom(from, right + up, min, max, 1),
    describe: (now) => ({ now, text: props.describe?.(now) }),
    show(now) {
      const { x, y } = placeOf(now)
      moveView(knob.current, x - buttonRadius, y - buttonRadius)
      const filled = showButtonCircle ? lead + length * toPart(now) : 0
      redraw(fill.current, { strokeDasharray: [Math.max(filled, 0.01), 2 * length] })
    },
    onStart: props.onGrant,
    onChange: (now) => isFirst.current || props.onChange?.(now),
    onCancel: props.onCancel,
    onEnd: props.onComplete,
  })
  useLayoutEffect(() => drag.setUnlessTouched(clamp(value, min, max))) // also after a refused command, which changes nothing

  /** The line of a half ring with this radius. Its ends go on straight to `end`. */
  const arc = (own: number, end = half) =>
    ({ d: `M${end} ${half + own}H${half}A${own} ${own} 0 0 1 ${half} ${half - own}H${end}`, fill: 'none' }) as const
  const ring = { ...arc(radius, half + lead), strokeWidth, strokeLinecap: hasEdge ? 'butt' : 'round' } as const
  const ticks = radius - strokeWidth / 2 - 12
  const size = { width: half + room, height: 2 * half }
  const [low, middle, high] = props.linearGradient ?? coldToWarm
  return (
    <View style={size}>
      <View
        {...drag.grip}
        accessibilityLabel={props.accessibilityLabel ?? I18n.t('STEP_VALUE')}
        accessibilityValue={{ min, max }}
        accessibilityState={{ disabled }}
        style={[size, drag.gripStyle]}
      >
        <Svg {...size}>
          <Defs>
            <LinearGradient id={id} x1={0} x2={0} y1={2 * half} y2={0} gradientUnits="userSpaceOnUse">
              <Stop offset={0} stopColor={low} />
              <Stop offset={0.5} stopColor={middle} />
              <Stop offset={1} stopColor={high} />
            </LinearGradient>
          </Defs>
          <Path {...ring} stroke={styles.rest.color} />
          <Path {...ring} ref={fill} stroke={`url(#${id})`} strokeOpacity={showButtonCircle ? 1 : 0} />
          <Path {...arc(ticks)} strokeWidth={5} strokeDasharray={[1.5, 6]} stroke={styles.rest.color} />
          <Path {...arc(ticks - 2)} strokeWidth={9} strokeDasharray={[1.5, 28.5]} stroke={styles.tick.color} />
        </Svg>
        <MovedView
          ref={knob}
          style={[
            styles.knob,
            { width: 2 * buttonRadius, height: 2 * buttonRadius, borderRadius: buttonRadius },
            !showButtonCircle && styles.hidden,
          ]}
        />
      </View>
      <View
        pointerEvents="box-none"
        style={[styles.inside, { start: strokeWidth + 24, marginVertical: strokeWidth + 24 }]}
      >
        {props.children}
      </View>
    </View>
  )
}

const dashboardStyles = createStyles((colors) => ({
  rest: { color: colors.circleBackColor },
  tick: { color: colors.placeholderColor },
  knob: {
    position: 'absolute',
    left: 0,
    top: 0,
    backgroundColor: '#ffffff',
    boxShadow: '0 1px 6px rgba(13, 19, 17, 0.35)',
  },
  hidden: { opacity: 0 },
  inside: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
}))
