import { isEncrypted } from '../../connectivity/lan/crateMdnsDeviceParams'
import { MdnsService } from '../../connectivity/lan/MdnsService'
import { WsJudge } from '../../connectivity/operator/cloudRoad'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { getRoad, isUnheard, LAN as localNetwork } from '../../connectivity/operator/road'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import type { Thing } from '../../things/model/Thing'
import type { Params } from '../../things/templates/template'

/** With a handler of its own a command isn't written into the thing's state, which everybody in the home gets. */
const customHandler = () => undefined

async function send(thing: Thing, params: Params, LAN?: string): Promise<Result> {
  const near = getRoad(localNetwork)
  if (near?.condition(thing, LAN) && isEncrypted(MdnsService.getServiceByDeviceid(thing.deviceid)?.txt?.encrypt)) {
    const result = await OperatorUtils.sendBy(near, thing, params, { LAN, customHandler })
    if (!isUnheard(result)) return result
  }
  if (WsJudge(thing)) return OperatorUtils.handleWsDeviceOperator(thing, params, customHandler)
  const link = getRoad('ble')
  if (link?.condition(thing)) return OperatorUtils.sendBy(link, thing, params, { customHandler })
  return { error: -3, msg: 'no safe road leads to the device' }
}

/**
 * For passwords: they go only where nobody can read them, enciphered through the local network or over Bluetooth, or over
 * the cloud's connection, and nobody but the device keeps them.
 */
export async function sendSecret(thing: Thing, params: Params, LAN?: string): Promise<Result> {
  const result = await send(thing, { ...params, NO_SAVE_DB: true }, LAN)
  LogUtil.info('sendSecret ', Object.keys(params).join(), ' ', thing.deviceid, ' ', result.error)
  return result
}
