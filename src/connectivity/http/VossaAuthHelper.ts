import { getThirdPartConfig, scrambleAlphabet } from '../../core/config/connectivity'
import { md5Hex, sha256Hex } from '../../core/util/crypto'
import { VossaAuth } from '../../native/logging'

/** Signs a text with the app's secret. */
export async function createBase64(message: string): Promise<string> {
  const { isTest, segmentSecret } = getThirdPartConfig()
  const signature = await VossaAuth.getKey(message, isTest, segmentSecret)
  return signature.replace('\n', '')
}

/** Signs what a GET sends: keys sorted and as they are, values encoded. */
export const createGet = (params: object): Promise<string> =>
  createBase64(
    Object.entries(params)
      .sort(([a], [b]) => (a < b ? -1 : 1))
      .map(([key, value]) => `${key}=${encodeURIComponent(String(value))}`)
      .join('&'),
  )

/** Signs the exact text of a JSON body. */
export const createPost = (body: object): Promise<string> => createBase64(JSON.stringify(body))

/** The SHA-256 of a JSON body. No page uses it. */
export const createHexPost = (body: object): string => sha256Hex(JSON.stringify(body))

/** The MD5 of a text. No page uses it. */
export const md5encode = md5Hex

export interface DeviceSignature {
  deviceId: string
  deviceKey: string
  sequence: string | number
}
/** Signs a request of a device with the device's key. No page uses it. */
export const createSign = ({ deviceId, deviceKey, sequence }: DeviceSignature): string =>
  sha256Hex(`${deviceKey}_${deviceId}_${sequence}`)

/** Reads a text that was scrambled into numbers when the app was built. */
export const decrypt = (text: string): string =>
  text
    .split(',')
    .map((piece) => scrambleAlphabet[Number.parseInt(piece, 10) >> 2] ?? '')
    .join('')
    .trim()
