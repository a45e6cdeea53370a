import { observable, runInAction } from 'mobx'
import type { Result } from '../../core/result'
import type { Device, Params, Sign } from '../device'
import type { WsRequest } from '../socket/requests'
import { WsErrors } from '../socket/wsErrors'
import { awaitReport } from './awaitedCommands'
import type { Press } from './presses'
import { operatorWorld } from './operatorWorld'

export type { Sign }
/** The names by which other files mean two of the transports: the cloud and the local network. */
export const WebSocket: Sign = 'wifi'
export const LAN: Sign = 'mdns'
/** A Bluetooth connection. No page uses it. */
export const BleConnect: Sign = 'ble'

/** A class of requests to a device, such as `WsUpdateRequest`. */
export type CreateRequest = new (thing: Device, params: Params, selfApikey: string, timeOut?: number) => WsRequest

/** One command on its way to a device. */
export interface Command {
  thing: Device
  /** A copy for each attempt, which the transport may change. */
  params: Params
  /** The command's path on the local network, which isn't used without it. */
  LAN?: string
  timeOut?: number
  /** Gets the reply. The device's state isn't updated then. */
  customHandler?: ((reply: any) => void) | null
  /** The class that makes the request, for one over Bluetooth that doesn't update the device's state. */
  customRequest?: CreateRequest
  /** Shows whether the command may still be sent, or a newer one has replaced it. */
  press?: Press
  /** Takes over the params that the device has accepted. */
  update(thing: Device, params: Params): void
}

/** A way to reach devices, such as the cloud or Bluetooth. */
export interface Transport {
  /** Its name in the records of device types, such as "mdns" for the local network. */
  sign: Sign
  /** Whether this device can be reached this way. */
  condition(thing: Device, LAN?: unknown): boolean
  /** Whether it can send at this moment. Always true if missing. */
  isOpen?(): boolean
  /** Sends a command. Resolves also after a failure, with an `error`. */
  send(command: Command): Promise<Result>
}

/** Errors that mean that the device hasn't received the command, so that it can be sent another way. */
const notReceivedErrors: readonly number[] = [
  WsErrors.ERROR_MDNS_SERVICE_IS_NULL.error,
  WsErrors.ERROR_MDNS_NO_ADDRESS.error,
  WsErrors.ERROR_MDNS_UNREACHED.error,
  WsErrors.ERROR_MDNS_STRANGER.error,
  WsErrors.ERROR_ENCRYPT.error,
]
/** Whether a result means that the device hasn't received the command. */
export const isNotReceived = ({ error }: Result): boolean => notReceivedErrors.includes(error)

/** Whether the cloud saves the params as the device's state. A preview, a search or a password isn't saved. */
export const isSavedByCloud = (params: Params): boolean => !params['NO_SAVE_DB']

/** The device that a command is for: the sub-device in `subDevId`, if there is one. That param is removed. */
export function addressed({ thing, params }: Pick<Command, 'thing' | 'params'>): Pick<Command, 'thing' | 'params'> {
  const { subDevId, ...rest } = params
  return subDevId ? { thing: operatorWorld.findDeviceEntityById(subDevId) ?? thing, params: rest } : { thing, params }
}

/** The params that this device may get. Undefined if what is wired to the device forbids the command. */
export const guard = ({ protocol }: Device, params: Params): Params | undefined =>
  protocol?.guard ? protocol.guard(params) : params

/** Sends a command over one transport. Resolves with the answer, or when the device reports the wished state. */
export async function sendOverTransport(transport: Transport, given: Command): Promise<Result> {
  const { thing, params: wish } = addressed(given)
  const params = guard(thing, wish)
  if (!params) return { ...WsErrors.ERROR_OTHER_WORK }
  const { subDevId } = given.params
  const { press } = given
  let isReported = false
  const update: Command['update'] = (target, accepted) => {
    if (!isSavedByCloud(params)) return
    if (!isReported && !press?.isOvertaken) return given.update(target, accepted)
    // a part of it may still count, or the device was switched by hand since its report
    if (!press?.newer) void operatorWorld.readAgain(target, Object.keys(accepted))
  }
  const asked = params === wish ? given.params : subDevId ? { subDevId, ...params } : params
  const command: Command = { ...given, params: asked, update }
  if (command.customHandler || !Object.keys(params).length) return transport.send(command)
  const { reported, end } = awaitReport(thing.deviceid, params)
  const answer = transport.send(command)
  // after another press the report may belong to that
  const isDone = reported.then((result) => {
    isReported = true
    return press?.changedBy.length ? answer : result
  })
  return Promise.race([answer, isDone]).finally(end)
}

/** All transports. Observable, so that a waiting command notices a new one. */
const transports = observable.map<Sign, Transport>({}, { deep: false })
export const getTransport = (sign: string): Transport | undefined => transports.get(sign as Sign)
/** Whether a transport can send at this moment. */
export const isOpen = (transport: Transport): boolean => transport.isOpen?.() ?? true
/** The transports by which a device can be reached. Those that can't send now only count if there is no other. */
export function findTransports(signs: readonly string[], thing: Device, LAN?: string): Transport[] {
  const all = signs
    .map(getTransport)
    .filter((transport): transport is Transport => Boolean(transport?.condition(thing, LAN)))
  const open = all.filter(isOpen)
  return open.length ? open : all
}
export const addTransport = (transport: Transport): void =>
  runInAction(() => void transports.set(transport.sign, transport))
