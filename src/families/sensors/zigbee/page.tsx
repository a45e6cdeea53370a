import { I18n } from '../../../core/texts/I18n'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceOperateRecordApi } from '../../../things/history/DeviceOperateRecordApi'
import { ZigbeePagingUtil } from '../../../things/history/sensorPagers'
import { History } from '../../../ui/icons'
import { DayRecords } from '../shared/DayRecords'
import { SensorPage } from '../shared/SensorPage'
import { getBattery, getStatus, getTrigTime } from './readState'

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
      battery={getBattery(thing)}
      bar={[{ source: History, text: I18n.t('PUSH_RECORD'), isAlwaysThere: true, onPress: openHistory }]}
    >
      <DayRecords createPager={createPager} />
    </SensorPage>
  )
})
