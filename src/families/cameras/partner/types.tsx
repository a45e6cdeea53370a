import { deviceType } from '../../../things/kits/deviceType'
import type { Thing } from '../../../things/model/Thing'
import type { IsPartnerCamera } from '../../../things/protocol/abilities'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import { CameraPicture } from '../../../things/templates/pictures'
import type { Params } from '../../../things/templates/template'
import { cameraItems } from '../p2p/types'

/** A camera of a partner's cloud. Our cloud only knows its id there. */
export class MEARI_CAMERA extends PROTOCOL implements IsPartnerCamera {
  private get info(): Params {
    return this.params['partnerDevice']?.partnerInfo?.[0]?.partnerInfo ?? {}
  }
  get sn(): string {
    return this.info['sn'] ?? ''
  }
  get deviceId(): string | number {
    return this.info['deviceId'] ?? ''
  }
  get uuid(): string {
    return this.info['uuid'] ?? ''
  }
  get addStatus(): string | number {
    return this.info['addStatus'] ?? ''
  }
  get isBell(): string | number {
    return this.info['isBell'] ?? ''
  }
  /** The camera's ids in the form that the partner's kit expects. */
  get identity() {
    return { sn: this.sn, uuid: this.uuid, deviceId: this.deviceId }
  }
}
/** A camera of a partner whose cloud no longer exists. */
class EZVIZ_CAMERA extends PROTOCOL implements IsPartnerCamera {
  private get partner(): Params {
    return this.params['partnerDevice'] ?? {}
  }
  get ezVedioSerial(): string {
    return this.partner['ezVedioSerial'] ?? ''
  }
  get ezToken(): string {
    return this.partner['partnerInfo']?.ezToken ?? ''
  }
}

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
