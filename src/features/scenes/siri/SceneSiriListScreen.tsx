/*
 * Lists the scenes that were handed over by the page before and, at a tap on one, passes its id,
 * name and device operations to the phone's voice shortcut sheet. The route params serve only as a
 * list of ids and their order; what is drawn and sent comes from SceneStore. As the component is
 * an observer, changes in the observable data that it reads while drawing make it draw again. A
 * failure of the phone's sheet ends in the log and a toast, and the list stays open.
 */
import { observer } from 'mobx-react-lite'
import { nameFailure } from '../../../core/errors/nameFailure'
import { HorizontalSize } from '../../../core/look/measures'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { PhoneModule } from '../../../native/services'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { Page, useHeader } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { RowList } from '../../../ui/page/RowList'
import { EmptyState } from '../../../ui/small/EmptyState'
import { toast } from '../../../ui/toasts/ToastUtil'
import { SceneListItem } from '../shared/SceneListItem'

/** Opens the phone's sheet for a voice shortcut, where the user sets the words to say. */
async function openShortcut({ id, name, taskList }: SceneEntity): Promise<void> {
  // Only tasks with a localDeviceTask can add something here. For the others, such as a wait, the
  // empty array makes flatMap add nothing, so operations can be shorter than taskList, and even
  // empty. The order of the tasks is kept.
  const operations = taskList.flatMap(({ localDeviceTask }) => localDeviceTask?.getSiriObj() ?? [])
  // The row starts this function without waiting for it, so a rejection of the native call has to
  // be handled here; nobody further up would see it.
  try {
    await PhoneModule.addVoiceShortcut({ id: id!, name, operations })
  } catch (error) {
    // The log gets the id and not the scene's name, which is the user's own text. The user sees a
    // general message in the toast.
    LogUtil.error('SceneSiriListScreen ', id, ' ', nameFailure(error))
    toast('OPERATE_FAIL')
  }
}

/** Scenes that can be started by voice. */
export default observer(function SceneSiriListScreen({ navigation, route }: ScreenProps<'SceneSiriListScreen'>) {
  // The header is set by a hook, so it has to run at each draw, before the return. The title key
  // is shared with the button that leads here.
  useHeader(navigation, I18n.t('SIRI_ADD_BTN_TITLE'))
  // scenes may have been changed or deleted since the page was opened
  const scenes = route.params.normalSceneList.flatMap(({ id }) => SceneStore.getSceneWithID(id!) ?? [])
  // The empty state covers two cases: no scenes were passed, or all that were passed have since
  // been deleted. The key of a row is the scene's id, so an id must not occur twice in the list.
  return (
    <Page scrolls={false}>
      <RowList
        data={scenes}
        getKey={({ id }) => id!}
        renderRow={(scene) => <SceneListItem scene={scene} onPress={() => void openShortcut(scene)} />}
        header={
          <QXText role="note" style={{ marginBottom: 16, marginHorizontal: HorizontalSize(30) }}>
            {I18n.t('SCENE_SIRI_NOTE')}
          </QXText>
        }
        empty={<EmptyState drawing="noScenes" title={I18n.t('SCENE_NONE_TO_CHOOSE')} />}
      />
    </Page>
  )
})
