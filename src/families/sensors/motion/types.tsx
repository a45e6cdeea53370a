/*
 * Registers the Wi-Fi motion sensor of device type 155: its page, protocol, picture, list entries,
 * history settings and scenes. The card and the row each pass a function that renders
 * `WifiMotionStatus`, so both show the same words and dots. That component observes the state
 * itself, so neither of them reads the sensor's state here.
 */
import { StatusDeviceCard } from '../../../things/cards/cards'
import { SwitchRowListItemComponent } from '../../../things/cards/rows'
import { getWifiMotionActionStr, wifiMotionActionFilter } from '../../../things/history/deviceRecords'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { cameraTriggers } from '../../../things/kits/readings/cameraTriggers'
import { motionEvents } from '../../../things/kits/readings/states'
import { later } from '../../../things/templates/later'
import { MotionPicture } from '../../../things/templates/pictures'
import { WIFI_MOTION_PROTOCOL } from './protocol'
import { WifiMotionStatus } from './WifiMotionStatusText'

/**
 * `page` must be a route of the sensors family, whose `pages` lead from this name to the screen in
 * `./motion/page`. The scenes stand behind a dynamic import, so importing this description doesn't
 * load their module.
 */
export default deviceType({
  uiid: 155,
  name: 'Wi-Fi motion sensor',
  printName: 'uiid_155_template',
  page: 'Uiid155_Wifi_Motion_DetailScreen',
  pageProps: { isCameraBindAble: true },
  protocol: WIFI_MOTION_PROTOCOL,
  icon: MotionPicture,
  list: listItems(
    (thing, navigation) => (
      <StatusDeviceCard {...{ thing, navigation }} getCustomStatusComp={() => <WifiMotionStatus thing={thing} />} />
    ),
    (thing, navigation) => (
      <SwitchRowListItemComponent
        {...{ thing, navigation }}
        getCustomStatusComp={() => <WifiMotionStatus thing={thing} />}
      />
    ),
  ),
  features: ['PHOTOSENSITIVE'],
  settings: {
    historyAbility: true,
    isSupportWifiMotionPush: true,
    isSupportTimeToDefense: true,
    operateRecordTemplate: {
      getActionDescStr: getWifiMotionActionStr,
      dataFilter: wifiMotionActionFilter,
      withoutTrigger: true,
    },
  },
  scenes: later(async () => (await import('./scenes')).motionScenes),
  more: {
    vibrate: false,
    isSupportStatusWidget: true,
    widgetType: 'human_sensor',
    deviceSceneTemplate: cameraTriggers(motionEvents),
  },
})
