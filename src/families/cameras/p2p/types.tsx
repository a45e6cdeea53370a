/*
 * Describes the two camera types, uiid 87 and 224, for the app's device templates. Both spread the
 * same shared part and then add their own page, page props and features.
 */
import { QXDeviceCard } from '../../../things/cards/cards'
import { IndicatorRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { DeviceSceneDeviceOperation, DeviceSceneDeviceTrigger } from '../../../things/scenes/deviceScenes'
import { later } from '../../../things/templates/later'
import { CameraPicture } from '../../../things/templates/pictures'
import { IOT_CAMERA_PROTOCOL } from './protocol'

/** A camera's card and row in the device lists. They have no switch. */
export const cameraItems = listItems(
  (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} toggleAble={false} />,
  (thing, navigation) => <IndicatorRowListItemComponent {...{ thing, navigation }} />,
)

/**
 * The scenes are imported inside a function, so loading this module doesn't load them too. `as
 * const` keeps the literal types of these values.
 */
const common = {
  protocol: IOT_CAMERA_PROTOCOL,
  icon: CameraPicture,
  device: { requestPriority: { wifi: 10 } },
  list: cameraItems,
  scenes: later(async () => (await import('./scenes')).cameraScenes),
  more: {
    deviceSceneTemplate: {
      deviceFeatureScene: {
        deviceSceneTrigger: DeviceSceneDeviceTrigger,
        deviceSceneOperation: DeviceSceneDeviceOperation,
      },
    },
  },
} as const

/**
 * Only 224 lists the slider and button accessories, and the panel's test expects button A there
 * but not for 87. As `common` is spread first, a key repeated in an entry would override the
 * shared value.
 */
export default [
  deviceType({
    ...common,
    uiid: 87,
    name: 'Camera',
    page: 'IOTCameraDetailScreen',
    pageProps: { sendVersionCheck: true },
    features: ['CAMERA_SD_CARD_STATUS', 'CAMERA_RTSP_SWITCH', 'LOCAL_RECORD_MODE', 'CLOUD_VIDEO'],
  }),
  deviceType({
    ...common,
    uiid: 224,
    name: 'Camera with buttons',
    page: 'IOTCameraPlainDetailScreen',
    pageProps: { sendVersionCheck: true, ptzByWs: true, showVideoTimestampForSDK: true },
    features: ['CAMERA_SD_CARD_STATUS', 'EDIT_BUTTON', 'SLIDER_ACCESSORY', 'COMMON_BUTTON_ACCESSORY', 'TIME_ZONE'],
  }),
]
