/*
 * Stacks messages above the rooms: a lost connection, a notice from the service, a pinned article,
 * and the picture cards below them. Each of the three tips reads its own store and returns null
 * when it has nothing to say, so they come and go independently. Touching a tip acts on its
 * content, and the notice and the article can also be closed at their right side.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { View } from 'react-native'
import { CMSManager } from '../../../connectivity/content/CMSManager'
import { ServerNoticeManager } from '../../../connectivity/region/ServerNoticeManager'
import { ConnectionMonitor } from '../../../connectivity/socket/ConnectionMonitor'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { serverNoticeStore } from '../../../core/session/ServerNoticeStore'
import { I18n } from '../../../core/texts/I18n'
import { homeStore } from '../../../things/model/HomeStore'
import { QXTip } from '../../../ui/small/QXTip'
import { HomePageSwiperCardComponent } from './HomePageSwiperCardComponent'
import { openPage } from './openPage'

interface Props {
  navigation: ScreenNavigation
}

/** Says that the home can't be reached, and tries again at a touch. */
const LostConnection = observer(function LostConnection() {
  const isOffline = !netWorkStore.network.isNetConnected
  // Either cause is enough to show the tip, but a missing network takes precedence in the text: if
  // both hold, the user reads `HOME_NO_NETWORK`.
  if (!isOffline && !ConnectionMonitor.showLost) return null
  return (
    <QXTip
      tipType="tipNetConnect"
      labelName={I18n.t(isOffline ? 'HOME_NO_NETWORK' : 'HOME_CONNECTION_LOST')}
      contentOnPress={() => ConnectionMonitor.loopCheck()}
    />
  )
})

/**
 * Shows the service's current notice in up to three lines. It can be touched only if the notice
 * comes with a `url`.
 */
export const ServerNoticeBanner = observer(function ServerNoticeBanner({ navigation }: Props) {
  const { showNotice, noticeObject } = serverNoticeStore
  // An empty or absent text hides the tip even while `showNotice` is set.
  if (!showNotice || !noticeObject.notice) return null
  const { notice, url } = noticeObject
  return (
    <QXTip
      tipType="tipNotice"
      labelName={notice}
      numberOfLines={3}
      contentOnPress={url ? () => openPage(navigation, url) : undefined}
      rightOnPress={() => void ServerNoticeManager.getInstance()._closeServerNotice()}
    />
  )
})

/**
 * What the banner needs of an article. The data comes from outside, so it is read as `Partial` and
 * each field is checked before use.
 */
interface Article {
  pageid: string
  title: string
  link: string
}

/** The article that the editors have pinned, until it has been read or closed. */
export const TopArticleBanner = observer(function TopArticleBanner({ navigation }: Props) {
  // `void` discards the promise, because an effect may return nothing but a cleanup function.
  useEffect(() => void CMSManager.getData({ type: 'NOTE' }), [])
  // `NOTE` can be absent until the data has arrived; the empty object then leaves all three fields
  // undefined and the banner hidden.
  const { pageid, title, link }: Partial<Article> = CMSManager.cmsData.NOTE?.['top-hot'] ?? {}
  if (!pageid || !title || !link || homeStore.readTopArticlePageIds.includes(pageid)) return null
  // Reading and closing are recorded alike: `open` calls this too, and the stored `pageid` then
  // hides the article. An article with another id shows again.
  const close = () => void homeStore.saveReadTopArticlePageIds(pageid)
  const open = () => {
    close()
    openPage(navigation, link)
  }
  return <QXTip tipType="tipNotice" labelName={title} contentOnPress={open} rightOnPress={close} />
})

/** What the service has to say stands above the rooms, and takes no space when it is silent. */
export const HomeBanners = ({ navigation }: Props) => (
  <View style={{ gap: HorizontalSize(16) }}>
    <View style={{ paddingHorizontal: HorizontalSize(20), gap: HorizontalSize(12) }}>
      <LostConnection />
      <ServerNoticeBanner navigation={navigation} />
      <TopArticleBanner navigation={navigation} />
    </View>
    <HomePageSwiperCardComponent navigation={navigation} />
  </View>
)
