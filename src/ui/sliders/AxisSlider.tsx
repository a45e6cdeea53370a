/*
 * Draws a slider whose value and fill position are held by an `Axis`. `useAxis` supplies that
 * object and the touch handling, and gets a callback that writes the position straight to the
 * views through refs, so moving them needs no render of `AxisSlider`. The text follows by itself,
 * because `Value` observes `percentX`. Sizes, limits and thumb radius reach the `Axis` in `range`,
 * and the views have to be drawn with the same numbers.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useRef } from 'react'
import { type ColorValue, Text, type TextStyle, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { Sun } from '../icons'
import type { Axis } from './Axis'
import { restyle } from './direct'
import { type NewAxisTouch, useAxis } from './useAxis'

interface TextAxis {
  showPercent?: boolean
  textAnchor?: 'start' | 'middle' | 'end'
  textAlgin?: 'left' | 'center' | 'right'
  fontWeight?: TextStyle['fontWeight']
  fontSize?: number
  fontColor?: string
  textMarginBottom?: number
  textMarginTop?: number
  /**
   * Written directly after the value, without a space.
   */
  textUnit?: string
}

export interface AxisLook {
  /** Width and height of the bar in points. */
  size?: readonly [width: number, height: number]
  /**
   * The value of the empty bar, 1 by default; `maxPerNum` is that of the full bar, 100 by default.
   */
  minPerNum?: number
  maxPerNum?: number
  /**
   * At most half the height counts, which is also the default: 30 on a bar 40 high becomes 20.
   */
  borderRadius?: number
  circleAxis?: {
    showTouchBtn?: boolean
    circleR?: number
    fillColor?: string
    strokeColor?: string
    strokeWidth?: number
    strokeOpacity?: number
  }
  /** The value above the bar; with `textFllowBtn` above the end of the fill. */
  topTextAxis?: TextAxis & { textFllowBtn?: boolean }
  /** The value inside the bar, behind the icon. */
  insideTextAxis?: TextAxis & { textMarginLeft?: number }
  /**
   * Width and height default to the height of the bar. `source` replaces the sun, which is half as
   * high as the icon's box.
   */
  iconAxis?: {
    showIcon?: boolean
    width?: number
    height?: number
    marginLeft?: number
    opacity?: number
    source?: ReactNode
  }
  topAxis?: { fillColor?: ColorValue }
  bottomAxis?: { fillColor?: ColorValue }
  /**
   * The margins are applied as padding of the view that takes the touches, so they enlarge the
   * area that can be touched.
   */
  style?: { wrapMarginTop?: number; wrapMarginBottom?: number; alignSelf?: ViewStyle['alignSelf'] }
  accessibilityLabel?: string
}

export type AxisSliderProps = AxisLook & NewAxisTouch & { step?: number }

/** A rounded bar that fills with the value. */
export function AxisSlider(props: AxisSliderProps) {
  const { minPerNum = 1, maxPerNum = 100, step = 1, circleAxis = {}, topTextAxis = {}, style = {}, disabled } = props
  const [width, height] = props.size ?? [HorizontalSize(684), HorizontalSize(82)]
  // Without a thumb this is 0, so the fill uses the whole width and may be set in at top and
  // bottom; with one, the ends stay a radius away from the edges.
  const circleR = circleAxis.showTouchBtn ? (circleAxis.circleR ?? 16) : 0
  const radius = Math.min(props.borderRadius ?? height / 2, height / 2)
  const styles = axisStyles.use()
  // `fill` is the coloured part and `window` cuts off the white copy of icon and text. Both need
  // the same width, or the text would change colour beside the end of the fill.
  const fill = useRef<View>(null)
  const window = useRef<View>(null)
  const thumb = useRef<View>(null)
  const above = useRef<View>(null)

  const range = { minPerNum, maxPerNum, step, width, circleR, radius }
  // `x` is the end of the fill and the centre of the thumb. With a width of 600 and a `circleR` of
  // 16, the full bar has x = 584: the thumb is moved by 568 and ends at 600, and the text above,
  // centred by default, is moved by 284 from the middle.
  const [axis, drag] = useAxis(props, range, ({ insidePositionX: x, sliderRxRyWidth: inset }) => {
    restyle(fill.current, { width: x, top: inset, bottom: inset })
    restyle(window.current, { width: x })
    restyle(thumb.current, { transform: `translate(${x - circleR}px, 0px)` })
    if (topTextAxis.textFllowBtn) restyle(above.current, { transform: `translate(${x - width / 2}px, 0px)` })
  })
  const bar = { width, height, borderRadius: radius }
  // The order of the children matters: the coloured copy lies lowest, the fill covers it, and the
  // white copy lies on the fill. The thumb is outside the bar, whose hidden overflow would cut off
  // one that is higher than the bar; `minHeight` makes room for it.
  return (
    <View
      {...drag.grip}
      accessibilityLabel={props.accessibilityLabel ?? I18n.t('BRIGHTNESS')}
      accessibilityValue={{ min: minPerNum, max: maxPerNum }}
      accessibilityState={{ disabled }}
      style={[
        styles.slider,
        drag.gripStyle,
        { width, minHeight: 44, paddingTop: style.wrapMarginTop, alignSelf: style.alignSelf },
        { paddingBottom: style.wrapMarginBottom, opacity: disabled ? 0.4 : 1 },
      ]}
    >
      {topTextAxis.showPercent && (
        <View ref={above}>
          <Value axis={axis} text={{ fontColor: styles.onBar.color, ...topTextAxis }} usualAlign="center" />
        </View>
      )}
      <View style={[styles.row, { minHeight: 2 * circleR }]}>
        <View style={[styles.bar, bar, { backgroundColor: props.bottomAxis?.fillColor ?? styles.bar.backgroundColor }]}>
          <Inside {...props} axis={axis} height={height} color={styles.onBar.color} />
          <View
            ref={fill}
            style={[
              styles.fill,
              { borderRadius: radius, backgroundColor: props.topAxis?.fillColor ?? styles.fill.backgroundColor },
            ]}
          />
          <View ref={window} style={styles.window}>
            <Inside {...props} axis={axis} height={height} color="white" />
          </View>
        </View>
        {circleR > 0 && (
          <View
            ref={thumb}
            style={[
              styles.thumb,
              { width: 2 * circleR, height: 2 * circleR, borderRadius: circleR },
              {
                backgroundColor: circleAxis.fillColor ?? 'white',
                borderColor: circleAxis.strokeColor ?? 'rgba(196, 196, 196, 0.5)',
                borderWidth: circleAxis.strokeWidth ?? 1,
              },
            ]}
          />
        )}
      </View>
    </View>
  )
}

/**
 * Both copies must get the same props apart from `color`, or they wouldn't lie exactly on each
 * other.
 */
interface InsideProps extends Pick<AxisLook, 'iconAxis' | 'insideTextAxis'> {
  axis: Axis
  height: number
  color: string
}

/** Icon and value, drawn twice: on the bar, and in white on the fill that covers them. */
function Inside({ axis, height, color, iconAxis = {}, insideTextAxis = {} }: InsideProps) {
  // The defaults of `width` and `iconHeight` are the bar's `height`. Without an icon the text
  // starts a third of that height further in: 20 points on a bar 60 high, plus `textMarginLeft`.
  const { width = height, height: iconHeight = height, marginLeft = 0, opacity, source } = iconAxis
  return (
    <View style={{ position: 'absolute', left: 0, top: 0, height, flexDirection: 'row', alignItems: 'center' }}>
      {iconAxis.showIcon && (
        <View
          style={{ width, height: iconHeight, marginLeft, opacity, alignItems: 'center', justifyContent: 'center' }}
        >
          {source ?? <Sun size={iconHeight * 0.5} color={color} />}
        </View>
      )}
      {insideTextAxis.showPercent && (
        <View style={{ marginLeft: (insideTextAxis.textMarginLeft ?? 0) + (iconAxis.showIcon ? 0 : height / 3) }}>
          <Value axis={axis} text={{ fontColor: color, ...insideTextAxis }} />
        </View>
      )}
    </View>
  )
}

/** The only part of the slider that renders while it is dragged. */
const Value = observer(function Value(props: { axis: Axis; text: TextAxis; usualAlign?: 'center' }) {
  // `percentX` has to be read in here: read in `AxisSlider` and passed down as a number, it would
  // no longer update the text.
  const { axis, text, usualAlign } = props
  // A `fontColor` from the caller wins over the default, so inside the bar it colours both copies
  // alike. Digits of equal width keep the text from jittering while the value changes.
  return (
    <Text
      numberOfLines={1}
      style={{
        color: text.fontColor,
        fontSize: text.fontSize ?? 16,
        fontWeight: text.fontWeight,
        fontVariant: ['tabular-nums'],
        textAlign: text.textAlgin ?? usualAlign,
        marginTop: text.textMarginTop,
        marginBottom: text.textMarginBottom,
      }}
    >
      {axis.percentX}
      {text.textUnit}
    </Text>
  )
})

/**
 * `fill` and `window` have no width here, and `fill` no top or bottom: these come from the
 * callback in `AxisSlider`. The moving parts start at `left: 0`, as the positions are counted from
 * the left edge.
 */
const axisStyles = createStyles((colors) => ({
  slider: { justifyContent: 'center' },
  row: { justifyContent: 'center' },
  bar: { overflow: 'hidden', backgroundColor: colors.circleBackColor },
  onBar: { color: colors.textColor },
  fill: { position: 'absolute', left: 0, backgroundColor: colors.buttonBackgroundColor }, // white stands out on it
  window: { position: 'absolute', left: 0, top: 0, bottom: 0, overflow: 'hidden' },
  thumb: { position: 'absolute', left: 0, boxShadow: '0 1px 5px rgba(13, 19, 17, 0.28)' },
}))
