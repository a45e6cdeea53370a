import { CommonUtils } from '../../../core/util/CommonUtils'
import { getCurrentTimeZoneData } from '../../../core/util/timeZoneRecord'
import type { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import type { Params } from '../../../things/templates/template'
import { type Action, type AutoMode, type Change, getLimits, type Target } from '../autoControl/AutoMode'
import { fromWindow } from '../autoControl/window'

/** The cloud's two lists: periods that bring their own limits, and those in which the device's limits count. */
export type Feature = 'autoControl' | 'effectivePeriod'

/** One period, by the phone's clock. */
export interface CloudTimerPeriod {
  tid: string
  /** "any" is all day. */
  spanType: string
  /** "HH:mm" */
  startAt: string
  endAt: string
  /** 0 is Sunday. */
  days: readonly number[]
  /** What the device is told when the period begins. */
  startDo?: Action
}
type NewPeriod = Omit<CloudTimerPeriod, 'tid'>
export const mostPeriods = 8

export function getTargets(autoMode: AutoMode, isFahrenheit: boolean): Target[] {
  const { high, low } = getLimits(autoMode, isFahrenheit)
  return [
    { targetHigh: high, reaction: { switch: autoMode.highOperate } },
    { targetLow: low, reaction: { switch: autoMode.lowOperate } },
  ]
}
export function toWindowPeriod(window: SceneEffectiveDateTime): NewPeriod {
  const { from, to, ...rest } = fromWindow(window)
  return { ...rest, startAt: from, endAt: to }
}
export const toPeriod = (autoMode: AutoMode, isFahrenheit: boolean): NewPeriod => ({
  ...toWindowPeriod(autoMode.effectiveDateTime),
  startDo: { deviceType: autoMode.controlType, targets: getTargets(autoMode, isFahrenheit) },
})

function change(list: readonly CloudTimerPeriod[], kind: Change, tid?: string, next?: NewPeriod): CloudTimerPeriod[] {
  if (kind === 'delete') return list.filter((one) => one.tid !== tid)
  if (kind === 'add') return [...list, { tid: CommonUtils._createUUID(), ...next! }]
  // What the app doesn't know of a period stays with it.
  return list.map((one) => (one.tid === tid ? { ...one, ...next } : one))
}

/** The phone's hours before UTC, and whether its clocks are in summer time. */
function getZone(): { timeZone: number; dst: number } {
  const offset = -new Date().getTimezoneOffset()
  return { timeZone: offset / 60, dst: Number(offset === getCurrentTimeZoneData().dstOffset) }
}

export const changePeriods = (
  deviceid: string,
  feature: Feature,
  list: readonly CloudTimerPeriod[],
  kind: Change,
  tid?: string,
  next?: NewPeriod,
): Params => ({
  deviceid,
  feature,
  type: 'week',
  spanInfo: { timers: change(list, kind, tid, next) },
  ...getZone(),
})
