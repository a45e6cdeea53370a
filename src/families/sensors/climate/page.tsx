import { I18n } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceDrawing } from '../../../things/detail/DeviceDrawing'
import { isFahrenheit } from '../../../things/kits/readings/format'
import { HistoryCharts } from '../../../things/kits/readings/history/HistoryCharts'
import { Readings } from '../../../things/kits/readings/Readings'
import { getSensorReadings } from './ZigbeeTempHumListStatus'

/** Both readings, large, and how they went on. */
export default detailScreen(function TempHumSensorDetail({ thing, navigation }) {
  const [temperature, humidity] = getSensorReadings(thing)
  const names = { temperature: I18n.t('Temperature'), humidity: I18n.t('RELATIVE_HUMIDITY') }
  return (
    <DetailPage
      top={<Readings readings={[temperature!, humidity!].map((one) => ({ ...one, name: names[one.quantity] }))} />}
      hero={<DeviceDrawing thing={thing} size={240} iconSize={240} />}
    >
      <HistoryCharts
        deviceid={thing.deviceid}
        tempUnit={isFahrenheit(thing) ? 1 : 0}
        navigation={navigation}
        online={thing.online}
        humiText={names.humidity}
      />
    </DetailPage>
  )
})
