import { memo, type ReactNode, useLayoutEffect, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { createStyles } from '../../core/look/createStyles'
import { I18n } from '../../core/texts/I18n'
import { colourScale } from '../colour/scale'
import { angleOf, clockAngle, onCircle, valueOn } from './circle'
import { moveView, redraw } from './direct'
import { MovedView } from './MovedView'
import { type Drag, isNear, type Point, useDrag } from './Drag'
import { leapOf, stepFrom } from './steps'

interface Props {
  min: number
  max: number
  step?: number
  value: number
  onComplete?(value: number): void
  onChange?(value: number): void
  /** See `DragControl`. */
  onCancel?(): void
  /** In points, to the middle of the line of the ring. */
  radius?: number
  strokeWidth?: number
  /** Angle of the gap at the bottom. */
  openingRadian?: number
  buttonRadius?: number
  buttonFillColor?: string
  buttonStrokeWidth?: number
  buttonBorderColor?: string
  /** Lies under the children. */
  centerPicture?: ReactNode
  disabled?: boolean
  accessibilityLabel?: string
  /** What a screen reader says for a place on the ring, where that isn't the value itself. */
  describe?(value: number): string
  /** Colour of the filled part. */
  trackColor?: string
  /** Shows the whole track in these colours, from `min` to `max`, instead of one that fills up. */
  shades?: readonly string[]
  children?: ReactNode
}

/** A ring with a gap at the bottom and a knob on it, for a temperature or the like. */
export function Dial(props: Props) {
  const { min, max, step = 1, value, radius = 98, strokeWidth = 10, buttonRadius = 14, disabled } = props
  const styles = dialStyles.use()
  const hasKnob = props.buttonFillColor !== 'transparent'
  const circle = { gap: ((props.openingRadian ?? Math.PI / 5) * 180) / Math.PI, min, max, step }
  const half = radius + Math.max(buttonRadius, strokeWidth / 2) + 2
  const centre = { x: half, y: half }
  const length = (radius * Math.PI * (360 - circle.gap)) / 180
  const fill = useRef<Path>(null)
  const knob = useRef<View>(null)
  const held = useRef(false)
  const isTouchDown = useRef(false)

  /** Whether a touch is meant for the ring, and not for the children in its middle. */
  const isOnRing = ({ x, y }: Point) => Math.abs(Math.hypot(x - half, y - half) - radius) < 2 * buttonRadius
  const drag: Drag<number> = useDrag<number>(value, {
    disabled,
    sideways: true,
    isKnob: (point) => hasKnob && isNear(point, onCircle(centre, radius, angleOf(drag.value, circle))),
    onTouch(type, point) {
      isTouchDown.current = type === 'TOUCH_DOWN'
      if (isTouchDown.current) held.current = isOnRing(point)
      return held.current
    },
    valueAt(point): number {
      const next = valueOn(clockAngle(point, centre), circle)
      const leaps = !isTouchDown.current && Math.abs(next - drag.value) > (max - min) / 2
      return leaps ? drag.value : next // across the gap
    },
    stepped: (from, right, up) => stepFrom(from, right + up, min, max, step),
    leapt: (from, by) => stepFrom(from, by * leapOf(min, max, step), min, max, step),
    describe: (now) => ({ now, text: props.describe?.(now) }),
    show(now) {
      const angle = angleOf(now, circle)
      const { x, y } = onCircle(centre, radius, angle)
      moveView(knob.current, x - buttonRadius, y - buttonRadius)
      const filled = ((angle - 180 - circle.gap / 2) * length) / (360 - circle.gap)
      redraw(fill.current, { strokeDasharray: [Math.max(filled, 0.01), 2 * length] })
    },
    onChange: props.onChange,
    onCancel: props.onCancel ?? (props.onChange ? undefined : () => undefined),
    onEnd: props.onComplete,
  })
  useLayoutEffect(() => drag.setUnlessTouched(value)) // also after a refused command, which changes nothing

  const from = onCircle(centre, radius, 180 + circle.gap / 2)
  const to = onCircle(centre, radius, 180 - circle.gap / 2)
  const ring = {
    d: `M${from.x} ${from.y}A${radius} ${radius} 0 1 1 ${to.x} ${to.y}`,
    fill: 'none',
    strokeWidth,
    strokeLinecap: 'round',
  } as const
  const square = { width: 2 * half, height: 2 * half }
  return (
    <View style={square}>
      <View
        {...drag.grip}
        accessibilityLabel={props.accessibilityLabel ?? I18n.t('STEP_VALUE')}
        accessibilityValue={{ min, max }}
        accessibilityState={{ disabled }}
        style={[square, { borderRadius: half }, drag.gripStyle]}
      >
        <Svg {...square}>
          {props.shades ? (
            <>
              <Path {...ring} stroke={styles.edge.color} />
              <ShadedTrack {...{ half, radius }} gap={circle.gap} strokeWidth={strokeWidth - 2} shades={props.shades} />
            </>
          ) : (
            <>
              <Path {...ring} strokeWidth={Math.min(strokeWidth, 4)} stroke={styles.rest.color} />
              <Path {...ring} ref={fill} stroke={props.trackColor ?? styles.fill.color} />
            </>
          )}
        </Svg>
        <MovedView
          ref={knob}
          style={[
            styles.knob,
            { width: 2 * buttonRadius, height: 2 * buttonRadius, borderRadius: buttonRadius },
            { backgroundColor: props.buttonFillColor ?? 'white', borderWidth: props.buttonStrokeWidth ?? 0 },
            { borderColor: props.buttonBorderColor },
            !hasKnob && styles.noKnob,
          ]}
        />
      </View>
      <View style={styles.centre} pointerEvents="box-none">
        {props.centerPicture && <View style={styles.centre}>{props.centerPicture}</View>}
        {props.children}
      </View>
    </View>
  )
}

interface ShadedTrackProps {
  half: number
  radius: number
  gap: number
  strokeWidth: number
  shades: readonly string[]
}
const pieces = 60
const overlap = 1 // degrees, which hides the seams

/** A track whose colour changes along the ring: pieces of one colour each, as no gradient follows a path. */
const ShadedTrack = memo(function ShadedTrack({ half, radius, gap, strokeWidth, shades }: ShadedTrackProps) {
  const colorAt = colourScale(shades.map((color, index) => [index / (shades.length - 1), color]))
  const centre = { x: half, y: half }
  const length = (360 - gap) / pieces
  const begin = 180 + gap / 2
  const draw = (index: number) => {
    const isEnd = index === 0 || index === pieces - 1
    const from = onCircle(centre, radius, begin + index * length)
    const to = onCircle(centre, radius, begin + (index + 1) * length + (isEnd ? 0 : overlap))
    return (
      <Path
        key={index}
        d={`M${from.x} ${from.y}A${radius} ${radius} 0 0 1 ${to.x} ${to.y}`}
        fill="none"
        strokeWidth={strokeWidth}
        strokeLinecap={isEnd ? 'round' : 'butt'}
        stroke={colorAt((index + 0.5) / pieces)}
      />
    )
  }
  // the round ends lie under their neighbours
  return [pieces - 1, ...Array.from({ length: pieces - 1 }, (_, index) => index)].map(draw)
})

const dialStyles = createStyles((colors) => ({
  rest: { color: colors.controlColor },
  fill: { color: colors.highLightTextColor },
  /** A white track must be seen on a white page. */
  edge: { color: colors.controlColor },
  knob: { position: 'absolute', left: 0, top: 0, boxShadow: '0 1px 6px rgba(13, 19, 17, 0.35)' },
  noKnob: { boxShadow: 'none' },
  centre: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
}))
