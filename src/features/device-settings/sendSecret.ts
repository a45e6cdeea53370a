import { isEncrypted } from '../../connectivity/lan/crateMdnsDeviceParams'
import { MdnsService } from '../../connectivity/lan/MdnsService'
import { WsJudge } from '../../connectivity/operator/cloudTransport'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { getTransport, isNotReceived, LAN as localNetwork } from '../../connectivity/operator/transport'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { isExpected } from '../../core/util/isExpected'
import type { Thing } from '../../things/model/Thing'
import type { Params } from '../../things/templates/template'

/**
 * Replaces the usual handler, which would put the password into the thing's state, where all members of the home get
 * it.
 */
const customHandler = () => undefined

/** Sends the params over the first safe connection that reaches the device. */
async function send(thing: Thing, params: Params, LAN?: string): Promise<Result> {
  const since = Date.now()
  const near = getTransport(localNetwork)
  if (near?.condition(thing, LAN) && isEncrypted(MdnsService.getServiceByDeviceid(thing.deviceid)?.txt?.encrypt)) {
    const result = await OperatorUtils.sendBy(near, thing, params, { LAN, customHandler })
    if (!isNotReceived(result) || !isExpected(since)) return result
  }
  if (WsJudge(thing)) return OperatorUtils.handleWsDeviceOperator(thing, params, customHandler)
  const link = getTransport('ble')
  if (link?.condition(thing)) return OperatorUtils.sendBy(link, thing, params, { customHandler })
  return { error: -3, msg: 'no safe way to reach the device' }
}

/**
 * Sends a password to a device: enciphered through the home network, over Bluetooth or over the cloud's connection. The
 * cloud doesn't store it. `LAN`: the path of the command on the local network.
 */
export async function sendSecret(thing: Thing, params: Params, LAN?: string): Promise<Result> {
  const result = await send(thing, { ...params, NO_SAVE_DB: true }, LAN)
  LogUtil.info('sendSecret ', Object.keys(params).join(), ' ', thing.deviceid, ' ', result.error)
  return result
}
