import { getHttpContext } from '../http/context'
import { type V2Path, V2ApiPaths } from '../http/paths'
import { registrationTimeout } from '../../core/config/pairing'
import { sha256Hex } from '../../core/util/crypto'
import { type PairContext, PairHttpUtil } from './PairHttpUtil'
import type { PairInfo, PairStepFactory } from './PairTask'
import { PairUtils } from './PairUtils'

/** An attempt returns this to be repeated without a pause. */
export const attemptAtOnce = Symbol('at once')

/** Repeats an attempt until it gives an answer. False after `maxTries`, or when the task has ended. */
export async function attemptStep<T>(
  factory: PairStepFactory,
  { maxTries, pause }: { maxTries: number; pause: number },
  attempt: (count: number) => Promise<T | false | typeof attemptAtOnce>,
): Promise<T | false> {
  for (let count = 0; count < maxTries; count++) {
    if (factory.end) return false
    const answer = await factory.ask(() => attempt(count)).catch(() => false as const)
    if (answer === attemptAtOnce) continue
    if (answer) return answer
    await PairUtils.sleep(pause)
  }
  return false
}
// How often to try, and with which pauses, in ms
export const forRequests = { maxTries: 5, pause: 2000 }
export const forWifi = { maxTries: 20, pause: 1000 }

const getContext = ({ pageName, pairType }: PairInfo, attempt: number, step: PairContext['step']): PairContext => ({
  page: pageName || 'FastPairingScreen ',
  kind: pairType,
  attempt,
  step,
})

/** What a device returns about itself. */
export interface DeviceIdentity {
  deviceid?: string
  apikey?: string
  chipid?: string
  /** Newer devices send all fields enciphered in this one. */
  data?: string
  [field: string]: unknown
}
/** The cloud's answer when a device is added to the account. */
export interface Registration {
  error: number
  data?: { itemData?: { name?: string; [field: string]: any }; [field: string]: any }
}

/** Asks a device once for its id and key. `count`: the number of this attempt, for the log. */
export const readIdentityOnce = (pairInfo: PairInfo, count: number): Promise<DeviceIdentity | false> =>
  PairHttpUtil.doGetRequestFromDevice(
    `http://${pairInfo['deviceIp']}/device`,
    getContext(pairInfo, count, 'PAIR_GET_DEVICE_META'),
  )
/** Reads the device's id and key from the device, with several tries. */
export const readIdentity = (factory: PairStepFactory, pairInfo: PairInfo): Promise<DeviceIdentity | false> =>
  attemptStep(factory, forRequests, (count) => readIdentityOnce(pairInfo, count))

/** Sends the device the home Wi-Fi and the address of its cloud. `pack` can encrypt the body. */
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

/**
 * Adds the device to the user's account. Resolves also with a refusal. Without an answer the request is soon sent once more,
 * unless the caller tries again itself and passes the number of its attempt as `count`.
 */
export function registerDeviceOnce(pairInfo: PairInfo, count?: number): Promise<Registration | false> {
  const { deviceid, apikey, chipid } = pairInfo
  const body = {
    deviceid,
    digest: sha256Hex(`${deviceid}${apikey}`),
    // `timeZoom` is the phone's time zone, in hours from UTC
    deviceParams: { timeZoom: -new Date().getTimezoneOffset() / 60 },
    ...('chipid' in pairInfo && { chipid }),
  }
  const url = getHttpContext().config.v2 + V2ApiPaths.DEVICE_ADD
  const context = getContext(pairInfo, count ?? 0, 'PAIR_REGISTER_DEVICE')
  return PairHttpUtil.doPostRequestToServer(url, body, context, registrationTimeout, count === undefined)
}
/** Adds the device to the user's account, with several tries. */
export const registerDevice = (factory: PairStepFactory, pairInfo: PairInfo): Promise<Registration | false> =>
  attemptStep(factory, forRequests, (count) => registerDeviceOnce(pairInfo, count))

/** Sends the cloud a request about a new device; false without an answer. */
export const postDevice = <T>(path: V2Path, fields: object): Promise<T | false> =>
  PairHttpUtil.doPostRequestToServer<T>(
    getHttpContext().config.v2 + V2ApiPaths[path],
    { ...fields },
    undefined,
    registrationTimeout,
  )

/** A device of another maker that is now in the user's account. */
export interface PartnerItem {
  deviceid: string
  name?: string
  [field: string]: any
}
export interface PartnerReply {
  error: number
  data?: { thingList?: { itemData: PartnerItem }[] }
}
/** Adds a device of another maker's cloud or kit to the user's account. */
export const addPartnerDevice = (body: object) => postDevice<PartnerReply>('ADD_THIRD_PARTNER', body)
export const nameDevice = ({ deviceid, defaultName }: PairInfo) =>
  postDevice<{ error: number }>('UPDATE_DEVICE_INFO', { name: defaultName, deviceid })

/** The address at which newer devices ask for their server. */
export function getDispatchAddress(): string {
  const { deviceDispatchDomain, deviceDispatchPort } = getHttpContext().config
  return `https://${deviceDispatchDomain}:${deviceDispatchPort}${V2ApiPaths.DEVICE_DISPATCH_SUFFIX}`
}
/** Host and port of the cloud for devices in this region. */
export const getDeviceServer = () => {
  const { deviceDispatchDomain, deviceDispatchPort } = getHttpContext().config
  return { serverName: deviceDispatchDomain, port: deviceDispatchPort }
}
