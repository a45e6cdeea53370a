/*
 * Describes two kinds of camera, an old phone (uiid 65) and a camera behind a home hub (uiid 217).
 * Both begin with the same shared entries and add their own page, protocol, settings and features.
 * The phone's scenes are imported only when they are asked for.
 */
import { IndicatorRowListItemComponent } from '../../../things/cards/rows'
import { getCustomMaskDescs } from '../../../things/detail/maskDescs'
import { deviceType } from '../../../things/kits/deviceType'
import { inHub } from '../../../things/kits/lists'
import { isOwners } from '../../../things/settings/deviceRows'
import { later } from '../../../things/templates/later'
import { CameraPicture } from '../../../things/templates/pictures'
import { cameraItems } from '../p2p/types'
import { DORRIK_CAMERA_PROTOCOL, PHONE_CAMERA_PROTOCOL } from './protocols'

/**
 * Merges one more optional field into the existing interface. It exists for the type checker only
 * and adds nothing at runtime.
 */
declare module '../../../things/templates/template' {
  interface SettingTemplate {
    /** The cloud can notify the user when the camera's battery is low. */
    lowBatteryPush?: boolean
  }
}

/**
 * Spread first into both types, so an entry written later under the same name replaces it whole: a
 * type's own `device` would lose this `requestPriority` unless it repeats it.
 */
const common = {
  icon: CameraPicture,
  device: { requestPriority: { wifi: 10 } },
  list: cameraItems,
} as const

export default [
  deviceType({
    ...common,
    uiid: 65,
    name: 'Old phone as a camera',
    page: 'Uiid65_PhoneCamera_DetailScreen',
    protocol: PHONE_CAMERA_PROTOCOL,
    scenes: later(async () => (await import('./scenes')).phoneCameraScenes),
    settings: { hiddenOTAComp: true, lowBatteryPush: true, hiddenInShareableList: () => true },
    features: [
      'FEEDBACK_SUPPORT_HANDLE',
      'WEBRTC_CONNECTION',
      'PHONE_CAMERA_MOTION',
      'PHONE_CAMERA_RECORD',
      'PHONE_CAMERA_FLASHLIGHT',
      'PHONE_CAMERA_SNAPSHOT',
      'PHONE_CAMERA_SIREN',
      'PHONE_CAMERA_MUTE',
      'PHONE_CAMERA_ROTATE',
      'PHONE_CAMERA_FLIP',
      'CAMERA_AUTO_LOW_LIGHT',
      'SLIDER_ACCESSORY',
      'COMMON_BUTTON_ACCESSORY',
    ],
  }),
  deviceType({
    ...common,
    uiid: 217,
    name: 'Camera of a home hub',
    page: 'Uiid217_DorrikCamera_DetailScreen',
    pageProps: { getCustomMaskDescs },
    protocol: DORRIK_CAMERA_PROTOCOL,
    settings: {
      sharedForbidden: true,
      hiddenOTAComp: true,
      hiddenInShareableList: () => true,
      // Needs both an owner and a reported user name, so the row stays away until the camera has
      // sent one.
      showUserNameDeviceInfoItem: (thing) => isOwners(thing) && Boolean(thing.protocol.rtspUserName),
      showPasswordDeviceInfoItem: (thing) => isOwners(thing) && Boolean(thing.protocol.rtspPassword),
      // Doesn't ask for ownership, unlike the two rows above: a reported address is enough.
      showIpDeviceInfoItem: ({ protocol }) => Boolean(protocol.ip),
    },
    features: [
      'FEEDBACK_SUPPORT_HANDLE',
      'WEBRTC_CONNECTION',
      'PHONE_CAMERA_FLASHLIGHT',
      'PHONE_CAMERA_SNAPSHOT',
      'PHONE_CAMERA_MUTE',
      'PHONE_CAMERA_ROTATE',
      'PHONE_CAMERA_FLIP',
    ],
    more: inHub((thing, navigation) => <IndicatorRowListItemComponent {...{ thing, navigation }} />),
  }),
]
