import { toNumber, toRecord } from '../../../core/util/outside'
import { writeNumber } from '../../../core/texts/I18n'
import { writeUnit } from '../../../core/util/words'
import { paramsOf } from '../../../things/changes/ofThing'
import { keepOrder } from '../../../things/kits/readings/format'
import type { Thing } from '../../../things/model/Thing'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'

/** Highest and lowest power, voltage and current. */
export type LimitKey = 'maxAP' | 'minAP' | 'maxV' | 'minV' | 'maxC' | 'minC'
/** Power, voltage or current. */
export type Quantity = 'AP' | 'V' | 'C'
export const quantityOf = (key: LimitKey): Quantity => key.slice(3) as Quantity
export const isMax = (key: LimitKey): boolean => key.startsWith('max')
export const units: Readonly<Record<Quantity, string>> = { AP: 'W', V: 'V', C: 'A' }

/** The values that a limit may have, in hundredths of the unit. */
export interface Range {
  min: number
  max: number
}
export const toHundredths = (value: number): number => Math.round(value * 100)
export const fromHundredths = (value: number): number => Math.round(value) / 100
export const writeRange = ({ min, max }: Range, unit: string): string =>
  keepOrder(`${writeNumber(fromHundredths(min))}–${writeNumber(fromHundredths(max))} ${writeUnit(unit)}`)

/** A limit at which the device switches off. */
interface Limit {
  /** 1 if the limit is on. */
  en: number
  /** In hundredths of the unit. */
  val: number
}
/** The limits of a channel. */
export type Limits = Partial<Record<LimitKey, Limit>> & {
  /** Seconds for which a limit may be exceeded. Absent for devices without a delay. */
  delayTime?: number
  /** False if some values are only proposed and aren't stored on the device yet. */
  isStored: boolean
}

/** The limits that a kind of device has. */
export interface LimitPlan {
  keys: readonly LimitKey[]
  /** Limits that are always on and have no switch. */
  always?: readonly LimitKey[]
  /** Absent until the device has reported it. */
  getRange(thing: Thing, key: LimitKey): Range | undefined
  hasDelay?: boolean
  /** The path of the command on the local network. */
  lan?: string
}

/** The param that holds a channel's limits. */
const getParamName = (outlet: number): string => `overload_0${outlet}`
const readOutlet = ({ protocol }: Thing, outlet: number) => toRecord(protocol.getReported(getParamName(outlet)))

/** Reads one limit of a channel. A limit without a usable value gets one that the user can start from. */
function readLimit(plan: LimitPlan, raw: Record<string, any>, key: LimitKey, range: Range): Limit {
  const { en, val } = toRecord(raw[key])
  const isOn = plan.always?.includes(key) || toNumber(en) === 1
  const proposal = isMax(key) ? range.max : range.min
  // a limit that was never set may be 0, which would switch the device off for ever
  const shown = toNumber(en) === 1 ? toNumber(val, proposal) : toNumber(val) || proposal
  return { en: Number(isOn), val: shown }
}

/** Whether the device has stored this limit. */
const isStoredAs = (raw: Record<string, any>, key: LimitKey, { en, val }: Limit): boolean => {
  const stored = toRecord(raw[key])
  return toNumber(stored['en']) === en && (!en || toNumber(stored['val'], Number.NaN) === val)
}

function readLimits(plan: LimitPlan, thing: Thing, outlets: readonly number[]): Limits | undefined {
  const raws = outlets.map((outlet) => readOutlet(thing, outlet))
  const limits: Limits = { isStored: true }
  for (const key of plan.keys) {
    const range = plan.getRange(thing, key)
    if (!range) return undefined
    const limit = readLimit(plan, raws[0]!, key, range)
    limits[key] = limit
    limits.isStored &&= raws.every((raw) => isStoredAs(raw, key, limit))
  }
  if (plan.hasDelay) limits.delayTime = toNumber(raws[0]!['delayTime'])
  return limits
}

/** Whether a lowest value isn't below the highest, which would keep the device off for ever. */
const isCrossed = (limits: Limits, quantity: Quantity): boolean => {
  const [min, max] = [limits[`min${quantity}`], limits[`max${quantity}`]]
  return Boolean(min?.en && max?.en && min.val >= max.val)
}
/** The first quantity whose limits are crossed. */
export const findCrossed = (limits: Limits): Quantity | undefined =>
  (Object.keys(units) as Quantity[]).find((quantity) => isCrossed(limits, quantity))

/** The stored limits of some channels, which all get the same. */
export const limitsOf = (thing: Thing, plan: LimitPlan, outlets: readonly number[]) =>
  paramsOf<Limits | undefined>(
    thing,
    outlets.map(getParamName),
    (now) => readLimits(plan, now, outlets),
    ({ isStored: _, ...limits }) =>
      Object.fromEntries(outlets.map((outlet) => [getParamName(outlet), { ...readOutlet(thing, outlet), ...limits }])),
    {
      check: (next) => (findCrossed(next) ? 'LIMITS_CROSSED' : undefined),
      send: (now, params) => sendSetting(now, params, { ...quietOptions, lan: plan.lan }),
      isWhole: true,
    },
  )
