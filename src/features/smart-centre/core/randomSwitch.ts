import { I18n } from '../../../core/texts/I18n'
import { createUUID } from '../../../core/util/identifiers'
import { now } from '../../../core/util/now'
import { toList } from '../../../core/util/outside'
import { TimeUtil } from '../../../core/util/TimeUtil'
import { writeClock } from '../../../core/util/words'
import { getZoneOffset } from '../../../core/util/zoneOffset'
import { getTimeZone } from '../../../native/services'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { getDeviceSwitchInfo } from '../../../things/kits/channelSwitch/getDeviceSwitchInfo'

/** A device that looks as if somebody were there. */
export interface Executor {
  type: 'device'
  /** Its first action switches it on, its second off. */
  deviceInfo: { deviceid: string; actions: { params: Params }[] }
}

/** Days count from Sunday, which is 1, and stand as they were ticked. Once, it has none. */
export interface Repeat {
  type: 'oneShot' | 'dayOfWeek'
  days?: number[]
}

/** Between these times the cloud switches the devices on and off, and leaves them off. */
export interface RandomSwitch {
  id: string
  name: string
  enable: boolean
  /** "19:00"; the end may lie on the next day. */
  from: string
  to: string
  /** "Europe/Berlin": where these times are meant, also after the clocks there have changed. */
  timeZone: string
  repeat: Repeat
  executors: Executor[]
}

export const getDays = ({ type, days }: Repeat): readonly number[] => (type === 'dayOfWeek' ? toList(days) : [])

/** Days that were ticked before keep their place, new ones follow. None means once. */
export function setDays(repeat: Repeat, chosen: readonly number[]): Repeat {
  const before = getDays(repeat).filter((day) => chosen.includes(day))
  const days = [...before, ...chosen.filter((day) => !before.includes(day))]
  return days.length ? { type: 'dayOfWeek', days } : { type: 'oneShot' }
}

export const describeRepeat = (repeat: Repeat): string =>
  TimeUtil.describeDays(getDays(repeat)) || I18n.t('REPEAT_ONE_SHOT')

const wholeDay = 24 * 60

/** When a rule runs by this phone's clock: it may have been made in another zone. Who changes a part of it writes all. */
export function readHere({
  from,
  to,
  timeZone,
  repeat,
}: RandomSwitch): Pick<RandomSwitch, 'from' | 'to' | 'timeZone' | 'repeat'> {
  const time = now()
  const here = getTimeZone().id
  const distance = getZoneOffset(here, time) - getZoneOffset(timeZone, time)
  const shift = (clock: string) => {
    const [hour = 0, rest = 0] = clock.split(':').map(Number)
    const total = hour * 60 + rest + distance
    const days = Math.floor(total / wholeDay)
    const left = total - days * wholeDay
    return { days, clock: writeClock(Math.floor(left / 60), left % 60) }
  }
  const begin = shift(from)
  const days = getDays(repeat).map((day) => ((day - 1 + begin.days + 7) % 7) + 1)
  return { from: begin.clock, to: shift(to).clock, timeZone: here, repeat: days.length ? { ...repeat, days } : repeat }
}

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
