import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react'
import { type ColorValue, StyleSheet, View, type ViewStyle } from 'react-native'
import { LogUtil } from '../../core/log/LogUtil'
import { I18n } from '../../core/texts/I18n'
import { TrackSlider, type TrackSliderHandle, type TrackSliderProps } from './TrackSlider'

export interface IconSliderHandle {
  setValue(value: number): void
}

export interface IconSliderProps extends Omit<TrackSliderProps, 'ref'> {
  ref?: Ref<IconSliderHandle>
  minValue?: number
  maxValue?: number
  /** Shortest time between two reports, in ms. A confirm waits as long. */
  timeInterval?: number
  /** A value is reported only if it differs this much from the last reported one. */
  preventShake?: number
  /** Confirms each release at once. Without it a release near the last reported value confirms nothing. */
  useFinalConfirmValue?: boolean
  onSliderChange?(value: number): void
  onSliderConfirm?(value: number): void
  /** The pictures beside the slider: elements, not functions. */
  getLeftComponent?: ReactNode
  getRightComponent?: ReactNode
  containStyle?: ViewStyle
  leftStyle?: ViewStyle
  rightStyle?: ViewStyle
  minimumTrackTintColor?: ColorValue
  maximumTrackTintColor?: ColorValue
}

/** A `TrackSlider` between two pictures that reports no more often than a device can follow. */
export function IconSlider({ ref, ...props }: IconSliderProps) {
  const { timeInterval = 0, useFinalConfirmValue, onSliderChange, onSliderConfirm } = props
  const preventShake = props.preventShake || 2
  const slider = useRef<TrackSliderHandle>(null)
  const last = useRef({ value: 0, time: 0 }).current
  const isFar = (value: number) => Math.abs(value - last.value) >= preventShake

  const change = (value: number) => {
    const now = Date.now()
    if (Math.abs(now - last.time) <= timeInterval || !isFar(value)) return
    last.time = now
    last.value = Math.trunc(value)
    onSliderChange?.(last.value)
  }
  const confirm = (value: number) => {
    last.value = Math.trunc(value)
    onSliderConfirm?.(last.value)
  }
  const release = (value: number) => {
    if (useFinalConfirmValue) confirm(value)
    else setTimeout(() => isFar(Math.trunc(value)) && confirm(value), timeInterval)
  }
  useImperativeHandle(ref, () => ({
    setValue(value) {
      LogUtil.info('IconSlider ', 'setValue ', value)
      slider.current?.set(value)
    },
  }))
  return (
    <View style={[styles.row, props.containStyle]}>
      <View style={[styles.side, props.leftStyle]}>{props.getLeftComponent}</View>
      <TrackSlider
        ref={slider}
        min={props.minValue ?? 1}
        max={props.maxValue ?? 100}
        trackSize={4}
        lowerTrackColor={props.minimumTrackTintColor}
        upperTrackColor={props.maximumTrackTintColor}
        isRTL={I18n.isRTL()}
        onChange={change}
        onCancel={onSliderChange ? undefined : () => undefined}
        onConfirm={release}
        {...props}
        style={StyleSheet.flatten([styles.slider, props.style])}
      />
      <View style={[styles.side, props.rightStyle]}>{props.getRightComponent}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  side: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  slider: { flex: 7 },
})
