import { getThirdPartConfig } from '../../core/config/connectivity'
import { getCommonV2Params } from '../http/CommonRequestParams'
import { getHttpContext } from '../http/context'
import { Fetch } from '../http/Fetch'
import { V2ApiPaths } from '../http/paths'
import { createV2Header } from '../http/RequestHeaders'

/** A device that has read a QR code from the phone and reported to the cloud with the code's key. */
export interface PairedByCode {
  deviceid: string
  /** How the device has fared: 0 if it is added. */
  result: unknown
  [field: string]: unknown
}
interface Difference {
  flag: 'add' | 'update'
  ele: PairedByCode
}
const retries = 3
const timeout = 30_000

const getAddress = (path: 'QR_CODE_PAIR_KEY' | 'QR_CODE_PAIR_POLLING') => getHttpContext().config.v2 + V2ApiPaths[path]
const createHeaders = () => createV2Header(getThirdPartConfig().appid, `Bearer ${getHttpContext().at}`)

/** Gets a key for a QR code from the cloud. */
export function getQrCodeKey<T = any>(params: object): Promise<T> {
  const request = { method: 'POST', headers: createHeaders(), body: JSON.stringify(params) }
  return Fetch<T>(getAddress('QR_CODE_PAIR_KEY'), request, timeout, false, { tryTime: retries })
}
/** Asks the cloud which devices have read the QR code with this key. */
export const polling = <T = any>(params: object): Promise<T> =>
  Fetch<T>(getAddress('QR_CODE_PAIR_POLLING'), { headers: createHeaders(), params: getCommonV2Params(params) }, timeout)

/** The devices that are new or changed since the last answer. No page uses it. */
export const getPollingDiff = (next: readonly PairedByCode[], last: readonly PairedByCode[]): Difference[] =>
  next.flatMap((ele): Difference[] => {
    const known = last.find(({ deviceid }) => deviceid === ele.deviceid)
    if (!known) return [{ flag: 'add', ele }]
    return known.result === ele.result ? [] : [{ flag: 'update', ele }]
  })
