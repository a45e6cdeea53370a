/*
 * Describes two LED strips, uiid 33 and 59, which share their protocol, limits, timers and scenes
 * and differ in id, name and detail page. The scenes' module is imported on demand.
 */
import { onOffTimers } from '../../../things/kits/timers'
import { reuse } from '../../../things/templates/creators'
import { later } from '../../../things/templates/later'
import type { Params } from '../../../things/templates/template'
import { lightType } from '../shared/lightType'
import { LIGHT_BELT_PROTOCOL } from './LIGHT_BELT_PROTOCOL'

const common = {
  lamp: 'strip',
  protocol: {
    creator: reuse(LIGHT_BELT_PROTOCOL),
    minValue: { bright: 1, speed: 1 },
    maxValue: { bright: 100, speed: 100 },
    // Makes a whole number of text or a number: bright "50" becomes 50, and 7.9 becomes 7.
    getValueParams: (key: string, value: unknown): Params => ({ [key]: Number.parseInt(String(value), 10) }),
  },
  timers: onOffTimers,
  scenes: later(async () => (await import('./scenes')).beltScenes),
} as const

/** LED strips that are reached over Wi-Fi only. */
export default [
  lightType({ ...common, uiid: 33, name: 'RGB灯带-default', page: 'Uiid33_RGBLightBelt_DetailScreen' }),
  lightType({ ...common, uiid: 59, name: 'Light belt with music', page: 'Uiid59_LightBelt_DetailScreen' }),
]
