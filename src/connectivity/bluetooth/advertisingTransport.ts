import { advertisingTime } from '../../core/config/bluetooth'
import { ERROR_CODE_APP_MAP } from '../../core/errors/codes'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { isExpected } from '../../core/util/isExpected'
import { BLEReactModule } from '../../native/bluetooth'
import type { Device, Params } from '../device'
import type { Transport } from '../operator/transport'
import { WsErrors } from '../socket/wsErrors'
import { grantBlePermission } from './permissions'

const { ERROR_CODE_APP_SUCCESS, ERROR_CODE_APP_NEED_OPEN_BLE, ERROR_CODE_APP_NEED_BLE_PERMISSION } = ERROR_CODE_APP_MAP

interface Advertisement {
  params: Params
  /** When the user has pressed. */
  pressedAt?: number
}
/** Advertises one command over Bluetooth. Devices never answer, so success only means that it was sent. */
export async function handleAdvertising({ params, pressedAt = Date.now() }: Advertisement): Promise<Result> {
  const { cmd, advertiseData, address, isProtocol = false, companyId, timeout = advertisingTime } = params
  if (!advertiseData) return { ...WsErrors.ERROR_BLE, msg: 'nothing to advertise' }
  try {
    if (!(await grantBlePermission())) return { error: ERROR_CODE_APP_NEED_BLE_PERMISSION }
    if (!(await BLEReactModule.checkBlePermission())) return { error: ERROR_CODE_APP_NEED_OPEN_BLE }
    if (!isExpected(pressedAt)) return WsErrors.ERROR_TIMOUT // the user may answer the question for the permission much later
    if (isProtocol) await BLEReactModule.advertisingWithOptions(advertiseData, companyId, { timeout })
    else await BLEReactModule.advertising(address, cmd, advertiseData)
    return { error: ERROR_CODE_APP_SUCCESS }
  } catch (error) {
    LogUtil.error('handleAdvertising ', (error as Error)?.message)
    return { error: ERROR_CODE_APP_NEED_OPEN_BLE }
  }
}

/** Turns the ordinary params of scenes, timers and widgets into a frame to advertise. */
function toFrame({ protocol }: Device, params: Params): Params {
  return params['advertiseData'] ? params : (protocol.convertParamsToCommand?.(params) ?? params)
}

/**
 * Sends commands as Bluetooth advertisements, to devices without a connection. As these report nothing, only types that can
 * read their own frames then show a new state.
 */
export const advertisingTransport: Transport = {
  sign: 'bleRemote',
  condition: ({ template, protocol }) =>
    Boolean(template.advertiseSupport || template.device.advertiseSupport || protocol.advertising),
  async send({ thing, params, customHandler, update, press }) {
    const result = await handleAdvertising({ params: toFrame(thing, params), pressedAt: press?.since })
    if (result.error === 0 && thing.protocol.readsFrames) update(thing, params)
    customHandler?.(result)
    return result
  },
}
