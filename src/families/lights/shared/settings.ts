import { type Rgb, rgbToHex, temperatureColor } from '../../../ui/colour/colour'
import type { Light } from '../../../ui/sliders/Lamp'
import { clamp } from '../../../ui/sliders/steps'
import type { Params } from '../../../things/templates/template'

/** One change of a light; a shortcut also sets its brightness. */
export interface Change<V> {
  /** In the device's own unit. */
  brightness?: number
  value?: V
}

/** The white or the colour of a light: its present values, and the params of each change. */
export interface Tab<V> {
  /** In the device's own unit. Undefined if it can't be set. */
  brightness?: number
  /** The lowest and the highest brightness; 1 and 100 by default. */
  range?: readonly [least: number, most: number]
  /** A white from warm (0) to cold (100), or a colour. Undefined if only the brightness can be set. */
  value?: V
  /** The lamp has three whites only. */
  isOneOfThree?: boolean
  /** `shown` has all values including the change, for devices that need them together. */
  toParams(change: Change<V>, shown: Required<Change<V>>): Params
  /** Switches the light to white or colour with its former values, for pages that have a button for that instead of tabs. */
  choose?(): Params
}
/** The white and the colour of a light, which pages show on two tabs. A light may have only one of them. */
export interface Tabs {
  white?: Tab<number>
  color?: Tab<Rgb>
}
export type TabName = keyof Tabs

/** The value that the user is setting, and on which tab. */
export interface Setting extends Change<any> {
  tab: TabName
}

export const getRange = ({ range = [1, 100] }: Pick<Tab<any>, 'range'>): readonly [number, number] => range
/** Percent of the device's highest brightness. */
export const toPercent = (tab: Tab<any>, brightness: number): number =>
  clamp(Math.round((100 * brightness) / getRange(tab)[1]), 1, 100)
export const fromPercent = (tab: Tab<any>, percent: number): number => {
  const [least, most] = getRange(tab)
  return Math.max(least, Math.round((most * percent) / 100))
}

/** White and colour as the page shows them: the device's values, with the user's present change on top. */
export function getShown(tabs: Tabs, tab: TabName, held?: Setting): Required<Change<any>> {
  const { range, value } = tabs[tab] ?? {}
  const { brightness = getRange({ range })[1] } = tabs[tab] ?? {}
  return { brightness, value, ...(held?.tab === tab && held) }
}

/** The white that is shown for lights that don't report theirs; from warm (0) to cold (100). */
const defaultWhite = 40

/** The colour and brightness of the drawn lamp. */
export function toLight(tabs: Tabs, tab: TabName, held?: Setting): Light {
  const { brightness, value = defaultWhite } = getShown(tabs, tab, held)
  const color = tab === 'color' ? rgbToHex(value.r, value.g, value.b) : temperatureColor(value)
  return { brightness: toPercent(tabs[tab]!, brightness), color }
}

const difference = (from: unknown, to: unknown): number => {
  if (to === undefined) return 0
  if (from === undefined) return Infinity
  if (typeof from === 'number') return Math.abs(from - (to as number))
  return Math.max(...(['r', 'g', 'b'] as const).map((part) => Math.abs((from as Rgb)[part] - (to as Rgb)[part])))
}
/** How far apart two settings are; steps that are too small aren't sent. */
export const distance = (from: Setting, to: Setting): number =>
  from.tab === to.tab
    ? Math.max(difference(from.brightness, to.brightness), difference(from.value, to.value))
    : Infinity
/** Like `distance`, but compares brightnesses in percent, whatever the light's unit. */
export function distanceIn(tabs: Tabs): typeof distance {
  const inPercent = ({ brightness, ...setting }: Setting): Setting =>
    brightness === undefined ? setting : { ...setting, brightness: toPercent(tabs[setting.tab]!, brightness) }
  return (from, to) => distance(inPercent(from), inPercent(to))
}
/** Joins a brightness and a colour that are set one after the other into one command. */
export const join = (before: Setting, next: Setting): Setting =>
  before.tab === next.tab ? { ...before, ...next } : next
