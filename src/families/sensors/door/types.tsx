/*
 * Defines two door sensors that share their page, picture, list entries and scenes, but differ in
 * protocol, history and settings. The card and the row get the same status functions, so a door
 * reads alike in both layouts. Type 102 uses the protocol that judges by the last report whether
 * the sensor is online, while type 154 uses its parent class.
 */
import { StatusDeviceCard, type StatusProps } from '../../../things/cards/cards'
import { SwitchRowListItemComponent } from '../../../things/cards/rows'
import {
  doorMagneticActionFilter,
  doorSensorActionFilter,
  getDoorMagneticActionStr,
  getDoorSensorActionStr,
} from '../../../things/history/deviceRecords'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { cameraTriggers } from '../../../things/kits/readings/cameraTriggers'
import { doorEvents } from '../../../things/kits/readings/states'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { later } from '../../../things/templates/later'
import { DoorSensorPicture } from '../../../things/templates/pictures'
import { DOOR_MAGNETIC_PROTOCOL, WIFI_DOOR_SENSOR_PROTOCOL } from './protocol'
import { DoorSensorStateText } from './DoorSensorStateText'

/**
 * Passes functions instead of finished values, so the state is read when the card or row calls
 * them, not when the props are built.
 */
const getStatus = (thing: Thing): StatusProps => ({
  getStatusText: () => DoorSensorStateText.getStatusText(thing),
  getDot() {
    const state = stateOf(thing, WIFI_DOOR_SENSOR_PROTOCOL)
    // Gives `false` until a `switch` value is known, then "alarm" for a removed sensor and "calm"
    // otherwise, even while the door is open. The `!` holds because a truthy `switch` means that
    // there is a state.
    return Boolean(state?.switch) && (state!.isTakenOff ? 'alarm' : 'calm')
  },
})
/**
 * Both types spread this first, so a field that a type sets itself wins over the shared one.
 */
const shared = {
  page: 'Uiid154_Door_Sensor_DetailScreen',
  icon: DoorSensorPicture,
  list: listItems(
    (thing, navigation) => <StatusDeviceCard {...{ thing, navigation }} {...getStatus(thing)} />,
    (thing, navigation) => <SwitchRowListItemComponent {...{ thing, navigation }} {...getStatus(thing)} />,
  ),
  pageProps: { isCameraBindAble: true },
  scenes: later(async () => (await import('./scenes')).doorScenes),
} as const
/**
 * `cameraTriggers` runs once, and spreading copies only the outer object. Both types therefore
 * hold the same scene template, and changing it in place for one would change it for the other.
 */
const more = { vibrate: false, deviceSceneTemplate: cameraTriggers(doorEvents) }

const onWidget = { isSupportStatusWidget: true, widgetType: 'door_sensor' } as const

/** Magnets on doors and windows, with Wi-Fi of their own. */
export default [
  deviceType({
    ...shared,
    uiid: 102,
    name: 'Wi-Fi door magnet',
    protocol: DOOR_MAGNETIC_PROTOCOL,
    settings: {
      historyAbility: true,
      isSupportDoorMagneticPush: true,
      operateRecordTemplate: {
        getActionDescStr: getDoorMagneticActionStr,
        dataFilter: doorMagneticActionFilter,
        withoutTrigger: true,
      },
    },
    more: { ...more, ...onWidget },
  }),
  deviceType({
    ...shared,
    uiid: 154,
    name: 'Wi-Fi door sensor',
    printName: 'uiid_154_template',
    protocol: WIFI_DOOR_SENSOR_PROTOCOL,
    features: ['DOOR_REMOVE_NOTIFY', 'OPREATION_HISTORY_FOR_SHARE'],
    settings: {
      historyAbility: true,
      isSupportDoorSensorPush: true,
      isSupportKeepStatusRemind: true,
      isSupportTimeToDefense: true,
      operateRecordTemplate: {
        getActionDescStr: getDoorSensorActionStr,
        dataFilter: doorSensorActionFilter,
        withoutTrigger: true,
      },
    },
    more: { ...more, ...onWidget },
  }),
]
