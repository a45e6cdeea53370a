import { type RequestOptions, request, type Result, send } from '../../../../connectivity/http/request'
import { LogUtil } from '../../../../core/log/LogUtil'
import type { SceneEntity } from '../../../../things/scenes/SceneEntity'
import type { Params } from '../../../../things/templates/template'

const sceneRequest = <Fields extends object, Data = unknown>(method: RequestOptions['method']) =>
  request<Fields, Data>({ method, path: 'PANEL_SCENE' })
const requests = {
  add: sceneRequest<{ deviceid?: string; scenes: Params[]; isFirst?: boolean }>('POST'),
  edit: sceneRequest<{ scenes: Params[] }>('PUT'),
  remove: sceneRequest<{ ids: string }>('DELETE'),
  list: sceneRequest<{ deviceid: string; page: number; size: number }, { scenes?: Params[] }>('GET'),
}
export const scenePageSize = 30

/** Whether the cloud accepts a request. A refusal is logged. */
async function isAccepted(what: string, sending: Promise<Result>): Promise<boolean> {
  const { error } = await sending
  if (error !== 0) LogUtil.warn('DeviceSceneHttp ', what, ' ', error)
  return error === 0
}

/**
 * Scenes that the cloud runs for one device, and that no list of scenes shows. These requests throw if there is no answer.
 */
export const DeviceSceneHttp = {
  /** Stores new scenes. `isFirst` is only passed on to the cloud. False if the cloud refuses. */
  addScene: (scenes: readonly SceneEntity[], isFirst?: boolean): Promise<boolean> =>
    isAccepted(
      'add',
      send(requests.add, {
        deviceid: scenes[0]?.associatedDevice?.deviceid,
        scenes: scenes.map((scene) => scene.createAddParams()),
        isFirst,
      }),
    ),
  editScene: (scenes: readonly SceneEntity[]): Promise<boolean> =>
    isAccepted('edit', send(requests.edit, { scenes: scenes.map((scene) => scene.createUpdateParams()) })),
  /** Throws if the cloud refuses. */
  async deleteScene(ids: readonly string[]): Promise<void> {
    const reply = await send(requests.remove, { ids: ids.join() })
    if (reply.error !== 0) throw reply
  },
  getSceneDetailsByDeviceId: (deviceid: string, page: number, size = scenePageSize) =>
    send(requests.list, { deviceid, page, size }),
}
