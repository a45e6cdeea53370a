import { computed, observableRef, runInAction } from 'mobx'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import { DataMaskingManager } from '../../../core/log/DataMaskingManager'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore, type Tokens } from '../../../core/session/CurrentUserStore'
import { secrets } from '../../../core/session/secrets'

interface OwnTokens extends Tokens {
  /** The user whom the tokens belong to. */
  apikey: string
}

/** The tokens with which a companion, such as the app on a watch, sends requests of its own. */
export class ClientTokens {
  @observableRef private accessor tokens: OwnTokens | undefined

  constructor(
    /** The key under which the phone stores the tokens. */
    private readonly name: string,
    private readonly appid: string,
  ) {}

  /** The companion's tokens for the signed-in user; empty texts when there are none. */
  @computed get pair(): Tokens {
    const { at, rt, apikey } = this.tokens ?? {}
    const isOwn = apikey === currentUserStore.userId
    return isOwn ? { at: at!, rt: rt! } : { at: '', rt: '' }
  }

  /** Loads the tokens that the phone has stored for this user, or requests new ones. */
  async provide(): Promise<void> {
    const { apikey } = currentUserStore
    const stored = this.pair.at ? this.tokens : await secrets.get<OwnTokens>(this.name)
    if (!stored?.at || !stored.rt || stored.apikey !== apikey) return void (await this.request())
    await DataMaskingManager.addSensitiveData([stored.at, stored.rt])
    if (this.isWanted(apikey)) runInAction(() => (this.tokens = stored))
  }
  /** Requests new tokens after the app itself has got some. Without an answer the old ones are removed. */
  async renew(): Promise<void> {
    if (!this.pair.at) return
    const { apikey } = currentUserStore
    const isAnswered = await this.request()
    if (!isAnswered && this.isWanted(apikey)) await this.forget()
  }
  /** Whether this user is still signed in. */
  private isWanted(apikey: string): boolean {
    return apikey === currentUserStore.userId
  }
  /** Requests tokens from the cloud, and stores them. False without an answer. */
  private async request(): Promise<boolean> {
    const { at: userAt, apikey } = currentUserStore
    const reply = await UserHttp.getClientAt({ appid: this.appid }, userAt)
    const { at, rt } = reply?.data ?? {}
    if (reply?.error !== 0 || !at || !rt) {
      LogUtil.warn('ClientTokens ', this.name, ' ', reply?.error)
      return Boolean(reply)
    }
    await DataMaskingManager.addSensitiveData([at, rt])
    if (!this.isWanted(apikey)) return true // another user is signed in by now
    const own = { at, rt, apikey }
    runInAction(() => (this.tokens = own))
    await secrets.replace(this.name, () => own)
    return true
  }

  async forget(): Promise<void> {
    const { at, rt } = this.tokens ?? {}
    runInAction(() => (this.tokens = undefined))
    await secrets.delete(this.name)
    if (at && rt) await DataMaskingManager.removeSensitiveData([at, rt])
  }
}

/** The signed-in user's data for companions, without the tokens. */
export function describeUser() {
  const { nickname: name, userRegion, phoneNumber, email, countryCode, apikey } = currentUserStore
  return { name, userRegion, phoneNumber, email, countryCode, apikey }
}
