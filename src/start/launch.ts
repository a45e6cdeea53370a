import { CMSManager } from '../connectivity/content/CMSManager'
import { TimeZoneList } from '../connectivity/region/TimeZoneList'
import { ServerNoticeManager } from '../connectivity/region/ServerNoticeManager'
import { AppLauncher } from '../core/launch/AppLauncher'
import { LaunchRateModule } from '../native/general'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { dynamicDeviceManager } from '../things/plugins/dynamicDeviceManager'
import { initLayer } from './bootstrap'
import { IEManager } from './IEManager'
import { SchemeManager } from './SchemeManager'

/** From the first line of the program to an app that can be used. */
export const startLaunch = (): Promise<void> =>
  AppLauncher.startLaunch(async () => {
    LaunchRateModule.setModuleStemp('LAUNCH_FINISH_LOADING_JS_BUNDLE')
    await initLayer()
    LaunchRateModule.setModuleStemp('LAUNCH_FINISH_LOADING_INIT_DATA')
    void CMSManager.checkAllData()
    void TimeZoneList.refreshTimeZoneList()
    ServerNoticeManager.getInstance()
    void SchemeManager.getInstance().checkSchemeIntent()
    LaunchRateModule.setModuleStemp('LAUNCH_FINISH_LOADING_OTHER_THING')
    dynamicDeviceManager.getInstance()
    if (currentUserStore.at) void IEManager.getInstance().emitEvents()
  })
