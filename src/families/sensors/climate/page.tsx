/*
 * Puts the readings at the top of the page, followed by the battery and the charts. The readings
 * come from the function that also fills the list, so both places write the same values, units and
 * marks, and the page adds only the names.
 */
import { I18n } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { isFahrenheit } from '../../../things/kits/readings/format'
import { HistoryCharts } from '../../../things/kits/readings/history/HistoryCharts'
import { Readings } from '../../../things/kits/readings/Readings'
import { BatteryLevelImage } from '../../../ui/small/BatteryLevelImage'
import { getSensorReadings } from './ZigbeeTempHumListStatus'

/** The page of a climate sensor: temperature, humidity and their charts. */
export default detailScreen(function TempHumSensorDetail({ thing, navigation }) {
  const [temperature, humidity] = getSensorReadings(thing)
  // The check below compares with `undefined` because 0 is a level too: a plain truth test would
  // lose the picture of an empty battery.
  const battery = thing.protocol.battery
  const humiText = I18n.t('RELATIVE_HUMIDITY')
  return (
    <DetailPage
      top={
        <Readings
          readings={[
            { ...temperature, name: I18n.t('Temperature') },
            { ...humidity, name: humiText },
          ]}
        />
      }
    >
      {battery !== undefined && <BatteryLevelImage battery={battery} />}
      <HistoryCharts
        deviceid={thing.deviceid}
        tempUnit={isFahrenheit(thing) ? 1 : 0}
        navigation={navigation}
        online={thing.online}
        humiText={humiText}
      />
    </DetailPage>
  )
})
