import { type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react'
import { type ColorValue, StyleSheet, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { Size } from '../../core/look/measures'
import { LogUtil } from '../../core/log/LogUtil'
import { I18n } from '../../core/texts/I18n'
import { moveView } from './direct'
import { MovedView } from './MovedView'
import { type Drag, type TouchType, useDrag } from './Drag'
import { isDivisor, leapOf, stepFrom, withoutRoundingError } from './steps'
import { offsetOf, valueAt } from './track'

export interface TrackSliderHandle {
  /** Not rounded; assigning moves the thumb like `set`. */
  value: number
  /** Moves the thumb. Calls `onChange` for a new value, unless `report` is false. */
  set(value: number, report?: boolean): void
}

export interface TrackSliderProps {
  ref?: Ref<TrackSliderHandle>
  min?: number
  max?: number
  /** `max` must be a whole number of steps. */
  step?: number
  value?: number
  trackSize?: number
  trackBorderRadius?: number
  thumbStyle?: ViewStyle
  thumbShadowStyle?: ViewStyle
  /** Not used: the layout centres the thumb. */
  thumbRadius?: number
  lowerTrackColor?: ColorValue
  upperTrackColor?: ColorValue
  /** False: touches go to `disabledTouchCallback` and change nothing. */
  touchEnable?: boolean
  disabledTouchCallback?(type: TouchType): void
  /** True: the slider takes no touches at all. */
  disabled?: boolean
  isRTL?: boolean
  onChange?(value: number): void
  onPressIn?(): void
  onPressOut?(): void
  /** Called with the last value when the finger leaves the slider. */
  onConfirm?(value: number): void
  /** See `DragControl`; a slider without `onChange` needs none. */
  onCancel?(value: number): void
  accessibilityLabel?: string
  /** What a screen reader says for a value, where that isn't a bare number. */
  describe?(value: number): string
  style?: ViewStyle
}

const noPadding = { padding: 0, paddingTop: 0, paddingBottom: 0, paddingStart: 0, paddingEnd: 0 }

/** A thin track with a round thumb: drag it, tap it, or use the arrow keys. */
export function TrackSlider(props: TrackSliderProps) {
  const { min = 0, max = 100, step = 1, value = 0, isRTL, touchEnable = true, trackSize = 4 } = props
  if (!isDivisor(step, max)) throw new Error(`Given step ( ${step} ) must be a divisor of max ( ${max} )`)

  const styles = trackStyles.use()
  const { width = 0, ...thumb } = { ...styles.thumb, ...StyleSheet.flatten(props.thumbStyle) }
  const thumbWidth = Number(width)
  const length = useRef(0)
  const fillView = useRef<View>(null)
  const thumbView = useRef<View>(null)
  const track = () => ({ min, max, step, isRTL, length: length.current })
  const getValueAt = (x: number) => (length.current ? valueAt(x - thumbWidth / 2, track()) : drag.value)

  const reportTouch = (type: TouchType): boolean => {
    if (!touchEnable) {
      props.disabledTouchCallback?.(type)
      LogUtil.info('TrackSlider ', 'touch is disabled')
      return false
    }
    if (type === 'TOUCH_UP' || type === 'TOUCH_CANCEL') props.onPressOut?.()
    if (type === 'TOUCH_DOWN') props.onPressIn?.()
    return true
  }
  const drag: Drag<number> = useDrag<number>(value, {
    disabled: props.disabled,
    waits: true,
    sideways: true,
    onTouch: reportTouch,
    valueAt: ({ x }) => getValueAt(x),
    stepped: (from, right, up) => (touchEnable ? stepFrom(from, up + (isRTL ? -right : right), min, max, step) : from),
    leapt: (from, by) => (touchEnable ? stepFrom(from, by * leapOf(min, max, step), min, max, step) : from),
    describe: (now) => ({ now: Math.round(now), text: props.describe?.(Math.round(now)) }),
    onChange: (now) => props.onChange?.(Math.round(now)),
    onCancel: props.onCancel ?? (props.onChange ? undefined : () => undefined),
    onEnd: (last) => props.onConfirm?.(Math.ceil(withoutRoundingError(last))),
    show(now) {
      if (!length.current) return
      const offset = offsetOf(now, track())
      moveView(thumbView.current, offset)
      moveView(fillView.current, isRTL ? offset : offset - length.current)
    },
  })
  // after each render: when a change was refused, `value` is the same as before, but the thumb has moved
  useLayoutEffect(() => void (props.value !== undefined && drag.setUnlessTouched(value)))

  const set = (next: number, report = true) => (report ? drag.change(next) : drag.set(next))
  useImperativeHandle(props.ref, () => ({
    set,
    get value() {
      return drag.value
    },
    set value(next) {
      set(next)
    },
  }))

  const radius = props.trackBorderRadius ?? 4
  return (
    <View
      {...drag.grip}
      accessibilityLabel={props.accessibilityLabel ?? I18n.t('STEP_VALUE')}
      accessibilityValue={{ min, max }}
      accessibilityState={{ disabled: props.disabled || !touchEnable }}
      style={[styles.container, drag.gripStyle, props.style, noPadding]}
    >
      <View
        onLayout={({ nativeEvent }) => {
          length.current = nativeEvent.layout.width
          drag.show()
        }}
        style={[
          styles.track,
          {
            height: trackSize,
            marginHorizontal: thumbWidth / 2,
            marginVertical: 16,
            borderRadius: radius,
          },
          props.upperTrackColor !== undefined && { backgroundColor: props.upperTrackColor },
        ]}
      >
        <MovedView
          ref={fillView}
          style={[
            styles.fill,
            { borderRadius: radius },
            props.lowerTrackColor !== undefined && { backgroundColor: props.lowerTrackColor },
          ]}
        />
      </View>
      <MovedView ref={thumbView} style={[thumb, { width }, props.thumbShadowStyle, styles.thumbPlace]} />
    </View>
  )
}

const trackStyles = createStyles((colors) => ({
  container: { justifyContent: 'center', minHeight: 44, borderRadius: 22 },
  track: { overflow: 'hidden', backgroundColor: colors.controlColor },
  fill: { width: '100%', height: '100%', backgroundColor: colors.highLightTextColor },
  thumb: {
    width: Size(50),
    height: Size(50),
    borderRadius: Size(50),
    backgroundColor: 'white',
    boxShadow: '0 1px 5px rgba(13, 19, 17, 0.28)',
  },
  thumbPlace: { position: 'absolute', left: 0 },
}))
