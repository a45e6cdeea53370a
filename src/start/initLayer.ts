import { CMSManager } from '../connectivity/content/CMSManager'
import { HostConfigStore } from '../connectivity/region/HostConfigStore'
import { WsHost } from '../connectivity/socket/WsHost'
import { WsManager } from '../connectivity/socket/WsManager'
import { attempt } from '../core/launch/attempt'
import { LogUtil } from '../core/log/LogUtil'
import { schemeLoaded } from '../core/look/ColorSchemeUtil'
import { AppStateStore } from '../core/session/AppStateStore'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { localeStore } from '../core/session/LocaleStore'
import { followOtherTabs } from '../core/session/otherTabs'
import { netWorkStore } from '../core/session/NetWorkStore'
import { settingStore } from '../core/session/SettingStore'
import { homeStore } from '../things/model/HomeStore'
import { ThingsStore } from '../things/model/ThingsStore'
import { beginHome } from './beginHome'
import { loadTypes, loadTypesOf, texts } from './loadTypes'
import { modules } from './modules'
import { firstScreen } from './navigation/lazyScreen'

/**
 * Prepares a start without a signed-in user. Device types, a large part of the program, are loaded after the sign-in
 * page is shown.
 */
function prepareSignIn(): void {
  HostConfigStore.checkRegion(localeStore.locale)
  void attempt('things', () => ThingsStore.init())
  void firstScreen.then(() => attempt('types', loadTypes))
}

/** Starts the long-running services. A failure of one doesn't stop the others. */
function startServices(): void {
  void attempt('content', () => CMSManager.init())
  void attempt('connection hosts', () => WsHost.init()).then(() => attempt('connection', () => WsManager.init()))
  for (const { name, start } of modules) void attempt(name, () => start?.())
}

/**
 * Loads what the first page needs: texts, colours, the signed-in user and the address of the cloud. All of it is read from
 * the phone, without a request or a write.
 */
export async function initLayer(): Promise<void> {
  LogUtil.start()
  LogUtil.info('init layer start')
  const appearance = Promise.all([
    attempt('settings', () => settingStore.init()),
    attempt('colours', () => schemeLoaded),
  ])
  texts.loaded = appearance
  void attempt('network', () => netWorkStore.start())
  void attempt('app state', () => AppStateStore.init())
  const user = attempt('user', () => currentUserStore.init())
  ThingsStore.readAhead()
  void attempt('types', () => loadTypesOf([])) // the families of the last start
  followOtherTabs(currentUserStore, user)
  await Promise.all([user, attempt('locale', () => localeStore.init())])
  await Promise.all([
    attempt('hosts', () => HostConfigStore.init(localeStore.locale)),
    attempt('homes', () => homeStore.init()),
  ])
  const isSignedIn = Boolean(currentUserStore.at)
  if (isSignedIn) void attempt('home', beginHome)
  await appearance
  startServices()
  if (!isSignedIn) prepareSignIn()
  LogUtil.info('init layer end')
}
