import { I18n } from '../../../core/texts/I18n'
import { detailScreen } from '../../../things/detail/detailScreen'
import { OperatePagingUtil } from '../../../things/history/OperatePagingUtil'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { ArmCards } from '../shared/ArmCards'
import { DayRecords } from '../shared/DayRecords'
import { SensorPage } from '../shared/SensorPage'
import { DoorSensorStateText } from './DoorSensorStateText'
import { WIFI_DOOR_SENSOR_PROTOCOL } from './protocol'

class LastRecords extends OperatePagingUtil {
  override PAGE_SIZE = 3
}

/** A report in the words of the history; in the local network it may bring no more than how the door stands. */
function describeReport(thing: Thing, params: Params): string {
  const { dataFilter, getActionDescStr } = thing.template.settingTemplate.operateRecordTemplate ?? {}
  const record = { request: { params } }
  if (dataFilter?.(record, thing)) return getActionDescStr?.(record, thing.tags) ?? ''
  return params['switch'] ? I18n.t(params['switch'] === 'on' ? 'DOOR_MAGNETIC_TYPE_2' : 'DOOR_MAGNETIC_TYPE_3') : ''
}

/** Open or closed, since when, and what was before. */
export default detailScreen(WIFI_DOOR_SENSOR_PROTOCOL, function DoorSensorDetail({ thing, protocol }) {
  function getNews() {
    const { lastReport } = protocol
    return lastReport && { UTC: lastReport.time, bottomText: describeReport(protocol.thing, lastReport.params) }
  }
  const { isTakenOff } = protocol
  const canArm = thing.template.settingTemplate.isSupportTimeToDefense && 'defense' in protocol.params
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
      <DayRecords createPager={() => new LastRecords(thing)} getNews={getNews} />
    </SensorPage>
  )
})
