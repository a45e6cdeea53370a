import type { Result } from '../../core/result'

export interface WsError extends Result {
  /** Shows the error to the user. Without it there is a general message. */
  defaultHandler?(result: Result): void
}

/** Errors of commands to devices that the app itself finds. */
export const WsErrors = {
  ERROR_TIMOUT: { error: 10000, msg: 'no reply in time' },
  ERROR_MDNS_SERVICE_IS_NULL: { error: 10100, msg: 'the device is not on the local network' },
  ERROR_MDNS_NO_ADDRESS: { error: 10101, msg: 'the device gave no usable address' },
  ERROR_MDNS_UNREACHED: { error: 10104, msg: 'no link to the device on the local network' },
  ERROR_MDNS_UNREADABLE: { error: 10103, msg: 'the device gave no usable answer on the local network' },
  ERROR_MDNS_STRANGER: { error: 10105, msg: 'another device answers at this device’s address' },
  ERROR_ENCRYPT: { error: 10102, msg: 'the command could not be enciphered' },
  ERROR_BLE: { error: 10200, msg: 'the Bluetooth link gave no answer' },
  BLE_ERROR_COMMOD_TIME_OUT: { error: 10202, msg: 'no Bluetooth reply in time' },
  ERROR_BLE_SHORT_REPLY: { error: 10201, msg: 'the Bluetooth reply was cut off' },
  ERROR_HALF_HOME: { error: 10403, msg: 'not all members of the group are known yet' },
  /** Not shown to the user, as a newer command has replaced this one. */
  ERROR_REPLACED: { error: 10402, msg: 'something else was pressed since' },
  ERROR_OTHER_WORK: { error: 10400, msg: 'the device works as something else now' },
} satisfies Record<string, WsError>

/** Whether a command wasn't sent because a newer one has replaced it. */
export const isReplaced = (result: Partial<Result> | undefined): boolean =>
  result?.error === WsErrors.ERROR_REPLACED.error

/** Results of commands over Matter. */
export const MatterError = {
  MATTER_CTL_SUCCESS: { error: 0 },
  DEFAULT_CATCH_ERROR: { error: 10300, msg: 'the Matter command failed' },
} satisfies Record<string, WsError>
