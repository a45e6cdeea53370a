import { getHostConfig, type HostSet } from '../../core/config/connectivity'

/** The part of the app's state that requests need. */
export interface HttpContext {
  readonly isNetConnected: boolean
  /** Access token of the signed-in user, else empty. */
  readonly at: string
  /** The phone's unique id; empty until the service terms are accepted. */
  readonly uniqueId: string
  /** Hosts of the current region. */
  readonly config: HostSet
  /** Gets a new token in place of a refused one, if that is the signed-in user's. */
  renew?(at: string): Promise<string | undefined>
}

let current: HttpContext = { isNetConnected: true, at: '', uniqueId: '', config: getHostConfig('') }

/** Called at the start of the app. Requests don't import the stores themselves, to keep the widgets' programs small. */
export function setHttpContext(context: HttpContext): void {
  current = context
}
export const getHttpContext = (): HttpContext => current
