import { orNothing } from '../../connectivity/http/failure'
import { request, type RequestOptions, send } from '../../connectivity/http/request'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { now } from '../../core/util/now'
import type { Params } from '../templates/template'
import type { HistoryPage } from './PagingUtil'
import type { OperateRecord } from './records'

const createRequest = <Data = unknown>(method: RequestOptions['method']) =>
  request<Params, Data>({ method, path: 'GET_DEVICE_HISTORY', bare: true, timeout: 30_000 })
const requests = {
  read: createRequest<{ histories: OperateRecord[] }>('GET'),
  clear: createRequest('DELETE'),
  add: createRequest('POST'),
}
/** Turns a failed request into `false`. */
const orFalse = async <T>(reply: Promise<T>): Promise<T | false> => (await orNothing('history', reply)) ?? false

/** What the app writes into the history of a Bluetooth rolling door: "open", "stop", "close". */
export type WrittenAction = '开启' | '停' | '关闭'

/** The cloud's history of a device's operations. Each request returns false if the cloud can't be reached. */
export const DeviceOperateRecordApi = {
  getDeviceOperateRecordHttp: ({
    deviceid,
    pageSize,
    fromTimeStamp,
  }: HistoryPage): Promise<Result<{ histories: OperateRecord[] }> | false> =>
    orFalse(send(requests.read, { deviceid, num: pageSize, from: fromTimeStamp })),

  clearDeviceOperateRecordHttp: ({ deviceid }: { deviceid: string }): Promise<Result | false> =>
    orFalse(send(requests.clear, { deviceid })),

  /** Adds a record, for devices that the app controls without the cloud. */
  setDeviceOperateRecordHttp(deviceid: string, action: WrittenAction): Promise<Result | false> {
    const { apikey } = currentUserStore
    const opsTime = now()
    const command = JSON.stringify({ selfApikey: apikey, apikey, msgTime: opsTime, params: { action } })
    return orFalse(send(requests.add, { list: [{ deviceid, userAgent: 'app', request: command, opsTime }], value: {} }))
  },
}
