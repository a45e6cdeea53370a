/*
 * Builds the template rows of sensors and buttons from two factories, which both go through
 * `createType` and so share one status line. The factories differ in the protocol they set, and
 * `getStatus` chooses its branch by that protocol. Scene modules are imported inside functions, so
 * loading this list doesn't load them.
 */
import type { Routes } from '../../../core/module'
import type { DeviceType } from '../../../things/kits/deviceType'
import { cameraTriggers } from '../../../things/kits/readings/cameraTriggers'
import { type SensorParam, sensorStates } from '../../../things/kits/readings/states'
import { later } from '../../../things/templates/later'
import {
  ButtonPicture,
  DoorSensorPicture,
  MotionPicture,
  PresencePicture,
  SmokePicture,
  WaterPicture,
} from '../../../things/templates/pictures'
import type { Picture, TemplateRow } from '../../../things/templates/template'
import { zigbeeReporter } from '../shared/zigbeeReporter'
import { ZIGBEE_SCENE_SWITCH_PROTOCAL, ZIGBEE_SENSOR_PROTOCOL } from './protocol'
import { SensorListBottomDesComponent } from './StatusLine'

const createType = zigbeeReporter(SensorListBottomDesComponent)

/** The history page, which notifications about the sensor also open. */
const history = { operateHistoryScreen: 'ZigBeeSubDeviceHistoryScreen' } as const

/** A sensor type. `sensor` is the param that says whether the sensor notices something. */
interface Sensor extends Pick<DeviceType, 'uiid' | 'name' | 'features'> {
  page: keyof Routes
  sensor: SensorParam
  icon: Picture
  more?: DeviceType['more']
}
/**
 * `sensor` is taken out of the type because it goes into `more`; `hasNoticed` and `getStatus` look
 * it up on the thing's template. The same param picks the scenes and the camera events. `more` is
 * spread last, so an entry can add fields or replace these two.
 */
const sensorType = ({ sensor, more, ...type }: Sensor): TemplateRow =>
  createType({
    ...type,
    protocol: ZIGBEE_SENSOR_PROTOCOL,
    settings: history,
    scenes: later(async () => (await import('../../../things/kits/readings/stateConditions')).sensorScenes(sensor)),
    more: { sensor, deviceSceneTemplate: cameraTriggers(sensorStates[sensor].cameraEvents), ...more },
  })
/**
 * `size` is the number of buttons and also picks the screen for renaming: 1, the default, gives
 * `ModifyNameScreen`, while 2 gives `MultiChannelModifyDeviceNameScreen`.
 */
const buttonType = (uiid: number, name: string, size = 1): TemplateRow =>
  createType({
    uiid,
    name,
    page: 'ButtonDetailScreen',
    protocol: ZIGBEE_SCENE_SWITCH_PROTOCAL,
    icon: ButtonPicture,
    device: { size, hasButtons: true },
    settings: { ...history, modifyScreen: size > 1 ? 'MultiChannelModifyDeviceNameScreen' : 'ModifyNameScreen' },
    scenes: later(async () => (await import('./buttonScenes')).buttonScenes),
  })

/**
 * Without `as const`, `sensor` would widen to string and no longer fit `SensorParam`.
 */
const motion = { page: 'MotionSensorDetailScreen', sensor: 'motion', icon: MotionPicture } as const
/**
 * The param of a door sensor is `lock`, so `hasNoticed` reads `params.lock` and the words come
 * from `sensorStates.lock`.
 */
const door = { page: 'DoorSensorDetailScreen', sensor: 'lock', icon: DoorSensorPicture } as const

/**
 * Old and new firmware have different uiids but spread the same constant, so a change to `motion`
 * or `door` reaches both. The widget fields belong to 2026 alone.
 */
export default [
  sensorType({
    uiid: 2026,
    name: 'Zigbee motion sensor',
    ...motion,
    more: { isSupportStatusWidget: true, widgetType: 'human_sensor' },
  }),
  sensorType({ uiid: 7002, name: 'Zigbee motion sensor, new firmware', ...motion }),
  sensorType({ uiid: 3026, name: 'Zigbee door sensor', ...door }),
  sensorType({ uiid: 7003, name: 'Zigbee door sensor, new firmware', ...door }),
  sensorType({
    uiid: 4026,
    name: 'Zigbee water sensor',
    page: 'WaterLeakDetailScreen',
    sensor: 'water',
    icon: WaterPicture,
  }),
  sensorType({
    uiid: 5026,
    name: 'Zigbee smoke alarm',
    page: 'Uiid5026_DetailScreen',
    sensor: 'smoke',
    icon: SmokePicture,
  }),
  sensorType({
    uiid: 7016,
    name: 'Zigbee presence sensor',
    page: 'PresenceSensorDetailScreen',
    sensor: 'human',
    icon: PresencePicture,
    features: ['PUSH_NOTIFY', 'SENSITIVITY', 'HOLD_TIME', 'DETECTION_INTERVAL_SUPPORT_SECONDS'],
  }),
  buttonType(1000, 'Zigbee button'),
  buttonType(7000, 'Zigbee button, new firmware'),
  buttonType(1002, 'Zigbee scene switch, 2 buttons', 2),
  buttonType(1003, 'Zigbee scene switch, 3 buttons', 3),
  buttonType(1004, 'Zigbee scene switch, 4 buttons', 4),
  buttonType(1006, 'Zigbee scene switch, 6 buttons', 6),
]
