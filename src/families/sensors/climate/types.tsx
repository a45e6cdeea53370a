/*
 * Defines the climate sensors, which share their protocol, page, picture, scenes and list status.
 * `climateSensor` fills in these common parts, so an entry in the exported list names only what
 * sets it apart.
 */
import type { DeviceType } from '../../../things/kits/deviceType'
import { later } from '../../../things/templates/later'
import { TemperaturePicture } from '../../../things/templates/pictures'
import { zigbeeReporter } from '../shared/zigbeeReporter'
import { ZIGBEE_TEMP_HUMIDITY_PROTOCOL } from './protocol'
import { ZigbeeTempHumListStatus } from './ZigbeeTempHumListStatus'

const createSensorType = zigbeeReporter(ZigbeeTempHumListStatus)
const features: DeviceType['features'] = ['PUSH_NOTIFY', 'ZIGBEE_SUB_DEV_REPORT_RSSI', 'TEM_SHOW_CHART']
/**
 * `own` is appended to the shared features, so a type can add one but not drop one: 7014 ends up
 * with four. The scenes sit behind a dynamic import, so their module isn't loaded together with
 * this one.
 */
const climateSensor = (uiid: number, name: string, own: DeviceType['features'] = [], more?: DeviceType['more']) =>
  createSensorType({
    uiid,
    name,
    page: 'TempHumSensorDetailScreen',
    protocol: ZIGBEE_TEMP_HUMIDITY_PROTOCOL,
    icon: TemperaturePicture,
    features: [...features, ...own],
    scenes: later(async () => (await import('./scenes')).climateSensorScenes),
    more,
  })

/** Sensors for temperature and humidity behind a Zigbee hub. */
export default [
  climateSensor(1770, 'Zigbee temperature and humidity sensor', [], {
    isSupportStatusWidget: true,
    widgetType: 'temperature_humidity',
  }),
  climateSensor(1771, 'Zigbee temperature and humidity sensor with a display'),
  climateSensor(7001, 'Zigbee temperature and humidity sensor, new firmware'),
  climateSensor(7014, 'Zigbee temperature and humidity sensor with a display, new firmware', [
    'NEW_VERSION_SUBDEVICEOTA',
  ]),
]
