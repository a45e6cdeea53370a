import { request, send } from '../../connectivity/http/request'
import type { Result } from '../../core/result'
import type { Params } from '../templates/template'
import type { OperateRecord } from './records'

type Alarms = { alarmHistories: OperateRecord[] }
const requests = {
  list: request<Params, Alarms>({ method: 'GET', path: 'ALARM_LIST' }),
  history: request<Params, Alarms>({ method: 'GET', path: 'DEVICE_ALARM_HISTORY', bare: true }),
  remove: request<Params>({ method: 'DELETE', path: 'DEVICE_ALARM_HISTORY', bare: true }),
}
/** Leaves out fields that are undefined, 0 or an empty text. */
const withoutEmpty = (fields: Params): Params => Object.fromEntries(Object.entries(fields).filter(([, value]) => value))

/** The cloud's records of alarms. A remote is named by its radio channel, or by the list of them. */
export const AlarmHistoryApi = {
  /** A device's alarms of one type, a page at a time. */
  getAlarmList: (
    deviceid: string,
    type: string,
    from?: number,
    num?: number,
    rfChl?: number,
  ): Promise<Result<Alarms>> => send(requests.list, { deviceid, type, ...withoutEmpty({ rfChl, from, num }) }),

  /** The alarms of a radio hub's remotes, a page at a time. */
  getAlarmHistoryMethod: (
    deviceid: string,
    _type: string,
    from: number,
    _pageSize?: number,
    rfChl?: number,
    rfChls = '',
  ): Promise<Result<Alarms>> =>
    send(requests.history, { deviceid, type: 'rf', ...(rfChls ? { rfChls } : { rfChl }), from }),

  /** Deletes alarms of one type. Channel 0 is sent, too: without a channel, those of all remotes would go. */
  deleteAlarmHistory: (deviceid: string, type: string, rfChl?: number, rfChls?: string): Promise<Result> =>
    send(requests.remove, { deviceid, type, ...(rfChls ? { rfChls } : { rfChl }) }),
}
