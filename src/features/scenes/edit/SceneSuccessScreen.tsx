/*
 * Presents a scene that has just been saved and offers what can be done with it next. Unlike the
 * editor, which collects changes until the user saves, each change made here is sent to the store
 * at once through changeSavedScene. The page shows the store's version of the scene where there is
 * one, so a change that arrives there is drawn here too. Copying to a tag leaves this scene as it
 * is: a tag is written first, and then the editor opens with an unsaved copy that is bound to the
 * tag.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { settingStore } from '../../../core/session/SettingStore'
import { I18n } from '../../../core/texts/I18n'
import { awaitChange } from '../../../things/changes/awaitChange'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXText } from '../../../ui/text/QXText'
import { QXImage } from '../../../ui/touch/QXImage'
import { showRunResult } from '../sceneTab/explainFailure'
import { useRun } from '../sceneTab/useRun'
import { ShowInCurrentHomeItem } from '../shared/ShowInCurrentHomeItem'
import { openTagWriter } from '../tag/openTagWriter'
import { getMatterDeviceidsByScene, HubRow } from './hubs'

/** Changes the saved scene; false, with a toast, if the cloud refuses. */
async function changeSavedScene(
  id: string,
  values: Partial<Pick<SceneEntity, 'showOnHomepage' | 'controller'>>,
): Promise<boolean> {
  // The values are assigned to the scene that the store passes in, not to the one on the page, so
  // its other fields stay as the store has them.
  const { error, failed } = await SceneStore.change(id, (fresh) => Object.assign(fresh, values))
  // A failure caused by a sign-out is not reported, but the result is still false.
  if (error && failed !== 'signedOut') HttpErrorCodes.interceptorWithV2(error)
  return !error
}

/** A copy of the scene that a tag starts. It is added when the user saves it in the editor. */
function createTagCopy(scene: SceneEntity, objectId: string): SceneEntity {
  // The scene must have a condition. The row that leads here is shown for tap scenes only, so
  // there is one.
  const copy = new SceneEntity(scene)
  copy.condition!.setNfcCondition()
  copy.removeLocalDeviceTask()
  // Without an id the editor treats the copy as unsaved, and saving it adds a scene instead of
  // changing the original. A scene called "Tea" gives "Tea 1"; a second copy of "Tea" gets the
  // same name, as nothing counts up.
  const own = { id: null, name: `${scene.name} 1`, normalIndex: 0, handlerType: null }
  return Object.assign(copy, own, { nfcid: objectId, sceneType: 'nfc' })
}
/** Lets the user write a tag, then edit a copy of the scene for it. */
const copyToTag = (scene: SceneEntity, navigation: ScreenNavigation, sceneType?: string): void =>
  void openTagWriter(navigation, scene, (objectId, page) => {
    // A page is passed if one was waiting for the tag. It is replaced, so going back from the
    // editor doesn't lead to a finished wait. Without a page the editor is pushed, with the
    // sceneType this screen was opened with, which may be undefined.
    const params = { scene: createTagCopy(scene, objectId), fromSuccessScreen: true }
    // the editor takes the place of the page that waited for the tag
    if (page) page.replace('SceneAddOrUpdateScreen', { ...params, sceneType: 'nfc' })
    else navigation.push('SceneAddOrUpdateScreen', { ...params, sceneType })
  })

/** Shown after a new scene was saved: try it, put it on the home tab or on a tag. */
export default observer(function SceneSuccessScreen({ navigation, route }: ScreenProps<'SceneSuccessScreen'>) {
  // The scene has to be saved already: its id is used for the lookup here and for each change
  // below.
  const { scene: added, sceneType } = route.params
  const styles = successStyles.use()
  // The scene from the route is only the fallback for when the store doesn't have it. It would not
  // show changes made on this page, because those go to the store's scene.
  const scene = SceneStore.getSceneWithID(added.id!) ?? added
  const { run, outcome } = useRun(scene, (ran, result) => showRunResult(ran, result, 'operat_fail_retry'))
  const isTap = scene.condition?.type === 'click'
  useHeader(navigation, I18n.t('SCENE_SAVED'), I18n.t('SCENE_DONE'), () => navigation.popToTop())
  return (
    <Page bottom={isTap && <MainButton name={I18n.t('SCENE_TRY')} busy={outcome === 'running'} onPress={run} />}>
      <View style={styles.head}>
        <QXImage source={isTap ? scene.getNormalIcon() : scene.condition?.getConditionIcons()[0]} style={styles.icon} />
        <QXText role="title" style={styles.name}>
          {scene.name}
        </QXText>
      </View>
      <Group>
        {isTap && (
          <ShowInCurrentHomeItem
            iconStateOn={scene.showOnHomepage}
            onPress={(showOnHomepage) => changeSavedScene(scene.id!, { showOnHomepage })}
          />
        )}
        {isTap && settingStore.nfcStatus && (
          <Row
            name={I18n.t('SCENE_COPY_TO_TAG')}
            description={I18n.t('SCENE_TAG_DESC')}
            onPress={() => copyToTag(scene, navigation, sceneType)}
          />
        )}
        {getMatterDeviceidsByScene(scene).length > 0 && (
          <HubRow
            scene={scene}
            onChoose={(controller) => void awaitChange(changeSavedScene(scene.id!, { controller }))}
          />
        )}
      </Group>
    </Page>
  )
})

const successStyles = createStyles(() => ({
  head: { alignItems: 'center', gap: VerticalSize(24), paddingVertical: VerticalSize(48) },
  icon: { width: HorizontalSize(160), height: HorizontalSize(160) },
  name: { textAlign: 'center' },
}))
