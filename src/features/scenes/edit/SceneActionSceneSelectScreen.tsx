import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { SceneActionTask } from '../../../things/scenes/sceneActions'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { Sparkles, Workflow } from '../../../ui/icons'
import { Page } from '../../../ui/page/Page'
import { RowList } from '../../../ui/page/RowList'
import { EmptyState } from '../../../ui/small/EmptyState'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { SceneListItem } from '../shared/SceneListItem'

/** Whether a scene's actions lead to the other one, also by way of further scenes: they would run for ever. */
export function leadsTo(scene: SceneEntity, id: string, seen = new Set<string>()): boolean {
  if (scene.id === id) return true
  if (seen.has(scene.id!)) return false
  seen.add(scene.id!)
  return scene.taskList.some(({ actionTask }) => {
    const next = actionTask && SceneStore.getSceneWithID(actionTask.id)
    return Boolean(next) && leadsTo(next!, id, seen)
  })
}
/** Tap scenes to run, or automations to switch, of the user's own homes. */
export function getOfferedScenes(isOperate: boolean, sceneId?: string | null): SceneEntity[] {
  const { sceneList } = SceneStore
  const scenes = isOperate ? SceneStore.getNormalSceneList(sceneList) : SceneStore.getInterSceneList(sceneList)
  return scenes.filter((scene) => scene.isBelongToCurrenUser && !(sceneId && leadsTo(scene, sceneId)))
}

/** Chooses what one scene does with another. */
export default observer(function SceneActionSceneSelectScreen(props: ScreenProps<'SceneActionSceneSelectScreen'>) {
  const { navigation, route } = props
  const { isOperate, defaultAction, sceneId, onSubmitActionInfo } = route.params
  const [chosen, setChosen] = useState(defaultAction?.id)
  const submit = (id: string, action: string) => onSubmitActionInfo(new SceneActionTask({ id, action }), navigation)
  const save = () => {
    if (chosen) submit(chosen, 'operate')
    else ToastUtil.showToast(I18n.t('SCENE_VERIFY_NO_SCENE'))
  }
  const isChanged = isOperate && chosen !== defaultAction?.id
  const scenes = getOfferedScenes(isOperate, sceneId)
  const draft = isOperate && scenes.length > 0 ? { isChanged, canSave: isChanged || !defaultAction, save } : undefined

  const askSwitch = async ({ id, name }: SceneEntity) => {
    const action = await chooseInSheet({
      title: name,
      choices: [
        { id: 'enable', name: I18n.t('SCENE_ACTION_TASK_ENABLE_DESC') },
        { id: 'disable', name: I18n.t('SCENE_ACTION_TASK_DISABLE_DESC') },
      ],
      picked: id === defaultAction?.id ? defaultAction?.action : undefined,
    })
    if (action) submit(id!, action)
  }
  return (
    <Page scrolls={false} navigation={navigation} title={I18n.t('SCENE_TYPE_ACTION_TITLE')} draft={draft}>
      <RowList
        data={scenes}
        extraData={chosen}
        getKey={({ id }) => id!}
        renderRow={(scene) => (
          <SceneListItem
            scene={scene}
            {...(isOperate
              ? { picked: scene.id === chosen, onPress: () => setChosen(scene.id!) }
              : { onPress: () => void askSwitch(scene) })}
          />
        )}
        empty={
          <EmptyState
            icon={isOperate ? Sparkles : Workflow}
            title={I18n.t('SCENE_NONE_TO_CHOOSE')}
            desc={I18n.t(isOperate ? 'SCENE_NO_TAP_SCENE' : 'SCENE_NO_AUTOMATION')}
          />
        }
      />
    </Page>
  )
})
