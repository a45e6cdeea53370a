import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { awaitChange } from '../../../things/changes/awaitChange'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SceneStore } from '../../../things/scenes/SceneStore'

async function saveOrder(scenes: readonly SceneEntity[], navigation: ScreenNavigation): Promise<void> {
  const saving = SceneStore.setNormalSceneIndex(scenes).then(
    () => true,
    (error: unknown) => {
      HttpErrorCodes.interceptorWithV2(error)
      return false
    },
  )
  if (await awaitChange(saving)) navigation.goBack()
}

/** Whether the scenes are stored in this order. Those that were never sorted share one index: any order of them is new. */
const isStoredOrder = (sorted: readonly SceneEntity[]): boolean => {
  const places = sorted.flatMap(({ id }) => SceneStore.getSceneWithID(id!)?.normalIndex ?? [])
  return places.every((place, index) => !index || places[index - 1]! < place)
}

/** Opens the page on which the user puts these scenes in order. */
export const sortScenes = (scenes: readonly SceneEntity[], navigation: ScreenNavigation): void =>
  navigation.navigate('SortScreen', {
    sortListData: scenes,
    isKept: isStoredOrder,
    navOptions: {
      centerText: I18n.t('SCENE_LIST_SORT_NORMAL_SCENE'),
      onRightComponentPress: (sorted: SceneEntity[]) => saveOrder(sorted, navigation),
    },
  })
