import { useState } from 'react'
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
   * Called with the state that the user asks for. A promise of true makes the switch show it before `iconStateOn` does;
   * until the promise is settled further presses are dropped. One that fails is told; who has done so answers false.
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

/** What a switch shows between the press and its owner's word. */
export function useSwitch(state: boolean | number, onStateChanged?: (state: boolean) => unknown) {
  const [told, setTold] = useState(state)
  const [on, setOn] = useState(!!state)
  const [isWaiting, setWaiting] = useState(false)
  if (told !== state) {
    setTold(state)
    setOn(!!state)
  }
  const press = async () => {
    if (isWaiting) return
    const answer = onStateChanged?.(!on)
    if (!(answer instanceof Promise)) return
    setWaiting(true)
    if ((await answer.catch(tellUntold)) === true) setOn(!on)
    setWaiting(false)
  }
  return { on, isWaiting, press: () => void press() }
}

export function QXSwitch(props: QXSwitchProps) {
  const { type = 'switch', iconStateOn = false, onStateChanged, enable = true, iconStyle, busy } = props
  const { on, isWaiting, press } = useSwitch(iconStateOn, onStateChanged)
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
      <Mark size={Number(style.height)} on={on} disabled={!enable} busy={busy || isWaiting} />
    </QXTouchableOpacity>
  )
}

const styles = StyleSheet.create({ touch: { alignItems: 'center', justifyContent: 'center' } })
