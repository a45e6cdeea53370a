import type { Params } from '../../../../things/templates/template'

/** The value of `colorTemp` until the LED strip has shown a white for the first time. */
export const firstMount = 'first-mount'

/** The state of an LED strip until it reports another one. */
const initialState = {
  switch: 'off',
  mode: 1,
  bright: 50,
  colorR: 255,
  colorG: 0,
  colorB: 0,
  colorTemp: firstMount as number | typeof firstMount,
  rhythmMode: 0,
  rhythmSensitive: 50,
  lineSequence: null as string | null,
  icType: '', // the kind of chip that drives the LEDs
  icNumber: '' as number | string, // the number of LEDs
}
/** The params of an LED strip, with a speed and a brightness for each scene. */
export type BeltState = typeof initialState & { [tempo: `speed${number}` | `bright${number}`]: number }

const firstScene = 6
/** Speed and brightness of the scenes 6 to 30 in a new LED strip. */
const tempos = [
  [20, 60], [30, 70], [70, 50], [40, 50], [40, 60], [30, 30], [30, 50], [50, 70], [40, 50], [40, 40],
  [50, 50], [70, 60], [50, 50], [50, 70], [60, 60], [60, 70], [30, 60], [50, 60], [60, 60], [30, 50],
  [40, 50], [50, 50], [50, 50], [50, 50], [50, 50],
] as const // prettier-ignore

/** The params for the speed and brightness of a mode; they end in two digits, such as "speed06". */
export const getTempoKeys = (mode: number) => {
  const suffix = String(mode).padStart(2, '0') as `${number}`
  return { speed: `speed${suffix}`, bright: `bright${suffix}` } as const
}
/** Speed and brightness of a mode under the strip's own keys. */
export function toTempo(mode: number, speed?: number, bright?: number): Params {
  const keys = getTempoKeys(mode)
  return { ...(speed !== undefined && { [keys.speed]: speed }), ...(bright !== undefined && { [keys.bright]: bright }) }
}

export const createBeltState = (): BeltState => ({
  ...initialState,
  ...Object.assign({}, ...tempos.map(([speed, bright], index) => toTempo(firstScene + index, speed, bright))),
})

/**
 * The modes below 6: a colour from the ring or the disk of the older page, white from warm to cold, a single white, music,
 * and a scene of the user. The built-in scenes are 6 and above.
 */
export const beltModes = { ring: 0, disk: 1, warmth: 2, white: 3, rhythm: 4, own: 5 } as const
