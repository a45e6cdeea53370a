import { when } from 'mobx'
import { ShareHttp } from '../connectivity/devices/ShareHttp'
import { StatisticsUtil } from '../connectivity/statistics/StatisticsUtil'
import { shareCardPath } from '../core/config/sharing'
import { HttpErrorCodes, ERROR_CODE_V2_MAP } from '../core/errors/HttpErrorCodes'
import { attempt } from '../core/launch/attempt'
import { LogUtil } from '../core/log/LogUtil'
import { getSlot } from '../core/registry'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { netWorkStore } from '../core/session/NetWorkStore'
import type { ParsedLink } from '../core/slots'
import { DataStorageUtils } from '../core/storage/DataStorageUtils'
import { I18n } from '../core/texts/I18n'
import { isolate } from '../core/texts/isolate'
import { onNativeEvent } from '../native/events'
import { type SchemeIntent, SchemeModule } from '../native/general'
import { PatternLockGate } from '../features/account/centre/lock/PatternLockGate'
import { hasNoHome } from '../things/cards/NoHome'
import { reloadHome } from '../things/model/homepage'
import { mayChangeHome } from '../things/model/homeRights'
import { homeStore } from '../things/model/HomeStore'
import { storeWorld } from '../things/model/storeWorld'
import { ThingsStore } from '../things/model/ThingsStore'
import { DynamicNavigateManager } from '../things/plugins/pluginBridge'
import { DialogUtil } from '../ui/dialogs/DialogUtil'
import { openWithoutDialogs } from '../ui/overlays/openWithoutDialogs'
import { LoadingUtil } from '../ui/toasts/LoadingUtil'
import { toast } from '../ui/toasts/ToastUtil'

/** How long to wait for the user's homes. After that the cloud alone checks whether the user may accept the device. */
const homesTimeout = 10_000

/** Errors of the cloud or of the session: they say nothing about the shared device. */
const isTroubleOfCloud = (error: number): boolean => error === 401 || error === 402 || (error >= 500 && error < 600)

/** Counts an event in the statistics. */
const countEvent = (value: string): void =>
  StatisticsUtil.onSubmitStatisticsEvent('DEVICE_SHARE', 'DEVICE_SHARE', value)

/**
 * An NFC tag that is older than this is ignored. Links stay valid: they may wait for the sign-in, and for the next
 * start of the app.
 */
const tagLifetime = 60_000
const linksKey = 'UNANSWERED_LINKS'
/** The stored links by the id of their share, oldest first. */
type Links = Record<string, StoredLink>
/** A link to a shared device, which waits for the user's answer. */
interface StoredLink {
  url: string
  /** The user who is asked whether to accept the device. Empty until a user signs in. */
  apikey: string
}
/** Stores the link to a shared device until the user has answered. */
const storeLink = (shareid: string, url: string): Promise<void> => {
  const { userId: apikey } = currentUserStore
  return DataStorageUtils.change<Links>(linksKey, (links) => ({ ...links, [shareid]: { url, apikey } }))
}
const deleteLink = (shareid: string): Promise<void> =>
  DataStorageUtils.change<Links>(linksKey, (links) => {
    const { [shareid]: _, ...others } = links ?? {}
    return others
  })

const maxNameLength = 24
/** An email address or a phone number. */
const accountPattern = /^([\w.%+'-]{1,40}@[\w.-]{1,40}|\+?\d{5,20})$/
/** One or two words of letters. */
const namePattern = /^[\p{L}\p{M}'’.-]+( [\p{L}\p{M}'’.-]+)?$/u

/** The sender's name in the link. Anybody can write links, so a text that isn't a name or an account isn't shown. */
function readSender({ name = '' }: ParsedLink['query']): string | undefined {
  const asAccount = name.replaceAll(' ', '+') // links contain accounts as they are, plus signs included
  if (accountPattern.test(asAccount)) return asAccount
  return name.length <= maxNameLength && namePattern.test(name) ? name : undefined
}

/** A link or NFC tag that waits to be opened, and when it arrived. */
interface WaitingIntent {
  intent: SchemeIntent
  since: number
}

function parseLink(url: string): ParsedLink | undefined {
  try {
    const { pathname, searchParams } = new URL(url)
    return { pathname, query: Object.fromEntries(searchParams) }
  } catch {
    return undefined
  }
}

/** Handles every link and NFC tag that opens the app. */
export class SchemeManager {
  private static instance?: SchemeManager
  static getInstance(): SchemeManager {
    return (this.instance ??= new SchemeManager())
  }

  private _cacheIntent?: WaitingIntent
  /** Shared devices that the user has yet to be asked about; the first one's question is open. */
  private offers = new Map<string, ParsedLink['query']>()
  private question?: { close(): void }
  private _customReceiver?: (link: ParsedLink) => boolean

  constructor() {
    onNativeEvent('ASYNC_SCHEME_DATA_URL', (intent) => this._onReceiveScheme(intent))
  }

  /**
   * Handles the link or tag that opened the app. Without one, the user is asked again about shared devices that still
   * wait for an answer.
   */
  async checkSchemeIntent(): Promise<void> {
    const intent = await SchemeModule.getSchemeIntent()
    if (intent?.schemeUrl || intent?.readNfcResult) this._onReceiveScheme(intent)
    else {
      LogUtil.info('SchemeManager ', 'not have any intent')
      await this.checkLoginedIntent() // a question that was still open when the app ended
    }
  }

  /**
   * Lets a screen receive links before everything else. The receiver returns true for a link that it has handled. No page
   * uses it.
   */
  setCustomReceiver(receiver?: (link: ParsedLink) => boolean): void {
    this._customReceiver = receiver
  }

  /** Opens the link that arrived before the sign-in, once. A shared device is offered until the user has answered. */
  async checkLoginedIntent(): Promise<void> {
    const waiting = this._cacheIntent
    this._cacheIntent = undefined
    if (waiting) this._onReceiveScheme(waiting.intent, waiting.since)
    if (PatternLockGate.isClosed)
      return void when(() => !PatternLockGate.isClosed).then(() => this.checkLoginedIntent())
    const links = await DataStorageUtils.get<Links>(linksKey)
    // a stored link is for the user who was asked, and that user may have signed out from the lock
    if (!currentUserStore.at) return
    for (const { url, apikey } of Object.values(links ?? {}))
      if (!apikey || apikey === currentUserStore.apikey) this._onReceiveScheme({ schemeUrl: url, readNfcResult: '' })
  }

  /** Closes the question about shared devices at a sign-out. The same user is asked again after the next sign-in. */
  stopAsking(): void {
    this.offers.clear()
    this.question?.close()
  }

  /** Opens a link or NFC tag. One that comes too early waits until the app is unlocked and a user has signed in. */
  _onReceiveScheme(intent: SchemeIntent, since = Date.now()): void {
    const link = intent.schemeUrl ? parseLink(intent.schemeUrl) : { pathname: '', query: {}, tag: intent.readNfcResult }
    if (!link) return LogUtil.warn('SchemeManager ', 'unreadable link')
    LogUtil.info('SchemeManager ', link.pathname)
    if (this._customReceiver?.(link)) return
    const isShareCard = link.pathname === shareCardPath && link.query['type'] === 'shareDevice'
    const handler = getSlot('links').find(({ takes }) => takes(link))
    if (!isShareCard && !handler) return
    if (isShareCard) void attempt('keep link', () => storeLink(link.query['shareid'] ?? '', intent.schemeUrl))
    if (PatternLockGate.isClosed) {
      const { userId } = currentUserStore
      return void when(() => !PatternLockGate.isClosed).then(() => {
        // the user may have signed out from the lock: the link isn't for the next one
        if (!userId || userId === currentUserStore.userId) this._onReceiveScheme(intent, since)
      })
    }
    if (!intent.schemeUrl && Date.now() - since > tagLifetime)
      return LogUtil.info('SchemeManager ', 'a tag of long ago')
    if (!currentUserStore.at && (isShareCard || handler?.needsUser)) this._cacheIntent = { intent, since }
    else if (isShareCard) this.offerShare(link.query)
    else if (intent.schemeUrl) void openWithoutDialogs(() => handler?.open(link))
    else void handler?.open(link) // a tag opens no page
  }

  /** Puts a shared device into the queue of questions to the user. */
  private offerShare(query: ParsedLink['query']): void {
    const { shareid = '' } = query
    DynamicNavigateManager.getInstance().sendAway() // a plug-in's screen would cover the question
    if (!this.offers.has(shareid)) this.offers.set(shareid, query)
    if (!this.question) this.askNext()
  }

  /**
   * Asks whether the user accepts the next shared device. One question at a time: two dialogs couldn't be told apart.
   */
  private askNext(): void {
    const [offer] = this.offers
    if (!offer) return
    const [shareid, query] = offer
    const name = readSender(query)
    const accept = async () => {
      const result = await this._acceptShareDevice({ shareid, region: query['region'] })
      if (result === 'failed') return
      dialog.close()
      if (result === 'otherHome') this.explainOtherHome()
      if (result === 'answered') void deleteLink(shareid)
      else void when(() => mayChangeHome()).then(() => this.checkLoginedIntent())
    }
    const dialog = DialogUtil.createNormalDialog({
      title: I18n.t('ACCEPT_SHARE_DEVICE_TITLE'),
      desc: name && I18n.t('SHARED_WITH_YOU', { name: isolate(name) }),
      cancelText: I18n.t('ACCEPT_SHARE_DEVICE_NO'),
      confirmText: I18n.t('ACCEPT_SHARE_DEVICE_YES'),
      onClosed: () => {
        this.question = undefined
        this.offers.delete(shareid)
        this.askNext()
      },
      cancelCallBack: () => this._cannelShareDevice(shareid),
      confirmCallBack() {
        void accept()
        return 'stayOpen' // the question stays until there is an answer
      },
    })
    this.question = dialog
  }

  /** Declines a shared device. */
  _cannelShareDevice(shareid: string): void {
    countEvent('DEVICE_SHARE_CANNEL')
    void deleteLink(shareid)
  }

  /**
   * Accepts a shared device. Returns "answered" when the link is settled, "failed" when another try may help, and
   * "otherHome" when the user has to go to a home of their own first.
   */
  async _acceptShareDevice(offer: { shareid: string; region?: string }): Promise<'answered' | 'failed' | 'otherHome'> {
    const { shareid, region } = offer
    countEvent('DEVICE_SHARE_ACCEPT')
    if (!netWorkStore.network.isNetConnected) {
      toast('CURRENT_NETWORK_NOT_USABLE')
      return 'failed'
    }
    if (region && region !== currentUserStore.userRegion) {
      toast('ACCEPT_SHARE_DEVICE_DIFFERENT_REGION')
      return 'answered'
    }
    void LoadingUtil.loading()
    try {
      // directly after a sign-in the homes may still be loading
      await when(() => Boolean(homeStore.currentHome.id) || hasNoHome(), { timeout: homesTimeout }).catch(
        () => undefined,
      )
      if (homeStore.currentHome.id && homeStore.isCurrentHomeMember()) return 'otherHome'
      const { error, data } = await ShareHttp.acceptShareCard(shareid)
      LoadingUtil.hiddenLoading()
      const defaultHandler = () => toast('ACCEPT_SHARE_DEVICE_ALL_FAIL')
      if (error !== 0) {
        const handler = (code: number) => {
          if (code !== ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_UNDEFINED_DATA) return false
          toast('ACCEPT_SHARE_DEVICE_DIFFERENT_REGION')
          return true
        }
        HttpErrorCodes.interceptorWithV2(error, { handler, defaultHandler })
        return isTroubleOfCloud(error) ? 'failed' : 'answered'
      }
      const { resultCode, thingList } = data!
      if (resultCode) HttpErrorCodes.interceptorWithV2(resultCode, { defaultHandler })
      else toast('ACCEPT_SHARE_DEVICE_SUCCESS')
      if (thingList?.length)
        // their types may not be loaded yet
        void storeWorld.loadTypes(thingList).then(() => ThingsStore.addDeviceList(thingList), reloadHome)
      return 'answered'
    } catch (error) {
      LogUtil.error('SchemeManager ', 'accept ', (error as { error?: number })?.error)
      toast('ACCEPT_SHARE_DEVICE_ALL_FAIL')
      reloadHome() // the cloud may have shared the device although its answer got lost
      return 'failed'
    } finally {
      LoadingUtil.hiddenLoading()
    }
  }

  /** Tells the user that devices can't be accepted while another user's home is open. */
  private explainOtherHome(): void {
    DialogUtil.createNormalDialog({
      title: I18n.t('FAILED_TO_ACCEPT'),
      desc: I18n.t('HOME_SHARED_FAILED_TO_ACCEPT_TIP'),
      confirmText: I18n.t('LAN_HELP_DIALOG_SUPPORT_I_KNOWN'),
    })
  }
}
