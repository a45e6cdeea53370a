import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import type { MdnsService as MdnsRecord } from '../../native/discovery'
import { unreached } from '../../native/lan'
import type { Device } from '../device'
import { isNearHue, sendToHue } from '../hue/hueTransport'
import { findGateway, operatorWorld } from '../operator/operatorWorld'
import { fromHomeNetwork, awaitReport, contains } from '../operator/awaitedCommands'
import { addressed, type Command, isSavedByCloud, isNotReceived, type Transport } from '../operator/transport'
import { WsManager } from '../socket/WsManager'
import { WsErrors } from '../socket/wsErrors'
import { isPrivate } from './certificates'
import { crateMdnsDeviceParams } from './crateMdnsDeviceParams'
import { DeviceLanHttp } from './LanHttpClient'
import { lanWorld } from './lanWorld'
import { MdnsService } from './MdnsService'

const { ERROR_TIMOUT, ERROR_MDNS_UNREACHED, ERROR_MDNS_UNREADABLE, ERROR_MDNS_STRANGER } = WsErrors
type Target = Pick<Command, 'thing' | 'params'>

const noAnswerErrors: readonly number[] = [
  ERROR_TIMOUT.error,
  ERROR_MDNS_UNREACHED.error,
  ERROR_MDNS_UNREADABLE.error,
  ERROR_MDNS_STRANGER.error,
]
/** A device's answer if the command was meant for another one. */
const wrongDevice = 404

/** The device that takes the command on the local network: for a sub-device it is the hub. */
const getHost = (thing: Device): Device | undefined => (thing.params['parentid'] ? findGateway(thing) : thing)

/** Whether a command with this path can be sent over the local network now. */
function LANJudge(thing: Device, LAN?: unknown): boolean {
  if (!netWorkStore.network.isNetConnected || !LAN || typeof LAN !== 'string') return false
  const host = getHost(thing)
  if (!host?.mdns || ![thing, host].every(lanWorld.isAllowed)) return false
  return MdnsService.isReliable(host) && !(slowDevices.has(host.deviceid) && host.online && WsManager.isReady)
}

const slowAfter = 300
/** Devices that haven't answered the running command within 300 ms. The next one goes through the cloud. */
const slowDevices = new Set<string>()
/** Keeps a device in `slowDevices` while its answer is late. */
async function noteIfSlow<T>({ deviceid }: Device, answer: Promise<T>): Promise<T> {
  const late = setTimeout(() => slowDevices.add(deviceid), slowAfter)
  return answer.finally(() => {
    clearTimeout(late)
    slowDevices.delete(deviceid)
  })
}

const isIPv4 = (address: string): boolean => address.split('.').every((part) => Number(part) <= 255)

/** The device's address in the home network. Others are ignored, as commands contain the user's key. */
export const findAddress = ({ addresses }: MdnsRecord): string | undefined =>
  addresses?.find((address) => isPrivate(address) && isIPv4(address))

/** Turns an error into a result with a code. */
function toResult({ code, message }: Error & { code?: unknown }): Result {
  if (code === unreached) return ERROR_MDNS_UNREACHED
  if (/!==200\d/.test(message)) return ERROR_MDNS_STRANGER // the app's own devices never refuse with an HTTP status
  return {
    error: message === 'The request timed out.' ? ERROR_TIMOUT.error : ERROR_MDNS_UNREADABLE.error,
    msg: message,
  }
}

type Answer = Result & { seq?: string; sequence?: string }
/** Posts a command to a device. Any failure becomes a result with a code. */
async function post(url: string, body: object): Promise<Answer> {
  try {
    const reply = await DeviceLanHttp.post(url, body)
    if (reply?.error === wrongDevice) return ERROR_MDNS_STRANGER
    return typeof reply?.error === 'number' ? reply : { ...reply, ...ERROR_MDNS_UNREADABLE }
  } catch (error) {
    return toResult(error as Error)
  }
}

/** Within this time a device reports its new state to the cloud. */
const reportTime = 3000

/** Whether the device has the wanted state by the cloud's record. Undefined if the cloud can't tell. */
async function isConfirmedByCloud({ thing, params }: Target): Promise<boolean | undefined> {
  const cloudState = await operatorWorld.readAgain(thing, Object.keys(params))
  const known = Object.entries(params).filter(([key]) => cloudState && key in cloudState)
  return known.length ? contains(cloudState, Object.fromEntries(known)) : undefined
}

/**
 * Checks an answer from the local network, as another device could have sent it: the address is trusted only once the device
 * has reported the new state to the cloud. If it hasn't, the next command goes through the cloud. Call it before the command
 * is sent, as the report may be quicker than the answer.
 */
function watchReport(command: Command) {
  const target = addressed(command)
  const { deviceid } = target.thing
  const { reported, end } = awaitReport(deviceid, target.params, true)
  return {
    end,
    async check(host: Device, service: MdnsRecord): Promise<void> {
      let late: ReturnType<typeof setTimeout> | undefined
      const isLate = new Promise<false>((done) => (late = setTimeout(() => done(false), reportTime)))
      const isReported = await Promise.race([reported.then(() => true), isLate])
      clearTimeout(late)
      end()
      if (isReported) return MdnsService.trust(host, service)
      if ((await isConfirmedByCloud(target)) !== false || command.press?.newer) return
      MdnsService.doubt(host)
    },
  }
}
/** Whether the cloud can confirm that the device has carried out a command. */
const canCheck = ({ thing, params }: Target): boolean =>
  thing.online && WsManager.isReady && isSavedByCloud(params) && Object.keys(params).length > 0

/** Sends a command to the device. If another device answers, as addresses have changed, sends it to the new address. */
async function sendToHost(command: Command, host: Device): Promise<{ reply: Answer; service?: MdnsRecord }> {
  const { thing, params, LAN, press } = command
  const service = MdnsService.getServiceByDeviceid(thing.deviceid)
  if (!service) return { reply: WsErrors.ERROR_MDNS_SERVICE_IS_NULL }
  const address = findAddress(service)
  if (!address) return { reply: WsErrors.ERROR_MDNS_NO_ADDRESS }
  const body = crateMdnsDeviceParams(currentUserStore.apikey, service.txt?.encrypt, thing, params)
  if (body.data === undefined) return { reply: WsErrors.ERROR_ENCRYPT }
  const reply = await post(`http://${address}:${service.port}${LAN}`, body)
  const isRefused = reply.error === ERROR_MDNS_STRANGER.error || (reply.error && !noAnswerErrors.includes(reply.error))
  return isRefused && MdnsService.forget(host) && !press?.newer ? sendToHost(command, host) : { reply, service }
}

/** Sends commands directly to devices in the same local network. */
export const lanTransport: Transport = {
  sign: 'mdns',
  condition: (thing, LAN) => (thing.template.isHue ? isNearHue(thing) : LANJudge(thing, LAN)),
  async send(command: Command): Promise<Result> {
    const { thing, customHandler, press } = command
    if (thing.template.isHue) return sendToHue(command)
    const target = addressed(command)
    const report = !customHandler && canCheck(target) ? watchReport(command) : undefined
    const host = getHost(thing) ?? thing
    const { reply, service } = await noteIfSlow(host, sendToHost(command, host))
    if (noAnswerErrors.includes(reply.error)) MdnsService.distrust(host)
    else if (service && !WsManager.isReady) MdnsService.trust(host, service) // the cloud can't be asked
    if (reply.error === 0 && !host.mdns) MdnsService.updateDeviceMdnsStatus(host) // it was out of reach for a moment only
    const isDone = reply.error === 0 && reply.seq && reply.sequence
    if (isDone) void report?.check(host, service!)
    else report?.end()
    if (isNotReceived(reply)) return reply
    if (isDone && !press?.isOvertaken) {
      operatorWorld.markSequence(reply.sequence!) // the device's record will tell the same once more
      target.thing.protocol.recoredUpdateTime(reply.seq!, reply.sequence!)
      if (!customHandler) fromHomeNetwork(() => command.update(target.thing, target.params))
    }
    customHandler?.(reply)
    return reply
  },
}
