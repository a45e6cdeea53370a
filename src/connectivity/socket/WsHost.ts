import { getSocketScheme } from '../../core/config/connectivity'
import { LogUtil } from '../../core/log/LogUtil'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { nativeSleep } from '../../native/timers'
import { getCommonV2Params } from '../http/CommonRequestParams'
import { getHttpContext } from '../http/context'
import { Fetch } from '../http/Fetch'
import { V2ApiPaths } from '../http/paths'
import { createV1Header } from '../http/RequestHeaders'
import { askTwice } from '../http/secondTry'
import { socketPath, type WsSettings } from './WsConfig'

const storageKey = 'regionWsHost_new'
/** Short, as the connection waits for the answer. */
const dispatchTimeout = 6000

interface DispatchReply {
  error: number
  domain?: string
  IP?: string
  port: number | string
}
interface DispatchOptions {
  at: string
  /** The settings of the WebSocket, with the pause before a second request. */
  hbconfig: WsSettings
  needRetry?: boolean
}

/** Asks the dispatch server for this region's WebSocket server. Resolves with the error after a failure. */
async function requestDispatchUrl({ at, hbconfig, needRetry = false }: DispatchOptions): Promise<DispatchReply> {
  const url = getHttpContext().config.dispatch + V2ApiPaths.DISPATCH_SUFFIX
  const headers = createV1Header({ Authorization: `Bearer ${at}` })
  const params = getCommonV2Params({ accept: 'mqtt,ws' })
  try {
    return await askTwice((onAnswer) =>
      Fetch<DispatchReply>(url, { method: 'POST', headers, params }, dispatchTimeout, false, { onAnswer }),
    )
  } catch (failure) {
    if (!needRetry) return failure as DispatchReply
    await nativeSleep(hbconfig.sleepTime)
    return requestDispatchUrl({ at, hbconfig })
  }
}

/** Finds the WebSocket server of each region, and stores those that have worked. */
class Hosts {
  /** The address of the server to use, by region. */
  config: Record<string, string> = {}
  /** The servers that have worked, also before this start. */
  private proven: Record<string, string> = {}

  async init(): Promise<void> {
    this.proven = { ...(await DataStorageUtils.get<Record<string, string>>(storageKey)) }
    this.config = { ...this.proven, ...this.config }
  }
  getWsHost(region: string): string | undefined {
    return this.config[region]
  }
  /** Asks the dispatch server for a region's server. Resolves with whether it has named one. */
  async updateWithDispatch({
    region,
    at,
    hbconfig,
  }: {
    region: string
    at: string
    hbconfig: WsSettings
  }): Promise<boolean> {
    const reply = await requestDispatchUrl({ at, hbconfig })
    const host = reply?.domain || reply?.IP
    if (reply?.error === 0 && host) {
      this.updateWsHostConfig(region, host, reply.port)
      return true
    }
    LogUtil.warn(`WsHost dispatch gave no host for ${region}: ${reply?.error}`)
    const last = this.proven[region] // it may still work
    if (last) this.config[region] ??= last
    return false
  }
  /** Forgets a region's server, so that the dispatch server is asked again. */
  resetRegionWsHostConfig(region: string): void {
    delete this.config[region]
  }
  updateWsHostConfig(region: string, host: string, port: number | string): void {
    this.config[region] = `${getSocketScheme(host)}://${host}:${port}${socketPath}`
  }
  /** Stores the servers in use. Call it when a connection has worked. */
  async persistWsHostConfig(): Promise<void> {
    const isNews = Object.entries(this.config).some(([region, host]) => this.proven[region] !== host)
    this.proven = { ...this.proven, ...this.config }
    if (isNews) await DataStorageUtils.save(storageKey, this.proven)
  }
  async clear(): Promise<void> {
    this.config = {}
    this.proven = {}
    await DataStorageUtils.delete(storageKey)
  }
}

export const WsHost = new Hosts()
