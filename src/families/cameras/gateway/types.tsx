/*
 * Declares two device types, 170 for the camera gateway and 171 for a camera behind it, and ties
 * each to its page, protocol, icon and list items. The gateway builds on the hub's protocol and
 * the camera on that of the direct-link cameras, so little is added here. The page names have to
 * match the keys in module.ts, which load the pages.
 */
import { StandaloneRowListItemComponent } from '../../../things/cards/rows'
import { I18n } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import { deviceType } from '../../../things/kits/deviceType'
import { hubItems, isOnLanOrAir } from '../../../things/kits/hub/countLine'
import { HUB_PROTOCOL } from '../../../things/kits/hub/hubState'
import { inHub } from '../../../things/kits/lists'
import { CameraPicture, HubPicture } from '../../../things/templates/pictures'
import { IOT_CAMERA_PROTOCOL } from '../p2p/protocol'
import { cameraItems } from '../p2p/types'

const defaultMaxCameras = 32

/** A gateway to which cameras connect. */
export class CAMERA_GATEWAY_PROTOCOL extends HUB_PROTOCOL {
  override get subDevMaxNum(): number {
    // The default is the fallback for a gateway whose params hold no usable number. Being a
    // getter, it follows later changes of the params.
    return toNumber(this.params['subDevMaxNum'], defaultMaxCameras)
  }
}
/** A camera of a gateway. Some have a direct link to the phone, like the cameras of the parent class. */
class GATEWAY_CAMERA_PROTOCOL extends IOT_CAMERA_PROTOCOL {}

/**
 * Used by both types, so a change here affects the gateway and its cameras alike.
 */
const settings = {
  sharedForbidden: true,
  hiddenOTAComp: true,
  hiddenInShareableList: () => true,
  // A function, so the text is looked up when it is needed and not once while the module loads.
  deleteDeviceTitle: () => I18n.t('SURE_DELETE'),
}

export default [
  deviceType({
    uiid: 170,
    name: 'Camera gateway',
    page: 'Uiid170_CameraGateway_DetailScreen',
    protocol: CAMERA_GATEWAY_PROTOCOL,
    icon: HubPicture,
    list: hubItems({ isNear: isOnLanOrAir }),
    settings,
  }),
  deviceType({
    uiid: 171,
    name: 'Camera of a gateway',
    page: 'Uiid171_GatewayCamera_DetailScreen',
    pageProps: { hideSnapShot: true, hideVideoRecord: true, hidePTZ: true, hideFeedBack: true },
    protocol: GATEWAY_CAMERA_PROTOCOL,
    icon: CameraPicture,
    device: { wave: ['rtp'], requestPriority: { wifi: 10 } },
    list: cameraItems,
    settings,
    features: ['WEBRTC_CONNECTION'],
    more: inHub((thing, navigation) => (
      <StandaloneRowListItemComponent {...{ thing, navigation }} toggleAble={false} isDetailPage />
    )),
  }),
]
