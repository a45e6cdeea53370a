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
import { countClosedDialogs } from '../overlays/layers'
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
 * Returns a function that decides whether a press is accepted: not if it follows the last accepted one too soon, unless
 * the user has closed a page or a dialog in between.
 */
function useGuard() {
  /** Set while the last accepted press blocks others. */
  const guard = useRef<{ closedDialogs: number; unblock(): void }>(undefined)
  const navigation = use(NavigationContext)
  return (time: number): boolean => {
    const closedDialogs = countClosedDialogs()
    if (guard.current?.closedDialogs === closedDialogs) return false
    guard.current?.unblock()
    const unblock = () => {
      guard.current = undefined
      stopListening?.()
      clearTimeout(timer)
    }
    const stopListening = navigation?.addListener('focus', unblock)
    const timer = setTimeout(unblock, time)
    guard.current = { closedDialogs, unblock }
    return true
  }
}

/** Returns the handler of a press. It calls the callbacks of the last render, which the platform gets only later. */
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
