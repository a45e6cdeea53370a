import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { phone } from '../../../native/phone'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { writeSceneDataToNFCTag } from './writeTag'

/** Lets the user write a tag. `onWritten` gets its id and, on Android, the navigation of the page that has waited for it. */
export function openTagWriter(
  navigation: ScreenNavigation,
  scene: SceneEntity,
  onWritten: (objectId: string, page?: ScreenNavigation) => void,
  tagId?: string,
): void {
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
