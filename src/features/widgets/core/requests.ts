import { WidgetHttp } from '../../../connectivity/http/WidgetHttp'
import type { WidgetStore } from './WidgetStore'

export interface Reply {
  error: number
  data?: { params?: Record<string, any> }
}
type Sender = Pick<WidgetStore, 'requestUrl' | 'userAt'>

function send({ requestUrl, userAt }: Sender, method: 'GET' | 'POST', params: object): Promise<Reply> {
  const { appid } = WidgetHttp.getThirdPartConfig(false)
  const headers = WidgetHttp.createV2Header(appid, `Bearer ${userAt}`)
  return WidgetHttp.Fetch<Reply>(requestUrl, { method, headers, params })
}

/** Sends a command to a device. */
export const updataDeviceStatus = (sender: Sender, command: { id: string; params?: object }): Promise<Reply> =>
  send(sender, 'POST', WidgetHttp.getCommonV2Params({ type: 1, ...command }))

/** Asks how a device stands. */
export const getDeviceStatus = (sender: Sender, id: string): Promise<Reply> => send(sender, 'GET', { type: 1, id })

export const executeScene = (sender: Sender, id: string): Promise<Reply> =>
  send(sender, 'POST', WidgetHttp.getCommonV2Params({ id, localDevice: true }))
