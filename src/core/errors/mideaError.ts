import type { Result } from '../result'
import { I18n, type TextKey } from '../texts/I18n'
import { HttpErrorCodes } from './HttpErrorCodes'

/** An error result that can show its own message. */
const withMessage = (error: number, text: TextKey) => ({
  error,
  defaultHandler: (_result?: Result): void => void HttpErrorCodes.ports.showToast?.(I18n.t(text)),
})

/** Why an appliance that is controlled through its maker's own cloud refuses a command. */
export const mideaError = {
  OUT_OF_REACH: withMessage(4101, 'ERROR_DEVICE_OUT_OF_REACH'),
  BUSY: withMessage(4102, 'ERROR_DEVICE_BUSY'),
  OTHER_MODE: withMessage(4103, 'ERROR_DEVICE_OTHER_MODE'),
}
