import { type DragSender, useDragSender } from '../../../../things/kits/pacer/DragSender'
import type { Thing } from '../../../../things/model/Thing'
import type { Params } from '../../../../things/templates/template'
import type { Rgb } from '../../../../ui/colour/colour'
import { getPace } from '../../linked/getPace'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from './BELT_PROTOCOL'
import { beltModes } from './state'

/** Plain light that the user is setting: its mode, and the changed values. */
export interface BeltLight {
  mode: number
  color?: Rgb
  temperature?: number
  bright?: number
}

type Belt = RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL
/** The params that set this light. */
export function toLightParams(belt: Belt, { mode, color, temperature, bright }: BeltLight): Params {
  const isRing = mode === beltModes.ring
  const getBrightParams = (value: number): Params => {
    if (mode === beltModes.white) return belt.getWDiskBrightParams(value)
    if (mode === beltModes.warmth) return belt.getCCTDiskBrightParams(value)
    return isRing ? belt.getColorWheelBrightParams(value) : belt.getColorDiskBrightParams(value)
  }
  return {
    ...(color && (isRing ? belt.getColorWheelParams(color) : belt.getColorDiskParams(color))),
    ...(temperature !== undefined && belt.getCCTDiskColorTempParams(temperature)),
    ...(bright !== undefined && getBrightParams(bright)),
  }
}

const difference = (from: number | undefined, to: number | undefined) =>
  to === undefined ? 0 : Math.abs((from ?? Infinity) - to)
/** How far apart two lights are; steps that are too small aren't sent. */
function distance(from: BeltLight, to: BeltLight): number {
  if (from.mode !== to.mode) return Infinity
  const parts = (['r', 'g', 'b'] as const).map((part) => difference(from.color?.[part], to.color?.[part]))
  return Math.max(...parts, difference(from.temperature, to.temperature), difference(from.bright, to.bright))
}

/** Sends the values of sliders and colour fields to an LED strip while the user moves them. */
export const useBeltDrag = (thing: Thing, belt: Belt): DragSender<BeltLight> =>
  useDragSender<BeltLight>({
    thing,
    pace: getPace(thing),
    distance,
    join: (before, next) => (before.mode === next.mode ? { ...before, ...next } : next),
    toParams: (light) => toLightParams(belt, light),
  })

/** The belt's light, with the user's present change on top. */
export function getShownLight(belt: Belt, held?: BeltLight): Required<BeltLight> {
  const { mode, color, temperature, bright } = belt
  return { mode, color, temperature, bright, ...held }
}
