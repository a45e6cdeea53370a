import { DeviceWidgetModules, SceneWidgetModule, StatusWidgetModules, WidgetModules } from '../../../native/widgets'
import type { WidgetUpdatePayload } from '../../../native/widgets'
import type { NumText } from '../../../native/types'

/**
 * Kinds of widgets that have a program of their own. `device` and `remote` have buttons for one or several devices, `scene` runs
 * a scene, `status` shows readings. The smallest widget, which toggles a single device, is served by the app itself.
 */
export type WidgetKind = 'device' | 'remote' | 'scene' | 'status'

/** How one kind of widgets is named in the storage, and by the phone's widget host: the program that shows the widgets. */
export interface KindNames {
  /** Marks the kind's lines in the log. */
  TAG: string
  /** The headless task that the kind's program serves, and the last part of its actions' names. */
  task: string
  action: string
  /** Where a widget that has just been placed is set up. */
  route: string
  /** The field of the host's data that has this kind's widgets. */
  map: Exclude<keyof WidgetUpdatePayload, 'currentUserId' | 'isLogin'>
  /** Where its record, the address of its requests and its token are kept. */
  keys: { data: string; url: string; at: string }
  draw(json: string): void
  /** Draws one widget alone, where the host can. */
  drawOne?(json: string): void
  /** Ends the set-up of a new widget: its id, or 0 when the user has given up. */
  finish(value: NumText): void
}

/** In ms: how long a widget's task may take. The phone ends longer tasks, and stops the program's timers while no task runs. */
export const maxTaskTime = 20_000

export const widgetKinds: Record<WidgetKind, KindNames> = {
  device: {
    TAG: 'PELO_DEVICE_WIDGET_RN',
    task: 'HeadLessDeviceWidgetDispatcher',
    action: 'DEVICE_WIDGET',
    route: 'DevicePickerWidgetScreen',
    map: 'deviceWidgetData',
    keys: { data: 'DEVICE_WIDGET_DATA', url: 'DEVICE_REQUEST_URL', at: 'DEVICE_REQUEST_AT' },
    draw: (json) => DeviceWidgetModules.createOrUpdateDeviceWidget(json),
    finish: (value) => DeviceWidgetModules.finishDeviceLaunchActivity(value),
  },
  remote: {
    TAG: 'PELO_APPWIDGET_RN',
    task: 'HeadLessWidgetDispatcher',
    action: 'REMOTE_WIDGET',
    route: 'ExampleWidgetScreen',
    map: 'remoteAppWidgetData',
    keys: { data: 'REMOTE_APP_WIDGET_DATA', url: 'WIDGET_REQUEST_URL', at: 'WIDGET_REQUEST_AT' },
    draw: (json) => WidgetModules.createOrUpdateRemoteWidget(json),
    drawOne: (json) => WidgetModules.clickToUpdateRemoteWidget(json),
    finish: (value) => WidgetModules.finishRemoteLaunchActivity(value),
  },
  scene: {
    TAG: 'SCENE_APPWIDGET_RN',
    task: 'HeadLessSceneWidgetDispatcher',
    action: 'SCENE_WIDGET',
    route: 'ScenePickerWidgetScreen',
    map: 'sceneAppWidgetData',
    keys: { data: 'SCENE_APP_WIDGET_DATA', url: 'SCENE_WIDGET_REQUEST_URL', at: 'SCENE_WIDGET_REQUEST_AT' },
    draw: (json) => SceneWidgetModule.createOrUpdateSceneWidget(json),
    finish: (value) => SceneWidgetModule.finishSceneLaunchActivity(value),
  },
  status: {
    TAG: 'PELO_STATUS_WIDGET_RN',
    task: 'HeadLessStatusWidgetDispatcher',
    action: 'STATUS_WIDGET',
    route: 'StatusPickerWidgetScreen',
    map: 'statusWidgetData',
    keys: { data: 'STATUS_WIDGET_DATA', url: 'STATUS_REQUEST_URL', at: 'STATUS_REQUEST_AT' },
    draw: (json) => StatusWidgetModules.createOrUpdateStatusWidget(json),
    finish: (value) => StatusWidgetModules.finishStatusLaunchActivity(value),
  },
}
