/*
 * Describes curtains behind a Zigbee hub as device types. `createCurtainType` fills one shared
 * description with the protocol, page, features and timers, and the exported list calls it for
 * each `uiid` with the few values that differ. The scene code is imported dynamically, so it isn't
 * a static dependency of this list.
 */
import { type DeviceType, deviceType } from '../../../things/kits/deviceType'
import { motorInHub, motorItems } from '../../../things/kits/motor/lists'
import { moving } from '../../../things/kits/motor/moving'
import { motorTemplate } from '../../../things/kits/motor/motorTemplate'
import { later } from '../../../things/templates/later'
import { getKind } from './kinds'
import { ZIGBEE_CURTAIN_PROTOCOL } from './protocol'
import { placeTimers } from './timers'

const { icon, more } = motorTemplate('curtains')

interface Curtain {
  uiid: number
  /** Whether its page warns if its power supply is too weak. */
  isAlarm: boolean
  settings?: DeviceType['settings']
}
const createCurtainType = ({ uiid, isAlarm, settings }: Curtain) =>
  deviceType({
    uiid,
    name: 'Curtain behind a hub',
    page: 'Zigbee_Curtain_DetailScreen',
    protocol: ZIGBEE_CURTAIN_PROTOCOL,
    icon,
    list: motorItems,
    device: { wave: ['zigbee'], requestPriority: { wifi: 10 } },
    settings,
    features: [
      'INITIAL_SETUP',
      'CURTAIN_PREFERENCE',
      'CURTAIN_BATTERY_CONTROL',
      'GATEWAY_CONTROL_SUB_DEVICE_TIMER',
      'ZIGBEE_SUB_DEV_REPORT_RSSI',
    ],
    timers: placeTimers,
    scenes: later(async () => (await import('./scenes')).curtainScenes),
    more: {
      ...more,
      ...motorInHub,
      // Stands after the two spreads, so that it wins over a `getIcon` from them and the icon
      // follows the kind that the owner has chosen.
      getIcon: (thing) => moving[getKind(thing)],
      detailTemplate: { isAlarm },
    },
  })

export default [
  createCurtainType({ uiid: 7006, isAlarm: true }),
  createCurtainType({ uiid: 1514, isAlarm: false, settings: { hiddenOTAComp: true } }),
]
