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
  /** Gets the same, once it exists. */
  getRef?(touchable: View): void
  /** A press within this time (ms) of the last accepted one is dropped; -1 lets all through. */
  timeOutInterval?: number
  /** Tells the user of a dropped press. */
  prompt?: boolean
  /** Presses go here while disabled. */
  disabledCallBack?(): void
  /** In place of the veil that covers it while disabled. */
  disabledStyle?: StyleProp<ViewStyle>
}

type Guarded = Pick<QXTouchableOpacityProps, 'onPress' | 'timeOutInterval' | 'prompt' | 'disabled' | 'disabledCallBack'>

/** Drops presses that follow the last accepted one too soon, unless the user has closed a page or a dialog in between. */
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

/** The platform learns of new callbacks only after it has drawn: a press that comes first means what is shown by then. */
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

/** Fades under the finger and takes a double press for one. */
export function QXTouchableOpacity(props: QXTouchableOpacityProps) {
  const { ref, getRef, timeOutInterval, prompt, disabled, disabledCallBack, disabledStyle, onPress, ...rest } = props
  const touchable = useRef<View>(null)
  useImperativeHandle(ref, () => touchable.current!)
  useEffect(() => getRef?.(touchable.current!), []) // eslint-disable-line react-hooks/exhaustive-deps -- told once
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
