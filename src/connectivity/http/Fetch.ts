import { certificatePins, offlineDelay, requestTimeout } from '../../core/config/connectivity'
import { ERROR_CODE_APP_MAP } from '../../core/errors/HttpErrorCodes'
import { LogUtil } from '../../core/log/LogUtil'
import { learnTime } from '../../core/util/now'
import { OKHttpSSLRequestModule, type PinnedRequest } from '../../native/logging'
import { phone } from '../../native/phone'
import { backgroundTimer, nativeSleep } from '../../native/timers'
import { encodeParams } from './CommonRequestParams'
import { getHttpContext } from './context'
import { nameFailure } from './failure'

export interface FetchOptions {
  method?: string
  headers?: Record<string, string>
  /** The query of a "GET" or "DELETE", the JSON body of every other method. */
  params?: object
  body?: BodyInit
}
export interface RetryOptions {
  /** How often a failed request is sent again. */
  tryTime?: number
  /** Resolves with the raw response, whatever its status. */
  withOutJson?: boolean
  /** Called when an answer begins, however long it is. */
  onAnswer?(): void
}

/** Sends a request once. The signal can abort it. */
type Send = (url: string, options: FetchOptions, signal: AbortSignal) => Promise<Reply>
interface Reply {
  status: number
  headers?: Headers
  json(): Promise<any>
}

/** Puts the params into the address or the body, as the method needs it. Returns the address. */
function placeParams(url: string, options: FetchOptions): string {
  const { method = 'GET', params } = options
  if (method === 'GET' || method === 'DELETE')
    return params && Object.keys(params).length ? `${url}?${encodeParams(params)}` : url
  if (params) options.body = JSON.stringify(params)
  delete options.params
  return url
}

/**
 * Runs one attempt with a time limit, which includes reading the body. An answer that has lain in a sleeping phone is late,
 * too: its timers stand still.
 */
function inTime<T>(work: (signal: AbortSignal) => Promise<T>, timeout: number): Promise<T> {
  const stop = new AbortController()
  const until = Date.now() + timeout
  return new Promise<T>((done, fail) => {
    const end = () => {
      fail({ error: ERROR_CODE_APP_MAP.ERROR_CODE_APP_TIMEOUT, msg: '请求超时' })
      stop.abort()
    }
    const timer = backgroundTimer.setTimeout(end, timeout)
    work(stop.signal)
      .then((answer) => (Date.now() > until ? end() : done(answer)), fail)
      .finally(() => backgroundTimer.clearTimeout(timer))
  })
}

const getPath = (url: string): string => url.replace(/^\w+:\/\/[^/]*/, '').replace(/\?.*/, '')

/** Makes `Fetch` and `FetchSSL`, which only differ in how they send. */
const createFetch =
  (send: Send) =>
  async <T = any>(
    url: string,
    options: FetchOptions = {},
    timeout: number = requestTimeout,
    /** Sends even when the phone counts as offline. */
    force = false,
    { tryTime = 0, withOutJson = false, onAnswer }: RetryOptions = {},
  ): Promise<T> => {
    if (!force && !getHttpContext().isNetConnected) {
      await nativeSleep(offlineDelay)
      throw { error: ERROR_CODE_APP_MAP.ERROR_CODE_APP_NOT_HAVE_NETWORK, msg: '当前没网' }
    }
    const address = placeParams(url, options)
    const sendOnce = async (signal: AbortSignal) => {
      const askedAt = Date.now()
      const reply = await send(address, options, signal)
      onAnswer?.()
      // others may answer with what has lain in a store for hours
      if (url.startsWith(getHttpContext().config.v2)) learnTime(reply.headers?.get('date'), askedAt)
      if (withOutJson) return reply
      if (reply.status !== 200) throw reply
      return reply.json()
    }
    for (let left = tryTime; ; left--)
      try {
        return (await inTime(sendOnce, timeout)) as T
      } catch (failure) {
        if (left > 0) continue
        LogUtil.warn(`Fetch ${getPath(url)}: ${nameFailure(failure)}, connected: ${getHttpContext().isNetConnected}`)
        throw failure
      }
  }

/** Sends a request to the cloud. Resolves with the JSON of the answer; fails for any status but 200. */
export const Fetch = createFetch((url, options, signal) => fetch(url, { ...options, signal }))

/** Like `Fetch`, through a client that accepts only servers with the cloud's own keys (certificate pinning). */
export const FetchSSL = createFetch(async (url, options) => {
  const { status, body } = await sslFetch(url, options)
  return { status, json: async () => JSON.parse(body) }
})

/** Sends one attempt of `FetchSSL`, through the native client with pinned certificates. Fails for any status but 200. */
export function sslFetch(url: string, options: FetchOptions): Promise<{ status: number; body: string }> {
  const pinned = { ...(options as PinnedRequest), sslPinning: { certs: certificatePins } }
  return new Promise((done, fail) =>
    OKHttpSSLRequestModule.fetch(url, pinned, (result) => (result?.status === 200 ? done(result) : fail(-1))),
  )
}

/** Whether sign-in and registration use `FetchSSL`: in Android apps from the many stores in China. */
export const isAndroidSupportSSL = (): boolean => phone.isAndroid && phone.channel === 'china'
