import { useMemo, useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { detailScreen } from '../../../things/detail/detailScreen'
import { OperatePagingUtil } from '../../../things/history/OperatePagingUtil'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { DayRecords } from '../shared/DayRecords'
import { SensorPage } from '../shared/SensorPage'
import { DoorSensorStateText } from './DoorSensorStateText'
import { WIFI_DOOR_SENSOR_PROTOCOL } from './protocol'

class LastRecords extends OperatePagingUtil {
  override PAGE_SIZE = 3
}

/** A report in the words of the history; in the local network it may bring no more than how the door stands. */
const describeReport = (thing: Thing) => (params: Params) => {
  const { dataFilter, getActionDescStr } = thing.template.settingTemplate.operateRecordTemplate ?? {}
  const record = { request: { params } }
  if (dataFilter?.(record, thing)) return getActionDescStr?.(record, thing.tags) ?? ''
  return params['switch'] ? I18n.t(params['switch'] === 'on' ? 'DOOR_MAGNETIC_TYPE_2' : 'DOOR_MAGNETIC_TYPE_3') : ''
}

/** Open or closed, since when, and what was before. */
export default detailScreen(WIFI_DOOR_SENSOR_PROTOCOL, function DoorSensorDetail({ thing, protocol }) {
  const [pager] = useState(() => new LastRecords(thing))
  // oxlint-disable-next-line react/exhaustive-deps -- each load of the home makes a new record of the same device
  const describe = useMemo(() => describeReport(thing), [thing.deviceid])
  const { isTakenOff } = protocol
  const canArm = thing.template.settingTemplate.isSupportTimeToDefense && 'defense' in protocol.params
  return (
    <SensorPage
      picture="door"
      status={DoorSensorStateText.getState(protocol, { open: 'ZIGBEE_DOOR_OPENED', closed: 'ZIGBEE_DOOR_CLOSED' })}
      isTriggered={protocol.isOn()}
      isAlarm={isTakenOff}
      isKnown={Boolean(protocol.switch)}
      isArmed={canArm ? protocol.defense : undefined}
      time={new Date(protocol.params['actionTime']).getTime()}
      battery={protocol.battery}
    >
      <DayRecords {...{ pager, protocol, describe }} />
    </SensorPage>
  )
})
