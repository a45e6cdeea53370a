import { observer } from 'mobx-react-lite'
import { MatterServerApi } from '../../../connectivity/matter/MatterServerApi'
import { LogUtil } from '../../../core/log/LogUtil'
import { I18n } from '../../../core/texts/I18n'
import { openSheet } from '../../../things/scenes/pickers/openSheet'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { sceneWorld } from '../../../things/scenes/sceneWorld'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'

interface Hub {
  deviceid: string
  name: string
}

/** The devices of a scene that a hub reaches by itself. */
export function getMatterDeviceidsByScene({ condition, taskList }: SceneEntity): string[] {
  const records = [
    ...(condition?.triggers ?? []).map(({ deviceInfo }) => deviceInfo),
    ...taskList.map(({ deviceRecord }) => deviceRecord),
  ]
  const devices = records.flatMap((record) => record?.device ?? [])
  const ids = devices.filter(({ template }) => template.device.wave.includes('matter')).map(({ deviceid }) => deviceid)
  return [...new Set(ids)]
}

/** Offers the hubs that reach the scene's Matter devices. */
export async function chooseHub(scene: SceneEntity, take: (hub: Hub) => void): Promise<void> {
  void LoadingUtil.loading()
  try {
    const deviceIds = getMatterDeviceidsByScene(scene).join()
    const answer = await MatterServerApi.getServeMatterReachableHubs({ deviceIds, includeOfflineHub: false })
    const hubs = (answer as { hubs?: Hub[] } | undefined)?.hubs ?? []
    if (!hubs.length) throw new Error('no hub')
    openSheet({ title: I18n.t('SCENE_HUB') }, (close) => (
      <Group note={I18n.t('SCENE_HUB_NOTE')}>
        {hubs.map((hub) => (
          <Row
            key={hub.deviceid}
            name={hub.name}
            picked={hub.deviceid === scene.controller?.deviceId}
            onPress={() => {
              take(hub)
              close()
            }}
          />
        ))}
      </Group>
    ))
  } catch (error) {
    LogUtil.info('SceneAddOrUpdateScreen ', 'hubs ', (error as Error)?.message)
    ToastUtil.showToast(I18n.t('operat_fail_retry'))
  } finally {
    LoadingUtil.hiddenLoading()
  }
}

interface Props {
  scene: SceneEntity
  onChoose(controller: { deviceId: string }): void
}
/** Which hub runs the scene, where one can. */
export const HubRow = observer(function HubRow({ scene, onChoose }: Props) {
  const { controller } = scene
  const value = controller ? (sceneWorld.findThing(controller.deviceId)?.name ?? I18n.t('SCENE_HUB_CHOSEN')) : ''
  const choose = () => chooseHub(scene, ({ deviceid }) => onChoose({ deviceId: deviceid }))
  return <Row name={I18n.t('SCENE_HUB')} value={value} onPress={() => void choose()} />
})
