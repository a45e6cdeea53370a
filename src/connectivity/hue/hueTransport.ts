import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { unreached } from '../../native/lan'
import type { Device, HasHueBridge } from '../device'
import { addressed, type Command } from '../operator/transport'
import { WsErrors } from '../socket/wsErrors'
import { setDeviceState } from './requests'

/** Whether the light's bridge is found in the local network. */
export const isNearHue = (thing: Device): boolean => Boolean(thing.protocol.access)

/** Sends a command to the bridge, in the bridge's own format. */
export async function sendToHue(command: Command): Promise<Result> {
  const { thing, params } = addressed(command)
  const light = thing.protocol as HasHueBridge
  const { access, tempId } = light
  if (!access || !tempId) return WsErrors.ERROR_MDNS_SERVICE_IS_NULL
  const state = light.toHueState(params)
  const { colormode: _, ...asked } = state // which follows from the rest, and can't be asked for
  try {
    const answer = await setDeviceState(access, tempId, asked)
    const result = light.hueResult2NormalResult(answer)
    if (command.customHandler) command.customHandler(result)
    else if (result.error === 0) command.update(thing, state)
    return result
  } catch (error) {
    LogUtil.error('hue ', thing.deviceid, ' ', (error as Error).message)
    return (error as { code?: unknown }).code === unreached ? WsErrors.ERROR_MDNS_UNREACHED : WsErrors.ERROR_TIMOUT
  }
}
