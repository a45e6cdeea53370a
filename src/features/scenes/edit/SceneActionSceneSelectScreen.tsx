import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { openSheet } from '../../../things/scenes/pickers/openSheet'
import { SceneActionTask } from '../../../things/scenes/sceneActions'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SCENE_ICONS } from '../../../things/scenes/sceneIcons'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { Sparkles, Workflow } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { EmptyState } from '../../../ui/small/EmptyState'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'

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

const switches = [
  ['enable', 'SCENE_ACTION_TASK_ENABLE_DESC'],
  ['disable', 'SCENE_ACTION_TASK_DISABLE_DESC'],
] as const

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
  useHeader(navigation, I18n.t('SCENE_TYPE_ACTION_TITLE'), isOperate ? I18n.t('SAVE') : undefined, save, isChanged)

  const askSwitch = ({ id, name }: SceneEntity) =>
    openSheet({ title: name }, (close) => (
      <Group>
        {switches.map(([action, text]) => (
          <Row
            key={action}
            name={I18n.t(text)}
            picked={id === defaultAction?.id && action === defaultAction?.action}
            onPress={() => {
              close()
              submit(id!, action)
            }}
          />
        ))}
      </Group>
    ))
  return (
    <Page scrolls={false}>
      <RowList
        data={getOfferedScenes(isOperate, sceneId)}
        extraData={chosen}
        getKey={({ id }) => id!}
        renderRow={(scene) => (
          <Row
            name={scene.name}
            description={scene.familyName}
            icon={isOperate ? scene.getNormalIcon() : (scene.condition?.getConditionIcons()[0] ?? SCENE_ICONS.UNKNOWN)}
            {...(isOperate
              ? { picked: scene.id === chosen, onPress: () => setChosen(scene.id!) }
              : { onPress: () => askSwitch(scene) })}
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
