import { CommonUtils } from '../../core/util/CommonUtils'
import { phone } from '../../native/phone'
import { clientSettings, type TypeEntry } from './clientSettings'
import { getAppConfigData, getAppConfigDataConfigUrl } from './regionHttp'

/** Lists of device types for features that grow without a new version of the app. */
class AppConfigClass {
  isUpdated = false
  private data: Record<string, object> = clientSettings

  getDataByCategory<T extends object = any>(name: string): T | undefined {
    return this.data[name] as T | undefined
  }

  /** The device types on one of the lists, as far as this version of the app may count them in. */
  getTypes(category: keyof typeof clientSettings, list: string): number[] {
    const entries: TypeEntry[] = this.getDataByCategory(category)?.[list] ?? []
    return entries.flatMap((entry) => {
      if (typeof entry === 'number') return entry
      return CommonUtils.compareVersion(phone.appVersion, entry.minAppVersion) >= 0 ? entry.value : []
    })
  }

  /** Takes the cloud's lists; the built-in ones stay for what it doesn't name. */
  async checkUpdataConfig(): Promise<void> {
    const url = (await getAppConfigDataConfigUrl()).data?.url
    if (!url) return
    const file = await getAppConfigData(url)
    const named = Object.entries((file?.data ?? file) as object).filter(
      ([, lists]) => lists && typeof lists === 'object',
    )
    this.data = { ...clientSettings, ...Object.fromEntries(named) }
    this.isUpdated = true
  }
}

export const AppConfig = new AppConfigClass()
