import type { Result } from '../../core/result'
import type { Thing } from '../../things/model/Thing'
import type { Road as Sign, Params } from '../../things/templates/template'
import type { WsRequest } from '../socket/requests'

export type { Sign }
export const WebSocket: Sign = 'wifi'
export const LAN: Sign = 'mdns'
export const BleConnect: Sign = 'ble'

export type CreateRequest = new (thing: Thing, params: Params, selfApikey: string, timeOut?: number) => WsRequest

/** One command on its way to a device. */
export interface Command {
  thing: Thing
  /** A copy for each attempt: a road may take out what is meant for itself. */
  params: Params
  /** Path of the command on the device's own interface; without it the local network isn't used. */
  LAN?: string
  timeOut?: number
  /** Gets the reply in place of the thing. */
  customHandler?: ((reply: any) => void) | null
  /** Over Bluetooth a device takes other requests too, not just an update of its state. */
  customRequest?: CreateRequest
  /** Writes into the thing what the device has accepted. */
  update(thing: Thing, params: Params): void
}

/** A way to a device. Every command ends with a result, and a failed one leaves the thing as it was. */
export interface Road {
  sign: Sign
  /** Whether it can be taken right now. */
  condition(thing: Thing, LAN?: unknown): boolean
  send(command: Command): Promise<Result>
}

const roads = new Map<Sign, Road>()
export const getRoad = (sign: string): Road | undefined => roads.get(sign as Sign)
export const addRoad = (road: Road): void => void roads.set(road.sign, road)
