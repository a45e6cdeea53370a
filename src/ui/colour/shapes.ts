import { clockAngle, onCircle } from '../sliders/circle'
import type { Point } from '../sliders/Drag'
import { clamp } from '../sliders/steps'
import type { Hsv } from './colour'

export interface Area {
  width: number
  height: number
}

/** Maps the values of a picker to points of its picture, and back. */
export interface Shape<V> {
  valueAt(point: Point, area: Area): V
  placeOf(value: V, area: Area): Point
  /** Whether a touch at this point is meant for the picture; by default every touch is. */
  holds?(point: Point, area: Area): boolean
  /** The value after a key press to the right or up. */
  stepped(value: V, right: number, up: number): V
  /** The value after a swipe with a phone's screen reader: a larger step, to the next colour and not to a shade. */
  leapt(value: V, by: number): V
  /** The value changes only sideways. A finger that moves up or down scrolls the page, even from the cursor. */
  isLine?: boolean
}

const middle = ({ width, height }: Area): Point => ({ x: width / 2, y: height / 2 })
/** Converts a place between two margins (`inset`) to a part from 0 to 1. `fromPart` is the reverse. */
const toPart = (at: number, inset: number, length: number): number => clamp((at - inset) / (length - 2 * inset), 0, 1)
const fromPart = (part: number, inset: number, length: number): number => inset + part * (length - 2 * inset)

const hueStep = 5
const shadeStep = 0.05
/** Turns a hue by this many steps; ±Infinity leads to 0. */
const turnHue = (h: number, by: number): number => (Number.isFinite(by) ? (h + by * hueStep + 360) % 360 : 0)
/** In full brightness, as touches choose colours: a lamp that has reported none would stay dark. */
const stepHsv = ({ h, s }: Hsv, right: number, up: number): Hsv => ({
  h: turnHue(h, right),
  s: clamp(s + up * shadeStep, 0, 1),
  v: 1,
})
const hueLeap = 30
const leapHsv = ({ h, s }: Hsv, by: number): Hsv => ({ h: (h + by * hueLeap + 360) % 360, s: s || 1, v: 1 })

/** All hues from left to right, paler towards the bottom. The cursor stays inside: `inset` is half of it. */
export const huePlane = (inset: number): Shape<Hsv> => ({
  valueAt: ({ x, y }, { width, height }) => ({
    h: 360 * toPart(x, inset, width),
    s: 1 - toPart(y, inset, height),
    v: 1,
  }),
  placeOf: ({ h, s }, { width, height }) => ({ x: fromPart(h / 360, inset, width), y: fromPart(1 - s, inset, height) }),
  stepped: stepHsv,
  leapt: leapHsv,
})

/** A straight slider across the middle of the picture, from 0 at its left end to `max`, or the other way round. */
export const line = (inset: number, max = 100, reverse = false): Shape<number> => ({
  valueAt({ x }, { width }) {
    const at = toPart(x, inset, width)
    return (reverse ? 1 - at : at) * max
  },
  placeOf(value, area) {
    const at = clamp(value / max, 0, 1)
    return { x: fromPart(reverse ? 1 - at : at, inset, area.width), y: area.height / 2 }
  },
  leapt: (value, by) => clamp(value + by * (max / 20), 0, max),
  stepped: (value, right, up) => clamp(value + ((reverse ? -right : right) + up) * (max / 100), 0, max),
  isLine: true,
})

/** All hues around a disk, white in the middle. */
export const hueDisk = (inset: number): Shape<Hsv> => {
  const radius = ({ width, height }: Area) => Math.min(width, height) / 2 - inset
  return {
    valueAt(point, area) {
      const from = middle(area)
      const distance = Math.hypot(point.x - from.x, point.y - from.y)
      return { h: clockAngle(point, from), s: clamp(distance / radius(area), 0, 1), v: 1 }
    },
    placeOf: ({ h, s }, area) => onCircle(middle(area), s * radius(area), h),
    stepped: stepHsv,
    leapt: leapHsv,
  }
}

/** Sizes of a ring picker: its indicator, and the circle on which the middle of the indicator moves. */
export function ringMeasures(size: number, getPickerPadding: (indicator: number) => number = () => 0) {
  const indicator = (40 / 255) * size
  const padding = getPickerPadding(indicator)
  return { indicator, padding, preview: size / 2, radius: size / 2 - indicator / 3 - padding }
}

/** All hues on a ring, in full colour. */
export const hueRing = (getPickerPadding?: (indicator: number) => number): Shape<Hsv> => ({
  valueAt: (point, area) => ({ h: clockAngle(point, middle(area)), s: 1, v: 1 }),
  placeOf: ({ h }, area) => onCircle(middle(area), ringMeasures(area.width, getPickerPadding).radius, h),
  holds({ x, y }, area) {
    const { indicator, radius } = ringMeasures(area.width, getPickerPadding)
    const from = middle(area)
    return Math.abs(Math.hypot(x - from.x, y - from.y) - radius) < indicator // touches in the middle belong to the controls there
  },
  stepped: ({ h }, right, up) => ({ h: turnHue(h, right + up), s: 1, v: 1 }),
  leapt: leapHsv,
})
