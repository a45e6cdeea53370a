import { deviceTimeout, peerTimeout } from '../../core/config/lan'
import { LogUtil } from '../../core/log/LogUtil'
import { type DeviceAnswer, type DeviceRequest, requestDevice } from '../../native/lan'
import { requestSecurely } from './certificates'

interface PeerRequest {
  url: string
  /** Identifies the device whose certificate is expected, such as a bridge's id. Default: its address. */
  peer?: string
  params?: object
  timeout?: number
}

const headers = {
  Accept: 'application/json',
  'Content-Type': 'application/json;charset=UTF-8',
  'Cache-Control': 'no-store',
}
/** Callers recognise a time-out by this text. */
const timedOut = 'The request timed out.'
/** The native timeout is this much longer than ours, and only a reserve. */
const nativeMargin = 1000

/** Splits an address into its parts. */
function parseUrl(url: string): Pick<DeviceRequest, 'address' | 'port' | 'path'> & { isSecure: boolean } {
  // the phones' own message would repeat the address, with a bridge's key, and end up in the log
  if (!URL.canParse(url)) throw new Error('no address')
  const { protocol, hostname, port, pathname, search } = new URL(url)
  return {
    address: hostname,
    ...(port && { port: Number(port) }),
    path: pathname + search,
    isSecure: protocol === 'https:',
  }
}

/** Rejects with `timedOut` if the answer takes too long. */
function withTimeout<T>(answer: Promise<T>, timeout: number): Promise<T> {
  return new Promise((done, fail) => {
    const timer = setTimeout(() => fail(new Error(timedOut)), timeout)
    answer.then(done, fail).finally(() => clearTimeout(timer))
  })
}

/** Sends a request, by HTTPS with a check of the certificate if the address says so. Resolves with the raw answer. */
function requestRaw(method: DeviceRequest['method'], { url, peer, timeout }: PeerRequest, body?: object) {
  const { isSecure, ...place } = parseUrl(url)
  const request = {
    ...place,
    method,
    headers,
    ...(body && { body }),
    ...(timeout && { timeout: timeout + nativeMargin }),
  }
  const answer: Promise<DeviceAnswer> = isSecure ? requestSecurely(request, peer) : requestDevice(request)
  return timeout ? withTimeout(answer, timeout) : answer
}

/** Sends a request. Resolves with the JSON of the answer; fails for any status but 200. */
async function requestJson(method: DeviceRequest['method'], request: PeerRequest, body?: object): Promise<any> {
  try {
    const answer = await requestRaw(method, request, body)
    if (answer?.status !== 200) throw new Error(`response is null or response.state!==200${answer?.status ?? ''}`)
    return JSON.parse(answer.body)
  } catch (error) {
    LogUtil.error('_interceptorOfFailResponse error ', (error as Error)?.message)
    throw error
  }
}

const toQuery = (params: object): string =>
  Object.entries(params)
    .map((pair) => pair.map((part) => encodeURIComponent(String(part))).join('='))
    .join('&')

/** Sends requests to other makers' devices on the local network. */
export const LanHttpClient = {
  get({ url, params, ...rest }: PeerRequest): Promise<any> {
    const address = params ? `${url}${url.includes('?') ? '&' : '?'}${toQuery(params)}` : url
    return requestJson('GET', { url: address, ...rest })
  },
  post: ({ params = {}, timeout = peerTimeout, ...rest }: PeerRequest): Promise<any> =>
    requestJson('POST', { timeout, ...rest }, params),
}

/** Makes a function that sends requests of this method, with the short timeout of devices. */
const createSender =
  (method: 'POST' | 'PUT') =>
  (url: string, body: object, options: { timeout?: number; peer?: string } = {}): Promise<any> =>
    requestJson(method, { url, timeout: deviceTimeout, ...options }, body)
/** Sends requests to the app's own devices, and changes the lights of a Hue bridge. */
export const DeviceLanHttp = { post: createSender('POST'), put: createSender('PUT') }

type Args = Parameters<(typeof LanHttpClient)['get']>[0]

/** Sends a request with the client for this kind of network. There is only "LAN". */
export const LanRequestDispatcher = {
  clients: { LAN: LanHttpClient } as Record<string, typeof LanHttpClient | undefined>,
  get: async (type: string, args: Args): Promise<any> => LanRequestDispatcher.clients[type]?.get(args),
  post: async (type: string, args: Args): Promise<any> => LanRequestDispatcher.clients[type]?.post(args),
}
