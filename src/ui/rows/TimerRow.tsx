/*
 * Draws a row with two separate targets: the texts, which open or select the entry, and a switch.
 * Whether `selection` is given decides the mode. Without it each target has its own callback; with
 * it both lead to `onSelect`, and a tick circle appears in front of the texts.
 */
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import { QXText } from '../text/QXText'
import { QXSwitch } from '../touch/QXSwitch'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { TickCircle } from '../touch/marks'

interface Props {
  title: string
  desc: string
  isOn: boolean
  /** Without `onPress` the row can't be pressed, without `onSwitch` its switch can't. */
  onPress?(): void
  onSwitch?(): unknown
  /** While the user selects several timers, a press selects the row. */
  selection?: { isSelected: boolean; onSelect(): void }
}

/** A timer or a rule in a list: its time, what it does, and whether it is on. */
export function TimerRow({ title, desc, isOn, onPress, onSwitch, selection }: Props) {
  const styles = rowStyles.use()
  // Undefined outside selection mode, and spreading undefined adds no props, so the row becomes a
  // check box for screen readers only while entries are being selected.
  const choose = selection && { accessibilityRole: 'checkbox' as const, 'aria-checked': selection.isSelected }
  // While selecting, a press on the switch selects the row too, so it can't turn the timer on or
  // off by accident; the switch still shows `isOn`. A `selection` alone is enough to enable both
  // targets: without `onPress` and `onSwitch`, `disabled` is false and `enable` is true.
  return (
    <View style={styles.row}>
      <QXTouchableOpacity
        accessibilityLabel={`${title}, ${desc}`}
        {...choose}
        timeOutInterval={selection ? -1 : undefined}
        disabled={!selection && !onPress}
        disabledStyle={{}}
        onPress={selection?.onSelect ?? onPress}
        style={styles.main}
      >
        {selection && <TickCircle size={Size(44)} on={selection.isSelected} />}
        <View style={styles.texts}>
          <QXText role="title" digits style={!isOn && styles.off}>
            {title}
          </QXText>
          <QXText role="note" numberOfLines={3}>
            {desc}
          </QXText>
        </View>
      </QXTouchableOpacity>
      <QXSwitch
        accessibilityLabel={title}
        iconStateOn={isOn}
        enable={Boolean(selection ?? onSwitch)}
        onStateChanged={selection?.onSelect ?? onSwitch}
      />
    </View>
  )
}

/**
 * The start padding is on `main`, not on `row`, so that the area that takes presses reaches the
 * edge of the row.
 */
const rowStyles = createStyles((colors) => ({
  row: { flexDirection: 'row', alignItems: 'center', paddingEnd: HorizontalSize(30) },
  main: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(28),
    paddingStart: HorizontalSize(30),
    paddingEnd: HorizontalSize(24),
    paddingVertical: VerticalSize(24),
  },
  texts: { flex: 1, gap: VerticalSize(4) },
  off: { color: colors.placeholderColor },
}))
