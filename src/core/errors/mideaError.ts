import type { Result } from '../result'
import { I18n, type TextKey } from '../texts/I18n'
import { HttpErrorCodes } from './HttpErrorCodes'

const tell = (error: number, text: TextKey) => ({
  error,
  defaultHandler: (_result?: Result): void => void HttpErrorCodes.ports.showToast?.(I18n.t(text)),
})

/** What appliances that are reached through their maker's own cloud answer when they refuse a command. */
export const mideaError = {
  OUT_OF_REACH: tell(4101, 'ERROR_DEVICE_OUT_OF_REACH'),
  BUSY: tell(4102, 'ERROR_DEVICE_BUSY'),
  OTHER_MODE: tell(4103, 'ERROR_DEVICE_OTHER_MODE'),
}
