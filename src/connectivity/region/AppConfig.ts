import { clientSettings } from './clientSettings'
import { getAppConfigData, getAppConfigDataConfigUrl } from './regionHttp'

/** Lists of device types for features that grow without a new version of the app. */
class AppConfigClass {
  isUpdated = false
  private data: Record<string, object> = clientSettings

  getDataByCategory<T extends object = any>(name: string): T | undefined {
    return this.data[name] as T | undefined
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
