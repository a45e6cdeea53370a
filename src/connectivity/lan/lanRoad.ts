import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import type { MdnsService as MdnsRecord } from '../../native/discovery'
import { unreached } from '../../native/lan'
import type { Device } from '../device'
import { isNearHue, sendToHue } from '../hue/hueRoad'
import { findGateway, operatorWorld } from '../operator/operatorWorld'
import { awaitReport } from '../operator/awaitedCommands'
import { addressed, type Command, isUnheard, type Road } from '../operator/road'
import { WsManager } from '../socket/WsManager'
import { WsErrors } from '../socket/wsErrors'
import { crateMdnsDeviceParams } from './crateMdnsDeviceParams'
import { DeviceLanHttp } from './LanHttpClient'
import { lanWorld } from './lanWorld'
import { MdnsService } from './MdnsService'

const { ERROR_TIMOUT, ERROR_MDNS_UNREACHED, ERROR_MDNS_UNREADABLE } = WsErrors
const noAnswer: readonly number[] = [ERROR_TIMOUT.error, ERROR_MDNS_UNREACHED.error, ERROR_MDNS_UNREADABLE.error]

/** Whoever takes the command on the local network: a sub-device is there when its hub is. */
const getHost = (thing: Device): Device | undefined => (thing.params['parentid'] ? findGateway(thing) : thing)

export function LANJudge(thing: Device, LAN?: unknown): boolean {
  if (!netWorkStore.network.isNetConnected || !LAN || typeof LAN !== 'string') return false
  const host = getHost(thing)
  return Boolean(host?.mdns && [thing, host].every(lanWorld.isAllowed) && MdnsService.isReliable(host))
}

const isIPv4 = (address: string): boolean =>
  /^\d{1,3}(\.\d{1,3}){3}$/.test(address) && address.split('.').every((part) => Number(part) <= 255)

export const findAddress = ({ addresses }: MdnsRecord): string | undefined => addresses?.find(isIPv4)

function nameFailure({ code, message }: Error & { code?: unknown }): Result {
  if (code === unreached) return ERROR_MDNS_UNREACHED
  return {
    error: message === 'The request timed out.' ? ERROR_TIMOUT.error : ERROR_MDNS_UNREADABLE.error,
    msg: message,
  }
}

async function post(url: string, body: object): Promise<Result & { seq?: string; sequence?: string }> {
  try {
    const reply = await DeviceLanHttp.post(url, body)
    return typeof reply?.error === 'number' ? reply : { ...reply, ...ERROR_MDNS_UNREADABLE }
  } catch (error) {
    return nameFailure(error as Error)
  }
}

/** By then a device has told the cloud what it did. */
const reportTime = 7000
/** Anybody in the network may say "done": without a report that tells the same, the cloud's word counts. */
function checkLater({ thing, params }: Pick<Command, 'thing' | 'params'>): void {
  if (!thing.online || !WsManager.isReady) return
  const { reported, end } = awaitReport(thing.deviceid, params)
  const asking = setTimeout(() => {
    end()
    operatorWorld.readAgain(thing, Object.keys(params))
  }, reportTime)
  void reported.then(() => {
    clearTimeout(asking)
    end()
  })
}

/** Straight to the device, as long as both are in one network. */
export const lanRoad: Road = {
  sign: 'mdns',
  condition: (thing, LAN) => (thing.template.isHue ? isNearHue(thing) : LANJudge(thing, LAN)),
  async send(command: Command): Promise<Result> {
    const { thing, params, LAN, customHandler } = command
    if (thing.template.isHue) return sendToHue(command)
    const service = MdnsService.getServiceByDeviceid(thing.deviceid)
    if (!service) return WsErrors.ERROR_MDNS_SERVICE_IS_NULL
    const address = findAddress(service)
    if (!address) return WsErrors.ERROR_MDNS_NO_ADDRESS
    const body = crateMdnsDeviceParams(currentUserStore.apikey, service.txt?.encrypt, thing, params)
    if (body.data === undefined) return WsErrors.ERROR_ENCRYPT

    const reply = await post(`http://${address}:${service.port}${LAN}`, body)
    const host = getHost(thing) ?? thing
    if (noAnswer.includes(reply.error)) MdnsService.distrust(host)
    else MdnsService.trust(host, service)
    if (isUnheard(reply)) return reply
    if (reply.error === 0 && reply.seq && reply.sequence) {
      operatorWorld.markSequence(reply.sequence) // the device's record will tell the same once more
      const target = addressed(command)
      target.thing.protocol.recoredUpdateTime(reply.seq, reply.sequence)
      if (!customHandler) {
        command.update(target.thing, target.params)
        checkLater(target)
      }
    }
    customHandler?.(reply)
    return reply
  },
}
