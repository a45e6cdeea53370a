import { request, send } from '../../connectivity/http/request'
import type { Params } from '../templates/template'

// Some climate devices leave their periods to the cloud. Their protocols know the features and the form of the periods.

/** What the cloud tells after reading and writing. */
export interface CloudTimers {
  enable?: boolean
  spanInfo?: { timers?: Params[] }
}
interface Switching {
  deviceid: string
  feature: string
  /** One period; all without it. */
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
export const setCloudTimerEnable = ({ deviceid, feature, tid, enable }: Switching) =>
  send(requests.switch, { deviceid, feature, enable, ...(tid && { tid }) })
