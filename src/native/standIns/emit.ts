import { DeviceEventEmitter } from 'react-native'
import type { NativeEvents } from '../events'

/** Sends a native event, as a phone's modules do. */
export const emitNative = <E extends keyof NativeEvents>(name: E, payload: NativeEvents[E]): void =>
  DeviceEventEmitter.emit(name, payload)
