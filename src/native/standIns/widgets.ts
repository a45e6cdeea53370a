import type {
  AppWidgetModule,
  DeviceWidgetModules,
  GroupFileStorage,
  GroupStorage,
  SceneWidgetModule,
  StatusWidgetModules,
  WatchModule,
  WidgetModules,
} from '../widgets'

const ignore = () => undefined
const no = async () => false

/** Kept in memory alone: it holds tokens, and a browser has no extensions that would read them later. */
const shared = new Map<string, unknown>()
const groupStorage: GroupStorage = {
  setValue: (value, key, groupId) => void shared.set(`${groupId}/${key}`, value),
  getItemByKey: <T>(key: string, groupId: string) => shared.get(`${groupId}/${key}`) as T | undefined,
  removeValueforKey: (key, groupId) => void shared.delete(`${groupId}/${key}`),
}
const groupFiles: GroupFileStorage = { saveFileData: async () => undefined, removeFileDataforFileName: ignore }

const deviceWidgets: DeviceWidgetModules = { createOrUpdateDeviceWidget: ignore, finishDeviceLaunchActivity: ignore }
const remoteWidgets: WidgetModules = {
  createOrUpdateRemoteWidget: ignore,
  clickToUpdateRemoteWidget: ignore,
  finishRemoteLaunchActivity: ignore,
}
const sceneWidgets: SceneWidgetModule = { createOrUpdateSceneWidget: ignore, finishSceneLaunchActivity: ignore }
const statusWidgets: StatusWidgetModules = { createOrUpdateStatusWidget: ignore, finishStatusLaunchActivity: ignore }
const singleWidget: AppWidgetModule = { updateAppWidget: ignore, setSingleAppWidgetResult: ignore }

const watch: WatchModule = {
  getIsPaired: no,
  getIsWatchAppInstalled: no,
  getReachability: no,
  getApplicationContext: async () => ({}),
  updateApplicationContext: ignore,
  sendMessage: (_message, _onReply, onError) => onError(new Error('No watch')),
  replyToMessage: ignore,
}

export const widgetStandIns = {
  GroupStorage: groupStorage,
  GroupFileStorage: groupFiles,
  DeviceWidgetModules: deviceWidgets,
  WidgetModules: remoteWidgets,
  SceneWidgetModule: sceneWidgets,
  StatusWidgetModules: statusWidgets,
  AppWidgetModule: singleWidget,
  WatchModule: watch,
}
