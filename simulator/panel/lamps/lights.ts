import type { Params } from '../../world/types'

/** The light of a lamp, as the panel draws it. */
export interface Light {
  isOn: boolean
  /** 0 to 1. */
  strength: number
  /** A CSS colour, or several that the lamp shows one after the other. */
  color: string | string[]
}
/** Functions that compute a lamp's light from its params, by device type. Each family of lamps has a file here. */
export type LampLooks = Record<number, (params: Params) => Light>

export const rgb = (r: unknown, g: unknown, b: unknown): string => `rgb(${Number(r)} ${Number(g)} ${Number(b)})`
export const hsv = (hue: number, saturation: number): string => `hsl(${hue} 100% ${100 - saturation / 2}%)`
/** Returns a white from warm (0) to cold (100). */
export const white = (cold: number): string => `color-mix(in srgb, #9cc2ff ${Math.min(cold, 100)}%, #ffab4d)`

const isOn = ({ switch: word, state }: Params): boolean => (word ?? state) === 'on'
/** A white lamp whose brightness is this param. */
const whiteLamp =
  (key: string, maxValue = 100): LampLooks[number] =>
  (params) => ({ isOn: isOn(params), strength: params[key] / maxValue, color: white(params['colorTemp'] ?? 30) })

/** A lamp with a cold and a warm light. */
const twoWhites: LampLooks[number] = (params) => {
  const [cold, warm] = [Number(params['channel0']), Number(params['channel1'])]
  return {
    isOn: isOn(params),
    strength: (Math.max(cold, warm) || 255) / 255,
    color: white((100 * cold) / (cold + warm || 1)),
  }
}

/** The colours of a changing light. */
const partyColors = ['#ff4d6d', '#ffd23f', '#3bceac', '#7a5cff']
/** The light of a scene whose brightness isn't known. */
const sceneLight = (color: string | string[]) => ({ strength: 0.8, color })
/** A Zigbee lamp. `ltype` names its scene; "normal" is its plain light. */
const zigbeeLamp: LampLooks[number] = (params) => {
  const { ltype, colorMode, hue, saturation, rgbBrightness, cctBrightness, brightness, colorTemp } = params
  const values = ltype === 'normal' ? undefined : params[ltype]
  if (values?.rgb)
    return {
      isOn: isOn(params),
      strength: values.br / 100,
      color: values.rgb.map((one: number[]) => rgb(one[0], one[1], one[2])),
    }
  if (values) return { isOn: isOn(params), strength: values.br / 100, color: white(values.ct) }
  if (colorMode === 'rgb') return { isOn: isOn(params), strength: rgbBrightness / 100, color: hsv(hue, saturation) }
  return { isOn: isOn(params), strength: (cctBrightness ?? brightness) / 100, color: white(colorTemp) }
}

/** The light of most other lamps, by device type. */
const looks: LampLooks = {
  16: whiteLamp('bright', 20),
  22: (params) => {
    // colour bulb
    const { zyx_mode: mode = 2, channel2, channel3, channel4 } = params
    if (mode === 1) return { isOn: isOn(params), strength: 1, color: rgb(channel2, channel3, channel4) }
    return mode === 2 ? twoWhites(params) : { isOn: isOn(params), ...sceneLight(mode === 5 ? partyColors : white(20)) }
  },
  36: whiteLamp('bright'),
  42: (params) => {
    // bed lamp
    const { light_type: type, mode, bright, temperatureClass, colorR, colorG, colorB } = params
    if (type === 1) return { isOn: isOn(params), strength: 1, color: rgb(colorR, colorG, colorB) }
    if (type === 3) return { isOn: isOn(params), ...sceneLight(mode === 8 ? partyColors : white(10)) }
    return { isOn: isOn(params), strength: bright / 100, color: white([50, 100, 50, 0][temperatureClass]!) }
  },
  45: twoWhites,
  51: whiteLamp('bright'),
  52: twoWhites,
  57: whiteLamp('channel0', 255),
  103: (params) => {
    // network lamp
    const { br, ct } = params[params['ltype']] ?? params['white']
    return { isOn: isOn(params), strength: br / 100, color: white(ct) }
  },
  201: whiteLamp('bright'),
  1257: whiteLamp('brightness'),
  1258: whiteLamp('brightness'),
  3258: zigbeeLamp,
  7008: zigbeeLamp,
  7009: zigbeeLamp,
}

export default looks
