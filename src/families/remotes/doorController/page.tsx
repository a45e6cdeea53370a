/*
 * Shows the door's state as a drawing and a word, with the motor's buttons below and the ways to
 * its timers and its plan in the bar. The button for the plan appears only if that screen is
 * registered and the thing has no `groupThing`.
 */
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceDrawing } from '../../../things/detail/DeviceDrawing'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { MotorButtons } from '../../../things/kits/motor/MotorButtons'
import { Sun } from '../../../ui/icons'
import { DOOR_CONTROL_PROTOCOL, doorDrive, DoorState } from './protocol'
import { describeDoor } from './state'

/** The page where the door is set to open or close by itself. */
const planScreen = '216_TimerAndSensitiveControlScreen'

export default detailScreen(DOOR_CONTROL_PROTOCOL, function DoorControllerDetail({ thing, navigation, protocol }) {
  // True for a fault too, so a stuck door is drawn open. Before the first report it is false: the
  // drawing is closed while the word says that the place is unknown.
  const isOpen = protocol.isOn()
  const isFault = Number(protocol.doorState) === DoorState.fault
  const planButton = {
    source: Sun,
    text: I18n.t('DOOR_BY_ITSELF'),
    onPress: () => navigation.navigate(planScreen, { thing }),
  }
  return (
    <DetailPage
      hero={<DeviceDrawing thing={thing} isOn closed={isOpen ? 0 : 100} size={400} iconSize={300} />}
      glow={null}
      word={describeDoor(protocol) || I18n.t('MOTOR_PLACE_UNKNOWN')}
      note={isFault ? I18n.t('DOOR_FAULT_NOTE') : undefined}
      bar={[...getTimerEntries(navigation, thing), ...(hasRoute(planScreen) && !thing.groupThing ? [planButton] : [])]}
    >
      <MotorButtons thing={thing} drive={doorDrive} isLarge />
    </DetailPage>
  )
})
