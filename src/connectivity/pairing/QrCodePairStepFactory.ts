import { type PairInfo, PairStepFactory } from './PairTask'
import { PairUtils } from './PairUtils'
import { getQrCodeKey, type PairedByCode, polling } from './qrCodeKey'

interface Reply<T> {
  error: number
  data?: T
}
/** A camera without a result is still joining. */
const hasResult = (camera?: PairedByCode): boolean => /^\d+$/.test(String(camera?.result ?? ''))
/** In milliseconds. */
const pollPause = 3000

/** For a camera that reads the home Wi-Fi from the phone. The cloud gets a key by which it knows the camera, never the password. */
export class QrCodePairStepFactory extends PairStepFactory {
  static readonly QR_CODE_STEP = { GET_KEY: 'getKey', WAIT_FOR_CAMERA: 'waitForCamera' } as const

  /** The cloud hasn't answered the last question. */
  isUnanswered = false

  getKey = ({ familyid }: PairInfo) => getQrCodeKey<Reply<{ key: string }>>({ familyid })

  /** The first one that has come; a question without an answer is asked again. */
  async waitForCamera({ key }: PairInfo): Promise<PairedByCode | undefined> {
    while (!this.end) {
      await PairUtils.sleep(pollPause)
      if (this.end) break
      const reply = await polling<Reply<PairedByCode[]>>({ key }).catch(() => undefined)
      this.isUnanswered = !reply
      const come = Array.isArray(reply?.data) ? reply.data.filter(hasResult) : []
      if (come.length) return come.find(({ result }) => Number(result) === 0) ?? come[0]
    }
    return undefined
  }
}
