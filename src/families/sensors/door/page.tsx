/*
 * Translates the state of the door protocol into the props of the shared sensor page, and adds
 * cards for arming where they apply.
 */
import { detailScreen } from '../../../things/detail/detailScreen'
import { OperatePagingUtil } from '../../../things/history/OperatePagingUtil'
import { ArmCards } from '../shared/ArmCards'
import { DayRecords } from '../shared/DayRecords'
import { SensorPage } from '../shared/SensorPage'
import { DoorSensorStateText } from './DoorSensorStateText'
import { WIFI_DOOR_SENSOR_PROTOCOL } from './protocol'

/** The page of a Wi-Fi door sensor: whether the door is open, since when, and the last records. */
export default detailScreen(WIFI_DOOR_SENSOR_PROTOCOL, function DoorSensorDetail({ thing, protocol }) {
  const { isTakenOff } = protocol
  // Both the type and the sensor itself must support arming. `defense` is compared with
  // `undefined` so that a falsy value, as of a disarmed sensor, still keeps the cards.
  const canArm = thing.template.settingTemplate.isSupportTimeToDefense && protocol.defense !== undefined
  // `isOn()` is false for a closed door and also before any report, so `isKnown` has to tell the
  // two apart.
  return (
    <SensorPage
      picture="door"
      status={DoorSensorStateText.getState(protocol, { open: 'ZIGBEE_DOOR_OPENED', closed: 'ZIGBEE_DOOR_CLOSED' })}
      isTriggered={protocol.isOn()}
      isAlarm={isTakenOff}
      isKnown={Boolean(protocol.switch)}
      time={protocol.movedAt}
      battery={protocol.battery}
    >
      {canArm && <ArmCards thing={thing} isArmed={protocol.defense} />}
      <DayRecords createPager={() => new OperatePagingUtil(thing)} />
    </SensorPage>
  )
})
