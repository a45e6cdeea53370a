import { readWhole } from '../../../connectivity/http/failure'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { phone } from '../../../native/phone'
import { tellCloudFailure } from '../../../things/changes/stored'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { writeSceneDataToNFCTag } from './writeTag'

/** Gets an id for a new tag. Undefined if the user doesn't wait, or if the cloud gives none, which the user is told. */
async function createTagId(): Promise<string | undefined> {
  const asking = sceneHttp.getSceneObjectId()
  if (!(await LoadingUtil.during(asking))) return undefined
  try {
    return readWhole(await asking, ({ objectId }) => objectId).objectId
  } catch (error) {
    tellCloudFailure(error)
    return undefined
  }
}

/**
 * Lets the user write a tag with the scene's `knownId`, so that its other tags go on working, or with a new id. `onWritten`
 * gets the id and, on Android, the navigation of the page that has waited for the tag.
 */
export async function openTagWriter(
  navigation: ScreenNavigation,
  scene: SceneEntity,
  onWritten: (objectId: string, page?: ScreenNavigation) => void,
  knownId?: string,
): Promise<void> {
  const tagId = knownId || (await createTagId())
  if (!tagId) return
  if (phone.isAndroid)
    navigation.navigate('SceneNfcWriteInformationScreen', {
      isCondition: true,
      scene,
      tagId,
      onSubmitDeviceInfo: (written: { objectId: string; navigation: ScreenNavigation }) =>
        onWritten(written.objectId, written.navigation),
    })
  else
    writeSceneDataToNFCTag(tagId).then(
      (id) => onWritten(id),
      (error: unknown) => LogUtil.info('SceneAddOrUpdateScreen ', 'no tag ', nameFailure(error)),
    )
}
