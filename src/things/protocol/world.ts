import type { Result } from '../../core/result'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'

/** Values that the app may have to send to a device when it comes online. */
export type InitFeature = 'TIME_ZONE' | 'REMOTE_SUPPORT' | 'MIRAVO_SHOWABLEPANNELS' | 'TZINFO'
export type InitValues = Partial<Record<InitFeature, unknown>>

/** What devices' state objects ask of other parts of the app. `src/start` fills it in; until then it does nothing. */
export interface ProtocolWorld {
  /** Sends params over the best connection. Never throws: a failure is a result, too. */
  handle(thing: Thing, params: Params, options?: { withoutBroad?: boolean }): Promise<Result>
  /** Sends over the cloud, after the usual checks. */
  requestByCloud(thing: Thing, params: Params): Promise<Result>
  /** Sends a cloud update without checks, also to a device that is offline. */
  updateInCloud(thing: Thing, params: Params): Promise<Result>
  /** Loads the current home again. Many calls in a short time cause one load. */
  reloadHome(): void
  findFirmware(deviceid: string): { firewareVersion?: string; updateFwVersion(version: string): void } | undefined
  /** Whether this request's answer has been applied already. */
  checkTxtSequence(sequence: string): boolean
  /** Whether the connection to the cloud stands, so that it reports changes. */
  isCloudConnected(): boolean
  /** Stores params that the device has accepted, for the next start. */
  updateThingsToLocal(thing: Thing, params: Params): unknown
  /** Tells home-screen widgets, a watch and open plug-ins that the thing has changed. */
  deviceUpdated(thing: Thing, source?: unknown): void
  /** Whether the device accepts this value when it comes online. */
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
  isCloudConnected: () => false,
  updateThingsToLocal: () => undefined,
  deviceUpdated: () => undefined,
  supports: () => false,
  getInitValues: () => ({}),
  getCurrentTimeZoneData: () => undefined,
}

/** Fills in functions of `world`. */
export function connectWorld(parts: Partial<ProtocolWorld>): void {
  Object.assign(world, parts)
}
