import { request, send } from '../../connectivity/http/request'
import { readNumber, toList } from '../../core/util/outside'
import { getCurrentTimeZoneData } from '../../core/util/timeZoneRecord'
import type { Params } from '../templates/template'

// The cloud runs the periods of some climate devices. Their protocols know the features and how periods are written.

/** The time zone of all times in a list: hours ahead of UTC, and whether that was in summer time. */
export interface Zone {
  timeZone: number
  dst?: number
}
/** The periods of one feature of a device, as the cloud returns them when they are read or written. */
export interface CloudTimers extends Partial<Zone> {
  enable?: boolean
  spanInfo?: { timers?: Params[] }
}

/** The list of periods; the cloud leaves out an empty one. */
export const findTimers = ({ spanInfo }: CloudTimers): unknown => spanInfo?.timers

/** The phone's time zone now. */
export function getZoneRecord(): Zone {
  const offset = -new Date().getTimezoneOffset()
  return { timeZone: offset / 60, dst: Number(offset === getCurrentTimeZoneData().dstOffset) }
}
/** The time zone of a list: its own if it has times, otherwise the phone's. */
export function getListZone({ timeZone, dst = 0, spanInfo }: CloudTimers = {}): Zone {
  const hours = readNumber(timeZone)
  return hours !== undefined && toList(spanInfo?.timers).length ? { timeZone: hours, dst } : getZoneRecord()
}
/** Minutes by which the phone's clock is ahead of the list's. */
export const getDistance = ({ timeZone }: Zone): number => (getZoneRecord().timeZone - timeZone) * 60

interface Switching {
  deviceid: string
  feature: string
  /** Switches one period. Without it, all are switched. */
  tid?: string
  enable: boolean
}

const requests = {
  read: request<{ deviceid: string; feature: string }, CloudTimers>({ method: 'GET', path: 'DEVICE_TIMER' }),
  write: request<Params, CloudTimers>({ method: 'POST', path: 'DEVICE_TIMER', bare: true }),
  switch: request<Switching>({ method: 'POST', path: 'DEVICE_TIMER_ENABLE', bare: true }),
}

export const getCloudTimerList = (deviceid: string, feature: string) => send(requests.read, { deviceid, feature })
export const postCloudTimerList = (params: Params) => send(requests.write, params)
/** Turns one period of a feature on or off, or all of them. */
export const setCloudTimerEnable = ({ deviceid, feature, tid, enable }: Switching) =>
  send(requests.switch, { deviceid, feature, enable, ...(tid && { tid }) })
