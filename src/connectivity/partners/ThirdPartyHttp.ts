import type { Params } from '../device'
import { request, send } from '../http/request'

/** The clouds of other makers whose devices can stand in a home, as ours calls them. */
export const PLATFORM_TYPE = {
  HUE: 'hue',
  YEE_LIGHT: 'yeelight',
  SMART_THINGS: 'smartthings',
  MIDEA: 'midea',
  EXVIZ: 'ezviz',
  ALEXA: 'alexa',
} as const
export type PlatformType = (typeof PLATFORM_TYPE)[keyof typeof PLATFORM_TYPE]

interface Asked {
  thirdparty: PlatformType
  /** A list as JSON text. */
  deviceids: string
}
interface PartnerStates {
  devices?: { deviceid: string; params: Params }[]
}

const states = {
  first: request<Asked, PartnerStates>({ method: 'GET', path: 'GET_THIRDPARTY_DEVICES_STATUS' }),
  second: request<Asked, PartnerStates>({ method: 'GET', path: 'QUERY_THURDPARTY_DEVICES_STATUS' }),
}

export const ThirdPartyHttp = {
  /** How devices stand in their maker's cloud, which doesn't tell ours of each change. */
  getThirdpartyDevicesStatus: (thirdparty: PlatformType, ...ids: readonly string[]) =>
    send(thirdparty === PLATFORM_TYPE.YEE_LIGHT ? states.second : states.first, {
      thirdparty,
      deviceids: JSON.stringify(ids),
    }),
}
