import { reaction } from 'mobx'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import type { Device } from '../device'
import { WsResponseHandler } from '../socket/MsgHandler'
import { WsUpdateRequest, type WsRequest } from '../socket/requests'
import { WsManager } from '../socket/WsManager'
import { WsRequestCache } from '../socket/WsRequestCache'
import { WsErrors } from '../socket/wsErrors'
import { followWish } from './awaitedCommands'
import { goesBack } from './goesBack'
import { findGateway, operatorWorld } from './operatorWorld'
import { addressed, type Command, getRoad, isUnheard, type Road } from './road'

/** Sends on the long connection and waits for the reply, or for the time-out's result. */
export const sendRequest = (request: WsRequest, deviceid?: string): Promise<Result> =>
  new Promise((done) => WsManager.send(request, new WsResponseHandler(done, request.getSequence(), deviceid)))

/** A sub-device is reachable exactly when its hub is; what it says of itself doesn't count then. */
export function WsJudge(thing: Device): boolean {
  if (thing.isLocalThing || thing.template?.isHue || !netWorkStore.network.isNetConnected) return false
  return (findGateway(thing) ?? thing).online
}

/** Calls back with the device's answer if a way to it opens next door while the cloud can't be reached. */
function watchNearRoad(command: Command, request: WsRequest, onAnswer: (answer: Result) => void): () => void {
  if (!command.LAN) return () => undefined
  // a reload of the home makes a new record of the same device
  const find = () => operatorWorld.findDeviceEntityById(command.thing.deviceid) ?? command.thing
  let isOver = false
  const take = async (road: Road) => {
    if (isOver || command.press?.newer) return
    // what must be heard once goes one way alone, and not this one if the cloud may have passed it on
    const held = goesBack(command.thing) ? WsRequestCache.getInstance().take(request) : undefined
    if (!held && goesBack(command.thing)) return
    const answer = await road.send({ ...command, thing: find() })
    if (held && command.press?.newer) onAnswer(answer) // it has been taken back meanwhile
    else if (held && isUnheard(answer)) WsManager.holdAgain(held)
    else if (!isUnheard(answer) && answer.error !== WsErrors.ERROR_TIMOUT.error) onAnswer(answer)
  }
  const findOpen = () => {
    const road = getRoad('mdns') // at a start it comes after the first press
    return !WsManager.isReady && road?.condition(find(), command.LAN) ? road : undefined
  }
  const stop = reaction(
    findOpen,
    (road) => road && setTimeout(() => void take(road)), // the news of a device comes a moment before its address
    { fireImmediately: true },
  )
  return () => {
    isOver = true
    stop()
  }
}

export const cloudRoad: Road = {
  sign: 'wifi',
  condition: WsJudge,
  send(command) {
    const { thing, params: given } = addressed(command)
    const params = thing.protocol.parseWsParams?.(given) ?? given
    const request = new WsUpdateRequest(thing, params, currentUserStore.apikey, command.timeOut)
    const { customHandler } = command
    const wish = followWish(thing.deviceid, params)
    const take = (reply: Result) => {
      if (customHandler) return customHandler(reply)
      if (reply.error) return
      const { news, doubtful } = wish.accept()
      if (Object.keys(news).length) command.update(thing, news)
      if (doubtful.length) void operatorWorld.readAgain(thing, doubtful)
    }
    return new Promise((done) => {
      const end = (reply: Result) => {
        stopWatching()
        done({ ...reply, error: reply.error ?? 0 })
      }
      const onReply = (reply: Result) => {
        take(reply)
        end(reply)
      }
      // The device has obeyed, however long it has thought about it.
      const onLate = customHandler ? undefined : take
      const handler = new WsResponseHandler(onReply, request.getSequence(), thing.deviceid, onLate)
      const stopWatching = customHandler
        ? () => undefined
        : watchNearRoad(command, request, (answer) => {
            handler.hanldeTime = 0 // what still waits for the cloud isn't sent any more
            end(answer)
          })
      WsManager.send(request, handler)
      const isIt = (held: WsRequest) => held === request
      void command.press?.replaced.then(() => WsRequestCache.getInstance().end(isIt, WsErrors.ERROR_REPLACED))
    })
  },
}
