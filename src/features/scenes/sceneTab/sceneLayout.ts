import { observable, runInAction } from 'mobx'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'

/** Pages side by side, or all scenes of all homes in one list. */
export type SceneLayout = 'pages' | 'single'

/** The layout of the scene tab, as the user has chosen it. */
class Layout {
  /** Undefined until the stored choice has been read. */
  @observable accessor shown: SceneLayout | undefined

  async load(): Promise<void> {
    if (this.shown) return
    const isSingle = await DataStorageUtils.get<boolean>(StorageKeys.SHOW_NORMAL_SCENE_LIST).catch(() => false)
    runInAction(() => (this.shown ??= isSingle ? 'single' : 'pages'))
  }
  choose(layout: SceneLayout): void {
    runInAction(() => (this.shown = layout))
    void DataStorageUtils.save(StorageKeys.SHOW_NORMAL_SCENE_LIST, layout === 'single').catch(() => undefined)
  }
}
export const sceneLayout = new Layout()
