import { DataMaskingManager } from './DataMaskingManager'
import type { LogEntry } from './sink'

/** In the browser, developers see what went wrong; users see nothing. */
export const openConsole =
  () =>
  ({ type, source }: LogEntry): void => {
    if (__DEV__ && type !== 'info') console[type](DataMaskingManager.maskingString(source))
  }
