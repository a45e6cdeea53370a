/*
 * Lists the scenes that another scene can act on, in one of two modes. To run a scene, the user
 * marks a row and then saves; to switch an automation, a press on its row asks for on or off and
 * submits the answer at once. Both ways end in submit, which hands a SceneActionTask to the caller
 * together with the navigation, so closing the page is left to the caller. Before the list is
 * shown, scenes that would lead back to the edited one are taken out.
 */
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
import { toast } from '../../../ui/toasts/ToastUtil'
import { SceneListItem } from '../shared/SceneListItem'

/** Ids of the scene and of all that run it, even through others. Running one of them would start an endless loop. */
function findRunners(id: string, scenes: readonly SceneEntity[]): ReadonlySet<string> {
  // From each scene to those that run it, the reverse of how tasks are stored. If A runs B and B
  // runs C, this holds B: [A] and C: [B]; starting from C, the search below finds B, then A.
  const runners = new Map<string, string[]>()
  for (const scene of scenes)
    for (const { actionTask } of scene.taskList) {
      // Switching a scene on or off doesn't run it, so it can't close a loop.
      if (actionTask?.action !== 'operate') continue
      if (!runners.has(actionTask.id)) runners.set(actionTask.id, [])
      runners.get(actionTask.id)!.push(scene.id!)
    }
  const found = new Set([id])
  // A set takes each id once, so the search ends even if the stored scenes already form a loop.
  for (const one of found) for (const runner of runners.get(one) ?? []) found.add(runner) // the loop includes what it adds
  return found
}
/** The scenes of the user's own homes that an action can run, or switch on and off; an automation even itself. */
export function getOfferedScenes(isOperate: boolean, sceneId?: string | null): SceneEntity[] {
  const { sceneList } = SceneStore
  const own = (isOperate ? SceneStore.getNormalSceneList(sceneList) : SceneStore.getInterSceneList(sceneList)).filter(
    ({ isBelongToCurrenUser }) => isBelongToCurrenUser,
  )
  // A scene without an id isn't saved yet, so no other can refer to it and nothing has to be left
  // out.
  if (!isOperate || !sceneId) return own
  // Searches the whole list, not just the user's own scenes, as a chain can pass through one that
  // isn't offered.
  const runners = findRunners(sceneId, sceneList)
  return own.filter(({ id }) => !runners.has(id!))
}

/** Chooses what one scene does with another. */
export default observer(function SceneActionSceneSelectScreen(props: ScreenProps<'SceneActionSceneSelectScreen'>) {
  const { navigation, route } = props
  const { isOperate, defaultAction, sceneId, onSubmitActionInfo } = route.params
  const [chosen, setChosen] = useState(defaultAction?.id)
  const submit = (id: string, action: string) => onSubmitActionInfo(new SceneActionTask({ id, action }), navigation)
  const isChanged = chosen !== defaultAction?.id
  const scenes = getOfferedScenes(isOperate, sceneId)
  const save = () => (chosen ? submit(chosen, 'operate') : toast('SCENE_VERIFY_NO_SCENE'))
  // With nothing chosen "Save" stays available, so that a press can say what is missing. Switching
  // needs no draft, as its choice is submitted directly.
  const draft = isOperate && scenes.length > 0 ? { isChanged, canSave: !chosen, save } : undefined

  const askSwitch = async ({ id, name }: SceneEntity) => {
    // The present action is marked only on the row it belongs to. Closing the sheet without a
    // choice submits nothing.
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
