import { getHttpContext } from '../http/context'
import { type V2Path, V2ApiPaths } from '../http/paths'
import { registrationTimeout } from '../../core/config/pairing'
import { sha256Hex } from '../../core/util/crypto'
import { type PairContext, PairHttpUtil } from './PairHttpUtil'
import type { PairInfo, PairStepFactory } from './PairTask'
import { PairUtils } from './PairUtils'

/** The answer of an attempt after which the next one begins without a pause. */
export const attemptAtOnce = Symbol('at once')

/**
 * Tries until it has an answer, the attempts are used up or the task has ended. An attempt that fails counts like one
 * without an answer.
 */
export async function attemptStep<T>(
  factory: PairStepFactory,
  { most, pause }: { most: number; pause: number },
  attempt: (count: number) => Promise<T | false | typeof attemptAtOnce>,
): Promise<T | false> {
  for (let count = 0; count < most; count++) {
    if (factory.end) return false
    const answer = await factory.ask(() => attempt(count)).catch(() => false as const)
    if (answer === attemptAtOnce) continue
    if (answer) return answer
    await PairUtils.sleep(pause)
  }
  return false
}
export const forRequests = { most: 5, pause: 2000 }
export const forWifi = { most: 20, pause: 1000 }

const getContext = ({ pageName, pairType }: PairInfo, attempt: number, step: PairContext['step']): PairContext => ({
  page: pageName || 'FastPairingScreen ',
  kind: pairType,
  attempt,
  step,
})

export interface DeviceIdentity {
  deviceid?: string
  apikey?: string
  chipid?: string
  /** All of it enciphered, from newer devices. */
  data?: string
  [field: string]: unknown
}
export interface Registration {
  error: number
  data?: { itemData?: { name?: string; [field: string]: any }; [field: string]: any }
}

export const readIdentityOnce = (pairInfo: PairInfo, count: number): Promise<DeviceIdentity | false> =>
  PairHttpUtil.doGetRequestFromDevice(
    `http://${pairInfo['deviceIp']}/device`,
    getContext(pairInfo, count, 'PAIR_GET_DEVICE_META'),
  )
/** The id and the key that the device tells. */
export const readIdentity = (factory: PairStepFactory, pairInfo: PairInfo): Promise<DeviceIdentity | false> =>
  attemptStep(factory, forRequests, (count) => readIdentityOnce(pairInfo, count))

/** The home Wi-Fi and the server that the device is to use. */
export const sendWifi = (
  factory: PairStepFactory,
  pairInfo: PairInfo,
  pack = (body: object): object => body,
): Promise<{ error?: number } | false> => {
  const { ssid, password, serverName, port, deviceIp } = pairInfo
  return attemptStep(factory, forRequests, (count) =>
    PairHttpUtil.doPostRequestToDevice(
      `http://${deviceIp}/ap`,
      pack({ ssid, password, serverName, port }),
      getContext(pairInfo, count, 'PAIR_SEND_NET_INFO'),
    ),
  )
}

/** Puts the device into the user's account. A refusal is an answer, too. `count`: of the caller's own attempts. */
export function registerDeviceOnce(pairInfo: PairInfo, count?: number): Promise<Registration | false> {
  const { deviceid, apikey, chipid } = pairInfo
  const body = {
    deviceid,
    digest: sha256Hex(`${deviceid}${apikey}`),
    deviceParams: { timeZoom: -new Date().getTimezoneOffset() / 60 },
    ...('chipid' in pairInfo && { chipid }),
  }
  const url = getHttpContext().config.v2 + V2ApiPaths.DEVICE_ADD
  const context = getContext(pairInfo, count ?? 0, 'PAIR_REGISTER_DEVICE')
  return count === undefined
    ? PairHttpUtil.doPostRequestToServer(url, body, context)
    : PairHttpUtil.doPostRequestToServer(url, body, context, registrationTimeout, false)
}
export const registerDevice = (factory: PairStepFactory, pairInfo: PairInfo): Promise<Registration | false> =>
  attemptStep(factory, forRequests, (count) => registerDeviceOnce(pairInfo, count))

const post = <T>(path: V2Path, body: object): Promise<T | false> =>
  PairHttpUtil.doPostRequestToServer<T>(getHttpContext().config.v2 + V2ApiPaths[path], body)

export interface PartnerItem {
  deviceid: string
  name?: string
  [field: string]: any
}
export interface PartnerReply {
  error: number
  data?: { thingList?: { itemData: PartnerItem }[] }
}
/** Puts a device of another maker's cloud or kit into the user's account. */
export const addPartnerDevice = (body: object) => post<PartnerReply>('ADD_THIRD_PARTNER', body)
export const nameDevice = ({ deviceid, defaultName }: PairInfo) =>
  post<{ error: number }>('UPDATE_DEVICE_INFO', { name: defaultName, deviceid })

/** Where newer devices ask for their server. */
export function getDispatchAddress(): string {
  const { deviceDispatchDomain, deviceDispatchPort } = getHttpContext().config
  return `https://${deviceDispatchDomain}:${deviceDispatchPort}${V2ApiPaths.DEVICE_DISPATCH_SUFFIX}`
}
/** Where a new device finds the cloud of this region. */
export const getDeviceServer = () => {
  const { deviceDispatchDomain, deviceDispatchPort } = getHttpContext().config
  return { serverName: deviceDispatchDomain, port: deviceDispatchPort }
}
