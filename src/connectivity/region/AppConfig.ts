import { CommonUtils } from '../../core/util/CommonUtils'
import { isRecord } from '../../core/util/outside'
import { phone } from '../../native/phone'
import { clientSettings, type TypeEntry } from './clientSettings'
import { getAppConfigData, getAppConfigDataConfigUrl } from './regionHttp'

type Lists = Record<string, TypeEntry[]>

const isEntry = (entry: unknown): entry is TypeEntry =>
  typeof entry === 'number' ||
  (isRecord(entry) && typeof entry['value'] === 'number' && typeof entry['minAppVersion'] === 'string')

/** What this version can't read costs the other entries nothing. */
const readLists = (lists: object): Lists =>
  Object.fromEntries(
    Object.entries(lists)
      .filter(([, list]) => Array.isArray(list))
      .map(([name, list]) => [name, list.filter(isEntry)]),
  )

/** Lists of device types for features that grow without a new version of the app. */
class AppConfigClass {
  isUpdated = false
  private data: Record<string, Lists> = clientSettings

  getDataByCategory(name: string): Lists | undefined {
    return this.data[name]
  }

  /** The device types on one of the lists, as far as this version of the app may count them in. */
  getTypes(category: keyof typeof clientSettings, list: string): number[] {
    const entries = this.getDataByCategory(category)?.[list] ?? []
    return entries.flatMap((entry) => {
      if (typeof entry === 'number') return entry
      return CommonUtils.compareVersion(phone.appVersion, entry.minAppVersion) >= 0 ? entry.value : []
    })
  }

  /** Takes the cloud's lists; the built-in ones stay for what it doesn't name. */
  async checkUpdataConfig(): Promise<void> {
    const url = (await getAppConfigDataConfigUrl()).data?.url
    if (!url) return
    const file: unknown = await getAppConfigData(url)
    if (!isRecord(file)) return
    const named = Object.entries(isRecord(file['data']) ? file['data'] : file).filter(([, lists]) => isRecord(lists))
    const usual: Record<string, Lists> = clientSettings
    const told = named.map(([name, lists]) => [name, { ...usual[name], ...readLists(lists) }])
    this.data = { ...usual, ...Object.fromEntries(told) }
    this.isUpdated = true
  }
}

export const AppConfig = new AppConfigClass()
