import { closedNotices, closeNotice, isOpen } from '../../../connectivity/content/closedNotices'
import { CMSManager } from '../../../connectivity/content/CMSManager'
import { directionalPushManager } from '../../../connectivity/content/directionalPush'
import type { DirectionalNotice } from '../../../connectivity/http/requests/region'
import { ServerNoticeManager } from '../../../connectivity/region/ServerNoticeManager'
import { ConnectionMonitor } from '../../../connectivity/socket/ConnectionMonitor'
import type { ScreenNavigation } from '../../../core/module'
import { getSlot } from '../../../core/registry'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { serverNoticeStore } from '../../../core/session/ServerNoticeStore'
import { I18n } from '../../../core/texts/I18n'
import { freshness } from '../../../things/model/freshness'
import { homeStore } from '../../../things/model/HomeStore'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Clock, CloudOff, Gift, Info, Megaphone, Sparkles, WifiOff } from '../../../ui/icons'
import { openPage } from './openPage'

export interface HomeNotice {
  icon: typeof Info
  text: string
  /** The list may be out of date: said at once, and to screen readers too. */
  isWarning?: boolean
  /** A word at the end, for what a press does. */
  action?: string
  onPress?(): void
  onClose?(): void
}

const isPicture = (content: string): boolean => /^https?:\S+\.(png|jpe?g|webp|gif)(\?\S*)?$/i.test(content)

/** Offers that are pictures need more room than a line. */
export const getPictures = (): DirectionalNotice[] =>
  directionalPushManager.operationPush.filter((one) => isPicture(one.content) && isOpen(one))

function getConnectionNotice(): HomeNotice | undefined {
  const { isNetConnected } = netWorkStore.network
  if (isNetConnected && freshness.state !== 'old') return undefined
  const isLost = isNetConnected && ConnectionMonitor.showLost
  const reason = isNetConnected ? isLost && I18n.t('HOME_CONNECTION_LOST') : I18n.t('HOME_NO_NETWORK')
  return {
    icon: isNetConnected ? (isLost ? CloudOff : Clock) : WifiOff,
    text: [reason, freshness.says].filter(Boolean).join(' · '),
    isWarning: true,
    ...(isNetConnected && { action: I18n.t('RETRY'), onPress: () => void freshness.tryAgain() }),
  }
}

/** A line can't hold everything: what has no page of its own is read in a dialog. */
const read = (navigation: ScreenNavigation, text: string, url?: string) => () =>
  url
    ? openPage(navigation, url, text)
    : void DialogUtil.createNormalDialog({ desc: text, confirmText: I18n.t('LAN_HELP_DIALOG_SUPPORT_I_KNOWN') })

function getServerNotice(navigation: ScreenNavigation): HomeNotice | undefined {
  const { showNotice, noticeObject } = serverNoticeStore
  const { notice, url } = noticeObject
  if (!showNotice || !notice) return undefined
  return {
    icon: Info,
    text: notice,
    onPress: read(navigation, notice, url),
    onClose: () => void ServerNoticeManager.getInstance()._closeServerNotice(),
  }
}

/** The article that the editors have pinned, until it has been read or closed. */
function getArticle(navigation: ScreenNavigation): HomeNotice | undefined {
  const article: Partial<Record<'pageid' | 'title' | 'link', string>> = CMSManager.cmsData.NOTE?.['top-hot'] ?? {}
  const { pageid, title, link } = article
  if (!pageid || !title || !link || homeStore.readTopArticlePageIds.includes(pageid)) return undefined
  const close = () => {
    void homeStore.saveReadTopArticlePageIds(pageid)
    void closeNotice(title)
  }
  return {
    icon: Sparkles,
    text: title,
    onPress() {
      close()
      openPage(navigation, link, title)
    },
    onClose: close,
  }
}

const toNotice = (
  navigation: ScreenNavigation,
  icon: typeof Info,
  { content, url }: DirectionalNotice,
): HomeNotice => ({
  icon,
  text: content,
  onPress: read(navigation, content, url),
  onClose: () => void closeNotice(content),
})

/** Hints and offers; they can wait. */
function getOffer(navigation: ScreenNavigation): HomeNotice | undefined {
  if (closedNotices.isQuiet || freshness.state !== 'fresh') return undefined
  const { deviceList, operationPush } = directionalPushManager
  if (isOpen(deviceList) && ThingsStore.thingsList.length)
    return toNotice(navigation, Megaphone, deviceList as DirectionalNotice)
  const article = getArticle(navigation)
  if (article) return article
  const offer = operationPush.find((one) => isOpen(one) && !isPicture(one.content))
  return offer && toNotice(navigation, Gift, offer)
}

/** What there is to say above the devices, the most urgent first: there is one place for all of it. */
export const getHomeNotice = (navigation: ScreenNavigation): HomeNotice | undefined =>
  getConnectionNotice() ??
  getServerNotice(navigation) ??
  getSlot('homeNotices').reduce<HomeNotice | undefined>((found, find) => found ?? find(navigation), undefined) ??
  getOffer(navigation)
