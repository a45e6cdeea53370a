import { I18n } from '../../../core/texts/I18n'
import { createUUID } from '../../../core/util/identifiers'
import { now } from '../../../core/util/now'
import { toList } from '../../../core/util/outside'
import { TimeUtil } from '../../../core/util/TimeUtil'
import { getZoneOffset } from '../../../core/util/zoneOffset'
import { getTimeZone } from '../../../native/services'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { readByClock } from '../../../things/timers/window'
import { getDeviceSwitchInfo } from '../../../things/kits/channelSwitch/getDeviceSwitchInfo'

/** A device that a rule switches. */
export interface Executor {
  type: 'device'
  /** The first action switches the device on, the second off. */
  deviceInfo: { deviceid: string; actions: { params: Params }[] }
}

/** Days are numbered from Sunday, which is 1, in the order in which the user ticked them. */
export interface Repeat {
  type: 'oneShot' | 'dayOfWeek'
  days?: number[]
}

/** A rule of "Look like you're home": between its times the cloud switches devices at random, at the end off. */
export interface RandomSwitch {
  id: string
  name: string
  enable: boolean
  /** "19:00"; the end may lie on the next day. */
  from: string
  to: string
  /** The zone of these times, such as "Europe/Berlin". */
  timeZone: string
  repeat: Repeat
  executors: Executor[]
}

/** The days on which a rule runs; none if it runs only once. */
export const getDays = ({ type, days }: Repeat): readonly number[] => (type === 'dayOfWeek' ? toList(days) : [])

/** Changes a rule's days. Those that were ticked before keep their order. Without days it runs once. */
export function setDays(repeat: Repeat, chosen: readonly number[]): Repeat {
  const before = getDays(repeat).filter((day) => chosen.includes(day))
  const days = [...before, ...chosen.filter((day) => !before.includes(day))]
  return days.length ? { type: 'dayOfWeek', days } : { type: 'oneShot' }
}

export const describeRepeat = (repeat: Repeat): string =>
  TimeUtil.describeDays(getDays(repeat)) || I18n.t('REPEAT_ONE_SHOT')

/** The rule's times in this phone's time zone, as it may have been made in another one. */
export function readHere({
  from,
  to,
  timeZone: zone,
  repeat,
}: RandomSwitch): Pick<RandomSwitch, 'from' | 'to' | 'timeZone' | 'repeat'> {
  const time = now()
  const timeZone = getTimeZone().id
  const minutes = getZoneOffset(timeZone, time) - getZoneOffset(zone, time)
  if (!minutes) return { from, to, timeZone, repeat }
  const days = getDays(repeat).map((day) => day - 1)
  const here = readByClock({ spanType: 'range', days, from, to }, minutes)
  const moved = days.length ? { ...repeat, days: here.days.map((day) => day + 1) } : repeat
  return { from: here.from, to: here.to, timeZone, repeat: moved }
}

/** Makes the entry of a device for a rule. */
export function device2Executor(thing: Thing): Executor {
  const getParams = getDeviceSwitchInfo(thing)!.getParams
  const actions = [true, false].map((on) => ({ params: getParams(on) }))
  return { type: 'device', deviceInfo: { deviceid: thing.deviceid, actions } }
}

export const createRandomSwitch = (): RandomSwitch => ({
  id: createUUID(),
  name: '',
  enable: true,
  from: '19:00',
  to: '23:00',
  timeZone: getTimeZone().id,
  repeat: { type: 'oneShot' },
  executors: [],
})
