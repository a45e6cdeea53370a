import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import type { Device } from '../device'
import { WsResponseHandler } from '../socket/MsgHandler'
import { WsUpdateRequest, type WsRequest } from '../socket/requests'
import { WsManager } from '../socket/WsManager'
import { findGateway } from './operatorWorld'
import { addressed, type Command, type Road } from './road'

/**
 * Sends on the long connection and waits for the reply, or for the time-out's result. `onLate` gets a reply that comes
 * after that.
 */
export const sendRequest = (request: WsRequest, deviceid?: string, onLate?: (reply: Result) => void): Promise<Result> =>
  new Promise((done) => WsManager.send(request, new WsResponseHandler(done, request.getSequence(), deviceid, onLate)))

/** A sub-device is reachable exactly when its hub is; what it says of itself doesn't count then. */
export function WsJudge(thing: Device): boolean {
  if (thing.isLocalThing || thing.template?.isHue || !netWorkStore.network.isNetConnected) return false
  return (findGateway(thing) ?? thing).online
}

export const cloudRoad: Road = {
  sign: 'wifi',
  condition: WsJudge,
  async send(command) {
    const { thing, params: given } = addressed(command)
    const parse = thing.protocol['parseWsParams'] as ((params: object) => Command['params']) | undefined
    const params = parse ? parse.call(thing.protocol, given) : given
    const request = new WsUpdateRequest(thing, params, currentUserStore.apikey, command.timeOut)
    const { customHandler } = command
    const take = (reply: Result) => {
      if (customHandler) customHandler(reply)
      else if (!reply.error) command.update(thing, params)
    }
    // The device has obeyed, however long it has thought about it.
    const reply = await sendRequest(request, thing.deviceid, customHandler ? undefined : take)
    take(reply)
    return { ...reply, error: reply.error ?? 0 }
  },
}
