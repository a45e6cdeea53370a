/*
 * Draws the controls of a motor and turns presses and slider moves into commands. A Drive holds
 * what differs between device types, so the same buttons and panel serve wall switches and relays.
 * Both the buttons and the slider end in one send function, which takes a param and its LAN path.
 * The panel reads the place from the thing's protocol and shows it as text and as the slider's
 * start.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { isHubBusy, sendCommand } from '../../../things/detail/sendCommand'
import type { Thing } from '../../../things/model/Thing'
import { ChevronDown, ChevronUp, Pause } from '../../../ui/icons'
import { QXNewSlider } from '../../../ui/sliders/QXNewSlider'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/** How a type drives its motor: the param, and what opens, stops and closes; and how it goes to a place in percent. */
interface Drive {
  /**
   * The param that carries the code from values; path is the LAN path for the same command.
   */
  key: string
  path: string
  /**
   * The order is fixed, as MotorButtons picks a code by the index of its button.
   */
  values: readonly [open: number, pause: number, close: number]
  /**
   * A place is sent under key but read from the protocol, where its name may differ: the relay
   * sends location and reads CURRENT_LOCATION.
   */
  place: { key: string; path: string; read(thing: Thing): number }
}
export const wallSwitchDrive: Drive = {
  key: 'electromotor',
  path: mdnsPath.LAN_CONTRO_ELETROLMOTOR,
  values: [0, 1, 2],
  place: {
    key: 'percentageControl',
    path: mdnsPath.LAN_CONTRO_PERCENTAGE,
    // Without a reported place the panel shows 0 percent.
    read: ({ protocol }) => protocol['percentageControl'] ?? 0,
  },
}
/**
 * Open and pause have swapped codes compared with the wall switch: here 1 opens and 0 stops. Close
 * is 2 for both.
 */
export const relayDrive: Drive = {
  key: 'motorTurn',
  path: mdnsPath.LAN_CONTROL_MOTOR_TURN,
  values: [1, 0, 2],
  place: {
    key: 'location',
    path: mdnsPath.LAN_CONTROL_LOCATION,
    read: ({ protocol }) => protocol['CURRENT_LOCATION'],
  },
}

/**
 * Must stay in the order of Drive.values. Index 1 is the pause button, which sends 1 to a wall
 * switch and 0 to a relay.
 */
const buttons = [
  { text: 'open', Icon: ChevronUp },
  { text: 'MOTOR_PAUSE', Icon: Pause },
  { text: 'close', Icon: ChevronDown },
] as const

interface Props {
  thing: Thing
  drive: Drive
}

/**
 * Sends nothing while the hub is busy. The result is dropped, so callers can't wait for the
 * command; closing a relay's motor sends { motorTurn: 2 }.
 */
const send = (thing: Thing, { key, path }: { key: string; path: string }, value: number) =>
  void (isHubBusy(thing) || sendCommand(thing, { [key]: value }, path))

/** Moves what hangs on a motor. */
export function MotorButtons({ thing, drive, isLarge }: Props & { isLarge?: boolean }) {
  const styles = buttonStyles.use()
  return (
    <View style={styles.row}>
      {buttons.map(({ text, Icon }, index) => (
        <QXTouchableOpacity
          key={text}
          accessibilityLabel={`${thing.name}, ${I18n.t(text)}`}
          timeOutInterval={500}
          style={[styles.button, isLarge ? styles.large : styles.small]}
          onPress={() => send(thing, drive, drive.values[index]!)}
        >
          <Icon size={HorizontalSize(44)} color={styles.text.color as string} />
          <QXText style={styles.text}>{I18n.t(text)}</QXText>
        </QXTouchableOpacity>
      ))}
    </View>
  )
}

/** The page of a device that drives a motor: how far it is open, and what moves it. */
export const MotorPanel = observer(function MotorPanel({ thing, drive }: Props) {
  const styles = buttonStyles.use()
  // The place is also the slider's key: when the device reports another one, React mounts a new
  // slider that starts there.
  const place = drive.place.read(thing)
  return (
    <View style={styles.panel}>
      <QXText style={styles.place}>{I18n.t('MOTOR_PLACE', { percent: place })}</QXText>
      <QXNewSlider
        key={place}
        accessibilityLabel={thing.name}
        defaultValue={place}
        withoutValue
        trackSize={8}
        onSliderConfirm={(value) => send(thing, drive.place, value)}
      />
      <MotorButtons thing={thing} drive={drive} isLarge />
    </View>
  )
})

/**
 * button holds what both sizes share; MotorButtons adds either large or small to it.
 */
const buttonStyles = createStyles((colors) => ({
  panel: { flex: 1, justifyContent: 'center', gap: HorizontalSize(60), paddingHorizontal: HorizontalSize(50) },
  place: { fontSize: Size(48), fontWeight: '600', textAlign: 'center', fontVariant: ['tabular-nums'] },
  row: { flexDirection: 'row', gap: HorizontalSize(20) },
  large: {
    flex: 1,
    height: HorizontalSize(190),
    borderRadius: HorizontalSize(48),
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
