import { DeviceEventEmitter } from 'react-native'
import type { NativeEvents } from '../events'

/** What the native part does to report something. */
export const emitNative = <E extends keyof NativeEvents>(name: E, payload: NativeEvents[E]): void =>
  DeviceEventEmitter.emit(name, payload)
