import { action, observable, observableRef, runInAction, toJS } from 'mobx'
import type { UserProfile } from '../../connectivity/http/requests/account'
import { requestTimeout } from '../config/connectivity'
import { secretNames, sessionKeys, tokenLifetime } from '../config/session'
import { ERROR_CODE_V1_MAP, ERROR_CODE_V2_MAP } from '../errors/codes'
import { attempt } from '../launch/attempt'
import { DataMaskingManager } from '../log/DataMaskingManager'
import type { Result } from '../result'
import { DataStorageUtils } from '../storage/DataStorageUtils'
import { StorageKeys } from '../storage/StorageKeys'
import { toText } from '../util/outside'
import { getEncryptedAccount, getEncryptedAccountHaveHaveCountryCode, getFilterCountryCodeNumber } from './accountText'
import { AuthRegionUtils } from './AuthRegionUtils'
import { localeStore } from './LocaleStore'
import { changeForAllTabs, inTurn, tellOtherTabs } from './otherTabs'
import { manyTries, secrets } from './secrets'

export interface Tokens {
  /** Access token, sent with each request. */
  at: string
  /** Refresh token, with which the app gets new tokens. */
  rt: string
}
export interface UserTimezone {
  id?: string
  offset?: number | string
}

/** The cloud's answer to a sign-in, a registration or a password reset. */
export interface SignInReply extends Tokens {
  region: string
  user: {
    apikey: string
    countryCode: string
    phoneNumber?: string
    email?: string
    nickname?: string
    /** A flag that only device plug-ins read. */
    accountConsult?: boolean
    appForumEnterHide?: boolean
    timezone?: UserTimezone
    /** The placeholder names that the cloud gives to guests. */
    trialNames?: string[]
  }
  /** Four records that the app only stores. */
  mpInfos?: object
  yanKanYunInfo?: object
  appIdWxInfos?: object
  appInfos?: unknown[]
}
/** The account as it was typed. */
export interface LoginAccount {
  phoneNumber?: string
  email?: string
}

/** Functions of other folders that the store calls. `src/start` sets them. */
export interface UserPorts {
  refreshAt(at: string, rt: string): Promise<Result<Tokens> | undefined>
  /** Hands the user to a paired watch and the today widget. */
  tellCompanions(user: CurrentUserStore): Promise<unknown>
  /** Lets a paired watch and the today widget renew tokens of their own. */
  renewCompanions(): Promise<unknown>
  /** Stores the tokens where the app's extensions, such as widgets, can read them. */
  shareTokens(tokens: Tokens): unknown
  /** Deletes what `shareTokens` has stored. */
  forgetShared(): unknown
}

/** Error codes by which the cloud refuses a token. Others, such as server errors, don't mean that the user is signed out. */
const tokenErrors: readonly number[] = [
  ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR,
  ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_ACCESS_TOKEN_OVER_DUE,
  ERROR_CODE_V1_MAP.ERROR_CODE_V1_MAP_ACCESS_TOKEN_ERROR,
]

/** Saved for each account on this phone, and given back when it signs in again. */
const savedPerAccount = {
  ezvizToken: '',
  puid: '',
  gesture: {},
  isYkAccountLogin: false,
  acceptEmailAd: false,
  isEmailAdKnown: false,
  hasUploadLaunchCheckGesture: false,
}
/** The user's fields, with their values while no user is signed in. */
const signedOutValues = {
  ...savedPerAccount,
  at: '',
  rt: '',
  userRegion: '',
  nickname: '',
  countryCode: '',
  phoneNumber: '',
  email: '',
  apikey: '',
  currentLoginAccount: '',
  isAnonyMousLogin: false,
  accountConsult: false,
  appForumEnterHide: true,
  timezone: {},
  mpInfos: {},
  yanKanYunInfo: {},
  appIdWxInfos: {},
  appInfos: [],
  trialNames: undefined,
}
/** Stored fields that a sign-out doesn't reset. */
const lastingFields = ['isVibrate', 'country', 'loginTime', 'smsInfo'] as const
type StoredField = keyof typeof signedOutValues | (typeof lastingFields)[number]
const storedFields = [...Object.keys(signedOutValues), ...lastingFields] as StoredField[]
type UserRecord = Partial<Pick<CurrentUserStore, StoredField>>
const isTextField = (field: string) => typeof signedOutValues[field as keyof typeof signedOutValues] === 'string'

/** The last record of each account on this phone, by its `apikey`. */
type UserMap = Record<string, UserRecord>
/** The fields of a record that are saved for each account. */
const getSaved = (entry: UserRecord = {}): UserRecord =>
  Object.fromEntries(Object.entries(entry).filter(([field]) => field in savedPerAccount))

/** Times of the last verification codes, by account and purpose. */
export type SMSRecord = Record<string, number | string>

/** The values that are stored about a user's pattern lock. */
const GESTURE_MAP = {
  PASSWORD: 'password',
  FORGET_PASSWORD: 'forgetPassword',
  PASSWORD_SWITCH: 'passwordSwitch',
  BACKGROUND_TIME: 'background_time',
} as const
type GestureParam = (typeof GESTURE_MAP)[keyof typeof GESTURE_MAP]
type GestureParams = Partial<Record<GestureParam, any>>
type GestureMap = Record<string, GestureParams>

/** The signed-in user. A non-empty `at` is what "signed in" means. */
export class CurrentUserStore {
  /** Whether the phone vibrates when a device has answered. */
  @observable accessor isVibrate = true
  /** The region of the cloud that has the account, such as “eu”. */
  @observable accessor userRegion = ''
  /** The access token, see `Tokens`. */
  @observable accessor at = ''
  /** The refresh token, see `Tokens`. */
  @observable accessor rt = ''
  @observable accessor nickname = ''
  @observable accessor countryCode = ''
  /** With its dialling code in front. */
  @observable accessor phoneNumber = ''
  @observable accessor email = ''
  /** Id of the account. */
  @observable accessor apikey = ''
  /** The e-mail address or phone number with which the user has signed in. */
  @observable accessor currentLoginAccount = ''
  /** Whether the user is a guest, without e-mail address and phone number. */
  @observable accessor isAnonyMousLogin = false
  /** A flag of the cloud that only device plug-ins read. */
  @observable accessor accountConsult = false
  /** Whether a guest has seen the tip about registering. */
  @observable accessor hasShowAnonymousMasking = false
  /** The country in which the user is, by the cloud's record. */
  @observable accessor country = ''
  /** Whether the user wants news by e-mail. */
  @observable accessor acceptEmailAd = false
  /** Whether `acceptEmailAd` is the user's choice, made on this phone or read from the cloud, and not just the default. */
  @observable accessor isEmailAdKnown = false
  /** Token and user id of the account with a partner for cameras. */
  @observable accessor ezvizToken = ''
  @observable accessor puid = ''
  /** This flag and the next one are only stored for each account: the app doesn't use them. */
  @observable accessor isYkAccountLogin = false
  @observable accessor hasUploadLaunchCheckGesture = false
  /** Whether the user forum is hidden. */
  @observable accessor appForumEnterHide = true
  @observableRef accessor smsInfo: SMSRecord = {}
  @observableRef accessor timezone: UserTimezone = {}

  /** When the user signed in or the tokens were renewed. */
  loginTime?: number
  // The cloud sends these four records. The app only stores them.
  mpInfos: object = {}
  yanKanYunInfo: object = {}
  appIdWxInfos: object = {}
  appInfos: unknown[] = []
  /** Only stored for each account. The pattern lock itself is read with `getGestureParams`. */
  gesture: object = {}
  /** The placeholder names that the cloud gives to guests. Missing for users who signed in with an older version. */
  trialNames?: string[]
  /** Whether the pattern lock was on when the user was loaded. Undefined if that couldn't be read. */
  wasLocked?: boolean | undefined
  /** Resolves when the rest of `init` is done, for which the start of the app doesn't wait. */
  afterLoad: Promise<unknown> = Promise.resolve()
  /** When the tokens were renewed, by `performance.now()`, as users can't change that clock. */
  private renewedAt = -Infinity
  private renewing?: Promise<void>
  /** The refresh token that the cloud has refused. */
  private refusedToken?: string
  /** The access token before the last renewal. */
  private previousToken?: Tokens['at']
  /** True if the user has signed out or changed in another browser tab. This tab then writes nothing any more. */
  isOverruled = false
  /** Whether the values saved for this account couldn't be read at the sign-in. They are then added later. */
  private savedValuesUnread = false
  /** The access token as this tab has last read or written it: another one comes from another tab. */
  private storedToken: Tokens['at'] = ''
  readonly GESTURE_MAP = GESTURE_MAP
  readonly ports: Partial<UserPorts> = {}

  /** Hides the middle of an e-mail address or a phone number. */
  readonly getEncryptedAccount = getEncryptedAccount
  /** Hides the middle of an e-mail address or a number with its dialling code; other texts, such as nicknames, stay. */
  readonly getEncryptedAccountHaveHaveCountryCode = getEncryptedAccountHaveHaveCountryCode
  readonly getFilterCountryCodeNumber = getFilterCountryCodeNumber

  /** Loads the user of the last run; true when there was one. What can wait is done later: see `afterLoad`. */
  async init(): Promise<boolean> {
    const [shown, stored, patterns] = await Promise.all([
      DataStorageUtils.get<boolean>(sessionKeys.anonymousTip),
      attempt('user record', () => secrets.read<UserRecord>(secretNames.user, manyTries)),
      attempt('patterns', () => secrets.read<GestureMap>(secretNames.patterns)),
    ])
    runInAction(() => {
      this.hasShowAnonymousMasking = shown ?? false
      Object.assign(this, fromStored(stored))
    })
    if (!stored) return false
    this.storedToken = this.at
    if (patterns !== undefined) this.wasLocked = Boolean(patterns?.[this.apikey]?.[GESTURE_MAP.PASSWORD_SWITCH])
    this.afterLoad = Promise.all([
      attempt('user map', () => this.setUserToUserMap(this)),
      DataMaskingManager.addSensitiveData([this.at, this.rt]),
      attempt('validAt', () => this.validAt()),
    ])
    return true
  }

  /** Signs in the user of this reply, and stores them. */
  async saveUser(reply: SignInReply, loginAccount?: LoginAccount): Promise<void> {
    await DataMaskingManager.addSensitiveData([reply.at, reply.rt])
    await this.moveRemoteUserInfoToCurrentUser(reply, loginAccount)
    this.loginTime = Date.now()
    await changeForAllTabs(this, () => this.save())
    await this.ports.shareTokens?.({ at: this.at, rt: this.rt })
  }

  /** Signs in the account that has just been registered or got a new password. */
  registerUser(reply: SignInReply, account: string): Promise<void> {
    return this.saveUser(
      reply,
      account.includes('@') ? { email: account } : { phoneNumber: reply.user.phoneNumber || account },
    )
  }

  /** Renews the tokens if they are older than 25 days. */
  async validAt(): Promise<void> {
    const age = Date.now() - (this.loginTime ?? 0)
    const isFresh = age >= 0 && age < tokenLifetime // a sign-in in the future was noted by a clock that went wrong
    if (!isFresh) await this.renewTokens()
  }

  /**
   * Asks the cloud for new tokens; calls that come meanwhile share the request. True when there is a newer token than `at`.
   * The old tokens stay if the cloud doesn't answer with both.
   */
  async renewTokens(at = this.at): Promise<boolean> {
    if (at && at === this.at) await (this.renewing ??= this.renew().finally(() => (this.renewing = undefined)))
    return Boolean(at && this.at) && this.at !== at
  }
  /** The new token in place of one that the cloud has refused. Nothing once another user is signed in. */
  async replaceToken(at: string): Promise<string | undefined> {
    const isOwn = Boolean(at) && [this.at, this.previousToken].includes(at)
    const { apikey } = this
    if (!isOwn || this.isRefused || !(await this.renewTokens(at)) || apikey !== this.apikey) return undefined
    return this.at
  }
  /**
   * The signed-in user's `apikey`; empty after a sign-out, when `apikey` itself stays. Compare it before and after a request:
   * the next user must not see the answer.
   */
  get userId(): string {
    return this.at && this.apikey
  }
  /** Whether the cloud has refused to renew the tokens, so that the user has to sign in again. */
  get isRefused(): boolean {
    return Boolean(this.at) && this.refusedToken === this.rt
  }
  /** Renews the tokens, unless another browser tab has just done so. */
  private renew(): Promise<void> {
    const { at, rt } = this
    return inTurn(this, 'tokens', async () => {
      if (this.at === at && !this.isOverruled) await this.askForTokens(at, rt)
    })
  }
  private async askForTokens(at: string, rt: string): Promise<void> {
    const { error = 0, data: renewed } = (await attempt('refreshAt', () => this.ports.refreshAt?.(at, rt))) ?? {}
    if (tokenErrors.includes(error)) this.refusedToken = rt
    if (!renewed?.at || !renewed.rt || this.at !== at) return
    await attempt('new tokens', () => this.refresUserAt(renewed.at, renewed.rt))
    void attempt('renewCompanions', () => this.ports.renewCompanions?.())
  }

  /** Stores new tokens. Does nothing unless both are given, as the user would be signed out without them. */
  async refresUserAt(at?: string, rt?: string): Promise<void> {
    if (!at || !rt) return
    await DataMaskingManager.addSensitiveData([at, rt])
    this.previousToken = this.at
    runInAction(() => Object.assign(this, { at, rt, loginTime: Date.now() }))
    this.renewedAt = performance.now()
    await this.save()
    // after a sign-out meanwhile, perhaps in another tab, no token may be left there
    if (this.at === at && !this.isOverruled) await this.ports.shareTokens?.({ at, rt })
  }

  /** Whether requests that were sent with the tokens before the last renewal may still be running. */
  async wasJustRenewed(): Promise<boolean> {
    await this.afterLoad
    await this.renewing
    return performance.now() - this.renewedAt < requestTimeout
  }

  /** Signs out on this phone. The rest of the record stays for the next sign-in. */
  async exitCurrentUser(): Promise<void> {
    await DataMaskingManager.clear()
    runInAction(() => (this.at = this.rt = ''))
    // a phone that is full still takes a deletion: no token may be there at the next start
    await changeForAllTabs(this, () => this.save().catch(() => secrets.delete(secretNames.user)))
    await this.ports.shareTokens?.({ at: '', rt: '' })
  }

  /** Forgets the account, with all that is saved for it on this phone. */
  async logoutUser(): Promise<void> {
    await this.clearCurrentUserInUserMap()
    await this.moveRemoteUserInfoToCurrentUser()
    await DataStorageUtils.delete(StorageKeys.USER_OPERATE_SMS_TIME)
    await secrets.delete(secretNames.user)
  }

  /** Forgets every account. Needed because wiping the plain storage leaves the protected one. */
  async clear(): Promise<void> {
    await this.deleteCurrentAccountGesture()
    await this.logoutUser()
    await secrets.delete(secretNames.users)
    await secrets.delete(secretNames.patterns)
    await this.ports.forgetShared?.()
  }

  /** Copies a reply into the store; without one every field is emptied. */
  async moveRemoteUserInfoToCurrentUser(reply?: SignInReply, loginAccount?: LoginAccount): Promise<void> {
    const currentLoginAccount = loginAccount?.phoneNumber || loginAccount?.email || ''
    const users = reply && (await attempt('saved values', () => secrets.read<UserMap>(secretNames.users, manyTries)))
    this.savedValuesUnread = !!reply && users === undefined
    const next = reply && { ...getSaved(users?.[reply.user.apikey]), ...fromReply(reply) }
    this.previousToken = this.wasLocked = undefined
    runInAction(() => Object.assign(this, signedOutValues, next, { currentLoginAccount }))
  }

  /** Passes the user to a paired watch and the today widget, and saves the values of this account on the phone. */
  async setUserToUserMap(user: CurrentUserStore): Promise<void> {
    await attempt('tellCompanions', () => this.ports.tellCompanions?.(user))
    const { at: _at, rt: _rt, ...values } = toRecord(user)
    const { apikey } = user
    let late: UserRecord | undefined
    await secrets.change<UserMap>(secretNames.users, (map) => {
      const entry = map?.[apikey]
      if (this.savedValuesUnread) late = getSaved(entry)
      return { ...map, [apikey]: { ...entry, ...values, ...late } }
    })
    if (!late || apikey !== this.apikey) return
    this.savedValuesUnread = false
    runInAction(() => Object.assign(this, late))
    await this.write()
  }

  /** Deletes the values that are kept on this phone for the user's account. */
  clearCurrentUserInUserMap(): Promise<void> {
    const { apikey } = this
    return secrets.change<UserMap>(secretNames.users, (map) => without(map, apikey))
  }

  // Some of these take the `apikey` of the account that the value belongs to: once another user is signed in, nothing changes.
  changeUserCountry = (country: string): Promise<void> => this.change({ country })
  changeUserRegion = (userRegion: string): Promise<void> => this.change({ userRegion })
  changedEmailAdAccept = (acceptEmailAd = false, apikey?: string): Promise<void> =>
    this.change({ acceptEmailAd, isEmailAdKnown: true }, apikey)
  changedAppForumEnterHide = (appForumEnterHide = true, apikey?: string): Promise<void> =>
    this.change({ appForumEnterHide }, apikey)
  changeEmail = (email: string): Promise<void> => this.change(this.renameAccount({ email }))
  /** Changes the phone number, which must have its dialling code in front. */
  changePhoneNumber = (phoneNumber: string): Promise<void> => this.change(this.renameAccount({ phoneNumber }))
  /** Changes the time zone. Without a value, as from a phone that can't name its zone, the old one stays. */
  changeTimeZone = async (timezone?: UserTimezone, apikey?: string): Promise<void> => {
    if (timezone) await this.change({ timezone }, apikey)
  }

  /** Takes over the user record that comes with a load of the home page. */
  async applyUserInfo(userInfo?: { appForumEnterHide?: boolean }, apikey?: string): Promise<void> {
    if (userInfo) await this.change({ appForumEnterHide: userInfo.appForumEnterHide ?? this.appForumEnterHide }, apikey)
  }

  /** Takes over the cloud's record of the account, which another phone may have changed. */
  takeProfile(profile: UserProfile, apikey: string): Promise<void> {
    const { ipCountry, appForumEnterHide, acceptEmailAd, nickname, timezone, email, phoneNumber } = profile
    const orNone = (name?: string) =>
      this.trialNames ? (this.trialNames.includes(name!) ? '' : name) : this.isAnonyMousLogin ? '' : name
    return this.change(
      {
        ...this.renameAccount({ email: orNone(email), phoneNumber: orNone(phoneNumber) }),
        nickname: nickname === undefined ? this.nickname : toText(nickname),
        country: toText(ipCountry),
        appForumEnterHide: appForumEnterHide ?? true,
        ...(typeof acceptEmailAd === 'boolean' && { acceptEmailAd, isEmailAdKnown: true }),
        ...(timezone?.id && { timezone }),
      },
      apikey,
    )
  }
  /**
   * The fields to change for a new e-mail address or phone number. An empty one keeps the old value. The next sign-in offers
   * the kind that the user has typed last.
   */
  private renameAccount(names: Pick<UserProfile, 'email' | 'phoneNumber'>): UserRecord {
    const email = toText(names.email) || this.email
    const phoneNumber = toText(names.phoneNumber) || this.phoneNumber
    const currentLoginAccount = (this.currentLoginAccount.includes('@') && email) || phoneNumber || email
    return { email, phoneNumber, currentLoginAccount, isAnonyMousLogin: !currentLoginAccount }
  }

  saveHasShowAnonymousMasking(value: boolean): Promise<void> {
    runInAction(() => (this.hasShowAnonymousMasking = value))
    return DataStorageUtils.save(sessionKeys.anonymousTip, value)
  }

  /** The pattern locks of all accounts. Fails if they can't be read, as that doesn't mean that there is no lock. */
  async getUserGestureMap(): Promise<GestureMap> {
    return (await secrets.read<GestureMap>(secretNames.patterns)) ?? {}
  }
  /** One value of the user's pattern lock, or null. */
  async getGestureParams(type: GestureParam): Promise<any> {
    return (await this.getUserGestureMap())[this.apikey]?.[type] ?? null
  }
  setGestureParams = (value: unknown, type: GestureParam): Promise<void> => this.changeGesture({ [type]: value })
  /** Changes several values of the user's pattern lock in one write. */
  changeGesture(params: GestureParams): Promise<void> {
    const { apikey } = this
    return secrets.change<GestureMap>(secretNames.patterns, (map) => ({
      ...map,
      [apikey]: { ...map?.[apikey], ...params },
    }))
  }
  deleteCurrentAccountGesture(): Promise<void> {
    const { apikey } = this
    return secrets.change<GestureMap>(secretNames.patterns, (map) => without(map, apikey))
  }

  async saveOperateSMSInfo(info: SMSRecord): Promise<void> {
    if (this.isASRegion(this.getNoCountryCodeAccount())) runInAction(() => (this.smsInfo = info))
    else await DataStorageUtils.save(StorageKeys.USER_OPERATE_SMS_TIME, info)
  }
  async getOperateSMSInfo(): Promise<SMSRecord | null> {
    if (this.isASRegion(this.getNoCountryCodeAccount())) return this.smsInfo
    return DataStorageUtils.get<SMSRecord>(StorageKeys.USER_OPERATE_SMS_TIME)
  }
  async deleteOperateSMSInfo(type: string, account: string): Promise<void> {
    const info = await this.getOperateSMSInfo()
    if (info && account + type in info) await this.saveOperateSMSInfo(without(info, account + type))
  }

  /** Forgets when codes were sent, as the user has chosen a country whose region doesn't accept them. */
  async forgetOperateSMSInfo(): Promise<void> {
    runInAction(() => (this.smsInfo = {}))
    await DataStorageUtils.delete(StorageKeys.USER_OPERATE_SMS_TIME)
  }

  /** Region and dialling code of the account or, before a sign-in, of the country chosen on the sign-in page. */
  get place(): { region: string; countryCode: string } {
    return this.at ? { region: this.userRegion, countryCode: this.countryCode } : localeStore.locale
  }

  /** Whether the account is a phone number in a country where an e-mail address is possible, too. */
  isASRegion(account: string): boolean {
    const { region, countryCode } = this.place
    return AuthRegionUtils.getRegistWay(region, countryCode) === 'BOTH' && !account.includes('@')
  }

  /** The account's phone number without its dialling code, or its e-mail address. */
  getNoCountryCodeAccount(): string {
    const { phoneNumber, countryCode, email } = this
    if (!phoneNumber) return email
    return phoneNumber.startsWith(countryCode) ? phoneNumber.slice(countryCode.length) : phoneNumber
  }

  /** Sets fields, and stores them if they are new. Does nothing if `apikey` is another user's. */
  @action private async change(values: UserRecord, apikey = this.apikey): Promise<void> {
    if (apikey !== this.apikey) return
    // the cloud sends the same values three times at each start
    const isNew = Object.keys(values).some((field) => !isSame(values, this, field))
    Object.assign(this, values)
    if (isNew || this.savedValuesUnread) await this.save()
  }

  /** Stores the user, and the values that are kept for each account. */
  private async save(): Promise<void> {
    if (this.isOverruled) return
    await this.write()
    await this.setUserToUserMap(this)
  }
  /** Stores the user, and tells the other browser tabs. */
  private async write(): Promise<void> {
    await inTurn(this, 'user', async () => {
      if (this.isOverruled) return
      let written = ''
      await secrets.replace(secretNames.user, () => {
        written = this.at
        return toRecord(this)
      })
      this.storedToken = written
      tellOtherTabs(this)
    })
  }
  /** Takes over the tokens that another tab has written for the same user, or its sign-out; `isWhole`: all of the record. */
  async takeStored(isWhole = false): Promise<void> {
    const { storedToken } = this
    const stored = fromStored(await secrets.get<UserRecord>(secretNames.user))
    if (!this.at || stored.apikey !== this.apikey || this.isOverruled) return
    if (storedToken !== this.storedToken) return // this tab has written newer ones meanwhile
    const { at = '', rt, loginTime, ...others } = stored
    const isNew = at !== storedToken && this.at === storedToken
    if (isNew && !at) return void (this.isOverruled = true) // signed out there; the message about it comes in a moment
    if (isNew) {
      void DataMaskingManager.addSensitiveData([at, rt])
      this.previousToken = this.at
      this.renewedAt = performance.now()
      this.storedToken = at
    }
    runInAction(() => Object.assign(this, isNew && { at, rt, loginTime }, isWhole && others))
  }
}

/** The store's fields from the cloud's answer to a sign-in. */
const fromReply = ({ user, region, at, rt, ...reply }: SignInReply) => ({
  at,
  rt,
  userRegion: toText(region),
  countryCode: toText(user.countryCode),
  phoneNumber: toText(user.phoneNumber),
  email: toText(user.email),
  isAnonyMousLogin: !toText(user.phoneNumber) && !toText(user.email),
  apikey: toText(user.apikey),
  nickname: toText(user.nickname),
  trialNames: user.trialNames ?? [],
  accountConsult: Boolean(user.accountConsult),
  appForumEnterHide: user.appForumEnterHide ?? true,
  timezone: user.timezone ?? {},
  mpInfos: reply.mpInfos ?? {},
  yanKanYunInfo: reply.yanKanYunInfo ?? {},
  appIdWxInfos: reply.appIdWxInfos ?? {},
  appInfos: reply.appInfos ?? [],
})

/** The store's fields from a stored record. */
const fromStored = (stored?: UserRecord | null): UserRecord =>
  Object.fromEntries(
    storedFields
      .filter((field) => stored && field in stored)
      .map((field) => [field, isTextField(field) ? toText(stored![field]) : stored![field]]),
  )
const isSame = (one: object, other: object, field: string): boolean =>
  JSON.stringify(one[field as never]) === JSON.stringify(other[field as never])

/** The fields of the store that are stored. */
const toRecord = (user: CurrentUserStore): UserRecord =>
  Object.fromEntries(storedFields.map((field) => [field, toJS(user[field])]))

/** A copy of a map without one entry. */
function without<T>(map: Record<string, T> | null, key: string): Record<string, T> {
  const { [key]: _gone, ...rest } = map ?? {}
  return rest
}

export const currentUserStore = new CurrentUserStore()

declare module '../module' {
  interface Stores {
    currentUserStore: CurrentUserStore
  }
}
