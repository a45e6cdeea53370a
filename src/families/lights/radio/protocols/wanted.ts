import type { Params } from '../../../../things/templates/template'
import type { Rgb } from '../../../../ui/colour/colour'
import type { Last } from '../../shared/LastValues'

/** What scenes, timers and pages want of a lamp, whatever its type. */
export interface Wanted {
  switch?: string
  bright?: number
  colorTemp?: number
  color?: Rgb
  lightMode?: string
  scene?: number
}

const readNumber = (value: unknown): number | undefined =>
  typeof value === 'number' && Number.isFinite(value) ? value : undefined

/** A number in words counts for nothing, as the lamps have it. */
export function readWanted(params: Params): Wanted {
  const { colorR, colorG, colorB, lightMode } = params
  const r = readNumber(colorR)
  return {
    switch: params['switch'],
    bright: readNumber(params['bright']),
    colorTemp: readNumber(params['colorTemp']),
    color: r === undefined ? undefined : { r, g: readNumber(colorG) ?? 0, b: readNumber(colorB) ?? 0 },
    lightMode: lightMode || undefined,
    scene: readNumber(params['scene']),
  }
}

/** Light, modes and presets end each other; on and off leave them as they are. */
export function toLast({ bright, colorTemp, color, lightMode, scene }: Wanted): Partial<Last> {
  const isPlain = (bright ?? colorTemp ?? color) !== undefined
  return {
    ...(bright !== undefined && { bright }),
    ...(colorTemp !== undefined && { colorTemp, shining: 'white' }),
    ...(color && { color, shining: 'color' }),
    ...((isPlain || lightMode || scene !== undefined) && { mode: lightMode ?? '', scene: scene ?? -1 }),
  }
}
