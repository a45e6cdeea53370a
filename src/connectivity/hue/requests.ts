import { bridgeTimeout } from '../../core/config/lan'
import type { Params } from '../device'
import { DeviceLanHttp, LanRequestDispatcher } from '../lan/LanHttpClient'

/** A bridge, its address, and the user's registration there. */
export interface BridgeAccess {
  /** Also identifies the bridge's certificate, so that another device at its address doesn't get `userName`. */
  bridgeId: string
  ip: string
  userName: string
}
export interface HueLight extends Params {
  uniqueid: string
  state: Params
}
export type HueAnswer = { success?: Params; error?: Params }[]

const getLightsUrl = ({ ip, userName }: BridgeAccess): string => `https://${ip}/api/${userName}/lights`
/** Options for requests to the bridge: the id in its certificate, and the timeout. */
const toPeer = ({ bridgeId }: BridgeAccess) => ({ peer: bridgeId.toLowerCase(), timeout: bridgeTimeout })

/** The bridge's lights, by their numbers. Fails if the bridge doesn't know the user. */
export async function getDevicesState(access: BridgeAccess): Promise<Record<string, HueLight>> {
  const lights = await LanRequestDispatcher.get('LAN', { url: getLightsUrl(access), ...toPeer(access) })
  if (Array.isArray(lights) || typeof lights !== 'object') throw new Error('the bridge tells no lights')
  return lights
}
/** `light` is its number at the bridge. */
export const setDeviceState = (access: BridgeAccess, light: string, state: Params): Promise<HueAnswer> =>
  DeviceLanHttp.put(`${getLightsUrl(access)}/${light}/state`, state, toPeer(access))
