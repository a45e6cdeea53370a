import { observableRef, runInAction } from 'mobx'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { CommonUtils } from '../../core/util/CommonUtils'
import { isRecord } from '../../core/util/outside'
import { phone } from '../../native/phone'
import { clientSettings, type TypeEntry } from './clientSettings'
import { getAppConfigData, getAppConfigDataConfigUrl } from './regionHttp'

type Lists = Record<string, TypeEntry[]>

/** Storage key of the lists, which differ by region. */
const getKey = () => `CLIENT_SETTINGS_${currentUserStore.userRegion}`

const isEntry = (entry: unknown): entry is TypeEntry =>
  typeof entry === 'number' ||
  (isRecord(entry) && typeof entry['value'] === 'number' && typeof entry['minAppVersion'] === 'string')

/** Leaves out the entries that this version can't read. */
const readLists = (lists: object): Lists =>
  Object.fromEntries(
    Object.entries(lists)
      .filter(([, list]) => Array.isArray(list))
      .map(([name, list]) => [name, list.filter(isEntry)]),
  )

/** Lists of the device types that support a feature. The cloud can extend them without a new version of the app. */
class AppConfigClass {
  /** Whether the lists have come from the cloud since the start of the app. */
  isUpdated = false
  @observableRef private accessor data: Record<string, Lists> = clientSettings

  /** All lists of a category, as the cloud has them. `getTypes` reads one for this version of the app. */
  getDataByCategory(name: string): Lists | undefined {
    return this.data[name]
  }

  /** The device types on one of the lists, without those that need a newer version of the app. */
  getTypes(category: keyof typeof clientSettings, list: string): number[] {
    const entries = this.getDataByCategory(category)?.[list] ?? []
    return entries.flatMap((entry) => {
      if (typeof entry === 'number') return entry
      return CommonUtils.compareVersion(phone.appVersion, entry.minAppVersion) >= 0 ? entry.value : []
    })
  }

  /** Loads the lists stored at the last start; false if there are none. */
  async readStored(): Promise<boolean> {
    return this.apply(await DataStorageUtils.get(getKey()))
  }
  /** Loads the lists from the cloud. */
  async checkUpdataConfig(): Promise<void> {
    const url = (await getAppConfigDataConfigUrl()).data?.url
    if (!url) return
    const file: unknown = await getAppConfigData(url)
    if (!this.apply(file)) return
    this.isUpdated = true
    await DataStorageUtils.save(getKey(), file)
  }

  /** Takes the cloud's lists. Those that it doesn't have stay as built in. */
  private apply(file: unknown): boolean {
    if (!isRecord(file)) return false
    const named = Object.entries(isRecord(file['data']) ? file['data'] : file).filter(([, lists]) => isRecord(lists))
    const builtIn: Record<string, Lists> = clientSettings
    const received = named.map(([name, lists]) => [name, { ...builtIn[name], ...readLists(lists) }])
    runInAction(() => (this.data = { ...builtIn, ...Object.fromEntries(received) }))
    return true
  }
}

export const AppConfig = new AppConfigClass()
