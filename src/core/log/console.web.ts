import { DataMaskingManager } from './DataMaskingManager'
import type { LogEntry } from './sink'

/** Returns a function that logs an entry to the browser's console: warnings and errors, in development only. */
export const openConsole =
  () =>
  ({ type, source }: LogEntry): void => {
    if (__DEV__ && type !== 'info') console[type](DataMaskingManager.maskingString(source))
  }
