import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import type { TextKey } from '../../../core/texts/I18n'
import { hasNoHome } from '../../../things/cards/NoHome'
import { homeStore } from '../../../things/model/HomeStore'
import { mayChangeHome } from '../../../things/model/homeRights'
import type { SceneType } from '../../../things/scenes/sceneContract'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { toast } from '../../../ui/toasts/ToastUtil'

/** The route of the scene editor. */
export const sceneEditor = 'SceneAddOrUpdateScreen'

/** Why the user can't change a scene; undefined if they can. */
const getObstacle = ({ isBelongToCurrenUser, isReadable }: SceneEntity): TextKey | undefined => {
  if (!isBelongToCurrenUser) return 'HOME_EDIT_SCENES_TIP'
  return isReadable ? undefined : 'SCENE_UNREADABLE'
}
/** Whether the scene can't be changed. If so, a toast says why. */
export function refuseChange(scene: SceneEntity): boolean {
  const obstacle = getObstacle(scene)
  if (obstacle) toast(obstacle)
  return Boolean(obstacle)
}

/** Like `refuseChange`, for the single list of all scenes: there guests of the current home can change nothing. */
export function refuseInHome(scene: SceneEntity): boolean {
  if (mayChangeHome()) return refuseChange(scene)
  toast('HOME_EDIT_SCENES_TIP')
  return true
}

/** Says why the user can't add a scene to the current home. */
export function tellWhyNoScene(): void {
  if (homeStore.currentHome.id) toast('HOME_ADD_SCENES_TIP')
  else toast(hasNoHome() ? 'HOME_NONE' : 'HOME_PARTLY_LOADED')
}

/** Whether the card offers the editor: guests would only be refused. */
export const mayEdit = ({ isBelongToCurrenUser }: SceneEntity, refuse?: (scene: SceneEntity) => boolean): boolean =>
  hasRoute(sceneEditor) && isBelongToCurrenUser && !(refuse === refuseInHome && !mayChangeHome())

/** Whether a press on the scene opens the editor or says why not. */
export const canOpen = (scene: SceneEntity): boolean => hasRoute(sceneEditor) || Boolean(getObstacle(scene))

/** Opens the editor, once the devices that the scene names are known. */
export async function openScene(
  navigation: ScreenNavigation,
  scene: SceneEntity,
  sceneType: SceneType,
  refuse = refuseChange,
): Promise<void> {
  if (refuse(scene) || !hasRoute(sceneEditor)) return
  if (await scene.checkTriggersAndTasksDeviceInfo()) navigation.navigate(sceneEditor, { scene, sceneType })
}
