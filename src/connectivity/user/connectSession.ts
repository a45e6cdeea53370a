/*
 * Joins the session stores with the network code at run time, so that the stores get their
 * requests through `ports` instead of importing them. Data flows both ways: requests read the
 * connection, token, device id and hosts from the stores, and a renewed token goes back into
 * `currentUserStore`. It has to run before the first request or store update that relies on these
 * links.
 */
import { AppStateStore } from '../../core/session/AppStateStore'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStore } from '../../core/session/DataStore'
import { localeStore } from '../../core/session/LocaleStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { serverNoticeStore } from '../../core/session/ServerNoticeStore'
import { settingStore } from '../../core/session/SettingStore'
import { CMSManager } from '../content/CMSManager'
import { directionalPushManager } from '../content/directionalPush'
import { setHttpContext } from '../http/context'
import { HostConfigStore } from '../region/HostConfigStore'
import { UserHttp } from './UserHttp'

/** Connects the stores of `core/session` with the requests that they need, and the requests with the stores. */
export function connectSession(): void {
  // Getters read the stores at each access. Plain values would keep the token and region of the
  // moment of connecting, even after a sign-in.
  setHttpContext({
    get isNetConnected() {
      return netWorkStore.network.isNetConnected
    },
    get at() {
      return currentUserStore.at
    },
    get uniqueId() {
      return settingStore.getDeviceUniqueId()
    },
    get config() {
      return HostConfigStore.config
    },
    renew: (at) => currentUserStore.replaceToken(at),
  })
  currentUserStore.ports.refreshAt = async (at, rt) => {
    // Due while the app starts, before any region has been chosen.
    await HostConfigStore.updateHost(currentUserStore.userRegion)
    // `config` is read from `HostConfigStore`, so this goes to the region set above. A failed
    // request resolves with undefined instead of rejecting.
    return UserHttp.refreshAt(at, rt)
  }
  settingStore.ports.getClientSetting = UserHttp.getClientSetting
  // The module is loaded at the first call, not with this one.
  settingStore.ports.getAllThirdPartCorpus = async () =>
    (await import('../partners/voiceAssistants')).ThirdPartCorpusHttp.getAllThirdPartCorpus()
  settingStore.ports.reloadContent = () => CMSManager.checkAllData()
  settingStore.ports.reloadNotices = () => directionalPushManager.init()
  // Fills the existing object, so modules that have already imported `DataStore` see the stores
  // too.
  Object.assign(DataStore, {
    currentUserStore,
    settingStore,
    localeStore,
    netWorkStore,
    serverNoticeStore,
    appStateStore: AppStateStore,
    host: HostConfigStore,
  })
}
