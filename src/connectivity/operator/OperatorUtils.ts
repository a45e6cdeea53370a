import { VibrateManager } from '../../core/events/VibrateManager'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Device, DeviceGroup, Params } from '../device'
import { WsUpdateRequestLegacy, WsUpgradeRequest } from '../socket/requests'
import { WsErrors } from '../socket/wsErrors'
import { sendRequest } from './cloudTransport'
import { commandGroup } from './groupCommand'
import { intereptorRespnose } from './intereptorRespnose'
import type { Meaning } from './presses'
import { operatorWorld } from './operatorWorld'
import {
  type Command,
  findTransports,
  getTransport,
  isSavedByCloud,
  type Transport,
  type Sign,
  sendOverTransport,
} from './transport'
import { sendByTransports } from './sendByTransports'

/** Options of `OperatorUtils.handle`. */
export interface HandleOptions extends Meaning {
  /** How long to wait for an answer through the cloud, in ms. */
  wsTimeOut?: number
  /** The command is for one member of a group. */
  groupAble?: boolean
  /** Never send it as a Bluetooth advertisement, which all devices nearby receive. */
  withoutBroad?: boolean
  /** False: the app doesn't take over the params when the device accepts them, but waits for its report. */
  merge?: boolean
}
type ReplyHandler = ((reply: any) => void) | null

const upgradeTimeout = 300_000
/** The order in which transports are tried. */
const bestFirst: readonly Sign[] = ['mdns', 'matter', 'ble', 'wifi', 'bleRemote']

const updateRecord = (thing: Device, params: Params): void => thing.updateParams(params)
const ignore = (): void => undefined

/**
 * Sends commands to devices, over the quickest transport: local network, Matter, Bluetooth, cloud. For device types without a
 * `requestPriority`, which are most. For the others use `RequestQueueOperator`. Pages rather call `commandThing`, which also
 * shows failures.
 */
export const OperatorUtils = {
  /**
   * Sends a command. Never rejects: a failure is a result with an `error`. `mdnsPath` is the command's path on the local
   * network, which is only used with it, and not if `functionAble` is false.
   */
  async handle(
    thing: Device,
    params: Params,
    mdnsPath?: string | null | false,
    functionAble?: boolean | null,
    customHandler?: ReplyHandler,
    options: HandleOptions = {},
  ): Promise<Result> {
    if (thing.groupThing) return OperatorUtils.hanldeGroupOperator(thing as DeviceGroup, params, options.merge)
    const LAN = mdnsPath && functionAble !== false ? mdnsPath : undefined
    const { wsTimeOut: timeOut, merge, withoutBroad, about } = options
    const pick = (target: Device): Transport[] => {
      const transports = findTransports(bestFirst, target, LAN)
      // the cloud and gateways can't read a ready-made Bluetooth frame
      const advertising = transports.filter(
        ({ sign }) => sign === 'bleRemote' && params['advertiseData'] && !target.protocol.isRelayed,
      )
      if (advertising.length) return advertising
      return withoutBroad ? transports.filter(({ sign }) => sign !== 'bleRemote') : transports
    }
    return sendByTransports(
      thing,
      params,
      { about, isQuestion: Boolean(customHandler) },
      {
        findTransports: pick,
        send: (transport, target, rest, press) =>
          OperatorUtils.sendBy(transport, target, rest, { LAN, customHandler, timeOut, merge, press }),
        noTransport: { error: -3, msg: 'no transport reaches the device' },
      },
    )
  },

  /** Sends a command over this transport only. Never rejects. */
  async sendBy(
    transport: Transport,
    thing: Device,
    params: Params,
    { merge, ...options }: Pick<Command, 'LAN' | 'customHandler' | 'timeOut' | 'press'> & { merge?: boolean } = {},
  ): Promise<Result> {
    try {
      const onAccepted = merge === false ? ignore : updateRecord
      return await sendOverTransport(transport, { thing, params: { ...params }, update: onAccepted, ...options })
    } catch (error) {
      LogUtil.error(`OperatorUtils ${transport.sign} ${thing.deviceid}: ${(error as Error)?.message}`)
      return { error: (error as Result)?.error || WsErrors.ERROR_BLE.error }
    }
  },

  /** Like `handle`; the phone vibrates when the device has accepted. */
  async handleWithVibrate(thing: Device, ...rest: any[]): Promise<Result> {
    const result = await OperatorUtils.handle(thing, ...(rest as [Params]))
    if (result.error === 0) VibrateManager.getInstance().vibrate(thing)
    return result
  },

  /** Sends a command through the cloud only. */
  handleWsDeviceOperator: (
    thing: Device,
    params: Params,
    customHandler?: ReplyHandler,
    options: { timeOut?: number } = {},
  ) => OperatorUtils.sendBy(getTransport('wifi')!, thing, params, { customHandler, ...options }),

  /** Tells a device to update its firmware. Throws the reply if it is a failure. */
  async handleDeviceUpgradeOperator(thing: Device, params: Params, timeout = upgradeTimeout): Promise<Result> {
    return orFail(sendRequest(new WsUpgradeRequest(thing, params, currentUserStore.apikey, timeout), thing.deviceid))
  },
  /** Sends params in the older form that cameras need. Throws the reply if it is a failure. No page uses it. */
  async handleCameraOfferOperator(thing: Device, params: Params): Promise<Result> {
    return orFail(sendRequest(new WsUpdateRequestLegacy(thing, params, currentUserStore.apikey), thing.deviceid))
  },

  hanldeGroupOperator: (group: DeviceGroup, params: Params, merge?: boolean): Promise<Result> =>
    commandGroup(group, params, {
      sendToMember: (member, own) => OperatorUtils.handle(member, own, null, null, null, { groupAble: true, merge }),
      update: merge === false ? ignore : updateRecord,
    }),

  /** Shows the user how a command has ended. */
  intereptorRespnose,
}

/** Throws the reply if it is a failure. */
async function orFail(sending: Promise<Result>): Promise<Result> {
  const reply = await sending
  if (reply.error !== 0) throw reply
  return reply
}

type Send = typeof OperatorUtils.handle

/** Makes `sendParams` and `sendParamsWithVibrate`. `merge` false: the params aren't written into the record. */
const sendAndMerge =
  (handle: Send) =>
  async (thing: Device, params: Params, merge = true): Promise<Result> => {
    const result = await (merge ? handle(thing, params) : handle(thing, params, null, null, null, { merge }))
    if (result?.error !== 0) throw result
    if (merge && isSavedByCloud(params) && !thing.groupThing) Object.assign(thing.params, params) // each member of a group keeps its own
    return result
  }
/** Sends params to a device and, once it has accepted them, writes them into the device's record. Throws if it fails. */
export const sendParams = sendAndMerge((...args) => OperatorUtils.handle(...args))
export const sendParamsWithVibrate = sendAndMerge((...args) => OperatorUtils.handleWithVibrate(...args))

/** The device type (`uiid`) whose groups have their state in `protocol`. */
const groupedSocket = 11
/** One value of a device's state. For some groups that is only in the `protocol` object. */
export function getTheParam<Value>(thing: Device, key: string, fallback: Value): Value {
  const { groupThing, uiid, protocol, params } = thing
  if (groupThing && uiid === groupedSocket && operatorWorld.isSupportGroupControl(thing) && key in protocol)
    return protocol.getReported(key)
  return key in params ? params[key] : fallback
}
