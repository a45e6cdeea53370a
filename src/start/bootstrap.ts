import { configure } from 'mobx'
import { CMSManager } from '../connectivity/content/CMSManager'
import { cloudRoad } from '../connectivity/operator/cloudRoad'
import { OperatorUtils } from '../connectivity/operator/OperatorUtils'
import { operatorWorld } from '../connectivity/operator/operatorWorld'
import { RequestQueueOperator } from '../connectivity/operator/RequestQueueOperator'
import { addRoad } from '../connectivity/operator/road'
import { HostConfigStore } from '../connectivity/region/HostConfigStore'
import { GAManager } from '../connectivity/statistics/GAManager'
import { WsHost } from '../connectivity/socket/WsHost'
import { WsManager } from '../connectivity/socket/WsManager'
import { connectSession } from '../connectivity/user/connectSession'
import { HttpErrorCodes } from '../core/errors/HttpErrorCodes'
import { DataMaskingManager } from '../core/log/DataMaskingManager'
import { LogUtil } from '../core/log/LogUtil'
import { schemeLoaded } from '../core/look/ColorSchemeUtil'
import type { Module } from '../core/module'
import { registerModules } from '../core/registry'
import { AppStateStore } from '../core/session/AppStateStore'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { DataStore } from '../core/session/DataStore'
import { localeStore } from '../core/session/LocaleStore'
import { netWorkStore } from '../core/session/NetWorkStore'
import { settingStore } from '../core/session/SettingStore'
import { homepageWorld, reloadHome } from '../things/model/homepage'
import { homeStore, homeWorld } from '../things/model/HomeStore'
import { storeWorld } from '../things/model/storeWorld'
import { ThingsStore } from '../things/model/ThingsStore'
import { thingWorld } from '../things/model/thingWorld'
import { connectWorld } from '../things/protocol/world'
import { NotifyHandler } from '../things/pushes/NotifyHandler'
import { UpdateHandler } from '../things/pushes/UpdateHandler'
import { ZigbeeUploadHandler } from '../things/pushes/ZigbeeUploadHandler'
import { DeviceTemplateRegistry } from '../things/templates/DeviceTemplateRegistry'
import { PermissionUtils } from '../ui/permissions/PermissionUtils'
import { ToastUtil } from '../ui/toasts/ToastUtil'
import { families, modules } from './modules'
import { signInAgain } from './signInAgain'
import { clear, logoutClear } from './signOut'
import { accountTasks } from './tasks/account'

const start: Module = { name: 'start', adds: { afterSignIn: accountTasks } }

/**
 * The only place that knows everything: it hands each folder what it asks of those above it. Nothing runs yet when it is
 * done; see `initLayer`.
 */
export function bootstrap(): void {
  configure({ enforceActions: 'never' })
  registerModules([...modules, start])
  connectSession()
  Object.assign(DataStore, { init: initLayer, clear, logoutClear })
  HttpErrorCodes.ports.showToast = (text) => ToastUtil.showToast(text)
  HttpErrorCodes.ports.signInAgain = signInAgain
  settingStore.ports.openPermissionSelfDialog = PermissionUtils.openPermissionSelfDialog
  settingStore.ports.hidePermissionSelfDialog = PermissionUtils.hidePermissionSelfDialog

  addRoad(cloudRoad)
  operatorWorld.findDeviceEntityById = (id) => ThingsStore.findDeviceEntityById(id)
  operatorWorld.markSequence = (sequence) => ThingsStore.markSequence(sequence)
  for (const handler of [UpdateHandler, ZigbeeUploadHandler, NotifyHandler]) WsManager.addPushHandler(handler)
  WsManager.addReturnListener(reloadHome)

  thingWorld.getUserApikey = () => currentUserStore.apikey
  homepageWorld.getAt = () => currentUserStore.at
  storeWorld.isSignedIn = () => Boolean(currentUserStore.at)
  homeWorld.getUserApikey = () => currentUserStore.apikey
  homeWorld.setUserInfoToGoogleAnalytics = (key, value) => GAManager.setUserInfoToGoogleAnalytics(key, value)
  connectWorld({
    handle: (thing, params, options) => OperatorUtils.handle(thing, params, null, null, null, options),
    requestByCloud: (thing, params) => RequestQueueOperator.request(thing, params, { methodShooter: 'wifi' }),
    updateInCloud: (deviceEntity, params) => RequestQueueOperator.handleWsDeviceOperator({ deviceEntity, params }),
    reloadHome,
    checkTxtSequence: (sequence) => ThingsStore.checkTxtSequence(sequence),
    updateThingsToLocal: (thing, params) => ThingsStore.updateThingsToLocal(thing, params),
  })
}

/** Loads what was stored, in the order in which one thing needs another, and starts what follows the phone. */
export async function initLayer(): Promise<void> {
  LogUtil.start()
  LogUtil.info('init layer start')
  await Promise.all([DataMaskingManager.getInstance().init(), schemeLoaded, DeviceTemplateRegistry.load(families)])
  await currentUserStore.init()
  await localeStore.init()
  await HostConfigStore.init(localeStore.locale)
  await settingStore.init()
  if (!currentUserStore.at) HostConfigStore.checkRegion(localeStore.locale)
  netWorkStore.start()
  AppStateStore.init()
  await homeStore.init()
  await WsHost.init()
  void ThingsStore.init(Boolean(currentUserStore.at))
  CMSManager.init()
  WsManager.init()
  for (const { start: begin } of modules) begin?.()
  LogUtil.info('init layer end')
}
