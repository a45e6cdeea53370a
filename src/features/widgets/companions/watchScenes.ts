import { observableRef, runInAction } from 'mobx'
import type { Entry } from '../../../things/changes/mergeEdits'
import { type Stored, stored } from '../../../things/changes/stored'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { SceneStore } from '../../../things/scenes/SceneStore'
import type { Params } from '../../../things/templates/template'
import { MySceneWidgetUtil } from '../app/SceneController'

/** Which scenes the watch has, in their order; the cloud keeps the choice. */
class WatchScenes {
  /** The chosen scenes; undefined until the cloud has sent them. */
  @observableRef private accessor chosen: readonly SceneEntity[] | undefined

  /** Takes over the cloud's list of the watch's scenes. */
  show = (records: readonly Params[]): void => {
    runInAction(() => (this.chosen = records.map((record) => SceneEntity.createFromServerData(record))))
  }
  clear(): void {
    runInAction(() => (this.chosen = undefined))
  }

  /** The chosen scenes under their present names, without those that were deleted since or that the watch can't run. */
  get shown(): SceneEntity[] | undefined {
    return this.chosen
      ?.flatMap((scene) => SceneStore.getSceneWithID(scene.id!) ?? (SceneStore.isFinishRequest ? [] : scene))
      .filter(MySceneWidgetUtil.judgeIsSupportScene)
  }

  /** The user's choice, for the page that edits it. */
  open = (): Stored<readonly Entry[] | undefined> =>
    stored<readonly Entry[] | undefined>({
      key: 'scenes of the watch',
      getKnown: () => this.shown?.map(({ id }) => ({ id: id! })),
      async read() {
        const records = await sceneHttp.requestIWatchSceneList()
        if (!records) throw new Error('the scenes of the watch can’t be read')
        return records.map(({ id }) => ({ id }))
      },
      write: (next) => sceneHttp.setSceneExtraList(next.map(({ id }) => id)),
      show: (next) => {
        const find = (id: Entry['id']) =>
          SceneStore.getSceneWithID(String(id)) ?? this.chosen?.find((scene) => scene.id === id)
        runInAction(() => (this.chosen = next?.flatMap(({ id }) => find(id) ?? [])))
      },
    })
}
export const watchScenes = new WatchScenes()
