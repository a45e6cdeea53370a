import type { Params } from '../templates/template'
import { PluginErrorCode, type PluginMessageName } from './pluginBridge'

/** How a request ends. */
export interface Outcome {
  error?: number
  msg?: string
  data?: unknown
  /** Notices that follow the answer. */
  afterwards?(): void
}
export type PluginRequestHandler = (params: Params) => Outcome | Promise<Outcome>

/** Requests that are served beside those of the common table. */
export type OwnRequestName =
  | 'QXSDK_GET_FAMILY_INFO'
  | 'QXSDK_SAVE_FAMILY_INFO'
  | 'QXSDK_GET_SHOW_ICON'
  | 'QXSDK_GET_CMS_DATA'
  | 'QXSDK_GET_THIRD_PLAT_DATA'

export type PluginRequests = Partial<Record<PluginMessageName | OwnRequestName, PluginRequestHandler>>

declare module '../../core/module' {
  interface Slots {
    /** Loaded with the first request of a plug-in. */
    pluginRequests: () => Promise<readonly PluginRequests[]>
  }
}

export const refuse = (error: keyof typeof PluginErrorCode, msg = ''): Outcome => ({
  error: PluginErrorCode[error],
  msg,
})

/** The checks of every change, in their order: it names a thing, it has data, the thing exists. */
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
