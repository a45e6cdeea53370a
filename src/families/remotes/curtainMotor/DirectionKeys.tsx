/*
 * Draws four keys that command the motor: open, reverse, pause and close. A touch sends the
 * command when the finger goes down, not when it lifts, so the motor reacts without delay while
 * someone watches which way it turns. Two pieces of state serve this: one marks the key under the
 * finger, the other keeps a touch from sending its command twice.
 */
import { observer } from 'mobx-react-lite'
import { useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { moveMotor } from '../../../things/kits/motor/drive'
import type { Thing } from '../../../things/model/Thing'
import { ArrowUpDown, ChevronDown, ChevronUp, Pause } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import type { CURTAIN_MOTOR_PROTOCOL } from './protocol'

/**
 * `text` is the label's key in the texts and also identifies the key in the list and in `held`, so
 * it must be unique. An undefined `action` marks the key that reverses the motor instead of moving
 * it.
 */
const keys = [
  { text: 'open', Icon: ChevronUp, action: 'open' },
  { text: 'MOTOR_REVERSE', Icon: ArrowUpDown, action: undefined },
  { text: 'MOTOR_PAUSE', Icon: Pause, action: 'pause' },
  { text: 'close', Icon: ChevronDown, action: 'close' },
] as const

interface Props {
  thing: Thing
  protocol: CURTAIN_MOTOR_PROTOCOL
}

/** Keys to try the motor's direction, and to reverse it. They act as soon as they are touched. */
export const DirectionKeys = observer(function DirectionKeys({ thing, protocol }: Props) {
  const styles = keyStyles.use()
  // The `text` of the key being touched, for its colours only; undefined once the finger is
  // lifted.
  const [held, setHeld] = useState<string>()
  /** Whether `onPressIn` has acted already: a screen reader calls `onPress` alone. */
  const isDone = useRef(false)
  return (
    <View style={styles.keys}>
      {keys.map(({ text, Icon, action }) => {
        const color = held === text ? styles.heldText : styles.text
        // The direction to send is worked out by `turnRound` at the moment of the press, not when
        // the keys are drawn, so a second press on "reverse" takes the first one into account.
        const sendAction = () =>
          void (action ? moveMotor(thing, protocol.drive, action) : commandThing(thing, protocol.turnRound()))
        // Sets the mark before sending, so that the `onPress` that follows the same touch finds it
        // and stays silent.
        const startPress = () => {
          isDone.current = true
          setHeld(text)
          sendAction()
        }
        // For a touch, the mark is true here: nothing more is sent and the mark is cleared. For a
        // lone `onPress` it is still false, so the command goes out now.
        const endPress = () => {
          if (!isDone.current) sendAction()
          isDone.current = false
        }
        return (
          <QXTouchableOpacity
            key={text}
            accessibilityLabel={I18n.t(text)}
            activeOpacity={1}
            style={[styles.key, held === text && styles.held]}
            onPressIn={startPress}
            onPressOut={() => setHeld(undefined)}
            timeOutInterval={-1}
            onPress={endPress}
          >
            <Icon size={HorizontalSize(44)} color={color.color} />
            <QXText role="small" numberOfLines={2} style={[styles.word, color]}>
              {I18n.t(text)}
            </QXText>
          </QXTouchableOpacity>
        )
      })}
    </View>
  )
})

const keyStyles = createStyles((colors) => ({
  keys: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(20) },
  key: {
    flexGrow: 1,
    flexBasis: '40%',
    minHeight: HorizontalSize(150),
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(8),
    padding: HorizontalSize(16),
    borderRadius: radius.field,
    backgroundColor: colors.inputColor,
  },
  held: { backgroundColor: colors.secondaryButtonBackgroundColor },
  word: { textAlign: 'center' },
  text: { color: colors.textColor },
  heldText: { color: colors.highLightTextColor },
}))
