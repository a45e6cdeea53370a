import { useLayoutEffect, useRef, useState } from 'react'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { toast } from '../toasts/ToastUtil'
import { TickBox, TickCircle, Toggle } from './marks'
import { QXTouchableOpacity } from './QXTouchableOpacity'

/** The picture of each type of switch, with its width and height. Some types look the same. */
export const switchMarks = {
  switch: [Toggle, 104, 54],
  switchNew: [Toggle, 104, 54],
  checkBox: [TickBox, 36, 36],
  round: [TickCircle, 36, 36],
  selector: [TickCircle, 36, 36],
} as const

export type QXSwitchType = keyof typeof switchMarks

export interface QXSwitchProps {
  type?: QXSwitchType
  /** Whether it is on; 1 and 0 do as well. */
  iconStateOn?: boolean | number
  /**
   * Called with the new state. With a promise, the switch shows the new state and a spinner until the promise is settled;
   * true keeps the new state. If the user presses again meanwhile, the last wish is sent afterwards. A promise that
   * fails is reported to the user; return false if that is done already.
   */
  onStateChanged?(state: boolean): unknown
  enable?: boolean
  /** Shows a spinner, as an earlier change is still on its way. */
  busy?: boolean
  iconStyle?: StyleProp<ViewStyle>
  accessibilityLabel?: string
}

/** Reports a failed change to the user. False: the change doesn't count. */
function reportFailure(failure: unknown): false {
  LogUtil.warn('switch ', nameFailure(failure))
  toast('OPERATE_FAIL')
  return false
}

/**
 * Keeps the state of a switch. `on` is the confirmed state, `shownOn` the last wish of the user. Both are
 * kept in refs, too: the user may press again before React has rendered the last press.
 */
export function useSwitch(state: boolean | number, onStateChanged?: (state: boolean) => unknown) {
  const [lastState, setLastState] = useState(state)
  const [on, setOn] = useState(!!state)
  const [wish, setWish] = useState<boolean>()
  const latest = useRef({ on, onStateChanged })
  useLayoutEffect(() => void (latest.current = { on, onStateChanged }))
  const wished = useRef<boolean>(undefined)
  if (lastState !== state) {
    setLastState(state)
    setOn(!!state)
  }
  const setWished = (next: boolean | undefined): void => {
    wished.current = next
    setWish(next)
  }
  const send = async (next: boolean): Promise<void> => {
    const answer = latest.current.onStateChanged?.(next)
    if (!(answer instanceof Promise)) return setWished(undefined)
    setWished(next)
    if ((await answer.catch(reportFailure)) === true) {
      latest.current.on = next
      setOn(next)
    }
    const last = wished.current ?? next
    // pressed again meanwhile
    if (last !== next && last !== latest.current.on) return send(last)
    setWished(undefined)
  }
  const press = () => (wished.current === undefined ? void send(!latest.current.on) : setWished(!wished.current))
  return { on, shownOn: wish ?? on, isWaiting: wish !== undefined, press }
}

/** A switch, a check box or a round selector: see `type`. */
export function QXSwitch(props: QXSwitchProps) {
  const { type = 'switch', iconStateOn = false, onStateChanged, enable = true, iconStyle, busy } = props
  const { on, shownOn, isWaiting, press } = useSwitch(iconStateOn, onStateChanged)
  const [Mark, width, height] = switchMarks[type]
  const style = StyleSheet.flatten([{ width: HorizontalSize(width), height: VerticalSize(height) }, iconStyle])
  return (
    <QXTouchableOpacity
      accessibilityRole={Mark === Toggle ? 'switch' : 'checkbox'}
      accessibilityLabel={props.accessibilityLabel}
      aria-checked={on}
      aria-busy={busy || isWaiting || undefined}
      timeOutInterval={-1}
      disabled={!enable}
      disabledStyle={{}}
      hitSlop={12}
      onPress={press}
      style={[
        styles.touch,
        {
          minWidth: style.width,
          minHeight: style.height,
          borderRadius: Mark === TickBox ? 5 : Number(style.height) / 2,
        },
      ]}
    >
      <Mark size={Number(style.height)} on={shownOn} disabled={!enable} busy={busy || isWaiting} />
    </QXTouchableOpacity>
  )
}

const styles = StyleSheet.create({ touch: { alignItems: 'center', justifyContent: 'center' } })
