import type { WidgetSceneInfo, WidgetTask } from '../../../native/widgets'
import { executeScene, type SceneItem } from './requests'
import { WidgetActions } from './WidgetActions'

/** Widgets that run a scene when it is touched. */
export class SceneActions extends WidgetActions<SceneItem> {
  protected async press(items: readonly SceneItem[], { id }: WidgetTask) {
    const item = items.find((one) => one.id === id)
    if (!item) throw new Error('no such scene')
    const { error } = await executeScene(this.store, item)
    if (error !== 0) throw new Error(`refused with ${error}`)
  }

  /** Updates the scene on all widgets that show it. Without `info` it is removed from them. */
  updateLocal(id: string, info: WidgetSceneInfo | undefined): Promise<void> {
    return this.replace((item) => (item.id !== id || item.isNotExist ? item : info))
  }
}
