import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import type { MdnsService as MdnsRecord } from '../../native/discovery'
import { unreached } from '../../native/lan'
import type { Device } from '../device'
import { isNearHue, sendToHue } from '../hue/hueRoad'
import { findGateway, operatorWorld } from '../operator/operatorWorld'
import { asHearsay, awaitReport, holds } from '../operator/awaitedCommands'
import { addressed, type Command, isKept, isUnheard, type Road } from '../operator/road'
import { WsManager } from '../socket/WsManager'
import { WsErrors } from '../socket/wsErrors'
import { crateMdnsDeviceParams } from './crateMdnsDeviceParams'
import { DeviceLanHttp } from './LanHttpClient'
import { lanWorld } from './lanWorld'
import { MdnsService } from './MdnsService'

const { ERROR_TIMOUT, ERROR_MDNS_UNREACHED, ERROR_MDNS_UNREADABLE } = WsErrors
type Target = Pick<Command, 'thing' | 'params'>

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
/** The newest command of each device: what an older one has asked for needn't be so any more. */
const newest = new Map<string, object>()

/** Whether the cloud knows the device to be as it was wished; nothing where it can't tell. */
async function isBorneOut({ thing, params }: Target): Promise<boolean | undefined> {
  const told = await operatorWorld.readAgain(thing, Object.keys(params))
  const known = Object.entries(params).filter(([key]) => told && key in told)
  return known.length ? holds(Object.fromEntries(known), told) : undefined
}

/**
 * Anybody in the network may say "done". So a place is relied on once the cloud has heard the same from the device, and no
 * more when it knows better. Begins before the command, as the report may be quicker than the answer.
 */
function watchReport(target: Target) {
  const { deviceid } = target.thing
  const { reported, end } = awaitReport(deviceid, target.params, true)
  newest.set(deviceid, target.params)
  return {
    end,
    async check(host: Device, service: MdnsRecord): Promise<void> {
      let late: ReturnType<typeof setTimeout> | undefined
      const isLate = new Promise<false>((done) => (late = setTimeout(() => done(false), reportTime)))
      const isReported = await Promise.race([reported.then(() => true), isLate])
      clearTimeout(late)
      end()
      if (isReported) return MdnsService.trust(host, service)
      const isSo = await isBorneOut(target)
      if (isSo === false && newest.get(deviceid) === target.params) MdnsService.doubt(host)
    },
  }
}
const canCheck = ({ thing, params }: Target): boolean =>
  thing.online && WsManager.isReady && isKept(params) && Object.keys(params).length > 0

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

    const target = addressed(command)
    const report = !customHandler && canCheck(target) ? watchReport(target) : undefined
    const reply = await post(`http://${address}:${service.port}${LAN}`, body)
    const host = getHost(thing) ?? thing
    const isDone = reply.error === 0 && reply.seq && reply.sequence
    if (noAnswer.includes(reply.error)) MdnsService.distrust(host)
    else if (!WsManager.isReady) MdnsService.trust(host, service) // nobody else can be asked
    if (isDone) void report?.check(host, service)
    else report?.end()
    if (isUnheard(reply)) return reply
    if (isDone) {
      operatorWorld.markSequence(reply.sequence!) // the device's record will tell the same once more
      target.thing.protocol.recoredUpdateTime(reply.seq!, reply.sequence!)
      if (!customHandler) asHearsay(() => command.update(target.thing, target.params))
    }
    customHandler?.(reply)
    return reply
  },
}
