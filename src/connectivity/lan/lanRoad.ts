import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import type { Thing } from '../../things/model/Thing'
import { addressed } from '../operator/cloudRoad'
import { findGateway, operatorWorld } from '../operator/operatorWorld'
import type { Command, Road } from '../operator/road'
import { WsErrors } from '../socket/wsErrors'
import { crateMdnsDeviceParams } from './crateMdnsDeviceParams'
import { DeviceLanHttp } from './LanHttpClient'
import { MdnsService } from './MdnsService'

const noAnswer = { error: 10103, msg: 'the device gave no usable answer on the local network' }

/** A sub-device is there when its hub is. */
export function LANJudge(thing: Thing, LAN?: unknown): boolean {
  if (!netWorkStore.network.isNetConnected || !LAN || typeof LAN !== 'string') return false
  return thing.params['parentid'] ? Boolean(findGateway(thing)?.mdns) : thing.mdns
}

const isIPv4 = (address: string): boolean =>
  /^\d{1,3}(\.\d{1,3}){3}$/.test(address) && address.split('.').every((part) => Number(part) <= 255)

async function post(url: string, body: object): Promise<Result & { seq?: string; sequence?: string }> {
  try {
    const reply = await DeviceLanHttp.post(url, body)
    return typeof reply?.error === 'number' ? reply : { ...reply, ...noAnswer }
  } catch (error) {
    const { message } = error as Error
    return { error: message === 'The request timed out.' ? WsErrors.ERROR_TIMOUT.error : noAnswer.error, msg: message }
  }
}

/** Straight to the device, as long as both are in one network. */
export const lanRoad: Road = {
  sign: 'mdns',
  condition: LANJudge,
  async send(command: Command): Promise<Result> {
    const { thing, params, LAN, customHandler } = command
    const service = MdnsService.getServiceByDeviceid(thing.deviceid)
    if (!service) return WsErrors.ERROR_MDNS_SERVICE_IS_NULL
    const address = service.addresses?.find(isIPv4)
    if (!address) return WsErrors.ERROR_MDNS_NO_ADDRESS
    const body = crateMdnsDeviceParams(currentUserStore.apikey, service.txt?.encrypt, thing, params)
    if (body.data === undefined) return WsErrors.ERROR_ENCRYPT

    const reply = await post(`http://${address}:${service.port}${LAN}`, body)
    if (reply.error === 0 && reply.seq && reply.sequence) {
      operatorWorld.markSequence(reply.sequence) // the device's record will tell the same once more
      const target = addressed(command)
      target.thing.protocol.recoredUpdateTime(reply.seq, reply.sequence)
      if (!customHandler) command.update(target.thing, target.params)
    }
    customHandler?.(reply)
    return reply
  },
}
