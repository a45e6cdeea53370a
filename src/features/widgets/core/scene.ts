/*
 * Builds the actions for widgets that run scenes, from a store and a bridge that share one kind.
 */
import type { SceneItem } from './requests'
import { SceneActions } from './SceneActions'
import { WidgetBridge } from './WidgetBridge'
import { WidgetStore } from './WidgetStore'

export const SceneWidgetBridge = new WidgetBridge('scene')
export const MySceneWidgetStore = new WidgetStore<SceneItem>('scene')
export const SceneWidgetManager = new SceneActions(MySceneWidgetStore, SceneWidgetBridge)
