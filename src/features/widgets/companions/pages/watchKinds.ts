import type { TextKey } from '../../../../core/texts/I18n'
import { getThingPicture } from '../../../../things/cards/parts'
import type { Entry } from '../../../../things/changes/mergeEdits'
import type { Stored } from '../../../../things/changes/stored'
import { homeStore, nameHome, nameHomeOf } from '../../../../things/model/HomeStore'
import { ensureScenes } from '../../../../things/scenes/sceneService'
import type { Picture } from '../../../../ui/touch/QXImage'
import { MySceneWidgetUtil } from '../../app/controllers'
import { watchScenes } from '../watchScenes'
import { watchThings } from '../watchThings'

export interface Choice {
  id: string
  name: string
  icon?: Picture
  /** The name of its home. */
  home: string
}
/** One of the two lists that a watch shows: things or scenes. */
interface WatchKind {
  title: TextKey
  /** Explains what the watch does with these things or scenes. */
  note: TextKey
  /** Shown if there is nothing to choose from. */
  none: TextKey
  /** The things or scenes that the user has chosen, to be read and changed. */
  open(): Stored<readonly Entry[] | undefined>
  /** All that may be chosen. */
  list(): Choice[]
  /** Loads what `open` and `list` need. Fails if that can't be loaded. */
  load(): Promise<void>
}

/** What a watch shows, by the page's param. */
export const watchKinds: Record<'thing' | 'scene', WatchKind> = {
  thing: {
    title: 'WARCH_ORVANE_THING_TITLE',
    note: 'WATCH_THINGS_NOTE',
    none: 'WATCH_NO_THINGS',
    open: watchThings.open as WatchKind['open'],
    list: () =>
      watchThings.offered.map((thing) => ({
        id: thing.deviceid,
        name: thing.name,
        icon: getThingPicture(thing),
        home: nameHome(homeStore.currentHome),
      })),
    load: () => watchThings.load(),
  },
  scene: {
    title: 'WARCH_ORVANE_SCENE_TITLE',
    note: 'WATCH_SCENES_NOTE',
    none: 'WATCH_NO_SCENES',
    open: watchScenes.open,
    list: () =>
      MySceneWidgetUtil.getAllManulaSceneList().map((scene) => ({
        id: scene.id!,
        name: scene.name,
        icon: scene.getNormalIcon(),
        home: nameHomeOf(scene.familyid, scene.familyName),
      })),
    async load() {
      await ensureScenes()
      if (!watchScenes.shown) await watchScenes.open().refresh!()
    },
  },
}
