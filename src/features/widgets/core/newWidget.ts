import { NavigationStore } from '../../../core/navigation/NavigationStore'
import type { NumText } from '../../../native/types'
import type { WidgetTask } from '../../../native/widgets'
import { deviceWidgetUtil } from './device'
import { type WidgetKind, widgetKinds } from './kinds'
import { RemoteWidgetUtil } from './remote'
import { SceneWidgetManager } from './scene'
import { singleWidget } from './single'
import { statusWidgetManager } from './status'
import type { WidgetActions } from './WidgetActions'

/** What the set-up of a new widget needs of the widget's kind. */
export interface NewWidget {
  /** `createTaskData` is the task of the widget that is being set up; empty if there is none. */
  readonly store: { createTaskData: Partial<WidgetTask> }
  create(task: WidgetTask): unknown
  /** Tells the host: the widget's id, or 0 when the user has given up. */
  finish(value: NumText, task: Partial<WidgetTask>): void
}

const actionsByKind: Record<WidgetKind, WidgetActions<any>> = {
  device: deviceWidgetUtil,
  remote: RemoteWidgetUtil,
  scene: SceneWidgetManager,
  status: statusWidgetManager,
}

/** Turns a record by kind into one by the action that the host sends for a new widget. */
export const byAction = <T>(things: Readonly<Record<WidgetKind, T>>): Record<string, T> =>
  Object.fromEntries(
    Object.entries(things).map(([kind, one]) => [`ACTION_CREATE_${widgetKinds[kind as WidgetKind].action}`, one]),
  )
/** All kinds of widgets, by the action that the host sends for a new one. */
export const newWidgets: Readonly<Record<string, NewWidget>> = {
  ACTION_CREATE_SINGLE_APP_WIDGET: singleWidget,
  ...byAction(actionsByKind),
}

/** Tells the host how a set-up has ended. The app then opens as usual again, unless another widget has come meanwhile. */
export function endSetUp(widget: NewWidget, value: NumText, task: Partial<WidgetTask>): void {
  widget.finish(value, task)
  if (widget.store.createTaskData.appWidgetId !== task.appWidgetId) return
  widget.store.createTaskData = {}
  NavigationStore.setAfterAuthRoute()
}

/** Gives up new widgets that wait for a sign-in, when the user has left the sign-in page. */
export function onPressBackFromLoginScreen(): void {
  for (const widget of Object.values(newWidgets)) {
    const { createTaskData } = widget.store
    if (createTaskData.appWidgetId) endSetUp(widget, 0, createTaskData)
  }
}

/**
 * Signs all widgets out at once: their programs keep running, and must send nothing more for that user. If the phone's
 * storage is full, the sign-out can't be stored, but the tokens can be deleted.
 */
export async function signOutWidgets(): Promise<void> {
  const kinds = Object.values(actionsByKind)
  const saved = await Promise.allSettled([
    ...kinds.map(({ store }) => store.saveLogin({ isNotLogin: true, userAt: '', requestUrl: store.requestUrl })),
    singleWidget.store.change((record) => {
      record.isNotLogin = true
    }),
  ])
  await Promise.all([...kinds, singleWidget].map((widget) => widget.updateAll()))
  const failed = saved.find(({ status }) => status === 'rejected')
  if (failed) throw (failed as PromiseRejectedResult).reason
}
