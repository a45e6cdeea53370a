import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { litTile } from '../../../core/look/surfaces'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { ChevronDown, ChevronUp, FoldHorizontal, Pause, UnfoldHorizontal } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { useAsked } from '../../command/useAsked'
import type { Thing } from '../../model/Thing'
import { type Drive, type Motion, motions, motorOf, moveMotor } from './drive'

const looks = {
  open: { text: 'open', Icon: ChevronUp, Sideways: UnfoldHorizontal },
  pause: { text: 'MOTOR_PAUSE', Icon: Pause, Sideways: Pause },
  close: { text: 'close', Icon: ChevronDown, Sideways: FoldHorizontal },
} as const
/** The order of the buttons: "close" is at the left, as on the slider below them. */
const keyOrder = ['close', 'pause', 'open'] as const satisfies readonly Motion[]

interface KeysProps {
  /** The device's name, for screen readers. */
  name: string
  chosen?: Motion
  disabled?: readonly Motion[]
  isLarge?: boolean
  /** For curtains, which close from both sides. */
  isSideways?: boolean
  onPress(motion: Motion): void
}

/** Shows the buttons “Close”, “Pause” and “Open” side by side. They send nothing: the caller handles `onPress`. */
export function MotorKeys({ name, chosen, disabled = [], isLarge, isSideways, onPress }: KeysProps) {
  const styles = keyStyles.use()
  const [held, setHeld] = useState<Motion>()
  return (
    <View style={styles.row}>
      {keyOrder.map((motion) => {
        const { text, Icon: Upright, Sideways } = looks[motion]
        const Icon = isSideways ? Sideways : Upright
        const isChosen = chosen === motion
        const isLit = isChosen || held === motion
        const color = isLit ? styles.litText : styles.text
        return (
          <QXTouchableOpacity
            key={motion}
            accessibilityLabel={`${name}, ${I18n.t(text)}`}
            timeOutInterval={-1}
            aria-pressed={isLarge ? isChosen : undefined}
            activeOpacity={0.9}
            disabled={disabled.includes(motion)}
            style={[styles.key, isLarge ? styles.large : styles.small, isLit && styles.lit]}
            onPressIn={() => setHeld(motion)}
            onPressOut={() => setHeld(undefined)}
            onPress={() => onPress(motion)}
          >
            <Icon size={HorizontalSize(44)} color={color.color} />
            <QXText role="note" style={color}>
              {I18n.t(text)}
            </QXText>
          </QXTouchableOpacity>
        )
      })}
    </View>
  )
}

export interface MotorProps {
  thing: Thing
  drive: Drive
}
interface ButtonsProps extends MotorProps, Pick<KeysProps, 'disabled' | 'isLarge' | 'isSideways'> {
  /** Called when the motor has accepted the command. */
  onMoved?(motion: Motion): void
}

/** The button that is lit during each `Movement`. */
const runningKeys: readonly (Motion | undefined)[] = [undefined, 'open', 'pause', 'close']
/** What the motor does now; for types that don't report it, its last command. */
function readMotion(thing: Thing, { values, readLast }: Drive): Motion | undefined {
  const motor = motorOf(thing)
  if (motor) return runningKeys[motor.movement]
  const last = readLast?.(thing)
  return last === undefined ? undefined : motions[values.indexOf(last)]
}

/** Buttons that close, pause and open a device with a motor, such as a curtain. */
export const MotorButtons = observer(function MotorButtons({ thing, drive, onMoved, ...look }: ButtonsProps) {
  const [asked, ask] = useAsked<Motion>()
  const move = async (motion: Motion) => {
    if (await ask(motion, moveMotor(thing, drive, motion))) onMoved?.(motion)
  }
  return (
    <MotorKeys
      {...look}
      name={thing.name}
      disabled={look.disabled ?? motorOf(thing)?.deadMotions}
      chosen={asked ?? (look.isLarge ? readMotion(thing, drive) : undefined)}
      onPress={(motion) => void move(motion)}
    />
  )
})

const keyStyles = createStyles((colors) => ({
  row: { flexDirection: 'row', gap: HorizontalSize(20) },
  large: {
    flex: 1,
    height: HorizontalSize(190),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  small: {
    flex: 1,
    minHeight: 44,
    paddingVertical: HorizontalSize(20),
    borderRadius: radius.field,
    backgroundColor: colors.inputColor,
  },
  key: { alignItems: 'center', justifyContent: 'center', gap: HorizontalSize(6) },
  lit: litTile(colors),
  text: { color: colors.textColor },
  litText: { color: colors.highLightTextColor },
}))
