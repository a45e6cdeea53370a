import { QXDeviceCard } from '../../../things/cards/cards'
import { IndicatorRowListItemComponent } from '../../../things/cards/rows'
import { TemperatureUtil } from '../../../core/util/TemperatureUtil'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { later } from '../../../things/templates/later'
import { TemperaturePicture } from '../../../things/templates/pictures'
import { reuse } from '../../../things/templates/creators'
import { SENSOR_CENTER_PROTOCOL } from './protocol'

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
  settings: { wxControlAbility: true },
  features: ['S_LED'],
  scenes: later(async () => {
    const { centreScenes } = await import('./scenes')
    const getTempValue = (unit: string, value: number) =>
      unit === 'f' ? Math.round(TemperatureUtil.celsiusToFahrenheit(value)) : value
    return { ...centreScenes, getTempValue }
  }),
})
