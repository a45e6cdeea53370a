import type { HasBattery, IsHubCamera } from '../../../things/protocol/abilities'
import { PROTOCOL, reported, reportedNumber } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { CAMERA_WITH_ACCESSORIES } from '../p2p/protocol'

/** An old phone that serves as a camera. */
export class PHONE_CAMERA_PROTOCOL extends CAMERA_WITH_ACCESSORIES implements HasBattery {
  /** The phone's light: 1 is on. */
  @reportedNumber accessor torch: number | undefined
  /** Sensitivity of motion detection, from 0 (off) to 3. */
  @reportedNumber accessor motion_detect: number | undefined
  @reportedNumber accessor battery: number | undefined
  /** Brightens dark pictures by itself. */
  @reported accessor isAutoLowLight = false

  /** The params that switch the brightening of dark pictures on or off. */
  getAutoLowLightParams(): Params {
    return { isAutoLowLight: !this.isAutoLowLight }
  }
}

/** A camera behind a home hub. Reports the address and password with which other apps can show its picture. */
export class DORRIK_CAMERA_PROTOCOL extends PROTOCOL implements IsHubCamera {
  @reported accessor rtspUserName = ''
  @reported accessor rtspPassword = ''
  @reported accessor ip = ''
}
