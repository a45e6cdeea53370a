import { type PairInfo, PairStepFactory } from './PairTask'
import { PairUtils } from './PairUtils'
import { getQrCodeKey, type PairedByCode, polling } from './qrCodeKey'

interface Reply<T> {
  error: number
  data?: T
}
/** Whether a camera has reported how joining the Wi-Fi went. */
const hasResult = (camera?: PairedByCode): boolean => /^\d+$/.test(String(camera?.result ?? ''))
/** In milliseconds. */
const pollPause = 3000

/** Adds a camera that reads a QR code with the home Wi-Fi from the phone, and reports to the cloud with the code's key. */
export class QrCodePairStepFactory extends PairStepFactory {
  static readonly QR_CODE_STEP = { GET_KEY: 'getKey', WAIT_FOR_CAMERA: 'waitForCamera' } as const

  /** Whether the cloud has left the last request without an answer. */
  isUnanswered = false

  /** Asks the cloud for the key that the QR code hands to the camera. */
  getKey = ({ familyid }: PairInfo) => getQrCodeKey<Reply<{ key: string }>>({ familyid })

  /** Asks the cloud again and again until a camera has reported with this key. Prefers one that was successful. */
  async waitForCamera({ key }: PairInfo): Promise<PairedByCode | undefined> {
    while (!this.end) {
      await PairUtils.sleep(pollPause)
      if (this.end) break
      const reply = await polling<Reply<PairedByCode[]>>({ key }).catch(() => undefined)
      this.isUnanswered = !reply
      const reported = Array.isArray(reply?.data) ? reply.data.filter(hasResult) : []
      if (reported.length) return reported.find(({ result }) => Number(result) === 0) ?? reported[0]
    }
    return undefined
  }
}
