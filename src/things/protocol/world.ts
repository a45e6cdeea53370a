import type { Result } from '../../core/result'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'

/** What a device may need to be told when it comes online. */
export type InitFeature = 'TIME_ZONE' | 'REMOTE_SUPPORT' | 'MIRAVO_SHOWABLEPANNELS' | 'TZINFO'
export type InitValues = Partial<Record<InitFeature, unknown>>

/** All that protocol objects ask of the rest of the app. The composition root fills it; alone it does nothing. */
export interface ProtocolWorld {
  /** Sends over the best road; never fails, every end is a result. */
  handle(thing: Thing, params: Params, options?: { withoutBroad?: boolean }): Promise<Result>
  /** Sends over the cloud, after the usual checks. */
  requestByCloud(thing: Thing, params: Params): Promise<Result>
  /** Sends a cloud update without checks, also to a device that is offline. */
  updateInCloud(thing: Thing, params: Params): Promise<Result>
  /** Loads the current home again; calls close together become one load. */
  reloadHome(): void
  findFirmware(deviceid: string): { firewareVersion?: string; updateFwVersion(version: string): void } | undefined
  /** Whether this request's answer has been applied already. */
  checkTxtSequence(sequence: string): boolean
  /** Whether the cloud can tell what has changed. */
  hearsCloud(): boolean
  updateThingsToLocal(thing: Thing, params: Params): unknown
  /** For home-screen widgets, a watch and open plug-ins. */
  deviceUpdated(thing: Thing, source?: unknown): void
  supports(feature: InitFeature, thing: Thing): boolean
  getInitValues(thing: Thing): InitValues
  getCurrentTimeZoneData(): unknown
}

const noAnswer = (): Promise<Result> => Promise.resolve({ error: -1, msg: 'not connected' })

export const world: ProtocolWorld = {
  handle: noAnswer,
  requestByCloud: noAnswer,
  updateInCloud: noAnswer,
  reloadHome: () => undefined,
  findFirmware: () => undefined,
  checkTxtSequence: () => false,
  hearsCloud: () => false,
  updateThingsToLocal: () => undefined,
  deviceUpdated: () => undefined,
  supports: () => false,
  getInitValues: () => ({}),
  getCurrentTimeZoneData: () => undefined,
}

export function connectWorld(parts: Partial<ProtocolWorld>): void {
  Object.assign(world, parts)
}
