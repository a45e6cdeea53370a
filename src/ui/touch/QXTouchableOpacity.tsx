import { NavigationContext } from '@react-navigation/native'
import { type Ref, use, useEffect, useImperativeHandle, useLayoutEffect, useRef } from 'react'
import {
  type GestureResponderEvent,
  type StyleProp,
  StyleSheet,
  type TouchableOpacityProps,
  View,
  type ViewStyle,
} from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { countAnswered } from '../overlays/layers'
import { toast } from '../toasts/ToastUtil'
import { HitArea } from './HitArea'
import { useReaderActions } from './readerActions'
import { Touchable } from './Touchable'

export interface QXTouchableOpacityProps extends Omit<TouchableOpacityProps, 'ref'> {
  /** The platform touchable, which can be measured. */
  ref?: Ref<View>
  /** Gets the same view as `ref`, once it is mounted. */
  getRef?(touchable: View): void
  /** A press is ignored if it follows the last accepted one within this time in ms. -1 accepts every press. */
  timeOutInterval?: number
  /** Shows a toast when a press is ignored. */
  prompt?: boolean
  /** Called for presses while disabled. */
  disabledCallBack?(): void
  /** Replaces the veil that covers a disabled touchable. */
  disabledStyle?: StyleProp<ViewStyle>
}

type Guarded = Pick<QXTouchableOpacityProps, 'onPress' | 'timeOutInterval' | 'prompt' | 'disabled' | 'disabledCallBack'>

/**
 * Decides whether a press is accepted: not if it follows the last accepted one too soon, unless the user has closed a
 * page or a dialog in between.
 */
function useGuard() {
  const guard = useRef<{ answered: number; open(): void }>(undefined)
  const navigation = use(NavigationContext)
  return (time: number): boolean => {
    const answered = countAnswered()
    if (guard.current?.answered === answered) return false
    guard.current?.open()
    const open = () => {
      guard.current = undefined
      stopListening?.()
      clearTimeout(timer)
    }
    const stopListening = navigation?.addListener('focus', open)
    const timer = setTimeout(open, time)
    guard.current = { answered, open }
    return true
  }
}

/** Handles a press with the callbacks of the last render, of which the platform learns only later. */
function usePress(props: Guarded) {
  const latest = useRef(props)
  useLayoutEffect(() => void (latest.current = props))
  const passes = useGuard()
  return (event: GestureResponderEvent) => {
    const { onPress, timeOutInterval = 1200, prompt, disabled, disabledCallBack } = latest.current
    if (disabled) {
      try {
        disabledCallBack?.()
      } catch {
        // a hint that can't be shown must not break the page
      }
      return
    }
    if (timeOutInterval === -1 || passes(timeOutInterval)) onPress?.(event)
    else if (prompt) toast('PRESS_TOO_FAST')
  }
}

/** The button on which all others are based. It fades when touched, and ignores the second press of a double tap. */
export function QXTouchableOpacity(props: QXTouchableOpacityProps) {
  const { ref, getRef, timeOutInterval, prompt, disabled, disabledCallBack, disabledStyle, onPress, ...rest } = props
  const touchable = useRef<View>(null)
  useImperativeHandle(ref, () => touchable.current!)
  useEffect(() => getRef?.(touchable.current!), []) // eslint-disable-line react-hooks/exhaustive-deps -- called once
  const press = usePress({ onPress, timeOutInterval, prompt, disabled: disabled ?? false, disabledCallBack })
  const veil = veilStyles.use().veil
  const readerActions = useReaderActions()
  const { borderRadius } = StyleSheet.flatten(rest.style) ?? {}
  return (
    <Touchable
      accessibilityRole="button"
      {...readerActions}
      {...rest}
      ref={touchable}
      aria-disabled={disabled ?? rest['aria-disabled']}
      activeOpacity={disabled ? 1 : rest.activeOpacity || 0.5}
      onPress={press}
    >
      <HitArea hitSlop={rest.hitSlop} />
      {rest.children}
      {disabled && <View style={disabledStyle ?? [veil, { borderRadius }]} />}
    </Touchable>
  )
}

const veilStyles = createStyles((colors) => ({
  veil: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    zIndex: 999,
    opacity: 0.45,
    backgroundColor: colors.itemBackgroundColor,
  },
}))
