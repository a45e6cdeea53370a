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
  /** What it shows; 1 and 0 do as well. It turns when its owner says so here. */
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
function tellUntold(failure: unknown): false {
  LogUtil.warn('switch ', nameFailure(failure))
  toast('OPERATE_FAIL')
  return false
}

/** A switch is `on` by its owner's word; until the owner has answered, the user's last wish is `drawn`. */
export function useSwitch(state: boolean | number, onStateChanged?: (state: boolean) => unknown) {
  const [told, setTold] = useState(state)
  const [on, setOn] = useState(!!state)
  const [wish, setWish] = useState<boolean>()
  const latest = useRef({ on, wish, onStateChanged })
  useLayoutEffect(() => void (latest.current = { on, wish, onStateChanged }))
  if (told !== state) {
    setTold(state)
    setOn(!!state)
  }
  const send = async (next: boolean): Promise<void> => {
    const answer = latest.current.onStateChanged?.(next)
    if (!(answer instanceof Promise)) return setWish(undefined)
    setWish(next)
    const isDone = (await answer.catch(tellUntold)) === true
    if (isDone) setOn(next)
    const { on: shown, wish: last = next } = latest.current
    // pressed again meanwhile
    if (last !== next && last !== (isDone ? next : shown)) return send(last)
    setWish(undefined)
  }
  const press = () => (wish === undefined ? void send(!on) : setWish(!wish))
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
