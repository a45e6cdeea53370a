import type { Params } from '../templates/template'
import { PluginErrorCode, type PluginMessageName } from './pluginBridge'

/** The answer to a plug-in's request. Without an `error` it has succeeded. */
export interface Outcome {
  error?: number
  msg?: string
  data?: unknown
  /** Called after the answer was sent, for messages that must follow it. */
  afterwards?(): void
}
/** Answers one kind of request. */
export type PluginRequestHandler = (params: Params) => Outcome | Promise<Outcome>

/** Further requests, which `PluginMessageName` doesn't have. */
export type OwnRequestName =
  | 'QXSDK_GET_FAMILY_INFO'
  | 'QXSDK_SAVE_FAMILY_INFO'
  | 'QXSDK_GET_SHOW_ICON'
  | 'QXSDK_GET_CMS_DATA'
  | 'QXSDK_GET_THIRD_PLAT_DATA'

/** Handlers by the name of the request. */
export type PluginRequests = Partial<Record<PluginMessageName | OwnRequestName, PluginRequestHandler>>

declare module '../../core/module' {
  interface Slots {
    /** Functions that answer plug-ins' requests. They are loaded with the first request. */
    pluginRequests: () => Promise<readonly PluginRequests[]>
  }
}

/** The answer to a refused request. */
export const refuse = (error: keyof typeof PluginErrorCode, msg = ''): Outcome => ({
  error: PluginErrorCode[error],
  msg,
})

/** Makes a change that a plug-in asks for, or refuses it if the id or the data are missing, or there is no such thing. */
export function checkChange<T>(
  id: string | undefined,
  data: unknown,
  find: (id: string) => T | undefined,
  change: (thing: T) => Outcome,
): Outcome {
  if (!id) return refuse('DEVICE_ID_MISSING')
  if (!data) return refuse('INVALID_PARAMETERS', 'data is missing')
  const thing = find(id)
  return thing ? change(thing) : refuse('THING_NOT_FOUND')
}
