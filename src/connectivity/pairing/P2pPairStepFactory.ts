import { Mearikit } from '../cameras/Mearikit'
import { type PairInfo, PairStepFactory } from './PairTask'

/** Has a partner's kit look for its cameras. */
export class P2pPairStepFactory extends PairStepFactory {
  static readonly P2P_PAIR = {
    START_SEARCH_DEVICE_BY_WIFI: 'startSearchDeviceByWifi',
    START_SEARCH_DEVICE_BY_QR_CODE: 'startSearchDeviceByQrCode',
  } as const

  /** Whether the kit has begun to send the home Wi-Fi; the cameras come as events. */
  async startSearchDeviceByWifi({ ssid, password }: PairInfo): Promise<boolean> {
    try {
      await Mearikit.startSearchCamera(ssid, password)
      return true
    } catch {
      return false
    }
  }
  /** The camera that has read the kit's code. */
  startSearchDeviceByQrCode = (): Promise<unknown> => Mearikit.startSearchQrDevice().catch(() => undefined)
  override stopPairTask(): void {
    super.stopPairTask()
    Mearikit.stopSearchCamera()
  }
}
