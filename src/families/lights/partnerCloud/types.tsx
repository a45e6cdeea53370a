/*
 * Registers the lights that are controlled through other makers' clouds: three Yeelight types and
 * one SmartThings bulb. `yeelightType` merges what differs between the Yeelight lamps, such as
 * page, icon and scenes, with the settings they share. Each row names the protocol class that
 * interprets the device's params, and `getLight` reads the light from that same object. The scene
 * actions are imported when they are first needed, and each Yeelight type picks the set that fits
 * its kinds of light.
 */
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { deviceType, type DeviceType } from '../../../things/kits/deviceType'
import { oneChannelItemsWithQuietRow } from '../../../things/kits/lists'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { onOffRecords } from '../../../things/kits/settings'
import { statelessItems } from '../../../things/kits/smartThings'
import type { GroupEntity } from '../../../things/model/GroupEntity'
import type { Thing } from '../../../things/model/Thing'
import { later } from '../../../things/templates/later'
import type { ServerItem, TemplateRow } from '../../../things/templates/template'
import { lamps } from '../shared/lamps'
import { readLight } from '../shared/LightState'
import { SMART_THINGS_BULB_PROTOCOL } from './SMART_THINGS_BULB_PROTOCOL'
import { getWifiNoteKey } from './wifiNote'
import { YEELIGHT_PROTOCOL } from './YEELIGHT_PROTOCOL'

/**
 * Both protocols implement `LightState`, so one reader serves the Yeelight and the SmartThings
 * rows.
 */
const getLight = ({ protocol }: Thing) => readLight(protocol)

/** Creates the type of a Yeelight lamp, with what all these lamps have in common. */
const yeelightType = (type: Pick<DeviceType, 'uiid' | 'name' | 'page' | 'icon' | 'scenes'>): TemplateRow =>
  deviceType({
    ...type,
    protocol: YEELIGHT_PROTOCOL,
    list: oneChannelItemsWithQuietRow,
    device: { requestPriority: { wifi: 20 } },
    pageProps: { maskWave: 'yeelight' },
    features: ['GROUP_WITH_API'],
    settings: {
      hiddenInShareableList: () => true,
      hiddenOTAComp: true,
      showVersion: false,
      showBrand: true,
      hideDeviceSetting: true,
      sharedForbidden: true,
      operateRecordTemplate: onOffRecords,
      // Forgets that the note about the Wi-Fi was shown, so it appears again if the same user adds
      // this light again. The key has to be built exactly as on the page.
      onDeleteDevice: ({ deviceid }: Thing) =>
        void DataStorageUtils.delete(getWifiNoteKey(deviceid, currentUserStore.apikey)),
    },
    more: {
      ...oneSwitch,
      getLight,
      groupTemplate: {
        // Fills the group that was passed in and returns that same object, not a new one.
        creator: (item: ServerItem, group: GroupEntity) => {
          group.parseServerData(item)
          return group
        },
      },
    },
  })

/**
 * A function, so that nothing is loaded until a scene type asks for it. Later calls get the same
 * module, as the loader keeps it.
 */
const scenes = () => import('./scenes')

/** Lights that are controlled through other makers' clouds. */
export default [
  yeelightType({
    uiid: 196,
    name: 'yeelight LED 彩光灯带1S',
    page: 'UIID196_LightBelt_DetailScreen',
    icon: lamps.strip,
    scenes: later(async () => (await scenes()).coloredTasks),
  }),
  yeelightType({
    uiid: 197,
    name: 'yeelight 双色灯',
    page: 'UIID197_DoubleColorLight_DetailScreen',
    icon: lamps.ceiling,
    scenes: later(async () => (await scenes()).whiteTasks),
  }),
  yeelightType({
    uiid: 198,
    name: 'yeelight 灯泡1S彩光版',
    page: 'UIID198_Light_DetailScreen',
    icon: lamps.bulb,
    scenes: later(async () => (await scenes()).allTasks),
  }),
  deviceType({
    uiid: 188,
    name: 'SmartThings五色球泡灯-default',
    page: 'Uiid188_SmartThingsFiveColorBulb_DetailScreen',
    protocol: SMART_THINGS_BULB_PROTOCOL,
    icon: lamps.bulb,
    list: statelessItems,
    device: { requestPriority: { wifi: 10 } },
    pageProps: { maskWave: 'smartthings' },
    settings: { shortCutSettingForbidden: true, operateRecordTemplate: onOffRecords },
    more: { ...oneSwitch, getLight },
  }),
]
