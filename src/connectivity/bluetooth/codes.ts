/*
 * Gathers the numeric codes for Bluetooth outcomes: three are taken from the app's shared tables,
 * so a change there carries over, while 0 and those from 10203 on are set here.
 */
import { ERROR_CODE_APP_MAP } from '../../core/errors/codes'
import { WsErrors } from '../socket/wsErrors'

export const BLE_ERROR_CODE = {
  BLE_ERROR_CODE_SUCCESS: 0,
  BLE_ERROR_CODE_NO_PERMISSION: ERROR_CODE_APP_MAP.ERROR_CODE_APP_NEED_BLE_PERMISSION,
  BLE_ERROR_NOT_OPEN_BLE: ERROR_CODE_APP_MAP.ERROR_CODE_APP_NEED_OPEN_BLE,
  BLE_ERROR_COMMOD_TIME_OUT: WsErrors.BLE_ERROR_COMMOD_TIME_OUT.error,
  BLE_ERROR_AUTH_FAIL: 10203,
  BLE_ERROR_SEND_NO_CONNECT_DEVICE: 10204,
} as const
/** The error of a device to which the phone can't write. */
export const DEVICE_OFF_LINE = { error: 10205, msg: 'the device takes no more bytes' } as const
