/*
 * Joins the parts of the app by assigning functions to the port objects that lower folders own and
 * call later. Besides that it registers the modules, together with one defined here for the tasks
 * of sign-in and sign-out, and it decides which start values a thing's type needs. `start` in
 * entry.ts calls it before it registers the root component and starts the launch, so the ports are
 * filled by the time pages and services use them.
 */
import { configure } from 'mobx'
import { Mearikit } from '../connectivity/cameras/Mearikit'
import { noticeSignOut } from '../connectivity/content/directionalPush'
import { OperatorUtils } from '../connectivity/operator/OperatorUtils'
import { operatorWorld } from '../connectivity/operator/operatorWorld'
import { RequestQueueOperator } from '../connectivity/operator/RequestQueueOperator'
import { WsManager } from '../connectivity/socket/WsManager'
import { ZenDesk } from '../connectivity/user/ZenDesk'
import { connectSession } from '../connectivity/user/connectSession'
import { HttpErrorCodes } from '../core/errors/HttpErrorCodes'
import { firstPage } from '../core/launch/firstPage'
import type { Module } from '../core/module'
import { tabOfScreen } from '../core/navigation/navigation'
import { registerModules } from '../core/registry'
import { appLock } from '../core/session/appLock'
import { DataStore } from '../core/session/DataStore'
import { getHomeOffset } from '../things/model/homeZone'
import { settingStore } from '../core/session/SettingStore'
import { getCurrentTimeZoneData } from '../core/util/timeZoneRecord'
import { CommonUtils } from '../core/util/CommonUtils'
import { unsupportedItems } from '../things/cards/unsupported'
import { PatternLockGate } from '../features/account/centre/lock/PatternLockGate'
import { accountPorts } from '../features/account/shared/ports'
import { DeviceHelper, helperWorld } from '../things/model/DeviceHelper'
import { reloadHome } from '../things/model/homepage'
import { storeWorld } from '../things/model/storeWorld'
import { ThingsStore } from '../things/model/ThingsStore'
import type { Thing } from '../things/model/Thing'
import { DeviceTemplateRegistry } from '../things/templates/DeviceTemplateRegistry'
import { thingEvents } from '../things/model/thingEvents'
import { thingWorld } from '../things/model/thingWorld'
import { connectWorld, type InitFeature } from '../things/protocol/world'
import { NotifyHandler } from '../things/pushes/NotifyHandler'
import { UpdateHandler } from '../things/pushes/UpdateHandler'
import { ZigbeeUploadHandler } from '../things/pushes/ZigbeeUploadHandler'
import { prepareSplitChannels } from '../things/split/SplitChannelStore'
import { DeviceFunctionCreator } from '../things/templates/DeviceFunctionCreator'
import { un_support_template } from '../things/templates/unsupported'
import { askWithExplanation } from '../ui/permissions/PermissionUtils'
import { ToastUtil } from '../ui/toasts/ToastUtil'
import { connectCompanions } from './companions'
import { IEManager } from './IEManager'
import { initLayer } from './initLayer'
import { loadHomeTypes, loadTypes, loadTypesOf, typesSignOut } from './loadTypes'
import { connectMessages } from './messages'
import { modules } from './modules'
import { firstPageShown } from './navigation/firstPageShown'
import { getTabs } from './navigation/tabs'
import { connectPlugins, firmwareSignOut } from './plugins'
import { connectTransports, transportSignOut, transportTasks } from './transports'
import { signInAgain } from './signInAgain'
import { clear, logoutClear } from './signOut'
import { accountTasks } from './tasks/account'

/**
 * The order of afterSignIn here doesn't settle the order of running: IEManager sorts the tasks by
 * their place in afterSignInOrder. A task whose name isn't listed there gets index -1 and so runs
 * before the listed ones.
 */
const start: Module = {
  name: 'start',
  adds: {
    afterSignIn: [...accountTasks, ...transportTasks],
    signOut: [...transportSignOut, firmwareSignOut, typesSignOut, noticeSignOut],
  },
}

/** Whether the type of a thing needs this value when the device comes online. */
function supports(feature: InitFeature, thing: Thing): boolean {
  // There is no default, so under strict null checks a feature that is added to InitFeature
  // without a case here fails to compile.
  switch (feature) {
    case 'TIME_ZONE':
      return DeviceFunctionCreator.isSupportTimeZone(thing)
    case 'REMOTE_SUPPORT':
      // Both conditions count: a thing that supports remotes and also local remote scenes gets
      // false here, just like one without remotes.
      return DeviceFunctionCreator.isSupportRemote(thing) && !DeviceFunctionCreator.isSupportLocalRemoteScene(thing)
    case 'MIRAVO_SHOWABLEPANNELS':
      return DeviceFunctionCreator.isSupportInitScenePanel(thing)
    case 'TZINFO':
      return DeviceFunctionCreator.isSupportDeviceTimeZoneInfo(thing)
  }
}

/**
 * Connects the app's folders: gives each one the functions that it needs from folders that it may not import. Only this
 * file may import all of them. Nothing runs yet; `initLayer` starts the services.
 */
export function bootstrap(): void {
  // MobX otherwise warns when observed state is changed outside an action. This is set before the
  // stores are connected below.
  configure({ enforceActions: 'never' })
  registerModules([...modules, start])
  // Maps each tab's root screen to the tab's name, so that navigation code can find the tab from a
  // screen without importing the tabs.
  for (const { name, root } of getTabs()) tabOfScreen.set(root, name)
  firstPage.shown = firstPageShown
  connectSession()
  // A function and not the value, because the lock opens and closes while the app runs and each
  // caller needs its present state.
  appLock.isClosed = () => PatternLockGate.isClosed
  // Replaces these three members on the existing DataStore object, so code that already holds a
  // reference to it gets the real functions, too.
  Object.assign(DataStore, { init: initLayer, clear, logoutClear })
  HttpErrorCodes.ports.showToast = (text) => ToastUtil.showToast(text)
  HttpErrorCodes.ports.signInAgain = signInAgain
  // The port's callers get the bare answer; the other parts of the result of askWithExplanation
  // are dropped here.
  settingStore.ports.explained = (permission, ask, onExplain) =>
    askWithExplanation(permission, ask, onExplain).then(({ answer }) => answer)

  connectCompanions()
  connectTransports()
  connectPlugins()
  connectMessages()
  un_support_template.default.listItemTemplate = unsupportedItems
  // The arrow functions here and below look the method up at the time of the call and keep its
  // object as `this`, which a bare method reference would lose.
  operatorWorld.findDeviceEntityById = (id) => ThingsStore.findDeviceEntityById(id)
  operatorWorld.markSequence = (sequence) => ThingsStore.markSequence(sequence)
  for (const handler of [UpdateHandler, ZigbeeUploadHandler, NotifyHandler]) WsManager.addPushHandler(handler)

  operatorWorld.isSupportGroupWithApi = (group: Thing) => DeviceFunctionCreator.isSupportGroupWithApi(group)
  operatorWorld.isSupportGroupControl = (group: Thing) => DeviceFunctionCreator.isSupportGroupControl(group)
  helperWorld.getMeariSettings = (sn) => Mearikit.getDeviceSettingParams(sn)
  storeWorld.isSupportLocalCtl = (thing) => DeviceFunctionCreator.isSupportLocalCtl(thing)
  storeWorld.isGateWaySupportSubDeviceShare = DeviceHelper.isGateWaySupportSubDeviceShare

  thingWorld.prepareSplitChannels = prepareSplitChannels
  // SchemeManager relies on this after accepting a shared device: it waits for the types of the
  // new things before it adds them to the list, and reloads the home if that fails.
  storeWorld.loadTypes = loadTypesOf
  storeWorld.loadHomeTypes = loadHomeTypes
  DeviceTemplateRegistry.loadAll = loadTypes
  // Returns the promise of the whole run, so the caller can wait for the tasks; a second call for
  // the same user joins the run in progress. As each task has a limit of 4000 ms, three that never
  // answer hold this promise up for about 12 seconds.
  accountPorts.finishSignIn = () => IEManager.getInstance().emitEvents()
  // The widget code is loaded at the first press of back, not at the start. Later presses get the
  // module that is already loaded.
  accountPorts.onPressBackFromLoginScreen = async () =>
    (await import('../features/widgets/core/newWidget')).onPressBackFromLoginScreen()
  accountPorts.setIdentity = (isSignedOut) => ZenDesk.setIdentity(isSignedOut)
  // Gives the protocol code its way to the operators, the stores and the device functions.
  // `supports` tells whether a thing needs a start value, and getInitValues supplies values under
  // the same feature names.
  connectWorld({
    // The three nulls fill parameters that the protocol code has no use for, so it passes only the
    // thing, the params and the options.
    handle: (thing, params, options) => OperatorUtils.handle(thing, params, null, null, null, options),
    requestByCloud: (thing, params) => RequestQueueOperator.request(thing, params, { methodShooter: 'wifi' }),
    updateInCloud: (deviceEntity, params) => RequestQueueOperator.handleWsDeviceOperator({ deviceEntity, params }),
    reloadHome,
    checkTxtSequence: (sequence) => ThingsStore.checkTxtSequence(sequence),
    updateThingsToLocal: (thing, params) => ThingsStore.updateThingsToLocal(thing, params),
    supports,
    getCurrentTimeZoneData: () => getCurrentTimeZoneData(),
    deviceUpdated: (thing) => thingEvents.thingUpdated.emit(thing),
    // All values are worked out anew on each call, even if only one is used. The random number
    // thus differs from call to call: whoever needs the same one twice has to keep the result.
    getInitValues: (thing) => ({
      TIME_ZONE: getHomeOffset(),
      REMOTE_SUPPORT: CommonUtils.creatRandomNumber(4),
      MIRAVO_SHOWABLEPANNELS: DeviceHelper.addMiravoScenePannel(thing),
    }),
  })
}
