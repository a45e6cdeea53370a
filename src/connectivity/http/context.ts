import { getHostConfig, type HostSet } from '../../core/config/connectivity'

/** What a request needs of the app's state. */
export interface HttpContext {
  readonly isNetConnected: boolean
  /** Access token of the signed-in user, else empty. */
  readonly at: string
  /** The phone's unique id; empty until the service terms are accepted. */
  readonly uniqueId: string
  /** Hosts of the current region. */
  readonly config: HostSet
  /** Returns a new token for one that the cloud has refused, if it is the signed-in user's. */
  renew?(at: string): Promise<string | undefined>
}

let current: HttpContext = { isNetConnected: true, at: '', uniqueId: '', config: getHostConfig('') }

/** The client imports no store, so that the home-screen widgets can carry it: the start of the app hands in the answers. */
export function setHttpContext(context: HttpContext): void {
  current = context
}
export const getHttpContext = (): HttpContext => current
