import { useLayoutEffect, useRef, useState } from 'react'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { toast } from '../toasts/ToastUtil'
import { TickBox, TickCircle, Toggle } from './marks'
import { QXTouchableOpacity } from './QXTouchableOpacity'

/** What a switch of each type is drawn with, and how large. */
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
   * Called with the state that the user asks for. A promise of true makes the switch show it before `iconStateOn` does.
   * Until the promise is settled the switch shows what the user has asked for last, and asks for that afterwards if need be.
   * A promise that fails is told to the user; an owner that has told it answers false.
   */
  onStateChanged?(state: boolean): unknown
  enable?: boolean
  /** On its way: what was asked for isn't answered yet. */
  busy?: boolean
  iconStyle?: StyleProp<ViewStyle>
  accessibilityLabel?: string
}

/** False: it has failed, and the user has been told. */
function tellFailure(failure: unknown): false {
  LogUtil.warn('switch ', nameFailure(failure))
  toast('OPERATE_FAIL')
  return false
}

/**
 * `on` is the state that the owner has confirmed; `drawn` is what the user has asked for last, until the owner has answered.
 * Both are kept in refs, too: the user may press again before React has drawn the last press.
 */
export function useSwitch(state: boolean | number, onStateChanged?: (state: boolean) => unknown) {
  const [told, setTold] = useState(state)
  const [on, setOn] = useState(!!state)
  const [wish, setWish] = useState<boolean>()
  const latest = useRef({ on, onStateChanged })
  useLayoutEffect(() => void (latest.current = { on, onStateChanged }))
  const wished = useRef<boolean>(undefined)
  if (told !== state) {
    setTold(state)
    setOn(!!state)
  }
  const ask = (next: boolean | undefined): void => {
    wished.current = next
    setWish(next)
  }
  const send = async (next: boolean): Promise<void> => {
    const answer = latest.current.onStateChanged?.(next)
    if (!(answer instanceof Promise)) return ask(undefined)
    ask(next)
    if ((await answer.catch(tellFailure)) === true) {
      latest.current.on = next
      setOn(next)
    }
    const last = wished.current ?? next
    // pressed again meanwhile
    if (last !== next && last !== latest.current.on) return send(last)
    ask(undefined)
  }
  const press = () => (wished.current === undefined ? void send(!latest.current.on) : ask(!wished.current))
  return { on, drawn: wish ?? on, isWaiting: wish !== undefined, press }
}

export function QXSwitch(props: QXSwitchProps) {
  const { type = 'switch', iconStateOn = false, onStateChanged, enable = true, iconStyle, busy } = props
  const { on, drawn, isWaiting, press } = useSwitch(iconStateOn, onStateChanged)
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
      <Mark size={Number(style.height)} on={drawn} disabled={!enable} busy={busy || isWaiting} />
    </QXTouchableOpacity>
  )
}

const styles = StyleSheet.create({ touch: { alignItems: 'center', justifyContent: 'center' } })
