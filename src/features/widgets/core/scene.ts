import type { SceneItem } from './requests'
import { SceneActions } from './SceneActions'
import { WidgetBridge } from './WidgetBridge'
import { WidgetStore } from './WidgetStore'

/** Draws the widgets for scenes on the phone's home screen. */
export const SceneWidgetBridge = new WidgetBridge('scene')
/** Stores which scenes each widget has. */
export const MySceneWidgetStore = new WidgetStore<SceneItem>('scene')
/** Handles touches on the widgets for scenes. */
export const SceneWidgetManager = new SceneActions(MySceneWidgetStore, SceneWidgetBridge)
