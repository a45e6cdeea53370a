import { getThirdPartConfig } from '../../core/config/connectivity'
import { factoryInfoLifetime, pairRequestTimeout } from '../../core/config/pairing'
import { LogUtil } from '../../core/log/LogUtil'
import { secrets } from '../../core/session/secrets'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { CommonUtils, isTimeout } from '../../core/util/CommonUtils'
import { requestDevice } from '../../native/lan'
import { getCommonV1Params, getCommonV2Params } from '../http/CommonRequestParams'
import { getHttpContext } from '../http/context'
import { Fetch } from '../http/Fetch'
import { isOwnAddress } from '../http/ownHosts'
import { V2ApiPaths } from '../http/paths'
import { createV1Header, createV2DefaultHeader, createV2Header } from '../http/RequestHeaders'
import { askTwice } from '../http/secondTry'
import { PairErrorCode } from './PairErrorCode'
import type { PairInfo } from './PairTask'

const tag = 'PairHttpUtil '
const oneDay = 86_400_000
/** A device that has just opened its network takes seconds to accept a connection. */
const connectTimeout = 8000

/** What the log says about a request: page, kind of pairing, attempt and step. */
export interface PairContext {
  page?: string
  kind?: number
  attempt?: number
  step?: 'PAIR_GET_DEVICE_META' | 'PAIR_SEND_NET_INFO' | 'PAIR_REGISTER_DEVICE'
}
interface PairRequest {
  method: 'GET' | 'POST' | 'PUT'
  headers?: Record<string, string>
  body?: object
  /** Sent a second time if the cloud hasn't answered after 4 s. */
  mayBeSentTwice?: boolean
}
/** The cloud's factory record of a device. */
export interface FactoryInfo {
  error: number
  data?: {
    /** The ways in which the device can be added, see `PairUtils.getPairMode`. */
    pairMode?: unknown
    /** The device's own key, which enciphers what is sent to it. */
    secretKey?: string
    uiid?: string
    productFullName?: string
    /** How the device has to be asked for the Wi-Fi networks that it sees, over Bluetooth. */
    wifiScanType?: unknown
    [field: string]: unknown
  }
}
/** A factory record as the phone stores it, with the time when it was read. */
interface KeptInfo {
  serverRes: FactoryInfo
  timeStamp: number
}

/** Whether a request goes to a device: those have no host names, unlike the cloud. */
const isDeviceAddress = ({ hostname, href }: URL): boolean => /^[\d.]+$/.test(hostname) && !isOwnAddress(href)

async function askDevice(url: URL, request: PairRequest, timeout: number): Promise<unknown> {
  const { method, headers, body } = request
  const address = { address: url.hostname, port: Number(url.port) || 80, path: url.pathname + url.search }
  const reply = await requestDevice({
    ...address,
    method,
    ...(headers && { headers }),
    ...(body && { body }),
    connectTimeout: Math.min(connectTimeout, timeout),
    timeout,
  })
  if (reply.status !== 200) throw { error: reply.status, message: 'http status error' }
  return JSON.parse(reply.body)
}
async function askServer({ href }: URL, request: PairRequest, timeout: number): Promise<unknown> {
  const { body, mayBeSentTwice, ...options } = request
  const ask = (onAnswer?: () => void) =>
    // the limit of `PairFetch` comes first
    Fetch(href, { ...options, ...(body && { body: JSON.stringify(body) }) }, timeout + 1000, true, { onAnswer })
  return (mayBeSentTwice ? askTwice(ask) : ask()).catch((failure: { status?: number }) => {
    throw { error: failure?.status ?? 6001, message: 'http status error' }
  })
}

interface Fault {
  message?: string
  error?: number
}
const timedOut: Fault = { error: PairErrorCode.HTTP_FAIL_CODE, message: 'request timeout' }

/** Sends a request. Resolves with the answer's JSON, or false. Bodies aren't logged, as they contain passwords. */
async function PairFetch<T = any>(
  url: string,
  request: PairRequest,
  timeout = pairRequestTimeout,
  { page = '', attempt = 0, step }: PairContext = {},
): Promise<T | false> {
  try {
    const target = new URL(url)
    const ask = isDeviceAddress(target) ? askDevice : askServer
    const reply = (await CommonUtils.timeoutCall(ask, timeout, target, request, timeout)) as { error?: number } | null
    LogUtil.info(
      tag,
      `${page}${step ?? ''} ${request.method} ${target.pathname} ${attempt}: 200, error ${reply?.error}`,
    )
    return reply as T
  } catch (failure) {
    const isLate = isTimeout(failure)
    const { message = 'none message -- ', error = 'none code --' } = (isLate ? timedOut : (failure ?? {})) as Fault
    LogUtil.warn(tag, `PairFetch catch error.message:${message},error.code:${error}`)
    return false
  }
}

/** The header with the user's token; empty for any other address than the cloud's. */
const getAuthorization = (url: string): string => (isOwnAddress(url) ? `Bearer ${getHttpContext().at}` : '')
const createServerHeaders = (url: string) => createV2Header(getThirdPartConfig().appid, getAuthorization(url))

const getKey = (deviceid: string) => StorageKeys.FDBASE_INFO + deviceid
const isOld = ({ timeStamp }: KeptInfo) => Math.trunc((Date.now() - timeStamp) / oneDay) >= factoryInfoLifetime

/** Requests to devices and the cloud while a device is added. They never reject, but resolve with false. */
export const PairHttpUtil = {
  /** In days. */
  DeviceFBInfoCacheTime: factoryInfoLifetime,
  PairFetch,

  doGetRequestFromDevice: <T = any>(url: string, context?: PairContext, timeout?: number) =>
    PairFetch<T>(url, { method: 'GET', headers: createV1Header() }, timeout, context),
  doPostRequestToDevice: <T = any>(url: string, body: object, context?: PairContext, timeout?: number) =>
    PairFetch<T>(url, { method: 'POST', headers: createV1Header(), body }, timeout, context),
  doPutRequestToDevice: <T = any>(url: string, body: object, token?: string) => {
    const headers = { ...createV2DefaultHeader(), ...(token && { Authorization: `Bearer ${token}` }) }
    return PairFetch<T>(url, { method: 'PUT', headers, body })
  },
  /**
   * Sends a request to register or name a new device. Adds the phone's common fields to `body`. `mayBeSentTwice`: false for
   * a caller that tries again itself.
   */
  doPostRequestToServer: <T = any>(
    url: string,
    body: object,
    context?: PairContext,
    timeout?: number,
    mayBeSentTwice = true,
  ) =>
    PairFetch<T>(
      url,
      { method: 'POST', headers: createServerHeaders(url), body: getCommonV2Params(body), mayBeSentTwice },
      timeout,
      context,
    ),
  doGetRequestFromServer: <T = any>(url: string) =>
    PairFetch<T>(url, { method: 'GET', headers: createServerHeaders(url), mayBeSentTwice: true }),
  doV1PostRequestToServer: <T = any>(url: string, body: object) => {
    const headers = createV1Header({ Authorization: getAuthorization(url) })
    return PairFetch<T>(url, { method: 'POST', headers, body: getCommonV1Params(body) })
  },

  /** The factory record of a device, from the cloud or from an answer of the last few days. */
  async getDeviceFBInfo(deviceid: string): Promise<FactoryInfo | false> {
    try {
      const kept = await PairHttpUtil.hasDeviceFBInfoCache(deviceid)
      if (kept && !isOld(kept)) return kept.serverRes
      if (kept) await secrets.delete(getKey(deviceid))
      const url = `${getHttpContext().config.v2}${V2ApiPaths.DEVICE_FB_INFO}?deviceid=${encodeURIComponent(deviceid)}`
      const serverRes = await PairHttpUtil.doGetRequestFromServer<FactoryInfo>(url)
      if (serverRes && serverRes.error === 0)
        void secrets.change(getKey(deviceid), () => ({ serverRes, timeStamp: Date.now() })).catch(() => undefined)
      return serverRes
    } catch (error) {
      LogUtil.warn(tag, 'getDeviceFBInfo ', (error as Error)?.message)
      return false
    }
  },
  /** The stored factory record of a device, however old. */
  hasDeviceFBInfoCache: async (deviceid: string): Promise<KeptInfo | undefined> =>
    (await secrets.get<KeptInfo>(getKey(deviceid))) ?? undefined,
  /** Deletes old factory records, as they contain the devices' keys. `all`: deletes every one. */
  async forgetFactoryInfo(all = false): Promise<void> {
    for (const name of await secrets.getNames(StorageKeys.FDBASE_INFO)) {
      const kept = await secrets.get<KeptInfo>(name)
      if (all || !kept || isOld(kept)) await secrets.delete(name)
    }
  },
}

/** The part of a device's record that adding it needs. No page uses it. */
export class PairDeviceInfo {
  deviceid?: string
  secretKey?: string
  model?: string
  modelInfo?: unknown
  uiid?: unknown
  pairMode?: unknown
  constructor({ deviceid, secretKey, model, modelInfo, uiid, pairMode }: PairInfo) {
    Object.assign(this, { deviceid, secretKey, model, modelInfo, uiid, pairMode })
  }
}
