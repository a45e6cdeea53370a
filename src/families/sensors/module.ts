import type { DetailParams } from '../../things/detail/detailContext'
import { page } from '../../core/module'
import { startBehind } from '../../core/launch/firstPage'
import type { Thing } from '../../things/model/Thing'
import { ThingsStore } from '../../things/model/ThingsStore'
import type { Family } from '../../things/templates/template'
import type { AlarmParams } from './security/alarmSettings'
import type { ModeParams } from './security/guard'

const magnetType = 102

/** The page of all sensors and buttons behind a Zigbee hub. */
const zigbeePage = () => import('./zigbee/page')
const security = () => import('./security/screens')
/** Pages of devices by route. "Uiid" stands before the number of a device type. */
const pages = {
  MotionSensorDetailScreen: zigbeePage,
  DoorSensorDetailScreen: zigbeePage,
  WaterLeakDetailScreen: zigbeePage,
  /** A smoke alarm. */
  Uiid5026_DetailScreen: zigbeePage,
  PresenceSensorDetailScreen: zigbeePage,
  ButtonDetailScreen: zigbeePage,
  Uiid154_Door_Sensor_DetailScreen: () => import('./door/page'),
  Uiid155_Wifi_Motion_DetailScreen: () => import('./motion/page'),
  Uiid233_Doorbell_DetailScreen: () => import('./doorbell/page'),
  /** A sensor with five readings: temperature, humidity, dust, light and noise. */
  Uiid18_sensor_center_DetailScreen: () => import('./centre/page'),
  /** A Zigbee repeater, which only shows whether it works. */
  Uiid7018_DetailScreen: () => import('./zigbee/repeaterPage'),
  TempHumSensorDetailScreen: () => import('./climate/page'),
  Uiid168_ZigbeeSecurityHub_DetailScreen: page(security, 'SecurityHubScreen'),
}
const pushSettings = () => import('./settings/PushSettingScreen')
const settingPages = {
  /** Chooses the reports of a sensor for which phones get a notification. One page under three names. */
  DoorSensorPushSettingScreen: pushSettings,
  DoorMagneticPushSettingScreen: pushSettings,
  WifiMotionPushSettingScreen: pushSettings,
  /** Sets whether and when the user is reminded that a door was left open. */
  KeepStatusRemindScreen: () => import('./settings/KeepStatusRemindScreen'),
  /** Sets at which temperatures and humidities the sensor's display shows a smiling face. */
  ComfortSettingScreen: () => import('./climate/ComfortSettingScreen'),
  /** Sets at which times the sensor arms itself. */
  TimeToDefenseScreen: () => import('./settings/TimeToDefenseScreen'),
  SensitivitySettingScreen: () => import('./presence/SensitivitySettingScreen'),
  /** Sets how long after the last movement a presence sensor still reports a person. */
  HoldTimeSettingScreen: () => import('./presence/HoldTimeSettingScreen'),
  intellSecuritySettingsScreen: page(security, 'SecuritySettingsScreen'),
  intellSecurityLogsScreen: page(security, 'SecurityLogScreen'),
  /** Sets how long a security hub waits before it arms itself, so that the user can leave. */
  DefenceDelaySettingScreen: () => import('./security/DefenceDelaySettingScreen'),
}
type SettingPage = keyof typeof settingPages
type Pages = { [Page in keyof typeof pages]: DetailParams }
declare module '../../core/module' {
  interface Routes extends Pages, Record<SettingPage, { thing: Thing }> {
    /** Edits a mode of a security hub. */
    AlarmModeSettingScreen: ModeParams
    /** Sets how the siren of this mode sounds. */
    ZigBeeAlarmRemindScreen: AlarmParams
  }
}

const sensors: Family = {
  name: 'sensors',
  templates: () => import('./templates'),
  screens: {
    ...pages,
    ...settingPages,
    AlarmModeSettingScreen: page(security, 'SecurityModeScreen'),
    ZigBeeAlarmRemindScreen: page(security, 'AlarmSettingScreen'),
    DoorbellHostMachineScreen: () => import('./doorbell/DoorbellHostMachineScreen'),
    DoorbellHostSettingOptionScreen: () => import('./doorbell/DoorbellHostSettingOptionScreen'),
    EditAttachmentNameScreen: () => import('./doorbell/EditAttachmentNameScreen'),
    DoNotDisturbTimeSlotsScreen: () => import('./doorbell/DoNotDisturbTimeSlotsScreen'),
    EditDoNotDisturbTimeSlotsScreen: () => import('./doorbell/EditDoNotDisturbTimeSlotsScreen'),
    DoorbellOperationScreen: () => import('./doorbell/DoorbellOperationScreen'),
    SensorPickerScreen: () => import('../../things/kits/readings/SensorPickerScreen'),
  },
  adds: { settingRows: [() => import('./settingRows')] },
  start() {
    return startBehind(
      async () => (await import('./door/watchMagnets')).watchMagnets,
      () => ThingsStore.thingsList.some(({ uiid }) => uiid === magnetType),
    )
  },
}

export default sensors
