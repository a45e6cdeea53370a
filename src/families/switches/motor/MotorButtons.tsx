import { View } from 'react-native'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { isHubBusy, sendCommand } from '../../../things/detail/sendCommand'
import type { Thing } from '../../../things/model/Thing'
import { ChevronDown, ChevronUp, Pause } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/** How a type drives its motor: the param, and what opens, stops and closes. */
interface Drive {
  key: string
  path: string
  values: readonly [open: number, pause: number, close: number]
}
export const wallSwitchDrive: Drive = {
  key: 'electromotor',
  path: mdnsPath.LAN_CONTRO_ELETROLMOTOR,
  values: [0, 1, 2],
}
export const relayDrive: Drive = { key: 'motorTurn', path: mdnsPath.LAN_CONTROL_MOTOR_TURN, values: [1, 0, 2] }

const buttons = [
  { text: 'open', Icon: ChevronUp },
  { text: 'MOTOR_PAUSE', Icon: Pause },
  { text: 'close', Icon: ChevronDown },
] as const

interface Props {
  thing: Thing
  drive: Drive
}

/** Moves what hangs on a motor. */
export function MotorButtons({ thing, drive, isLarge }: Props & { isLarge?: boolean }) {
  const styles = buttonStyles.use()
  const press = (value: number) => void (isHubBusy(thing) || sendCommand(thing, { [drive.key]: value }, drive.path))
  return (
    <View style={isLarge ? styles.column : styles.row}>
      {buttons.map(({ text, Icon }, index) => (
        <QXTouchableOpacity
          key={text}
          accessibilityLabel={`${thing.name}, ${I18n.t(text)}`}
          timeOutInterval={500}
          style={[styles.button, isLarge ? styles.large : styles.small]}
          onPress={() => press(drive.values[index]!)}
        >
          <Icon size={HorizontalSize(44)} color={styles.text.color as string} />
          <QXText style={styles.text}>{I18n.t(text)}</QXText>
        </QXTouchableOpacity>
      ))}
    </View>
  )
}

/** The page of a device that drives a motor. */
export const MotorPanel = (props: Props) => (
  <View style={buttonStyles.use().panel}>
    <MotorButtons {...props} isLarge />
  </View>
)

const buttonStyles = createStyles((colors) => ({
  panel: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  row: { flexDirection: 'row', gap: HorizontalSize(20) },
  column: { gap: HorizontalSize(36) },
  large: {
    width: HorizontalSize(240),
    height: HorizontalSize(200),
    borderRadius: HorizontalSize(60),
    backgroundColor: colors.itemBackgroundColor,
  },
  small: {
    flex: 1,
    minHeight: 44,
    paddingVertical: HorizontalSize(20),
    borderRadius: HorizontalSize(28),
    backgroundColor: colors.inputColor,
  },
  button: { alignItems: 'center', justifyContent: 'center', gap: HorizontalSize(6) },
  text: { color: colors.textColor, fontSize: Size(24) },
}))
