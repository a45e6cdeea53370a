/*
 * Splits the app's start into what the first page needs and what can follow it. In the callback
 * given to AppLauncher only initLayer is awaited; the link check, the plug-ins and startTheRest
 * are started without waiting for their results. startTheRest in turn holds its own work back
 * until firstPageShown resolves.
 */
import { CMSManager } from '../connectivity/content/CMSManager'
import { TimeZoneList } from '../connectivity/region/TimeZoneList'
import { ServerNoticeManager } from '../connectivity/region/ServerNoticeManager'
import { WsManager } from '../connectivity/socket/WsManager'
import { attempt } from '../core/launch/attempt'
import { loadBehind } from '../core/launch/firstPage'
import { AppLauncher } from '../core/launch/AppLauncher'
import { LaunchRateModule } from '../native/general'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { dynamicDeviceManager } from '../things/plugins/dynamicDeviceManager'
import { IEManager } from './IEManager'
import { initLayer } from './initLayer'
import { loadLocalThings } from './loadTypes'
import { firstPageShown } from './navigation/firstPageShown'
import { SchemeManager } from './SchemeManager'

/** Waits for the first page, then starts everything that it didn't need. */
async function startTheRest(): Promise<void> {
  await firstPageShown()
  void attempt('notice', () => {
    const notices = ServerNoticeManager.getInstance()
    WsManager.addConnectionListener(() => void notices.refresh())
  })
  void loadBehind(loadLocalThings)
  // Read after the wait for the first page, so a user who has signed in by then counts. Without a
  // value no events are emitted.
  if (currentUserStore.at) void IEManager.getInstance().emitEvents()
  void attempt('content', () => CMSManager.checkAllData())
  void attempt('time zones', () => TimeZoneList.refreshTimeZoneList())
  void loadBehind(() => import('../ui/drawings/Vignette')) // error pages show it, also without a connection
}

/** Starts the app. Completes when its first page can be shown. */
export const startLaunch = (): Promise<void> =>
  AppLauncher.startLaunch(async () => {
    LaunchRateModule.setModuleStemp('LAUNCH_FINISH_LOADING_JS_BUNDLE')
    await initLayer()
    LaunchRateModule.setModuleStemp('LAUNCH_FINISH_LOADING_INIT_DATA')
    // Must not be awaited: it waits for the first page, while InitRouteDaemon opens that page only
    // once the launch has finished.
    void startTheRest()
    void attempt('link', () => SchemeManager.getInstance().checkSchemeIntent())
    LaunchRateModule.setModuleStemp('LAUNCH_FINISH_LOADING_OTHER_THING')
    void attempt('plug-ins', () => dynamicDeviceManager.getInstance())
  })
