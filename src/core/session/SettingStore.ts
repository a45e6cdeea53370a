import { action, observable, observableRef, reaction, runInAction, toJS } from 'mobx'
import { AppState } from 'react-native'
import type { ClientSwitches } from '../../connectivity/http/requests/account'
import { onNativeEvent } from '../../native/events'
import { AndroidReactModule, iOSReactModule, NfcUtils } from '../../native/general'
import { Permission, PermissionsModule } from '../../native/permissions'
import { phone } from '../../native/phone'
import { GAManagerModule, PushServiceModule } from '../../native/push'
import { oneDay } from '../config/connectivity'
import { languageSettleTime } from '../config/session'
import { attempt } from '../launch/attempt'
import { LogUtil } from '../log/LogUtil'
import { colorMode, type Scheme, setLocalColorScheme, unpinColorScheme } from '../look/ColorSchemeUtil'
import type { Result } from '../result'
import { DataStorageUtils } from '../storage/DataStorageUtils'
import { StorageKeys } from '../storage/StorageKeys'
import { LanguageManager } from '../texts/LanguageManager'
import { currentUserStore } from './CurrentUserStore'
import { getReturnCount } from './returnCount'

/** Functions of other folders that the store calls. `src/start` sets them. */
export interface SettingPorts {
  /** Reads which features the user tries out. */
  getClientSetting(at: string): Promise<Result<ClientSwitches>>
  /** Files of the voice assistants' phrases, one or more per device type. */
  getAllThirdPartCorpus(): Promise<{ fileList?: string[] }>
  /** Loads the content service's texts again, in the new language. */
  reloadContent(): unknown
  /** Loads the cloud's notices again, in the new language. */
  reloadNotices(): unknown
  /** Starts the services that need the user's consent to the terms. */
  startAfterAcceptance(): unknown
  /** Android: starts the push service for the signed-in user. */
  startPush(): unknown
  /** Calls `ask`, which opens a permission prompt of the system, and explains the reason beside it. */
  explained<T>(permission: string, ask: () => Promise<T>, onExplain: () => void): Promise<T>
}

const storedFields = [
  'currentLanguage',
  'serviceAccepted',
  'showedViewPage',
  'wrongEmailObject',
  'colorScheme',
  'nfcStatus',
  'deviceConsumptionStatus',
  'featuresOf',
  'chosenFeatures',
  'askedForNotices',
  'voiceConfigurationTime',
] as const
type StoredField = (typeof storedFields)[number]
type StoredValues = Partial<Pick<SettingStore, StoredField>>
/** Features whose switches the cloud keeps for each user. */
type Features = Partial<Pick<SettingStore, 'nfcStatus' | 'deviceConsumptionStatus'>>

const getPhoneScheme = (): Promise<Scheme> =>
  (phone.isAndroid ? AndroidReactModule : iOSReactModule).getCurrentSystemUIMode()

/** Settings and one-off flags of the app, and the features that its user tries out. */
export class SettingStore {
  @observable accessor currentLanguage = phone.language
  /** Whether the user has accepted the terms. */
  @observable accessor serviceAccepted = false
  /** Whether the introduction was shown. */
  @observable accessor showedViewPage = false
  /** E-mail domains that the cloud refuses, and when they were loaded. */
  @observableRef accessor wrongEmailObject: { requestTime: number; suffix: string[] } = { requestTime: 0, suffix: [] }
  @observable accessor colorScheme: Scheme = 'light'
  /** Whether the user has switched on scenes by NFC tags. */
  @observable accessor nfcStatus = false
  /** Whether the user has switched on the energy consumption of devices. */
  @observable accessor deviceConsumptionStatus = false
  /** Whether the home tab's menu button has a red dot. */
  @observable accessor showHomeMoreIconRedPoint = false
  /** Whether the guides to the home tab and to the app were shown. Null: not yet. */
  @observable accessor showHomeGuide5_0: boolean | null = null
  @observable accessor showAppGuide5_0: boolean | null = null
  /** True while the app explains the notification permission. The home guide waits for its end. */
  @observable accessor permissionOfNotication = false

  /** The user whose features have been read from the cloud; they are asked for until that has worked. */
  featuresOf = ''
  /** Features that the user has switched on this phone before the cloud's answer came. They win over that answer. */
  chosenFeatures: Features = {}
  /** The user who has already been asked whether the app may show notices. */
  askedForNotices = ''
  /** Device types with phrases for voice assistants. */
  supportVoiceConfigurationUiidList: number[] = []
  /** Whether that list must be loaded again. */
  isUpdateVoiceUiidList = true
  /** When the list was loaded. */
  voiceConfigurationTime = 0
  readonly ports: Partial<SettingPorts> = {}

  /** Loads the settings and the texts, then follows the phone and the user. Returns a function that stops this. */
  async init(): Promise<() => void> {
    const stored = await DataStorageUtils.get<Partial<Record<StoredField, unknown>>>(StorageKeys.SETTING_STORE)
    runInAction(() => {
      for (const field of storedFields) if (stored && field in stored) Object.assign(this, { [field]: stored[field] })
    })
    // The first route depends on the guides.
    await Promise.all([
      LanguageManager.setLanguage(this.currentLanguage),
      this.initShowHomeGuide5_0(),
      this.initShowAppGuide5_0(),
    ])
    if (this.serviceAccepted) this.initAfterAccepteSDK()
    void this.initAppearance()
    void attempt('voice types', () => this.getVoiceConfigurationUiidList())
    const stops = [
      reaction(getReturnCount, (isBack) => void (isBack && attempt('features', () => this.updateSetting()))),
      reaction(
        () => this.redPointKey,
        () => void this.initHomeMoreIconRedPoint(),
        { fireImmediately: true },
      ),
      this.responseSystemAppearanceChange(),
      this.resopnceSystemAppearanceChangeByAppStateChange(),
    ]
    return () => stops.forEach((stop) => stop())
  }

  /** Shows the app in this scheme, and stores it. `isPhones`: the scheme is the phone's own, which the app follows. */
  changeColorScheme(scheme: Scheme, isPhones = false): void {
    setLocalColorScheme(scheme, isPhones)
    void this.change({ colorScheme: scheme })
  }

  /** Stores when the e-mail domains that the cloud refuses were loaded. */
  setRequestWrongEmailTime = (requestTime: number): void =>
    void this.change({ wrongEmailObject: { ...this.wrongEmailObject, requestTime } })
  /** Stores the e-mail domains that the cloud refuses. */
  setRequestWrongEmailArray = (suffix: string[]): void =>
    void this.change({ wrongEmailObject: { ...this.wrongEmailObject, suffix } })

  /** Stores that the user has accepted the terms, and starts the services that need this. */
  async acceptService(): Promise<void> {
    const writing = this.change({ serviceAccepted: true })
    this.initAfterAccepteSDK()
    await writing
  }
  rejectService = (): Promise<void> => this.change({ serviceAccepted: false })
  /** Starts the services that need the user's consent to the terms. */
  initAfterAccepteSDK(): void {
    void this.ports.startAfterAcceptance?.()
  }

  /** Stores the app's language, and loads the cloud's texts again in it. */
  async changeLanguage(language: string): Promise<void> {
    await this.change({ currentLanguage: language })
    void this.ports.reloadContent?.()
    setTimeout(() => void this.ports.reloadNotices?.(), languageSettleTime)
  }
  /** Stores whether the introduction was shown. */
  changeViewPageState = (shown = true): Promise<void> => this.change({ showedViewPage: shown })
  changeNfcStatus = (nfcStatus: boolean): Promise<void> => this.choose({ nfcStatus })
  changeDeviceConsumptionStatus = (deviceConsumptionStatus: boolean): Promise<void> =>
    this.choose({ deviceConsumptionStatus })
  /** Stores a feature that the user has switched on or off. */
  private choose(features: Features): Promise<void> {
    return this.change({ ...features, chosenFeatures: { ...this.chosenFeatures, ...features } })
  }

  /** Forgets that the terms were accepted and the introduction shown, so that both come again. */
  clear = (): Promise<void> => this.change({ serviceAccepted: false, showedViewPage: false })

  /** Reads from the cloud, once for each user, which features are on. After a failure nothing changes. */
  async updateSetting(): Promise<void> {
    const { at, apikey } = currentUserStore
    if (!at || this.featuresOf === apikey) return
    const reply = await this.ports.getClientSetting?.(at)
    if (reply?.error !== 0 || !reply.data) return
    const { nfc, dem } = reply.data
    const nfcStatus = Boolean(nfc?.enabled) && (await this.hasNfc())
    if (currentUserStore.userId !== apikey) return // about a user who has signed out
    const deviceConsumptionStatus = Boolean(dem?.enabled)
    await this.change({ nfcStatus, deviceConsumptionStatus, ...this.chosenFeatures, featuresOf: apikey })
  }
  /** Resets what belongs to the user after a sign-out: features are off, and the next user is asked about notices. */
  forgetUser = (): Promise<void> =>
    this.change({
      nfcStatus: false,
      deviceConsumptionStatus: false,
      featuresOf: '',
      chosenFeatures: {},
      askedForNotices: '',
    })

  /** The phone's id, which may be sent only after the user has accepted the terms. */
  getDeviceUniqueId(): string {
    return this.serviceAccepted ? phone.uniqueId : ''
  }
  getServiceAccepted(): boolean {
    return this.serviceAccepted
  }

  /** Applies the stored colour scheme, or the phone's own if the app follows it. */
  async initAppearance(): Promise<void> {
    await attempt('initAppearance', async () => {
      const mode = await DataStorageUtils.get<number>(StorageKeys.COLOE_SCHEME_MODEL_LOCALKEY)
      if (mode === colorMode.followPhone) {
        unpinColorScheme() // else the phone reports the scheme that the app has set before
        this.changeColorScheme(await getPhoneScheme(), true)
      } else this.changeColorScheme(!mode || mode === colorMode.light ? 'light' : 'dark')
    })
  }
  /** Follows changes of the phone's colour scheme. Returns a function that stops this. */
  responseSystemAppearanceChange(): () => void {
    return onNativeEvent('ON_UI_MODE_CHANGED', (scheme) => void this.followPhone(async () => scheme))
  }
  /** Checks the phone's colour scheme whenever the app comes to the front. Returns a function that stops this. */
  resopnceSystemAppearanceChangeByAppStateChange(): () => void {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active') return
      void this.followPhone(getPhoneScheme)
      void this.checkVoiceconfigurationList()
    })
    return () => subscription.remove()
  }

  /** Starts statistics and push for the signed-in user, once notices are allowed. */
  async initUMengSDKAfterLogin(afterLogin: boolean): Promise<void> {
    if (!afterLogin) return
    if (!phone.isAndroid) return PushServiceModule.initUMengSDK()
    GAManagerModule.initFirebaseAnalytics()
    if (await this.mayNotify()) await this.ports.startPush?.()
  }

  /** Reads whether the home tab's menu button has a red dot for this user. */
  async initHomeMoreIconRedPoint(): Promise<void> {
    const { redPointKey } = this
    const stored = await DataStorageUtils.get<boolean>(redPointKey)
    if (redPointKey === this.redPointKey) runInAction(() => (this.showHomeMoreIconRedPoint = stored ?? true))
  }
  /** Removes the red dot of the home tab's menu button for good. */
  @action setHomeMoreIconRedPoint(): void {
    void DataStorageUtils.save(this.redPointKey, false)
    this.showHomeMoreIconRedPoint = false
  }
  async initShowHomeGuide5_0(): Promise<void> {
    const shown = await DataStorageUtils.get<boolean>(StorageKeys.HOME_5_0_GUIDE)
    runInAction(() => (this.showHomeGuide5_0 = shown))
  }
  async initShowAppGuide5_0(): Promise<void> {
    const shown = await DataStorageUtils.get<boolean>(StorageKeys.APP_5_0_GUIDE)
    runInAction(() => (this.showAppGuide5_0 = shown))
  }
  /** Stores that the guide to the home tab was shown. */
  @action setShowHomeGuide5_0(): void {
    void DataStorageUtils.save(StorageKeys.HOME_5_0_GUIDE, true)
    this.showHomeGuide5_0 = true
  }
  /** Stores that the guide to the app was shown. */
  @action setShowAppGuide5_0(): void {
    void DataStorageUtils.save(StorageKeys.APP_5_0_GUIDE, true)
    this.showAppGuide5_0 = true
  }

  /** Reads the stored list of device types with phrases. */
  async getVoiceConfigurationUiidList(): Promise<void> {
    const text = await DataStorageUtils.get<string>(StorageKeys.VOICE_CONFIGURATION_UIID_LIST)
    const list = text ? (JSON.parse(text) as number[]) : []
    if (!list.length) return
    this.supportVoiceConfigurationUiidList = list
    this.isUpdateVoiceUiidList = false
  }
  /** Whether the list was never loaded, or more than a day ago. */
  getIsUpdateVoiceUiidList(): boolean {
    return !this.voiceConfigurationTime || this.isMoreThanOneDay(this.voiceConfigurationTime, Date.now())
  }
  isMoreThanOneDay = (a: number, b: number): boolean => Math.abs(a - b) / oneDay > 1

  /** Loads the device types that have phrases for voice assistants, at most once a day. */
  async checkVoiceconfigurationList(): Promise<void> {
    if (!this.getIsUpdateVoiceUiidList()) return
    try {
      const files = (await this.ports.getAllThirdPartCorpus?.())?.fileList
      if (!files) return
      const types = files.filter((name) => name.includes('_')).map((name) => Number.parseInt(name, 10))
      this.supportVoiceConfigurationUiidList = [...new Set(types)]
      this.isUpdateVoiceUiidList = false
      const text = JSON.stringify(this.supportVoiceConfigurationUiidList)
      await DataStorageUtils.save(StorageKeys.VOICE_CONFIGURATION_UIID_LIST, text)
      await this.change({ voiceConfigurationTime: Date.now() })
    } catch (error) {
      LogUtil.warn(`settingStore checkVoiceconfigurationList: ${(error as Error)?.message}`)
    }
  }

  private get redPointKey(): string {
    return currentUserStore.currentLoginAccount + StorageKeys.HOME_MORE_REDPOINT
  }

  /** Sets fields and stores only these, so that no newer value of another field is overwritten. */
  @action private change(values: StoredValues): Promise<void> {
    Object.assign(this, values)
    return DataStorageUtils.update(StorageKeys.SETTING_STORE, toJS(values))
  }

  /** Takes over the phone's colour scheme if the app follows it. */
  private async followPhone(getScheme: () => Promise<Scheme>): Promise<void> {
    await attempt('followPhone', async () => {
      const mode = await DataStorageUtils.get<number>(StorageKeys.COLOE_SCHEME_MODEL_LOCALKEY)
      if (mode === colorMode.followPhone) this.changeColorScheme(await getScheme(), true)
    })
  }

  private async hasNfc(): Promise<boolean> {
    try {
      return Boolean(
        await (phone.isAndroid ? AndroidReactModule.systemHasOpenedNFC() : NfcUtils.isSupporNFCReadingAndWrite()),
      )
    } catch (error) {
      LogUtil.warn(`settingStore hasNfc: ${(error as Error)?.message}`)
      return true
    }
  }

  /** Whether the app may show notices. Asks each user once. */
  private async mayNotify(): Promise<boolean> {
    const permission = Permission.android.POST_NOTIFICATIONS
    const { apikey } = currentUserStore
    const answer = await PermissionsModule.check(permission)
    if (answer !== 'denied') return answer === 'granted' || answer === 'unavailable'
    if (this.askedForNotices === apikey) return false
    const ask = () => PermissionsModule.request(permission)
    const wait = () => runInAction(() => (this.permissionOfNotication = true))
    try {
      const isAllowed = (await (this.ports.explained?.(permission, ask, wait) ?? ask())) === 'granted'
      void attempt('asked', () => this.change({ askedForNotices: apikey }))
      return isAllowed
    } finally {
      runInAction(() => (this.permissionOfNotication = false))
    }
  }
}

export const settingStore = new SettingStore()

declare module '../module' {
  interface Stores {
    settingStore: SettingStore
  }
}
