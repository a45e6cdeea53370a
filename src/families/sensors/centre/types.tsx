import { QXDeviceCard } from '../../../things/cards/cards'
import { IndicatorRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { later } from '../../../things/templates/later'
import { TemperaturePicture } from '../../../things/templates/pictures'
import { reuse } from '../../../things/templates/creators'
import { SENSOR_CENTER_PROTOCOL } from './protocol'

/** A sensor for temperature, humidity, dust, light and noise. */
export default deviceType({
  uiid: 18,
  name: 'Sensor centre',
  page: 'Uiid18_sensor_center_DetailScreen',
  protocol: {
    creator: reuse(SENSOR_CENTER_PROTOCOL),
    minValue: { temperature: 0, humidity: 20 },
    maxValue: { temperature: 50, humidity: 90 },
  },
  icon: TemperaturePicture,
  list: listItems(
    (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} />,
    (thing, navigation) => <IndicatorRowListItemComponent {...{ thing, navigation }} />,
  ),
  features: ['S_LED'],
  scenes: later(async () => (await import('./scenes')).centreScenes),
})
