import { observer } from 'mobx-react-lite'
import { type ReactNode, useRef } from 'react'
import { type ColorValue, Text, type TextStyle, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { pale } from '../../core/look/surfaces'
import { I18n, writePercent } from '../../core/texts/I18n'
import { Sun } from '../icons'
import { ReadingView } from '../small/LtrView'
import type { Axis } from './Axis'
import { moveView, restyle } from './direct'
import { MovedView } from './MovedView'
import { type NewAxisTouch, useAxis } from './useAxis'

/** How the value is written on the slider. */
interface TextAxis {
  /** Shows the value; without it there is no text. */
  showPercent?: boolean
  /** Has no effect: `textAlgin` aligns the text. */
  textAnchor?: 'start' | 'middle' | 'end'
  textAlgin?: 'left' | 'center' | 'right'
  fontWeight?: TextStyle['fontWeight']
  fontSize?: number
  fontColor?: string
  textMarginBottom?: number
  textMarginTop?: number
  textUnit?: string
}

interface AxisLook {
  /** Width and height of the bar in points. */
  size?: readonly [width: number, height: number]
  /** The values of the empty and of the full bar; 1 and 100 by default. */
  minPerNum?: number
  maxPerNum?: number
  borderRadius?: number
  /** The thumb, shown only with `showTouchBtn`. */
  circleAxis?: {
    showTouchBtn?: boolean
    circleR?: number
    fillColor?: string
    strokeColor?: string
    strokeWidth?: number
  }
  /** The value above the bar; with `textFllowBtn` above the end of the fill. */
  topTextAxis?: TextAxis & { textFllowBtn?: boolean }
  /** The value inside the bar, behind the icon. */
  insideTextAxis?: TextAxis & { textMarginLeft?: number }
  iconAxis?: {
    showIcon?: boolean
    width?: number
    height?: number
    marginLeft?: number
    opacity?: number
    source?: ReactNode
  }
  /** The filled part of the bar. */
  topAxis?: { fillColor?: ColorValue }
  /** The rest of the bar. */
  bottomAxis?: { fillColor?: ColorValue }
  style?: { wrapMarginTop?: number; wrapMarginBottom?: number; alignSelf?: ViewStyle['alignSelf'] }
  accessibilityLabel?: string
}

type BarSliderProps = AxisLook & NewAxisTouch & { step?: number }

/** Refs of the views that move with the value. */
const useMoving = () => ({
  fill: useRef<View>(null),
  window: useRef<View>(null),
  inside: useRef<View>(null),
  thumb: useRef<View>(null),
  above: useRef<View>(null),
})
type Moving = ReturnType<typeof useMoving>

/** A rounded bar that fills with the value. */
export function BarSlider(props: BarSliderProps) {
  const { minPerNum = 1, maxPerNum = 100, step = 1, circleAxis = {}, topTextAxis = {}, style = {}, disabled } = props
  const [width, height] = props.size ?? [HorizontalSize(684), HorizontalSize(82)]
  const circleR = circleAxis.showTouchBtn ? (circleAxis.circleR ?? 16) : 0
  const radius = Math.min(props.borderRadius ?? height / 2, height / 2)
  const styles = axisStyles.use()
  const moving = useMoving()
  const inset = useRef(0)

  const isRTL = I18n.isRTL()
  const ahead = isRTL ? -1 : 1 // it fills in the direction of reading
  const range = { minPerNum, maxPerNum, step, width, circleR, radius }
  const [axis, drag] = useAxis(props, range, ({ insidePositionX: x, sliderRxRyWidth }) => {
    moveView(moving.fill.current, ahead * (x - width))
    moveView(moving.window.current, ahead * (x - width))
    moveView(moving.inside.current, ahead * (width - x)) // keeps its place while the window around it moves
    moveView(moving.thumb.current, (isRTL ? width - x : x) - circleR)
    if (topTextAxis.textFllowBtn) moveView(moving.above.current, ahead * (x - width / 2))
    if (inset.current === sliderRxRyWidth) return
    inset.current = sliderRxRyWidth
    restyle(moving.fill.current, { top: sliderRxRyWidth, bottom: sliderRxRyWidth })
  })
  return (
    <View
      {...drag.grip}
      accessibilityLabel={props.accessibilityLabel ?? I18n.t('BRIGHTNESS')}
      accessibilityValue={{ min: minPerNum, max: maxPerNum }}
      accessibilityState={{ disabled }}
      style={[
        styles.slider,
        drag.gripStyle,
        { width, paddingTop: style.wrapMarginTop, paddingBottom: style.wrapMarginBottom, alignSelf: style.alignSelf },
        disabled && styles.disabled,
      ]}
    >
      {topTextAxis.showPercent && (
        <MovedView ref={moving.above}>
          <Value axis={axis} text={{ fontColor: styles.onBar.color, ...topTextAxis }} defaultAlign="center" />
        </MovedView>
      )}
      <View style={[styles.row, { minHeight: 2 * circleR }]}>
        <Bar {...props} {...{ axis, moving, width, height, radius }} />
        {circleR > 0 && <Thumb {...circleAxis} circleR={circleR} moving={moving} />}
      </View>
    </View>
  )
}

interface BarProps extends AxisLook {
  axis: Axis
  moving: Moving
  width: number
  height: number
  radius: number
}

/** The bar with its fill. Icon and value are there twice: on the bar, and in white on the fill that covers them. */
function Bar({ moving, width, height, radius, topAxis, bottomAxis, ...props }: BarProps) {
  const styles = axisStyles.use()
  const colorOf = (axis?: { fillColor?: ColorValue }) => axis?.fillColor && { backgroundColor: axis.fillColor }
  return (
    <View style={[styles.bar, { width, height, borderRadius: radius }, colorOf(bottomAxis)]}>
      <Inside {...props} height={height} color={styles.onBar.color} />
      <MovedView ref={moving.fill} style={[styles.fill, { borderRadius: radius }, colorOf(topAxis)]} />
      <MovedView ref={moving.window} style={styles.window}>
        <MovedView ref={moving.inside}>
          <Inside {...props} height={height} color="white" />
        </MovedView>
      </MovedView>
    </View>
  )
}

function Thumb(props: NonNullable<AxisLook['circleAxis']> & { circleR: number; moving: Moving }) {
  const { circleR, moving, fillColor = 'white', strokeColor = 'rgba(196, 196, 196, 0.5)', strokeWidth = 1 } = props
  const size = 2 * circleR
  return (
    <MovedView
      ref={moving.thumb}
      style={[
        axisStyles.use().thumb,
        { width: size, height: size, borderRadius: circleR },
        { backgroundColor: fillColor, borderColor: strokeColor, borderWidth: strokeWidth },
      ]}
    />
  )
}

interface InsideProps extends Pick<AxisLook, 'iconAxis' | 'insideTextAxis'> {
  axis: Axis
  height: number
  color: string
}

/** The icon and the value within the bar. */
function Inside({ axis, height, color, iconAxis = {}, insideTextAxis = {} }: InsideProps) {
  const { width = height, height: iconHeight = height, marginLeft = 0, opacity, source } = iconAxis
  const styles = axisStyles.use()
  return (
    <ReadingView style={[styles.inside, { height }]}>
      {iconAxis.showIcon && (
        <View style={[styles.icon, { width, height: iconHeight, marginStart: marginLeft, opacity }]}>
          {source ?? <Sun size={iconHeight * 0.5} color={color} />}
        </View>
      )}
      {insideTextAxis.showPercent && (
        <View style={{ marginStart: (insideTextAxis.textMarginLeft ?? 0) + (iconAxis.showIcon ? 0 : height / 3) }}>
          <Value axis={axis} text={{ fontColor: color, ...insideTextAxis }} />
        </View>
      )}
    </ReadingView>
  )
}

/** The only part of the slider that renders while it is dragged. */
const Value = observer(function Value(props: { axis: Axis; text: TextAxis; defaultAlign?: 'center' }) {
  const { axis, text, defaultAlign } = props
  return (
    <Text
      numberOfLines={1}
      style={{
        color: text.fontColor,
        fontSize: text.fontSize ?? 16,
        fontWeight: text.fontWeight,
        fontVariant: ['tabular-nums'],
        textAlign: text.textAlgin ?? defaultAlign,
        marginTop: text.textMarginTop,
        marginBottom: text.textMarginBottom,
      }}
    >
      {text.textUnit === '%' ? writePercent(axis.percentX) : `${axis.percentX}${text.textUnit ?? ''}`}
    </Text>
  )
})

const axisStyles = createStyles((colors) => ({
  slider: { justifyContent: 'center', minHeight: 44, borderRadius: 22 },
  disabled: pale,
  row: { justifyContent: 'center' },
  bar: {
    overflow: 'hidden',
    backgroundColor: colors.circleBackColor,
    boxShadow: `inset 0 0 0 1px ${colors.controlColor}`, // shows how long the bar is
  },
  onBar: { color: colors.textColor },
  inside: { position: 'absolute', left: 0, right: 0, top: 0, flexDirection: 'row', alignItems: 'center' },
  icon: { alignItems: 'center', justifyContent: 'center' },
  fill: {
    position: 'absolute',
    left: 0,
    top: 0,
    bottom: 0,
    width: '100%',
    backgroundColor: colors.buttonBackgroundColor,
  }, // white stands out on it
  window: { position: 'absolute', left: 0, top: 0, bottom: 0, width: '100%', overflow: 'hidden' },
  thumb: { position: 'absolute', left: 0, boxShadow: '0 1px 5px rgba(13, 19, 17, 0.28)' },
}))
