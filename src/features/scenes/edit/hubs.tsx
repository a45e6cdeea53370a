/*
 * Shows a row with the hub that is set as the scene's controller, and lets the user pick another.
 * A press collects the ids of the scene's Matter devices, asks the server which online hubs reach
 * them, and offers those in a sheet. The choice goes to the parent through `onChoose`; nothing
 * here writes to the scene.
 */
import { observer } from 'mobx-react-lite'
import { MatterServerApi } from '../../../connectivity/matter/MatterServerApi'
import { I18n } from '../../../core/texts/I18n'
import { isRecord, toList } from '../../../core/util/outside'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { listDevices } from '../../../things/scenes/sceneDevices'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { sceneWorld } from '../../../things/scenes/sceneWorld'
import { Row } from '../../../ui/page/Row'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../../../ui/toasts/ToastUtil'

/** A hub that can run the scene. */
interface Hub {
  deviceid: string
  name: string
}

/** Ids of the scene's Matter devices, which a hub can switch without the cloud. */
export function getMatterDeviceidsByScene({ condition, taskList }: SceneEntity): string[] {
  const records = [
    ...(condition?.triggers ?? []).map(({ deviceInfo }) => deviceInfo),
    ...taskList.map(({ deviceRecord }) => deviceRecord),
  ]
  const devices = listDevices(records).filter(({ template }) => template.device.wave.includes('matter'))
  // A device can be in both a trigger and an action: triggers A and B with an action on A give [A,
  // B].
  return [...new Set(devices.map(({ deviceid }) => deviceid))]
}

/** The hubs that reach the scene's Matter devices. A toast says if there is none. */
async function findHubs(scene: SceneEntity): Promise<Hub[]> {
  const deviceIds = getMatterDeviceidsByScene(scene).join()
  const asking = MatterServerApi.getServeMatterReachableHubs({ deviceIds, includeOfflineHub: false })
  // A false result ends the search without the toast below; the empty list then stops the caller,
  // too.
  if (!(await LoadingUtil.during(asking))) return []
  // This awaits the same promise again, so no second request is sent.
  const hubs = toList<Hub>((await asking)?.hubs).filter(isRecord)
  if (!hubs.length) toast('operat_fail_retry')
  return hubs
}

interface Props {
  scene: SceneEntity
  onChoose(controller: { deviceId: string }): void
}
/** Chooses the hub that runs the scene. */
export const HubRow = observer(function HubRow({ scene, onChoose }: Props) {
  const { controller } = scene
  // The controller holds only an id, so a general text stands in when no thing with that id is
  // found.
  const value = controller ? (sceneWorld.findThing(controller.deviceId)?.name ?? I18n.t('SCENE_HUB_CHOSEN')) : ''
  const choose = async () => {
    const hubs = await findHubs(scene)
    if (!hubs.length) return
    const deviceId = await chooseInSheet({
      title: I18n.t('SCENE_HUB'),
      note: I18n.t('SCENE_HUB_NOTE'),
      choices: hubs.map(({ deviceid, name }) => ({ id: deviceid, name })),
      picked: controller?.deviceId,
    })
    // Without a pick, the earlier controller stays.
    if (deviceId) onChoose({ deviceId })
  }
  return <Row name={I18n.t('SCENE_HUB')} value={value} onPress={() => void choose()} />
})
