import { WidgetHttp } from '../../../connectivity/http/WidgetHttp'
import type { WidgetSceneInfo } from '../../../native/widgets'
import type { WidgetStore } from './WidgetStore'

/** A scene as a widget stores it. With `isNotExist` it may no longer run. */
export type SceneItem = WidgetSceneInfo & { isNotExist?: boolean }

export interface Reply {
  error: number
  data?: { params?: Record<string, any>; thingList?: { itemData: Record<string, any> }[] }
}
/** The address to which a widget sends its requests, and the user's access token. */
type Sender = Pick<WidgetStore, 'requestUrl' | 'userAt'>

function send(
  { requestUrl, userAt }: Sender,
  method: 'GET' | 'POST',
  params: object,
  onAnswer?: () => void,
): Promise<Reply> {
  const { appid } = WidgetHttp.getThirdPartConfig(false)
  const headers = WidgetHttp.createV2Header(appid, `Bearer ${userAt}`)
  return WidgetHttp.Fetch<Reply>(requestUrl, { method, headers, params }, undefined, true, { onAnswer })
}
/** Sends a request that only reads; once more if no answer comes soon, as the phone may end the program by the timeout. */
const ask = (...request: [sender: Sender, method: 'GET' | 'POST', params: object]): Promise<Reply> =>
  WidgetHttp.askTwice((onAnswer) => send(...request, onAnswer))

/** Sends a command to a device. */
export const updataDeviceStatus = (sender: Sender, command: { id: string; params?: object }): Promise<Reply> =>
  send(sender, 'POST', WidgetHttp.getCommonV2Params({ type: 1, ...command }))

/** Reads a device's state. */
export const getDeviceStatus = (sender: Sender, id: string): Promise<Reply> => ask(sender, 'GET', { type: 1, id })

/** Reads a device's state and whether it is online: the cloud keeps the last state of an offline device. */
export async function readDevice(
  sender: Sender,
  id: string,
): Promise<{ params: Record<string, any>; online?: boolean }> {
  const requestUrl = WidgetHttp.getThingsUrl(sender.requestUrl)
  const thingList = [{ itemType: 1, id }]
  const reply = await ask({ ...sender, requestUrl }, 'POST', WidgetHttp.getCommonV2Params({ thingList }))
  const device = reply.data?.thingList?.[0]?.itemData
  if (reply.error !== 0 || !device?.params) throw new Error(`refused with ${reply.error}`)
  return { params: device.params, online: device.online }
}

/**
 * Runs a scene, unless the app has marked it with `isNotExist`: it is deleted, or would command a device
 * that now has another use. The widgets' own programs can't tell, as they know no devices.
 */
export async function executeScene(sender: Sender, { id, isNotExist }: SceneItem): Promise<Reply> {
  if (isNotExist) throw new Error('the scene may not run')
  return send(sender, 'POST', WidgetHttp.getCommonV2Params({ id, localDevice: true }))
}
