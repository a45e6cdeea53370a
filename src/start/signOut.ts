import { HostConfigStore } from '../connectivity/region/HostConfigStore'
import { WsHost } from '../connectivity/socket/WsHost'
import { LogUtil } from '../core/log/LogUtil'
import { getSlot } from '../core/registry'
import { AppStateStore } from '../core/session/AppStateStore'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { localeStore } from '../core/session/LocaleStore'
import { netWorkStore } from '../core/session/NetWorkStore'
import { serverNoticeStore } from '../core/session/ServerNoticeStore'
import { settingStore } from '../core/session/SettingStore'
import type { SignOutStep } from '../core/slots'
import { DataStorageUtils } from '../core/storage/DataStorageUtils'
import { keyValue } from '../core/storage/keyValue'
import { homeStore } from '../things/model/HomeStore'
import { ThingsStore } from '../things/model/ThingsStore'

const both = (name: string, work: () => unknown): SignOutStep => ({ name, logout: work, clear: work })

/** The stores that every build has. The user leaves first, the storage is emptied last; modules come between. */
const first: readonly SignOutStep[] = [
  { name: 'user', logout: () => currentUserStore.exitCurrentUser(), clear: () => currentUserStore.clear() },
  both('homes', () => homeStore.clear()),
  both('things', () => ThingsStore.clear()),
]
const last: readonly SignOutStep[] = [
  { name: 'connection hosts', logout: () => WsHost.clear() },
  {
    name: 'region',
    async logout() {
      await localeStore.logOutUpdateRegion()
      await HostConfigStore.init(localeStore.locale)
    },
  },
  { name: 'notices', clear: () => serverNoticeStore.clear() },
  { name: 'app state', clear: () => AppStateStore.clear() },
  { name: 'network', clear: () => netWorkStore.clear() },
  { name: 'settings', clear: () => settingStore.clear() },
  { name: 'locale', clear: () => localeStore.clear() },
  { name: 'storage', clear: () => DataStorageUtils.clear() },
  { name: 'all storage', clear: () => keyValue.clear() },
]

/** Every step runs, whatever becomes of the others: nothing of the old account may stay. The first failure is told. */
async function runSteps(kind: 'logout' | 'clear'): Promise<void> {
  const failures: unknown[] = []
  for (const step of [...first, ...getSlot('signOut'), ...last]) {
    try {
      await step[kind]?.()
    } catch (error) {
      LogUtil.error('DataStore ', kind, ' ', step.name, ' ', (error as Error)?.message)
      failures.push(error)
    }
  }
  if (failures.length) throw failures[0]
}

export const clear = (): Promise<void> => runSteps('clear')
export const logoutClear = (): Promise<void> => runSteps('logout')
