import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import type { Device } from '../device'
import { WsResponseHandler } from '../socket/MsgHandler'
import { WsUpdateRequest, type WsRequest } from '../socket/requests'
import { WsManager } from '../socket/WsManager'
import { findGateway, operatorWorld } from './operatorWorld'
import { addressed, type Transport } from './transport'

/** Sends a request over the cloud's WebSocket. Resolves with the reply or, after a time-out, with an error. */
export const sendRequest = (request: WsRequest, deviceid?: string): Promise<Result> =>
  new Promise((done) => WsManager.send(request, new WsResponseHandler(done, request.getSequence(), deviceid)))

/** Whether the cloud reaches a device. A sub-device is reachable whenever its hub is. */
export function WsJudge(thing: Device): boolean {
  if (thing.isLocalThing || thing.template?.isHue || !netWorkStore.network.isNetConnected) return false
  return (findGateway(thing) ?? thing).online
}

/** Sends commands through the cloud. */
export const cloudTransport: Transport = {
  sign: 'wifi',
  condition: WsJudge,
  isOpen: () => WsManager.isOpen,
  send(command) {
    const { thing, params: given } = addressed(command)
    const params = thing.protocol.parseWsParams?.(given) ?? given
    const request = new WsUpdateRequest(thing, params, currentUserStore.apikey, command.timeOut)
    const { customHandler } = command
    return new Promise((done) => {
      const onReply = (reply: Result) => {
        if (customHandler) customHandler(reply)
        else if (!reply.error) command.update(thing, params)
        done({ ...reply, error: reply.error ?? 0 })
      }
      // after the time-out much may have happened to the device
      const onLate = customHandler ? undefined : () => void operatorWorld.readAgain(thing, Object.keys(params))
      WsManager.send(request, new WsResponseHandler(onReply, request.getSequence(), thing.deviceid, onLate))
    })
  },
}
