import { observableRef, runInAction } from 'mobx'
import { phone } from '../../native/phone'
import { defaultRegion } from '../config/connectivity'
import { countriesByRegion, sessionKeys } from '../config/session'
import { DataStorageUtils } from '../storage/DataStorageUtils'
import { StorageKeys } from '../storage/StorageKeys'

/** The country that the user has chosen, or the phone's own until then. */
export interface Locale {
  /** Two capital letters; also the key into the tables of country names. */
  id: string
  country: string
  /** Dialling code with "+". */
  countryCode: string
  region: string
}

const nowhere: Locale = { id: '', country: '', countryCode: '', region: '' }

const getPhoneCountry = (): string => /-([A-Z]{2})\b/.exec(phone.language)?.[1] ?? 'US'

/** Keeps the country that the user has chosen, with the cloud's region for it. */
class LocaleStore {
  @observableRef accessor locale: Locale = nowhere
  /** Regions that the cloud has named, by dialling code. */
  @observableRef accessor storageRegionMap: Record<string, string> = {}

  /** Loads the stored country, or takes the phone's at the first start. */
  async init(): Promise<void> {
    const map = await DataStorageUtils.get<Record<string, string>>(StorageKeys.REGION_MAPPING)
    const stored = await DataStorageUtils.get<Locale>(sessionKeys.locale)
    runInAction(() => {
      this.storageRegionMap = map ?? {}
      if (stored) this.locale = stored
    })
    if (!stored) await this.takePhoneCountry()
  }

  /** Stores the country chosen on the sign-in screens. */
  changeCountry(id: string, countryCode: string): Promise<void> {
    return this.save({ id, country: id, countryCode, region: this.getRegion(id, countryCode) })
  }

  /** Stores the region of the signed-in account, which may differ from that of the chosen country. */
  changeRegion(region: string): Promise<void> {
    return this.save({ ...this.locale, region })
  }

  /** Goes back to the region of the chosen country after a sign-out. */
  logOutUpdateRegion(): Promise<void> {
    return this.changeRegion(this.getRegion(this.locale.id, this.locale.countryCode))
  }

  /** Stores the region that the cloud has named for a dialling code. */
  async saveServerRegionMap(countryCode: string, region: string): Promise<void> {
    runInAction(() => (this.storageRegionMap = { ...this.storageRegionMap, [countryCode]: region }))
    await DataStorageUtils.update(StorageKeys.REGION_MAPPING, { [countryCode]: region })
    if (this.locale.countryCode === countryCode) await this.changeRegion(region)
  }

  /** A copy of the chosen country and its region. */
  getServerData(): Locale {
    return { ...this.locale }
  }

  async clear(): Promise<void> {
    runInAction(() => (this.storageRegionMap = {}))
    await this.takePhoneCountry()
  }

  private getRegion(id: string, countryCode: string): string {
    const listed = Object.entries(countriesByRegion).find(([, countries]) => countries.split(' ').includes(id))
    return this.storageRegionMap[countryCode] ?? listed?.[0] ?? defaultRegion
  }

  /** Takes the phone's country until the user chooses one. Loads the large table of dialling codes only for that. */
  private async takePhoneCountry(): Promise<void> {
    const { getCountryCallingCode, isSupportedCountry } = await import('../util/phoneNumbers')
    const phone = getPhoneCountry()
    const country = isSupportedCountry(phone) ? phone : 'US'
    await this.changeCountry(country, `+${getCountryCallingCode(country)}`)
  }

  private async save(locale: Locale): Promise<void> {
    runInAction(() => (this.locale = locale))
    await DataStorageUtils.save(sessionKeys.locale, locale)
  }
}

export const localeStore = new LocaleStore()

declare module '../module' {
  interface Stores {
    localeStore: LocaleStore
  }
}
