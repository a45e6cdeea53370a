import { attempt } from '../../../core/launch/attempt'
import { I18n } from '../../../core/texts/I18n'
import type { WidgetSceneInfo } from '../../../native/widgets'
import { findMisused } from '../../../things/scenes/findMisused'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { ensureScenes } from '../../../things/scenes/sceneService'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { MySceneWidgetStore, SceneWidgetManager } from '../core/scene'
import { saveWidgetLogin, WidgetController } from './WidgetController'

/** Stands for all homes in the list of homes to choose from. */
export const allHomes = {
  id: '-99',
  get name() {
    return I18n.t('ALL_HOMES')
  },
}

/** What a widget stores of a scene. */
const toInfo = ({ id, name, familyName, iconIndex }: SceneEntity): WidgetSceneInfo => ({
  id: id!,
  name,
  familyName,
  iconIndex,
})

/** Keeps the widgets that run scenes up to date, and says which scenes they can have. */
class SceneController extends WidgetController {
  protected readonly name = 'MySceneWidgetUtil'
  readonly actions = SceneWidgetManager

  /**
   * Whether a widget or the watch may run the scene. The cloud does it, so it can't have actions that only the phone carries
   * out. Nor can it command a device that works as something else by now.
   */
  judgeIsSupportScene = (scene: SceneEntity): boolean =>
    scene.condition?.type === 'click' &&
    !scene.isEmpty &&
    !scene.taskList.some(({ type }) => type === 'localDevice') &&
    !findMisused(scene)

  /** The scenes that a widget may run, of one home or of all ("-99"). */
  getFamilyManulaSceneList(familyId: string): SceneEntity[] {
    const scenes = SceneStore.sceneList.filter(({ familyid }) => familyId === allHomes.id || familyid === familyId)
    return SceneStore.getNormalSceneList(scenes).filter(this.judgeIsSupportScene)
  }
  getAllManulaSceneList(): SceneEntity[] {
    return this.getFamilyManulaSceneList(allHomes.id)
  }
  createItem(scene: SceneEntity): WidgetSceneInfo {
    return toInfo(scene)
  }

  saveLogin(): Promise<void> {
    return saveWidgetLogin(MySceneWidgetStore, 'SMART_SCENE_V2_EXCUTE')
  }
  updateAll(): Promise<unknown> {
    return this.actions.updateAll()
  }

  protected async reconcile(isCurrent: () => boolean): Promise<void> {
    await MySceneWidgetStore.init()
    const isShown = Object.keys(MySceneWidgetStore.data).length > 0
    if (isCurrent() && isShown) await ensureScenes()
    if (!isCurrent() || !SceneStore.isFinishRequest) return
    const scenes = new Map(this.getAllManulaSceneList().map((scene) => [scene.id, scene]))
    await MySceneWidgetStore.change((data) => {
      for (const item of Object.values(data).flatMap(({ detailInfo }) => detailInfo)) {
        const scene = scenes.get(item.id)
        Object.assign(item, scene && toInfo(scene), { isNotExist: !scene })
      }
    })
  }

  /** Called when the user has changed a scene. */
  updateScene(scene: SceneEntity): Promise<unknown> {
    return attempt(`${this.name} scene`, async () => {
      if (this.hasInit)
        await this.actions.updateLocal(scene.id!, this.judgeIsSupportScene(scene) ? toInfo(scene) : undefined)
    })
  }
  deleteScene(scene: SceneEntity): Promise<unknown> {
    return attempt(`${this.name} deletion`, async () => {
      if (this.hasInit) await this.actions.updateLocal(scene.id!, undefined)
    })
  }
}

export const MySceneWidgetUtil = new SceneController()
