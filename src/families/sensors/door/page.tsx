import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { detailScreen } from '../../../things/detail/detailScreen'
import { OperatePagingUtil } from '../../../things/history/OperatePagingUtil'
import type { Params } from '../../../things/templates/template'
import { DayRecords } from '../shared/DayRecords'
import { SensorPage } from '../shared/SensorPage'
import { WIFI_DOOR_SENSOR_PROTOCOL } from './protocol'

class LastRecords extends OperatePagingUtil {
  override PAGE_SIZE = 3
}
const describe = (params: Params): string =>
  I18n.t(params['switch'] === 'on' ? 'DOOR_MAGNETIC_TYPE_2' : 'DOOR_MAGNETIC_TYPE_3')

/** Open or closed, since when, and what was before. */
export default detailScreen(WIFI_DOOR_SENSOR_PROTOCOL, function DoorSensorDetail({ thing, protocol }) {
  const [pager] = useState(() => new LastRecords(thing))
  const isOpen = protocol.isOn()
  return (
    <SensorPage
      picture="door"
      status={I18n.t(isOpen ? 'ZIGBEE_DOOR_OPENED' : 'ZIGBEE_DOOR_CLOSED')}
      isTriggered={isOpen}
      time={new Date(protocol.params['actionTime']).getTime()}
      battery={protocol.battery}
    >
      <DayRecords {...{ pager, protocol, describe }} />
    </SensorPage>
  )
})
