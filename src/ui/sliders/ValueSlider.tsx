/*
 * Draws a track slider with a text above it that follows the thumb, and passes its changes on to
 * the owner. A drag goes from `TrackSlider` to `onChange` here, which writes the value to the
 * observable box `shown` and reports it at most once per `timeInterval`; the end of the drag goes
 * to `onConfirm`, which reports without that limit. The box lets the text change without a render
 * of the slider. After each render the box takes the thumb's own value again, rounded, so that the
 * text agrees with the thumb.
 */
import { observable, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react'
import { type ColorValue, Text, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { Size } from '../../core/look/measures'
import { typeStyle } from '../../core/look/type'
import { I18n, writePercent } from '../../core/texts/I18n'
import { TrackSlider, type TrackSliderHandle } from './TrackSlider'

export interface ValueSliderHandle {
  /** Moves the thumb; reports nothing. */
  setValue(value: number): void
}

interface Props {
  ref?: Ref<ValueSliderHandle>
  minValue?: number
  maxValue?: number
  step?: number
  defaultValue?: number
  /** Shows the value as a percentage, or as `getPrecentStr` writes it. */
  withPercent?: boolean
  /**
   * Without `withPercent` it writes no visible text, but it still describes the value to screen
   * readers.
   */
  getPrecentStr?(value: number): string
  /** Hides the plain value. */
  withoutValue?: boolean
  /** Shortest time between two reports of a drag, in ms. Its end is always reported. */
  timeInterval?: number
  onSliderChange?(value: number): void
  onSliderConfirm?(value: number): void
  /** Called in place of `onSliderConfirm` when the phone takes the touch away for scrolling. */
  onSliderCancel?(): void
  getLeftComponent?: ReactNode
  getRightComponent?: ReactNode
  minimumTrackTintColor?: ColorValue
  maximumTrackTintColor?: ColorValue
  trackSize?: number
  thumbStyle?: ViewStyle
  disabled?: boolean
  accessibilityLabel?: string
  containStyle?: ViewStyle
}

/** A slider with its value above it, between two pictures or buttons. */
export function ValueSlider(props: Props) {
  const { minValue = 0, maxValue = 100, defaultValue = minValue, timeInterval = 0, withPercent, withoutValue } = props
  const styles = sliderStyles.use()
  const slider = useRef<TrackSliderHandle>(null)
  const lastReport = useRef(0)
  // One box for the life of the slider: `defaultValue` fills it once, and the layout effect brings
  // in later values.
  const [shown] = useState(() => observable.box(defaultValue))
  const show = (value: number) => runInAction(() => shown.set(value))
  // the thumb has its new place by now, unless a finger is on it
  useLayoutEffect(() => runInAction(() => shown.set(Math.round(slider.current!.value))))
  const textOf = withPercent ? (props.getPrecentStr ?? writePercent) : String

  useImperativeHandle(props.ref, () => ({
    setValue(value) {
      slider.current?.set(value, false)
      // No render follows here, so the layout effect won't bring the text up to date.
      show(value)
    },
  }))
  return (
    <View style={props.containStyle}>
      {(withPercent || !withoutValue) && <Value shown={shown} textOf={textOf} />}
      <View style={styles.row}>
        {props.getLeftComponent}
        <TrackSlider
          ref={slider}
          min={minValue}
          max={maxValue}
          step={props.step}
          value={defaultValue}
          isRTL={I18n.isRTL()}
          disabled={props.disabled}
          accessibilityLabel={props.accessibilityLabel}
          describe={withPercent || props.getPrecentStr ? (props.getPrecentStr ?? writePercent) : undefined}
          lowerTrackColor={props.minimumTrackTintColor}
          upperTrackColor={props.maximumTrackTintColor}
          trackSize={props.trackSize ?? 4}
          thumbStyle={props.thumbStyle}
          style={styles.slider}
          onChange={(value) => {
            // Comes before the check of the interval, so that the text also follows changes that
            // aren't reported.
            show(value)
            const now = Date.now()
            // `Math.abs` keeps reports going when the clock is set back: an hour back gives
            // 3,600,000, not a negative number that would stay below `timeInterval` for an hour.
            // With an interval of 0 each change is reported.
            if (Math.abs(now - lastReport.current) < timeInterval) return
            lastReport.current = now
            props.onSliderChange?.(value)
          }}
          onCancel={props.onSliderCancel ?? (props.onSliderChange ? undefined : show)}
          onConfirm={(value) => {
            // The confirmed value can differ from the last change: 37.2 is sent as 37 while it
            // changes but confirmed as 38.
            show(value)
            props.onSliderConfirm?.(value)
          }}
        />
        {props.getRightComponent}
      </View>
    </View>
  )
}

/**
 * Reads the box in an observer of its own, so that a drag renders only this text again.
 */
const Value = observer(function Value(props: { shown: { get(): number }; textOf(value: number): string }) {
  return <Text style={sliderStyles.use().value}>{props.textOf(props.shown.get())}</Text>
})

/**
 * Digits of equal width keep the centred text from shaking as the value changes.
 */
const sliderStyles = createStyles((colors) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: Size(16) },
  slider: { flex: 1 },
  value: { textAlign: 'center', ...typeStyle('row'), color: colors.textColor, fontVariant: ['tabular-nums'] },
}))
