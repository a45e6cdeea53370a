import type { NumText } from '../types'
import type {
  AppWidgetModule,
  DeviceWidgetModules,
  SceneWidgetModule,
  StatusWidgetModules,
  WidgetDeviceInfo,
  WidgetMap,
  WidgetModules,
  WidgetTask,
  WidgetUpdatePayload,
} from '../widgets'
import { emitNative } from './emit'
import { hostMemory, type WidgetKind } from './widgetHost'

/** Makes the function that updates all widgets of one kind. */
const createUpdate = (kind: WidgetKind) => (json: string) =>
  hostMemory.set('payloads', { ...hostMemory.get('payloads'), [kind]: json })
/** Makes the function that ends the setting up of a widget. */
const createFinish = (kind: WidgetKind) => (value: NumText) =>
  hostMemory.set('finished', { kind, value: String(value), time: Date.now() })

/** Updates one remote widget, and leaves the others as they are. */
function updateOne(json: string): void {
  const record = JSON.parse(json) as WidgetMap<WidgetDeviceInfo>[string]
  const payload = JSON.parse(hostMemory.get('payloads')?.remote ?? '{}') as WidgetUpdatePayload
  const remoteAppWidgetData = { ...payload.remoteAppWidgetData, [String(record['appWidgetId'])]: record }
  createUpdate('remote')(JSON.stringify({ ...payload, remoteAppWidgetData }))
}

const deviceWidgets: DeviceWidgetModules = {
  createOrUpdateDeviceWidget: createUpdate('device'),
  finishDeviceLaunchActivity: createFinish('device'),
}
const remoteWidgets: WidgetModules = {
  createOrUpdateRemoteWidget: createUpdate('remote'),
  clickToUpdateRemoteWidget: updateOne,
  finishRemoteLaunchActivity: createFinish('remote'),
}
const sceneWidgets: SceneWidgetModule = {
  createOrUpdateSceneWidget: createUpdate('scene'),
  finishSceneLaunchActivity: createFinish('scene'),
}
const statusWidgets: StatusWidgetModules = {
  createOrUpdateStatusWidget: createUpdate('status'),
  finishStatusLaunchActivity: createFinish('status'),
}

/** Returns the task with which a widget has opened the app, once. */
function takeOpeningTask(): WidgetTask | null {
  const task = hostMemory.get('opening') ?? null
  hostMemory.set('opening', undefined)
  return task
}
const singleWidget: AppWidgetModule = {
  updateAppWidget: createUpdate('single'),
  setSingleAppWidgetResult(json) {
    const { appWidgetId, result } = JSON.parse(json) as WidgetTask & { result: number }
    createFinish('single')(result ? appWidgetId! : 0)
  },
  getOpeningTask: async () => takeOpeningTask(),
}

export const mayStartInBackground = (): boolean => !hostMemory.get('startsNothing')

/** Listens for tasks with which widgets open the app. Only the app gets them, not the widgets' own programs. */
export function listenToWidgetHost(): void {
  if (location.pathname.startsWith('/program/')) return
  addEventListener('storage', ({ key, newValue }) => {
    const task = key === hostMemory.getName('opening') && newValue ? takeOpeningTask() : null
    if (task) emitNative('onOpeningTask', task)
  })
}

const modulesByKind: Record<WidgetKind, object> = {
  device: { DeviceWidgetModules: deviceWidgets },
  remote: { WidgetModules: remoteWidgets },
  scene: { SceneWidgetModule: sceneWidgets },
  status: { StatusWidgetModules: statusWidgets },
  single: { AppWidgetModule: singleWidget },
}
export const widgetStandIns: object = Object.assign({}, ...Object.values(modulesByKind))
