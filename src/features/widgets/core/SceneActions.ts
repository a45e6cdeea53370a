import type { WidgetSceneInfo, WidgetTask } from '../../../native/widgets'
import { executeScene } from './requests'
import { WidgetActions } from './WidgetActions'

export type SceneItem = WidgetSceneInfo & { isNotExist?: boolean }

/** Scenes that a touch runs. */
export class SceneActions extends WidgetActions<SceneItem> {
  protected async press(items: readonly SceneItem[], { id }: WidgetTask) {
    if (!items.some((one) => one.id === id)) throw new Error('no such scene')
    const { error } = await executeScene(this.store, id!)
    if (error !== 0) throw new Error(`refused with ${error}`)
  }

  /** The scene looks so on all widgets that show it, or leaves them. */
  updateLocal(id: string, info: WidgetSceneInfo | undefined): Promise<void> {
    return this.replace((item) => (item.id !== id || item.isNotExist ? item : info))
  }
}
