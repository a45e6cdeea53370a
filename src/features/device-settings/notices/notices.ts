import { isMeter } from '../../../families/switches/metering/isMeter'
import { toNumber, toText } from '../../../core/util/outside'
import { settingsOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'

/** Which events of a device bring a notice to the phone: 1 for those that do. */
export type Notices = {
  /** The device is used, or detects something. */
  opsNotify: number
  /** The device has used more than `dailyKwh` or `monthlyKwh`. */
  powerConsumptionNotify: number
  /** In kWh, as texts; an empty text means no limit. */
  dailyKwh: string
  monthlyKwh: string
  /** A limit of the overload protection is exceeded. */
  overThresholdNotify: number
}
type Name = keyof Notices

const readNotices = (raw: Params): Notices => {
  const readSwitch = (key: Name) => Number(toNumber(raw[key]) === 1)
  return {
    opsNotify: readSwitch('opsNotify'),
    powerConsumptionNotify: readSwitch('powerConsumptionNotify'),
    dailyKwh: toText(raw['dailyKwh']),
    monthlyKwh: toText(raw['monthlyKwh']),
    overThresholdNotify: readSwitch('overThresholdNotify'),
  }
}

/** Reads a number that the user has typed; undefined for an empty or unreadable text. */
export function toAmount(text: string): number | undefined {
  const amount = text.trim() ? toNumber(text, Number.NaN) : Number.NaN
  return Number.isNaN(amount) ? undefined : amount
}
const isInvalidLimit = (text: string): boolean => (toAmount(text) ?? 1) <= 0
const hasNoLimit = ({ dailyKwh, monthlyKwh }: Notices): boolean =>
  toAmount(dailyKwh) === undefined && toAmount(monthlyKwh) === undefined

/** Reads and changes a device's notices. Refuses limits that aren't above 0, and a meter without any. */
export const noticesOf = (thing: Thing): Stored<Notices> =>
  settingsOf(thing, readNotices, (next) => {
    if (!next.powerConsumptionNotify) return undefined
    if (isInvalidLimit(next.dailyKwh) || isInvalidLimit(next.monthlyKwh)) return 'NOTICE_LIMIT_WRONG'
    return isMeter(thing) && hasNoLimit(next) ? 'NOTICE_LIMIT_MISSING' : undefined
  })
