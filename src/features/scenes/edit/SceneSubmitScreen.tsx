import { runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { globalPush } from '../../../core/navigation/navigation'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { toast } from '../../../ui/toasts/ToastUtil'
import { getMatterDeviceidsByScene } from './hubs'
import { _addScene } from './saveScene'
import { SceneIcons, SceneName } from './SceneName'
import { describeTask } from '../shared/sentences'

const maxSuggestionLength = 30

/** Copies the scene. If it has no name, its first action is proposed as one, if that is short enough. */
function createCopy(edited: SceneEntity): SceneEntity {
  const scene = new SceneEntity(edited)
  const { title } = describeTask(scene.taskList[0]!)
  if (!scene.name && title.length <= maxSuggestionLength) scene.name = title
  return scene
}

/** The last step of a new scene: its name and, for one that is tapped, its picture. */
export default observer(function SceneSubmitScreen({ navigation, route }: ScreenProps<'SceneSubmitScreen'>) {
  const [scene] = useState(() => createCopy(route.params.scene))
  const isTap = scene.condition?.type === 'click'
  /** Changes the editor's scene as well, so that the name is still there after going back and forth. */
  const change = (values: Partial<Pick<SceneEntity, 'name' | 'iconIndex'>>) => {
    for (const one of [scene, route.params.scene]) runInAction(() => Object.assign(one, values))
  }
  const save = async () => {
    if (!(await _addScene(scene, route.params.scene, route.params.onSaved))) return
    navigation.popToTop()
    if (isTap || getMatterDeviceidsByScene(scene).length) globalPush('SceneSuccessScreen', { scene })
    else toast('SUCCED')
  }
  useHeader(navigation, I18n.t('SCEN_NAME'), I18n.t('Save'), save)
  return (
    <Page>
      <Group>
        <SceneName autoFocus scene={scene} onChange={change} />
      </Group>
      {isTap && (
        <Group title={I18n.t('SCENE_ICON')}>
          <SceneIcons chosen={scene.iconIndex} onChoose={(iconIndex) => change({ iconIndex })} />
        </Group>
      )}
    </Page>
  )
})
