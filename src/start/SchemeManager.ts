import { when } from 'mobx'
import { send, request } from '../connectivity/http/request'
import { StatisticsUtil } from '../connectivity/statistics/StatisticsUtil'
import { HttpErrorCodes, ERROR_CODE_V2_MAP } from '../core/errors/HttpErrorCodes'
import { LogUtil } from '../core/log/LogUtil'
import { getSlot } from '../core/registry'
import { currentUserStore } from '../core/session/CurrentUserStore'
import type { ParsedLink } from '../core/slots'
import { I18n, type TextKey } from '../core/texts/I18n'
import { onNativeEvent } from '../native/events'
import { type SchemeIntent, SchemeModule } from '../native/general'
import { homeStore } from '../things/model/HomeStore'
import { ThingsStore } from '../things/model/ThingsStore'
import type { ServerItem } from '../things/templates/template'
import { DialogUtil } from '../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../ui/toasts/LoadingUtil'
import { ToastUtil } from '../ui/toasts/ToastUtil'

/** Without a home by then, the cloud has the last word. */
const longestWait = 10_000

const shareCardPath = '/app-share/device.html'
const acceptShareCard = request<{ shareID: string }, { resultCode: number; thingList?: ServerItem[] }>({
  method: 'POST',
  path: 'ACCEPT_SHARE',
})

const toast = (key: TextKey): void => ToastUtil.showToast(I18n.t(key))
const count = (value: string): void => StatisticsUtil.onSubmitStatisticsEvent('DEVICE_SHARE', 'DEVICE_SHARE', value)

/** Phones read the path of web addresses only, so it is found here. */
function parseLink(url: string): ParsedLink | undefined {
  const [, pathname, query] = /^[a-z][\w+.-]*:\/\/[^/?#]*([^?#]*)\??([^#]*)/i.exec(url) ?? []
  try {
    return pathname === undefined ? undefined : { pathname, query: Object.fromEntries(new URLSearchParams(query)) }
  } catch {
    return undefined
  }
}

/** Takes every link and tag from outside to what it is for. */
export class SchemeManager {
  private static instance?: SchemeManager
  static getInstance(): SchemeManager {
    return (this.instance ??= new SchemeManager())
  }

  private _cacheIntent?: SchemeIntent
  private _customReceiver?: (link: ParsedLink) => boolean

  constructor() {
    onNativeEvent('ASYNC_SCHEME_DATA_URL', (intent) => this._onReceiveScheme(intent))
  }

  /** The link or tag that opened the app, if any. */
  async checkSchemeIntent(): Promise<void> {
    const intent = await SchemeModule.getSchemeIntent()
    if (intent?.schemeUrl || intent?.readNfcResult) this._onReceiveScheme(intent)
    else LogUtil.info('SchemeManager ', 'not have any intent')
  }

  /** A screen may wait for a link of its own; it answers true for the one it takes. */
  setCustomReceiver(receiver?: (link: ParsedLink) => boolean): void {
    this._customReceiver = receiver
  }

  /** What came before there was a user is replayed, once. */
  checkLoginedIntent(): void {
    const intent = this._cacheIntent
    this._cacheIntent = undefined
    if (intent) this._onReceiveScheme(intent)
  }

  _onReceiveScheme(intent: SchemeIntent): void {
    const link = intent.schemeUrl
      ? parseLink(intent.schemeUrl)
      : { pathname: 'nfc', query: { readNfcResult: intent.readNfcResult } }
    if (!link) return LogUtil.warn('SchemeManager ', 'unreadable link')
    LogUtil.info('SchemeManager ', link.pathname)
    if (this._customReceiver?.(link)) return
    const isShareCard = link.pathname === shareCardPath && link.query['type'] === 'shareDevice'
    const handler = getSlot('links').find(({ takes }) => takes(link))
    if (!isShareCard && !handler) return
    if (!currentUserStore.at && (isShareCard || handler?.needsUser)) this._cacheIntent = intent
    else if (isShareCard) this.offerShare(link.query)
    else void handler?.open(link)
  }

  private offerShare(query: ParsedLink['query']): void {
    DialogUtil.createNormalDialog({
      title: I18n.t('ACCEPT_SHARE_DEVICE_TITLE'),
      desc: query['name'] ?? '',
      cancelText: I18n.t('ACCEPT_SHARE_DEVICE_NO'),
      confirmText: I18n.t('ACCEPT_SHARE_DEVICE_YES'),
      cancelCallBack: () => this._cannelShareDevice(),
      confirmCallBack: () => void this._acceptShareDevice({ shareid: query['shareid'] ?? '', region: query['region'] }),
    })
  }

  _cannelShareDevice(): void {
    count('DEVICE_SHARE_CANNEL')
  }

  async _acceptShareDevice({ shareid, region }: { shareid: string; region?: string }): Promise<void> {
    count('DEVICE_SHARE_ACCEPT')
    if (region && region !== currentUserStore.userRegion) return toast('ACCEPT_SHARE_DEVICE_DIFFERENT_REGION')
    void LoadingUtil.loading()
    try {
      // who has just signed in may be quicker than their home
      await when(() => Boolean(homeStore.currentHome.id), { timeout: longestWait }).catch(() => undefined)
      if (homeStore.currentHome.id && homeStore.isCurrentHomeMember()) return this.refuseMember()
      const { error, data } = await send(acceptShareCard, { shareID: shareid })
      LoadingUtil.hiddenLoading()
      const defaultHandler = () => toast('ACCEPT_SHARE_DEVICE_ALL_FAIL')
      if (error !== 0) {
        const handler = (code: number) => {
          if (code !== ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_UNDEFINED_DATA) return false
          toast('ACCEPT_SHARE_DEVICE_DIFFERENT_REGION')
          return true
        }
        return void HttpErrorCodes.interceptorWithV2(error, { handler, defaultHandler })
      }
      const { resultCode, thingList } = data!
      if (resultCode) HttpErrorCodes.interceptorWithV2(resultCode, { defaultHandler })
      else toast('ACCEPT_SHARE_DEVICE_SUCCESS')
      if (thingList?.length) ThingsStore.addDeviceList(thingList)
    } catch (error) {
      LogUtil.error('SchemeManager ', 'accept ', (error as { error?: number })?.error)
      toast('ACCEPT_SHARE_DEVICE_ALL_FAIL')
    } finally {
      LoadingUtil.hiddenLoading()
    }
  }

  private refuseMember(): void {
    LoadingUtil.hiddenLoading()
    DialogUtil.createNormalDialog({
      title: I18n.t('FAILED_TO_ACCEPT'),
      desc: I18n.t('HOME_SHARED_FAILED_TO_ACCEPT_TIP'),
      cancelText: I18n.t('CANCEL'),
      confirmText: I18n.t('CONFIRM'),
    })
  }
}
