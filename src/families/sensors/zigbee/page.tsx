import { I18n } from '../../../core/texts/I18n'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceOperateRecordApi } from '../../../things/history/DeviceOperateRecordApi'
import { ZigbeePagingUtil } from '../../../things/history/sensorPagers'
import { stateOf } from '../../../things/protocol/stateOf'
import { History } from '../../../ui/icons'
import { DayRecords } from '../shared/DayRecords'
import { SensorPage } from '../shared/SensorPage'
import { ZIGBEE_SCENE_SWITCH_PROTOCAL } from './protocol'
import { getStatus, getTrigTime } from './readState'

/** Reads twelve records at once, as many are only about battery and signal and aren't shown. */
class LastReports extends ZigbeePagingUtil {
  override PAGE_SIZE = 12
}

/** The page of all sensors and buttons that report through a Zigbee hub. */
export default detailScreen(function SensorStatusDetail({ thing, navigation }) {
  const { txtStatus, press, ...state } = getStatus(thing)
  const openHistory = () => navigation.push('ZigBeeSubDeviceHistoryScreen', { thing })
  const createPager = () =>
    new LastReports({ thing, getHistoryMethod: DeviceOperateRecordApi.getDeviceOperateRecordHttp })
  return (
    <SensorPage
      {...state}
      status={press?.[1] ?? (txtStatus || I18n.t('SENSOR_NOT_PRESSED'))}
      part={press?.[0]}
      time={getTrigTime(thing)}
      // a button that doesn't report its battery shows none
      battery={
        stateOf(thing, ZIGBEE_SCENE_SWITCH_PROTOCAL)?.isSupportPowConfig === false ? undefined : thing.protocol.battery
      }
      bar={[{ source: History, text: I18n.t('PUSH_RECORD'), isAlwaysThere: true, onPress: openHistory }]}
    >
      <DayRecords createPager={createPager} />
    </SensorPage>
  )
})
