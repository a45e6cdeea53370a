import { deviceType } from '../../../things/kits/deviceType'
import type { Thing } from '../../../things/model/Thing'
import type { IsPartnerCamera } from '../../../things/protocol/abilities'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import { CameraPicture } from '../../../things/templates/pictures'
import type { Params } from '../../../things/templates/template'
import { cameraItems } from '../p2p/types'

/** A camera that is connected to a partner's cloud. Our cloud only stores this record of it. */
export class MEARI_CAMERA extends PROTOCOL implements IsPartnerCamera {
  private get info(): Params {
    return this.params['partnerDevice']?.partnerInfo?.[0]?.partnerInfo ?? {}
  }
  /** The serial number, with which the partner's software kit (SDK) finds the camera. */
  get sn(): string {
    return this.info['sn'] ?? ''
  }
  /** The camera's id in the partner's cloud, unlike `deviceid`, which is its id in ours. */
  get deviceId(): string | number {
    return this.info['deviceId'] ?? ''
  }
  /** A further id, which only the partner's kit needs. */
  get uuid(): string {
    return this.info['uuid'] ?? ''
  }
  /** The partner's code for whether the camera was added. The app doesn't use it. */
  get addStatus(): string | number {
    return this.info['addStatus'] ?? ''
  }
  /** 1 for a doorbell. */
  get isBell(): string | number {
    return this.info['isBell'] ?? ''
  }
  /** All ids of the camera, in the form that the partner's kit expects. */
  get identity() {
    return { sn: this.sn, uuid: this.uuid, deviceId: this.deviceId }
  }
}
/** A camera of a partner whose cloud no longer exists. */
class EZVIZ_CAMERA extends PROTOCOL implements IsPartnerCamera {
  private get partner(): Params {
    return this.params['partnerDevice'] ?? {}
  }
  /** The serial number. */
  get ezVedioSerial(): string {
    return this.partner['ezVedioSerial'] ?? ''
  }
  /** The key to the partner's cloud. */
  get ezToken(): string {
    return this.partner['partnerInfo']?.ezToken ?? ''
  }
}

/** Whether the device is a partner's camera, which can't be shared. */
const hasCameraType = ({ template }: Thing): boolean => Boolean(template?.cameraType)
const settings = {
  historyAbility: false,
  sharedForbidden: true,
  hiddenInShareableList: hasCameraType,
  ezvizAndMeariAlarmAbility: true,
}
const common = { icon: CameraPicture, list: cameraItems }

export default [
  deviceType({
    ...common,
    uiid: 35,
    name: 'Camera out of service',
    page: 'OutServiceDetailScreen',
    pageProps: { hiddenDeviceMask: true },
    protocol: EZVIZ_CAMERA,
    settings,
    more: { cameraType: 'ezviz_device', vibrate: undefined },
  }),
  deviceType({
    ...common,
    uiid: 62,
    name: 'Partner camera',
    page: 'EzivzAndMeariCameraDetailScreen',
    protocol: MEARI_CAMERA,
    settings,
    more: { cameraType: 'meari_device' },
  }),
]
