import { compareShallow, computed } from 'mobx'
import { closedNotices, closeNotice, isNoticeOpen } from '../../../connectivity/content/closedNotices'
import { CMSManager } from '../../../connectivity/content/CMSManager'
import { directionalPushManager } from '../../../connectivity/content/directionalPush'
import type { DirectionalNotice } from '../../../connectivity/http/requests/region'
import { ServerNoticeManager } from '../../../connectivity/region/ServerNoticeManager'
import type { ScreenNavigation } from '../../../core/module'
import { getSlot } from '../../../core/registry'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { serverNoticeStore } from '../../../core/session/ServerNoticeStore'
import { settingStore } from '../../../core/session/SettingStore'
import { I18n } from '../../../core/texts/I18n'
import { getConnectionNotice } from '../../../things/detail/connectionNotice'
import { freshness } from '../../../things/model/freshness'
import { homeStore } from '../../../things/model/HomeStore'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { type Notice, readNotice, toNotice } from '../../../things/notices/notice'
import { openPage } from '../../../things/notices/openPage'
import { Gift, Info, Megaphone, Sparkles } from '../../../ui/icons'

const isPicture = (content: string): boolean => /^https?:\S+\.(png|jpe?g|webp|gif)(\?\S*)?$/i.test(content)

// computed, so that changes of other messages don't render anything
const openPictures = computed(
  () => directionalPushManager.operationPush.filter((one) => isPicture(one.content) && isNoticeOpen(one)),
  { equals: compareShallow },
)
const pinnedArticle = computed(() => CMSManager.cmsData.NOTE?.['top-hot'])

/** The offers that are pictures, which need more room than a line. */
export const getPictures = (): DirectionalNotice[] => openPictures.get()

/** The notice that there is no connection, with a button to try again. */
function getRetryNotice(): Notice | undefined {
  const notice = getConnectionNotice()
  const canRetry = netWorkStore.network.isNetConnected
  return (
    notice && {
      ...notice,
      isWarning: true,
      ...(canRetry && { action: I18n.t('RETRY'), onPress: () => void freshness.tryAgain() }),
    }
  )
}

/** The service's own notice, such as one about maintenance. */
function getServerNotice(navigation: ScreenNavigation): Notice | undefined {
  const { showNotice, noticeObject } = serverNoticeStore
  const { notice, url } = noticeObject
  if (!showNotice || !notice) return undefined
  return {
    icon: Info,
    text: notice,
    isWarning: true,
    onPress: readNotice(navigation, notice, url),
    onClose: () => void ServerNoticeManager.getInstance()._closeServerNotice(),
  }
}

/** The article that the editors have pinned, until it has been read or closed. */
function getArticle(navigation: ScreenNavigation): Notice | undefined {
  const article: Partial<Record<'pageid' | 'title' | 'link', string>> = pinnedArticle.get() ?? {}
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

/** A hint or an offer; nothing until the home has been read. */
export function getOffer(navigation: ScreenNavigation): Notice | undefined {
  const isNewcomer = !settingStore.showHomeGuide5_0 // the guide is still shown
  if (isNewcomer || closedNotices.isQuiet || freshness.state !== 'fresh') return undefined
  const { deviceList, operationPush } = directionalPushManager
  if (isNoticeOpen(deviceList) && ThingsStore.thingsList.length)
    return toNotice(navigation, Megaphone, deviceList as DirectionalNotice)
  const article = getArticle(navigation)
  if (article) return article
  const offer = operationPush.find((one) => isNoticeOpen(one) && !isPicture(one.content))
  return offer && toNotice(navigation, Gift, offer)
}

/** The notices of all features. */
const getModuleNotices = (navigation: ScreenNavigation): Notice[] =>
  getSlot('homeNotices').flatMap((find) => find(navigation) ?? [])

/** The most urgent notice. There is room for one above the devices. */
export const getHomeNotice = (navigation: ScreenNavigation): Notice | undefined =>
  getRetryNotice() ?? getServerNotice(navigation) ?? getModuleNotices(navigation).find(({ isWarning }) => isWarning)

/** Notices that can wait. They may come late, so they stand below everything else. */
export const getLateNotices = (navigation: ScreenNavigation): Notice[] =>
  getModuleNotices(navigation).filter(({ isWarning }) => !isWarning)
