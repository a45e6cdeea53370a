import { observableRef, runInAction } from 'mobx'
import { getHostConfig, type HostSet } from '../../core/config/connectivity'
import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { type Locale, localeStore } from '../../core/session/LocaleStore'
import { orNothing } from '../http/failure'
import { checkRegion } from './regionHttp'

/** The cloud's hosts in the region of the signed-in user or, before a sign-in, of the chosen country. */
class HostConfigStoreClass {
  @observableRef accessor config: HostSet = getHostConfig('')

  /** Counts changes of the region. */
  private moves = 0

  async updateHost(region: string): Promise<void> {
    this.moves++
    LogUtil.info(`HostConfigStore: region ${region}`)
    runInAction(() => (this.config = getHostConfig(region)))
  }

  /** At the start: uses the hosts of the stored user's region, else those of the chosen country. */
  init(locale: Pick<Locale, 'region'>): Promise<void> {
    return this.updateHost(currentUserStore.at ? currentUserStore.userRegion : locale.region)
  }

  /** Asks the cloud for the region of a country, and uses its hosts unless a user has signed in meanwhile. */
  checkRegion({ countryCode }: Pick<Locale, 'countryCode'>): void {
    void orNothing('checkRegion', this.followRegion(countryCode))
  }

  /** Asks the cloud for the country's region, and uses its hosts if the choice is still the same. */
  private async followRegion(countryCode: string): Promise<void> {
    const { moves } = this
    const reply = await checkRegion(countryCode)
    const region = reply?.error === 0 ? reply.data?.region : undefined
    if (!region || currentUserStore.at) {
      LogUtil.info(`HostConfigStore: region stays, error ${reply?.error}, signed in: ${Boolean(currentUserStore.at)}`)
      return
    }
    await localeStore.saveServerRegionMap(countryCode, region)
    const isWanted = localeStore.locale.countryCode === countryCode && !currentUserStore.at
    // the user may have got a code by now, which counts only in the region that it comes from
    if (isWanted && moves === this.moves) await this.updateHost(region)
  }
}

export const HostConfigStore = new HostConfigStoreClass()

declare module '../../core/module' {
  interface Stores {
    host: HostConfigStoreClass
  }
}
