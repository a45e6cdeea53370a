import { toNumber, toRecord } from '../../../core/util/outside'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { NEW_CHANNEL_SWITCH_PROTOCOL } from '../flatKeys/NEW_CHANNEL_SWITCH_PROTOCOL'
import { isMax, type LimitKey, quantityOf, type Quantity, type Range, toHundredths } from './limits'

type Bounds = readonly [min: number, max: number]
/** The values that the user may choose for a limit at which the switch turns off, by the kind of device. */
interface DefaultRange {
  /** The name of the range in the device's cloud record. */
  key: string
  large: Bounds
  /** A relay sold as a meter. */
  meter?: Bounds
  other: Bounds
  /** The range of a large module takes precedence over the cloud's. */
  isByModule?: boolean
}
const defaultRanges: Readonly<Record<Quantity, DefaultRange>> = {
  AP: { key: 'maxActPow', large: [10, 500_000], meter: [0.1, 7500], other: [10, 3300], isByModule: true },
  V: { key: 'voltage', large: [0.1, 1000], other: [0.1, 300] },
  C: { key: 'current', large: [0.1, 500], meter: [0.1, 25], other: [0.1, 15], isByModule: true },
}
const largeModules = ['ZGT-V03-JN', 'ZGK-V03-JN', 'ZGW-V03-JN']
const firstLargeVersion = '3.0.0'

const readRange = (raw: unknown): Range | undefined => {
  const { min, max } = toRecord(raw)
  const range = { min: toNumber(min, Number.NaN), max: toNumber(max, Number.NaN) }
  return range.min <= range.max ? range : undefined
}

/** The allowed range of a limit, in the unit itself. */
function getBounds({ productModel, extra, fwVersion, devConfig }: Thing, quantity: Quantity): Bounds {
  const { key, large, meter, other, isByModule } = defaultRanges[quantity]
  // versions are compared as texts, as everywhere
  const isLarge = largeModules.includes(extra.model ?? '') && Boolean(fwVersion) && fwVersion >= firstLargeVersion
  const reported = readRange(toRecord(devConfig?.threshold)[key])
  if (isLarge && isByModule) return large
  if (reported) return [reported.min, reported.max]
  if (isLarge) return large
  return meter && productModel === 'ZFEM8' && extra.model === 'ZGW-Z30-M8' ? meter : other
}
/** The range that the device's module allows, in hundredths of the unit. */
export function getModuleRange(thing: Thing, key: LimitKey): Range {
  const [min, max] = getBounds(thing, quantityOf(key))
  return { min: toHundredths(min), max: toHundredths(max) }
}

const thresholds = { AP: 'actPow', V: 'voltage', C: 'current' } as const
/** The range that the device itself reports. */
export const getThreshold = ({ protocol }: Thing, key: LimitKey): Range | undefined =>
  readRange(protocol.getReported('threshold')?.[thresholds[quantityOf(key)]])

/** The range that a switch with a param for each limit reports. */
export function getFlatRange(thing: Thing, key: LimitKey): Range | undefined {
  const state = stateOf(thing, NEW_CHANNEL_SWITCH_PROTOCOL)
  if (!state?.checkOverloadRange()) return undefined
  const quantity = quantityOf(key)
  if (quantity === 'AP') return state.getRange(isMax(key) ? 'pUpRange' : 'pLowRange')
  return state.getRange(quantity === 'V' ? 'vRange' : 'cRange')
}

const ammeterRanges: Readonly<Record<Quantity, Range>> = {
  AP: { min: 10, max: 440_000 },
  V: { min: 10, max: 24_000 },
  C: { min: 10, max: 2000 },
}
/** The range of a meter with several channels, which is always the same. */
export const getAmmeterRange = (_thing: Thing, key: LimitKey): Range => ammeterRanges[quantityOf(key)]
