import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import { commandThing } from '../../command/commandThing'
import type { Thing } from '../../model/Thing'
import { ChevronDown, ChevronUp, Pause } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/** How a type drives its motor: the param, and what opens, stops and closes; and how it goes to a place in percent. */
export interface Drive {
  key: string
  path: string
  values: readonly [open: number, pause: number, close: number]
  /** Which of them it has got last. */
  readLast?(thing: Thing): number | undefined
  /** Nothing is read before the motor has told its place. */
  place: { key: string; path: string; read(thing: Thing): number | undefined }
}
/** In percent; numbers may come as texts. */
export function toPlace(value: unknown): number | undefined {
  const place = toNumber(value, Number.NaN)
  return place >= 0 ? Math.min(Math.round(place), 100) : undefined
}

const buttons = [
  { text: 'open', Icon: ChevronUp },
  { text: 'MOTOR_PAUSE', Icon: Pause },
  { text: 'close', Icon: ChevronDown },
] as const

export interface MotorProps {
  thing: Thing
  drive: Drive
}

export const moveMotor = (
  thing: Thing,
  { key, path }: { key: string; path: string },
  value: number,
): Promise<boolean> => commandThing(thing, { [key]: value }, { path })

/** Moves what hangs on a motor. */
export const MotorButtons = observer(function MotorButtons({
  thing,
  drive,
  isLarge,
}: MotorProps & { isLarge?: boolean }) {
  const styles = buttonStyles.use()
  const last = drive.readLast?.(thing)
  const isChosen = (index: number) => isLarge && last === drive.values[index]
  return (
    <View style={styles.row}>
      {buttons.map(({ text, Icon }, index) => (
        <QXTouchableOpacity
          key={text}
          accessibilityLabel={`${thing.name}, ${I18n.t(text)}`}
          timeOutInterval={500}
          aria-pressed={isLarge ? isChosen(index) : undefined}
          style={[styles.button, isLarge ? styles.large : styles.small, isChosen(index) && styles.chosen]}
          onPress={() => void moveMotor(thing, drive, drive.values[index]!)}
        >
          <Icon size={HorizontalSize(44)} color={(isChosen(index) ? styles.chosenText : styles.text).color} />
          <QXText role="note" style={isChosen(index) ? styles.chosenText : styles.text}>
            {I18n.t(text)}
          </QXText>
        </QXTouchableOpacity>
      ))}
    </View>
  )
})

const buttonStyles = createStyles((colors) => ({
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
  button: { alignItems: 'center', justifyContent: 'center', gap: HorizontalSize(6) },
  chosen: { backgroundColor: colors.secondaryButtonBackgroundColor },
  text: { color: colors.textColor },
  chosenText: { color: colors.highLightTextColor },
}))
