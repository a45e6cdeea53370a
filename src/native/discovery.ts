import { onNativeEvent } from './events'
import { nativeModule } from './registry'
import type { Callback, NumText } from './types'

/** A device or Hue bridge that `RNQxMdnsModule` has found. */
export interface MdnsService {
  /** Contains the device id. */
  name: string
  /** Contains "hue._tcp" for a Hue bridge. */
  fullName: string
  addresses: string[]
  port: number
  /**
   * The record's fields. A non-empty `type` marks a device of the app, `bridgeid` a Hue bridge. `encrypt`: the device's state
   * in the other fields is encrypted; `seq` is the number of that state.
   */
  txt: { type?: string; encrypt?: boolean | string; seq?: NumText; bridgeid?: string; [key: string]: unknown }
}
interface MdnsBrowser {
  /** "orvane" finds the app's devices and Hue bridges. */
  scan(word: string): void
  /** The services found so far, by name. Synchronous. */
  getServices(): Record<string, MdnsService>
  cleanServices(): void
  stop(): void
}
type MdnsServiceEvent = 'RNQXMdnsFound' | 'RNQXMdnsResolved' | 'RNQXMndsUpdateTxt' | 'RNQXMdnsRemove'
export interface RNQxMdnsModule extends MdnsBrowser {
  /** Calls `handler` for each event of this type. Returns a function that stops this. */
  on(eventType: MdnsServiceEvent, handler: Callback<MdnsService>): () => void
}
const browser = nativeModule<MdnsBrowser>('RNQxMdnsModule')
/** Finds the home's devices on the local network by mDNS. Some phones lack it: ask `hasNativeModule` first. */
export const RNQxMdnsModule: RNQxMdnsModule = {
  on: onNativeEvent,
  scan: (word) => browser.scan(word),
  getServices: () => browser.getServices(),
  cleanServices: () => browser.cleanServices(),
  stop: () => browser.stop(),
}

/** A hub that `MdnsModule` has found. */
export interface MdnsRecord {
  name: string
  addresses: string[]
  port: number
}
/** Finds hubs on the local network while they are being added. */
export interface MdnsModule {
  /** Types such as "_http._tcp.local.". */
  scan(types: string[]): void
  stop(types: string[]): void
}
export const MdnsModule = nativeModule<MdnsModule>('MdnsModule')

/** Finds the Matter nodes of the app's own fabric. */
export interface MatterMdnsSearchModule {
  startDiscoverMatter(): void
  stopDiscoveringMatter(): void
}
export const MatterMdnsSearchModule = nativeModule<MatterMdnsSearchModule>('MatterMdnsSearchModule')

export interface DiscoveryEvents extends Record<MdnsServiceEvent, MdnsService> {
  /** A hub was found; its address comes with `MdnsResolved`. */
  MdnsFound: MdnsRecord
  MdnsResolved: MdnsRecord
  MdnsRemove: MdnsRecord
  MdnsUpdate: MdnsRecord
  MdnsStop: unknown
  MdnsError: unknown
  /** A Matter device was found. `serviceName`: compressed fabric id in hexadecimal, "-", node id. */
  SEARCH_MATTER_DEVICE: { serviceName: string }
  LOST_MATTER_DEVICE: unknown
}
