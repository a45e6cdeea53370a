import { ERROR_CODE_REQUEST_QUEUE } from '../../core/errors/codes'
import { VibrateManager } from '../../core/events/VibrateManager'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Device, DeviceGroup, Params } from '../device'
import { handleAdvertising } from '../bluetooth/advertisingTransport'
import { WsUpgradeRequest } from '../socket/requests'
import { WsErrors } from '../socket/wsErrors'
import { sendRequest } from './cloudTransport'
import { commandGroup } from './groupCommand'
import { intereptorRespnose } from './intereptorRespnose'
import type { Meaning } from './presses'
import { operatorWorld } from './operatorWorld'
import { type Command, findTransports, getTransport, type Transport, type Sign, sendOverTransport } from './transport'
import { sendByTransports } from './sendByTransports'

/** The source of a state that comes from a command to the device's group. */
const groupSource = '群组'

/** Options of `RequestQueueOperator.request`. */
export interface RequestOptions extends Meaning {
  /** The command's path on the local network, which isn't used without it. */
  LAN?: string
  /** Try every usable transport, not just the first and those of the same rank. */
  tryMyBest?: boolean
  exclude?: Sign | Sign[]
  /** Use only this transport. */
  methodShooter?: Sign
  /** After a time-out, don't try the next transport. */
  timeoutQuit?: boolean
  /** Gets the reply of cloud, Bluetooth or Matter. The device's state isn't updated then. */
  customHandler?: (reply: any) => void
}
/** A command for one certain transport. */
interface TransportCommand extends Pick<Command, 'params' | 'customHandler' | 'customRequest' | 'press'> {
  deviceEntity: Device
}
type Priority = Partial<Record<string, number>>

const createFailure = (error: number, msg: string): Result => ({ error, msg })
const isPlainMap = (value: unknown): value is Priority =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype

/** The order of transports that the device type sets. */
const getPriority = ({ isDynamicDevice, dynamicDeviceJSON, template }: Device): unknown =>
  isDynamicDevice ? dynamicDeviceJSON?.requestPriority : template.device.requestPriority

/** Sorts transports by priority, the lowest number first. Transports whose numbers end in the same digit belong together. */
const calculatePriority = (map: Priority): string[] => Object.keys(map).sort((a, b) => map[a]! - map[b]!)
/** Whether two transports belong together, see `calculatePriority`. */
const areBound = (map: Priority, a: Sign, b: Sign): boolean => map[a]! % 10 === map[b]! % 10

/** Transports that ignore `customHandler`, and always update the device's state. */
const withoutHandler: readonly Sign[] = ['mdns', 'bleRemote']

/** Makes a function that sends commands over one certain transport. */
const sendOver =
  (sign: Sign) =>
  ({ deviceEntity, params, ...options }: TransportCommand): Promise<Result> =>
    RequestQueueOperator.sendBy(getTransport(sign)!, deviceEntity, params, options)

/**
 * Sends commands to devices, over the transports and in the order that the device type sets with `requestPriority`. Only for such
 * types; for all others use `OperatorUtils`. Pages rather call `commandThing` with `byQueue`, which also shows failures.
 */
export const RequestQueueOperator = {
  /** Sends a command. Never rejects: a failure is a result with an `error`. */
  async request(thing: Device, params: Params, options: RequestOptions = {}): Promise<Result> {
    if (thing.groupThing) return RequestQueueOperator.handleGroupOperator(thing as DeviceGroup, params)
    const queue = RequestQueueOperator.makeRequestQueue(thing, options)
    const isMistake = typeof queue === 'number' && queue !== ERROR_CODE_REQUEST_QUEUE.NONE_QUEUE
    if (isMistake) return createFailure(queue, 'make request queue error')
    const { timeoutQuit = true, customHandler, LAN, about } = options
    const isLate = (result: Result) => !timeoutQuit && RequestQueueOperator.isTimeoutError(result, 'mdns')
    const result = await sendByTransports(
      thing,
      params,
      { about, isQuestion: Boolean(customHandler) },
      {
        findTransports(target) {
          const transports = RequestQueueOperator.makeRequestQueue(target, options)
          return typeof transports === 'number' ? [] : transports
        },
        send: (transport, target, rest, press) =>
          RequestQueueOperator.sendBy(transport, target, rest, {
            LAN,
            customHandler: withoutHandler.includes(transport.sign) ? undefined : customHandler,
            press,
          }),
        goesOn: isLate,
        noTransport: createFailure(ERROR_CODE_REQUEST_QUEUE.NONE_QUEUE, 'no transport reaches the device'),
      },
    )
    return isLate(result)
      ? createFailure(ERROR_CODE_REQUEST_QUEUE.SO_LUCKY, 'every usable transport timed out')
      : result
  },

  /** Sends a command over this transport only. Never rejects. */
  async sendBy(
    transport: Transport,
    thing: Device,
    params: Params,
    options: Pick<Command, 'LAN' | 'customHandler' | 'customRequest' | 'press'> = {},
  ): Promise<Result> {
    try {
      const update = (target: Device, accepted: Params) => target.updateParams(accepted, transport.sign)
      return await sendOverTransport(transport, { thing, params: { ...params }, update, ...options })
    } catch (error) {
      LogUtil.error(`RequestQueueOperator ${transport.sign} ${thing.deviceid}: ${(error as Error)?.message}`)
      return {
        ...(isPlainMap(error) ? (error as object) : {}),
        error: (error as Result)?.error || WsErrors.ERROR_BLE.error,
      }
    }
  },

  /** Sends through the cloud, without checking whether the device is online. */
  handleWsDeviceOperator: sendOver('wifi'),
  handleBleCtlOperator: sendOver('ble'),
  handleMatterDevice: sendOver('matter'),
  /** Sends a command as a Bluetooth advertisement, which devices never answer. */
  handleAdvertising,
  /** The record of a device on the local network, with its address. */
  getServiceById: (deviceid: string) => operatorWorld.findService(deviceid),

  /** `request`, and the phone vibrates after a success. */
  async handleWithVibrate(thing: Device, params: Params, options?: RequestOptions): Promise<Result> {
    const result = await RequestQueueOperator.request(thing, params, options)
    if (result.error === 0) VibrateManager.getInstance().vibrate(thing)
    return result
  },
  /** `request` under another name: the phone doesn't vibrate. */
  handleWithoutVibrate: (thing: Device, params: Params, options?: RequestOptions): Promise<Result> =>
    RequestQueueOperator.request(thing, params, options),

  /** Shows the user how a command has ended. */
  intereptorRespnose,

  /** The transports to try, in order, or an error code. */
  makeRequestQueue(thing: Device, options: RequestOptions): Transport[] | number {
    const map = getPriority(thing)
    if (!isPlainMap(map)) return ERROR_CODE_REQUEST_QUEUE.UNUSUAL_FIELDS
    const picked = findTransports(calculatePriority(map), thing, options.LAN)
    const queue = RequestQueueOperator.handlePickedOfConfig(picked, map, options)
    return typeof queue === 'number' || queue.length ? queue : ERROR_CODE_REQUEST_QUEUE.NONE_QUEUE
  },

  /** Applies the options to the usable transports. `methodShooter` only works for the first transport and those of its rank. */
  handlePickedOfConfig(picked: Transport[], map: Priority, options: RequestOptions): Transport[] | number {
    const { tryMyBest = false, exclude = [], methodShooter } = options
    if (tryMyBest && methodShooter) return ERROR_CODE_REQUEST_QUEUE.ERROR_CONFIG
    let queue = picked.filter(({ sign }) => ![exclude].flat().includes(sign))
    const [head] = queue
    if (head && !tryMyBest) queue = queue.filter(({ sign }) => areBound(map, head.sign, sign))
    return methodShooter ? queue.filter(({ sign }) => sign === methodShooter) : queue
  },

  /** Whether the device can be reached now, apart from the local network. For the look of its page. */
  isOnline(thing: Device): boolean {
    const map = thing.dynamicDeviceJSON?.requestPriority ?? thing.template.device.requestPriority
    return isPlainMap(map) && Object.keys(map).some((sign) => getTransport(sign)?.condition(thing) ?? false)
  },

  /** Whether a reply or error of this transport means that the device hasn't answered in time. */
  isTimeoutError(value: any, sign: Sign): boolean {
    if (sign === 'mdns' && (value?.error?.message ?? value?.msg) === 'The request timed out.') return true
    const code = typeof value === 'object' ? value?.error : value
    return Number(code) === WsErrors.ERROR_TIMOUT.error || Number(code) === WsErrors.BLE_ERROR_COMMOD_TIME_OUT.error
  },

  /** Tells a device to update its firmware. Throws the reply if it is a failure. */
  async handleDeviceUpgradeOperator(
    thing: Device,
    params: Params,
    { timeout }: { timeout?: number } = {},
  ): Promise<Result> {
    const reply = await sendRequest(
      new WsUpgradeRequest(thing, params, currentUserStore.apikey, timeout),
      thing.deviceid,
    )
    if (reply.error !== 0) throw reply
    return reply
  },

  handleGroupOperator: (group: DeviceGroup, params: Params): Promise<Result> =>
    commandGroup(group, params, {
      sendToMember: (member, own) => RequestQueueOperator.request(member, own),
      update: (target, accepted) => target.updateParams(accepted, groupSource),
    }),
}
