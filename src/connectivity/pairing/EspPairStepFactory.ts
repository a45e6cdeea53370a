import { WifiInfoModule } from '../../native/wifi'
import { readIdentity, registerDevice, sendWifi } from './deviceRequests'
import { type PairInfo, PairStepFactory, PairTask } from './PairTask'

/** The result of `startPairTask`. */
export interface EspFound {
  success: boolean
  /** The device's address, or -1 if none was found. */
  result?: string | number
}
/** Longer than the page's countdown, so that this ends the search. */
const searchTimeout = (PairTask.TOTAL_TIME + 10) * 1000
const isAddress = (text: unknown): boolean => typeof text === 'string' && /^\d{1,3}(\.\d{1,3}){3}$/.test(text)

/** Adds a device by ESP touch: the phone sends out the home Wi-Fi, and the device joins it. */
export class EspPairStepFactory extends PairStepFactory {
  /** The names of the methods below, by which a pairing task calls them. */
  static readonly ESP_STEP = {
    START_PAIR_TASK: 'startPairTask',
    GET_DEVICE_META_FROM_DEVICE: 'getDeviceMetaFromDevice',
    REGISTER_DEVICE_TO_SERVER: 'registerDeviceToServer',
    SEND_INFO_TO_DEVICE: 'sendInfoToDevice',
  } as const
  /** Ends `startPairTask`, which then resolves with false. */
  private endWaiting?: () => void

  /** Sends out the home Wi-Fi until a device has joined it; false if that was stopped or has failed. */
  async startPairTask({ ssid, password, bssid }: PairInfo): Promise<EspFound | false> {
    const stopped = new Promise<false>((done) => (this.endWaiting = () => done(false)))
    const search = WifiInfoModule.startSingleEspTouch(ssid, password, bssid ?? '', searchTimeout)
    const found = await Promise.race([search, stopped]).catch(() => false as const)
    if (this.end || found === false) return false
    WifiInfoModule.stopSingleEspTouch()
    if (!found) return { success: false, result: -1 }
    return { success: isAddress(found), result: found }
  }
  getDeviceMetaFromDevice = (pairInfo: PairInfo) => readIdentity(this, pairInfo)
  registerDeviceToServer = (pairInfo: PairInfo) => registerDevice(this, pairInfo)
  /** Sends the device the home Wi-Fi and the address of its cloud. */
  sendInfoToDevice = (pairInfo: PairInfo) => sendWifi(this, pairInfo)

  override stopPairTask(): void {
    super.stopPairTask()
    if (!this.endWaiting) return // it hasn't begun
    WifiInfoModule.stopSingleEspTouch()
    this.endWaiting()
  }
}
