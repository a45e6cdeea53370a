import { type Rgb, rgbToHex, temperatureColor } from '../../../ui/colour/colour'
import type { Light } from '../../../ui/sliders/Lamp'
import { clamp } from '../../../ui/sliders/steps'
import type { Params } from '../../../things/templates/template'

/** What of a light is set at once; a shortcut brings its brightness along. */
export interface Change<V> {
  /** In the device's own measure. */
  brightness?: number
  value?: V
}

/** White or colour as a light has it: what it shows, and the params of each change. */
export interface Tab<V> {
  /** In the device's own measure; `range` names its ends where they aren't 1 and 100. Absent where it can't be set. */
  brightness?: number
  range?: readonly [least: number, most: number]
  /** A white from warm (0) to cold (100), or a colour. Absent where only the brightness can be set. */
  value?: V
  /** It is one of three whites, and no other. */
  isOneOfThree?: boolean
  /** `shown` is all that the page shows with the change in it, for devices that want everything at once. */
  toParams(change: Change<V>, shown: Required<Change<V>>): Params
  /** Turns the light to this kind, in the values that it had before. Without it the tab only shows its controls. */
  choose?(): Params
}
export interface Tabs {
  white?: Tab<number>
  color?: Tab<Rgb>
}
export type TabName = keyof Tabs

/** What a finger has set, and on which tab. */
export interface Setting extends Change<any> {
  tab: TabName
}

export const getRange = ({ range = [1, 100] }: Pick<Tab<any>, 'range'>): readonly [number, number] => range
/** Percent of the most that the device can. */
export const toPercent = (tab: Tab<any>, brightness: number): number =>
  clamp(Math.round((100 * brightness) / getRange(tab)[1]), 1, 100)
export const fromPercent = (tab: Tab<any>, percent: number): number => {
  const [least, most] = getRange(tab)
  return Math.max(least, Math.round((most * percent) / 100))
}

/** Both kinds of light as they are on the page: the device's own, and over it what the finger has set. */
export function getShown(tabs: Tabs, tab: TabName, held?: Setting): Required<Change<any>> {
  const { range, value } = tabs[tab] ?? {}
  const { brightness = getRange({ range })[1] } = tabs[tab] ?? {}
  return { brightness, value, ...(held?.tab === tab && held) }
}

const usualWhite = 40

export function toLight(tabs: Tabs, tab: TabName, held?: Setting): Light {
  const { brightness, value = usualWhite } = getShown(tabs, tab, held)
  const color = tab === 'color' ? rgbToHex(value.r, value.g, value.b) : temperatureColor(value)
  return { brightness: toPercent(tabs[tab]!, brightness), color }
}

const far = (from: unknown, to: unknown): number => {
  if (to === undefined) return 0
  if (from === undefined) return Infinity
  if (typeof from === 'number') return Math.abs(from - (to as number))
  return Math.max(...(['r', 'g', 'b'] as const).map((part) => Math.abs((from as Rgb)[part] - (to as Rgb)[part])))
}
export const distance = (from: Setting, to: Setting): number =>
  from.tab === to.tab ? Math.max(far(from.brightness, to.brightness), far(from.value, to.value)) : Infinity
/** The same for a light that counts its brightness in another way: what is near is near in percent. */
export function distanceIn(tabs: Tabs): typeof distance {
  const inPercent = ({ brightness, ...setting }: Setting): Setting =>
    brightness === undefined ? setting : { ...setting, brightness: toPercent(tabs[setting.tab]!, brightness) }
  return (from, to) => distance(inPercent(from), inPercent(to))
}
/** Brightness and colour that are set one after the other go together. */
export const join = (before: Setting, next: Setting): Setting =>
  before.tab === next.tab ? { ...before, ...next } : next
