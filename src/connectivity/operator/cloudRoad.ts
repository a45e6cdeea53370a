import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import type { Thing } from '../../things/model/Thing'
import { WsResponseHandler } from '../socket/MsgHandler'
import { WsUpdateRequest, type WsRequest } from '../socket/requests'
import { WsManager } from '../socket/WsManager'
import { findGateway, operatorWorld } from './operatorWorld'
import type { Command, Road } from './road'

/** Sends on the long connection and waits for the reply, or for the time-out's result. */
export const sendRequest = (request: WsRequest, deviceid?: string): Promise<Result> =>
  new Promise((done) => WsManager.send(request, new WsResponseHandler(done, request.getSequence(), deviceid)))

/** A sub-device is reachable exactly when its hub is; what it says of itself doesn't count then. */
export function WsJudge(thing: Thing): boolean {
  if (thing.isLocalThing || !netWorkStore.network.isNetConnected) return false
  return (findGateway(thing) ?? thing).online
}

/** A command may name a sub-device; then that one is addressed, and the name itself isn't sent. */
export function addressed({ thing, params }: Pick<Command, 'thing' | 'params'>): Pick<Command, 'thing' | 'params'> {
  const { subDevId, ...rest } = params
  return subDevId ? { thing: operatorWorld.findDeviceEntityById(subDevId) ?? thing, params: rest } : { thing, params }
}

export const cloudRoad: Road = {
  sign: 'wifi',
  condition: WsJudge,
  async send(command) {
    const { thing, params: given } = addressed(command)
    const parse = thing.protocol['parseWsParams'] as ((params: object) => Command['params']) | undefined
    const params = parse ? parse.call(thing.protocol, given) : given
    const request = new WsUpdateRequest(thing, params, currentUserStore.apikey, command.timeOut)
    const reply = await sendRequest(request, thing.deviceid)
    if (command.customHandler) command.customHandler(reply)
    else if (!reply.error) command.update(thing, params)
    return { ...reply, error: reply.error ?? 0 }
  },
}
