import { HostConfigStore } from '../connectivity/region/HostConfigStore'
import { WsHost } from '../connectivity/socket/WsHost'
import { leftKey, ZenDesk } from '../connectivity/user/ZenDesk'
import { due } from '../core/due/due'
import { attempt } from '../core/launch/attempt'
import { LogUtil } from '../core/log/LogUtil'
import { getSlot } from '../core/registry'
import { AppStateStore } from '../core/session/AppStateStore'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { localeStore } from '../core/session/LocaleStore'
import { netWorkStore } from '../core/session/NetWorkStore'
import { secrets } from '../core/session/secrets'
import { serverNoticeStore } from '../core/session/ServerNoticeStore'
import { settingStore } from '../core/session/SettingStore'
import type { SignOutStep } from '../core/slots'
import { DataStorageUtils } from '../core/storage/DataStorageUtils'
import { PushServiceModule } from '../native/push'
import { homeStore } from '../things/model/HomeStore'
import { ThingsStore } from '../things/model/ThingsStore'
import { SchemeManager } from './SchemeManager'

/** Makes a step that is the same for a sign-out and for deleting all data. */
const sameForBoth = (name: string, work: () => unknown): SignOutStep => ({ name, logout: work, clear: work })

/** A sign-out waits no longer than this for a push or support service, in ms. */
const serviceTimeout = 4000

/** Stops push notices and support messages, so that nothing for the old account arrives any more. */
function stopNotices(): Promise<unknown> {
  void attempt('support identity', () => ZenDesk.setIdentity(true))
  const stopAll = () =>
    Promise.all([
      attempt('second push alias', () => PushServiceModule.clearJPushAlias()),
      attempt('support notices', () => ZenDesk.stopNotices()),
    ])
  return attempt('push notices', stopAll, serviceTimeout)
}

/**
 * The first and last steps of every sign-out: the user first, the storage last. Those of the modules come in between.
 */
const firstSteps: readonly SignOutStep[] = [
  sameForBoth('user', () => currentUserStore.exitCurrentUser()),
  { ...sameForBoth('push notices', stopNotices), keeps: [leftKey] },
  sameForBoth('homes', () => homeStore.clear()),
  sameForBoth('things', () => ThingsStore.clear()),
]
const lastSteps: readonly SignOutStep[] = [
  sameForBoth('link', () => SchemeManager.getInstance().stopAsking()),
  { name: 'connection hosts', logout: () => WsHost.clear() },
  {
    name: 'region',
    async logout() {
      await localeStore.logOutUpdateRegion()
      await HostConfigStore.init(localeStore.locale)
    },
  },
  { name: 'accounts', clear: () => currentUserStore.clear() },
  { name: 'notices', clear: () => serverNoticeStore.clear() },
  { name: 'app state', clear: () => AppStateStore.clear() },
  { name: 'network', clear: () => netWorkStore.clear() },
  { name: 'settings', clear: () => settingStore.clear() },
  { name: 'locale', clear: () => localeStore.clear() },
  { name: 'still due', clear: () => due.clear() },
  { name: 'secrets', clear: () => secrets.clear() },
  { name: 'storage', clear: () => DataStorageUtils.clear(getSteps().flatMap(({ keeps = [] }) => keeps)) },
]
const getSteps = (): readonly SignOutStep[] => [...firstSteps, ...getSlot('signOut'), ...lastSteps]

/** Runs every step, also after a failure: nothing of the old account may stay. The first failure is thrown at the end. */
async function runSteps(kind: 'logout' | 'clear'): Promise<void> {
  const failures: unknown[] = []
  for (const step of getSteps()) {
    try {
      await step[kind]?.()
    } catch (error) {
      LogUtil.error('DataStore ', kind, ' ', step.name, ' ', (error as Error)?.message)
      failures.push(error)
    }
  }
  if (failures.length) throw failures[0]
}

/** Deletes all data of the app. */
export const clear = (): Promise<void> => runSteps('clear')
/** Deletes what belongs to the signed-in account. */
export const logoutClear = (): Promise<void> => runSteps('logout')
