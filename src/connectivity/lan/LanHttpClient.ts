import { deviceTimeout, peerTimeout } from '../../core/config/lan'
import { LogUtil } from '../../core/log/LogUtil'
import { type DeviceAnswer, type DeviceRequest, requestDevice } from '../../native/lan'
import { requestSecurely } from './certificates'

interface PeerRequest {
  url: string
  /** Names the peer whose certificate is expected, such as a bridge's id; without it the address does. */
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
/** The phone's own limit is this much later than ours, and only needed if ours fails. */
const margin = 1000

/** Phones have no complete URL parser. */
function parseUrl(url: string): Pick<DeviceRequest, 'address' | 'port' | 'path'> & { isSecure: boolean } {
  const [, scheme, address, port, path] = /^(https?):\/\/([^/:?#]+)(?::(\d+))?([^#]*)/.exec(url) ?? []
  if (!address) throw new Error('no address')
  return { address, ...(port && { port: Number(port) }), path: path || '/', isSecure: scheme === 'https' }
}

function inTime<T>(answer: Promise<T>, timeout: number): Promise<T> {
  return new Promise((done, fail) => {
    const timer = setTimeout(() => fail(new Error(timedOut)), timeout)
    answer.then(done, fail).finally(() => clearTimeout(timer))
  })
}

function ask(method: DeviceRequest['method'], { url, peer, timeout }: PeerRequest, body?: object) {
  const { isSecure, ...place } = parseUrl(url)
  const request = { ...place, method, headers, ...(body && { body }), ...(timeout && { timeout: timeout + margin }) }
  const answer: Promise<DeviceAnswer> = isSecure ? requestSecurely(request, peer) : requestDevice(request)
  return timeout ? inTime(answer, timeout) : answer
}

async function send(method: DeviceRequest['method'], request: PeerRequest, body?: object): Promise<any> {
  try {
    const answer = await ask(method, request, body)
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

/** Talks to peers on the local network that are no devices of the app. */
export const LanHttpClient = {
  get({ url, params, ...rest }: PeerRequest): Promise<any> {
    const address = params ? `${url}${url.includes('?') ? '&' : '?'}${toQuery(params)}` : url
    return send('GET', { url: address, ...rest })
  },
  post: ({ params = {}, timeout = peerTimeout, ...rest }: PeerRequest): Promise<any> =>
    send('POST', { timeout, ...rest }, params),
}

const toDevice =
  (method: 'POST' | 'PUT') =>
  (url: string, body: object, options: { timeout?: number; peer?: string } = {}): Promise<any> =>
    send(method, { url, timeout: deviceTimeout, ...options }, body)
/** Talks to the app's devices, and changes the lights of a bridge. */
export const DeviceLanHttp = { post: toDevice('POST'), put: toDevice('PUT') }

type Args = Parameters<(typeof LanHttpClient)['get']>[0]

/** Picks the client by the kind of network. */
export const LanRequestDispatcher = {
  clients: { LAN: LanHttpClient } as Record<string, typeof LanHttpClient | undefined>,
  get: async (type: string, args: Args): Promise<any> => LanRequestDispatcher.clients[type]?.get(args),
  post: async (type: string, args: Args): Promise<any> => LanRequestDispatcher.clients[type]?.post(args),
}
