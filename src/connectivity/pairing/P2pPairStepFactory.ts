import { Mearikit } from '../cameras/Mearikit'
import { type PairInfo, PairStepFactory } from './PairTask'

/** Searches for a partner's cameras with the partner's own software. */
export class P2pPairStepFactory extends PairStepFactory {
  /** The names of the methods below, by which a pairing task calls them. */
  static readonly P2P_PAIR = {
    START_SEARCH_DEVICE_BY_WIFI: 'startSearchDeviceByWifi',
    START_SEARCH_DEVICE_BY_QR_CODE: 'startSearchDeviceByQrCode',
  } as const

  /** Begins to send the home Wi-Fi to cameras. Found cameras come as events. False if it can't begin. */
  async startSearchDeviceByWifi({ ssid, password }: PairInfo): Promise<boolean> {
    try {
      await Mearikit.startSearchCamera(ssid, password)
      return true
    } catch {
      return false
    }
  }
  /** Waits for the camera that has read the QR code on the phone. */
  startSearchDeviceByQrCode = (): Promise<unknown> => Mearikit.startSearchQrDevice().catch(() => undefined)
  override stopPairTask(): void {
    super.stopPairTask()
    Mearikit.stopSearchCamera()
  }
}
