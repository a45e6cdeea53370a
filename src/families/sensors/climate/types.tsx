import type { ScreenNavigation } from '../../../core/module'
import { StatusDeviceCard } from '../../../things/cards/cards'
import { DescriptionRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { inHub, listItems } from '../../../things/kits/lists'
import type { Thing } from '../../../things/model/Thing'
import { later } from '../../../things/templates/later'
import { TemperaturePicture } from '../../../things/templates/pictures'
import { ZIGBEE_TEMP_HUMIDITY_PROTOCOL } from './protocol'
import { ZigbeeTempHumListStatus } from './ZigbeeTempHumListStatus'

const row = (isDetailPage: boolean) => (thing: Thing, navigation: ScreenNavigation) => (
  <DescriptionRowListItemComponent
    {...{ thing, navigation, isDetailPage }}
    bottomDesComponent={ZigbeeTempHumListStatus}
  />
)
const climateSensor = (uiid: number, name: string) =>
  deviceType({
    uiid,
    name,
    page: 'TempHumSensorDetailScreen',
    protocol: ZIGBEE_TEMP_HUMIDITY_PROTOCOL,
    icon: TemperaturePicture,
    list: listItems(
      (thing, navigation) => (
        <StatusDeviceCard
          {...{ thing, navigation }}
          getCustomStatusComp={() => <ZigbeeTempHumListStatus thing={thing} />}
        />
      ),
      row(false),
    ),
    device: { wave: ['zigbee'] },
    features: ['ZIGBEE_SUB_DEV_REPORT_RSSI', 'TEM_SHOW_CHART'],
    scenes: later(async () => (await import('./scenes')).climateSensorScenes),
    more: inHub(row(true)),
  })

/** Temperature and humidity, behind a Zigbee hub. */
export default [
  climateSensor(1770, 'Zigbee temperature and humidity sensor'),
  climateSensor(7001, 'Zigbee temperature and humidity sensor, new firmware'),
]
