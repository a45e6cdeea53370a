import type { Params } from '../../../../things/templates/template'
import type { Rgb } from '../../../../ui/colour/colour'
import type { Last } from '../../shared/LastValues'

/** The light that a scene, a timer or a page asks for, in the same form for all types of lamps. */
export interface WantedLight {
  switch?: string
  bright?: number
  colorTemp?: number
  color?: Rgb
  /** The name of one of the lamp's modes. */
  lightMode?: string
  /** The number of a preset that the lamp stores. */
  scene?: number
}

const readNumber = (value: unknown): number | undefined =>
  typeof value === 'number' && Number.isFinite(value) ? value : undefined

/** Reads the light from plain params. Numbers that are stored as texts are ignored, as the lamps do. */
export function readWanted(params: Params): WantedLight {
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

/** The values to remember after a command. Plain light, a mode and a preset replace each other. */
export function toLast({ bright, colorTemp, color, lightMode, scene }: WantedLight): Partial<Last> {
  const isPlain = (bright ?? colorTemp ?? color) !== undefined
  return {
    ...(bright !== undefined && { bright }),
    ...(colorTemp !== undefined && { colorTemp, shining: 'white' }),
    ...(color && { color, shining: 'color' }),
    ...((isPlain || lightMode || scene !== undefined) && { mode: lightMode ?? '', scene: scene ?? -1 }),
  }
}
