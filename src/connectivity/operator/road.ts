import { observable, runInAction } from 'mobx'
import type { Result } from '../../core/result'
import type { Device, Params, Sign } from '../device'
import type { WsRequest } from '../socket/requests'
import { WsErrors } from '../socket/wsErrors'
import { awaitReport } from './awaitedCommands'
import type { Press } from './presses'
import { operatorWorld } from './operatorWorld'

export type { Sign }
export const WebSocket: Sign = 'wifi'
export const LAN: Sign = 'mdns'
/** No page uses it. */
export const BleConnect: Sign = 'ble'

export type CreateRequest = new (thing: Device, params: Params, selfApikey: string, timeOut?: number) => WsRequest

/** One command on its way to a device. */
export interface Command {
  thing: Device
  /** A copy for each attempt: a road may take out what is meant for itself. */
  params: Params
  /** Path of the command on the device's own interface; without it the local network isn't used. */
  LAN?: string
  timeOut?: number
  /** Gets the reply in place of the thing. */
  customHandler?: ((reply: any) => void) | null
  /** Over Bluetooth a device takes other requests too, not just an update of its state. */
  customRequest?: CreateRequest
  /** Tells a road that has to wait whether the command may still go out. */
  press?: Press
  /** Writes into the thing what the device has accepted. */
  update(thing: Device, params: Params): void
}

/** A way to a device. Every command ends with a result, and a failed one leaves the thing as it was. */
export interface Road {
  sign: Sign
  /** Whether it leads to the device. */
  condition(thing: Device, LAN?: unknown): boolean
  /** Whether a command can go out on it at this moment; always, unless the road says otherwise. */
  isOpen?(): boolean
  send(command: Command): Promise<Result>
}

/** Outcomes after which the device can't have heard of the command: the next road may carry it. */
const unheard: readonly number[] = [
  WsErrors.ERROR_MDNS_SERVICE_IS_NULL.error,
  WsErrors.ERROR_MDNS_NO_ADDRESS.error,
  WsErrors.ERROR_MDNS_UNREACHED.error,
  WsErrors.ERROR_MDNS_STRANGER.error,
  WsErrors.ERROR_ENCRYPT.error,
]
export const isUnheard = ({ error }: Result): boolean => unheard.includes(error)

/** Whether the cloud saves the params as the device's state. A preview, a search or a password isn't saved. */
export const isSavedByCloud = (params: Params): boolean => !params['NO_SAVE_DB']

/** A command may name a sub-device; then that one is addressed, and the name itself isn't sent. */
export function addressed({ thing, params }: Pick<Command, 'thing' | 'params'>): Pick<Command, 'thing' | 'params'> {
  const { subDevId, ...rest } = params
  return subDevId ? { thing: operatorWorld.findDeviceEntityById(subDevId) ?? thing, params: rest } : { thing, params }
}

/** The command as the device may get it, with what it is wired for now; nothing if it mustn't. Called for every command. */
export const guard = ({ protocol }: Device, params: Params): Params | undefined =>
  protocol?.guard ? protocol.guard(params) : params

/** Sends a command over one road. Ends with the answer, or when the device reports the wished state. */
export async function sendOverRoad(road: Road, given: Command): Promise<Result> {
  const { thing, params: wish } = addressed(given)
  const params = guard(thing, wish)
  if (!params) return { ...WsErrors.ERROR_OTHER_WORK }
  const { subDevId } = given.params
  const { press } = given
  const update: Command['update'] = (target, accepted) => {
    if (!isSavedByCloud(params)) return
    if (!press?.isOvertaken) return given.update(target, accepted)
    if (!press.newer) void operatorWorld.readAgain(target, Object.keys(accepted)) // a part of it still counts
  }
  const asked = params === wish ? given.params : subDevId ? { subDevId, ...params } : params
  const command: Command = { ...given, params: asked, update }
  if (command.customHandler || !Object.keys(params).length) return road.send(command)
  const { reported, end } = awaitReport(thing.deviceid, params)
  const answer = road.send(command)
  // once something else has been pressed, the report may speak of that
  const isDone = reported.then((result) => (press?.changedBy.length ? answer : result))
  return Promise.race([answer, isDone]).finally(end)
}

/** Observed: a command that waits takes a road as soon as it is there. */
const roads = observable.map<Sign, Road>({}, { deep: false })
export const getRoad = (sign: string): Road | undefined => roads.get(sign as Sign)
export const isOpen = (road: Road): boolean => road.isOpen?.() ?? true
/** The roads that lead to a device; those that are closed at this moment only where no other does. */
export function findRoads(signs: readonly string[], thing: Device, LAN?: string): Road[] {
  const all = signs.map(getRoad).filter((road): road is Road => Boolean(road?.condition(thing, LAN)))
  const open = all.filter(isOpen)
  return open.length ? open : all
}
export const addRoad = (road: Road): void => runInAction(() => void roads.set(road.sign, road))
