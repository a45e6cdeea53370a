/*
 * Draws a card with a switch and, while that is on, a group of round buttons for the modes.
 * Whether the modes are off and which one is chosen are kept here; presses change this state at
 * once and then tell the parent. The parent can correct the switch later through the ref, which
 * calls no listener.
 */
import { type Ref, useImperativeHandle, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { Row } from '../page/Row'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

export interface LightModePickerHandle {
  /** Shows the modes switched off, or on again, without calling a listener. */
  setDisable(flag: boolean): void
}

/**
 * `initMode` and `defaultDisable` are read on the first render only; later changes of these props
 * have no effect. Without `initMode`, no mode is marked until the user presses one.
 */
interface Props {
  ref?: Ref<LightModePickerHandle>
  title: string
  modeList: readonly { name: string; value: number }[]
  initMode?: number
  defaultDisable?: boolean
  onDisableChanged(flag: boolean): void
  onModeChanged(mode: number): void
}

/** Lets the user choose one of a lamp's modes, or switch them off. */
export function LightModePicker({ ref, title, modeList, initMode, defaultDisable = false, ...props }: Props) {
  const styles = pickerStyles.use()
  const [disable, setDisable] = useState(defaultDisable)
  const [mode, setMode] = useState(initMode)
  // Hands out the bare state setter rather than `setOn`, so a parent that reacts to
  // `onDisableChanged` can set the switch back without being called again.
  useImperativeHandle(ref, () => ({ setDisable }))
  // The row speaks of “on”, the state and the listener of “disabled”, so the value is turned
  // round: switching on stores false and calls `onDisableChanged(false)`.
  const setOn = (isOn: boolean) => {
    setDisable(!isOn)
    props.onDisableChanged(!isOn)
  }
  // A press on the mode that is already chosen is reported as well.
  const choose = (next: number) => {
    setMode(next)
    props.onModeChanged(next)
  }
  // The buttons are removed while the modes are off, but `mode` lives in this component, so the
  // same one is marked when they return.
  return (
    <View style={styles.card}>
      <Row name={title} on={!disable} onToggle={setOn} />
      {!disable && (
        <View accessibilityRole="radiogroup" accessibilityLabel={title} style={styles.modes}>
          {modeList.map(({ name, value }) => (
            <QXTouchableOpacity
              key={value}
              accessibilityRole="radio"
              accessibilityLabel={name}
              aria-checked={value === mode}
              timeOutInterval={-1}
              style={[styles.mode, value === mode && styles.chosen]}
              onPress={() => choose(value)}
            >
              <QXText role="value" numberOfLines={1} style={value === mode ? styles.chosenText : styles.text}>
                {name}
              </QXText>
            </QXTouchableOpacity>
          ))}
        </View>
      )}
    </View>
  )
}

/**
 * `overflow: 'hidden'` clips the row to the card's rounded corners. The modes wrap onto further
 * lines, each button at least 44 points high.
 */
const pickerStyles = createStyles((colors) => ({
  card: {
    marginHorizontal: HorizontalSize(30),
    marginBottom: HorizontalSize(20),
    overflow: 'hidden',
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  modes: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: HorizontalSize(16),
    paddingHorizontal: HorizontalSize(28),
    paddingBottom: HorizontalSize(28),
  },
  mode: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: HorizontalSize(28),
    borderRadius: radius.round,
    backgroundColor: colors.buttonUnselectColor,
  },
  chosen: { backgroundColor: colors.buttonBackgroundColor },
  text: { color: colors.buttonUnselectTextColor },
  chosenText: { color: colors.buttonTitleColor },
}))
